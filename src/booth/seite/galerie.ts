/** The pictures of the evening, to look at and to take along. */
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { bau, element } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { lesen } from '../../seite/netz.ts';
import { qrBild } from '../../seite/qr.ts';
import { BOX_WEG } from './anfrage.ts';
import { symbol } from './beiwerk.ts';
import { knopf } from './dom.ts';
import { aktiverSchirm, show } from './schirme.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { texteAnwenden, toast } from './texte.ts';

/**
 * The request may take a while, so the screen at the tap is remembered and compared afterwards. If
 * reading fails, the guest gets a toast and stays where they are; the grid is touched only once
 * the list is there.
 */
async function oeffnen(): Promise<void> {
  const schirm = aktiverSchirm();
  let fotos: Foto[];
  try {
    fotos = await lesen<Foto[]>('/api/photos');
  } catch {
    return toast(BOX_WEG);
  }
  // A guest who has started a round meanwhile is not called back.
  if (aktiverSchirm() !== schirm) return;
  // A picture left open from the last visit would otherwise lie over the new grid.
  schliessen();
  const gitter = element('gGrid');
  // Must come before the tiles are built: kachel puts each new clip under observation, and the
  // observer would otherwise go on watching the tiles that are thrown away here.
  inSicht.disconnect();
  if (fotos.length) gitter.replaceChildren(...fotos.map(kachel));
  else {
    const text = bau('span', {}, 'Noch keine Bilder – macht das erste!');
    text.dataset.t = 'galerie.leer';
    gitter.replaceChildren(bau('p', { class: 'leer' }, symbol('kamera'), text));
    texteAnwenden(gitter);
  }
  show('galleryScreen');
}

/** Only clips in sight load and play: after a long evening there are a hundred of them. */
const inSicht = new IntersectionObserver((kacheln) => {
  // The first sight of a clip gives it its address, and autoplay starts it; later sights only
  // resume it. play() rejects when a pause interrupts it, which is no error here.
  for (const { target, isIntersecting } of kacheln) {
    const clip = target.firstElementChild as HTMLVideoElement;
    if (!isIntersecting) clip.pause();
    else if (clip.getAttribute('src')) clip.play().catch(() => {});
    else clip.src = clip.dataset.src ?? '';
  }
});

function kachel(foto: Foto): HTMLElement {
  const { type, url, klein } = foto;
  if (type === 'video') {
    const clip = bau('video');
    // Browsers let a clip start without a touch only when it is muted.
    Object.assign(clip, { muted: true, loop: true, autoplay: true, playsInline: true });
    clip.dataset.src = url;
    const k = knopf('gph', () => zeigen(foto), clip);
    inSicht.observe(k);
    return k;
  }
  const bild = bau('img');
  bild.loading = 'lazy';
  bild.alt = '';
  // With a width given in srcset, browsers that know it no longer consider src, so the tile loads
  // the small picture; src serves photos that have none.
  if (klein) bild.srcset = `${kleinesBild(foto)} 480w`;
  bild.src = url;
  return knopf('gph', () => zeigen(foto), bild);
}

let gewechselt = 0;

/** The second touch of an eager guest must not press what the first has uncovered. */
function ersterTipp(): boolean {
  // A refused touch counts as well, so hasty tapping keeps the lock alive: after touches at 1000
  // and 1200 ms, one at 1500 is refused too, being only 300 ms after the last. Opening and closing
  // share this time.
  const vorher = gewechselt;
  gewechselt = performance.now();
  return gewechselt - vorher > 350;
}

function zeigen({ name, url, type }: Foto): void {
  if (!ersterTipp()) return;
  const bild = element<HTMLImageElement>('gBigImg');
  const clip = element<HTMLVideoElement>('gBigVid');
  const istClip = type === 'video';
  bild.hidden = istClip;
  clip.hidden = !istClip;
  if (istClip) clip.src = url;
  else bild.src = url;
  const seite = `${booth.BASE}/share.html?p=${encodeURIComponent(name)}`;
  element<HTMLImageElement>('gQr').src = qrBild(seite, 400);
  // Only an explicit false hides the code; without the setting it is shown.
  element('gQrBox').hidden = booth.SETTINGS.offer?.qr === false;
  element('gDetail').classList.add('show');
  element('gDetailClose').focus();
}

function schliessen(): void {
  // Taking away the class does not stop a video, so it is paused first.
  element<HTMLVideoElement>('gBigVid').pause();
  element('gDetail').classList.remove('show');
  // Else they stand in for the next picture and its code until those have come.
  for (const id of ['gBigImg', 'gQr']) element(id).removeAttribute('src');
}

export function galerieVerdrahten(): void {
  gesichterGanzZeigen(element('gGrid'));
  element('galleryChip').addEventListener('click', (e) => {
    // Listeners on the elements around the chip must not get this touch as well.
    e.stopPropagation();
    oeffnen();
  });
  element('gClose').addEventListener('click', () => show('attractScreen'));
  element('gDetailClose').addEventListener('click', () => {
    if (ersterTipp()) schliessen();
  });
}

anStation('einstellungen', ({ offer }) => {
  element('galleryChipWrap').hidden = offer?.gallery === false;
});
