import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { ALTE_WIRTE, ZENTRALE } from '../gemeinsam/konfiguration.ts';
import { alsSatz, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import type { Daten } from '../kern/speicher.ts';
import { tiefHeilen } from '../kern/umlaute.ts';
import { DEFAULT_SETTINGS, type Settings } from './gemeinsam/vorgaben.ts';

/** Whether an address lies on a host where the central service no longer is. */
export function veraltet(adresse: unknown): boolean {
  try {
    const wirt = new URL(String(adresse)).hostname.toLowerCase();
    return ALTE_WIRTE.some((alt) => wirt === alt || wirt.endsWith(`.${alt}`));
  } catch {
    return false;
  }
}

/** Replaces old addresses of the central service in place; answers how many. */
function zentraleUmziehen(alt: Satz): number {
  const umzuege = [
    { block: alt.melden, pfad: '/api/box/melden', was: 'Alte Zentrale ersetzt' },
    { block: alt.update, pfad: '/version.json', was: 'Alte Update-Adresse ersetzt' },
  ];
  let zahl = 0;
  for (const { block, pfad, was } of umzuege) {
    if (!istSatz(block) || !veraltet(block.url)) continue;
    console.log(`${was}: ${block.url} -> ${ZENTRALE}${pfad}`);
    block.url = ZENTRALE + pfad;
    zahl++;
  }
  return zahl;
}

function kameraprofil({ kamera }: Satz) {
  if (istSatz(kamera) && !kamera.profil) kamera.profil = { foto: {}, video: {} };
}

function pulsabstand({ melden }: Satz) {
  if (!istSatz(melden)) return;
  const puls = Number(melden.puls);
  if (puls > 0 && puls < 10) melden.puls = 20;
}

/** Presence detection took over from the older motion start. */
function anwesenheitStattBewegung(werte: Satz) {
  const { bewegungsstart } = werte;
  if ('anwesenheit' in werte || !istSatz(bewegungsstart) || bewegungsstart.enabled !== true) return;
  werte.anwesenheit = { ...structuredClone(DEFAULT_SETTINGS.anwesenheit), enabled: true };
}

/** The switch was stored as off while the limits held all the same. */
function drucklimit({ druck }: Satz) {
  if (!istSatz(druck)) return;
  druck.limitAktiv = true;
  delete druck.grenzenRuhen;
}

/** Features computed from the raw shot are not kept any more. */
function gesichtsmerkmale(daten: Daten) {
  const datei = daten.pfad('config', 'gesichtsmerkmale.json');
  if (!existsSync(datei)) return;
  const merkmale: unknown = JSON.parse(readFileSync(datei, 'utf8') || '{}');
  if (!istSatz(merkmale)) return;
  let zahl = 0;
  for (const [bild, eintrag] of Object.entries(merkmale)) {
    if (!istSatz(eintrag)) {
      delete merkmale[bild];
      zahl++;
      continue;
    }
    if ('m' in eintrag) {
      delete eintrag.m;
      zahl++;
    }
    if (!Array.isArray(eintrag.sf) || eintrag.sf.length === 0) delete merkmale[bild];
  }
  writeFileSync(datei, JSON.stringify(merkmale));
  console.log(`Gesichtsmerkmale aus der Aufnahme geloescht: ${zahl} Bild(er).`);
}

/**
 * Migration n, counted from 1, brings stored settings from schema n − 1 to n. The device's own bring
 * their data folder; a party's copy has none.
 */
const MIGRATIONEN: ((alt: Satz, daten?: Daten) => void)[] = [
  (alt) => void zentraleUmziehen(alt),
  kameraprofil,
  pulsabstand,
  (_, daten) => daten && gesichtsmerkmale(daten),
  drucklimit,
];
export const SCHEMA_VERSION = MIGRATIONEN.length;

const schemaVon = (alt: Satz) => Number(alt.schema) || 0;

export function migrieren(alt: Satz, daten?: Daten): Satz {
  const still = !daten || Object.keys(alt).length === 0;
  for (let nummer = schemaVon(alt) + 1; nummer <= SCHEMA_VERSION; nummer++) {
    try {
      MIGRATIONEN[nummer - 1]?.(alt, daten);
      if (!still) console.log(`Einstellungen: Migration ${nummer} gelaufen.`);
    } catch (fehler) {
      console.warn(`Migration ${nummer} uebersprungen: ${(fehler as Error).message}`);
    }
  }
  anwesenheitStattBewegung(alt);
  alt.schema = SCHEMA_VERSION;
  return alt;
}

/** Brings up to date what a party keeps of the settings. */
export function kopieMigrieren(werte: unknown, schema: unknown): Satz {
  if (schema === SCHEMA_VERSION) return alsSatz(werte);
  const { schema: _, ...neu } = migrieren({ ...alsSatz(werte), schema });
  return neu;
}

/**
 * Lays what is stored over the defaults, one level deep. The result shares nothing with them. Where
 * the program expects a block, it gets one: anything else would stop the start.
 */
export function einstellungenMischen(vorgaben: object, gespeichert: unknown): Settings {
  const ergebnis = new Map<string, unknown>(Object.entries(structuredClone(vorgaben)));
  for (const [feld, wert] of Object.entries(alsSatz(gespeichert))) {
    const vorgabe = ergebnis.get(feld);
    ergebnis.set(feld, istSatz(vorgabe) ? { ...vorgabe, ...alsSatz(wert) } : wert);
  }
  return Object.fromEntries(ergebnis) as unknown as Settings;
}

/** Reads the settings of this box and brings them up to date. */
export function einstellungenLaden(daten: Daten): Settings {
  const datei = daten.pfad('config', 'settings.json');
  const gespeichert = alsSatz(daten.loadJson<unknown>(datei, {}));
  const altesSchema = schemaVon(gespeichert);
  const settings = einstellungenMischen(DEFAULT_SETTINGS, migrieren(gespeichert, daten));

  const geheilt = tiefHeilen(settings);
  if (geheilt > 0) {
    console.log(`Einstellungen: ${geheilt} Texte mit kaputten Umlauten repariert.`);
  }
  if (altesSchema < SCHEMA_VERSION) {
    try {
      daten.saveJson(datei, settings);
    } catch {}
  }
  return settings;
}
