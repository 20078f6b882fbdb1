import { bau, element } from '../../seite/bau.ts';
import { effektFuer, galerieoptikWerte } from '../gemeinsam/galerieoptiken.ts';
import { LAYOUT_STANDARD, STIL_STANDARD } from '../gemeinsam/gestalt.ts';
import type { Galeriedaten } from '../gemeinsam/projekt.ts';
import { VlMotive } from '../public/galerie-motive.ts';
import { RUHIG } from './lage.ts';

type Gestalt = Partial<Galeriedaten>;

const wurzel = document.documentElement;
let effektwunsch = 'auto';

function themenfarbe(farbe: string): void {
  const meta =
    document.querySelector<HTMLMetaElement>('meta[name="theme-color"]') ??
    document.head.appendChild(bau('meta', { name: 'theme-color' }));
  meta.content = farbe;
}

const effektSetzen = () => {
  wurzel.dataset.effekt = effektFuer(effektwunsch, wurzel.dataset.optik ?? '');
};

/** Look and layout of the page. */
export function aussehen({ layout, optik, optikEigen }: Gestalt): void {
  const name = optik || 'konfetti';
  const werte = galerieoptikWerte(name, optikEigen);
  for (const [wert, inhalt] of Object.entries(werte)) wurzel.style.setProperty(wert, inhalt);
  wurzel.dataset.optik = name;
  effektSetzen();
  themenfarbe(werte['--g-grund'] ?? '#000000');
  const { abstand, art, datum, rund } = { ...LAYOUT_STANDARD, ...layout };
  Object.assign(element('bilder').dataset, { art, abstand, rund, datum });
}

function motivZeichnen(id: string, motiv: string): void {
  const platz = element(id);
  platz.innerHTML = VlMotive.svg(motiv);
  const leer = platz.querySelector('svg')?.getBBox().x ?? 0;
  platz.style.setProperty('--leer', String(Math.round(leer)));
}

export function stilSetzen(stil: Gestalt['stil']): void {
  const { effekt, form, motiv, muster, uebergang } = { ...STIL_STANDARD, ...stil };
  effektwunsch = effekt;
  effektSetzen();
  Object.assign(wurzel.dataset, { form, muster, uebergang });
  motivZeichnen('motiv', motiv);
  motivZeichnen('motivunten', motiv);
  wurzel.style.setProperty('--kante', VlMotive.kante(uebergang) || 'none');
  // On a telephone, the title then stands below a wide group, and not on half of it.
  element('heldbild').dataset.breit = ['vollbild', 'mittig'].includes(form) ? 'ganz' : '';
  // What moved with the scrolling may rest in this form.
  for (const id of ['heldbild', 'heldtext']) {
    Object.assign(element(id).style, { translate: '', opacity: '' });
  }
}

export function oberzeileSetzen(text = ''): void {
  element('oberzeile').textContent = text;
  element('oberzeile').hidden = !text;
  wurzel.classList.toggle('mit-ober', text !== '');
}

export function untertitelSetzen(text = ''): void {
  element('untertitel').textContent = text;
  element('untertitel').hidden = !text;
}

/** The title comes in word by word; a single "&" between two names is an ornament. */
export function titelSetzen(titel: string): void {
  const woerter = titel.split(/\s+/).filter(Boolean);
  const zeile = element('titel');
  zeile.setAttribute('aria-label', titel);
  zeile.replaceChildren(
    ...woerter.flatMap((wort, i) => [
      bau('span', { class: wort === '&' ? 'und' : null, style: `--i:${i}` }, wort),
      ' ',
    ]),
  );
  // Long names stay whole: the size of the title follows its longest word and its length.
  const laengstes = Math.max(4, ...woerter.map((wort) => wort.length));
  zeile.style.setProperty('--wort', String(laengstes));
  zeile.dataset.laenge = titel.length > 44 ? 'lang' : titel.length > 18 ? 'mittel' : 'kurz';
  element('kleintitel').textContent = titel;
}

const BREIT_AB = 900;

/** The head of the page; `suche` when guests find only their own pictures here. */
export function heldSetzen({ kopf, oberzeile, stil }: Gestalt, suche: boolean): void {
  const art = kopf?.art === 'bild' && !kopf.url ? 'farbe' : (kopf?.art ?? 'schlicht');
  wurzel.dataset.modus = suche ? 'gesicht' : 'alle';
  wurzel.dataset.held = art;
  stilSetzen(stil);
  oberzeileSetzen(oberzeile);
  const bild = element<HTMLImageElement>('heldbild');
  bild.hidden = art !== 'bild';
  if (art === 'bild' && kopf?.url) {
    const klein = `${kopf.url}&b=1200`;
    if (!bild.src.includes(kopf.url)) bild.src = klein;
    // On a large screen the whole picture takes the place of the small one once it is there.
    if (innerWidth * devicePixelRatio > BREIT_AB * 2 || innerWidth > BREIT_AB) {
      const ganz = new Image();
      ganz.src = kopf.url;
      ganz.decode().then(
        () => {
          if (bild.src.endsWith(klein)) bild.src = ganz.src;
        },
        () => {},
      );
    }
  } else bild.removeAttribute('src');
  const los = element('los');
  los.hidden = art === 'schlicht';
  los.textContent = suche ? 'Finde deine Bilder' : 'Bilder ansehen';
  rollen();
}

/** What follows the scrolling: the bar at the top, and the picture behind the title. */
export function rollen(): void {
  const held = element('held');
  const { form, held: art } = wurzel.dataset;
  const weit = scrollY;
  const ab = art === 'schlicht' ? 8 : held.offsetHeight - 80;
  element('leiste').classList.toggle('fest', weit > ab);
  const ruht = RUHIG || art === 'schlicht' || form === 'bogen' || form === 'magazin';
  if (ruht || weit > held.offsetHeight) return;
  // Set on the two elements alone: one value on the root would make the phone style the whole page anew.
  const text = element('heldtext').style;
  element('heldbild').style.translate = `0 ${Math.round(weit * 0.35)}px`;
  text.translate = `0 ${Math.round(weit * -0.12)}px`;
  text.opacity = String(Math.max(0, 1 - weit / (0.55 * held.offsetHeight)));
}

/** The head's picture leans towards the mouse. */
export function mausFolgen(): void {
  if (RUHIG || !matchMedia('(hover: hover) and (pointer: fine)').matches) return;
  const grund = element('heldgrund');
  let naechste = '';
  const setzen = (wert: string) => {
    if (!naechste)
      requestAnimationFrame(() => {
        grund.style.transform = naechste;
        naechste = '';
      });
    naechste = wert;
  };
  element('held').addEventListener('pointermove', ({ clientX, clientY }) => {
    const { height, left, top, width } = element('held').getBoundingClientRect();
    const [x, y] = [(clientX - left) / width - 0.5, (clientY - top) / height - 0.5];
    setzen(`translate(${(-24 * x).toFixed(1)}px, ${(-16 * y).toFixed(1)}px)`);
  });
  element('held').addEventListener('pointerleave', () => setzen('none'));
}
