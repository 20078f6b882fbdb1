/** What all cards of the console share: the device's settings, one redraw, messages and buttons. */
import { html } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { entwurf } from '../../../cockpit/seite/entwurf.ts';
import { fehlschlag, laedt } from '../../../cockpit/seite/flaechen.ts';
import { nachKennung } from '../../../cockpit/seite/schluessel.ts';
import { uebertragen } from '../../../cockpit/seite/speichern.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { jeEreignis } from '../../../seite/bereit.ts';
import { grundVon, holen } from '../../../seite/netz.ts';
import { toastFehler, toastGut } from '../../../seite/public/icons.ts';

let zeichner = () => {};

/** Draws what is open anew. */
export const zeichnen = jeEreignis(() => zeichner());

export const beimZeichnen = (tun: () => void) => {
  zeichner = tun;
};

/** The operator may sit at another device: then the box wants its key. */
export const geraet = entwurf(zeichnen, {
  sichern: (teil) => uebertragen(teil),
});

/** A line symbol that stays the same node however often its place is drawn. */
export const sinnbild = (name: Parameters<typeof zeichen>[0]) => guard([name], () => zeichen(name));

/** Does what a button promises and tells how it went, a refusal in the box's own words. */
export async function versuchen(tun: () => Promise<unknown>): Promise<void> {
  try {
    const text = await tun();
    if (typeof text === 'string') toastGut(text);
  } catch (fehler) {
    toastFehler(fehler instanceof TypeError ? 'Die Box antwortet nicht.' : grundVon(fehler));
  }
}

/** A button that is at work until what it began is done. */
export const taste = (text: string, tun: () => Promise<unknown>, art = 'knopf--umriss') =>
  html`<button type="button" class="knopf ${art}" @click=${async (e: Event) => {
    const knopf = e.currentTarget as HTMLButtonElement;
    if (knopf.ariaBusy === 'true') return;
    knopf.ariaBusy = 'true';
    await versuchen(tun);
    knopf.ariaBusy = null;
  }}>${text}</button>`;

/** An answer of the box that cards show; asking again keeps the last one until the next is there. */
export interface Quelle<T> {
  readonly da: T | undefined;
  /** The last question got no answer. */
  readonly stumm: boolean;
  laden(): Promise<void>;
}

export function quelle<T>(fragen: () => Promise<T | null>): Quelle<T> {
  let da: T | undefined;
  let stumm = false;
  return {
    get da() {
      return da;
    },
    get stumm() {
      return stumm;
    },
    async laden() {
      const neu = await fragen().catch(() => null);
      stumm = neu === null;
      da = neu ?? da;
      zeichnen();
    },
  };
}

/** Stands where an answer will be shown that has not come yet. */
export const nochNichts = ({ stumm, laden }: Quelle<unknown>) =>
  stumm ? fehlschlag(null, laden) : laedt();

/** The choice as long as nobody knows what there is: what is chosen is not called missing. */
export const nurGewaehltes = (wert: unknown) =>
  wert ? [[String(wert), String(wert)] as const] : [];

/** What somebody else stores shows here too; what was touched here stays. */
export const geraetestand = quelle(() => geraet.laden().then(() => true));

/** What only the operator sees: a device without the key is asked for it once, as the page opens. */
export const betreiberquelle = <T>(adresse: string): Quelle<T> =>
  quelle(async () => {
    await nachKennung();
    return holen<T>(adresse);
  });
