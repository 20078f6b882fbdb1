/** A sheet's size on the screen, and how finely it is painted. */
export interface Mass {
  b: number;
  h: number;
  /** Canvas pixels for one print pixel. */
  massstab: number;
}

/** How a sheet of b × h print pixels fits into a place of the screen. */
export function einpassen(blatt: { b: number; h: number }, breite: number, hoehe: number): Mass {
  const dichte = window.devicePixelRatio || 1;
  const massstab = Math.min(hoehe / blatt.h, breite / blatt.b) * dichte;
  return { b: (blatt.b * massstab) / dichte, h: (blatt.h * massstab) / dichte, massstab };
}

/**
 * The previews of a long list. Each is painted once, shortly before it comes into sight, and kept
 * for as long as the page is open; its place has its size from the start.
 */
export function vorschaustapel<T>(malen: (canvas: HTMLCanvasElement, was: T) => Promise<unknown>) {
  const fertige = new Map<string, HTMLCanvasElement>();
  const inhalte = new WeakMap<Element, T>();
  const schlange: HTMLCanvasElement[] = [];
  let laeuft = false;

  async function abarbeiten() {
    if (laeuft) return;
    laeuft = true;
    for (let canvas = schlange.shift(); canvas; canvas = schlange.shift()) {
      const was = inhalte.get(canvas);
      // Whoever filters quickly has left it behind: it is painted when it comes back.
      if (!canvas.isConnected) beobachter.observe(canvas);
      else if (was) await malen(canvas, was).catch(console.error);
    }
    laeuft = false;
  }

  const beobachter = new IntersectionObserver(
    (treffer) => {
      for (const { isIntersecting, target } of treffer) {
        if (!isIntersecting) continue;
        beobachter.unobserve(target);
        schlange.push(target as HTMLCanvasElement);
      }
      abarbeiten();
    },
    { rootMargin: '800px 0px' },
  );

  return (schluessel: string, was: T, { b, h }: Mass): HTMLCanvasElement => {
    const schon = fertige.get(schluessel);
    if (schon) return schon;
    const canvas = document.createElement('canvas');
    canvas.style.width = `${b}px`;
    canvas.style.height = `${h}px`;
    fertige.set(schluessel, canvas);
    inhalte.set(canvas, was);
    beobachter.observe(canvas);
    return canvas;
  };
}
