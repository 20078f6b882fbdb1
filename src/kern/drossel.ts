/** So many times within so long for each visitor; what was refused does not count. */
export interface Drossel {
  voll(wer: string): boolean;
  /** Answers how many times are left. */
  zaehlen(wer: string): number;
  /** Milliseconds until there is room again, for somebody who has none. */
  wartezeit(wer: string): number;
  vergessen(wer: string): void;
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
      const alle = [...letzte(wer), Date.now()];
      zeiten.set(wer, alle);
      return hoechstens - alle.length;
    },
    wartezeit: (wer) => Math.max(0, (letzte(wer)[0] ?? 0) + fensterMs - Date.now()),
    vergessen: (wer) => void zeiten.delete(wer),
  };
}
