/** Storing a result on the box. */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { neueKennung } from '../../gaeste/seite/zustellen.ts';
import { warten } from '../../seite/bereit.ts';
import { Abgelehnt, inhaltVon } from '../../seite/netz.ts';
import { boxFragen } from './anfrage.ts';
import { vlAlsDatei } from './leinwand.ts';
import { rohbildHalten } from './rohbilder.ts';
import { istAktiv } from './schirme.ts';
import { type Aufnahme, booth, VORSCHAU } from './stand.ts';
import { anStation } from './stationen.ts';
import { austragen, einreihen, type Sendung, wartende } from './warteliste.ts';

const artDer = ({ type, isStrip }: Aufnahme): string =>
  type === 'video' ? 'boomerang' : type === 'gif' ? 'gif' : isStrip ? 'strip' : 'photo';

async function hochladen({ adresse, datei, kennung, seit }: Sendung): Promise<Photoantwort> {
  const antwort = await boxFragen(adresse, {
    method: 'POST',
    headers: {
      'Content-Type': datei.type,
      'X-Sendung': kennung,
      'X-Wartet': String(Date.now() - seit),
    },
    body: datei,
  });
  const inhalt = await inhaltVon<Photoantwort>(antwort);
  if (inhalt.ok) return inhalt;
  // What stands between booth and box may refuse a picture, too, and doesn't know what the box will take.
  if (!inhalt.error) throw new Error('Upload fehlgeschlagen');
  throw new Abgelehnt(inhalt.error, antwort.status);
}

/** What is on its way to the box, or was answered. */
const ablagen = new Map<string, Promise<Photoantwort>>();

/** Brings a picture to the box, once: whoever asks for the same one gets the same answer. */
function abliefern(sendung: Sendung): Promise<Photoantwort> {
  const { kennung } = sendung;
  const ablage = ablagen.get(kennung) ?? hochladen(sendung);
  ablagen.set(kennung, ablage);
  ablage.then(
    () => austragen(sendung),
    () => ablagen.delete(kennung),
  );
  return ablage;
}

/** A result as it was when somebody wanted it stored or printed. */
interface Stand extends Pick<Aufnahme, 'code' | 'dataUrl'> {
  sendung: Sendung;
  /** It is on paper, or about to be: so it stays, whatever becomes of the result. */
  gedruckt?: boolean;
}
/** The last one is what the guest wanted last. */
const staende = new WeakMap<Aufnahme, readonly Stand[]>();
const staendeVon = (aufnahme: Aufnahme) => staende.get(aufnahme) ?? [];

function neuerStand(aufnahme: Aufnahme): Stand {
  const { code = '', dataUrl, seit = Date.now() } = aufnahme;
  // Add-ons know a booth picture by the beginning of this address: keep the order.
  const adresse = `/api/photos?source=booth&mode=${artDer(aufnahme)}&runde=${encodeURIComponent(code)}`;
  const sendung = { kennung: neueKennung(), adresse, datei: vlAlsDatei(dataUrl), seit };
  return { code, dataUrl, sendung };
}

function standVon(aufnahme: Aufnahme): Stand {
  const { code = '', dataUrl } = aufnahme;
  const bisherige = staendeVon(aufnahme);
  const gleicher = bisherige.find((einer) => einer.dataUrl === dataUrl && einer.code === code);
  const stand = gleicher ?? neuerStand(aufnahme);
  staende.set(aufnahme, [...bisherige.filter((einer) => einer !== stand), stand]);
  return stand;
}

/** What the box could not take waits, and comes by itself. */
async function ablegen(aufnahme: Aufnahme, stand: Stand): Promise<Photoantwort> {
  const { dataUrl, sendung } = stand;
  try {
    const antwort = await abliefern(sendung);
    if (aufnahme.dataUrl === dataUrl) aufnahme.gespeichert = antwort;
    return antwort;
  } catch (fehler) {
    await einreihen(sendung);
    throw fehler;
  } finally {
    // Of a result that was changed, the guest keeps the last one. A slow printer may end after that.
    const alle = staendeVon(aufnahme);
    for (const { gedruckt, sendung } of alle.slice(0, alle.indexOf(stand))) {
      if (!gedruckt) austragen(sendung);
    }
  }
}

