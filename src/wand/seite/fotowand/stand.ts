/** What the photo wall shows: the settings in force, as this wall has them, and the photos. */
import type { GeleseneSettings } from '../../../einstellungen/gemeinsam/antworten.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { type Foto, fotobestand } from '../fotos.ts';

export const STILE = {
  klar: 'Klar',
  sofortbild: 'Sofortbild',
  'sofortbild-schwarz': 'Schwarz',
  'sofortbild-retro': 'Retro',
} as const;
export type Stil = keyof typeof STILE;

const adresse = new URLSearchParams(location.search);
/** A small picture of the wall inside an operator page, which counts as no wall. */
export const VORSCHAU = adresse.get('vorschau') === '1';

export const bestand = fotobestand();

/** Names of the photos that are shown large at the moment, and come to the wall afterwards. */
export const unterwegs = new Set<string>();
export const aufDerWand = (): readonly Foto[] =>
  bestand.fotos.filter(({ name }) => !unterwegs.has(name));

/** The menu tries things out in this copy; the next reading replaces it. */
export const wand: { s: GeleseneSettings; tafelGilt: boolean } = { s: {}, tafelGilt: false };

const alsStil = (name: unknown): Stil | undefined =>
  typeof name === 'string' && Object.hasOwn(STILE, name) ? (name as Stil) : undefined;

export const stil = (): Stil =>
  alsStil(adresse.get('stil')) ?? alsStil(wand.s.wand?.stil) ?? 'klar';
export const istAbzug = (): boolean => stil() !== 'klar';

/** Boxes with older settings show everything. */
export const zeigt = (was: keyof Settings['wand']['zeigen']): boolean =>
  wand.s.wand?.zeigen?.[was] !== false;

export const laufbandText = (): string =>
  zeigt('laufband') && wand.s.ticker?.enabled ? (wand.s.ticker.text ?? '').trim() : '';
