/** The sheet before a party: it says what can go wrong, and leaves the decision to the operator. */
import { html, nothing, render } from 'lit-html';
import { bau } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { grundVon } from '../../../seite/netz.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import { zeichen } from '../symbole.ts';
import stil from './blatt.css' with { type: 'text' };
import { type Ampel, type Ergebnis, pruefen, type Zeile } from './pruefen.ts';

const KENNUNG = 'vlStartklar';
/** Length of the ring. */
const RING = 138.2;
const ABGANG_MS = 200;
/** So long the result of a fix can be read before everything is checked again. */
const LESEN_MS = 2500;
/**
 * Empty rows that hold the place of the list until the first check is back.
 */
const PLAETZE = 6;

/**
 * Spoken in place of the lamp's colour, which a screen reader cannot convey.
 */
const WORT: Record<Ampel, string> = { gruen: 'in Ordnung', gelb: 'Hinweis', rot: 'Problem' };

const gross = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
const schlimmste = ({ rot, gelb }: Ergebnis): Ampel => (rot ? 'rot' : gelb ? 'gelb' : 'gruen');

/**
 * Red outweighs yellow: with two red and three yellow rows only the two are mentioned.
 */
function urteil({ rot, gelb }: Ergebnis): string {
  if (rot > 0) {
    const punkte = rot === 1 ? '1 Punkt kann' : `${rot} Punkte können`;
    return `${punkte} die Feier stören. Beheben oder bewusst trotzdem starten.`;
  }
  if (gelb === 0) return 'Alles grün. Viel Spaß bei der Feier!';
  return `Startklar. ${gelb} Hinweis${gelb === 1 ? '' : 'e'}, die du vorher erledigen kannst.`;
}

export interface Startoptionen {
  /** Runs when the operator starts the party, after the sheet has closed. */
  start?: () => void;
}

/**
 * Opens the sheet and returns it while the first check still runs. The variables below are its
 * whole state: the steps change them and then call zeichnen, which draws everything from them. A
 * sheet left from an earlier call is removed first, so the id stays unique.
 */
