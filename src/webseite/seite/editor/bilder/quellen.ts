/** Where pictures come from: a file that somebody chose or dropped, or what the box already has. */
import { html, render } from 'lit-html';
import { auflegen } from '../../../../cockpit/seite/dialog.ts';
import { fehlschlag, laedt, leer, liste } from '../../../../cockpit/seite/flaechen.ts';
import type { Foto } from '../../../../fotos/gemeinsam/foto.ts';
import type { Bilderliste } from '../../../../medien/gemeinsam/dateien.ts';
import { bau } from '../../../../seite/bau.ts';
import { kleinesBild } from '../../../../seite/fotoadresse.ts';
import { lesen } from '../../../../seite/netz.ts';
import { bildUrl, type Lage } from '../editor.ts';
import { hochladen } from './hochladen.ts';
import { type Bildart, KeinBild, unlesbar } from './verkleinern.ts';

/** Brings one picture to where the website keeps it; answers its stored name. */
export type Bildquelle = (art: Bildart) => Promise<string>;

/**
 * Works in two steps: the file is bound now, and whoever calls the result says what the picture is
 * for. Reading, shrinking and storing thus begin with that second call, not when the file is
 * chosen.
 */
export const ausDatei =
  (lage: Lage, datei: File): Bildquelle =>
  (art) =>
    hochladen(lage, datei, art).catch((fehler) => {
      // Only a `KeinBild` is given the file's name and a hint, and it stays a `KeinBild`. Other
      // failures pass through untouched, so that a caller can still tell the two apart by class.
      throw fehler instanceof KeinBild ? unlesbar(fehler, datei) : fehler;
    });

export async function bildHolen(adresse: string): Promise<Blob> {
  // A broken connection becomes null here, so it ends in the same message as an answer with a
  // status outside 200 to 299.
  const antwort = await fetch(adresse).catch(() => null);
  if (!antwort?.ok) throw new Error('Das Bild ließ sich nicht laden.');
  return antwort.blob();
}

interface Fund {
  schau: string;
  name: string;
  quelle: Bildquelle;
}

async function aufnahmen(lage: Lage): Promise<Fund[]> {
  const fotos = await lesen<Foto[]>('/api/photos');
  return fotos
    .filter(({ type }) => type === 'image')
    .map((foto) => ({
      schau: kleinesBild(foto),
      name: `Aufnahme von ${new Date(foto.time).toLocaleString('de-DE', { dateStyle: 'short', timeStyle: 'short' })}`,
      // The full picture is fetched only when this source is called; until then the dialog needs
      // no more than the small one.
      quelle: async (art) => hochladen(lage, await bildHolen(foto.url), art),
    }));
}

async function hochgeladene(lage: Lage): Promise<Fund[]> {
  const { bilder } = await lesen<Bilderliste>('/api/bilder?zweck=webseite');
  // The list is turned round before it is numbered: of three pictures, the last one in the answer
  // is shown first and is called "Hochgeladenes Bild 1".
  return bilder.reverse().map(({ datei }, n) => ({
    schau: bildUrl(lage, datei),
    name: `Hochgeladenes Bild ${n + 1}`,
    // This picture is stored already, so its name is the whole answer: nothing is uploaded, and
    // the kind asked for plays no part.
    quelle: async () => datei,
  }));
}

/** Lets the operator choose among the pictures on the box; answers none when he goes. */
export function vonDerBox(lage: Lage, hoechstens = 1): Promise<Bildquelle[]> {
  const dialog = bau('dialog', { class: 'we-dialog', 'aria-label': 'Bilder auf deiner Box' });
  // Holds the very objects that `laden` made, compared by identity, in the order in which they
  // were clicked. The answer keeps that order.
  const gewaehlt = new Set<Fund>();
  let ergebnis: Bildquelle[] = [];
  // Either a finished template (loading, empty, failed) or a function. The tiles need the
  // function, because their pressed and disabled states must be worked out anew at each drawing.
  let inhalt: unknown = laedt(4);
  const zu = auflegen(dialog);

  // The result has to be set before closing, since the `close` listener hands over whatever stands
  // in `ergebnis`. Cancelling skips this step and leaves the list empty.
  function uebernehmen(): void {
    ergebnis = [...gewaehlt].map(({ quelle }) => quelle);
    zu();
  }
  function antippen(fund: Fund): void {
    // `delete` answers true if the picture was chosen, so one line serves both ways: a second
    // click takes the choice back.
    if (!gewaehlt.delete(fund)) gewaehlt.add(fund);
    if (hoechstens === 1) uebernehmen();
    else zeichnen();
  }
  const kachel = (fund: Fund) => {
    // Once the limit is reached, only tiles not chosen are disabled. With a limit of 3 and three
    // chosen, those three can still be clicked to make room.
    const an = gewaehlt.has(fund);
    return html`<button type="button" aria-pressed=${an} aria-label=${fund.name}
      ?disabled=${!an && gewaehlt.size >= hoechstens} @click=${() => antippen(fund)}
      ><img src=${fund.schau} alt="" loading="lazy"></button>`;
  };
  const gruppe = (titel: string, funde: readonly Fund[]) =>
    funde.length > 0
      ? html`<h3>${titel}</h3><div class="bilder">${liste(funde, kachel, 40)}</div>`
      : '';

  function zeichnen(): void {
    render(
      html`<header>
          <h2>Bilder auf deiner Box</h2>
          <p class="leise">Nimm nur Bilder, deren Gäste damit einverstanden sind.</p>
        </header>
        <div class="we-dialog-mitte">${typeof inhalt === 'function' ? inhalt() : inhalt}</div>
        <footer class="knoepfe">
          <button type="button" class="knopf knopf--umriss" @click=${zu}>Abbrechen</button>
          ${
            hoechstens > 1
              ? html`<button type="button" class="knopf knopf--haupt" ?disabled=${gewaehlt.size === 0}
                  @click=${uebernehmen}>${gewaehlt.size || 'Keine'} übernehmen</button>`
              : ''
          }
        </footer>`,
      dialog,
    );
  }

  async function laden(): Promise<void> {
    try {
      // Both lists are needed: if either request fails, the failure takes the place of the whole
      // content.
      const [fotos, bilder] = await Promise.all([aufnahmen(lage), hochgeladene(lage)]);
      inhalt =
        fotos.length + bilder.length > 0
          ? () => [gruppe('Aufnahmen der Gäste', fotos), gruppe('Schon hochgeladen', bilder)]
          : leer('Noch keine Bilder auf dieser Box.', 'Lade welche von deinem Gerät hoch.');
    } catch (fehler) {
      inhalt = fehlschlag(fehler, laden);
    }
    zeichnen();
  }

  zeichnen();
  laden();
  return new Promise((fertig) => {
    dialog.addEventListener('close', () => fertig(ergebnis));
  });
}
