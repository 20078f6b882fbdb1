/** What a guest is asked before a photo becomes a portrait. */
import { knopf } from '../../../booth/seite/dom.ts';
import { gastFragen } from '../../../booth/seite/frage.ts';
import { booth } from '../../../booth/seite/stand.ts';
import { satz } from '../../../booth/seite/texte.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { bau } from '../../../seite/bau.ts';
import { KENN_TEXT } from '../kennzeichen.ts';

/** Where the photo goes, and what the result will say of itself. */
export function kleingedrucktes(): HTMLElement {
  const { anbieter, anbieterEU, kennText, kennzeichnen } = booth.SETTINGS.kiDienst;
  const dienst = anbieter
    ? `Dienst: ${anbieter}${anbieterEU ? ', arbeitet in der EU' : ''}.`
    : anbieterEU && 'Der Dienst arbeitet in der EU.';
  const hinweis =
    kennzeichnen !== false && `Das Ergebnis trägt den Hinweis „${kennText || KENN_TEXT}“.`;
  const zeilen = [dienst, hinweis].flatMap((zeile) => (zeile ? [satz(zeile), ' '] : []));
  return bau('small', {}, ...zeilen);
}

/** The guest's answers by question; nothing when the guest would rather not. */
export async function fragenStellen(stil: string): Promise<Record<string, string> | undefined> {
  const antworten: Record<string, string> = {};
  for (const { id, frage, optionen } of eintrag(booth.SETTINGS.kiDienst.bausteine, stil)?.fragen ??
    []) {
    const antwort = await gastFragen<string>((waehlen) => [
      bau('h2', { class: 'titel' }, frage),
      bau(
        'div',
        { class: 'ki-antworten' },
        ...optionen.map((option) => knopf('taste', () => waehlen(option), option)),
      ),
      bau(
        'div',
        { class: 'tasten' },
        knopf('taste leise', () => waehlen(''), satz('Abbrechen')),
      ),
    ]);
    if (!antwort) return undefined;
    antworten[id] = antwort;
  }
  return antworten;
}
