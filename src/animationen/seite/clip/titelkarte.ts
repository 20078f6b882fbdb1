import { warten } from '../../../seite/bereit.ts';
import { bildlauf } from '../../../seite/leinwand.ts';

export interface Karte {
  titel: string;
  unterzeile: string;
  logo?: HTMLImageElement;
  hintergrund: string;
  schrift: string;
  schriftart: string;
}

type Stift = CanvasRenderingContext2D;

/** Paints the card; `anteil` is how much of it has faded in. */
export function karteMalen(stift: Stift, karte: Karte, anteil: number): void {
  const { width: b, height: h } = stift.canvas;
  const k = Math.min(b, h);
  const { titel, unterzeile, logo, schriftart } = karte;
  stift.globalAlpha = 1;
  stift.fillStyle = karte.hintergrund;
  stift.fillRect(0, 0, b, h);

  const deckung = Math.min(1, Math.max(0, anteil));
  stift.globalAlpha = deckung;
  let y = h / 2;
  if (logo) {
    const verhaeltnis = (logo.naturalWidth || 1) / (logo.naturalHeight || 1);
    const breite = Math.min(0.22 * k * verhaeltnis, 0.6 * b);
    const hoehe = breite / verhaeltnis;
    // A thin edge keeps a dark logo apart from a dark ground.
    Object.assign(stift, { shadowColor: karte.schrift, shadowBlur: 0.006 * k });
    stift.drawImage(logo, (b - breite) / 2, y - hoehe - 0.04 * k, breite, hoehe);
    stift.shadowBlur = 0;
    y += 0.02 * k;
  }
  stift.textAlign = 'center';
  stift.textBaseline = 'top';
  stift.fillStyle = karte.schrift;
  if (titel) {
    let groesse = Math.round(0.09 * k);
    const setzen = () => {
      stift.font = `600 ${groesse}px ${schriftart}`;
    };
    setzen();
    while (groesse > 12 && stift.measureText(titel).width > 0.86 * b) {
      groesse -= 2;
      setzen();
    }
    // Without a logo the title stands on the middle line.
    stift.fillText(titel, b / 2, logo ? y : y - groesse / 2);
    y += 1.3 * groesse + (logo ? 0 : groesse / 2);
  }
  if (unterzeile) {
    stift.font = `${Math.round(0.045 * k)}px ${schriftart}`;
    stift.globalAlpha = 0.75 * deckung;
    stift.fillText(unterzeile, b / 2, y);
  }
  stift.globalAlpha = 1;
}

const UEBERGANG_S = 0.3;

/** Lets the card fade in, stand and fade out again within these seconds. */
export async function karteZeigen(stift: Stift, karte: Karte, sekunden: number): Promise<void> {
  const beginn = performance.now();
  const lauf = bildlauf('title card', () => {
    const t = (performance.now() - beginn) / 1000;
    karteMalen(stift, karte, Math.min(t / UEBERGANG_S, (sekunden - t) / UEBERGANG_S, 1));
    return true;
  });
  await warten(sekunden * 1000);
  lauf.stop();
  karteMalen(stift, karte, 0);
}
