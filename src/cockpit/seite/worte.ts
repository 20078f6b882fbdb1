/** Numbers and times in the words of the console pages. */

const istZahl = (wert: unknown): wert is number => Number.isFinite(wert);

/**
 * 1234 becomes "1.234". Numeric strings, NaN and infinity give the dash.
 */
export const zahl = (wert: unknown) => (istZahl(wert) ? wert.toLocaleString('de-DE') : '—');

/** How long ago something was. Each unit is rounded from the one before, not from the start. */
export function vorZeit(ms: unknown): string {
  // A negative age, as from clocks that disagree, gives no text.
  if (!istZahl(ms) || ms < 0) return '';
  const s = Math.round(ms / 1000);
  // 59,600 ms round to 60 s and so read "vor 1 min".
  if (s < 60) return `vor ${s} s`;
  const m = Math.round(s / 60);
  if (m < 60) return `vor ${m} min`;
  const h = Math.round(m / 60);
  // Days start at 48 h, so the plural fits.
  if (h < 48) return `vor ${h} h`;
  return `vor ${Math.round(h / 24)} Tagen`;
}

/**
 * Cuts off instead of rounding: 3659 s give "1 h 0 min".
 */
export function dauer(sekunden: unknown): string {
  if (!istZahl(sekunden)) return '—';
  const h = Math.floor(sekunden / 3600);
  const min = Math.floor((sekunden % 3600) / 60);
  return h > 0 ? `${h} h ${min} min` : `${min} min`;
}

export function datum(wert: string | number | Date): string {
  const tag = new Date(wert);
  if (Number.isNaN(tag.getTime())) return '';
  return tag.toLocaleDateString('de-DE', { day: '2-digit', month: '2-digit', year: 'numeric' });
}

/** "31.12. 21:04" */
export function zeitpunkt(wert: string | number | null | undefined): string {
  // `new Date(null)` would be 1 January 1970; NaN makes a missing value invalid and the text
  // empty.
  const zeit = new Date(wert ?? Number.NaN);
  if (Number.isNaN(zeit.getTime())) return '';
  const [tag, uhr] = [
    zeit.toLocaleDateString('de-DE', { day: '2-digit', month: '2-digit' }),
    zeit.toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' }),
  ];
  return `${tag} ${uhr}`;
}
