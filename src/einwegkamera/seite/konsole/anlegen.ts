/** Makes a camera in two steps, and keeps the tiers by which the operator sells it. */
import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { auflegen } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { fehlschlag, laedt } from '../../../cockpit/seite/flaechen.ts';
import { bau } from '../../../seite/bau.ts';
import { senden } from '../../../seite/netz.ts';
import { preisAusText } from '../../../vermietung/gemeinsam/geld.ts';
import {
  AUSLOESER_HOECHSTENS,
  bilderzahl,
  GAESTE_HOECHSTENS,
  type Kameraaenderung,
  type Kameraansicht,
  STUFEN_HOECHSTENS,
  type Stufe,
  type Stufenliste,
} from '../../gemeinsam/kamera.ts';
import { vorschlag } from '../../gemeinsam/vorschlag.ts';
import { ANLASSWAHL } from './einstellen.ts';
import { versuchen } from './lage.ts';
import { euro } from './uebersicht.ts';

const STUFEN = '/api/einwegkameras-stufen';
/**
 * Serves both as the choice without a tier and as the base the other templates spread from.
 * stufenUebernehmen recognises it by identity, so gaesteteil must offer this very object and not a
 * copy. Zero guests means no limit.
 */
const FREI: Stufe = { name: '', gaeste: 0, bilder: 27, video: false, preisCent: 0 };
/**
 * The first row when an operator starts without tiers; video off and price 0 come from FREI.
 */
const ERSTE: Stufe = { ...FREI, name: 'Klein', gaeste: 25, bilder: 15 };
const WEITERE: Stufe = { ...FREI, gaeste: 50 };

/**
 * Builds the body of the POST. The suggestion is spread last, so where it shares a key with the
 * fields above, it wins. With an empty occasion the spread adds nothing.
 */
function kameraNach(name: string, anlass: string, stufe: Stufe) {
  return {
    name,
    anlass,
    modus: 'gast',
    ausloeser: stufe.bilder,
    maxGaeste: stufe.gaeste,
    video: { an: stufe.video, sek: 10 },
    paket: stufe.name,
    preisCent: stufe.preisCent,
    enthuellung: 'zeit',
    ...(anlass && vorschlag(anlass, finde(anlass)?.optik)),
  };
}

/**
 * Empty parts are dropped before joining, so a tier without video leaves no trailing dot. 25
 * guests and no video give "bis 25 Gäste" and the text from bilderzahl, with one dot between them.
 */
const umfang = ({ bilder, gaeste, video }: Stufe) =>
  [gaeste > 0 ? `bis ${gaeste} Gäste` : 'Gäste offen', bilderzahl(bilder), video ? 'Video' : '']
    .filter(Boolean)
    .join(' · ');

/**
 * 1250 cents become "12,50". A price of 0 becomes an empty input rather than "0,00".
 */
const preistext = (cent: number) => (cent > 0 ? (cent / 100).toFixed(2).replace('.', ',') : '');

