import type { Response } from 'express';
import type { Box } from '../box.ts';
import { fuerAussen } from '../einstellungen/gemeinsam/geheimnisse.ts';
import {
  EVENT_EINSTELLUNGEN,
  type EventEinstellungen,
  type Settings,
} from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, alsText, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import type { Feierliste, GanzesProjekt, Projektaenderung } from './gemeinsam/antworten.ts';
import { type Kalender, kalender } from './kalender.ts';
import { type Kontoprojekte, kontoprojekte } from './kontoprojekte.ts';
import { fuerKopie } from './kopie.ts';
import { type LaufendeFeier, laufendeFeier } from './laufende-feier.ts';
import {
  eventfelder,
  geaendertesProjekt,
  gestempelt,
  jetztIso,
  neuesProjekt,
  type Projekt,
} from './projekt.ts';
import { MAX_PROJEKTE, type Projektliste, projektbestand } from './projektliste.ts';

export interface Projekte
  extends Kontoprojekte,
    Pick<LaufendeFeier, 'aktivieren'>,
    Pick<Kalender, 'automatik'> {
  liste(): Projektliste;
  /** The event to run: the account's, else that of the running project. */
  mitZentrale(event: unknown): unknown;
  /** The settings as guests of a party have them, whether it runs or not. */
  einstellungenVon(feier: string): Settings;
  /** Changes settings of a party, if none is named of the running one; answers its name, if there is one. */
  feierAendern(werte: EventEinstellungen, feier?: string): string;
  /** Lays the running project over the settings again and watches the calendar from now on. */
  beimStart(): void;
}

const TAGESPRUEFUNG_MS = 5 * 60_000;

