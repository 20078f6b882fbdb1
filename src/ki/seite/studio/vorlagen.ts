/** Recipes for the occasion, and the way from the photo to what guests are offered. */
import { html } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { ANLAESSE, GRUPPEN } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { gruppenName, kostuemName, zeichenstilName } from './amfoto.ts';
import { angeboteneGruppen, angeboteneKostueme, HOECHSTENS_KOSTUEME, mit } from './angebot.ts';
import type { Gaesteeinstellungen } from './gaesteeinstellungen.ts';
import { kachel } from './kachel.ts';
import { liegtAuf, type Rezept, rezepteFuer } from './rezepte.ts';
import { type Bearbeitung, LEER, type Studio, type Werkzeug } from './studio.ts';

const NACHEINANDER_MS = 40;

/**
 * Parts that are not used give false or null and are filtered out. The recipe 'standesamt' gives
 * "Haut 30 %", then the names of its drawing style and its costume, joined by dots.
 */
const zutaten = ({ auflage: { haut, look, kostuem, gruppe } }: Rezept): string =>
  [
    haut > 0 && `Haut ${haut} %`,
    look && zeichenstilName(look),
    kostuem && kostuemName(kostuem),
    gruppe && gruppenName(gruppe),
  ]
    .filter(Boolean)
    .join(' · ');

/** What taking over would switch on. Painted pictures come from the service, not from here. */
const uebernahme = ({ haut, look, kostuem, gruppe }: Readonly<Bearbeitung>): string[] =>
  [
    haut > 0 && `Haut ${haut} % auf jedem Foto`,
    look && `„${zeichenstilName(look)}“ in der Filterreihe`,
    kostuem && `„${kostuemName(kostuem)}“ zum Verkleiden`,
    gruppe && `Gruppen-Set „${gruppenName(gruppe)}“`,
  ].filter((teil) => typeof teil === 'string');

/** Adds what lies on the photo to the guests' offer; a suggestion becomes a choice of its own. */
function anbieten(
  { haut, look, kostuem, gruppe }: Readonly<Bearbeitung>,
  einstellungen: Gaesteeinstellungen,
): void {
  // Parts that are not on the photo leave the guests' settings as they are; nothing is switched
  // off here.
  const { beauty, masken } = einstellungen;
  // The photo counts in percent, the guests' setting in fractions: 45 becomes 0.45.
  if (haut > 0) Object.assign(beauty, { enabled: true, staerke: haut / 100 });
  if (look) masken.looks = mit(masken.looks, look) as typeof masken.looks;
  if (kostuem) {
    // Starts from what is offered now, so a suggestion still in force is kept and the costume
    // joins it. Starting from an empty auswahl would leave this costume as the only one.
    const auswahl = mit(angeboteneKostueme(einstellungen), kostuem);
    masken.auswahl = auswahl.slice(0, HOECHSTENS_KOSTUEME);
  }
  if (gruppe) {
    masken.gruppen = mit(angeboteneGruppen(einstellungen), gruppe);
    // The sets may have been switched off; without this the group would be in the list and still
    // not be offered.
    masken.gruppenAn = true;
  }
  // Drawing styles need this as well, for the booth shows its filter row only with the costumes.
  // Smoothed skin alone does not touch it.
  if (look || kostuem || gruppe) masken.enabled = true;
}

export const vorlagen = (studio: Studio): Werkzeug => {
  /** The occasion whose recipes are shown; the event's own until somebody looks at another. */
  let gewaehlt: string | undefined;
  // Uses ?? and not ||, because "Ohne Anlass" stores an empty text. That is a choice too and must
  // not fall back to the event's occasion.
  const anlass = () => gewaehlt ?? studio.einstellungen.anlass ?? '';

  // The check of id keeps "Ohne Anlass" from being marked as this event's when the event has no
  // occasion.
  const eintrag = (id: string, name: string) =>
    html`<option value=${id} .selected=${id === anlass()}>${name}${
      id && id === studio.einstellungen.anlass ? ' (dieses Event)' : ''
    }</option>`;

  // Looking at another occasion changes only this panel, not the event's settings. As the studio
  // does not know of the choice, the panel has to ask for a new drawing itself.
  const anlasswahl = () => html`<select aria-label="Anlass für die Vorlagen" @change=${(
    e: Event,
  ) => {
    gewaehlt = (e.target as HTMLSelectElement).value;
    studio.tafelnAuffrischen();
  }}>
    ${eintrag('', 'Ohne Anlass')}
    ${GRUPPEN.map(
      ([gruppe, name]) =>
        html`<optgroup label=${name}>${ANLAESSE.filter((a) => a.gruppe === gruppe).map((a) =>
          eintrag(a.id, a.name),
        )}</optgroup>`,
    )}
  </select>`;

  // The prefix r: keeps the key of the picture apart from those of other tools, such as l: for the
  // looks.
  const rezeptkachel = (rezept: Rezept, n: number) => {
    const liegt = liegtAuf(rezept, studio.amFoto);
    return kachel({
      bild: studio.kachelBild(rezept.auflage, `r:${rezept.id}`),
      name: rezept.name,
      unten: zutaten(rezept),
      ansage: `${rezept.name} aufs Foto legen`,
      gewaehlt: liegt,
      // A second tap clears the photo completely. Nothing else gets lost by that, since liegt is
      // true only when the photo holds exactly this recipe.
      tippen: () => studio.schritt(liegt ? LEER : rezept.auflage),
      nachMs: n * NACHEINANDER_MS,
    });
  };

  function uebernehmen() {
    // stellen answers false while the box has not told its settings; then nothing was changed and
    // the success message must not appear.
    if (studio.stellen((einstellungen) => anbieten(studio.amFoto, einstellungen))) {
      meldung('Übernommen. Die Booth bietet es ab dem nächsten Gast an.');
    }
  }

  return {
    id: 'vorlagen',
    name: 'Vorlagen',
    strich: 'M4 4h7v7H4zM13 4h7v7h-7zM4 13h7v7H4zM16.5 13.5v6M13.5 16.5h6',
    tafel() {
      // One list decides both the button and the sentence below it. A painted picture is not part
      // of it, so with nothing else on the photo the button stays disabled.
      const teile = uebernahme(studio.amFoto);
      return html`
        <p>Fertige Mischungen für deinen Anlass, gerechnet mit dem Foto in der Mitte. Ein Klick legt sie aufs Bild.</p>
        ${anlasswahl()}
        <div class="st-kacheln">${repeat(rezepteFuer(anlass()), ({ id }) => id, rezeptkachel)}</div>
        <div class="st-uebernehmen">
          <button type="button" class="knopf knopf--haupt" ?disabled=${teile.length === 0}
            @click=${uebernehmen}>So den Gästen anbieten</button>
          <p class="leise">${
            teile.length > 0
              ? `Schaltet ein: ${teile.join(', ')}.`
              : 'Erst eine Vorlage antippen oder am Foto etwas ändern.'
          }</p>
        </div>`;
    },
  };
};
