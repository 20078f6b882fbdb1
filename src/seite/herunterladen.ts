import { bau } from './bau.ts';

/** Hands the browser a file to keep. */
export function herunterladen(inhalt: Blob, name: string): void {
  const adresse = URL.createObjectURL(inhalt);
  bau('a', { href: adresse, download: name }).click();
  // Some browsers begin to read it only now.
  setTimeout(() => URL.revokeObjectURL(adresse), 4000);
}
