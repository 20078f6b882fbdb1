const FEHLER_HOECHSTENS = 2;
/** In a short name, one letter more is another name. */
const BUCHSTABEN_JE_FEHLER = 5;

/** What people would read as the same: letters in small, without accents, blanks and signs; "&" is a word. */
const kern = (name: string) =>
  name
    .toLowerCase()
    .replace(/[&+]/g, 'und')
    .normalize('NFD')
    .replace(/[^\p{L}\p{N}]/gu, '');

const ziffern = (name: string) => name.replace(/\P{N}/gu, '');
/** Letters that stand alone, as in "Firma A". */
const einzelne = (name: string) =>
  (name.toLowerCase().match(/(?<!\p{L})\p{L}(?!\p{L})/gu) ?? []).join('');

/** How many letters have to be put in, left out or exchanged to make one word of the other. */
function abstand(a: string, b: string): number {
  let zeile = Array.from({ length: b.length + 1 }, (_, j) => j);
  for (const [i, buchstabe] of [...a].entries()) {
    const naechste = [i + 1];
    for (const [j, anderer] of [...b].entries()) {
      const tausch = (zeile[j] ?? 0) + Number(buchstabe !== anderer);
      naechste.push(Math.min(tausch, (zeile[j + 1] ?? 0) + 1, (naechste[j] ?? 0) + 1));
    }
    zeile = naechste;
  }
  return zeile.at(-1) ?? 0;
}

/** Whether a name only mends a slip in the other: two letters at most, and never a number. */
export function istNamenskorrektur(neu: string, bisher: string): boolean {
  const [a, b] = [kern(neu), kern(bisher)];
  if (!a || !b || ziffern(a) !== ziffern(b)) return false;
  const [eine, andere] = [einzelne(neu), einzelne(bisher)];
  if (eine && andere && eine !== andere) return false;
  const laenge = Math.max(a.length, b.length);
  return abstand(a, b) <= Math.min(FEHLER_HOECHSTENS, laenge / BUCHSTABEN_JE_FEHLER);
}
