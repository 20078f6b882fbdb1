/** The board: what is new, what is agreed, what is done. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { istTag } from '../../../gemeinsam/tage.ts';
import type { Anfrage, BuchungAntwort } from '../../gemeinsam/buchung.ts';
import { anfragekarte } from './anfragekarte.ts';
import { angebotsformular } from './angebot.ts';
import { buchungskarte } from './buchungskarte.ts';
import { galerielinks } from './galerielink.ts';
import { kennzahlen } from './kennzahlen.ts';
import type { Konsole, Tafel } from './konsole.ts';
import { istLangeVorbei, type Spalte, spalteVon } from './stand.ts';
import { kurzesDatum, zahlendatum } from './worte.ts';

/** The columns, with what an empty one says. */
const SPALTEN: readonly (readonly [Spalte, leer: string])[] = [
  ['Neu', 'Keine offenen Anfragen.'],
  ['Zugesagt', 'Noch kein zugesagter Termin.'],
  ['Erledigt', 'Hier landen vergangene und abgesagte Aufträge.'],
];
const HOECHSTENS = 60;

interface Eintrag {
  id: string;
  spalte: Spalte;
  /** Orders a column. */
  wann: string;
  /** Nobody has closed it, and its day has long passed. */
  vorbei: boolean;
  passt: boolean;
  karte(): TemplateResult;
}

type Suchbar = Partial<BuchungAntwort & Anfrage>;

/** A day as the cards show it, and as people type it: "14.3.2026", "14.03.2026". */
const tagworte = (tag = '') =>
  istTag(tag)
    ? [kurzesDatum(tag), zahlendatum(`${tag}T12:00`), tag.split('-').reverse().join('.')]
    : [];

const passt = (satz: Suchbar, suche: string) => {
  if (!suche) return true;
  const { contact, date, email, location: ort, message, name, package: wunsch, packageName } = satz;
  const worte = [name, email, contact, date, ...tagworte(date), packageName, wunsch, message, ort];
  return worte.join(' ').toLowerCase().includes(suche);
};

/**
 * Whoever has waited longest comes first; so does the next party, and the last one that is done. What
 * was left open long after its day stands behind them: in a year it would fill the column.
 */
const ordnen = (a: Eintrag, b: Eintrag) =>
  Number(a.vorbei) - Number(b.vorbei) ||
  (a.spalte === 'Erledigt' ? -1 : 1) * a.wann.localeCompare(b.wann);

export function brett(konsole: Konsole): Tafel {
  const { lage, zeichnen } = konsole;
  const angebot = angebotsformular(konsole);
  const galerie = galerielinks(konsole);
  let suche = '';
  /** A phone shows one column at a time. */
  let offen: Spalte = 'Neu';

  const wege = {
    konsole,
    angebot,
    galerie,
    umgezogen(buchung: BuchungAntwort) {
      zeichnen();
      meldung(`${buchung.name || 'Der Auftrag'} steht jetzt unter „${spalteVon(buchung)}“`);
    },
  };

  const eintraege = (): Eintrag[] => [
    ...lage.buchungen.map((buchung) => {
      const spalte = spalteVon(buchung);
      const wann = (spalte === 'Neu' ? buchung.createdAt : buchung.date) ?? '';
      const vorbei = spalte !== 'Erledigt' && istLangeVorbei(buchung);
      const karte = () => buchungskarte(buchung, wege);
      return { id: buchung.id, spalte, wann, vorbei, passt: passt(buchung, suche), karte };
    }),
    ...lage.anfragen.map((anfrage) => ({
      id: anfrage.id,
      spalte: 'Neu' as const,
      wann: anfrage.received ?? '',
      vorbei: false,
      passt: passt(anfrage, suche),
      karte: () => anfragekarte(anfrage, konsole),
    })),
  ];

  const spalte = ([name, leer]: (typeof SPALTEN)[number], alle: readonly Eintrag[]) => {
    const treffer = alle.filter((e) => e.passt).sort(ordnen);
    const mehr = treffer.length - HOECHSTENS;
    return html`<section class="spalte" aria-label=${name} data-offen=${name === offen ? '' : nothing}>
      <h2>${name} <span class="ziffern">${alle.length}</span></h2>
      ${repeat(
        treffer.slice(0, HOECHSTENS),
        ({ id }) => id,
        ({ karte }) => karte(),
      )}
      ${treffer.length === 0 ? html`<p class="still">${suche ? 'Kein Treffer.' : leer}</p>` : nothing}
      ${mehr > 0 ? html`<p class="still">${mehr} weitere findest du über die Suche.</p>` : nothing}
    </section>`;
  };

  const keine = () => html`<div class="k-leer">
    <b>Noch keine Aufträge</b>
    <p>Anfragen von deiner Vermietseite landen hier, mit Tag, Paket und Kontakt. Teile die Vermietseite, dann kommt die erste.</p>
    <a class="knopf knopf--haupt" href="/vermietseite.html" target="_blank" rel="noopener">Vermietseite öffnen</a>
  </div>`;

  const spalten = () => {
    const alle = eintraege();
    const von = (name: Spalte) => alle.filter((e) => e.spalte === name);
    // Where one column is in sight, these tell in which of the others the search has found something.
    const treffer = (name: Spalte) => von(name).filter((e) => e.passt).length;
    const wahl = SPALTEN.map(([name]) => [name, `${name} ${treffer(name)}`] as const);
    const waehlen = (name: Spalte) => {
      offen = name;
      zeichnen();
    };
    return html`<input type="search" class="suche" aria-label="Aufträge durchsuchen"
        placeholder="Name, Datum, Paket suchen" @input=${(e: Event) => {
          suche = (e.target as HTMLInputElement).value.trim().toLowerCase();
          zeichnen();
        }}>
      ${
        lage.nurImWlan
          ? html`<p class="hinweis hinweis--warn">Kunden-Links funktionieren nur im WLAN der Box.</p>`
          : nothing
      }
      <div class="k-wahl spaltenwahl">${wahlknoepfe(wahl, offen, waehlen)}</div>
      <div class="brett">${SPALTEN.map((s) => spalte(s, von(s[0])))}</div>`;
  };

  return {
    zeigen() {
      const fehler = lage.fehler ? fehlschlag(lage.fehler, konsole.laden) : nothing;
      const leer = lage.buchungen.length + lage.anfragen.length === 0;
      // Without an answer, nobody knows that there is nothing.
      if (leer && lage.fehler) return html`${fehler}`;
      return html`${fehler} ${kennzahlen(lage)} ${leer ? keine() : spalten()}`;
    },
    ungespeichert: () => angebot.ungespeichert() || galerie.ungespeichert(),
  };
}
