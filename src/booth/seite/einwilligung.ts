/** Consent, survey and signature before the photo. */
import { bau, element } from '../../seite/bau.ts';
import { senden } from '../../seite/netz.ts';
import { booth } from './stand.ts';
import { satz } from './texte.ts';

const EINWILLIGUNG = 'Ich bin mit der Aufnahme und Nutzung meiner Fotos einverstanden.';

type Feld = HTMLSelectElement | HTMLInputElement;

export function buildSurvey(): void {
  const { questions = [], consent, unterschrift } = booth.SETTINGS.survey;
  element('surveyFields').replaceChildren(
    ...questions.map(({ id, label, type, options = [] }) => {
      const auswahl = type === 'choice' && options.length > 0;
      const feld: Feld = auswahl
        ? bau(
            'select',
            {},
            satz('– bitte wählen –', new Option('', '')),
            ...options.map((o) => new Option(o, o)),
          )
        : bau('input');
      feld.dataset.frage = id;
      return bau('label', { class: 'frage' }, bau('span', {}, label), feld);
    }),
  );
  element('signWrap').hidden = !unterschrift;
  unterschriftLeeren();
  element('consentRow').hidden = !consent?.enabled;
  element('consentText').replaceChildren(consent?.text || satz(EINWILLIGUNG));
  element<HTMLInputElement>('consentBox').checked = false;
  element('consentErr').hidden = true;
}

/** Takes what the guest has filled in; tells whether the guest may go on to the photo. */
export function antwortenAnnehmen(): boolean {
  // What the guest was asked counts, also when the operator has changed the form meanwhile.
  const mitEinwilligung = !element('consentRow').hidden;
  const mitUnterschrift = !element('signWrap').hidden;
  const fehler = element('consentErr');
  if (mitEinwilligung && !element<HTMLInputElement>('consentBox').checked) {
    fehler.hidden = false;
    element('consentRow').scrollIntoView({ block: 'nearest' });
    return false;
  }
  const felder = element('surveyFields').querySelectorAll<Feld>('[data-frage]');
  const answers = Object.fromEntries(
    [...felder].flatMap((f) => (f.value ? [[f.dataset.frage ?? '', f.value]] : [])),
  );
  booth.LETZTE_ANTWORTEN = answers;
  booth.LETZTE_UNTERSCHRIFT = mitUnterschrift ? unterschriftBild() : null;
  // The guest goes on whether or not the box has stored the answers.
  const antworten = { answers, ...(mitEinwilligung && { consent: true }) };
  senden('/api/survey', 'POST', antworten).catch(() => {});
  return true;
}

// The signature pad

let gezeichnet = false;
const brett = () => element<HTMLCanvasElement>('signPad');

function unterschriftLeeren(): void {
  const { width, height } = brett();
  brett().getContext('2d')?.clearRect(0, 0, width, height);
  gezeichnet = false;
}

const unterschriftBild = (): string | null => (gezeichnet ? brett().toDataURL() : null);

function stiftVerdrahten(): void {
  const flaeche = brett();
  const stift = flaeche.getContext('2d')!;
  /** From a point of the screen to one of the drawing, which is shown at another size. */
  const ort = ({ clientX, clientY }: PointerEvent) => {
    const { left, top, width, height } = flaeche.getBoundingClientRect();
    return [
      ((clientX - left) / width) * flaeche.width,
      ((clientY - top) / height) * flaeche.height,
    ] as const;
  };
  const strich = (e: PointerEvent) => {
    stift.lineTo(...ort(e));
    stift.stroke();
  };
  flaeche.addEventListener('pointerdown', (e) => {
    flaeche.setPointerCapture(e.pointerId);
    Object.assign(stift, { lineWidth: 6, lineCap: 'round', lineJoin: 'round' });
    stift.strokeStyle = '#14141a';
    const [x, y] = ort(e);
    stift.beginPath();
    stift.moveTo(x, y);
    // A line without any length leaves no mark, and an i has a dot.
    stift.lineTo(x + 0.1, y);
    stift.stroke();
    gezeichnet = true;
  });
  flaeche.addEventListener('pointermove', (e) => {
    if (flaeche.hasPointerCapture(e.pointerId)) strich(e);
  });
}

export function einwilligungVerdrahten(): void {
  element('signClear').addEventListener('click', unterschriftLeeren);
  element('consentBox').addEventListener('change', () => {
    element('consentErr').hidden = true;
  });
  stiftVerdrahten();
}
