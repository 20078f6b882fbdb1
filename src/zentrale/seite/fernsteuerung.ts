/** All boxes of the operator's account, as the central service knows them. */
import { html, nothing } from 'lit-html';
import { datenflaeche, leer, liste, zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { geraetLesen, uebertragen } from '../../cockpit/seite/speichern.ts';
import { PRODUKTSCHLUESSEL } from '../../cockpit/seite/wege.ts';
import { element } from '../../seite/bau.ts';
import { Abgelehnt, grundVon, senden } from '../../seite/netz.ts';
import type { Fernbox, Fernboxen } from '../gemeinsam/boxen.ts';
import { steuerung, type Teil } from './steuern.ts';
import { zuletzt } from './zuletzt.ts';

const TAKT_MS = 30_000;
const PULS_S = 20;

/** `teil` is what the dialog of a box shows first; `gehoert` hears how all boxes but this one are. */
export function fernsteuerung(teil?: Teil, gehoert?: (andere: Fernbox[]) => void) {
  // One control serves all rows, so at most one box is being steered from here.
  const steuern = steuerung(teil);

  /** A phone without the key is asked for it once, and not with every beat. */
  let anfragen = alsBetreiber;
  /** As the service last told it; a box without a line for a moment still has its boxes. */
  let konto: Fernboxen | undefined;
  // Doesn't reject when the service fails: the reason is returned beside the last known account,
  // so that the old list can stay on the page with a note.
  async function lesen(): Promise<{ konto?: Fernboxen | undefined; grund?: unknown }> {
    const antwort = anfragen<Fernboxen>('/api/fern/boxen', 'GET');
    // Swapped before the answer is awaited, so that even a failed or cancelled first request is
    // not followed by another question for the key.
    anfragen = senden;
    try {
      konto = await antwort;
    } catch (grund) {
      // A refusal such as 409 means that the old list no longer holds, so it is dropped. A 503 or
      // a broken line says nothing about the boxes, and the list stays.
      if (grund instanceof Abgelehnt && grund.status < 500) konto = undefined;
      return { konto, grund };
    }
    // Reached only with a fresh answer, so `gehoert` is not called again with old data.
    const { boxen = [], selbst } = konto;
    gehoert?.(boxen.filter(({ id }) => id !== selbst));
    return { konto };
  }

  async function einschalten(e: Event) {
    // Taken before the first `await`, because the browser clears `currentTarget` once the event
    // has been handled.
    const knopf = e.currentTarget as HTMLButtonElement;
    knopf.disabled = true;
    try {
      // A pulse that is already set is kept. Missing, 0 or not a number all fail the comparison,
      // and 20 is sent along.
      const { melden } = await geraetLesen();
      // Without a pulse it would still fetch nothing.
      const puls = Number(melden?.puls) > 0 ? {} : { puls: PULS_S };
      await uebertragen({ melden: { enabled: true, ...puls } });
      meldung('Diese Box meldet sich jetzt bei der Zentrale.');
      await flaeche.laden();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
    knopf.disabled = false;
  }

  // Shown when there is no account to list. Only status 409 gets the link to the product key. A
  // bare „HTTP 502“ becomes „Antwort 502“; a message with any other wording stays as it is.
  function abgelehnt(grund: unknown) {
    const schluesselFehlt = grund instanceof Abgelehnt && grund.status === 409;
    return leer(
      'Fernsteuerung gerade nicht möglich',
      grundVon(grund).replace(/^HTTP (\d+)$/, 'Antwort $1'),
      schluesselFehlt ? PRODUKTSCHLUESSEL : '',
      'Schlüssel eintragen',
    );
  }

  // Details the service doesn't know are filtered out, so no empty separators appear.
  // `flaeche.laden` is handed over to refresh the list when the dialog closes.
  const boxzeile = (box: Fernbox, selbst?: string) => {
    const name = `${box.name}${box.id === selbst ? ' (diese Box)' : ''}`;
    const text = [
      box.version && `Version ${box.version}`,
      box.system,
      box.event && `Event „${box.event}“`,
      `zuletzt ${zuletzt(box.lastSeen)}`,
    ];
    return zeile(
      name,
      text.filter(Boolean).join(' · '),
      html`${box.verbunden ? zustand('gut', 'verbunden') : zustand('aus', 'getrennt')}
        <button type="button" class="knopf" @click=${() => steuern.oeffnen(box, name, flaeche.laden)}>Steuern</button>`,
    );
  };

  // An account with a reason is the last known state, an account without one is fresh, and no
  // account at all is a refusal or a first request that failed. `pulsAn` must be exactly `false`
  // for the warning; a missing value says nothing.
  const flaeche = datenflaeche(element('fern'), lesen, ({ konto, grund }) => {
    if (!konto) return abgelehnt(grund);
    const { boxen = [], pulsAn, selbst } = konto;
    return html`<div class="stapel">
      ${
        grund
          ? html`<p class="hinweis hinweis--warn">Das ist der letzte Stand: ${grundVon(grund)}</p>`
          : nothing
      }
      ${
        pulsAn === false
          ? html`<div class="hinweis hinweis--warn">
              <div class="k-text"><b>Diese Box meldet sich nicht bei der Zentrale</b>
                <span>Dann erscheint sie hier nicht als verbunden und holt sich keine Aufträge ab. Die anderen Boxen steuerst du trotzdem.</span></div>
              <button type="button" class="knopf" @click=${einschalten}>Einschalten</button>
            </div>`
          : nothing
      }
      ${
        boxen.length > 0
          ? html`<section class="karte">${liste(boxen, (box) => boxzeile(box, selbst), 50)}</section>`
          : leer(
              'Noch keine Box bei der Zentrale',
              'Eine Box erscheint hier, sobald sie mit deinem Lizenzschlüssel online ist und sich bei der Zentrale meldet.',
            )
      }
    </div>`;
  });

  // A hidden tab asks for nothing, and an open dialog isn't disturbed by a list being redrawn
  // behind it. The beat missed in the dialog is made up for by the reload on closing.
  setInterval(() => {
    if (!document.hidden && !steuern.offen()) flaeche.laden();
  }, TAKT_MS);
}
