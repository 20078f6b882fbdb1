/*
 * Turns what is chosen in the booking form into a price, the label of the button and the data that
 * is sent. A change redraws options and extras first and then asks for the price, which comes back
 * through the callback of `platz`. That callback also settles `weg`, and the reckoning keeps
 * `gelesenCent`; sending reads both, so they tell what the visitor last saw. After a refusal the
 * offer is read anew before anything is redrawn.
 */
import { istTag } from '../../../gemeinsam/tage.ts';
import type { Ablauf } from '../../../vermietung/gemeinsam/buchung.ts';
import type { Optionswahl, Preis } from '../../gemeinsam/preis.ts';
import { lokalRechnen } from '../../gemeinsam/schaetzung.ts';
import { type Uebergabewahl, uebergabeEinreihen } from '../../gemeinsam/uebergabe.ts';
import { ABSENDEN } from '../../gemeinsam/zeichnen/buchung.ts';
import { absenden } from './absenden.ts';
import type { Besuch } from './besuch.ts';
import { angebotNeuLesen } from './karten.ts';
import { optionenBinden, optionenZeigen } from './optionen.ts';
import { boxRechner, preisplatz } from './preisplatz.ts';
import { codeBeantworten } from './rabattcode.ts';
import { gesamtHtml, wegDer } from './summen.ts';
import { summenfeld } from './summenfeld.ts';
import { uebergabefeld } from './uebergabe.ts';
import { zusaetze } from './zusaetze.ts';

/** The web platform is asked once the visitor pauses. */
const RUHE_MS = 400;
/** By then the page has come to the form. */
const ANKUNFT_MS = 450;

/** What the visitor wants, as the price and the booking are asked for. */
export interface Auswahl {
  packageId: string;
  date: string;
  artikel: { id: string; menge: number }[];
  optionen?: Optionswahl;
  link: string;
  rabattcode: string;
  uebergabe?: Uebergabewahl;
}

export interface Buchungsformular {
  auffrischen(): void;
  /** Leads the visitor here, with what is known of the wish. */
  zurBuchung(wunsch?: { tag?: string; paket?: string }): void;
  setzen(name: string, wert: string): void;
  paketWaehlen(id: string): void;
}

