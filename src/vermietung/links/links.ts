import { createHash, randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../../box.ts';
import { kurzcode } from '../../gemeinsam/kurzcode.ts';
import { alsSatz, alsText } from '../../gemeinsam/pruefen.ts';
import { wertablage } from '../../kern/ablage.ts';
import { Ablehnung } from '../../kern/ablehnung.ts';
import { ganze } from '../ganze.ts';
import type { Rabatt } from '../gemeinsam/buchung.ts';
import {
  type Link,
  type LinkAntwort,
  type LinkAuskunft,
  type Linkaenderung,
  type Linkliste,
  type LinkOeffentlich,
  linkcode,
  linkZustand,
  rabattcode,
} from '../gemeinsam/link.ts';
import { ausAblage, linkSaeubern } from './saeubern.ts';

/** What prices, bookings and the web site ask the share links. */
export interface Links {
  /** Newest first. */
  alle(): readonly Link[];
  /**
   * The valid link that a customer came through, and the discount that counts: its own, else that of
   * the valid link whose discount code the customer typed in. `link` names whose it is.
   */
  linkRabattFinden(
    code: unknown,
    getippt: unknown,
  ): { link?: { code: string }; rabatt?: Rabatt & { link: string } };
  /** What everybody may know of the link that somebody outside names. */
  auskunft(code: unknown): LinkAuskunft;
  /** Counts a booking that came through a link; an unknown code does nothing. */
  linkZaehlen(code: string, was: 'geoeffnet' | 'angefragt'): void;
  /**
   * Takes the web platform's total openings, by the check value of each link; answers how many links
   * changed. A count that comes again, or got lost before, does no harm.
   */
  linkAufrufeUebernehmen(aufrufe: unknown): number;
  /** Runs when the operator has made, changed or deleted a link, before he is told that it holds. */
  beiAenderung(aufgabe: () => Promise<void>): void;
}

const HOECHSTENS = 200;
const CODE_BYTES = 7;
/** The price is asked for at each pause in typing, with what stands there by then. */
const FALSCHE_RABATTCODES = 40;
const FEHLT = 'Diesen Link gibt es nicht';

/** Stands for a code where the code itself must not be read. */
export const kurzHash = (text: string): string =>
  createHash('sha256').update(text).digest('hex').slice(0, 16);

function linkCodeNeu(liste: readonly Link[]): string {
  const code = kurzcode(randomBytes(CODE_BYTES));
  return liste.some((link) => link.code === code) ? linkCodeNeu(liste) : code;
}

export const linkOeffentlich = ({
  anlass,
  art,
  bis,
  code,
  datum,
  optionen,
  paket,
  rabatt,
}: Link): LinkOeffentlich => ({ code, art, paket, anlass, datum, optionen, rabatt, bis });

const mitZustand = (link: Link): LinkAntwort => ({ ...link, zustand: linkZustand(link) });

/** Short addresses that lead to the rental page, each with what it presets and takes off. */
export function links({
  app,
  daten,
  mass,
  plan,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'mass' | 'plan' | 'zugang'>): Links {
  const datei = daten.pfad('config', 'links.json');
  const { jetzt: alle, setzen } = wertablage<readonly Link[]>(
    { daten, plan },
    { datei, lesen: () => ausAblage(daten.loadJson<unknown[]>(datei, [])) },
  );

  const hoerer: (() => Promise<void>)[] = [];
  /** Stores the operator's change, and hands it to those who pass links on. */
  async function uebernehmen(neu: readonly Link[]) {
    await setzen(neu);
    await Promise.all(hoerer.map((aufgabe) => aufgabe()));
  }

  const mitCode = (code: string) => alle().find((link) => link.code === code);
  /** The link that somebody outside names. */
  const genannter = (code: unknown): Link | undefined => mitCode(linkcode(code));
  const istGueltig = (link: Link | undefined): link is Link => linkZustand(link) === 'gueltig';
  function linkGueltig(code: unknown): Link | undefined {
    const link = genannter(code);
    return istGueltig(link) ? link : undefined;
  }

  const mitErsatz = (alter: Link, neuer: Link) =>
    alle().map((link) => (link === alter ? neuer : link));
  function linkZaehlen(code: string, was: 'geoeffnet' | 'angefragt') {
    const link = mitCode(code.toLowerCase());
    if (!link) return;
    setzen(mitErsatz(link, { ...link, [was]: link[was] + 1 }));
  }

  app.get('/api/links', zugang.requireKey, (_, antwort: Response<Linkliste>) => {
    antwort.json({ links: alle().map(mitZustand) });
  });

  app.post('/api/links', zugang.requireKey, async (anfrage, antwort: Response<Linkaenderung>) => {
    const { code } = alsSatz(anfrage.body);
    const alter = code ? mitCode(alsText(code)) : undefined;
    if (code && !alter) throw new Ablehnung(404, FEHLT);
    if (!alter && alle().length >= HOECHSTENS) {
      throw new Ablehnung(400, `Höchstens ${HOECHSTENS} Links`);
    }
    const link = linkSaeubern(anfrage.body, alter);
    const eigener = link.rabatt?.code;
    if (eigener && alle().some((l) => l !== alter && l.rabatt?.code === eigener)) {
      throw new Ablehnung(409, `Den Rabattcode ${eigener} nutzt schon ein anderer Link`);
    }
    if (!alter) link.code = linkCodeNeu(alle());
    await uebernehmen(alter ? mitErsatz(alter, link) : [link, ...alle()]);
    antwort.json({ ok: true, link: mitZustand(link) });
  });

  app.delete('/api/links/:code', zugang.requireKey, async (anfrage, antwort) => {
    const link = mitCode(String(anfrage.params.code));
    if (!link) throw new Ablehnung(404, FEHLT);
    await uebernehmen(alle().filter((l) => l !== link));
    antwort.json({ ok: true });
  });

  function auskunft(code: unknown): LinkAuskunft {
    const link = genannter(code);
    const zustand = linkZustand(link);
    return link && zustand === 'gueltig'
      ? { gueltig: true, zustand, ...linkOeffentlich(link) }
      : { gueltig: false, zustand: zustand as Exclude<typeof zustand, 'gueltig'> };
  }
  app.get('/api/links/:code/oeffentlich', (anfrage, antwort: Response<LinkAuskunft>) => {
    antwort.set('Access-Control-Allow-Origin', '*').json(auskunft(anfrage.params.code));
  });

  app.get('/l/:code', (anfrage, antwort) => {
    const code = anfrage.params.code
      .toLowerCase()
      .replace(/[^a-z0-9]/g, '')
      .slice(0, 12);
    linkZaehlen(code, 'geoeffnet');
    antwort.set('Cache-Control', 'no-store');
    antwort.redirect(302, `/seite.html${code && `?l=${code}`}`);
  });

  function linkRabattFinden(
    code: unknown,
    getippt: unknown,
  ): ReturnType<Links['linkRabattFinden']> {
    const link = linkGueltig(code);
    const gesucht = rabattcode(getippt);
    const geber = link?.rabatt
      ? link
      : alle().find((l) => gesucht && l.rabatt?.code === gesucht && istGueltig(l));
    if (!geber?.rabatt) return { link };
    return { link, rabatt: { ...geber.rabatt, link: geber.code } };
  }

  const codes = mass.raten(FALSCHE_RABATTCODES);
  /** In front of all that tells a price to everybody. */
  app.post(['/api/vermietung/rechnen', '/api/bookings', '/api/inquiry'], (anfrage, _, weiter) => {
    const wort = rabattcode(alsSatz(anfrage.body).rabattcode);
    const { rabatt } = linkRabattFinden('', wort);
    if (wort) codes(anfrage, wort, Boolean(rabatt));
    weiter();
  });

  return {
    alle,
    beiAenderung: (aufgabe) => void hoerer.push(aufgabe),
    auskunft,
    linkRabattFinden,
    linkZaehlen,
    linkAufrufeUebernehmen(aufrufe) {
      const zahlen = alsSatz(aufrufe);
      const vorher = alle();
      const neu = vorher.map((link) => {
        const online = ganze(0, 1_000_000_000)(zahlen[kurzHash(`L:${link.code}`)]);
        return online > link.geoeffnetOnline ? { ...link, geoeffnetOnline: online } : link;
      });
      const geaendert = neu.filter((link, i) => link !== vorher[i]).length;
      if (geaendert > 0) setzen(neu);
      return geaendert;
    },
  };
}
