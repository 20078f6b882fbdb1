/** What makes a shot: the release, the phone's own camera, or a picture that the guest already has. */
import { dateiwahl } from '../../../gaeste/seite/dateiwahl.ts';
import { element } from '../../../seite/bau.ts';
import { type Bild, masse } from '../../../seite/bild.ts';
import { fotoZeichnen } from '../../../seite/bilddatei.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { anwenden } from '../filmsorte.ts';
import { clipAufnehmen } from './clip.ts';
import { klick } from './klick.ts';
import { type Aufnahme, einreihen } from './schlange.ts';
import {
  auffrischen,
  code,
  hinweis,
  imSucherSagen,
  melden,
  nimmtAuf,
  stand,
  uebrig,
  zeigt,
} from './stand.ts';
import { gespiegelt, livebild, sucher } from './sucher.ts';
import { schicken } from './versand.ts';

const KANTE = 2048;
const GUETE = 0.88;
const ENTWICKELN_MS = 900;
const VOLL = 'Dein Film ist voll.';
const SPULEN = 'Daumen aufs Rad und weiterspulen';

/** A picture on a canvas of its own, no longer than `kante`; a selfie as in a mirror. */
function abzeichnen(quelle: Bild, spiegeln: boolean): HTMLCanvasElement {
  const [b, h] = masse(quelle);
  const massstab = Math.min(1, KANTE / Math.max(b, h));
  const [flaeche, stift] = leinwand(Math.round(b * massstab), Math.round(h * massstab));
  if (spiegeln) {
    stift.translate(flaeche.width, 0);
    stift.scale(-1, 1);
  }
  stift.drawImage(quelle, 0, 0, flaeche.width, flaeche.height);
  stift.resetTransform();
  return flaeche;
}

/** The film does its part, and what is left is a file. */
async function belichten(flaeche: HTMLCanvasElement): Promise<Blob | null> {
  const { look = 'pur', stempel } = stand.kamera ?? {};
  const { height, width } = flaeche;
  anwenden(flaeche.getContext('2d')!, width, height, look, stempel ? { datum: new Date() } : {});
  const datei = await new Promise<Blob | null>((da) => flaeche.toBlob(da, 'image/jpeg', GUETE));
  // Phones count a canvas as used long after nobody holds it, and soon give no new one.
  flaeche.width = 0;
  return datei;
}

let nachladen = async () => {};

/** Leads on when the film is full or closed, and shows a picture that was handed in late. */
function weiterWennVoll(): void {
  auffrischen();
  const { kamera } = stand;
  const zuEnde = zeigt('kamera') && (uebrig() === 0 || (kamera && !nimmtAuf(kamera)));
  if (zuEnde || (zeigt('film') && kamera?.nachreichenBis)) nachladen();
}

/** Keeps a shot on the phone and sends it on its way. */
async function ablegen(blob: Blob | null, quelle?: Aufnahme['quelle']): Promise<void> {
  if (!blob) {
    melden('Aufnahme fehlgeschlagen');
    return;
  }
  await einreihen({ blob, code, gast: stand.gast, ...(quelle && { quelle }) });
  neuStarten(element('dose'), 'puls');
  if (stand.kamera?.spulen && uebrig() > 0 && !zeigt('film')) {
    stand.spulen = true;
    hinweis(SPULEN);
  }
  auffrischen();
  schicken().then(weiterWennVoll);
  if (uebrig() === 0) setTimeout(weiterWennVoll, ENTWICKELN_MS);
}

/** Lets the page show the flash before it develops. */
const naechstesBild = () =>
  new Promise((weiter) => requestAnimationFrame(() => setTimeout(weiter)));

async function belichteSucher(): Promise<Blob | null> {
  const bild = abzeichnen(livebild(), gespiegelt());
  klick(0.9);
  neuStarten(element('verschluss'), 'zu');
  if (element('blitz').getAttribute('aria-pressed') === 'true') {
    neuStarten(element('weiss'), 'an');
  }
  await naechstesBild();
  return belichten(bild);
}

let offen = false;
/** One shot after the other: the shutter has to close first. */
async function fotoAufnehmen(): Promise<void> {
  if (offen) return;
  offen = true;
  // A phone may have no memory left for the picture.
  await ablegen(await belichteSucher().catch(() => null));
  offen = false;
}

/** Whether the guest may shoot; if not, they hear why. */
function bereit(spulen = SPULEN): boolean {
  if (stand.spulen) imSucherSagen(spulen);
  else if (uebrig() === 0) melden(VOLL);
  else return true;
  return false;
}

async function ausloesen(): Promise<void> {
  if (!bereit()) return;
  // Whoever comes back and releases at once means this camera, not the phone's own.
  await sucher.bereit;
  if (sucher.modus === 'video') {
    await clipAufnehmen(ablegen);
    return;
  }
  if (!sucher.strom) element('handykamera').click();
  else if (livebild().videoWidth > 0) await fotoAufnehmen();
}

async function dateiNehmen(datei: File, quelle?: Aufnahme['quelle']): Promise<void> {
  if (uebrig() === 0 && !(quelle && stand.kamera?.nachreichenBis)) {
    melden(VOLL);
    return;
  }
  imSucherSagen('Einen Moment …');
  try {
    const bild = await fotoZeichnen(datei, KANTE);
    const fertig = await belichten(bild);
    klick(0.9);
    await ablegen(fertig, quelle);
  } catch {
    melden('Dieses Bild kann das Handy nicht öffnen.');
  }
}

function galerieOeffnen(): void {
  if (bereit('Erst weiterspulen')) element('handygalerie').click();
}

/** `laden` asks the box anew and shows what follows from it. */
export function ausloeserAnschliessen(laden: () => Promise<void>): void {
  nachladen = laden;
  element('ausloeser').onclick = ausloesen;
  element('galerie').onclick = galerieOeffnen;
  dateiwahl('handykamera', (datei) => dateiNehmen(datei));
  dateiwahl('handygalerie', (datei) => dateiNehmen(datei, 'galerie'));
}
