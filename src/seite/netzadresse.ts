import type { Boxinfo } from '../kern/gemeinsam/auskunft.ts';
import { holen } from './netz.ts';

const AN_DER_BOX = ['localhost', '127.0.0.1'];

/** Without a domain, a computer is found in its own network alone. */
const OHNE_DOMAIN = /^[^.]+$|^[\d.]+$|\.local$/;
export const nurImWlan = (adresse: string): boolean => OHNE_DOMAIN.test(new URL(adresse).hostname);

/** Where other devices reach the box that delivered this page: they cannot open its `localhost`. */
export async function netzadresse(): Promise<string> {
  if (!AN_DER_BOX.includes(location.hostname)) return location.origin;
  return (await holen<Boxinfo>('/api/info'))?.base || location.origin;
}
