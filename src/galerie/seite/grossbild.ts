/** One picture in large: paging, swiping, the slideshow, and the way back into its tile. */
import { apfelweg } from '../../gaeste/seite/apfelweg.ts';
import { klemmen } from '../../gemeinsam/pruefen.ts';
import { bau, element } from '../../seite/bau.ts';
import '../../seite/doppelklick.ts';
import { neuStarten } from '../../seite/zierde.ts';
import type { Galeriebild } from '../gemeinsam/projekt.ts';
import { bildadresse, galerie, ganzeAdresse, RUHIG } from './lage.ts';

export interface Grossbild {
  oeffnen(stelle: number): void;
  /** Opens the first picture and goes on by itself. */
  diashow(): void;
  /** The picture that is open. */
  offenes(): Galeriebild | undefined;
  /**
   * For callers whose favourites or rights have changed; does nothing while no picture is open.
   */
  rahmenMalen(): void;
}

interface Umgebung {
  /**
   * Asked at each opening; paging then stays within the list it gave.
   */
  liste: () => readonly Galeriebild[];
  /**
   * Without a tile the picture cannot fly back and fades out instead.
   */
  kachelVon: (name: string) => HTMLElement | undefined;
  istFavorit: (name: string) => boolean;
  /** A double tap always makes a favourite, the heart button changes it. */
  favUmschalten: (name: string, an?: boolean) => void;
}

interface Ort {
  x: number;
  y: number;
}

const DIA_MS = 4500;
/**
 * Pixels a finger must pass before its movement gets a direction; anything less counts as a tap.
 */
const ZUG_AB = 8;
const DOPPELTIPP_MS = 300;
const KURVE = 'cubic-bezier(0.2, 0.8, 0.2, 1)';
const FEDERND = 'cubic-bezier(0.34, 1.56, 0.64, 1)';
/**
 * Height in pixels of the strip at the bottom of a video where touches are left to its own
 * controls.
 */
const CLIP_BEDIENUNG = 60;

/**
 * Wires the dialog once, so its elements must already be in the page. Buttons, arrow keys, swipes
 * and the slideshow all page through `blaettern`; each way of closing goes through `schliessen`
 * and ends in `zumachen`.
 */
