import { meldung } from '../../../cockpit/seite/meldung.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Kameraangaben, Kameraansicht } from '../../gemeinsam/kamera.ts';

/** What the tabs of a camera share. */
export interface Lage {
  /** The camera as the box has it. */
  kamera: Kameraansicht;
  /** The same as somebody is changing it. */
  kopie: Kameraansicht;
  setzen(werte: Partial<Kameraangaben>): void;
  /** Reads all cameras anew. */
  laden(): Promise<void>;
  zeichnen(): void;
  /** Leads a guest's phone to the camera. */
  gastadresse: string;
  /** The Wi-Fi that the phone needs before, if guests are shown a code for it. */
  wlan: string;
}

export const adresseVon = ({ id }: Pick<Kameraansicht, 'id'>, was = '') =>
  `/api/einwegkameras/${id}${was}`;

/** Does something and says how it ended; `davor` begins the sentence when it failed. */
export async function versuchen(tun: () => Promise<string | undefined>, davor = '') {
  try {
    const text = await tun();
    if (text) meldung(text);
  } catch (fehler) {
    meldung(davor + grundVon(fehler), 'fehler');
  }
}
