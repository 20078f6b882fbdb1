/*
 * Draws the card for the cloud upload and, below its fields, links to the output page and the wall
 * of the current event. Both are put together at each drawing from the settings that `geraet`
 * holds: the origin of the cloud's address and the event's name in the cloud's spelling. Without a
 * usable address the links are disabled, and the text below says what is missing.
 */
import { html } from 'lit-html';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { istVerborgen } from '../../../cockpit/seite/speichern.ts';
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import type { Karte } from './karte.ts';
import { geraet } from './konsole.ts';

/**
 * A missing value becomes empty text instead of the word 'undefined'.
 */
const text = (ort: string) => String(geraet.wert(ort) ?? '').trim();

/** The cloud names an event like this; other than in file names, an umlaut is no letter to it. */
const cloudname = (name: string): string =>
  (name || 'event')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
    .slice(0, 60) || 'event';

function ursprung(): string | undefined {
  const adresse = text('cloud.url');
  // `canParse` comes first because `new URL` throws on text that is no address. Only the origin is
  // kept, so a path typed after the host does not end up in the links.
  return URL.canParse(adresse) && /^https?:/.test(adresse) ? new URL(adresse).origin : undefined;
}

function ausgaben() {
  const wo = ursprung();
  // 'Frühlingsfest!' becomes 'fr-hlingsfest', and a name without any usable character becomes
  // 'event'.
  const name = cloudname(text('eventName'));
  const key = text('cloud.key');
  const link = (weg: string, wort: string) =>
    wo
      ? html`<a class="knopf knopf--umriss" target="_blank" rel="noopener"
          href="${wo}/${weg}/${name}${key ? `?key=${encodeURIComponent(key)}` : ''}">${wort}</a>`
      : html`<a class="knopf knopf--umriss" aria-disabled="true">${wort}</a>`;
  return html`<div class="knoepfe">${link('d', 'Cloud-Ausgabe öffnen')}${link('wall', 'Cloud-Wand')}</div>
    <p class="leise">${
      wo
        ? `Öffnet ${wo}/d/${name} – Live-Feed aller „Ausdrucke“ im Browser, ohne Drucker.`
        : istVerborgen('cloud.url')
          ? 'Ausgabe und Wand öffnen sich an der Box: Nur sie kennt die Cloud-URL.'
          : `Erst die Cloud-URL eintragen (z. B. ${WEBSEITE}), dann öffnet sich hier die Ausgabeseite.`
    }</p>`;
}

export const CLOUD: Karte = {
  titel: 'Cloud-Upload',
  teile: [
    {
      felder: [
        feld('cloud.enabled', 'Cloud-Upload aktiv'),
        feld('cloud.url', 'Cloud-URL', { typ: 'url' }),
        feld('cloud.key', 'Cloud-Schlüssel'),
        feld('cloud.secret', 'Cloud-Kennwort', { typ: 'password' }),
      ],
      eigenes: ausgaben,
      speichern: { text: 'Speichern', gut: '☁ Cloud-Einstellungen gespeichert', was: ['cloud'] },
    },
  ],
};
