/** The photo in the middle: drawn as it will be, and beside what it was. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { linienbild } from '../../../cockpit/seite/symbole.ts';
import { element } from '../../../seite/bau.ts';
import { kreis } from '../../../seite/gemeinsam/strich.ts';
import { leinwand, stiftVon } from '../../../seite/leinwand.ts';
import type { InKette } from './kette.ts';
import { arbeitskopie, BUEHNE, rechne, skizze, vorbereiten } from './rechnen.ts';
import type { Studio } from './studio.ts';

/** Small enough to follow a finger on a slider. */
const SEITE_ZIEHEN = 560;
/** After the last movement of a slider, until the picture gets its full size. */
const RUHE_MS = 60;

const AUGE = `M2.5 12S6 5.5 12 5.5 21.5 12 21.5 12 18 18.5 12 18.5 2.5 12 2.5 12z${kreis(12, 12, 2.75)}`;

const ANSICHTEN = [
  {
    id: 'schieber',
    name: 'Vergleich',
    titel: 'Vorher und nachher mit Schieber',
    strich: 'M12 3v18M8 8.5 4.5 12 8 15.5M16 8.5l3.5 3.5-3.5 3.5',
  },
  {
    id: 'nebeneinander',
    name: 'Neben',
    titel: 'Vorher und nachher nebeneinander',
    strich: 'M3.5 5h7v14h-7zM13.5 5h7v14h-7z',
  },
  {
    id: 'nachher',
    name: 'Ergebnis',
    titel: 'Nur das Ergebnis',
    strich: 'M3.5 5h17v14h-17zM7 16l4-4.5 3 3 1.5-1.5 2 3',
  },
] as const;
/**
 * Taken from the list above, so a new entry there brings its button and its type at once.
 */
type Ansicht = (typeof ANSICHTEN)[number]['id'];

const anteil = (prozent: number) => Math.min(100, Math.max(0, prozent));

/**
 * The count of faces comes first: -1 stands for a detection that did not load, null for no count
 * at all, and 0 is a real count that prints "0 Gesichter". Without a count, the time appears only
 * if something was computed.
 */
function messung(gesichter: number | null, gerechnet: boolean, ms: number): string {
  if (gesichter === -1) return 'Gesichtserkennung lädt in diesem Browser nicht';
  if (gesichter !== null)
    return `${gesichter} ${gesichter === 1 ? 'Gesicht' : 'Gesichter'} · ${ms} ms`;
  return gerechnet ? `Gerechnet in ${ms} ms` : '';
}

interface Umfeld {
  inKette: InKette;
  studio: Pick<Studio, 'amFoto' | 'foto'>;
  /** Draws the stage's surroundings again. */
  auffrischen(): void;
}

/**
 * Keeps the stage's state in the variables below and returns small templates that read it. Nothing
 * redraws by itself, so whatever changes the state has to call auffrischen afterwards.
 */
