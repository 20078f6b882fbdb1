import { randomBytes } from 'node:crypto';
import type { Request } from 'express';
import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { genannte } from '../feiern/kopie.ts';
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
  gruEinst(feier?: string): Einstellung;
  /** Whether the hour of a party has come. */
  gruOffen(feier?: string): boolean;
  /** Counts alone, never contents. */
  gruStand(feier?: string): Grusszahlen;
  gruListe(): readonly Gruss[];
  gruDerFeier(feier: string): readonly Gruss[];
  gruAufnehmen(neu: Gruss): Promise<void>;
  gruEntfernen(weg: Gruss): Promise<void>;
  /**
   * The party whose box a caller may read: the hosts with their link until another party begins, the box
   * itself and the operator any that they name. Empty also stands for a party.
   */
  gruFeier(anfrage: Request): string | undefined;
  /** The hosts' page with their key, which is made when the party has none yet. */
  gastgeberLink(feier?: string): Promise<string>;
  /** Where their photos and voices lie. */
  readonly GRU_ORDNER: string;
}

const HOECHSTENS = 20_000;
const SCHLUESSEL_BYTES = 12;
const SCHLUESSEL_LAENGE = 16;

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
    { daten, fotos, plan },
    { datei: GRU_LISTE, hoechstens: HOECHSTENS, neuestes: 'hinten' },
  );

  /** By party: the hosts' keys, and what was set for other parties than the one in the settings. */
  const jeFeier = wertablage(
    { daten, plan },
    {
      datei: GRU_SCHLUESSEL,
      lesen() {
        const { je, einst } = alsSatz(daten.loadJson<unknown>(GRU_SCHLUESSEL, {}));
        return { je: alsSatz(je), einst: alsSatz(einst) as Record<string, Einstellung> };
      },
    },
  );

  /** A heading that names the hosts of one party, or was written ahead for it, greets nobody else's guests. */
  function geerbterTitel(feier: string, { fuer = '', titel = '' } = settings.gruss ?? {}): string {
    if (fotos.kommtNoch(fuer)) return '';
    const [gastgeber, neue] = [fuer, feier].map((eine) => genannte(fotos.feierName(eine)));
    const fremd = (wort: string) => gastgeber?.includes(wort) && !neue?.includes(wort);
    return genannte(titel).some(fremd) ? '' : titel;
  }

  const gesetztFuer = (feier: string): Partial<Einstellung> =>
    settings.gruss?.fuer === feier ? settings.gruss : (eintrag(jeFeier.jetzt().einst, feier) ?? {});

  function gruEinst(feier = fotos.letzteFeier()): Einstellung {
    const { an } = { ...gruss.vorgabe, ...settings.gruss };
    const { enthuellung = 0, titel = geerbterTitel(feier) } = gesetztFuer(feier);
    return { an, titel, enthuellung, fuer: feier };
  }

  /** The party whose box the operator sets up: the one that runs, else the next. */
  function gruNaechste(): string {
    const letzte = fotos.letzteFeier();
    return fotos.istEvent(fotos.feierJetzt()) ? letzte : (fotos.kommendeFeiern()[0]?.id ?? letzte);
  }

  function gruEinstellen(wert: unknown): Einstellung | undefined {
    const { enthuellung, fuer } = alsSatz(wert);
    const bisher = gruEinst(alsText(fuer) || gruNaechste());
    const neu = gruss.regel?.(wert, bisher, { lokal: false }, undefined);
    const stunde = enthuellung === null ? 0 : zahl(0, Number.POSITIVE_INFINITY, 1)(enthuellung);
    if (!neu) return undefined;
    const ganz = { ...neu, enthuellung: stunde ?? neu.enthuellung };
    // Guests may write, or may not, at every party alike.
    const { an } = ganz;
    return inhaltGleich(ganz, { ...bisher, an }) ? { ...settings.gruss, an } : ganz;
  }
  regelwerk.ergaenzen({ gruss: gruEinstellen });
  regelwerk.folge('gruss', ({ fuer }, bisher) => {
    if (fuer === bisher.fuer) return;
    const { einst, je } = jeFeier.jetzt();
    // What is set for the next party changes nothing for the guests of this one.
    const letzte = fotos.letzteFeier();
    const titel = geerbterTitel(letzte, bisher);
    const jetzige = letzte !== fuer && { [letzte]: { ...bisher, titel, enthuellung: 0 } };
    jeFeier.setzen({ je, einst: { ...jetzige, ...einst, [bisher.fuer]: bisher } }).catch(() => {});
  });

  /** Whether somebody tries out a party before its day. */
  const wirdProbiert = () => (fotos.feierVon(fotos.feierJetzt()).datum ?? '') > partytag();

  // They have opened its box, too.
  einstellungen.vorFeierwechsel(() => {
    const feier = fotos.feierJetzt();
    if (wirdProbiert() && gruOffen(feier)) setzen({ enthuellung: 0, fuer: feier });
  });

  function gruOffen(feier = fotos.letzteFeier()) {
    if (fotos.kommtNoch(feier)) return false;
    const { enthuellung = 0 } = gesetztFuer(feier);
    // Whoever has not chosen an hour until nobody means the party any more waits for none.
    const vergangen = feier !== fotos.letzteFeier() && !wirdProbiert();
    return enthuellung > 0 ? enthuellung <= Date.now() : vergangen;
  }

  const gruDerFeier = (gesucht: string) =>
    fotos.ablageJeFeierAn()
      ? gruesse.alle().filter(({ feier = '' }) => feier === gesucht)
      : gruesse.alle();

  function gruStand(feier = fotos.letzteFeier()): Grusszahlen {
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

  /** Whose box the operator sees first: that of the last guests, until somebody opens it. */
  function gruZuerst(): string {
    const letzte = fotos.letzteFeier();
    return gruOffen(letzte) || gruDerFeier(letzte).length === 0 ? gruNaechste() : letzte;
  }

  function schluesselVon(feier: string): string {
    const schluessel = alsText(eintrag(jeFeier.jetzt().je, feier));
    return schluessel.length >= SCHLUESSEL_LAENGE ? schluessel : '';
  }

  /** A new one makes the hosts' old link useless. */
  async function gastgeberLink(feier = gruNaechste(), neu = false) {
    if (neu || !schluesselVon(feier)) {
      const schluessel = randomBytes(SCHLUESSEL_BYTES).toString('base64url');
      const { einst, je } = jeFeier.jetzt();
      await jeFeier.setzen({ einst, je: { ...je, [feier]: schluessel } });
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
    return betreiber ? gruZuerst() : undefined;
  }

  function setzen(werte: Satz) {
    einstellungen.aendern(
      () => regelwerk.setzen({ gruss: werte }, { lokal: false }),
      einstellungen.wirksam,
    );
  }

  function oeffnen(feier = fotos.letzteFeier()) {
    setzen({ enthuellung: Date.now(), fuer: feier });
    hub.broadcast({ type: 'gruss', offen: true, anzahl: gruDerFeier(feier).length });
    return gruStand(feier);
  }

  app.get('/api/gruss', (_, antwort) => {
    const { an, anzahl, enthuellung, offen, titel } = gruStand();
    antwort.json({ an, titel, enthuellung, offen, anzahl });
  });

  const genannteFeier = ({ body }: Request) => alsText(alsSatz(body).feier) || undefined;
  app.post('/api/gruss/oeffnen', zugang.requireKey, (anfrage, antwort) => {
    antwort.json({ ok: true, ...oeffnen(genannteFeier(anfrage)) });
  });

  app.post('/api/gruss/neuer-link', zugang.requireKey, async (anfrage, antwort) => {
    antwort.json({ ok: true, gastgeberLink: await gastgeberLink(genannteFeier(anfrage), true) });
  });

  fernauftraege.anmelden(
    'gruss',
    alsSatz,
    nachWas(
      {
        stand: () => ({ ...gruStand() }),
        einstellen(werte) {
          setzen(werte);
          return 'Gruß-Kiste eingestellt';
        },
        oeffnen() {
          oeffnen();
          return 'Gruß-Kiste geöffnet';
        },
      },
      'Unbekannte Aktion für die Gruß-Kiste',
    ),
  );

  return {
    gruEinst,
    gruOffen,
    gruStand,
    gruListe: gruesse.alle,
    gruDerFeier,
    gruAufnehmen: gruesse.aufnehmen,
    gruEntfernen: (weg) => gruesse.setzen(gruesse.alle().filter((einer) => einer !== weg)),
    gruFeier,
    gastgeberLink: (feier) => gastgeberLink(feier),
    GRU_ORDNER: daten.pfad('gruesse'),
  };
}
