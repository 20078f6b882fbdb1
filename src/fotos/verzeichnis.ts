import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { type Foto, fotoAngaben, istFoto } from './foto.ts';

/** What lies in the photo folder, read once for everybody who asks. */
export interface Verzeichnis {
  /** Every photo of the folder, newest first. The records are shared: copy what you change. */
  fotoIndexLesen(): readonly Foto[];
  /** The same by their names. */
  fotosNachNamen(): ReadonlyMap<string, Foto>;
  /** Makes the next look at the folder a fresh one; a name says which photo was replaced. */
  fotoIndexVergessen(name?: string): void;
  /** Grows whenever the list may have changed: whatever was made of an earlier one is old. */
  readonly fassung: number;
}

const NEU_LESEN_MS = 10_000;

const zeitVon = (pfad: string) => statSync(pfad, { throwIfNoEntry: false })?.mtimeMs;

export function verzeichnis(ordner: string): Verzeichnis {
  let liste: readonly Foto[] = [];
  let bekannt = new Map<string, Foto>();
  /** The folder's time at the last look; -1 asks for a new one. */
  let ordnerZeit = -1;
  let gelesen = 0;
  /** Files rarely change under their name, so all of them are examined only now and then. */
  let geprueft = 0;
  let fassung = 0;

  function namen(): string[] {
    try {
      return readdirSync(ordner).filter(istFoto);
    } catch {
      return [];
    }
  }

  function einlesen(): Foto[] {
    const vorher = bekannt;
    bekannt = new Map();
    for (const name of namen()) {
      const zeit = vorher.get(name)?.time ?? zeitVon(join(ordner, name));
      if (zeit === undefined) continue;
      bekannt.set(name, vorher.get(name) ?? Object.freeze(fotoAngaben(name, zeit)));
    }
    return [...bekannt.values()].sort((a, b) => b.time - a.time);
  }

  const selbst: Verzeichnis = {
    fotosNachNamen() {
      selbst.fotoIndexLesen();
      return bekannt;
    },
    fotoIndexLesen() {
      const jetzt = performance.now();
      const zeit = zeitVon(ordner) ?? 0;
      if (zeit === ordnerZeit && jetzt - gelesen <= NEU_LESEN_MS) return liste;
      if (jetzt - geprueft > NEU_LESEN_MS) {
        bekannt.clear();
        geprueft = jetzt;
      }
      const neue = einlesen();
      // Files that are still being written come and go there too; for them nobody builds a new list.
      const anders = neue.length !== liste.length || neue.some((foto, i) => foto !== liste[i]);
      if (anders || ordnerZeit === -1) fassung++;
      liste = neue;
      ordnerZeit = zeit;
      gelesen = jetzt;
      return liste;
    },
    fotoIndexVergessen(name) {
      ordnerZeit = -1;
      if (name) bekannt.delete(name);
    },
    get fassung() {
      return fassung;
    },
  };
  return selbst;
}
