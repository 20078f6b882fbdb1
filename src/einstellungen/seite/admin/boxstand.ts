/** What the box says of itself, which several cards and the frame show. */
import type { Bereitschaft } from '../../../cockpit/gemeinsam/start.ts';
import type { Version } from '../../../huelle/gemeinsam/version.ts';
import type { Boxinfo, Boxstatus } from '../../../kern/gemeinsam/auskunft.ts';
import { holen } from '../../../seite/netz.ts';
import { quelle } from './konsole.ts';

export const boxinfo = quelle(() => holen<Boxinfo>('/api/info'));
export const boxversion = quelle(() => holen<Version>('/api/version'));
export const boxstatus = quelle(() => holen<Boxstatus>('/api/status'));

/** The hosted edition has no printer. */
export const druckt = () => boxinfo.da?.edition !== 'cloud';

/** Whether a party could begin now, and what is in its way. */
export const bereitschaft = quelle(() => holen<Bereitschaft>('/api/start'));
