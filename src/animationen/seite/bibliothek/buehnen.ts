/** Starts something that moves and answers how to end it. */
export type Vorfuehrung = () => () => void;

/** Stages that play only while they are on the screen: dozens at once would stop any computer. */
export function buehnen() {
  const stuecke = new Map<Element, { starten: Vorfuehrung; beenden?: (() => void) | undefined }>();
  const waechter = new IntersectionObserver((eintraege) => {
    for (const { target, isIntersecting } of eintraege) {
      const stueck = stuecke.get(target);
      if (!stueck) continue;
      stueck.beenden?.();
      stueck.beenden = isIntersecting ? stueck.starten() : undefined;
    }
  });
  return {
    aufnehmen(ort: Element, starten: Vorfuehrung) {
      stuecke.set(ort, { starten });
      waechter.observe(ort);
    },
    /** Begins anew what is playing. */
    neu() {
      for (const stueck of stuecke.values()) {
        if (!stueck.beenden) continue;
        stueck.beenden();
        stueck.beenden = stueck.starten();
      }
    },
    ende() {
      waechter.disconnect();
      for (const { beenden } of stuecke.values()) beenden?.();
    },
  };
}
