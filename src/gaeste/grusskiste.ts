import { randomBytes } from 'node:crypto';
import type { Request } from 'express';
import type { Box } from '../box.ts';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { genannte } from '../feiern/kopie.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, type Satz, zahl } from '../gemeinsam/pruefen.ts';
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
 * The greetings box: sealed for everybody until the hour that the hosts have chosen. It is that of the
 * last party until another one begins: most hosts read on the day after, when none runs.
 */
export interface Grusskiste {
  /** Its settings for this party; the hour of another one does not count. */
  gruEinst(): Einstellung;
  /** Whether the hour of a party has come; of the last one, if not said. */
  gruOffen(feier?: string): boolean;
  /** Counts alone, never contents. */
  gruStand(): Grusszahlen;
  gruListe(): readonly Gruss[];
  gruDieseFeier(): readonly Gruss[];
  gruAufnehmen(neu: Gruss): Promise<void>;
  gruEntfernen(weg: Gruss): Promise<void>;
  /** Whether the caller may read: the box itself, the hosts with their link, the operator. */
  gruDarf(anfrage: Request): boolean;
  /** The hosts' page with their key, which is made when the party has none yet. */
  gastgeberLink(): Promise<string>;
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

  function gruEinst(): Einstellung {
    const einst = { ...gruss.vorgabe, ...settings.gruss };
    return einst.fuer === fotos.letzteFeier() ? einst : { ...einst, enthuellung: 0 };
  }

  function gruEinstellen(wert: unknown): Einstellung | undefined {
    const neu = gruss.regel?.(wert, gruEinst(), { lokal: false }, undefined);
    if (!neu) return undefined;
    const { enthuellung, fuer } = wert as { [K in keyof Einstellung]?: unknown };
    // Written back as it was read, an hour stays with the party that it was chosen for.
    if (enthuellung === settings.gruss.enthuellung && fuer === settings.gruss.fuer) return neu;
    if (enthuellung === null || enthuellung === 0) return { ...neu, enthuellung: 0 };
    const stunde = zahl(0, Number.POSITIVE_INFINITY, 1)(enthuellung);
    return stunde ? { ...neu, enthuellung: stunde, fuer: fotos.letzteFeier() } : neu;
  }
  regelwerk.ergaenzen({ gruss: gruEinstellen });

  // A heading that names the hosts of the last party greets nobody else's guests.
  einstellungen.vorFeierwechsel(() => {
    const vorige = fotos.letzteFeier();
    const gastgeber = genannte(fotos.feierName(vorige));
    plan.nach(0, () => {
      const jetzige = fotos.letzteFeier();
      const neue = genannte(fotos.feierName(jetzige));
      const fremd = (wort: string) => gastgeber.includes(wort) && !neue.includes(wort);
      if (jetzige !== vorige && genannte(gruEinst().titel).some(fremd)) setzen({ titel: '' });
    });
  });

  function gruOffen(feier = fotos.letzteFeier()) {
    const { enthuellung, fuer } = settings.gruss;
    if (fuer === feier && enthuellung > 0) return enthuellung <= Date.now();
    // The next one has begun: whoever has not chosen an hour until then waits for none.
    return feier !== fotos.letzteFeier();
  }

  function gruDieseFeier() {
    if (!fotos.ablageJeFeierAn()) return gruesse.alle();
    const jetzt = fotos.letzteFeier();
    return gruesse.alle().filter(({ feier = '' }) => feier === jetzt);
  }

  function gruStand(): Grusszahlen {
    const { an, enthuellung, titel } = gruEinst();
    const da = gruDieseFeier();
    const zahlVon = (gesucht: Grussart) => da.filter(({ art }) => art === gesucht).length;
    return {
      an,
      titel,
      enthuellung,
      offen: gruOffen(),
      anzahl: da.length,
      fotos: zahlVon('foto'),
      stimmen: zahlVon('stimme'),
      texte: zahlVon('text'),
    };
  }

  const jeFeier = wertablage(
    { daten, plan },
    {
      datei: GRU_SCHLUESSEL,
      lesen: () => alsSatz(alsSatz(daten.loadJson<unknown>(GRU_SCHLUESSEL, {})).je),
      alsInhalt: (je) => ({ je }),
    },
  );

  function schluesselJetzt(): string {
    const schluessel = alsText(eintrag(jeFeier.jetzt(), fotos.letzteFeier()));
    return schluessel.length >= SCHLUESSEL_LAENGE ? schluessel : '';
  }

  /** A new one makes the hosts' old link useless. */
  async function gruSchluessel(neu = false): Promise<string> {
    if (neu || !schluesselJetzt()) {
      const schluessel = randomBytes(SCHLUESSEL_BYTES).toString('base64url');
      await jeFeier.setzen({ ...jeFeier.jetzt(), [fotos.letzteFeier()]: schluessel });
    }
    return schluesselJetzt();
  }

  async function gastgeberLink(neu = false) {
    const schluessel = encodeURIComponent(await gruSchluessel(neu));
    return `${adressen.baseUrl()}/gruesse.html?k=${schluessel}`;
  }

  function gruDarf(anfrage: Request) {
    const gezeigt = alsText(anfrage.query.k || anfrage.headers['x-gruss-schluessel']);
    const schluessel = schluesselJetzt();
    return (schluessel !== '' && gleich(gezeigt, schluessel)) || zugang.istBetreiber(anfrage);
  }

  function setzen(werte: Satz) {
    einstellungen.aendern(
      () => regelwerk.setzen({ gruss: werte }, { lokal: false }),
      einstellungen.wirksam,
    );
  }

  function oeffnen() {
    setzen({ enthuellung: Date.now() });
    hub.broadcast({ type: 'gruss', offen: true, anzahl: gruDieseFeier().length });
  }

  app.get('/api/gruss', (_, antwort) => {
    const { an, anzahl, enthuellung, offen, titel } = gruStand();
    antwort.json({ an, titel, enthuellung, offen, anzahl });
  });

  app.post('/api/gruss/oeffnen', zugang.requireKey, (_, antwort) => {
    oeffnen();
    antwort.json({ ok: true, ...gruStand() });
  });

  app.post('/api/gruss/neuer-link', zugang.requireKey, async (_, antwort) => {
    antwort.json({ ok: true, gastgeberLink: await gastgeberLink(true) });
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
    gruDieseFeier,
    gruAufnehmen: gruesse.aufnehmen,
    gruEntfernen: (weg) => gruesse.setzen(gruesse.alle().filter((einer) => einer !== weg)),
    gruDarf,
    gastgeberLink: () => gastgeberLink(),
    GRU_ORDNER: daten.pfad('gruesse'),
  };
}
