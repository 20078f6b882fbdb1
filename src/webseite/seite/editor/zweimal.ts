/** A button that asks in its own label, and acts when it is pressed again soon after. */
export function zweimal(ms: number, zeichnen: () => void) {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  function entschaerfen(): void {
    clearTimeout(uhr);
    uhr = undefined;
    zeichnen();
  }
  return {
    /** Whether the next press counts. */
    get scharf() {
      return uhr !== undefined;
    },
    druecken(tun: () => void): void {
      if (uhr !== undefined) {
        entschaerfen();
        tun();
        return;
      }
      uhr = setTimeout(entschaerfen, ms);
      zeichnen();
    },
  };
}
