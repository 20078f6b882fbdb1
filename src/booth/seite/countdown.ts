/** The moments around a shot: announcement, countdown, flash, and the wait for the result. */
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { neuStarten, zierde } from '../../seite/zierde.ts';
import { beiwerk, symbol, type Warteanimation } from './beiwerk.ts';
import { hervorholen, istAktiv } from './schirme.ts';
import { booth, VORSCHAU } from './stand.ts';
import { eigenerText, L, toastWeg } from './texte.ts';

const ANSAGE_PAUSE_MS = 30_000;
const ANSAGE_HOECHSTENS_MS = 15_000;
let letzteAnsage = Number.NEGATIVE_INFINITY;

/**
 * The operator's clip before a countdown, at most once in a while, so that the shots of a strip
 * don't repeat it. Tells whether it played.
 */
const ansageVideoSpielen = ersetzbar(
  'ansageVideoSpielen',
  async (moment: 'bereit'): Promise<boolean> => {
    const datei = booth.SETTINGS.ansageVideo?.[moment];
    if (!datei || performance.now() - letzteAnsage < ANSAGE_PAUSE_MS) return false;
    letzteAnsage = performance.now();

    const video = bau('video');
    video.src = `/ansage-videos/${encodeURIComponent(datei)}`;
    video.playsInline = true;
    video.autoplay = true;
    const schicht = bau('div', { class: 'ansage-video' }, video);
    document.body.append(schicht);
    let notbremse: ReturnType<typeof setTimeout> | undefined;
    const zuEnde = new Promise<boolean>((fertig) => {
      video.onended = () => fertig(true);
      video.onerror = () => fertig(false);
      // Of a film whose coding it does not know, a browser plays the sound alone, over a dark screen.
      video.onloadedmetadata = () => {
        if (video.videoWidth === 0) fertig(false);
      };
      notbremse = setTimeout(() => fertig(true), ANSAGE_HOECHSTENS_MS);
      video.play().catch(() => {
        video.muted = true;
        video.play().catch(() => fertig(false));
      });
    });
    const gespielt = await zuEnde;
    clearTimeout(notbremse);
    video.pause();
    schicht.remove();
    return gespielt;
  },
);

/** What the screen says at the moment of the shot. */
function laechelText(): string {
  const sprache = beiwerk('BoothSprache')?.sprache ?? 'de';
  if (sprache !== 'de') return L('Lächeln!');
  const schluss = booth.SETTINGS.countdownDesign?.schluss?.trim();
  return schluss || eigenerText('countdown.cheese') || 'Lächeln!';
}

const countdownLauf = ersetzbar(
  'countdownLauf',
  async (
    von: number = booth.SETTINGS.countdown || 3,
    hinweis: string = 'Bereit machen …',
  ): Promise<void> => {
    hervorholen('countScreen');
    const buehne = element('cdStage');
    const { countdownStyle, countdownDesign, motiv } = booth.SETTINGS;
    const stimme = beiwerk('VelmarisVoice');
    const zaehlen = (zahl: number) => zierde('Ansage', () => stimme?.count(zahl));
    const cheese = () => zierde('Ansage', () => stimme?.cheese());
    try {
      const lauf = beiwerk('VelmarisCountdowns')?.play(buehne, {
        style: countdownStyle || 'ring',
        from: von,
        hint: L(hinweis),
        smileText: laechelText(),
        // In an editor no photo follows.
        blitz: VORSCHAU,
        design: { ...countdownDesign, motive: motiv?.liste ?? [] },
        onTick: zaehlen,
        onCheese: cheese,
      });
      // A countdown that never ends must not hold the guest.
      if (lauf) return await Promise.race([lauf, warten((von + 5) * 1000)]);
    } catch (fehler) {
      console.warn('Countdown:', fehler);
    }
    await schlichterCountdown(buehne, von, zaehlen, cheese);
  },
);

/** Counts in plain numbers when no countdown library is there. */
async function schlichterCountdown(
  buehne: HTMLElement,
  von: number,
  zaehlen: (zahl: number) => void,
  cheese: () => void,
): Promise<void> {
  const ziffer = bau('div', { class: 'cd-zahl' });
  buehne.replaceChildren(ziffer);
  for (let zahl = von; zahl > 0; zahl--) {
    ziffer.textContent = String(zahl);
    neuStarten(ziffer, 'schlag');
    zaehlen(zahl);
    await warten(1000);
  }
  const kamera = symbol('kamera');
  ziffer.replaceChildren(
    eigenerText('countdown.cheese') || (kamera.firstChild ? kamera : 'Cheese!'),
  );
  ziffer.classList.add('schluss');
  cheese();
  await warten(450);
}

/** Everything before a shot. */
export const countdown = ersetzbar(
  'countdown',
  async (von?: number, hinweis?: string): Promise<void> => {
    // The capture has begun: who is sent home during the announcement is not called back.
    hervorholen('countScreen');
    element('cdStage').replaceChildren();
    toastWeg();
    await ansageVideoSpielen('bereit');
    if (istAktiv('countScreen')) await countdownLauf(von, hinweis);
  },
);

export const doFlash = ersetzbar('doFlash', (): void => {
  if (booth.SETTINGS.kamera?.blitzBildschirm === false) return;
  neuStarten(element('flash'), 'an');
});

export interface Warten {
  w: Warteanimation | undefined;
  t0: number;
}

export const startWait = ersetzbar(
  'startWait',
  (meldung: string = 'Dein Foto wird fertig gemacht'): Warten => {
    hervorholen('countScreen');
    const buehne = element('cdStage');
    const t0 = performance.now();
    const texte = { message: L(meldung), sub: L('Einen Moment bitte') };
    try {
      const w = beiwerk('VelmarisCountdowns')?.wait(buehne, texte);
      if (w) return { w, t0 };
    } catch (fehler) {
      console.warn('Warteanimation:', fehler);
    }
    buehne.replaceChildren(
      bau(
        'div',
        { class: 'cd-warten' },
        bau('i'),
        bau('b', {}, texte.message),
        bau('span', {}, texte.sub),
      ),
    );
    return { w: undefined, t0 };
  },
);

/** Lets the wait be seen for a moment, so that nothing flickers past, then ends it. */
export const endWait = ersetzbar(
  'endWait',
  async ({ w, t0 }: Warten, mindestens: number = 750): Promise<void> => {
    const rest = mindestens - (performance.now() - t0);
    if (rest > 0) await warten(rest);
    if (!w) return;
    await Promise.race([new Promise<void>((fertig) => w.done(fertig)), warten(1000)]);
  },
);
