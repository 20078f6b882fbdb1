import { stylesheet } from './buehne.ts';

export interface Warteoptionen {
  message?: string;
  sub?: string;
}

export interface Warteanzeige {
  /** The waiting box. */
  el: HTMLElement;
  /** Changes the lines that are given; the others stay. */
  setMessage(message?: string, sub?: string): void;
  /** Fades the box out, then calls the function. */
  done(fertig?: () => void): void;
}

/** Shows that a picture is being made. Replaces whatever the container holds. */
export function wait(container: HTMLElement, { message, sub }: Warteoptionen = {}): Warteanzeige {
  stylesheet();
  const buehne = document.createElement('div');
  buehne.className = 'tkc-stage';
  buehne.innerHTML = `<div class="tkc-wait">
    <div class="orbit"><div class="ring"></div><i></i><i></i><i></i><i></i></div>
    <div class="msg"></div><div class="sub"></div><div class="bar"><i></i></div>
  </div>`;
  const el = buehne.firstElementChild as HTMLElement;
  const zeile = (klasse: string) => el.querySelector(`.${klasse}`) as HTMLElement;
  const setMessage = (neu?: string, neuSub?: string) => {
    if (neu != null) zeile('msg').textContent = neu;
    if (neuSub != null) zeile('sub').textContent = neuSub;
  };
  setMessage(message || 'Dein Foto wird fertig gemacht', sub || 'Einen Moment bitte');
  container.replaceChildren(buehne);
  const einblenden = requestAnimationFrame(() => {
    // Only what was once laid out unseen can fade in.
    void el.offsetWidth;
    el.classList.add('da');
  });
  return {
    el,
    setMessage,
    done(fertig) {
      cancelAnimationFrame(einblenden);
      el.classList.remove('da');
      setTimeout(() => fertig?.(), 340);
    },
  };
}
