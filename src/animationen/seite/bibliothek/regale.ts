/** The three kinds of animation of which the booth shows one at a time. */
import { html, type TemplateResult } from 'lit-html';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { bau } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { samplephoto } from './probefoto.ts';
import type { Stand } from './stand.ts';

export interface Stueck {
  id: string;
  name: string;
}

export interface Regal {
  /** The setting that holds the choice. */
  feld: keyof Settings;
  stuecke: readonly Stueck[];
  gewaehlt(stand: Stand): string;
  /** What the setting becomes when this one is chosen, or what of it changes. */
  wahl(id: string, stand: Stand): unknown;
  /** Plays one in its preview and answers how to end it. */
  vorfuehren(ort: HTMLElement, id: string, stand: Stand): () => void;
  /** A line above the cards. */
  notiz?(stand: Stand): string | TemplateResult;
  /** Whether the operator can try a text of their own. */
  mitText?: boolean;
}

const PAUSE_MS = 700;
const TEXTDAUER_MS = 3000;
const BEISPIELTEXT = 'Sag Cheese!';

/** An emptied field stays empty, and only the previews fill it. */
export const beispieltext = ({ getippt, textAnim }: Stand): string =>
  getippt ?? (textAnim?.text || BEISPIELTEXT);

function countdownSpielen(ort: HTMLElement, style: string) {
  const halt = new AbortController();
  const { signal } = halt;
  const wiederholen = async () => {
    while (!signal.aborted) {
      await window.VelmarisCountdowns?.play(ort, { style, from: 3, smileText: '', signal });
      await warten(PAUSE_MS);
    }
  };
  wiederholen();
  return () => {
    halt.abort();
    ort.replaceChildren();
  };
}

export const REGALE: Readonly<Record<string, Regal>> = {
  countdown: {
    feld: 'countdownStyle',
    stuecke: window.VelmarisCountdowns?.list() ?? [],
    gewaehlt: ({ countdownStyle = 'ring' }) => countdownStyle,
    wahl: (id) => id,
    vorfuehren: countdownSpielen,
  },
  text: {
    feld: 'textAnim',
    stuecke: window.VelmarisTextAnim?.list() ?? [],
    gewaehlt: ({ textAnim }) => textAnim?.style ?? 'fade',
    // The text that shows may be a running party's, which is none of the device's.
    wahl: (style, { getippt: text }) => ({ style, ...(text !== undefined && { text }) }),
    vorfuehren(ort, style, stand) {
      const text = beispieltext(stand) || BEISPIELTEXT;
      const lauf = window.VelmarisTextAnim?.play(ort, { style, text, duration: TEXTDAUER_MS });
      return () => {
        lauf?.stop();
        ort.replaceChildren();
      };
    },
    notiz: ({ textAnim }) =>
      textAnim?.enabled === false
        ? html`Der animierte Satz auf dem Startbild ist gerade aus. <a href="/einstellungen.html#design-white-label.animationen">Einschalten</a>`
        : '',
    mitText: true,
  },
  material: {
    feld: 'material',
    stuecke: [{ id: '', name: 'Kein Material' }, ...(window.VelmarisMaterials?.list() ?? [])],
    gewaehlt: ({ material }) => material?.id ?? '',
    wahl: (id) => ({ id }),
    vorfuehren(ort, id) {
      if (ort.firstChild) return () => {};
      const foto = id && window.VelmarisMaterials?.apply(samplephoto(), id);
      ort.append(foto ? bau('img', { src: foto.toDataURL('image/jpeg', 0.85), alt: '' }) : 'Ohne');
      return () => {};
    },
    notiz: () =>
      'Rahmen & Overlays werden auf jede Aufnahme gelegt. Vorschau an einem Beispielfoto.',
  },
};
