import { mkdirSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import express, { type Express, Router } from 'express';
import { anlassWelt } from './anlaesse/anlass-welt.ts';
import { appVerbinden } from './cockpit/app-verbinden.ts';
import { type Druckauftraege, druckauftraege } from './druck/auftraege.ts';
import { type Drucker, drucker } from './druck/drucker.ts';
import { hotfolder } from './druck/hotfolder.ts';
import { type Papier, papier } from './druck/papier.ts';
import { type Einstellungen, einstellungen } from './einstellungen/einstellungen.ts';
import { einstellungsseite } from './einstellungen/einstellungsseite.ts';
import type { Settings } from './einstellungen/gemeinsam/vorgaben.ts';
import { einstellungenLaden } from './einstellungen/laden.ts';
import { type Projekte, projekte } from './einstellungen/projekte.ts';
import { type Regelwerk, regelwerk } from './einstellungen/regelwerk.ts';
import { type Aufnahme, aufnahme } from './fotos/aufnahme.ts';
import { ausgabe } from './fotos/ausgabe.ts';
import { druckQr } from './fotos/druck-qr.ts';
import { type Fotos, fotos } from './fotos/fotos.ts';
import { fotoliste } from './fotos/liste.ts';
import { type Nachbild, nachbild, weiterleitung } from './fotos/nachbild.ts';
import { qrBilder, teilen } from './fotos/qr.ts';
import { type Rohbilder, rohbilder } from './fotos/rohbilder.ts';
import { type Vorschau, vorschau } from './fotos/vorschau.ts';
import { type Grusskiste, grusskiste } from './gaeste/grusskiste.ts';
import { umfrage } from './gaeste/umfrage.ts';
import { type Aktualisierung, aktualisierung } from './huelle/aktualisierung.ts';
import { inhalte } from './huelle/inhalte.ts';
import { leerlauf } from './huelle/leerlauf.ts';
import { type Kamera, kamera } from './kamera/kamera.ts';
import { type Fehlerzeuge, fehlerantwort } from './kern/ablehnung.ts';
import { anschliessen, KOPF_HOECHSTENS } from './kern/anschluss.ts';
import { type Adressen, type Auskunft, adressen, auskunft } from './kern/auskunft.ts';
import { type Auslieferung, auslieferung, medienordner } from './kern/auslieferung.ts';
import { banner } from './kern/banner.ts';
import { type Bilddienst, bilddienst } from './kern/bilddienst.ts';
import { boxmodus } from './kern/boxmodus.ts';
import { type Fehlerspeicher, fehlerspeicher } from './kern/fehlerspeicher.ts';
import { fernbefehle } from './kern/fernbefehle.ts';
import { type Https, https } from './kern/https.ts';
import { type Hub, hub } from './kern/hub.ts';
import { nichtDa } from './kern/nicht-da.ts';
import { type Nutzung, nutzung } from './kern/nutzung.ts';
import { type Betriebssystem, betriebssystem } from './kern/programm.ts';
import { type Selbstpflege, selbstpflege } from './kern/selbstpflege.ts';
import { type Daten, datenordner } from './kern/speicher.ts';
import { startschirm } from './kern/startschirm.ts';
import { type Statistik, statistik } from './kern/statistik.ts';
import { type Stoerungen, stoerungen } from './kern/stoerungen.ts';
import type { Umgebung } from './kern/umgebung.ts';
import { type Zeitplan, zeitplan } from './kern/zeitplan.ts';
import { type Zugang, zugang } from './kern/zugang.ts';
import { kidEinstellen } from './ki/einstellen.ts';
import { type Auftritt, auftritt } from './marke/auftritt.ts';
import { type Marken, marke } from './marke/marke.ts';
import { type EigeneDateien, eigeneDateien } from './medien/eigene.ts';
import { tonUndFilm } from './medien/ton-und-film.ts';
import { type Vorlagen, vorlagen } from './vorlagen/vorlagen.ts';
import { type Wandplaetze, wandplaetze } from './wand/plaetze.ts';
import { type Mosaik, mosaik } from './wand/tafel.ts';
import { type Tvwand, tvwand } from './wand/tvwand.ts';
import { type Boxenliste, boxenliste } from './zentrale/boxen.ts';
import { type Zentralstand, zentralstand } from './zentrale/stand.ts';
import { type Takt, taktgeber, taktstand } from './zentrale/takt.ts';

/** Everything that features can ask for. Each names what it needs: `Pick<Box, 'app' | 'hub'>`. */
export interface Box {
  readonly umgebung: Umgebung;
  readonly system: Betriebssystem;
  /** Public key of content packages; the publisher's own if not said. */
  readonly inhaltSchluessel: string | undefined;
  readonly plan: Zeitplan;
  /**
   * Runs once the port is bound, in the order of the calls. What fails there is told and does not end
   * the box: with a full disk it still starts, so that somebody can clear it up.
   */
  sobaldOffen(aufgabe: () => void): void;
  readonly daten: Daten;
  readonly fehler: Fehlerspeicher;
  /** The device's settings. Whoever changes them saves them and tells the pages. */
  readonly settings: Settings;

  /** The express application, for what must see every request or serve a second port. */
  readonly web: Express;
  /** Routes that are asked before box mode and before any page is delivered. */
  readonly vorab: Router;
  /** Box mode: leads the pages of the rental business to the operator's account. */
  readonly weiche: Router;
  /** The program's pages and files. */
  readonly statisch: Router;
  /** Files that guests and operators added, with the guards before them. */
  readonly medien: Router;
  /** All other routes; their answers under `/api` are never cached. */
  readonly app: Router;
  /** Told of every request that failed for a reason that was no refusal. */
  fehlerzeuge(zeuge: Fehlerzeuge): void;

  readonly hub: Hub;
  readonly takt: Takt;
  readonly zugang: Zugang;
  readonly nutzung: Nutzung;
  readonly adressen: Adressen;
  readonly auslieferung: Auslieferung;
  readonly auskunft: Auskunft;
  readonly einstellungen: Einstellungen;
  readonly regelwerk: Regelwerk;
  readonly marke: Marken;
  readonly projekte: Projekte;
  readonly tvwand: Tvwand;
  readonly grusskiste: Grusskiste;
  readonly vorlagen: Vorlagen;
  readonly zentralstand: Zentralstand;
  readonly aktualisierung: Aktualisierung;
  readonly statistik: Statistik;

  readonly plaetze: Wandplaetze;
  readonly fotos: Fotos;
  readonly aufnahme: Aufnahme;
  /** `null` where the box cannot scale pictures. */
  readonly bilddienst: Bilddienst | null;
  readonly vorschau: Vorschau;
  readonly rohbilder: Rohbilder;
  readonly nachbild: Nachbild;
  readonly drucker: Drucker;
  readonly papier: Papier;
  readonly auftraege: Druckauftraege;
  readonly kamera: Kamera;
  readonly auftritt: Auftritt;
  readonly selbstpflege: Selbstpflege;
  readonly stoerungen: Stoerungen;
  readonly boxenliste: Boxenliste;
  readonly eigeneDateien: EigeneDateien;
  readonly https: Https;
  readonly mosaik: Mosaik;
}

export interface LaufendeBox extends Box {
  readonly server: Server;
  /** Listens; answers the bound port. */
  starten(): Promise<number>;
  /** Ends every connection and timer at once. No step can stop the next. */
  beenden(): void;
}

/** What a test may put in place of the real surroundings. */
export type Ersatz = Partial<Pick<Box, 'system' | 'takt' | 'inhaltSchluessel'>>;

/**
 * Puts a box together, feature by feature. Each is given all that stands above it, and the compiler
 * refuses one that asks for something further down.
 */
interface Bau<B extends object> {
  /** Adds a feature that others may ask. */
  mit<K extends keyof Box>(name: K, teil: (bisher: B) => Box[K]): Bau<B & Pick<Box, K>>;
  /** Adds one that only registers its routes and jobs. */
  dann(teil: (bisher: B) => unknown): Bau<B>;
  fertig(): B;
}

function bauen<B extends object>(bisher: B): Bau<B> {
  return {
    mit: (name, teil) => bauen(Object.assign(bisher, { [name]: teil(bisher) }) as never),
    dann(teil) {
      teil(bisher);
      return this;
    },
    fertig: () => bisher,
  };
}

export function box(umgebung: Umgebung, ersatz: Ersatz = {}): LaufendeBox {
  const daten = datenordner(umgebung.datenOrdner);
  for (const ordner of ['photos', 'config', 'downloads', 'hotfolder/gedruckt']) {
    mkdirSync(daten.pfad(ordner), { recursive: true });
  }
  const plan = zeitplan();
  const system = ersatz.system ?? betriebssystem();
  const takt = ersatz.takt ?? taktgeber({ schalter: umgebung.zentrale });
  const fehler = fehlerspeicher({ daten });
  const settings = einstellungenLaden(daten);

  const web = express().disable('x-powered-by');
  // Written with the head itself, so that the framework's own answers carry it too.
  const { writeHead } = web.response;
  web.response.writeHead = function (this: typeof web.response, ...kopf: unknown[]) {
    this.setHeader('Content-Security-Policy', `frame-ancestors ${umgebung.frameAncestors}`);
    this.removeHeader('X-Frame-Options');
    return writeHead.apply(this, kopf as Parameters<typeof writeHead>);
  };

  // The first route that answers wins, so the order of these lines is part of the program.
  const [vorab, weiche, statisch, medien, app] = [Router(), Router(), Router(), Router(), Router()];
  web.use(express.json({ limit: '60mb' }));
  web.use(vorab, weiche, statisch);
  web.use('/api', (_, antwort, weiter) => {
    antwort.set('Cache-Control', 'no-store');
    weiter();
  });
  web.use(medien, app);
  web.use(nichtDa(() => b.auslieferung));

  let zeuge: Fehlerzeuge | undefined;
  web.use(fehlerantwort(() => zeuge));

  const server = createServer({ maxHeaderSize: KOPF_HOECHSTENS }, web);
  const offen: (() => void)[] = [];
  const grund = {
    umgebung,
    system,
    inhaltSchluessel: ersatz.inhaltSchluessel,
    plan,
    sobaldOffen: (aufgabe: () => void) => void offen.push(aufgabe),
    daten,
    fehler,
    settings,
    web,
    vorab,
    weiche,
    statisch,
    medien,
    app,
    fehlerzeuge: (neuer: Fehlerzeuge) => {
      zeuge = neuer;
    },
    takt,
    nutzung: nutzung(),
    adressen: adressen({ umgebung }),
  };

  const b: Box = bauen(grund)
    // Who may come in, and which page answers
    .mit('zugang', zugang)
    .dann(boxmodus)
    .mit('auslieferung', auslieferung)
    .dann(({ daten }) => medien.use('/downloads', medienordner(daten.pfad('downloads'), 0)))
    // Pages that follow the box, its settings and its looks
    .mit('hub', hub)
    .dann(({ hub }) => hub.anbinden(server))
    .mit('einstellungen', einstellungen)
    .mit('regelwerk', regelwerk)
    .dann(einstellungsseite)
    .mit('marke', marke)
    .mit('auftritt', auftritt)
    .dann(anlassWelt)
    .mit('eigeneDateien', eigeneDateien)
    .dann(tonUndFilm)
    .mit('vorlagen', vorlagen)
    .dann(fernbefehle)
    // What the box tells of itself; updates and the link to the central service
    .mit('auskunft', auskunft)
    .mit('zentralstand', zentralstand)
    .dann(taktstand)
    .mit('aktualisierung', aktualisierung)
    .dann(leerlauf)
    .mit('boxenliste', boxenliste)
    .dann(inhalte)
    // The road of a photo: taken in, shown, handed out, printed
    .mit('statistik', statistik)
    .mit('plaetze', wandplaetze)
    .mit('fotos', fotos)
    .dann(fotoliste)
    .mit('aufnahme', aufnahme)
    .mit('nachbild', nachbild)
    .dann(weiterleitung)
    .dann(druckQr)
    .mit('bilddienst', bilddienst)
    .mit('vorschau', vorschau)
    .mit('rohbilder', rohbilder)
    .dann(ausgabe)
    .dann(qrBilder)
    .dann(teilen)
    .mit('drucker', drucker)
    .mit('papier', papier)
    .mit('auftraege', druckauftraege)
    .dann(hotfolder)
    .mit('kamera', kamera)
    // The box looks after itself
    .mit('selbstpflege', selbstpflege)
    .mit('stoerungen', stoerungen)
    .dann(startschirm)
    .mit('https', https)
    .dann(appVerbinden)
    // The party, its walls and its guests
    .mit('projekte', projekte)
    .mit('mosaik', mosaik)
    .mit('tvwand', tvwand)
    .mit('grusskiste', grusskiste)
    .dann(umfrage)
    .dann(({ regelwerk }) => regelwerk.ergaenzen({ kiDienst: kidEinstellen }))
    // Last: what needs all of them
    .dann(({ einstellungen, sobaldOffen }) => sobaldOffen(einstellungen.speichern))
    .dann(({ projekte }) => projekte.beimStart())
    .fertig();

  return Object.assign(b, {
    server,
    async starten() {
      umgebung.port = await anschliessen(server, umgebung.portWunsch);
      for (const aufgabe of [() => console.log(banner(b)), ...offen]) {
        try {
          aufgabe();
        } catch (fehler) {
          console.error('Nach dem Start:', fehler);
        }
      }
      return umgebung.port;
    },
    beenden() {
      const schritte = [
        () => b.hub.beenden(),
        () => server.close(),
        () => server.closeAllConnections(),
        () => plan.beenden(),
      ];
      for (const schritt of schritte) {
        try {
          schritt();
        } catch {}
      }
    },
  });
}
