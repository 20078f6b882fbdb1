import type { Boxinfo } from '../kern/gemeinsam/auskunft.ts';
import { holen } from './netz.ts';

const AN_DER_BOX = ['localhost', '127.0.0.1'];

/** Where other devices reach the box that delivered this page: they cannot open its `localhost`. */
export async function netzadresse(): Promise<string> {
  if (!AN_DER_BOX.includes(location.hostname)) return location.origin;
  return (await holen<Boxinfo>('/api/info'))?.base || location.origin;
}
