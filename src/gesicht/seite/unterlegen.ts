import { leinwand } from '../../seite/leinwand.ts';
import { einbrennen } from '../../seite/malfilter.ts';

/** So few points are blurred in no time, and drawn large they stay it: a wall has hundreds of tiles. */
const KANTE = 48;
/** The photo itself stands out before it. */
const FILTER = 'blur(1.5) brightness(0.65)';

/** Lays a blurred copy of a picture behind it, for the part of its tile that it leaves bare. */
export function unterlegen(bild: HTMLImageElement | HTMLVideoElement): void {
  const istFilm = bild instanceof HTMLVideoElement;
  const breite = istFilm ? bild.videoWidth : bild.naturalWidth;
  const hoehe = istFilm ? bild.videoHeight : bild.naturalHeight;
  // Of some films there is only the sound, and of others no picture yet.
  const da = breite > 0 && (!istFilm || bild.readyState >= bild.HAVE_CURRENT_DATA);
  if (!da || bild.style.backgroundImage) return;
  const mass = KANTE / Math.max(breite, hoehe);
  const [flaeche, stift] = leinwand(
    Math.max(1, Math.round(breite * mass)),
    Math.max(1, Math.round(hoehe * mass)),
    { willReadFrequently: true },
  );
  stift.imageSmoothingQuality = 'high';
  // Beyond the edges: there a film is drawn half transparent.
  stift.drawImage(bild, -1, -1, flaeche.width + 2, flaeche.height + 2);
  einbrennen(stift, FILTER);
  bild.style.backgroundImage = `url(${flaeche.toDataURL()})`;
  bild.style.backgroundPosition = 'center';
  bild.style.backgroundSize = 'cover';
}
