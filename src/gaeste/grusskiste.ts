import { randomBytes } from 'node:crypto';
import type { Request } from 'express';
import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { vergebenerName } from '../gemeinsam/eventname.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, type Satz, zahl } from '../gemeinsam/pruefen.ts';
import { partytag } from '../gemeinsam/tage.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import { wertablage } from '../kern/ablage.ts';
import { gleich } from '../kern/zugang.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import { beitraege } from './beitraege.ts';
import { GAESTE } from './gemeinsam/einstellungen.ts';
import type { Grussart, Grusszahlen } from './gemeinsam/gruss.ts';

const { gruss } = GAESTE;
type Einstellung = Settings['gruss'];

/** What was set for one party; without a heading of its own, it has the one for all. */
type Gesetztes = Partial<Pick<Einstellung, 'enthuellung' | 'titel'>>;

interface Stand {
  /** By party: the hosts' keys. */
  je: Satz;
  einst: Record<string, Gesetztes>;
  /** The heading for all. */
  titel: string;
}

/** One greeting as it is kept. */
export interface Gruss {
  id: string;
  art: Grussart;
  name: string;
  text: string;
  zeit: string;
  /** The party at which it was written; empty for none. */
  feier: string;
  /** Its file in the greetings' folder, for photos and voices. */
  datei?: string;
  mime?: string;
  /** Seconds that a voice speaks. */
  dauer?: number;
}

/**
 * The greetings box: sealed for everybody until the hour that the hosts have chosen. Each party has one
 * of its own, with heading, hour and key; if none is named, it is that of the party that people mean.
 */
export interface Grusskiste {
  /** For whose hosts guests write now, or wrote at a time. */
  gruFuer(zeit?: number): string;
  gruEinst(feier?: string): Einstellung;
  /** Whether the hour of a party has come. */
  gruOffen(feier?: string): boolean;
  /** Counts alone, never contents. */
  gruStand(feier?: string): Grusszahlen;
  gruListe(): readonly Gruss[];
  gruDerFeier(feier: string): readonly Gruss[];
  /** The parties at which guests have written, the last one first. */
  gruFeiern(): readonly string[];
  gruAufnehmen(neu: Gruss): Promise<void>;
  gruEntfernen(weg: Gruss): Promise<void>;
  /**
   * The party whose box a caller may read: the hosts with their link until another party begins, the box
   * itself and the operator any that they name. Empty also stands for a party.
   */
  gruFeier(anfrage: Request): string | undefined;
  /** Whether a heading that is set for this party stays for all that have none of their own. */
  titelFuerAlle(feier: string): boolean;
  /** The hosts' page with their key, which is made when the party has none yet. */
  gastgeberLink(feier?: string): Promise<string>;
  /** Where their photos and voices lie. */
  readonly GRU_ORDNER: string;
}

const HOECHSTENS = 20_000;
const SCHLUESSEL_BYTES = 12;
const SCHLUESSEL_LAENGE = 16;

/** The party that somebody names; the empty text stands for one, too. */
function genannteFeier(angaben: unknown): string | undefined {
  const { feier } = alsSatz(angaben);
  return typeof feier === 'string' ? feier : undefined;
}

