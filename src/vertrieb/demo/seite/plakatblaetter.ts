/*
 * Fills a fixed set of canvases with previews from the template library on `window`, and does
 * nothing when that library is absent. The same painting pass runs twice, at once and when the
 * document's fonts are ready.
 */
import { element } from '../../../seite/bau.ts';
import { zierde } from '../../../seite/zierde.ts';
import type {} from '../../../vorlagen/public/vorlagen-fertige.ts';
import { druckSchriftenAnmelden } from '../../../vorlagen/seite/schriften.ts';

/** Which layout each canvas shows: a strip by its name, or a single picture by its number. */
const BLAETTER: Record<string, string | number> = {
  f1: 'lib_hochzeit_gold',
  f2: 0,
  f3: 'lib_neon',
  p1: 'lib_geb_party',
  p2: 1,
  p3: 'lib_xmas_rot',
  p4: 2,
};

export function plakatblaetter(): void {
  const vorlagen = window.VelmarisTemplates as typeof window.VelmarisTemplates | undefined;
  if (!vorlagen) return;
  const alle = vorlagen.list();
  const streifen = alle.filter(({ kind }) => kind === 'strip');
  const einzelne = alle.filter(({ kind }) => kind !== 'strip');
  const malen = () => {
    for (const [id, was] of Object.entries(BLAETTER)) {
      // With two single pictures, the number 2 finds nothing and falls back to picture 0.
      const eintrag =
        typeof was === 'number'
          ? (einzelne[was] ?? einzelne[0])
          : (streifen.find((s) => s.id === was) ?? streifen[0]);
      if (!eintrag) continue;
      zierde('layout', () => vorlagen.renderPreview(element<HTMLCanvasElement>(id), eintrag));
    }
  };
  druckSchriftenAnmelden();
  malen();
  // Text painted before its typeface arrived stays as it was, so everything is painted again.
  document.fonts.ready.then(malen);
}
