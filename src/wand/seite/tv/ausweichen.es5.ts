import type { Kopf } from '../../../gesicht/gemeinsam/ausschnitt.ts';

/** What stands on the pictures, and the side that a picture leaves to it. */
var SCHILDER: [id: string, seite: 'top' | 'left' | 'right'][] = [
  ['qr', 'right'],
  ['ecke', 'left'],
  ['feier', 'top'],
  ['neu', 'top'],
  ['favorit', 'top'],
];

/**
 * Lets a picture make room for the code and the names on the screen where they would lie on somebody's face.
 * `flaeche` is what it fills as far as its shape allows.
 */
export function ausweichen(
  flaeche: HTMLElement,
  bild: HTMLImageElement,
  koepfe: readonly Kopf[],
): void {
  function verdeckt(schild: ClientRect) {
    var mass = Math.min(flaeche.offsetWidth / bild.width, flaeche.offsetHeight / bild.height);
    var breite = bild.width * mass;
    var hoehe = bild.height * mass;
    var links = flaeche.offsetLeft + (flaeche.offsetWidth - breite) / 2;
    var oben = flaeche.offsetTop + (flaeche.offsetHeight - hoehe) / 2;
    return koepfe.some(
      (kopf) =>
        links + kopf[0] * breite < schild.right &&
        links + kopf[2] * breite > schild.left &&
        oben + kopf[1] * hoehe < schild.bottom &&
        oben + kopf[3] * hoehe > schild.top,
    );
  }
  flaeche.style.top = flaeche.style.right = flaeche.style.left = '';
  // Whoever makes room for one may come to lie below another.
  SCHILDER.concat(SCHILDER).forEach((schild) => {
    var ort = document.getElementById(schild[0])!.getBoundingClientRect();
    if (!ort.width || !verdeckt(ort)) return;
    var platz = { top: ort.bottom, left: ort.right, right: window.innerWidth - ort.left };
    flaeche.style[schild[1]] = `${platz[schild[1]]}px`;
  });
}