/** The booking form. `andere` refreshes the prices that stand elsewhere on the page. */
export function buchungsformular(
  besuch: Besuch,
  formular: HTMLFormElement,
  andere: () => void,
): Buchungsformular {
  const { feldWert, link, paketVon, wahlVon, z } = besuch;
  const { anfrageUrl, rechnenUrl } = z.daten;
  // Without a package there is nothing to book, and every way is that of a request.
  const ablauf = z.daten.pakete?.length ? z.daten.ablauf : undefined;
  const finde = <T extends HTMLElement>(wahl: string) => formular.querySelector<T>(wahl);
  const optionen = finde('[data-ws="optionen"]')!;
  const summe = finde('[data-ws="summe"]')!;
  const knopf = finde<HTMLButtonElement>('.ws-absenden button')!;
  const ue = uebergabefeld(besuch);
  // `summeZeigen` uses `extras` and `platz`, which are not assigned yet, so it may only be called
  // once this setup is through.
  const extras = zusaetze(besuch, summeZeigen);
  const schreiben = summenfeld(summe);
  /** The way that the request goes, as the button says. */
  let weg: Ablauf = 'anfrage';
  const platz = preisplatz((gerechnet, hinweis) => {
    // Whether the day is reserved comes from the page's own days and must be added before `wegDer`
    // decides on the way.
    const preis = { ...gerechnet, reserviert: besuch.istReserviert(feldWert('date')) };
    weg = wegDer(preis, ablauf, feldWert('date'));
    knopf.textContent = ABSENDEN[weg];
    codeBeantworten(besuch, preis);
    // Read before the sum is written anew, so that details the visitor has opened stay open.
    const auf = summe.querySelector('details')?.open;
    schreiben(gesamtHtml(preis, hinweis, ablauf, feldWert('date'), auf));
    summe.hidden = false;
  });

  /** What the visitor has read, without the handover: the box reckons none. */
  let gelesenCent = 0;

  const gewaehltesPaket = () => paketVon(feldWert('paket'));

  // Without a known package the id is empty; `optionen` and `uebergabe` are then left out instead
  // of being sent empty, each where there is nothing to choose or nothing chosen.
  function auswahl(): Auswahl {
    const paket = gewaehltesPaket();
    const uebergabe = ue.wahl()?.wahl;
    return {
      packageId: paket?.id ?? '',
      date: feldWert('date'),
      artikel: extras.artikelWahl().map(({ a, menge }) => ({ id: a.id, menge })),
      ...(paket && paket.optionen.length > 0 && { optionen: wahlVon(paket) }),
      link: link?.code ?? '',
      rabattcode: feldWert('rabattcode'),
      ...(uebergabe && { uebergabe }),
    };
  }

  function gesamtZeigen(): void {
    const hinweis = ue.anzeigen();
    // While the form is marked busy the button stays off, even if a refresh finds no objection.
    knopf.disabled = Boolean(hinweis) || formular.ariaBusy === 'true';
    const paket = gewaehltesPaket();
    const dazu = extras.artikelWahl();
    if (!paket && dazu.length === 0) {
      // Otherwise a late answer to the former choice would fill the emptied sum again. Extras
      // without a package still get a price.
      platz.verwerfen();
      summe.replaceChildren();
      summe.hidden = true;
      return;
    }
    const uebergabe = ue.wahl();
    const schaetzung = (mit?: typeof uebergabe) =>
      lokalRechnen(paket, paket && wahlVon(paket), besuch.rabatt, dazu, mit);
    const frage = {
      schaetzen() {
        // Reckoned twice: if the handover adds 2500 to 30000, `gelesenCent` keeps 30000 and the
        // visitor sees 32500.
        gelesenCent = schaetzung().summeCent;
        return schaetzung(uebergabe);
      },
      hinweis,
      wunsch: auswahl(),
    };
    // With `rechnenUrl` the estimate shows at once and the answer replaces it as it is. With
    // `anfrageUrl` alone nobody is asked and the estimate stands. Otherwise the box answers, and
    // its sum is kept before the handover is added.
    if (rechnenUrl) platz.fragen({ ...frage, adresse: rechnenUrl, ruheMs: RUHE_MS });
    else if (anfrageUrl) platz.fragen(frage);
    else {
      const ergaenzt = (preis: Preis) => {
        gelesenCent = preis.summeCent;
        return uebergabeEinreihen(preis, uebergabe);
      };
      platz.fragen({ ...frage, adresse: boxRechner(z.daten), ergaenzt });
    }
  }

  function summeZeigen(): void {
    extras.anzeigen(feldWert('paket'));
    gesamtZeigen();
  }

  function auffrischen(): void {
    optionenZeigen(besuch, optionen, { paket: gewaehltesPaket(), gruppe: 'b' });
    summeZeigen();
  }

  // Setting a value by script fires no change event, so the caller has to refresh afterwards.
  function setzen(name: string, wert: string): void {
    const feld = finde<HTMLInputElement>(`[name="${name}"]`);
    if (feld) feld.value = wert;
  }

  // An unknown id leaves the former choice as it is.
  function paketWaehlen(id: string): void {
    const feld = finde<HTMLInputElement>(`[name="paket"][value="${CSS.escape(id)}"]`);
    if (feld) feld.checked = true;
  }

  optionenBinden(besuch, optionen);
  // A change among the options reaches their own listener first, as it bubbles up, so the choice
  // is already stored when this one redraws.
  formular.addEventListener('change', ({ target }) => {
    auffrischen();
    // Only a choice and the day change the prices elsewhere.
    if (optionen.contains(target as Node) || (target as HTMLInputElement).name === 'date') andere();
  });
  finde('[name="km"]')?.addEventListener('input', gesamtZeigen);
  absenden(besuch, formular, {
    auswahl,
    gelesen: () => ({ gelesenCent, gelesenerAblauf: weg }),
    einwand: ue.anzeigen,
    knopf,
    async abgelehnt() {
      // Must be finished first, or the redraw would use the old days and prices.
      await angebotNeuLesen(besuch);
      auffrischen();
      andere();
    },
  });

  return {
    auffrischen,
    setzen,
    paketWaehlen,
    zurBuchung({ paket = '', tag = '' } = {}) {
      if (istTag(tag)) setzen('date', tag);
      if (paket) paketWaehlen(paket);
      if (paket || tag) auffrischen();
      formular.scrollIntoView();
      // On a phone the keyboard would cover what there is to choose.
      if (z.daten.vorschau || matchMedia('(pointer: coarse)').matches) return;
      setTimeout(() => {
        // Whoever has gone into a field meanwhile keeps the focus.
        if (formular.contains(document.activeElement)) return;
        finde('[name="name"]')?.focus({ preventScroll: true });
      }, ANKUNFT_MS);
    },
  };
}
