import { istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';

const reihe = (wert: unknown): Satz[] | undefined =>
  Array.isArray(wert) && wert.every(istSatz) ? wert : undefined;
const kennungen = (liste: Satz[]) => JSON.stringify(liste.map(({ id }) => id ?? 0));

/** Lists can be joined entry by entry only while they hold the same records in the same order. */
function reihen(...werte: unknown[]): Satz[][] | undefined {
  const listen = werte.flatMap((wert) => {
    const da = reihe(wert);
    return da ? [da] : [];
  });
  const passen = listen.length === werte.length && new Set(listen.map(kennungen)).size === 1;
  return passen ? listen : undefined;
}

/**
 * Joins what two windows made of one state: each place is as the one that changed it left it. Where
 * both did, `meins` stays.
 */
export function zusammenfuehren(basis: unknown, meins: unknown, ihres: unknown): unknown {
  if (inhaltGleich(meins, basis)) return ihres;
  if (inhaltGleich(ihres, basis)) return meins;
  const [b, m, i] = reihen(basis, meins, ihres) ?? [];
  if (m) return m.map((eintrag, n) => zusammenfuehren(b?.[n], eintrag, i?.[n]));
  if (!istSatz(basis) || !istSatz(meins) || !istSatz(ihres)) return meins;
  return Object.fromEntries(
    Object.keys({ ...meins, ...ihres }).map((name) => [
      name,
      zusammenfuehren(basis[name], meins[name], ihres[name]),
    ]),
  );
}
