/*
 * Builds the console section where the operator edits names, texts, look and ticker of the idle
 * screen, next to a live preview. The outer function binds one console and returns a render
 * function, so a redraw reads the values afresh. Form and preview read the same geraet values,
 * while the logo comes from konsole.gespeichert. Edits go into geraet, and the button then passes
 * the list of places to konsole.sichern.
 */
import { html } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { feierhinweisZu } from '../../../cockpit/seite/feierhinweis.ts';
import { feld, mitEnter } from '../../../cockpit/seite/felder.ts';
import { type EigeneOptik, eigeneWerte, OPTIKNAMEN } from '../../../gaeste/gemeinsam/optiken.ts';
import { eigenerName } from '../../gemeinsam/name.ts';
import { namensfeld } from '../namensfeld.ts';
import { gewaehlteStufe, type Konsole } from './konsole.ts';

/**
 * The first entry of a pair is the stored value and the second its label. The preview writes that
 * value into data-optik and compares it with 'eigen', so renaming a value here also means changing
 * it there.
 */
const OPTIKEN = [
  ['konfetti', `${OPTIKNAMEN.konfetti} — bunt, Plakat`],
  ['samt', `${OPTIKNAMEN.samt} — dunkelrot, Messing`],
  ['studio', `${OPTIKNAMEN.studio} — Kobaltblau, klar`],
  ['nacht', `${OPTIKNAMEN.nacht} — Schwarz mit Amber`],
  ['schlicht', `${OPTIKNAMEN.schlicht} — Anthrazit, Weiß, ohne Schmuck`],
  ['eigen', `${OPTIKNAMEN.eigen} — im Willkommens-Editor gestalten`],
] as const;
/**
 * One text input stands for both of these places.
 */
const LAUFBAND = ['ticker.text', 'ticker.enabled'] as const;
/**
 * The notice about the party and the save button share this list. A field added to the form needs
 * its place here too, otherwise it is not passed on for saving.
 */
const ORTE = ['eventName', 'brandName', 'attract.headline', 'attract.hint', 'optik', ...LAUFBAND];

const NAMEN = [
  namensfeld('eventName', 'Name der Feier', {
    beispiel: 'z. B. Anna & Jonas',
    hilfe: 'Steht auf jedem Druck und in der Galerie.',
  }),
  namensfeld('brandName', 'Name deines Betriebs', {}),
];
const TEXTE = [
  einstellungsfeld('attract.headline', 'Attract-Text am Booth', {
    beispiel: 'Überschrift auf dem Ruheschirm',
  }),
  einstellungsfeld('attract.hint', 'Hinweiszeile darunter'),
];
const OPTIK = [einstellungsfeld('optik', 'Optik der Box', { optionen: OPTIKEN, liste: true })];

export function ruheschirm(konsole: Konsole) {
  const { geraet } = konsole;
  const text = (ort: string) => String(geraet.wert(ort) ?? '').trim();
  // A ticker that is switched off reads as empty even if its text is still stored. The form's
  // handler is the counterpart: it writes the text and switches the ticker on only if something
  // other than blanks remains, so three spaces turn it off.
  const laufband = () => (geraet.wert('ticker.enabled') ? String(geraet.wert('ticker.text')) : '');

  function bild() {
    const { logo, marke } = konsole.gespeichert;
    const name = eigenerName(text('brandName'));
    const optik = text('optik');
    // Only the look 'eigen' brings values of its own. The others are picked by name through
    // data-optik and get no inline styles.
    const eigen = optik === 'eigen' ? eigeneWerte(geraet.wert('optikEigen') as EigeneOptik) : null;
    // The logoHell version wins unless the operator's own look counts as hell. For a built-in look
    // eigen is null, so the test passes and logoHell is taken if there is one, otherwise the plain
    // logo.
    const bildmarke = (!eigen?.hell && marke?.logoHell) || logo;
    // An own look is drawn as 'schlicht' with its values laid over it as inline styles.
    return html`<figure class="ruhebild" data-optik=${eigen ? 'schlicht' : optik} style=${styleMap(eigen ? eigen.werte : {})}>
      ${bildmarke ? html`<img src=${bildmarke} alt=${name}>` : html`<b>${gewaehlteStufe(konsole) === 1 ? 'velmaris' : name}</b>`}
      <strong>${text('attract.headline') || name || 'Fotobox'}</strong>
      <span>${text('attract.hint') || 'BERÜHREN ZUM STARTEN'}</span>
      ${laufband().trim() ? html`<small>${laufband()}</small>` : ''}
    </figure>`;
  }

  return () => html`<div class="raster">
    <div class="karte felder" @keydown=${mitEnter}>
      ${feierhinweisZu(geraet, ORTE)}
      ${geraet.felder([...NAMEN, ...TEXTE])}
      ${feld(
        {
          art: 'text',
          titel: 'Laufband unten (leer = aus)',
          laenge: 200,
          beispiel: 'z. B. Heute: freie Fotorunden bis 22 Uhr',
        },
        laufband(),
        (neu) => {
          geraet.setzen('ticker.text', neu);
          geraet.setzen('ticker.enabled', String(neu).trim() !== '');
        },
      )}
      ${geraet.felder(OPTIK)}
      <p><a href="/booth.html?optik=${text('optik')}" target="_blank" rel="noopener">Diese Optik an der Box ansehen</a></p>
      <div class="knoepfe" data-enter><button type="button" class="knopf knopf--haupt"
        @click=${() => konsole.sichern(ORTE, 'Gespeichert — der Booth zieht es sofort nach.')}>Marke speichern</button></div>
    </div>
    <div class="karte">
      <h2>Live-Vorschau — Booth-Ruheschirm</h2>
      ${bild()}
      <p class="leise">So beginnt der Abend für den Gast. Der Booth zieht Änderungen ohne Neustart nach.</p>
    </div>
  </div>`;
}
