/** The mail address in what somebody left to be reached by, as in "ada@example.org, 0170 1234567." */
export const mailadresseIn = (kontakt: string): string | undefined =>
  /[^\s<>,;:]+@[^\s<>,;:/]*[^\s<>,;:/.!?)]/.exec(kontakt)?.[0];

/** What a phone dials. The zero in "+49 (0)511 …" is only for callers from the same country. */
export const rufnummer = (text: string): string =>
  text.replace(/((?:\+|00)\d{1,3}[\s/-]*)\(0\)/, '$1').replace(/[^\d+]/g, '');

const MINDESTENS_ZIFFERN = 6;

/** Whether the operator can answer: by mail, or by telephone. */
export const istErreichbar = (kontakt: string): boolean =>
  /@.+\.[^.]{2,}$/.test(mailadresseIn(kontakt) ?? '') ||
  kontakt.replace(/\D/g, '').length >= MINDESTENS_ZIFFERN;

/** On the booking page, one field takes either; elsewhere the telephone has its own. */
interface Erreichbar {
  email?: string;
  phone?: string;
}

const mailVon = ({ email = '' }: Erreichbar): string => mailadresseIn(email)?.toLowerCase() ?? '';

/** As callers from the same country know it, but for its first zero: "+49 170 …" is "0170 …". */
function nummerVon({ email = '', phone = '' }: Erreichbar): string {
  const nummer = rufnummer(phone) || rufnummer(email.replace(mailadresseIn(email) ?? '', ''));
  return nummer.replace(/^(?:(?:\+|00)\d\d|0)/, '');
}

const gleich = (eines: string, anderes: string) => eines === anderes && istErreichbar(eines);

export const gleicheMail = (eine: Erreichbar, andere: Erreichbar): boolean =>
  gleich(mailVon(eine), mailVon(andere));

/** Whether two bookings name one mail address or one telephone: then the same customer has asked twice. */
export const gleicherKunde = (eine: Erreichbar, andere: Erreichbar): boolean =>
  gleicheMail(eine, andere) || gleich(nummerVon(eine), nummerVon(andere));
