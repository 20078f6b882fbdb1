/** The AI portrait of a photo, as far as the booth does it without its add-on. */
import type { Gemaltes } from '../../ki/gemeinsam/portraet.ts';
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { inhaltVon } from '../../seite/netz.ts';
import { ARBEIT_MS, alsJson, boxFragen } from './anfrage.ts';
import { knopf } from './dom.ts';
import { frageWeg, gastFragen } from './frage.ts';
import { booth, naechstesBild } from './stand.ts';
import { anStation } from './stationen.ts';
import { L, meldungVon, satz, toast } from './texte.ts';

export interface KiStil {
  name: string;
  prompt: string;
}

const EINWILLIGUNG =
  'Für das KI-Porträt schickt die Box dein Foto an einen Bild-Dienst im Internet und bekommt es verwandelt zurück. Einverstanden?';

/** Changes the result and its picture on the screen. */
export function ergebnisErsetzen(dataUrl: string): void {
  if (!booth.lastCapture) return;
  booth.lastCapture.dataUrl = dataUrl;
  element<HTMLImageElement>('reviewMedia').src = dataUrl;
}

export const kiKnopfZeigen = ersetzbar('kiKnopfZeigen', (): void => {
  const { lastCapture, SETTINGS, kiOriginal } = booth;
  const k = element('kiBtn');
  const { enabled, stile } = SETTINGS.aiArt ?? {};
  // The styles stay at the box itself: a tablet has none to offer.
  const moeglich = enabled && stile !== undefined;
  k.hidden = !moeglich || lastCapture?.type !== 'image' || lastCapture.isStrip;
  k.querySelector('.text')!.textContent = L(kiOriginal ? 'Original zurück' : 'KI-Porträt');
  element('kiStilRow').hidden = true;
});

/** Clears away what a guest has left open who went away in the middle. */
export function kiAufhoeren(): void {
  frageWeg();
  element('kiWarten').hidden = true;
}
anStation('runde', kiAufhoeren);

/** Asks the guest once in a round whether the photo may leave the box. */
export async function einwilligen(nein: string, ...mehr: Node[]): Promise<boolean> {
  if (booth.kiErlaubtRunde === booth.RUNDE) return true;
  const ja = await gastFragen<boolean>((antworten) => [
    bau('p', {}, booth.SETTINGS.aiArt.hinweis?.trim() || satz(EINWILLIGUNG)),
    ...mehr,
    bau(
      'div',
      { class: 'tasten' },
      knopf('taste', () => antworten(false), satz(nein)),
      knopf('taste gross', () => antworten(true), satz('Ja, verwandeln')),
    ),
  ]);
  if (ja) booth.kiErlaubtRunde = booth.RUNDE;
  return ja === true;
}

export const kiEinwilligung = ersetzbar('kiEinwilligung', () => einwilligen('Lieber nicht'));

export const kiVerwandeln = ersetzbar('kiVerwandeln', async (stil: KiStil): Promise<void> => {
  const aufnahme = booth.lastCapture;
  element('kiStilRow').hidden = true;
  if (!aufnahme || !(await kiEinwilligung())) return;
  const wartet = element('kiWarten');
  wartet.hidden = false;
  try {
    const auftrag = { image: aufnahme.dataUrl, prompt: stil.prompt };
    const antwort = await boxFragen('/api/aiart', alsJson(auftrag), ARBEIT_MS);
    const inhalt = await inhaltVon<Gemaltes>(antwort);
    if (!inhalt.ok) throw new Error(inhalt.error || 'Der KI-Dienst hat nicht geantwortet');
    // The guest may have gone on while the service painted.
    if (booth.lastCapture !== aufnahme) return;
    booth.kiOriginal ??= aufnahme.dataUrl;
    naechstesBild();
    ergebnisErsetzen(inhalt.image);
  } catch (fehler) {
    if (booth.lastCapture === aufnahme) {
      toast(meldungVon(fehler, 'KI-Portraet fehlgeschlagen').slice(0, 90));
    }
  } finally {
    if (booth.lastCapture === aufnahme) {
      wartet.hidden = true;
      kiKnopfZeigen();
    }
  }
});

function stileZeigen() {
  if (booth.kiOriginal) {
    ergebnisErsetzen(booth.kiOriginal);
    booth.kiOriginal = null;
    return kiKnopfZeigen();
  }
  const stile = booth.SETTINGS.aiArt.stile ?? [];
  if (!stile.length) return toast('Keine KI-Stile eingerichtet');
  const reihe = element('kiStilRow');
  reihe.replaceChildren(
    ...stile.map((stil) => knopf('chip', () => kiVerwandeln(stil), L(stil.name))),
  );
  reihe.hidden = !reihe.hidden;
}

export const kiVerdrahten = (): void => element('kiBtn').addEventListener('click', stileZeigen);
