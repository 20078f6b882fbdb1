import { randomBytes } from 'node:crypto';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, type Satz } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { umfragepost } from './umfragepost.ts';

/** What one guest answered before the photo. */
export interface Umfrageantwort {
  id: string;
  consent: boolean;
  /** By the question's id. */
  answers: Satz;
  time: string;
}

const HOECHSTENS = 2000;
const ZEICHEN_HOECHSTENS = 10_000;

/** Anybody in the guests' Wi-Fi can send answers; what no form could hold is not kept. */
function antwortenAus(wert: unknown): Satz {
  const answers = alsSatz(wert);
  const einfach = Object.values(answers).every((a) => a === null || typeof a !== 'object');
  if (!einfach || JSON.stringify(answers).length > ZEICHEN_HOECHSTENS) {
    throw new Ablehnung(400, 'Das sind keine Antworten auf die Umfrage');
  }
  return answers;
}

/** A table program would run such a text as a formula. Telephone numbers are none. */
const FORMEL = /^[=@\t\r]|^[+-](?![\d\s()/.-]*$)/;
const alsWort = (text: string) => (FORMEL.test(text) ? `'${text}` : text);

const csv = (zeilen: string[][]) =>
  zeilen.map((zeile) => zeile.map((w) => `"${w.replaceAll('"', '""')}"`).join(',')).join('\n');

/** Keeps what the guests answer, for the operator's lists and for the central service. */
export function umfrage(
  box: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'einstellungen'
    | 'leitung'
    | 'plan'
    | 'projekte'
    | 'settings'
    | 'statistik'
    | 'zentralstand'
    | 'zugang'
  >,
) {
  const { app, daten, einstellungen, statistik, zugang } = box;
  const { umfrageAnZentrale } = umfragepost(box);
  const SURVEYS_FILE = daten.pfad('config', 'surveys.json');

  let gelesen: readonly Umfrageantwort[] | undefined;
  function antworten() {
    gelesen ??= daten.loadJson<Umfrageantwort[]>(SURVEYS_FILE, []);
    return gelesen;
  }
  const { sichern } = ablage(box, { datei: SURVEYS_FILE, inhalt: antworten });

  app.post('/api/survey', async (anfrage, antwort) => {
    const { consent, answers } = alsSatz(anfrage.body);
    const neu: Umfrageantwort = {
      id: `r_${randomBytes(4).toString('hex')}`,
      consent: consent === true,
      answers: antwortenAus(answers),
      time: new Date().toISOString(),
    };
    gelesen = [neu, ...antworten()].slice(0, HOECHSTENS);
    try {
      await sichern();
    } catch (fehler) {
      // The guest is told, and answers once more.
      gelesen = gelesen.filter((andere) => andere !== neu);
      throw fehler;
    }
    statistik.recordStat('survey-response');
    await umfrageAnZentrale(neu);
    antwort.json({ ok: true });
  });

  app.get('/api/survey', zugang.requireKey, (_, antwort) => {
    antwort.json(antworten());
  });

  app.get('/api/survey.csv', zugang.requireKey, (_, antwort) => {
    const fragen = einstellungen.wirksam().survey.questions ?? [];
    const zeilen = antworten().map(({ answers, consent, time }) => [
      time,
      consent ? 'ja' : 'nein',
      ...fragen.map(({ id }) => alsWort(alsText(eintrag(alsSatz(answers), id)))),
    ]);
    antwort.attachment('velmaris-umfrage.csv').type('text/csv; charset=utf-8');
    antwort.send(
      csv([['Zeit', 'Einwilligung', ...fragen.map(({ label }) => alsText(label))], ...zeilen]),
    );
  });
}
