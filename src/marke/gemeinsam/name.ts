/** What a box is called before its operator gives it a name. */
export const PRODUKT = 'Velmaris';

/** The operator's own name; empty while there is only that of the product. */
export const eigenerName = (name: string | undefined): string =>
  name && name !== PRODUKT ? name : '';

/** A text with the operator's name in place of the product's; his own may hold that, and stays as it is. */
export function umbenannt(text: string, produkt: RegExp, name: string): string {
  const teile = name ? text.split(name) : [text];
  return teile.map((teil) => teil.replace(produkt, () => name)).join(name);
}
