import { createHash, randomBytes } from 'node:crypto';
import {
  EVENT_EINSTELLUNGEN,
  type EventEinstellungen,
  type Settings,
} from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, einsVon, istSatz, kuerzen, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';
import type { Vorlagen } from '../vorlagen/vorlagen.ts';

/** `tag`: by itself on its day; `sofort`: when it is made; `bereit`: by hand. */
export const startart = einsVon('tag', 'sofort', 'bereit');
type Start = NonNullable<ReturnType<typeof startart>>;

/** The settings of one celebration, prepared here or in the operator's account. */
export interface Projekt {
  id: string;
  /** The account's id of a project that came from there. */
  zentraleId?: string;
  quelle: 'lokal' | 'zentrale';
  name: string;
  /** Day of the celebration as YYYY-MM-DD, or empty. */
  datum: string;
  anlass: string;
  /** Wanted print template, by id or name. */
  vorlage: string;
  start: Start;
  einstellungen: EventEinstellungen;
  erstellt: string;
  geaendert: string;
  empfangen?: string;
  /** Changes with everything that makes the celebration. */
  stand: string;
  /** The account's own stamp, echoed back to it. */
  zentraleStand?: string | null;
  /** Started on its day, so it also ends by itself. Stays true when it did, not when somebody ended it. */
  selbstGestartet?: boolean;
  /** On this day it has had its start, and does not start by itself once more. */
  selbstStartTag?: string;
  /** On which print templates the box went on printing when the party took over those of the box. */
  stattdessen?: EventEinstellungen['active'];
  /** What the box went on saying when the party took over its texts, by their place. */
  stattWorte?: Readonly<Record<string, string | readonly string[]>>;
}

export const artVon = ({ kind }: Pick<Vorlage, 'kind'>): keyof Settings['active'] =>
  kind === 'strip' ? 'strip' : 'single';

/** One line of text, whatever came. */
export function zeile(wert: unknown, laenge: number): string {
  const text = typeof wert === 'object' ? '' : String(wert ?? '');
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what it replaces
  return kuerzen(text.replace(/[\u0000-\u001f]/g, ' ').trim(), laenge);
}

/** What an event may bring along; device settings fall out. */
export function eventfelder(werte: unknown): EventEinstellungen {
  const von = alsSatz(werte);
  const felder = EVENT_EINSTELLUNGEN.filter((feld) => Object.hasOwn(von, feld));
  return Object.fromEntries(felder.map((feld) => [feld, von[feld]]));
}

export const angaben = ({ datum, anlass, vorlage }: Satz) => ({
  datum: zeile(datum, 10),
  anlass: zeile(anlass, 40),
  vorlage: zeile(vorlage, 120),
});

function nameVon(wert: unknown): string {
  const name = zeile(wert, 80);
  if (!name) throw new Ablehnung(400, 'Das Projekt braucht einen Namen');
  return name;
}

export const neueId = () => `pr_${Date.now().toString(36)}${randomBytes(3).toString('hex')}`;
export const jetztIso = () => new Date().toISOString();

export function gestempelt(projekt: Omit<Projekt, 'stand'>): Projekt {
  const { name, datum, anlass, vorlage, einstellungen } = projekt;
  const inhalt = JSON.stringify([name, datum, anlass, vorlage, einstellungen]);
  const stand = createHash('sha1').update(inhalt).digest('hex').slice(0, 12);
  return { ...projekt, stand };
}

/** A project made on this box; what it doesn't say itself it takes from `grundlage`. */
export function neuesProjekt(wunsch: Satz, grundlage: EventEinstellungen): Projekt {
  const erstellt = jetztIso();
  return gestempelt({
    id: neueId(),
    name: nameVon(wunsch.name),
    ...angaben(wunsch),
    quelle: 'lokal',
    start: startart(wunsch.start) ?? 'bereit',
    einstellungen: { ...grundlage, ...eventfelder(wunsch.einstellungen) },
    erstellt,
    geaendert: erstellt,
  });
}

/** The sheets of its occasion leave a party that gets another one. The operator's own stay. */
function ohneAnlassblaetter(projekt: Projekt, vorlageFinden: Vorlagen['vorlageFinden']): Projekt {
  const { vorlage, einstellungen } = projekt;
  const anlass = projekt.anlass || einstellungen.anlass;
  const seine = anlass ? `anl-${anlass}-` : 'vl-neutral-';
  const bleibt = (wort: string) => !vorlageFinden(wort)?.id.startsWith(seine);
  const active = Object.entries(einstellungen.active ?? {}).filter(([, id]) => bleibt(id));
  return {
    ...projekt,
    vorlage: bleibt(vorlage) ? vorlage : '',
    einstellungen: {
      ...einstellungen,
      ...(einstellungen.active && { active: Object.fromEntries(active) as Settings['active'] }),
    },
  };
}

/** The project after a change that names only some of its fields. */
export function geaendertesProjekt(
  bisher: Projekt,
  wunsch: Satz,
  { vorlageFinden }: Pick<Vorlagen, 'vorlageFinden'>,
): Projekt {
  // One that was made of what the box showed may know its occasion from there alone.
  const seine = [bisher.anlass, bisher.einstellungen.anlass];
  const andererAnlass = 'anlass' in wunsch && !seine.includes(angaben(wunsch).anlass);
  const alt = andererAnlass ? ohneAnlassblaetter(bisher, vorlageFinden) : bisher;
  const neu = { ...alt, geaendert: jetztIso() };
  if ('name' in wunsch) neu.name = nameVon(wunsch.name);
  for (const feld of ['datum', 'anlass', 'vorlage'] as const) {
    if (feld in wunsch) neu[feld] = angaben(wunsch)[feld];
  }
  if ('start' in wunsch) {
    neu.start = startart(wunsch.start) ?? neu.start;
    // Chosen anew, it may start today once more.
    if (neu.start === 'tag') delete neu.selbstStartTag;
  }
  if (istSatz(wunsch.einstellungen)) {
    const werte = eventfelder(wunsch.einstellungen);
    neu.einstellungen = { ...neu.einstellungen, ...werte };
    // Chosen later than the sheet that it came with, another one prints.
    const bisheriges = 'vorlage' in wunsch ? undefined : vorlageFinden(neu.vorlage);
    if (bisheriges) neu.vorlage = werte.active?.[artVon(bisheriges)] ?? neu.vorlage;
  }
  return gestempelt(neu);
}
