import type { Druckerliste } from '../../../druck/gemeinsam/druck.ts';
import type { Rollenstand } from '../../../druck/gemeinsam/papier.ts';
import type { GeleseneSettings } from '../../../einstellungen/gemeinsam/antworten.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import type { Listenprojekt } from '../../../feiern/gemeinsam/antworten.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import type { Kameraantwort } from '../../../kamera/gemeinsam/kamera.ts';
import type { Boxmodus, Boxstatus, Statistikantwort } from '../../../kern/gemeinsam/auskunft.ts';
import { geduldEndet } from '../../../seite/frist.ts';
import { holen } from '../../../seite/netz.ts';
import type { Fehlerzeile, Supportauskunft } from '../../../support/gemeinsam/meldung.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import type { Stoerungsantwort } from '../../../support/gemeinsam/stoerung.ts';
import type { BuchungAntwort } from '../../../vermietung/gemeinsam/buchung.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';

export type Rolle = Pick<
  Rollenstand,
  'id' | 'aktiv' | 'leer' | 'uebrig' | 'automatisch' | 'tests' | 'testGedruckt'
>;

export type Buchung = Pick<BuchungAntwort, 'id' | 'name' | 'date' | 'status'> &
  Partial<BuchungAntwort>;

export type Meldung = Pick<Fehlerzeile, 'fp' | 'art' | 'schwere' | 'text' | 'zuletzt'> &
  Partial<Fehlerzeile>;

export type Feier = Pick<Listenprojekt, 'name' | 'datum'> & Partial<Listenprojekt>;

/** Everything that the box is judged by. `null` stands for a question without an answer. */
export interface Quellen {
  /** The device's own settings. */
  s: GeleseneSettings | null;
  /** Those in force: with the values of the running event laid over them. */
  gilt: Pick<Settings, 'eventName'> | null;
  status: Partial<Boxstatus> | null;
  stats: (Pick<Statistikantwort, 'totals'> & Partial<Statistikantwort>) | null;
  kamera: Kameraantwort | null;
  papier: { rollen: Rolle[] } | null;
  drucker: Druckerliste | null;
  vorlagen: Vorlagenbestand | null;
  pruefung: Pick<Pruefantwort, 'punkte' | 'inOrdnung'> | null;
  stoerungen: Omit<Stoerungsantwort, 'inOrdnung'> | null;
  /** Bookings of the rental business; a box that only takes photos has none to give. */
  buchungen: Buchung[] | null;
  /** The parties that are planned on this box. */
  feiern: { liste: Feier[] } | null;
  /** Of all parties: on the day after, the running one has none. */
  fotos: Foto[] | null;
  support: (Pick<Supportauskunft, 'fehlerMelden' | 'offen'> & { eintraege: Meldung[] }) | null;
}

const ADRESSEN: Record<keyof Quellen, string> = {
  s: '/api/settings?geraet=1',
  gilt: '/api/settings',
  status: '/api/status',
  stats: '/api/stats',
  kamera: '/api/kamera/status',
  papier: '/api/papier',
  drucker: '/api/printers',
  vorlagen: '/api/templates',
  pruefung: '/api/selbstpruefung',
  stoerungen: '/api/stoerungen',
  buchungen: '/api/bookings',
  feiern: '/api/projekte',
  fotos: '/api/photos?feier=alle',
  support: '/api/support/stand',
};

/** Printers take their time. One answer that never comes must not hold up all the others for ever. */
const GEDULD_MS = 30_000;

let modus: Promise<Boxmodus | null> | undefined;

async function frage(name: keyof Quellen): Promise<unknown> {
  // A box that only takes photos refuses to speak of bookings; it is not asked again and again.
  if (name === 'buchungen') {
    modus ??= holen<Boxmodus>('/api/box-modus');
    if ((await modus)?.nurFotobox) return null;
  }
  return (await Promise.race([holen(ADRESSEN[name]), geduldEndet(GEDULD_MS)])) ?? null;
}

/** Asks these sources, or all, at once. Each fails alone. */
export async function quellen<K extends keyof Quellen = keyof Quellen>(
  ...namen: K[]
): Promise<Pick<Quellen, K>> {
  const gefragte = namen.length > 0 ? namen : (Object.keys(ADRESSEN) as K[]);
  const antworten = gefragte.map(async (name) => [name, await frage(name)]);
  return Object.fromEntries(await Promise.all(antworten));
}
