/** What the pricing page shows of modules and questions, as delivered and after every change. */
import { eur, type Modul, ZUSATZMODULE } from './daten.ts';
import type { Eintrag } from './muster.ts';

/**
 * Shared by both lists below, so a module reads the same while it is offered and once it is
 * chosen.
 */
const aufpreis = ({ preis }: Modul) => `+ ${eur(preis)}`;

/**
 * Without an argument no module is on, which is the state as delivered. An id that is absent from
 * the record counts as off, and Boolean is needed for that: String alone would write "undefined"
 * instead of "false".
 */
export const moduleintraege = (an: Readonly<Record<string, boolean>> = {}): Eintrag[] =>
  ZUSATZMODULE.map((modul) => ({
    id: modul.id,
    name: modul.name,
    desc: modul.kurz,
    preisT: aufpreis(modul),
    cls: an[modul.id] ? 'on' : '',
    an: String(Boolean(an[modul.id])),
  }));

/**
 * Keeps the order of the modules passed in, and an empty list gives an empty result.
 */
export const gewaehlteintraege = (module: readonly Modul[]): Eintrag[] =>
  module.map((modul) => ({ name: modul.name, preisT: aufpreis(modul) }));

export const FRAGEN: readonly (readonly [frage: string, antwort: string])[] = [
  [
    'Kann ich monatlich kündigen?',
    'Ja. Das Abo läuft von Monat zu Monat und endet zum Monatsende. Wer jährlich zahlt, nutzt das bezahlte Jahr bis zum Schluss.',
  ],
  [
    'Brauche ich Hardware von euch?',
    'Nein. velmaris läuft auf eurem Rechner, mit eurer Kamera und eurem Drucker. Eine fertige Box gibt es auf Anfrage.',
  ],
  [
    'Was kostet eine zweite Box?',
    'Jede weitere Box kostet denselben Grundpreis. Zusatzmodule gelten für alle Boxen des Kontos.',
  ],
  [
    'Läuft es ohne Internet?',
    'Ja. Aufnahme, Layout, Druck und der Download per QR-Code laufen über das WLAN der Box. Was ins Netz soll, geht später hinaus, sobald wieder eines da ist.',
  ],
  [
    'Kann ich Module später dazunehmen?',
    'Ja, jederzeit im Cockpit. Die Änderung gilt ab der nächsten Abrechnung.',
  ],
];
