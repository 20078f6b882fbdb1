import { einstellungsfeld } from '../../cockpit/seite/einstellungsfeld.ts';
import { einstellungAn } from '../../einstellungen/gemeinsam/felder.ts';

/** The field of a name; it is empty as long as the name is the one that every box starts with. */
export function namensfeld(ort: 'eventName' | 'brandName', titel: string, zusatz: object = {}) {
  const { vorgabe } = einstellungAn(ort);
  return einstellungsfeld(ort, titel, {
    her: (name) => (name === vorgabe ? '' : name),
    hin: (name) => name || vorgabe,
    ...zusatz,
  });
}
