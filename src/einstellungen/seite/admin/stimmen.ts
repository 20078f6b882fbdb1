/*
 * Offers the browser's German and English voices as a setting and speaks a sample with the one
 * chosen. Without speech synthesis the list holds only the automatic choice and the sample button
 * is left out.
 */
import { html, nothing } from 'lit-html';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { geraet, zeichnen } from './konsole.ts';

const NATUERLICH = /natural|neural|online|google/i;
const synthese = 'speechSynthesis' in window ? window.speechSynthesis : undefined;
// Browsers may load their voices late and report it with this event; without the redraw the list
// could stay empty.
synthese?.addEventListener?.('voiceschanged', zeichnen);

const stimmen = () => (synthese?.getVoices() ?? []).filter(({ lang }) => /^(de|en)/i.test(lang));

/** The voices of this computer; the natural ones are marked. */
export const stimmfeld = () =>
  einstellungsfeld('voice.stimme', 'Stimme', {
    art: 'wahl',
    liste: true,
    optionen: [
      ['', 'Automatisch (beste verfügbare)'],
      ...stimmen().map(
        ({ name, lang }) =>
          [name, `${NATUERLICH.test(name) ? '● ' : ''}${name} (${lang})`] as const,
      ),
    ],
  });

function anhoeren() {
  const satz = new SpeechSynthesisUtterance('Drei, zwei, eins — und… Cheese!');
  const gewaehlt = geraet.wert('voice.stimme');
  const automatisch = ({ name, lang }: SpeechSynthesisVoice) =>
    /^de/i.test(lang) && NATUERLICH.test(name);
  // If the chosen voice is missing on this computer, or no natural German one exists, null leaves
  // the choice to the browser, guided by `lang`.
  satz.voice = stimmen().find(gewaehlt ? ({ name }) => name === gewaehlt : automatisch) ?? null;
  satz.lang = 'de-DE';
  satz.rate = satz.pitch = 1.05;
  // Utterances queue up, so a second press would otherwise wait for the first to end.
  synthese?.cancel();
  synthese?.speak(satz);
}

export const stimmprobe = () =>
  synthese
    ? html`<button type="button" class="knopf knopf--umriss" @click=${anhoeren}>Anhören</button>`
    : nothing;
