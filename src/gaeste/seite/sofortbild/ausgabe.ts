/** Where the finished print goes: into the phone, to friends, to the wall. */
import type { Photoantwort } from '../../../fotos/gemeinsam/foto.ts';
import { element } from '../../../seite/bau.ts';
import { icon } from '../../../seite/public/icons.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { insAlbum } from '../abend.ts';
import { mitgeben, teiltDateien } from '../teilen.ts';
import { toast } from '../toast.ts';
import { absage } from '../zustellen.ts';
import { abzug, dateiname } from './abzug.ts';
import { konfetti } from './konfetti.ts';
import { FEHLER_MS, gilt, sofortbild, zeige } from './stand.ts';

const WARTET =
  'Gerade kein Netz. Dein Bild ist auf deinem Handy sicher und geht von selbst los, sobald du wieder im WLAN der Feier bist.';
const MISSLUNGEN = 'Das hat nicht geklappt. Versuch es gleich nochmal.';

const TEILT = teiltDateien('bild.jpg', 'image/jpeg');

/** The print on the done screen; the picture behind it has left the guest's hand. */
let fertiges: Blob | null = null;

/** A button rests while its work runs, so that a double tap does nothing twice. */
export async function waehrend<T>(
  knopf: HTMLButtonElement,
  arbeit: () => Promise<T>,
): Promise<T | undefined> {
  knopf.disabled = true;
  try {
    return await arbeit();
  } catch (fehler) {
    toast((fehler as Error).message || MISSLUNGEN, FEHLER_MS);
    return undefined;
  } finally {
    knopf.disabled = false;
  }
}

/** Sends the print to the wall, to a field of its own where the guest chose one. */
export async function hochladen(platz: number | null): Promise<Blob> {
  const karte = await abzug();
  sofortbild.aendern({ platz });
  const wo = platz === null ? '' : `&platz=${platz}`;
  try {
    const { photo } = await sofortbild.abschicken<Photoantwort>(
      `/api/photos?source=guest${wo}`,
      karte,
      (sicher) => toast(sicher ? WARTET : window.t('common.offenlassen'), FEHLER_MS),
    );
    insAlbum(photo.name, 'hoch');
    fertiges = karte;
    return karte;
  } catch (fehler) {
    throw new Error(absage(fehler, MISSLUNGEN));
  }
}

let gezeigt = '';
export function fertig(bild: Blob, text: string, fliegt: boolean): void {
  URL.revokeObjectURL(gezeigt);
  gezeigt = URL.createObjectURL(bild);
  const platz = element<HTMLImageElement>('fertigbild');
  platz.src = gezeigt;
  element('fertigtext').textContent = text;
  // What is held down there is the print only where the print shows.
  element('gedrueckt').hidden = !fliegt || TEILT;
  element('toast').style.display = 'none';
  zeige('doneStage');
  if (fliegt) neuStarten(platz, 'fliegt');
  else platz.classList.remove('fliegt');
  setTimeout(konfetti, 150);
  navigator.vibrate?.([18, 60, 18]);
}

async function teilen(): Promise<void> {
  const karte = sofortbild.stand.bild ? await abzug() : fertiges;
  if (!karte) return;
  const datei = new File([karte], dateiname(), { type: 'image/jpeg' });
  try {
    const wie = await mitgeben(datei, gilt.eventName || 'Sofortbild');
    if (wie === 'geladen') toast('Gesichert. Du findest es bei deinen Downloads.');
  } catch {
    toast('Teilen ging gerade nicht. Halt das Bild gedrückt, um es zu sichern.', FEHLER_MS);
  }
}

export function teilenAnschliessen(): void {
  for (const knopf of document.querySelectorAll<HTMLButtonElement>('.teilen')) {
    if (!TEILT) {
      knopf.querySelector('i')!.innerHTML = icon('herunterladen');
      knopf.querySelector('span')!.textContent = 'Sichern';
    }
    knopf.onclick = () => waehrend(knopf, teilen);
  }
}
