import { holen } from '../../../seite/netz.ts';
import type { LinkAuskunft } from '../../../vermietung/gemeinsam/link.ts';
import { rabattName } from '../../../vermietung/gemeinsam/preis.ts';
import type { Preis } from '../../gemeinsam/preis.ts';
import { linkHinweis } from '../../gemeinsam/zeichnen/rahmen.ts';
import type { Besuch } from './besuch.ts';

/**
 * The operator may switch a share link off, or change it, while somebody fills in the form. Once the box
 * has reckoned without its discount, the page stops naming it.
 */
export async function linkNachsehen(besuch: Besuch, preis: Preis): Promise<void> {
  const { wurzel, z } = besuch;
  const { api = '', link } = z.daten;
  const rabatt = link?.gueltig && link.rabatt;
  if (!rabatt || preis.geschaetzt || preis.summeCent === 0) return;
  if (preis.posten.some(({ name }) => name === rabattName(rabatt))) return;
  const neu = await holen<LinkAuskunft>(`${api}/api/links/${link.code}/oeffentlich`);
  if (!neu) return;
  z.daten.link = { ...neu, code: link.code };
  besuch.rabatt = neu.gueltig ? neu.rabatt : null;
  const hinweis = linkHinweis(z);
  const steht = wurzel.querySelector('.ws-hinweis');
  if (steht) steht.outerHTML = hinweis ? hinweis.text : '';
}
