/**
 * Draws an upright picture for a phone's story in the look of the page, from up to three pictures. It is
 * made in the guest's browser and never carries the gallery's address, which stays private.
 */
import { klemmen } from '../../gemeinsam/pruefen.ts';
import { jemandFehlt, type Kopf } from '../../gesicht/gemeinsam/ausschnitt.ts';
import { fuellen } from '../../gesicht/seite/fuellen.ts';
import { koepfeVon } from '../../gesicht/seite/koepfe.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { VlMotive } from './galerie-motive.ts';

/**
 * Paints the story on a canvas of 1080 × 1920 from back to front: ground, grain, ornament, upper
 * line, cards, title and the lines below it. bauen first reads colours and title font from the
 * page's CSS and loads pictures, ornament and font together, since drawing cannot wait for them.
 * It then works out the heights, from which the start of the block follows, and lets the helpers
 * paint at the positions it hands them. They share one context, so most of them save and restore
 * its state.
 */
export interface Storywunsch {
  /** Addresses; the first three are drawn. */
  bilder: readonly string[];
  titel: string;
  oberzeile?: string;
  zeile?: string;
  marke?: string;
  /**
   * A name from VlMotive; an unknown one leaves the ornament out.
   */
  motiv?: string;
  /**
   * Here 'polaroid' alone makes a difference: white frames and more room below the cards.
   */
  layout?: string;
}

export interface VlStory {
  /** A JPEG of `breite` × `hoehe`. */
  bauen(wunsch: Storywunsch): Promise<Blob>;
  readonly breite: number;
  readonly hoehe: number;
}

declare global {
  interface Window {
    VlStory: VlStory;
  }
}

type Stift = CanvasRenderingContext2D;

const [BREITE, HOEHE] = [1080, 1920];
const MITTE = BREITE / 2;
const SCHRIFT = 'Archivo, system-ui, sans-serif';

interface Farben {
  grund: string;
  text: string;
  leise: string;
  akzent: string;
}

function stilLesen() {
  const stil = getComputedStyle(document.body);
  // An unset property reads as an empty string, and a set one may carry spaces around it; both are
  // settled before the substitute is chosen.
  const wert = (name: string, ersatz: string) => stil.getPropertyValue(name).trim() || ersatz;
  return {
    farben: {
      grund: wert('--g-grund', '#F4F1EA'),
      text: wert('--g-text', '#17171C'),
      leise: wert('--g-leise', '#666'),
      akzent: wert('--g-akzent', '#E4572E'),
    } satisfies Farben,
    versal: wert('--g-versal', '') === 'uppercase',
    // A function of the size, because titelSetzen tries several. With nothing set on the page, 120
    // gives 'normal 700 120px Georgia, serif'.
    titelschrift: (groesse: number) =>
      `${wert('--g-stil', 'normal')} ${wert('--g-gewicht', '700')} ${groesse}px ${wert('--g-titel', 'Georgia, serif')}`,
  };
}

interface Bild {
  bild: HTMLImageElement;
  koepfe: readonly Kopf[];
}

async function laden(adresse: string): Promise<HTMLImageElement> {
  const bild = new Image();
  bild.decoding = 'async';
  bild.src = adresse;
  // Waits until the picture can be drawn at once, and turns any failure into one plain message.
  await bild.decode().catch(() => {
    throw new Error('Bild nicht geladen');
  });
  return bild;
}

async function fotoLaden(adresse: string): Promise<Bild> {
  // A picture that fails to load makes the whole story fail; missing koepfe merely become an empty
  // list.
  const [bild, koepfe] = await Promise.all([laden(adresse), koepfeVon(adresse)]);
  return { bild, koepfe: koepfe ?? [] };
}

async function motivLaden(name: string | undefined, farbe: string) {
  const svg = VlMotive.svg(name ?? '', 1.6);
  if (!svg) return null;
  // As an image the SVG stands alone: it needs its namespace and a size of its own, and
  // currentColor would no longer find the colour of the page.
  const ganz = svg
    .replace('<svg ', '<svg xmlns="http://www.w3.org/2000/svg" width="640" height="160" ')
    .replace('currentColor', farbe);
  // The ornament is dispensable, so a failure gives null and the story is drawn without it.
  return laden(`data:image/svg+xml,${encodeURIComponent(ganz)}`).catch(() => null);
}

