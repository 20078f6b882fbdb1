/*
 * Puts together the cards for an event: basic settings, profiles, survey, the booked offer and the
 * buttons. Two of them are built here from fields that read and write the shared geraet; the
 * others are imported and merely placed in order. Fields given as a function depend on the current
 * state, those given as a plain array do not. The basic settings save with ALLES, whereas the
 * offer saves its own branch alone.
 */
import { html } from 'lit-html';
import { STYLES } from '../../../animationen/seite/countdown/stile.ts';
import { MODUS_NAMEN } from '../../../booth/gemeinsam/arten.ts';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { KNOEPFE } from './aktionen.ts';
import { druckt } from './boxstand.ts';
import { ALLES, type Karte } from './karte.ts';
import { geraet } from './konsole.ts';
import { PROFILE } from './profile.ts';
import { UMFRAGE } from './umfrage.ts';

/** The others are chosen in the library, where they can be seen. */
const IM_MENUE = 20;
/**
 * Keeps the first 20 styles and adds the chosen one if it stands further back. A choice at index
 * 34 gives 21 options, one at index 5 gives 20; without the extra entry the menu could not show
 * the current value.
 */
const countdownStile = () =>
  STYLES.filter(({ id }, i) => i < IM_MENUE || id === geraet.wert('countdownStyle'));

const grundeinstellungen: Karte = {
  titel: 'Grundeinstellungen',
  teile: [
    {
      felder: () => [
        feld('eventName', 'Event-Name', { hilfe: 'Platzhalter {event}' }),
        feld('tagline', 'Tagline', { hilfe: 'Platzhalter {tagline}' }),
        feld('countdown', 'Countdown (Sekunden)'),
        feld('countdownStyle', 'Countdown-Animation', {
          optionen: countdownStile().map(({ id, name }) => [id, name]),
        }),
        feld('textAnim.enabled', 'Animierter Satz auf dem Startbildschirm'),
        feld('textAnim.text', 'Der Satz', {
          beispiel: 'z. B. Sag Cheese! · Herzlich Willkommen',
        }),
      ],
      eigenes: () => html`<p><a href="/library.html">Bibliothek ansehen →</a></p>`,
    },
    {
      titel: 'Aufnahme-Modi',
      felder: [
        feld('modes.photo', MODUS_NAMEN.photo),
        feld('modes.strip', MODUS_NAMEN.strip),
        feld('modes.boomerang', MODUS_NAMEN.boomerang),
        feld('modes.gif', `${MODUS_NAMEN.gif} (läuft in jedem Chat)`),
        feld('modes.video', 'Videobox (Grußbotschaft)'),
      ],
      speichern: ALLES,
    },
  ],
};

const angebot: Karte = {
  titel: 'Angebot – was der Kunde gebucht hat',
  teile: [
    {
      // The field for prints appears only while druckt() holds; spreading an empty array leaves no
      // gap in the list.
      felder: () => [
        ...(druckt() ? [feld('offer.print', 'Ausdruck an der Box')] : []),
        feld('offer.qr', 'QR-Code zum Herunterladen'),
        feld('offer.gallery', 'Galerie (an der Box & im Netz)'),
        feld('offer.guestUpload', 'Gäste-Upload vom Handy'),
        feld('offer.whatsapp', 'WhatsApp'),
        feld('offer.mail', 'E-Mail'),
        feld('offer.sms', 'SMS'),
        feld('offer.native', 'Teilen-Sheet / AirDrop'),
      ],
      speichern: { text: 'Angebot live pushen', gut: 'Angebot live gepusht', was: ['offer'] },
    },
  ],
};

/**
 * The array order is the order in which the cards are handed on.
 */
export const EVENT: readonly Karte[] = [grundeinstellungen, PROFILE, UMFRAGE, angebot, KNOEPFE];
