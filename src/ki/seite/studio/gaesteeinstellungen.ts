/** What guests get, read from the device and written back by itself. */
import { meldung } from '../../../cockpit/seite/meldung.ts';
import {
  einstellungen,
  speichern,
  standSetzen,
  vonSelbst,
} from '../../../cockpit/seite/speichern.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { geaendert, vereint } from '../../../gemeinsam/vergleich.ts';
import { senden } from '../../../seite/netz.ts';

export type Gaesteeinstellungen = Pick<
  Settings,
  'anlass' | 'beauty' | 'aiArt' | 'kiDienst' | 'masken' | 'faceFinder' | 'arFilters'
> & {
  /** Whether the image service's key is stored; the copy's own key holds only a newly typed one. */
  schluesselDa: boolean;
  /** Other devices are not told the styles and the service; there they cannot be changed either. */
  kunstBekannt: boolean;
};

const ungelesen = 'Die Box hat ihre Einstellungen noch nicht genannt. Nichts wurde geändert.';

/** As long as the box has not answered, the photo can be worked on as if guests got nothing. */
const ohneAntwort = {
  anlass: '',
  beauty: { enabled: false, staerke: 0.6, nurGesichter: true },
  aiArt: { enabled: false, endpoint: '', key: '', stile: [] },
  kiDienst: { bausteine: {} },
  masken: {
    enabled: false,
    auswahl: [],
    jederAnders: true,
    looks: [],
    eigene: [],
    gruppenAn: true,
    gruppen: [],
  },
  faceFinder: { enabled: false, showHint: true },
  arFilters: { enabled: false },
};

function kopieVon(gelesen: Partial<Settings>): Gaesteeinstellungen {
  const aiArt = { ...ohneAntwort.aiArt, ...gelesen.aiArt };
  const kopie = structuredClone({ ...ohneAntwort, ...gelesen, aiArt }) as Gaesteeinstellungen;
  kopie.kunstBekannt = !gelesen.aiArt || gelesen.aiArt.stile !== undefined;
  kopie.schluesselDa = Boolean(kopie.aiArt.key);
  kopie.aiArt.key = '';
  return kopie;
}

const beschrieben = ({ name, prompt }: { name: string; prompt: string }) =>
  Boolean(name.trim() && prompt.trim());

/** What the studio has to say about the settings; everything else stays as the box has it. */
function zuSpeichern(einstellungen: Gaesteeinstellungen) {
  const { beauty, aiArt, kiDienst, masken, faceFinder, arFilters } = einstellungen;
  const { enabled, endpoint, hinweis = '', stile, key } = aiArt;
  return {
    beauty: {
      enabled: beauty.enabled,
      staerke: beauty.staerke,
      nurGesichter: beauty.nurGesichter,
    },
    aiArt: {
      enabled,
      endpoint: endpoint.trim(),
      hinweis,
      stile: stile.filter(beschrieben),
      // An empty field leaves the stored key as it is.
      ...(key && { key }),
    },
    kiDienst: { bausteine: kiDienst.bausteine },
    masken: {
      enabled: masken.enabled,
      jederAnders: masken.jederAnders !== false,
      auswahl: masken.auswahl,
      looks: masken.looks,
      eigene: masken.eigene,
      gruppenAn: masken.gruppenAn !== false,
      gruppen: masken.gruppen,
    },
    faceFinder: {
      enabled: faceFinder.enabled,
      showHint: faceFinder.showHint,
      consentText: faceFinder.consentText ?? '',
    },
    arFilters: { enabled: arFilters.enabled },
  };
}

/** Only the fields that are not as the box has them. */
const unterschied = (neu: Record<string, object>, alt: Record<string, object>) =>
  Object.fromEntries(
    Object.entries(neu)
      .map(([block, inhalt]) => [block, geaendert(inhalt, alt[block] ?? {})] as const)
      .filter(([, felder]) => Object.keys(felder).length > 0),
  );

const GERAET = '/api/settings?geraet=1';
const LESEN_MS = 20_000;

export function gaesteeinstellungen() {
  let kopie = kopieVon({});
  let gespeichert: Record<string, object> = {};
  let gelesen = false;

  const sichern = async () => {
    if (!gelesen) {
      // Whoever presses Ctrl+S now would write the values above over the operator's own.
      standSetzen('fehler', 'Nicht gespeichert');
      return meldung(ungelesen, 'warn');
    }
    const neu = structuredClone(zuSpeichern(kopie));
    const jetzt = await senden<Partial<Settings>>(GERAET, 'GET', undefined, undefined, {
      frist: LESEN_MS,
    }).then(
      (gelesene) => zuSpeichern(kopieVon(gelesene)),
      // A silent box will not take anything either, and that is told.
      () => gespeichert,
    );
    const alles = vereint(neu, gespeichert, jetzt) as typeof gespeichert;
    await speichern(unterschied(alles, jetzt));
    gespeichert = neu;
  };
  const automatik = vonSelbst(sichern);

  return {
    get jetzt() {
      return kopie;
    },
    get gelesen() {
      return gelesen;
    },
    /** Asks the box once more, if it has not answered yet. */
    async laden(): Promise<void> {
      if (gelesen) return;
      const antwort = await einstellungen(true);
      if (Object.keys(antwort).length === 0) return;
      kopie = kopieVon(antwort);
      gespeichert = structuredClone(zuSpeichern(kopie));
      gelesen = true;
    },
    stellen(aendern: (einstellungen: Gaesteeinstellungen) => void): boolean {
      if (!gelesen) {
        meldung(ungelesen, 'warn');
        return false;
      }
      aendern(kopie);
      automatik.geaendert();
      return true;
    },
    sichern: automatik.jetzt,
  };
}