export function grusskiste({
  adressen,
  app,
  daten,
  einstellungen,
  fernauftraege,
  fotos,
  hub,
  plan,
  regelwerk,
  settings,
  zugang,
}: Pick<
  Box,
  | 'adressen'
  | 'app'
  | 'daten'
  | 'einstellungen'
  | 'fernauftraege'
  | 'fotos'
  | 'hub'
  | 'plan'
  | 'regelwerk'
  | 'settings'
  | 'zugang'
>): Grusskiste {
  const GRU_LISTE = daten.pfad('config', 'gruesse.json');
  /** Not in the settings, which go to every screen. */
  const GRU_SCHLUESSEL = daten.pfad('config', 'gruss-schluessel.json');
  const gruesse = beitraege<Gruss>(
    { daten, plan },
    { datei: GRU_LISTE, hoechstens: HOECHSTENS, neuestes: 'hinten' },
  );

  /** Who sets a heading while the party that runs has no name means it for every one. */
  const titelFuerAlle = (feier: string) =>
    feier === fotos.feierJetzt() && !fotos.istEvent(feier) && !vergebenerName(settings.eventName);

  function mitGesetztem(stand: Stand, { enthuellung, fuer, titel }: Einstellung): Stand {
    const allgemein = titelFuerAlle(fuer) ? titel : stand.titel;
    const ihres = { enthuellung, ...(titel !== allgemein && { titel }) };
    return { ...stand, titel: allgemein, einst: { ...stand.einst, [fuer]: ihres } };
  }

  const jeFeier = wertablage<Stand>(
    { daten, plan },
    {
      datei: GRU_SCHLUESSEL,
      lesen() {
        const { einst, je, titel } = alsSatz(daten.loadJson<unknown>(GRU_SCHLUESSEL, {}));
        const stand = { je: alsSatz(je), einst: alsSatz(einst) as Stand['einst'] };
        // The settings hold what was set last; once that stood nowhere else.
        const letztes = { ...gruss.vorgabe, ...settings.gruss };
        const fuer = letztes.fuer || fotos.feierJetzt();
        return mitGesetztem({ ...stand, titel: alsText(titel) }, { ...letztes, fuer });
      },
    },
  );

  const hatGruesse = (gesucht: string) =>
    gruesse.alle().some(({ feier = '' }) => feier === gesucht);

  function gruFuer(zeit = Date.now()): string {
    const gemeinte = fotos.letzteFeier(zeit);
    // Who came under the box's own name and left no greeting may only have tried it.
    return fotos.istEvent(gemeinte) || hatGruesse(gemeinte) ? gemeinte : fotos.feierUm(zeit);
  }

  function gruEinst(feier = gruFuer()): Einstellung {
    const { an } = { ...gruss.vorgabe, ...settings.gruss };
    const { einst, titel: allgemein } = jeFeier.jetzt();
    const { enthuellung = 0, titel = allgemein }: Gesetztes = eintrag(einst, feier) ?? {};
    // Who tried the party out before its day has opened its box, too.
    const { datum = '' } = fotos.feierVon(feier);
    const nurProbe = partytag(enthuellung) < datum && datum <= partytag();
    return { an, titel, enthuellung: nurProbe ? 0 : enthuellung, fuer: feier };
  }

  /** Whose box the operator means: that of the party that people mean, until it opens. */
  function gruGemeinte(): string {
    const letzte = fotos.letzteFeier();
    return hatGruesse(letzte) && !gruOffen(letzte) ? letzte : fotos.fuerWen();
  }

  function gruEinstellen(wert: unknown): Einstellung | undefined {
    const { enthuellung, fuer } = alsSatz(wert);
    // A page that writes back what it read names the party in `fuer`, or nothing.
    const feier = genannteFeier(wert) ?? (alsText(fuer) || gruGemeinte());
    const bisher = gruEinst(feier);
    const neu = gruss.regel?.(wert, bisher, { lokal: false }, undefined);
    const stunde = enthuellung === null ? 0 : zahl(0, Number.POSITIVE_INFINITY, 1)(enthuellung);
    if (!neu) return undefined;
    const ganz = { ...neu, enthuellung: stunde ?? neu.enthuellung };
    // Guests may write, or may not, at every party alike.
    const { an } = ganz;
    return inhaltGleich(ganz, { ...bisher, an }) ? { ...settings.gruss, an } : ganz;
  }
  // Those who came under this name until now only tried the box.
  fotos.beiNeuenGaesten((bisher, neue) => {
    if (hatGruesse(bisher) || gruOffen(bisher)) return;
    const { einst, je, ...stand } = jeFeier.jetzt();
    const { [bisher]: schluessel, ...andere } = je;
    const { [bisher]: gesetztes = {}, ...uebrige } = einst;
    jeFeier
      .setzen({
        ...stand,
        je: { ...andere, [neue]: schluessel },
        einst: { ...uebrige, [neue]: gesetztes },
      })
      .catch(() => {});
  });

  regelwerk.ergaenzen({ gruss: gruEinstellen });
  regelwerk.folge('gruss', (neu, bisher) => {
    if (inhaltGleich({ ...neu, an: bisher.an }, bisher)) return;
    jeFeier.setzen(mitGesetztem(jeFeier.jetzt(), neu)).catch(() => {});
  });

  function gruOffen(feier = gruFuer()) {
    if (fotos.kommtNoch(feier)) return false;
    const { enthuellung } = gruEinst(feier);
    return enthuellung > 0 && enthuellung <= Date.now();
  }

  function gruFeiern(): string[] {
    const alle = gruesse.alle().map(({ feier = '' }) => feier);
    return [...new Set(alle.reverse())].filter((feier) => !fotos.kommtNoch(feier));
  }

  const gruDerFeier = (gesucht: string) =>
    fotos.ablageJeFeierAn()
      ? gruesse.alle().filter(({ feier = '' }) => feier === gesucht)
      : gruesse.alle();

  function gruStand(feier = gruFuer()): Grusszahlen {
    const { an, enthuellung, titel } = gruEinst(feier);
    const da = gruDerFeier(feier);
    const zahlVon = (gesucht: Grussart) => da.filter(({ art }) => art === gesucht).length;
    return {
      an,
      titel,
      enthuellung,
      offen: gruOffen(feier),
      anzahl: da.length,
      fotos: zahlVon('foto'),
      stimmen: zahlVon('stimme'),
      texte: zahlVon('text'),
    };
  }

  function schluesselVon(feier: string): string {
    const schluessel = alsText(eintrag(jeFeier.jetzt().je, feier));
    return schluessel.length >= SCHLUESSEL_LAENGE ? schluessel : '';
  }

  /** A new one makes the hosts' old link useless. */
  async function gastgeberLink(feier = gruGemeinte(), neu = false) {
    if (neu || !schluesselVon(feier)) {
      const schluessel = randomBytes(SCHLUESSEL_BYTES).toString('base64url');
      const stand = jeFeier.jetzt();
      await jeFeier.setzen({ ...stand, je: { ...stand.je, [feier]: schluessel } });
    }
    return `${adressen.baseUrl()}/gruesse.html?k=${encodeURIComponent(schluesselVon(feier))}`;
  }

  function gruFeier(anfrage: Request): string | undefined {
    const { feier, k } = anfrage.query;
    const betreiber = zugang.istBetreiber(anfrage);
    if (betreiber && feier !== undefined) return alsText(feier);
    const gezeigt = alsText(k || anfrage.headers['x-gruss-schluessel']);
    const ihre = Object.keys(jeFeier.jetzt().je).find(
      (eine) => schluesselVon(eine) !== '' && gleich(gezeigt, schluesselVon(eine)),
    );
    if (ihre !== undefined && (betreiber || !fotos.istAbgeloest(ihre))) return ihre;
    return betreiber ? gruGemeinte() : undefined;
  }

  function setzen(werte: Satz) {
    einstellungen.aendern(
      () => regelwerk.setzen({ gruss: werte }, { lokal: false }),
      einstellungen.wirksam,
    );
  }

  function oeffnen(feier = gruFuer()) {
    setzen({ enthuellung: Date.now(), feier });
    hub.broadcast({ type: 'gruss', offen: true, anzahl: gruDerFeier(feier).length });
    return gruStand(feier);
  }

  app.get('/api/gruss', (_, antwort) => {
    const { an, anzahl, enthuellung, offen, titel } = gruStand();
    antwort.json({ an, titel, enthuellung, offen, anzahl });
  });

  app.post('/api/gruss/oeffnen', zugang.requireKey, (anfrage, antwort) => {
    antwort.json({ ok: true, ...oeffnen(genannteFeier(anfrage.body)) });
  });

  app.post('/api/gruss/neuer-link', zugang.requireKey, async (anfrage, antwort) => {
    antwort.json({
      ok: true,
      gastgeberLink: await gastgeberLink(genannteFeier(anfrage.body), true),
    });
  });

  /** Whoever sits elsewhere learns whose box it was, unless their party runs. */
  function fuerWen(): string {
    const { fuer } = settings.gruss;
    return fuer === fotos.feierJetzt() ? '' : ` für „${fotos.feierName(fuer)}“`;
  }

  fernauftraege.anmelden(
    'gruss',
    alsSatz,
    nachWas(
      {
        stand(werte) {
          const feier = genannteFeier(werte) ?? gruGemeinte();
          return { ...gruStand(feier), feier, name: fotos.feierName(feier) };
        },
        einstellen(werte) {
          setzen(werte);
          return `Gruß-Kiste eingestellt${fuerWen()}`;
        },
        oeffnen(werte) {
          oeffnen(genannteFeier(werte));
          return `Gruß-Kiste geöffnet${fuerWen()}`;
        },
      },
      'Unbekannte Aktion für die Gruß-Kiste',
    ),
  );

  return {
    gruFuer,
    gruEinst,
    gruOffen,
    gruStand,
    gruListe: gruesse.alle,
    gruDerFeier,
    gruFeiern,
    gruAufnehmen: gruesse.aufnehmen,
    gruEntfernen: (weg) => gruesse.setzen(gruesse.alle().filter((einer) => einer !== weg)),
    gruFeier,
    titelFuerAlle,
    gastgeberLink: (feier) => gastgeberLink(feier),
    GRU_ORDNER: daten.pfad('gruesse'),
  };
}
