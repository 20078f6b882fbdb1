import { spaeter } from '../../gemeinsam/einstellung.ts';
import type { Webseite } from './webseite.ts';

export const WEBSEITE = {
  /** Absent while the operator has no website; `null` only on its way out. */
  webseite: spaeter<Webseite | null>(),
};
