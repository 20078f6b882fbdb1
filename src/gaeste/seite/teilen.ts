import { herunterladen } from '../../seite/herunterladen.ts';

/** Whether the phone's share sheet takes such files. Pages of the box's own Wi-Fi have none. */
export function teilbar(files: File[]): boolean {
  try {
    return navigator.canShare?.({ files }) === true;
  } catch {
    return false;
  }
}

/** The same before there is a file. */
export const teiltDateien = (name: string, type: string): boolean =>
  teilbar([new File(['x'], name, { type })]);

/** Whoever closes the phone's share sheet again has done nothing wrong. */
export async function teilen(was: ShareData): Promise<void> {
  try {
    await navigator.share(was);
  } catch (fehler) {
    if ((fehler as Error).name !== 'AbortError') throw fehler;
  }
}

/** Into the phone's share sheet, else into its downloads; answers which of them it was. */
export async function mitgeben(datei: File, title: string): Promise<'geteilt' | 'geladen'> {
  if (teilbar([datei])) {
    await teilen({ files: [datei], title });
    return 'geteilt';
  }
  herunterladen(datei, datei.name);
  return 'geladen';
}
