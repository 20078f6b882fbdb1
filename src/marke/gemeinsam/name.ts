/** What a box is called before its operator gives it a name. */
export const PRODUKT = 'Velmaris';

/** The operator's own name; empty while there is only that of the product. */
export const eigenerName = (name: string | undefined): string =>
  name && name !== PRODUKT ? name : '';