export function zeigen({ start }: Startoptionen = {}): HTMLDialogElement {
  stilEinmal('vl-startklar-stil', stil);
  document.getElementById(KENNUNG)?.remove();
  const blatt = bau('dialog', { id: KENNUNG, 'aria-labelledby': 'vlStartklarTitel' });

  let satz = 'Die Box prüft alles, woran eine Feier scheitern kann …';
  let ergebnis: Ergebnis | undefined;
  let prueft = true;
  /** The fix that runs, and what came of the last one, by row. */
  const taten = new Map<string, { laeuft: boolean; text: string }>();

  // The movement needs the dialog still open, so closing waits for it; where motion is reduced it
  // closes at once. Callers that act afterwards must await this.
  async function schliessen() {
    if (blatt.open && !bewegungRuht()) {
      blatt.classList.add('geht');
      await warten(ABGANG_MS);
    }
    blatt.close();
  }

  // Runs a row's fix and shows its course in that row. The name of the row is the key, so the
  // entry outlives redrawing. An empty result reads "Erledigt", a failure gives its reason, and
  // both lead to a new check after the pause.
  async function ausfuehren(was: string, fn: () => Promise<string>) {
    const sagen = (text: string, laeuft = false) => {
      taten.set(was, { laeuft, text });
      zeichnen();
    };
    sagen('', true);
    try {
      sagen((await fn()) || 'Erledigt');
    } catch (fehler) {
      sagen(gross(grundVon(fehler)));
    }
    await warten(LESEN_MS);
    // The sheet may have been closed or replaced during the wait; then there is nothing left to
    // check for.
    if (blatt.isConnected) fuellen();
  }

  const behebung = ({ was, tun }: Zeile) => {
    // A row with a function gets a button, and its link stands beside it. With only a link, that
    // link takes the button's look.
    if (!tun || (!tun.fn && !tun.link)) return nothing;
    const { text, fn, link } = tun;
    const tat = taten.get(was);
    return html`<div class="tun">
      ${
        fn
          ? html`<button type="button" class="knopf knopf--umriss" ?disabled=${tat?.laeuft}
              aria-busy=${tat?.laeuft ? 'true' : 'false'} @click=${() => ausfuehren(was, fn)}>${text}</button>
              ${link ? html`<a href=${link}>Einstellungen</a>` : nothing}`
          : html`<a class="knopf knopf--umriss" href=${link}>${text}</a>`
      }
      <span class="folge" role="status">${tat?.text}</span>
    </div>`;
  };

  const punkt = (zeile: Zeile, i: number) =>
    html`<li data-was=${zeile.was} data-ampel=${zeile.ampel} style="--platz:${i}">
      <i class="lampe" role="img" aria-label=${WORT[zeile.ampel]}>
        ${zeile.ampel === 'gruen' ? zeichen('haken') : '!'}</i>
      <div class="worte"><b>${zeile.was}</b><span>${gross(zeile.text)}</span></div>
      ${behebung(zeile)}
    </li>`;

  function ring() {
    // At least 1, so an empty list does not divide by zero. RING is the circumference at radius
    // 22: of ten rows with one red and two yellow, seven are green and the arc is 0.7 × 138.2,
    // about 96.7 long. During a check it is a quarter.
    const alle = Math.max(1, ergebnis?.zeilen.length ?? 0);
    const gruene = ergebnis ? alle - ergebnis.rot - ergebnis.gelb : 0;
    const farbe = ergebnis && schlimmste(ergebnis);
    return html`<div class="ring" data-ampel=${prueft ? 'prueft' : (farbe ?? nothing)}>
      <svg viewBox="0 0 52 52" aria-hidden="true">
        <circle cx="26" cy="26" r="22"/>
        <circle cx="26" cy="26" r="22" stroke-dasharray="${prueft ? RING / 4 : (gruene / alle) * RING} ${RING}"/>
      </svg>
      ${
        prueft || !ergebnis
          ? nothing
          : html`<b>${farbe === 'gruen' ? zeichen('haken') : nothing}${gruene}/${alle}</b>`
      }
    </div>`;
  }

  function zeichnen() {
    // Red changes the wording and weight of the start button but does not lock it; only a running
    // check does.
    const rot = (ergebnis?.rot ?? 0) > 0;
    render(
      html`<div>
        <header>
          ${ring()}
          <div><h2 id="vlStartklarTitel">Startklar?</h2><p role="status">${satz}</p></div>
        </header>
        <ul>${
          ergebnis || !prueft
            ? ergebnis?.zeilen.map(punkt)
            : Array.from(
                { length: PLAETZE },
                () => html`<li class="geist" aria-hidden="true"></li>`,
              )
        }</ul>
        <footer>
          <button type="button" class="knopf knopf--still" @click=${schliessen}>Schließen</button>
          <button type="button" class="knopf knopf--umriss" @click=${fuellen}>Nochmal prüfen</button>
          <button type="button" class="knopf knopf--gross ${rot ? 'knopf--umriss' : 'knopf--haupt'}"
            ?disabled=${prueft} @click=${async () => {
              await schliessen();
              start?.();
            }}>${rot ? 'Trotzdem starten' : 'Feier starten'}</button>
        </footer>
      </div>`,
      blatt,
    );
  }

  /** Only the latest of several checks says how things stand. */
  let runde = 0;
  async function fuellen() {
    runde += 1;
    // Remembers its own number across the wait. If a second check begins while the first is under
    // way, the first finds 2 instead of 1 and drops its result.
    const diese = runde;
    // The first check keeps the longer opening sentence. Later ones leave the old rows in sight
    // until the new result is there.
    if (ergebnis) satz = 'Die Box prüft …';
    prueft = true;
    zeichnen();
    // A failed check becomes undefined, which empties the list, changes the sentence and still
    // frees the start button.
    const neu = await pruefen().catch(() => undefined);
    if (diese !== runde) return;
    prueft = false;
    ergebnis = neu;
    // Results that have been read give way to the new state. A fix still running keeps its entry,
    // or its button could be pressed again.
    for (const [was, { laeuft }] of taten) if (!laeuft) taten.delete(was);
    satz = neu ? urteil(neu) : 'Die Prüfung ließ sich nicht laden. Du kannst trotzdem starten.';
    blatt.dataset.rot = String(neu?.rot ?? 0);
    zeichnen();
  }

  blatt.addEventListener('cancel', (e) => {
    // Escape would close the dialog at once; this way it leaves with the same movement as the
    // button.
    e.preventDefault();
    schliessen();
  });
  // Removing it on close is what the isConnected test after a fix relies on.
  blatt.addEventListener('close', () => blatt.remove());
  document.body.append(blatt);
  // Draws before its first wait, so the dialog already has content when it opens.
  fuellen();
  blatt.showModal();
  return blatt;
}
