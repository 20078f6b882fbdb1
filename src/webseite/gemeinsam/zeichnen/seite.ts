/**
 * The one renderer of the operator's website: for the server's first answer, the page itself, the
 * editor's preview and the copy on the web platform.
 *
 *   seiteZeichnen(daten: Seitendaten): Seitenbild
 *
 * It takes what `GET /api/webseite` answers, with the fields that the page around it adds (all of them
 * optional, see `Seitendaten`), and answers the markup as text, the attributes and colours of the
 * element around it, and the completed record. It asks nobody, keeps nothing and needs no browser;
 * every text is escaped. In a browser, `zeichnen(root, daten)` of `webseite/seite/zeichnen.ts` puts
 * the result into the page and brings it to life.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import type { Abschnitt, Zusatz } from '../abschnitte.ts';
import { eigeneWerte, type Stilwerte } from '../palette.ts';
import type { Seitendaten } from '../seitendaten.ts';
import type { Webseite } from '../webseite.ts';
import { aufmacher } from './aufmacher.ts';
import { BAU, type Bau, HINWEISE } from './feste.ts';
import { fuss, kopf, leiste, linkHinweis } from './rahmen.ts';
import { rechtSeite, statusSeite } from './unterseiten.ts';
import { mitZielen, type Zeichnung, zeichnung } from './zeichnung.ts';
import { BAU_NEU } from './zusaetze.ts';

export interface Seitenbild {
  /** The completed record that was drawn. */
  w: Webseite;
  /** What stands inside the element with the class `ws`. */
  markup: string;
  /** The same for the same markup, and hardly ever for another. */
  kennung: string;
  /** `data-…` attributes of that element. */
  merkmale: Readonly<Record<string, string>>;
  /** The operator's own colours; absent for the styles that the stylesheet brings. */
  werte?: Stilwerte;
}

/** The inside of a section; nothing where it is switched off or has nothing to show. */
function inhaltVon(z: Zeichnung, abschnitt: Abschnitt): Markup | undefined {
  const { an, id, typ } = abschnitt;
  if (!an) return undefined;
  const hinweis = z.daten.vorschau && HINWEISE[typ ?? id];
  const inhalt = typ ? (BAU_NEU[typ] as Bau<[Zusatz]>)(z, abschnitt) : BAU[id](z);
  return inhalt ?? (hinweis ? html`<p class="ws-leer">${hinweis}</p>` : undefined);
}

function nurGezeichnetes(z: Zeichnung): Zeichnung {
  const da = z.w.abschnitte.filter((abschnitt) => inhaltVon(z, abschnitt));
  return mitZielen(z, (ziel) => da.some(({ id, typ }) => id === ziel || typ === ziel));
}

function abschnitte(z: Zeichnung): Markup[] {
  const gezeichnet: Markup[] = [];
  const typen = new Set<string>();
  for (const abschnitt of z.w.abschnitte) {
    const { id, typ } = abschnitt;
    const inhalt = inhaltVon(z, abschnitt);
    if (!inhalt) continue;
    const klassen = [
      'ws-abschnitt',
      gezeichnet.length % 2 === 1 && 'ws-abschnitt--zwei',
      typ && `ws-abschnitt--${typ}`,
    ].filter(Boolean);
    /** "#konfigurator" leads to the first of several. */
    const marke = typ && !typen.has(typ) && html`<a id="${typ}" class="ws-anker"></a>`;
    if (typ) typen.add(typ);
    gezeichnet.push(html`
      <section id="${id}" data-abschnitt="${id}" class="${klassen.join(' ')}">${marke}
        ${typ === 'aufmacher' ? inhalt : html`<div class="ws-innen">${inhalt}</div>`}
      </section>`);
  }
  return gezeichnet;
}

function alles(z: Zeichnung): Markup {
  const { anfrageStand, recht } = z.daten;
  if (anfrageStand) return html`${kopf(z)}${statusSeite(z, anfrageStand)}${fuss(z)}`;
  const mitte = recht
    ? rechtSeite(z, recht)
    : html`<main id="oben">${linkHinweis(z)}${aufmacher(z)}${abschnitte(z)}</main>`;
  return html`${kopf(z)}${mitte}${fuss(z)}${leiste(z)}`;
}

function kennungVon(text: string): string {
  let summe = 0;
  for (let i = 0; i < text.length; i++) summe = (Math.imul(summe, 31) + text.charCodeAt(i)) | 0;
  return `${text.length}.${summe}`;
}

export function seiteZeichnen(daten: Seitendaten): Seitenbild {
  const z = nurGezeichnetes(zeichnung(daten));
  const eigen = z.w.stil === 'eigen' ? eigeneWerte(z.w.eigen) : undefined;
  const markup = alles(z).text;
  return {
    w: z.w,
    markup,
    kennung: kennungVon(markup),
    merkmale: {
      'data-layout': z.w.layout,
      'data-stil': z.w.stil,
      'data-vorschau': daten.vorschau ? '1' : '0',
      ...(eigen && { 'data-hell': eigen.hell ? '1' : '0' }),
    },
    ...(eigen && { werte: eigen.werte }),
  };
}
