/*
 * Joins the microphone, a recorder and the page's button, meter and clock into one recording that
 * goes to a callback when it ends. A tap on umschalten either runs beginnen or calls the stop
 * function that beginnen has left in beenden. beginnen then waits for the clip, hands on sound and
 * length, and resets everything in its finally block.
 */
import { mitschneiden } from '../../animationen/seite/clip/mitschnitt.ts';
import { element } from '../../seite/bau.ts';
import { ueberallHoerbar } from './hoerbar.ts';
import { mikrofonOeffnen } from './mikrofon.ts';

/** One recording of a guest's voice, with the button, the meter and the clock that belong to it. */
export interface Stimme {
  readonly laeuft: boolean;
  /** Begins or ends the recording. Fails without a microphone. */
  umschalten(): Promise<void>;
  beenden(): void;
}

const HOECHSTENS_S = 60;
const TAKT_MS = 90;
const STUECK_MS = 500;
const FEINHEIT = 64;
const BALKEN = 18;
const BALKEN_PX = { von: 4, bis: 34 };

/**
 * Rounds down to whole seconds: 65.9 becomes 1:05.
 */
export const alsMinuten = (sekunden: number): string =>
  `${Math.floor(sekunden / 60)}:${String(Math.floor(sekunden % 60)).padStart(2, '0')}`;

export function stimme(fertig: (ton: Blob, sekunden: number) => void): Stimme {
  const knopf = element('aufnahme');
  const balken = Array.from({ length: BALKEN }, () => document.createElement('i'));
  element('pegel').replaceChildren(...balken);
  let beenden: (() => void) | undefined;
  /** From the first touch on: the microphone takes a moment, in which an impatient guest taps again. */
  let laufend: Promise<void> | undefined;
  // Cleared by the outer beenden, so that a recording called off while the microphone is still
  // opening never starts.
  let gewollt = false;

  function zeigen(laeuft: boolean, beschriftung: string) {
    knopf.classList.toggle('laeuft', laeuft);
    knopf.setAttribute('aria-label', beschriftung);
  }

  async function beginnen() {
    const mikrofon = await mikrofonOeffnen(FEINHEIT);
    // Who has gone back in that moment is not recorded unseen.
    if (!gewollt) return mikrofon.schliessen();
    const { clip, starten, stoppen } = mitschneiden(mikrofon.strom, {
      audioBitsPerSecond: 64_000,
    });
    const beginn = performance.now();
    const sekunden = () => (performance.now() - beginn) / 1000;
    const pegel = new Uint8Array(mikrofon.bild.frequencyBinCount);

    const uhr = setInterval(() => {
      element('zeit').textContent = alsMinuten(sekunden());
      mikrofon.bild.getByteFrequencyData(pegel);
      balken.forEach((einer, i) => {
        // Scales a byte to the bar's height, leaving out the lowest band: 128 gives about 17
        // pixels, and anything under 4 is raised to 4.
        const hoehe = ((pegel[i + 1] ?? 0) / 255) * BALKEN_PX.bis;
        einer.style.height = `${Math.max(BALKEN_PX.von, hoehe)}px`;
      });
      if (sekunden() >= HOECHSTENS_S) stoppen();
    }, TAKT_MS);
    starten(STUECK_MS);
    // From here on laeuft is true and the next tap stops the recording.
    beenden = stoppen;
    zeigen(true, 'Aufnahme beenden');

    try {
      const ton = await clip;
      // The limit is only checked every 90 ms, so the measured time can run a little past 60
      // seconds.
      const dauer = Math.min(sekunden(), HOECHSTENS_S);
      fertig(await ueberallHoerbar(ton), dauer);
    } finally {
      beenden = undefined;
      clearInterval(uhr);
      mikrofon.schliessen();
      zeigen(false, 'Neu aufnehmen');
      for (const einer of balken) einer.style.height = '';
    }
  }

  return {
    get laeuft() {
      return beenden !== undefined;
    },
    async umschalten() {
      if (beenden) return beenden();
      gewollt = true;
      // A second tap during the opening joins the same attempt instead of asking for another
      // microphone, and fails with it if it fails.
      laufend ??= beginnen().finally(() => {
        laufend = undefined;
      });
      await laufend;
    },
    beenden() {
      gewollt = false;
      beenden?.();
    },
  };
}