export function buehne({ inKette, studio, auffrischen }: Umfeld) {
  let ansicht: Ansicht = 'schieber';
  let teiler = 50;
  let original = false;
  // Width by height of the last full result. While it is 0, the picture stays hidden.
  let verhaeltnis = 0;
  // Number of the newest request. A drawing that carries an older number stops before it touches
  // the canvases.
  let gefragt = 0;
  let laeuft = false;
  let worte = '';
  let ruhe: ReturnType<typeof setTimeout> | undefined;

  /** The photo behind the result, in its shape: painted pictures often come back square. */
  function vorherZeigen(foto: HTMLCanvasElement, { width, height }: HTMLCanvasElement) {
    const flaeche = element<HTMLCanvasElement>('vorher');
    // Setting the size also empties a canvas, so it has to come before the drawing.
    Object.assign(flaeche, { width, height });
    // The larger ratio makes the photo cover the whole area. A 1200 x 800 photo behind an 800 x
    // 800 result gets max(0.67, 1) = 1 and is drawn from x = -200, which cuts 200 pixels off
    // either side.
    const mass = Math.max(width / foto.width, height / foto.height);
    const [b, h] = [foto.width * mass, foto.height * mass];
    stiftVon(flaeche).drawImage(foto, (width - b) / 2, (height - h) / 2, b, h);
  }

  function nachherZeigen(ergebnis: HTMLCanvasElement) {
    const { width, height } = ergebnis;
    const flaeche = element<HTMLCanvasElement>('nachher');
    Object.assign(flaeche, { width, height });
    stiftVon(flaeche).drawImage(ergebnis, 0, 0);
  }

  /** Draws what lies on the photo. Only the newest request shows its result. */
  async function zeichnen(): Promise<void> {
    // A full drawing replaces the one that folgen has planned, which would otherwise compute the
    // same again.
    clearTimeout(ruhe);
    const { amFoto, foto } = studio;
    if (!foto) return;
    const nummer = ++gefragt;
    const ueberholt = () => nummer !== gefragt;
    const beginn = performance.now();
    laeuft = true;
    auffrischen();
    try {
      await vorbereiten(amFoto);
      await inKette(async () => {
        // Newer requests may have come during the waits above. Asking here spares the computation,
        // and asking again after it keeps an old result off the stage.
        if (ueberholt()) return;
        // A painted picture takes the photo's place as the ground for everything else, while the
        // "before" side still shows the photo itself.
        const grund = amFoto.kunst?.bild ?? foto.bild;
        const { flaeche, gesichter } = await rechne(grund, amFoto, BUEHNE);
        if (ueberholt()) return;
        vorherZeigen(arbeitskopie(foto.bild), flaeche);
        nachherZeigen(flaeche);
        verhaeltnis = flaeche.width / flaeche.height;
        const gerechnet = amFoto.haut > 0 || amFoto.look !== null;
        // The time counts from before the preparation, so loading and waiting for a turn are
        // included.
        worte = messung(gesichter, gerechnet, Math.round(performance.now() - beginn));
      });
    } finally {
      // Only the newest request may end the busy sign. An overtaken one leaves it on, because its
      // successor is still at work. This also runs after a failure, which goes on to the caller.
      if (!ueberholt()) {
        laeuft = false;
        auffrischen();
      }
    }
  }

  /** Follows a slider on a small picture, and draws the stage once it rests. */
  function folgen(): void {
    clearTimeout(ruhe);
    // Each movement puts the full drawing off again, so it starts only after 60 ms without one.
    ruhe = setTimeout(zeichnen, RUHE_MS);
    // What is still being drawn shows an older value.
    gefragt++;
    const { amFoto, foto } = studio;
    const bild = foto && skizze(amFoto.kunst?.bild ?? foto.bild, amFoto, SEITE_ZIEHEN);
    // Only the "after" canvas changes here. The "before" side and the proportions stay as the last
    // full drawing left them, and without a sketch the old picture remains until the timer fires.
    if (bild) nachherZeigen(bild);
  }

  const teilerSetzen = (prozent: number) => {
    teiler = anteil(prozent);
    auffrischen();
  };
  // Serves both pressing and moving. The capture taken on pressing tells a drag from mere hovering
  // and keeps the moves coming when the pointer leaves the picture. With the picture's left edge
  // at 100 and a width of 800, a pointer at 300 sets the divider to 25 %.
  const greifen = (e: PointerEvent) => {
    const bild = e.currentTarget as HTMLElement;
    if (ansicht !== 'schieber') return;
    if (e.type === 'pointerdown') bild.setPointerCapture(e.pointerId);
    if (!bild.hasPointerCapture(e.pointerId)) return;
    const { left, width } = bild.getBoundingClientRect();
    teilerSetzen(((e.clientX - left) / width) * 100);
  };
  const tasten = (e: KeyboardEvent) => {
    // Other keys give undefined and keep what the browser does with them.
    const weg = { ArrowLeft: -5, ArrowRight: 5 }[e.key];
    if (!weg) return;
    e.preventDefault();
    teilerSetzen(teiler + weg);
  };
  const originalZeigen = (an: boolean) => {
    // Leaving the picture's button with the pointer also lands here without a press, and then
    // there is nothing to redraw.
    if (original === an) return;
    original = an;
    auffrischen();
  };

  const griff = () => html`<span class="st-griff" role="slider" tabindex="0"
    aria-label="Vorher und nachher vergleichen" aria-valuemin="0" aria-valuemax="100"
    aria-valuenow=${Math.round(teiler)} @keydown=${tasten}></span>`;

  return {
    zeichnen,
    folgen,
    originalZeigen,
    // With a text the stage looks busy and shows it; without one the busy sign and the text both
    // go.
    beschaeftigt(text?: string) {
      laeuft = text !== undefined;
      worte = text ?? '';
      auffrischen();
    },
    /** What the stage shows now, for its flight into the gallery. */
    abbild(): { bild: HTMLCanvasElement; ort: DOMRect } {
      const nachher = element<HTMLCanvasElement>('nachher');
      // A copy, because the flight moves the canvas it gets into the page's body and removes it in
      // the end. The stage keeps its own.
      const [bild, stift] = leinwand(nachher.width, nachher.height);
      stift.drawImage(nachher, 0, 0);
      return { bild, ort: element('bild').getBoundingClientRect() };
    },
    ansichtswahl: () => html`<span class="k-wahl st-ansichten" role="group" aria-label="Vergleich">
      ${ANSICHTEN.map(
        ({
          id,
          name,
          titel,
          strich,
        }) => html`<button type="button" title=${titel} aria-label=${name}
          aria-pressed=${id === ansicht ? 'true' : 'false'} @click=${() => {
            ansicht = id;
            auffrischen();
          }}>${linienbild(strich)}<span>${name}</span></button>`,
      )}
    </span>`,
    originalknopf: () => html`<button type="button" class="knopf knopf--still knopf--symbol"
      aria-label="Original zeigen, solange gedrückt"
      title="Gedrückt halten zeigt das Original (Taste \\)"
      @pointerdown=${() => originalZeigen(true)} @pointerup=${() => originalZeigen(false)}
      @pointerleave=${() => originalZeigen(false)} @pointercancel=${() => originalZeigen(false)}
      >${linienbild(AUGE)}</button>`,
    messzeile: () =>
      html`<p class="st-messung" role="status">${worte}</p>
        <i class="st-laeuft" ?hidden=${!laeuft}></i>`,
    // The canvases are in the page even while hidden, as the drawing functions look them up by id.
    // lit-html keeps both elements from one rendering to the next, so their pixels outlast
    // auffrischen.
    bild: (): TemplateResult => html`<div class="st-bild" id="bild" data-ansicht=${ansicht}
      ?hidden=${!verhaeltnis} style=${styleMap({ '--teiler': `${teiler}%`, '--form': String(verhaeltnis) })}
      @pointerdown=${greifen} @pointermove=${greifen}>
      <figure><canvas id="vorher"></canvas><figcaption>Vorher</figcaption></figure>
      <figure ?hidden=${original}><canvas id="nachher"></canvas><figcaption>Nachher</figcaption></figure>
      ${ansicht === 'schieber' && !original ? griff() : nothing}
    </div>`,
  };
}
