import { html, type TemplateResult } from 'lit-html';
import type { InKette } from './kette.ts';
import { rechne, vorbereiten } from './rechnen.ts';
import { type Bearbeitung, LEER, type Studio } from './studio.ts';

const SEITE = 360;
const GUETE = 0.8;

/** Tiles that show the studio's photo as it would look. Each is drawn once for a photo. */
export function kachelbilder(inKette: InKette, studio: Pick<Studio, 'foto' | 'tafelnAuffrischen'>) {
  /** By photo and tile; a picture on its way is still empty. */
  let fertig = new Map<string, string>();
  let gezeigt = new Set<string>();

  async function rechnen(schluessel: string, was: Bearbeitung) {
    const { foto } = studio;
    const vorrat = fertig;
    vorrat.set(schluessel, '');
    await vorbereiten(was);
    const bild = await inKette(async () => {
      // Another photo was chosen, or another tool.
      if (!foto || vorrat !== fertig || !gezeigt.has(schluessel)) return;
      const { flaeche } = await rechne(foto.bild, was, SEITE);
      return flaeche.toDataURL('image/jpeg', GUETE);
    }, true).catch(() => '');
    if (bild === undefined) vorrat.delete(schluessel);
    else vorrat.set(schluessel, bild);
    if (bild && vorrat === fertig) studio.tafelnAuffrischen();
  }

  return {
    /** Before a panel is drawn: only what it shows then is worth the work. */
    neueTafel() {
      gezeigt = new Set();
    },
    neuesFoto() {
      fertig = new Map();
    },
    kachelBild(was: Partial<Bearbeitung>, tafelplatz: string): TemplateResult {
      const schluessel = `${studio.foto?.adresse}|${tafelplatz}`;
      gezeigt.add(schluessel);
      if (studio.foto && !fertig.has(schluessel)) rechnen(schluessel, { ...LEER, ...was });
      const bild = fertig.get(schluessel);
      return bild
        ? html`<span class="st-kachelbild"><img src=${bild} alt=""></span>`
        : html`<span class="st-kachelbild" aria-busy=${studio.foto ? 'true' : 'false'}></span>`;
    },
  };
}
