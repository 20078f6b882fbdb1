/** Questions to the box whose failure a guest gets to read. */
export const BOX_WEG = 'Die Box antwortet gerade nicht. Bitte gleich noch einmal tippen.';

/** Like `fetch`; a box that is away is told in the guest's words, not in the browser's. */
export const boxFragen = (adresse: string, optionen?: RequestInit): Promise<Response> =>
  window.fetch(adresse, optionen).catch(() => {
    throw new Error(BOX_WEG);
  });
