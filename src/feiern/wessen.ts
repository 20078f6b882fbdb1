/**
 * Whose is it? What is made belongs to the party that runs, and stays there: the event in force, else the
 * party under the box's own name. That one ends at noon, once it had more than a few pictures; who comes
 * later begins the next. After its end, people still mean a party for some days, until another begins.
 */
import { beginnVon, mittag, mittagNach, partytag } from '../gemeinsam/tage.ts';

/** So few are no party: before its day somebody tries the booth, on the next morning somebody says goodbye. */
const EIN_PAAR = 10;
/** So long after its end do people still mean a party. */
const GEMEINT_MS = 5 * 24 * 60 * 60_000;

/** What the box was set to, until when: its name, the party under it, and the event over that, if any. */
export interface Abschnitt {
  name: string;
  eigene: string;
  event: string;
  bis: number;
}

export interface Lage extends Omit<Abschnitt, 'bis'> {
  /** Now, by the box's clock. */
  um: number;
  /** What was before, the oldest first. */
  frueher: readonly Abschnitt[];
  /** The day of a party, as far as somebody has said it. */
  tag(feier: string): string;
  /** Its pictures, the newest first. */
  bilder(feier: string): readonly { time: number }[];
}

interface Zeitraum extends Abschnitt {
  von: number;
}

/** Before the name of a party without a project. */
const OHNE_PROJEKT = 'ev:';
/** Behind the name, from the second party on. */
const NEUE_GAESTE = / · \d{4}-\d\d-\d\d$/;

export const unterNamen = (name: string) => name && `${OHNE_PROJEKT}${name.slice(0, 80)}`;
export const istEvent = (feier: string) => feier !== '' && !feier.startsWith(OHNE_PROJEKT);
/** The first party under the same name. */
export const ersteUnterNamen = (eigene: string) =>
  unterNamen(eigene.replace(NEUE_GAESTE, '').slice(OHNE_PROJEKT.length));
export const nameAus = (eigene: string) => ersteUnterNamen(eigene).slice(OHNE_PROJEKT.length);
/** The next party under the same name. */
export const naechsteEigene = (eigene: string, tag: string) =>
  `${ersteUnterNamen(eigene) || OHNE_PROJEKT} · ${tag}`;

const laeuft = ({ eigene, event }: Pick<Abschnitt, 'eigene' | 'event'>) => event || eigene;
const mittagstag = (um: number) => partytag(um - 6 * 60 * 60_000);
/** Noon, the last one until now: then a party without a project ends. */
export const letzterMittag = (um: number) => mittag(mittagstag(um)).getTime();

/** Times only run forward: what a wrong clock has left counts as old as what came before. */
function verlaufBis({ eigene, event, frueher, name, um }: Lage, zeit = um): readonly Zeitraum[] {
  const verlauf: Zeitraum[] = [];
  let von = 0;
  for (const teil of [...frueher, { name, eigene, event, bis: um }]) {
    if (von > zeit) break;
    const bis = teil.bis > von && teil.bis <= um ? teil.bis : von;
    verlauf.push({ ...teil, von, bis: Math.min(bis, zeit) });
    von = bis;
  }
  return verlauf;
}

const standUm = (lage: Lage, zeit: number): Zeitraum =>
  verlaufBis(lage, zeit).at(-1) ?? { ...lage, von: 0, bis: 0 };

/** The party that ran at a time. */
export const liefUm = (lage: Lage, zeit: number) => laeuft(standUm(lage, zeit));

const bilderIn = ({ bilder }: Lage, { bis, eigene, von }: Zeitraum) =>
  bilder(eigene).filter(({ time }) => time >= von && time <= bis);

/** Before its day an event is only tried out; without one, a few pictures are no party. */
const wirdGefeiert = (lage: Lage, teil: Zeitraum) =>
  teil.event ? lage.tag(teil.event) <= partytag(teil.bis) : bilderIn(lage, teil).length > EIN_PAAR;

