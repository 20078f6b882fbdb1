/** Prints the calibration sheet, takes what is read from it, and moves every later print by that. */
import { html, nothing, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { oeffnen } from '../../cockpit/seite/dialog.ts';
import { geraetLesen, uebertragen } from '../../cockpit/seite/speichern.ts';
import { bau } from '../../seite/bau.ts';
import { bewegungRuht } from '../../seite/leinwand.ts';
import { grundVon } from '../../seite/netz.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { type Ablesung, KANTEN, type Versatz, versatz } from '../gemeinsam/versatz.ts';
import { BALKEN, blatt } from './kalibrierblatt.ts';
import stil from './kalibrieren.css' with { type: 'text' };
import { drucken, mitPunkt, ratVon } from './probedruck.ts';

export interface Kalibrieroptionen {
  /** Told of the offsets once they are saved. */
  fertig?(h: number, v: number): void;
}

/**
 * schritt counts how many of these are done and so points at the current one; at 3 all are ticked
 * off.
 */
const SCHRITTE = [
  'Kalibrierblatt drucken. Es zählt nicht als Gastdruck.',
  'An jeder Kante die erste Zahl ablesen, über der noch ein dunkler Balken steht.',
  'Zahlen eintragen und übernehmen. Danach ein zweites Blatt zur Kontrolle: an allen Kanten sollte dieselbe Zahl stehen.',
];
const NAMEN = { oben: 'Oben', unten: 'Unten', links: 'Links', rechts: 'Rechts' };
/**
 * The reading of a sheet that lost nothing: the bar for 0 has no length, so 1 is the first to be
 * seen. Equal on all sides, it asks for no shift.
 */
const UNBESCHNITTEN: Ablesung = { oben: 1, unten: 1, links: 1, rechts: 1 };
/** Pixels of the small sheet for one millimetre. */
const MASSSTAB = 3;

const komma = (mm: number) => String(mm).replace('.', ',');
const millimeter = (mm: number) => `${mm > 0 ? '+' : ''}${komma(mm)} mm`;

/** In which direction the picture will move, and how far. */
function bewegung(h: number, v: number): string {
  // A direction without movement gives 0 and is filtered out; if both do, "mittig" is left. -1.5
  // across becomes "← 1,5 mm".
  const teile = [
    h && `${h > 0 ? '→' : '←'} ${komma(Math.abs(h))} mm`,
    v && `${v > 0 ? '↓' : '↑'} ${komma(Math.abs(v))} mm`,
  ];
  return teile.filter(Boolean).join('  ') || 'mittig';
}

/**
 * Opens the dialog and returns its element, or null if there is none around the content. All state
 * lives in this call, so each opening starts afresh, and every change shows only after zeichnen.
 */
export function zeigen({ fertig }: Kalibrieroptionen = {}): HTMLDialogElement | null {
  stilEinmal('vl-kalibrieren-stil', stil);
  const ort = bau('div', { class: 'kalibrieren' });
  let alt: Versatz = { h: 0, v: 0 };
  // A flag of its own, because 0 and 0 are valid offsets and cannot stand for "not read yet".
  let bekannt = false;
  let ablesung = UNBESCHNITTEN;
  let schritt = 0;
  let laeuft: 'druck' | 'sichern' | undefined;
  let meldung: { text: string; art: 'gut' | 'schlecht' } | undefined;
  let schliessen = () => {};

  const melden = (text: string, art: 'gut' | 'schlecht' = 'gut') => {
    meldung = { text, art };
  };

  /** The offsets that the sheet is printed with. */
  async function altenLesen() {
    if (bekannt) return;
    const { druck } = await geraetLesen();
    alt = { h: druck?.versatzH ?? 0, v: druck?.versatzV ?? 0 };
    // Set only after a successful read, so a failed one is tried again at saving.
    bekannt = true;
  }

  /** Does one thing at a time, and tells what became of it. */
  async function tun(
    was: typeof laeuft,
    ablauf: () => Promise<void>,
    satz: (f: unknown) => string,
  ) {
    // While laeuft is set, both action buttons are disabled; it is cleared after a failure as
    // well, which ends up as a message.
    laeuft = was;
    zeichnen();
    await ablauf().catch((fehler) => melden(satz(fehler), 'schlecht'));
    laeuft = undefined;
    zeichnen();
  }

  const blattDrucken = () => {
    // Comes before tun, whose first redraw puts it on the screen.
    melden('Blatt geht an den Drucker …');
    return tun(
      'druck',
      async () => {
        const { drucker } = await drucken('', blatt);
        melden(`Gedruckt auf „${drucker || 'Drucker'}“. Jetzt die Zahlen ablesen.`);
        schritt = 1;
      },
      (fehler) => `${mitPunkt(grundVon(fehler))} ${ratVon(fehler)}`.trim(),
    );
  };

  const uebernehmen = () =>
    tun(
      'sichern',
      async () => {
        // Counted from 0, the reading would undo what was set before.
        await altenLesen();
        const { h, v } = versatz(ablesung, alt);
        // Sends the two offsets alone, and only after the old ones are known; if reading them
        // fails, nothing is saved.
        await uebertragen({ druck: { versatzH: h, versatzV: v } });
        // The reading is used up with this. If it stayed, a second press would add the same shift
        // again: 1,5 mm would become 3.
        alt = { h, v };
        ablesung = UNBESCHNITTEN;
        schritt = SCHRITTE.length;
        melden('Übernommen. Zur Kontrolle ein zweites Blatt drucken.');
        fertig?.(h, v);
      },
      (fehler) => `Nicht gespeichert: ${grundVon(fehler)}`,
    );

  const auswahl = (kante: keyof Ablesung) => {
    const waehlen = (e: Event) => {
      // The options start at 0, so the index is the millimetre. A new object is made because
      // UNBESCHNITTEN is shared between openings.
      ablesung = { ...ablesung, [kante]: (e.target as HTMLSelectElement).selectedIndex };
      // Numbers chosen before a sheet was printed do not tick off the first step.
      if (schritt > 0) schritt = 2;
      zeichnen();
    };
    return html`<label>${NAMEN[kante]}
      <select @change=${waehlen}>${Array.from(
        { length: BALKEN + 1 },
        (_, mm) => html`<option .selected=${mm === ablesung[kante]}>${mm}</option>`,
      )}</select></label>`;
  };

  function zeichnen() {
    const neu = versatz(ablesung, alt);
    // The movement still to come, after any limit: from 19,5 to 20 the preview moves by 0,5 even
    // if the reading asked for 2.
    const [dh, dv] = [neu.h - alt.h, neu.v - alt.v];
    const ergebnis = `Neuer Versatz: waagerecht ${millimeter(neu.h)}, senkrecht ${millimeter(neu.v)} (bisher ${millimeter(alt.h)}, ${millimeter(alt.v)}).`;
    render(
      html`<ol>${SCHRITTE.map(
        (text, i) =>
          html`<li class=${i < schritt ? 'erledigt' : ''} aria-current=${i === schritt ? 'step' : nothing}>${text}</li>`,
      )}</ol>
      <div class="kanten">${KANTEN.map(auswahl)}</div>
      <figure>
        <div class="blatt"><i class="bild" style="translate:${dh * MASSSTAB}px ${dv * MASSSTAB}px"></i><i class="ziel"></i></div>
        <figcaption>${bewegung(dh, dv)}</figcaption>
      </figure>
      <p class="ergebnis" role="status">${keyed(ergebnis, html`<span>${ergebnis}</span>`)}</p>
      ${meldung ? html`<p class="meldung" role="status" data-art=${meldung.art}>${meldung.text}</p>` : nothing}
      <div class="knoepfe">
        <button type="button" @click=${() => schliessen()}>Schließen</button>
        <button type="button" class=${schritt === 0 ? 'haupt' : ''} ?disabled=${laeuft !== undefined}
          aria-busy=${laeuft === 'druck'} @click=${blattDrucken}>Kalibrierblatt drucken</button>
        <button type="button" class=${schritt > 0 ? 'haupt' : ''} ?disabled=${laeuft !== undefined}
          aria-busy=${laeuft === 'sichern'} @click=${uebernehmen}>Übernehmen</button>
      </div>`,
      ort,
    );
  }

  /** The first wish to close it sends it on its way; it closes when it has gone. */
  let geht = false;
  // Answers true to hold the dialog open while it fades. A second wish during those 160 ms, or a
  // setting without motion, gets false and is not held back.
  const nochDa = () => {
    const dialog = ort.closest('dialog');
    if (geht || !dialog || bewegungRuht()) return false;
    geht = true;
    dialog.animate({ opacity: 0, translate: '0 12px' }, 160).finished.then(schliessen);
    return true;
  };

  // Drawn once before opening, so the dialog does not come up empty.
  zeichnen();
  oeffnen<never>({ titel: 'Drucker kalibrieren', bleibt: nochDa }, (zu) => {
    schliessen = () => zu(null);
    return { teile: [ort] };
  });
  // A failed read is not reported here: the dialog goes on showing 0, and uebernehmen reads again
  // before it reckons.
  altenLesen().then(zeichnen, () => {});
  return ort.closest('dialog');
}
