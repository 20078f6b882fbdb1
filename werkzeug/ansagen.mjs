// Makes the spoken announcements of the booth: node werkzeug/ansagen.mjs
//
// Needs espeak-ng (Debian: apt-get install espeak-ng). The results are kept in the repository, so
// nobody else needs it. Operators put their own recordings in the place of these.
import { execFileSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { WURZEL } from './einrichten.mjs';

const STIMMEN = { de: 'de+f2', en: 'en-gb+f2' };
const TEXTE = {
  de: {
    1: 'eins!',
    2: 'zwei!',
    3: 'drei!',
    4: 'vier!',
    5: 'fünf!',
    cheese: 'Bitte lächeln!',
    ready: 'Fertig machen!',
    done: 'Geschafft!',
  },
  en: {
    1: 'one!',
    2: 'two!',
    3: 'three!',
    4: 'four!',
    5: 'five!',
    cheese: 'Say cheese!',
    ready: 'Get ready!',
    done: 'All done!',
  },
};
const RATE = 16_000;
/** Below this it is silence, and a countdown has no time for that. */
const STILLE = 400;
const LAUT = 0.9 * 32_767;

/** Samples and rate of the only kind of file that espeak-ng writes. */
function gesprochen(stimme, text) {
  const wav = execFileSync('espeak-ng', ['-v', stimme, '-s', '150', '-p', '58', '--stdout', text]);
  const daten = wav.indexOf('data') + 8;
  const anzahl = Math.floor((wav.length - daten) / 2);
  return {
    rate: wav.readUInt32LE(24),
    toene: Array.from({ length: anzahl }, (_, i) => wav.readInt16LE(daten + 2 * i)),
  };
}

const beschnitten = (toene) =>
  toene.slice(
    toene.findIndex((t) => Math.abs(t) > STILLE),
    toene.findLastIndex((t) => Math.abs(t) > STILLE) + 1,
  );

/** Fewer samples, each the mean of those that it stands for. */
function umgerechnet(toene, rate) {
  const schritt = rate / RATE;
  return Array.from({ length: Math.floor(toene.length / schritt) }, (_, i) => {
    const teil = toene.slice(Math.floor(i * schritt), Math.max(1, Math.ceil((i + 1) * schritt)));
    return teil.reduce((summe, t) => summe + t, 0) / teil.length;
  });
}

function alsWav(toene) {
  const kopf = Buffer.alloc(44);
  kopf.write('RIFF', 0);
  kopf.writeUInt32LE(36 + 2 * toene.length, 4);
  kopf.write('WAVEfmt ', 8);
  kopf.writeUInt32LE(16, 16);
  kopf.writeUInt16LE(1, 20);
  kopf.writeUInt16LE(1, 22);
  kopf.writeUInt32LE(RATE, 24);
  kopf.writeUInt32LE(2 * RATE, 28);
  kopf.writeUInt16LE(2, 32);
  kopf.writeUInt16LE(16, 34);
  kopf.write('data', 36);
  kopf.writeUInt32LE(2 * toene.length, 40);
  const lauteste = Math.max(...toene.map(Math.abs));
  const werte = Int16Array.from(toene, (t) => Math.round((t / lauteste) * LAUT));
  return Buffer.concat([kopf, Buffer.from(werte.buffer)]);
}

for (const [sprache, stimme] of Object.entries(STIMMEN)) {
  const ordner = `${WURZEL}src/booth/public/ansagen/${sprache}`;
  mkdirSync(ordner, { recursive: true });
  for (const [name, text] of Object.entries(TEXTE[sprache])) {
    const { toene, rate } = gesprochen(stimme, text);
    writeFileSync(`${ordner}/${name}.wav`, alsWav(umgerechnet(beschnitten(toene), rate)));
  }
}
