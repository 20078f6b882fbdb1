import { spaeter } from '../../gemeinsam/einstellung.ts';

export const SUPPORT = {
  /** Errors are told to the central service only once the operator has agreed. */
  support: spaeter<{ fehlerMelden?: boolean }>(),
};