export function grossbild({ favUmschalten, istFavorit, kachelVon, liste }: Umgebung): Grossbild {
  const fenster = element<HTMLDialogElement>('gross');
  const [buehne, dunkel] = [element('buehne'), element('dunkel')];
  /** What is paged through; a search may bring the page others meanwhile. */
  let bilder: readonly Galeriebild[] = [];
  // Index into `bilder`, or -1 while closed, for which `offenes()` finds nothing.
  let offen = -1;
  let geoeffnet = 0;
  let dia: 'aus' | 'laeuft' | 'haelt' = 'aus';
  let diauhr = 0;

  const offenes = () => bilder[offen];
  const offeneKachel = () => kachelVon(offenes()?.name ?? '');
  // The last child is the current picture; during a transition the outgoing one still stands
  // before it.
  const medium = () => buehne.lastElementChild as HTMLElement | null;
  // Wraps at both ends: of 5 pictures, -1 gives 4 and 5 gives 0. The length is added because `%`
  // keeps the minus sign. The list must not be empty.
  const umlauf = (stelle: number) => (stelle + bilder.length) % bilder.length;

  /** As large as the stage allows, at most three times the picture's own size. */
  function einpassen(bild: HTMLElement, v?: number): void {
    if (!(bild instanceof HTMLImageElement)) return;
    // Until the picture has loaded, its ratio `v` sets the size. 1.5 gives 1500 by 1000; on a
    // stage of 916 by 800 the scale is the smaller of 0.6 and 0.8, so it becomes 900 by 600.
    const [b, h] = bild.naturalWidth
      ? [bild.naturalWidth, bild.naturalHeight]
      : [(v ?? 1) * 1000, 1000];
    const mass = Math.min((buehne.clientWidth - 16) / b, buehne.clientHeight / h, 3);
    bild.style.width = `${Math.round(b * mass)}px`;
    bild.style.height = `${Math.round(h * mass)}px`;
  }

  const adresse = (bild: Galeriebild) => bildadresse(bild, buehne.clientWidth || innerWidth);

  function mediumBauen(): HTMLElement {
    const bild = offenes()!;
    if (bild.type === 'video') {
      const merkmale = { controls: true, playsinline: true, autoplay: true, loop: true };
      return bau('video', { src: bild.url, ...merkmale });
    }
    const foto = bau('img', { alt: `Bild ${offen + 1}`, draggable: 'false' });
    // The small one is there already and stands until the large one is.
    if (bild.v) foto.style.backgroundImage = `url("${bildadresse(bild, 160)}")`;
    // Sized before it loads, so that the small picture behind it already has a frame to fill;
    // `onload` then fits it by its true measures.
    einpassen(foto, bild.v);
    foto.onload = () => einpassen(foto);
    foto.src = adresse(bild);
    return foto;
  }

  function rahmenMalen(): void {
    const bild = offenes();
    if (!bild) return;
    element('zaehler').textContent = `${offen + 1} / ${bilder.length}`;
    element('herz').setAttribute('aria-pressed', String(istFavorit(bild.name)));
    const speichern = element<HTMLAnchorElement>('speichern');
    speichern.hidden = galerie.jetzt.rechte?.laden === false;
    // Appended with `&`, so `ganzeAdresse` has to return an address that already carries a query.
    speichern.href = `${ganzeAdresse(bild)}&laden=1`;
    element('apfelweg').textContent = speichern.hidden ? '' : apfelweg(bild.type);
    element('bildstory').hidden = bild.type === 'video';
    for (const id of ['voriges', 'naechstes']) element(id).hidden = bilder.length < 2;
  }

  function nachbarnHolen(): void {
    // Fetches both neighbours under the address that `mediumBauen` will use, so the browser can
    // take them from its cache when paging.
    for (const schritt of [1, -1]) {
      const nachbar = bilder[umlauf(offen + schritt)];
      if (nachbar && nachbar.type !== 'video') new Image().src = adresse(nachbar);
    }
  }

  /** The picture in its tile, as a pose of the large one. */
  function imRahmen(bild: HTMLElement, kachel: HTMLElement): Keyframe | null {
    const quelle = kachel.querySelector('.bild');
    if (!quelle) return null;
    const [klein, gross] = [quelle.getBoundingClientRect(), bild.getBoundingClientRect()];
    const zuSehen = klein.bottom > 0 && klein.top < innerHeight && klein.width > 0;
    if (!zuSehen || gross.width === 0) return null;
    // The larger ratio makes the picture cover its tile, and the rest is clipped. For 900 by 600
    // in a tile of 200 by 200 it is 1/3: 600 of the 900 pixels stay visible, so `rx` is 150 and
    // `ry` is 0. Clipping happens before scaling, hence the insets and the radius are divided by
    // `mass`.
    const mass = Math.max(klein.width / gross.width, klein.height / gross.height);
    const [rx, ry] = [
      (gross.width - klein.width / mass) / 2,
      (gross.height - klein.height / mass) / 2,
    ];
    // From centre to centre, because scaling leaves the centre where it is.
    const x = klein.left + klein.width / 2 - gross.left - gross.width / 2;
    const y = klein.top + klein.height / 2 - gross.top - gross.height / 2;
    const rund = Number.parseFloat(getComputedStyle(quelle).borderRadius) || 0;
    return {
      transform: `translate(${x}px, ${y}px) scale(${mass})`,
      clipPath: `inset(${ry}px ${rx}px round ${rund / mass}px)`,
    };
  }
  // Names the same properties in the same form as `imRahmen`, so that the browser can blend
  // between the two poses.
  const AM_PLATZ = { transform: 'none', clipPath: 'inset(0 round 0px)' };

  const dunkeln = (von: number, bis: number) =>
    dunkel.animate([{ opacity: von }, { opacity: bis }], {
      duration: RUHIG ? 1 : 300,
      fill: 'forwards',
    });

  function oeffnen(stelle: number): void {
    bilder = liste();
    if (bilder.length === 0) return;
    offen = umlauf(stelle);
    geoeffnet = performance.now();
    fenster.classList.remove('still');
    document.documentElement.classList.add('grossbild');
    // Must come before the picture is built: a closed dialog has no layout, and the stage would
    // measure 0.
    if (!fenster.open) fenster.showModal();
    buehne.replaceChildren(mediumBauen());
    rahmenMalen();
    nachbarnHolen();
    const [bild, kachel] = [medium()!, offeneKachel()];
    const von = !RUHIG && kachel && bild instanceof HTMLImageElement && imRahmen(bild, kachel);
    if (von) bild.animate([von, AM_PLATZ], { duration: 320, easing: KURVE });
    dunkeln(0, 1);
    element('schliessen').focus({ preventScroll: true });
  }

  function zumachen(): void {
    // Looked up first, since the name is lost once `offen` is -1.
    const kachel = offeneKachel();
    fenster.close();
    buehne.replaceChildren();
    document.documentElement.classList.remove('grossbild');
    offen = -1;
    kachel?.focus({ preventScroll: true });
  }

  function schliessen(ab?: Keyframe): void {
    if (offen < 0) return;
    diaBeenden();
    const bild = medium();
    const kachel = offeneKachel();
    // Read before the new animation starts, so that after a drag the background fades on from
    // where the finger left it.
    const deckung = Number(getComputedStyle(dunkel).opacity);
    dunkeln(deckung, 0);
    fenster.classList.add('still');
    if (!bild || RUHIG) {
      zumachen();
      return;
    }
    // The picture must rest in its place before `imRahmen` measures it; the pose of the finger
    // comes back as the start of the flight through `ab`.
    bild.style.transform = '';
    for (const lauf of bild.getAnimations()) lauf.cancel();
    const ziel = kachel && bild instanceof HTMLImageElement && imRahmen(bild, kachel);
    const wege: Keyframe[] = ziel
      ? [{ ...AM_PLATZ, ...ab }, ziel]
      : [{ ...ab }, { opacity: 0, scale: 0.92 }];
    const flug = bild.animate(wege, {
      duration: ziel ? 280 : 220,
      easing: KURVE,
      fill: 'forwards',
    });
    // Cancelling an animation rejects `finished`. With `zumachen` in both places the dialog also
    // closes when a finger lands on the picture in flight.
    flug.finished.then(zumachen, zumachen);
  }

  function blaettern(richtung: 1 | -1, versatz = 0, art?: 'blende'): void {
    if (bilder.length < 2) return;
    offen = umlauf(offen + richtung);
    // What fast paging has left behind
    while (buehne.childElementCount > 1) buehne.firstElementChild?.remove();
    const [altes, neues] = [medium(), mediumBauen()];
    rahmenMalen();
    nachbarnHolen();
    if (RUHIG || !altes) {
      buehne.replaceChildren(neues);
      return;
    }
    for (const lauf of altes.getAnimations()) lauf.cancel();
    altes.style.transform = '';
    buehne.append(neues);
    const weg = () => altes.remove();
    if (art === 'blende') {
      altes.animate([{ opacity: 1 }, { opacity: 0 }], { duration: 900 }).finished.then(weg, weg);
      neues.animate([{ opacity: 0 }, { opacity: 1 }], { duration: 900 });
      return;
    }
    // Both pictures start from where the finger let go. On a stage 400 wide, going forward with
    // `versatz` -100, the old one moves from -100 to -400 and the new one from 300 to 0.
    const breite = buehne.clientWidth;
    const bei = (x: number) => `translateX(${x}px)`;
    const hinaus = [
      { transform: bei(versatz), opacity: 1 },
      { transform: bei(-richtung * breite), opacity: 0.4 },
    ];
    altes.animate(hinaus, { duration: 260, easing: KURVE }).finished.then(weg, weg);
    const herein = [{ transform: bei(richtung * breite + versatz) }, { transform: 'none' }];
    neues.animate(herein, { duration: 300, easing: KURVE });
  }

  /** The next step of the slideshow: the picture slowly grows, then the next one fades in. */
  function diaTakt(): void {
    // Clears the running clock first, so a call after paging by hand does not leave two of them.
    // Each step sets the timer for the next.
    clearTimeout(diauhr);
    fenster.dataset.dia = dia;
    neuStarten(element('fortschritt'), 'laeuft');
    const bild = medium();
    if (!RUHIG && bild instanceof HTMLImageElement) {
      bild.animate([{ scale: 1 }, { scale: 1.08 }], { duration: 5400, fill: 'forwards' });
    }
    diauhr = window.setTimeout(() => {
      blaettern(1, 0, 'blende');
      diaTakt();
    }, DIA_MS);
  }
  function diaBeenden(): void {
    clearTimeout(diauhr);
    dia = 'aus';
    delete fenster.dataset.dia;
  }
  // Gives a picture reached by hand its full time; a paused slideshow stays paused.
  const weiterMitDia = () => {
    if (dia === 'laeuft') diaTakt();
  };

  function antippen(): void {
    if (dia === 'laeuft') {
      dia = 'haelt';
      clearTimeout(diauhr);
      fenster.dataset.dia = dia;
    } else if (dia === 'haelt') {
      dia = 'laeuft';
      diaTakt();
    } else fenster.classList.toggle('still');
  }

  let tippuhr = 0;
  function tippen(): void {
    // The second tap on a tile leaves the controls of its large picture alone.
    if (performance.now() - geoeffnet < DOPPELTIPP_MS) return;
    // A single tap acts only after 300 ms, because a second one may follow. Taps at 0 and 200 ms
    // stop that timer and make a favourite, without touching controls or slideshow.
    if (!tippuhr) {
      tippuhr = window.setTimeout(() => {
        tippuhr = 0;
        antippen();
      }, DOPPELTIPP_MS);
      return;
    }
    clearTimeout(tippuhr);
    tippuhr = 0;
    const bild = offenes();
    if (!bild) return;
    favUmschalten(bild.name, true);
    neuStarten(element('herzblitz'), 'blitzt');
  }

  /** What a finger does to the picture. */
  function wischen(): void {
    // Exists from pressing to letting go. Its `achse` is set once and then kept, so a sideways
    // swipe cannot turn into closing.
    let zug: { id: number; start: Ort; zeit: number; achse?: 'x' | 'y' } | undefined;
    const weg = ({ clientX, clientY }: PointerEvent): Ort => ({
      x: clientX - (zug?.start.x ?? 0),
      y: clientY - (zug?.start.y ?? 0),
    });
    const nachUnten = ({ x, y }: Ort) => {
      // The picture shrinks as it is pulled down: 180 pixels give 0.8, and from 270 on it stays at
      // 0.7.
      const tief = Math.max(0, y);
      return `translate(${0.4 * x}px, ${y}px) scale(${Math.max(0.7, 1 - tief / 900)})`;
    };

    buehne.addEventListener('pointerdown', (ereignis) => {
      const { clientX: x, clientY: y, isPrimary, pointerId: id, target } = ereignis;
      // Two fingers enlarge the picture; one of them then moves it about.
      if (!isPrimary || (visualViewport?.scale ?? 1) > 1.01) return;
      const film = target instanceof HTMLVideoElement && target.getBoundingClientRect();
      if (film && y > film.bottom - CLIP_BEDIENUNG) return;
      zug = { id, start: { x, y }, zeit: performance.now() };
      // Keeps the events of this finger coming to the stage even when it leaves it.
      buehne.setPointerCapture(id);
      // A running animation would outrank the inline `transform` that the finger sets.
      for (const lauf of medium()?.getAnimations() ?? []) lauf.cancel();
    });

    buehne.addEventListener('pointermove', (ereignis) => {
      const bild = medium();
      if (!zug || ereignis.pointerId !== zug.id || !bild) return;
      const ort = weg(ereignis);
      if (!zug.achse && Math.hypot(ort.x, ort.y) > ZUG_AB) {
        zug.achse = Math.abs(ort.x) > Math.abs(ort.y) ? 'x' : 'y';
      }
      if (zug.achse === 'x') bild.style.transform = `translateX(${ort.x}px)`;
      if (zug.achse !== 'y' || ort.y <= 0) return;
      bild.style.transform = nachUnten(ort);
      // `dunkeln` holds its last value with `fill: 'forwards'`, which would hide the opacity set
      // next. That one falls to 0.5 at 210 pixels and no lower than 0.2.
      for (const lauf of dunkel.getAnimations()) lauf.cancel();
      dunkel.style.opacity = String(klemmen(1 - ort.y / 420, 0.2, 1));
      fenster.classList.add('gezogen');
    });

    const zurueck = (bild: HTMLElement) => {
      const von = bild.style.transform;
      bild.style.transform = '';
      if (!RUHIG) {
        bild.animate([{ transform: von }, { transform: 'none' }], {
          duration: 280,
          easing: FEDERND,
        });
      }
      dunkel.style.opacity = '1';
    };

    const loslassen = (ereignis: PointerEvent) => {
      const bild = medium();
      if (!zug || ereignis.pointerId !== zug.id || !bild) return;
      // `weg` reads the start from `zug`, so the distance is taken before `zug` is cleared.
      const [ort, { achse, zeit }] = [weg(ereignis), zug];
      zug = undefined;
      fenster.classList.remove('gezogen');
      if (ereignis.type === 'pointercancel') return zurueck(bild);
      if (!achse) return tippen();
      // Pixels per millisecond: 60 in 100 ms is quick enough. A slower swipe must cross 22 percent
      // of the window, 88 pixels of 400.
      const schnell = Math.abs(ort.x) / (performance.now() - zeit) > 0.5;
      if (achse === 'x' && bilder.length > 1 && (schnell || Math.abs(ort.x) > 0.22 * innerWidth)) {
        blaettern(ort.x < 0 ? 1 : -1, ort.x);
        weiterMitDia();
      } else if (achse === 'y' && ort.y > 110) schliessen({ transform: nachUnten(ort) });
      else zurueck(bild);
    };
    buehne.addEventListener('pointerup', loslassen);
    buehne.addEventListener('pointercancel', loslassen);
  }
  wischen();

  fenster.addEventListener('cancel', (ereignis) => {
    // The Escape key would close the dialog at once, without the flight back and without resetting
    // `offen`.
    ereignis.preventDefault();
    schliessen();
  });
  fenster.addEventListener('keydown', ({ key }) => {
    const richtung = ({ ArrowLeft: -1, ArrowRight: 1 } as const)[key];
    if (!richtung) return;
    blaettern(richtung);
    weiterMitDia();
  });
  element('schliessen').onclick = () => schliessen();
  element('voriges').onclick = () => blaettern(-1);
  element('naechstes').onclick = () => blaettern(1);
  element('herz').onclick = () => favUmschalten(offenes()?.name ?? '');
  addEventListener('resize', () => {
    const bild = medium();
    if (bild) einpassen(bild);
  });

  return {
    oeffnen,
    offenes,
    rahmenMalen,
    diashow() {
      dia = 'laeuft';
      fenster.dataset.dia = dia;
      oeffnen(0);
      clearTimeout(diauhr);
      // Waits until the opening flight of 320 ms is over before the picture starts to grow.
      diauhr = window.setTimeout(diaTakt, RUHIG ? 0 : 450);
    },
  };
}
