const FREMDES = 'script, iframe, object, embed, handler, listener';

/**
 * A vector drawing without the programs that it may carry. Shown as a picture they never run, but a
 * logo is also sent, saved and opened elsewhere. One without any stays as it is, letter by letter.
 */
export function ohneSkripte(svg: string): string {
  if (!svg) return svg;
  const blatt = new DOMParser().parseFromString(svg, 'image/svg+xml');
  if (blatt.querySelector('parsererror')) return svg;
  let gefunden = false;
  for (const element of blatt.querySelectorAll('*')) {
    if (element.matches(FREMDES)) {
      element.remove();
      gefunden = true;
      continue;
    }
    for (const { name, value } of [...element.attributes]) {
      // Browsers read past blanks and control characters in front of it, and inside the word.
      const ziel = value.replace(/[\s\p{Cc}]/gu, '').toLowerCase();
      if (!/^on/i.test(name) && !ziel.includes('javascript:')) continue;
      element.removeAttribute(name);
      gefunden = true;
    }
  }
  return gefunden ? new XMLSerializer().serializeToString(blatt) : svg;
}
