/** The library's real layouts on the landing page: on the cards of its opening, and as a band. */
import { bau, element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { zierde } from '../../../seite/zierde.ts';
import type {} from '../../../vorlagen/public/vorlagen-fertige.ts';
import { alleSchriftenBereit, druckSchriftenAnmelden } from '../../../vorlagen/seite/schriften.ts';
import { ueberLinie } from '../../bewegung/seite/bewegung.ts';

type Vorlagen = typeof window.VelmarisTemplates;
type Eintrag = ReturnType<Vorlagen['list']>[number];

const istStreifen = ({ kind }: Eintrag) => kind === 'strip';

function karten({ list, renderPreview }: Vorlagen): void {
  const streifen = list().filter(istStreifen);
  const einzelne = list().filter((eintrag) => !istStreifen(eintrag));
  const zeigen = (karte: Element, [b, h]: [number, number], eintrag?: Eintrag) => {
    if (!eintrag) return;
    let bild = karte.querySelector('canvas');
    if (!bild) {
      bild = leinwand(b, h)[0];
      karte.append(bild);
    }
    renderPreview(bild, eintrag);
    karte.classList.add('real');
  };
  const auswahl = einzelne.length > 0 ? einzelne : streifen;
  for (const [i, karte] of document.querySelectorAll('#stage3d .pcard:not(.strip)').entries()) {
    zeigen(karte, [260, 300], auswahl[i % auswahl.length]);
  }
  const schmal = document.querySelector('#stage3d .pcard.strip');
  if (schmal) zeigen(schmal, [148, 392], streifen[0]);
}

/** Pictures move more easily than canvases: each layout is painted once, and stands in the band twice. */
async function band({ list, renderPreview }: Vorlagen): Promise<void> {
  const bilder: HTMLImageElement[] = [];
  for (const eintrag of list()) {
    const [b, h] = istStreifen(eintrag) ? [60, 180] : [180, 120];
    const [blatt] = leinwand(2 * b, 2 * h);
    renderPreview(blatt, eintrag);
    const src = blatt.toDataURL('image/jpeg', 0.82);
    bilder.push(bau('img', { src, alt: '', width: b, height: h }));
    // The page answers its visitor in between.
    await warten(0);
  }
  element('lsTrack').replaceChildren(...bilder, ...bilder.map((bild) => bild.cloneNode()));
}

/** Both cost typefaces and time: only who sees the cards or comes near the band has them painted. */
export function vorlagenschau(): void {
  const vorlagen = window.VelmarisTemplates as Vorlagen | undefined;
  if (!vorlagen) return;
  ueberLinie(document.querySelectorAll('#scene3d'), 100, async () => {
    const zeigen = () => zierde('layouts', () => karten(vorlagen));
    druckSchriftenAnmelden();
    zeigen();
    await alleSchriftenBereit();
    zeigen();
  });
  ueberLinie(document.querySelectorAll('.ls'), 200, async () => {
    await alleSchriftenBereit();
    zierde('band', () => band(vorlagen));
  });
}
