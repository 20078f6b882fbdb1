import { zierde } from '../../../seite/zierde.ts';

const DAUER_S = 0.06;

let ton: AudioContext | undefined;

/** Phones let a page be heard only after a touch, and silence it in the background. */
function tonausgabe(): AudioContext {
  ton ??= new AudioContext();
  if (ton.state !== 'running') void ton.resume();
  return ton;
}

/** Called within a touch, it lets a later click be heard. */
export const tonWecken = () => void zierde('Ton', tonausgabe);

function knacken(staerke: number): void {
  const ton = tonausgabe();
  const rauschen = ton.createBuffer(1, ton.sampleRate * DAUER_S, ton.sampleRate);
  const proben = rauschen.getChannelData(0);
  for (let i = 0; i < proben.length; i++) {
    proben[i] = (2 * Math.random() - 1) * (1 - i / proben.length) ** 6 * staerke;
  }
  const quelle = new AudioBufferSourceNode(ton, { buffer: rauschen });
  const frequency = staerke > 0.6 ? 1800 : 3200;
  quelle
    .connect(new BiquadFilterNode(ton, { type: 'bandpass', frequency }))
    .connect(ton.destination);
  quelle.start();
}

/** The camera's mechanics, heard and felt: the release is strong, a notch of the wheel weak. */
export function klick(staerke = 1): void {
  zierde('Ton', () => knacken(staerke));
  navigator.vibrate?.(staerke > 0.6 ? 18 : 6);
}
