import { bemessen, bewegungRuht, bildlauf, type Lauf, leeren } from '../../../seite/leinwand.ts';
import { variable } from '../../../seite/palette.ts';
import { zierde } from '../../../seite/zierde.ts';
import { fuerBewegung } from '../../gemeinsam/figuren-wahl.ts';
import { zeichne } from './zeichnen.ts';

interface Auswahl {
  /** Figure ids; the first four that exist are used, else stars. */
  motive?: readonly string[] | null;
  /** Colours in turn; else those of the page's look. */
  farben?: readonly string[] | null;
}
export interface TreibenOptionen extends Auswahl {
  /** 0.5 to 2, where 1 is the usual pace. */
  tempo?: number | null;
  /** Whether anybody could see the figures now; else they wait. */
  sichtbar?(): boolean;
}
export interface StossOptionen extends Auswahl {
  /** "fontaene" from below, "regen" from above, "knall" from the centre; else "fontaene". */
  art?: string | null;
  /** Coarser, and only every second frame: for a screen that waits for hours. */
  sparsam?: boolean;
}
export interface Bewegung extends Lauf {
  /** How many figures were started. */
  zahl: number;
}

interface Figur {
  id: string;
  farbe: string;
  groesse: number;
  x: number;
  y: number;
}
interface Treibend extends Figur {
  schub: number;
  phase: number;
  neigung: number;
}
interface Fliegend extends Figur {
  vx: number;
  vy: number;
  schwere: number;
  drehung: number;
  drall: number;
  leben: number;
}

const BILD_MS = 1000 / 60;
/** In frames. */
const LEBEN_HOECHSTENS = 180;
/** Longer than one frame of the display, and shorter than two. */
const JEDES_ZWEITE_MS = 20;

const STILL: Bewegung = { stop() {}, zahl: 0 };

const OPTIKFARBEN = [
  ['--k-sonne', '#FFC83D'],
  ['--k-pink', '#FF3D7F'],
  ['--k-minze', '#2EE6A8'],
] as const;

function farbenAus({ farben }: Auswahl): readonly string[] {
  if (farben?.length) return farben;
  return [...OPTIKFARBEN.map(([name, sonst]) => variable(document.body, [name], sonst)), '#FFFFFF'];
}

function flaeche(leinwand: HTMLCanvasElement, punkte?: number) {
  const breite = leinwand.clientWidth || window.innerWidth;
  const hoehe = leinwand.clientHeight || window.innerHeight;
  return { stift: bemessen(leinwand, breite, hoehe, punkte), breite, hoehe };
}

/** Some figures reach a little beyond their box; the fan spreads to 1.4 times its width. */
const ueberstand = (id: string) => (id === 'faecher' ? 1.45 : 1.1);

function stempel(id: string, farbe: string, kante: number): HTMLCanvasElement {
  const bild = document.createElement('canvas');
  const breite = kante * ueberstand(id);
  zeichne(bemessen(bild, breite, breite), id, breite / 2, breite / 2, kante, farbe);
  return bild;
}

/** Paints each kind of figure once, in up to three sizes, and from then on only copies it. */
function stempelkasten() {
  const vorrat = new Map<string, HTMLCanvasElement>();
  return (stift: CanvasRenderingContext2D, figur: Figur, x: number, drehung: number) => {
    const { id, farbe, groesse, y } = figur;
    const kante = Math.ceil(groesse / 30) * 30;
    const name = `${id} ${farbe} ${kante}`;
    const bild = vorrat.get(name) ?? stempel(id, farbe, kante);
    vorrat.set(name, bild);
    const breite = groesse * ueberstand(id);
    stift.save();
    stift.translate(x, y);
    stift.rotate(drehung);
    stift.drawImage(bild, -breite / 2, -breite / 2, breite, breite);
    stift.restore();
  };
}

/** Lets figures rise slowly through a waiting screen until it is stopped; the last picture stays. */
export function treiben(leinwand: HTMLCanvasElement, optionen?: TreibenOptionen | null): Bewegung {
  return zierde('rising figures', () => steigen(leinwand, optionen ?? {})) ?? STILL;
}

