/** What every box calls its event until somebody names it. */
export const OHNE_NAMEN = 'Velmaris Event';

/** The name that somebody gave the event; empty as long as nobody did. */
export function vergebenerName(eventName = ''): string {
  const name = eventName.trim();
  return name === OHNE_NAMEN ? '' : name;
}
