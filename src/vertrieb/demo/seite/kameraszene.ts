/**
 * The page as a photo booth: the visitor's own camera, a countdown, a print. Nothing leaves the page,
 * and the camera is on only for as long as a shot takes and the booth is in view.
 */
import { warten } from '../../../seite/bereit.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { AUSLAUFEND, SANFT } from '../../bewegung/seite/bewegung.ts';
import { abzugZeichnen } from './kameraabzug.ts';

const HINWEISE = {
  laeuft: 'Läuft nur in deinem Browser. Kein Bild wird gesendet oder gespeichert.',
  ohne: 'Ohne Kamera geht es auch — hier ein erzeugter Beispielabzug. An der echten Box hängt eine Webcam oder Spiegelreflex.',
  unsicher: 'Die Kamera gibt der Browser nur über HTTPS frei. Hier ein erzeugter Beispielabzug.',
  keine: 'Dieses Gerät meldet keine Kamera. Hier ein erzeugter Beispielabzug.',
};
const WUNSCH: MediaStreamConstraints = {
  video: { facingMode: 'user', width: { ideal: 1280 }, height: { ideal: 1280 } },
  audio: false,
};

const anhalten = (strom: MediaStream) => {
  for (const spur of strom.getTracks()) spur.stop();
};

/** What is waited for, unless the shot is broken off first. */
function bis<T>(versprechen: Promise<T>, schuss: AbortSignal): Promise<T> {
  // Breaking off only ends the waiting; the promise itself runs on, and whatever it brings later
  // is ignored here. A signal that is already aborted gets no event any more, hence the check
  // before listening.
  return new Promise((weiter, nein) => {
    const abbrechen = () => nein(schuss.reason);
    if (schuss.aborted) abbrechen();
    schuss.addEventListener('abort', abbrechen);
    versprechen.then(weiter, nein);
  });
}

export function kameraszene(geraet: HTMLElement): void {
  const teil = <T extends HTMLElement>(auswahl: string) => geraet.querySelector<T>(auswahl)!;
  const sucher = teil('.sucher');
  const video = teil<HTMLVideoElement>('.sucher video');
  const ausloeser = teil<HTMLButtonElement>('.ausloeser');
  const zaehler = teil('.zaehler');
  const abzug = teil('.abzug');
  const leinwand = teil<HTMLCanvasElement>('.abzug canvas');
  const blitz = document.querySelector<HTMLElement>('.blitz');
  const ruhe = bewegungRuht();
  let strom: MediaStream | undefined;
  let schuss: AbortController | undefined;

  const knopf = (text: string) => {
    teil('.ausloeser [data-text]').textContent = text;
  };
  const hinweis = (text: string) => {
    const zeile = geraet.querySelector('.ausloeser-hinweis');
    if (zeile) zeile.textContent = text;
  };

  // May be called at any time and more than once: without a stream it returns at once.
  function stromAus(): void {
    if (!strom) return;
    anhalten(strom);
    strom = undefined;
    video.srcObject = null;
    sucher.classList.remove('laeuft');
  }

  async function kameraAn(signal: AbortSignal): Promise<void> {
    const frage = navigator.mediaDevices.getUserMedia(WUNSCH);
    // Whoever answers after scrolling on must not be filmed.
    frage.then((spaet) => signal.aborted && anhalten(spaet)).catch(() => {});
    strom = await bis(frage, signal);
    video.srcObject = strom;
    await bis(video.play(), signal);
    sucher.classList.add('laeuft');
  }

  // Each number stands for 820 ms, so counting from 3 takes about 2.5 seconds. The `finally` hides
  // the counter even when the shot is broken off between two numbers.
  async function zaehlen(von: number, signal: AbortSignal): Promise<void> {
    if (ruhe) return;
    zaehler.classList.add('an');
    try {
      for (let zahl = von; zahl > 0; zahl--) {
        zaehler.textContent = String(zahl);
        zaehler.animate({ scale: [1.35, 1] }, { duration: 420, easing: AUSLAUFEND });
        await bis(warten(820), signal);
      }
    } finally {
      zaehler.classList.remove('an');
    }
  }

  async function blitzen(): Promise<void> {
    if (ruhe || !blitz) return;
    // The flash is brightest after 60 of its 560 ms.
    const lauf = blitz.animate(
      [{ opacity: 0 }, { opacity: 0.92, offset: 0.06 / 0.56, easing: SANFT }, { opacity: 0 }],
      560,
    );
    // The timer makes sure that the shot goes on after 900 ms even if the animation does not
    // report its end.
    await Promise.race([lauf.finished, warten(900)]);
  }

  /** Answers whether the camera shows the picture to take. */
  async function aufnehmen(signal: AbortSignal): Promise<boolean> {
    // Browsers offer no `mediaDevices` on an insecure page, so that reason is looked at first;
    // otherwise the visitor would read that the device has no camera.
    if (!window.isSecureContext || !navigator.mediaDevices) {
      hinweis(window.isSecureContext ? HINWEISE.keine : HINWEISE.unsicher);
      await blitzen();
      return false;
    }
    try {
      knopf('Kamera wird gefragt …');
      await kameraAn(signal);
      hinweis(HINWEISE.laeuft);
      knopf('Gleich …');
      await bis(warten(700), signal);
      await zaehlen(3, signal);
      await bis(blitzen(), signal);
      // A camera that was lost during the countdown leaves an inactive stream, and the sample is
      // shown instead.
      return strom?.active === true;
    } catch {
      hinweis(HINWEISE.ohne);
      knopf('Beispiel zeigen');
      // Whoever scrolled on reads something else by now.
      if (!signal.aborted) await blitzen();
      return false;
    }
  }

  function zeigen(kamera?: HTMLVideoElement): void {
    abzugZeichnen(leinwand, kamera);
    abzug.classList.add('da');
    geraet.classList.add('hat-abzug');
    if (ruhe) return;
    // Only the start is given; the browser takes the end from the print's own style, so it lands
    // wherever the stylesheet puts it.
    abzug.animate([{ offset: 0, translate: '0 -28px', rotate: '-7deg', scale: 0.9 }], {
      duration: 850,
      easing: AUSLAUFEND,
    });
  }

  // Disabling the shutter is not enough, because `data-nochmal` starts a shot as well; `schuss`
  // keeps a second one from beginning while one runs.
  async function ausloesen(): Promise<void> {
    if (schuss) return;
    schuss = new AbortController();
    ausloeser.disabled = true;
    abzug.classList.remove('da');
    geraet.classList.remove('hat-abzug');
    try {
      const live = await aufnehmen(schuss.signal);
      // The print has to be drawn before `stromAus` in the `finally` takes the picture away from
      // the video. A shot that was broken off also ends here, with the sample.
      zeigen(live ? video : undefined);
    } finally {
      stromAus();
      ausloeser.disabled = false;
      knopf('Noch einmal');
      schuss = undefined;
    }
  }

  // Abort comes first, so that the running shot stops waiting; without a shot only the stream is
  // looked at.
  const abbrechen = () => {
    schuss?.abort();
    stromAus();
  };
  ausloeser.addEventListener('click', ausloesen);
  geraet.querySelector('[data-nochmal]')?.addEventListener('click', ausloesen);
  window.addEventListener('pagehide', abbrechen);
  new IntersectionObserver(
    (stellen) => {
      // Several changes may arrive in one call, and only the last one tells where the booth is
      // now.
      if (!stellen.at(-1)?.isIntersecting) abbrechen();
    },
    { threshold: 0.05 },
  ).observe(geraet);
}
