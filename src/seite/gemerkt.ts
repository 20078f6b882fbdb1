/** A text that this browser remembers; null for none, or where storage is switched off. */
export function gemerkterText(schluessel: string): string | null {
  try {
    return localStorage.getItem(schluessel);
  } catch {
    return null;
  }
}

export function textMerken(schluessel: string, text: string): void {
  try {
    localStorage.setItem(schluessel, text);
  } catch {}
}

/** The same for any other value, as JSON. */
export function gemerkt<T>(schluessel: string): T | null {
  try {
    return JSON.parse(gemerkterText(schluessel) ?? 'null');
  } catch {
    return null;
  }
}

export const merken = (schluessel: string, wert: unknown): void =>
  textMerken(schluessel, JSON.stringify(wert));

/** What `kurzMerken` keeps. */
export function kurzGemerkt(schluessel: string): string | null {
  try {
    return sessionStorage.getItem(schluessel);
  } catch {
    return null;
  }
}

/** The same for as long as this browser tab lives. */
export function kurzMerken(schluessel: string, text: string): void {
  try {
    sessionStorage.setItem(schluessel, text);
  } catch {}
}
