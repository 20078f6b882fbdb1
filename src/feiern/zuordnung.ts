import type { Box } from '../box.ts';
import type { Foto } from '../fotos/foto.ts';
import type { Verzeichnis } from '../fotos/verzeichnis.ts';
import { ablage } from '../kern/ablage.ts';

/**
 * As many photos as a season brings may be missing and still keep their party: their drive may have been
 * out of reach while others were taken, and no guest of today may find them in his gallery.
 */
const VERMISSTE_HOECHSTENS = 10_000;

/** Which photo was taken at which party. The files themselves never move. */
export interface Zuordnung {
  /** The party of every photo that lies in the folder now; those that are seen first belong to this one. */
  lesen(): Map<string, string>;
  /** Gives a party the photos that nobody has seen yet, as far as they are from before a time. */
  zuteilen(feier: string, vor: number): void;
  /** Ends once it is on the disk. */
  setzen(name: string, feier: string): Promise<void>;
  /** The photos of one party as far as they are known, newest first. */
  bilderVon(feier: string): readonly Foto[];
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

  function bekannte(): Map<string, string> {
    gelesene ??= new Map(Object.entries(daten.loadJson<Record<string, string>>(datei, {})));
    return gelesene;
  }

  /** The photos of each party, as long as nothing has changed. */
  let jeFeier: Map<string, Foto[]> | undefined;
  let jeFeierStand = -1;

  function zuteilen(feier: string, vor = Number.POSITIVE_INFINITY): void {
    const alle = bekannte();
    const neue = verzeichnis
      .fotoIndexLesen()
      .filter(({ name, time }) => !alle.has(name) && time < vor);
    if (neue.length === 0) return;
    for (const { name } of neue) alle.set(name, feier);
    jeFeier = undefined;
    sichern();
  }

  function lesen(): Map<string, string> {
    // First: with a photo, the box may notice that new guests have come, and it is theirs.
    const jetzt = feierJetzt();
    const alle = bekannte();
    const fotos = verzeichnis.fotoIndexLesen();
    if (geprueft === verzeichnis.fassung) return alle;
    geprueft = verzeichnis.fassung;
    zuteilen(jetzt);
    if (alle.size > fotos.length + VERMISSTE_HOECHSTENS) {
      const da = new Set(fotos.map(({ name }) => name));
      const vermisste = [...alle.keys()].filter((name) => !da.has(name));
      for (const name of vermisste.slice(0, -VERMISSTE_HOECHSTENS)) alle.delete(name);
      sichern();
    }
    return alle;
  }

  function bilderVon(feier: string): readonly Foto[] {
    const alle = bekannte();
    const fotos = verzeichnis.fotoIndexLesen();
    if (!jeFeier || jeFeierStand !== verzeichnis.fassung) {
      jeFeierStand = verzeichnis.fassung;
      jeFeier = new Map();
      for (const foto of fotos) {
        const ihre = alle.get(foto.name);
        if (ihre === undefined) continue;
        const liste = jeFeier.get(ihre);
        if (liste) liste.push(foto);
        else jeFeier.set(ihre, [foto]);
      }
    }
    return jeFeier.get(feier) ?? [];
  }

  return {
    lesen,
    zuteilen,
    setzen(name, feier) {
      bekannte().set(name, feier);
      jeFeier = undefined;
      return sichern();
    },
    bilderVon,
  };
}
