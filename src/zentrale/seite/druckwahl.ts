/** Choosing a print layout for another box: what this one has, and all designs of the library. */
import { html, nothing } from 'lit-html';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { bau } from '../../seite/bau.ts';
import { grundVon, holen, senden } from '../../seite/netz.ts';
import type { Vorlagenbestand } from '../../vorlagen/gemeinsam/antworten.ts';
import type { KatalogEintrag } from '../../vorlagen/gemeinsam/katalog.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import type { Katalog } from '../../vorlagen/seite/vorlagenseite/katalogladen.ts';

/**
 * The template is a function, so that a library entry is resolved when it is needed and not for
 * the whole catalogue at loading.
 */
interface Entwurf {
  name: string;
  gruppe: string;
  vorlage(): Omit<Vorlage, 'id'>;
}

/** The painter is half of the page's weight, and most visits only look how the boxes are. */
const malerLaden = async () => ({
  ...(await import('../../vorlagen/gemeinsam/katalog.ts')),
  ...(await import('../../vorlagen/seite/maler.ts')),
});
type Maler = Awaited<ReturnType<typeof malerLaden>>;

const BIBLIOTHEKEN = ['/vorlagen-anlass-druck.json', '/vorlagen-bibliothek.json'];
const FOTOS = 4;
const MASSSTAB = 0.2;

const anlassVon = ({ anlass, anlassName }: KatalogEintrag) => anlassName || anlass || 'Weitere';

/**
 * The box's own templates are required: if that request fails, the whole reading fails. A library
 * that gives nothing is merely left out.
 */
async function entwuerfeLesen({ aufloesen }: Maler): Promise<Entwurf[]> {
  const [eigene, ...bibliotheken] = await Promise.all([
    senden<Vorlagenbestand>('/api/templates', 'GET'),
    ...BIBLIOTHEKEN.map((datei) => holen<Katalog>(datei)),
  ]);
  return [
    ...eigene.templates
      .filter(({ name, kind }) => name && kind)
      .map((vorlage) => ({
        name: vorlage.name,
        gruppe: 'Auf dieser Box',
        vorlage: () => vorlage,
      })),
    ...bibliotheken
      .flatMap((bibliothek) => bibliothek?.vorlagen ?? [])
      .map((eintrag) => ({
        name: eintrag.name,
        gruppe: `Bibliothek · ${anlassVon(eintrag)}`,
        vorlage: () => aufloesen(eintrag),
      })),
  ];
}

/**
 * Call `laden` before a choice can be made; `neuZeichnen` is called whenever `auswahl` would look
 * different. The choice lives here, so it outlasts a redraw.
 */
export function druckwahl(neuZeichnen: () => void) {
  let maler: Maler | undefined;
  let entwuerfe: Map<string, Entwurf[]> | undefined;
  let fotos: string[] = [];
  let gewaehlt: Entwurf | undefined;
  let vorschau: HTMLCanvasElement | null = null;
  let hinweis = 'Vorlagen werden geladen …';

  // The choice is set before the painting starts, so `vorlage` answers with the new one while the
  // old preview is still showing. A template without a layout, or one that can't be painted, can
  // still be chosen; it just has no preview.
  async function waehlen(entwurf: Entwurf | undefined) {
    gewaehlt = entwurf;
    const vorlage = entwurf?.vorlage();
    const bild =
      maler && vorlage?.layout
        ? await maler.zeichnen(bau('canvas'), vorlage, fotos, MASSSTAB).catch(() => null)
        : null;
    // Somebody who leafs on quickly sees the last choice, not the slowest.
    if (gewaehlt !== entwurf) return;
    vorschau = bild;
    neuZeichnen();
  }

  // Once designs are there, further calls return at once. After a failure or an empty result
  // `entwuerfe` stays undefined, and the next call tries again.
  async function laden() {
    if (entwuerfe) return;
    try {
      maler = await malerLaden();
      const [alle, bilder] = await Promise.all([
        entwuerfeLesen(maler),
        holen<Foto[]>('/api/photos'),
      ]);
      const nachGruppe = new Map<string, Entwurf[]>();
      // Groups keep the order in which they first appear, and designs their order within a group:
      // A1, B1, A2 becomes A1, A2, B1.
      for (const entwurf of alle) {
        nachGruppe.set(entwurf.gruppe, [...(nachGruppe.get(entwurf.gruppe) ?? []), entwurf]);
      }
      fotos = (bilder ?? [])
        .filter(({ type }) => type === 'image')
        .slice(0, FOTOS)
        .map(({ url }) => url);
      if (alle.length > 0) entwuerfe = nachGruppe;
      hinweis = 'Keine Vorlagen gefunden';
      await waehlen(alle[0]);
    } catch (fehler) {
      entwuerfe = undefined;
      hinweis = `Vorlagen nicht ladbar: ${grundVon(fehler)}`;
    }
    neuZeichnen();
  }

  const auswahl = () => {
    // Flattened from the same map that draws the options, because `selectedIndex` counts options
    // across all groups and ignores the group headings. With groups of 3 and 5, index 4 is the
    // second design of the second group. A different order here would send another layout than the
    // one shown.
    const alle = [...(entwuerfe?.values() ?? [])].flat();
    return html`<div class="druckwahl">
      <label class="feld"><span>Druck-Layout</span>
        <select ?disabled=${!entwuerfe} @change=${(e: Event) => waehlen(alle[(e.target as HTMLSelectElement).selectedIndex])}>
          ${
            entwuerfe
              ? [...entwuerfe].map(
                  ([gruppe, liste]) =>
                    html`<optgroup label=${gruppe}>${liste.map(
                      (entwurf) =>
                        html`<option ?selected=${entwurf === gewaehlt}>${entwurf.name}</option>`,
                    )}</optgroup>`,
                )
              : html`<option>${hinweis}</option>`
          }
        </select>
      </label>
      ${vorschau ? html`<div class="druckvorschau" role="img" aria-label="Vorschau des Drucks">${vorschau}</div>` : nothing}
    </div>`;
  };

  return { laden, auswahl, vorlage: () => gewaehlt?.vorlage() };
}
