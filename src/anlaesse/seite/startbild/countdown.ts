/*
 * Draws the countdown card. Most controls are bound by `felder` to a path in the state, while
 * `eigeneFarben` needs logic of its own: one switch decides between the look's colours and font
 * and separate ones. Whether that switch is on follows from the stored values together with the
 * module variable `offen`.
 */
import { html, nothing } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { NAMEN } from '../../gemeinsam/anlass-namen.ts';
import { felder, hinweis, optionen } from './felder.ts';
import { SCHRIFTEN } from './start.ts';
import { jetzt, neuZeichnen, setzen } from './verlauf.ts';
import { countdownZeigen } from './vorschau.ts';

/**
 * Pairs of stored value and label; the first word ends up in the settings.
 */
const SYMBOLE = [
  ['lachen', 'Lachgesicht'],
  ['kamera', 'Kamera'],
  ['herz', 'Herz'],
  ['stern', 'Stern'],
  ['ohne', 'Nur das Schlusswort, groß'],
] as const;

/** Somebody wants colours of their own, and may not have chosen one yet. */
let offen = false;

/**
 * Own values exist as soon as one of the three is not empty. `offen` covers the moment in which
 * the fields are wanted but all three are still empty; without it the switch would jump back on.
 */
function eigeneFarben() {
  const { countdownDesign: design } = jetzt();
  const eigen = Boolean(design.zahl || design.akzent || design.schrift);
  const wieOptik = !eigen && !offen;
  const umschalten = () => {
    // Uses the position before the press. Going from on to off sets `offen` to true and there is
    // nothing to store, so a redraw reveals the fields. Going back sets it to false and empties
    // the three values if any was set.
    offen = wieOptik;
    if (eigen) setzen('countdownDesign', { ...design, zahl: '', akzent: '', schrift: '' });
    else neuZeichnen();
  };
  // Stores picked colours in one spelling, so `#ffc83d` becomes `#FFC83D`.
  const gross = (farbe: unknown) => String(farbe).toUpperCase();
  return html`${feld(
    {
      art: 'schalter',
      titel: 'Farben und Schrift der Optik',
      hilfe: 'Aus: eigene Farben und Schrift nur für den Countdown.',
    },
    wieOptik,
    umschalten,
  )}
  ${
    wieOptik
      ? nothing
      : html`${felder(
          {
            art: 'farbe',
            ort: 'countdownDesign.zahl',
            titel: 'Farbe der Zahl',
            her: (f) => f || '#ffffff',
            hin: gross,
          },
          {
            art: 'farbe',
            ort: 'countdownDesign.akzent',
            titel: 'Farbe von Ring, Balken und Schlusswort',
            her: (f) => f || '#ffc83d',
            hin: gross,
          },
          {
            art: 'wahl',
            ort: 'countdownDesign.schrift',
            titel: 'Schrift der Zahl',
            optionen: [['', 'Wie die Optik'], ...SCHRIFTEN],
            liste: true,
          },
        )}${hinweis(
          'Der Countdown liegt über dem Kamerabild. Helle Farben mit dem eingebauten Schatten sind dort am sichersten lesbar.',
        )}`
  }`;
}

/**
 * Puts the slider's number into a word: 0.85 is small, 0.9 and 1 are normal, 1.1 is large.
 */
const groesse = () => {
  const { groesse: g } = jetzt().countdownDesign;
  return g < 0.9 ? 'klein' : g > 1.05 ? 'groß' : 'normal';
};

export const countdown = () => html`<section class="karte">
  <h2>Countdown</h2>
  ${felder(
    {
      art: 'wahl',
      ort: 'countdownStyle',
      titel: 'Art',
      optionen: optionen(NAMEN.countdown),
      liste: true,
    },
    {
      art: 'regler',
      ort: 'countdown',
      titel: 'Länge',
      min: 1,
      max: 10,
      einheit: jetzt().countdown === 1 ? 'Sekunde' : 'Sekunden',
    },
    {
      art: 'wahl',
      ort: 'countdownDesign.symbol',
      titel: 'Im Moment des Auslösens',
      optionen: SYMBOLE,
    },
    {
      art: 'wahl',
      ort: 'countdownDesign.cheese',
      titel: 'Animation beim Auslösen',
      optionen: optionen(NAMEN.cheese),
      liste: true,
    },
    {
      art: 'text',
      ort: 'countdownDesign.schluss',
      titel: 'Schlusswort',
      laenge: 40,
      beispiel: 'Lächeln!',
    },
    {
      art: 'regler',
      ort: 'countdownDesign.groesse',
      titel: 'Größe der Zahl',
      min: 0.6,
      max: 1.2,
      schritt: 0.05,
      hilfe: groesse(),
    },
  )}
  ${eigeneFarben()}
  <button type="button" class="knopf" @click=${countdownZeigen}>Countdown ansehen</button>
</section>`;
