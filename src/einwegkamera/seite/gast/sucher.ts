/** The viewfinder: the phone's camera where the browser lends it. */
import { element } from '../../../seite/bau.ts';
import { zierde } from '../../../seite/zierde.ts';
import { anzeigenMit, stand, zeigt } from './stand.ts';

export const sucher = {
  richtung: 'environment' as 'environment' | 'user',
  modus: 'foto' as 'foto' | 'video',
  strom: null as MediaStream | null,
  /** Settles once the camera runs, or turns out to be none. */
  bereit: Promise.resolve(),
  /** A clip is being recorded. */
  nimmtAuf: false,
};

export const livebild = () => element<HTMLVideoElement>('live');
export const gespiegelt = () => sucher.richtung === 'user';

function kameraAus(): void {
  for (const spur of sucher.strom?.getTracks() ?? []) spur.stop();
  sucher.strom = null;
}

async function oeffnen(): Promise<MediaStream> {
  const facingMode = sucher.richtung;
  const video = { facingMode, width: { ideal: 1920 }, height: { ideal: 1440 } };
  try {
    return await navigator.mediaDevices.getUserMedia({ video, audio: sucher.modus === 'video' });
  } catch {
    return navigator.mediaDevices.getUserMedia({ video: { facingMode } });
  }
}

let anlaeufe = 0;
async function oeffnenUndZeigen(): Promise<void> {
  const anlauf = ++anlaeufe;
  kameraAus();
  try {
    const strom = await oeffnen();
    // Meanwhile the guest may have turned the camera, or left it.
    if (anlauf !== anlaeufe || !zeigt('kamera')) {
      for (const spur of strom.getTracks()) spur.stop();
      return;
    }
    sucher.strom = strom;
    livebild().srcObject = strom;
    await livebild().play();
  } catch {
    // Refused, missing, or a page without a lock: the phone's own camera takes the picture.
    if (anlauf !== anlaeufe) return;
    kameraAus();
    sucher.modus = 'foto';
  }
  sucherZeigen();
}

export function kameraAn(): void {
  sucher.bereit = oeffnenUndZeigen();
}

function sucherZeigen(): void {
  const live = sucher.strom !== null;
  const { modus } = sucher;
  element('sucher').classList.toggle('selfie', gespiegelt());
  livebild().hidden = !live;
  element('ersatz').hidden = live;
  element('wechseln').hidden = !live;
  element('blitz').hidden = !live;
  element('modus').hidden = !live || !stand.kamera?.video.an;
  element('ausloeser').dataset.modus = modus;
  for (const art of ['foto', 'video'] as const) {
    element(art).setAttribute('aria-pressed', String(art === modus));
  }
}

function modusWaehlen(modus: 'foto' | 'video'): void {
  if (sucher.nimmtAuf) return;
  sucher.modus = modus;
  sucherZeigen();
  if (modus === 'video' && sucher.strom?.getAudioTracks().length === 0) kameraAn();
}

/** The flash is the white screen. Some phones would light their lamp for a camera that runs. */
function blitzUmschalten(): void {
  const knopf = element('blitz');
  knopf.setAttribute('aria-pressed', String(knopf.getAttribute('aria-pressed') !== 'true'));
  const [spur] = sucher.strom?.getVideoTracks() ?? [];
  const lampe = spur?.getCapabilities?.() as { torch?: boolean } | undefined;
  if (lampe?.torch) {
    const aus = { torch: false } as MediaTrackConstraintSet;
    zierde('Lampe', () => spur?.applyConstraints({ advanced: [aus] }));
  }
}

export function sucherAnschliessen(): void {
  element('blitz').onclick = blitzUmschalten;
  element('foto').onclick = () => modusWaehlen('foto');
  element('video').onclick = () => modusWaehlen('video');
  element('wechseln').onclick = () => {
    if (sucher.nimmtAuf) return;
    sucher.richtung = gespiegelt() ? 'environment' : 'user';
    kameraAn();
  };
  anzeigenMit(() => {
    if (!zeigt('kamera')) kameraAus();
  });
  // Phones take the camera away from a page that nobody sees.
  document.addEventListener('visibilitychange', () => {
    const weg = sucher.strom?.getTracks().some(({ readyState }) => readyState === 'ended');
    if (!document.hidden && weg && zeigt('kamera')) kameraAn();
  });
}
