/** A part of the evening: pictures that stand together below a heading. */
export interface Kapitel {
  name: string;
  /** Place of its first picture in the list. */
  ab: number;
  zahl: number;
  /** Time of its earliest and latest picture. */
  von: number;
  bis: number;
}

const AB_BILDERN = 8;
const MINDESTENS = 3;
/** An evening ends when the birds sing. */
const NACHT_MS = 5 * 60 * 60_000;

const TAGESZEITEN = [
  [5, 'Nach Mitternacht'],
  [11, 'Am Morgen'],
  [14, 'Am Mittag'],
  [18, 'Am Nachmittag'],
  [21, 'Am Abend'],
  [24, 'In der Nacht'],
] as const;

const WOCHENTAGE = 'Sonntag Montag Dienstag Mittwoch Donnerstag Freitag Samstag'.split(' ');

const tageszeit = (zeit: number) =>
  TAGESZEITEN.find(([vor]) => new Date(zeit).getHours() < vor)?.[1] ?? '';
const abend = (zeit: number) => new Date(zeit - NACHT_MS);

const vereint = (a: Kapitel, b: Kapitel): Kapitel => ({
  ...a,
  zahl: a.zahl + b.zahl,
  von: Math.min(a.von, b.von),
  bis: Math.max(a.bis, b.bis),
});

/** The pictures of a list, newest first, by time of day; none where that would not help anybody. */
export function kapitelVon(bilder: readonly { readonly time: number }[]): Kapitel[] {
  if (bilder.length < AB_BILDERN) return [];
  const mehrereTage = new Set(bilder.map(({ time }) => abend(time).toDateString())).size > 1;
  const nameVon = (zeit: number) => {
    const teil = tageszeit(zeit);
    return mehrereTage ? `${WOCHENTAGE[abend(zeit).getDay()]} · ${teil}` : teil;
  };

  const kapitel: Kapitel[] = [];
  for (const [ab, { time }] of bilder.entries()) {
    const name = nameVon(time);
    const eines: Kapitel = { name, ab, zahl: 1, von: time, bis: time };
    const letztes = kapitel.at(-1);
    if (letztes?.name === name) kapitel[kapitel.length - 1] = vereint(letztes, eines);
    else kapitel.push(eines);
  }

  // Small pieces go to their neighbour, so that the page stays calm.
  for (let i = kapitel.length - 1; i > 0; i--) {
    if (kapitel[i]!.zahl < MINDESTENS) {
      kapitel.splice(i - 1, 2, vereint(kapitel[i - 1]!, kapitel[i]!));
    }
  }
  const [erstes, zweites] = kapitel;
  if (erstes && zweites && erstes.zahl < MINDESTENS) {
    kapitel.splice(0, 2, { ...vereint(zweites, erstes), ab: 0 });
  }
  return kapitel.length > 1 ? kapitel : [];
}
