/** The share link that a customer came through: what it chose already, and what it takes off. */
import { datumLang } from '../../../gemeinsam/tage.ts';
import { lesen } from '../../../seite/netz.ts';
import type { LinkAuskunft } from '../../gemeinsam/link.ts';
import { euro } from './rechnung.ts';

const GEDULD_MS = 8000;

/** Nothing without a link, and without an answer: the page works all the same. */
export async function teillinkLesen(code: string | null): Promise<LinkAuskunft | null> {
  if (!code || !/^[a-z0-9]{4,12}$/i.test(code)) return null;
  return lesen<LinkAuskunft>(`/api/links/${code.toLowerCase()}/oeffentlich`, GEDULD_MS).catch(
    () => null,
  );
}

/** What the strip above the steps says; empty for a link that only leads here. */
export function linkHinweis(link: LinkAuskunft | null): string {
  if (!link) return '';
  if (!link.gueltig) {
    const grund =
      link.zustand === 'abgelaufen'
        ? 'Dieser Link ist abgelaufen.'
        : 'Dieser Link gilt nicht mehr.';
    return `${grund} Du kannst trotzdem ganz normal anfragen.`;
  }
  const { bis, rabatt } = link;
  if (!rabatt) return '';
  const hoehe = rabatt.art === 'prozent' ? `${rabatt.wert} %` : euro(rabatt.wert);
  return `Über diesen Link bekommst du ${hoehe} Rabatt${bis && `, wenn du bis ${datumLang(bis)} anfragst`}.`;
}
