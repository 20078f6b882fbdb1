/** Makes the letters of a title smaller until its longest word fits the width that it has. */
export function einpassen(titel: HTMLElement): void {
  titel.style.fontSize = '';
  var platz = titel.clientWidth;
  var wort = titel.scrollWidth;
  if (wort <= platz) return;
  var normal = parseFloat(getComputedStyle(titel).fontSize);
  titel.style.fontSize = `${Math.floor((normal * platz) / wort)}px`;
}
