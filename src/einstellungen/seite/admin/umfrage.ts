/*
 * Describes the survey's settings card and the card that exports the guests' answers. The
 * questions are edited as plain lines of text, while the settings keep them as records with a kind
 * and options. Two module variables bridge the two forms: the raw text as typed, and the last
 * questions seen without an open change, against which typed lines are matched.
 */
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Frage } from '../../../gaeste/gemeinsam/einstellungen.ts';
import { dateiHolen } from '../../../seite/dateiholen.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { betreiberSchluessel } from '../../../seite/schluessel.ts';
import { ALLES, type Karte } from './karte.ts';
import { betreiberquelle, geraet, taste } from './konsole.ts';

const ORT = 'survey.questions';
/** The lines as they are typed, also the empty one that somebody has just begun. */
let getippt = '';

const fragen = () => geraet.wert(ORT) as readonly Frage[];

/** A question whose words stay is the same question: it keeps its kind and its options. */
function ausZeilen(text: string, bisher: readonly Frage[]) {
  // Blank lines drop out, and a line with unknown words becomes a new question of kind 'text'.
  // Matching runs against the stored questions, so restoring the old wording also brings back the
  // old kind and options.
  return text
    .split('\n')
    .map((zeile) => zeile.trim())
    .filter(Boolean)
    .map((label) => bisher.find((frage) => frage.label === label) ?? { label, type: 'text' });
}

/**
 * Stays as it was while a change is open. Matching against the edited list instead would lose a
 * question's kind with the first altered letter.
 */
let gespeicherte: readonly Frage[] = [];
function fragenfeld() {
  const offen = geraet.offeneOrte.includes(ORT);
  if (!offen) gespeicherte = fragen();
  // An open change shows the raw text, because rebuilding it from the questions would swallow a
  // line break just typed.
  return feld(
    { art: 'text', titel: 'Fragen (eine pro Zeile)', zeilen: 5, hilfe: 'Höchstens sechs Fragen.' },
    offen ? getippt : gespeicherte.map(({ label }) => label).join('\n'),
    (text) => {
      getippt = String(text);
      geraet.setzen(ORT, ausZeilen(getippt, gespeicherte));
    },
  );
}

/**
 * The print choice counts from zero: 'Antwort auf Frage 1' stores q0 and 'Antwort auf Frage 4'
 * stores q3.
 */
export const UMFRAGE: Karte = {
  titel: 'Einwilligung & Umfrage',
  teile: [
    {
      felder: [
        einstellungsfeld('survey.enabled', 'Vor dem Foto anzeigen'),
        einstellungsfeld('survey.consent.enabled', 'Einwilligungs-Häkchen (Pflicht)'),
        einstellungsfeld('survey.consent.text', 'Einwilligungs-Text', { zeilen: 3 }),
      ],
      eigenes: fragenfeld,
    },
    {
      felder: [
        einstellungsfeld('survey.unterschrift', 'Unterschrift mit dem Finger abfragen'),
        einstellungsfeld('survey.imDruck.frage', 'Auf den Druck übernehmen', {
          art: 'wahl',
          optionen: [
            ['', 'keine Antwort drucken'],
            ...[1, 2, 3, 4].map((n) => [`q${n - 1}`, `Antwort auf Frage ${n}`] as const),
          ],
        }),
        einstellungsfeld('survey.imDruck.unterschrift', 'Unterschrift mitdrucken (unten rechts)'),
      ],
      speichern: ALLES,
    },
  ],
};

export const umfrageantworten = betreiberquelle<unknown[]>('/api/survey');

async function exportieren() {
  // Asks for the key where it is missing.
  await alsBetreiber('/api/survey');
  // Read only after the call above, which may just have obtained the key.
  const headers = { 'X-Velmaris-Key': betreiberSchluessel() };
  const name = 'velmaris-umfrage.csv';
  herunterladen(await dateiHolen('/api/survey.csv', name, { headers }), name);
}

export const UMFRAGE_ANTWORTEN: Karte = {
  titel: 'Umfrage-Antworten',
  // No number appears before the answers are loaded; a loaded empty list shows (0).
  zusatz: () => (umfrageantworten.da ? `(${umfrageantworten.da.length})` : ''),
  text: 'Was die Gäste vor dem Foto geantwortet haben.',
  teile: [{ eigenes: () => taste('Als CSV exportieren', exportieren) }],
};
