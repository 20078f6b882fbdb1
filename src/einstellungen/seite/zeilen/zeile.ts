/** One row of the settings: its label at the left, at the right what changes it. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { kurzMerken } from '../../../seite/gemerkt.ts';
import type { Zeile, Zeilentyp } from '../../gemeinsam/bereiche.ts';
import { GEHEIM } from '../../gemeinsam/geheime-zeilen.ts';
import { aktion, HAUPTDRUCKER } from './aktionen.ts';
import {
  gleicheZeilen,
  ruhegrund,
  textlaenge,
  worteVon,
  type Zeilenstand,
  zahlgrenzen,
} from './stand.ts';
import { COUNTDOWN, DATENORDNER, HILFEN, LISTEN, type Option, ZAHLEN } from './tabellen.ts';

/** Pictures and designs have no word of their own. */
function wortFuer(wert: unknown): string {
  // Null and undefined give an empty string, which `optionen` takes for nothing stored and the
  // read-only row turns into a dash.
  if (wert === null || wert === undefined) return '';
  if (typeof wert === 'object') return 'Eigenes Design';
  return String(wert).startsWith('data:') ? 'Eigenes Bild' : String(wert);
}

/** What can be chosen; what is stored stays among it, however it is written. */
function optionen(stand: Zeilenstand, id: string): (readonly [string, string])[] {
  // The stored value counts here, not the one being edited, so the old choice can still be picked
  // again before saving.
  const jetzt = wortFuer(stand.gespeichert(id));
  const liste = (eintrag(LISTEN, id) ?? worteVon(id)).map((option: Option) => {
    const [wert, text] = typeof option === 'string' ? [option, option] : option;
    // Case is ignored, but the stored spelling wins: with 'Ring' stored and 'ring' listed, the
    // option carries 'Ring', so the exact comparison below finds it.
    return [wert.toLowerCase() === jetzt.toLowerCase() ? jetzt : wert, text] as const;
  });
  // A stored value that the list does not know goes first, as its own label; an empty one adds
  // nothing.
  const fehlt = jetzt !== '' && !liste.some(([wert]) => wert === jetzt);
  return fehlt ? [[jetzt, jetzt], ...liste] : liste;
}

/** How a number is counted, also by another row that shows the same setting, and its limits. */
const zahlart = (id: string, sonst = {}) => ({
  ...(gleicheZeilen(id)
    .map((zeile) => eintrag(ZAHLEN, zeile))
    .find(Boolean) ?? sonst),
  ...zahlgrenzen(id),
});

/** Such texts have paragraphs. */
const LANG_AB = 400;

/**
 * Builds the field for each type that holds a value. 'act' and 'inf' are left out because
 * `zeileZeigen` returns before it looks here; any other new type needs an entry to compile.
 */
const FELDER: Record<
  Exclude<Zeilentyp, 'act' | 'inf'>,
  (titel: string, id: string, stand: Zeilenstand) => Feld
> = {
  tg: (titel, id) => ({ art: 'schalter', titel, hilfe: eintrag(HILFEN, id) }),
  tx(titel, id, stand) {
    if (Object.hasOwn(LISTEN, id)) return FELDER.sel(titel, id, stand);
    const laenge = textlaenge(id);
    // A text of exactly 400 characters keeps its single line, one of 401 gets four.
    return { art: 'text', titel, laenge, ...(laenge > LANG_AB && { zeilen: 4 }) };
  },
  num: (titel, id) => ({ art: 'zaehler', titel, ...zahlart(id) }),
  // Percent is only the fallback when no row with this setting has an entry in ZAHLEN; limits from
  // `zahlgrenzen` are spread last and win.
  rng: (titel, id) => ({ art: 'regler', titel, ...zahlart(id, { einheit: '%' }) }),
  sel: (titel, id, stand) => ({
    art: 'wahl',
    titel,
    liste: true,
    optionen: optionen(stand, id),
  }),
};

const STELLE = 'vl-we-bereich';

