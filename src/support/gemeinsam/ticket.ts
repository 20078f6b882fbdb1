export const TICKETSTATUS = ['offen', 'beantwortet', 'geschlossen'] as const;
export const PRIORITAETEN = ['niedrig', 'normal', 'hoch'] as const;

/** A question to the operator, with all that was said since. */
export interface Ticket {
  id: string;
  /** Whoever holds it may read and reply. */
  token: string;
  subject: string;
  name: string;
  /** Mail address or phone. */
  contact: string;
  status: (typeof TICKETSTATUS)[number];
  priority: (typeof PRIORITAETEN)[number];
  created: string;
  updated: string;
  messages: { from: 'customer' | 'support'; text: string; time: string }[];
}

/** An open ticket as another of the operator's boxes reads it, with its last message. */
export type Ticketauszug = Pick<Ticket, 'id' | 'subject' | 'name' | 'status'> & { text: string };
