import { setTimeout as warten } from 'node:timers/promises';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { Absage } from '../zentrale/leitung.ts';
import {
  istSeitenname,
  type Namensauskunft,
  type OnlineAntwort,
  seitennameAus,
} from './gemeinsam/online.ts';
import { onlinestand } from './onlinestand.ts';
import { plattform } from './plattform.ts';
import { Unbeantwortet, uebertragung, umstellen, VERGEBEN } from './uebertragung.ts';

/** Keeps the website's copy on the web platform as it is here, and brings its requests home. */
export interface Webseitenabgleich {
  /** Does nothing while another one runs. Rejects when the platform does not take it. */
  webseiteAbgleichen(): Promise<void>;
}

const ERSTER_MS = 30_000;
const TAKT_MS = 2 * 60_000;
const WUNSCH_MS = 3000;
/** Without a network, the operator gets his link all the same. */
const LINK_MS = 4000;
const UNGUELTIG =
  'Die Adresse braucht 3 bis 40 Zeichen: Kleinbuchstaben, Ziffern und Bindestriche.';

const WEITER = 'Die Box versucht es weiter.';

export function webseitenabgleich(
  box: Pick<
    Box,
    | 'app'
    | 'daten'
    | 'leitung'
    | 'links'
    | 'plan'
    | 'settings'
    | 'sobaldOffen'
    | 'vermietbestand'
    | 'webanfragen'
    | 'webseitendaten'
    | 'zentralstand'
    | 'zugang'
  >,
): Webseitenabgleich {
  const { app, leitung, links, plan, settings, sobaldOffen, zugang } = box;
  const ablage = onlinestand(box);
  const { stand } = ablage;
  const sichern = () => void ablage.sichern().catch(() => {});
  const dort = plattform(box);
  const uebertragen = uebertragung(box, ablage, dort);

  const onlineAntwort = (): OnlineAntwort => ({
    an: stand.an,
    name: stand.name,
    adresse: stand.adresse,
    vorschlag: stand.name ? '' : seitennameAus(settings.vermietung?.name ?? ''),
    verbunden: leitung.schluessel() !== '',
    zuletzt: stand.zuletzt,
    fehler: stand.fehler,
    angenommen: stand.angenommen,
    offen: stand.abgeholt.length,
    zentrale: dort.name(),
  });

  const statusVon = (grund: unknown): number =>
    grund instanceof Absage || grund instanceof Ablehnung ? grund.status : 0;
  const wortlautVon = (grund: unknown): string =>
    grund instanceof Absage ? grund.grund || `HTTP ${grund.status}` : (grund as Error).message;

  function fehlertext(grund: unknown): string {
    const status = statusVon(grund);
    if (status === 409) return `${VERGEBEN} Bitte eine andere wählen.`;
    return status
      ? wortlautVon(grund).slice(0, 200)
      : `${dort.name()} ist gerade nicht erreichbar. ${WEITER}`;
  }

  async function abgleichen(vomSchalter: boolean): Promise<void> {
    if (!stand.name) return;
    if (!leitung.schluessel()) {
      stand.fehler = `Diese Box ist nicht mit ${dort.name()} verbunden.`;
      return;
    }
    try {
      const gewuenscht = await uebertragen(vomSchalter);
      if (gewuenscht) plan.nach(WUNSCH_MS, imHintergrund);
    } catch (grund) {
      const fehler = fehlertext(grund);
      if (fehler !== stand.fehler) console.log('Webseite online:', (grund as Error).message);
      stand.fehler = fehler;
      throw grund;
    } finally {
      sichern();
    }
  }

  const anstellen = nacheinander();
  let angestellt = 0;
  /** The switch waits for a sync that is under way, which still carries the state before it. */
  async function allein(arbeit: () => Promise<void>): Promise<void> {
    angestellt++;
    try {
      await anstellen(arbeit);
    } finally {
      angestellt--;
    }
  }

  async function webseiteAbgleichen() {
    if (angestellt === 0) await allein(() => abgleichen(false));
  }
  /** What goes wrong stands in `fehler`. */
  const imHintergrund = () => webseiteAbgleichen().catch(() => {});

  // Whoever gets a new link may open it the next moment, and a sync that is under way lacks it.
  links.beiAenderung(async () => {
    if (!stand.an) return;
    const uebertragen = allein(() => abgleichen(false)).catch(() => {});
    await Promise.race([uebertragen, warten(LINK_MS, undefined, { ref: false })]);
  });

  /** A switch that did not get through goes back, so that the operator sees what visitors see. */
  async function schalten(name: string, an: boolean): Promise<void> {
    const { alterName, an: warAn, name: hiess } = stand;
    umstellen(stand, name, an);
    try {
      await abgleichen(true);
    } catch (grund) {
      Object.assign(stand, { an: warAn, name: hiess, alterName });
      if (an !== warAn || name !== hiess) {
        // Nothing switches it by itself later on.
        stand.fehler = stand.fehler.replace(WEITER, 'Bitte versuch es später noch einmal.');
      }
      if (grund instanceof Unbeantwortet && hiess !== name) {
        // It may stand under the new name all the same; the next sync takes it away there.
        Object.assign(stand, hiess ? { alterName: name, gesendet: '' } : { name });
      }
      sichern();
      const status = statusVon(grund) === 409 ? 409 : 502;
      throw new Ablehnung(status, stand.fehler, { ...onlineAntwort() });
    }
  }

  async function auskunft(name: string): Promise<Namensauskunft> {
    try {
      return await dort.pruefen(name);
    } catch (grund) {
      const status = statusVon(grund);
      if (!status) throw new Ablehnung(502, `${dort.name()} ist gerade nicht erreichbar.`);
      // To a page, 401 would mean that its own key is wrong.
      throw new Ablehnung(status === 401 ? 403 : status, wortlautVon(grund));
    }
  }

  app.get('/api/webseite/online', zugang.requireKey, (_, antwort: Response<OnlineAntwort>) => {
    antwort.json(onlineAntwort());
  });

  app.post('/api/webseite/online', zugang.requireKey, async (anfrage, antwort) => {
    const { an, name: gewuenscht } = alsSatz(anfrage.body);
    const name = alsText(gewuenscht).trim().toLowerCase();
    if (!istSeitenname(name)) throw new Ablehnung(400, UNGUELTIG);
    if (!leitung.schluessel()) {
      throw new Ablehnung(409, `Diese Box ist noch nicht mit ${dort.name()} verbunden.`);
    }
    if (typeof an !== 'boolean') {
      antwort.json(await auskunft(name));
      return;
    }
    await allein(() => schalten(name, an));
    antwort.json(onlineAntwort());
  });

  sobaldOffen(() => plan.alle(TAKT_MS, imHintergrund, { erst: ERSTER_MS }));

  return { webseiteAbgleichen };
}
