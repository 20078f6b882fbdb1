import type { Masse } from '../../../gemeinsam/helfer/bilder.ts';
import { bildUrl, type Editor } from '../editor.ts';

const bildInfo = new Map<string, Masse | null>();

/** The size of a stored picture in pixels; null until it is known, which draws the panels again. */
export function bildMessen(editor: Editor, datei: string): Masse | null {
  if (!bildInfo.has(datei)) {
    bildInfo.set(datei, null);
    const bild = new Image();
    bild.onload = () => {
      bildInfo.set(datei, { b: bild.naturalWidth, h: bild.naturalHeight });
      editor.zeichnen();
    };
    bild.src = bildUrl(editor.lage, datei);
  }
  return bildInfo.get(datei) ?? null;
}
