import { readdirSync } from 'node:fs';
import { WURZEL } from './einrichten.mjs';

/**
 * All files below a folder of the repository that pass, as paths with slashes, in stable order.
 * @param {string} ordner
 * @param {(pfad: string) => boolean} passt
 */
export function dateienUnter(ordner, passt = () => true) {
  return readdirSync(`${WURZEL}${ordner}`, { recursive: true, withFileTypes: true })
    .filter((e) => e.isFile())
    .map((e) => `${(e.parentPath ?? e.path).slice(WURZEL.length)}/${e.name}`.replaceAll('\\', '/'))
    .filter(passt)
    .sort();
}
