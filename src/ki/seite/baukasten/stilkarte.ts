/** The styles that the booth offers, each put together from pieces, with up to two questions to the guest. */
import { html, nothing } from 'lit-html';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { element } from '../../../seite/bau.ts';
import type { Lage } from './lage.ts';
import {
  alsPlatzhalter,
  entwurfAus,
  ersetzt,
  frageMangel,
  type Gaestefrage,
  GRUPPEN,
  type Gruppe,
  HOECHSTENS_FRAGEN,
  HOECHSTENS_STILE,
  istEigeneSzene,
  naechsteFrage,
  type Stile,
  type Stilentwurf,
  SZENE_LAENGE,
  stilname,
  szeneMit,
  vorschauVon,
} from './stil.ts';

const NUR_AN_DER_BOX = 'Stile lassen sich nur direkt an der Box bearbeiten.';
/**
 * How long the delete button waits for its second click before it goes back to normal.
 */
const NACHFRAGEN_MS = 3000;

/**
 * The state of the card lives in this closure and survives each drawing. lage is a function
 * because the shared values change: it is asked at each use, never kept across a drawing.
 */
export function stilkarte(lage: () => Lage) {
  /** The style as it is stored; none for a new one. */
  let gewaehlt: string | undefined;
  // Kept as typed and cleaned only by speichern. It is separate from gewaehlt, so that a renamed
  // style can still be found under its stored name.
  let name = '';
  let entwurf = entwurfAus();
  // What the free scene field shows. It is set only when the scene is not one of the ready pieces;
  // entwurf.szene holds the scene that counts.
  let eigeneSzene = '';
  // Timer and flag in one: while it is defined, the next click on delete really deletes.
  let loeschenBis: ReturnType<typeof setTimeout> | undefined;

  const zeichnen = () => lage().zeichnen();
  const aendern = (neu: Partial<Stilentwurf>) => {
    entwurf = { ...entwurf, ...neu };
    zeichnen();
  };

  // clearTimeout alone would leave the old number in the variable, and the button would stay
  // armed.
  function entsichern() {
    clearTimeout(loeschenBis);
    loeschenBis = undefined;
  }

  function oeffnen(stil?: string) {
    // Disarmed first, so that a second click meant for one style cannot delete the one opened
    // after it.
    entsichern();
    // Undefined for a new style, but also for a stored one without pieces. The check of stil
    // further down tells the two apart.
    const gebaut = stil === undefined ? undefined : lage().stile?.bausteine[stil];
    gewaehlt = stil;
    name = stil ?? '';
    entwurf = entwurfAus(gebaut);
    // "on a sunny beach" is a ready piece and leaves the free field empty; "on a sunny beach in
    // {ort}" is none and appears there for editing.
    eigeneSzene = istEigeneSzene(entwurf.szene) ? entwurf.szene : '';
    if (stil !== undefined && !gebaut) {
      lage().melden(
        `„${stil}“ wurde von Hand geschrieben. Speichern ersetzt ihn durch den Baukasten.`,
        'warn',
      );
    } else lage().melden('');
    zeichnen();
  }

  const neuer = () => {
    oeffnen();
    namensfeld().focus();
  };
  const namensfeld = () => element('stilname').querySelector('input')!;

  /** Works on the lists as they are now: the studio and the cockpit change them too. */
  async function ablegen(wandeln: (jetzt: Stile) => Stile, erfolg: string) {
    // The functions are taken out of lage and called without it, so whoever builds a Lage must not
    // let them depend on this.
    const { frischeStile, geraet, melden, sichern } = lage();
    const jetzt = await frischeStile();
    // No message here, because frischeStile reports the missing answer itself.
    if (!jetzt) return false;
    const { bausteine, stile } = wandeln(jetzt);
    // Counted after the change and before the draft is touched. With 12 styles stored, saving one
    // of them again still gives 12 and passes, while a new one makes 13 and is refused.
    if (stile.length > HOECHSTENS_STILE) {
      melden('Höchstens 12 Stile.', 'fehler');
      return false;
    }
    // The style list and the pieces go in one call, and are both discarded on refusal, so that a
    // style and how it was built do not drift apart.
    const orte = ['aiArt.stile', 'kiDienst.bausteine'];
    geraet.setzen('aiArt.stile', stile);
    geraet.setzen('kiDienst.bausteine', bausteine);
    const gelungen = await sichern(orte, erfolg);
    if (!gelungen) for (const ort of orte) geraet.verwerfen(ort);
    return gelungen;
  }

  async function speichern() {
    const { stile, melden } = lage();
    // Typed as "Pop  <Art>" it becomes "Pop Art": brackets turn into spaces, and runs of spaces
    // shrink to one.
    const neu = stilname(name);
    if (!stile) return melden(NUR_AN_DER_BOX, 'fehler');
    if (!neu) {
      melden('Bitte einen Namen für den Knopf angeben.', 'fehler');
      return namensfeld().focus();
    }
    const mangel = frageMangel(entwurf.fragen);
    if (mangel) return melden(mangel, 'fehler');
    // Held before the waiting begins, since the operator may open another style meanwhile.
    // Renaming "Comic" to "Comic 2" hands over "Comic" as the one to remove; for a new style
    // vorher is undefined and matches no name.
    const [vorher, gebaut] = [gewaehlt, { name: neu, entwurf }];
    const erfolg = `Stil „${neu}“ gespeichert. Der Booth bietet ihn sofort an.`;
    const gelungen = await ablegen((jetzt) => ersetzt(jetzt, [vorher], gebaut), erfolg);
    // If another style was opened during the saving, the selection stays there instead of jumping
    // back.
    if (!gelungen || gewaehlt !== vorher) return;
    // From now on this is a stored style, so the next save replaces it under its new name.
    gewaehlt = neu;
    zeichnen();
  }

  async function loeschen() {
    if (gewaehlt === undefined) return;
    // The first click only arms the button and starts the timer; a second one within 3 s gets past
    // this block.
    if (loeschenBis === undefined) {
      loeschenBis = setTimeout(() => {
        entsichern();
        zeichnen();
      }, NACHFRAGEN_MS);
      return zeichnen();
    }
    // Disarmed before the waiting, so that another click during the storing asks again instead of
    // deleting at once.
    entsichern();
    const weg = gewaehlt;
    const text = `Stil „${weg}“ gelöscht.`;
    const gelungen = await ablegen((jetzt) => ersetzt(jetzt, [weg]), text);
    if (!gelungen || gewaehlt !== weg) return zeichnen();
    oeffnen();
    // oeffnen has just sent a message of its own, so the success is told once more after it.
    lage().melden(text);
  }

  // Picking a ready scene empties the free field, and does so before aendern, because aendern
  // draws at once.
  const teilwahl = (gruppe: Gruppe, dazu: unknown = nothing) => html`
    <div class="feld" role="group" aria-label=${GRUPPEN[gruppe].titel}>
      <b>${GRUPPEN[gruppe].titel}</b>
      <div class="chips">${wahlknoepfe<string>(GRUPPEN[gruppe].teile, entwurf[gruppe], (teil) => {
        if (gruppe === 'szene') eigeneSzene = '';
        aendern({ [gruppe]: teil });
      })}</div>
      ${dazu}
    </div>`;

  // The field keeps the text as typed, while the draft gets it trimmed. With only spaces in it the
  // first ready scene steps in, so the order never lacks a scene.
  const szeneSetzen = (text: string) => {
    eigeneSzene = text;
    aendern({ szene: text.trim() || GRUPPEN.szene.teile[0][0] });
  };

  // A question is known by its position, not its id, because ids can be empty or equal while they
  // are being typed. Inserting its placeholder turns "on a sunny beach" into the free scene "on a
  // sunny beach in {ort}".
  function gaestefrage(frage: Gaestefrage, stelle: number) {
    const setzen = (neu: Partial<Gaestefrage>) =>
      aendern({ fragen: entwurf.fragen.map((f, i) => (i === stelle ? { ...frage, ...neu } : f)) });
    const text = (titel: string, laenge: number, wert: string, beiWechsel: (neu: string) => void) =>
      feld({ art: 'text', titel, laenge }, wert, (neu) => beiWechsel(String(neu)));
    return html`<fieldset>
      <legend>Gästefrage ${stelle + 1}</legend>
      ${text('Frage an den Gast', 60, frage.frage, (neu) => setzen({ frage: neu }))}
      ${text('Platzhalter', 20, frage.id, (neu) => setzen({ id: alsPlatzhalter(neu) }))}
      ${text('Antworten (mit Komma, 2 bis 6)', 240, frage.antworten, (neu) => setzen({ antworten: neu }))}
      <div class="knoepfe">
        <button type="button" class="knopf knopf--umriss" ?disabled=${!frage.id}
          @click=${() => szeneSetzen(szeneMit(eigeneSzene || entwurf.szene, frage.id))}
          >{${frage.id}} in die Szene einsetzen</button>
        <button type="button" class="knopf knopf--still"
          @click=${() => aendern({ fragen: entwurf.fragen.filter((_, i) => i !== stelle) })}>Frage entfernen</button>
      </div>
    </fieldset>`;
  }

  // For "in {ort}" with the answers "Paris, Tokio" the mark shows "Paris" and its title {ort}. A
  // placeholder that no question fills is marked too, but shows itself.
  const vorschau = () => html`
    <div class="auftrag">
      <p id="auftrag">${vorschauVon(entwurf).map(({ text, platz }) =>
        platz ? html`<mark title=${platz}>${text}</mark>` : text,
      )}</p>
      <p class="leise">So geht der Auftrag an den Dienst. Gelb: hier setzt die Box die Antwort des Gasts ein. Gäste wählen nur aus deinen Antworten, sie können nichts frei eintippen.</p>
    </div>`;

  // Typing a name does not redraw the card, unlike changes to the draft. The delete button exists
  // only for a stored style, and its text follows loeschenBis, so whoever changes that timer must
  // draw afterwards.
  const karte = () => html`
    <section class="karte">
      <h2>Stile bauen</h2>
      ${lage().stile ? nothing : html`<p class="hinweis">${NUR_AN_DER_BOX}</p>`}
      <div class="chips" role="group" aria-label="Stile">
        ${wahlknoepfe(
          (lage().stile?.stile ?? []).map((stil) => [stil.name, stil.name] as const),
          gewaehlt,
          oeffnen,
        )}
        <button type="button" aria-pressed=${gewaehlt === undefined ? 'true' : 'false'}
          @click=${() => oeffnen()}>+ Neuer Stil</button>
      </div>
      <div class="stilbau">
        <div class="stapel">
          <div id="stilname">${feld(
            { art: 'text', titel: 'Name auf dem Knopf', laenge: 30 },
            name,
            (neu) => {
              name = String(neu);
            },
          )}</div>
          ${teilwahl('motiv')}
          ${teilwahl(
            'szene',
            feld(
              {
                art: 'text',
                titel: 'oder eigene Szene (Platzhalter wie {ort} erlaubt)',
                laenge: SZENE_LAENGE,
              },
              eigeneSzene,
              (neu) => szeneSetzen(String(neu)),
            ),
          )}
          ${teilwahl('stil')}
          ${feld(
            { art: 'schalter', titel: 'Logo der Feier unten rechts ins Bild' },
            entwurf.logo,
            () => aendern({ logo: !entwurf.logo }),
          )}
        </div>
        <div class="stapel">
          ${entwurf.fragen.map(gaestefrage)}
          <button type="button" class="knopf knopf--umriss"
            ?disabled=${entwurf.fragen.length >= HOECHSTENS_FRAGEN}
            @click=${() => aendern({ fragen: [...entwurf.fragen, naechsteFrage(entwurf.fragen)] })}
            >Gästefrage hinzufügen</button>
          ${vorschau()}
          <div class="knoepfe">
            <button type="button" class="knopf knopf--haupt" @click=${speichern}>Stil speichern</button>
            ${
              gewaehlt === undefined
                ? nothing
                : html`<button type="button" class="knopf knopf--gefahr" @click=${loeschen}
                  >${loeschenBis === undefined ? 'Stil löschen' : 'Wirklich löschen?'}</button>`
            }
            <button type="button" class="knopf knopf--still" @click=${neuer}>Neuer Stil</button>
          </div>
        </div>
      </div>
    </section>`;
  return { karte, oeffnen };
}
