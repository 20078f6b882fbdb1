/** What the shared building blocks of pages do. Each may be called again for content that came later. */
type Wurzel = ParentNode;

const SYMBOL_PFAD = '/assets/icons/';
const RUHIG = matchMedia('(prefers-reduced-motion: reduce)');

/** Shows what has just been added, so that it moves in; also where frames are held back. */
export function zeigen(...knoten: Element[]): void {
  const jetzt = () => {
    for (const k of knoten) k.classList.add('is-da');
  };
  requestAnimationFrame(() => requestAnimationFrame(jetzt));
  setTimeout(jetzt, 60);
}

/** Rows that unfold: at most one of a block is open, unless the block says otherwise. */
export function akkordeons(wurzel: Wurzel = document): void {
  for (const block of wurzel.querySelectorAll<HTMLElement>('.vl-akk:not([data-vl-fertig])')) {
    block.dataset.vlFertig = '1';
    const koepfe = () =>
      [...block.querySelectorAll('.vl-akk__kopf')].filter((k) => k.closest('.vl-akk') === block);
    block.addEventListener('click', ({ target }) => {
      const kopf = (target as Element).closest('.vl-akk__kopf');
      if (!kopf || kopf.closest('.vl-akk') !== block) return;
      const warOffen = kopf.getAttribute('aria-expanded') === 'true';
      const betroffen = block.matches('.vl-akk--mehrere') ? [kopf] : koepfe();
      for (const k of betroffen) k.setAttribute('aria-expanded', String(k === kopf && !warOffen));
    });
  }
}

/** Lets the parts of a block fly in one after the other; from the twelfth on, all together. */
export function staffeln(wurzel: Wurzel = document): void {
  for (const block of wurzel.querySelectorAll('[data-vl-staffel]')) {
    [...block.children]
      .filter((kind) => kind.classList.contains('vl-flug'))
      .forEach((kind, n) => {
        (kind as HTMLElement).style.setProperty('--vl-i', String(Math.min(n, 11)));
      });
  }
  zeigen(...wurzel.querySelectorAll('.vl-flug:not(.is-da)'));
}

/** Gives every element with `data-symbol` its line icon, in the colour of the text around it. */
export function symbole(wurzel: Wurzel = document): void {
  for (const knoten of wurzel.querySelectorAll<HTMLElement>('[data-symbol]')) {
    const name = knoten.dataset.symbol;
    if (name) knoten.style.setProperty('--vl-symbol', `url("${SYMBOL_PFAD}${name}.svg")`);
  }
}

/** Counts a shown number on from where it stood last; the latest call has the last word. */
export function zaehle(
  knoten: HTMLElement,
  ziel: number,
  formatieren: (zahl: number) => string = (zahl) => String(Math.round(zahl)),
  dauer = 0,
): void {
  const anfang = Number(knoten.dataset.vlWert) || 0;
  knoten.dataset.vlWert = String(ziel);
  if (RUHIG.matches || anfang === ziel) {
    knoten.textContent = formatieren(ziel);
    return;
  }
  const beginn = performance.now();
  const schritt = () => {
    if (knoten.dataset.vlWert !== String(ziel)) return;
    const t = Math.min(1, (performance.now() - beginn) / (dauer || 400));
    knoten.textContent = formatieren(anfang + (ziel - anfang) * (1 - (1 - t) ** 3));
    if (t < 1) requestAnimationFrame(schritt);
  };
  requestAnimationFrame(schritt);
}

const spielen = (video: HTMLVideoElement) => void video.play().catch(() => {});

const sicht =
  'IntersectionObserver' in window
    ? new IntersectionObserver(
        (stellen) => {
          for (const { target, isIntersecting } of stellen) {
            const video = target as HTMLVideoElement;
            if (isIntersecting) spielen(video);
            else if (!video.paused) video.pause();
          }
        },
        { rootMargin: '150px' },
      )
    : undefined;

/** Looping clips play while they are near the view, and never for somebody who wants no motion. */
export function videoRuhe(wurzel: Wurzel = document): void {
  for (const video of wurzel.querySelectorAll<HTMLVideoElement>('video[data-vl-schleife]')) {
    video.muted = true;
    video.playsInline = true;
    video.loop = !RUHIG.matches;
    if (RUHIG.matches) {
      video.removeAttribute('autoplay');
      video.pause();
    } else if (sicht) sicht.observe(video);
    else spielen(video);
  }
}

/** Makes all blocks of a page, or of what came to it later, do what they do. */
export function einrichten(wurzel: Wurzel = document): void {
  for (const tun of [akkordeons, staffeln, symbole, videoRuhe]) tun(wurzel);
}

/** Openers name their dialog, closers stand in it, and a press beside it closes it. */
export function dialogeVerdrahten(): void {
  document.addEventListener('click', ({ target }) => {
    if (!(target instanceof Element)) return;
    const name = target.closest<HTMLElement>('[data-vl-auf]')?.dataset.vlAuf;
    const dialog = name && document.getElementById(name);
    if (dialog instanceof HTMLDialogElement) dialog.showModal();
    else target.closest('[data-vl-zu]')?.closest('dialog')?.close();
  });
  document.addEventListener('mousedown', ({ target }) => {
    if (target instanceof HTMLDialogElement && target.matches('.vl-dialog')) target.close();
  });
}
