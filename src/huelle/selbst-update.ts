/**
 * Content packages: server and pages as a small signed archive, taken into use by the next start.
 *
 * Shell and server both load this module from the program's own folder, never from a package, so
 * that a broken package cannot break what replaces it.
 */
import { createHash, verify } from 'node:crypto';
import {
  appendFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { rm, writeFile } from 'node:fs/promises';
import { dirname, join, normalize, sep } from 'node:path';
import { zipLesen } from './zip-lesen.ts';

export { zipLesen };

/** A package as the version feed describes it. Address, file list and size are not signed. */
export interface Inhaltspaket {
  version: string;
  url: string;
  sha256: string;
  signatur?: string;
  /** Lowest program version that the package needs. */
  brauchtProgramm?: string;
  /** Paths that must be there after unpacking. */
  dateien?: string[];
  size?: string;
}

export interface AktiveFassung {
  version: string;
  ordner: string;
  bewaehrt: boolean;
}

export interface Einspieloptionen {
  fetch?: typeof globalThis.fetch;
  schluessel?: string;
  /** Version whose folder serves this very process; the clean-up spares it. */
  laufend?: string;
}

export const BEWAEHRT = '.bewaehrt';
export const BEWAEHRUNG_MS = 10 * 60_000;
const SERVERDATEI = 'server.js';
const PFLICHT = [SERVERDATEI, 'public/booth.html', 'public/admin.html'];
const FASSUNG = /^\d+\.\d+\.\d+$/;

/** The publisher's public key. The private half signs packages and never reaches a box. */
export const SIGNATUR_SCHLUESSEL = `-----BEGIN PUBLIC KEY-----
MCowBQYDK2VwAyEA5l7OxFybMO2rViqTKpykt235kmHVKx8o/k9YlgIEiKg=
-----END PUBLIC KEY-----
`;

const appWurzel = (datenordner: string) => join(datenordner, 'app');
const aktivDatei = (datenordner: string) => join(appWurzel(datenordner), 'aktiv.json');

/** Versions as numbers, so that 1.26.0 is higher than 1.9.0. */
export const alsZahl = (version: unknown): number =>
  String(version || '0')
    .split('.')
    .reduce((summe, teil) => summe * 1000 + (Number.parseInt(teil, 10) || 0), 0);

export const signaturText = ({ version, sha256, brauchtProgramm }: Partial<Inhaltspaket>) =>
  ['velmaris-inhalt', version || '', (sha256 || '').toLowerCase(), brauchtProgramm || ''].join(
    '\n',
  );

export function signaturGueltig(
  paket: Partial<Inhaltspaket>,
  schluessel = SIGNATUR_SCHLUESSEL,
): boolean {
  try {
    if (typeof paket.signatur !== 'string' || !paket.signatur) return false;
    const signatur = Buffer.from(paket.signatur, 'base64');
    return verify(null, Buffer.from(signaturText(paket)), schluessel, signatur);
  } catch {
    return false;
  }
}

/** The package of the next start; nothing when the shipped program runs. */
export function aktiveFassung(datenordner: string): AktiveFassung | null {
  try {
    const { version } = JSON.parse(readFileSync(aktivDatei(datenordner), 'utf8'));
    if (!FASSUNG.test(version)) return null;
    const ordner = join(appWurzel(datenordner), version);
    if (!existsSync(join(ordner, SERVERDATEI))) return null;
    return { version, ordner, bewaehrt: existsSync(join(ordner, BEWAEHRT)) };
  } catch {
    return null;
  }
}

/** Package folders, the highest version first. */
function fassungen(datenordner: string): string[] {
  try {
    return readdirSync(appWurzel(datenordner))
      .filter((name) => FASSUNG.test(name))
      .sort((a, b) => alsZahl(b) - alsZahl(a));
  } catch {
    return [];
  }
}

/** Whether the box can go back to a version: it ran well, and did not crash later. */
export const istBewaehrt = (datenordner: string) => (version: string) =>
  !istGesperrt(datenordner, version) &&
  [SERVERDATEI, BEWAEHRT].every((datei) =>
    existsSync(join(appWurzel(datenordner), version, datei)),
  );

/**
 * Writes the archive's files below a folder; answers how many. Each is on the disk before the next:
 * a package that lost its content with the power would start as an empty program.
 */
async function entpacken(archiv: Buffer, ordner: string): Promise<number> {
  let zahl = 0;
  for (const { name, inhalt } of zipLesen(archiv)) {
    // Archives made on Windows may separate folders by backslashes.
    const pfad = name.replaceAll('\\', '/');
    const innen = normalize(pfad).replace(/^([/\\]|\.\.(?=[/\\]|$))+/, '');
    const ziel = join(ordner, innen);
    if (!ziel.startsWith(ordner + sep)) throw new Error(`Verdächtiger Pfad im Paket: ${name}`);
    if (pfad.endsWith('/')) {
      mkdirSync(ziel, { recursive: true });
      continue;
    }
    mkdirSync(dirname(ziel), { recursive: true });
    await writeFile(ziel, inhalt, { flush: true });
    zahl++;
  }
  return zahl;
}

/** Deletes a package, its server first: what a power cut leaves of it then counts as none. */
function loeschen(ordner: string) {
  rmSync(join(ordner, SERVERDATEI), { force: true });
  rmSync(ordner, { recursive: true, force: true });
}

/** Leaves what runs now, and the road back: the highest proven package, else the highest. */
function aufraeumen(datenordner: string, neu: string, laufend?: string) {
  const andere = fassungen(datenordner).filter((version) => version !== neu);
  const rueckweg = andere.find(istBewaehrt(datenordner)) ?? andere[0];
  for (const version of andere) {
    if (version === rueckweg || version === laufend) continue;
    try {
      loeschen(join(appWurzel(datenordner), version));
    } catch {}
  }
}

/** Fetches, checks and unpacks a package. Until it is complete, nothing that runs is touched. */
export async function schnellEinspielen(
  datenordner: string,
  paket: Inhaltspaket,
  melde: (schritt: string, text: string) => void = () => {},
  { fetch = globalThis.fetch, schluessel, laufend }: Einspieloptionen = {},
): Promise<{ version: string; dateien: number; ordner: string }> {
  const { version, url, sha256 } = paket;
  if (!version || !url || !sha256) throw new Error('Unvollständige Angaben zum Inhaltspaket');
  if (!signaturGueltig(paket, schluessel)) {
    throw new Error(
      `Inhaltspaket ${version} ist nicht vom Hersteller signiert und wird nicht eingespielt.`,
    );
  }
  if (!FASSUNG.test(version)) throw new Error('Unvollständige Angaben zum Inhaltspaket');

  melde('lädt', `Lade Inhalte (${version}) …`);
  const antwort = await fetch(url, { signal: AbortSignal.timeout(120_000) });
  if (!antwort.ok) throw new Error(`Download fehlgeschlagen: HTTP ${antwort.status}`);
  const archiv = Buffer.from(await antwort.arrayBuffer());
  const summe = createHash('sha256').update(archiv).digest('hex');
  if (summe !== sha256) {
    throw new Error(
      `Prüfsumme stimmt nicht (erwartet ${sha256.slice(0, 12)}…, bekommen ${summe.slice(0, 12)}…)`,
    );
  }

  melde('packt', 'Prüfsumme stimmt, entpacke …');
  const ziel = join(appWurzel(datenordner), version);
  const [neben, alt] = [`${ziel}.neu`, `${ziel}.alt`];
  for (const rest of [neben, alt]) await rm(rest, { recursive: true, force: true });
  mkdirSync(neben, { recursive: true });
  const dateien = await entpacken(archiv, neben).catch(async (fehler) => {
    // On a full disk it would take the room that the next photos need.
    await rm(neben, { recursive: true, force: true });
    throw fehler;
  });
  const noetig = paket.dateien?.length ? paket.dateien : PFLICHT;
  const fehlt = noetig.find((pfad) => !existsSync(join(neben, pfad)));
  if (fehlt) {
    rmSync(neben, { recursive: true, force: true });
    throw new Error(`Im Paket fehlt: ${fehlt}`);
  }

  // It may be there already. Guests would wait for its many files to be deleted.
  if (existsSync(ziel)) renameSync(ziel, alt);
  renameSync(neben, ziel);
  notieren(datenordner, { version, seit: new Date().toISOString(), dateien });
  aufraeumen(datenordner, version, laufend);
  await rm(alt, { recursive: true, force: true }).catch(() => {});
  melde('fertig', `Inhalte ${version} eingespielt (${dateien} Dateien).`);
  return { version, dateien, ordner: ziel };
}

function notieren(datenordner: string, zettel: object) {
  const datei = aktivDatei(datenordner);
  writeFileSync(`${datei}.tmp`, JSON.stringify(zettel, null, 2), { flush: true });
  renameSync(`${datei}.tmp`, datei);
}

/**
 * Sets a package aside for good and makes the best proven one active, else the shipped program.
 * Without a version it is the active package; a caller that knows which one ran should say so,
 * since a newer package may have been installed meanwhile.
 */
export function zurueckfallen(datenordner: string, grund: string, fassung?: string): string | null {
  const aktiv = aktiveFassung(datenordner);
  const version = fassung ?? aktiv?.version;
  if (!version) return null;
  const ordner = join(appWurzel(datenordner), version);
  const beiseite = `${ordner}.kaputt-${Date.now()}`;
  try {
    renameSync(ordner, beiseite);
  } catch {
    // A folder in use cannot be moved. Its mark alone keeps the version from coming back.
    try {
      mkdirSync(beiseite, { recursive: true });
    } catch {}
  }
  let jetzt = aktiv?.version ?? '';
  if (!aktiv || aktiv.version === version) {
    const andere = fassungen(datenordner).filter((name) => name !== version);
    jetzt = andere.find(istBewaehrt(datenordner)) ?? '';
    try {
      if (jetzt) {
        const seit = new Date().toISOString();
        notieren(datenordner, { version: jetzt, seit, rueckfallVon: version });
      } else rmSync(aktivDatei(datenordner), { force: true });
    } catch {}
  }
  try {
    const zeile = [
      new Date().toISOString(),
      `${version} -> ${jetzt || 'mitgeliefert'}`,
      String(grund).slice(0, 300),
    ];
    appendFileSync(join(appWurzel(datenordner), 'rueckfall.log'), `${zeile.join('  ')}\n`);
  } catch {}
  return version;
}

/** Marks a package as good after its proving time; true only when this call did it. */
export function bewaehrtMarkieren(datenordner: string, fassung?: string): boolean {
  const version = fassung ?? aktiveFassung(datenordner)?.version;
  if (!version) return false;
  const ordner = join(appWurzel(datenordner), version);
  if (!existsSync(join(ordner, SERVERDATEI)) || existsSync(join(ordner, BEWAEHRT))) return false;
  try {
    writeFileSync(join(ordner, BEWAEHRT), new Date().toISOString());
    return true;
  } catch {
    return false;
  }
}

/** Whether a version crashed on this box; it is never fetched again. */
export function istGesperrt(datenordner: string, version: string): boolean {
  try {
    return readdirSync(appWurzel(datenordner)).some((name) =>
      name.startsWith(`${version}.kaputt-`),
    );
  } catch {
    return false;
  }
}
