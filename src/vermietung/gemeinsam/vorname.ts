/** What stands before a surname; a title ends in a dot, as an initial does. */
const KEIN_VORNAME = /^(familie|firma|herrn?|frau|dr|prof)$|\.$/i;

/** By what a page greets a customer; empty where somebody named no first name. */
export function vornameVon(name: string): string {
  const [erstes = ''] = name.trim().split(/\s+/);
  return KEIN_VORNAME.test(erstes) ? '' : erstes;
}
