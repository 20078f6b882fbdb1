import { holen } from '../../../seite/netz.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';
import type { Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { quelle } from './konsole.ts';

/** The print templates of the box, and which of them print. */
export const vorlagen = quelle(() => holen<Vorlagenbestand>('/api/templates'));

export const bestand = (): readonly Vorlage[] => vorlagen.da?.templates ?? [];
