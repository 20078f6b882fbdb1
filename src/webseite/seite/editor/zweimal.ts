/** A button that asks in its own label, and acts when it is pressed again soon after. */
export function zweimal(ms: number, zeichnen: () => void) {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  let gefragt: string | undefined;
  function setzen(was?: string): void {
    clearTimeout(uhr);
    gefragt = was;
    if (was !== undefined) uhr = setTimeout(setzen, ms);
    zeichnen();
  }
  /** Whether the next press counts; `was` tells apart what one button does to several things. */
  const scharf = (was = '') => gefragt === was;
  return {
    scharf,
    druecken(tun: () => void, was = ''): void {
      const nochmal = scharf(was);
      setzen(nochmal ? undefined : was);
      if (nochmal) tun();
    },
  };
}
