/** Days as YYYY-MM-DD in local time: a party stays on its day after midnight in UTC. */

const WOCHENTAGE = ['So', 'Mo', 'Di', 'Mi', 'Do', 'Fr', 'Sa'];
const TAG_MS = 24 * 60 * 60_000;

const zwei = (zahl: number) => String(zahl).padStart(2, '0');
/** Noon is on the same day in every time zone and on days of 23 hours. */
export const mittag = (tag: string) => new Date(`${tag}T12:00`);

export const tagVon = (zeit = new Date()) =>
  `${zeit.getFullYear()}-${zwei(zeit.getMonth() + 1)}-${zwei(zeit.getDate())}`;

/** Ends a field for day and hour: without an end, who types on after the year writes the hour into it. */
export const LETZTE_MINUTE = '9999-12-31T23:59';

const PARTYENDE_UHR = 6;

/** The day of the party at which something happened: parties run past midnight. */
export function partytag(zeit: number = Date.now()): string {
  const wann = new Date(zeit);
  if (wann.getHours() < PARTYENDE_UHR) wann.setDate(wann.getDate() - 1);
  return tagVon(wann);
}

/** When the day of a party begins. */
export const beginnVon = (tag: string) => new Date(`${tag}T0${PARTYENDE_UHR}:00`).getTime();

export const tageZwischen = (von: string, bis: string) =>
  Math.round((mittag(bis).getTime() - mittag(von).getTime()) / TAG_MS);

export function tagPlus(tag: string, tage: number): string {
  const zeit = mittag(tag);
  zeit.setDate(zeit.getDate() + tage);
  return tagVon(zeit);
}

/** When the guests of a party have gone: whoever is still there in the morning belongs to its night. */
export const mittagNach = (tag: string) => mittag(tagPlus(tag, 1)).getTime();

/** "Sa 05.03."; what is no day stays as it is. */
export function datumKurz(tag: string): string {
  const zeit = mittag(tag);
  if (Number.isNaN(zeit.getTime())) return tag;
  return `${WOCHENTAGE[zeit.getDay()]} ${zwei(zeit.getDate())}.${zwei(zeit.getMonth() + 1)}.`;
}

/** Whether something is a day of the calendar, written as here. */
export const istTag = (tag: unknown): tag is string => {
  if (typeof tag !== 'string') return false;
  const zeit = mittag(tag);
  // A 31st of February would roll over into March.
  return !Number.isNaN(zeit.getTime()) && tagVon(zeit) === tag;
};

/** Days in words; empty for what is no day. */
const inWorten =
  (form: Intl.DateTimeFormatOptions) =>
  (tag: unknown): string =>
    istTag(tag) ? mittag(tag).toLocaleDateString('de-DE', form) : '';

/** "Fr., 05.03.2027" */
export const datumText = inWorten({
  weekday: 'short',
  day: '2-digit',
  month: '2-digit',
  year: 'numeric',
});
/** "5.3.2027" */
export const datumZiffern = inWorten({ day: 'numeric', month: 'numeric', year: 'numeric' });
/** "5. März 2027" */
export const datumSchlicht = inWorten({ day: 'numeric', month: 'long', year: 'numeric' });
/** "Freitag, 5. März 2027" */
export const datumLang = inWorten({
  weekday: 'long',
  day: 'numeric',
  month: 'long',
  year: 'numeric',
});
/** "5. Aug." */
export const tagUndMonat = inWorten({ day: 'numeric', month: 'short' });
/** "Fr., 5. Aug." */
export const wochentagUndMonat = inWorten({ weekday: 'short', day: 'numeric', month: 'short' });

/** How far a day is from today, in words; empty for what is no day. */
export function vonHeuteAus(tag: string, heute = tagVon()): string {
  if (!istTag(tag)) return '';
  const tage = tageZwischen(heute, tag);
  const nah = ['gestern', 'heute', 'morgen'][tage + 1];
  return nah ?? (tage > 0 ? `in ${tage} Tagen` : `vor ${-tage} Tagen`);
}
