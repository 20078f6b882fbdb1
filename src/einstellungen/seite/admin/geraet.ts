/*
 * Gathers the cards that concern the device itself, from the secure connection and the kiosk PIN
 * to reports, updates, licence and diagnosis. Settings travel through the shared geraet, while the
 * HTTPS state and the licence have sources of their own. The support report is fetched on demand
 * and held in three variables: its text, a message that takes precedence over it, and whether it
 * is open. Handlers given to taste may return a text on success or throw an error.
 */
import { html, nothing } from 'lit-html';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { uebertragen } from '../../../cockpit/seite/speichern.ts';
import { datum } from '../../../cockpit/seite/worte.ts';
import type { Httpsstand, Lizenz } from '../../../kern/gemeinsam/auskunft.ts';
import { grundVon, holen } from '../../../seite/netz.ts';
import { toastGut, toastWarnung } from '../../../seite/public/icons.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import type { Diagnoseantwort } from '../../../zentrale/gemeinsam/diagnose.ts';
import { DEFAULT_SETTINGS } from '../../gemeinsam/vorgaben.ts';
import { AKTUALISIERUNG } from './aktualisierung.ts';
import { DIAGNOSE } from './diagnose.ts';
import type { Karte } from './karte.ts';
import { geraet, quelle, taste, zeichnen } from './konsole.ts';

export const https = quelle(() => holen<Httpsstand>('/api/https/status'));

const SCHRITTE = [
  'Auf dem iPad das Zertifikat laden und das Profil installieren.',
  'In Einstellungen → Allgemein → Info → „Zertifikatsvertrauenseinstellungen“ den Schalter „Velmaris“ einschalten.',
  'Erst dann den QR-Code scannen.',
];

/**
 * Tells four states apart: no answer yet draws nothing, running with an address gives the steps
 * and the code, switched on without running gives an error, and the rest counts as off.
 */
function httpsZeigen() {
  const { da } = https;
  if (!da) return nothing;
  const { an, adresse, eingeschaltet, fehler } = da;
  if (an && adresse) {
    // The address is itself a value inside another address, so its colon and slashes must be
    // encoded.
    const ziel = encodeURIComponent(`${adresse}/booth.html`);
    return html`<p>${zustand('gut', `läuft auf ${adresse}`)}</p>
      <div class="mit-qr">
        <div>
          <ol>${SCHRITTE.map((schritt) => html`<li>${schritt}</li>`)}</ol>
          <a class="knopf knopf--umriss" href="${adresse}/zertifikat.cer">Zertifikat laden</a>
        </div>
        <img src="/api/qr?size=400&data=${ziel}" width="160" height="160" alt="QR-Code zum Booth">
      </div>`;
  }
  // The wish and the outcome are separate values: eingeschaltet can be true while an is false. A
  // reason from the server is shown if there is one, otherwise the advice to restart.
  return eingeschaltet
    ? zustand(
        'fehler',
        `eingeschaltet, aber nicht gestartet${fehler ? `: ${fehler}` : ' – App neu starten'}`,
      )
    : html`<p class="leise">Aus. Für ein iPad als Fotobox nötig.</p>`;
}

const SICHERE_VERBINDUNG: Karte = {
  titel: 'Sichere Verbindung (iPad)',
  teile: [
    {
      felder: [
        feld('https.enabled', 'HTTPS einschalten (Neustart nötig)'),
        feld('https.port', 'Port', { hilfe: '1025 bis 65535' }),
      ],
      eigenes: httpsZeigen,
      speichern: {
        text: 'Sichere Verbindung speichern',
        gut: 'Gespeichert – wirkt nach dem Neustart der App',
        was: ['https'],
      },
    },
  ],
};

/** An empty field leaves the PIN as it is; an unfit one is not sent. */
function pinPruefen() {
  const pin = String(geraet.wert('kiosk.pin') ?? '').trim();
  // Dropping the pending change keeps the empty string out of the saving; sent along, it would
  // remove the PIN, as pinEntfernen does on purpose.
  if (pin === '') geraet.verwerfen('kiosk.pin');
  else if (!/^\d{4,12}$/.test(pin)) throw new Error('PIN muss 4–12 Ziffern haben');
}

/**
 * Sends the empty PIN directly, since the card's own saving would discard it in pinPruefen. The
 * reload then refreshes kiosk.gesetzt, on which the hint and this button depend.
 */
async function pinEntfernen() {
  await uebertragen({ kiosk: { pin: '' } });
  await geraet.laden();
  zeichnen();
  return 'PIN entfernt';
}

