/** Costumes and crews, put on everybody in the photo, and chosen for the guests. */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { until } from 'lit-html/directives/until.js';
import { finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { eigeneBilder } from '../../../masken/gemeinsam/eigene.ts';
import type { Maske } from '../../../masken/gemeinsam/einstellungen.ts';
import { GRUPPEN, KOSTUEME } from '../../../masken/gemeinsam/kostueme.ts';
import { masken as bibliothek } from '../../../masken/public/masken/masken.ts';
import { warten } from '../../../seite/bereit.ts';
import { gruppenName, kostuemName } from './amfoto.ts';
import {
  angeboteneGruppen,
  angeboteneKostueme,
  HOECHSTENS_KOSTUEME,
  umgeschaltet,
} from './angebot.ts';
import { eigeneKostueme } from './eigenekostueme.ts';
import type { Gaesteeinstellungen } from './gaesteeinstellungen.ts';
import { kachel } from './kachel.ts';
import type { Studio, Werkzeug } from './studio.ts';

type Ansicht = 'einzeln' | 'gruppen';
const ANSICHTEN = [
  ['einzeln', 'Einzeln'],
  ['gruppen', 'Gruppen-Sets'],
] as const;
const SYMBOL_PX = 80;
/**
 * Later tiles no longer wait longer than this: at 15 ms per tile the limit is reached at index 20,
 * at 25 ms at index 12.
 */
const HOECHSTENS_MS = 300;

/** Pictures of costumes, each drawn once, and one after the other: all at once would hold up the page. */
function symbole(malen: (id: string, groesse: number) => Promise<HTMLCanvasElement>) {
  // Keeps the promise rather than the finished canvas, so a panel drawn again while a picture is
  // still being made does not start it a second time.
  const bilder = new Map<string, Promise<HTMLCanvasElement>>();
  // The end of the queue; a new picture starts when this has settled.
  let letztes: Promise<unknown> = Promise.resolve();
  return (id: string) => {
    const bild = bilder.get(id) ?? letztes.then(() => malen(id, SYMBOL_PX));
    if (!bilder.has(id)) {
      bilder.set(id, bild);
      // The catch keeps one failed picture from stopping those behind it. The wait gives the page
      // a turn before the next one is drawn.
      letztes = bild.catch(() => {}).then(() => warten(0));
    }
    // Shows an empty place until the canvas is there.
    return html`<span class="st-symbol">${until(bild, nothing)}</span>`;
  };
}

/**
 * What guests are offered stands first. So it was when the tiles appeared, and so it stays while
 * somebody looks at them: no tile runs away from the finger that marks it.
 */
function rangfolge(ort: string) {
  // The order last handed out, which is returned unchanged while it stands.
  let folge: readonly string[] = [];
  let galtFuer: Gaesteeinstellungen | undefined;
  return (ids: readonly string[], angeboten: readonly string[], jetzt: Gaesteeinstellungen) => {
    // The order stands while its container is on the page, the settings are the same object and
    // the number of ids is unchanged. Opening the view again, settings loaded as a new object, or
    // an own costume added or removed sorts anew; a tick alone does not.
    const steht = document.getElementById(ort) && galtFuer === jetzt && folge.length === ids.length;
    if (!steht) {
      galtFuer = jetzt;
      // Both halves keep the order of ids: from a, b, c, d with d and b offered comes b, d, a, c.
      folge = [
        ...ids.filter((id) => angeboten.includes(id)),
        ...ids.filter((id) => !angeboten.includes(id)),
      ];
    }
    return folge;
  };
}

/**
 * What is created here lives as long as the tool: the chosen view, the drawn symbols and the order
 * of the tiles. Everything else is read from the studio at each drawing, and changes go back
 * through schritt for the photo and stellen for the guests.
 */
export const verkleiden = (studio: Studio): Werkzeug => {
  let ansicht: Ansicht = 'einzeln';
  // The own pictures last handed to the library, compared by identity in tafel.
  let bekannte: readonly Maske[] = [];
  // The function is passed without its object, so it must not depend on this. Costumes and groups
  // have separate stores, so an id used by both does not mix up their pictures.
  const symbol = symbole(bibliothek.symbol);
  const gruppensymbol = symbole(bibliothek.gruppenSymbol);
  // The names here must match the ids of the containers in tafel; otherwise the tiles would be
  // sorted anew at every tick.
  const kostuemfolge = rangfolge('kostueme');
  const gruppenfolge = rangfolge('gruppen');
  const eigene = eigeneKostueme(studio);
  const masken = () => studio.einstellungen.masken;

  // Switches the costume within the list that is offered now, not within auswahl. While auswahl is
  // empty that list is the suggestion, so the first tick turns the suggestion, with this one
  // change, into a choice of its own.
  function kostuemAnbieten(id: string) {
    studio.stellen((einstellungen) => {
      const neu = umgeschaltet(angeboteneKostueme(einstellungen), id);
      // Too long a list is still saved, cut at its end, and the message says why. The 24 in its
      // text has to change together with HOECHSTENS_KOSTUEME.
      if (neu.length > HOECHSTENS_KOSTUEME) {
        meldung('Mehr als 24 Kostüme passen nicht in die Reihe', 'warn');
      }
      einstellungen.masken.auswahl = neu.slice(0, HOECHSTENS_KOSTUEME);
    });
  }
  // Works like kostuemAnbieten, but without an upper limit.
  const gruppeAnbieten = (id: string) =>
    studio.stellen((einstellungen) => {
      einstellungen.masken.gruppen = umgeschaltet(angeboteneGruppen(einstellungen), id);
    });

  function kostuemkacheln() {
    const { auswahl, eigene: bilder } = masken();
    const angeboten = angeboteneKostueme(studio.einstellungen);
    // Built-in costumes come first, then the host's own pictures; rangfolge afterwards moves the
    // offered ones to the front.
    const alle = [...Object.keys(KOSTUEME), ...bilder.map(({ id }) => id)];
    return repeat(
      kostuemfolge(alle, angeboten, studio.einstellungen),
      (id) => id,
      (id, n) => {
        const gewaehlt = studio.amFoto.kostuem === id;
        return kachel({
          bild: symbol(id),
          name: kostuemName(id),
          ansage: `${kostuemName(id)} aufs Foto setzen`,
          gewaehlt,
          // A second tap takes the costume off again. The group is cleared in either case, because
          // the two must not lie on the photo together.
          tippen: () => studio.schritt({ kostuem: gewaehlt ? null : id, gruppe: null }),
          haken: {
            an: angeboten.includes(id),
            vorschlag: auswahl.length === 0,
            umlegen: () => kostuemAnbieten(id),
          },
          nachMs: Math.min(n * 15, HOECHSTENS_MS),
        });
      },
    );
  }

  function gruppenkacheln() {
    const angeboten = angeboteneGruppen(studio.einstellungen);
    return repeat(
      gruppenfolge(Object.keys(GRUPPEN), angeboten, studio.einstellungen),
      (id) => id,
      (id, n) => {
        const gewaehlt = studio.amFoto.gruppe === id;
        return kachel({
          bild: gruppensymbol(id),
          name: gruppenName(id),
          ansage: `${gruppenName(id)} aufs Foto setzen`,
          titel: GRUPPEN[id]?.rollen.map(kostuemName).join(', '),
          gewaehlt,
          // The counterpart to the costume tile: putting on a group removes a single costume.
          tippen: () => studio.schritt({ gruppe: gewaehlt ? null : id, kostuem: null }),
          haken: {
            an: angeboten.includes(id),
            vorschlag: masken().gruppen.length === 0,
            umlegen: () => gruppeAnbieten(id),
          },
          nachMs: Math.min(n * 25, HOECHSTENS_MS),
        });
      },
    );
  }

  // Describes the offer of the open view. An empty list means that the suggestion for the occasion
  // applies, so it is named instead of a count of 0.
  function kopfzeile() {
    const { auswahl, gruppen, gruppenAn } = masken();
    // Compared with false on purpose: a missing value counts as on, just as the switch below shows
    // it.
    if (ansicht === 'gruppen' && gruppenAn === false) return 'Gruppen-Sets sind aus';
    const zahl = (ansicht === 'gruppen' ? gruppen : auswahl).length;
    if (zahl > 0) return `${zahl} angeboten`;
    const anlass = finde(studio.einstellungen.anlass);
    return anlass ? `Vorschlag für ${anlass.name}` : 'Vorschlag ohne Anlass';
  }

  const schalter = (
    name: 'enabled' | 'jederAnders' | 'gruppenAn',
    titel: string,
    hilfe: string,
    an: boolean,
  ) =>
    feld({ art: 'schalter', titel, hilfe }, an, (neu) =>
      studio.stellen(({ masken }) => {
        // The field can hand over other types than a boolean; anything but true is stored as off.
        masken[name] = neu === true;
      }),
    );

  function tafel() {
    const { auswahl, eigene: bilder, enabled, gruppen, gruppenAn, jederAnders } = masken();
    // Comes before the tiles are built, because their symbols are drawn by the library, which has
    // to know the own pictures by then. The comparison spares handing over the same list at every
    // drawing.
    if (bilder !== bekannte) bibliothek.eigeneSetzen(eigeneBilder(bilder));
    bekannte = bilder;
    return html`
      <p>Hüte, Brillen und Masken sitzen auf jedem erkannten Gesicht. Antippen setzt sie aufs Foto.</p>
      <div class="k-wahl" role="group" aria-label="Einzeln oder Gruppe">
        ${wahlknoepfe<Ansicht>(ANSICHTEN, ansicht, (neu) => {
          ansicht = neu;
          studio.tafelnAuffrischen();
        })}
      </div>
      <div class="st-kopfzeile">
        <b role="status">${kopfzeile()}</b>
        <button type="button" ?disabled=${auswahl.length + gruppen.length === 0}
          @click=${() =>
            studio.stellen(({ masken }) => {
              masken.auswahl = [];
              masken.gruppen = [];
            })}>Vorschlag zum Anlass</button>
      </div>
      ${
        ansicht === 'gruppen'
          ? html`<div class="st-kacheln" id="gruppen">${gruppenkacheln()}</div>`
          : html`<div class="st-kacheln st-kacheln--klein" id="kostueme">${kostuemkacheln()}</div>`
      }
      <p class="leise">Haken: Gäste bekommen es angeboten. Gestrichelt: Vorschlag zum Anlass.</p>
      <section><h3>Für die Gäste</h3>
        ${schalter('enabled', 'Verkleiden anbieten', 'Booth: Reihe „Verkleiden“. Handy: Gesichtsknopf.', enabled)}
        ${schalter('jederAnders', '„Jeder anders“', 'Jede Person bekommt ein anderes Kostüm.', jederAnders !== false)}
        ${schalter('gruppenAn', 'Gruppen-Sets anbieten', 'Ein Thema für alle, jede Person bekommt eine Rolle, etwa Kapitän und Matrosen.', gruppenAn !== false)}
      </section>
      ${eigene()}`;
  }

  return {
    id: 'verkleiden',
    name: 'Verkleiden',
    strich: 'M4 17h16M6.5 17l1-11h9l1 11M7 12.5h10',
    anGaesten: () => masken().enabled,
    stand: () => (masken().enabled ? ['gut', 'Gäste: an'] : ['aus', 'Gäste: aus']),
    tafel,
  };
};
