/** The print button. */
import type { Druckantwort } from '../../druck/gemeinsam/druck.ts';
import { element } from '../../seite/bau.ts';
import { systemdruck } from '../../seite/drucker.ts';
import { Abgelehnt, inhaltVon } from '../../seite/netz.ts';
import { mitBlattSpeichern } from './ablage.ts';
import { ARBEIT_MS, alsJson, boxFragen } from './anfrage.ts';
import { beschaeftigt, sichtbar } from './dom.ts';
import { druckBild, istSchmal, papierZoll } from './druckbild.ts';
import { bildBereit } from './filterwahl.ts';
import { istAktiv } from './schirme.ts';
import { type Aufnahme, booth, rundenKennung } from './stand.ts';
import { eigenerText, L, meldungVon, toast } from './texte.ts';

const druckKnopf = element<HTMLButtonElement>('printBtn');

export const druckFrei = (): boolean => sichtbar(druckKnopf) && !druckKnopf.disabled;

async function zumDrucker(image: string, runde: string, aufnahme: Aufnahme): Promise<Druckantwort> {
  // The printer for strips cuts each sheet in two.
  const auftrag = { image, runde, art: istSchmal(aufnahme) ? 'strip' : 'single' };
  const antwort = await boxFragen('/api/print', alsJson(auftrag), ARBEIT_MS);
  const inhalt = await inhaltVon<Druckantwort>(antwort);
  if (!inhalt.ok) throw new Abgelehnt(inhalt.error || 'Druck fehlgeschlagen', antwort.status);
  return inhalt;
}

/** A page as large as the paper. */
const papierStil = ([breite, hoehe]: readonly [number, number]): string =>
  `@page { size: ${breite}in ${hoehe}in; margin: 0 } body { margin: 0 }
  img { display: block; width: ${breite}in; height: ${hoehe}in; object-fit: contain }`;

/** By then the paper can be there. */
const PAPIER_MS = 12_000;

/** Who waits for paper looks at the printer first. */
const GRUND_MS = 6000;

/** Answers why nothing comes out; empty when something does. */
async function drucken(): Promise<string> {
  const { lastCapture: aufnahme, RUNDE: runde } = booth;
  if (!aufnahme) return '';
  // A slow printer answers when somebody poses again, or a next guest who would take it for their own.
  const sagen = (text: string, ms: number) => {
    const amErgebnis = istAktiv('reviewScreen') || istAktiv('qrScreen');
    if ((amErgebnis && booth.RUNDE === runde) || istAktiv('attractScreen')) toast(text, ms);
  };
  try {
    await beschaeftigt(druckKnopf, L('Druckt …'), async () => {
      await bildBereit();
      // The sheet is this guest's, also when the next one has come before its code is drawn.
      const kennung = rundenKennung();
      const blatt = async () => {
        const image = await druckBild();
        // Without a printer on the box, the system's own dialog prints.
        return booth.SETTINGS.printer
          ? zumDrucker(image, kennung, aufnahme)
          : systemdruck(image, papierStil(papierZoll(aufnahme)));
      };
      const druck = blatt();
      mitBlattSpeichern(aufnahme, druck);
      const antwort = await druck;
      if (!antwort) return;
      const { printer, restRunde } = antwort;
      sagen(eigenerText('ergebnis.druckt') || `Wird gedruckt auf ${printer}`, PAPIER_MS);
      if (
        restRunde === 0 &&
        booth.SETTINGS.druckGrenzen?.beiGrenze === 'verstecken' &&
        booth.RUNDE === runde
      ) {
        booth.druckVorbei = true;
        druckKnopf.hidden = true;
      }
    });
    return '';
  } catch (fehler) {
    const grund = meldungVon(fehler, 'Druck fehlgeschlagen');
    sagen(grund, GRUND_MS);
    return grund;
  }
}

let laufender: Promise<string> | null = null;

/** The print under way, with what `drucken` will answer. */
export const laufenderDruck = (): Promise<string> | null => laufender;

export function druckStarten(): void {
  laufender = drucken().finally(() => {
    laufender = null;
  });
}

export const druckVerdrahten = (): void => druckKnopf.addEventListener('click', druckStarten);
