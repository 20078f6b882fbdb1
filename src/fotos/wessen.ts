/**
 * Which party somebody means, apart from files, clock and box: what the box was set to, and the pictures,
 * tell it.
 */
import { beginnVon, mittag, mittagNach, partytag, tagPlus } from '../gemeinsam/tage.ts';

/** So few are no party: before its day somebody tries the booth, on the next morning somebody says goodbye. */
const EIN_PAAR = 10;
/** So long after its end do people still mean a party. */
const GEMEINT_MS = 5 * 24 * 60 * 60_000;

/** What the box was set to, until when: the party under its own name, and the event over it, if any. */
export interface Abschnitt {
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

const laeuft = ({ eigene, event }: Omit<Abschnitt, 'bis'>) => event || eigene;
const mittagstag = (um: number) => partytag(um - 6 * 60 * 60_000);
/** Noon, the last one until now: then a party without a project ends. */
export const letzterMittag = (um: number) => mittag(mittagstag(um)).getTime();

/** Times only run forward: what a wrong clock has left counts as old as what came before. */
function verlaufBis({ eigene, event, frueher, um }: Lage, zeit = um): readonly Zeitraum[] {
  const verlauf: Zeitraum[] = [];
  let von = 0;
  for (const teil of [...frueher, { eigene, event, bis: um }]) {
    if (von > zeit) break;
    const bis = teil.bis > von && teil.bis <= um ? teil.bis : von;
    verlauf.push({ eigene: teil.eigene, event: teil.event, von, bis: Math.min(bis, zeit) });
    von = bis;
  }
  return verlauf;
}

const standUm = (lage: Lage, zeit: number) => verlaufBis(lage, zeit).at(-1) ?? lage;

/** The party that ran at a time. */
export const liefUm = (lage: Lage, zeit: number) => laeuft(standUm(lage, zeit));

const bilderIn = ({ bilder }: Lage, { bis, eigene, von }: Zeitraum) =>
  bilder(eigene).filter(({ time }) => time >= von && time <= bis);

/** How many pictures of a party were taken from then on, and before the other time. */
const wieViele = ({ bilder }: Lage, feier: string, von: number, vor: number) =>
  bilder(feier).filter(({ time }) => time >= von && time < vor).length;

/** Before its day an event is only tried out; without one, a few pictures are no party. */
const wirdGefeiert = (lage: Lage, teil: Zeitraum) =>
  teil.event ? lage.tag(teil.event) <= partytag(teil.bis) : bilderIn(lage, teil).length > EIN_PAAR;

/** The party that began last, unless the box has got another name since. Who goes on with one begins none. */
function begannZuletzt(lage: Lage, zeit = lage.um) {
  const verlauf = verlaufBis(lage, zeit);
  const gefeiert = (teil: Zeitraum) => wirdGefeiert(lage, teil);
  const stelle = verlauf.findLastIndex((teil, i) => {
    const davor = verlauf.slice(0, i).filter(({ event }) => event && event === teil.event);
    return gefeiert(teil) && !davor.some(gefeiert);
  });
  const letzte = verlauf[stelle];
  if (!letzte) return undefined;
  const seither = verlauf.slice(stelle);
  const namen = new Set(seither.map(({ eigene }) => ersteUnterNamen(eigene)));
  if (namen.size > 1) return undefined;
  const ihre = seither.filter((teil) => laeuft(teil) === laeuft(letzte));
  return { ...letzte, bis: ihre.at(-1)?.bis ?? letzte.bis };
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
  const noch = letzte && zeit < gegangen(lage, letzte) + GEMEINT_MS;
  return laeuft(noch ? letzte : stand);
}

/**
 * For whom somebody prepares something: the party that runs or was ended today, else the next planned one.
 */
export function fuerWen(lage: Lage, geplante: readonly string[]): string {
  const { eigene, event, um } = lage;
  const letzte = begannZuletzt(lage);
  const laeuftNoch = letzte?.event
    ? partytag(letzte.bis) === partytag(um)
    : letzte?.eigene === eigene;
  return event || (letzte && laeuftNoch ? laeuft(letzte) : (geplante[0] ?? eigene));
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

/** The party of the last pictures. A few on a day don't count while people still mean another one. */
export function letzteBilder(
  lage: Lage,
  bilder: Iterable<{ feier: string; time: number }>,
): string | undefined {
  for (const { feier, time } of bilder) {
    const tag = partytag(time);
    const amTag = wieViele(lage, feier, beginnVon(tag), beginnVon(tagPlus(tag, 1)));
    if (amTag > EIN_PAAR) return feier;
    if (lage.tag(feier) <= tag && gemeintUm(lage, time) === feier) return feier;
  }
  return undefined;
}

/** Since when an event has only paused: ended by mistake, and started again on its day. */
export function pausiertSeit(lage: Lage): number | undefined {
  const { event, tag, um } = lage;
  // New guests that were only noticed when it ended leave a line without a length.
  const [davor, pause] = verlaufBis(lage)
    .slice(0, -1)
    .filter(({ bis, von }) => bis > von)
    .slice(-2);
  if (!davor || !pause || davor.event !== event || pause.event) return undefined;
  const heute = partytag(um);
  const nurPause = ersteUnterNamen(pause.eigene) === ersteUnterNamen(davor.eigene);
  return nurPause && partytag(davor.bis) === heute && tag(event) <= heute ? davor.bis : undefined;
}

/** The same past when it turns out that the party of now has been running since then. */
export const laeuftSeit = (frueher: readonly Abschnitt[], seit: number): readonly Abschnitt[] =>
  frueher.map((teil, i) =>
    i === frueher.length - 1 ? { ...teil, bis: Math.min(teil.bis, seit) } : teil,
  );

/**
 * Whether the guests of a party have gone: at noon after its day. One without a day, or with a day that
 * had gone by when it began, had its pictures before.
 */
export function istVorbei(lage: Lage, feier: string): boolean {
  const tag = lage.tag(feier);
  const begann = verlaufBis(lage).find((teil) => laeuft(teil) === feier)?.von;
  if (tag && tag >= partytag(begann)) return mittagNach(tag) <= lage.um;
  return wieViele(lage, feier, 0, beginnVon(mittagstag(lage.um))) > EIN_PAAR;
}

/** A fair goes on, as long as many come each morning. */
const gehtWeiter = (lage: Lage, feier: string) =>
  wieViele(lage, feier, beginnVon(mittagstag(lage.um)), letzterMittag(lage.um)) > EIN_PAAR;

/**
 * Whether who comes now under the box's own name begins a new party. Only the first one under a name that
 * somebody has typed can be a fair.
 */
export function kommenNeue(lage: Lage): boolean {
  const { eigene, event } = lage;
  if (event || !istVorbei(lage, eigene)) return false;
  return eigene !== ersteUnterNamen(eigene) || !gehtWeiter(lage, eigene);
}

/** Whether guests have come since noon. In the morning, they are still those of the night. */
export function sindGaesteDa(lage: Lage): boolean {
  const { eigene, um } = lage;
  const seit = letzterMittag(um);
  return partytag(seit) === partytag(um) && wieViele(lage, eigene, seit, um + 1) > EIN_PAAR;
}

/** Since when the event that runs has only been forgotten: who has come since is the guest of another. */
export function vergessenSeit(lage: Lage): number | undefined {
  const { event, um } = lage;
  const seit = letzterMittag(um);
  const begann = verlaufBis(lage).at(-1)?.von ?? um;
  const vergessen = event && begann < seit && istVorbei(lage, event) && !gehtWeiter(lage, event);
  return vergessen ? seit : undefined;
}

/** The party that the box's own name stood for before this one, whatever it was called. */
export const vorigeEigene = (lage: Lage) =>
  verlaufBis(lage).findLast(({ bis, eigene, von }) => eigene !== lage.eigene && bis > von)?.eigene;
