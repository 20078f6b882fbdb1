/*
 * Turns the evaluated state into the checklist for a party. Each point is a small function from
 * `Lage` to a pair, whether it is fulfilled and how it stands; the table `PUNKTE` adds title and
 * link and sets the order. Nothing is fetched or stored here, so a point opens again as soon as
 * the state no longer bears it out.
 */
import { BOXSTAND, DRUCKER, EVENTNAME, KIOSK } from '../wege.ts';
import { zahl } from '../worte.ts';
import { aufnahmenVon, istEingedruckt, type Lage } from './lage.ts';

/** One thing that a party needs. It ticks itself once the box shows it. */
export interface Pruefpunkt {
  titel: string;
  ok: boolean;
  /** How it stands, in one short line. */
  stand: string;
  /**
   * Optional because `ohneToteLinks` deletes it when its target does not exist.
   */
  link?: string;
}

type Punkt = (lage: Lage) => readonly [ok: boolean, stand: string];

/** How a point stands whose question got no answer. */
export const NICHT_ABRUFBAR = 'nicht abrufbar';
/**
 * `as const` keeps this a pair; as a plain array it would not fit `Punkt`.
 */
const UNBEKANNT = [false, NICHT_ABRUFBAR] as const;

const name: Punkt = ({ eventName, feiername }) => [
  feiername !== '',
  feiername ? `„${feiername}“` : `noch „${eventName || '—'}“`,
];

const kamera: Punkt = ({ s, quellen }) => {
  if (s.kamera?.quelle === 'dslr') {
    if (!quellen.kamera) return UNBEKANNT;
    const antwortet = quellen.kamera.erreichbar;
    return [antwortet, `Spiegelreflex antwortet${antwortet ? '' : ' nicht'}`];
  }
  if (!quellen.stats) return UNBEKANNT;
  const fotos = aufnahmenVon(quellen.stats.totals);
  return [fotos > 0, fotos > 0 ? `Webcam, ${zahl(fotos)} Aufnahmen` : 'noch kein Bild'];
};

const drucker: Punkt = ({ s, druck }) => {
  if (druck === 'aus') return [true, 'Druck ist aus'];
  if (druck === 'ohne') return [false, 'keiner gewählt'];
  // A printer that is missing, unknown or unconfirmed stays open with the same wording; only `da`
  // ticks.
  return [druck === 'da', `„${s.printer}“${druck === 'da' ? '' : ', nicht bestätigt'}`];
};

const papier: Punkt = ({ papier, rolle, bedarf }) => {
  if (papier === 'aus') return [true, 'nicht nötig'];
  if (papier === 'unbekannt') return UNBEKANNT;
  // Once the two cases above are out, no roll means `keins`.
  if (!rolle) return [false, 'keine Rolle eingetragen'];
  const schnitt = bedarf > 0 ? ` · Ø ${bedarf} je Feier` : '';
  // `wenig` and `knapp` stay open although sheets are left. With 110 sheets, a usual need of 100
  // and a booking within 14 days, the limit is 120, so the paper counts as `knapp`.
  return [papier === 'gut', `${rolle.uebrig} Blatt übrig${schnitt}`];
};

const probedruck: Punkt = ({ papier, rolle }) => {
  if (papier === 'aus') return [true, 'nicht nötig'];
  if (papier === 'unbekannt') return UNBEKANNT;
  // Judged by the roll in use, so a fresh one without prints opens the point again.
  const gedruckt = rolle !== undefined && istEingedruckt(rolle);
  return [gedruckt, gedruckt ? 'ja' : 'noch nicht'];
};

const vorlage: Punkt = ({ s }) => {
  const eigene = Boolean(s.active?.single || s.active?.strip);
  return [eigene, eigene ? 'eigene Vorlage aktiv' : 'Standardlayout'];
};

const pin: Punkt = ({ s }) => {
  const gesetzt = s.kiosk?.gesetzt === true;
  return [gesetzt, gesetzt ? 'Gäste bleiben draußen' : 'Einstellungen offen'];
};

const selbstpruefung: Punkt = ({ quellen: { pruefung, stoerungen } }) => {
  const gut = pruefung?.inOrdnung ?? null;
  if (gut === null) return [false, 'noch nicht gelaufen'];
  const befund = gut ? `${pruefung?.punkte.length} Punkte geprüft` : 'Befund offen';
  return [gut && !stoerungen?.zahl, befund];
};

const PUNKTE: readonly [titel: string, link: string, punkt: Punkt][] = [
  ['Event benannt', EVENTNAME, name],
  ['Kamera liefert Bilder', '/einstellungen.html', kamera],
  ['Drucker bereit', DRUCKER, drucker],
  ['Papier reicht', '/material-planer.html', papier],
  ['Probedruck gemacht', DRUCKER, probedruck],
  ['Vorlage gewählt', '/druck-vorlagen.html', vorlage],
  ['Kiosk-PIN gesetzt', KIOSK, pin],
  ['Selbstprüfung ohne Befund', BOXSTAND, selbstpruefung],
];

export const pruefliste = (lage: Lage): Pruefpunkt[] =>
  PUNKTE.map(([titel, link, punkt]) => {
    const [ok, stand] = punkt(lage);
    // A new object on each call, since its link may be deleted later; the table must stay whole.
    return { titel, ok, stand, link };
  });
