/** The way to a selfie: a coach watches the front camera and shoots by itself once the face is right. */
import { html } from 'lit-html';
import type { Bild } from '../../seite/bild.ts';
import { senden } from '../../seite/netz.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { nochEtwa } from '../gemeinsam/dauer.ts';
import type { Fund } from '../gemeinsam/fund.ts';
import { ART } from '../gemeinsam/modell.ts';
import { VlGesichtSF } from '../public/gesicht-sface.ts';
import { frontkamera, standbild } from './frontkamera.ts';
import stil from './sucher.css' with { type: 'text' };

const GUTE_BILDER = 3;
const GUT_PROZENT = 34;
const NAECHSTER_BLICK_MS = 220;

/** The live picture as in a mirror, the place for the face in it, and what the coach says. */
export const sucher = html`
  <div class="sucher"><video muted playsinline></video><i class="oval"><i></i></i></div>
  <p class="coach" role="status"></p>`;

/** `ort` holds the viewfinder; `beiBild` gets the selfie. */
export function selfiekamera(ort: HTMLElement, beiBild: (bild: HTMLCanvasElement) => void) {
  stilEinmal('gesichtSucher', stil);
  const video = ort.querySelector('video')!;
  const coach = ort.querySelector('.coach')!;
  const oval = ort.querySelector<HTMLElement>('.oval')!;
  let zu: (() => void) | null = null;
  /** Counts the starts: what an earlier one still answers is dropped. */
  let lauf = 0;

  function schliessen(): void {
    lauf++;
    zu?.();
    zu = null;
  }

  function ausloesen(): void {
    const bild = standbild(video);
    if (!bild) return;
    schliessen();
    beiBild(bild);
  }

  async function beraten(): Promise<void> {
    const dieser = lauf;
    let gute = 0;
    while (dieser === lauf) {
      const blick = await VlGesichtSF.pruefen(video).catch(() => null);
      if (dieser !== lauf) return;
      if (!blick) {
        coach.textContent = 'Auslösen, wenn du bereit bist';
        return;
      }
      gute = blick.stand === 'ok' ? gute + 1 : 0;
      coach.textContent = blick.text;
      oval.classList.toggle('ok', blick.stand === 'ok');
      oval.style.setProperty('--gut', `${Math.min(100, gute * GUT_PROZENT)}%`);
      if (gute >= GUTE_BILDER) return ausloesen();
      await new Promise((weiter) => setTimeout(weiter, NAECHSTER_BLICK_MS));
    }
  }

  return {
    /** Whether the camera could be opened; until it shows a face, the coach says this. */
    async oeffnen(anfang: string): Promise<boolean> {
      schliessen();
      coach.textContent = anfang;
      ort.scrollIntoView({ block: 'center' });
      const dieser = lauf;
      const schluss = await frontkamera(video);
      if (dieser !== lauf) schluss?.();
      else zu = schluss;
      if (zu) void beraten();
      return schluss !== null;
    },
    schliessen,
    ausloesen,
  };
}

/** What the box needs to search for the largest face of a picture; the picture itself stays here. */
export async function suchauftrag(bild: Bild) {
  const [merkmal] = await VlGesichtSF.merkmale(bild);
  if (!merkmal) return null;
  return { merkmal, modell: ART, fassung: await VlGesichtSF.fassung(), einwilligung: true };
}

const SUCHEN_HOECHSTENS_MS = 180_000;
/** Longer than the box takes for an answer, also for one with all pictures at once. */
const STUMM_MS = 120_000;

/** Asks until the box has looked at all pictures, and hands on what it has found so far. */
export async function schrittweiseSuchen<F extends Omit<Fund, 'namen'>>(
  adresse: string,
  auftrag: object,
  zwischendurch: (fund: F, dauer: string) => void,
): Promise<F> {
  const beginn = performance.now();
  let erste: number | undefined;
  for (;;) {
    const frage = { ...auftrag, schrittweise: true };
    const fund = await senden<F>(adresse, 'POST', frage, undefined, { frist: STUMM_MS });
    const seit = performance.now() - beginn;
    if (!fund.weiter || seit > SUCHEN_HOECHSTENS_MS) return fund;
    erste ??= fund.durchsucht - fund.nichtDurchsucht;
    const offen = fund.durchsucht - erste;
    const getan = fund.durchsucht - fund.nichtDurchsucht - erste;
    zwischendurch(fund, nochEtwa(getan / offen, seit));
  }
}

/** A sentence of the box that guests understand, or one that fits always. */
export const fuerGaeste = (fehler: unknown, woerter: readonly string[]): string => {
  const text = fehler instanceof Error ? fehler.message : '';
  return woerter.some((wort) => text.includes(wort))
    ? text
    : 'Das ging gerade nicht. Bitte nochmal versuchen.';
};
