/*
 * Puts figures and states that were worked out elsewhere into German sentences for the start page.
 * It reads and returns values without touching the page. Parts that do not apply become false or
 * empty and are filtered out before joining, so no stray separator is left.
 */
import { datumKurz } from '../../../gemeinsam/tage.ts';
import type { Hinweis } from '../mitdenken/hinweise.ts';
import type { Auswertung } from '../mitdenken/mitdenken.ts';
import type { Rueckblick } from '../mitdenken/rueckblick.ts';

const reihe = (...teile: (string | false | undefined)[]) => teile.filter(Boolean).join(' · ');

/** What comes next, in a title and a line. */
export function lageWorte(e: Auswertung): { titel: string; text: string } {
  const { phase, termin, kommend, eventName, feiername, geplant, laeuft, quellen } = e;
  // Without a booked date, a running party goes before a planned one, and both before the general
  // notices.
  if (!termin) {
    if (laeuft) return { titel: eventName, text: 'Läuft gerade auf dieser Box.' };
    if (geplant) return { titel: `Nächste Feier: ${datumKurz(geplant.datum)}`, text: geplant.name };
    const ohneBuchungen = quellen.feiern
      ? 'Die nächste Feier planst du unter „Heutiges Projekt“.'
      : 'Buchungen sind auf dieser Box nicht abrufbar.';
    return {
      titel: feiername || 'Keine Feier geplant',
      text: quellen.buchungen
        ? 'Keine bestätigte Feier im Kalender. Die Box ist trotzdem jederzeit startklar.'
        : ohneBuchungen,
    };
  }
  const { name, date, startTime, endTime, location, packageName } = termin;
  if (phase === 'event') {
    // A start at 00:00 counts as no time given. 18:00 and 23:00 become "18:00–23:00 Uhr"; without
    // an end only the start is named.
    const uhrzeit =
      !!startTime && startTime !== '00:00' && `${startTime}${endTime ? `–${endTime}` : ''} Uhr`;
    return { titel: `Heute: Feier von ${name}`, text: reihe(uhrzeit, location || packageName) };
  }
  // The party in the title is taken off: three coming ones give "danach 2 weitere".
  const weitere = kommend.length - 1;
  return {
    titel: `Nächste Feier: ${datumKurz(date)}`,
    text: reihe(name, location, packageName, weitere > 0 && `danach ${weitere} weitere`),
  };
}

/** How urgent the hints are: a state and its words. */
export function dringlichkeit(
  hinweise: readonly Hinweis[],
): [art: Hinweis['art'] | 'gut', text: string] {
  const dringend = hinweise.filter(({ art }) => art !== 'tipp').length;
  if (dringend === 0) return ['gut', `${hinweise.length} Tipp${hinweise.length === 1 ? '' : 's'}`];
  // A single error colours the whole state, though the number counts warnings too.
  const fehler = hinweise.some(({ art }) => art === 'fehler');
  return [fehler ? 'fehler' : 'warn', `${dringend} dringend`];
}

function vergleichSatz(vergleich: number, tage: number): string {
  const davor = tage === 1 ? 'am Fototag davor' : `im Schnitt deiner ${tage} Fototage davor`;
  // The comparison is a difference in percent: 150 gives 2.5 and "2,5-mal so viele", 40 stays "40
  // % mehr", and -30 becomes "30 % weniger".
  const faktor = (vergleich + 100) / 100;
  if (faktor >= 2) {
    return `${faktor.toFixed(1).replace('.', ',')}-mal so viele Aufnahmen wie ${davor}.`;
  }
  return `${Math.abs(vergleich)} % ${vergleich < 0 ? 'weniger' : 'mehr'} Aufnahmen als ${davor}.`;
}

/** What the numbers of the last party say. */
export function rueckblickWorte(r: Rueckblick): string {
  // 300 recordings and 120 prints give 2.5, rounded to "Jede 3. Aufnahme"; below 1.5 the number is
  // left out. Without prints the quotient is not used.
  const jeDruck = r.aufnahmen / r.drucke;
  return [
    r.vergleich !== undefined && vergleichSatz(r.vergleich, r.feiernVorher),
    r.spitze >= 0 &&
      `Am meisten los war um ${r.spitze} Uhr — gut zu wissen für die Personalplanung.`,
    r.drucke > 0 &&
      `Jede ${jeDruck >= 1.5 ? `${Math.round(jeDruck)}. ` : ''}Aufnahme wurde gedruckt.`,
    r.buchung && !r.buchung.galleryLink && `Der Galerie-Link für ${r.buchung.name} fehlt noch.`,
  ]
    .filter(Boolean)
    .join(' ');
}
