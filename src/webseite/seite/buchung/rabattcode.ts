import { rabattcode } from '../../../vermietung/gemeinsam/link.ts';
import type { Preis } from '../../gemeinsam/preis.ts';
import type { Besuch } from './besuch.ts';

const RUHE_MS = 400;
const ZAEHLT_NICHT = 'Dieser Code gilt nicht oder nicht mehr.';
const NICHT_ZWEI = 'Es zählt der Rabatt aus Ihrem Link, ein zweiter kommt nicht dazu.';

/** Browsers offer SHA-256 on secure pages alone. */
const kannRechnen = () => Boolean(globalThis.crypto?.subtle);

/**
 * The discount that a typed code stands for. Only the web platform's copy can tell: it has a check
 * value of each code. Where nobody can tell, the share link's discount stays.
 */
async function codeLokalPruefen({ z }: Besuch, getippt: string): Promise<Besuch['rabatt']> {
  const { codePruef, link } = z.daten;
  const vomLink = link?.gueltig ? link.rabatt : null;
  const code = rabattcode(getippt);
  // The box takes the link's discount first, too.
  if (vomLink || !code || !codePruef || !kannRechnen()) return vomLink;
  const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(`R:${code}`));
  const h = [...new Uint8Array(hash, 0, 8)].map((b) => b.toString(16).padStart(2, '0')).join('');
  const treffer = codePruef.find((pruef) => pruef.h === h);
  return treffer ? { art: treffer.art, wert: treffer.wert, code } : null;
}

/** Prices follow the discount code as soon as the visitor pauses. */
export function rabattcodeBinden(besuch: Besuch, auffrischen: () => void): void {
  const feld = besuch.formular?.querySelector<HTMLInputElement>('[name="rabattcode"]');
  if (!feld) return;
  feld.value ||= besuch.rabatt?.code ?? '';
  let uhr: ReturnType<typeof setTimeout> | undefined;
  feld.addEventListener('input', () => {
    clearTimeout(uhr);
    uhr = setTimeout(async () => {
      const getippt = feld.value;
      const rabatt = await codeLokalPruefen(besuch, getippt);
      if (feld.value !== getippt) return;
      besuch.rabatt = rabatt;
      auffrischen();
    }, RUHE_MS);
  });
}

/** Says below the field why nothing is taken off, once somebody has reckoned who knows the codes. */
export function codeBeantworten({ feldWert, formular, z }: Besuch, preis: Preis): void {
  const ort = formular?.querySelector<HTMLElement>('[data-ws="code"]');
  if (!ort) return;
  const code = rabattcode(feldWert('rabattcode'));
  const bekannt = preis.geschaetzt ? Boolean(z.daten.codePruef) && kannRechnen() : true;
  const abgezogen = preis.posten.find(({ art }) => art === 'rabatt');
  const zaehlt = abgezogen?.name.split(' ').includes(code);
  const einwand = abgezogen ? NICHT_ZWEI : ZAEHLT_NICHT;
  const antwort = code && bekannt && !zaehlt && einwand;
  ort.textContent = (preis.summeCent > 0 && antwort) || '';
}
