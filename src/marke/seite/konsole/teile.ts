/** The sections that are little more than their fields. */
import { html } from 'lit-html';
import { COUNTDOWN_STYLES } from '../../../animationen/gemeinsam/kennungen.ts';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import type { Einstellungsfeld } from '../../../cockpit/seite/entwurf.ts';
import { feierhinweisZu } from '../../../cockpit/seite/feierhinweis.ts';
import { kurzMerken } from '../../../seite/gemerkt.ts';
import type { Konsole } from './konsole.ts';

/**
 * Each place named here serves twice: it tells which value the field edits, and it is the one key
 * that is saved when that field changes.
 */
const ABSENDER: readonly Einstellungsfeld<'text'>[] = [
  {
    art: 'text',
    ort: 'marke.absenderName',
    titel: 'Absendername',
    laenge: 60,
    beispiel: 'Name deines Betriebs',
  },
  {
    art: 'text',
    ort: 'marke.antwortAn',
    titel: 'Antworten gehen an',
    typ: 'email',
    laenge: 180,
    beispiel: 'hallo@deine-firma.de',
  },
  {
    art: 'text',
    ort: 'marke.absenderAdresse',
    titel: 'Eigene Absenderadresse (White-Label)',
    typ: 'email',
    laenge: 180,
    beispiel: 'fotobox@deine-firma.de',
  },
  {
    art: 'text',
    ort: 'marke.domain',
    titel: 'Eigene Domain für Galerie und Kundenseiten (White-Label)',
    laenge: 120,
    beispiel: 'fotos.deine-firma.de',
  },
];

/**
 * There is no save button. The change event of an input bubbles to the wrapper around that one
 * field, which saves just its own place, so leaving one field does not save what is unfinished in
 * another.
 */
export const absender = (konsole: Konsole) => () =>
  html`<div class="raster">
    <div class="karte">
      <h2>Logo</h2>
      <p>Dein Logo richtest du unter „Marke &amp; Logo“ ein: hochladen, zurechtschneiden, Fassung für dunkle Flächen, Prüfung.</p>
      <p><a class="knopf knopf--umriss" href="/booth-editor.html">Zu Marke &amp; Logo</a></p>
    </div>
    <div class="karte felder">
      <h2>E-Mails und Adresse</h2>
      ${ABSENDER.map(
        (f) =>
          html`<div @change=${() => konsole.sichern([f.ort], 'Gespeichert.')}>${konsole.geraet.felder([f])}</div>`,
      )}
      <p class="leise">Die Box verschickt selbst noch keine Mails und richtet noch keine eigene Domain ein. Was hier steht, ist gespeichert und in der Vorschau zu sehen.</p>
    </div>
  </div>`;

const PARTIKEL = [
  einstellungsfeld('partikel.enabled', 'Partikel im Booth', {
    hilfe: 'Feine Bewegung auf dem Ruheschirm.',
  }),
  einstellungsfeld('partikel.stil', 'Art', {
    optionen: [
      ['bokeh', 'Bokeh'],
      ['konfetti', 'Konfetti'],
      ['herzen', 'Herzen'],
      ['schnee', 'Schnee'],
      ['funken', 'Funken'],
    ],
  }),
];
const TEXTANIMATION = [
  einstellungsfeld('textAnim.enabled', 'Animierter Text auf dem Ruheschirm'),
  einstellungsfeld('textAnim.text', 'Text', { leer: 'Sag Cheese!' }),
];
/**
 * Deriving the places from the fields means that a field added to either list is saved as well.
 * Both cards are saved together, whichever of them was touched.
 */
const ANIMIERT = [...PARTIKEL, ...TEXTANIMATION].map(({ ort }) => ort);

function countdown({ geraet }: Konsole): string {
  // A style that is missing or not in the list falls back to 'ring', so the line below has a name
  // to print.
  const stil = COUNTDOWN_STYLES.find((name) => name === geraet.wert('countdownStyle')) ?? 'ring';
  // Only a missing value becomes 3; a stored 0 stays 0. A countdown of 5 with an unknown style
  // reads "5 Sekunden · Ring".
  return `${geraet.wert('countdown') ?? 3} Sekunden · ${stil.charAt(0).toUpperCase()}${stil.slice(1)}`;
}

export function animationen(konsole: Konsole) {
  // A switch is pressed, a text is left.
  const sichern = () => konsole.sichern(ANIMIERT, 'Animationen gespeichert.');
  // The click is caught on the surrounding grid, after handlers on the switch itself have run, so
  // a value they set is there when saving starts. closest() is needed because the press may land
  // on an element inside the switch.
  const gedrueckt = ({ target }: Event) => {
    if ((target as Element).closest('[role="switch"]')) sichern();
  };
  // Two listeners on the grid serve all cards. The click on the countdown link passes here too,
  // but it has no switch around it and saves nothing; its own handler runs before the browser
  // follows the link. 'countdown' is added for the notice alone, since this section shows that
  // value without editing it.
  return () => html`<div class="raster" @change=${sichern} @click=${gedrueckt}>
    <div class="karte">
      <h2>Countdown</h2>
      ${feierhinweisZu(konsole.geraet, [...ANIMIERT, 'countdown'])}
      <p>${countdown(konsole)}</p>
      <p><a href="/willkommen-editor.html" @click=${() => kurzMerken('vl-we-bereich', 'countdown')}>Unter Startbildschirm ändern</a></p>
    </div>
    <div class="karte"><h2>Partikel</h2>${konsole.geraet.felder(PARTIKEL)}</div>
    <div class="karte"><h2>Textanimation</h2>${konsole.geraet.felder(TEXTANIMATION)}</div>
  </div>`;
}

/**
 * Unlike the animations, these rights are saved by a button, so several can be changed before they
 * are stored together.
 */
const RECHTE = [
  einstellungsfeld('gaesteRechte.einzeln', 'Einzelbilder herunterladen'),
  einstellungsfeld('gaesteRechte.zip', 'Alles als ZIP'),
  einstellungsfeld('gaesteRechte.moderation', 'Moderation vor Anzeige', {
    hilfe: 'Neue Bilder erscheinen erst nach deiner Freigabe in der Galerie.',
  }),
];
const SEITEN = [
  ['/gallery.html', 'Galerie öffnen'],
  ['/kunden-galerie.html', 'Kunden-Galerie öffnen'],
  ['/booth.html', 'Booth ansehen'],
] as const;

export function galerie(konsole: Konsole) {
  // Notice and button use the same places, taken from the fields so that the two cannot drift
  // apart.
  const orte = RECHTE.map(({ ort }) => ort);
  return () => html`<div class="raster">
    <div class="karte">
      ${feierhinweisZu(konsole.geraet, orte)}
      ${konsole.geraet.felder(RECHTE)}
      <div class="knoepfe"><button type="button" class="knopf knopf--haupt"
        @click=${() => konsole.sichern(orte, 'Rechte gespeichert.')}>Speichern</button></div>
    </div>
    <div class="karte">
      <h2>Direkt dorthin</h2>
      <p>Die Galerie kennt keine Gästekonten. Sie zählt Aufrufe, keine Namen, und die Favoriten der Gäste bleiben privat.</p>
      <div class="knoepfe">${SEITEN.map(
        ([seite, name]) =>
          html`<a class="knopf knopf--umriss" href=${seite} target="_blank" rel="noopener">${name}</a>`,
      )}</div>
    </div>
  </div>`;
}
