/** What this browser remembers, as JSON; null for nothing, or where storage is switched off. */
export function gemerkt<T>(schluessel: string): T | null {
  try {
    return JSON.parse(localStorage.getItem(schluessel) ?? 'null');
  } catch {
    return null;
  }
}

export function merken(schluessel: string, wert: unknown): void {
  try {
    localStorage.setItem(schluessel, JSON.stringify(wert));
  } catch {}
}
