import { join } from 'node:path';
import type { Response } from 'express';
import { ANLAESSE } from '../anlaesse/gemeinsam/anlaesse.ts';
import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import { anlassblaetter } from './anlassblaetter.ts';
import { DEFAULT_TEMPLATES } from './fruehere.ts';
import type {
  GeplanteVorlagen,
  Vorlagenantwort,
  Vorlagenbestand,
  Vorlagenwahl,
} from './gemeinsam/antworten.ts';
import { schriftenFehlen, vorlageNormieren } from './gemeinsam/normieren.ts';
import type { Vorlage } from './gemeinsam/vorlage.ts';
import { vorlagenLaden } from './laden.ts';
import { vorlagenRegeln } from './regeln.ts';

/** The print templates of this box, and which one prints for each kind. */
export interface Vorlagen {
  readonly liste: readonly Vorlage[];
  /** By id, else by name without regard to case. */
  vorlageFinden(wort: string): Vorlage | undefined;
  /**
   * Stores a template in the place of the one with its id, else at the end, and answers it as it
   * was stored; null when it lacks a name or is no known kind.
   */
  vorlageUebernehmen(roh: unknown): Vorlage | null;
  /** Makes a template the one that prints for its kind; false when there is none of this id. */
  vorlageAktivieren(id: string): boolean;
  /** Tells the planned parties that print on sheets of their own; they stand further down. */
  geplanteAus(quelle: () => GeplanteVorlagen): void;
  /** Told of every template that somebody has made the one that prints, and of the device's before. */
  beiWahl(hoerer: (art: keyof Settings['active'], id: string, bisher: string) => void): void;
  /**
   * Puts the sheets of an occasion on the box and answers their ids; "neutral" gives the plain ones.
   * Empty when the operator keeps his own.
   */
  anlassBlaetter(anlass: string): Partial<Settings['active']>;
  /** Prints with the sheets of an occasion. The caller saves the settings. */
  anlassDruckSetzen(anlass: string): void;
}