/** Parties as the operator prepares and runs them, one project each. */
export function projekte(
  box: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'einstellungen'
    | 'fernauftraege'
    | 'fotos'
    | 'hub'
    | 'plan'
    | 'regelwerk'
    | 'settings'
    | 'vorlagen'
    | 'zentralstand'
    | 'zugang'
  >,
): Projekte {
  const { app, einstellungen, fotos, plan, settings, zugang } = box;
  const { vorlageFinden } = box.vorlagen;
  const bestand = projektbestand(box);
  const { stand, speichern, aktives, projektVon, ablegen, oeffentlich } = bestand;
  const feier = laufendeFeier(box, bestand);
  const { aktivieren } = feier;
  const { automatik, belegung, tagespruefung } = kalender(bestand, feier);
  const { einspielen, meldung } = kontoprojekte(box, bestand, feier, { automatik });

  /**
   * Settings as far as they can belong to another event: no party greets with the names of this one.
   * The slides stay the box's: a party prepared today shows those of its own day.
   */
  function einfangen(fuer: string, geraet?: Settings): EventEinstellungen {
    const name = geraet ? '' : einstellungen.eventName;
    const gezeigt = { einstellungen: eventfelder(geraet ?? einstellungen.wirksam()), name };
    const {
      attract,
      playlist: _,
      ...werte
    } = fuerKopie(gezeigt, vorlageFinden, fuer).einstellungen;
    return structuredClone({ ...werte, attract: { headline: '', hint: attract?.hint ?? '' } });
  }

  function anlegen(wunsch: Satz): Projekt {
    if (bestand.voll()) throw new Ablehnung(409, `Höchstens ${MAX_PROJEKTE} Projekte`);
    return ablegen(
      neuesProjekt(wunsch, wunsch.ausAktuell === false ? {} : einfangen(alsText(wunsch.name))),
    );
  }

  /** The answer after a change that may have started something. */
  const ergebnis = (id: string, hinweis: string): Projektaenderung => ({
    ok: true,
    projekt: oeffentlich(projektVon(id)),
    aktiv: stand().aktiv,
    hinweis,
  });

  app.get('/api/projekte', (anfrage, antwort: Response<Feierliste>) => {
    antwort.json({
      aktiv: stand().aktiv,
      liste: bestand.gezeigte(zugang.istBetreiber(anfrage)).map((projekt) => ({
        ...oeffentlich(projekt),
        wartet: belegung(projekt),
        vorbei: fotos.istVorbei(projekt.id),
      })),
      felder: EVENT_EINSTELLUNGEN,
    });
  });

  app.get('/api/projekte/:id', (anfrage, antwort: Response<GanzesProjekt>) => {
    const betreiber = zugang.istBetreiber(anfrage);
    const projekt = projektVon(anfrage.params.id, betreiber);
    const werte = projekt.einstellungen;
    antwort.json({
      ...oeffentlich(projekt),
      zentraleId: projekt.zentraleId,
      einstellungen: betreiber ? werte : fuerAussen(werte),
    });
  });

  app.post(
    '/api/projekte',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Projektaenderung>) => {
      const { id, start } = anlegen(alsSatz(anfrage.body));
      antwort.json(ergebnis(id, start === 'sofort' ? aktivieren(id) : tagespruefung(id)));
    },
  );

  app.post('/api/projekte/deaktivieren', zugang.requireKey, (anfrage, antwort) => {
    const projekt = aktives();
    // A page may still show the last party while the next one runs.
    const { id = projekt?.id } = alsSatz(anfrage.body);
    if (id !== projekt?.id) throw new Ablehnung(409, 'Diese Feier läuft nicht mehr');
    if (projekt) {
      ablegen({ ...projekt, selbstGestartet: false });
      aktivieren(null);
      // Another one of this day has only waited for this.
      automatik();
    }
    antwort.json({ ok: true, aktiv: stand().aktiv });
  });

  app.post(
    '/api/projekte/:id/duplizieren',
    zugang.requireKey,
    (anfrage, antwort: Response<Projektaenderung>) => {
      const vorbild = projektVon(anfrage.params.id);
      const { name, datum } = alsSatz(anfrage.body);
      // Those who celebrate every year keep what names them. "(Kopie)" is not a name yet.
      const neue = alsText(name).replace(`${vorbild.name} (Kopie)`, '');
      const { blaetter, ...mitgenommen } = fuerKopie(vorbild, vorlageFinden, neue, settings);
      const { id } = anlegen({
        name: name || `${vorbild.name} (Kopie)`,
        datum,
        anlass: vorbild.anlass,
        ...mitgenommen,
        ausAktuell: false,
      });
      const namen = blaetter.map((blatt) => `„${blatt}“`).join(' und ');
      antwort.json(ergebnis(id, namen && `Ohne ${namen}: Das Blatt nennt die alten Gastgeber`));
    },
  );

  app.put(
    '/api/projekte/:id',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Projektaenderung>) => {
      const wunsch = alsSatz(anfrage.body);
      const projekt = ablegen(
        geaendertesProjekt(projektVon(anfrage.params.id), wunsch, box.vorlagen),
      );
      const laeuft = projekt.id === stand().aktiv;
      if (laeuft) feier.uebernehmen(projekt);
      let hinweis = '';
      if (wunsch.start === 'sofort' && !laeuft) hinweis = aktivieren(projekt.id);
      else if ('start' in wunsch || 'datum' in wunsch) hinweis = tagespruefung(projekt.id);
      antwort.json(ergebnis(projekt.id, hinweis));
    },
  );

  app.post(
    '/api/projekte/:id/einfangen',
    zugang.requireKey,
    (anfrage, antwort: Response<Projektaenderung>) => {
      const bisher = projektVon(anfrage.params.id);
      const laeuft = bisher.id === stand().aktiv;
      // What was set up this week may be meant for every party, and not for this one.
      if (alsSatz(anfrage.body).boxBehaelt) {
        speichern({ gewaehlt: [], geschrieben: [], gestaltet: [] });
      }
      // Those in force are its own already.
      const { eventName: _, ...werte } = einfangen(bisher.name, laeuft ? settings : undefined);
      const gefangen = { ...bisher, anlass: werte.anlass ?? '', einstellungen: werte };
      const { hinweis, projekt } = feier.uebergeben(gefangen, bisher);
      const neu = ablegen(gestempelt({ ...projekt, geaendert: jetztIso() }));
      if (laeuft) feier.uebernehmen(neu);
      antwort.json(ergebnis(neu.id, hinweis));
    },
  );

  app.post(
    '/api/projekte/:id/blatt',
    zugang.requireKey,
    (anfrage, antwort: Response<Projektaenderung>) => {
      const blatt = vorlageFinden(alsText(alsSatz(anfrage.body).vorlage));
      if (!blatt) throw new Ablehnung(404, 'Vorlage nicht gefunden');
      const projekt = ablegen(feier.mitBlatt(projektVon(anfrage.params.id), blatt));
      // It may have begun since somebody chose it.
      if (projekt.id === stand().aktiv) feier.uebernehmen(projekt);
      antwort.json(ergebnis(projekt.id, ''));
    },
  );

  app.post('/api/projekte/:id/aktivieren', zugang.requireKey, (anfrage, antwort) => {
    const hinweis = aktivieren(projektVon(anfrage.params.id).id);
    antwort.json({ ok: true, aktiv: stand().aktiv, hinweis });
  });

  app.delete('/api/projekte/:id', zugang.requireKey, (anfrage, antwort) => {
    const { id } = projektVon(anfrage.params.id);
    if (id === stand().aktiv) {
      throw new Ablehnung(
        409,
        'Das aktive Projekt kann nicht entfernt werden. Erst ein anderes aktivieren.',
      );
    }
    fotos.feierMerken(id);
    speichern({ liste: stand().liste.filter((projekt) => projekt.id !== id) });
    antwort.json({ ok: true });
  });

  fotos.feierlisteAus(stand);
  box.vorlagen.geplanteAus(() => {
    // A party is prepared with the sheets of the box, and those are for everybody.
    const derBox = Object.values(settings.active);
    // Of several parties that print on a sheet, the next one names it.
    const vonHinten = fotos.kommendeFeiern().toReversed();
    const paare = vonHinten.flatMap(({ id, name }) =>
      feier.blaetterVon(projektVon(id)).map((blatt) => [blatt, name] as const),
    );
    return Object.fromEntries(paare.filter(([blatt]) => !derBox.includes(blatt)));
  });
  const unterbrochen = feier.event();
  if (unterbrochen && !einstellungen.eventKennung) einstellungen.eventFortsetzen(unterbrochen);

  return {
    liste: stand,
    aktivieren,
    automatik,
    einspielen,
    meldung,
    mitZentrale: (event) => (istSatz(event) ? feier.vomKonto(event) : event || feier.event()),
    einstellungenVon(id) {
      if (id === fotos.feierJetzt()) return einstellungen.wirksam();
      const projekt = stand().liste.find((eines) => eines.id === id);
      const eventName = fotos.feierName(id);
      return { ...settings, ...(projekt && feier.alsEvent(projekt).einstellungen), eventName };
    },
    feierAendern(werte, gemeint = einstellungen.eventKennung) {
      const projekt = stand().liste.find(({ id }) => id === gemeint);
      if (!projekt) return '';
      // The party's card names them too.
      const { eventName: name = projekt.name, anlass = projekt.anlass } = werte;
      const neu = geaendertesProjekt(projekt, { name, anlass, einstellungen: werte }, box.vorlagen);
      ablegen(neu);
      if (neu.id === einstellungen.eventKennung) feier.uebernehmen(neu);
      return neu.name;
    },
    beimStart() {
      const projekt = aktives();
      if (projekt) feier.uebernehmen(projekt);
      else if (stand().aktiv) speichern({ aktiv: null });
      // The last photos before a power cut belong to the party that goes on, and not to the next one.
      fotos.fotoFeierLesen();
      plan.alle(TAGESPRUEFUNG_MS, () => automatik(), { erst: 0 });
    },
  };
}
