/** One picture on its way to a logo: the steps so far, what came of them, and the way back. */
import type { LogoStand } from '../../gemeinsam/regeln.ts';
import { begrenzt } from '../gemeinsam/rahmen.ts';
import { type Vorlage, vorlageLesen } from './quelle.ts';
import { anfangsstand, drehung, type Schnittbild, schneider } from './werkbank.ts';

export interface Bearbeitung {
  readonly vorlage: Vorlage;
  readonly stand: LogoStand;
  /** The picture as the steps left it; a new cut arrives a moment after its step. */
  readonly bild: Schnittbild;
  readonly kannZurueck: boolean;
  /** Changes of one row, such as the way of a slider, are taken back together. */
  aendern(teil: Partial<LogoStand>, reihe?: string): void;
  zurueck(): void;
  /** Back to what the editor proposes for the picture as it came. */
  vonVorn(): void;
  /** Settles once the picture is as the steps say; fails when it cannot be. */
  fertig(): Promise<void>;
  /** Told of every change, of the steps as of the picture. */
  beiAenderung(hoerer: () => void): void;
}

/** Begins with a picture, and with the steps of an earlier edit if there was one. */
export async function bearbeitung(
  quelle: File | string,
  frueher?: Partial<LogoStand> | null,
): Promise<Bearbeitung> {
  const vorlage = await vorlageLesen(quelle);
  const schneiden = schneider(vorlage);
  const auto = anfangsstand(vorlage);
  let stand = { ...auto, ...frueher };
  const { height, width } = vorlage.pixel;
  const masse = drehung(stand) % 2 ? { width: height, height: width } : { width, height };
  if (stand.rahmen) stand.rahmen = begrenzt(stand.rahmen, masse);
  let bild = await schneiden(stand);
  if (!bild.grund.farbe) stand.frei = false;
  let symbolGefragt = Boolean(frueher);
  let grundGefragt = bild.grund.farbe !== null;
  const verlauf: LogoStand[] = [];
  let letzteReihe = '';
  let melden = () => {};

  /** Each is proposed once; who does not want it is not asked again. */
  function vorschlagen() {
    if (!grundGefragt && bild.grund.farbe) {
      grundGefragt = true;
      stand = { ...stand, frei: true };
    }
    if (!symbolGefragt && bild.marke) {
      symbolGefragt = true;
      stand = { ...stand, symbolTeil: true };
    }
  }
  vorschlagen();

  // One cut follows the other, and only the newest wish counts.
  let lauf: Promise<void> | undefined;
  async function nachschneiden() {
    try {
      for (let neu = await schneiden(stand); neu !== bild; neu = await schneiden(stand)) {
        bild = neu;
        vorschlagen();
        melden();
      }
    } finally {
      lauf = undefined;
    }
  }
  const fertig = () => {
    lauf ??= nachschneiden();
    return lauf;
  };

  function setzen(neu: LogoStand) {
    stand = neu;
    melden();
    // Whoever takes the logo hears of a failure.
    fertig().catch(() => {});
  }

  function aendern(teil: Partial<LogoStand>, reihe = '') {
    if (!reihe || reihe !== letzteReihe) verlauf.push(stand);
    letzteReihe = reihe;
    setzen({ ...stand, ...teil });
  }

  return {
    vorlage,
    get stand() {
      return stand;
    },
    get bild() {
      return bild;
    },
    get kannZurueck() {
      return verlauf.length > 0;
    },
    aendern,
    zurueck() {
      const vorher = verlauf.pop();
      letzteReihe = '';
      if (vorher) setzen(vorher);
    },
    vonVorn() {
      symbolGefragt = false;
      aendern(auto);
      vorschlagen();
      melden();
    },
    fertig,
    beiAenderung(hoerer) {
      melden = hoerer;
    },
  };
}
