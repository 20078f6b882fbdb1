/**
 * Keeps what is being written as a draft, and the windows of one operator on the same state. All
 * states here are texts, as `standVon` writes them.
 */
import { inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Entwurfsantwort, Entwurfsspeicherung } from '../../gemeinsam/buendel.ts';
import { vollstaendig } from '../../gemeinsam/vorgabe.ts';
import { zusammenfuehren } from '../../gemeinsam/zusammenfuehren.ts';
import { imKonto } from '../konto.ts';
import { anfragen } from './dienst.ts';
import type { Lage } from './editor.ts';
import { type Geladen, laden } from './laden.ts';

const WEG = '/api/webseite/entwurf';
const WARTEN_MS = 1200;
/** More than that does not leave a page that closes. */
const BLEIBT_BYTES = 60_000;

export const standVon = ({ webseite, betrieb }: { webseite?: unknown; betrieb?: unknown }) =>
  JSON.stringify([webseite, betrieb]);

const verbinden = (...staende: [basis: string, meins: string, ihres: string]) => {
  const [basis, meins, ihres] = staende.map((stand) => JSON.parse(stand));
  return JSON.stringify(zusammenfuehren(basis, meins, ihres));
};

interface Eile {
  /** Arrives even if the page is gone by then. */
  bleibt?: boolean;
  letztes?: boolean;
}

export interface Umfeld {
  lage: Lage;
  /** Another window has gone on writing; here is what both made of it. */
  uebernehmen(stand: string): void;
  /** Packages or free days have changed meanwhile. */
  aufgefrischt(): void;
  /** The draft is stored now, or could not be. */
  bescheid(gesichert: boolean): void;
}

/** The state that the draft stands for, else the published one. */
const standAus = ({ entwurf, lage }: Geladen): string =>
  standVon(
    entwurf
      ? { webseite: vollstaendig(entwurf.webseite), betrieb: entwurf.betrieb ?? lage.betrieb }
      : lage,
  );

