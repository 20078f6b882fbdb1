import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { zierde } from '../../seite/zierde.ts';
import { zeichenSvg } from '../gemeinsam/kennzeichen.ts';
import { musterBild } from '../gemeinsam/muster.ts';
import type { Welt } from '../gemeinsam/welt-tabelle.ts';
import { fuer, palette, werte } from '../gemeinsam/welten.ts';
import type {} from '../public/buehnenbild.ts';
import { stilAnlegen } from './welt-stil.ts';

interface Anlaesse {
  finde?(id: unknown): { optik: string } | null;
}

interface Angewandt {
  id: string;
  welt: Welt;
  optik: string;
  /** False once the look has put its own values in the world's place. */
  obenauf: boolean;
}
let angewandt: Angewandt | null = null;

function werteLegen(stand: Angewandt): void {
  const { body } = document;
  for (const [platz, wert] of Object.entries(werte(stand.welt)))
    body.style.setProperty(platz, wert);
  if (palette(stand.welt).hellerGrund) body.dataset.grund = 'hell';
  body.dataset.welt = stand.id;
  stand.obenauf = true;
}

function abbauen(): void {
  if (!angewandt) return;
  const { body } = document;
  if (angewandt.obenauf) {
    for (const platz of Object.keys(werte(angewandt.welt))) body.style.removeProperty(platz);
    if (palette(angewandt.welt).hellerGrund) delete body.dataset.grund;
  }
  delete body.dataset.welt;
  document.getElementById('vlWelt')?.remove();
  angewandt = null;
}

/** The world's pattern and sign alone, where no stage set can be composed. */
export function schlichteEbene(id: string, welt: Welt): HTMLElement {
  const muster = bau('div', { class: 'vl-welt-muster' });
  muster.style.backgroundImage = musterBild(welt);
  const zeichen = bau('div', { class: 'vl-welt-zeichen' });
  zeichen.innerHTML = zeichenSvg(welt);
  const hell = palette(welt).hellerGrund;
  const ebene = { class: 'vl-welt', 'aria-hidden': 'true', 'data-id': id, 'data-hell': hell };
  return bau('div', ebene, muster, zeichen);
}

function startbildAusstatten(id: string, welt: Welt): void {
  const startbild = document.getElementById('attractScreen');
  const bisher = document.getElementById('vlWelt');
  if (!startbild || bisher?.dataset.id === id) return;
  bisher?.remove();
  const buehne = zierde('stage set', () =>
    window.VL_BUEHNENBILD?.bauen(startbild, id, { grund: false }),
  );
  if (buehne) {
    buehne.id = 'vlWelt';
    buehne.style.zIndex = '1';
    return;
  }
  const ebene = schlichteEbene(id, welt);
  ebene.id = 'vlWelt';
  startbild.prepend(ebene);
}

/**
 * Lays the world of the chosen occasion over the look. It holds as long as the chosen look is the
 * occasion's own: another choice of the operator wins. Answers whether a world stands.
 */
export function anwenden(
  gewaehlt: Partial<Pick<Settings, 'anlass' | 'optik'>>,
  anlaesse?: Anlaesse,
): boolean {
  if (typeof document === 'undefined' || !document.body) return false;
  const { anlass: id = '', optik } = gewaehlt;
  const welt = fuer(id);
  const anlass = anlaesse?.finde?.(id);
  if (!welt || !anlass || anlass.optik !== optik) {
    abbauen();
    return false;
  }
  stilAnlegen();
  if (angewandt && angewandt.id !== id) abbauen();
  angewandt = { id, welt, optik, obenauf: true };
  werteLegen(angewandt);
  startbildAusstatten(id, welt);
  return true;
}

let gezeigt: string | undefined;

/** Lets a preview show another occasion than the stored one; its look follows at once. */
export const anlassZeigen = (id: string): void => {
  gezeigt = id;
};

/** Follows the settings and the look of the booth's start screen from now on. */
export function begleiten(anlaesse: Anlaesse): void {
  let anfragen = 0;

  async function auffrischen(): Promise<void> {
    optikBegleiten();
    const nummer = ++anfragen;
    const einstellungen = await holen<Partial<Pick<Settings, 'anlass' | 'optik'>>>(
      '/api/settings?nur=anlass,optik',
    );
    // Without an answer the page stays as it is, and an overtaken answer is none.
    if (!einstellungen || nummer !== anfragen) return;
    // A preview may show another look than the stored one; the world goes with what is shown.
    const optik = document.body.dataset.optik ?? einstellungen.optik;
    anwenden({ anlass: gezeigt ?? einstellungen.anlass, optik }, anlaesse);
  }

  /** Each time the look is applied, it puts its own values where the world had its. */
  function optikBegleiten(): void {
    const optik = window.VelmarisOptik as typeof window.VelmarisOptik & { mitWelt?: boolean };
    if (!optik || optik.mitWelt) return;
    optik.mitWelt = true;
    for (const name of ['setzen', 'zeigen'] as const) {
      const bisher = optik[name];
      optik[name] = (...argumente) => {
        const gesetzt = bisher.apply(optik, argumente);
        if (angewandt) {
          angewandt.obenauf = false;
          // At once, so that nobody sees the bare look in between.
          if (gesetzt === angewandt.optik) werteLegen(angewandt);
        }
        setTimeout(auffrischen, 0);
        return gesetzt;
      };
    }
  }

  auffrischen();
  setInterval(auffrischen, 15_000);
}
