/** How the console writes dates, amounts and addresses. */
import { istTag } from '../../../gemeinsam/tage.ts';
import { EINHEITEN, type Einheit } from '../../gemeinsam/artikel.ts';
import { euroText, GELDFORM } from '../../gemeinsam/geld.ts';
import { mailadresseIn, rufnummer } from '../../gemeinsam/kontakt.ts';

export const geld = (cent: number): string => euroText(cent, GELDFORM.konsole);

/** Below a price that somebody types: what is reckoned from it. */
export const gebuchtZu = (cent: number): string =>
  cent > 0 ? `Gebucht wird zu ${geld(cent)}.` : 'Ohne Betrag: auf Anfrage.';

/** Cents as somebody types them into a field: "12,50", "449", and nothing for 0. */
export const alsEingabe = (cent: number): string =>
  cent ? (cent / 100).toFixed(2).replace('.', ',').replace(',00', '') : '';

const LANG = new Intl.DateTimeFormat('de-DE', {
  weekday: 'short',
  day: 'numeric',
  month: 'short',
  year: 'numeric',
});

/** "Sa., 14. März 2026"; what is no day stays as it was written. */
export const kurzesDatum = (tag: string): string =>
  istTag(tag) ? LANG.format(new Date(`${tag}T12:00`)) : tag;

const ZAHLEN = new Intl.DateTimeFormat('de-DE');

/** "14.3.2026", or a dash for what is no time. */
export function zahlendatum(zeit: string): string {
  const wann = new Date(zeit);
  return Number.isNaN(wann.getTime()) ? '—' : ZAHLEN.format(wann);
}

/** "3 Stk.", "200 Abzüge"; empty for what is charged once. */
export const mengeKurz = (menge: number, einheit: Einheit = 'pauschal'): string => {
  if (einheit === 'pauschal') return '';
  return `${menge} ${einheit === 'stueck' ? 'Stk.' : EINHEITEN[einheit].mehrere}`;
};

/** The whole number that somebody typed. */
export const ganze = (text: string, sonst = 0): number => Number.parseInt(text, 10) || sonst;

/** The customer's own page at the box of that address; whoever has the link sees the booking. */
export const kundenlink = (basis: string, token: string): string =>
  `${basis}/meine-buchung.html?t=${encodeURIComponent(token)}`;

const MINDESTENS_ZIFFERN = 6;

/** Where a customer is reached: by mail or by telephone; empty for neither. */
export function kontaktadresse(kontakt: string): string {
  const mail = mailadresseIn(kontakt);
  // Strangers type this, and a mail address must not bring a subject along.
  if (mail) return `mailto:${mail.replace(/[?&#%]/g, encodeURIComponent)}`;
  const nummer = rufnummer(kontakt);
  return nummer.length >= MINDESTENS_ZIFFERN ? `tel:${nummer}` : '';
}

export const istMail = (adresse: string): boolean => adresse.startsWith('mailto:');

export const alsSatz = (text: string): string => text.replace(/\.?$/, '.');
