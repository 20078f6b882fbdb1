/** Skin smoothing: tried on the photo, and switched on for every guest's. */
import { html } from 'lit-html';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import type { Studio, Werkzeug } from './studio.ts';

/**
 * Percent, as on the slider, handed to `setzen` unchanged; the settings hold the same strength as
 * a fraction.
 */
const SCHNELLWAHL = [
  [0, 'Aus'],
  [30, 'Sanft'],
  [55, 'Mittel'],
  [80, 'Stark'],
] as const;
/**
 * A fraction, equal to "Mittel" above. It steps in only when smoothing is switched on while no
 * strength is set.
 */
const STAERKE_ZUERST = 0.55;

export const haut = (studio: Studio): Werkzeug => {
  const beauty = () => studio.einstellungen.beauty;
  /** Pulled to nothing, the slider stays there; untouched, it rests at the guests' strength. */
  let aufNull = false;

  // A strength on the photo wins. Zero there is ambiguous, so `aufNull` decides: with guests at
  // 0.55 the untouched slider rests at 55, but after being pulled to nothing it stays at 0.
  const reglerstelle = () => {
    const { haut } = studio.amFoto;
    return haut || (aufNull ? 0 : Math.round(beauty().staerke * 100));
  };

  // While the slider moves, only the photo follows. The guests' settings wait for `setzen`, which
  // the change event calls.
  function ziehen(prozent: number) {
    aufNull = prozent === 0;
    studio.ziehen({ haut: prozent });
  }

  /** The strength on the photo is the guests' strength, whether or not they get it now. */
  function setzen(prozent: number) {
    aufNull = prozent === 0;
    // Zero takes the effect off the photo but is not stored, so the guests keep their last
    // strength. 30 is stored as 0.3.
    if (prozent > 0) {
      studio.stellen(({ beauty }) => {
        beauty.staerke = prozent / 100;
      });
    }
    studio.schritt({ haut: prozent });
  }

  const aufJedesFoto = (an: boolean) =>
    studio.stellen(({ beauty }) => {
      beauty.enabled = an;
      // With a strength of zero or none the switch would be on without any effect. A strength
      // already chosen is left alone.
      if (an && !beauty.staerke) beauty.staerke = STAERKE_ZUERST;
    });

  return {
    id: 'haut',
    name: 'Haut',
    strich:
      'M12 3.5c4.4 0 7 3.2 7 7.5 0 5-3.4 9.5-7 9.5S5 16 5 11c0-4.3 2.6-7.5 7-7.5M9 10.5h.01M15 10.5h.01M9.5 15c1.5 1.3 3.5 1.3 5 0',
    anGaesten: () => beauty().enabled,
    stand: () => (beauty().enabled ? ['gut', 'Gäste: an'] : ['aus', 'Gäste: aus']),
    // The slider's change event bubbles up to the surrounding `div`, so `setzen` runs once the
    // value is settled, while the field's own callback serves the dragging. The quick choice goes
    // straight to `setzen`.
    tafel: () => html`
      <p>Weichere Haut, Augen, Wimpern und Haare bleiben scharf. Rechnet auf der Box, ohne Internet.</p>
      <div @change=${(e: Event) => setzen((e.target as HTMLInputElement).valueAsNumber)}>${feld(
        {
          art: 'regler',
          titel: 'Stärke',
          min: 0,
          max: 100,
          schritt: 5,
          wort: () => `${studio.amFoto.haut} %`,
        },
        reglerstelle(),
        (prozent) => ziehen(Number(prozent)),
      )}</div>
      <div class="k-wahl" role="group" aria-label="Schnellwahl Stärke">
        ${wahlknoepfe<number>(SCHNELLWAHL, studio.amFoto.haut, setzen)}
      </div>
      <section><h3>Für die Gäste</h3>
        ${feld(
          {
            art: 'schalter',
            titel: 'Auf jedes Foto',
            hilfe: 'Mit der Stärke oben, ab dem nächsten Bild.',
          },
          beauty().enabled,
          (an) => aufJedesFoto(an === true),
        )}
        ${feld(
          {
            art: 'schalter',
            titel: 'Nur um Gesichter',
            hilfe: 'Sonst werden auch beige Wände und Holz weicher.',
          },
          beauty().nurGesichter !== false,
          (an) =>
            studio.stellen(({ beauty }) => {
              beauty.nurGesichter = an === true;
            }),
        )}
      </section>`,
  };
};
