/** "1 Anfrage", "3 Anfragen" */
export const gezaehlt = (zahl: number, eins: string, mehrere: string): string =>
  `${zahl} ${zahl === 1 ? eins : mehrere}`;
