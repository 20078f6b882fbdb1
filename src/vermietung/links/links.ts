import type { Rabatt } from '../gemeinsam/buchung.ts';

/** What prices and bookings ask the share links. */
export interface Links {
  /**
   * The valid link that a customer came through, and the discount that counts: its own, else that of
   * the valid link whose discount code the customer typed in. `link` names whose it is.
   */
  linkRabattFinden(
    code: unknown,
    getippt: unknown,
  ): { link?: { code: string }; rabatt?: Rabatt & { link: string } };
  /** Counts a booking that came through a link; an unknown code does nothing. */
  linkZaehlen(code: string, was: 'angefragt'): void;
}

/** No links yet: nobody gets a discount. */
export function links(): Links {
  return {
    linkRabattFinden: () => ({}),
    linkZaehlen: () => {},
  };
}