/** The party that began last, unless the box has got another name since. Who goes on with one begins none. */
function begannZuletzt(lage: Lage, zeit = lage.um): Zeitraum | undefined {
  const verlauf = verlaufBis(lage, zeit);
  const gefeierte = verlauf.filter((teil) => wirdGefeiert(lage, teil));
  const letzte = gefeierte.findLast(
    ({ event }, i) => !event || gefeierte.findIndex((teil) => teil.event === event) === i,
  );
  if (!letzte) return undefined;
  const ende = verlauf.findLast((teil) => laeuft(teil) === laeuft(letzte)) ?? letzte;
  // Guests whom somebody named only later have had that name all the time.
  const { name } = letzte.event ? letzte : ende;
  return name === standUm(lage, zeit).name ? { ...letzte, bis: ende.bis } : undefined;
}

/** Many a box is switched off at night and ends its party a week later: the guests went after its day. */
function gegangen(lage: Lage, teil: Zeitraum): number {
  const tag = teil.event
    ? [lage.tag(teil.event), partytag(teil.von || teil.bis)].sort().at(-1)
    : partytag(bilderIn(lage, teil)[0]?.time);
  return Math.min(teil.bis, mittagNach(tag ?? ''));
}

/** Whom people mean at a time: the party that runs, or the last one until another begins. */
export function gemeintUm(lage: Lage, zeit: number): string {
  const stand = standUm(lage, zeit);
  const letzte = stand.event ? undefined : begannZuletzt(lage, zeit);
  if (!letzte || zeit >= gegangen(lage, letzte) + GEMEINT_MS) return laeuft(stand);
  // Under the same name, whoever is photographed after noon is a guest of the next party.
  const neue = !letzte.event && letzte.eigene !== stand.eigene && bilderIn(lage, stand).length > 0;
  return laeuft(neue ? stand : letzte);
}

/** For whom somebody prepares something: the party that runs, else the next planned one. */
export function fuerWen(lage: Lage, geplante: readonly string[]): string {
  const { bilder, eigene, event } = lage;
  return event || (bilder(eigene).length > EIN_PAAR ? eigene : (geplante[0] ?? eigene));
}

/** Whether a party is planned that has not been celebrated yet. */
export function kommtNoch(lage: Lage, feier: string): boolean {
  if (lage.tag(feier) < partytag(lage.um) || feier === laeuft(lage)) return false;
  return !verlaufBis(lage).some((teil) => teil.event === feier && wirdGefeiert(lage, teil));
}

/** Whether another party has begun since. */
export function istAbgeloest(lage: Lage, feier: string): boolean {
  if (feier === laeuft(lage) || kommtNoch(lage, feier)) return false;
  return feier !== laeuft(begannZuletzt(lage) ?? { ...lage, event: '' });
}

/** Of the parties of all pictures, the newest first: whose are meant by the last ones. */
export function letzteBilder({ bilder }: Lage, vonNeu: Iterable<string>): string | undefined {
  const feiern = [...new Set(vonNeu)];
  return feiern.find((feier) => bilder(feier).length > EIN_PAAR) ?? feiern[0];
}

/** Whether more than a few had come before a day began. */
const warenDa = (lage: Lage, feier: string, tag: string) =>
  lage.bilder(feier).filter(({ time }) => time < beginnVon(tag)).length > EIN_PAAR;

/**
 * Whether the guests of a party have gone: at noon after its day. One without a day, or with a day that
 * had gone by when it began, had its pictures before.
 */
export function istVorbei(lage: Lage, feier: string): boolean {
  const tag = lage.tag(feier);
  const begann = verlaufBis(lage).find((teil) => laeuft(teil) === feier)?.von;
  if (tag && tag >= partytag(begann)) return mittagNach(tag) <= lage.um;
  return warenDa(lage, feier, mittagstag(lage.um));
}

/** Whether who comes now under the box's own name begins a new party. */
export const kommenNeue = (lage: Lage): boolean => !lage.event && istVorbei(lage, lage.eigene);

/** Whether the party under the box's own name is one of today, or still to come. */
export const istVonHeute = (lage: Lage): boolean => !warenDa(lage, lage.eigene, partytag(lage.um));

/** Whether a name that somebody types is that of the guests who are there, or of the next ones. */
export function sindGaesteDa(lage: Lage): boolean {
  const seit = beginnVon(partytag(lage.um));
  const bilder = lage.bilder(lage.eigene);
  return istVonHeute(lage) && (bilder.length === 0 || bilder.some(({ time }) => time >= seit));
}
