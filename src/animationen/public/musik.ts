/**
 * Background music out of a table of numbers. The same input always gives the same music; it ends
 * where a pass of its chords ends, so it loops without a seam.
 */
import { hat } from '../../gemeinsam/nachschlagen.ts';
import { mulberry32, type Zufall } from '../gemeinsam/zufall.ts';

const MOLL = 'm';
const DUR = '';

/** Semitones above the root. */
const INTERVALLE: Record<string, readonly number[]> = {
  [DUR]: [0, 4, 7],
  [MOLL]: [0, 3, 7],
  maj7: [0, 4, 7, 11],
  m7: [0, 3, 7, 10],
  '7sus': [0, 5, 7, 10],
};

interface Klang {
  welle: OscillatorType;
  pegel: number;
  /** Semitones above the chord's root. */
  lage: number;
}

/** Held notes under everything. */
const FLAECHEN = {
  saege: [{ welle: 'sawtooth', pegel: 0.035, lage: 12 }],
  weich: [{ welle: 'triangle', pegel: 0.06, lage: 12 }],
  orgel: [
    { welle: 'sine', pegel: 0.07, lage: 12 },
    { welle: 'sine', pegel: 0.025, lage: 24 },
  ],
  rechteck: [{ welle: 'square', pegel: 0.025, lage: 12 }],
} satisfies Record<string, Klang[]>;

interface Bass extends Klang {
  /** Notes in a bar. */
  noten: number;
  /** Every second note an octave higher. */
  springt?: boolean;
}
const BAESSE = {
  achtel: { noten: 8, welle: 'triangle', pegel: 0.14, lage: -12 },
  halbe: { noten: 2, welle: 'triangle', pegel: 0.14, lage: -12 },
  ganze: { noten: 1, welle: 'triangle', pegel: 0.16, lage: -12 },
  oktaven: { noten: 8, welle: 'square', pegel: 0.14, lage: -12, springt: true },
} satisfies Record<string, Bass>;

interface Melodie extends Klang {
  noten: number;
  /** Length of a note, in steps. */
  halten: number;
  /** Sometimes takes the next note of the chord. */
  wandert: boolean;
  /** Share of the notes that are left out. */
  pausen: number;
}
const MELODIEN = {
  arpeggio: {
    ...{ noten: 8, welle: 'triangle', pegel: 0.07, lage: 24 },
    ...{ halten: 0.6, wandert: false, pausen: 0 },
  },
  glocke: {
    ...{ noten: 4, welle: 'sine', pegel: 0.07, lage: 24 },
    ...{ halten: 0.6, wandert: true, pausen: 0.35 },
  },
  choral: {
    ...{ noten: 4, welle: 'triangle', pegel: 0.07, lage: 12 },
    ...{ halten: 0.95, wandert: true, pausen: 0 },
  },
  chip: {
    ...{ noten: 8, welle: 'square', pegel: 0.04, lage: 24 },
    ...{ halten: 0.6, wandert: true, pausen: 0 },
  },
} satisfies Record<string, Melodie>;

interface Schlag {
  kick: number;
  /** Only on the first and third beat. */
  sparsam?: boolean;
  /** On the second and fourth beat: seconds, high-pass frequency, level. */
  snare?: Rauschen;
  /** Between the beats. */
  hihat: Rauschen;
}
type Rauschen = readonly [dauer: number, hochpass: number, pegel: number];
const SNARE: Rauschen = [0.16, 1800, 0.22];
const SCHLAEGE = {
  vierviertel: { kick: 0.55, snare: SNARE, hihat: [0.05, 7000, 0.08] },
  leise: { kick: 0.25, sparsam: true, hihat: [0.04, 8000, 0.03] },
  chip: { kick: 0.55, snare: SNARE, hihat: [0.03, 9000, 0.06] },
  keiner: null,
} satisfies Record<string, Schlag | null>;

interface Stueck {
  name: string;
  bpm: number;
  /** Root and kind of each chord. */
  folge: readonly (readonly [grundton: number, art: string])[];
  /** Bars for each chord. */
  takte: number;
  flaeche: keyof typeof FLAECHEN;
  bass: keyof typeof BAESSE;
  schlag: keyof typeof SCHLAEGE;
  melodie: keyof typeof MELODIEN;
  /** Brightness, 0 to 1. */
  hell: number;
}

