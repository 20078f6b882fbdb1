import { appendFileSync, mkdirSync, statSync, truncateSync } from 'node:fs';
import { dirname } from 'node:path';

/**
 * Appends a line that begins with its time. A file above the limit starts afresh: a log that fills
 * the disk of a box is worse than none. So is one that ends the program, so failures are ignored.
 */
export function logzeile(datei: string, text: string, hoechstens: number, ende = '\n'): void {
  try {
    mkdirSync(dirname(datei), { recursive: true });
    if ((statSync(datei, { throwIfNoEntry: false })?.size ?? 0) > hoechstens) truncateSync(datei);
    appendFileSync(datei, `${new Date().toISOString()}  ${text}${ende}`);
  } catch {}
}
