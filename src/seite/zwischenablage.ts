/** Puts a text on the clipboard; false where the browser forbids it, as on every page without TLS. */
export async function inZwischenablage(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
