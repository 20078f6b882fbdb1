/**
 * Keeps the camera's frames of each photo on the box, so that the picture can be made again when its
 * template had a fault. No guest notices any of it, whatever fails.
 */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { zierde } from '../../seite/zierde.ts';
import { type Bildquelle, bildMasse } from '../../vorlagen/seite/elemente.ts';
import { leinwand } from './leinwand.ts';
import { type Art, booth } from './stand.ts';

interface Rohbild {
  art: Art;
  frames: Bildquelle[];
  vorlage: string | null;
  code: string;
  zeit: number;
}

declare global {
  interface Window {
    /** The frames of the last capture, until its picture is stored. */
    vlRoh: Rohbild | null;
    vlRohMerken(art: Art, frames: Bildquelle[], vorlage?: { id?: string } | null): void;
  }
}

const FRAMES_HOECHSTENS = 6;
const GILT_MS = 10 * 60_000;
const GUETE = 0.92;
const ABLEGEN = /^\/api\/photos\?source=booth&mode=(?:photo|strip)(?!\w)/;

function alsJpeg(frame: Bildquelle): Promise<Blob | null> {
  let flaeche = frame;
  if (!(flaeche instanceof HTMLCanvasElement)) {
    const { b, h } = bildMasse(frame);
    if (!b || !h) return Promise.resolve(null);
    const [kopie, stift] = leinwand(b, h);
    stift.drawImage(frame, 0, 0);
    flaeche = kopie;
  }
  const fertige = flaeche;
  return new Promise((fertig) => fertige.toBlob(fertig, 'image/jpeg', GUETE));
}

async function hochladen(name: string, { art, frames, vorlage }: Rohbild): Promise<void> {
  for (const [i, frame] of frames.entries()) {
    const datei = await alsJpeg(frame);
    if (!datei) return;
    const angaben = new URLSearchParams({ i: String(i), n: String(frames.length), art });
    if (vorlage) angaben.set('vorlage', vorlage);
    await fetch(`/api/roh/${encodeURIComponent(name)}?${angaben}`, {
      method: 'POST',
      headers: { 'Content-Type': 'image/jpeg' },
      body: datei,
    });
  }
}

/** Of pictures that are stored once their sheet is printed; until then somebody may pose again. */
const gehaltene = new Set<Rohbild>();

/** Keeps the frames of the last capture, whoever poses next, until they are let go. */
export function rohbildHalten(): () => void {
  const roh = window.vlRoh;
  if (roh) gehaltene.add(roh);
  return () => void (roh && gehaltene.delete(roh));
}

/** The frames that belong to an upload; whoever asks takes them, so that they are sent once. */
function frames(ziel: RequestInfo | URL, optionen?: RequestInit): Rohbild | null {
  const adresse = ziel instanceof Request ? ziel.url : String(ziel);
  if (optionen?.method !== 'POST' || !ABLEGEN.test(adresse)) return null;
  const code = new URLSearchParams(adresse).get('runde');
  const roh = [window.vlRoh, ...gehaltene].find((eines) => eines?.code === code);
  if (!roh || booth.SETTINGS.rohBehalten === false || Date.now() - roh.zeit >= GILT_MS) return null;
  gehaltene.delete(roh);
  if (window.vlRoh === roh) window.vlRoh = null;
  return roh;
}

async function mitgeben(roh: Rohbild, antwort: Promise<Response>): Promise<void> {
  const abgelegt = await antwort
    .then<Partial<Photoantwort>>((a) => a.clone().json())
    .catch(() => null);
  if (abgelegt?.ok && abgelegt.photo?.name) await hochladen(abgelegt.photo.name, roh);
  // The picture is sent once more when the box answers again.
  else window.vlRoh ??= roh;
}

/** Watches the page's requests: a picture can be stored by keeping, printing or the wall. */
export function rohbilderBehalten(): void {
  window.vlRoh = null;
  window.vlRohMerken = (art, frames, vorlage) => {
    const gemerkte = Array.from(frames ?? []).slice(0, FRAMES_HOECHSTENS);
    const dabei = { vorlage: vorlage?.id || null, code: booth.BILD, zeit: Date.now() };
    window.vlRoh = gemerkte.length ? { art, frames: gemerkte, ...dabei } : null;
  };
  const fragen = window.fetch.bind(window);
  window.fetch = (ziel, optionen) => {
    const antwort = fragen(ziel, optionen);
    zierde('Rohbilder', () => {
      const roh = frames(ziel, optionen);
      return roh && mitgeben(roh, antwort);
    });
    return antwort;
  };
}
