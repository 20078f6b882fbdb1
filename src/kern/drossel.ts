/** So many times within so long for each visitor; what was refused does not count. */
export interface Drossel {
  voll(wer: string): boolean;
  zaehlen(wer: string): void;
}

const BESUCHER_HOECHSTENS = 5000;

export function drossel(hoechstens: number, fensterMs: number): Drossel {
  const zeiten = new Map<string, number[]>();
  const letzte = (wer: string) =>
    (zeiten.get(wer) ?? []).filter((zeit) => zeit > Date.now() - fensterMs);

  return {
    voll: (wer) => letzte(wer).length >= hoechstens,
    zaehlen(wer) {
      if (zeiten.size >= BESUCHER_HOECHSTENS) {
        for (const einer of zeiten.keys()) if (letzte(einer).length === 0) zeiten.delete(einer);
      }
      zeiten.set(wer, [...letzte(wer), Date.now()]);
    },
  };
}
