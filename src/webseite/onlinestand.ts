import type { Box } from '../box.ts';
import {
  alsSatz,
  alsText,
  auslese,
  form,
  immerSatz,
  istSatz,
  type Pruefung,
  sonst,
} from '../gemeinsam/pruefen.ts';
import { type Ablage, ablage } from '../kern/ablage.ts';
import { ganze } from '../vermietung/ganze.ts';

/** A picture as the web platform has it. */
export interface Onlinebild {
  url: string;
  groesse: number;
  /** When the file on the box was last written, in milliseconds. */
  zeit: number;
}

/** What the box knows of the website's copy on the web platform. */
export interface Onlinestand {
  an: boolean;
  name: string;
  /** The name under which the platform may still show the website. */
  alterName: string;
  adresse: string;
  /** By file name. */
  bilder: Record<string, Onlinebild>;
  /** Requests that are here, which the platform has not been told yet. */
  abgeholt: string[];
  /** Requests that became bookings; the platform may send them again. */
  erledigt: string[];
  /** Fingerprint of what the platform shows. */
  gesendet: string;
  zuletzt: string | null;
  fehler: string;
  angenommen: number;
  /** By request, what its customer can read there. */
  stati: Record<string, string>;
  /** The last wish of the account that was fulfilled. */
  cockpitUm: string;
}

const nurMit =
  <T>(gut: Pruefung<T>) =>
  (wert: unknown): Record<string, T> =>
    Object.fromEntries(
      Object.entries(alsSatz(wert)).flatMap(([name, eintrag]) => {
        const rein = gut(eintrag);
        return rein === undefined ? [] : [[name, rein]];
      }),
    );
const text = form(/./);
const kennungen = sonst(auslese(text), []);

const lesen = immerSatz<Onlinestand>({
  an: (wert) => wert === true,
  name: alsText,
  alterName: alsText,
  adresse: alsText,
  bilder: nurMit((bild) => (istSatz(bild) ? (bild as unknown as Onlinebild) : undefined)),
  abgeholt: kennungen,
  erledigt: kennungen,
  gesendet: alsText,
  zuletzt: (wert) => alsText(wert) || null,
  fehler: alsText,
  angenommen: ganze(0, Number.MAX_SAFE_INTEGER),
  stati: nurMit(text),
  cockpitUm: alsText,
});

export interface Onlineablage extends Ablage {
  /** Changed in place; `sichern` writes it down. */
  readonly stand: Onlinestand;
}

export function onlinestand(box: Pick<Box, 'daten' | 'plan'>): Onlineablage {
  const datei = box.daten.pfad('config', 'webseite-online.json');
  const stand = lesen(box.daten.loadJson<unknown>(datei, {}));
  return { stand, ...ablage(box, { datei, inhalt: () => stand }) };
}
