/** What a guest is asked before a photo becomes a portrait. */
import { knopf } from '../../../booth/seite/dom.ts';
import { einwilligungstext, kiFragen } from '../../../booth/seite/ki.ts';
import { booth } from '../../../booth/seite/stand.ts';
import { L, satz } from '../../../booth/seite/texte.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { bau } from '../../../seite/bau.ts';
import { KENN_TEXT } from '../kennzeichen.ts';

/** Where the photo goes, and what the result will say of itself. */
function kleingedrucktes(): string {
  const { anbieter, anbieterEU, kennText, kennzeichnen } = booth.SETTINGS.kiDienst;
  const dienst = anbieter
    ? `Dienst: ${anbieter}${anbieterEU ? ', arbeitet in der EU' : ''}.`
    : anbieterEU && 'Der Dienst arbeitet in der EU.';
  const hinweis =
    kennzeichnen !== false && `Das Ergebnis trägt den Hinweis „${kennText || KENN_TEXT}“.`;
  return [dienst, hinweis].flatMap((zeile) => (zeile ? [L(zeile)] : [])).join(' ');
}

/** Asks once in a round whether the photo may leave the box. */
export async function einwilligen(): Promise<boolean> {
  if (booth.kiErlaubtRunde === booth.RUNDE) return true;
  const ja = await kiFragen<boolean>((antworten) => [
    bau('p', {}, einwilligungstext()),
    bau('small', {}, kleingedrucktes()),
    bau(
      'div',
      { class: 'tasten' },
      knopf('taste', () => antworten(false), satz('Lieber ohne KI')),
      knopf('taste gross', () => antworten(true), satz('Ja, verwandeln')),
    ),
  ]);
  if (ja) booth.kiErlaubtRunde = booth.RUNDE;
  return ja === true;
}

/** The guest's answers by question; nothing when the guest would rather not. */
export async function fragenStellen(stil: string): Promise<Record<string, string> | undefined> {
  const antworten: Record<string, string> = {};
  for (const { id, frage, optionen } of eintrag(booth.SETTINGS.kiDienst.bausteine, stil)?.fragen ??
    []) {
    const antwort = await kiFragen<string>((waehlen) => [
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