/** Stores the picture that the guest sees. One that has changed since is stored anew. */
export const speichern = async (aufnahme: Aufnahme): Promise<Photoantwort> =>
  aufnahme.gespeichert ?? ablegen(aufnahme, standVon(aufnahme));

/** They are stored once their sheets are out. */
const beimDrucker = new Set<Sendung>();

/**
 * Whoever has the paper looks for the picture in the gallery, too, and may scan its code. It is stored as it
 * is now, once there will be a sheet: without a wait or a word.
 */
export async function mitBlattSpeichern(
  aufnahme: Aufnahme,
  druck: Promise<unknown>,
): Promise<void> {
  const stand = standVon(aufnahme);
  const { gedruckt } = stand;
  stand.gedruckt = true;
  beimDrucker.add(stand.sendung);
  const loslassen = rohbildHalten();
  // Any other sheet may come out all the same, and only the answer was lost.
  const abgelehnt = await druck.then(
    () => false,
    (fehler) => fehler instanceof Abgelehnt,
  );
  beimDrucker.delete(stand.sendung);
  if (abgelehnt) stand.gedruckt = gedruckt;
  else ablegen(aufnahme, stand).catch(() => {});
  loslassen();
}

/** Answers whether nothing of a discarded result stays. */
export function verwerfen(aufnahme: Aufnahme): boolean {
  const alle = staendeVon(aufnahme);
  if (alle.some(({ gedruckt, sendung }) => gedruckt || ablagen.has(sendung.kennung))) return false;
  for (const { sendung } of alle) austragen(sendung);
  return true;
}

const PAUSE_MS = 10_000;
/** The box refuses it for what it is, and always will. */
const UNBRAUCHBAR = [400, 413];

let gescheitert = '';

/** Brings the box what waits, until one fails: then it is most likely away still, or full. */
async function durchgang(): Promise<void> {
  const alle = await wartende();
  // Should it be that one's own fault, the others have their turn first.
  const weiter = alle.findIndex(({ kennung }) => kennung === gescheitert) + 1;
  for (const sendung of [...alle.slice(weiter), ...alle.slice(0, weiter)]) {
    try {
      await abliefern(sendung);
    } catch (fehler) {
      console.warn('Bild noch nicht gespeichert:', fehler);
      if (fehler instanceof Abgelehnt && UNBRAUCHBAR.includes(fehler.status)) austragen(sendung);
      gescheitert = sendung.kennung;
      return;
    }
  }
}

let laufender: Promise<void> | null = null;

function nachliefern(): Promise<void> {
  laufender ??= durchgang().finally(() => {
    laufender = null;
  });
  return laufender;
}

if (!VORSCHAU) {
  setInterval(nachliefern, PAUSE_MS);
  // They come again whenever the page has reached the box anew.
  anStation('einstellungen', nachliefern);
}

const ABSCHIED_MS = 8000;

/** Stores the result that shows and all that still wait, before the page goes away under them. */
export async function ergebnisRetten(): Promise<void> {
  const { lastCapture } = booth;
  const versuche: Promise<unknown>[] = [nachliefern()];
  for (const sendung of beimDrucker) versuche.push(einreihen(sendung), abliefern(sendung));
  if (lastCapture && !lastCapture.beispiel && istAktiv('reviewScreen')) {
    // Should the box be silent for longer, the next start of the page brings it.
    if (!lastCapture.gespeichert) versuche.push(einreihen(standVon(lastCapture).sendung));
    versuche.push(speichern(lastCapture));
  }
  await Promise.race([Promise.allSettled(versuche), warten(ABSCHIED_MS)]);
}