/** A colour in whatever form, with another opacity. */
function durchsichtig(stift: Stift, farbe: string, deckung: number): string {
  stift.save();
  stift.fillStyle = farbe;
  // Emptied first, or a translucent colour would mix with what the pixel held. The browser then
  // turns any notation into numbers by painting it; grundMalen covers the pixel afterwards.
  stift.clearRect(0, 0, 1, 1);
  stift.fillRect(0, 0, 1, 1);
  const [r, g, b] = stift.getImageData(0, 0, 1, 1).data;
  stift.restore();
  return `rgb(${r} ${g} ${b} / ${deckung})`;
}

function grundMalen(stift: Stift, { akzent, grund }: Farben): void {
  // Each row holds the middle, the radius and the opacity of a glow, which fades to nothing at its
  // edge.
  const lichter = [
    [160, 260, 900, 0.3],
    [960, 1500, 1000, 0.22],
  ].map(([x = 0, y = 0, r = 0, deckung = 0]) => {
    const licht = stift.createRadialGradient(x, y, 0, x, y, r);
    licht.addColorStop(0, durchsichtig(stift, akzent, deckung));
    licht.addColorStop(1, durchsichtig(stift, akzent, 0));
    return licht;
  });
  for (const fuellung of [grund, ...lichter]) {
    stift.fillStyle = fuellung;
    stift.fillRect(0, 0, BREITE, HOEHE);
  }
}

const [ZUFALL_MAL, ZUFALL_BIS] = [16807, 2147483647];

/** The same fine grain on every story, as of paper. */
function koernen(stift: Stift): void {
  const flaeche = stift.getImageData(0, 0, BREITE, HOEHE);
  const { data } = flaeche;
  // A fixed start gives the same sequence each time. The product stays below about 3.6e13, which a
  // number holds exactly.
  let s = 1234567;
  for (let i = 0; i < data.length; i += 4) {
    s = (s * ZUFALL_MAL) % ZUFALL_BIS;
    // Between -5 and 5, and the same for red, green and blue, so the grain changes the brightness
    // and leaves opacity alone.
    const n = (s / ZUFALL_BIS - 0.5) * 10;
    // The array keeps its values between 0 and 255 by itself.
    data[i]! += n;
    data[i + 1]! += n;
    data[i + 2]! += n;
  }
  stift.putImageData(flaeche, 0, 0);
}

/**
 * x and y are the middle of the picture; b and h measure it without the white frame. A positive
 * grad turns clockwise.
 */
interface Karte {
  x: number;
  y: number;
  b: number;
  h: number;
  grad: number;
}

function karteMalen(stift: Stift, { bild, koepfe }: Bild, karte: Karte, polaroid: boolean): void {
  const { b, grad, h, x, y } = karte;
  const [rand, fuss, rund, innen] = polaroid ? [26, 120, 8, 4] : [0, 0, 34, 34];
  stift.save();
  stift.translate(x, y);
  stift.rotate((grad * Math.PI) / 180);
  // A state of its own for the shadow, so that the picture drawn afterwards casts none.
  stift.save();
  stift.shadowColor = 'rgb(0 0 0 / 35%)';
  stift.shadowBlur = 60;
  stift.shadowOffsetY = 28;
  stift.fillStyle = polaroid ? '#ffffff' : '#000000';
  stift.beginPath();
  // The foot is added below only: a polaroid of 560 × 720 gets a sheet of 612 × 892.
  stift.roundRect(-b / 2 - rand, -h / 2 - rand, b + 2 * rand, h + 2 * rand + fuss, rund);
  stift.fill();
  stift.restore();
  stift.beginPath();
  stift.roundRect(-b / 2, -h / 2, b, h, innen);
  // Keeps the picture within its rounded corners until the last restore lifts the clip.
  stift.clip();
  fuellen(stift, bild, koepfe, { x: -b / 2, y: -h / 2, b, h });
  stift.restore();
}

