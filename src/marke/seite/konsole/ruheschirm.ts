import { html } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { feierhinweis } from '../../../cockpit/seite/feierhinweis.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { einstellungAn } from '../../../einstellungen/gemeinsam/felder.ts';
import { type EigenerLook, eigeneWerte } from '../../../gaeste/gemeinsam/looks.ts';
import { type Konsole, stufeVon } from './konsole.ts';

const OPTIKEN = [
  ['konfetti', 'Konfetti — bunt, Plakat'],
  ['samt', 'Samt — dunkelrot, Messing'],
  ['studio', 'Studio — Kobaltblau, klar'],
  ['nacht', 'Nacht — Schwarz mit Amber'],
  ['schlicht', 'Schlicht — Anthrazit, Weiß, ohne Schmuck'],
  ['eigen', 'Eigene — im Willkommens-Editor gestalten'],
] as const;
const LAUFBAND = ['ticker.text', 'ticker.enabled'] as const;
const ORTE = ['eventName', 'brandName', 'attract.headline', 'attract.hint', 'optik', ...LAUFBAND];

/** A name that is empty as long as it is the one that every box starts with. */
function eigenerName(ort: 'eventName' | 'brandName', titel: string, zusatz: object) {
  const { vorgabe } = einstellungAn(ort);
  return einstellungsfeld(ort, titel, {
    her: (name) => (name === vorgabe ? '' : name),
    hin: (name) => name || vorgabe,
    ...zusatz,
  });
}

const NAMEN = [
  eigenerName('eventName', 'Name der Feier', {
    beispiel: 'z. B. Anna & Jonas',
    hilfe: 'Steht auf jedem Druck und in der Galerie.',
  }),
  eigenerName('brandName', 'Name deines Betriebs', {}),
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
  const laufband = () => (geraet.wert('ticker.enabled') ? String(geraet.wert('ticker.text')) : '');

  function bild() {
    const { logo, marke } = konsole.gespeichert;
    const brandName = text('brandName');
    const name = brandName === 'Velmaris' ? '' : brandName;
    const optik = text('optik');
    const eigen = optik === 'eigen' ? eigeneWerte(geraet.wert('optikEigen') as EigenerLook) : null;
    const bildmarke = (!eigen?.hell && marke?.logoHell) || logo;
    return html`<figure class="ruhebild" data-optik=${eigen ? 'schlicht' : optik} style=${styleMap(eigen ? eigen.werte : {})}>
      ${bildmarke ? html`<img src=${bildmarke} alt=${name}>` : html`<b>${stufeVon(konsole) === 1 ? 'velmaris' : name}</b>`}
      <strong>${text('attract.headline') || name || 'Fotobox'}</strong>
      <span>${text('attract.hint') || 'BERÜHREN ZUM STARTEN'}</span>
      ${laufband().trim() ? html`<small>${laufband()}</small>` : ''}
    </figure>`;
  }

  return () => html`<div class="raster">
    <div class="karte felder">
      ${feierhinweis(ORTE)}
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
      <div class="knoepfe"><button type="button" class="knopf knopf--haupt"
        @click=${() => konsole.sichern(ORTE, 'Gespeichert — der Booth zieht es sofort nach.')}>Marke speichern</button></div>
    </div>
    <div class="karte">
      <h2>Live-Vorschau — Booth-Ruheschirm</h2>
      ${bild()}
      <p class="leise">So beginnt der Abend für den Gast. Der Booth zieht Änderungen ohne Neustart nach.</p>
    </div>
  </div>`;
}
