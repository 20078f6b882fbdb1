/*
 * Builds the tiles from which the screens of a box are opened here or carried to another device. A
 * fixed table gives each tile its text and page; the caller adds the base address and, once known,
 * how many devices have each role open. Nothing is kept between calls, so fresh counts show after
 * the caller draws again.
 */
import { html, nothing } from 'lit-html';
import { zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { qrBild } from '../../seite/qr.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';

interface Bildschirm {
  name: string;
  text: string;
  /**
   * Begins with a slash, because it is appended to `basis` as it is; `basis` should therefore end
   * without one.
   */
  seite: string;
  /** The role under which its open pages are counted. */
  rolle?: string;
}

// biome-ignore format: reads as a table
const BILDSCHIRME: readonly Bildschirm[] = [
  { name: 'Booth', text: 'Die Fotobox im Vollbild für die Gäste.', seite: '/booth.html', rolle: 'booth' },
  { name: 'Foto-Wand', text: 'Mosaik und Live-Wand für Beamer oder TV.', seite: '/mosaic.html', rolle: 'mosaic' },
  { name: 'Diashow', text: 'Alle freigegebenen Bilder als Vollbild-Schleife.', seite: '/slideshow.html', rolle: 'slideshow' },
  { name: 'Gästebuch', text: 'Tablet am Eingang: Grüße und Sprachnachrichten.', seite: '/guestbook.html', rolle: 'guestbook' },
  { name: 'Foto-Finder', text: 'Gäste finden ihre Bilder per Selfie.', seite: '/finder.html' },
  { name: 'Handy-Kamera', text: 'Gäste fotografieren mit dem eigenen Handy.', seite: '/join.html' },
  { name: 'Fernbedienung', text: 'Box vom Handy aus auslösen und steuern.', seite: '/remote.html' },
  { name: 'Station', text: 'Mehrere Bildschirme auf einem Gerät im Blick.', seite: '/station.html', rolle: 'station' },
];

/**
 * Where copying fails, the message shows the bare address, so that it can still be read off.
 */
async function linkKopieren(adresse: string) {
  meldung((await inZwischenablage(adresse)) ? `Link kopiert: ${adresse}` : adresse);
}

/**
 * Undefined and 0 differ: the first means that no counts have arrived, the second that nobody has
 * the page open.
 */
function geoeffnet(geraete: number | undefined) {
  if (geraete === undefined) return zustand('aus', 'wird geprüft');
  if (geraete === 0) return zustand('aus', 'nicht geöffnet');
  return zustand('gut', `offen auf ${geraete} ${geraete === 1 ? 'Gerät' : 'Geräten'}`);
}

/**
 * A tile for each screen of this box. `offene` is missing until the box has told of them, and `basis` is
 * where other devices reach it.
 */
export const bildschirme = (basis: string, offene?: Readonly<Record<string, number>>) =>
  BILDSCHIRME.map(({ name, text, seite, rolle }) => {
    // The code and the copied link need the full address for other devices, while „Öffnen“ stays
    // on the current origin. Once `offene` is there, a role missing from it counts as 0.
    const adresse = basis + seite;
    const qr = qrBild(adresse, 200, '1b1030');
    return html`<article class="karte bildschirm">
      <div>
        <h3>${name}</h3>
        <p class="leise">${text}</p>
        ${rolle ? geoeffnet(offene && (offene[rolle] ?? 0)) : nothing}
      </div>
      <img src=${qr} width="100" height="100" loading="lazy" alt="QR-Code: ${name} auf einem anderen Gerät öffnen">
      <div class="knoepfe">
        <a class="knopf" href=${seite} target="_blank" rel="noopener">Öffnen</a>
        <button type="button" class="knopf knopf--umriss" @click=${() => linkKopieren(adresse)}>Link kopieren</button>
      </div>
    </article>`;
  });