const STUECKE = {
  party: {
    name: 'Party',
    bpm: 122,
    folge: [
      [57, MOLL],
      [53, DUR],
      [48, DUR],
      [55, DUR],
    ],
    takte: 1,
    flaeche: 'saege',
    bass: 'achtel',
    schlag: 'vierviertel',
    melodie: 'arpeggio',
    hell: 0.9,
  },
  ruhig: {
    name: 'Ruhig',
    bpm: 84,
    folge: [
      [50, 'maj7'],
      [55, 'maj7'],
      [52, 'm7'],
      [57, '7sus'],
    ],
    takte: 1,
    flaeche: 'weich',
    bass: 'halbe',
    schlag: 'leise',
    melodie: 'glocke',
    hell: 0.5,
  },
  feierlich: {
    name: 'Feierlich',
    bpm: 72,
    folge: [
      [48, DUR],
      [55, DUR],
      [57, MOLL],
      [53, DUR],
    ],
    takte: 1,
    flaeche: 'orgel',
    bass: 'ganze',
    schlag: 'keiner',
    melodie: 'choral',
    hell: 0.6,
  },
  retro: {
    name: 'Retro',
    bpm: 132,
    folge: [
      [52, MOLL],
      [48, DUR],
      [55, DUR],
      [50, DUR],
    ],
    takte: 1,
    flaeche: 'rechteck',
    bass: 'oktaven',
    schlag: 'chip',
    melodie: 'chip',
    hell: 1,
  },
} satisfies Record<string, Stueck>;
export type MusikStil = keyof typeof STUECKE;

/** Frequency of a note by its MIDI number. */
const hertz = (note: number) => 440 * 2 ** ((note - 69) / 12);

/**
 * Tracks by name; no two sounds of a track overlap. Each track adds itself to the next one, so that
 * never more than two signals meet: the sum of three may differ in its last digit from one rendering
 * to another.
 */
function tonspuren(audio: OfflineAudioContext, summe: AudioNode): (name: string) => AudioNode {
  const spuren = new Map<string, AudioNode>();
  let letzte = summe;
  return (name) => {
    const bekannt = spuren.get(name);
    if (bekannt) return bekannt;
    const neu = new GainNode(audio);
    neu.connect(letzte);
    spuren.set(name, neu);
    letzte = neu;
    return neu;
  };
}

/** What plays single sounds, each on a track. */
function instrumente(audio: OfflineAudioContext, summe: AudioNode, rauschen: AudioBuffer) {
  const spur = tonspuren(audio, summe);
  const huelle = (name: string) => {
    const gain = new GainNode(audio);
    gain.connect(spur(name));
    return gain;
  };
  return {
    ton(name: string, note: number, t: number, dauer: number, { welle, pegel }: Klang) {
      const stimme = new OscillatorNode(audio, { type: welle, frequency: hertz(note) });
      const laut = huelle(name);
      laut.gain.setValueAtTime(0.0001, t);
      laut.gain.exponentialRampToValueAtTime(pegel, t + Math.min(0.02, dauer / 4));
      laut.gain.exponentialRampToValueAtTime(Math.max(0.0001, 0.6 * pegel), t + dauer / 2);
      laut.gain.exponentialRampToValueAtTime(0.0001, t + dauer);
      stimme.connect(laut);
      stimme.start(t);
      stimme.stop(t + dauer + 0.02);
    },
    kick(t: number, pegel: number) {
      const stimme = new OscillatorNode(audio, { type: 'sine' });
      stimme.frequency.setValueAtTime(140, t);
      stimme.frequency.exponentialRampToValueAtTime(45, t + 0.12);
      const laut = huelle('kick');
      laut.gain.setValueAtTime(pegel, t);
      laut.gain.exponentialRampToValueAtTime(0.0001, t + 0.28);
      stimme.connect(laut);
      stimme.start(t);
      stimme.stop(t + 0.3);
    },
    rauschen(name: string, t: number, [dauer, frequency, pegel]: Rauschen) {
      const quelle = new AudioBufferSourceNode(audio, { buffer: rauschen });
      const laut = huelle(name);
      laut.gain.setValueAtTime(pegel, t);
      laut.gain.exponentialRampToValueAtTime(0.0001, t + dauer);
      quelle.connect(new BiquadFilterNode(audio, { type: 'highpass', frequency })).connect(laut);
      // Another place in the noise each time, so that no two hits sound the same
      quelle.start(t, (t * 7.3) % 1);
      quelle.stop(t + dauer + 0.01);
    },
  };
}

