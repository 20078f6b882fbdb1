/** Storing a result on the box. */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { neueKennung } from '../../gaeste/seite/zustellen.ts';
import { warten } from '../../seite/bereit.ts';
import { inhaltVon } from '../../seite/netz.ts';
import { boxFragen } from './anfrage.ts';
import { vlAlsDatei } from './leinwand.ts';
import { istAktiv } from './schirme.ts';
import { type Aufnahme, booth } from './stand.ts';

const artDer = ({ type, isStrip }: Aufnahme): string =>
  type === 'video' ? 'boomerang' : type === 'gif' ? 'gif' : isStrip ? 'strip' : 'photo';

async function hochladen(
  { dataUrl, code = '', ...aufnahme }: Aufnahme,
  kennung: string,
): Promise<Photoantwort> {
  const datei = vlAlsDatei(dataUrl);
  // Add-ons know a booth picture by the beginning of this address: keep the order.
  const adresse = `/api/photos?source=booth&mode=${artDer(aufnahme as Aufnahme)}&runde=${encodeURIComponent(code)}`;
  const antwort = await boxFragen(adresse, {
    method: 'POST',
    headers: { 'Content-Type': datei.type, 'X-Sendung': kennung },
    body: datei,
  });
  const inhalt = await inhaltVon<Photoantwort>(antwort);
  if (!inhalt.ok) throw new Error(inhalt.error || 'Upload fehlgeschlagen');
  return inhalt;
}

interface Sendung {
  dataUrl: string;
  /** The same for every try: the box may have the picture, and only its answer was lost. */
  kennung: string;
  /** Under way, or answered. */
  ablage?: Promise<Photoantwort>;
}
const sendungen = new WeakMap<Aufnahme, Sendung>();

/** Whether the picture is on the box, or on its way there. */
export const schonAbgelegt = (aufnahme: Aufnahme | null): boolean =>
  !!aufnahme && (!!aufnahme.gespeichert || !!sendungen.get(aufnahme)?.ablage);

/**
 * Stores the picture that the guest sees, once: who asks while it is on its way, or afterwards,
 * gets the same answer. A picture that has changed since is stored anew.
 */
export function speichern(aufnahme: Aufnahme): Promise<Photoantwort> {
  if (aufnahme.gespeichert) return Promise.resolve(aufnahme.gespeichert);
  const { dataUrl } = aufnahme;
  const bisher = sendungen.get(aufnahme);
  const sendung: Sendung =
    bisher?.dataUrl === dataUrl ? bisher : { dataUrl, kennung: neueKennung() };
  sendungen.set(aufnahme, sendung);
  sendung.ablage ??= hochladen(aufnahme, sendung.kennung).then(
    (antwort) => {
      if (aufnahme.dataUrl === dataUrl) aufnahme.gespeichert = antwort;
      return antwort;
    },
    (fehler) => {
      delete sendung.ablage;
      throw fehler;
    },
  );
  return sendung.ablage;
}

/** With the pause between them, for an hour: so long may a drive hang loose. */
const ANLAEUFE = 360;
const PAUSE_MS = 10_000;

/** Pictures of earlier guests that the box does not have yet. */
const offene = new Set<() => unknown>();

/** The guest may be gone when a box that was away answers again. */
async function dranbleiben(versuch: () => unknown, nachMs = 0): Promise<void> {
  offene.add(versuch);
  if (nachMs > 0) await warten(nachMs);
  for (let i = 0; i < ANLAEUFE; i++) {
    try {
      await versuch();
      break;
    } catch (fehler) {
      console.warn('Bild noch nicht gespeichert:', fehler);
      await warten(PAUSE_MS);
    }
  }
  offene.delete(versuch);
}

/** Stores a picture that the guest takes home on paper, without a wait or a word. */
export function nebenbeiSpeichern(aufnahme: Aufnahme): Promise<void> {
  const bild = { ...aufnahme };
  // What the guest changes meanwhile is another picture.
  return dranbleiben(() => speichern(aufnahme.dataUrl === bild.dataUrl ? aufnahme : bild));
}

/** Stores a picture that the guest wanted to keep while the box was away, unless it was discarded. */
export const nachreichen = (aufnahme: Aufnahme): Promise<void> =>
  dranbleiben(() => aufnahme.verworfen || speichern(aufnahme), PAUSE_MS);

const ABSCHIED_MS = 8000;

/** Stores the result that shows and all that still wait, before the page goes away under them. */
export async function ergebnisRetten(): Promise<void> {
  const { lastCapture } = booth;
  const zeigt = lastCapture && !lastCapture.beispiel && istAktiv('reviewScreen');
  const alle = [...offene, ...(zeigt ? [() => speichern(lastCapture)] : [])];
  if (alle.length === 0) return;
  const versuche = Promise.allSettled(alle.map(async (versuch) => versuch()));
  await Promise.race([versuche, warten(ABSCHIED_MS)]);
}
