import { appendFileSync, statSync, truncateSync } from 'node:fs';

/**
 * Appends a line that begins with its time. A file above the limit starts afresh: a log that fills
 * the disk of a box is worse than none. So is one that ends the program, so failures are ignored.
 */
export function logzeile(datei: string, text: string, hoechstens: number, ende = '\n'): void {
  try {
    if ((statSync(datei, { throwIfNoEntry: false })?.size ?? 0) > hoechstens) truncateSync(datei);
    appendFileSync(datei, `${new Date().toISOString()}  ${text}${ende}`);
  } catch {}
}
