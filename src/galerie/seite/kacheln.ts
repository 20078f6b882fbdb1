/**
 * The pictures of a gallery as tiles. Only those near the screen exist at any time, so the page is as
 * light after three thousand pictures as after thirty.
 */
import { bau, element } from '../../seite/bau.ts';
import { anordnen, type Feld } from '../gemeinsam/anordnung.ts';
import { LAYOUT_STANDARD } from '../gemeinsam/gestalt.ts';
import { type Kapitel, kapitelVon } from '../gemeinsam/kapitel.ts';
import type { Galeriebild } from '../gemeinsam/projekt.ts';
import { istFavorit } from './favoriten.ts';
import { bildadresse, galerie, hinrollen, RUHIG, wieViele } from './lage.ts';

const NEIGUNG = [-2.5, 1.8, -1.2, 2.6, -0.6, 1.1, -2, 0.8];
const KOPFHOEHE = 76;
/** Screens above and below the one in sight whose pictures are there already. */
const [DARUEBER, DARUNTER] = [1, 2];
/** The part of a screen after which the tiles are drawn anew. */
const SCHRITT = 0.25;
const WELLE_MS = 70;
const WELLE_HOECHSTENS = 8;
const UNTER_DER_LEISTE = 126;

let liste: readonly Galeriebild[] = [];
let kapitel: Kapitel[] = [];
let felder: Feld[] = [];
let koepfe: HTMLElement[] = [];
/** Where they stand. */
let kopfplaetze: number[] = [];
/** Where the pictures began on the screen when the tiles were drawn last. */
let gezeichnetBei = 0;
const kacheln = new Map<number, HTMLElement>();
/** What has come into view once, comes without ado the next time. */
const gekommen = new Set<string>();
let beobachter: IntersectionObserver | undefined;
let chips: HTMLElement[] = [];
let antippen: (stelle: number) => void = () => {};

const flaeche = () => element('bilder');

const uhr = (zeit: number) =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });
const datumstext = (zeit: number) =>
  new Date(zeit).toLocaleString('de-DE', {
    day: 'numeric',
    month: 'long',
    hour: '2-digit',
    minute: '2-digit',
  });

const bewegung = () => (RUHIG ? 'aus' : (galerie.jetzt.bewegung ?? 'einblenden'));

/** Tiles that came into view together arrive as a wave. */
function beobachten(kachel: HTMLElement, name: string): void {
  if (bewegung() === 'aus' || gekommen.has(name) || !('IntersectionObserver' in window)) return;
  kachel.classList.add('wartet');
  beobachter ??= new IntersectionObserver(
    (meldungen) => {
      const neue = meldungen.filter(({ isIntersecting }) => isIntersecting);
      for (const [n, { target }] of neue.entries()) {
        const tile = target as HTMLElement;
        beobachter?.unobserve(tile);
        gekommen.add(tile.dataset.name ?? '');
        tile.style.setProperty('--warten', `${Math.min(n, WELLE_HOECHSTENS) * WELLE_MS}ms`);
        tile.classList.replace('wartet', 'kommt');
      }
    },
    { threshold: 0.12, rootMargin: '0px 0px -6% 0px' },
  );
  beobachter.observe(kachel);
}

/** What moves, and takes its time on a slow line. */
const filmart = ({ name, type }: Galeriebild) =>
  type === 'video' ? 'VIDEO' : /\.gif$/i.test(name) ? 'GIF' : '';

function medium(bild: Galeriebild, breite: number): HTMLElement {
  if (bild.type === 'video') {
    const film = bau('video', { src: bild.url, loop: true, playsinline: true, preload: 'auto' });
    // As an attribute, some browsers would still start it with sound.
    film.muted = true;
    film.autoplay = true;
    return film;
  }
  return bau('img', { alt: '', decoding: 'async', src: bildadresse(bild, breite) });
}

function kachelBauen(i: number): HTMLElement {
  const bild = liste[i]!;
  const { b, h, x, y } = felder[i]!;
  const inhalt = medium(bild, b);
  const art = filmart(bild);
  const kachel = bau(
    'button',
    {
      type: 'button',
      class: 'kachel laedt',
      'data-name': bild.name,
      'aria-label': `Bild ${i + 1} von ${liste.length} groß ansehen`,
      style: `left:${x}px;top:${y}px;width:${b}px;height:${h}px;--neigung:${NEIGUNG[i % NEIGUNG.length]}deg`,
    },
    bau('span', { class: 'bild' }, inhalt),
    art ? bau('span', { class: 'clip' }, art) : null,
    bau('span', { class: 'datum' }, datumstext(bild.time)),
    bau('span', { class: 'herz', 'aria-hidden': true }, '♥'),
  );
  kachel.classList.toggle('favorit', istFavorit(bild.name));
  kachel.classList.toggle('gif', art === 'GIF');
  const da = () => kachel.classList.remove('laedt');
  for (const ereignis of ['load', 'loadeddata', 'error']) inhalt.addEventListener(ereignis, da);
  kachel.onclick = () => antippen(i);
  beobachten(kachel, bild.name);
  return kachel;
}

function entfernen(i: number, kachel: HTMLElement): void {
  beobachter?.unobserve(kachel);
  // A picture that the guest has long scrolled past is not loaded to its end.
  kachel.querySelector('img, video')?.removeAttribute('src');
  kachel.remove();
  kacheln.delete(i);
}

