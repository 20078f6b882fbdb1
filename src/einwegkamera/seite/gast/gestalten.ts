/** Dresses the page as the camera that the operator made. */
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { bau, element } from '../../../seite/bau.ts';
import { icon } from '../../../seite/public/icons.ts';
import { FILMSORTEN } from '../../gemeinsam/filmsorten.ts';
import { gehaeuse } from '../../gemeinsam/gehaeuse.ts';
import { bilderzahl, type Gaststand } from '../../gemeinsam/kamera.ts';
import { bedrucken, einkleiden, kartonkamera } from '../karton.ts';
import { zeitpunkt } from './termin.ts';

/** How the film will look, as far as a phone can show that live. The shot itself gets all of it. */
const VORSCHAU: Readonly<Record<string, string>> = {
  tageslicht: 'sepia(0.18) saturate(0.92) contrast(0.94) brightness(1.04)',
  blitz: 'contrast(1.18) saturate(1.1)',
  silber: 'grayscale(1) contrast(1.15)',
  sommer: 'sepia(0.3) hue-rotate(-8deg) saturate(0.9) contrast(0.9) brightness(1.05)',
  nachtclub: 'contrast(1.12) saturate(1.25) hue-rotate(-12deg)',
};

/**
 * A film set to 'zeit' that has no hour yet reads like one developed by hand, since no time can be
 * printed for it.
 */
function enthuellung({ enthuellenAm, enthuellung }: Gaststand): string {
  if (enthuellung === 'sofort') return 'Bilder sofort';
  return enthuellung === 'zeit' && enthuellenAm
    ? `Entwickelt ${zeitpunkt(enthuellenAm)} Uhr`
    : 'Entwickelt nach dem Fest';
}

function fakten(kamera: Gaststand): HTMLElement[] {
  const { ausloeser, modus, video } = kamera;
  // Each row pairs an icon's name with its text. The video row drops out when clips are off, and
  // the last row has no icon.
  const zeilen = [
    ['streifen', `${bilderzahl(ausloeser)} für ${modus === 'gemeinsam' ? 'alle' : 'dich'}`],
    ...(video.an ? [['video', `Videos bis ${video.sek} s`]] : []),
    ['zeit', enthuellung(kamera)],
    ['', 'Ohne App, ohne Konto'],
  ] as [string, string][];
  return zeilen.map(([bild, text]) => {
    const zeile = bau('li', {}, text);
    if (bild) zeile.insertAdjacentHTML('afterbegin', icon(bild));
    return zeile;
  });
}

/**
 * The housing last printed on the page background, kept as text because two housings with the same
 * content would still differ as objects.
 */
let gedruckt = '';

export function gestalten(kamera: Gaststand): void {
  const { ausloeser, farbe, gastName, look, modus, name, nameFragen, sucher, titelbild } = kamera;
  const kleid = gehaeuse(kamera.gehaeuse, farbe);
  const dazu = modus === 'gemeinsam' ? `${ausloeser} für alle` : bilderzahl(ausloeser);
  const { name: band } = eintrag(FILMSORTEN, look) ?? FILMSORTEN.pur;
  // Set on the body, the colours reach the whole page; kartonkamera sets them once more on the
  // camera it builds.
  einkleiden(document.body, kleid);
  // Built anew on each call, so the counter shows what the box last reported as left.
  element('karton').replaceChildren(
    kartonkamera(kleid, { name, band, dazu, zaehler: kamera.uebrig }),
  );
  // Printed once: the fibres of kraft paper fall anew each time.
  if (gedruckt !== JSON.stringify(kleid)) {
    gedruckt = JSON.stringify(kleid);
    bedrucken(element<HTMLCanvasElement>('pappe'), kleid, innerWidth, innerHeight);
  }
  for (const id of ['anlass', 'filmname']) element(id).textContent = name;
  element('filmart').textContent = band;
  element('patrone').dataset.druck = `${ausloeser} EXP`;
  element('fakten').replaceChildren(...fakten(kamera));

  const feld = element<HTMLInputElement>('name');
  feld.hidden = !nameFragen;
  // Only an empty field is filled: a name that the guest is typing outlives a repeated call.
  feld.value ||= gastName;

  element('sucher').dataset.art = sucher;
  element('live').style.filter = eintrag(VORSCHAU, look) ?? '';
  element('galerie').hidden = !kamera.ausGalerie;
  const bild = element<HTMLImageElement>('titelbild');
  bild.hidden = !titelbild;
  // Compares the attribute as it was written, because bild.src gives back the resolved address and
  // a relative one would never match. Setting the same picture again would load it again.
  if (titelbild && bild.getAttribute('src') !== titelbild) bild.src = titelbild;
}