function countdownzeile({ id, label }: Zeile, stand: Zeilenstand) {
  const wert = stand.wert(id);
  // A length of 0, or one that is no number, shows as 3 s. A word of small letters and digits gets
  // a capital, 'punkte' becoming 'Punkte'; one with a blank or a capital shows as 'Ring'.
  const text =
    COUNTDOWN[id] === 'laenge'
      ? `${Number(wert) || 3} s`
      : /^[a-z0-9]+$/.test(String(wert))
        ? String(wert).replace(/^./, (b) => b.toUpperCase())
        : 'Ring';
  const oeffnen = () => {
    kurzMerken(STELLE, 'countdown');
    location.assign('/willkommen-editor.html');
  };
  return html`<div class="feld">
    <b>${label}</b>
    <span class="neben"><output>${text}</output>
      <button type="button" class="knopf knopf--umriss" aria-label="${label} im Willkommensbildschirm ändern"
        @click=${oeffnen}>Ändern</button></span>
    <small>Stellst du unter Startbildschirm ein</small>
  </div>`;
}

/** A secret never comes to the page: an empty field leaves it as it is. */
function geheimzeile({ id, label }: Zeile, stand: Zeilenstand, geaendert: () => void) {
  const gesetzt = Boolean(stand.gespeichert(id));
  const neu = stand.wert(id);
  // An untouched row has the same value as the stored one, and its field stays empty.
  const getippt = neu === stand.gespeichert(id) ? '' : neu;
  // An empty string set over a stored secret means removal on the next save; the button then goes
  // and the placeholder says so.
  const weg = gesetzt && getippt === '' && neu === '';
  const setzen = (wert: unknown) => {
    // Emptying the field only takes the typed change back, which also undoes a pending removal.
    // Removing needs the button, which sets the empty string itself.
    if (wert === '') stand.verwerfen(id);
    else stand.setzen(id, wert);
    geaendert();
  };
  const entfernen = () => {
    stand.setzen(id, '');
    geaendert();
  };
  return html`<div class="geheim">
    ${feld(
      {
        art: 'text',
        typ: 'password',
        titel: label,
        hilfe: eintrag(HILFEN, id),
        laenge: 120,
        beispiel: weg ? 'wird entfernt' : gesetzt ? '••••••' : 'nicht gesetzt',
      },
      getippt,
      setzen,
    )}
    ${
      gesetzt && !weg
        ? html`<button type="button" class="knopf knopf--still" aria-label="${label} entfernen"
            @click=${entfernen}>Entfernen</button>`
        : nothing
    }
  </div>`;
}

/**
 * Picks the form of a row. The order of the checks decides: a countdown row only links to its
 * editor whatever its type, and a resting row is shown as resting even if it is secret or a
 * button. What remains gets a field from FELDER, whose changes go to `stand` first and are then
 * reported through `geaendert`.
 */
export function zeileZeigen(
  zeile: Zeile,
  stand: Zeilenstand,
  geaendert: () => void,
): TemplateResult {
  const { id, label, typ } = zeile;
  if (Object.hasOwn(COUNTDOWN, id)) return countdownzeile(zeile, stand);
  if (typ === 'inf' || id === DATENORDNER) {
    return html`<div class="feld">
      <b>${label}</b>
      <span class="neben"><output>${wortFuer(stand.wert(id)) || '—'}</output>${
        id === HAUPTDRUCKER
          ? html`<button type="button" class="knopf knopf--umriss" aria-label="Hauptdrucker wählen"
              @click=${() => aktion(zeile, stand, geaendert)}>Wählen</button>`
          : nothing
      }</span>${eintrag(HILFEN, id) ? html`<small>${eintrag(HILFEN, id)}</small>` : nothing}</div>`;
  }
  const hilfe = ruhegrund(id);
  if (hilfe) return feld({ art: 'ruhend', titel: label, hilfe }, undefined, () => {});
  if (GEHEIM.includes(id)) return geheimzeile(zeile, stand, geaendert);
  if (typ === 'act') {
    return html`<div class="feld"><span></span>
      <button type="button" class="knopf knopf--umriss" @click=${() => aktion(zeile, stand, geaendert)}>${label}</button>
    </div>`;
  }
  // A selection needs the same wording that `optionen` gives its values: a stored design object is
  // 'Eigenes Design' in both.
  const wert = typ === 'sel' ? wortFuer(stand.wert(id)) : stand.wert(id);
  return feld(FELDER[typ](label, id, stand), wert, (neu) => {
    stand.setzen(id, neu);
    geaendert();
  });
}
