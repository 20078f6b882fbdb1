import { warten } from '../../../seite/bereit.ts';

/** Sound that goes into a recording instead of the loudspeaker. */
export interface Tonspur {
  audio: AudioContext;
  ziel: MediaStreamAudioDestinationNode;
  schliessen(): void;
}

/**
 * A running soundtrack. A browser that keeps it silent would also keep a recording waiting for its
 * first sound, so that counts as a refusal.
 */
export async function tonspur(): Promise<Tonspur> {
  const audio = new AudioContext();
  const schliessen = () => void audio.close().catch(() => {});
  if (audio.state !== 'running') await Promise.race([audio.resume(), warten(1000)]);
  if (audio.state !== 'running') {
    schliessen();
    throw new Error('Der Browser gibt keinen Ton frei.');
  }
  return { audio, ziel: audio.createMediaStreamDestination(), schliessen };
}

const SCHLAG_S = 0.5;

/** A plain beat of 120 a minute, with a bass note on every other one. */
function takt({ audio, ziel }: Tonspur, schlaege: number, bass: number): void {
  const summe = new GainNode(audio, { gain: 0.5 });
  summe.connect(ziel);
  const beginn = audio.currentTime;
  const ton = (type: OscillatorType, frequency: number, t: number, dauer: number) => {
    const stimme = new OscillatorNode(audio, { type, frequency });
    const huelle = new GainNode(audio);
    stimme.connect(huelle).connect(summe);
    stimme.start(t);
    stimme.stop(t + dauer);
    return { hoehe: stimme.frequency, pegel: huelle.gain };
  };
  for (let i = 0; i < schlaege; i++) {
    const t = beginn + i * SCHLAG_S;
    const kick = ton('sine', 150, t, 0.18);
    kick.hoehe.setValueAtTime(150, t);
    kick.hoehe.exponentialRampToValueAtTime(50, t + 0.12);
    kick.pegel.setValueAtTime(0.9, t);
    kick.pegel.exponentialRampToValueAtTime(0.001, t + 0.16);
    if (i % 2 === 1) continue;
    const { pegel } = ton('triangle', 82, t, 0.5);
    pegel.setValueAtTime(0.0001, t);
    pegel.linearRampToValueAtTime(bass, t + 0.02);
    pegel.exponentialRampToValueAtTime(0.001, t + 0.9 * SCHLAG_S);
  }
}

/** Adds the beat to a recording; without sound the clip is made all the same. */
export async function mitTakt(
  stream: MediaStream,
  schlaege: number,
  bass: number,
): Promise<Tonspur | undefined> {
  try {
    const spur = await tonspur();
    takt(spur, schlaege, bass);
    for (const track of spur.ziel.stream.getAudioTracks()) stream.addTrack(track);
    return spur;
  } catch (fehler) {
    console.warn('Clip without sound:', fehler);
    return undefined;
  }
}
