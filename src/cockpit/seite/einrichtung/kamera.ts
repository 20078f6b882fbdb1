/*
 * Finds the webcam or the SLR camera, shows its live picture, and reports the state to the
 * checklist. Each check first shuts down what ran before and raises a counter; the steps after an
 * await compare their own number with it and give up when a newer check or a shutdown came
 * between. The webcam delivers a stream to the video element, the SLR single pictures that a timer
 * fetches. A still is taken from whichever of the two is the current source and kept as a data
 * URL.
 */
import { html } from 'lit-html';
import type { Einrichtung } from '../../../kamera/gemeinsam/kamera.ts';
import { element } from '../../../seite/bau.ts';
import { danach, warten } from '../../../seite/bereit.ts';
import { stiftVon } from '../../../seite/leinwand.ts';
import { grundVon, holen, senden } from '../../../seite/netz.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { knopf, type Punkt } from './pruefliste.ts';

export type Quelle = 'webcam' | 'dslr';

/**
 * Milliseconds between two live pictures of the SLR, thus 2.5 a second.
 */
const BILDTAKT = 400;
/** The camera program needs a moment until it sees the camera. */
const ANLAUF = 1500;
const PROBEFOTO_SICHTBAR = 2200;

/**
 * Keyed by the `name` of the exception that `getUserMedia` rejects with; other names get a general
 * sentence.
 */
const FEHLER: Readonly<Record<string, string>> = {
  NotAllowedError:
    'Windows erlaubt Velmaris die Kamera nicht. Unter Einstellungen → Datenschutz → Kamera freigeben.',
  NotFoundError: 'Keine Webcam angeschlossen. Kabel prüfen oder auf Spiegelreflex umstellen.',
  NotReadableError: 'Die Webcam ist belegt. Programme wie Teams oder Zoom schließen.',
};

