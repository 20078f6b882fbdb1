/** The packages, each on a card of its own; what is typed there stays until it is stored. */
import { html } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { zusammenfuehren } from '../../../webseite/gemeinsam/zusammenfuehren.ts';
import { type Paket, type Paketaenderung, PUNKTE_HOECHSTENS } from '../../gemeinsam/paket.ts';
import { bausteinfelder } from './bausteine.ts';
import type { Konsole, Tafel } from './konsole.ts';
import { optionsfelder } from './optionen.ts';
import { bilderfelder } from './paketbilder.ts';
import {
  alsPaket,
  bausteineVon,
  entwurfAus,
  istSumme,
  type Paketentwurf,
  schaetzen,
  vollstaendig,
} from './paketentwurf.ts';
import { gebuchtZu, geld } from './worte.ts';

const STUNDEN_ZUERST = 4;

/**
 * The empty id marks a package that is not stored yet: deleting it sends no request. Its order is
 * the number of packages before it, so a fourth one gets 3.
 */
const neuesPaket = (order: number): Paket => ({
  id: '',
  operatorId: '',
  name: '',
  price: '',
  hours: STUNDEN_ZUERST,
  features: [],
  active: true,
  order,
});

/**
 * What the page keeps for one package beside the stored data: the draft, whether it was touched,
 * and how its uploads stand.
 */
interface Blatt {
  entwurf: Paketentwurf;
  /** Counts what was touched; 0 means stored. */
  fassung: number;
  bilderstand: string;
}

