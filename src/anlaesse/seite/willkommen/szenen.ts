/**
 * What moves behind the title of the waiting booth. A scene is built once; its stylesheet moves it,
 * so that hours of waiting cost the booth next to nothing and a hidden screen costs nothing at all.
 */
import { bau } from '../../../seite/bau.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { treiben } from '../figuren/bewegung.ts';
import type { Optionen, SzeneId } from './optionen.ts';

export interface Schicht extends Optionen {
  /**
   * Empty and already part of the screen when the scene gets it.
   */
  schicht: HTMLElement;
  /** The screen that the scene lies on. */
  wirt: HTMLElement;
  /** Whether anybody could see the scene now. */
  sichtbar(): boolean;
  /** Runs when another scene takes this one's place. */
  amEnde(aufraeumen: () => void): void;
}

/**
 * Called once for each start. Whatever outlives the layer, such as a timer or a listener on the
 * screen, has to be handed to amEnde.
 */
type Szene = (s: Schicht) => void;

/** The look's colours by name; the stylesheet knows them. */
const FARBEN = ['flaeche', 'akzent', 'zustand', 'grund', 'tinte'] as const;
const KONFETTI = ['flaeche', 'akzent', 'zustand', 'weiss', 'tinte'] as const;

const zufall = (von: number, bis: number) => von + Math.random() * (bis - von);
const folge = <T>(anzahl: number, teil: (i: number) => T): T[] =>
  Array.from({ length: anzahl }, (_, i) => teil(i));
/**
 * Joins the values into a style attribute. Numbers are rounded to two places, 0.98765 to 0.99, and
 * strings go in as they are.
 */
const stil = (werte: Record<string, string | number>) =>
  Object.entries(werte)
    .map(
      ([name, wert]) => `${name}:${typeof wert === 'number' ? Math.round(wert * 100) / 100 : wert}`,
    )
    .join(';');

/** A photo of the evening; a drawn guest as long as there are none. */
function bildfeld({ fotos }: Optionen, i: number): HTMLElement {
  // Few photos repeat: with five of them, field 12 shows the photo at index 2.
  if (fotos.length) return bau('img', { src: fotos[i % fotos.length], alt: '', decoding: 'async' });
  // Two steps apart in a list of five, the figure's colour and its ground can't be the same: field
  // 4 has tinte on akzent, since 6 % 5 is 1.
  const farbe = (n: number) => `var(--wk-${FARBEN[n % FARBEN.length]})`;
  return bau('b', { style: stil({ color: farbe(i), background: farbe(i + 2) }) });
}

/**
 * One piece for each 20 pixels of width, at most 72: a screen 1280 wide gets 64, and so does one
 * that has no width yet. On a height of 800 at tempo 1, a piece takes from about 8 seconds (870 /
 * 108) to 29 (870 / 30). Its --seit lies between minus one --dauer and zero, so that the pieces
 * don't all share one starting point.
 */
function konfetti({ schicht, wirt, tempo }: Schicht): void {
  const { clientWidth: breite, clientHeight: hoehe } = wirt;
  const schnipsel = folge(Math.round(Math.min(72, (breite || 1280) / 20)), (i) => {
    // Pixels in each sixtieth of a second, as the eye judges them
    const dauer = ((hoehe || 800) + 70) / (zufall(0.5, 1.8) * tempo * 60);
    const groesse = zufall(9, 35);
    return bau('i', {
      class: ['wk-kreis', 'wk-streif', 'wk-dreieck'][i % 3],
      style: stil({
        '--farbe': `var(--wk-${KONFETTI[i % KONFETTI.length]})`,
        '--g': `${groesse.toFixed(1)}px`,
        '--dauer': `${dauer.toFixed(1)}s`,
        '--seit': `${(-dauer * Math.random()).toFixed(1)}s`,
        '--wiegen': `${zufall(-60, 60).toFixed(0)}px`,
        '--drehung': `${Math.round(zufall(-1.5, 1.5) * dauer)}rad`,
        '--y': Math.random(),
        left: `${zufall(0, 100).toFixed(1)}%`,
      }),
    });
  });
  schicht.append(...schnipsel);
}

function streifen(s: Schicht): void {
  // One column of four cards with three pictures each. The offsets let the columns begin at
  // different photos: column 1, card 2, picture 1 takes index 5 + 6 + 1 = 12. Neighbouring cards
  // lean to opposite sides by 2 to 4 degrees.
  const bahn = (n: number) => {
    const karten = () =>
      folge(4, (k) =>
        bau(
          'span',
          { style: `rotate:${(k % 2 ? -1 : 1) * (2 + ((k + n) % 3))}deg` },
          ...folge(3, (f) => bildfeld(s, [0, 5, 2, 7][n]! + 3 * k + f)),
        ),
      );
    // At tempo 1 the columns take 34, 41, 48 and 55 seconds, so they don't run in step.
    const dauer = Math.round((34 + 7 * n) / s.tempo);
    // Twice the same, so that the loop has no seam
    return bau('div', { style: `--dauer:${dauer}s` }, ...karten(), ...karten());
  };
  s.schicht.append(...folge(4, bahn));
}

