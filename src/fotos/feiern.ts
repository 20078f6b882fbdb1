import type { Box } from '../box.ts';
import { ablage } from '../kern/ablage.ts';
import type { Foto } from './foto.ts';
import type { Verzeichnis } from './verzeichnis.ts';

/** An event project, as far as photos know it. */
export interface Feier {
  id: string;
  name: string;
  datum?: string;
}

export interface Feierliste {
  /** Id of the running project. */
  aktiv: string | null;
  liste: readonly Feier[];
}

/** Which photo belongs to whose party: Sunday's guests must never see Saturday's wedding. */
export interface Feiern {
  /** Names the running event; empty while there is none. */
  feierJetzt(): string;
  ablageJeFeierAn(): boolean;
  /** The event of every photo that lies in the folder now. */
  fotoFeierLesen(): ReadonlyMap<string, string>;
  fotoFeierSetzen(name: string, feier?: string): void;
  /** Tells whether a photo belongs to an event; without a key, to the running one. */
  fotoFeierFilter(feier?: string): (foto: Pick<Foto, 'name'>) => boolean;
  /** Tells the event projects; they stand further down. */
  feierlisteAus(quelle: () => Feierliste): void;
  feierliste(): Feierliste;
  /** What people call the event that a key stands for. */
  feierName(feier: string): string;
}

export function feiern(
  {
    daten,
    einstellungen,
    plan,
    settings,
  }: Pick<Box, 'daten' | 'einstellungen' | 'plan' | 'settings'>,
  verzeichnis: Verzeichnis,
): Feiern {
  const datei = daten.pfad('config', 'foto-feier.json');
  let fotoFeier: Map<string, string> | undefined;
  let geprueft = -1;
  let feierliste = (): Feierliste => ({ aktiv: null, liste: [] });
  const { sichern } = ablage(
    { daten, plan },
    { datei, inhalt: () => Object.fromEntries(fotoFeier ?? []) },
  );

  const ablageJeFeierAn = () => settings.ablageJeFeier !== false;

  function feierJetzt(): string {
    const { aktiv } = feierliste();
    if (aktiv) return aktiv;
    const name = String(settings.eventName ?? '').trim();
    return name && `ev:${name.slice(0, 80)}`;
  }

  function fotoFeierLesen(): Map<string, string> {
    fotoFeier ??= new Map(Object.entries(daten.loadJson<Record<string, string>>(datei, {})));
    const fotos = verzeichnis.fotoIndexLesen();
    if (geprueft === verzeichnis.fassung) return fotoFeier;
    geprueft = verzeichnis.fassung;

    const jetzt = feierJetzt();
    const neue = fotos.filter(({ name }) => !fotoFeier?.has(name));
    for (const { name } of neue) fotoFeier.set(name, jetzt);
    // An empty folder may only be out of reach for a moment.
    const zuViele = fotos.length > 0 && fotoFeier.size > fotos.length;
    if (zuViele) {
      const da = new Set(fotos.map(({ name }) => name));
      for (const name of fotoFeier.keys()) if (!da.has(name)) fotoFeier.delete(name);
    }
    if (neue.length > 0 || zuViele) sichern();
    return fotoFeier;
  }

  // The last guests' pictures must not show up at the next party.
  einstellungen.vorFeierwechsel(() => {
    verzeichnis.fotoIndexVergessen();
    fotoFeierLesen();
  });

  return {
    feierJetzt,
    ablageJeFeierAn,
    fotoFeierLesen,
    fotoFeierSetzen(name, feier = feierJetzt()) {
      (fotoFeier ?? fotoFeierLesen()).set(name, feier);
      sichern();
    },
    fotoFeierFilter(feier) {
      if (!ablageJeFeierAn() || feier === 'alle') return () => true;
      const zuordnung = fotoFeierLesen();
      const jetzt = feierJetzt();
      const ziel = feier ?? jetzt;
      return ({ name }) => (zuordnung.get(name) ?? jetzt) === ziel;
    },
    feierlisteAus(quelle) {
      feierliste = quelle;
    },
    feierliste: () => feierliste(),
    feierName(feier) {
      const projekt = feierliste().liste.find(({ id }) => id === feier);
      return projekt?.name || feier.replace(/^ev:/, '') || 'Ohne Projekt';
    },
  };
}
