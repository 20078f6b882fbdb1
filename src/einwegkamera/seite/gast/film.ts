/** The developed film. */
import { insAlbum } from '../../../gaeste/seite/abend.ts';
import type { Abendauskunft } from '../../../gesicht/gemeinsam/fund.ts';
import { bau, element } from '../../../seite/bau.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import { gemerkterText, textMerken } from '../../../seite/gemerkt.ts';
import { holen } from '../../../seite/netz.ts';
import { icon } from '../../../seite/public/icons.ts';
import { sagen } from '../../../seite/sagen.ts';
import type { Gaststand } from '../../gemeinsam/kamera.ts';
import { ansehen } from './ansicht.ts';
import { wartend } from './schlange.ts';
import { adresse, code, nimmtAuf, stand, uebrig, zeige } from './stand.ts';
import { kameraAn } from './sucher.ts';
import { zeitpunkt } from './termin.ts';

/**
 * The camera's code is part of the key, so counts of several cameras on one phone stay apart.
 */
const GESEHEN = `vl-ewk-${code}-gesehen`;
const VERSATZ_MS = 140;
/** The box's own gallery, with the address that the box had where the operator chose it. */
const EIGENE_GALERIE = /^http:\/\/[^/]+(?=\/g\/)/;

/**
 * The tile keeps only its index, and `ansehen` looks that up in `stand.kamera.bilder` when tapped.
 * Tiles must therefore be made in the order of that list, without filtering.
 */
function kachel(bild: Gaststand['bilder'][number], i: number): HTMLElement {
  const knopf = bau('button', { type: 'button', 'aria-label': `Bild ${i + 1} ansehen` });
  if (bild.type === 'video') {
    // The time fragment asks the browser for the frame at 0.1 seconds, so the tile has a still to
    // show though only metadata is preloaded.
    const src = `${bild.url}#t=0.1`;
    const video = bau('video', { src, muted: true, playsinline: true, preload: 'metadata' });
    video.muted = true;
    knopf.append(video);
    // Adds the icon behind the video without parsing the button anew, which would replace the
    // video element and lose its muted state.
    knopf.insertAdjacentHTML('beforeend', icon('video'));
  } else {
    knopf.append(bau('img', { src: kleinesBild(bild), alt: '', loading: 'lazy' }));
  }
  // Tiles start one after the other: the first at once, the sixth after 5 × 140 = 700 ms.
  knopf.style.animationDelay = `${VERSATZ_MS * i}ms`;
  knopf.onclick = () => ansehen(i);
  return knopf;
}

/**
 * Asked only when the film has no pictures to show. The hint about another phone needs a closed
 * film with nothing made or waiting: `gemacht` 0 and `wartend` 1 still give the first text.
 */
function leerText(kamera: Gaststand): string {
  if (kamera.inPruefung > 0) {
    return 'Noch nichts entwickelt. Deine Bilder sieht sich der Gastgeber gerade an.';
  }
  // Nobody waits for pictures that can't come any more.
  return nimmtAuf(kamera) || kamera.gemacht + wartend(code) > 0
    ? 'Noch nichts entwickelt.'
    : 'Auf diesem Film ist kein Bild. Hast du mit einem anderen Handy geknipst? Dann öffne die Seite dort.';
}

/** The phone remembers how many pictures it saw: new ones develop before the guest's eyes. */
function istNeu(anzahl: number): boolean {
  // Any difference counts, a smaller number too. The new count is stored at once, so going from 3
  // to 5 pictures answers true, and the next call with 5 answers false. Call it once per drawing.
  const neu = gemerkterText(GESEHEN) !== String(anzahl);
  textMerken(GESEHEN, String(anzahl));
  return neu;
}

async function abendVerlinken(): Promise<void> {
  const abend = await holen<Abendauskunft>('/api/mein-abend');
  const link = element<HTMLAnchorElement>('abend');
  const suche = abend?.suche === true;
  link.textContent = suche ? 'Alle Fotos, auf denen ich bin' : 'Mein Abend: alle meine Bilder';
  // Without an answer, or without `suche`, the link leads to the plain page; it is unhidden only
  // once text and target are set.
  link.href = suche ? '/mein-abend.html#finden' : '/mein-abend.html';
  link.hidden = false;
}

export function filmZeigen(): void {
  const { kamera } = stand;
  if (!kamera) return;
  const { bilder, enthuellenAm, entwickelt, galerieLink, gastName, inPruefung, name } = kamera;
  const { nachreichenBis } = kamera;
  const anzahl = `${bilder.length} ${bilder.length === 1 ? 'Aufnahme' : 'Aufnahmen'}`;
  const pruefung = inPruefung > 0 ? ` · ${inPruefung} noch in Prüfung` : '';
  sagen(element('filmTitel'), gastName && `Film von ${gastName}`);
  const neue =
    enthuellenAm && !entwickelt ? ` · neue Bilder ab ${zeitpunkt(enthuellenAm)} Uhr` : '';
  // Strings go in as text nodes, so markup in a camera's name is shown as typed; the empty ones
  // add nothing visible.
  element('filmText').replaceChildren(`${anzahl} · ${name}`, pruefung, neue);
  element('zurKamera').hidden = !nimmtAuf(kamera) || uebrig() === 0;
  element('alleLaden').hidden = bilder.length === 0;
  element<HTMLAnchorElement>('alleLaden').href = adresse('/zip');
  element('alleBilder').hidden = !galerieLink;
  // For the box's own gallery, scheme and host are cut and the path from /g/ on stays, so it opens
  // on the host this page came from. Other links pass unchanged.
  element<HTMLAnchorElement>('alleBilder').href = galerieLink.replace(EIGENE_GALERIE, '');
  element('nachreichen').hidden = !nachreichenBis;
  if (nachreichenBis) {
    element('nachreichen').textContent = `Bilder nachreichen · bis ${zeitpunkt(nachreichenBis)}`;
  }

  const streifen = element('streifen');
  streifen.classList.toggle('entwickelt-sich', istNeu(bilder.length));
  streifen.replaceChildren(
    ...(bilder.length > 0 ? bilder.map(kachel) : [bau('p', {}, leerText(kamera))]),
  );
  for (const { name: datei } of bilder) insAlbum(datei, 'einweg');
  // Not awaited: the film appears without waiting for the network, and the link follows.
  abendVerlinken();
  zeige('film');
}

export function filmAnschliessen(): void {
  // Shares the file input with the gallery button of the camera. Its handler passes on 'galerie'
  // as the source, which lets a picture in on a full film while `nachreichenBis` is set.
  element('nachreichen').onclick = () => element('handygalerie').click();
  element('zurKamera').onclick = () => {
    zeige('kamera');
    kameraAn();
  };
}
