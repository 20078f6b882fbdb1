/** Questions to the box whose failure a guest gets to read. */
import { frist } from '../../seite/frist.ts';

export const BOX_WEG = 'Die Box antwortet gerade nicht. Bitte gleich noch einmal tippen.';

/** Long enough for a video on a weak Wi-Fi; a guest waits no longer for a box that is silent. */
const GEDULD_MS = 30_000;
/** Printers and painters take their time, and a second try would cost a second sheet. */
export const ARBEIT_MS = 180_000;

export const alsJson = (daten: object): RequestInit => ({
  method: 'POST',
  headers: { 'Content-Type': 'application/json' },
  body: JSON.stringify(daten),
});

/** Like `fetch`; a box that is away is told in the guest's words, not in the browser's. */
export const boxFragen = (
  adresse: string,
  optionen?: RequestInit,
  geduldMs = GEDULD_MS,
): Promise<Response> =>
  window.fetch(adresse, { ...optionen, signal: frist(geduldMs) }).catch(() => {
    throw new Error(BOX_WEG);
  });
