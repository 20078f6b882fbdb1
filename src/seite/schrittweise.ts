/**
 * Long work on the page's own thread, written as steps: the same code does it at a stretch, or lets
 * the page answer in between.
 */
import { warten } from './bereit.ts';

export type Schritte<T> = Generator<void, T>;

/** A finger doesn't notice that long. */
const AM_STUECK_MS = 12;

export function amStueck<T>(arbeit: Schritte<T>): T {
  for (;;) {
    const { done, value } = arbeit.next();
    if (done) return value;
  }
}

export async function mitPausen<T>(arbeit: Schritte<T>): Promise<T> {
  for (let seit = performance.now(); ; ) {
    const { done, value } = arbeit.next();
    if (done) return value;
    if (performance.now() - seit < AM_STUECK_MS) continue;
    await warten(0);
    seit = performance.now();
  }
}