/** Brightness, glue and a little echo between the sounds and the result. */
function mischpult(audio: OfflineAudioContext, hell: number, schlagS: number): AudioNode {
  const summe = new GainNode(audio, { gain: 0.8 });
  const tiefpass = new BiquadFilterNode(audio, { type: 'lowpass', frequency: 2400 + 4000 * hell });
  const presse = new DynamicsCompressorNode(audio, { threshold: -12, ratio: 6 });
  summe.connect(tiefpass).connect(presse).connect(audio.destination);
  const echo = new GainNode(audio, { gain: 0.18 });
  echo.connect(tiefpass);
  for (const anteil of [0.75, 0.5]) {
    const delayTime = anteil * schlagS;
    summe.connect(new DelayNode(audio, { maxDelayTime: 1, delayTime })).connect(echo);
  }
  return summe;
}

function rauschpuffer(audio: OfflineAudioContext, zufall: Zufall): AudioBuffer {
  const { sampleRate } = audio;
  const length = Math.max(1, Math.round(1.2 * sampleRate));
  const puffer = new AudioBuffer({ length, sampleRate });
  const samples = puffer.getChannelData(0);
  for (let i = 0; i < length; i++) samples[i] = 2 * zufall() - 1;
  return puffer;
}

/** Renders whole passes of a piece, at least as long as asked. */
async function puffer(stil: string, sekunden: number, rate: number): Promise<AudioBuffer> {
  const stueck: Stueck = STUECKE[hat(STUECKE, stil) ? stil : 'party'];
  if (typeof OfflineAudioContext === 'undefined') throw new Error('Kein Web Audio');
  const schlagS = 60 / stueck.bpm;
  const spanne = stueck.takte * 4 * schlagS;
  const durchgang = stueck.folge.length * spanne;
  const laenge = Math.ceil(Math.max(1, sekunden) / durchgang) * durchgang;

  const audio = new OfflineAudioContext(2, Math.round(laenge * rate), rate);
  const zufall = mulberry32(String(stil).length * 7919 + Math.round(stueck.bpm));
  // The noise takes the generator's first numbers, the melody those that follow.
  const rauschen = rauschpuffer(audio, zufall);
  const spiel = instrumente(audio, mischpult(audio, stueck.hell, schlagS), rauschen);

  const flaeche: readonly Klang[] = FLAECHEN[stueck.flaeche];
  const bass: Bass = BAESSE[stueck.bass];
  const melodie: Melodie = MELODIEN[stueck.melodie];
  const schlag: Schlag | null = SCHLAEGE[stueck.schlag];

  const akkord = (t: number, grundton: number, toene: readonly number[]) => {
    for (const [ebene, klang] of flaeche.entries()) {
      for (const [i, ton] of toene.entries()) {
        const note = grundton + klang.lage + ton;
        spiel.ton(`flaeche ${ebene} ${i}`, note, t, 0.98 * spanne, klang);
      }
    }
    const bassnoten = bass.noten * stueck.takte;
    const bassS = spanne / bassnoten;
    for (let i = 0; i < bassnoten; i++) {
      const lage = bass.springt && i % 2 === 1 ? 0 : bass.lage;
      spiel.ton('bass', grundton + lage, t + i * bassS, 0.9 * bassS, bass);
    }
    const noten = melodie.noten * stueck.takte;
    const notenS = spanne / noten;
    for (let i = 0; i < noten; i++) {
      const weiter = melodie.wandert ? Math.floor(2 * zufall()) : 0;
      if (melodie.pausen > 0 && zufall() < melodie.pausen) continue;
      const note = grundton + melodie.lage + toene[(i + weiter) % toene.length]!;
      spiel.ton('melodie', note, t + i * notenS, melodie.halten * notenS, melodie);
    }
    if (!schlag) return;
    for (let i = 0; i < 4 * stueck.takte; i++) {
      const jetzt = t + i * schlagS;
      const betont = i % 2 === 0;
      if (betont || !schlag.sparsam) spiel.kick(jetzt, schlag.kick);
      if (!betont && schlag.snare) spiel.rauschen('snare', jetzt, schlag.snare);
      spiel.rauschen('hihat', jetzt + schlagS / 2, schlag.hihat);
    }
  };
  for (let nr = 0, t = 0; t < laenge - 0.001; nr++, t += spanne) {
    const [grundton, art] = stueck.folge[nr % stueck.folge.length]!;
    akkord(t, grundton, INTERVALLE[art] ?? INTERVALLE[DUR]!);
  }
  return audio.startRendering();
}

const stile = Object.keys(STUECKE) as MusikStil[];
const musik = {
  stile,
  namen: Object.fromEntries(stile.map((stil) => [stil, STUECKE[stil].name])) as Record<
    MusikStil,
    string
  >,
  puffer,
};
export type Musik = typeof musik;

declare global {
  interface Window {
    VLMusik?: Musik;
  }
}
window.VLMusik = musik;
