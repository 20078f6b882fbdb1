import { randomBytes } from 'node:crypto';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { beitraege } from './beitraege.ts';
import type { Frage } from './gemeinsam/einstellungen.ts';
import { umfragepost } from './umfragepost.ts';

/** What one guest answered before the photo. */
export interface Umfrageantwort {
  id: string;
  consent: boolean;
  /** By the question's id. */
  answers: Satz;
  time: string;
  /** The party at which it was given; missing in old ones. */
  feier?: string;
  /** What was asked there: another party has questions of its own under the same ids. */
  fragen?: Gefragt;
}
type Gefragt = readonly Pick<Frage, 'id' | 'label'>[];

const HOECHSTENS = 2000;
const ZEICHEN_HOECHSTENS = 10_000;
/** A tablet that is the booth needs fewer; a phone that sends thousands would push the guests' out. */
const JE_GERAET = { hoechstens: 60, inMs: 10 * 60_000 };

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
    | 'fotos'
    | 'hub'
    | 'leitung'
    | 'mass'
    | 'plan'
    | 'projekte'
    | 'settings'
    | 'statistik'
    | 'zentralstand'
    | 'zugang'
  >,
) {
  const { app, daten, einstellungen, fotos, hub, mass, statistik, zugang } = box;
  const { umfrageAnZentrale } = umfragepost(box);
  const antworten = beitraege<Umfrageantwort>(box, {
    datei: daten.pfad('config', 'surveys.json'),
    hoechstens: HOECHSTENS,
    neuestes: 'vorn',
  });
  const menge = mass.anteil({
    ...JE_GERAET,
    text: 'Von hier kamen gerade sehr viele Antworten. Bitte in ein paar Minuten noch einmal.',
  });

  const jetzigeFragen = (): Gefragt =>
    (einstellungen.wirksam().survey.questions ?? []).map(({ id, label }) => ({
      id,
      label: alsText(label),
    }));

  app.post('/api/survey', menge.jede, async (anfrage, antwort) => {
    const { consent, answers } = alsSatz(anfrage.body);
    const neu: Umfrageantwort = {
      id: `r_${randomBytes(4).toString('hex')}`,
      consent: consent === true,
      answers: antwortenAus(answers),
      time: new Date().toISOString(),
      feier: fotos.feierJetzt(),
      fragen: jetzigeFragen(),
    };
    await antworten.aufnehmen(neu, hub.absender(anfrage));
    statistik.recordStat('survey-response');
    // The answer is safe, so a failure here is no reason to give it again.
    await umfrageAnZentrale(neu).catch(() => {});
    antwort.json({ ok: true });
  });

  app.get('/api/survey', zugang.requireKey, (_, antwort) => {
    antwort.json(antworten.alle());
  });

  app.get('/api/survey.csv', zugang.requireKey, (_, antwort) => {
    const alle = antworten.alle();
    const jetzige = jetzigeFragen();
    // A party's last wording stands over all of its answers, and the newest answer comes first.
    const jeFeier = new Map<string | undefined, Gefragt>([[fotos.feierJetzt(), jetzige]]);
    for (const { feier, fragen = jetzige } of alle) {
      if (!jeFeier.has(feier)) jeFeier.set(feier, fragen);
    }
    const spalten = [...new Set([...jeFeier.values()].flat().map(({ label }) => label))];
    // The guests of several customers must not be taken for one company's.
    const mehrere = new Set(alle.map(({ feier }) => feier)).size > 1;
    const zeilen = alle.map(({ answers, consent, feier, time }) => {
      const gefragt = jeFeier.get(feier) ?? jetzige;
      const worte = (spalte: string) =>
        gefragt
          .filter(({ label }) => label === spalte)
          .map(({ id }) => alsText(eintrag(alsSatz(answers), id)))
          .filter(Boolean);
      return [
        time,
        consent ? 'ja' : 'nein',
        ...spalten.map((spalte) => alsWort(worte(spalte).join(', '))),
        ...(mehrere ? [feier === undefined ? '' : alsWort(fotos.feierName(feier))] : []),
      ];
    });
    const kopf = ['Zeit', 'Einwilligung', ...spalten];
    antwort.attachment('velmaris-umfrage.csv').type('text/csv; charset=utf-8');
    antwort.send(csv([mehrere ? [...kopf, 'Feier'] : kopf, ...zeilen]));
  });
}
