/**
 * The stage: the booth's own page in a frame, so that it shows what guests will see, and over it
 * what the operator takes hold of.
 */
import { html, render } from 'lit-html';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../../seite/bau.ts';
import { mitSchluessel } from '../../../seite/schluessel.ts';
import { SCHIRME, SCHIRMNAMEN } from '../../gemeinsam/gestaltung.ts';
import type { show } from '../schirme.ts';
import {
  designer,
  elemente,
  entfernen,
  gewaehlt,
  rueckgaengig,
  schrittEnde,
  setzen,
  waehlen,
  wiederholen,
  zeichnen,
  zeigtStand,
} from './stand.ts';

/**
 * Window of the framed page with the globals that the stage reads or replaces; `uebernehmen`
 * checks at run time that they are there.
 */
type Boothseite = Window & {
  SETTINGS: Partial<Settings>;
  show(...schirm: Parameters<typeof show>): void;
  gestaltungAnwenden(): void;
};

/**
 * Distance from the middle, as a share of the stage, below which a dragged element snaps: 0.49
 * becomes 0.5, 0.48 stays.
 */
const EINRASTEN = 0.012;
const LUFT = { b: 60, h: 60 };
/**
 * Limits of an element's size, shared by the pinch here and the slider in the side panel, so that
 * both end at the same values.
 */
export const GROESSE = { min: 12, max: 220 };

const flaeche = element('flaeche');
const buehne = element('buehne');
const rahmen = element<HTMLIFrameElement>('booth');

/**
 * Size at which the booth's page lays itself out; `massstab` turns it into pixels on the
 * operator's screen. Both change only through `formatSetzen` and `einpassen`.
 */
let masse = { b: 1920, h: 1080 };
let massstab = 1;
let booth: Boothseite | null = null;

// What guests see

/** The draft takes the place of the stored designs, also when the booth reads its settings anew. */
function uebernehmen(): void {
  const fenster = rahmen.contentWindow as Boothseite | null;
  if (!fenster?.gestaltungAnwenden) return;
  // The page's own functions are kept before they are replaced; the new `gestaltungAnwenden` calls
  // the old one and would otherwise call itself without end.
  const { show: zeigen, gestaltungAnwenden } = fenster;
  // Whatever screen the page asks for, it gets the one being designed, so its own flow cannot lead
  // the preview elsewhere.
  fenster.show = () => zeigen(SCHIRME[designer.schirm].id);
  fenster.gestaltungAnwenden = () => {
    const bildschirme = SCHIRMNAMEN.map((name) => {
      const elements = designer.entwuerfe[name];
      return [name, elements && { elements }];
    });
    // A screen without a draft passes null on. `front` is emptied too, because `entwuerfeAus`
    // knows it as a second source for the attract design.
    Object.assign(fenster.SETTINGS, { bildschirme: Object.fromEntries(bildschirme), front: null });
    gestaltungAnwenden();
    // Handles take their size from the drawn elements, so they come after the page has applied the
    // design.
    griffeZeichnen();
  };
  // A logo has its height only now.
  fenster.document.addEventListener('load', griffeZeichnen, true);
  // Set before `zeichnen`, since the callback below does nothing while `booth` is null.
  booth = fenster;
  zeichnen();
}

let gezeigt = '';
zeigtStand(() => {
  if (!booth) return;
  // Switches only when the chosen screen has changed, not at each step of a drag. The argument has
  // no effect: the replaced `show` ignores it.
  if (gezeigt !== designer.schirm) booth.show('attractScreen');
  gezeigt = designer.schirm;
  booth.gestaltungAnwenden();
});

export function formatSetzen(b: number, h: number): void {
  masse = { b, h };
  einpassen();
}

/**
 * Fits the page into the area with 60 px to spare per direction, by the tighter of the two ratios.
 * An area of 1020 × 810 gives min(960 / 1920, 750 / 1080) = 0.5, so a stage of 960 × 540. The
 * floor of 0.05 keeps the scale positive when the area is smaller than the margin, as the drag
 * divides by it.
 */
function einpassen(): void {
  const { clientWidth, clientHeight } = flaeche;
  massstab = Math.max(
    0.05,
    Math.min((clientWidth - LUFT.b) / masse.b, (clientHeight - LUFT.h) / masse.h),
  );
  Object.assign(buehne.style, {
    width: `${masse.b * massstab}px`,
    height: `${masse.h * massstab}px`,
  });
  // The frame keeps its full size and is only scaled, so the page breaks its lines as it would at
  // that size.
  Object.assign(rahmen.style, {
    width: `${masse.b}px`,
    height: `${masse.h}px`,
    scale: String(massstab),
  });
  // The frame lays itself out first.
  requestAnimationFrame(griffeZeichnen);
}
new ResizeObserver(einpassen).observe(flaeche);

// What a finger takes hold of

function griffeZeichnen(): void {
  // Handle and drawn element are paired by their place alone, so the page has to draw the `.fel`
  // in the order of the draft.
  const gezeichnete = booth?.document.querySelectorAll<HTMLElement>(
    `#${SCHIRME[designer.schirm].id} > .gestaltung > .fel`,
  );
  render(
    elemente().map((e, i) => {
      // Layout sizes inside the frame know nothing of its scale, hence the factor below. What is
      // not drawn yet gets 0 × 0.
      const { offsetWidth: b = 0, offsetHeight: h = 0 } = gezeichnete?.[i] ?? {};
      const ort = `left:${100 * e.x}%;top:${100 * e.y}%;width:${b * massstab}px;height:${h * massstab}px`;
      return html`<div class="teil" data-teil=${i} style=${ort}
        ?data-gewaehlt=${i === designer.wahl}></div>`;
    }),
    element('griffe'),
  );
}

