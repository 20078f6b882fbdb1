/** What the editor holds: one state that is replaced and never changed, so a step back is the one before. */
import { gehoertZurFeier } from '../../../cockpit/seite/feierhinweis.ts';
import { DEFAULT_SETTINGS } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Satz } from '../../../gemeinsam/pruefen.ts';
import { geaendert, geaenderteFelder, inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import { gemerkt, merken } from '../../../seite/gemerkt.ts';
import { ausEinstellungen, koerper, type Startbild } from '../../gemeinsam/startbild.ts';

export const ENTWURF = 'vl-we-entwurf';
const HOECHSTENS = 60;
const RUHE_MS = 350;
const WOCHE_MS = 7 * 24 * 3_600_000;

const leer = ausEinstellungen({}, DEFAULT_SETTINGS);
let stand = leer;
/** The last recorded step, and what the box has. */
let schritt = leer;
let gespeichert = leer;
let bereit = false;
let zurueck: Startbild[] = [];
let vor: Startbild[] = [];
let uhr: ReturnType<typeof setTimeout> | undefined;
let horcher: () => void = () => {};

export const jetzt = (): Startbild => stand;
export const geladen = (): Startbild => gespeichert;
/** Nothing is stored before the box has told what it has. */
export const istBereit = (): boolean => bereit;
export const offen = (): boolean => bereit && stand !== gespeichert;
export const schritte = () => ({
  zurueck: zurueck.length + Number(stand !== schritt),
  vor: vor.length,
});

/** Draws again what depends on more than the state, such as an opened section. */
export const neuZeichnen = (): void => horcher();

export function beiAenderung(hoeren: () => void): void {
  horcher = hoeren;
}

/** Pictures are too large for what a browser remembers. */
function entwurfSichern(): void {
  const { schirme: _, ...s } = geaendert(stand, gespeichert);
  merken(ENTWURF, { t: Date.now(), s });
}

/** When the browser last kept what is open; nothing where it keeps nothing. */
export function entwurfVon(): Date | null {
  const { t } = gemerkt<{ t?: number }>(ENTWURF) ?? {};
  return t && stand === schritt ? new Date(t) : null;
}

function festhalten(): void {
  clearTimeout(uhr);
  if (!bereit || stand === schritt) return;
  if (!inhaltGleich(stand, schritt)) {
    zurueck = [...zurueck, schritt].slice(-HOECHSTENS);
    vor = [];
  }
  schritt = stand;
  entwurfSichern();
  horcher();
}

/** Replaces the state; what follows within a moment belongs to the same step. */
export function ersetzen(neu: Startbild): void {
  stand = neu;
  clearTimeout(uhr);
  uhr = setTimeout(festhalten, RUHE_MS);
  horcher();
}

function mit(satz: unknown, [name, ...innen]: string[], wert: unknown): unknown {
  if (name === undefined) return wert;
  const bisher = (satz ?? {}) as Satz;
  return { ...bisher, [name]: mit(bisher[name], innen, wert) };
}
export const setzen = (ort: string, wert: unknown): void =>
  ersetzen(mit(stand, ort.split('.'), wert) as Startbild);

function springen(von: Startbild[], nach: Startbild[]): boolean {
  const ziel = von.pop();
  if (!ziel) return false;
  nach.push(stand);
  stand = ziel;
  schritt = ziel;
  entwurfSichern();
  horcher();
  return true;
}
export const undo = (): boolean => {
  festhalten();
  return springen(zurueck, vor);
};
export const redo = (): boolean => {
  festhalten();
  return springen(vor, zurueck);
};

export function beginnen(vonBox: Startbild): void {
  stand = vonBox;
  schritt = vonBox;
  gespeichert = vonBox;
  bereit = true;
  zurueck = [];
  vor = [];
  horcher();
}

/** The box has stored a state; what was changed since is still open. */
export function gesichert(was: Startbild): void {
  gespeichert = was;
  if (stand === was) entwurfVergessen();
  horcher();
}

/** What was changed here, field by field. */
export const fuerFeier = (): Satz =>
  geaenderteFelder(koerper(stand, gespeichert), koerper(gespeichert, gespeichert));

/**
 * The running party has got what was changed, and the editor shows the box again: the next save must
 * not give all parties the names of this one. A step back brings it here once more.
 */
export function feierGesichert(): void {
  festhalten();
  const derBox = Object.entries(stand).filter(([name]) => !gehoertZurFeier(name));
  const rest = { ...gespeichert, ...Object.fromEntries(derBox) };
  ersetzen(inhaltGleich(rest, gespeichert) ? gespeichert : rest);
  festhalten();
  if (!offen()) entwurfVergessen();
}

/** The page loads anew on purpose: nothing is open any more. */
export function verlassenErlauben(): void {
  gespeichert = stand;
}

export function entwurfVergessen(): void {
  try {
    localStorage.removeItem(ENTWURF);
  } catch {}
}

/** What somebody left unsaved within the last week, if it differs from what the box has. */
export function alterEntwurf(): { zeit: Date; stand: Startbild } | null {
  const { t = 0, s } = gemerkt<{ t?: number; s?: Partial<Startbild> }>(ENTWURF) ?? {};
  if (!s || typeof s !== 'object' || Date.now() - t > WOCHE_MS) return null;
  const ganz = { ...gespeichert, ...s };
  return inhaltGleich(ganz, gespeichert) ? null : { zeit: new Date(t), stand: ganz };
}
