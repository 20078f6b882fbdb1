/** The screens that operators design, and what stands on them. */

export interface Gestaltungselement {
  type: 'text' | 'logo';
  /** A text with its placeholders; empty for a logo. */
  content: string;
  /** The centre, in fractions of the screen. */
  x: number;
  y: number;
  /** Height of the letters on a screen of 1080 pixels; a logo is three times as wide. */
  size: number;
  color: string;
  font: 'display' | 'ui';
  anim: Animation;
  speed: number;
}

/** Name, and the seconds of one cycle at normal speed. */
export const ANIMATIONEN = {
  none: ['Keine', 0],
  pulse: ['Pulsieren', 2.4],
  float: ['Schweben', 3.5],
  glow: ['Leuchten', 2.2],
  slide: ['Wiegen', 4.5],
  spin3d: ['Drehen', 7],
  spinfloat: ['Drehen & Schweben', 7],
} as const;
export type Animation = keyof typeof ANIMATIONEN;

export const HOECHSTENS = 12;

const PAPIER = '#f6f1e7';
const GOLD = '#F2B23E';

// The order of the fields matters: a design is compared with the default as text.
const element = (
  type: Gestaltungselement['type'],
  content: string,
  y: number,
  size: number,
  color: string,
  font: Gestaltungselement['font'],
  anim: Animation = 'none',
): Gestaltungselement => ({ type, content, x: 0.5, y, size, color, font, anim, speed: 1 });

export const NEUER_TEXT = element('text', 'Neuer Text', 0.3, 48, GOLD, 'display');
export const NEUES_LOGO = element('logo', '', 0.4, 90, PAPIER, 'display', 'spin3d');

interface Schirm {
  name: string;
  symbol: 'hand' | 'uebersicht' | 'foto' | 'qrcode';
  /** The booth's screen of that name. */
  id: 'attractScreen' | 'startScreen' | 'reviewScreen' | 'qrScreen';
  hinweis: string;
  /** What a design begins with. */
  vorgabe: readonly Gestaltungselement[];
}

export const SCHIRME = {
  attract: {
    name: 'Startbildschirm',
    symbol: 'hand',
    id: 'attractScreen',
    hinweis:
      'Läuft, solange niemand davorsteht. Der ganze Bildschirm bleibt antippbar — deine Elemente sind reine Anzeige.',
    vorgabe: [
      element('logo', '', 0.42, 90, PAPIER, 'display'),
      element('text', 'BERÜHREN ZUM STARTEN', 0.62, 34, PAPIER, 'ui', 'pulse'),
    ],
  },
  auswahl: {
    name: 'Modusauswahl',
    symbol: 'uebersicht',
    id: 'startScreen',
    hinweis:
      'Hier stehen die Modus-Karten in der Mitte. Lass die Mitte frei und setz deine Elemente an den Rand.',
    vorgabe: [element('text', '{event}', 0.12, 52, GOLD, 'display')],
  },
  ergebnis: {
    name: 'Ergebnis',
    symbol: 'foto',
    id: 'reviewScreen',
    hinweis: 'Das Bild füllt die Fläche, die Knöpfe stehen unten. Oben ist Platz für einen Gruß.',
    vorgabe: [element('text', '{tagline}', 0.09, 34, PAPIER, 'ui')],
  },
  teilen: {
    name: 'Teilen (QR)',
    symbol: 'qrcode',
    id: 'qrScreen',
    hinweis: 'Der QR-Code steht mittig. Ringsum ist Platz für Dank oder Hashtag.',
    vorgabe: [element('text', 'Danke fürs Mitfeiern!', 0.12, 44, GOLD, 'display')],
  },
} as const satisfies Record<string, Schirm>;
export type Schirmname = keyof typeof SCHIRME;

export const SCHIRMNAMEN = Object.keys(SCHIRME) as Schirmname[];
