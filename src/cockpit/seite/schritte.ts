/*
 * Describes the setup steps and how each one proves that it is done. No progress is stored:
 * `erledigt` works it out from the current state every time, so a step opens again when its
 * setting is taken back. It returns the proof as text, and anything falsy means open.
 */
import { finde } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';
import { aufnahmenVon, eventNameVon } from './mitdenken/lage.ts';
import type { Quellen } from './mitdenken/quellen.ts';
import { DRUCKER, EVENTNAME } from './wege.ts';
import { zahl } from './worte.ts';

/**
 * Each source may be null. The steps reach into them with optional chaining, so one without an
 * answer leaves its step open instead of throwing.
 */
export type Stand = Pick<Quellen, 's' | 'gilt' | 'stats' | 'kamera' | 'papier'>;

export interface Schritt {
  titel: string;
  text: string;
  /** How long it takes. */
  zeit: string;
  link: string;
  knopf: string;
  /** In a window of its own. */
  fenster?: true;
  /** What shows that it is done; nothing while it is open. */
  erledigt(stand: Stand): string | false | undefined;
}

const aufnahmen = ({ stats }: Stand) => aufnahmenVon(stats?.totals);
/**
 * Compared strictly with false: settings that are missing or do not say count as printing being
 * on.
 */
const druckAus = ({ s }: Stand) => s?.printing === false;

/** The way from a new box to the first party. */
export const SCHRITTE: readonly Schritt[] = [
  {
    titel: 'Dem Event einen Namen geben',
    text: 'Steht auf jedem Druck und in der Galerie.',
    zeit: '1 min',
    link: EVENTNAME,
    knopf: 'Benennen',
    erledigt(stand) {
      const name = vergebenerName(eventNameVon(stand));
      // An empty name is returned as it is and so counts as open.
      return name && `„${name}“`;
    },
  },
  {
    titel: 'Kamera einrichten',
    text: 'Webcam geht sofort. Für eine Spiegelreflex prüft die Box, ob digiCamControl läuft.',
    zeit: '3 min',
    link: '/einstellungen.html',
    knopf: 'Einrichten',
    // A reflex camera must answer now, while a webcam is judged by whether any picture was ever
    // counted.
    erledigt: (stand) =>
      stand.s?.kamera?.quelle === 'dslr'
        ? stand.kamera?.erreichbar && 'Spiegelreflex erreichbar'
        : aufnahmen(stand) > 0 && 'Webcam hat schon ein Bild geliefert',
  },
  {
    titel: 'Drucker wählen',
    text: 'Oder Drucken bewusst ausschalten, wenn nur geteilt wird.',
    zeit: '2 min',
    link: DRUCKER,
    knopf: 'Wählen',
    // A chosen name is enough here; whether the printer answers is not asked. Printing switched
    // off on purpose also completes the step.
    erledigt: (stand) =>
      druckAus(stand) ? 'Druck ist aus' : Boolean(stand.s?.printer) && `„${stand.s?.printer}“`,
  },
  {
    titel: 'Papierrolle einlegen',
    text: 'Dann zählt die Box mit und warnt, bevor das Papier ausgeht.',
    zeit: '1 min',
    link: '/material-planer.html#neu',
    knopf: 'Einlegen',
    // Any roll that is not empty will do, even one that is not active.
    erledigt: (stand) =>
      druckAus(stand)
        ? 'nicht nötig, Druck ist aus'
        : stand.papier?.rollen.some(({ leer }) => !leer) && 'Rolle eingelegt',
  },
  {
    titel: 'Druck gestalten',
    text: 'Vorlage wählen, Logo und Text setzen — im Druck-Editor.',
    zeit: '5 min',
    link: '/layout-editor.html',
    knopf: 'Gestalten',
    erledigt: ({ s }) => Boolean(s?.editor?.zuletzt) && 'Vorlage bearbeitet',
  },
  {
    titel: 'Willkommensbildschirm wählen',
    text: 'Anlass, Szene und Farben — das Erste, was die Gäste sehen.',
    zeit: '2 min',
    link: '/willkommen-editor.html',
    knopf: 'Wählen',
    // An occasion that `finde` does not know is shown by its raw value. Without one, a subline or
    // a headline is proof enough.
    erledigt: ({ s }) =>
      s?.anlass
        ? `Anlass: ${finde(s.anlass)?.name ?? s.anlass}`
        : Boolean(s?.willkommen?.unterzeile || s?.attract?.headline) && 'gestaltet',
  },
  {
    titel: 'Probefoto machen',
    text: 'Einmal komplett durch: auslösen, ansehen, drucken. Der Haken kommt mit dem ersten Bild.',
    zeit: '2 min',
    link: '/booth.html',
    knopf: 'Booth öffnen',
    fenster: true,
    erledigt(stand) {
      const n = aufnahmen(stand);
      // With n = 0 this is false and the step stays open; 1 gives „1 Aufnahme“, 2 gives „2
      // Aufnahmen“.
      return n > 0 && `${zahl(n)} Aufnahme${n === 1 ? '' : 'n'}`;
    },
  },
];
