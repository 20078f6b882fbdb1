/*
 * Draws the photos as tiles that pin or unpin a favourite when tapped. A tap notes the wished
 * state in `unterwegs`, redraws, asks the box and redraws once more when the answer is in. Filter
 * and pending taps live outside the drawing function, so they outlast each redraw.
 */
import { html } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import type { Regiestand } from '../../gemeinsam/antworten.ts';
import type { Foto } from '../fotos.ts';
import { aendern, fotos, regie } from './stand.ts';

/**
 * Upper limit of tiles drawn at once.
 */
const GEZEIGT = 120;

type Filter = 'alle' | 'fav';
let filter: Filter = 'alle';

/** Shown as wished for until the box has answered. */
const unterwegs = new Map<string, boolean>();

/**
 * `aendern` answers `false` instead of throwing on a refusal, so the wish is removed either way.
 * The tile then shows what the box last reported.
 */
async function anheften(name: string, an: boolean) {
  unterwegs.set(name, an);
  regie.zeichnen();
  await aendern('/api/tv/favorit', 'PUT', { name, an }, '');
  unterwegs.delete(name);
  regie.zeichnen();
}

function zaehlzeile(n: number) {
  if (n === 0) return 'Tippe auf ein Foto, um es anzuheften.';
  const wort = n === 1 ? 'Favorit' : 'Favoriten';
  return `${n} ${wort} angeheftet. Tippe auf ein Foto zum Anheften oder Lösen.`;
}

export function favoriten({ favoriten: namen }: Regiestand) {
  const geheftet = new Set(namen);
  // Filtered first and cut afterwards: a favourite beyond the first 120 photos still turns up
  // under the favourites filter. That filter goes by the box's list, so a tile just unpinned stays
  // until the answer comes.
  const passende = fotos.fotos
    .filter(({ name, type }) => type !== 'video' && (filter === 'alle' || geheftet.has(name)))
    .slice(0, GEZEIGT);
  const kachel = (foto: Foto) => {
    const { name } = foto;
    // `??` and not `||`, because a pending `false` must win over a photo that is still pinned at
    // the box.
    const an = unterwegs.get(name) ?? geheftet.has(name);
    return html`<button type="button" class="foto" aria-pressed=${an ? 'true' : 'false'}
      aria-label=${`${an ? 'Favorit lösen' : 'Als Favorit anheften'}: ${name}`} @click=${() => anheften(name, !an)}>
      <img src=${kleinesBild(foto)} alt="" loading="lazy"><i aria-hidden="true">★</i></button>`;
  };
  const leer =
    filter === 'fav' ? 'Noch keine Favoriten angeheftet.' : 'Noch keine Fotos bei diesem Fest.';
  return html`<section class="karte">
    <h2>Favoriten anheften</h2>
    <p class="leise">${zaehlzeile(namen.length)}</p>
    <span class="k-wahl">${wahlknoepfe<Filter>(
      [
        ['alle', 'Alle'],
        ['fav', 'Nur Favoriten'],
      ],
      filter,
      (neu) => {
        filter = neu;
        regie.zeichnen();
      },
    )}</span>
    ${
      passende.length > 0
        ? html`<div class="fotos">${repeat(passende, ({ name }) => name, kachel)}</div>`
        : html`<p>${leer}</p>`
    }
  </section>`;
}
