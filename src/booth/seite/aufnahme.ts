/** The capture modes: everything between the shutter and the result. */
import { mitschneiden } from '../../animationen/seite/clip/mitschnitt.ts';
import type { Modus } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { ergebnisRetten } from './ablage.ts';
import { beiwerk } from './beiwerk.ts';
import { bildfeldAus, bildfeldZeigen } from './bildfeld.ts';
import { bildHolen, bildVonEingebauter, filmquelle } from './bildquelle.ts';
import { countdown, doFlash, endWait, startWait } from './countdown.ts';
import { gemalt } from './dom.ts';
import { showReview } from './ergebnis.ts';
import { rohAufnahme, rohEntwickeln, rohMerken } from './filterwahl.ts';
import { hautGlaetten } from './haut.ts';
import { composeSingle, composeStrip, finishPhoto, streifenAufnahmen } from './komposition.ts';
import { vorlageWaehlen } from './layoutwahl.ts';
import { dateiAlsAdresse } from './leinwand.ts';
import { dslrAn, initCam, nurReflex } from './live.ts';
import { aktiverSchirm, istAktiv, show } from './schirme.ts';
import { serieAus, serieBild, serieStand, serieZeigen } from './serie.ts';
import { type Art, type Aufnahme, booth, naechstesBild, neueAufnahme, VORSCHAU } from './stand.ts';
import { toast } from './texte.ts';

const PAUSE_MS = 900;
const BOOM_MS = 2000;
const VIDEO_MAX = 30;
const VIDEO_BITRATE = 6_000_000;
/** In pieces, a recording without any picture is empty; in one, it has a header and looks whole. */
const STUECK_MS = 100;
/** A busy computer takes its time until it really records. */
const ANLAUF_MS = 5000;

/** Photos and strips can come from the reflex alone; clips need the live picture. */
export const kameraBereit = (modus = booth.mode): boolean =>
  booth.stream !== null || (dslrAn() && (modus === 'photo' || modus === 'strip'));

/** Whether guests may choose it: no clips where a reflex is the only camera. */
export const waehlbar = (modus: Modus): boolean => VORSCHAU || !nurReflex() || kameraBereit(modus);

let laeuft = false;
export const aufnahmeLaeuft = (): boolean => laeuft;

/** The operator has sent the booth home in the middle of a capture. */
class Verlassen extends Error {}

const verlassen = (): boolean => !['count', 'videoRec', 'wahl'].includes(aktiverSchirm());

/** Longer than any capture; a page that hangs in one has to load anew. */
const ABWARTEN_MS = 60_000;

/** Before the page goes away, guests who hold still get their picture, and all pictures are safe. */
export async function gastFertig(): Promise<void> {
  const beginn = performance.now();
  const wartet = () => laeuft && !verlassen() && performance.now() - beginn < ABWARTEN_MS;
  while (wartet()) await warten(200);
  await ergebnisRetten();
}

/** Ends the capture here when its screens no longer show. */
function nochDa(): void {
  if (verlassen()) throw new Verlassen();
}

/** Shows the wait, which brings its screen in front: never over the next guest's. */
function wartenZeigen(meldung: string) {
  nochDa();
  return startWait(meldung);
}

/**
 * Runs one capture up to the result. When it fails, the guest is back at the live picture and can
 * try again at once.
 */
async function aufnehmen(
  aufnahme: () => Promise<Aufnahme>,
  missglueckt = 'Das hat nicht geklappt. Bitte noch einmal versuchen.',
): Promise<void> {
  if (laeuft) return;
  laeuft = true;
  naechstesBild();
  try {
    const ergebnis = await aufnahme();
    nochDa();
    booth.lastCapture = neueAufnahme({ ...ergebnis, code: booth.BILD });
    booth.AUFNAHMEN += 1;
    showReview();
  } catch (fehler) {
    if (fehler instanceof Verlassen || verlassen()) return;
    console.error('Aufnahme:', fehler);
    show('liveScreen');
    toast(missglueckt);
  } finally {
    laeuft = false;
    serieAus();
  }
}

async function einBild(): Promise<HTMLCanvasElement> {
  nochDa();
  const bild = bildHolen();
  // A reflex takes its time, and whoever has seen the flash turns away.
  if (dslrAn()) await bild;
  doFlash();
  return hautGlaetten(await bild);
}

