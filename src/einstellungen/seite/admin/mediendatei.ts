import { html, nothing } from 'lit-html';
import { clipLaden } from '../../../animationen/seite/clip/clip.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { geraet, taste, versuchen, zeichnen } from './konsole.ts';

const MB = 1024 * 1024;

interface Mediendatei {
  titel: string;
  /** As in "Musik gespeichert", and with its article. */
  was: string;
  einzeln: string;
  adresse: string;
  /** Where the settings name the file. */
  ort: string;
  typen: string;
  hoechstensMb: number;
}

const OHNE_BILD =
  'Video gespeichert, doch dieser Browser zeigt kein Bild davon. Speichere es besser als MP4 (H.264).';

/** Phones film in codings that many browsers don't know; the booth is a browser too. */
const ohneBild = (datei: File) =>
  clipLaden(datei).then(
    ({ frei }) => frei(),
    () => OHNE_BILD,
  );

/** One file of the operator's, which goes to the box by a way of its own as soon as it is chosen. */
export function mediendatei(datei: Mediendatei) {
  const { titel, was, einzeln, adresse, ort, typen, hoechstensMb } = datei;
  let uebertraegt = false;

  async function hochladen(gewaehlt: File) {
    if (gewaehlt.size > hoechstensMb * MB) {
      throw new Error(`${einzeln} ist größer als ${hoechstensMb} MB`);
    }
    uebertraegt = true;
    zeichnen();
    try {
      await alsBetreiber(adresse, 'POST', { daten: await dateiAlsAdresse(gewaehlt) });
      await geraet.laden();
      const mangel = typen === 'video/*' && (await ohneBild(gewaehlt));
      return mangel || `${was} gespeichert: ${geraet.wert(ort)}`;
    } finally {
      uebertraegt = false;
      zeichnen();
    }
  }
  const entfernen = async () => {
    await alsBetreiber(adresse, 'DELETE');
    await geraet.laden();
    zeichnen();
    return `${was} entfernt`;
  };
  const waehlen = (e: Event) => {
    const feld = e.target as HTMLInputElement;
    const [gewaehlt] = feld.files ?? [];
    feld.value = '';
    if (gewaehlt) versuchen(() => hochladen(gewaehlt));
  };

  return () => {
    const da = Boolean(geraet.wert(ort));
    const stand = `${da ? '' : `Kein${was === 'Musik' ? 'e' : ''} `}${was} hinterlegt.`;
    return html`<div class="feld" role="group" aria-label=${titel}>
      <b>${titel}</b>
      <span class="bildfeld">
        <label class="knopf knopf--umriss" aria-busy=${uebertraegt ? 'true' : nothing}>Datei wählen
          <input type="file" accept=${typen} ?disabled=${uebertraegt} @change=${waehlen}></label>
        ${da ? taste(`${was} entfernen`, entfernen, 'knopf--still') : nothing}
      </span>
      <small role="status">${uebertraegt ? 'Wird übertragen …' : stand}</small>
    </div>`;
  };
}