/** Where the cards lie, from the top of their block; the last one lies above the others. */
function kartenVon(bilder: readonly unknown[], y: number, h1: number, polaroid: boolean) {
  const m = y + 590;
  const faecher = (dx: number, dy: number, grad: number): Karte => ({
    x: MITTE + dx,
    y: m + dy,
    b: 560,
    h: 720,
    grad,
  });
  // A single card hangs from the top of the block. With y = 200 and h1 = 1100 its upper edge is at
  // 290 and its middle at 840, without a frame.
  if (bilder.length === 1) {
    const oben = y + 90 + (polaroid ? 36 : 0);
    return [{ x: MITTE, y: oben + h1 / 2, b: 880, h: h1, grad: -2.2 }];
  }
  // Expects at least two pictures here; for none bauen must not call this, as it would get three
  // cards.
  return bilder.length === 2
    ? [faecher(-150, 40, -7), faecher(150, -10, 5)]
    : [faecher(-230, 70, -9), faecher(230, 50, 8), faecher(0, 0, -1.5)];
}

const TITEL_BREIT = 920;
const [TITEL_GROSS, TITEL_KLEIN] = [120, 60];

/**
 * Fills each line as far as it goes. A single word wider than TITEL_BREIT stays whole on its own
 * line, and an empty text gives no lines.
 */
function umbrechen(stift: Stift, text: string): string[] {
  const zeilen: string[] = [];
  for (const wort of text.split(/\s+/).filter(Boolean)) {
    const bisher = zeilen.at(-1);
    const laenger = `${bisher} ${wort}`;
    if (bisher !== undefined && stift.measureText(laenger).width <= TITEL_BREIT) {
      zeilen[zeilen.length - 1] = laenger;
    } else zeilen.push(wort);
  }
  return zeilen;
}

/** The largest size at which the title fits on two lines. */
function titelSetzen(stift: Stift, titel: string, schrift: (groesse: number) => string) {
  // Tries 120, 116 and so on down to 60, where it stops in any case and drops what goes beyond two
  // lines. The font stays set on the context, and titelzeileMalen measures and draws with it.
  for (let groesse = TITEL_GROSS; ; groesse -= 4) {
    stift.font = schrift(groesse);
    const zeilen = umbrechen(stift, titel);
    const passt =
      zeilen.length <= 2 && zeilen.every((z) => stift.measureText(z).width <= TITEL_BREIT);
    if (passt || groesse <= TITEL_KLEIN) return { groesse, zeilen: zeilen.slice(0, 2) };
  }
}

/** Draws a line around the middle; what holds an ampersand takes the accent. */
function titelzeileMalen(stift: Stift, zeile: string, y: number, { akzent, text }: Farben): void {
  let x = MITTE - stift.measureText(zeile).width / 2;
  // The brackets keep the separator: 'Lena & Tom' becomes 'Lena', ' & ' and 'Tom', drawn one after
  // another from the left. An ampersand without spaces colours its whole part.
  for (const teil of zeile.split(/( & )/)) {
    stift.fillStyle = teil.includes('&') ? akzent : text;
    stift.fillText(teil, x, y);
    x += stift.measureText(teil).width;
  }
}

interface Textart {
  farbe: string;
  gewicht: number;
  groesse: number;
  sperrung?: number;
}

function mittigMalen(stift: Stift, text: string, y: number, art: Textart): void {
  const { farbe, gewicht, groesse, sperrung = 0 } = art;
  stift.save();
  stift.textAlign = 'center';
  stift.fillStyle = farbe;
  stift.font = `${gewicht} ${groesse}px ${SCHRIFT}`;
  // Not every browser knows letterSpacing on a canvas; there the text is set without it.
  if ('letterSpacing' in stift) stift.letterSpacing = `${sperrung}px`;
  // The last value is the greatest width, 1000: longer text is squeezed rather than cut off.
  stift.fillText(text, MITTE, y, BREITE - 80);
  stift.restore();
}

