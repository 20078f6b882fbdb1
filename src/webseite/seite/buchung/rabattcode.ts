import type { Besuch } from './besuch.ts';

const RUHE_MS = 400;

/**
 * The discount that a typed code stands for. Only the web platform's copy can tell: it has a check
 * value of each code. Where nobody can tell, the share link's discount stays.
 */
async function codeLokalPruefen({ link, z }: Besuch, getippt: string): Promise<Besuch['rabatt']> {
  const vomLink = link?.rabatt ?? null;
  const { codePruef } = z.daten;
  const code = getippt.trim().toUpperCase();
  // Browsers offer SHA-256 on secure pages alone.
  if (!code || !codePruef || !globalThis.crypto?.subtle) return vomLink;
  const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(`R:${code}`));
  const h = [...new Uint8Array(hash, 0, 8)].map((b) => b.toString(16).padStart(2, '0')).join('');
  const treffer = codePruef.find((pruef) => pruef.h === h);
  return treffer ? { art: treffer.art, wert: treffer.wert, code } : vomLink;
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
