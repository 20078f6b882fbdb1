/** Sheets among the rows that somebody changed: a planned party would go on printing on its own. */
import { verwenden, werDruckt } from '../../../vorlagen/seite/verwenden.ts';
import type { Zeilenstand } from './stand.ts';
import { LISTEN } from './tabellen.ts';

const ZEILEN = ['design-white-label.vorlagen.aktive-vorlage', 'editor.blatt.vorlage'];

/**
 * Asks who prints on them, and hands over what is not for the box. Answers what to say of it; null when
 * the operator took it back.
 */
export async function blaetterVergeben(stand: Zeilenstand): Promise<string | null> {
  const gesagt: string[] = [];
  for (const zeile of ZEILEN) {
    const id = String(stand.wert(zeile));
    if (id === String(stand.gespeichert(zeile))) continue;
    const name = LISTEN[zeile]?.find(([wert]) => wert === id)?.[1] ?? id;
    // Beside a running party, its card says when the box prints on it.
    const feier = await werDruckt(name, { live: true });
    if (feier === null) return null;
    if (!feier) continue;
    const { text } = await verwenden({ id, name }, feier, '');
    stand.verwerfen(zeile);
    gesagt.push(text);
  }
  return gesagt.join('. ');
}
