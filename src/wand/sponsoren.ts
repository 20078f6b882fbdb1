/*
 * Keeps the list of sponsors in one JSON file and their logos as separate files in a folder beside
 * the other data. Changes pass through one queue, in which each reads the list, checks the
 * request, writes the list back and tidies up logo files. The order of the writes matters: a new
 * logo is on disk before the list names it, and an old one goes only after the list has let go of
 * it.
 */
import { randomBytes } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { kuerzen, type Satz } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { dateiSchreiben } from '../kern/speicher.ts';

export interface Sponsor {
  id: string;
  name: string;
  text?: string;
  an?: boolean;
  /**
   * Name within `ordner`; missing as long as there is no logo.
   */
  datei?: string;
  mime?: string;
  /** Counts the logos, so that a new one is never taken from a cache. */
  v?: number;
}

/** Who pays for the party, with logos as files: settings travel to every screen with each change. */
export interface Sponsoren {
  liste(): Sponsor[];
  /** Adds a sponsor, or changes the one whose id is given. */
  setzen(angaben: Satz): Promise<Sponsor>;
  entfernen(id: string): Promise<Sponsor>;
  /** Where the logos lie. */
  readonly ordner: string;
}

const HOECHSTENS = 12;
const LOGO_HOECHSTENS = 2 * 1024 * 1024;
/** No drawings in SVG: they can carry scripts. */
const LOGO_ARTEN: Readonly<Record<string, string>> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/webp': 'webp',
};
const DATENADRESSE = /^data:(image\/(?:png|jpeg|webp));base64,/;

/**
 * Undefined means "not given", so `setzen` keeps the old value, while an empty string replaces it.
 * The second trim removes a space that the cut may leave at the end.
 */
const sauber = (wert: unknown, laenge: number) =>
  typeof wert === 'string' ? kuerzen(wert.replace(/[<>]/g, '').trim(), laenge).trim() : undefined;

/**
 * The limit applies to the decoded bytes, 2,097,152 of them; as base64 the text is about a third
 * longer. A wrong type and an empty picture get the same refusal.
 */
function logoAuspacken(logo: unknown): { mime: string; bytes: Buffer } {
  const kopf = typeof logo === 'string' ? DATENADRESSE.exec(logo) : null;
  const bytes = Buffer.from(kopf ? String(logo).slice(kopf[0].length) : '', 'base64');
  if (!kopf || bytes.length === 0) throw new Ablehnung(400, 'Logo bitte als PNG, JPG oder WebP.');
  if (bytes.length > LOGO_HOECHSTENS) throw new Ablehnung(413, 'Logo höchstens 2 MB.');
  return { mime: kopf[1]!, bytes };
}

export function sponsoren({ daten }: Pick<Box, 'daten'>): Sponsoren {
  const datei = daten.pfad('config', 'sponsoren.json');
  const ordner = daten.pfad('sponsoren');
  const logodatei = (name: string) => join(ordner, name);
  const liste = () => daten.loadJson<Sponsor[]>(datei, []);
  const sichern = (neu: readonly Sponsor[]) => daten.saveJson(datei, neu);
  const logoWeg = async (name: string | undefined) => {
    if (name) await rm(logodatei(name), { force: true });
  };
  /** Two changes at once must not forget each other. */
  const anstellen = nacheinander();

  async function setzen({ id, name, text, an, logo }: Satz): Promise<Sponsor> {
    const alle = liste();
    // Without an id nothing matches, and a new sponsor is made. The limit of 12 therefore doesn't
    // stop changes to a full list.
    const alt = alle.find((sponsor) => sponsor.id === id);
    if (id && !alt) throw new Ablehnung(404, 'Diesen Sponsor gibt es auf der Box nicht mehr.');
    if (!alt && alle.length >= HOECHSTENS) throw new Ablehnung(400, 'Höchstens 12 Sponsoren.');
    // The old entry comes first, so its logo fields survive a change of text alone. An empty
    // `text` clears the text, an empty `name` is refused below, and a new sponsor is on unless
    // told otherwise.
    const sponsor: Sponsor = {
      ...(alt ?? { id: `sp_${randomBytes(5).toString('hex')}` }),
      name: sauber(name, 60) ?? alt?.name ?? '',
      text: sauber(text, 120) ?? alt?.text ?? '',
      an: typeof an === 'boolean' ? an : alt?.an !== false,
    };
    if (!sponsor.name) throw new Ablehnung(400, 'Bitte einen Namen angeben.');
    if (logo) {
      const { mime, bytes } = logoAuspacken(logo);
      // A logo of the same type overwrites the old file under the same name; `v` going from 1 to 2
      // tells the two apart.
      sponsor.datei = `${sponsor.id}.${LOGO_ARTEN[mime]}`;
      sponsor.mime = mime;
      sponsor.v = (alt?.v ?? 0) + 1;
      mkdirSync(ordner, { recursive: true });
      await dateiSchreiben(logodatei(sponsor.datei), bytes);
    }
    sichern(alt ? alle.map((s) => (s === alt ? sponsor : s)) : [...alle, sponsor]);
    // From png to jpg the old file would be left over. With an unchanged name it must stay, as it
    // is the new logo.
    if (alt?.datei !== sponsor.datei) await logoWeg(alt?.datei);
    return sponsor;
  }

  async function entfernen(id: string): Promise<Sponsor> {
    const alle = liste();
    const sponsor = alle.find((s) => s.id === id);
    if (!sponsor) throw new Ablehnung(404, 'Nicht gefunden');
    sichern(alle.filter((s) => s !== sponsor));
    await logoWeg(sponsor.datei);
    return sponsor;
  }

  return {
    liste,
    // `setzen` waits for the logo file between reading and saving the list, so another change in
    // that gap would be overwritten. Both kinds share the one queue.
    setzen: (angaben) => anstellen(() => setzen(angaben)),
    entfernen: (id) => anstellen(() => entfernen(id)),
    ordner,
  };
}