function steigen(leinwand: HTMLCanvasElement, optionen: TreibenOptionen): Bewegung {
  const motive = fuerBewegung(optionen.motive);
  const farben = farbenAus(optionen);
  const tempo = Math.min(2, Math.max(0.5, Number(optionen.tempo) || 1));
  const stempeln = stempelkasten();
  let { stift, breite, hoehe } = flaeche(leinwand);

  const figur = (i: number): Treibend => ({
    id: motive[i % motive.length]!,
    farbe: farben[i % farben.length]!,
    groesse: 34 + ((37 * i) % 54),
    x: (((61.8 * i) % 100) / 100) * breite,
    y: (((47.3 * i) % 100) / 100) * hoehe,
    schub: (0.25 + ((13 * i) % 10) / 22) * tempo,
    phase: 1.7 * i,
    neigung: ((i % 5) - 2) * 0.12,
  });
  const figuren = Array.from({ length: Math.round(Math.min(26, breite / 70)) }, (_, i) => figur(i));

  const malen = () => {
    leeren(stift);
    stift.globalAlpha = 0.9;
    for (const f of figuren) {
      const wiegen = Math.sin(0.7 * f.phase);
      stempeln(stift, f, f.x + 14 * Math.sin(f.phase), f.neigung + 0.18 * wiegen);
    }
    stift.globalAlpha = 1;
  };
  const weiter = () => {
    for (const [i, f] of figuren.entries()) {
      f.y -= f.schub;
      f.phase += 0.012 * tempo;
      if (f.y >= -70) continue;
      const neu = i + Math.floor(Math.random() * 40);
      figuren[i] = { ...figur(neu), y: hoehe + 60 + ((23 * neu) % 120) };
    }
  };
  const neuBemessen = () =>
    zierde('rising figures', () => {
      ({ stift, breite, hoehe } = flaeche(leinwand));
      malen();
    });

  malen();
  window.addEventListener('resize', neuBemessen);
  const lauf = bewegungRuht()
    ? undefined
    : bildlauf('rising figures', () => {
        if (document.hidden || optionen.sichtbar?.() === false) return true;
        weiter();
        malen();
        return true;
      });
  return {
    stop() {
      lauf?.stop();
      window.removeEventListener('resize', neuBemessen);
    },
    zahl: figuren.length,
  };
}

const zufall = (von: number, bis: number) => von + Math.random() * (bis - von);

type Wurf = Pick<Fliegend, 'x' | 'y' | 'vx' | 'vy' | 'schwere'>;

function fontaene(breite: number, hoehe: number): Wurf {
  return {
    x: zufall(0.08, 0.92) * breite,
    y: hoehe + 30,
    vx: zufall(-3.5, 3.5),
    vy: -zufall(14, 29),
    schwere: 0.36,
  };
}

function regen(breite: number, hoehe: number): Wurf {
  return {
    x: zufall(0, breite),
    y: -40 - zufall(0, 0.6 * hoehe),
    vx: zufall(-1, 1),
    vy: zufall(5, 11),
    schwere: 0.08,
  };
}

function knall(breite: number, hoehe: number): Wurf {
  const [richtung, wucht] = [zufall(0, 6.28), zufall(6, 21)];
  return {
    x: breite / 2,
    y: hoehe / 2,
    vx: Math.cos(richtung) * wucht,
    vy: Math.sin(richtung) * wucht - 3,
    schwere: 0.32,
  };
}

/** Throws one burst of figures over the whole picture; it ends by itself within three seconds. */
export function stoss(leinwand: HTMLCanvasElement, optionen?: StossOptionen | null): Bewegung {
  if (bewegungRuht()) return STILL;
  return zierde('burst of figures', () => werfen(leinwand, optionen ?? {})) ?? STILL;
}

function werfen(leinwand: HTMLCanvasElement, optionen: StossOptionen): Bewegung {
  const motive = fuerBewegung(optionen.motive);
  const farben = farbenAus(optionen);
  const wurf = optionen.art === 'regen' ? regen : optionen.art === 'knall' ? knall : fontaene;
  const stempeln = stempelkasten();
  const { stift, breite, hoehe } = flaeche(leinwand, optionen.sparsam ? 0.7 : undefined);
  const zahl = Math.round(Math.min(90, Math.max(36, breite / 16)));

  let figuren = Array.from(
    { length: zahl },
    (_, i): Fliegend => ({
      id: motive[i % motive.length]!,
      farbe: farben[i % farben.length]!,
      groesse: zufall(26, 84),
      drehung: zufall(0, 6.28),
      drall: zufall(-0.08, 0.08),
      leben: zufall(120, LEBEN_HOECHSTENS),
      ...wurf(breite, hoehe),
    }),
  );

  const weiter = () => {
    for (const f of figuren) {
      f.leben -= 1;
      f.vy += f.schwere;
      f.x += f.vx;
      f.y += f.vy;
      f.drehung += f.drall;
    }
  };
  let zuletzt = 0;
  const malen = (jetzt: number) => {
    // A machine that shows few frames must not see the burst for longer.
    const schritte = zuletzt ? Math.round((jetzt - zuletzt) / BILD_MS) : 1;
    zuletzt = jetzt;
    for (let i = 0; i < Math.min(LEBEN_HOECHSTENS, Math.max(1, schritte)); i++) weiter();
    figuren = figuren.filter((f) => f.leben > 0 && f.y < hoehe + 120);
    leeren(stift);
    for (const f of figuren) {
      stift.globalAlpha = Math.min(1, f.leben / 30);
      stempeln(stift, f, f.x, f.drehung);
    }
    stift.globalAlpha = 1;
    return figuren.length > 0;
  };
  const lauf = bildlauf('burst of figures', malen, optionen.sparsam ? JEDES_ZWEITE_MS : 0);
  return {
    stop() {
      lauf.stop();
      leeren(stift);
    },
    zahl,
  };
}
