/** One picture of the film as large as the phone. */
import { apfelweg } from '../../../gaeste/seite/apfelweg.ts';
import { teilen } from '../../../gaeste/seite/teilen.ts';
import { bau, element } from '../../../seite/bau.ts';
import { blaettern } from '../../../seite/blaettern.ts';
import { dateiHolen } from '../../../seite/dateiholen.ts';
import '../../../seite/doppelklick.ts';
import type { Gaststand } from '../../gemeinsam/kamera.ts';
import { bestellen, grund, melden, stand } from './stand.ts';

/** Others may be in the queue of the printer. */
const DRUCKEN_MS = 180_000;

let nummer = 0;
const bilder = () => stand.kamera?.bilder ?? [];
/** What the guest sees, whatever has come into the film since. */
let gezeigtes: Gaststand['bilder'][number] | undefined;

function abzugZeigen(): void {
  const { abzuegeUebrig = 0, druckenMoeglich } = stand.kamera ?? {};
  element('abzug').hidden = abzuegeUebrig === 0 || !druckenMoeglich || gezeigtes?.type === 'video';
}

/** Steps beyond either end come in again at the other. */
export function ansehen(k: number): void {
  const alle = bilder();
  nummer = (k + alle.length) % alle.length;
  const bild = alle[nummer];
  if (!bild) return;
  gezeigtes = bild;
  const { name, type, url: src } = bild;
  const clip = { src, controls: true, autoplay: true, loop: true, playsinline: true };
  element('bildfeld').replaceChildren(
    type === 'video' ? bau('video', clip) : bau('img', { src, alt: `Bild ${nummer + 1}` }),
  );
  element('bildzahl').textContent = `${nummer + 1} / ${alle.length}`;
  const sichern = element<HTMLAnchorElement>('sichern');
  sichern.href = src;
  sichern.download = name;
  abzugZeigen();
  element('apfelweg').textContent = apfelweg(type);
  const ansicht = element<HTMLDialogElement>('ansicht');
  if (!ansicht.open) ansicht.showModal();
}

async function weitergeben(): Promise<void> {
  const bild = gezeigtes;
  if (!bild) return;
  const title = stand.kamera?.name ?? '';
  try {
    const files = [await dateiHolen(bild.url, bild.name)];
    const alsDatei = navigator.canShare?.({ files });
    await teilen(alsDatei ? { files, title } : { url: location.origin + bild.url, title });
  } catch {
    // The picture is still there, and so is the button.
  }
}

async function abzugBestellen(): Promise<void> {
  const knopf = element<HTMLButtonElement>('abzug');
  const { kamera } = stand;
  const datei = gezeigtes?.name;
  if (!kamera || !datei) return;
  knopf.disabled = true;
  try {
    const bestellt = { gast: stand.gast, datei };
    // The box answers when the print is done.
    const { abzuegeUebrig } = await bestellen<{ abzuegeUebrig: number }>('/abzug', bestellt, {
      ms: DRUCKEN_MS,
      was: datei,
    });
    kamera.abzuegeUebrig = abzuegeUebrig;
    melden(`Wird an der Box gedruckt. Noch ${abzuegeUebrig} frei.`, 4000);
    abzugZeigen();
  } catch (fehler) {
    melden(grund(fehler));
  } finally {
    knopf.disabled = false;
  }
}

export function ansichtAnschliessen(): void {
  const ansicht = element<HTMLDialogElement>('ansicht');
  // Pages of the box's own Wi-Fi cannot share: there the main button is the one that saves.
  const teilt = 'share' in navigator;
  element('teilen').hidden = !teilt;
  element('sichern').classList.toggle('zweit', teilt);
  element('teilen').onclick = weitergeben;
  element('abzug').onclick = abzugBestellen;
  element('zu').onclick = () => ansicht.close();
  // A clip falls silent.
  ansicht.onclose = () => element('bildfeld').replaceChildren();
  blaettern(ansicht, (schritt) => ansehen(nummer + schritt));
}
