/** How a new photo comes to the wall: large before everybody, then to its place. */
import { bau, element } from '../../../seite/bau.ts';
import { danach, warten } from '../../../seite/bereit.ts';
import { grossesBild } from '../../../seite/fotoadresse.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { bildHolen } from '../bild.ts';
import type { Foto } from '../fotos.ts';
import { clip } from '../kachelbild.ts';
import { PMosaic } from '../mosaik/mosaik.ts';
import { bestand, unterwegs } from './stand.ts';
import { istMosaik, zahlZeigen, zeichnen } from './wand.ts';

const GROSS_MS = 4200;
/** So long each stands at least: the films of a whole party come out at once, and must not flicker. */
const GROSS_MINDESTENS_MS = 1500;
const FLUG_MS = 4400;
const FLUG = { easing: 'cubic-bezier(.45, 0, .2, 1)', fill: 'forwards' } as const;
const HOEHE = { anteil: 0.66, hoechstens: 620 };

function einfuegen(foto: Foto) {
  unterwegs.delete(foto.name);
  // It may have been deleted meanwhile.
  if (!bestand.fotos.some(({ name }) => name === foto.name)) return;
  if (istMosaik()) PMosaic.placePhoto(foto);
  else zeichnen(foto.name);
}

async function vorbereiten(foto: Foto): Promise<HTMLElement> {
  if (foto.type === 'image') {
    const bild = await bildHolen(grossesBild(foto));
    formSetzen(bild, bild.naturalWidth / bild.naturalHeight);
    return bild;
  }
  const film = clip(foto);
  film.autoplay = true;
  film.onloadedmetadata = () => formSetzen(film, film.videoWidth / film.videoHeight);
  return film;
}

/** Width by height: a print is as large as the wall allows, also of a small picture. */
const formSetzen = (bild: HTMLElement, form: number) =>
  bild.style.setProperty('--form', String(form));

function grossRaeumen() {
  const flaeche = element('gross');
  flaeche.hidden = true;
  flaeche.replaceChildren();
}

/** Whoever deletes a photo wants it off the screen now. */
export function abtreten(name: string): void {
  unterwegs.delete(name);
  if (element('gross').dataset.name === name) grossRaeumen();
  for (const abzug of document.querySelectorAll<HTMLElement>('.flug')) {
    if (abzug.dataset.name === name) abzug.remove();
  }
}

let platzFrei = Promise.resolve();
let gekommen = 0;
/** The number of the newest whose picture is there: they don't load in the order of their coming. */
let juengstes = 0;

/** Shows a photo like a fresh print before the wall; the next one takes its place, or the newest of many. */
async function grossZeigen(foto: Foto) {
  const uhr = warten(GROSS_MS);
  const flaeche = element('gross');
  const nummer = ++gekommen;
  try {
    const bild = await vorbereiten(foto);
    juengstes = Math.max(juengstes, nummer);
    await platzFrei;
    // It may have been deleted meanwhile.
    if (!unterwegs.has(foto.name)) return;
    if (nummer < juengstes) return await uhr;
    platzFrei = warten(GROSS_MINDESTENS_MS);
    flaeche.replaceChildren(bau('figure', {}, bild, bau('figcaption', {}, 'Frisch entwickelt!')));
    flaeche.dataset.name = foto.name;
    flaeche.hidden = false;
    neuStarten(flaeche, 'auf');
    danach(flaeche, GROSS_MS, grossRaeumen);
  } catch (fehler) {
    console.warn('Neues Foto nicht groß gezeigt:', fehler);
  }
  await uhr;
}

/** Lets a photo for which a guest chose the field fly there; no when it can't. */
async function fliegen(foto: Foto): Promise<boolean> {
  const feld = PMosaic.vorab(foto);
  if (feld === null || bewegungRuht()) return false;
  const bild = await bildHolen(grossesBild(foto)).catch(() => null);
  const ziel = PMosaic.feldRechteck(feld);
  // It may have been deleted meanwhile.
  if (!bild || !ziel || !unterwegs.has(foto.name)) return false;

  const hoehe = Math.min(HOEHE.anteil * window.innerHeight, HOEHE.hoechstens);
  const breite = (hoehe * bild.naturalWidth) / bild.naturalHeight;
  const abzug = bau('figure', { class: 'flug' }, bild);
  abzug.dataset.name = foto.name;
  Object.assign(abzug.style, { width: `${breite}px`, height: `${hoehe}px` });
  document.body.append(abzug);

  const lage = (x: number, y: number, grad: number, mass: number) =>
    `translate(-50%, -50%) translate(${x}px, ${y}px) rotate(${grad}deg) scale(${mass})`;
  const [mx, my] = [window.innerWidth / 2, window.innerHeight / 2];
  const amZiel = lage(ziel.x + ziel.s / 2 - mx, ziel.y + ziel.s / 2 - my, 0, ziel.s / breite);
  const flug = abzug.animate(
    [
      { transform: lage(0, 0.45 * window.innerHeight, -8, 0.5), opacity: 0 },
      { transform: lage(0, 0, -2, 1), opacity: 1, offset: 0.16 },
      { transform: lage(0, 0, 1.5, 1), opacity: 1, offset: 0.66 },
      { transform: amZiel, opacity: 1 },
    ],
    { ...FLUG, duration: FLUG_MS },
  );
  await flug.finished;
  setTimeout(() => abzug.remove(), 60);
  return true;
}

/** Takes in what the box has just told of. */
export async function auftreten(foto: Foto): Promise<void> {
  if (!bestand.neu(foto)) return;
  unterwegs.add(foto.name);
  zahlZeigen();
  const zumFeld = istMosaik() && foto.platz !== undefined && foto.type === 'image';
  if (!zumFeld) await grossZeigen(foto);
  else await fliegen(foto);
  einfuegen(foto);
}
