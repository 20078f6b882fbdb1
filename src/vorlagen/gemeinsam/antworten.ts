import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Vorlage } from './vorlage.ts';

export interface Vorlagenbestand {
  templates: Vorlage[];
  /** Ids of those that print. */
  active: Settings['active'];
}

/** Names of planned parties, by the id of the template that prints for them. */
export type GeplanteVorlagen = Readonly<Record<string, string>>;

export interface Vorlagenantwort {
  ok: true;
  template: Vorlage;
}

export interface Vorlagenwahl extends Pick<Vorlagenbestand, 'active'> {
  ok: true;
  /** The running party, where it goes on printing on sheets of its own. */
  erstNach?: string;
}
