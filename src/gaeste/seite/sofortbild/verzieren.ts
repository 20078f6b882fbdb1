/** Stickers and a frame for the instant picture. */
import { bau, element } from '../../../seite/bau.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { toast } from '../toast.ts';
import { bildVon, GUETE } from './abzug.ts';
import { zurueckZumAbzug } from './entwickeln.ts';
import { sofortbild, zeige } from './stand.ts';

const STICKER = ['⭐', '🎉', '❤️', '😎', '🥂', '🌈', '✨', '🎈', '👑', '💐', '🔥', '💋'];
/**
 * The empty colour stands for no frame: it clears the preview, and uebernehmen then skips the
 * stroke.
 */
const RAHMEN = [
  ['', 'Ohne Rahmen'],
  ['#FFC83D', 'Rahmen Gelb'],
  ['#FF3D7F', 'Rahmen Pink'],
  ['#6B3DF5', 'Rahmen Violett'],
  ['#2EE6A8', 'Rahmen Minze'],
  ['#1B1030', 'Rahmen Dunkel'],
] as const;
const EMOJI_SCHRIFT = '"Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", sans-serif';

interface Sticker {
  emoji: string;
  /** Place of its centre, in fractions of the picture. */
  x: number;
  y: number;
  element: HTMLElement;
}
/**
 * The order is the painting order: a later sticker lies over earlier ones, and stickerWeg takes
 * the last one first.
 */
let sticker: Sticker[] = [];
let rahmen = '';

const klemmen = (wert: number) => Math.min(1, Math.max(0, wert));

function kleben(emoji: string): void {
  const feld = element('zierfeld');
  const neu: Sticker = { emoji, x: 0.5, y: 0.4, element: bau('span', { class: 'sticker' }, emoji) };
  const setzen = () => {
    neu.element.style.left = `${100 * neu.x}%`;
    neu.element.style.top = `${100 * neu.y}%`;
  };
  // Capturing the pointer keeps the moves coming when the finger slips off the small sticker. The
  // move handler also takes the capture as the sign of a drag, so a mouse merely passing over
  // moves nothing.
  neu.element.onpointerdown = ({ pointerId }) => neu.element.setPointerCapture(pointerId);
  neu.element.onpointermove = ({ clientX, clientY, pointerId }) => {
    if (!neu.element.hasPointerCapture(pointerId)) return;
    const { height, left, top, width } = feld.getBoundingClientRect();
    // Fractions make the place independent of size: 150 pixels into a field 300 wide is 0.5, which
    // lands at 540 in a picture of 1080. Clamping keeps the centre on the picture.
    neu.x = klemmen((clientX - left) / width);
    neu.y = klemmen((clientY - top) / height);
    setzen();
  };
  setzen();
  feld.append(neu.element);
  sticker.push(neu);
}

/**
 * Shows the frame as an inner shadow only; the picture itself gets it in uebernehmen. Called
 * without a button, it leaves every chip unpressed.
 */
function rahmenWaehlen(neu: string, knopf?: HTMLElement): void {
  rahmen = neu;
  element('zierfeld').style.boxShadow = neu ? `inset 0 0 0 14px ${neu}` : '';
  for (const chip of element('rahmen').children) {
    chip.setAttribute('aria-pressed', String(chip === knopf));
  }
}

function leeren(): void {
  // Inside this loop element is the sticker's own node and hides the imported function of that
  // name.
  for (const { element } of sticker) element.remove();
  sticker = [];
  rahmenWaehlen('');
}

/**
 * Paints picture, stickers and frame in that order, at the picture's natural size. The width
 * serves for both sides, so the picture must be square.
 */
async function uebernehmen(): Promise<void> {
  const bild = await bildVon(sofortbild.stand.bild);
  const seite = bild.naturalWidth;
  const [flaeche, stift] = leinwand(seite, seite);
  stift.drawImage(bild, 0, 0);
  stift.textAlign = 'center';
  stift.textBaseline = 'middle';
  stift.font = `${Math.round(0.13 * seite)}px ${EMOJI_SCHRIFT}`;
  for (const { emoji, x, y } of sticker) stift.fillText(emoji, x * seite, y * seite);
  if (rahmen) {
    const breite = 0.037 * seite;
    stift.strokeStyle = rahmen;
    stift.lineWidth = breite;
    // A stroke lies half on each side of its path, so the path moves in by half the width. At 1080
    // the frame is about 40 wide and its path runs from 20 to 1060; on the edge itself, half would
    // be cut off.
    stift.strokeRect(breite / 2, breite / 2, seite - breite, seite - breite);
  }
  // The result takes the place of the stored picture, so a further round of decorating starts with
  // these stickers already part of it.
  sofortbild.aendern({ bild: flaeche.toDataURL('image/jpeg', GUETE) });
  zurueckZumAbzug();
  toast('Verziert!');
}

export function verzierenAnschliessen(): void {
  element('sticker').append(
    ...STICKER.map((emoji) => {
      const knopf = bau('button', { type: 'button', 'aria-label': `Sticker ${emoji}` }, emoji);
      knopf.onclick = () => kleben(emoji);
      return knopf;
    }),
  );
  element('rahmen').append(
    ...RAHMEN.map(([ton, name]) => {
      const knopf = bau('button', { type: 'button', 'aria-label': name, 'aria-pressed': 'false' });
      knopf.style.background = ton || '#fff';
      knopf.onclick = () => rahmenWaehlen(ton, knopf);
      return knopf;
    }),
  );
  element('stickerWeg').onclick = () => sticker.pop()?.element.remove();
  element('zierfertig').onclick = uebernehmen;
  element('zierZurueck').onclick = () => zeige('developStage');
  element('verzieren').onclick = () => {
    // Each opening starts empty, so stickers left behind by going back are dropped.
    leeren();
    element('zierfeld').style.backgroundImage = `url("${sofortbild.stand.bild}")`;
    zeige('decorateStage');
  };
}
