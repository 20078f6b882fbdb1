/** Address of a code; dark on white scans best. */
export const qrBild = (ziel: string, groesse: number, dunkel = '14141a'): string =>
  `/api/qr?size=${groesse}&dark=${dunkel}&light=ffffff&data=${encodeURIComponent(ziel)}`;
