/*
 * Lists the cards of the capture section in page order, some described here and others taken from
 * their own modules. The cards for aligning the picture and for the motion start have a button
 * that saves just their own settings key, while the others written here use `ALLES`. Only the
 * motion start reads a current setting, since its hint depends on whether presence detection is
 * on.
 */
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { ANWESENHEIT } from './anwesenheit.ts';
import { BILDQUELLE } from './bildquelle.ts';
import { ANSAGE, VIDEO_RAHMEN } from './film.ts';
import { ALLES, type Karte } from './karte.ts';
import { geraet } from './konsole.ts';

/** Per cent of the picture that must move, from the coarsest to the finest. */
const SCHWELLEN = [
  [20, 'Grob – nur direkt vor der Box'],
  [12, 'Mittel – empfohlen'],
  [6, 'Fein – reagiert früh'],
] as const;

/**
 * Brings any stored percentage to the nearest step on offer, so that the choice has an entry to
 * select even for a value between the steps.
 */
const naechsteSchwelle = (wert: unknown) => {
  const abstand = (schwelle: number) => Math.abs(schwelle - Number(wert));
  // The strict comparison keeps the earlier, coarser step on a tie: 16 is 4 away from both 20 and
  // 12 and becomes 20, while 7 becomes 6. For a value that is no number every comparison is false,
  // and the first step, 20, remains.
  return SCHWELLEN.map(([schwelle]) => schwelle).reduce((beste, schwelle) =>
    abstand(schwelle) < abstand(beste) ? schwelle : beste,
  );
};

/**
 * Compared with `true` itself, so a value that is missing counts as off.
 */
const anwesenheitAn = () => geraet.wert('anwesenheit.enabled') === true;

export const AUFNAHME: readonly Karte[] = [
  {
    titel: 'Kamerabild ausrichten',
    teile: [
      {
        felder: [
          feld('vorschau.spiegeln', 'Spiegeln (Selfie-Ansicht)'),
          feld('vorschau.drehen', 'Drehen', {
            optionen: [0, 90, 180, 270].map((grad) => [grad, `${grad}°`]),
          }),
        ],
        speichern: {
          text: 'Ausrichtung speichern',
          gut: 'Ausrichtung gespeichert',
          was: ['vorschau'],
        },
      },
    ],
  },
  {
    titel: 'Start ohne Berührung',
    teile: [
      {
        // Worked out at drawing time, because switching presence detection on another card changes
        // the hint here.
        felder: () => [
          feld('bewegungsstart.enabled', 'Bewegungsstart aktivieren', {
            hilfe: anwesenheitAn()
              ? 'Die Anwesenheit ist an: Der Bewegungsstart ruht und weckt die Box nur noch aus dem Standby.'
              : undefined,
          }),
          feld('bewegungsstart.schwelle', 'Empfindlichkeit', {
            art: 'wahl',
            optionen: SCHWELLEN,
            her: naechsteSchwelle,
          }),
        ],
        speichern: {
          text: 'Bewegungsstart speichern',
          gut: 'Bewegungsstart gespeichert',
          was: ['bewegungsstart'],
        },
      },
    ],
  },
  ANWESENHEIT,
  {
    titel: 'Hintergrund ersetzen',
    teile: [
      {
        felder: [
          feld('greenscreen.enabled', 'Hintergrund ersetzen'),
          feld('greenscreen.ki', 'ohne Greenscreen freistellen (KI auf der Box)'),
          feld('greenscreen.key', 'Key-Farbe'),
          feld('greenscreen.similarity', 'Toleranz', { art: 'regler', min: 10, max: 80 }),
          feld('greenscreen.background', 'Hintergrundbild'),
        ],
        speichern: ALLES,
      },
    ],
  },
  VIDEO_RAHMEN,
  ANSAGE,
  {
    titel: 'AR-Gesichtsfilter',
    teile: [{ felder: [feld('arFilters.enabled', 'AR-Filter aktivieren')], speichern: ALLES }],
  },
  {
    titel: 'KI-Kunststile',
    teile: [
      {
        felder: [
          feld('aiArt.enabled', 'KI-Kunststile aktivieren'),
          feld('aiArt.endpoint', 'Endpoint-URL', { typ: 'url' }),
          feld('aiArt.key', 'Schlüssel / Token (optional)', {
            beispiel: 'wird als Bearer-Token gesendet',
          }),
        ],
        speichern: ALLES,
      },
    ],
  },
  BILDQUELLE,
];
