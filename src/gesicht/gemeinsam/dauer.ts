const AUF_S = 5;

/** How long a search still takes, after what it has done so far. */
export function nochEtwa(anteil: number, seitMs: number): string {
  if (anteil <= 0) return '';
  const s = (seitMs * (1 - anteil)) / anteil / 1000;
  return s > 90
    ? `Noch etwa ${Math.round(s / 60)} Minuten`
    : `Noch etwa ${AUF_S * Math.max(1, Math.ceil(s / AUF_S))} Sekunden`;
}

/** What a search has not looked at: a busy booth does so by and by, and a phone may lose it meanwhile. */
export const nochUnterwegs = (zahl: number): string =>
  zahl > 0
    ? `${zahl} ${zahl === 1 ? 'Bild fehlt' : 'Bilder fehlen'} noch im Vergleich. Such in ein paar Minuten noch einmal.`
    : '';
