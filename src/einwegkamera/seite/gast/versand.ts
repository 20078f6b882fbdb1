/** Brings the shots to the box, one after the other. */
import { absage, zustellen } from '../../../gaeste/seite/zustellen.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Schussantwort } from '../../gemeinsam/kamera.ts';
import { type Aufnahme, erledigt, inhaltVon, naechste, wiederfinden } from './schlange.ts';
import { auffrischen, code, melden, stand, standHolen } from './stand.ts';

/** The box, or what stands before it, has no time right now. */
const NICHT_JETZT = [408, 429];
const TAKT_MS = 15_000;

/** The film may be full or closed by now: nobody should go on shooting for nothing. */
async function nachzaehlen(): Promise<void> {
  stand.kamera = await standHolen().catch(() => stand.kamera);
}

async function abgeben({ gast, id, quelle, t }: Aufnahme, inhalt: Blob): Promise<void> {
  const suche = new URLSearchParams({ gast, id, t: String(t), ...(quelle && { quelle }) });
  const adresse = `/api/einwegkamera/${code}/foto?${suche}`;
  const { uebrig } = await zustellen<Schussantwort>(adresse, { kennung: id, inhalt });
  const { kamera } = stand;
  if (!kamera || uebrig === undefined) return;
  kamera.gemacht += kamera.uebrig - uebrig;
  kamera.uebrig = uebrig;
}

/** Answers whether the box has judged the shot; else it stays for the next run. */
async function bringen(aufnahme: Aufnahme, inhalt?: Blob): Promise<boolean> {
  try {
    if (inhalt) await abgeben(aufnahme, inhalt);
    else await nachzaehlen();
  } catch (fehler) {
    const status = fehler instanceof Abgelehnt ? fehler.status : 500;
    if (status >= 500 || NICHT_JETZT.includes(status)) return false;
    melden(absage(fehler, 'Aufnahme abgelehnt'));
    await nachzaehlen();
  }
  erledigt(aufnahme);
  auffrischen();
  return true;
}

async function alleBringen(): Promise<void> {
  await wiederfinden();
  /** They hold up no others, and may be readable in the next run. */
  const unlesbare = new Set<Aufnahme>();
  for (let n = naechste(code, unlesbare); n; n = naechste(code, unlesbare)) {
    const inhalt = await inhaltVon(n).catch(() => null);
    if (inhalt === null) unlesbare.add(n);
    else if (!(await bringen(n, inhalt))) return;
  }
}

let lauf: Promise<void> | undefined;
/** Ends when nothing waits any more, or the box cannot take it now. */
export function schicken(): Promise<void> {
  lauf ??= alleBringen().finally(() => {
    lauf = undefined;
  });
  return lauf;
}

export function versandAnschliessen(): void {
  window.addEventListener('online', schicken);
  setInterval(schicken, TAKT_MS);
}
