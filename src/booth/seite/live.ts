/** The live picture of the camera. */
import { drehungVon, eigeneDrehungVon } from '../../kamera/gemeinsam/drehung.ts';
import type { Drehung } from '../../masken/gemeinsam/gesicht.ts';
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { beiKameraende, istBesetzt } from '../../seite/kameraende.ts';
import { istAktiv } from './schirme.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { L } from './texte.ts';

export const cam = element<HTMLVideoElement>('cam');

export const dslrAn = (): boolean => booth.SETTINGS.kamera?.quelle === 'dslr';

let fehlt = false;

/** Whether there is none but the reflex. One that is still being opened counts as there. */
export const nurReflex = (): boolean => dslrAn() && fehlt;

/** Says that the camera is missing, unless a reflex takes the pictures. */
function kameraMelden(): void {
  for (const id of ['camError', 'liveFehler']) {
    const zeile = element(id);
    zeile.textContent = L('Die Kamera ist gerade nicht bereit. Bitte kurz Bescheid geben.');
    zeile.hidden = !fehlt || dslrAn();
  }
  element('liveHinweis').hidden = fehlt && !dslrAn();
}

const BESETZT_MS = 5000;
let nochmal: ReturnType<typeof setTimeout> | undefined;

/** The camera that the booth began with. */
let eigene: string | undefined;
const kennung = (strom: MediaStream) => strom.getVideoTracks()[0]?.getSettings().deviceId;

const holen = (welche?: ConstrainDOMString): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({
    video: {
      width: { ideal: 1920 },
      height: { ideal: 1080 },
      facingMode: 'user',
      deviceId: welche,
    },
    audio: false,
  });

function zeigen(strom: MediaStream): void {
  for (const spur of booth.stream?.getTracks() ?? []) spur.stop();
  booth.stream = strom;
  cam.srcObject = strom;
  beiKameraende(cam, strom, kameraVerloren);
}

async function oeffnen(): Promise<void> {
  clearTimeout(nochmal);
  try {
    const strom = await holen();
    eigene ??= kennung(strom);
    zeigen(strom);
    fehlt = false;
  } catch (fehler) {
    const { name, message } = fehler as Error;
    console.warn('Kamera:', name, message);
    fehlt = true;
    if (istBesetzt(fehler)) nochmal = setTimeout(() => initCam(), BESETZT_MS);
  }
  kameraMelden();
}

/** While its cable was loose another camera has stood in, which may look anywhere. */
async function zurEigenen(): Promise<void> {
  if (!booth.stream || !eigene || kennung(booth.stream) === eigene) return;
  if (!istAktiv('attractScreen')) return;
  const strom = await holen({ exact: eigene }).catch(() => null);
  if (strom) zeigen(strom);
}

let oeffnet: Promise<void> | null = null;

/** Opens the camera. A cable that is plugged in reports several times: one opening serves them all. */
export const initCam = ersetzbar('initCam', (): Promise<void> => {
  oeffnet ??= oeffnen().finally(() => {
    oeffnet = null;
  });
  return oeffnet;
});

export function bildWegnehmen(): void {
  cam.srcObject = null;
  element('buehne').classList.remove('mit-kamera');
}

/** The cable was pulled: as soon as a camera is there again, the booth goes on with it. */
function kameraVerloren(): void {
  booth.stream = null;
  bildWegnehmen();
  initCam();
}

export function kameraStarten(): void {
  cam.addEventListener('playing', () => element('buehne').classList.add('mit-kamera'));
  initCam();
  navigator.mediaDevices?.addEventListener('devicechange', () => {
    if (booth.stream) zurEigenen();
    else initCam();
  });
}

export const drehung = (): Drehung => drehungVon(booth.SETTINGS);
export const eigeneDrehung = (): Drehung => eigeneDrehungVon(booth.SETTINGS);
export const gespiegelt = (): boolean => booth.SETTINGS.vorschau?.spiegeln !== false;

const hochkant = (): boolean => drehung() === 90 || drehung() === 270;

/** The size of the camera's picture as it hangs; nothing before its first one. */
export function kameramass(): readonly [b: number, h: number] {
  const { videoWidth: b, videoHeight: h } = cam;
  return hochkant() ? [h, b] : [b, h];
}

/** An upright screen shows a wide picture whole, and has room above and below it. */
function bildformAnwenden(): void {
  const [b, h] = kameramass();
  document.body.classList.toggle('bild-quer', b > h);
  document.body.style.setProperty('--bildform', String(b / h || 1));
}
cam.addEventListener('resize', bildformAnwenden);

/** Turns and mirrors the live picture and everything that lies exactly on it. */
function vorschauAnwenden(): void {
  const grad = drehung();
  const buehne = element('buehne');
  buehne.classList.toggle('hochkant', hochkant());
  bildformAnwenden();
  buehne.style.setProperty('--drehung', `${grad}deg`);
  buehne.style.setProperty('--spiegel', gespiegelt() ? '-1' : '1');
  buehne.classList.toggle('ohne-bild', booth.SETTINGS.ablauf?.liveAnsicht === false);
}

anStation('einstellungen', () => {
  vorschauAnwenden();
  kameraMelden();
});
anStation('sprache', kameraMelden);
anStation('schirm', () => zurEigenen());