export function vorlagen({
  app,
  umgebung,
  daten,
  settings,
  einstellungen,
  fernauftraege,
  regelwerk,
  hub,
  zugang,
  eigeneDateien,
  sobaldOffen,
}: Pick<
  Box,
  | 'app'
  | 'umgebung'
  | 'daten'
  | 'settings'
  | 'einstellungen'
  | 'fernauftraege'
  | 'regelwerk'
  | 'hub'
  | 'zugang'
  | 'eigeneDateien'
  | 'sobaldOffen'
>): Vorlagen {
  const blaetter = anlassblaetter();
  const paket = daten.loadJson<unknown>(join(umgebung.programmOrdner, 'vorlagen-paket.json'), []);
  const fruehere = [...DEFAULT_TEMPLATES, ...(Array.isArray(paket) ? paket : [])];
  const datei = daten.pfad('config', 'templates.json');
  let liste = vorlagenLaden({ daten, settings, blaetter, fruehere });
  sobaldOffen(() => daten.saveJson(datei, liste));

  const mitgebracht = new Set(
    [...fruehere, ...blaetter.werk(), ...blaetter.katalog].map(({ id }) => id),
  );
  /** The operator's own ones first, the newest on top, then those that came with the program. */
  function gereiht(): Vorlage[] {
    const eigene = liste.filter(({ id }) => !mitgebracht.has(id));
    return [...eigene.reverse(), ...liste.filter(({ id }) => mitgebracht.has(id))];
  }

  /** The new list holds only once it is on the disk. */
  function speichern(neu: Vorlage[]): void {
    daten.saveJson(datei, neu);
    liste = neu;
    hub.broadcast({ type: 'templates', templates: gereiht() });
  }

  const schriftnamen = () => eigeneDateien.schriftenListe().map((schrift) => schrift.name);

  function vorlageUebernehmen(roh: unknown): Vorlage | null {
    const vorlage = vorlageNormieren(roh, schriftnamen());
    if (!vorlage) return null;
    const platz = liste.findIndex(({ id }) => id === vorlage.id);
    speichern(platz < 0 ? [...liste, vorlage] : liste.with(platz, vorlage));
    return vorlage;
  }

  const wahlhoerer: Parameters<Vorlagen['beiWahl']>[0][] = [];

  function vorlageAktivieren(id: string): boolean {
    const vorlage = liste.find((v) => v.id === id);
    if (!vorlage) return false;
    const art = vorlage.kind === 'strip' ? 'strip' : 'single';
    const bisher = settings.active[art];
    einstellungen.aendern(() => {
      settings.active = { ...settings.active, [art]: id };
    });
    for (const hoerer of wahlhoerer) hoerer(art, id, bisher);
    return true;
  }

  // The library of the templates page offers the same designs, with their colours still open.
  let katalog: string | undefined;
  app.get('/vorlagen-anlass-druck.json', (_, antwort) => {
    katalog ??= JSON.stringify({
      vorlagen: blaetter.katalog,
      anlaesse: ANLAESSE.map(({ id, name }) => ({ id, name })),
    });
    antwort.type('json').send(katalog);
  });

  // What prints now: a running party may have sheets of its own.
  const gedruckt = () => einstellungen.wirksam().active;
  /** The party that has to end before a template prints; empty when it prints already. */
  const erstNach = (id: unknown): string =>
    Object.values(gedruckt()).some((aktiv) => aktiv === id) ? '' : einstellungen.eventName;

  app.get('/api/templates', (_, antwort: Response<Vorlagenbestand>) => {
    antwort.json({ templates: gereiht(), active: gedruckt() });
  });

  let geplante = (): GeplanteVorlagen => ({});
  app.get('/api/templates/geplant', zugang.requireKey, (_, antwort: Response<GeplanteVorlagen>) => {
    antwort.json(geplante());
  });

  app.post(
    '/api/templates',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Vorlagenantwort>) => {
      const template = vorlageUebernehmen(anfrage.body);
      if (!template) throw new Ablehnung(400, 'name und kind (strip|single) sind Pflicht');
      einstellungen.aendern(() => {
        settings.editor = { ...settings.editor, zuletzt: Date.now() };
      });
      antwort.json({ ok: true, template });
    },
  );

  app.post(
    '/api/templates/:id/activate',
    zugang.requireKey,
    (anfrage, antwort: Response<Vorlagenwahl>) => {
      const { id } = anfrage.params;
      if (!vorlageAktivieren(String(id))) throw new Ablehnung(404, 'Vorlage nicht gefunden');
      const spaeter = erstNach(id);
      antwort.json({ ok: true, active: gedruckt(), ...(spaeter && { erstNach: spaeter }) });
    },
  );

  app.delete('/api/templates/:id', zugang.requireKey, (anfrage, antwort) => {
    const { id } = anfrage.params;
    if (!liste.some((vorlage) => vorlage.id === id)) {
      throw new Ablehnung(404, 'Vorlage nicht gefunden');
    }
    const gebraucht = [settings, einstellungen.wirksam()].flatMap(({ active }) =>
      Object.values(active ?? {}),
    );
    if (gebraucht.some((aktiv) => aktiv === id)) {
      throw new Ablehnung(400, 'Aktive Vorlage kann nicht gelöscht werden');
    }
    const feier = eintrag(geplante(), id);
    if (feier) throw new Ablehnung(400, `Vorlage für „${feier}“ kann nicht gelöscht werden`);
    speichern(liste.filter((vorlage) => vorlage.id !== id));
    antwort.json({ ok: true });
  });

  function anlassBlaetter(anlass: string): Partial<Settings['active']> {
    const ids: Partial<Settings['active']> = {};
    if (settings.druck.zumAnlass === false) return ids;
    const paar = blaetter.fuer(anlass);
    for (const art of ['single', 'strip'] as const) {
      const blatt = paar?.[art];
      if (!blatt) continue;
      const da = liste.some(({ id }) => id === blatt.id) || vorlageUebernehmen(blatt);
      if (da) ids[art] = blatt.id;
    }
    return ids;
  }

  function anlassDruckSetzen(anlass: string): void {
    settings.active = { ...settings.active, ...anlassBlaetter(anlass) };
  }

  regelwerk.ergaenzen(vorlagenRegeln((id) => liste.some((vorlage) => vorlage.id === id)));
  regelwerk.folge('anlass', (anlass, vorher) => {
    if (anlass !== vorher) anlassDruckSetzen(anlass || 'neutral');
  });

  const gleicherName = (wort: string, art?: string) =>
    liste.find(
      ({ kind, name }) =>
        name.toLowerCase() === wort.toLowerCase() && (art === undefined || kind === art),
    );
  const vorlageFinden = (wort: string) => liste.find(({ id }) => id === wort) ?? gleicherName(wort);

  /** What a receipt adds while an event of the account prints on a sheet of its own. */
  function erstSpaeter({ id }: Vorlage): string {
    const feier = erstNach(id);
    return feier && ` · druckt erst nach dem laufenden Projekt „${feier}“`;
  }

  fernauftraege.anmelden(
    'vorlage',
    ({ vorlage }) => alsText(vorlage).trim(),
    (wort) => {
      const vorlage = vorlageFinden(wort);
      if (!vorlage) throw new Ablehnung(404, `Vorlage „${wort}" gibt es auf dieser Box nicht`);
      vorlageAktivieren(vorlage.id);
      return `Vorlage „${vorlage.name}" ist aktiv${erstSpaeter(vorlage)}`;
    },
  );
  fernauftraege.anmelden('vorlagePush', alsSatz, ({ aktivieren: sofort, tpl }) => {
    const gesendet = alsSatz(tpl);
    // Sent once more, a template replaces itself and is no second one of its name.
    const id = gesendet.id || gleicherName(alsText(gesendet.name), alsText(gesendet.kind))?.id;
    const vorlage = vorlageUebernehmen({ ...gesendet, ...(id ? { id } : {}) });
    if (!vorlage) throw new Ablehnung(400, 'Vorlage unvollständig (Name und Art nötig)');
    const gesagt = `Vorlage „${vorlage.name}" übernommen`;
    const fehlt = schriftenFehlen(gesendet, schriftnamen());
    const dazu = fehlt && ` · ${fehlt}`;
    if (!sofort) return gesagt + dazu;
    vorlageAktivieren(vorlage.id);
    return `${gesagt} und aktiviert${erstSpaeter(vorlage)}${dazu}`;
  });

  return {
    get liste() {
      return liste;
    },
    vorlageFinden,
    vorlageUebernehmen,
    vorlageAktivieren,
    geplanteAus(quelle) {
      geplante = quelle;
    },
    beiWahl: (hoerer) => void wahlhoerer.push(hoerer),
    anlassBlaetter,
    anlassDruckSetzen,
  };
}
