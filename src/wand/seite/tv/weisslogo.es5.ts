var SEITE = 64;

/** Whether a logo is drawn in light colours on nothing: on a white ground nobody can read it. */
export function istWeiss(logo: HTMLImageElement): boolean {
  var flaeche = document.createElement('canvas');
  flaeche.width = SEITE;
  flaeche.height = SEITE;
  var stift = flaeche.getContext('2d')!;
  stift.drawImage(logo, 0, 0, SEITE, SEITE);
  var data = stift.getImageData(0, 0, SEITE, SEITE).data;
  var hell = 0;
  var deckend = 0;
  var i: number;
  for (i = 0; i < data.length; i += 4) {
    if (data[i + 3]! < 30) continue;
    deckend++;
    hell += (0.2126 * data[i]! + 0.7152 * data[i + 1]! + 0.0722 * data[i + 2]!) / 255;
  }
  return deckend < 0.92 * SEITE * SEITE && hell > 0.75 * deckend;
}