function vorhang({ schicht, wirt, tempo, amEnde }: Schicht): void {
  schicht.append(
    bau('i', { class: 'wk-spot', style: `--dauer:${Math.round(11 / tempo)}s` }),
    bau('div', { class: 'wk-bahn' }),
    bau('div', { class: 'wk-bahn' }),
    bau('div', { class: 'wk-blende' }),
  );
  let zu: ReturnType<typeof setTimeout> | undefined;
  const oeffnen = () => {
    // Another touch while the curtain is open starts the 2.6 seconds anew instead of letting the
    // first timer close it early.
    schicht.classList.add('offen');
    clearTimeout(zu);
    zu = setTimeout(() => schicht.classList.remove('offen'), 2600);
  };
  wirt.addEventListener('pointerdown', oeffnen);
  // The listener sits on the screen, which outlives the layer. Left there, it would go on opening
  // a curtain that is gone.
  amEnde(() => {
    clearTimeout(zu);
    wirt.removeEventListener('pointerdown', oeffnen);
  });
}

function kontaktbogen(s: Schicht): void {
  const felder = folge(24, (i) =>
    bau('div', { 'data-nr': String(i + 1).padStart(2, '0') }, bildfeld(s, i)),
  );
  s.schicht.append(...felder);
  // Where movement rests, 8 of the 24 fields are lit for good; no timer starts, so there is
  // nothing to clean up.
  if (bewegungRuht()) {
    for (const [i, feld] of felder.entries()) feld.classList.toggle('hell', i % 3 === 0);
    return;
  }
  const blitzen = () => {
    if (!s.sichtbar()) return;
    // Picks among the fields that aren't flashing. Should all of them be, the list is empty, feld
    // is undefined and this turn passes.
    const dunkle = felder.filter((feld) => !feld.classList.contains('blitz'));
    const feld = dunkle[Math.floor(Math.random() * dunkle.length)];
    feld?.classList.add('blitz');
    // The class goes with the end of the animation, which makes the field available for another
    // flash.
    feld?.addEventListener('animationend', () => feld.classList.remove('blitz'), { once: true });
  };
  blitzen();
  // 520 milliseconds at tempo 1, 260 at tempo 2 and 1040 at tempo 0.5.
  const uhr = setInterval(blitzen, Math.round(520 / s.tempo));
  s.amEnde(() => clearInterval(uhr));
}

function polaroid(s: Schicht): void {
  // Remainders instead of chance: the nine pictures look scattered but lie the same way at each
  // start. Picture 3 gets 37.9% from the left, a --ruhe of 77%, -13 degrees and, at tempo 1, 20
  // seconds.
  const bilder = folge(9, (i) =>
    bau(
      'span',
      {
        style: stil({
          left: `${4 + ((11.3 * i) % 88)}%`,
          '--ruhe': `${8 + ((23 * i) % 70)}%`,
          '--grad': `${(i % 2 ? -1 : 1) * (5 + ((7 * i) % 13))}deg`,
          '--dauer': `${Math.round((16 + ((5 * i) % 11)) / s.tempo)}s`,
          '--seit': `${(-3.1 * i).toFixed(1)}s`,
        }),
      },
      bildfeld(s, i),
    ),
  );
  s.schicht.append(...bilder);
}

function lichter({ schicht, tempo }: Schicht): void {
  // Spread by remainders, too. Light 6 lies 7.8% from the left and 88.2% from the top, measures
  // 18vmin and takes 22 seconds at tempo 1.
  const punkte = folge(14, (i) =>
    bau('i', {
      style: stil({
        left: `${((17.3 * i) % 96).toFixed(1)}%`,
        top: `${((29.7 * i) % 90).toFixed(1)}%`,
        '--g': `${8 + ((7 * i) % 16)}vmin`,
        '--dauer': `${Math.round((14 + ((3 * i) % 10)) / tempo)}s`,
        '--seit': `${(-1.7 * i).toFixed(1)}s`,
      }),
    }),
  );
  schicht.append(...punkte);
}

function motiv({ schicht, motive, tempo, sichtbar, amEnde }: Schicht): void {
  const leinwand = bau('canvas');
  schicht.append(leinwand);
  // The stop function is handed over without its object, so it has to work without a this.
  amEnde(treiben(leinwand, { motive, tempo, sichtbar }).stop);
}

/**
 * The record type asks for a function for each name in NAMEN.szene, so a scene added there doesn't
 * compile until it is built here.
 */
export const SZENEN: Record<SzeneId, Szene> = {
  konfetti,
  streifen,
  vorhang,
  kontaktbogen,
  // Adds nothing; the empty layer and its class wk-ruhig are still there for the stylesheet.
  ruhig() {},
  leuchtschrift: ({ schicht }) =>
    schicht.append(bau('i', { class: 'wk-roehre' }), bau('i', { class: 'wk-roehre' })),
  polaroid,
  lichter,
  motiv,
};
/** They show photos of the evening. */
export const MIT_FOTOS: readonly SzeneId[] = ['streifen', 'kontaktbogen', 'polaroid'];
