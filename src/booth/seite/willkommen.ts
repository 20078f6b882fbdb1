/** The booth's start screen: its scene and its calls follow the settings, or an editor's wishes. */
import { rufe } from '../../anlaesse/gemeinsam/welten.ts';
import { anlassZeigen } from '../../anlaesse/seite/welt-anwenden.ts';
import {
  type Lockruf,
  lockrufJetzt,
  lockrufStarten,
  VORGABE,
} from '../../anlaesse/seite/willkommen/lockruf.ts';
import { istSichtbar, start } from '../../anlaesse/seite/willkommen/szene.ts';
import { MIT_FOTOS } from '../../anlaesse/seite/willkommen/szenen.ts';
import { titelBegleiten } from '../../anlaesse/seite/willkommen/titel.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { holen } from '../../seite/netz.ts';
import { anfangZeigen } from './anfang.ts';
import { beiwerk } from './beiwerk.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { L } from './texte.ts';

/** What the start-screen editor shows in its preview before anything is stored. */
export interface Willkommensbotschaft {
  typ: 'vl-willkommen';
  willkommen?: Partial<Settings['willkommen']>;
  anlass?: string;
  optik?: string;
  optikEigen?: Settings['optikEigen'];
  titel?: string;
  aufruf?: string;
  motive?: string[];
  lockruf?: Partial<Settings['lockruf']>;
  lockrufJetzt?: boolean;
}

const FOTOS_HOECHSTENS = 24;
const FOTOS_MINDESTENS = 6;

/** The newest photos, small; none as long as there are too few to fill a screen. */
async function fotosHolen(): Promise<string[]> {
  const alle = (await holen<Foto[]>('/api/photos')) ?? [];
  const bilder = alle.filter(({ type }) => type === 'image').slice(0, FOTOS_HOECHSTENS);
  if (bilder.length < FOTOS_MINDESTENS) return [];
  return bilder.map(kleinesBild);
}

/** Without words of the operator's own, an occasion has fitting ones; in English there are general ones. */
function mitWorten(lockruf: Partial<Settings['lockruf']> = {}, anlass = ''): Lockruf {
  const vomAnlass = rufe(anlass);
  const eigene = lockruf.texte?.filter((text) => text.trim() && !vomAnlass.includes(text)) ?? [];
  const englisch = beiwerk('BoothSprache')?.sprache === 'en';
  if (eigene.length) return lockruf;
  return { ...lockruf, texte: englisch ? VORGABE.map((text) => L(text)) : vomAnlass };
}

export function begleiten(wirt: HTMLElement): void {
  const ausAdresse = new URLSearchParams(location.search).get('szene');
  const sichtbar = () => istSichtbar(wirt);
  let fotos: string[] = [];
  let gefragt = 0;
  let steht = '';
  let ruft = '';
  /** The settings come again whenever the page has reached the box anew; the wish still holds. */
  let wunsch: Willkommensbotschaft | undefined;

  /** Only a change starts anew: settings arrive often, and confetti must not jump. */
  function zeigen(): void {
    const { willkommen, motiv, anlass } = booth.SETTINGS;
    const lockruf = mitWorten(booth.SETTINGS.lockruf, anlass);
    const motive = motiv?.liste ?? [];
    const szene = {
      ...willkommen,
      szene: ausAdresse ?? willkommen?.szene,
      unterzeile: L(willkommen?.unterzeile ?? ''),
      fotos: willkommen?.fotos === false ? [] : fotos,
      motive,
    };
    if (JSON.stringify(szene) !== steht) start(wirt, szene);
    steht = JSON.stringify(szene);
    const rufe = JSON.stringify([lockruf, motive]);
    if (rufe !== ruft) lockrufStarten(wirt, lockruf, motive, sichtbar);
    ruft = rufe;
  }

  async function fotosErneuern(): Promise<void> {
    const { szene, fotos: an } = booth.SETTINGS.willkommen ?? {};
    if (an === false || !MIT_FOTOS.some((id) => id === (ausAdresse ?? szene))) return;
    gefragt += 1;
    const frage = gefragt;
    const neue = await fotosHolen();
    // Who has asked since knows better which photos there are.
    if (frage !== gefragt) return;
    fotos = neue;
    zeigen();
  }

  function wunschAnlegen(w: Willkommensbotschaft): void {
    const { SETTINGS } = booth;
    const { titel, aufruf, optik, optikEigen, motive, lockruf, anlass } = w;
    SETTINGS.willkommen = { ...(w.willkommen as Settings['willkommen']) };
    if (motive) SETTINGS.motiv = { liste: motive };
    if (lockruf) SETTINGS.lockruf = { ...SETTINGS.lockruf, ...lockruf };
    if (anlass !== undefined) {
      SETTINGS.anlass = anlass;
      anlassZeigen(anlass);
    }
    if (optik) window.VelmarisOptik?.zeigen(optik, optikEigen);
    const { headline = '', hint = '' } = SETTINGS.attract ?? {};
    SETTINGS.attract = { headline: titel ?? headline, hint: aufruf ?? hint };
    anfangZeigen();
  }

  function wunschZeigen(neu: Willkommensbotschaft): void {
    wunsch = neu;
    wunschAnlegen(neu);
    zeigen();
    fotosErneuern();
    const { lockruf, anlass, motiv } = booth.SETTINGS;
    if (neu.lockrufJetzt && lockruf?.enabled !== false) {
      lockrufJetzt(wirt, mitWorten(lockruf, anlass), motiv?.liste);
    }
  }

  anStation('einstellungen', () => {
    if (wunsch) wunschAnlegen(wunsch);
    zeigen();
    fotosErneuern();
  });
  anStation('sprache', zeigen);
  anStation('fotoWeg', fotosErneuern);
  anStation('schirm', (id) => id === 'attractScreen' && fotosErneuern());
  window.addEventListener('message', ({ origin, data }: MessageEvent<Willkommensbotschaft>) => {
    if (origin === location.origin && data?.typ === 'vl-willkommen') wunschZeigen(data);
  });
  const titel = document.getElementById('attractTitle');
  if (titel) titelBegleiten(titel);
}
