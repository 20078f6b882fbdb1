const WIEDER_MS = 5000;

const offene = new Set<() => Promise<boolean>>();
let uhr: ReturnType<typeof setTimeout> | undefined;

/**
 * Does each of these, and does it again by itself until it answers that the box has told what it needs:
 * a phone may open a page at the edge of the Wi-Fi, or out of its own memory. Ends after the first try.
 */
export async function nachfragen(...teile: readonly (() => Promise<boolean>)[]): Promise<void> {
  for (const teil of teile) offene.add(teil);
  await Promise.all(
    teile.map(async (teil) => {
      if (await teil()) offene.delete(teil);
    }),
  );
  planen();
}

/** The same from the next try on: what has just failed is told meanwhile, and can be read. */
export function gleichNachfragen(teil: () => Promise<boolean>): void {
  offene.add(teil);
  planen();
}

function planen(): void {
  clearTimeout(uhr);
  if (offene.size > 0) uhr = setTimeout(() => nachfragen(...offene), WIEDER_MS);
}
