import type { Response } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, type Satz, type Umstaende } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import { gewuenschteStufe, type MarkeBlock } from '../marke/gemeinsam/regeln.ts';
import { schreiben, vergessen } from './bruecke.ts';
import type { Speicherantwort } from './gemeinsam/antworten.ts';
import { lesen, ruht, siehtAn } from './gemeinsam/felder.ts';
import { BEIM_SETZEN, geordnet } from './gemeinsam/reihenfolge.ts';
import {
  EINSTELLUNGEN,
  type Regeln,
  type Schluessel,
  type Settings,
} from './gemeinsam/vorgaben.ts';
import { regelnMit } from './regeln.ts';

type Folge<K extends Schluessel> = (neu: Settings[K], alt: Settings[K], koerper: Satz) => void;

/** Every change of the settings from outside passes here, whichever way it comes. */
export interface Regelwerk {
  /** Adds the rules of blocks that belong to a later feature. */
  ergaenzen(regeln: Regeln): void;
  /**
   * Called when a request has set a key, also to the value that it had. Nothing is saved yet: what
   * else has to change with it changes here.
   */
  folge<K extends Schluessel>(schluessel: K, aufgabe: Folge<K>): void;
  /** Takes a partial settings object: the whole of it, or nothing and a refusal. */
  setzen(koerper: unknown, um: Umstaende): void;
  /** What a partial settings object makes of other settings than the device's, such as a party's. */
  beurteilen(koerper: unknown, bisher: Settings, um: Umstaende): Partial<Settings>;
  /**
   * Puts one value at a dotted path, judged like any other, or by the rule for the settings screen.
   * Places that no rule names are obeyed by nothing and only kept. Answers whether something was taken.
   */
  stelleSetzen(pfad: string, wert: unknown, um: Umstaende): boolean;
  /** Whether a value at this dotted path would be looked at. */
  nimmt(pfad: string): boolean;
}

const SCHLUESSEL = Object.keys(EINSTELLUNGEN) as Schluessel[];

/** Stands where a sender without UTF-8 destroyed a letter. */
const ZERSTOERT = '\uFFFD';

/** The brand level follows the older switch for full white label. */
function stufeNachziehen(settings: Settings): void {
  const stufe = settings.whitelabel ? 3 : Math.min(2, gewuenschteStufe(settings));
  settings.marke = { ...settings.marke, stufe } as MarkeBlock;
}

export function regelwerk({
  app,
  einstellungen,
  settings,
  takt,
  zugang,
}: Pick<Box, 'app' | 'einstellungen' | 'settings' | 'takt' | 'zugang'>): Regelwerk {
  const regeln = regelnMit(takt.pulsUntergrenzeS);
  const folgen = new Map<Schluessel, Folge<Schluessel>[]>();

  function folge<K extends Schluessel>(schluessel: K, aufgabe: Folge<K>) {
    folgen.set(schluessel, [...(folgen.get(schluessel) ?? []), aufgabe as Folge<Schluessel>]);
  }

  function uebernehmen<K extends Schluessel>(schluessel: K, koerper: Satz, um: Umstaende) {
    const alt = settings[schluessel];
    const neu = regeln[schluessel]?.(koerper[schluessel], alt as never, um, settings) as typeof alt;
    if (neu === undefined) return;
    if (schluessel === 'eventName') einstellungen.nameWechselt(String(neu));
    settings[schluessel] = neu;
    if (settings.spec) settings.spec = vergessen(settings.spec, schluessel);
    for (const aufgabe of folgen.get(schluessel) ?? []) aufgabe(neu as never, alt, koerper);
  }

  /** The keys of a request that a rule looks at, in the order in which they are judged. */
  function gesendete(koerper: unknown, namen = Object.keys(regeln) as Schluessel[]): Schluessel[] {
    if (JSON.stringify(koerper ?? null).includes(ZERSTOERT)) {
      throw new Ablehnung(400, 'Text enthält zerstörte Zeichen. Bitte als UTF-8 senden.');
    }
    return geordnet(
      namen.filter((name) => Object.hasOwn(alsSatz(koerper), name)),
      BEIM_SETZEN,
    );
  }

  function setzen(koerper: unknown, um: Umstaende) {
    const namen = gesendete(koerper);
    einstellungen.aendern(() => {
      for (const name of namen) uebernehmen(name, alsSatz(koerper), um);
    });
  }

  function beurteilen(koerper: unknown, bisher: Settings, um: Umstaende): Partial<Settings> {
    const stand: Satz = { ...bisher };
    const genommen = gesendete(koerper, SCHLUESSEL).filter((name) => {
      const urteile = [regeln[name], EINSTELLUNGEN[name].schirm].map((regel) => {
        const neu = regel?.(alsSatz(koerper)[name] as never, stand[name] as never, um, stand);
        if (neu !== undefined) stand[name] = neu;
        return neu;
      });
      return urteile.some((neu) => neu !== undefined);
    });
    return Object.fromEntries(genommen.map((name) => [name, stand[name]]));
  }

  function nimmt(pfad: string): boolean {
    const [block = '', feld] = pfad.split('.');
    return Object.hasOwn(regeln, block) && siehtAn(regeln[block as Schluessel], feld);
  }

  function stelleSetzen(pfad: string, wert: unknown, um: Umstaende): boolean {
    const [block = '', feld] = pfad.split('.');
    const wunsch = { ...settings } as Satz;
    schreiben(wunsch, pfad, wert);
    const vorher = lesen(settings, pfad);
    const inhalt =
      feld === undefined ? wunsch[block] : { [feld]: lesen(wunsch, `${block}.${feld}`) };
    const einzeln = { ...um, fern: true };
    const schirm = eintrag(EINSTELLUNGEN, block)?.schirm;
    if (nimmt(pfad)) uebernehmen(block as Schluessel, { [block]: inhalt }, einzeln);
    else if (siehtAn(schirm, feld)) {
      const neu = schirm?.(inhalt, lesen(settings, block), einzeln, settings);
      if (neu !== undefined) Object.assign(settings, { [block]: neu });
    } else if (ruht(block, feld)) {
      Object.assign(settings, { [block]: wunsch[block] });
      return true;
    }
    const nachher = lesen(settings, pfad);
    return nachher === wert || nachher !== vorher;
  }

  folge('whitelabel', (neu, alt, { marke }) => {
    // Written back as it was, it is no choice: a logo may still raise the level later.
    const ungewaehlt = neu === alt && !settings.marke?.stufe;
    if (!ungewaehlt && !alsSatz(marke).stufe) stufeNachziehen(settings);
  });
  folge('marke', (marke) => {
    settings.whitelabel = marke?.stufe === 3;
  });
  folge('webseite', (webseite) => {
    if (webseite === null) delete settings.webseite;
  });

  app.put(
    '/api/settings',
    zugang.requireKey,
    grossesJson,
    (anfrage, antwort: Response<Speicherantwort>) => {
      setzen(anfrage.body, { lokal: zugang.isLocal(anfrage) });
      antwort.json({ ok: true, settings: einstellungen.fuerAnfrage(anfrage, true) });
    },
  );

  return {
    ergaenzen: (weitere) => void Object.assign(regeln, weitere),
    folge,
    setzen,
    beurteilen,
    stelleSetzen,
    nimmt,
  };
}
