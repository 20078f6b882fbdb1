/** The gallery on the customer's memory stick. It runs from the folder, without any server. */
interface Aufnahme {
  /** Path beside this page. */
  n: string;
  /** 1 for a clip. */
  v: 0 | 1;
}

const element = <T extends HTMLElement>(id: string) => document.getElementById(id) as T;
/**
 * Encodes each part of the path by itself so that the slashes survive: `a b/c#1.jpg` becomes
 * `a%20b/c%231.jpg`.
 */
const adresse = ({ n }: Aufnahme) => n.split('/').map(encodeURIComponent).join('/');

const aufnahmen: Aufnahme[] = JSON.parse(element('aufnahmen').textContent ?? '[]');
const [kacheln, gross, bild] = [
  element('kacheln'),
  element<HTMLDialogElement>('gross'),
  element('bild'),
];
const speichern = element<HTMLAnchorElement>('speichern');

const name = (i: number) => `${aufnahmen[i]?.v ? 'Video' : 'Foto'} ${i + 1}`;
/**
 * Index of the picture on show; it moves with every step, while the one below keeps the tile that
 * was clicked.
 */
let offen = 0;
let geoeffnetVon = 0;

/** A browser keeps only so many clips open: those far from sight are let go. */
const inSicht = new IntersectionObserver(
  (clips) => {
    for (const { isIntersecting, target } of clips) {
      const clip = target as HTMLVideoElement;
      if (isIntersecting) {
        clip.src = clip.dataset.src ?? '';
      } else {
        // Taking the address away does not free the clip by itself; `load()` makes the browser
        // drop what it holds.
        clip.removeAttribute('src');
        clip.load();
      }
    }
  },
  { rootMargin: '100%' },
);

function kachel(aufnahme: Aufnahme, i: number): HTMLElement {
  const knopf = document.createElement('button');
  knopf.type = 'button';
  knopf.setAttribute('aria-label', name(i));
  // Capped, so the tile at index 45 gets 30 like the one at index 30.
  knopf.style.setProperty('--nr', String(Math.min(i, 30)));
  if (aufnahme.v) {
    const clip = document.createElement('video');
    // Only noted here; the observer turns it into a real address once the tile comes near.
    Object.assign(clip, { muted: true, preload: 'metadata', playsInline: true });
    // Later than the first moment, in which a title card is still empty.
    clip.dataset.src = `${adresse(aufnahme)}#t=1`;
    inSicht.observe(clip);
    const marke = document.createElement('span');
    marke.textContent = 'Video';
    knopf.append(clip, marke);
  } else {
    const foto = new Image();
    Object.assign(foto, { loading: 'lazy', decoding: 'async', alt: '' });
    foto.src = adresse(aufnahme);
    knopf.append(foto);
  }
  knopf.addEventListener('click', () => oeffnen(i));
  return knopf;
}

function zeigen(i: number) {
  // Wraps around at both ends: of five, -1 gives 4 and 5 gives 0. The length is added because `%`
  // keeps the minus sign.
  offen = (i + aufnahmen.length) % aufnahmen.length;
  const aufnahme = aufnahmen[offen]!;
  const src = adresse(aufnahme);
  if (aufnahme.v) {
    const clip = document.createElement('video');
    Object.assign(clip, { src, controls: true, autoplay: true, playsInline: true });
    bild.replaceChildren(clip);
  } else {
    const foto = new Image();
    Object.assign(foto, { src, alt: name(offen) });
    bild.replaceChildren(foto);
  }
  speichern.href = src;
  // The last part of the path alone, without its folders, is the name offered for saving.
  speichern.download = aufnahme.n.split('/').pop() ?? '';
}

function oeffnen(i: number) {
  geoeffnetVon = i;
  zeigen(i);
  gross.showModal();
  element('zu').focus();
}

gross.addEventListener('close', () => {
  // Runs however the dialog was closed, and taking the clip out of the page stops its playback.
  bild.replaceChildren();
  // Focus returns to the tile that opened the dialog, even after stepping on to other pictures.
  (kacheln.children[geoeffnetVon] as HTMLElement | undefined)?.focus();
});
gross.addEventListener('keydown', (ereignis) => {
  if (ereignis.key === 'ArrowRight') zeigen(offen + 1);
  if (ereignis.key === 'ArrowLeft') zeigen(offen - 1);
});
element('zu').addEventListener('click', () => gross.close());
element('weiter').addEventListener('click', () => zeigen(offen + 1));
element('zurueck').addEventListener('click', () => zeigen(offen - 1));

// Tiles stand in the order of the list, which lets an index find its tile again on closing.
kacheln.append(...aufnahmen.map(kachel));

/**
 * Makes this a module; otherwise `name` would clash with the browser's global of that name.
 */
export {};
