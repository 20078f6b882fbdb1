import { bewegungRuht, bildlauf, type Lauf, leinwand, stiftVon } from '../../../seite/leinwand.ts';

const KANTE = 900;
/** The strokes start as broad as a hand and are as fine as a pencil after this time. */
const FEIN_NACH_MS = 14_000;
const GROB = 0.07;
const FEIN = 0.007;
const PAUSE_MS = 30;
const STRICHE_JE_BILD = 45;
/** Without movement the picture stands there half finished. */
const STRICHE_IN_RUHE = 2500;

/** Paints over a photo with its own colours, stroke by stroke, for as long as a guest waits. */
export function uebermalen(flaeche: HTMLCanvasElement, foto: HTMLImageElement): Lauf {
  const massstab = KANTE / Math.max(foto.naturalWidth, foto.naturalHeight);
  const breite = Math.round(foto.naturalWidth * massstab);
  const hoehe = Math.round(foto.naturalHeight * massstab);
  Object.assign(flaeche, { width: breite, height: hoehe });
  const [, vorlage] = leinwand(breite, hoehe, { willReadFrequently: true });
  vorlage.drawImage(foto, 0, 0, breite, hoehe);
  const { data } = vorlage.getImageData(0, 0, breite, hoehe);
  const stift = stiftVon(flaeche);
  stift.lineCap = 'round';

  const stelle = (x: number, y: number) =>
    4 * (Math.min(hoehe - 1, Math.max(0, y)) * breite + Math.min(breite - 1, Math.max(0, x)));
  const gruen = (x: number, y: number) => data[stelle(x, y) + 1] ?? 0;

  function strich(dicke: number) {
    const x = Math.floor(Math.random() * breite);
    const y = Math.floor(Math.random() * hoehe);
    const weite = Math.max(2, Math.round(dicke / 2));
    // Along the edges in the photo, as a hand would follow a cheek or a sleeve.
    const quer = gruen(x + weite, y) - gruen(x - weite, y);
    const hoch = gruen(x, y + weite) - gruen(x, y - weite);
    const winkel = Math.atan2(hoch, quer) + Math.PI / 2 + (Math.random() - 0.5) * 0.6;
    const [dx, dy] = [Math.cos(winkel) * dicke, Math.sin(winkel) * dicke];
    const i = stelle(x, y);
    stift.strokeStyle = `rgb(${data[i]} ${data[i + 1]} ${data[i + 2]} / 85%)`;
    stift.lineWidth = dicke;
    stift.beginPath();
    stift.moveTo(x - dx, y - dy);
    stift.lineTo(x + dx, y + dy);
    stift.stroke();
  }
  const striche = (zahl: number, fortschritt: number) => {
    const dicke = KANTE * (FEIN + (GROB - FEIN) * (1 - Math.min(1, fortschritt)) ** 3);
    for (let i = 0; i < zahl; i++) strich(dicke);
  };

  if (bewegungRuht()) {
    striche(STRICHE_IN_RUHE, 0.4);
    return { stop() {} };
  }
  const beginn = performance.now();
  return bildlauf(
    'Malen',
    (jetzt) => {
      striche(STRICHE_JE_BILD, (jetzt - beginn) / FEIN_NACH_MS);
      return true;
    },
    PAUSE_MS,
  );
}
