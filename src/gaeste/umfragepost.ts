import { hostname } from 'node:os';
import type { Box } from '../box.ts';
import { beschriftung, kuerzen, type Satz } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { Absage, dienstfehler } from '../zentrale/leitung.ts';
import type { Umfrageantwort } from './umfrage.ts';

/** An answer on its way to the central service, which does not know this box's questions. */
interface Sendung {
  consent: true;
  /** By the question's text. */
  answers: Record<string, string>;
  time: string;
  projekt: string;
}

export interface Umfragepost {
  /** Takes an answer along, if the guest agreed and the operator wants it. Ends once that is safe. */
  umfrageAnZentrale(antwort: Umfrageantwort): Promise<void>;
}

const HOECHSTENS = 500;
const NACHREICHEN_MS = 10 * 60_000;
/** With these the central service says that it does not want the answer, now or later. */
const UNERWUENSCHT = [400, 403];

/** Brings answers to the central service, and keeps them while it cannot be reached. */
export function umfragepost({
  daten,
  einstellungen,
  fotos,
  leitung,
  plan,
  projekte,
  settings,
  zentralstand,
}: Pick<
  Box,
  | 'daten'
  | 'einstellungen'
  | 'fotos'
  | 'leitung'
  | 'plan'
  | 'projekte'
  | 'settings'
  | 'zentralstand'
>): Umfragepost {
  const UMFRAGEN_AUSSTEHEND = daten.pfad('config', 'umfragen-ausstehend.json');
  let ausstehend: readonly Sendung[] = daten.loadJson<Sendung[]>(UMFRAGEN_AUSSTEHEND, []);
  const { sichern } = ablage(
    { daten, plan },
    { datei: UMFRAGEN_AUSSTEHEND, inhalt: () => ausstehend },
  );
  let umfrageSendetGerade = false;
  const scheitertWieder = dienstfehler();

  /** Holds in memory even when the disk is full: else what has gone out would go out again. */
  function merken(neu: readonly Sendung[]) {
    ausstehend = neu.slice(-HOECHSTENS);
    return sichern();
  }

  /** An event brings its own survey, but cannot undo what the operator switched off here. */
  const erwuenscht = () =>
    [settings, einstellungen.wirksam()].every(({ survey }) => survey.anZentrale !== false);

  function umfrageMitText(answers: Satz): Sendung['answers'] {
    const { questions = [] } = einstellungen.wirksam().survey;
    return Object.fromEntries(
      Object.entries(answers).map(([id, wert]) => [
        beschriftung(120, id)(questions.find((frage) => frage.id === id)?.label),
        kuerzen(String(wert ?? ''), 300),
      ]),
    );
  }

  function pkdFeierFuerZentrale(): string {
    const { eventKennung } = einstellungen;
    const projekt = projekte.liste().liste.find(({ id }) => id === eventKennung);
    return beschriftung(80)(projekt?.zentraleId || fotos.kontoName());
  }

  /** Ends once the central service has taken the answer or refused it for good; else it throws. */
  async function senden(sendung: Sendung): Promise<void> {
    const koerper = { key: leitung.schluessel(), box: { name: hostname() }, ...sendung };
    try {
      await leitung.fragen(`${zentralstand.zentraleBasis()}/api/survey`, { koerper });
    } catch (grund) {
      if (!(grund instanceof Absage)) throw grund;
      if (UNERWUENSCHT.includes(grund.status)) return;
      // It may be this answer's fault: then the others go first.
      if (scheitertWieder(sendung, grund) || grund.endgueltig) {
        await merken([...ausstehend.filter((andere) => andere !== sendung), sendung]);
      }
      throw new Error(`HTTP ${grund.status}`);
    }
  }

  async function umfragenNachreichen(): Promise<void> {
    if (umfrageSendetGerade) return;
    umfrageSendetGerade = true;
    try {
      for (let erste = ausstehend[0]; erste && leitung.verbunden(); erste = ausstehend[0]) {
        await senden(erste);
        // Meanwhile it may have fallen off a full queue, and another one stands first.
        await merken(ausstehend.filter((sendung) => sendung !== erste));
      }
    } catch (fehler) {
      console.log('Umfrage an Zentrale spaeter:', (fehler as Error).message);
    } finally {
      umfrageSendetGerade = false;
    }
  }

  plan.alle(NACHREICHEN_MS, umfragenNachreichen);

  return {
    async umfrageAnZentrale({ answers, consent, time }) {
      if (!consent || !erwuenscht() || !leitung.verbunden()) return;
      const projekt = pkdFeierFuerZentrale();
      const gesichert = merken([
        ...ausstehend,
        { consent, answers: umfrageMitText(answers), time, projekt },
      ]);
      plan.nach(0, umfragenNachreichen);
      await gesichert;
    },
  };
}
