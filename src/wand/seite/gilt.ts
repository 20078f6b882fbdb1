import { lesen } from '../../seite/netz.ts';

const enthaelt = (ist: unknown, soll: unknown): boolean =>
  typeof soll === 'object' && soll !== null && !Array.isArray(soll)
    ? Object.entries(soll).every(([feld, wert]) =>
        enthaelt((ist as Record<string, unknown> | null | undefined)?.[feld], wert),
      )
    : JSON.stringify(ist) === JSON.stringify(soll);

/** Whether walls go by what was just saved: a running event may bring values of its own. */
export const giltJetzt = async (gespeichert: object): Promise<boolean> =>
  enthaelt(await lesen('/api/settings'), gespeichert);

export const EVENT_HAT_EIGENE =
  'Gespeichert, aber das laufende Event hat eigene Werte. Ändere sie im Projekt.';
