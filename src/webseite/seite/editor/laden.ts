/** Reads everything that the editor begins with. It answers all of it or fails. */
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { farbe, istSatz } from '../../../gemeinsam/pruefen.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Entwurf, Webseitenbuendel } from '../../gemeinsam/buendel.ts';
import { STILE } from '../../gemeinsam/tabellen.ts';
import { vollstaendig, vorgabe } from '../../gemeinsam/vorgabe.ts';
import type { Webseite } from '../../gemeinsam/webseite.ts';
import { imKonto } from '../konto.ts';
import { anfragen } from './dienst.ts';
import type { Lage } from './editor.ts';

const FRIST_MS = 20_000;

/** In the account, both come with the addresses of their pictures. */
type MitBildern<T> = T & Pick<Lage, 'bildAdressen'>;

export interface Geladen {
  lage: Lage;
  /** Whether a website is published. */
  gibtLive: boolean;
  entwurf: Partial<MitBildern<Entwurf>> | null;
  /** Whether drafts can be stored here. */
  entwurfDa: boolean;
}

/** The look of the booth and what the operator has entered elsewhere; nothing is made up. */
function ersterBesuch({ optik, optikEigen, vermietung }: Partial<Settings>): Webseite {
  const neu = vorgabe();
  const kontakt = String(vermietung?.kontakt ?? '');
  neu.stil = STILE.find(({ id }) => id === optik)?.id ?? neu.stil;
  neu.eigen.grund = farbe(optikEigen?.grund)?.toUpperCase() ?? neu.eigen.grund;
  neu.eigen.akzent = farbe(optikEigen?.knopf)?.toUpperCase() ?? neu.eigen.akzent;
  neu.kontakt.email = kontakt.split(/[\s,;]+/).find((wort) => wort.includes('@')) ?? '';
  neu.kontakt.telefon = /(?:\+\d{1,3}\s*)?(?:\(\d+\)\s*)?\d[\d\s/-]{5,}\d/.exec(kontakt)?.[0] ?? '';
  return neu;
}

const lesen = <T>(weg: string) => anfragen<T>(weg, 'GET', undefined, { frist: FRIST_MS });

/** A server without the route has no drafts. Any other failure is one: the draft may well be there. */
async function entwurfLesen() {
  try {
    const antwort = await lesen<Partial<Pick<Geladen, 'entwurf'>>>('/api/webseite/entwurf');
    if (antwort.entwurf === undefined) throw new Error('Unlesbare Antwort');
    return { entwurf: antwort.entwurf, entwurfDa: true };
  } catch (fehler) {
    if (!(fehler instanceof Abgelehnt && fehler.status === 404)) throw fehler;
    return { entwurf: null, entwurfDa: imKonto };
  }
}

/** `nochmal`: the page has begun already, and only what was stored since counts. */
export async function laden({ nochmal = false } = {}): Promise<Geladen> {
  const [buendel, { entwurf, entwurfDa }] = await Promise.all([
    lesen<MitBildern<Webseitenbuendel>>('/api/webseite'),
    entwurfLesen(),
  ]);
  // Some other page may answer in the box's place, and an empty website must not follow from that.
  if (buendel.webseite === undefined || !istSatz(buendel.betrieb)) {
    throw new Error('Unlesbare Antwort');
  }
  const { name = '', ort = '' } = buendel.betrieb;
  const gibtLive = Object.keys(buendel.webseite ?? {}).length > 0;
  const neu = !gibtLive && !entwurf && !nochmal;
  const geraet = neu
    ? await lesen<Partial<Settings>>('/api/settings?geraet=1').catch(() => ({}))
    : {};
  return {
    lage: {
      webseite: gibtLive ? vollstaendig(buendel.webseite) : ersterBesuch(geraet),
      betrieb: { name, ort },
      pakete: buendel.pakete ?? [],
      verfuegbar: buendel.verfuegbar ?? { blocked: [], booked: [] },
      ...(imKonto && { bildAdressen: { ...buendel.bildAdressen, ...entwurf?.bildAdressen } }),
    },
    gibtLive,
    entwurf: entwurf?.webseite ? entwurf : null,
    entwurfDa,
  };
}
