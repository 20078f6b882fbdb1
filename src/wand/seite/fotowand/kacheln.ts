/** The tiles of the photo wall. Each keeps its element, and moves when its place changes. */
import { bau } from '../../../seite/bau.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { dasselbe, type Foto } from '../fotos.ts';
import { kachelbild } from '../kachelbild.ts';

export interface Kachel {
  foto: Foto;
  x: number;
  y: number;
  b: number;
  h: number;
}

interface Gelegt extends Kachel {
  knoten: HTMLElement;
}

const WEG_MS = 700;
const FRISCH_MS = 3200;
/** A wall of a hundred moving clips would stutter; older ones hold still. */
const CLIPS_ZUGLEICH = 8;
const AUS = 'cubic-bezier(0.2, 0.7, 0.2, 1)';

/** The same for the same photo each time, so that the wall doesn't twitch when it is drawn anew. */
export function neigung(name: string): string {
  let h = 0;
  for (let i = 0; i < name.length; i++) h = (Math.imul(h, 31) + name.charCodeAt(i)) | 0;
  return ((Math.abs(h) % 49) / 10 - 2.4).toFixed(1);
}

export function kachelwand(flaeche: HTMLElement) {
  let gelegt = new Map<string, Gelegt>();

  function neu(kachel: Kachel, frisch: boolean): HTMLElement {
    const knoten = bau('figure', { class: 'kachel' }, kachelbild(kachel.foto, kachel.b));
    knoten.style.setProperty('--neigung', `${neigung(kachel.foto.name)}deg`);
    if (frisch) {
      knoten.classList.add('frisch');
      setTimeout(() => knoten.classList.remove('frisch'), FRISCH_MS);
    }
    flaeche.append(knoten);
    return knoten;
  }

  function setzen(knoten: HTMLElement, { b, h, x, y }: Kachel) {
    knoten.style.setProperty('--b', `${b}px`);
    Object.assign(knoten.style, {
      left: `${x}px`,
      top: `${y}px`,
      width: `${b}px`,
      height: `${h}px`,
    });
  }

  function bewegen(knoten: HTMLElement, von: Kachel, nach: Kachel) {
    const dx = von.x + von.b / 2 - nach.x - nach.b / 2;
    const dy = von.y + von.h / 2 - nach.y - nach.h / 2;
    const start = `translate(${dx}px, ${dy}px) scale(${von.b / nach.b})`;
    knoten.animate([{ transform: start }, { transform: 'none' }], {
      duration: WEG_MS,
      easing: AUS,
    });
  }

  function verabschieden(knoten: HTMLElement) {
    if (bewegungRuht()) return knoten.remove();
    const ende = knoten.animate([{ opacity: 1 }, { opacity: 0 }], { duration: WEG_MS / 2 });
    ende.onfinish = () => knoten.remove();
  }

  return {
    /** Lays these tiles and no others; the one named last has just arrived. */
    legen(kacheln: readonly Kachel[], frisch?: string) {
      const vorher = gelegt;
      gelegt = new Map();
      // Asked between the tiles, the browser would lay out the whole wall for each of them.
      const [ruht, oben, hoehe] = [bewegungRuht(), flaeche.scrollTop, flaeche.clientHeight];
      const sichtbar = ({ h, y }: Kachel) => y + h > oben && y < oben + hoehe;
      let clips = 0;
      for (const kachel of kacheln) {
        const { name } = kachel.foto;
        const bisher = vorher.get(name);
        const alt = dasselbe(kachel.foto, bisher?.foto) ? bisher : undefined;
        const knoten = alt?.knoten ?? neu(kachel, name === frisch);
        const steht =
          alt &&
          alt.x === kachel.x &&
          alt.y === kachel.y &&
          alt.b === kachel.b &&
          alt.h === kachel.h;
        if (!steht) setzen(knoten, kachel);
        if (alt && !steht && !ruht && (sichtbar(alt) || sichtbar(kachel))) {
          bewegen(knoten, alt, kachel);
        }
        const clip = knoten.firstElementChild;
        if (clip instanceof HTMLVideoElement) {
          if (clips++ < CLIPS_ZUGLEICH) clip.play().catch(() => {});
          else clip.pause();
        }
        if (alt) vorher.delete(name);
        gelegt.set(name, { ...kachel, knoten });
      }
      for (const { knoten } of vorher.values()) verabschieden(knoten);
    },
  };
}
