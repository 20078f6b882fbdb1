/** The pictures of the evening, to look at and to take along. */
import { symbol } from './beiwerk.ts';
import { element, knopf, neu } from './dom.ts';
import { qrBild } from './druckqr.ts';
import { show } from './schirme.ts';
import { booth } from './stand.ts';
import { L, texteAnwenden } from './texte.ts';

interface Foto {
  name: string;
  url: string;
  type: 'image' | 'video';
  klein?: string;
}

async function oeffnen(): Promise<void> {
  let fotos: Foto[];
  try {
    const antwort = await fetch('/api/photos');
    if (!antwort.ok) return;
    fotos = await antwort.json();
  } catch {
    // The attract screen stays.
    return;
  }
  const gitter = element('gGrid');
  if (fotos.length) gitter.replaceChildren(...fotos.map(kachel));
  else {
    const text = neu('span', '', L('Noch keine Bilder – macht das erste!'));
    text.dataset.t = 'galerie.leer';
    gitter.replaceChildren(neu('p', 'leer', symbol('kamera'), text));
    texteAnwenden(gitter);
  }
  show('galleryScreen');
}

function kachel(foto: Foto): HTMLElement {
  if (foto.type === 'video') {
    const clip = neu('video');
    Object.assign(clip, { muted: true, loop: true, autoplay: true, playsInline: true });
    clip.src = foto.url;
    return knopf('gph', () => zeigen(foto), clip);
  }
  const bild = neu('img');
  bild.loading = 'lazy';
  bild.alt = '';
  bild.src = foto.url;
  return knopf('gph', () => zeigen(foto), bild);
}

function zeigen({ name, url, type }: Foto): void {
  const bild = element<HTMLImageElement>('gBigImg');
  const clip = element<HTMLVideoElement>('gBigVid');
  const istClip = type === 'video';
  bild.hidden = istClip;
  clip.hidden = !istClip;
  if (istClip) clip.src = url;
  else bild.src = url;
  const seite = `${booth.BASE}/share.html?p=${encodeURIComponent(name)}`;
  element<HTMLImageElement>('gQr').src = qrBild(seite, 400);
  element('gQrBox').hidden = booth.SETTINGS.offer?.qr === false;
  element('gDetail').classList.add('show');
  element('gDetailClose').focus();
}

function schliessen(): void {
  element<HTMLVideoElement>('gBigVid').pause();
  element('gDetail').classList.remove('show');
}

export function galerieVerdrahten(): void {
  element('galleryChip').addEventListener('click', (e) => {
    e.stopPropagation();
    oeffnen();
  });
  element('gClose').addEventListener('click', () => show('attractScreen'));
  element('gDetailClose').addEventListener('click', schliessen);
}
