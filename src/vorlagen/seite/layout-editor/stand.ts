import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { jeEreignis } from '../../../seite/bereit.ts';
import { ersetzbar, veroeffentlichen } from '../../../seite/ersetzbar.ts';
import {
  druckDatum,
  type Ebene,
  ebenenVon,
  gefuellt,
  type Layout,
  type Vorlage,
} from '../../gemeinsam/vorlage.ts';

/** What the editor works on; add-ons find the same on `window`. */
export const editor = {
  SETTINGS: {} as Partial<Settings>,
  TEMPLATES: [] as Vorlage[],
  /** The template in work. Its own `layout` waits for the next saving; `layout` is the present one. */
  tpl: { kind: 'single', bg: '#f6f1e7', fg: '#12100d', accent: '#6b6355' } as Vorlage,
  layout: { cells: [], texts: {}, images: [], qr: null, extras: [] } as Layout,
  /** The selected element itself. */
  selected: null as Ebene['element'] | null,
  /** The element that a finger moves right now. */
  gezogen: null as Ebene['element'] | null,
  /** The sheet in print pixels, and how many pixels of the screen show one of them. */
  W: 1800,
  H: 1200,
  scale: 1,
};
veroeffentlichen(editor);

/** The page's way to write to the box; a device without its key is asked for it. */
export const api = ersetzbar('api', alsBetreiber);

interface Zeichner {
  zeichnen(): void;
  /** Also shows every step of a drag, and so must be quick. */
  mitZug: boolean;
}

const zeichner: Zeichner[] = [];

/** Registers a part of the page that shows the template in work. */
export const zeigtStand = (zeichnen: () => void, mitZug = false): void =>
  void zeichner.push({ zeichnen, mitZug });

/** Draws everything anew. */
export const render = ersetzbar(
  'render',
  jeEreignis(() => {
    for (const { zeichnen, mitZug } of zeichner) if (mitZug || !editor.gezogen) zeichnen();
  }),
);

/** Fills the placeholders of a text. */
export function fillText(text = ''): string {
  const { eventName, tagline = '', brandName = '' } = editor.SETTINGS;
  return gefuellt(text, {
    event: eventName || 'Event',
    date: druckDatum(),
    tagline,
    marke: brandName,
  });
}

/** Everything that is seen on the sheet, from the bottom to the top. */
export const allItems = (): Ebene[] =>
  ebenenVon(editor.layout).filter((e) => e.art !== 'text' || fillText(editor.tpl[e.zeile]));

export const gewaehlt = (): Ebene | undefined =>
  allItems().find(({ element }) => element === editor.selected);
