/*
 * Offers the settings for the frame around videos, with a way to listen to the music, and the card
 * for an announcement video. Fields work on the shared geraet, while both uploads are built by
 * mediendatei from a description of the file. Listening is a toggle around probe: a set value
 * means that a piece is playing, and the ended event clears it again.
 */
import { html } from 'lit-html';
import { anteilsfeld, einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { toastWarnung } from '../../../seite/public/icons.ts';
import '../../../animationen/public/musik.ts';
import { ALLES, type Karte } from './karte.ts';
import { geraet, taste, zeichnen } from './konsole.ts';
import { mediendatei } from './mediendatei.ts';

const PROBE_S = 8;
let probe: AudioBufferSourceNode | undefined;

/** Plays some seconds of the chosen piece; pressed again, it stops. */
async function anhoeren() {
  // stop() also fires ended, so the listener below does the tidying for a press of the button and
  // for a natural end alike.
  if (probe) return probe.stop();
  const stil = geraet.wert('videoRahmen.stil');
  if (!stil || !window.VLMusik) return toastWarnung('Erst ein Stück wählen');
  const audio = new AudioContext();
  const buffer = await window.VLMusik.puffer(String(stil), PROBE_S, audio.sampleRate);
  // The volume is read once at the start; moving the slider later does not change a piece that is
  // already playing.
  const laut = new GainNode(audio, { gain: Number(geraet.wert('videoRahmen.lautstaerke')) });
  probe = new AudioBufferSourceNode(audio, { buffer });
  probe.connect(laut).connect(audio.destination);
  // Browsers allow a limited number of audio contexts, so each one is closed after its piece. The
  // redraw turns the button from "Stopp" back to "Anhören".
  probe.addEventListener('ended', () => {
    probe = undefined;
    audio.close();
    zeichnen();
  });
  probe.start(0, 0, PROBE_S);
  zeichnen();
}

/**
 * The limit stands twice, in the title for the reader and in hoechstensMb for the code; change
 * both together.
 */
const musik = mediendatei({
  titel: 'Eigene Musik (MP3, WAV, OGG oder M4A, höchstens 15 MB)',
  was: 'Musik',
  einzeln: 'Die Musik',
  adresse: '/api/videorahmen/musik',
  ort: 'videoRahmen.musik',
  typen: 'audio/*',
  hoechstensMb: 15,
});

export const VIDEO_RAHMEN: Karte = {
  titel: 'Video-Rahmen',
  teile: [
    {
      felder: [
        feld('videoRahmen.aktiv', 'Video-Rahmen verwenden'),
        feld('videoRahmen.vorspann', 'Vorspann'),
        feld('videoRahmen.abspann', 'Abspann'),
        feld('videoRahmen.sek', 'Titelkarte (Sekunden)', { schritt: 0.5 }),
        anteilsfeld('videoRahmen.lautstaerke', 'Musik-Lautstärke'),
        feld('videoRahmen.stil', 'Mitgelieferte Musik', {
          optionen: [
            ['', 'Keine'],
            ['party', 'Party'],
            ['ruhig', 'Ruhig'],
            ['feierlich', 'Feierlich'],
            ['retro', 'Retro'],
          ],
          // The menu's empty string stands for null in the settings, in both directions.
          her: (stil) => stil ?? '',
          hin: (stil) => stil || null,
        }),
      ],
      eigenes: () => html`<p>${taste(probe ? 'Stopp' : 'Anhören', anhoeren)}</p>${musik()}`,
      speichern: ALLES,
    },
  ],
};

const ansage = mediendatei({
  titel: 'Video (MP4, WebM oder MOV, höchstens 40 MB)',
  was: 'Video',
  einzeln: 'Das Video',
  adresse: '/api/ansage-video/bereit',
  ort: 'ansageVideo.bereit',
  typen: 'video/*',
  hoechstensMb: 40,
});

export const ANSAGE: Karte = {
  titel: 'Ansage als Video',
  text: 'Läuft an der Box, bevor der Countdown beginnt.',
  teile: [{ eigenes: ansage }],
};