/**
 * Without an argument both guides vanish, because 0 is half a stage away from the middle.
 */
function linienZeigen({ x, y }: { x: number; y: number } = { x: 0, y: 0 }): void {
  element('linie-x').hidden = Math.abs(x - 0.5) >= EINRASTEN;
  element('linie-y').hidden = Math.abs(y - 0.5) >= EINRASTEN;
}

const begrenzt = (wert: number, von: number, bis: number) => Math.min(bis, Math.max(von, wert));

/** Drawn to the middle, unless a key holds that off. */
const eingerastet = (wert: number, frei: boolean) =>
  !frei && Math.abs(wert - 0.5) < EINRASTEN ? 0.5 : begrenzt(wert, 0, 1);

interface Punkt {
  x: number;
  y: number;
}
/**
 * Fingers that went down on the stage, by pointer id, each with its latest position.
 */
const finger = new Map<number, Punkt>();
/** Where the first finger went down, how far the second was from it, and the element at that time. */
let zug: { von: Punkt; abstand: number; alt: { x: number; y: number; size: number } } | null = null;

/**
 * With fewer than two fingers it is 0, which `pointermove` takes as the sign for moving instead of
 * resizing.
 */
const abstand = () => {
  const [a, b] = [...finger.values()];
  return a && b ? Math.hypot(a.x - b.x, a.y - b.y) : 0;
};

flaeche.addEventListener('pointerdown', (e) => {
  if (e.button !== 0) return;
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  const von = { x: e.clientX, y: e.clientY };
  finger.set(e.pointerId, von);
  // Only the first finger selects, and beside all elements it deselects with -1. A second one may
  // land anywhere and still resizes the element already selected.
  if (finger.size === 1) {
    const teil = (e.target as Element).closest<HTMLElement>('[data-teil]');
    waehlen(Number(teil?.dataset.teil ?? -1));
  }
  const alt = gewaehlt();
  // A third finger ends the gesture. Otherwise the element is remembered as it is now, and each
  // move is reckoned from that.
  zug = alt && finger.size <= 2 ? { von, abstand: abstand(), alt } : null;
  schrittEnde();
});

// Listens on the window, so that a drag goes on when the finger leaves the stage.
window.addEventListener('pointermove', (e) => {
  if (!zug || !finger.has(e.pointerId)) return;
  const punkt = { x: e.clientX, y: e.clientY };
  finger.set(e.pointerId, punkt);
  const { von, alt } = zug;
  if (zug.abstand) {
    // Size 60 with fingers first 200 px and now 300 px apart gives 90. Starting from `alt` each
    // time keeps rounding errors from adding up.
    const size = Math.round((alt.size * abstand()) / zug.abstand);
    return setzen({ size: begrenzt(size, GROESSE.min, GROESSE.max) }, 'zug');
  }
  const ort = {
    x: eingerastet(alt.x + (punkt.x - von.x) / (masse.b * massstab), e.altKey),
    y: eingerastet(alt.y + (punkt.y - von.y) / (masse.h * massstab), e.altKey),
  };
  // The shared kind 'zug' makes all moves of one gesture a single step back; `schrittEnde` at
  // press and release separates it from the next.
  setzen(ort, 'zug');
  linienZeigen(ort);
});

/**
 * Lifting any finger of the gesture ends it, also for one that stays down. Pointers that began
 * elsewhere are ignored.
 */
function loslassen({ pointerId }: PointerEvent): void {
  if (!finger.delete(pointerId)) return;
  zug = null;
  schrittEnde();
  linienZeigen();
}
window.addEventListener('pointerup', loslassen);
window.addEventListener('pointercancel', loslassen);

// Keys

const SCHUB: Record<string, readonly [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/**
 * Answers whether the key was used; only then does the listener hold back what the browser would
 * do with it. Undo and redo work without a selection, all else needs one.
 */
function taste(e: KeyboardEvent): boolean {
  if (e.ctrlKey || e.metaKey) {
    // With Shift held the key arrives as 'Z', hence the lower case.
    const name = e.key.toLowerCase();
    if (name === 'z') (e.shiftKey ? wiederholen : rueckgaengig)();
    else if (name === 'y') wiederholen();
    else return false;
    return true;
  }
  const teil = gewaehlt();
  if (!teil) return false;
  const schub = SCHUB[e.key];
  if (schub) {
    // Half a percent of the stage, or five with Shift. Presses in a row share the kind 'schub' and
    // are undone together.
    const weite = e.shiftKey ? 0.05 : 0.005;
    const [x, y] = [teil.x + schub[0] * weite, teil.y + schub[1] * weite];
    setzen({ x: begrenzt(x, 0, 1), y: begrenzt(y, 0, 1) }, 'schub');
  } else if (e.key === 'Delete' || e.key === 'Backspace') entfernen();
  else if (e.key === 'Escape') waehlen(-1);
  else return false;
  return true;
}
window.addEventListener('keydown', (e) => {
  const ziel = e.target as Element;
  // Fields and lists have their own use for these keys.
  if (ziel.closest?.('input, select, textarea, dialog, [role="tablist"]')) return;
  if (taste(e)) e.preventDefault();
});

export function buehneStarten(): void {
  // The listener stands before the address is set, so the load cannot be missed.
  rahmen.addEventListener('load', uebernehmen);
  rahmen.src = mitSchluessel('/booth.html?vorschau=1');
}
