/** Short clips, with the film in every frame where the phone can record what is drawn. */
import { type Mitschnitt, mitschneiden } from '../../../animationen/seite/clip/mitschnitt.ts';
import { element } from '../../../seite/bau.ts';
import { masse } from '../../../seite/bild.ts';
import { bildlauf, leinwand } from '../../../seite/leinwand.ts';
import { anwenden } from '../filmsorte.ts';
import { klick } from './klick.ts';
import { auffrischen, melden, stand } from './stand.ts';
import { gespiegelt, livebild, sucher } from './sucher.ts';

const KANTE = 720;
const BILDER_JE_S = 24;
const STUECK_MS = 250;
const GEHT_NICHT = 'Videos gehen auf diesem Handy nicht.';

const gerade = (px: number) => Math.round(px) & ~1;

/** What the recorder sees, and how a frame of it is drawn; without the latter it sees the camera itself. */
function filmen(strom: MediaStream): { quelle: MediaStream; malen?: () => void } {
  const video = livebild();
  const [b, h] = masse(video);
  const massstab = Math.min(1, KANTE / Math.max(b, h));
  const [breite, hoehe] = [gerade(b * massstab), gerade(h * massstab)];
  const [flaeche, stift] = leinwand(breite, hoehe, { willReadFrequently: true });
  if (!('captureStream' in flaeche)) return { quelle: strom };
  const { look = 'pur', stempel } = stand.kamera ?? {};
  const spiegeln = gespiegelt();
  const malen = () => {
    if (spiegeln) stift.setTransform(-1, 0, 0, 1, breite, 0);
    stift.drawImage(video, 0, 0, breite, hoehe);
    stift.resetTransform();
    anwenden(stift, breite, hoehe, look, { leck: 0, ...(stempel && { datum: new Date() }) });
  };
  malen();
  const spuren = [
    ...flaeche.captureStream(BILDER_JE_S).getVideoTracks(),
    ...strom.getAudioTracks(),
  ];
  return { quelle: new MediaStream(spuren), malen };
}

let laufend: Mitschnitt | undefined;

function zeigen(nimmtAuf: boolean): void {
  sucher.nimmtAuf = nimmtAuf;
  element('ausloeser').classList.toggle('laeuft', nimmtAuf);
  element('aufnahme').hidden = !nimmtAuf;
  element('ring').style.strokeDashoffset = '1';
  klick(0.6);
  auffrischen();
}

/** Starts a clip, or ends the one that runs; hands it over when it is done. */
export async function clipAufnehmen(ablegen: (clip: Blob | null) => Promise<void>): Promise<void> {
  if (laufend) {
    laufend.stoppen();
    return;
  }
  const { strom } = sucher;
  if (!strom || !('MediaRecorder' in window)) {
    melden(GEHT_NICHT);
    return;
  }
  const { malen, quelle } = filmen(strom);
  try {
    laufend = mitschneiden(quelle, { videoBitsPerSecond: 3_000_000 });
    laufend.starten(STUECK_MS);
  } catch {
    laufend = undefined;
    melden(GEHT_NICHT);
    return;
  }
  const { clip, stoppen } = laufend;
  const laenge = 1000 * (stand.kamera?.video.sek ?? 10);
  zeigen(true);
  const beginn = performance.now();
  let gemalt = 0;
  const lauf = bildlauf('Clip', (jetzt) => {
    const seit = jetzt - beginn;
    // More than the recorder takes would only warm the phone.
    if (malen && Math.floor((seit * BILDER_JE_S) / 1000) !== gemalt) {
      gemalt = Math.floor((seit * BILDER_JE_S) / 1000);
      malen();
    }
    element('ring').style.strokeDashoffset = String(1 - Math.min(1, seit / laenge));
    return true;
  });
  // A page in the background draws nothing, but its time runs too.
  const ende = setTimeout(stoppen, laenge);
  const datei = await clip.catch(() => null);
  clearTimeout(ende);
  lauf.stop();
  laufend = undefined;
  zeigen(false);
  await ablegen(datei);
}
