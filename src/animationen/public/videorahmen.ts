/**
 * Gives a clip a title card before it, one after it, and music. It either completes with a whole
 * clip or fails, and then the guest keeps the clip as it was recorded.
 */
import { klemmen } from '../../gemeinsam/pruefen.ts';
import { logoLaden } from '../../seite/bild.ts';
import { abspielen, type Clip, clipLaden, flaecheFuer } from '../seite/clip/clip.ts';
import { mitschneiden } from '../seite/clip/mitschnitt.ts';
import { type Karte, karteMalen, karteZeigen } from '../seite/clip/titelkarte.ts';
import { type Tonspur, tonspur } from '../seite/clip/ton.ts';
import type { Musik } from './musik.ts';

export interface RahmenOptionen {
  /** The cards are made unless these say no, and only when there is something to show on them. */
  vorspann?: boolean;
  abspann?: boolean;
  /** Length of a card: 0.8 to 5, 2 when none is given. */
  sek?: number;
  titel?: string;
  unterzeile?: string;
  logo?: string;
  /** The operator's music file; it wins over a style. */
  musikUrl?: string;
  musikStil?: string;
  /** 0 to 1; 0.6 when none is given. */
  lautstaerke?: number;
  hintergrund?: string;
  schrift?: string;
  schriftart?: string;
}

const BITRATE = 6_000_000;

async function musikHolen(url: string, { audio }: Tonspur): Promise<AudioBuffer> {
  const antwort = await fetch(url, { cache: 'force-cache' });
  if (!antwort.ok) throw new Error(`Musik nicht abrufbar (HTTP ${antwort.status})`);
  return audio.decodeAudioData(await antwort.arrayBuffer());
}

/** Music for this many seconds, fading out at their end; it plays once it is started. */
function musikSpur(spur: Tonspur, buffer: AudioBuffer, sekunden: number, laut: number) {
  const { audio, ziel } = spur;
  const quelle = new AudioBufferSourceNode(audio, { buffer, loop: buffer.duration < sekunden });
  const regler = new GainNode(audio, { gain: laut });
  const jetzt = audio.currentTime;
  regler.gain.setValueAtTime(laut, jetzt + Math.max(0, sekunden - 0.6));
  regler.gain.linearRampToValueAtTime(0.0001, jetzt + sekunden);
  quelle.connect(regler).connect(ziel);
  return quelle;
}

async function veredeln(datei: Blob, optionen: RahmenOptionen = {}): Promise<Blob> {
  const { titel = '', unterzeile = '', logo, musikUrl } = optionen;
  const mitKarte = !!(titel || unterzeile || logo);
  const vorspann = mitKarte && optionen.vorspann !== false;
  const abspann = mitKarte && optionen.abspann !== false;
  const musik: Musik | undefined = window.VLMusik;
  const stil = musikUrl ? undefined : musik?.stile.find((s) => s === optionen.musikStil);
  if (!vorspann && !abspann && !musikUrl && !stil) return datei;

  const clip = await clipLaden(datei);
  let spur: Tonspur | undefined;
  try {
    const sek = klemmen(Number(optionen.sek) || 2, 0.8, 5);
    const gesamt = clip.laenge + (vorspann ? sek : 0) + (abspann ? sek : 0);
    const karte: Karte = {
      titel,
      unterzeile,
      logo: await logoLaden(logo),
      hintergrund: optionen.hintergrund || '#000',
      schrift: optionen.schrift || '#fff',
      schriftart: optionen.schriftart || 'sans-serif',
    };
    let quelle: AudioBufferSourceNode | undefined;
    if (musikUrl || stil) {
      spur = await tonspur();
      const buffer = musikUrl
        ? await musikHolen(musikUrl, spur)
        : await musik!.puffer(stil!, gesamt, spur.audio.sampleRate);
      quelle = musikSpur(spur, buffer, gesamt, klemmen(optionen.lautstaerke ?? 0.6, 0, 1));
    }
    return await aufzeichnen(clip, { karte, sek, vorspann, abspann, gesamt, spur, quelle });
  } finally {
    clip.frei();
    spur?.schliessen();
  }
}

interface Ablauf {
  karte: Karte;
  sek: number;
  vorspann: boolean;
  abspann: boolean;
  /** Seconds from the first card to the last. */
  gesamt: number;
  spur?: Tonspur;
  quelle?: AudioBufferSourceNode;
}

async function aufzeichnen(clip: Clip, ablauf: Ablauf): Promise<Blob> {
  const { karte, sek, vorspann, abspann, gesamt, spur, quelle } = ablauf;
  const stift = flaecheFuer(clip.video);
  const stream = stift.canvas.captureStream(30);
  for (const track of spur?.ziel.stream.getAudioTracks() ?? []) stream.addTrack(track);
  const mitschnitt = mitschneiden(stream, { videoBitsPerSecond: BITRATE });
  karteMalen(stift, karte, vorspann ? 0 : 1);
  // However slow the machine is: what has been recorded by then is the clip.
  const notbremse = setTimeout(mitschnitt.stoppen, (gesamt + 3) * 1000);
  try {
    mitschnitt.starten(250);
    quelle?.start();
    if (vorspann) await karteZeigen(stift, karte, sek);
    await abspielen(clip, stift);
    if (abspann) await karteZeigen(stift, karte, sek);
  } finally {
    clearTimeout(notbremse);
    mitschnitt.stoppen();
  }
  return mitschnitt.clip;
}

const rahmen = { veredeln };
export type VideoRahmen = typeof rahmen;

declare global {
  interface Window {
    VLVideoRahmen?: VideoRahmen;
  }
}
window.VLVideoRahmen = rahmen;
