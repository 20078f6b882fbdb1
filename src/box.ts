import { mkdirSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import { type Express, type Request, Router } from 'express';
import { anlassWelt } from './anlaesse/anlass-welt.ts';
import { appVerbinden } from './cockpit/app-verbinden.ts';
import { startschirm } from './cockpit/startschirm.ts';
import { druckauftraege } from './druck/auftraege.ts';
import { drucker } from './druck/drucker.ts';
import { hotfolder } from './druck/hotfolder.ts';
import { papier } from './druck/papier.ts';
import { einstellungen } from './einstellungen/einstellungen.ts';
import { einstellungsseite } from './einstellungen/einstellungsseite.ts';
import type { Settings } from './einstellungen/gemeinsam/vorgaben.ts';
import { einstellungenLaden } from './einstellungen/laden.ts';
import { regelwerk } from './einstellungen/regelwerk.ts';
import { einwegkamera } from './einwegkamera/einwegkamera.ts';
import { feierwerte } from './feiern/feierwerte.ts';
import { microsites } from './feiern/microsites.ts';
import { projekte } from './feiern/projekte.ts';
import { vorbereitung } from './feiern/vorbereitung.ts';
import { aufnahme } from './fotos/aufnahme.ts';
import { ausgabe } from './fotos/ausgabe.ts';
import { druckQr } from './fotos/druck-qr.ts';
import { fotos } from './fotos/fotos.ts';
import { fotoliste } from './fotos/liste.ts';
import { nachbild, weiterleitung } from './fotos/nachbild.ts';
import { qrBilder, teilen } from './fotos/qr.ts';
import { rohbilder } from './fotos/rohbilder.ts';
import { vorschau } from './fotos/vorschau.ts';
import { gaestebuch } from './gaeste/gaestebuch.ts';
import { grussannahme } from './gaeste/grussannahme.ts';
import { grussausgabe } from './gaeste/grussausgabe.ts';
import { grusskiste } from './gaeste/grusskiste.ts';
import { umfrage } from './gaeste/umfrage.ts';
import { galerieGaeste } from './galerie/gaeste.ts';
import { galerieProjekte } from './galerie/projekte.ts';
import { bildkoepfe } from './gesicht/koepfe.ts';
import { gesichtsmodell } from './gesicht/modell.ts';
import { gesichtsrechner } from './gesicht/rechner.ts';
import { gesichtssuche } from './gesicht/suche.ts';
import { aktualisierung } from './huelle/aktualisierung.ts';
import { inhalte } from './huelle/inhalte.ts';
import { leerlauf } from './huelle/leerlauf.ts';
import { kamera } from './kamera/kamera.ts';
import { type Fehlerzeuge, fehlerantwort } from './kern/ablehnung.ts';
import { anschliessen, KOPF_HOECHSTENS } from './kern/anschluss.ts';
import { adressen, auskunft } from './kern/auskunft.ts';
import { auslieferung } from './kern/auslieferung.ts';
import { banner } from './kern/banner.ts';
import { bilddienst } from './kern/bilddienst.ts';
import { boxmodus } from './kern/boxmodus.ts';
import { ausredenLassen, einlass } from './kern/einlass.ts';
import { type Fehlerspeicher, fehlerspeicher } from './kern/fehlerspeicher.ts';
import { type Herkunft, herkunft } from './kern/herkunft.ts';
import { https } from './kern/https.ts';
import { hub } from './kern/hub.ts';
import { koerper } from './kern/koerper.ts';
import { type Leitungswache, leitungswache } from './kern/leitungswache.ts';
import { type Mass, mass } from './kern/mass.ts';
import { nichtDa } from './kern/nicht-da.ts';
import { nutzung } from './kern/nutzung.ts';
import { type Betriebssystem, betriebssystem } from './kern/programm.ts';
import { type Angebot, starten } from './kern/reihe.ts';
import { sendungen } from './kern/sendungen.ts';
import { type Daten, datenordner, halbesEntfernen } from './kern/speicher.ts';
import { speicherplatz } from './kern/speicherplatz.ts';
import { statistik } from './kern/statistik.ts';
import type { Umgebung } from './kern/umgebung.ts';
import { bauart, webanwendung } from './kern/webanwendung.ts';
import { type Zeitplan, zeitplan } from './kern/zeitplan.ts';
import { zugang } from './kern/zugang.ts';
import { kiPortraets } from './ki/portraets.ts';
import { auftritt } from './marke/auftritt.ts';
import { markeVonFern } from './marke/fernauftraege.ts';
import { marke } from './marke/marke.ts';
import { eigeneDateien } from './medien/eigene.ts';
import { tonUndFilm } from './medien/ton-und-film.ts';
import { fehlersammler } from './support/sammler.ts';
import { selbstpflege } from './support/selbstpflege.ts';
import { stoerungen } from './support/stoerungen.ts';
import { support } from './support/support.ts';
import { tickets } from './support/tickets.ts';
import { buchungsannahme } from './vermietung/annahme.ts';
import { artikelverwaltung } from './vermietung/artikel.ts';
import { vermietbestand } from './vermietung/bestand.ts';
import { buchungsverwaltung } from './vermietung/buchungen.ts';
import { kalender } from './vermietung/kalender.ts';
import { links } from './vermietung/links/links.ts';
import { meineBuchung } from './vermietung/meine-buchung.ts';
import { pakete } from './vermietung/pakete.ts';
import { rechner } from './vermietung/rechner.ts';
import { katalog } from './vertrieb/katalog.ts';
import { vorlagen } from './vorlagen/vorlagen.ts';
import { aufkleber } from './wand/aufkleber.ts';
import { hashtag } from './wand/hashtag/hashtag.ts';
import { wandplaetze } from './wand/plaetze.ts';
import { mosaik } from './wand/tafel.ts';
import { tvwand } from './wand/tvwand.ts';
import { webseitenabgleich } from './webseite/abgleich.ts';
import { webanfragen } from './webseite/anfragen.ts';
import { webseitendaten } from './webseite/buendel.ts';
import { ersteAntwort } from './webseite/erste-antwort.ts';
import { webseiteVomKonto } from './webseite/vom-konto.ts';
import { boxenliste } from './zentrale/boxen.ts';
import { fernCountdown } from './zentrale/countdown.ts';
import { diagnose } from './zentrale/diagnose.ts';
import { events } from './zentrale/events.ts';
import { fernauftraege } from './zentrale/fernauftraege.ts';
import { fernbefehle } from './zentrale/fernbefehle.ts';
import { ferneinstellungen } from './zentrale/ferneinstellungen.ts';
import { flotte } from './zentrale/flotte.ts';
import { leitung } from './zentrale/leitung.ts';
import { zentralstand } from './zentrale/stand.ts';
import { type Takt, taktgeber, taktstand } from './zentrale/takt.ts';
import { wolke } from './zentrale/wolke.ts';
import { zentrale } from './zentrale/zentrale.ts';

/** What stands before the first feature. */
interface Grund {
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

  readonly herkunft: Herkunft;
  /** What one visitor may take. */
  readonly mass: Mass;

  /** The express application, for what must see every request or serve a second port. */
  readonly web: Express;
  readonly leitungswache: Leitungswache;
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

  readonly takt: Takt;
}

/**
 * The features in start order: the first route that answers wins. One that others may ask stands
 * in braces, and the compiler refuses one that asks for something further down.
 */
const MERKMALE = [
  // First, so that it sees every request and what goes wrong with it
  { sammler: fehlersammler },
  { nutzung },
  { adressen },
  // Who may come in, and which page answers
  { zugang },
  boxmodus,
  { auslieferung },
  { sendungen },
  // Pages that follow the box, its settings and its looks
  { hub },
  { speicherplatz },
  // What the box tells of itself, and what the central service may let it do
  { auskunft },
  { zentralstand },
  { leitung },
  { fernauftraege },
  { einstellungen },
  { regelwerk },
  { ferneinstellungen },
  einstellungsseite,
  { bilddienst },
  { marke },
  auftritt,
  markeVonFern,
  anlassWelt,
  { eigeneDateien },
  tonUndFilm,
  { vorlagen },
  fernbefehle,
  // Updates
  taktstand,
  { aktualisierung },
  { boxenliste },
  inhalte,
  // The road of a photo: taken in, shown, handed out, printed
  { statistik },
  { plaetze: wandplaetze },
  { fotos },
  { fotoliste },
  { aufnahme },
  { nachbild },
  weiterleitung,
  druckQr,
  { vorschau },
  bildkoepfe,
  { rohbilder },
  ausgabe,
  qrBilder,
  teilen,
  { drucker },
  { papier },
  { auftraege: druckauftraege },
  { hotfolder },
  { kamera },
  // The box looks after itself, and restarts only while nobody needs it
  leerlauf,
  { selbstpflege },
  { stoerungen },
  { support },
  tickets,
  startschirm,
  { https },
  appVerbinden,
  // The party, its walls and its guests
  { projekte },
  feierwerte,
  vorbereitung,
  { zentrale },
  { wolke },
  flotte,
  fernCountdown,
  events,
  diagnose,
  { mosaik },
  aufkleber,
  { tvwand },
  microsites,
  hashtag,
  { grusskiste },
  grussannahme,
  grussausgabe,
  gaestebuch,
  umfrage,
  einwegkamera,
  kiPortraets,
  { galerien: galerieProjekte },
  { galeriegaeste: galerieGaeste },
  { gesichtsmodell },
  { gesichtsrechner },
  gesichtssuche,
  // The rental business: what there is to book, what it costs, who gets it
  { vermietbestand },
  artikelverwaltung,
  pakete,
  kalender,
  { links },
  { rechner },
  buchungsannahme,
  buchungsverwaltung,
  meineBuchung,
  { webseitendaten },
  katalog,
  ersteAntwort,
  { webanfragen },
  { webseitenabgleich },
  webseiteVomKonto,
] as const;

/** Everything that features can ask for. Each names what it needs: `Pick<Box, 'app' | 'hub'>`. */
export type Box = Grund & Angebot<typeof MERKMALE>;

export interface LaufendeBox extends Box {
  readonly server: Server;
  /** Listens; answers the bound port. */
  starten(): Promise<number>;
  /** Ends every connection and timer at once. No step can stop the next. */
  beenden(): void;
}

/** What a test may put in place of the real surroundings. */
export type Ersatz = Partial<Pick<Box, 'plan' | 'system' | 'takt' | 'inhaltSchluessel'>>;

export function box(umgebung: Umgebung, ersatz: Ersatz = {}): LaufendeBox {
  const daten = datenordner(umgebung.datenOrdner);
  for (const ordner of ['photos', 'config', 'downloads', 'hotfolder/gedruckt']) {
    try {
      mkdirSync(daten.pfad(ordner), { recursive: true });
    } catch (fehler) {
      // The photos may lie on a drive that is away for a while; the booth is there when it comes back.
      if (ordner !== 'photos') throw fehler;
      console.error('Ordner für Fotos nicht erreichbar:', fehler);
    }
  }
  const plan = ersatz.plan ?? zeitplan();
  const system = ersatz.system ?? betriebssystem();
  const takt = ersatz.takt ?? taktgeber({ echt: umgebung.zentrale, aus: umgebung.zentraleAus });
  const fehler = fehlerspeicher({ daten });
  const settings = einstellungenLaden(daten);

  const web = webanwendung();
  // Written with the head itself, so that the framework's own answers carry it too.
  const { writeHead } = web.response;
  web.response.writeHead = function (this: typeof web.response, ...kopf: unknown[]) {
    const eigene = this.getHeader('Content-Security-Policy');
    const rahmen = `frame-ancestors ${umgebung.frameAncestors}`;
    this.setHeader('Content-Security-Policy', eigene ? `${rahmen}; ${eigene}` : rahmen);
    this.removeHeader('X-Frame-Options');
    return writeHead.apply(this, kopf as Parameters<typeof writeHead>);
  };

  // The first route that answers wins, so the order of these lines is part of the program.
  const [vorab, weiche, statisch, medien, app] = [Router(), Router(), Router(), Router(), Router()];
  const woher = herkunft(umgebung);
  const besucher = (anfrage: Request) => b.zugang.besucher(anfrage);
  const jeBesucher = mass(besucher, woher.besucher);
  const wache = leitungswache();
  web.use(
    wache.davor,
    ausredenLassen,
    einlass(besucher, jeBesucher),
    koerper((anfrage) => b.zugang.istBetreiber(anfrage)),
  );
  web.use(vorab, weiche, statisch);
  web.use('/api', (_, antwort, weiter) => {
    antwort.set('Cache-Control', 'no-store');
    weiter();
  });
  web.use(medien, app);
  web.use(nichtDa(() => b.auslieferung));

  let zeuge: Fehlerzeuge | undefined;
  web.use(fehlerantwort(() => zeuge));

  const server = createServer({ ...bauart(web), maxHeaderSize: KOPF_HOECHSTENS }, web);
  wache.anbinden(server);
  // Only for the box that got the port: a second start beside it must not take what it is writing.
  const offen: (() => void)[] = [() => void halbesEntfernen(daten.ordner)];
  const grund: Grund = {
    umgebung,
    system,
    inhaltSchluessel: ersatz.inhaltSchluessel,
    plan,
    sobaldOffen: (aufgabe: () => void) => void offen.push(aufgabe),
    daten,
    fehler,
    settings,
    herkunft: woher,
    mass: jeBesucher,
    web,
    leitungswache: wache,
    vorab,
    weiche,
    statisch,
    medien,
    app,
    fehlerzeuge: (neuer: Fehlerzeuge) => {
      zeuge = neuer;
    },
    takt,
  };

  const b: Box = starten(grund, MERKMALE);
  b.hub.anbinden(server);
  offen.push(b.einstellungen.speichern);
  b.projekte.beimStart();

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
