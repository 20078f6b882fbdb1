/** The designs in work, with a way back for every step. */
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import {
  type Gestaltungselement,
  HOECHSTENS,
  SCHIRME,
  SCHIRMNAMEN,
  type Schirmname,
} from '../../gemeinsam/gestaltung.ts';

/** The elements of each screen; null for the built-in design. Steps never change a list in place. */
export type Entwuerfe = Record<Schirmname, readonly Gestaltungselement[] | null>;

const SCHRITTE = 100;

export const designer = {
  entwuerfe: { attract: null, auswahl: null, ergebnis: null, teilen: null } as Entwuerfe,
  schirm: 'attract' as Schirmname,
  /** Place of the selected element in its list; -1 for none. */
  wahl: -1,
};

const zeichner: (() => void)[] = [];
/** Registers a part of the page that shows the design. */
export const zeigtStand = (zeichnen: () => void): void => void zeichner.push(zeichnen);
export const zeichnen = (): void => {
  for (const tun of zeichner) tun();
};

export const elemente = (): readonly Gestaltungselement[] =>
  designer.entwuerfe[designer.schirm] ?? [];
export const gewaehlt = (): Gestaltungselement | undefined => elemente()[designer.wahl];

export function waehlen(i: number): void {
  designer.wahl = i;
  schrittEnde();
  zeichnen();
}

export function schirmWaehlen(schirm: Schirmname): void {
  designer.schirm = schirm;
  waehlen(-1);
}

// Undo

let zurueck: Entwuerfe[] = [];
let vor: Entwuerfe[] = [];
let offen = '';

export const schritte = () => ({ zurueck: zurueck.length, vor: vor.length });

/** What follows is a step of its own, even if it is of the same kind as the last one. */
export function schrittEnde(): void {
  offen = '';
}

/** Gives the screen other elements. Changes of one kind that follow each other are one step back. */
export function aendern(liste: readonly Gestaltungselement[] | null, wahl: number, art = ''): void {
  if (!art || art !== offen) {
    zurueck = [...zurueck, designer.entwuerfe].slice(-SCHRITTE);
    vor = [];
  }
  offen = art;
  designer.entwuerfe = { ...designer.entwuerfe, [designer.schirm]: liste?.length ? liste : null };
  designer.wahl = wahl;
  zeichnen();
}

function springen(von: Entwuerfe[], nach: Entwuerfe[]): void {
  const ziel = von.pop();
  if (!ziel) return;
  nach.push(designer.entwuerfe);
  // The step is shown where it happened.
  const wo = SCHIRMNAMEN.find((name) => ziel[name] !== designer.entwuerfe[name]);
  designer.entwuerfe = ziel;
  schirmWaehlen(wo ?? designer.schirm);
}
export const rueckgaengig = (): void => springen(zurueck, vor);
export const wiederholen = (): void => springen(vor, zurueck);

/** Puts other designs in the place of all; one step leads back. */
export function ersetzen(entwuerfe: Entwuerfe): void {
  zurueck = [...zurueck, designer.entwuerfe].slice(-SCHRITTE);
  vor = [];
  designer.entwuerfe = entwuerfe;
  waehlen(-1);
}

/** Takes over screens that a colleague has designed meanwhile; no step leads back to before that. */
export function uebernehmen(fremde: Partial<Entwuerfe>): void {
  const mit = (stand: Entwuerfe): Entwuerfe => ({ ...stand, ...fremde });
  designer.entwuerfe = mit(designer.entwuerfe);
  zurueck = zurueck.map(mit);
  vor = vor.map(mit);
}

// What can be done with an element

/** Changes the selected element. */
export function setzen(neu: Partial<Gestaltungselement>, art = Object.keys(neu).join()): void {
  const { wahl } = designer;
  if (gewaehlt())
    aendern(
      elemente().map((e, i) => (i === wahl ? { ...e, ...neu } : e)),
      wahl,
      art,
    );
}

/** Adds an element on top; false when the screen is full. */
export function dazu(element: Gestaltungselement): boolean {
  const bisher = designer.entwuerfe[designer.schirm] ?? SCHIRME[designer.schirm].vorgabe;
  if (bisher.length >= HOECHSTENS) return false;
  aendern([...bisher, { ...element }], bisher.length);
  return true;
}

export function entfernen(): void {
  const uebrige = elemente().filter((_, i) => i !== designer.wahl);
  if (gewaehlt()) aendern(uebrige, -1);
}

/** Swaps an element with the one above or below it. */
export function schieben(i: number, um: 1 | -1): void {
  const liste = [...elemente()];
  const [element, nachbar] = [liste[i], liste[i + um]];
  if (!element || !nachbar) return;
  liste[i] = nachbar;
  liste[i + um] = element;
  aendern(liste, i + um);
}

// Loading and storing

const alsListe = (design: unknown): Gestaltungselement[] | null => {
  const liste = (design as { elements?: unknown } | null | undefined)?.elements;
  return Array.isArray(liste) && liste.length > 0 ? liste : null;
};

export function entwuerfeAus({ bildschirme, front }: Partial<Settings>): Entwuerfe {
  const [attract, auswahl, ergebnis, teilen] = SCHIRMNAMEN.map((n) => alsListe(bildschirme?.[n]));
  return {
    attract: attract ?? alsListe(front) ?? SCHIRME.attract.vorgabe,
    auswahl: auswahl ?? null,
    ergebnis: ergebnis ?? null,
    teilen: teilen ?? null,
  };
}

/** Whether the screen still shows what it began with: the booth then keeps its built-in one. */
const istVorgabe = (schirm: Schirmname): boolean =>
  inhaltGleich(designer.entwuerfe[schirm], SCHIRME[schirm].vorgabe);

/** What the box stores for a screen. */
export function designVon(schirm: Schirmname) {
  const elements = designer.entwuerfe[schirm];
  return elements?.length && !istVorgabe(schirm) ? { elements } : null;
}
