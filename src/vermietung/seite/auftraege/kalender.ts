/** The month with its bookings, where a tap blocks a day or frees it. */
import { html, nothing } from 'lit-html';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { gezaehlt } from '../../../gemeinsam/gezaehlt.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import type { Sperrtage, Tagwunsch } from '../../gemeinsam/buchung.ts';
import { monatsfelder, monatVon, WOCHE } from '../monat.ts';
import type { Konsole, Lage, Tafel } from './konsole.ts';
import { istVorgemerkt } from './stand.ts';

/**
 * What one day's button shows: `art` selects the look, `text` stands under the number.
 */
interface Zustand {
  art: 'gebucht' | 'gesperrt' | 'angefragt' | 'frei';
  text: string;
  /** Follows the date for those who hear the page. */
  gesagt: string;
}

/**
 * The first match wins: a confirmed booking, then a block, then open requests, then free. A
 * blocked day with two requests therefore reads as blocked, and the requests show again once it is
 * freed.
 */
function zustandVon(tag: string, { buchungen, gesperrt }: Lage): Zustand {
  const amTag = buchungen.filter(({ date }) => date === tag);
  const zugesagt = amTag.find(({ status }) => status === 'bestätigt');
  if (zugesagt) {
    // An empty name falls back too, so a booked day is not left without words.
    const text = zugesagt.name || 'zugesagt';
    return { art: 'gebucht', text, gesagt: `zugesagt für ${text}` };
  }
  if (gesperrt.includes(tag)) {
    return { art: 'gesperrt', text: 'gesperrt', gesagt: 'gesperrt, tippen zum Freigeben' };
  }
  const angefragt = amTag.filter(istVorgemerkt).length;
  return angefragt > 0
    ? {
        art: 'angefragt',
        text: gezaehlt(angefragt, 'Anfrage', 'Anfragen'),
        gesagt: 'angefragt, tippen zum Sperren',
      }
    : { art: 'frei', text: '', gesagt: 'frei, tippen zum Sperren' };
}

export function kalender({ laden, lage, zeichnen }: Konsole): Tafel {
  // The month on show. It outlives each drawing, so a reload of the records does not throw the
  // operator back to the current month.
  let erster = monatVon(new Date());

  // Returns the handler instead of paging at once, because the template calls `blaettern(-1)`
  // while it draws.
  const blaettern = (monate: number) => () => {
    erster = monatVon(erster, monate);
    zeichnen();
  };

  // Sends just the date, for blocking and freeing alike. Which of the two happened is read from
  // the list of blocked days in the answer.
  async function umschalten(date: string) {
    try {
      const { blocked } = await alsBetreiber<Sperrtage, Tagwunsch>('/api/blocked', 'POST', {
        date,
      });
      // An answer without a list leaves the known days standing.
      lage.gesperrt = blocked ?? lage.gesperrt;
    } catch {
      // The day stays as it is drawn.
    }
    // Runs after success and failure alike; what is drawn comes from `lage`, which a failed
    // request has not changed.
    zeichnen();
  }

  // Dates are compared as text, which works because year, month and day stand in that order with
  // leading zeros: '2025-03-09' < '2025-03-10'. Past days and confirmed ones can't be tapped,
  // today still can. `slice(-2)` with `Number` turns '2025-03-09' into 9.
  const zelle = (tag: string, heute: string) => {
    const { art, text, gesagt } = zustandVon(tag, lage);
    return html`<button type="button" class="tag" data-art=${art} aria-label="${tag}: ${gesagt}"
      aria-current=${tag === heute ? 'date' : nothing} ?disabled=${tag < heute || art === 'gebucht'}
      @click=${() => umschalten(tag)}><b>${Number(tag.slice(-2))}</b><span>${text}</span></button>`;
  };

  return {
    zeigen() {
      // After a failed reload the message stands above the calendar, which goes on showing the
      // records that came earlier.
      const fehler = lage.fehler ? fehlschlag(lage.fehler, laden) : nothing;
      // Without an answer, every day would look free.
      if (lage.fehler && lage.buchungen.length + lage.gesperrt.length === 0) return html`${fehler}`;
      // Worked out at each drawing, so a page left open overnight moves on with the next one.
      const heute = tagVon();
      return html`${fehler}<section class="karte kalender">
        <header>
          <button type="button" class="knopf knopf--umriss knopf--symbol" aria-label="Voriger Monat"
            @click=${blaettern(-1)}>‹</button>
          <h2 aria-live="polite">${erster.toLocaleDateString('de-DE', { month: 'long', year: 'numeric' })}</h2>
          <button type="button" class="knopf knopf--umriss knopf--symbol" aria-label="Nächster Monat"
            @click=${blaettern(1)}>›</button>
        </header>
        <div class="monat">
          ${WOCHE.map((tag) => html`<span class="wochentag">${tag}</span>`)}
          ${monatsfelder(erster).map((tag) => (tag ? zelle(tag, heute) : html`<span></span>`))}
        </div>
        <ul class="legende">
          <li data-art="gebucht">zugesagt</li>
          <li data-art="angefragt">angefragt</li>
          <li data-art="gesperrt">gesperrt (Urlaub, Box weg)</li>
        </ul>
        <p class="leise">Tippe auf einen freien Tag, um ihn zu sperren oder wieder freizugeben. Gesperrte Tage sind auf der Vermietseite nicht wählbar.</p>
      </section>`;
    },
  };
}