async function bauen(wunsch: Storywunsch): Promise<Blob> {
  const { layout, marke = '', oberzeile = '', zeile = '' } = wunsch;
  const { farben, titelschrift, versal } = stilLesen();
  // Before measuring, because capitals take more room.
  const titel = versal ? wunsch.titel.toUpperCase() : wunsch.titel;
  // A canvas does not wait for fonts, so the title font is fetched here. If that fails, the
  // browser draws with a substitute.
  const [bilder, motiv] = await Promise.all([
    Promise.all(wunsch.bilder.slice(0, 3).map(fotoLaden)),
    motivLaden(wunsch.motiv, farben.akzent),
    document.fonts.load(titelschrift(96), titel || 'A').catch(() => {}),
  ]);
  const polaroid = layout === 'polaroid';
  const [flaeche, stift] = leinwand(BREITE, HOEHE);
  grundMalen(stift, farben);
  koernen(stift);

  const [erstes] = bilder;
  const v = erstes ? erstes.bild.naturalWidth / erstes.bild.naturalHeight : 1;
  // Height of a single card 880 wide. An upright 3:4 would need 1173 and gets 1100; a 3:2 across
  // would need 587 and gets 660, losing something at its sides.
  const hoch = klemmen(880 / v, 660, 1100);
  // A wide group stands on a lower card rather than without those at its ends.
  const breit = erstes && 880 / v < hoch && jemandFehlt(erstes.koepfe, v, 880 / hoch);
  // With somebody missing at the sides, the 3:2 picture gets its own 587 and is shown in full
  // width.
  const h1 = breit ? 880 / v : hoch;
  // For a polaroid the frame of 26 and the foot of 120 from karteMalen; both places must change
  // together.
  const unterBild = polaroid ? 146 : 20;
  /** A fan of instant pictures reaches deeper, with the white below them. */
  const faecher = 1060 + (polaroid ? 126 : 0);
  const kopf = (motiv ? 110 : 0) + (oberzeile ? 50 : 0);
  const block = bilder.length === 1 ? 90 + h1 + unterBild : faecher;
  const ganz = kopf + block + 70 + 230 + (zeile ? 80 : 0);
  // One 3:4 picture with ornament and zeile adds up to 1700, which gives 100 and is raised to 120.
  let y = klemmen((HOEHE - 60 - ganz) / 2 + 20, 120, 420);

  if (motiv) {
    stift.drawImage(motiv, MITTE - 200, y - 20, 400, 100);
    y += 110;
  }
  if (oberzeile) {
    const art = { farbe: farben.leise, gewicht: 600, groesse: 34, sperrung: 6 };
    mittigMalen(stift, oberzeile.toUpperCase(), y + 30, art);
  }
  const karten = bilder.length > 0 ? kartenVon(bilder, y, h1, polaroid) : [];
  for (const [i, karte] of karten.entries()) karteMalen(stift, bilder[i]!, karte, polaroid);
  const unten =
    bilder.length === 0
      ? 1250
      : bilder.length === 1
        ? y + 90 + (polaroid ? 36 : 0) + h1 + unterBild
        : y + faecher - 30;

  const { groesse, zeilen } = titelSetzen(stift, titel, titelschrift);
  const schritt = groesse * 0.98;
  // The title follows the cards, but its last line stands no lower than 1640. Two lines at 120 are
  // 117.6 apart, so the first then stands at 1522.4 at most. This leaves room for zeile and marke.
  const ty = Math.min(1640 - (zeilen.length - 1) * schritt, unten + 70 + groesse * 0.85);
  for (const [i, text] of zeilen.entries()) titelzeileMalen(stift, text, ty + i * schritt, farben);
  const letzte = ty + Math.max(0, zeilen.length - 1) * schritt;
  mittigMalen(stift, zeile, letzte + 80, { farbe: farben.leise, gewicht: 500, groesse: 38 });
  // Stays set, as nothing but the mark is drawn after it.
  stift.globalAlpha = 0.55;
  const fuss = { farbe: farben.text, gewicht: 700, groesse: 28, sperrung: 4 };
  mittigMalen(stift, marke.toUpperCase(), 1830, fuss);

  const bild = await new Promise<Blob | null>((f) => flaeche.toBlob(f, 'image/jpeg', 0.9));
  // toBlob reports a failure by null, not by an error.
  if (!bild) throw new Error('Bild ging nicht');
  return bild;
}

export const VlStory: VlStory = { bauen, breite: BREITE, hoehe: HOEHE };
window.VlStory = VlStory;
