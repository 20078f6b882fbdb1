/** All that guests get at this event, in one list. */
import { html, nothing } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { zeichenstilName } from './amfoto.ts';
import { angeboteneGruppen, angeboteneKostueme } from './angebot.ts';
import type { Gaesteeinstellungen } from './gaesteeinstellungen.ts';
import type { Studio, Werkzeug } from './studio.ts';

/**
 * One row of the checklist. `an` decides only the mark in the ring and need not equal a single
 * switch: "Looks" needs `masken` enabled and at least one look chosen. A row without `werkzeug`
 * gets no button.
 */
interface Punkt {
  titel: string;
  an: boolean;
  text: string;
  /** The tool that changes it. */
  werkzeug?: string;
}

/**
 * The checks run from strongest to weakest: off, then unknown, then a missing address, then the
 * number of styles. Swapping them changes what is told; a service that is switched off would, for
 * instance, be reported as lacking its address.
 */
function kunststand(
  { enabled, endpoint, stile }: Gaesteeinstellungen['aiArt'],
  bekannt: boolean,
): Pick<Punkt, 'an' | 'text'> {
  if (!enabled) return { an: false, text: 'Aus' };
  // On a device that is not told the styles, the list is only the empty default from `kopieVon`.
  // Counting it would claim "0 Stile", so the row says no more than that art is on.
  if (!bekannt) return { an: true, text: 'An' };
  if (!endpoint.trim()) return { an: false, text: 'Bild-Dienst fehlt' };
  // Without a style the row reads "0 Stile" and stays unmarked, although art is enabled. One style
  // gives "1 Stil", three give "3 Stile".
  return { an: stile.length > 0, text: `${stile.length} ${stile.length === 1 ? 'Stil' : 'Stile'}` };
}

/**
 * Builds the rows from the settings alone and keeps nothing, so each drawing has to call it again.
 * `masken.enabled` bears on two rows, "Looks" and "Verkleiden".
 */
function checkliste(einstellungen: Gaesteeinstellungen): Punkt[] {
  const { aiArt, beauty, faceFinder, kunstBekannt, masken } = einstellungen;
  // Parts that do not apply are false and fall out in `filter(Boolean)` below; each part brings
  // its own comma or space, hence the join without a separator. Eight costumes, three sets and an
  // empty choice give "8 Kostüme, 3 Gruppen-Sets (Vorschlag zum Anlass)". A missing `gruppenAn`
  // counts as on.
  const kostueme = [
    `${angeboteneKostueme(einstellungen).length} Kostüme`,
    masken.gruppenAn !== false && `, ${angeboteneGruppen(einstellungen).length} Gruppen-Sets`,
    masken.auswahl.length === 0 && ' (Vorschlag zum Anlass)',
  ];
  // The strength is stored as a fraction and shown in percent; rounding is needed because 0.55 *
  // 100 is not exactly 55 in floating point. The last row names no tool, as its switch stands in
  // this same panel.
  return [
    {
      titel: 'Hautglättung',
      an: beauty.enabled,
      text: beauty.enabled ? `${Math.round(beauty.staerke * 100)} % auf jedem Foto` : 'Aus',
      werkzeug: 'haut',
    },
    {
      titel: 'Looks',
      an: masken.enabled && masken.looks.length > 0,
      text: masken.looks.map(zeichenstilName).join(', ') || 'Keiner ausgewählt',
      werkzeug: 'looks',
    },
    {
      titel: 'Verkleiden',
      an: masken.enabled,
      text: masken.enabled ? kostueme.filter(Boolean).join('') : 'Aus',
      werkzeug: 'verkleiden',
    },
    {
      titel: 'Kunst',
      ...kunststand(aiArt, kunstBekannt),
      werkzeug: 'kunst',
    },
    {
      titel: 'Foto-Finder',
      an: faceFinder.enabled,
      text: faceFinder.enabled ? 'In der Galerie „Finde dich“' : 'Aus',
    },
  ];
}

