/** The instant print of the demo, in the template that the visitor chooses. */
import { bau, element } from '../../../seite/bau.ts';
import { zierde } from '../../../seite/zierde.ts';
import type {} from '../../../vorlagen/public/vorlagen-fertige.ts';
import { druckSchriftenAnmelden } from '../../../vorlagen/seite/schriften.ts';

/** Fills the list of templates; answers how to draw the chosen one. */
export function druckbild(): () => void {
  const [printCv, tplSel] = [
    element<HTMLCanvasElement>('printCv'),
    element<HTMLSelectElement>('tplSel'),
  ];
  const vorlagen = window.VelmarisTemplates as typeof window.VelmarisTemplates | undefined;
  const TPLS = vorlagen?.list() ?? [];
  tplSel.replaceChildren(...TPLS.map(({ name }, i) => bau('option', { value: i }, name)));

  function renderPrint(): void {
    const eintrag = TPLS[Number.parseInt(tplSel.value, 10)];
    if (!eintrag) return;
    const [b, h] = eintrag.kind === 'strip' ? [80, 120] : [120, 80];
    Object.assign(printCv, { width: 1.5 * b, height: 1.5 * h });
    Object.assign(printCv.style, { width: `${b}px`, height: `${h}px` });
    zierde('print', () => vorlagen?.renderPreview(printCv, eintrag));
    // A typeface that is drawn with for the first time only begins to load.
    if (document.fonts.status === 'loading') document.fonts.ready.then(renderPrint);
  }

  tplSel.addEventListener('change', renderPrint);
  druckSchriftenAnmelden();
  renderPrint();
  return renderPrint;
}
