import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { kopieMigrieren, SCHEMA_VERSION } from '../einstellungen/laden.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Listenprojekt } from './gemeinsam/antworten.ts';
import { type Projekt, startart } from './projekt.ts';

export type Blattart = keyof Settings['active'];

/** A print template, and the one that prints in its place. */
export interface Blattwechsel {
  art: Blattart;
  eigene: string;
  durch: string;
}

/** What an operator writes in one place; some hold several lines. */
export type Wort = string | readonly string[];

/** A text of the box, and what was written in its place that day. */
export interface Textwechsel {
  ort: string;
  eigene: Wort;
  durch: Wort;
  am: string;
}

export interface Projektliste {
  /** Which schema the projects' settings have. */
  schema?: number;
  aktiv: string | null;
  liste: readonly Projekt[];
  /** The device's own print templates, while the running party has others in their place. */
  abgeloest: readonly Blattwechsel[];
  /** Templates that somebody chose, and the day: perhaps for a party that is being prepared. */
  gewaehlt: readonly (Blattwechsel & { am: string })[];
  /** The same of texts. */
  geschrieben: readonly Textwechsel[];
  /** And of what was written on designed screens. */
  gestaltet: readonly { text: string; am: string }[];
}

export const MAX_PROJEKTE = 200;

/** The projects as they lie on the disk. */
export type Projektbestand = ReturnType<typeof projektbestand>;

export function projektbestand({ daten }: Pick<Box, 'daten'>) {
  const datei = daten.pfad('config', 'projekte.json');
  let stand = laden();

  function laden(): Projektliste {
    const leer: Projektliste = {
      aktiv: null,
      liste: [],
      abgeloest: [],
      gewaehlt: [],
      geschrieben: [],
      gestaltet: [],
    };
    const gelesen = daten.loadJson<Partial<Projektliste>>(datei, leer);
    if (!Array.isArray(gelesen.liste)) return leer;
    return {
      ...leer,
      ...gelesen,
      // There was only one of them once.
      abgeloest: [gelesen.abgeloest ?? []].flat(),
      aktiv: gelesen.aktiv || null,
      schema: SCHEMA_VERSION,
      liste: gelesen.liste.filter(Boolean).map((projekt) => ({
        ...projekt,
        einstellungen: kopieMigrieren(projekt.einstellungen, gelesen.schema),
      })),
    };
  }

  /** The new state holds only once it is on the disk. */
  function speichern(neu: Partial<Projektliste>): void {
    const ganz = { ...stand, ...neu };
    daten.saveJson(datei, ganz);
    stand = ganz;
  }

  const finden = (id: unknown) => stand.liste.find((projekt) => projekt.id === id);
  /** Guests know of the party that runs; all others are the operator's customers. */
  const gezeigte = (betreiber: boolean) =>
    betreiber ? stand.liste : stand.liste.filter(({ id }) => id === stand.aktiv);

  return {
    stand: () => stand,
    speichern,
    aktives: () => finden(stand.aktiv),
    gezeigte,
    projektVon(id: unknown, betreiber = true): Projekt {
      const projekt = gezeigte(betreiber).find((eines) => eines.id === id);
      if (!projekt) throw new Ablehnung(404, 'Dieses Projekt gibt es nicht');
      return projekt;
    },
    voll: () => stand.liste.length >= MAX_PROJEKTE,
    /** Puts a project into the place of the one with its id, else at the end. */
    ablegen(projekt: Projekt): Projekt {
      const platz = stand.liste.findIndex(({ id }) => id === projekt.id);
      speichern({
        liste: platz < 0 ? [...stand.liste, projekt] : stand.liste.with(platz, projekt),
      });
      return projekt;
    },
    /** A project as the pages list it, without its settings. */
    oeffentlich: (projekt: Projekt): Listenprojekt => ({
      id: projekt.id,
      name: projekt.name,
      datum: projekt.datum || '',
      anlass: projekt.anlass || '',
      vorlage: projekt.vorlage || '',
      quelle: projekt.quelle || 'lokal',
      start: startart(projekt.start) ?? 'bereit',
      selbstGestartet: Boolean(projekt.selbstGestartet),
      stand: projekt.stand,
      geaendert: projekt.geaendert,
      erstellt: projekt.erstellt,
      felder: Object.keys(projekt.einstellungen ?? {}).length,
      aktiv: projekt.id === stand.aktiv,
      zentraleStand: projekt.zentraleStand ?? null,
      empfangen: projekt.empfangen ?? null,
    }),
  };
}
