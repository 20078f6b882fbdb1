const WISCH_AB = 50;
/** The player of a clip keeps its lower edge for itself. */
const CLIP_BEDIENUNG = 60;

/** Where one picture shows large, a swipe and the arrow keys lead to the next or the previous one. */
export function blaettern(fenster: HTMLElement, weiter: (schritt: 1 | -1) => void): void {
  let start: number | undefined;
  fenster.addEventListener('pointerdown', ({ clientX, clientY, isPrimary, target }) => {
    const film = target instanceof HTMLVideoElement && target.getBoundingClientRect();
    const bedient = film && clientY > film.bottom - CLIP_BEDIENUNG;
    // Two fingers enlarge the picture; one of them then moves it about.
    const vergroessert = !isPrimary || (visualViewport?.scale ?? 1) > 1.01;
    start = bedient || vergroessert ? undefined : clientX;
  });
  fenster.addEventListener('pointerup', ({ clientX }) => {
    const weg = start === undefined ? 0 : clientX - start;
    start = undefined;
    if (Math.abs(weg) >= WISCH_AB) weiter(weg < 0 ? 1 : -1);
  });
  fenster.addEventListener('keydown', ({ key }) => {
    if (key === 'ArrowLeft') weiter(-1);
    if (key === 'ArrowRight') weiter(1);
  });
}
