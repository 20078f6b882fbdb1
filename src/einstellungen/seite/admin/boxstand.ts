/** What the box says of itself, which several cards and the frame show. */
import { holen } from '../../../seite/netz.ts';
import type { Settings } from '../../gemeinsam/vorgaben.ts';
import { quelle } from './konsole.ts';

interface Boxinfo {
  edition: string;
  base: string;
  urls: Record<string, string>;
}
export interface NeueVersion {
  version: string;
  url?: string;
  notes?: string;
  pflicht?: boolean;
  mindestens?: string;
  gesperrt?: boolean;
}
interface Boxstatus {
  photos: number;
  clients: Record<string, number>;
  uptime: number;
  warteschlange: number;
  neueVersion: NeueVersion | null;
  settings: Settings;
}

export const boxinfo = quelle(() => holen<Boxinfo>('/api/info'));
export const boxversion = quelle(() => holen<{ version: string }>('/api/version'));
export const boxstatus = quelle(() => holen<Boxstatus>('/api/status'));

/** The hosted edition has no printer. */
export const druckt = () => boxinfo.da?.edition !== 'cloud';

export interface Bereitschaft {
  gruss: string;
  event: { name: string; tagline: string; ausDerCloud: boolean };
  bereitschaft: { was: string; stand: 'gut' | 'achtung' | 'fehlt'; text: string; wohin?: string }[];
  bereit: boolean;
  offen: number;
}

/** Whether a party could begin now, and what is in its way. */
export const bereitschaft = quelle(() => holen<Bereitschaft>('/api/start'));