export function ablage({ aufgefrischt, bescheid, lage, uebernehmen }: Umfeld) {
  /** What visitors see; empty before the first publishing. */
  let live = '';
  /** What they may still see while the box has not taken over what the account sent it. */
  let davor: string[] = [];
  /** What the server has, and when its draft was stored. */
  let basis = '';
  let zeit = '';
  let geht = false;
  let misslungen = false;
  let schreibungen = 0;
  /** Writings under way: until they are answered, nobody knows what the server has. */
  let laufende = 0;
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let reihe: Promise<void> = Promise.resolve();

  const jetzt = () => standVon(lage);
  const koerper = () => {
    const { betrieb, bildAdressen, webseite } = lage;
    return { webseite, betrieb, ...(bildAdressen && { bildAdressen }) };
  };
  const zuGross = () => new Blob([JSON.stringify(koerper())]).size > BLEIBT_BYTES;

  /** One request follows the other; only a page that closes does not wait. */
  function danach(tun: () => Promise<void>): Promise<void> {
    reihe = reihe.then(tun).catch(() => {});
    return reihe;
  }
  function planen(): void {
    clearTimeout(uhr);
    if (geht) uhr = setTimeout(() => danach(() => sichern()), WARTEN_MS);
  }

  /** Stores the draft; one that is as live as the website is dropped instead. */
  async function uebergeben(istLive: boolean, { bleibt = false, letztes = false }: Eile) {
    // Nobody writes over what he has not seen; only a window that closes has the last word.
    const von = !letztes && !imKonto ? { von: zeit } : {};
    const umstaende = { bleibt: bleibt && !zuGross() };
    if (istLive) {
      await anfragen(WEG, 'DELETE', von, umstaende);
      zeit = '';
      return;
    }
    const antwort = await anfragen<Partial<Entwurfsspeicherung & Entwurfsantwort>>(
      WEG,
      'PUT',
      { ...koerper(), ...von },
      umstaende,
    );
    zeit = antwort.zeit ?? antwort.entwurf?.zeit ?? '';
  }

  async function schreiben(eile: Eile): Promise<void> {
    const stand = jetzt();
    // Until then the draft is the only copy that the account shows.
    const istLive = stand === live && davor.length === 0;
    if (istLive && !zeit) basis = stand;
    const istDa = istLive ? !zeit : stand === basis;
    if (!geht || (istDa && laufende === 0)) return;
    schreibungen++;
    laufende++;
    try {
      await uebergeben(istLive, eile);
    } finally {
      laufende--;
    }
    basis = stand;
  }

  async function sichern(eile: Eile = {}): Promise<void> {
    clearTimeout(uhr);
    try {
      await schreiben(eile);
      misslungen = false;
    } catch (fehler) {
      const status = fehler instanceof Abgelehnt ? fehler.status : 0;
      if (status === 409) {
        // It may itself be waited for, so it cannot wait for what comes after it.
        danach(abgleichen);
        return;
      }
      if (status === 404) geht = false;
      misslungen = true;
    }
    bescheid(!misslungen);
  }

  /** Takes in what other windows and devices have written since. */
  async function abgleichen(): Promise<void> {
    const vorher = schreibungen;
    const neu = await laden({ nochmal: true });
    // Read before the last writing, it would undo that.
    if (vorher !== schreibungen) return;
    const { pakete, verfuegbar } = neu.lage;
    if (!inhaltGleich([lage.pakete, lage.verfuegbar], [pakete, verfuegbar])) {
      Object.assign(lage, { pakete, verfuegbar });
      aufgefrischt();
    }
    // The box answers, so what it could not store before may work now.
    if (jetzt() !== basis) planen();
    const neueZeit = neu.entwurf?.zeit ?? '';
    const gezeigt = neu.gibtLive ? standVon(neu.lage) : '';
    const wartet = davor.includes(gezeigt) && gezeigt !== live;
    const neuLive = wartet ? live : gezeigt;
    let ihres = neu.entwurf ? standAus(neu) : neuLive;
    if (davor.length > 0 && !wartet) {
      davor = [];
      // The draft was kept only until now, and the box may have cleaned what it took over.
      if (ihres === live) ihres = neuLive;
      planen();
    }
    if (neueZeit === zeit && neuLive === live) return;
    const alt = live;
    live = neuLive;
    zeit = neueZeit;
    if (!live && !zeit) {
      // The box has lost it: what stands here is the only copy.
      basis = 'null';
      planen();
      return;
    }
    const meins = jetzt();
    const mitEntwurf = verbinden(basis, meins, ihres);
    // A draft that was stored meanwhile knows nothing of what another window has published.
    const zusammen = alt && live ? verbinden(alt, mitEntwurf, live) : mitEntwurf;
    basis = ihres;
    if (zusammen !== meins) uebernehmen(zusammen);
    if (zusammen !== basis) planen();
  }

  addEventListener('pagehide', () => void sichern({ bleibt: true, letztes: true }));
  // A phone may end the page without another word.
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) sichern({ bleibt: true });
  });
  addEventListener('beforeunload', (e) => {
    const stand = jetzt();
    const verloren = geht
      ? stand !== basis && (misslungen || zuGross())
      : live !== '' && stand !== live;
    if (!verloren) return;
    sichern();
    e.preventDefault();
    e.returnValue = true; // what older browsers go by
  });

  return {
    /** Begins with what was read, and answers the state to go on with. */
    beginnen(neu: Geladen): string {
      live = neu.gibtLive ? standVon(neu.lage) : '';
      basis = standAus(neu);
      zeit = neu.entwurf?.zeit ?? '';
      geht = neu.entwurfDa;
      return basis;
    },
    /** Stores the draft a moment after the last change. */
    planen,
    anhalten: () => clearTimeout(uhr),
    jetzt: () => danach(() => sichern()),
    abgleichen: () => danach(abgleichen),
    /** Visitors see this state from now on; in the account, once the box has it. */
    veroeffentlicht(stand: string): void {
      if (imKonto && stand !== live) davor.push(live);
      live = stand;
      // What is being read just now may be older.
      schreibungen++;
    },
    get stand() {
      const gesichert = jetzt() === basis && laufende === 0;
      return { live, gesichert, geht, zeit, wartet: davor.length > 0 };
    },
  };
}
