/*
 * Shapes the option groups of a package, and the choices in each, from what an operator sent. One
 * call shares a single set of ids across all groups and choices, so no id occurs twice within a
 * package.
 */
import { randomBytes } from 'node:crypto';
import { bilddatei, form, immerSatz, liste, rClean } from '../gemeinsam/pruefen.ts';
import { ganze } from './ganze.ts';
import type { Option, Wahl } from './gemeinsam/paket.ts';

/**
 * A link presets at most 12 groups with 12 choices each, so raising these limits alone would cut
 * presets short.
 */
const OPTIONEN_HOECHSTENS = 12;
const WAHL_HOECHSTENS = 12;

const titel = (wert: unknown) => rClean(wert, 60).trim();
const text = (wert: unknown) => rClean(wert, 140);

/** An id as it came, when it is one of that kind; else a new one. */
const kurzId = (wert: unknown, vorsatz: string): string =>
  form(new RegExp(`^${vorsatz}[a-z0-9]{4,12}$`))(wert) ?? vorsatz + randomBytes(3).toString('hex');

/** What customers can choose of a package, as an operator sent it. */
export function paketOptionenSaeubern(
  gruppen: unknown,
  gibtEs: (artikelId: string) => boolean,
): Option[] {
  // If two choices both come as `w_ab12`, the first keeps the id and the second gets a new random
  // one.
  const vergeben = new Set<string>();
  function eigeneId(wert: unknown, vorsatz: string): string {
    let id = kurzId(wert, vorsatz);
    while (vergeben.has(id)) id = kurzId('', vorsatz);
    vergeben.add(id);
    return id;
  }

  const wahl = immerSatz<Wahl>({
    id: (wert) => eigeneId(wert, 'w_'),
    titel,
    text,
    preisCent: ganze(-1_000_000, 1_000_000),
    prozent: ganze(-90, 300),
    // An article that does not exist is taken off, but the choice stays.
    artikel: (wert) => {
      const id = form(/^art_[a-z0-9]{6,16}$/)(wert) ?? '';
      return gibtEs(id) ? id : '';
    },
    menge: ganze(1, 10_000, 1),
    bild: bilddatei,
  });
  const option = immerSatz<Option>({
    id: (wert) => eigeneId(wert, 'opt_'),
    titel,
    text,
    pflicht: (wert) => wert === true,
    mehrfach: (wert) => wert === true,
    wahl: (wert) => liste(WAHL_HOECHSTENS, wahl, (w) => w.titel !== '')(wert) ?? [],
  });
  // A group whose choices all lack a title goes too.
  const taugt = (o: Option) => o.titel !== '' && o.wahl.length > 0;
  return liste(OPTIONEN_HOECHSTENS, option, taugt)(gruppen) ?? [];
}
