/** All shots of a camera, as the operator alone sees them. */
import { html, nothing } from 'lit-html';
import { wahl } from '../../../cockpit/seite/dialog.ts';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { fehlschlag, laedt, leer, liste } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { gezaehlt } from '../../../gemeinsam/gezaehlt.ts';
import { grundVon, senden } from '../../../seite/netz.ts';
import { mitSchluessel } from '../../../seite/schluessel.ts';
import type {
  Aufnahmeansicht,
  Aufnahmeliste,
  Aufnahmezahl,
  Kameraansicht,
  Zustand,
} from '../../gemeinsam/kamera.ts';
import { frischeProjekte } from './galerien.ts';
import { adresseVon, type Lage, versuchen } from './lage.ts';

const ZUERST = 60;

type Auswahl = 'alle' | 'warten' | 'weg';
/**
 * Belongs to the module, not to a camera, so the chosen filter stays when another camera is
 * opened.
 */
let auswahl: Auswahl = 'alle';
/**
 * `id` says whose shots these are. With neither `bilder` nor `fehler` the first answer is still
 * awaited.
 */
let gelesen: { id: string; bilder?: readonly Aufnahmeansicht[]; fehler?: unknown } = { id: '' };

const lesen = async (kamera: Kameraansicht) =>
  (await senden<Aufnahmeliste>(adresseVon(kamera, '/bilder'), 'GET')).bilder;

/** Asks for the shots; those of the same camera stay in sight until others come. */
export async function aufnahmenLaden(kamera: Kameraansicht): Promise<void> {
  const { id } = kamera;
  // Another camera clears the old shots at once, so they never appear under the wrong name. For
  // the same camera they stay while the new ones load.
  if (gelesen.id !== id) gelesen = { id };
  try {
    const bilder = await lesen(kamera);
    // An answer may arrive after the operator has moved on. If A was asked first and B is open by
    // now, A's late list is dropped.
    if (gelesen.id === id) gelesen = { id, bilder };
  } catch (fehler) {
    if (gelesen.id !== id) return;
    // Shots already in sight are worth more than an error page, so a failed refresh is merely
    // reported. Without shots the error is kept, and raster shows it with a way to try again.
    if (gelesen.bilder) meldung(`Laden fehlgeschlagen: ${grundVon(fehler)}`, 'fehler');
    else gelesen = { id, fehler };
  }
}

const SCHILD: Partial<Record<Zustand, string>> = { warten: 'Wartet', weg: 'Ausgeblendet' };
const FREIGEBEN = ['Freigeben', 'ok'] as const;
const AUSBLENDEN = ['Ausblenden', 'weg'] as const;
/**
 * The steps offered from each state. A shot that has left `warten` cannot be sent back there from
 * here; it moves between `ok` and `weg`.
 */
const SCHRITTE: Record<Zustand, (readonly [text: string, zustand: Zustand])[]> = {
  weg: [['Zurückholen', 'ok']],
  warten: [FREIGEBEN, AUSBLENDEN],
  ok: [AUSBLENDEN],
};

function kachel(lage: Lage, { art, gastName, klein, name, status, url }: Aufnahmeansicht) {
  // The tile does not change its own state. It reloads through `lage` after the box has accepted,
  // so the picture, the filter and the count of waiting shots come from the same source.
  const setzen = (neuer: Zustand) =>
    versuchen(async () => {
      await senden(adresseVon(lage.kamera, '/bild'), 'POST', { datei: name, status: neuer });
      await lage.laden();
      return undefined;
    });
  const von = gastName ? `Aufnahme von ${gastName}` : 'Aufnahme';
  // The fragment #t=0.1 asks the browser for a frame shortly after the start as the still picture.
  // It must follow whatever mitSchluessel returns, since a fragment ends an address. Photos use
  // the small version if there is one.
  return html`<figure data-status=${status}>
    ${
      art === 'video'
        ? html`<video src="${mitSchluessel(url)}#t=0.1" muted playsinline preload="metadata" aria-label=${von}></video>`
        : html`<img src=${mitSchluessel(klein ?? url)} loading="lazy" alt=${von}>`
    }
    ${SCHILD[status] ? html`<span class="ewk-schild">${SCHILD[status]}</span>` : nothing}
    ${gastName ? html`<span class="ewk-gast">${gastName}</span>` : nothing}
    <figcaption>${SCHRITTE[status].map(
      ([text, neuer]) =>
        html`<button type="button" class="knopf" @click=${() => setzen(neuer)}>${text}</button>`,
    )}</figcaption>
  </figure>`;
}

const alleFreigeben = ({ kamera, laden }: Lage) =>
  versuchen(async () => {
    const { anzahl } = await senden<Aufnahmezahl>(adresseVon(kamera, '/alle-freigeben'));
    await laden();
    return `${anzahl} freigegeben.`;
  });

