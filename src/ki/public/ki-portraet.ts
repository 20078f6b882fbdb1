/**
 * AI portraits at the booth: the guest agrees, answers what the style asks, and watches the photo
 * being painted, or takes the code along and finds the portrait on the phone.
 */

import { einzelfoto } from '../../booth/seite/filterwahl.ts';
import {
  einwilligen,
  ergebnisErsetzen,
  type KiStil,
  kiEinwilligung,
  kiKnopfZeigen,
  kiVerwandeln,
} from '../../booth/seite/ki.ts';
import { alsAdresse, leinwand, loadImageAsync } from '../../booth/seite/leinwand.ts';
import { istAktiv } from '../../booth/seite/schirme.ts';
import { booth, naechstesBild } from '../../booth/seite/stand.ts';
import { anStation } from '../../booth/seite/stationen.ts';
import { meldungVon, toast } from '../../booth/seite/texte.ts';
import { nacheinander } from '../../gemeinsam/nacheinander.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import { neuStarten } from '../../seite/zierde.ts';
import type { Platz } from '../../vorlagen/gemeinsam/vorlage.ts';
import type { KiStand } from '../gemeinsam/portraet.ts';
import { Fehlschlag, gemalt } from '../seite/booth/bestellung.ts';
import { duoton } from '../seite/booth/duoton.ts';
import { fotoplatz } from '../seite/booth/fotoplatz.ts';
import { fragenStellen, kleingedrucktes } from '../seite/booth/rueckfragen.ts';
import { warteschicht } from '../seite/booth/warteschicht.ts';
import { GUETE, gekennzeichnet, KENN_TEXT } from '../seite/kennzeichen.ts';

const STAND_ALLE_MS = 60_000;
const FEHLER_HOECHSTENS = 90;
const HINWEIS_MS = 4200;

const KI: Pick<KiStand, 'an' | 'leer'> = { an: true, leer: false };

const inReihe = nacheinander();

/** One reading follows the other, so the newest holds. */
const standLesen = (): Promise<void> =>
  inReihe(async () => {
    const { an, leer } = await lesen<KiStand>('/api/ki/stand').catch(() => KI);
    if (an === KI.an && leer === KI.leer) return;
    Object.assign(KI, { an, leer });
    // Only now: the styles that a guest has opened close with it.
    kiKnopfZeigen();
  });

async function geladen(adresse: string): Promise<HTMLImageElement> {
  const bild = await loadImageAsync(adresse);
  if (!bild) throw new Fehlschlag('KI-Porträt fehlgeschlagen');
  return bild;
}

async function mitKennzeichen(adresse: string, stil: string, platz?: Platz): Promise<string> {
  const { kiDienst, logo } = booth.SETTINGS;
  const mitLogo = eintrag(kiDienst.bausteine, stil)?.logo && logo;
  const [bild, zeichen] = await Promise.all([
    geladen(adresse),
    mitLogo ? loadImageAsync(mitLogo) : null,
  ]);
  const text = kiDienst.kennzeichnen === false ? '' : kiDienst.kennText || KENN_TEXT;
  return alsAdresse(gekennzeichnet(bild, { text, logo: zeichen, platz }), GUETE);
}

/** A reflex gives more than any service paints. */
const KANTE = 2000;

function fuerDenDienst(foto: HTMLCanvasElement): string {
  const massstab = Math.min(1, KANTE / Math.max(foto.width, foto.height));
  const [breite, hoehe] = [foto.width * massstab, foto.height * massstab].map(Math.round);
  const [flaeche, stift] = leinwand(breite!, hoehe!);
  stift.drawImage(foto, 0, 0, breite!, hoehe!);
  return alsAdresse(flaeche, GUETE);
}

kiKnopfZeigen.umhuellen((bisher) => () => {
  bisher();
  const wartet = !element('kiWarten').hidden;
  // Without a service the box still has a style of its own.
  const keinStil = !KI.an && booth.SETTINGS.kiDienst.offlineStil === false;
  if (KI.leer || keinStil || wartet) element('kiBtn').hidden = true;
});
kiEinwilligung.umhuellen(() => () => einwilligen('Lieber ohne KI', kleingedrucktes()));

kiVerwandeln.umhuellen(() => async (stil: KiStil): Promise<void> => {
  const aufnahme = booth.lastCapture;
  element('kiStilRow').hidden = true;
  if (!aufnahme || !(await kiEinwilligung())) return;
  const antworten = await fragenStellen(stil.name);
  if (!antworten || booth.lastCapture !== aufnahme) return;

  const { offlineStil, warteQr } = booth.SETTINGS.kiDienst;
  const gesehen = aufnahme.dataUrl;
  const original = booth.kiOriginal ?? gesehen;
  const platz = aufnahme.vorlage && fotoplatz(aufnahme.vorlage);
  // A service that gets the sheet paints over its names and dates too.
  const allein = einzelfoto();
  const image = allein ? fuerDenDienst(allein.foto) : original;
  const aufsBlatt = async (bild: string) => {
    naechstesBild();
    return allein?.ersetzen(await geladen(bild)) ?? bild;
  };
  /** Who has gone on or taken another filter keeps what the screen shows. */
  const wartet = () =>
    booth.lastCapture === aufnahme && aufnahme.dataUrl === gesehen && istAktiv('reviewScreen');
  const zeigen = (dataUrl: string | undefined) => {
    if (!dataUrl || !wartet()) return false;
    booth.kiOriginal = original;
    ergebnisErsetzen(dataUrl);
    neuStarten(element('reviewMedia'), 'kommt');
    return true;
  };

  /** A style of the box's own, when the service cannot be reached. */
  const ersatz = async () => aufsBlatt(alsAdresse(duoton(await geladen(image)), GUETE));

  const schicht = warteschicht(original);
  kiKnopfZeigen();
  try {
    const bestellung = {
      image,
      stil: stil.name,
      antworten,
      ...(!allein && { platz }),
    };
    const bild = await gemalt(bestellung, schicht, { mitCode: warteQr !== false, wartet });
    if (bild) zeigen(await mitKennzeichen(await aufsBlatt(bild), stil.name, platz));
  } catch (fehler) {
    const { leer = false, offline = false } = fehler instanceof Fehlschlag ? fehler : {};
    KI.leer ||= leer;
    if (!wartet()) return;
    if (offline && offlineStil !== false && zeigen(await ersatz().catch(() => undefined))) {
      toast('Gerade kein Internet. Hier ein Stil, der direkt auf der Box entsteht.', HINWEIS_MS);
    } else {
      toast(meldungVon(fehler, 'KI-Porträt fehlgeschlagen').slice(0, FEHLER_HOECHSTENS));
    }
  } finally {
    schicht.weg();
    kiKnopfZeigen();
    standLesen();
  }
});

anStation('einstellungen', standLesen);
setInterval(standLesen, STAND_ALLE_MS);