// Photo and strip

const capturePhoto = ersetzbar('capturePhoto', () =>
  aufnehmen(async () => {
    bildfeldZeigen('single', 0, 1);
    await countdown();
    const loest = dslrAn() ? wartenZeigen('Kamera löst aus') : null;
    const frame = await einBild();
    bildfeldAus();
    if (loest) await endWait(loest);
    return entwickeln('single', [frame], 'Dein Foto wird entwickelt');
  }),
);

const captureStrip = ersetzbar('captureStrip', () =>
  aufnehmen(async () => {
    const anzahl = streifenAufnahmen();
    const frames: HTMLCanvasElement[] = [];
    serieZeigen(anzahl);
    for (let i = 0; i < anzahl; i++) {
      if (i > 0) {
        await warten(PAUSE_MS);
        nochDa();
      }
      bildfeldZeigen('strip', i, anzahl);
      serieStand(i);
      await countdown(undefined, `Bild ${i + 1} von ${anzahl}`);
      const frame = await einBild();
      frames.push(frame);
      serieBild(i, frame);
    }
    bildfeldAus();
    serieAus();
    return entwickeln('strip', frames, 'Deine Fotostreifen werden gebaut');
  }),
);

/** Lets the guest choose the layout and composes the frames. */
async function entwickeln(
  art: Art,
  frames: HTMLCanvasElement[],
  meldung: string,
): Promise<Aufnahme> {
  nochDa();
  const vorlage = await vorlageWaehlen(art, frames);
  const wartet = wartenZeigen(meldung);
  await gemalt();
  booth.lastRoh = rohAufnahme() ? { art, frames, vorlage } : null;
  booth.lastFoto = (!booth.lastRoh && art === 'single' && frames[0]) || null;
  let dataUrl: string;
  if (booth.lastRoh) dataUrl = await rohEntwickeln();
  else {
    rohMerken(art, frames, vorlage);
    dataUrl = await finishPhoto(
      art === 'strip'
        ? await composeStrip(frames, vorlage)
        : await composeSingle(frames[0]!, vorlage),
    );
  }
  await endWait(wartet);
  return { dataUrl, type: 'image', isStrip: art === 'strip', vorlage };
}

// GIF

const GIF_BREITE = 480;
/** Long enough for another face, short enough to stay one movement. */
const GIF_ABSTAND_MS = 450;

const captureGif = ersetzbar('captureGif', () =>
  aufnehmen(async () => {
    const { bilder = 6, msProBild = 180, pingpong = true } = booth.SETTINGS.gif ?? {};
    await countdown();
    nochDa();
    element('cdStage').replaceChildren();
    serieZeigen(bilder);
    const frames: HTMLCanvasElement[] = [];
    for (let i = 0; i < bilder; i++) {
      serieStand(i);
      await warten(GIF_ABSTAND_MS);
      nochDa();
      // A reflex is too slow for a movement.
      const frame = await bildVonEingebauter();
      frames.push(frame);
      serieBild(i, frame);
    }
    serieAus();
    const wartet = wartenZeigen('Dein GIF wird gebaut');
    const encoder = beiwerk('VelmarisGif');
    const [erstes] = frames;
    if (!encoder || !erstes) throw new Error('Der GIF-Baustein fehlt.');
    const hoehe = Math.round((GIF_BREITE * erstes.height) / erstes.width);
    const datei = await encoder.bauen(frames, { breite: GIF_BREITE, hoehe, msProBild, pingpong });
    const dataUrl = await dateiAlsAdresse(datei);
    await endWait(wartet);
    return { dataUrl, type: 'gif', isStrip: false };
  }, 'Das GIF hat nicht geklappt. Bitte noch einmal versuchen.'),
);

// Clips

/** Records the camera until it is stopped; completes when the first picture is in the clip. */
async function filmen(ton: MediaStreamTrack[] = []) {
  const { spuren, ende } = filmquelle();
  const stream = new MediaStream([...spuren, ...ton]);
  const { starten, stoppen, laeuft, clip } = mitschneiden(stream, {
    videoBitsPerSecond: VIDEO_BITRATE,
  });
  clip.then(ende, ende);
  starten(STUECK_MS);
  await Promise.race([laeuft, warten(ANLAUF_MS)]);
  return { clip, stop: stoppen };
}