const inGalerie = ({ kamera, laden }: Lage) =>
  versuchen(async () => {
    // Both lists are read afresh, not taken from what is on screen: the PATCH below sends the
    // complete list of photos, so an outdated one would lose what was added meanwhile.
    const [galerien, alle] = await Promise.all([frischeProjekte(), lesen(kamera)]);
    if (galerien.length === 0) {
      throw new Error('Noch keine Galerie angelegt. Das geht unter „Galerien teilen“.');
    }
    // One visible picture is enough to pass, even if the camera as a whole is not developed yet.
    if (!kamera.istEntwickelt && !kamera.sichtbar)
      throw new Error('Erst entwickeln, dann in die Galerie.');
    const freie = alle.filter(({ status }) => status === 'ok').map(({ name }) => name);
    if (freie.length === 0) throw new Error('Keine freigegebenen Aufnahmen.');
    const optionen = galerien.map((galerie) => ({ wert: galerie, text: galerie.titel }));
    // With a single gallery there is nothing to ask.
    const ziel =
      galerien.length === 1 ? galerien[0] : await wahl({ titel: 'In welche Galerie?', optionen });
    // No gallery chosen: nothing has been sent up to here, so it ends without a change.
    if (!ziel) return undefined;
    // Keeps a repeated transfer from doubling photos. If the gallery holds a and b, and b and c
    // are released, c is added, the list becomes a, b, c, and the message counts 1.
    const neue = freie.filter((name) => !ziel.fotos.includes(name));
    const fotos = [...ziel.fotos, ...neue];
    await senden(`/api/galerie-projekte/${ziel.id}`, 'PATCH', { fotos });
    // Sets the guests' link if the camera has none; one chosen earlier stays.
    if (!kamera.galerieLink) await senden(adresseVon(kamera), 'PUT', { galerieLink: ziel.link });
    await laden();
    return `${gezaehlt(neue.length, 'Aufnahme', 'Aufnahmen')} in „${ziel.titel}“. Gesichter bereitet der Galerie-Editor vor.`;
  });

/**
 * The order of the checks matters: first whether the list belongs to this camera, then whether
 * there is one, then the filter. An empty result is worded differently for a camera without shots
 * and for a filter that matches none.
 */
function raster(lage: Lage) {
  const { bilder, fehler, id } = gelesen;
  if (id !== lage.kamera.id) return laedt();
  if (!bilder) return fehler ? fehlschlag(fehler, lage.laden) : laedt();
  const passende = bilder.filter(({ status }) => auswahl === 'alle' || status === auswahl);
  if (passende.length > 0) {
    return html`<div class="ewk-raster">${liste(passende, (bild) => kachel(lage, bild), ZUERST)}</div>`;
  }
  return auswahl === 'alle'
    ? leer('Noch keine Aufnahmen.', 'Sobald Gäste knipsen, liegen sie hier.')
    : leer('Nichts in dieser Auswahl.');
}

/**
 * Full development is checked first, since `sichtbar` can be above 0 then too. With 12 visible of
 * 40 the text reads "12 von 40 Bildern sind entwickelt".
 */
function entwicklung({ istEntwickelt, sichtbar, zahl }: Kameraansicht): string {
  if (istEntwickelt) return 'Entwickelt. Die Gäste sehen ihre Bilder.';
  if (sichtbar > 0)
    return `${sichtbar} von ${zahl} Bildern sind entwickelt. Die übrigen siehst nur du.`;
  return 'Noch nicht entwickelt. Nur du siehst diese Bilder.';
}

export function aufnahmen(lage: Lage) {
  const { wartend } = lage.kamera;
  const filter = wahlknoepfe<Auswahl>(
    [
      ['alle', 'Alle'],
      ['warten', 'Warten'],
      ['weg', 'Ausgeblendet'],
    ],
    auswahl,
    (neue) => {
      auswahl = neue;
      lage.zeichnen();
    },
  );
  return html`
    <div class="ewk-zeile-oben">
      <span class="k-wahl" role="group" aria-label="Welche Aufnahmen">${filter}</span>
      <span class="knoepfe">
        ${
          wartend > 0
            ? html`<button type="button" class="knopf knopf--haupt"
                @click=${() => alleFreigeben(lage)}>Alle ${wartend} freigeben</button>`
            : nothing
        }
        <button type="button" class="knopf" @click=${() => inGalerie(lage)}>In Galerie übernehmen</button>
      </span>
    </div>
    <p class="leise">${entwicklung(lage.kamera)} Ausblenden ist umkehrbar.</p>
    ${raster(lage)}`;
}
