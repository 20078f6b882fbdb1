import type { Platz } from '../../vorlagen/gemeinsam/vorlage.ts';

/** What the box tells of its portraits, to the booth, to the operator and to the guest's phone. */

/** AI pictures cost the operator money: how many the running party may have and has had. */
export interface Credits {
  /** 0 for as many as the guests like. */
  proFeier: number;
  verbraucht: number;
  /** `null` without a limit. */
  rest: number | null;
}

export interface KiStand {
  /** The operator offers portraits and has named a service. */
  an: boolean;
  credits: Credits;
  leer: boolean;
  /** Whether the service answered last; `null` while nobody knows. */
  erreichbar: boolean | null;
  kennzeichnen: boolean;
  kennText: string;
  anbieterEU: boolean;
}

export interface Portraetstand {
  stand: 'laeuft' | 'fertig' | 'fehler';
  stil: string;
  /** How long it took, or takes already. */
  sekunden: number;
  /** Why it failed, as a sentence for the guest. */
  fehler?: string;
  /** It failed because the service cannot be reached. */
  offline: boolean;
  /** Address of the picture once it is there. */
  bild: string | null;
  kennzeichnen: boolean;
  kennText: string;
  /** Where the photo lies on its sheet, when the booth told. */
  platz?: Platz | undefined;
}

export const MISSLUNGEN = 'Das KI-Porträt hat diesmal nicht geklappt.';

/** What the service said or sent is for the operator; a guest reads a plain sentence instead. */
export const fuerGaeste = (fehler: string): string =>
  fehler.startsWith('KI-Dienst ') ? MISSLUNGEN : fehler;

/** A picture that the service has painted. */
export interface Gemaltes {
  ok: true;
  /** Address of the picture, or its data. */
  image: string;
}

export interface Portraetauftrag {
  ok: true;
  id: string;
  /** Where the guest's phone follows it. */
  link: string;
}
