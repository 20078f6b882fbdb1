import { bau } from '../../seite/bau.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import type { Galeriebild, Galeriedaten } from '../gemeinsam/projekt.ts';

const frage = new URLSearchParams(location.search);

export const TOKEN =
  /^\/g\/([\w-]+)/.exec(location.pathname)?.[1] ?? frage.get('t')?.replace(/[^\w-]/g, '') ?? '';
/** The gallery editor shows this page in a frame. */
export const VORSCHAU = frage.get('vorschau') === '1';
export const DATEN = `/api/g/${encodeURIComponent(TOKEN)}`;
/** The guest's system asks for a page that stands still. */
export const RUHIG = matchMedia('(prefers-reduced-motion: reduce)').matches;

/** What the box last told of this gallery. */
export const galerie: { jetzt: Partial<Galeriedaten> } = { jetzt: {} };

export const wieViele = (zahl: number) => `${zahl} Bild${zahl === 1 ? '' : 'er'}`;

const KLEIN = 480;
const GROSS = 1200;

const punktdichte = () => Math.min(3, devicePixelRatio || 1);

/** The picture itself. Made anew, it has another time: a phone must not save the old one from its cache. */
export const ganzeAdresse = ({ time, url }: Galeriebild) => `${url}&v=${time}`;

/** Address of a picture that is shown so wide, in layout pixels; never more of it than needed. */
export function bildadresse(bild: Galeriebild, breite: number): string {
  const ganze = ganzeAdresse(bild);
  if (bild.type === 'video' || /\.gif$/i.test(bild.name)) return ganze;
  const punkte = breite * punktdichte();
  if (punkte <= KLEIN * 1.35) return `${ganze}&b=${KLEIN}`;
  return punkte <= GROSS * 1.35 ? `${ganze}&b=${GROSS}` : ganze;
}

/** Large enough to be drawn into another picture, on whatever screen. */
export const grosseAdresse = (bild: Galeriebild): string =>
  bildadresse(bild, GROSS / punktdichte());

const HINWEIS_MS = 2600;
let letzter: HTMLElement | undefined;

/** A short line at the foot of the screen, also above an open picture. */
export function hinweis(text: string): void {
  letzter?.remove();
  const zeile = bau('p', { class: 'hinweis', role: 'status' });
  letzter = zeile;
  ([...document.querySelectorAll('dialog[open]:not(.geht)')].at(-1) ?? document.body).append(zeile);
  zeile.textContent = text;
  setTimeout(() => zeile.remove(), HINWEIS_MS);
}

export const hinrollen = (top: number) => scrollTo({ top, behavior: RUHIG ? 'instant' : 'smooth' });

/** Lets the guest pass on an address; where the phone has no way of its own, it is copied. */
export async function adresseTeilen(url: string, title: string): Promise<void> {
  if (navigator.share) {
    await navigator.share({ title, url }).catch(() => {});
    return;
  }
  hinweis((await inZwischenablage(url)) ? 'Link kopiert' : url);
}

export const abgebrochen = (fehler: unknown) => (fehler as Error)?.name === 'AbortError';

/** Whether the phone can pass on this very file. */
export const teilbar = (datei: File) => navigator.canShare?.({ files: [datei] }) === true;
