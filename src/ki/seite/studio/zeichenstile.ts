/** Drawing styles, each shown on the photo, and chosen for the filter row of the booth. */
import { html } from 'lit-html';
import { ZEICHENSTILE } from '../../../masken/gemeinsam/zeichenstile.ts';
import { umgeschaltet } from './angebot.ts';
import { kachel } from './kachel.ts';
import type { Studio, Werkzeug } from './studio.ts';

/**
 * The first tile has the id null: tapping it takes the style off the photo, and it gets no tick,
 * since there is nothing to offer.
 */
const KACHELN = [{ id: null, name: 'Ohne' }, ...ZEICHENSTILE];
const NACHEINANDER_MS = 40;

export const zeichenstile = (studio: Studio): Werkzeug => {
  const masken = () => studio.einstellungen.masken;

  // Changes only the guests' offer; the photo keeps its style until the tile itself is tapped.
  const anbieten = (id: string) =>
    studio.stellen(({ masken }) => {
      // Switches the style in or out of the list. The check afterwards looks at the new list, so
      // only adding a style turns the costumes on; removing the last one leaves them as they are.
      masken.looks = umgeschaltet(masken.looks, id) as typeof masken.looks;
      // The booth shows its filter row only with the costumes.
      if (masken.looks.some((look) => look === id)) masken.enabled = true;
    });

  return {
    id: 'looks',
    name: 'Looks',
    strich: 'M4 5h16v14H4zM4 15l4.5-4 4 3.5L16 11l4 4M15.5 8.5h.01',
    // Both are needed: ticked styles do not reach guests while the costumes are switched off.
    // stand tests the same, so three ticked styles with enabled at false read "Keiner angeboten".
    anGaesten: () => masken().enabled && masken().looks.length > 0,
    stand() {
      const zahl = masken().looks.length;
      return masken().enabled && zahl > 0
        ? ['gut', `${zahl} angeboten`]
        : ['aus', 'Keiner angeboten'];
    },
    tafel: () => html`
      <p>Bildstile, die direkt auf der Box laufen. Antippen zeigt ihn am Foto.</p>
      <div class="st-kacheln">${KACHELN.map(({ id, name }, n) =>
        kachel({
          bild: studio.kachelBild({ look: id }, `l:${id ?? ''}`),
          name,
          ansage: `${name} am Foto zeigen`,
          gewaehlt: studio.amFoto.look === id,
          tippen: () => studio.schritt({ look: id }),
          haken: id
            ? {
                an: masken().looks.some((look) => look === id),
                worte: 'Gäste bekommen diesen Look',
                umlegen: () => anbieten(id),
              }
            : undefined,
          nachMs: n * NACHEINANDER_MS,
        }),
      )}</div>
      <p class="leise">Haken: Gäste finden den Look in der Filterreihe der Booth.</p>`,
  };
};