/** Draws what is near the screen, and takes away the rest; small steps wait for the next one. */
export function nachfuehren(sofort = false): void {
  const oben = flaeche().getBoundingClientRect().top;
  markeNachfuehren(oben);
  if (!sofort && Math.abs(oben - gezeichnetBei) < innerHeight * SCHRITT) return;
  gezeichnetBei = oben;
  const von = -oben - DARUEBER * innerHeight;
  const bis = -oben + (1 + DARUNTER) * innerHeight;
  const nah = ({ h, y }: Feld) => y + h > von && y < bis;
  for (const [i, kachel] of kacheln) {
    const gebraucht = felder[i] && nah(felder[i]);
    if (!gebraucht && !kachel.contains(document.activeElement)) entfernen(i, kachel);
  }
  // In the order of the list, so that a keyboard and a screen reader go the same way as the eye.
  let naechste = flaeche().firstElementChild;
  const stellen = (knoten: Element) => {
    if (knoten === naechste) naechste = knoten.nextElementSibling;
    else flaeche().insertBefore(knoten, naechste);
  };
  let abschnitt = 0;
  for (const [i, feld] of felder.entries()) {
    if (kapitel[abschnitt]?.ab === i) stellen(koepfe[abschnitt++]!);
    const bekannt = kacheln.get(i);
    if (!bekannt && !nah(feld)) continue;
    const kachel = bekannt ?? kachelBauen(i);
    kacheln.set(i, kachel);
    stellen(kachel);
  }
}

function kopfBauen({ bis, name, von, zahl }: Kapitel): HTMLElement {
  const spanne = uhr(von) === uhr(bis) ? uhr(von) : `${uhr(von)}–${uhr(bis)}`;
  return bau(
    'h3',
    { class: 'abschnitt' },
    bau('span', {}, name),
    bau('i', { 'aria-hidden': true }),
    bau('small', {}, `${spanne} · ${wieViele(zahl)}`),
  );
}

/** Chips that jump to the parts of the evening. */
function markenZeigen(): void {
  const marken = element('marken');
  marken.hidden = kapitel.length === 0;
  chips = kapitel.map(({ name, zahl }, i) => {
    const chip = bau('button', { type: 'button' }, name, bau('small', {}, String(zahl)));
    chip.onclick = () => {
      hinrollen(koepfe[i]!.getBoundingClientRect().top + scrollY - UNTER_DER_LEISTE);
    };
    return chip;
  });
  marken.replaceChildren(...chips);
}

/** Marks the chip of the part that the guest looks at. */
function markeNachfuehren(oben: number): void {
  // A ground of its own only where pictures pass below it
  element('marken').classList.toggle('fest', oben < UNTER_DER_LEISTE);
  const begonnen = kopfplaetze.filter((y) => oben + y < innerHeight * 0.3);
  const chip = chips[begonnen.length - 1];
  if (chip?.getAttribute('aria-current') === 'true') return;
  for (const einer of chips) einer.setAttribute('aria-current', String(einer === chip));
  const marken = element('marken');
  const links = chip ? chip.offsetLeft - (marken.clientWidth - chip.offsetWidth) / 2 : 0;
  marken.scrollTo({ left: links, behavior: RUHIG ? 'instant' : 'smooth' });
}

/** Works out all places anew, for another list, layout or width. */
export function neuAnordnen(): void {
  const layout = { ...LAYOUT_STANDARD, ...galerie.jetzt.layout };
  const plan = anordnen(liste, {
    breite: flaeche().clientWidth,
    layout,
    abschnitte: kapitel.map(({ ab }) => ab),
    kopfhoehe: KOPFHOEHE,
  });
  felder = plan.felder;
  kopfplaetze = plan.koepfe;
  for (const [i, y] of plan.koepfe.entries()) koepfe[i]!.style.top = `${y}px`;
  flaeche().style.height = `${plan.hoehe}px`;
  for (const [i, kachel] of kacheln) entfernen(i, kachel);
  nachfuehren(true);
}

/** Draws a list; `mitKapiteln` parts it by the times of the evening. */
export function kachelnZeigen(bilder: readonly Galeriebild[], mitKapiteln: boolean): void {
  beobachter?.disconnect();
  beobachter = undefined;
  liste = bilder;
  kapitel = mitKapiteln ? kapitelVon(bilder) : [];
  koepfe = kapitel.map(kopfBauen);
  kacheln.clear();
  flaeche().replaceChildren();
  flaeche().dataset.bewegung = bewegung();
  markenZeigen();
  neuAnordnen();
}

/** The tile of a picture, as long as it is near the screen. */
export const kachelVon = (name: string) =>
  [...kacheln.values()].find((kachel) => kachel.dataset.name === name);

export function favoritenZeigen(): void {
  for (const kachel of kacheln.values()) {
    kachel.classList.toggle('favorit', istFavorit(kachel.dataset.name ?? ''));
  }
}

export function kachelnEinrichten(beimAntippen: (stelle: number) => void): void {
  antippen = beimAntippen;
  let breite = flaeche().clientWidth;
  new ResizeObserver(() => {
    if (flaeche().clientWidth === breite) return;
    breite = flaeche().clientWidth;
    if (liste.length > 0) neuAnordnen();
  }).observe(flaeche());
}
