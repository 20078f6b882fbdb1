/** The way of a photo to the service and back, as the booth follows it. */
import { alsJson, boxFragen } from '../../../booth/seite/anfrage.ts';
import type { KiStil } from '../../../booth/seite/ki.ts';
import type { Fehlerantwort } from '../../../kern/gemeinsam/auskunft.ts';
import { warten } from '../../../seite/bereit.ts';
import { inhaltVon } from '../../../seite/netz.ts';
import type { Platz } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { fuerGaeste, type Portraetauftrag, type Portraetstand } from '../../gemeinsam/portraet.ts';
import type { Warteschicht } from './warteschicht.ts';

/** There is no portrait; the message is for the guest. */
export class Fehlschlag extends Error {
  constructor(
    text: string,
    /** The service cannot be reached: the box may help itself. */
    readonly offline = false,
    /** The party has had all its portraits. */
    readonly leer = false,
  ) {
    super(text);
  }
}

export interface Bestellung {
  image: string;
  stil: KiStil['name'];
  antworten: Record<string, string>;
  /** Where the photo lies on its sheet: the phone draws the label too. */
  platz?: Platz | undefined;
}

const HOECHSTENS_MS = 100_000;
const TAKT_MS = 1500;
const STAND_MS = 5000;

interface Absage extends Fehlerantwort {
  offline?: boolean;
  leer?: boolean;
}

async function bestellen(bestellung: Bestellung): Promise<Portraetauftrag> {
  const antwort = await boxFragen('/api/aiart/auftrag', alsJson(bestellung));
  const inhalt = await inhaltVon<Portraetauftrag, Absage>(antwort);
  if (inhalt.ok) return inhalt;
  if (antwort.status === 409 && inhalt.leer) {
    throw new Fehlschlag('Für heute sind alle KI-Porträts gemalt.', false, true);
  }
  throw new Fehlschlag(inhalt.error || 'Der KI-Dienst hat nicht geantwortet', inhalt.offline);
}

const standVon = (id: string): Promise<Partial<Portraetstand> | undefined> =>
  boxFragen(`/api/aiart/auftrag/${id}`, undefined, STAND_MS)
    .then((antwort) => antwort.json<Partial<Portraetstand>>())
    .catch(() => undefined);

/**
 * Address of the finished portrait; nothing when the guest has gone on meanwhile. The service paints on
 * in any case, and the phone finds the portrait under its code.
 */
export async function gemalt(
  bestellung: Bestellung,
  schicht: Warteschicht,
  { mitCode, wartet }: { mitCode: boolean; wartet: () => boolean },
): Promise<string | undefined> {
  const { id, link } = await bestellen(bestellung);
  if (mitCode) schicht.code(link);
  const beginn = performance.now();
  let stand: Partial<Portraetstand> | undefined;
  while (performance.now() - beginn < HOECHSTENS_MS) {
    await warten(TAKT_MS);
    if (!wartet()) return undefined;
    schicht.sekunden(Math.round((performance.now() - beginn) / 1000));
    stand = await standVon(id);
    if (stand && stand.stand !== 'laeuft') break;
  }
  if (stand?.stand === 'fertig' && stand.bild) return stand.bild;
  const grund = fuerGaeste(stand?.fehler || 'Das hat zu lange gedauert.');
  throw new Fehlschlag(grund, stand?.offline);
}