/** Opens the dialog; `angelegt` hears of the new camera. */
export function anlegen(angelegt: (kamera: Kameraansicht) => void): void {
  /** Absent until the box has told them: then nobody knows yet what a customer pays for. */
  let stufen: Stufe[] | undefined;
  // Why the last reading of the tiers failed. It is shown while `stufen` is absent; once there is
  // a list, that list takes precedence.
  let hindernis: unknown;
  // While this is set, zeigen draws the tier editor whatever `schritt` says. Leaving the editor
  // means clearing it first and drawing afterwards.
  let entwurf: Stufe[] | undefined;
  let schritt = 1;
  let sendet = false;
  const neu = { name: '', anlass: '', stufe: undefined as Stufe | undefined };

  const dialog = bau('dialog', { class: 'ewk-anlegen', 'aria-label': 'Neue Kamera' });
  const zu = auflegen(dialog, () => sendet);
  // The default for `gesperrt` is evaluated at each call, so a redraw after `sendet` changes is
  // enough to lock or unlock the buttons.
  const knopf = (text: string, tun: () => void, art = '', gesperrt = sendet) =>
    html`<button type="button" class="knopf ${art}" ?disabled=${gesperrt} @click=${tun}>${text}</button>`;
  // Called without an argument it redraws the current step. State lives in the variables above,
  // and lit-html does not watch them, so a change becomes visible when this runs.
  function zeigen(welcher = schritt) {
    schritt = welcher;
    render(entwurf ? stufenteil(entwurf) : schritt === 1 ? festteil() : gaesteteil(), dialog);
  }
  // Takes the first input in the dialog, which is the name as long as step 1 is drawn and its
  // field stays on top.
  const namensfeld = () => dialog.querySelector<HTMLInputElement>('input');

  const balken =
    () => html`<div class="ewk-schritte" role="img" aria-label="Schritt ${schritt} von 2">
    <i class="da"></i><i class=${schritt > 1 ? 'da' : ''}></i></div>`;

  // A name of nothing but spaces is trimmed to nothing; the dialog then stays on step 1 and puts
  // the cursor back in the field.
  function weiter() {
    neu.name = neu.name.trim();
    if (neu.name) zeigen(2);
    else namensfeld()?.focus();
  }
  const festteil = () => html`${balken()}
    <h2>Für welches Fest?</h2>
    <div class="felder" @keydown=${(e: KeyboardEvent) => {
      if (e.key === 'Enter' && e.target === namensfeld()) weiter();
    }}>
      ${feld(
        {
          art: 'text',
          titel: 'Name auf der Kamera',
          laenge: 60,
          beispiel: 'z. B. Braut & Bräutigam',
        },
        neu.name,
        (name) => {
          neu.name = String(name);
        },
      )}
      ${feld(
        {
          art: 'wahl',
          titel: 'Anlass',
          liste: true,
          optionen: ANLASSWAHL,
          hilfe: 'Gehäuse und Film-Look passen sich an. Ändern kannst du beides danach.',
        },
        neu.anlass,
        (anlass) => {
          neu.anlass = String(anlass);
        },
      )}
    </div>
    <div class="knoepfe">${knopf('Abbrechen', zu, 'knopf--still')}${knopf('Weiter', weiter, 'knopf--haupt')}</div>`;

  // Reached by the main button and by a double click on a tier. The clicks of a double click come
  // first, so waehlen has already set `neu.stufe`. The check of `sendet` keeps a second call from
  // creating a second camera.
  async function speichern() {
    const { anlass, name, stufe } = neu;
    if (sendet || !stufe) return;
    sendet = true;
    zeigen();
    await versuchen(async () => {
      const koerper = kameraNach(name, anlass, stufe);
      const { set } = await senden<Kameraaenderung>('/api/einwegkameras', 'POST', koerper);
      // Cleared before zu(), because the function given to auflegen reads this flag and must
      // answer false by then.
      sendet = false;
      zu();
      angelegt(set);
      return `Kamera angelegt · Code ${set.code}`;
    }, 'Nicht angelegt: ');
    // If the request failed, the reset inside was never reached. This one unlocks the buttons,
    // with name, occasion and tier still filled in.
    sendet = false;
    zeigen();
  }
  // The pressed state compares objects, not names, so `neu.stufe` has to be one of the objects in
  // the list being drawn. stufenUebernehmen restores that after each new list.
  function stufenknopf(stufe: Stufe) {
    const waehlen = () => {
      neu.stufe = stufe;
      zeigen();
    };
    return html`<button type="button" aria-pressed=${neu.stufe === stufe ? 'true' : 'false'}
      @click=${waehlen} @dblclick=${speichern}>
      <span><b>${stufe.name || 'Frei einstellen'}</b><small>${umfang(stufe)}</small></span>
      <span class="ziffern">${euro(stufe.preisCent)}</span></button>`;
  }
  const stufenweg = (da: readonly Stufe[]) =>
    knopf(
      da.length > 0 ? 'Stufen bearbeiten' : 'Eigene Stufen anlegen',
      () => {
        // The editor writes straight into these objects, so each tier is copied. Otherwise going
        // back would leave the edits in `stufen`.
        entwurf = da.length > 0 ? da.map((stufe) => ({ ...stufe })) : [{ ...ERSTE }];
        zeigen();
      },
      'knopf--still',
    );
  const ohneStufen = () => (hindernis ? fehlschlag(hindernis, stufenLesen) : laedt(1));
  // FREI is appended even while the tiers are loading or could not be read, so a camera can be
  // made without them.
  const gaesteteil = () => html`${balken()}
    <h2>Wie viele Gäste?</h2>
    ${stufen ? nothing : ohneStufen()}
    <div class="ewk-stufen">${[...(stufen ?? []), FREI].map(stufenknopf)}</div>
    <div class="knoepfe">
      ${stufen ? stufenweg(stufen) : nothing}
      ${knopf('Zurück', () => zeigen(1))}
      ${knopf('Kamera anlegen', speichern, 'knopf--haupt', sendet || !neu.stufe)}
    </div>`;

  function stufenUebernehmen(neue: Stufe[]) {
    // The chosen one may be another now, or gone.
    const gleiche = neue.find(({ name }) => name === neu.stufe?.name);
    // A tier of the same name wins, then a deliberate FREI, then the first of the list, and FREI
    // if the list is empty. On the first reading nothing is chosen yet, so the first tier becomes
    // preselected.
    neu.stufe = gleiche ?? (neu.stufe === FREI ? FREI : (neue[0] ?? FREI));
    stufen = neue;
    zeigen();
  }
  async function stufenLesen() {
    try {
      stufenUebernehmen((await senden<Stufenliste>(STUFEN, 'GET')).stufen);
    } catch (fehler) {
      hindernis = fehler;
      zeigen();
    }
  }
  // The draft is closed after the box has answered. When saving fails, the editor stays open with
  // what was typed.
  const stufenSpeichern = (gewollte: Stufe[]) =>
    versuchen(async () => {
      const antwort = await senden<Stufenliste>(STUFEN, 'PUT', { stufen: gewollte });
      // Has to come before stufenUebernehmen, which ends in zeigen and would otherwise draw the
      // editor again.
      entwurf = undefined;
      stufenUebernehmen(antwort.stufen);
      return 'Stufen gespeichert.';
    }, 'Nicht gespeichert: ');

  // Each input writes into its tier of the draft when it is committed. Text that is no number, or
  // an empty field, counts as 0.
  function stufenzeile(stufe: Stufe, i: number, alle: Stufe[]) {
    const eingabe = (titel: string, wert: string, lesen: (text: string) => void, art = {}) => {
      const { max, min } = { max: nothing, min: nothing, ...art };
      // Giving `min` turns the input into a number field; without it `nothing` leaves the
      // attributes out. `live` compares with what the input really holds, which matters when a row
      // is removed and lit-html reuses its inputs for the next tier.
      return html`<td data-titel=${titel}><input aria-label=${titel} type=${min === nothing ? 'text' : 'number'}
        min=${min} max=${max} maxlength="40" .value=${live(wert)}
        @change=${(e: Event) => lesen((e.target as HTMLInputElement).value)}></td>`;
    };
    return html`<tr>
      ${eingabe('Name', stufe.name, (name) => {
        stufe.name = name;
      })}
      ${eingabe(
        'Gäste, 0 = offen',
        String(stufe.gaeste),
        (n) => {
          stufe.gaeste = Number(n) || 0;
        },
        { min: 0, max: GAESTE_HOECHSTENS },
      )}
      ${eingabe(
        'Bilder je Gast',
        String(stufe.bilder),
        (n) => {
          stufe.bilder = Number(n) || 0;
        },
        { min: 1, max: AUSLOESER_HOECHSTENS.gast },
      )}
      <td data-titel="Video"><button type="button" class="schalter" role="switch" aria-label="Video"
        aria-checked=${stufe.video ? 'true' : 'false'} @click=${() => {
          stufe.video = !stufe.video;
          zeigen();
        }}></button></td>
      ${eingabe('Preis in Euro', preistext(stufe.preisCent), (text) => {
        stufe.preisCent = preisAusText(text);
      })}
      <td><button type="button" class="knopf knopf--still knopf--symbol" aria-label="Stufe entfernen"
        @click=${() => {
          alle.splice(i, 1);
          zeigen();
        }}>✕</button></td>
    </tr>`;
  }
  // The button for another tier disappears at STUFEN_HOECHSTENS. Going back drops the draft and
  // reads the tiers anew.
  const stufenteil = (alle: Stufe[]) => html`
    <h2>Deine Gäste-Stufen</h2>
    <p class="leise">So verkaufst du die Einwegkamera an deine Kunden. Der Preis dient nur deiner Übersicht, bezahlt wird nie an der Box.</p>
    <table>
      <thead><tr><th>Name</th><th>Gäste</th><th>Bilder</th><th>Video</th><th>Preis €</th><th></th></tr></thead>
      <tbody>${alle.map(stufenzeile)}</tbody>
    </table>
    <div class="knoepfe">
      ${
        alle.length < STUFEN_HOECHSTENS
          ? knopf(
              '+ Stufe',
              () => {
                alle.push({ ...WEITERE });
                zeigen();
              },
              'knopf--still',
            )
          : nothing
      }
      ${knopf('Zurück', () => {
        entwurf = undefined;
        zeigen();
        stufenLesen();
      })}
      ${knopf('Stufen speichern', () => stufenSpeichern(alle), 'knopf--haupt')}
    </div>`;

  // The first drawing must come before the focus, since the name field does not exist until then.
  // The tiers are requested already during step 1, so they may be there when step 2 opens.
  zeigen();
  namensfeld()?.focus();
  stufenLesen();
}
