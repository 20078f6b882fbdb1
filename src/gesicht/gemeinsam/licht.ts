/** Side of the small picture in which the light is judged. */
export const LICHTPROBE = 48;
/** Its middle, where the face is. */
const [LINKS, RECHTS, OBEN, UNTEN] = [15, 33, 11, 35];

/** What is wrong with the light of a selfie; empty when it will do. */
export function lichtrat(punkte: ArrayLike<number>): string {
  let [summe, innen, zahlInnen] = [0, 0, 0];
  for (let i = 0; i < LICHTPROBE ** 2; i++) {
    const [r, g, b] = [punkte[4 * i]!, punkte[4 * i + 1]!, punkte[4 * i + 2]!];
    const hell = 0.2126 * r + 0.7152 * g + 0.0722 * b;
    summe += hell;
    const [x, y] = [i % LICHTPROBE, Math.floor(i / LICHTPROBE)];
    if (x < LINKS || x > RECHTS || y < OBEN || y > UNTEN) continue;
    innen += hell;
    zahlInnen++;
  }
  const mittel = summe / LICHTPROBE ** 2;
  if (mittel < 55) return 'Zu dunkel. Dreh dich zum Licht oder geh näher an eine Lampe.';
  if (mittel > 120 && innen / zahlInnen < 0.62 * mittel) {
    return 'Gegenlicht. Dreh dich so, dass das Licht von vorn kommt.';
  }
  return mittel > 232 ? 'Zu hell. Ein Stück aus dem grellen Licht gehen.' : '';
}

/** Where a face should be, in parts of the square that the viewfinder shows. */
export function lagerat(
  { height, width, x, y }: { x: number; y: number; width: number; height: number },
  [breite, hoehe]: readonly [number, number],
): string {
  const seite = Math.min(breite, hoehe);
  const mitteX = (x + width / 2 - (breite - seite) / 2) / seite;
  const mitteY = (y + height / 2 - (hoehe - seite) / 2) / seite;
  if (height / seite < 0.28) return 'Etwas näher ran';
  if (height / seite > 0.8) return 'Ein kleines Stück weiter weg';
  const daneben = Math.abs(mitteX - 0.5) > 0.16 || Math.abs(mitteY - 0.47) > 0.18;
  return daneben ? 'Gesicht in die Mitte' : '';
}
