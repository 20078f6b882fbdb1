import { join } from 'node:path';

/** Names that Windows gives to devices, whatever extension follows. */
const GERAET = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;

/**
 * The path of a file directly in a folder, when the name came from outside. `null` for everything
 * that could lead elsewhere: separators, dot names, control characters, streams, device names.
 */
export function dateiIn(ordner: string, name: unknown): string | null {
  if (typeof name !== 'string' || name === '' || name.length > 255) return null;
  // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what it looks for
  if (/[/\\:\u0000-\u001f]/.test(name) || /^\.+$/.test(name)) return null;
  if (/[. ]$/.test(name) || GERAET.test(name)) return null;
  return join(ordner, name);
}
