/** The moment in which a guest finds the own pictures, in the manner of the gallery's effect. */
import { bau } from '../../seite/bau.ts';

interface Teilchen {
  art: string;
  /** Colour: of the accent, of the text or of quiet text. */
  farbe: string;
  x: number;
  y: number;
  /**
   * Keyframes for the element's `animate`; their translations count from the starting place `x`,
   * `y`.
   */
  weg: Keyframe[];
  ms: number;
  /**
   * Delay in milliseconds before it starts, 0 if left out. `easing` falls back to `ease-out`.
   */
  erst?: number;
  easing?: string;
}

/**
 * Gets the middle of the moment in pixels and only describes the pieces; `treffMoment` puts them
 * on the page.
 */
type Effekt = (x: number, y: number) => Teilchen[];

const FARBEN = ['var(--g-akzent)', 'var(--g-text)', 'var(--g-leise)'];
const zufall = (von: number, bis: number) => von + Math.random() * (bis - von);
/** Every third one in the colour of the text, the first among them. */
const zweifarbig = (i: number) => FARBEN[i % 3 === 0 ? 1 : 0]!;
const viele = (zahl: number, machen: (i: number) => Teilchen) =>
  Array.from({ length: zahl }, (_, i) => machen(i));

/**
 * Rings from one point that share one path and differ only in their start: four rings 180 ms apart
 * begin at 0, 180, 360 and 540 ms.
 */
const ringe =
  (zahl: number, abstand: number, ms: number, weg: Keyframe[]): Effekt =>
  (x, y) =>
    viele(zahl, (i) => ({ art: 'ring', farbe: FARBEN[0]!, x, y, weg, ms, erst: i * abstand }));

const EFFEKTE: Record<string, Effekt> = {
  funken: (x, y) =>
    viele(26, (i) => {
      const [winkel, weit] = [zufall(0, 2 * Math.PI), zufall(120, 320)];
      // The 260 pixels act as gravity, since y grows downwards. A piece flung straight up by 120
      // ends 140 below its start, one flung by 320 ends 60 above it.
      const ziel = `${Math.cos(winkel) * weit}px ${Math.sin(winkel) * weit + 260}px`;
      const weg = [
        { translate: '0 0' },
        { translate: ziel, rotate: `${zufall(0, 720)}deg`, opacity: 0 },
      ];
      return { art: 'schnipsel', farbe: FARBEN[i % 3]!, x, y, weg, ms: 1100 };
    }),
  // Takes no notice of the middle: the petals start just above the top edge, anywhere across the
  // window.
  blueten: () =>
    viele(22, (i) => {
      const weite = zufall(-80, 80);
      // One keyframe. `anteil` is the share of the time, `hoehe` a share of the window's height:
      // 0.9 of 800 pixels is a fall of 720.
      const bei = (
        anteil: number,
        seite: number,
        hoehe: number,
        grad: number,
        opacity: number,
      ) => ({
        offset: anteil,
        translate: `${seite}px ${hoehe * innerHeight}px`,
        rotate: `${grad}deg`,
        opacity,
      });
      // A `weite` of 50 sways to 10, 50 and back to 30 pixels. The last turn starts at 420
      // degrees, above the 400 of the one before, so a petal never spins backwards.
      const weg = [
        bei(0, 0, 0, 0, 0),
        bei(0.1, weite * 0.2, 0.08, 40, 1),
        bei(0.55, weite, 0.45, zufall(200, 400), 1),
        bei(1, weite * 0.6, 0.9, zufall(420, 660), 0),
      ];
      const x = zufall(0, innerWidth);
      return {
        art: 'blatt',
        farbe: zweifarbig(i),
        x,
        y: -20,
        weg,
        ms: 3200,
        erst: i * 70,
        easing: 'linear',
      };
    }),
  glanz: (x, y) =>
    viele(16, (i) => {
      const [winkel, weit] = [zufall(0, 2 * Math.PI), zufall(40, 190)];
      const weg = [
        { scale: 0 },
        { scale: 1.2, rotate: '45deg', offset: 0.35 },
        { scale: 0, rotate: '45deg', translate: '0 -50px', opacity: 0 },
      ];
      // The height is pressed to 0.6, so the stars fill a flat oval: up to 190 pixels to the side,
      // but only 114 up or down.
      const ort = { x: x + Math.cos(winkel) * weit, y: y + Math.sin(winkel) * weit * 0.6 };
      return { art: 'stern', farbe: zweifarbig(i), ...ort, weg, ms: 1500, erst: i * 60 };
    }),
  radar: ringe(4, 180, 1200, [
    { scale: 0.3, borderRadius: '24%' },
    { scale: 9, borderRadius: '50%', opacity: 0 },
  ]),
  // A single flash from the top left corner, whatever the middle is.
  film: () => {
    const weg = [{ opacity: 0.95 }, { opacity: 0 }];
    return [{ art: 'blitz', farbe: 'var(--vl-white)', x: 0, y: 0, weg, ms: 650 }];
  },
  puls: ringe(2, 350, 1600, [
    { scale: 0.5, opacity: 0.8 },
    { scale: 7, opacity: 0 },
  ]),
};

export function treffMoment(effekt = 'puls'): void {
  // An unknown name gets `puls`, just like none at all.
  const machen = EFFEKTE[effekt] ?? EFFEKTE.puls!;
  // Centred, in the upper part: 210 pixels down in a window 600 high, and never more than 260.
  const teilchen = machen(innerWidth / 2, Math.min(260, innerHeight * 0.35));
  for (const { art, easing = 'ease-out', erst = 0, farbe, ms, weg, x, y } of teilchen) {
    const stil = `left:${x}px;top:${y}px;--farbe:${farbe}`;
    const knoten = bau('i', { class: `teilchen ${art}`, style: stil, 'aria-hidden': true });
    document.body.append(knoten);
    // Each piece takes up to 1.4 times as long, by chance, so that they don't move in step. The
    // flash keeps its exact time.
    const duration = art === 'blitz' ? ms : ms * zufall(1, 1.4);
    // `both` applies the first keyframe during the delay already; otherwise a waiting petal would
    // be seen before its start. It also holds the last one until the piece is removed.
    const lauf = knoten.animate(weg, { duration, delay: erst, easing, fill: 'both' });
    lauf.onfinish = () => knoten.remove();
  }
}
