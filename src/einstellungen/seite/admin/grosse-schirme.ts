/*
 * Sets up the large screens: the mosaic and ticker, the look of the wall, and the address under
 * which it is reached. Fields and the style picker write to the shared geraet, and the preview
 * reads the style from there, so it shows a choice before it is pushed. The address and the number
 * of connected screens come from boxinfo and boxstatus. The first part saves with ALLES, the
 * design part with WAND, which covers the wand branch alone.
 */
import { html, nothing } from 'lit-html';
import { anteilsfeld, einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { gibtEs } from '../../../seite/netz.ts';
import { toastGut, toastWarnung } from '../../../seite/public/icons.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import { OHNE_BILD } from '../../../wand/seite/mosaik/worte.ts';
import { boxinfo, boxstatus } from './boxstand.ts';
import { ALLES, type Karte, type Speichern } from './karte.ts';
import { geraet, quelle } from './konsole.ts';

const STILE = [
  ['klar', 'Klar'],
  ['sofortbild', 'Sofortbild'],
  ['sofortbild-schwarz', 'Schwarz'],
  ['sofortbild-retro', 'Retro'],
] as const;
const VORSCHAU = '/mosaic.html';
const WAND: Speichern = {
  text: 'Wand-Gestaltung live pushen',
  gut: 'Wand-Gestaltung an alle Bildschirme gepusht',
  was: ['wand'],
};

/**
 * A missing page becomes null instead of false; vorschau then draws nothing rather than a frame
 * with an error page.
 */
export const wandseite = quelle(async () => ((await gibtEs(VORSCHAU)) ? true : null));

/**
 * An unset or unknown style falls back to the first entry, so there is a valid choice at any time.
 * The entry itself is returned, which lets stilwahl find its position with indexOf.
 */
const stil = () => STILE.find(([id]) => id === geraet.wert('wand.stil')) ?? STILE[0];

function stilwahl() {
  const jetzt = STILE.indexOf(stil());
  // Adding the length before the remainder wraps both ends: with four styles, -1 becomes 3 and 4
  // becomes 0.
  const setzen = (n: number) =>
    geraet.setzen('wand.stil', STILE[(n + STILE.length) % STILE.length]?.[0]);
  // Follows the usual keyboard pattern of a radio group: arrows choose directly, Home and End
  // jump. Tab reaches just the chosen button, since the others have a tabindex of -1.
  const taste = (e: KeyboardEvent) => {
    const ziel = {
      ArrowRight: jetzt + 1,
      ArrowDown: jetzt + 1,
      ArrowLeft: jetzt - 1,
      ArrowUp: jetzt - 1,
      Home: 0,
      End: STILE.length - 1,
    }[e.key];
    // Compared with undefined because Home gives 0, which a plain truth test would discard. Other
    // keys keep their normal effect.
    if (ziel === undefined) return;
    // Otherwise the arrow keys would scroll the page as well.
    e.preventDefault();
    setzen(ziel);
    // The children must stay in the order of STILE, with nothing else between them, as the index
    // is used for both.
    const knoepfe = (e.currentTarget as HTMLElement).children;
    (knoepfe[(ziel + STILE.length) % STILE.length] as HTMLElement).focus();
  };
  return html`<div class="feld"><b id="wandstil">Stil der Wand</b>
    <div class="k-wahl" role="radiogroup" aria-labelledby="wandstil" @keydown=${taste}>
      ${STILE.map(
        ([, name], n) =>
          html`<button type="button" role="radio" aria-checked=${n === jetzt ? 'true' : 'false'}
            tabindex=${n === jetzt ? 0 : -1} @click=${() => setzen(n)}>${name}</button>`,
      )}
    </div></div>`;
}

/** The wall itself, in the style that is chosen but not yet pushed. */
const vorschau = () =>
  wandseite.da
    ? html`<div class="wandbild"><iframe title="Vorschau der Wand" tabindex="-1"
        src="${VORSCHAU}?vorschau=1&stil=${stil()[0]}"></iframe></div>`
    : nothing;

async function kopieren(adresse: string) {
  if (await inZwischenablage(adresse)) toastGut('Adresse kopiert');
  else toastWarnung('Kopieren ging nicht – Adresse von Hand übernehmen');
}

function wandadresse() {
  const adresse = boxinfo.da?.urls.mosaic;
  const { da } = boxstatus;
  // Counts as 0 while the status is unknown; da is checked again below, so "no screen" is not
  // claimed before an answer exists.
  const n = da?.clients.mosaic ?? 0;
  return html`
    <div class="k-zeile">
      <div class="k-text"><b>Adresse der Wand</b><span>${adresse ?? 'Netzadresse noch nicht bekannt'}</span></div>
      ${
        adresse
          ? html`<button type="button" class="knopf knopf--umriss" @click=${() => kopieren(adresse)}>Kopieren</button>
            <a class="knopf knopf--umriss" href=${adresse} target="_blank" rel="noopener">Hier öffnen</a>`
          : nothing
      }
    </div>
    <p>${
      n > 0
        ? zustand('gut', `${n} Bildschirm(e) zeigen die Wand`)
        : da && zustand('aus', 'Noch kein Bildschirm angemeldet')
    }</p>`;
}

function motivstand() {
  const motiv = geraet.wert('mosaicTarget');
  // A pending change is tested first, because wert already gives the new value and it would
  // otherwise be reported as set.
  if (geraet.offeneOrte.includes('mosaicTarget')) {
    return `${motiv ? 'Neues Motiv gewählt' : 'Motiv entfernt'}. Es gilt, sobald du speicherst.`;
  }
  if (motiv) return 'Eigenes Motiv gesetzt ✓';
  // Without a motif of its own the wall takes the logo, and the last text applies when that is
  // missing too.
  return geraet.wert('logo') ? 'Ohne Motiv wird automatisch das Logo verwendet.' : OHNE_BILD;
}

const photomosaik = () => [
  feld('mosaicTarget', 'Zielmotiv (Logo · Bild · Slogan)', {
    kante: 240,
    hilfe: motivstand(),
  }),
  feld('mosaicCols', 'Auflösung (Spalten)', { art: 'regler', min: 16, max: 90, schritt: 2 }),
  anteilsfeld('mosaicStrength', 'Motiv-Stärke', 5),
  feld('mosaicSticker', 'Sticker-Druck pro Kachel (haptische Wand)'),
];

export const GROSSE_SCHIRME: Karte = {
  titel: 'Große Bildschirme',
  teile: [
    {
      // Evaluated per call, so choosing "photomosaic" brings in its four extra fields and another
      // mode removes them.
      felder: () => [
        feld('mosaicMode', 'Mosaik-Modus', {
          optionen: [
            ['grid', 'Raster – alle Bilder'],
            ['overlay', 'Raster mit Logo-Overlay'],
            ['logo', 'Bilder formen das Logo'],
            ['photomosaic', 'Photomosaik – Motiv aus Fotos'],
          ],
        }),
        ...(geraet.wert('mosaicMode') === 'photomosaic' ? photomosaik() : []),
        feld('ticker.enabled', 'Ticker aktiv'),
        feld('ticker.text', 'Laufband-Text', { beispiel: 'Eigener Laufband-Text …' }),
      ],
      speichern: ALLES,
    },
    {
      titel: 'Gestaltung der Wand',
      felder: [
        feld('wand.zeigen.marke', 'Kopfzeile mit Namen'),
        feld('wand.zeigen.logo', 'Logo über der Wand'),
        feld('wand.zeigen.gross', 'Neueste Aufnahme groß'),
        feld('wand.zeigen.qr', 'Mitmach-QR in der Ecke'),
        feld('wand.zeigen.laufband', 'Laufband unten'),
        feld('wand.zeigen.fortschritt', 'Mosaik-Fortschritt'),
        feld('wand.ueberschrift', 'Eigene Überschrift'),
      ],
      // Both parts read stil(), so the marked button and the frame agree; a new style changes the
      // frame's address and loads the wall again.
      eigenes: () => [stilwahl(), vorschau()],
      speichern: WAND,
    },
    { eigenes: wandadresse },
  ],
};
