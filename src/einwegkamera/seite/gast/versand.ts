/** Brings the shots to the box, one after the other. */
import { absage, zustellen } from '../../../gaeste/seite/zustellen.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import type { Schussantwort } from '../../gemeinsam/kamera.ts';
import { type Aufnahme, erledigt, naechste, wiederfinden } from './schlange.ts';
import { auffrischen, code, melden, stand, standHolen } from './stand.ts';

/** The box, or what stands before it, has no time right now. */
const NICHT_JETZT = [408, 429];
const TAKT_MS = 15_000;

/** Answers whether the box has judged the shot; else it stays for the next run. */
async function bringen(aufnahme: Aufnahme): Promise<boolean> {
  const { blob, gast, id, quelle, t, typ } = aufnahme;
  const suche = new URLSearchParams({ gast, id, t: String(t), ...(quelle && { quelle }) });
  // Some phones forget the type of a file that they kept.
  const inhalt = blob.type === typ ? blob : new Blob([blob], { type: typ });
  try {
    const { uebrig } = await zustellen<Schussantwort>(`/api/einwegkamera/${code}/foto?${suche}`, {
      kennung: id,
      inhalt,
    });
    const { kamera } = stand;
    if (kamera && uebrig !== undefined) {
      kamera.gemacht += kamera.uebrig - uebrig;
      kamera.uebrig = uebrig;
    }
  } catch (fehler) {
    const status = fehler instanceof Abgelehnt ? fehler.status : 500;
    if (status >= 500 || NICHT_JETZT.includes(status)) return false;
    melden(absage(fehler, 'Aufnahme abgelehnt'));
    // The film is full or closed by now: nobody should go on shooting for nothing.
    stand.kamera = await standHolen().catch(() => stand.kamera);
  }
  erledigt(aufnahme);
  auffrischen();
  return true;
}

async function alleBringen(): Promise<void> {
  await wiederfinden();
  for (let n = naechste(code); n; n = naechste(code)) if (!(await bringen(n))) return;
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
