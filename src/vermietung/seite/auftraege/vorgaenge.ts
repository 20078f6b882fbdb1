/** What the buttons of the cards are doing, and how it ended. */
import { html, nothing, type TemplateResult } from 'lit-html';

/** A card: the record itself, or its id where records are read anew. */
type Wer = object | string;

interface Stand {
  /** The button that is at work. */
  laeuft?: string;
  /** How the last one ended; a new end replaces it. */
  text?: string;
  art?: 'gut' | 'fehler';
}

interface Ende {
  gut?: string;
  fehler(grund: unknown): string;
}

interface Knopf {
  text: string;
  tun(e: Event): void;
  /** `haupt`, `umriss`, `still` or `gefahr`. */
  art?: string;
  gesperrt?: boolean;
}

export interface Vorgaenge {
  von(wer: Wer): Stand;
  setzen(wer: Wer, stand: Stand): void;
  /** Drops an old complaint, since something was typed. */
  fehlerWeg(wer: Wer): void;
  /** Does one thing at a time for a card and keeps how it ended; answers whether it went well. */
  tun(wer: Wer, was: string, aufgabe: () => Promise<unknown>, ende: Ende): Promise<boolean>;
  /** A button that reads "Speichert …" while its work goes on. */
  knopf(wer: Wer, knopf: Knopf): TemplateResult;
  /** A button that asks in its own label and acts on the second press. */
  zweimal(wer: Wer, knopf: Knopf, frage?: string): TemplateResult;
  /** Beside a save button: what it does, how it ended, or that there is something to store. */
  status(wer: Wer, ungespeichert?: boolean): TemplateResult;
  /** The same where only a failure is worth a line. */
  fehlerzeile(wer: Wer): TemplateResult | typeof nothing;
  /** Takes back what asks "Wirklich löschen?". */
  entschaerfen(): void;
}

export function vorgaenge(zeichnen: () => void): Vorgaenge {
  const staende = new Map<Wer, Stand>();
  let scharf: { wer: Wer; text: string } | undefined;

  const von = (wer: Wer) => staende.get(wer) ?? {};
  const setzen = (wer: Wer, stand: Stand) => {
    staende.set(wer, stand);
    zeichnen();
  };

  const taste = (
    wer: Wer,
    { text, tun, art = 'umriss', gesperrt }: Knopf,
    beschriftung: string,
  ) => {
    const { laeuft } = von(wer);
    const arbeitet = laeuft === text;
    return html`<button type="button" class="knopf knopf--${art}" aria-busy=${arbeitet ? 'true' : nothing}
      ?disabled=${gesperrt || laeuft !== undefined} @click=${tun}>${arbeitet ? 'Speichert …' : beschriftung}</button>`;
  };

  return {
    von,
    setzen,
    fehlerWeg(wer) {
      if (von(wer).art === 'fehler') staende.delete(wer);
    },
    async tun(wer, was, aufgabe, { gut, fehler }) {
      if (von(wer).laeuft !== undefined) return false;
      setzen(wer, { laeuft: was });
      try {
        await aufgabe();
        setzen(wer, gut ? { text: gut, art: 'gut' } : {});
        return true;
      } catch (grund) {
        setzen(wer, { text: fehler(grund), art: 'fehler' });
        return false;
      }
    },
    knopf: (wer, knopf) => taste(wer, knopf, knopf.text),
    zweimal(wer, knopf, frage = 'Wirklich löschen?') {
      const istScharf = scharf?.wer === wer && scharf.text === knopf.text;
      const tun = (e: Event) => {
        scharf = istScharf ? undefined : { wer, text: knopf.text };
        if (istScharf) knopf.tun(e);
        else zeichnen();
      };
      const art = istScharf ? 'gefahr' : (knopf.art ?? 'still');
      return taste(wer, { ...knopf, art, tun }, istScharf ? frage : knopf.text);
    },
    status(wer, ungespeichert = false) {
      const { laeuft, text = '', art } = von(wer);
      const offen = ungespeichert && art !== 'fehler';
      const worte = laeuft ? 'Speichert …' : offen ? 'Noch nicht gespeichert' : text;
      return html`<span class="vorgang" role="status" data-art=${offen ? nothing : (art ?? nothing)}>${worte}</span>`;
    },
    fehlerzeile(wer) {
      const { text, art } = von(wer);
      return art === 'fehler'
        ? html`<p class="hinweis hinweis--fehler" role="alert">${text}</p>`
        : nothing;
    },
    entschaerfen() {
      scharf = undefined;
    },
  };
}
