/** What the operator's account answers when a website goes online: the order that does it. */
export interface Kontoauftrag {
  auftrag?: string;
}

/** Where a picture came to lie. */
export interface Kontobild {
  file?: { url?: string };
}
