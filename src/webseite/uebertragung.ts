import { setImmediate as atmen } from 'node:timers/promises';
import type { Box } from '../box.ts';
import { alsSatz, alsText, istSatz, rClean, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { Absage } from '../zentrale/leitung.ts';
import { type Anfragemeldung, fingerabdruck, webseiteStati } from './buchungsstaende.ts';
import { istSeitenname } from './gemeinsam/online.ts';
import { onlineseite } from './onlineseite.ts';
import type { Onlineablage, Onlinestand } from './onlinestand.ts';
import type { Plattform } from './plattform.ts';

/** The platform may have taken what it got: only its answer never came. */
export class Unbeantwortet extends Error {}

export const VERGEBEN = 'Diese Adresse ist schon vergeben.';
const NICHT_GESPEICHERT =
  'Eine Anfrage von der Webseite ließ sich nicht speichern. Die Box versucht es weiter.';
const QUITTUNGEN_HOECHSTENS = 200;
const ERLEDIGT_HOECHSTENS = 500;

const liste = (wert: unknown): unknown[] => (Array.isArray(wert) ? wert : []);

/** Gives the website another name, or takes it off the web or back; the next sync tells the platform. */
export function umstellen(stand: Onlinestand, name: string, an: boolean): void {
  if (stand.name && stand.name !== name) stand.alterName = stand.name;
  Object.assign(stand, { name, an });
}

/** One exchange with the web platform, in both directions. Answers whether the account has wished for more. */
export function uebertragung(
  box: Pick<Box, 'links' | 'settings' | 'vermietbestand' | 'webanfragen' | 'webseitendaten'>,
  ablage: Onlineablage,
  dort: Plattform,
) {
  const { stand } = ablage;
  const { buchungen } = box.vermietbestand;
  const webseiteStand = onlineseite(box, ablage, dort);

  async function nameSichern() {
    if (stand.gesendet.startsWith(`${stand.name}:`)) return;
    const { frei, grund } = await dort.pruefen(stand.name);
    if (!frei) throw new Ablehnung(409, grund || VERGEBEN);
  }

  function statiMerken(gesendet: readonly Anfragemeldung[], quittiert: readonly unknown[]) {
    const hier = new Set(buchungen.lesen().map(({ anfrageId }) => anfrageId));
    const jetzt = new Map(gesendet.map((meldung) => [meldung.id, fingerabdruck(meldung)]));
    const vorher = Object.entries(stand.stati).filter(
      ([id, abdruck]) => abdruck !== 'weg' || jetzt.has(id) || hier.has(id),
    );
    const neue = [...jetzt].filter(([id]) => quittiert.includes(id));
    stand.stati = Object.fromEntries([...vorher, ...neue]);
  }

  /** The platform sends each request until it knows that it is here; the customer books once. */
  function anfrageAnnehmen(anfrage: Satz, id: string) {
    // After a crash, the booking may be all that is left of the first time.
    const gebucht = buchungen.lesen().some(({ anfrageId }) => anfrageId === id);
    if (!gebucht && !stand.erledigt.includes(id)) {
      box.webanfragen({ ...anfrage, id });
      stand.angenommen++;
    }
    if (!stand.erledigt.includes(id)) stand.erledigt.push(id);
    if (!stand.abgeholt.includes(id)) stand.abgeholt.push(id);
  }

  /** Answers what the operator has to know of requests that could not be kept. */
  async function anfragenHolen(anfragen: unknown): Promise<string> {
    let hindernis = '';
    for (const anfrage of liste(anfragen).filter(istSatz)) {
      const id = rClean(anfrage.id, 40);
      if (!id) continue;
      try {
        anfrageAnnehmen(anfrage, id);
      } catch (grund) {
        console.error('Anfrage von der Webseite:', (grund as Error).message);
        hindernis = NICHT_GESPEICHERT;
      }
      // Guests at the booth don't wait for a night's worth of requests.
      await atmen();
    }
    stand.erledigt = stand.erledigt.slice(-ERLEDIGT_HOECHSTENS);
    return hindernis;
  }

  function wunschErfuellen(wunsch: unknown): boolean {
    const { an, name, um } = alsSatz(wunsch);
    const wann = alsText(um).slice(0, 64);
    if (!wann || typeof an !== 'boolean' || wann === stand.cockpitUm) return false;
    const gewuenscht = alsText(name).toLowerCase();
    umstellen(stand, istSeitenname(gewuenscht) ? gewuenscht : stand.name, an);
    stand.cockpitUm = wann;
    return true;
  }

  return async (vomSchalter: boolean): Promise<boolean> => {
    const stati = webseiteStati(buchungen.lesen(), stand.stati);
    const abgeholt = stand.abgeholt.slice(0, QUITTUNGEN_HOECHSTENS);
    const { alterName, an, cockpitUm, name } = stand;
    if (an && vomSchalter) await nameSichern();
    let hindernis: unknown;
    const seite = an
      ? await webseiteStand().catch((grund) => {
          if (vomSchalter || !stand.gesendet.startsWith(`${name}:`)) throw grund;
          // The page there stays as it is for now, but customers' requests still come home.
          hindernis = grund;
        })
      : undefined;
    const neue = seite && (vomSchalter || seite.abdruck !== stand.gesendet) ? seite : undefined;

    const antwort = await dort
      .fragen({
        name,
        an,
        abgeholt,
        stati,
        ...(alterName && alterName !== name && { alterName }),
        ...(cockpitUm && { cockpitOnlineUebernommen: cockpitUm }),
        ...(neue && { stand: neue.inhalt }),
      })
      .catch((grund) => {
        throw grund instanceof Absage ? grund : new Unbeantwortet(grund.message);
      });

    stand.abgeholt = stand.abgeholt.filter((id) => !abgeholt.includes(id));
    statiMerken(stati, liste(antwort.stati));
    if (neue) stand.gesendet = neue.abdruck;
    stand.alterName = '';
    const adresse = alsText(antwort.adresse);
    if (/^https?:\/\//i.test(adresse)) stand.adresse = adresse;
    box.links.linkAufrufeUebernehmen(antwort.aufrufe);
    stand.fehler = await anfragenHolen(antwort.anfragen);
    const gewuenscht = wunschErfuellen(antwort.cockpitOnline);
    if (hindernis) throw hindernis;
    stand.zuletzt = new Date().toISOString();
    return gewuenscht;
  };
}
