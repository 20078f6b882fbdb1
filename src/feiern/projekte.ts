import { createHash, randomBytes } from 'node:crypto';
import type { Box } from '../box.ts';
import type { Event } from '../einstellungen/einstellungen.ts';
import { fuerAussen } from '../einstellungen/gemeinsam/geheimnisse.ts';
import {
  EVENT_EINSTELLUNGEN,
  type EventEinstellungen,
  type Settings,
} from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, einsVon, istSatz, kuerzen, type Satz } from '../gemeinsam/pruefen.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import type { Vorlage } from '../vorlagen/gemeinsam/vorlage.ts';

/** `tag`: by itself on its day; `sofort`: when it is made; `bereit`: by hand. */
const START = ['tag', 'sofort', 'bereit'] as const;
type Start = (typeof START)[number];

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
  /** Started on its day, so it also ends by itself. */
  selbstGestartet?: boolean;
  selbstStartTag?: string;
}

export interface Projektliste {
  aktiv: string | null;
  liste: readonly Projekt[];
  /** The device's own print template, while the running party has another one in its place. */
  abgeloest?: { art: keyof Settings['active']; eigene: string; durch: string } | undefined;
}

export interface Projekte {
  liste(): Projektliste;
  /** Makes a project the running one, or none; answers a hint for the operator. */
  aktivieren(id: string | null): string;
  /** Starts what is due today and ends what is over. */
  automatik(jetzt?: Date): 'gestartet' | 'beendet' | '';
  /** Takes in a project from the account; answers what happened. */
  einspielen(auftrag: unknown): string;
  /** What the account is told of its projects. */
  meldung(): { id: string; stand: string | null; aktiv: boolean; empfangen?: string }[];
  /** The event to run: the account's, else that of the running project. */
  mitZentrale(event: unknown): unknown;
  /** Lays the running project over the settings again and watches the calendar from now on. */
  /** Changes settings of the running party; answers its name, or nothing when none runs. */
  laufendesAendern(werte: EventEinstellungen): string;
  beimStart(): void;
}

const MAX_PROJEKTE = 200;
const MELDUNG_HOECHSTENS = 50;
const KONTAKT_GILT_MS = 120_000;
const TAGESPRUEFUNG_MS = 5 * 60_000;
const TAG_MS = 24 * 60 * 60_000;
const RUHE_MS = 60 * 60_000;
const WARTET =
  'Gerade wird noch gefeiert. Das Projekt beginnt nach einer Stunde Ruhe, spätestens um 12 Uhr.';

/** One line of text, whatever came. */
function zeile(wert: unknown, laenge: number): string {
  const text = typeof wert === 'object' ? '' : String(wert ?? '');
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what it replaces
  return kuerzen(text.replace(/[\u0000-\u001f]/g, ' ').trim(), laenge);
}

/** What an event may bring along; device settings fall out. */
function filtern(werte: unknown): EventEinstellungen {
  const von = alsSatz(werte);
  const felder = EVENT_EINSTELLUNGEN.filter((feld) => Object.hasOwn(von, feld));
  return Object.fromEntries(felder.map((feld) => [feld, von[feld]]));
}

function gestempelt(projekt: Omit<Projekt, 'stand'>): Projekt {
  const { name, datum, anlass, vorlage, einstellungen } = projekt;
  const inhalt = JSON.stringify([name, datum, anlass, vorlage, einstellungen]);
  const stand = createHash('sha1').update(inhalt).digest('hex').slice(0, 12);
  return { ...projekt, stand };
}