export function pakete(konsole: Konsole): Tafel {
  const { lage, vorgaenge, zeichnen } = konsole;
  // Keyed by the package object, not its id, since several new packages share the empty id. That
  // is why stored data is always copied into the existing object: a replaced object would lose its
  // draft.
  const blaetter = new WeakMap<Paket, Blatt>();
  const blattVon = (paket: Paket): Blatt => {
    const da = blaetter.get(paket);
    if (da) return da;
    const neu = { entwurf: entwurfAus(paket), fassung: 0, bilderstand: '' };
    blaetter.set(paket, neu);
    return neu;
  };

  // Takes fassung as a number at the click, to tell afterwards whether somebody went on typing
  // during the request.
  async function speichern(paket: Paket, blatt: Blatt) {
    const { entwurf, fassung } = blatt;
    // Counted on the converted package, where blank lines are already gone, so only real points
    // count towards the limit.
    const zuViele = alsPaket(paket, entwurf).features.length > PUNKTE_HOECHSTENS;
    const gut = zuViele
      ? `Gespeichert, nur die ersten ${PUNKTE_HOECHSTENS} Punkte`
      : 'Gespeichert ✓';
    const senden = async () => {
      // A shallow copy is enough, because only three text fields are compared with it later.
      const getippt = { ...entwurf };
      const antwort = await alsBetreiber<Paketaenderung>(
        '/api/packages',
        'POST',
        alsPaket(paket, entwurf),
      );
      // Copied into the same object, which keys both the draft and the card. For a new package,
      // this is also how the id from the answer arrives.
      Object.assign(paket, antwort.package);
      // What was typed meanwhile is still to be stored.
      const gespeichert = entwurfAus(paket);
      // These fields can look different once stored, for instance without blank lines among the
      // points. A field takes the stored form only if it still holds what it held at sending;
      // otherwise the newer text stays.
      for (const name of ['preis', 'stunden', 'punkte'] as const) {
        if (entwurf[name] === getippt[name]) entwurf[name] = gespeichert[name];
      }
      // Back to 0 only if nothing was touched since the click. Sent at 3 and now at 4, it stays 4,
      // and the package still counts as unsaved.
      if (blatt.fassung === fassung) blatt.fassung = 0;
    };
    const fehler = () => 'Nicht gespeichert.';
    await vorgaenge.tun(paket, 'Speichern', senden, { gut, fehler });
  }

  async function loeschen(paket: Paket) {
    const weg = async () => {
      // If this request fails, the next line is not reached and the package stays in the list.
      if (paket.id) await alsBetreiber(`/api/packages/${encodeURIComponent(paket.id)}`, 'DELETE');
      lage.pakete = lage.pakete.filter((p) => p !== paket);
    };
    await vorgaenge.tun(paket, 'Löschen', weg, { fehler: () => 'Löschen fehlgeschlagen.' });
  }

  const karte = (paket: Paket) => {
    const blatt = blattVon(paket);
    // The draft is also written to while drawing: blocks whose article is not in the catalogue
    // drop out below, without fassung going up. So a card may only be drawn once the catalogue is
    // there.
    const { entwurf } = blatt;
    // What is charged once comes once, also when it was charged by the piece before.
    entwurf.bausteine = bausteineVon(entwurf, lage.artikel).map(({ baustein, was }) =>
      was.einheit === 'pauschal' ? { ...baustein, menge: '1' } : baustein,
    );
    // Every field of the card ends up here. The count goes up before the drawing, because the
    // status line at the bottom reads it.
    const geaendert = () => {
      blatt.fassung += 1;
      vorgaenge.fehlerWeg(paket);
      zeichnen();
    };
    const eingabe = (name: 'name' | 'preis' | 'stunden' | 'punkte', was: Partial<Feld<'text'>>) =>
      feld({ art: 'text', titel: '', ...was }, entwurf[name], (wert) => {
        entwurf[name] = String(wert);
        geaendert();
      });
    const schalter = (name: 'zeigen' | 'beliebt', titel: string) =>
      feld({ art: 'schalter', titel }, entwurf[name], (an) => {
        entwurf[name] = an === true;
        geaendert();
      });
    const preis = { titel: 'Preis, wie er dasteht (z. B. 449 €)', laenge: 80 };
    // One estimate serves three places: it is shown in the locked price field when the price is
    // the sum of the blocks, it feeds the hint beside a typed price, and it is the base for
    // percentages in the options.
    const summe = schaetzen(entwurf, lage.artikel).paket;
    const weg = { text: 'Löschen', tun: () => loeschen(paket) };
    // A stored package is deleted through zweimal, a new one through a plain button, as nothing
    // but the draft is lost.
    return html`<article class="karte paket" aria-label=${paket.name || 'Neues Paket'}>
      <section class="felder">
        ${eingabe('name', { titel: 'Name', laenge: 60 })}
        ${
          istSumme(entwurf)
            ? feld({ art: 'text', ...preis, gesperrt: true }, summe ? geld(summe) : '', () => {})
            : eingabe('preis', { ...preis, hilfe: gebuchtZu(summe) })
        }
        ${eingabe('stunden', { titel: 'Stunden', tastatur: 'decimal', laenge: 5 })}
        ${eingabe('punkte', { titel: 'Was drin ist (eine Zeile je Punkt)', zeilen: 5, hilfe: `Höchstens ${PUNKTE_HOECHSTENS} Punkte.` })}
      </section>
      ${bausteinfelder(entwurf, lage.artikel, geaendert)}
      ${optionsfelder(entwurf, lage.artikel, summe, geaendert)}
      ${bilderfelder(entwurf, {
        geaendert,
        stand: blatt.bilderstand,
        melden(text) {
          blatt.bilderstand = text;
          zeichnen();
        },
      })}
      <section>
        ${schalter('zeigen', 'Auf der Vermietseite zeigen')}
        ${schalter('beliebt', 'Als „Beliebt“ markieren und vorwählen')}
      </section>
      <footer class="knoepfe">
        ${vorgaenge.knopf(paket, { text: 'Speichern', art: 'haupt', tun: () => speichern(paket, blatt) })}
        ${paket.id ? vorgaenge.zweimal(paket, weg) : vorgaenge.knopf(paket, { ...weg, art: 'still' })}
        ${vorgaenge.status(paket, blatt.fassung > 0)}
      </footer>
    </article>`;
  };

  const dazu = () => {
    // Must be drawn before the focus is set, since the new card is looked up in the page as the
    // last one.
    lage.pakete = [...lage.pakete, neuesPaket(lage.pakete.length)];
    zeichnen();
    document.querySelector<HTMLInputElement>('.paket:last-of-type input')?.focus();
  };

  // The cards are keyed by the package object as well; by id, two new packages would collide.
  const inhalt = () => html`<div class="stapel pakete">
    ${
      lage.pakete.length > 0
        ? repeat(lage.pakete, (paket) => paket, karte)
        : html`<p class="hinweis">Noch keine Pakete. Ohne Paket kann der Kunde trotzdem anfragen, landet dann aber bei den Nachrichten.</p>`
    }
    <div><button type="button" class="knopf knopf--umriss" @click=${dazu}>Neues Paket</button></div>
  </div>`;
  const inArbeit = (paket: Paket) => {
    // Looks the sheet up without creating one: a package that was never drawn has no draft and so
    // nothing unsaved.
    const blatt = blaetter.get(paket);
    // The box took the package without a group that is only half written.
    return blatt ? blatt.fassung > 0 || !blatt.entwurf.optionen.every(vollstaendig) : false;
  };

  return {
    // Without the articles, saving would take them out of a package.
    zeigen: () =>
      lage.katalogDa ? inhalt() : fehlschlag(lage.fehler ?? new TypeError(), konsole.laden),
    inArbeit,
    // Brings a newer stored state under a draft in progress. The old state has to be read from
    // paket as the common base before the new one is copied over it; the other way round, what was
    // typed could not be told from what changed elsewhere.
    nachfuehren(paket: Paket, neu: Paket) {
      const entwurf = blaetter.get(paket)?.entwurf;
      if (!entwurf) return;
      Object.assign(entwurf, zusammenfuehren(entwurfAus(paket), entwurf, entwurfAus(neu)));
      Object.assign(paket, neu);
    },
    ungespeichert: () => lage.pakete.some(inArbeit),
  };
}
