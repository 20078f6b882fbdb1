/** "22:40" */
export const uhrzeit = (zeit: number): string =>
  new Date(zeit).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

const HALBER_TAG_MS = 12 * 3_600_000;

/** When the wall will be full; empty when that is no longer this party: a clock names no day. */
export const vollGegen = (vollUm: number | null): string =>
  vollUm !== null && vollUm - Date.now() < HALBER_TAG_MS ? uhrzeit(vollUm) : '';