export const gaeste = (studio: Studio): Werkzeug => {
  // The ring's state is given twice, as `data-an` for the style sheet and as a label for screen
  // readers. In the button, `werkzeug` is the row's tool id, while `studio.werkzeug` is the method
  // that receives it.
  const punkt = ({ titel, an, text, werkzeug }: Punkt) => html`<li class="k-zeile">
    <i class="st-ring" role="img" aria-label=${an ? 'An' : 'Aus'} ?data-an=${an}>${an ? zeichen('haken') : nothing}</i>
    <div class="k-text"><b>${titel}</b><span>${text}</span></div>
    ${
      werkzeug
        ? html`<button type="button" class="knopf knopf--still" aria-label="${titel} ändern"
            @click=${() => studio.werkzeug(werkzeug)}>Ändern</button>`
        : nothing
    }
  </li>`;

  // `stellen` changes the settings object that `studio.stellen` hands over, not the one read while
  // drawing. The field's value is compared with true, so the setter gets a real boolean.
  const schalter = (
    titel: string,
    hilfe: string,
    an: boolean,
    stellen: (einstellungen: Gaesteeinstellungen, an: boolean) => void,
  ) =>
    feld({ art: 'schalter', titel, hilfe }, an, (neu) =>
      studio.stellen((einstellungen) => stellen(einstellungen, neu === true)),
    );

  return {
    id: 'gaeste',
    name: 'Gäste',
    strich:
      'M9 11a3.5 3.5 0 1 0 0-7 3.5 3.5 0 0 0 0 7zM2.5 20c0-3.5 2.5-6 6.5-6s6.5 2.5 6.5 6M16 4.5a3.5 3.5 0 0 1 0 6M18 14.5c2.300.8 3.5 2.800 3.5 5.5',
    tafel() {
      // Read at each drawing, so the switches follow the current settings. The setters below take
      // `faceFinder` and `arFilters` from their own argument, which hides these two. A missing
      // `showHint` shows as on.
      const { arFilters, faceFinder } = studio.einstellungen;
      return html`
        <p>Das bekommen die Gäste bei diesem Event. Gesichter werden nur auf der Box erkannt.</p>
        <ul class="st-checkliste">${checkliste(studio.einstellungen).map(punkt)}</ul>
        <section><h3>Foto-Finder</h3>
          ${schalter(
            'Foto-Finder anbieten',
            'Gäste machen ein Selfie und finden ihre Bilder.',
            faceFinder.enabled,
            ({ faceFinder }, an) => {
              faceFinder.enabled = an;
            },
          )}
          ${schalter(
            'Hinweis auf der Booth',
            'Ein Satz am Ende jeder Aufnahme.',
            faceFinder.showHint !== false,
            ({ faceFinder }, an) => {
              faceFinder.showHint = an;
            },
          )}
          <details>
            <summary>Text zur Einwilligung</summary>
            ${feld(
              {
                art: 'text',
                titel: 'Eigener Text',
                zeilen: 4,
                laenge: 600,
                beispiel: 'Leer lassen für den eingebauten Text',
              },
              faceFinder.consentText,
              (text) =>
                studio.stellen(({ faceFinder }) => {
                  faceFinder.consentText = String(text);
                }),
            )}
          </details>
        </section>
        <section><h3>Handy-Kamera</h3>
          ${schalter(
            'Gesichtsknopf immer zeigen',
            'Auch wenn die Booth kein Verkleiden anbietet.',
            arFilters.enabled,
            ({ arFilters }, an) => {
              arFilters.enabled = an;
            },
          )}
        </section>
        <div class="kennzahlen">
          <p class="kennzahl"><b>${zahl(studio.zahlen.kunst)}</b><span>Kunstwerke gerechnet</span></p>
          <p class="kennzahl"><b>${zahl(studio.zahlen.fotos)}</b><span>Fotos auf der Box</span></p>
        </div>
        <div class="knoepfe">
          <a class="knopf knopf--umriss" href="/finder.html" target="_blank" rel="noopener">Foto-Finder öffnen</a>
          <a class="knopf knopf--umriss" href="/cam.html" target="_blank" rel="noopener">Handy-Kamera öffnen</a>
        </div>`;
    },
  };
};
