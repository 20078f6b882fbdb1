/** The sections of the page in their order: to open, to move, to show and to hide. */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { element } from '../../../../seite/bau.ts';
import type { Abschnitt } from '../../../gemeinsam/abschnitte.ts';
import { NEU } from '../../../gemeinsam/tabellen.ts';
import { abschnittName } from '../../../gemeinsam/vorgabe.ts';
import type { Anbauer } from '../editor.ts';
import { umgestellt } from './reihenfolge.ts';

/** A press that moves less is a click. */
const SCHWELLE_PX = 5;

/** Extra sections say what they are: always where the title is free, else only beside a title. */
function schild(abschnitt: Abschnitt): string {
  // Fixed sections have no typ and get no label.
  if (!abschnitt.typ) return '';
  if (abschnitt.typ === 'aufmacher' || abschnitt.typ === 'freitext') {
    return NEU.find(({ typ }) => typ === abschnitt.typ)!.name;
  }
  return abschnitt.titel ? 'neu' : '';
}

export const abschnittsliste: Anbauer = (editor) => {
  const { lage } = editor;
  // The drag that is under way, or undefined. It is filled by bewegen, read by reihe for the marks
  // on the rows, and emptied by loslassen. An empty ziel means that the pointer is over no row.
  let zug: { id: string; ziel: string; darunter: boolean } | undefined;

  const zeile = (id: string) => element('liste').querySelector(`[data-reihe="${id}"]`);

  function setzen(abschnitte: Abschnitt[], id: string): void {
    lage.webseite.abschnitte = abschnitte;
    editor.geaendert();
    editor.zeige(id);
  }

  function schieben(id: string, um: -1 | 1): void {
    const alle = lage.webseite.abschnitte;
    // Above the first and below the last row there is no element, so the move ends here without a
    // change.
    const ziel = alle[alle.findIndex((a) => a.id === id) + um];
    if (!ziel) return;
    // Down means below the next one, up means above the previous one: in A, B, C, moving B down
    // drops it below C and gives A, C, B.
    setzen(umgestellt(alle, id, ziel.id, um > 0), id);
    // The row is looked up only after the move, to put the focus where the arrow now is. The same
    // arrow can then be pressed again from the keyboard; at the end of the list it is disabled and
    // can't hold the focus, so the name takes it.
    const pfeil = zeile(id)?.querySelector<HTMLButtonElement>(`[data-um="${um}"]`);
    const name = zeile(id)?.querySelector<HTMLButtonElement>('.we-abschnitt');
    (pfeil?.disabled ? name : pfeil)?.focus();
  }

  function umschalten(abschnitt: Abschnitt): void {
    abschnitt.an = !abschnitt.an;
    editor.geaendert();
    if (abschnitt.an) editor.zeige(abschnitt.id);
  }

  /** A finger takes a row by its grip, and scrolls everywhere else; a mouse takes it anywhere. */
  function greifen(e: PointerEvent, id: string): void {
    // Kept now, because currentTarget is empty once the event has been dispatched, and bewegen
    // needs the row later.
    const ort = e.currentTarget as HTMLElement;
    const griff = (e.target as Element).closest('.we-griff');
    // Only the main button drags, and a second pointer can't take another row while a drag is
    // running.
    if (e.button !== 0 || zug || (e.pointerType === 'touch' && !griff)) return;
    // One signal removes all three window listeners together when the press ends.
    const ende = new AbortController();
    const { signal } = ende;

    const bewegen = ({ clientX, clientY, pointerId }: PointerEvent) => {
      // Only the way up or down counts: 4 pixels are still a click, 5 begin the drag. Once it runs
      // the threshold is out of play, so a row can also be dragged back to its start.
      if (!zug && Math.abs(clientY - e.clientY) < SCHWELLE_PX) return;
      // Captured only when the drag begins; before that the press belongs to the button under it
      // and can become a click.
      if (!zug) ort.setPointerCapture(pointerId);
      // With the pointer captured, the event's target is the dragged row itself, so the row below
      // has to be found by its position.
      const unter = document
        .elementFromPoint(clientX, clientY)
        ?.closest<HTMLElement>('[data-reihe]');
      unter?.scrollIntoView({ block: 'nearest' });
      // Measured after the scrolling, which may have moved the row. For a row at 100 with a height
      // of 40 the middle is 120: a pointer at 125 means below it, one at 115 above.
      const { height = 0, top = 0 } = unter?.getBoundingClientRect() ?? {};
      zug = { id, ziel: unter?.dataset.reihe ?? '', darunter: clientY > top + height / 2 };
      editor.zeichnen();
    };
    const loslassen = (fallen: boolean) => () => {
      ende.abort();
      // The state is emptied before anything is drawn again, or the rows would keep the marks of
      // the drag. Without a drag it was a click, which the buttons handle themselves.
      const fertig = zug;
      zug = undefined;
      if (!fertig) return;
      // A cancelled press, a drop outside the rows and a drop on the row itself leave the order
      // alone and only clear the marks.
      if (fallen && fertig.ziel && fertig.ziel !== id) {
        setzen(umgestellt(lage.webseite.abschnitte, id, fertig.ziel, fertig.darunter), id);
      } else editor.zeichnen();
    };
    addEventListener('pointermove', bewegen, { signal });
    addEventListener('pointerup', loslassen(true), { signal });
    addEventListener('pointercancel', loslassen(false), { signal });
  }

  function reihe(abschnitt: Abschnitt, stelle: number) {
    const { an, id } = abschnitt;
    const name = abschnittName(abschnitt);
    // The line shows where the row would land, and is left out on the dragged row itself.
    const linie = zug?.ziel === id && zug.id !== id;
    const pfeil = (um: -1 | 1, zeichen: string, wohin: string, ende: boolean) =>
      html`<button type="button" data-um=${um} aria-label="${name} nach ${wohin}" ?disabled=${ende}
        @click=${() => schieben(id, um)}>${zeichen}</button>`;
    return html`<li data-reihe=${id} data-gewaehlt=${id === editor.gewaehlt || nothing}
      data-zug=${zug?.id === id || nothing} data-linie=${linie ? (zug?.darunter ? 'unten' : 'oben') : nothing}
      @pointerdown=${(e: PointerEvent) => greifen(e, id)}>
      <i class="we-griff" title="Ziehen zum Sortieren"></i>
      <button type="button" class="we-abschnitt" title=${name} aria-current=${id === editor.gewaehlt || nothing}
        @click=${() => editor.aufschlagen(id)}><span>${an ? name : html`<s>${name}</s>`}</span> <small>${schild(abschnitt)}</small></button>
      <span class="we-pfeile">
        ${pfeil(-1, '↑', 'oben', stelle === 0)}
        ${pfeil(1, '↓', 'unten', stelle === lage.webseite.abschnitte.length - 1)}
      </span>
      <button type="button" class="schalter" role="switch" aria-label="${name} zeigen" aria-checked=${an}
        @click=${() => umschalten(abschnitt)}></button>
    </li>`;
  }

  return {
    gruppe: 'Seite',
    // Keyed by id, so a row's element moves along with its section instead of being filled with
    // another one's content.
    leiste: () =>
      html`<ol class="we-abschnitte">${repeat(lage.webseite.abschnitte, ({ id }) => id, reihe)}</ol>`,
  };
};
