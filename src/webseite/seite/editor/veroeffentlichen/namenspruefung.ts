/** Tells while somebody types whether the web platform can have a website under that name. */
import { PLATTFORM } from '../../../../gemeinsam/konfiguration.ts';
import { grundVon } from '../../../../seite/netz.ts';
import { istSeitenname, type Namensauskunft } from '../../../gemeinsam/online.ts';
import { anfragen } from '../dienst.ts';
import type { Editor, Meldungsart } from '../editor.ts';
import { ONLINE } from './stand.ts';

/**
 * Counted from the last change, so fast typing leads to one request and not to one per letter.
 */
const WARTEN_MS = 450;
const FRIST_MS = 20_000;

/**
 * The verdict lives here between drawings; the form hands in each new name and reads the outcome
 * back.
 */
export function namenspruefung({ lage, zeichnen }: Editor) {
  let urteil: { text: string; art: Meldungsart; vergeben?: boolean } = { text: '', art: '' };
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let gefragt = '';

  async function fragen(name: string): Promise<void> {
    let neu: typeof urteil;
    try {
      const umstaende = { frist: FRIST_MS };
      const { frei, grund } = await anfragen<Namensauskunft>(ONLINE, 'POST', { name }, umstaende);
      neu = frei
        ? { text: `${PLATTFORM}/s/${name} ist frei.`, art: 'gut' }
        : { text: grund || 'Diese Adresse ist schon vergeben.', art: 'schlecht', vergeben: true };
    } catch (fehler) {
      // Carries no "vergeben", so a failed request can be told apart from a name that is really
      // taken.
      neu = { text: grundVon(fehler), art: 'schlecht' };
    }
    // Somebody may have typed on since.
    if (name !== gefragt) return;
    urteil = neu;
    zeichnen();
  }

  return {
    // A getter, because the verdict is replaced as a whole; a plain property would keep the first
    // one.
    get urteil() {
      return urteil;
    },
    pruefen(name: string): void {
      clearTimeout(uhr);
      // Set even if no request follows, so that an answer still under way for an older name is
      // discarded.
      gefragt = name;
      urteil = { text: '', art: '' };
      // An invalid name is never sent. A valid one is asked about only when connected and when it
      // differs from the website's current name.
      if (name && !istSeitenname(name)) {
        urteil = { text: 'Noch keine gültige Adresse.', art: 'schlecht' };
      } else if (name && lage.online?.verbunden && name !== lage.online.name) {
        urteil = { text: 'Wird geprüft …', art: '' };
        uhr = setTimeout(fragen, WARTEN_MS, name);
      }
      zeichnen();
    },
  };
}
