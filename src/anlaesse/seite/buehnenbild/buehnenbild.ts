/** The picture behind the start screen: the figures of an occasion's world, set like a poster. */
import { bau } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { neuStarten, stilEinmal, zierde } from '../../../seite/zierde.ts';
import { type Buehnenfarben, buehnenfarben } from '../../gemeinsam/buehnenfarben.ts';
import { zeichenSvg } from '../../gemeinsam/kennzeichen.ts';
import { musterBild } from '../../gemeinsam/muster.ts';
import { auftritt, type Platz } from '../../gemeinsam/ordnungen.ts';
import { fuer } from '../../gemeinsam/welten.ts';
import stil from './buehnenbild.css' with { type: 'text' };
import { drucken } from './figur.ts';

export interface Optionen {
  /** False: what lies behind the picture shows through. */
  grund?: boolean;
  /** Everything is in its place at once and stays there. */
  ruhig?: boolean;
  /** False: without the world's border sign. */
  zeichen?: boolean;
}

const NEU_AB_PX = 24;
const NEU_NACH_MS = 180;
const WINK_MS = 2200;

/** The stylesheet's unit, in pixels. */
const einheit = (breite: number, hoehe: number) =>
  Math.min(hoehe, breite * (hoehe > breite ? 0.7 : 0.5625)) / 100;

function figurStellen([, x, y, groesse, grad, rolle, regung]: Platz, nummer: number) {
  const blatt = bau('canvas');
  const figur = bau('div', { class: `vlb-figur vlb-${rolle}` }, blatt);
  const haengt = regung === 'p';
  const wirt = haengt ? bau('div', { class: 'vlb-arm' }, bau('i'), figur) : figur;
  if (regung === 's') blatt.className = 'vlb-schwebt';
  for (const [name, wert] of Object.entries({ x, y, g: groesse, n: nummer }))
    wirt.style.setProperty(`--${name}`, String(Math.round(wert * 100) / 100));
  blatt.style.rotate = `${Math.round(grad)}deg`;
  return { wirt, blatt };
}

/** Paints the figures anew whenever their picture has got another size, and only then. */
function malenUndFolgen(buehne: HTMLElement, malen: (u: number) => void): void {
  let gemalt = -1;
  let uhr: ReturnType<typeof setTimeout> | undefined;
  const neu = () => {
    const { clientWidth: breite, clientHeight: hoehe } = buehne;
    gemalt = breite;
    zierde('stage set', () => malen(breite ? einheit(breite, hoehe) : einheit(1280, 720)));
  };
  neu();
  new ResizeObserver(() => {
    const breite = buehne.clientWidth;
    // A hidden screen has no size, and comes back with its old one.
    if (!breite || Math.abs(breite - gemalt) < NEU_AB_PX) return;
    clearTimeout(uhr);
    uhr = setTimeout(neu, NEU_NACH_MS);
  }).observe(buehne);
}

function faerben({ style, dataset }: HTMLElement, farben: Buehnenfarben, mitGrund: boolean): void {
  const { grund, a, h, licht, tief } = farben;
  for (const [name, wert] of Object.entries({ g: grund, a, h, licht, tief }))
    style.setProperty(`--vlb-${name}`, wert);
  if (mitGrund) style.background = grund;
  if (farben.hell) dataset.hell = '';
}

/** Builds the picture of an occasion as the first thing in its host; null for one without a world. */
export function bauen(
  wirt: HTMLElement | null,
  id: string,
  { grund = true, ruhig = false, zeichen = true }: Optionen = {},
): HTMLElement | null {
  const welt = fuer(id);
  if (!wirt || !welt) return null;
  stilEinmal('vlbStil', stil);
  const { ordnung, plaetze, zeichen: mitZeichen } = auftritt(id);
  const farben = buehnenfarben(welt);

  const muster = bau('div', { class: 'vlb-muster' });
  muster.style.backgroundImage = musterBild(welt);
  const rand = zeichen && mitZeichen ? bau('div', { class: 'vlb-zeichen' }) : null;
  if (rand) rand.innerHTML = zeichenSvg(welt);
  const figuren = plaetze.map(figurStellen);

  const buehne = bau(
    'div',
    { class: 'vlb', 'aria-hidden': 'true', 'data-id': id, 'data-ordnung': ordnung },
    bau('div', { class: 'vlb-licht' }),
    muster,
    rand,
    ordnung === 'rahmen' ? bau('div', { class: 'vlb-rahmen' }) : null,
    ...figuren.map((figur) => figur.wirt),
    bau('div', { class: 'vlb-korn' }),
  );
  if (ruhig) buehne.dataset.ruhig = '';
  faerben(buehne, farben, grund);
  wirt.prepend(buehne);

  malenUndFolgen(buehne, (u) => {
    for (const [i, { blatt }] of figuren.entries()) {
      const [figur, , , groesse, , rolle] = plaetze[i]!;
      drucken(blatt, welt.figuren[figur % welt.figuren.length]!, groesse * u, rolle, farben);
    }
  });
  return buehne;
}

/** The figures of the picture in this host nod once. */
export function wink(wirt: HTMLElement | null): void {
  const buehne = wirt?.querySelector<HTMLElement>('.vlb');
  if (!buehne) return;
  delete buehne.dataset.wink;
  neuStarten(buehne);
  buehne.dataset.wink = '';
  danach(buehne, WINK_MS, () => delete buehne.dataset.wink);
}
