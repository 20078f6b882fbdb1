/*
 * Works out the website's public address and turns the operator's share links into the plain
 * records the account shows, each with its full address built on that page address.
 */
import { WEBSEITE } from '../gemeinsam/konfiguration.ts';
import { type Link, linkZustand } from '../vermietung/gemeinsam/link.ts';
import { istSeitenname } from './gemeinsam/online.ts';

/** The public address of the website; empty while it has none. */
export function kontoSeitenAdresse({ adresse, name }: { adresse: string; name: string }): string {
  if (!istSeitenname(name)) return '';
  const gemeldet = adresse.replace(/\/+$/, '');
  const sicher = URL.canParse(gemeldet) && new URL(gemeldet).protocol === 'https:';
  // A reported address counts as it is only with https and the current name at its end. After a
  // change from nord to sued, one ending in /s/nord gives just its origin, followed by /s/sued.
  if (sicher && gemeldet.endsWith(`/s/${name}`)) return gemeldet;
  return `${sicher ? new URL(gemeldet).origin : WEBSEITE}/s/${name}`;
}

const HOECHSTENS = 50;

/**
 * The state is asked with `aus: false`, so that `abgelaufen` speaks of expiry even for a link that
 * is switched off; `aktiv` tells of the switch.
 */
const eintragVon = (link: Link, seite: string) => ({
  code: link.code,
  titel: link.name.slice(0, 80),
  ziel: link.art,
  paket: link.paket || null,
  anlass: link.anlass || null,
  datum: link.datum || null,
  rabattcode: link.rabatt?.code || null,
  ablauf: link.bis || null,
  abgelaufen: linkZustand({ ...link, aus: false }) === 'abgelaufen',
  aktiv: !link.aus,
  geoeffnet: link.geoeffnet,
  geoeffnetOnline: link.geoeffnetOnline,
  angefragt: link.angefragt,
  angelegt: Number.isNaN(Date.parse(link.erstellt)) ? null : link.erstellt,
  url: seite && `${seite}?l=${link.code}`,
});

/** The operator's share links as the account lists them, newest first. */
export const kontoWebseiteLinks = (links: readonly Link[], seite: string) =>
  links
    .filter(({ code }) => /^[a-z0-9-]{1,16}$/.test(code))
    .sort((a, b) => b.erstellt.localeCompare(a.erstellt))
    .slice(0, HOECHSTENS)
    .map((link) => eintragVon(link, seite));
