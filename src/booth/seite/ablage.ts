/** Storing a result on the box. */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { boxFragen } from './anfrage.ts';
import { vlAlsDatei } from './leinwand.ts';
import { type Aufnahme, booth } from './stand.ts';

const artDer = ({ type, isStrip }: Aufnahme): string =>
  type === 'video' ? 'boomerang' : type === 'gif' ? 'gif' : isStrip ? 'strip' : 'photo';

async function hochladen({ dataUrl, ...aufnahme }: Aufnahme): Promise<Photoantwort> {
  const datei = vlAlsDatei(dataUrl);
  // Add-ons know a booth picture by the beginning of this address: keep the order.
  const adresse = `/api/photos?source=booth&mode=${artDer(aufnahme as Aufnahme)}&runde=${encodeURIComponent(booth.RUNDE)}`;
  const antwort = await boxFragen(adresse, {
    method: 'POST',
    headers: { 'Content-Type': datei.type },
    body: datei,
  });
  const inhalt = await antwort.json().catch(() => ({}));
  if (!inhalt.ok) throw new Error(inhalt.error || 'Upload fehlgeschlagen');
  return inhalt;
}

/** Saves under way, with the picture that they carry. */
const unterwegs = new WeakMap<Aufnahme, { dataUrl: string; ablage: Promise<Photoantwort> }>();

/** Whether the picture is on the box, or on its way there. */
export const schonAbgelegt = (aufnahme: Aufnahme | null): boolean =>
  !!aufnahme && (!!aufnahme.gespeichert || unterwegs.has(aufnahme));

/**
 * Stores the picture that the guest sees, once: who asks while it is on its way, or afterwards,
 * gets the same answer. A picture that has changed since is stored anew.
 */
export function speichern(aufnahme: Aufnahme): Promise<Photoantwort> {
  if (aufnahme.gespeichert) return Promise.resolve(aufnahme.gespeichert);
  const { dataUrl } = aufnahme;
  const schon = unterwegs.get(aufnahme);
  if (schon?.dataUrl === dataUrl) return schon.ablage;

  const ablage = hochladen(aufnahme).then(
    (antwort) => {
      if (aufnahme.dataUrl === dataUrl) aufnahme.gespeichert = antwort;
      return antwort;
    },
    (fehler) => {
      if (unterwegs.get(aufnahme)?.ablage === ablage) unterwegs.delete(aufnahme);
      throw fehler;
    },
  );
  unterwegs.set(aufnahme, { dataUrl, ablage });
  return ablage;
}
