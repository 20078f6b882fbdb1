/** The rolls of paper: what is left of each, for how long it lasts, and the loading of a new one. */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { eingabe, fragen } from '../../cockpit/seite/dialog.ts';
import { type Feld, feld } from '../../cockpit/seite/felder.ts';
import { fehlschlag, laedt, leer, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { heuteVon, zahlVon } from '../../cockpit/seite/mitdenken/lage.ts';
import { type Quellen, quellen } from '../../cockpit/seite/mitdenken/quellen.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { datum, zahl } from '../../cockpit/seite/worte.ts';
import { element } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { type Papierstand, type Rollenstand, testsVon } from '../gemeinsam/papier.ts';
import { druckeJeTag, reichweite } from '../seite/reichweite.ts';

HuelleCockpit({ titel: 'Material', beiwerk: 'Papier und Farbband' });

/**
 * Shares of nenn below which a roll is coloured: of 352 prints, under 105.6 as a warning and under
 * 52.8 as an error.
 */
const [KNAPP, FAST_LEER] = [0.3, 0.15];
/**
 * Whole numbers from 1 to 99999, without sign, decimals or leading zero.
 */
const FEHLDRUCKE = /^[1-9]\d{0,4}$/;
const FORMATE = ['10 × 15 cm', 'Streifen 5 × 15 cm', '13 × 18 cm', '15 × 20 cm', 'Anderes'];

/**
 * Stays null until a load has succeeded; zeichnen then shows the failure with laden as the way to
 * try again.
 */
let papier: Papierstand | null = null;
let stand: Pick<Quellen, 's' | 'stats'> = { s: null, stats: null };
let druckernamen: string[] = [];
/**
 * What stands in the form. It lives outside the drawing, so a redraw after loading or booking does
 * not lose what was typed. nenn is undefined while its field is empty.
 */
const neu = {
  drucker: '',
  format: FORMATE[0]!,
  nenn: 400 as number | undefined,
  charge: '',
  tests: 2,
};

const rollenwort = (n: number) => (n === 1 ? 'Rolle' : 'Rollen');

// Bookings

async function buchen(methode: string, id: string, daten?: object, erfolg = 'Gebucht') {
  try {
    // An empty id addresses the list itself, which is how a new roll is posted; otherwise the id
    // becomes the last part of the path.
    await alsBetreiber(`/api/papier${id && `/${encodeURIComponent(id)}`}`, methode, daten);
    meldung(erfolg);
    // Consumption and the active roll are worked out by the box, so the page fetches the list anew
    // instead of changing its own copy.
    await laden();
    return true;
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
    // The failure has been shown already; callers get false and need no catch of their own.
    return false;
  }
}

async function fehldrucke({ id }: Rollenstand) {
  const anzahl = await eingabe({
    titel: 'Fehldrucke nachtragen',
    text: 'Wie viele Bilder sind zusätzlich weggegangen (Fehldruck, andere Box)?',
    wert: 1,
    typ: 'number',
    muster: FEHLDRUCKE,
  });
  // A cancelled dialog gives nothing to book. The number is added to what was booked before, it
  // does not replace it.
  if (anzahl) await buchen('POST', id, { nachtragen: Number(anzahl) });
}

async function verbrauchen({ id }: Rollenstand) {
  const titel = 'Rolle als verbraucht markieren?';
  // Marking the active roll as empty also lets the box go on counting on the newest reserve roll,
  // if there is one.
  if (await fragen({ titel, ja: 'Verbraucht' })) await buchen('POST', id, { leer: true });
}

async function entfernen({ id }: Rollenstand) {
  const titel = 'Verbrauchte Rolle aus der Liste nehmen?';
  if (await fragen({ titel, ja: 'Entfernen' })) await buchen('DELETE', id);
}

let legtEin = false;

async function einlegen(e: Event) {
  // Without this the browser would send the form itself and leave the page.
  e.preventDefault();
  if (legtEin) return;
  // Set before the first await, so a second press during a slow booking returns at the line above.
  // The redraw shows the button as busy.
  legtEin = true;
  zeichnen();
  // A copy with trimmed texts is sent; the fields keep what the operator typed.
  const rolle = { ...neu, drucker: neu.drucker.trim(), charge: neu.charge.trim() };
  if (await buchen('POST', '', rolle, 'Rolle eingelegt — die Box zählt ab jetzt mit')) {
    // Just the batch is cleared, and only after success. Printer, format and amounts stay for the
    // next roll, and a failed booking loses no input.
    neu.charge = '';
  }
  // Reached after a failure too, because buchen answers false instead of throwing; otherwise the
  // form would stay locked.
  legtEin = false;
  zeichnen();
}

// The page

function kennzahlen({ rollen, druckeGesamt }: Papierstand) {
  // Reserve rolls count towards what is left, rolls marked as empty do not.
  const inGebrauch = rollen.filter((rolle) => !rolle.leer);
  const uebrig = inGebrauch.reduce((summe, rolle) => summe + rolle.uebrig, 0);
  const tage = stand.stats?.last14 ?? [];
  // 0 means that there is no day to reckon with; the figure below then shows a dash instead of
  // dividing by it. With 350 left and 70 a day it shows 5,0.
  const jeTag = druckeJeTag(tage);
  const werte: [wert: string, name: string, zeile?: string][] = [
    inGebrauch.length > 0
      ? [zahl(uebrig), 'Bilder übrig', `auf ${inGebrauch.length} ${rollenwort(inGebrauch.length)}`]
      : ['—', 'Bilder übrig', 'noch keine Rolle eingelegt'],
    [zahl(zahlVon(heuteVon(stand.stats), 'print')), 'Drucke heute'],
    inGebrauch.length === 0
      ? ['—', 'Reicht noch für', 'erst mit einer Rolle']
      : jeTag === 0
        ? ['—', 'Reicht noch für', 'noch kein Drucktag zum Rechnen']
        : [
            reichweite(uebrig, jeTag),
            'Reicht noch für',
            `Eventtage bei ${zahl(Math.round(jeTag))} Drucken je Tag`,
          ],
    [zahl(druckeGesamt), 'Drucke gesamt', 'gezählt von dieser Box'],
  ];
  return werte.map(
    ([wert, name, zeile]) =>
      html`<div class="kennzahl"><span><strong>${name}</strong></span><b>${wert}</b>${zeile ? html`<span>${zeile}</span>` : nothing}</div>`,
  );
}

/** How a roll stands, as the colour of its chip and its bar. */
function lage({ leer, aktiv, nenn, uebrig }: Rollenstand) {
  const anteil = uebrig / nenn;
  // Exactly 0.3 is still without colour, from 0.15 up to there it is a warning, below that an
  // error. 50 of 352 is 0.142 and so an error. A roll marked as empty gets no colour.
  const art = leer || anteil >= KNAPP ? '' : anteil < FAST_LEER ? 'fehler' : 'warn';
  if (leer) return { art, chip: zustand('', 'verbraucht') };
  // A reserve roll has a neutral chip, but its bar keeps the colour of its share.
  if (!aktiv) return { art, chip: zustand('', 'Reserve') };
  // A roll can be used up by the count without being marked as empty; it then reads "leer" and
  // still has its booking buttons.
  const wort = uebrig <= 0 ? 'leer' : art === 'fehler' ? 'fast leer' : 'im Drucker';
  return { art, chip: zustand(art || 'gut', wort) };
}

function karte(rolle: Rollenstand) {
  const { drucker, format, eingelegt, charge, nenn, uebrig, automatisch, nachgetragen } = rolle;
  const { art, chip } = lage(rolle);
  // The three figures add up to nenn as long as no more was used than the pack holds: 50 + 300 + 2
  // = 352.
  const werte: [string, number][] = [
    ['übrig', uebrig],
    ['gedruckt', automatisch + nachgetragen],
    ['Tests', testsVon(rolle)],
  ];
  const knopf = (text: string, tun: () => void) =>
    html`<button type="button" class="knopf knopf--umriss" @click=${tun}>${text}</button>`;
  return html`<article class="karte rolle" ?data-leer=${rolle.leer}>
    <header>
      <div class="k-text">
        <b>${[drucker || 'Drucker', format].filter(Boolean).join(' · ')}</b>
        <span>eingelegt am ${datum(eingelegt)}${charge && ` · Charge ${charge}`}</span>
      </div>
      ${chip}
    </header>
    <div class="balken ${art && `balken--${art}`}" role="meter" aria-label="Bilder übrig"
      aria-valuemin="0" aria-valuemax=${nenn} aria-valuenow=${uebrig}>
      <i style="--anteil:${Math.round((uebrig / nenn) * 100)}%"></i>
    </div>
    <footer>
      <dl>${werte.map(([name, wert]) => html`<div><dt>${name}</dt><dd class="ziffern">${zahl(wert)}</dd></div>`)}</dl>
      <div class="knoepfe">${
        rolle.leer
          ? knopf('Entfernen', () => entfernen(rolle))
          : [
              knopf('+ Testdruck', () => buchen('POST', rolle.id, { test: 1 })),
              knopf('Fehldrucke …', () => fehldrucke(rolle)),
              knopf('Leer', () => verbrauchen(rolle)),
            ]
      }</div>
    </footer>
  </article>`;
}

function rollenliste({ rollen }: Papierstand) {
  // Sorted as a copy, since sort would reorder the loaded list itself. Rolls in use come first,
  // and within each group the newest. The id as key keeps each card's elements with its roll when
  // the order changes.
  const sortiert = [...rollen].sort(
    (a, b) => Number(a.leer) - Number(b.leer) || b.eingelegt.localeCompare(a.eingelegt),
  );
  const offene = rollen.filter((rolle) => !rolle.leer).length;
  return html`<div class="k-abschnitt">
      <h2>Rollen</h2>
      <span>${offene} von ${rollen.length} in Gebrauch</span>
      <a href="#neu">+ Rolle einlegen</a>
    </div>
    <div class="rollen">${
      rollen.length > 0
        ? repeat(sortiert, ({ id }) => id, karte)
        : leer(
            'Noch keine Rolle',
            'Leg unten die Rolle ein, die gerade im Drucker steckt. Ab dann zieht die Box jeden Druck selbst ab.',
          )
    }</div>`;
}

function formular() {
  // The printer from the settings leads the suggestions; the Set drops it where the system names
  // it again.
  const hauptdrucker = stand.s?.printer;
  const felder: [keyof typeof neu, Feld][] = [
    [
      'drucker',
      {
        art: 'text',
        titel: 'Drucker',
        laenge: 60,
        beispiel: 'z. B. DNP DS620',
        vorschlaege: [...new Set([...(hauptdrucker ? [hauptdrucker] : []), ...druckernamen])],
      },
    ],
    ['format', { art: 'wahl', titel: 'Format', optionen: FORMATE.map((f) => [f, f]) }],
    ['nenn', { art: 'zahl', titel: 'Bilder laut Packung', min: 1, max: 5000, noetig: true }],
    ['charge', { art: 'text', titel: 'Charge (freiwillig)', laenge: 40 }],
    ['tests', { art: 'zaehler', titel: 'Testdrucke', min: 0, max: 50 }],
  ];
  // Each change is written to neu and drawn at once, so the button keeps up: 352 less 2 tests
  // reads "350 nutzbar". Without an amount it names no number.
  return html`<div class="k-abschnitt">
      <h2>Rolle einlegen</h2>
      <p>Testdrucke beim Einrichten gehen sofort ab.</p>
    </div>
    <form class="karte" @submit=${einlegen}>
      ${felder.map(([name, was]) =>
        feld(was, neu[name], (wert) => {
          Object.assign(neu, { [name]: wert });
          zeichnen();
        }),
      )}
      <button class="knopf knopf--haupt" aria-busy=${legtEin ? 'true' : nothing}>Rolle einlegen${neu.nenn ? ` · ${zahl(Math.max(0, neu.nenn - neu.tests))} nutzbar` : ''}</button>
    </form>`;
}

function zeichnen() {
  // The form is drawn even when the rolls could not be loaded, while the figures stay blank.
  render(papier ? kennzahlen(papier) : nothing, element('zahlen'));
  render(papier ? rollenliste(papier) : fehlschlag(null, laden), element('rollen'));
  render(formular(), element('neu'));
}

async function laden() {
  [papier, stand] = await Promise.all([holen<Papierstand>('/api/papier'), quellen('s', 'stats')]);
  // Fills in the printer only while the field is empty, so a reload after a booking does not
  // overwrite another name.
  neu.drucker ||= stand.s?.printer ?? '';
  zeichnen();
}

render(laedt(3), element('rollen'));
await laden();
// The form has only now the place that a link to it leads to.
if (location.hash === '#neu') element('neu').scrollIntoView();
// The system takes its time to name the printers.
druckernamen = (await quellen('drucker')).drucker?.printers ?? [];
// Brings in the new suggestions; the values come from neu and stay as typed.
zeichnen();
