import { existsSync } from 'node:fs';
import type { Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { istSatz } from '../gemeinsam/pruefen.ts';
import { inhaltGleich } from '../gemeinsam/vergleich.ts';
import type { Daten } from '../kern/speicher.ts';
import type { Anlassblaetter } from './anlassblaetter.ts';
import type { Vorlage } from './gemeinsam/vorlage.ts';

const ARTEN = ['single', 'strip'] as const;

export interface Vorrat {
  daten: Daten;
  settings: Pick<Settings, 'active' | 'anlass' | 'uxnNeutral'>;
  blaetter: Anlassblaetter;
  /** The templates that earlier versions brought along. */
  fruehere: readonly Vorlage[];
}

/**
 * Reads the stored templates and brings them up to the sheets of this version. What the operator
 * made, changed or prints stays, and nothing is removed or replaced without a backup.
 */
export function vorlagenLaden({ daten, settings, blaetter, fruehere }: Vorrat): Vorlage[] {
  const werk = blaetter.werk();
  const gespeichert = daten.loadJson(daten.pfad('config', 'templates.json'), werk).filter(istSatz);
  const vorhanden = new Set(gespeichert.map((vorlage) => vorlage.id));
  let liste = [...gespeichert, ...werk.filter(({ id }) => !vorhanden.has(id))];

  /** Keeps the list as it is now, once in the life of a box; answers whether the backup exists. */
  function gesichert(name: string): boolean {
    const datei = daten.pfad('config', name);
    if (existsSync(datei)) return true;
    try {
      daten.saveJson(datei, liste);
    } catch {}
    return existsSync(datei);
  }

  const aktiv = Object.values(settings.active);
  const ausgedient = liste.filter(
    (vorlage) =>
      !aktiv.includes(vorlage.id) &&
      fruehere.some((alte) => alte.id === vorlage.id && inhaltGleich(alte, vorlage)),
  );
  // Boxes have brought these along since the program before this one, which counted up to 1.31.4.
  if (ausgedient.length > 0 && gesichert('templates.vor-1.31.4.json')) {
    liste = liste.filter((vorlage) => !ausgedient.includes(vorlage));
  }

  for (const art of ARTEN) {
    if (liste.some((vorlage) => vorlage.id === settings.active[art])) continue;
    const erste = werk.find((vorlage) => vorlage.kind === art);
    if (erste) settings.active[art] = erste.id;
  }

  const erneuert = liste.map(
    (vorlage) => (blaetter.unveraendert(vorlage) && blaetter.neu(vorlage.id)) || vorlage,
  );
  const neueFassungen = erneuert.some((vorlage, i) => vorlage !== liste[i]);
  if (neueFassungen && gesichert('templates.vor-uxv.json')) liste = erneuert;

  if (!settings.anlass && !settings.uxnNeutral) {
    neutralStellen(liste, settings, blaetter);
    settings.uxnNeutral = true;
  }
  return liste;
}

/** Boxes without an occasion used to print the sheets of a company party. */
function neutralStellen(
  liste: readonly Vorlage[],
  settings: Vorrat['settings'],
  blaetter: Anlassblaetter,
): void {
  const firma = blaetter.fuer('firmenfeier');
  const neutral = blaetter.fuer('neutral');
  for (const art of ARTEN) {
    const [alt, neu] = [firma?.[art], neutral?.[art]];
    if (!alt || !neu || settings.active[art] !== alt.id) continue;
    const unveraendert = liste.some((vorlage) => inhaltGleich(vorlage, alt));
    if (unveraendert && liste.some(({ id }) => id === neu.id)) settings.active[art] = neu.id;
  }
}
