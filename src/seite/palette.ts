/** The first of these page variables that is set on or above an element. */
export function variable(element: Element, namen: readonly string[], sonst: string): string {
  const stil = getComputedStyle(element);
  for (const name of namen) {
    const wert = stil.getPropertyValue(name).trim();
    if (wert) return wert;
  }
  return sonst;
}

export interface Palette {
  akzent: string;
  pink: string;
  minze: string;
  weiss: string;
}

/** The colours of the operator's design, the occasion and the look, as they hold at an element. */
export function palette(element: Element): Palette {
  return {
    akzent: variable(element, ['--cd-akzent', '--k-sonne'], '#FFC83D'),
    pink: variable(element, ['--k-pink'], '#FF3D7F'),
    minze: variable(element, ['--k-minze'], '#2EE6A8'),
    weiss: '#FFFFFF',
  };
}
