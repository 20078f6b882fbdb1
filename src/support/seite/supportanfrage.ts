import { SUPPORT } from '../../gemeinsam/konfiguration.ts';

export interface Anfrage {
  art: string;
  betreff: string;
  text: string;
  kontakt: string;
}

/** Windows hands on no longer address, and says nothing about it. */
const GRENZE_WINDOWS = 2000;

/**
 * A prepared mail to the support, as an address that opens the operator's own mail program: they see
 * what goes out. A diagnosis that is too long for Windows loses its end.
 */
export function supportAnfrage(
  { art, betreff, text, kontakt }: Anfrage,
  diagnose: string,
  laenge = /^Win/.test(navigator.platform) ? GRENZE_WINDOWS : Number.POSITIVE_INFINITY,
): string {
  const adresse = (anhang: string) => {
    const teile = [text.trim(), `Kontakt: ${kontakt.trim()}`];
    if (anhang) teile.push(`--- Diagnose ---\n${anhang}`);
    const felder = { subject: `[${art}] ${betreff.trim()}`, body: teile.join('\n\n') };
    const paare = Object.entries(felder).map(
      ([name, wert]) => `${name}=${encodeURIComponent(wert)}`,
    );
    return `mailto:${SUPPORT}?${paare.join('&')}`;
  };
  const zeilen = diagnose.trim().split('\n');
  while (zeilen.length > 1 && adresse(zeilen.join('\n')).length > laenge) zeilen.pop();
  return adresse(zeilen.join('\n'));
}
