/*
 * Builds a share link field by field from what an operator's request holds, and picks the usable
 * entries out of the stored list. `linkSaeubern` reads only the fields it names, so a request
 * cannot set the code, the counters or the creation time. Stored links get a far lighter check, of
 * their code alone.
 */
import { finde } from '../../anlaesse/gemeinsam/anlaesse.ts';
import {
  alsSatz,
  alsText,
  einsVon,
  form,
  istSatz,
  kuerzen,
  rClean,
  sonst,
} from '../../gemeinsam/pruefen.ts';
import { istTag } from '../../gemeinsam/tage.ts';
import { ganze } from '../ganze.ts';
import type { Rabatt } from '../gemeinsam/buchung.ts';
import { LINKARTEN, type Link, rabattcode } from '../gemeinsam/link.ts';

const OPTIONEN_HOECHSTENS = 12;
/**
 * An amount counts cents, so 2550 stands for 25.50 €.
 */
const RABATTE = { prozent: ganze(0, 90), betrag: ganze(0, 1_000_000) };

const tag = (wert: unknown) => (istTag(wert) ? wert : '');
const optionId = form(/^opt_[a-z0-9]{4,12}$/);
const wahlId = form(/^w_[a-z0-9]{4,12}$/);

/**
 * An unknown kind or a height of 0 gives null, so a stored discount has a known kind and takes
 * something off.
 */
function rabattSaeubern(wert: unknown): Rabatt | null {
  const { art, code, wert: roh } = alsSatz(wert);
  const bekannt = einsVon('prozent', 'betrag')(art);
  const hoehe = bekannt ? RABATTE[bekannt](roh) : 0;
  if (!bekannt || hoehe === 0) return null;
  // The filter keeps capitals, digits and hyphens, so a small letter still there at this point
  // would be lost.
  const eigener = rabattcode(kuerzen(alsText(code), 24)).replace(/[^A-Z0-9-]/g, '');
  return { art: bekannt, wert: hoehe, code: eigener };
}

/**
 * A choice may come as one id or as a list. Filtering comes before the cut, so unusable ids take
 * up no places.
 */
const optionenSaeubern = (wert: unknown): Link['optionen'] =>
  Object.fromEntries(
    Object.entries(alsSatz(wert))
      .filter(([id]) => optionId(id))
      .slice(0, OPTIONEN_HOECHSTENS)
      .map(([id, wahl]) => [
        id,
        [wahl]
          .flat()
          .filter((w): w is string => wahlId(w) !== undefined)
          .slice(0, OPTIONEN_HOECHSTENS),
      ]),
  );

/** A link as an operator sent it; `old` is the one that it replaces. */
export function linkSaeubern(body: unknown, old?: Link): Link {
  // For a new link, the route that calls this sets the code before it stores the link.
  const neu = alsSatz(body);
  return {
    code: old?.code ?? '',
    name: rClean(neu.name, 80).trim() || 'Link',
    art: sonst(einsVon(...LINKARTEN), 'allgemein')(neu.art),
    paket: rClean(neu.paket, 30),
    anlass: finde(neu.anlass)?.id ?? '',
    datum: tag(neu.datum),
    optionen: optionenSaeubern(neu.optionen),
    rabatt: rabattSaeubern(neu.rabatt),
    bis: tag(neu.bis),
    aus: neu.aus === true,
    geoeffnet: old?.geoeffnet ?? 0,
    angefragt: old?.angefragt ?? 0,
    geoeffnetOnline: old?.geoeffnetOnline ?? 0,
    erstellt: old?.erstellt ?? new Date().toISOString(),
  };
}

/** Links as they were stored; whatever else lies there is no link. */
export const ausAblage = (wert: unknown): Link[] =>
  (Array.isArray(wert) ? wert : []).filter(
    (link) => istSatz(link) && typeof link.code === 'string' && link.code !== '',
  ) as unknown as Link[];
