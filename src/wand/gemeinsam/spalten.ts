const SPALTEN_HOECHSTENS = 10;
const ABSTAND = 8;

/** Into how many columns pictures of 4:3 go to become as large as an area allows. */
export function mosaikRaster(zahl: number, breite: number, hoehe: number): number {
  let beste = { spalten: 1, groesse: 0 };
  for (let spalten = 1; spalten <= SPALTEN_HOECHSTENS; spalten++) {
    const zeilen = Math.ceil(zahl / spalten);
    const b = (breite - ABSTAND * (spalten - 1)) / spalten;
    const h = (hoehe - ABSTAND * (zeilen - 1)) / zeilen;
    const groesse = Math.min(b, (h * 4) / 3);
    if (groesse > beste.groesse) beste = { spalten, groesse };
  }
  return beste.spalten;
}