const KIOSK: Karte = {
  titel: 'Kiosk & PIN',
  teile: [
    {
      // The field has no stored PIN to go by, so the hint relies on the separate value
      // kiosk.gesetzt.
      felder: () => [
        feld('kiosk.enabled', 'Kiosk-Modus beim Start'),
        feld('kiosk.pin', 'PIN (4–12 Ziffern)', {
          art: 'text',
          typ: 'password',
          beispiel: '••••',
          hilfe: geraet.wert('kiosk.gesetzt')
            ? 'Eine PIN ist gesetzt. Feld leer lassen ändert nichts.'
            : 'Zurzeit ohne PIN – jeder kommt ins Cockpit.',
        }),
      ],
      eigenes: () =>
        geraet.wert('kiosk.gesetzt') ? taste('PIN entfernen', pinEntfernen) : nothing,
      speichern: {
        text: 'Kiosk speichern',
        gut: 'Kiosk gespeichert',
        was: ['kiosk'],
        vorher: pinPruefen,
      },
    },
  ],
};

/** As it was last fetched. */
let bericht = '';
/** Stands in its place while it is on its way, and when it does not come. */
let berichtstand = '';
let berichtOffen = false;

async function berichtHolen() {
  // The outer brackets are needed, because a line starting with a curly brace would be read as a
  // block. If the request fails, the text fetched before stays in bericht.
  ({ text: bericht } = await alsBetreiber<Diagnoseantwort>('/api/diagnose'));
  berichtstand = bericht ? '' : 'Kein Bericht erhalten.';
}

/**
 * Opening fetches a fresh report each time; closing merely hides it. The first draw shows the
 * waiting message, the last one the report or the failure.
 */
async function berichtUmschalten() {
  berichtOffen = !berichtOffen;
  if (berichtOffen) {
    berichtstand = 'wird geholt …';
    zeichnen();
    // Catching here keeps the failure in the report's own place and lets the final draw happen.
    await berichtHolen().catch((fehler) => {
      berichtstand = `Bericht konnte nicht geholt werden: ${grundVon(fehler)}`;
    });
  }
  zeichnen();
}

async function berichtKopieren() {
  // A report already fetched is copied as it is, so the copy can be older than the moment of the
  // press.
  if (!bericht) await berichtHolen();
  if (!bericht) throw new Error(berichtstand);
  if (await inZwischenablage(bericht)) {
    toastGut('Diagnose kopiert – ins Ticket einfügen');
  } else {
    // An old message would cover the report in the display, so it is cleared before the text is
    // offered for copying by hand.
    berichtstand = '';
    berichtOffen = true;
    zeichnen();
    toastWarnung('Kopieren ging nicht – der Bericht steht jetzt unten');
  }
}

export const MELDUNG: Karte = {
  titel: 'Meldung an die Zentrale',
  teile: [
    {
      felder: [
        feld('melden.enabled', 'Meldung aktiv'),
        feld('melden.key', 'Produktschlüssel aus dem Kundenkonto', { typ: 'password' }),
        feld('melden.url', 'Zentrale (nur ändern, wenn nötig)', {
          typ: 'url',
          leer: DEFAULT_SETTINGS.melden.url,
        }),
        feld('melden.puls', 'Fernsteuerung: Takt in Sekunden (0 = aus)', {
          art: 'zahl',
          min: 0,
          max: 120,
          leer: 0,
        }),
        feld('melden.fotos', 'Fotos in die Cloud-Galerie laden'),
        feld('fernwartung.erlaubt', 'Fernwartung durch Velmaris zulassen'),
      ],
      speichern: {
        text: 'Meldung speichern',
        gut: 'Meldung gespeichert',
        was: ['melden', 'fernwartung'],
      },
    },
    {
      titel: 'Diagnose für den Support',
      // While berichtstand has text it hides bericht, even if an earlier report is still held.
      eigenes: () => html`<div class="knoepfe">
          ${taste('Diagnose anzeigen', berichtUmschalten)}${taste('In die Zwischenablage', berichtKopieren)}
        </div>
        ${berichtOffen ? html`<pre class="bericht" tabindex="0">${berichtstand || bericht}</pre>` : nothing}`,
    },
  ],
};

export const lizenz = quelle(() => holen<Lizenz>('/api/license'));

/** Other devices are never told the key. */
const LIZENZ: Karte = {
  titel: 'Lizenz (externer Zugriff)',
  // The card depends on the answer having arrived, not on what it contains.
  da: () => lizenz.da !== undefined,
  text: 'Mit dieser Gerätekennung ändern andere Geräte im Netz die Einstellungen der Box.',
  teile: [
    {
      eigenes: () => html`<div class="k-zeile">
        <div class="k-text"><b class="ziffern">${lizenz.da?.key}</b>
          <span>Angelegt am ${datum(lizenz.da?.created ?? '')}</span></div>
        ${taste('Kopieren', async () => {
          if (await inZwischenablage(lizenz.da?.key ?? '')) return 'Gerätekennung kopiert';
          throw new Error('Kopieren geht hier nicht — bitte markieren.');
        })}
      </div>`,
    },
  ],
};

export const GERAET: readonly Karte[] = [
  SICHERE_VERBINDUNG,
  KIOSK,
  MELDUNG,
  AKTUALISIERUNG,
  LIZENZ,
  DIAGNOSE,
];
