import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';
import type { Foto } from './foto.ts';
import type { Verzeichnis } from './verzeichnis.ts';

/**
 * As many photos as a season brings may be missing and still keep their party: their drive may have been
 * out of reach while others were taken, and no guest of today may find them in his gallery.
 */
const VERMISSTE_HOECHSTENS = 10_000;

/** Which photo was taken at which party. The files themselves never move. */
export interface Zuordnung {
  /** The party of every photo that lies in the folder now; those that are seen first belong to this one. */
  lesen(): Map<string, string>;
  /** Ends once it is on the disk. */
  setzen(name: string, feier: string): Promise<void>;
  /** What is known of a photo, also while its file is out of reach. */
  vonFoto(name: string): string | undefined;
  /** The photos of one party, newest first. */
  bilderVon(feier: string): readonly Foto[];
  /** Gives another party those that came at these times; answers their names. */
  umtragen(von: string, nach: string, wann: (zeit: number) => boolean): string[];
}

export function zuordnung(
  { daten, plan }: Pick<Box, 'daten' | 'plan'>,
  verzeichnis: Verzeichnis,
  feierJetzt: () => string,
): Zuordnung {
  const datei = daten.pfad('config', 'foto-feier.json');
  let gelesene: Map<string, string> | undefined;
  let geprueft = -1;
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(gelesene ?? []) },
  );
  /** When photos came, as far as this run knows. Their files may tell another time, to stay in order. */
  const gekommen = new Map<string, number>();

  function bekannte(): Map<string, string> {
    gelesene ??= new Map(Object.entries(daten.loadJson<Record<string, string>>(datei, {})));
    return gelesene;
  }

  /** The photos of each party, as long as nothing has changed. */
  let jeFeier: Map<string, Foto[]> | undefined;

  function lesen(): Map<string, string> {
    // First: it may find that new guests have come, and the photos until then are those of the last.
    const jetzt = feierJetzt();
    const alle = bekannte();
    const fotos = verzeichnis.fotoIndexLesen();
    if (geprueft === verzeichnis.fassung) return alle;
    geprueft = verzeichnis.fassung;
    jeFeier = undefined;

    const neue = fotos.filter(({ name }) => !alle.has(name));
    for (const { name } of neue) alle.set(name, jetzt);
    const zuViele = alle.size > fotos.length + VERMISSTE_HOECHSTENS;
    if (zuViele) {
      const da = new Set(fotos.map(({ name }) => name));
      const vermisste = [...alle.keys()].filter((name) => !da.has(name));
      for (const name of vermisste.slice(0, -VERMISSTE_HOECHSTENS)) alle.delete(name);
    }
    if (neue.length > 0 || zuViele) sichern();
    return alle;
  }

  function bilderVon(feier: string): readonly Foto[] {
    const alle = lesen();
    if (!jeFeier) {
      jeFeier = new Map();
      for (const foto of verzeichnis.fotoIndexLesen()) {
        const ihre = alle.get(foto.name) ?? '';
        const liste = jeFeier.get(ihre);
        if (liste) liste.push(foto);
        else jeFeier.set(ihre, [foto]);
      }
    }
    return jeFeier.get(feier) ?? [];
  }

  return {
    lesen,
    setzen(name, feier) {
      (gelesene ?? lesen()).set(name, feier);
      jeFeier = undefined;
      gekommen.set(name, Date.now());
      return sichern();
    },
    vonFoto: (name) => bekannte().get(name),
    bilderVon,
    umtragen(von, nach, wann) {
      const namen = bilderVon(von)
        .filter(({ name, time }) => wann(gekommen.get(name) ?? time))
        .map(({ name }) => name);
      for (const name of namen) bekannte().set(name, nach);
      jeFeier = undefined;
      sichern();
      return namen;
    },
  };
}
