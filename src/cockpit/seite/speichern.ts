import type {
  Feierlage,
  GeleseneSettings,
  Speicherantwort,
} from '../../einstellungen/gemeinsam/antworten.ts';
import { einstellungAn } from '../../einstellungen/gemeinsam/felder.ts';
import { nacheinander } from '../../gemeinsam/nacheinander.ts';
import { istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { geaenderteFelder, vereint } from '../../gemeinsam/vergleich.ts';
import { bau } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { leerErhalten, ohneUnberuehrte } from '../gemeinsam/geheimnisse.ts';
import { meldung } from './meldung.ts';
import { alsBetreiber } from './schluessel.ts';

export type Speicherstand = 'offen' | 'laeuft' | 'gut' | 'fehler';

/** The PIN is asked for and set by itself. */
type Geraetesettings = Omit<GeleseneSettings, 'kiosk'>;

/** The device's settings as last read or saved: one object, which every caller on the page shares. */
let geraet: Promise<Geraetesettings> | undefined;
let leere: ReturnType<typeof leerErhalten> = [];
let feier: Feierlage | null = null;
let naechste: GeleseneSettings['_naechste'];
/** The device's settings of now, and as they would be without what this page saved since the party began. */
let jetzt: GeleseneSettings = {};
let ohneHier: GeleseneSettings = {};

/** Whether this page runs at the box itself: no other device hears whether a password is set. */
let anDerBox = true;

/** Whether the box keeps the value of a setting to itself, set or not. */
export const istVerborgen = (ort: string) => !anDerBox && einstellungAn(ort).verdeckt;

/** The running party and the settings that it lies over, as the device's were last read. */
export const laufendeFeier = () => feier;

/** The one that is planned next. */
export const naechsteFeier = () => naechste;

export const zuletztGelesen = (): object => jetzt;

/** A party has got these blocks as this page saved them, perhaps with a new name. */
export function hierVergeben(id: string, name: string, bloecke: readonly string[]): void {
  const vergeben = Object.entries(jetzt).filter(([block]) => bloecke.includes(block));
  ohneHier = { ...ohneHier, ...Object.fromEntries(vergeben) };
  if (feier?.id === id) feier = { ...feier, name };
}

/** What this page has changed in the device's settings, and what stood there before. */
export const hierGespeichert = (): Satz =>
  Object.fromEntries(
    Object.entries(geaenderteFelder(jetzt, ohneHier)).filter(
      // Only in another order, a block has not changed.
      ([, wert]) => !istSatz(wert) || Object.keys(wert).length > 0,
    ),
  );
export const vorHier = (): Satz => ({ ...ohneHier });

/** The settings as they were, but for what was sent from here: that as the box has taken it. */
function mitGesendetem(vorher: Satz, gesendet: object, antwort: Satz): Satz {
  const bloecke = Object.entries(gesendet).map(([name, teil]) => {
    const [alt, neu] = [vorher[name], antwort[name]];
    if (!istSatz(teil) || !istSatz(alt) || !istSatz(neu)) return [name, neu];
    const von = (feld: string) => (Object.hasOwn(teil, feld) ? neu : alt)[feld];
    return [name, Object.fromEntries(Object.keys(neu).map((feld) => [feld, von(feld)]))];
  });
  return { ...vorher, ...Object.fromEntries(bloecke) };
}

function merken(einstellungen: GeleseneSettings, gesendet = {}): Geraetesettings {
  leere = leerErhalten(einstellungen);
  const laufende = einstellungen._event ?? null;
  // What was changed before a party is none of its own.
  if (laufende?.id !== feier?.id) ohneHier = jetzt;
  // All the rest was changed elsewhere.
  ohneHier = vereint(
    einstellungen,
    mitGesendetem({ ...jetzt }, gesendet, { ...einstellungen }),
    ohneHier,
  ) as GeleseneSettings;
  jetzt = einstellungen;
  feier = laufende;
  naechste = einstellungen._naechste;
  anDerBox = einstellungen.fernsteuerung?.passwortGesetzt !== undefined;
  return einstellungen;
}

/**
 * The settings of the device itself, never those of a running event. An answer that gets lost is
 * empty, and takes back nothing that is known.
 */
export function einstellungen(neu = false): Promise<Geraetesettings> {
  if (!geraet || neu) {
    geraet = holen<GeleseneSettings>('/api/settings?geraet=1').then((s) => (s ? merken(s) : {}));
  }
  return geraet;
}

/** The same, read anew; fails while the box does not answer. */
export async function geraetLesen(): Promise<Geraetesettings> {
  const gelesen = await einstellungen(true);
  if (Object.keys(gelesen).length === 0) throw new Error('Die Box antwortet nicht.');
  return gelesen;
}

let schild: HTMLElement | undefined;

/** Shows in the page's header how the saving stands. */
export function standSetzen(stand: Speicherstand, text: string): void {
  if (!schild) {
    schild = bau('span', { class: 'k-speicherstand', role: 'status', 'aria-live': 'polite' });
    const kopf = document.querySelector('.welt-b .kopf');
    const abstand = kopf?.querySelector(':scope > .abstand');
    if (abstand) abstand.after(schild);
    else kopf?.append(schild);
  }
  schild.dataset.stand = stand;
  schild.textContent = text;
}

/** One change waits for the other: a silent box must not hold back the next one for ever. */
const SPEICHERN_MS = 60_000;

/** Sends a part of the settings and keeps what the box answers. */
export async function uebertragen(teil: object): Promise<Speicherantwort> {
  const antwort = await alsBetreiber<Speicherantwort>(
    '/api/settings',
    'PUT',
    ohneUnberuehrte(teil, leere),
    undefined,
    { frist: SPEICHERN_MS },
  );
  if (antwort.settings) geraet = Promise.resolve(merken(antwort.settings, teil));
  return antwort;
}

/** Saves a part of the settings. A refusal is shown, and passed on for the caller to react to. */
export async function speichern(teil: object): Promise<Speicherantwort> {
  standSetzen('laeuft', 'Speichert …');
  try {
    const antwort = await uebertragen(teil);
    // What was changed meanwhile is not saved yet.
    if (schild?.dataset.stand !== 'offen') standSetzen('gut', 'Gespeichert ✓');
    return antwort;
  } catch (fehler) {
    standSetzen('fehler', 'Nicht gespeichert');
    meldung(`Nicht gespeichert: ${grundVon(fehler)}`, 'fehler');
    throw fehler;
  }
}

const WARTEN = 700;

/** Saves a moment after the last change, and at once with Ctrl+S. */
export function vonSelbst<T>(sichern: () => Promise<T>, warten?: number) {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let ungespeichert = false;
  const inReihe = nacheinander();

  /** An older value must not reach the box last, and whoever asks needs all of it to be there. */
  const jetzt = () => {
    clearTimeout(uhr);
    return inReihe(async () => {
      if (!ungespeichert) return;
      ungespeichert = false;
      try {
        const antwort = await sichern();
        // Somebody has gone on changing while it was under way.
        if (ungespeichert) standSetzen('offen', 'Ungespeichert');
        return antwort;
      } catch (fehler) {
        ungespeichert = true;
        throw fehler;
      }
    });
  };
  /** The refusal already stands in the header and in a message. */
  const still = () => void jetzt().catch(() => {});
  const geaendert = () => {
    ungespeichert = true;
    standSetzen('offen', 'Ungespeichert');
    clearTimeout(uhr);
    uhr = setTimeout(still, warten || WARTEN);
  };

  window.addEventListener('keydown', (e) => {
    if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 's') return;
    e.preventDefault();
    ungespeichert = true;
    still();
  });
  window.addEventListener('beforeunload', (e) => {
    if (!ungespeichert) return;
    e.preventDefault();
    e.returnValue = true; // what older browsers go by
  });
  return { geaendert, jetzt };
}

/** Saves by itself what `teil` answers at that moment. */
export const autospeichern = (teil: () => object, warten?: number) =>
  vonSelbst(() => speichern(teil()), warten);
