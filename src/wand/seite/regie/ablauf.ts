/*
 * Draws the card that sets how the television runs, and saves each change to the box. Values being
 * set lie in `wunsch` over those the box last reported, so a control shows at once what was
 * chosen. Moving a slider only collects wishes, and letting go sends all the sliders together;
 * switches and the choice of look are sent straight away.
 */
import { html } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import type { Regiestand } from '../../gemeinsam/antworten.ts';
import type { TvStand } from '../../gemeinsam/tvstand.ts';
import { aendern, regie } from './stand.ts';

type Einst = TvStand['einst'];

const GESPEICHERT = 'Gespeichert. Der Fernseher übernimmt es sofort.';

const REGLER: readonly (readonly [keyof Einst, Feld<'regler'>])[] = [
  [
    'takt',
    { art: 'regler', titel: 'Jedes Foto steht', min: 3, max: 30, wort: (n) => `${n} Sekunden` },
  ],
  [
    'favoritenAnteil',
    {
      art: 'regler',
      titel: 'Favoriten kommen öfter',
      min: 0,
      max: 80,
      schritt: 5,
      // Turns a share in percent into a rhythm: 15 gives 100 / 15 = 6.67, so about every 7th
      // picture. 0 is caught first, as it can't be divided by.
      wort: (n) => (n ? `etwa jedes ${Math.max(1, Math.round(100 / n))}. Bild` : 'aus'),
    },
  ],
  [
    'sponsorAlle',
    {
      art: 'regler',
      titel: 'Sponsor groß',
      min: 0,
      max: 30,
      wort: (n) => (n > 1 ? `nach je ${n} Fotos` : n ? 'nach jedem Foto' : 'aus'),
    },
  ],
];

const WAHLEN: readonly (readonly [keyof Einst, Feld])[] = [
  ['sponsorEcke', { art: 'schalter', titel: 'Sponsor-Logo in der Ecke' }],
  ['qr', { art: 'schalter', titel: 'Mitmach-QR in der Ecke' }],
  ['neuZuerst', { art: 'schalter', titel: 'Neue Fotos sofort zeigen' }],
  [
    'stil',
    {
      art: 'wahl',
      titel: 'Optik',
      optionen: [
        ['kino', 'Kino (bildfüllend)'],
        ['rahmen', 'Abzug mit Rand'],
      ],
    },
  ],
];

/** What somebody is just setting, until the box has it. */
let wunsch: Partial<Einst> = {};
/**
 * Counts the wishes, so that a save can tell whether another one came while it waited.
 */
let geaendert = 0;

function wuenschen(tv: Partial<Einst>) {
  geaendert++;
  wunsch = { ...wunsch, ...tv };
  regie.zeichnen();
}

/**
 * The wishes are dropped only if none was added during the request; otherwise the control would
 * jump back under the finger, and the later save clears them. After a refusal they go as well, and
 * the box's value shows again.
 */
async function speichern(tv: Partial<Einst>) {
  wuenschen(tv);
  const stand = geaendert;
  const gut = await aendern('/api/settings', 'PUT', { tv }, GESPEICHERT);
  if (gut && regie.stand) regie.stand.einst = { ...regie.stand.einst, ...tv };
  if (stand === geaendert) wunsch = {};
  regie.zeichnen();
}

/** The three sliders belong together. */
function loslassen() {
  // The box's values fill in for sliders that weren't touched, so one request carries a full set.
  const werte = { ...regie.stand?.einst, ...wunsch };
  speichern(Object.fromEntries(REGLER.map(([name]) => [name, werte[name]])));
}

export function ablauf({ einst }: Regiestand) {
  const werte = { ...einst, ...wunsch };
  return html`<section class="karte">
    <h2>Ablauf</h2>
    <div class="stapel" @change=${loslassen}>${REGLER.map(([name, was]) =>
      feld(was, werte[name], (wert) => wuenschen({ [name]: wert })),
    )}</div>
    <div>${WAHLEN.map(([name, was]) => feld(was, werte[name], (wert) => speichern({ [name]: wert })))}</div>
  </section>`;
}