/** Shows what the camera sees, or what keeps it from seeing. */
export function kamera(setzen: (punkt: Punkt) => void) {
  const video = element<HTMLVideoElement>('kamVideo');
  const dslr = element<HTMLImageElement>('kamDslr');
  const foto = element<HTMLCanvasElement>('kamFoto');
  const leer = element('kamLeer');
  let quelle: Quelle = 'webcam';
  let strom: MediaStream | undefined;
  let takt: ReturnType<typeof setInterval> | undefined;
  // Data URL of the last still, empty before the first. A new check hides the canvas but keeps
  // this.
  let probefoto = '';
  // Number of the current check. Whoever awaits something compares the number it was given with
  // this one before it touches the page.
  let durchgang = 0;
  /** Why the camera program could not be started, until the next check has told it. */
  let startfehler = '';

  // Writes over the picture area; an empty text uncovers it.
  const stumm = (text: string) => {
    leer.textContent = text;
    leer.hidden = text === '';
  };
  const stoppen = (welcher: MediaStream | undefined) => {
    for (const spur of welcher?.getTracks() ?? []) spur.stop();
  };
  const webcamAus = () => {
    stoppen(strom);
    strom = undefined;
    video.srcObject = null;
  };
  // Raising the number also makes answers still under way worthless, so a webcam granted after
  // this is stopped again.
  const aus = () => {
    durchgang++;
    webcamAus();
    clearInterval(takt);
  };

  // Also the way to change the source: set `quelle`, then call this. The setter alone switches
  // nothing.
  async function pruefen(): Promise<void> {
    aus();
    foto.hidden = true;
    for (const k of document.querySelectorAll<HTMLElement>('[data-quelle]')) {
      k.ariaChecked = String(k.dataset.quelle === quelle);
    }
    video.hidden = quelle === 'dslr';
    dslr.hidden = true;
    // `durchgang` is read after `aus` has raised it, so this run holds the newest number.
    await (quelle === 'dslr' ? dslrPruefen(durchgang) : webcamPruefen(durchgang));
  }

  const gescheitert = (text: string, erneut = true) => {
    stumm(text);
    const tat = erneut ? knopf('Erneut suchen', pruefen) : undefined;
    setzen({ zustand: 'fehlt', text, tat });
  };

  async function webcamPruefen(meiner: number) {
    stumm('Kamera wird gesucht …');
    setzen({ zustand: 'laeuft', text: 'Webcam wird gesucht …' });
    // Browsers leave `mediaDevices` out where a page is not served securely. Searching again would
    // not help, hence no button.
    if (!navigator.mediaDevices) {
      gescheitert('Kein Kamerazugriff in diesem Fenster.', false);
      // Replaces the sentence just set over the picture; the checklist keeps the other one.
      stumm('Dieses Fenster darf keine Kamera öffnen.');
      return;
    }
    try {
      const neu = await navigator.mediaDevices.getUserMedia({
        video: { width: { ideal: 1920 }, height: { ideal: 1080 } },
      });
      // The stream arrived for a check that is over. Nobody else holds it, so without stopping its
      // tracks the camera would stay in use.
      if (meiner !== durchgang) return stoppen(neu);
      strom = neu;
      video.srcObject = neu;
      stumm('');
      const spur = neu.getVideoTracks()[0];
      const { width, height } = spur?.getSettings() ?? {};
      // Left out when the track does not tell its width; otherwise the row reads like „Webcam ·
      // 1920 × 1080. Du siehst …“.
      const groesse = width ? ` · ${width} × ${height}` : '';
      const text = `${spur?.label || 'Webcam'}${groesse}. Du siehst das Live-Bild links.`;
      setzen({ zustand: 'gut', text });
    } catch (fehler) {
      if (meiner !== durchgang) return;
      gescheitert(FEHLER[(fehler as Error).name] ?? 'Die Webcam liefert kein Bild.');
    }
  }

  async function dslrPruefen(meiner: number) {
    stumm('Spiegelreflex wird gesucht …');
    setzen({ zustand: 'laeuft', text: 'Spiegelreflex wird über digiCamControl gesucht …' });
    const stand = await holen<Einrichtung>('/api/kamera/einrichten');
    if (meiner !== durchgang) return;
    if (!stand) {
      gescheitert('Keine Antwort von der Kamera-Prüfung.');
      return;
    }
    const { antwortet, installiert, bezugsquelle, kameras } = stand;
    // A failed start explains more than the general next step, but only once: the following check
    // shows the box's own advice again. If the program answers after all, the failure is dropped
    // unseen.
    const naechstes = startfehler || stand.naechstes;
    startfehler = '';
    if (antwortet) {
      const name = kameras[0] || 'Spiegelreflex';
      setzen({ zustand: 'gut', text: `${name} über digiCamControl.` });
      stumm('');
      dslr.hidden = false;
      // A refusal is passed over here; if no picture comes, the image's error event says so.
      await senden('/api/kamera/live', 'POST', { an: true }).catch(() => {});
      // Without this second test, a check overtaken during the request would start a timer that
      // the newer one's `aus` had no chance to clear.
      if (meiner !== durchgang) return;
      takt = setInterval(() => {
        // The changing time makes each address new, so the browser fetches a picture instead of
        // showing a cached one.
        dslr.src = `/api/kamera/liveview.jpg?t=${Date.now()}`;
      }, BILDTAKT);
      return;
    }
    stumm(naechstes);
    if (installiert) {
      const tat = knopf('digiCamControl starten', programmStarten, '');
      setzen({ zustand: 'achtung', text: naechstes, tat });
      return;
    }
    const laden = html`<a class="knopf knopf--umriss" href=${bezugsquelle} target="_blank" rel="noopener">Herunterladen</a>`;
    const tat = [laden, knopf('Erneut suchen', pruefen)];
    setzen({ zustand: 'fehlt', text: naechstes, tat });
  }

  async function programmStarten() {
    setzen({ zustand: 'laeuft', text: 'digiCamControl wird gestartet …' });
    try {
      await senden('/api/kamera/starten', 'POST', {});
      await warten(ANLAUF);
    } catch (fehler) {
      // Kept for the check below, which would otherwise overwrite the reason with its own message.
      startfehler = `digiCamControl startet nicht: ${grundVon(fehler)}`;
    }
    // It may run all the same: somebody else started it, or on another computer.
    await pruefen();
  }

  dslr.addEventListener('error', () => stumm('Kamera antwortet, sendet aber kein Live-Bild.'));
  dslr.addEventListener('load', () => stumm(''));
  // Leaving the page releases the webcam and ends the timer.
  window.addEventListener('pagehide', aus);

  return {
    pruefen,
    aus,
    webcamAus,
    programmStarten,
    get quelle() {
      return quelle;
    },
    set quelle(neu) {
      quelle = neu;
    },
    probefoto: () => probefoto,
    /** Takes a still; nothing while the camera shows none. */
    aufnehmen(): boolean {
      const bild = quelle === 'dslr' ? dslr : video;
      const [b, h] =
        bild instanceof HTMLVideoElement
          ? [bild.videoWidth, bild.videoHeight]
          : [bild.naturalWidth, bild.naturalHeight];
      // Both sizes are 0 until the element has a picture, and a canvas of that size could not hold
      // a still.
      if (!b || !h) {
        stumm('Noch kein Bild da — erst muss die Kamera laufen.');
        return false;
      }
      foto.width = b;
      foto.height = h;
      const stift = stiftVon(foto);
      // Mirrors the webcam's still: x becomes b − x, so at a width of 1920 the left edge lands at
      // 1920. The SLR's picture stays as it is.
      if (quelle === 'webcam') stift.setTransform(-1, 0, 0, 1, b, 0);
      stift.drawImage(bild, 0, 0);
      probefoto = foto.toDataURL('image/jpeg', 0.9);
      foto.hidden = false;
      neuStarten(element('kamBild'), 'blitz');
      // Only the canvas disappears after 2.2 seconds; `probefoto` goes on answering the picture.
      danach(foto, PROBEFOTO_SICHTBAR, () => {
        foto.hidden = true;
      });
      return true;
    },
  };
}