export function projekte({
  app,
  auftraege,
  daten,
  einstellungen,
  fernauftraege,
  fotos,
  hub,
  plan,
  settings,
  vorlagen,
  zentralstand,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'auftraege'
  | 'daten'
  | 'einstellungen'
  | 'fernauftraege'
  | 'fotos'
  | 'hub'
  | 'plan'
  | 'settings'
  | 'vorlagen'
  | 'zentralstand'
  | 'zugang'
>): Projekte {
  const datei = daten.pfad('config', 'projekte.json');
  let stand = laden();

  function laden(): Projektliste {
    const gelesen = daten.loadJson<Partial<Projektliste> | null>(datei, null);
    if (!Array.isArray(gelesen?.liste)) return { aktiv: null, liste: [] };
    return { ...gelesen, aktiv: gelesen.aktiv || null, liste: gelesen.liste };
  }

  /** The new state holds only once it is on the disk. */
  function speichern(neu: Partial<Projektliste>): void {
    const ganz = { ...stand, ...neu };
    daten.saveJson(datei, ganz);
    stand = ganz;
  }

  const finden = (id: unknown) => stand.liste.find((projekt) => projekt.id === id);
  const aktives = () => finden(stand.aktiv);

  function projektVon(id: unknown): Projekt {
    const projekt = finden(id);
    if (!projekt) throw new Ablehnung(404, 'Dieses Projekt gibt es nicht');
    return projekt;
  }

  /** Puts a project into the place of the one with its id, else at the end. */
  function ablegen(projekt: Projekt): Projekt {
    const platz = stand.liste.findIndex(({ id }) => id === projekt.id);
    speichern({
      liste: platz < 0 ? [...stand.liste, projekt] : stand.liste.with(platz, projekt),
    });
    return projekt;
  }

  function oeffentlich(projekt: Projekt) {
    return {
      id: projekt.id,
      name: projekt.name,
      datum: projekt.datum || '',
      anlass: projekt.anlass || '',
      vorlage: projekt.vorlage || '',
      quelle: projekt.quelle || 'lokal',
      start: einsVon(...START)(projekt.start) ?? 'bereit',
      selbstGestartet: Boolean(projekt.selbstGestartet),
      stand: projekt.stand,
      geaendert: projekt.geaendert,
      erstellt: projekt.erstellt,
      felder: Object.keys(projekt.einstellungen ?? {}).length,
      aktiv: projekt.id === stand.aktiv,
      zentraleStand: projekt.zentraleStand ?? null,
      empfangen: projekt.empfangen ?? null,
    };
  }

  /** A project as the settings take it over. */
  function alsEvent(projekt: Projekt | undefined): Event | undefined {
    if (!projekt) return undefined;
    const { id, name } = projekt;
    const werte = { ...projekt.einstellungen, eventName: name };
    // A party with an occasion of its own does not print on the sheets of another.
    if (!werte.active && werte.anlass && werte.anlass !== settings.anlass) {
      werte.active = { ...settings.active, ...vorlagen.anlassBlaetter(werte.anlass) };
    }
    const vorlage = projekt.vorlage && vorlagen.vorlageFinden(projekt.vorlage);
    // The wanted template must show through the templates that the project was made with.
    if (vorlage && werte.active) {
      werte.active = {
        ...werte.active,
        [vorlage.kind === 'strip' ? 'strip' : 'single']: vorlage.id,
      };
    }
    return { id, name, einstellungen: werte };
  }

  const wechselMelden = () => hub.broadcast({ type: 'projekte', aktiv: stand.aktiv });

  /** The next party does not print on the sheet that the last one brought, with its names. */
  function vorlageZurueckgeben(): void {
    const { abgeloest } = stand;
    if (!abgeloest) return;
    const { art, eigene, durch } = abgeloest;
    if (settings.active[art] === durch && vorlagen.vorlageFinden(eigene)) {
      einstellungen.aendern(() => {
        settings.active = { ...settings.active, [art]: eigene };
      });
    }
    speichern({ abgeloest: undefined });
  }

  function vorlageAbloesen({ id, kind }: Vorlage): void {
    const art = kind === 'strip' ? 'strip' : 'single';
    speichern({ abgeloest: { art, eigene: settings.active[art], durch: id } });
    vorlagen.vorlageAktivieren(id);
  }

  function aktivieren(id: string | null): string {
    const projekt = id === null ? undefined : projektVon(id);
    if (id !== stand.aktiv) {
      einstellungen.feierWechselt();
      // It has had its start: edited later, it must not push out the party that runs then.
      const bisher = aktives();
      if (bisher?.start === 'sofort') ablegen({ ...bisher, start: 'bereit' });
    }
    vorlageZurueckgeben();
    speichern({ aktiv: projekt?.id ?? null });
    einstellungen.eventUebernehmen(alsEvent(projekt));
    const vorlage = projekt?.vorlage && vorlagen.vorlageFinden(projekt.vorlage);
    if (vorlage) vorlageAbloesen(vorlage);
    wechselMelden();
    return projekt?.vorlage && !vorlage
      ? `Druck-Layout „${projekt.vorlage}“ gibt es auf dieser Box nicht`
      : '';
  }

  /** The settings in force, as far as they can belong to an event. */
  const einfangen = () => structuredClone(filtern(einstellungen.wirksam()));

  const neueId = () => `pr_${Date.now().toString(36)}${randomBytes(3).toString('hex')}`;
  const jetztIso = () => new Date().toISOString();

  function nameVon(wert: unknown): string {
    const name = zeile(wert, 80);
    if (!name) throw new Ablehnung(400, 'Das Projekt braucht einen Namen');
    return name;
  }

  const angaben = ({ datum, anlass, vorlage }: Satz) => ({
    datum: zeile(datum, 10),
    anlass: zeile(anlass, 40),
    vorlage: zeile(vorlage, 120),
  });

  function anlegen(wunsch: Satz): Projekt {
    if (stand.liste.length >= MAX_PROJEKTE) {
      throw new Ablehnung(409, `Höchstens ${MAX_PROJEKTE} Projekte`);
    }
    const erstellt = jetztIso();
    return ablegen(
      gestempelt({
        id: neueId(),
        name: nameVon(wunsch.name),
        ...angaben(wunsch),
        quelle: 'lokal',
        start: einsVon(...START)(wunsch.start) ?? 'bereit',
        einstellungen: {
          ...(wunsch.ausAktuell !== false && einfangen()),
          ...filtern(wunsch.einstellungen),
        },
        erstellt,
        geaendert: erstellt,
      }),
    );
  }

  function aendern(alt: Projekt, wunsch: Satz): Projekt {
    const neu = { ...alt, geaendert: jetztIso() };
    if ('name' in wunsch) neu.name = nameVon(wunsch.name);
    for (const feld of ['datum', 'anlass', 'vorlage'] as const) {
      if (feld in wunsch) neu[feld] = angaben(wunsch)[feld];
    }
    if ('start' in wunsch) {
      neu.start = einsVon(...START)(wunsch.start) ?? neu.start;
      // Chosen anew, it may start today once more.
      if (neu.start === 'tag') delete neu.selbstStartTag;
    }
    if (istSatz(wunsch.einstellungen)) {
      neu.einstellungen = { ...neu.einstellungen, ...filtern(wunsch.einstellungen) };
    }
    return ablegen(gestempelt(neu));
  }

  function vorbei(projekt: Projekt, jetzt: Date): boolean {
    if (!projekt.selbstGestartet || !projekt.datum) return false;
    const heute = tagVon(jetzt);
    const danach = tagVon(new Date(new Date(`${projekt.datum}T12:00`).getTime() + TAG_MS));
    return heute > danach || (heute === danach && jetzt.getHours() >= 12);
  }

  const faelligAm = (heute: string) =>
    stand.liste.find(
      ({ id, start, datum, selbstStartTag }) =>
        start === 'tag' && datum === heute && id !== stand.aktiv && selbstStartTag !== heute,
    );

  /** A new day ends no party: until noon, the next one waits for an hour without picture or print. */
  function wirdGefeiert(jetzt: Date): boolean {
    const zuletzt = Math.max(fotos.fotoIndexLesen()[0]?.time ?? 0, auftraege.letzterDruck);
    const ruhe = jetzt.getTime() - zuletzt;
    return jetzt.getHours() < 12 && ruhe >= 0 && ruhe < RUHE_MS;
  }

  function automatik(jetzt = new Date()): 'gestartet' | 'beendet' | '' {
    const heute = tagVon(jetzt);
    const laufend = aktives();
    const beendet = laufend && vorbei(laufend, jetzt);
    if (beendet) {
      ablegen({ ...laufend, selbstGestartet: false, start: 'bereit' });
      aktivieren(null);
    }
    const faellig = faelligAm(heute);
    if (!faellig || wirdGefeiert(jetzt)) return beendet ? 'beendet' : '';
    aktivieren(faellig.id);
    ablegen({ ...projektVon(faellig.id), selbstGestartet: true, selbstStartTag: heute });
    return 'gestartet';
  }

  function einspielen(auftrag: unknown): string {
    const { projekt: gesendet, aktivieren: sofort } = alsSatz(auftrag);
    if (!istSatz(gesendet)) throw new Error('Projekt fehlt');
    const zentraleId = zeile(gesendet.id, 60);
    if (!zentraleId) throw new Error('Projekt ohne Kennung');
    const name = zeile(gesendet.name, 80);
    if (!name) throw new Error('Projekt ohne Namen');
    const alt = stand.liste.find((p) => p.zentraleId === zentraleId);
    if (!alt && stand.liste.length >= MAX_PROJEKTE) {
      throw new Error(`Auf der Box liegen schon ${MAX_PROJEKTE} Projekte`);
    }

    const empfangen = jetztIso();
    const projekt = ablegen(
      gestempelt({
        ...(alt ?? { id: neueId(), zentraleId, quelle: 'zentrale', erstellt: empfangen }),
        name,
        ...angaben(gesendet),
        start: einsVon(...START)(gesendet.start) ?? alt?.start ?? 'bereit',
        einstellungen: filtern(gesendet.einstellungen),
        geaendert: empfangen,
        empfangen,
        zentraleStand: zeile(gesendet.stand, 40) || null,
      }),
    );
    const zahl = Object.keys(projekt.einstellungen).length;
    const text = `Projekt „${name}“ übernommen (${zahl} Einstellungen)${einreihen(projekt, Boolean(sofort))}`;
    wechselMelden();
    return text;
  }

  /** Lets a received project run when it should; answers how the receipt ends. */
  function einreihen(projekt: Projekt, sofort: boolean): string {
    if (sofort || projekt.id === stand.aktiv) {
      const hinweis = aktivieren(projekt.id);
      return ` und aktiv${hinweis && ` — ${hinweis}`}`;
    }
    if (automatik() === 'gestartet' && stand.aktiv === projekt.id) {
      return ' und aktiv, weil die Feier heute ist';
    }
    if (projekt.start !== 'tag' || !projekt.datum) return '';
    return `, startet am ${projekt.datum.split('-').reverse().join('.')} von selbst`;
  }

  /** Why the account cannot be reached, as far as the box knows. */
  function verbindungsgrund(): string {
    if (!settings.melden.enabled) return 'Die Verbindung zum Cockpit ist ausgeschaltet.';
    if (!settings.melden.key) return 'Kein Produktschlüssel hinterlegt.';
    return zentralstand.puls.grund;
  }

  app.get('/api/projekte', (_, antwort) => {
    antwort.json({
      aktiv: stand.aktiv,
      liste: stand.liste.map(oeffentlich),
      felder: EVENT_EINSTELLUNGEN,
    });
  });

  app.get('/api/projekte/sync', (_, antwort) => {
    const { zeit } = zentralstand.puls;
    antwort.json({
      online: Date.now() - zeit < KONTAKT_GILT_MS,
      grund: verbindungsgrund(),
      letzterKontakt: zeit || null,
      projekte: stand.liste.filter(({ quelle }) => quelle === 'zentrale').map(oeffentlich),
    });
  });

  app.get('/api/projekte/:id', (anfrage, antwort) => {
    const projekt = projektVon(anfrage.params.id);
    const werte = projekt.einstellungen;
    antwort.json({
      ...oeffentlich(projekt),
      zentraleId: projekt.zentraleId,
      einstellungen: zugang.istBetreiber(anfrage) ? werte : fuerAussen(werte),
    });
  });

  /** Starts what is due; answers why this project, due too, is not running yet. */
  function tagespruefung(id: string): string {
    automatik();
    return faelligAm(tagVon(new Date()))?.id === id ? WARTET : '';
  }

  /** The answer after a change that may have started something. */
  const ergebnis = (id: string, hinweis: string) => ({
    ok: true,
    projekt: oeffentlich(projektVon(id)),
    aktiv: stand.aktiv,
    hinweis,
  });

  app.post('/api/projekte', zugang.requireKey, grossesJson, (anfrage, antwort) => {
    const { id, start } = anlegen(alsSatz(anfrage.body));
    let hinweis = '';
    if (start === 'sofort') hinweis = aktivieren(id);
    else hinweis = tagespruefung(id);
    antwort.json(ergebnis(id, hinweis));
  });

  app.post('/api/projekte/deaktivieren', zugang.requireKey, (_, antwort) => {
    const projekt = aktives();
    if (projekt) {
      ablegen({ ...projekt, selbstGestartet: false });
      aktivieren(null);
    }
    antwort.json({ ok: true, aktiv: null });
  });

  app.post('/api/projekte/:id/duplizieren', zugang.requireKey, (anfrage, antwort) => {
    const vorbild = projektVon(anfrage.params.id);
    const { name, datum } = alsSatz(anfrage.body);
    const kopie = anlegen({
      name: name || `${vorbild.name} (Kopie)`,
      datum,
      anlass: vorbild.anlass,
      vorlage: vorbild.vorlage,
      einstellungen: structuredClone(vorbild.einstellungen),
      ausAktuell: false,
    });
    antwort.json({ ok: true, projekt: oeffentlich(kopie) });
  });

  app.put('/api/projekte/:id', zugang.requireKey, grossesJson, (anfrage, antwort) => {
    const wunsch = alsSatz(anfrage.body);
    const projekt = aendern(projektVon(anfrage.params.id), wunsch);
    const laeuft = projekt.id === stand.aktiv;
    if (laeuft) einstellungen.eventUebernehmen(alsEvent(projekt));
    let hinweis = '';
    if (wunsch.start === 'sofort' && !laeuft) hinweis = aktivieren(projekt.id);
    else if ('start' in wunsch || 'datum' in wunsch) hinweis = tagespruefung(projekt.id);
    antwort.json(ergebnis(projekt.id, hinweis));
  });

  app.post('/api/projekte/:id/einfangen', zugang.requireKey, (anfrage, antwort) => {
    const projekt = projektVon(anfrage.params.id);
    const { eventName: _, ...werte } = einfangen();
    const neu = gestempelt({ ...projekt, einstellungen: werte, geaendert: jetztIso() });
    antwort.json({ ok: true, projekt: oeffentlich(ablegen(neu)) });
  });

  app.post('/api/projekte/:id/aktivieren', zugang.requireKey, (anfrage, antwort) => {
    const { id } = projektVon(anfrage.params.id);
    const hinweis = aktivieren(id);
    // Started by hand, it ends by hand.
    ablegen({ ...projektVon(id), selbstGestartet: false });
    antwort.json({ ok: true, aktiv: stand.aktiv, hinweis });
  });

  app.delete('/api/projekte/:id', zugang.requireKey, (anfrage, antwort) => {
    const { id } = projektVon(anfrage.params.id);
    if (id === stand.aktiv) {
      throw new Ablehnung(
        409,
        'Das aktive Projekt kann nicht entfernt werden. Erst ein anderes aktivieren.',
      );
    }
    speichern({ liste: stand.liste.filter((projekt) => projekt.id !== id) });
    antwort.json({ ok: true });
  });

  // A template that is chosen during a party is meant for the prints of that party.
  vorlagen.beiWahl((art, id) => {
    const projekt = aktives();
    const active = einstellungen.eventEinstellungen?.active;
    if (!projekt || !active || active[art] === id) return;
    const wunsch = vorlagen.vorlageFinden(projekt.vorlage);
    const gleicheArt = wunsch && (wunsch.kind === 'strip') === (art === 'strip');
    const neu = gestempelt({
      ...projekt,
      vorlage: gleicheArt ? id : projekt.vorlage,
      einstellungen: { ...projekt.einstellungen, active: { ...active, [art]: id } },
      geaendert: jetztIso(),
    });
    einstellungen.eventUebernehmen(alsEvent(ablegen(neu)));
  });

  fotos.feierlisteAus(() => stand);
  fernauftraege.anmelden('projekt', alsSatz, einspielen);

  return {
    liste: () => stand,
    aktivieren,
    automatik,
    einspielen,
    meldung: () =>
      stand.liste
        .filter(({ zentraleId }) => zentraleId)
        .slice(-MELDUNG_HOECHSTENS)
        .map(({ id, zentraleId = '', zentraleStand = null, empfangen }) => ({
          id: zentraleId,
          stand: zentraleStand,
          aktiv: id === stand.aktiv,
          empfangen,
        })),
    mitZentrale: (event) => event || alsEvent(aktives()),
    laufendesAendern(werte) {
      const projekt = aktives();
      if (!projekt) return '';
      einstellungen.eventUebernehmen(alsEvent(aendern(projekt, { einstellungen: werte })));
      return projekt.name;
    },
    beimStart() {
      const projekt = aktives();
      if (projekt) einstellungen.eventUebernehmen(alsEvent(projekt));
      else if (stand.aktiv) speichern({ aktiv: null });
      plan.alle(TAGESPRUEFUNG_MS, () => automatik(), { erst: 0 });
    },
  };
}
