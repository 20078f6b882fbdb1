/**
 * Makes stored pictures again from their raw frames. The page runs for this in a hidden frame of the
 * operator's page, and takes its orders from there.
 */

import { partytag } from '../../gemeinsam/tage.ts';
import type { Boxinfo, Quittung } from '../../kern/gemeinsam/auskunft.ts';
import { warten } from '../../seite/bereit.ts';
import { holen, inhaltVon } from '../../seite/netz.ts';
import { druckDatum, type Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { vlDruckQrZiel } from './druckqr.ts';
import { composeSingle, composeStrip, finishPhoto } from './komposition.ts';
import { leinwand, loadImageAsync, vlAlsDatei } from './leinwand.ts';
import { type Art, booth } from './stand.ts';
import { fillText } from './texte.ts';

const adresse = new URLSearchParams(location.search);
/** A stored picture, or "*" for an engine that waits for orders. */
const AUFTRAG = adresse.get('neuberechnen');
/** Such a page has no guests and no operator before it. */
export const NUR_RECHNEN = AUFTRAG !== null;

const VORLAGEN_MS = 10_000;
const BEREIT_MS = 300;

/**
 * Requests made with fetch carry the key as a header; the raw pictures are loaded through an image
 * element, which cannot send one, and get it in their address.
 */
const schluessel = adresse.get('key') ?? '';
const kopf: Record<string, string> = schluessel ? { 'X-Velmaris-Key': schluessel } : {};

/**
 * Every field is optional, because a refused request is treated as an empty record.
 */
interface Rohsatz {
  n?: number;
  art?: string;
  zeit?: string;
  feier?: string;
}

/**
 * Loads the frames one after another, so their order is that of the capture. A single unreadable
 * one ends the whole job, and nothing is stored.
 */
async function framesLaden(roh: string, anzahl: number): Promise<HTMLCanvasElement[]> {
  const frames: HTMLCanvasElement[] = [];
  for (let i = 0; i < anzahl; i++) {
    // The changing time keeps the browser from answering out of its cache.
    const frage = new URLSearchParams({
      t: String(Date.now()),
      ...(schluessel && { key: schluessel }),
    });
    const bild = await loadImageAsync(`${roh}/${i}?${frage}`);
    if (!bild) throw new Error('Ein Rohbild ist nicht lesbar.');
    const [flaeche, stift] = leinwand(bild.naturalWidth, bild.naturalHeight);
    stift.drawImage(bild, 0, 0);
    frames.push(flaeche);
  }
  return frames;
}

/**
 * An unknown wish falls back to the active template, but one of the wrong kind is an error.
 */
function passendeVorlage(art: Art, wunsch: string, anzahl: number): Vorlage {
  const finden = (id?: string | null) => booth.TEMPLATES.find((v) => v.id === id);
  const vorlage = finden(wunsch) ?? finden(booth.SETTINGS.active?.[art]);
  if (!vorlage) throw new Error('Vorlage nicht gefunden.');
  if (vorlage.kind !== art) {
    const gebraucht = art === 'strip' ? 'Streifen' : 'Einzelbild';
    throw new Error(`Die Vorlage passt nicht: ${gebraucht} gebraucht.`);
  }
  // Strips are checked for enough frames: a layout of 4 cells with 3 frames is refused, while a
  // strip without cells passes.
  const zellen = art === 'strip' ? (vorlage.layout?.cells?.length ?? 0) : 0;
  if (zellen > anzahl) {
    throw new Error(`Die Vorlage braucht ${zellen} Fotos, es gibt ${anzahl}.`);
  }
  return vorlage;
}

/**
 * Returns when the time is up as well; the search for a template then fails with its own message.
 */
async function vorlagenDa(): Promise<void> {
  const bis = performance.now() + VORLAGEN_MS;
  while (!booth.TEMPLATES.length && performance.now() < bis) await warten(100);
}

/** What is printed tells of the day and the picture, not of this repetition. */
let gerade: { tag: string; name: string; feier?: string } = { tag: partytag(), name: '' };

async function neuBerechnen(name: string, wunsch: string): Promise<string> {
  await vorlagenDa();
  // The QR code's address is built on this base, so it must be there before composing; without an
  // answer the old one stays.
  booth.BASE = (await holen<Boxinfo>('/api/info'))?.base || booth.BASE;
  const roh = `/api/roh/${encodeURIComponent(name)}`;
  const antwort = await fetch(roh, { headers: kopf });
  const { n, art: gemerkt, zeit, feier }: Rohsatz = antwort.ok ? await antwort.json() : {};
  if (!n) throw new Error('Zu diesem Bild gibt es keine Rohbilder.');
  // Must be set before anything is composed, because the wrapped text and QR functions read it
  // while drawing.
  gerade = { tag: partytag(zeit ? Date.parse(zeit) : undefined), name, feier };

  const frames = await framesLaden(roh, n);
  // Anything not recorded as a strip is made as a single picture, from its first frame.
  const art: Art = gemerkt === 'strip' ? 'strip' : 'single';
  // The order's own wish goes first, then the template in the page's address, then the active one.
  const vorlage = passendeVorlage(art, wunsch || adresse.get('vorlage') || '', n);
  const bild =
    art === 'strip'
      ? await composeStrip(frames, vorlage)
      : await composeSingle(frames[0]!, vorlage);
  const datei = vlAlsDatei(await finishPhoto(bild));
  const ersetzt = await fetch(`${roh}/ersetzen?vorlage=${encodeURIComponent(vorlage.id)}`, {
    method: 'POST',
    headers: { ...kopf, 'Content-Type': datei.type },
    body: datei,
  });
  // Both the HTTP status and the body's `ok` must agree before the picture counts as replaced.
  const { ok, error } = await inhaltVon<Quittung>(ersetzt);
  if (!ersetzt.ok || !ok) throw new Error(error || 'Speichern ging nicht.');
  return vorlage.id;
}

const melden = (nachricht: object): void => window.parent.postMessage(nachricht, location.origin);

/**
 * Failures are reported as a message and do not reject, which also keeps the queue of orders
 * running.
 */
async function erledigen(name: string, wunsch = ''): Promise<void> {
  try {
    melden({ vlNeu: name, ok: true, vorlage: await neuBerechnen(name, wunsch) });
  } catch (fehler) {
    melden({ vlNeu: name, ok: false, error: (fehler as Error)?.message || String(fehler) });
  }
}

export function rechnerStarten(): void {
  // Date and event are filled in before the usual replacement sees the text. The event goes in
  // through a function, so that a "$" in its name is not read as a replacement pattern; without a
  // recorded event the placeholder stays for the usual replacement.
  fillText.umhuellen(
    (bisher) => (text) =>
      bisher(
        text
          ?.replaceAll('{date}', druckDatum(gerade.tag))
          .replaceAll('{event}', () => gerade.feier ?? '{event}'),
      ),
  );
  // Unless the code is to lead to the gallery, it points to the stored picture being remade, by
  // its name.
  vlDruckQrZiel.umhuellen(
    (bisher) => () =>
      booth.SETTINGS.druck?.qrZiel === 'galerie'
        ? bisher()
        : `${booth.BASE}/share.html?p=${encodeURIComponent(gerade.name)}`,
  );
  if (AUFTRAG !== '*') {
    setTimeout(() => erledigen(AUFTRAG ?? ''), BEREIT_MS);
    return;
  }
  // Orders are chained and run one at a time, because they share `gerade`: two at once would print
  // each other's day and name.
  let reihe = Promise.resolve();
  window.addEventListener('message', ({ origin, data }) => {
    if (origin !== location.origin || !data?.vlNeuAuftrag) return;
    const { vlNeuAuftrag, vorlage } = data;
    reihe = reihe.then(() => erledigen(String(vlNeuAuftrag), String(vorlage || '')));
  });
  // Readiness is announced after the listener is in place, so an order sent in reply is not lost.
  setTimeout(() => melden({ vlNeuBereit: true }), BEREIT_MS);
}
