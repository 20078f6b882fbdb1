/** The month with its bookings, where a tap blocks a day or frees it. */
import { html, nothing } from 'lit-html';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import type { Sperrtage } from '../../gemeinsam/buchung.ts';
import type { Konsole, Lage, Tafel } from './konsole.ts';
import { anzahl } from './worte.ts';

const WOCHE = ['MO', 'DI', 'MI', 'DO', 'FR', 'SA', 'SO'];

interface Zustand {
  art: 'gebucht' | 'gesperrt' | 'angefragt' | 'frei';
  text: string;
  /** Follows the date for those who hear the page. */
  gesagt: string;
}

function zustandVon(tag: string, { buchungen, gesperrt }: Lage): Zustand {
  const amTag = buchungen.filter(({ date }) => date === tag);
  const zugesagt = amTag.find(({ status }) => status === 'bestätigt');
  if (zugesagt) {
    const text = zugesagt.name || 'zugesagt';
    return { art: 'gebucht', text, gesagt: `zugesagt für ${text}` };
  }
  if (gesperrt.includes(tag)) {
    return { art: 'gesperrt', text: 'gesperrt', gesagt: 'gesperrt, tippen zum Freigeben' };
  }
  const angefragt = amTag.filter(({ status }) => status === 'angefragt').length;
  return angefragt > 0
    ? {
        art: 'angefragt',
        text: anzahl(angefragt, 'Anfrage', 'Anfragen'),
        gesagt: 'angefragt, tippen zum Sperren',
      }
    : { art: 'frei', text: '', gesagt: 'frei, tippen zum Sperren' };
}

/** The days of the month that begins then, each at noon. */
function tageVon(erster: Date): string[] {
  const [jahr, monat] = [erster.getFullYear(), erster.getMonth()];
  const letzter = new Date(jahr, monat + 1, 0).getDate();
  return Array.from({ length: letzter }, (_, n) => tagVon(new Date(jahr, monat, n + 1, 12)));
}

export function kalender({ lage, zeichnen }: Konsole): Tafel {
  const jetzt = new Date();
  let erster = new Date(jetzt.getFullYear(), jetzt.getMonth(), 1, 12);

  const blaettern = (monate: number) => () => {
    erster = new Date(erster.getFullYear(), erster.getMonth() + monate, 1, 12);
    zeichnen();
  };

  async function umschalten(date: string) {
    try {
      const { blocked } = await alsBetreiber<Sperrtage>('/api/blocked', 'POST', {
        date,
      });
      lage.gesperrt = blocked ?? lage.gesperrt;
    } catch {
      // The day stays as it is drawn.
    }
    zeichnen();
  }

  const zelle = (tag: string, heute: string) => {
    const { art, text, gesagt } = zustandVon(tag, lage);
    return html`<button type="button" class="tag" data-art=${art} aria-label="${tag}: ${gesagt}"
      aria-current=${tag === heute ? 'date' : nothing} ?disabled=${tag < heute || art === 'gebucht'}
      @click=${() => umschalten(tag)}><b>${Number(tag.slice(-2))}</b><span>${text}</span></button>`;
  };

  return {
    zeigen() {
      const heute = tagVon();
      const leere = (erster.getDay() + 6) % 7;
      return html`<section class="karte kalender">
        <header>
          <button type="button" class="knopf knopf--umriss knopf--symbol" aria-label="Voriger Monat"
            @click=${blaettern(-1)}>‹</button>
          <h2 aria-live="polite">${erster.toLocaleDateString('de-DE', { month: 'long', year: 'numeric' })}</h2>
          <button type="button" class="knopf knopf--umriss knopf--symbol" aria-label="Nächster Monat"
            @click=${blaettern(1)}>›</button>
        </header>
        <div class="monat">
          ${WOCHE.map((tag) => html`<span class="wochentag">${tag}</span>`)}
          ${Array.from({ length: leere }, () => html`<span></span>`)}
          ${tageVon(erster).map((tag) => zelle(tag, heute))}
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