const captureBoomerang = ersetzbar('captureBoomerang', () =>
  aufnehmen(async () => {
    await countdown();
    nochDa();
    element('cdStage').replaceChildren();
    const { clip, stop } = await filmen();
    toast('Und Action!', BOOM_MS);
    await warten(BOOM_MS);
    stop();
    nochDa();
    const fertig = await videoRahmenAnlegen(await clip);
    return { dataUrl: await dateiAlsAdresse(fertig), type: 'video', isStrip: false };
  }),
);

/** Adds title cards and music, when the operator wants them; else the clip stays as it is. */
async function videoRahmenAnlegen(clip: Blob): Promise<Blob> {
  const { videoRahmen: rahmen, eventName, logo } = booth.SETTINGS;
  const bibliothek = beiwerk('VLVideoRahmen');
  if (!rahmen?.aktiv || !bibliothek) return clip;
  const wartet = startWait('Dein Video wird fertig');
  const { backgroundColor, color, fontFamily } = getComputedStyle(document.body);
  try {
    return await bibliothek.veredeln(clip, {
      vorspann: rahmen.vorspann !== false,
      abspann: rahmen.abspann !== false,
      sek: rahmen.sek,
      titel: eventName?.trim() ?? '',
      logo: logo || undefined,
      musikUrl: rahmen.musik ? `/videorahmen/${encodeURIComponent(rahmen.musik)}` : undefined,
      musikStil: rahmen.musik ? undefined : (rahmen.stil ?? undefined),
      lautstaerke: rahmen.lautstaerke,
      hintergrund: backgroundColor === 'rgba(0, 0, 0, 0)' ? '#000' : backgroundColor,
      schrift: color,
      schriftart: fontFamily,
    });
  } catch (fehler) {
    console.warn('Video-Rahmen:', (fehler as Error)?.message ?? fehler);
    return clip;
  } finally {
    await endWait(wartet, 0);
  }
}

let videoStoppen: (() => void) | null = null;

export const startVideoRecording = ersetzbar('startVideoRecording', async (): Promise<void> => {
  if (!booth.stream) return toast('Keine Kamera aktiv');
  await aufnehmen(async () => {
    await countdown(3, 'Deine Botschaft …');
    nochDa();
    const mikrofon = await navigator.mediaDevices.getUserMedia({ audio: true }).catch(() => null);
    let takt: ReturnType<typeof setInterval> | undefined;
    try {
      const ton = mikrofon?.getAudioTracks() ?? [];
      element('cdStage').replaceChildren();
      const bild = booth.stream;
      const { clip, stop } = await filmen(ton);
      videoStoppen = stop;
      nochDa();
      let sekunden = 0;
      element('recTime').textContent = '0';
      takt = setInterval(() => {
        sekunden += 1;
        element('recTime').textContent = String(sekunden);
        // Without the camera the sound alone would go on.
        const vorbei = booth.stream !== bild || !istAktiv('videoRecScreen');
        if (sekunden >= VIDEO_MAX || vorbei) stop();
      }, 1000);
      show('videoRecScreen');
      return { dataUrl: await dateiAlsAdresse(await clip), type: 'video', isStrip: false };
    } finally {
      clearInterval(takt);
      videoStoppen?.();
      videoStoppen = null;
      for (const spur of mikrofon?.getTracks() ?? []) spur.stop();
    }
  });
});

export const stopVideoRecording = ersetzbar('stopVideoRecording', (): void => videoStoppen?.());

const ARTEN = {
  photo: capturePhoto,
  strip: captureStrip,
  boomerang: captureBoomerang,
  gif: captureGif,
  video: startVideoRecording,
};

export function aufnahmeVerdrahten(): void {
  element('shutter').addEventListener('click', () => {
    if (kameraBereit()) return ARTEN[booth.mode]();
    toast('Keine Kamera aktiv');
    // A camera that was busy or loose may be there at the next touch.
    if (!VORSCHAU) initCam();
  });
  element('stopVideoBtn').addEventListener('click', () => stopVideoRecording());
}
