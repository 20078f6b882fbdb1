/** The print button. */
import type { Druckantwort } from '../../druck/gemeinsam/druck.ts';
import { element } from '../../seite/bau.ts';
import { nebenbeiSpeichern } from './ablage.ts';
import { ARBEIT_MS, alsJson, boxFragen } from './anfrage.ts';
import { beschaeftigt, sichtbar } from './dom.ts';
import { druckBild, papierZoll } from './druckbild.ts';
import { bildBereit } from './looks.ts';
import { type Aufnahme, booth, rundenKennung } from './stand.ts';
import { eigenerText, L, meldungVon, toast } from './texte.ts';

const druckKnopf = element<HTMLButtonElement>('printBtn');

export const druckFrei = (): boolean => sichtbar(druckKnopf) && !druckKnopf.disabled;

async function zumDrucker(image: string, { isStrip }: Aufnahme): Promise<Druckantwort> {
  const auftrag = { image, runde: rundenKennung(), art: isStrip ? 'strip' : 'single' };
  const antwort = await boxFragen('/api/print', alsJson(auftrag), ARBEIT_MS);
  const inhalt: Druckantwort | { ok?: never; error?: string } = await antwort
    .json()
    .catch(() => ({}));
  if (inhalt.ok !== true) throw new Error(inhalt.error || 'Druck fehlgeschlagen');
  return inhalt;
}

/** Without a printer on the box the system's own dialog prints, on a page as large as the paper. */
function systemdruck(image: string, [breite, hoehe]: readonly [number, number]): void {
  const fenster = window.open('', '_blank');
  if (!fenster) throw new Error('Druck fehlgeschlagen');
  const { document: seite } = fenster;
  seite.title = 'Druck';
  const stil = seite.createElement('style');
  stil.textContent = `@page { size: ${breite}in ${hoehe}in; margin: 0 } body { margin: 0 }
    img { display: block; width: ${breite}in; height: ${hoehe}in; object-fit: contain }`;
  const bild = seite.createElement('img');
  bild.onload = () => {
    fenster.print();
    fenster.setTimeout(() => fenster.close(), 400);
  };
  bild.src = image;
  seite.head.append(stil);
  seite.body.append(bild);
}

async function drucken(): Promise<void> {
  const aufnahme = booth.lastCapture;
  if (!aufnahme) return;
  try {
    await beschaeftigt(druckKnopf, L('Druckt …'), async () => {
      await bildBereit();
      const runde = booth.RUNDE;
      const image = await druckBild();
      // Whoever has the paper looks for the picture in the gallery, too, and may scan its code.
      nebenbeiSpeichern(aufnahme);
      if (!booth.SETTINGS.printer) return systemdruck(image, papierZoll(aufnahme));
      const { printer, restRunde } = await zumDrucker(image, aufnahme);
      toast(eigenerText('ergebnis.druckt') || `Wird gedruckt auf ${printer}`);
      if (
        restRunde === 0 &&
        booth.SETTINGS.druckGrenzen?.beiGrenze === 'verstecken' &&
        booth.RUNDE === runde
      ) {
        booth.druckVorbei = true;
        druckKnopf.hidden = true;
      }
    });
  } catch (fehler) {
    toast(meldungVon(fehler, 'Druck fehlgeschlagen'));
  }
}

export const druckVerdrahten = (): void => druckKnopf.addEventListener('click', drucken);
