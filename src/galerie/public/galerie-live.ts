/** Tells guests of new pictures while the party runs, without moving the list below their finger. */
import { bau, element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import type { Galeriebild, Galeriedaten } from '../gemeinsam/projekt.ts';
import { bildadresse, DATEN, hinrollen, wieViele } from '../seite/lage.ts';
import stil from '../seite/live.css' with { type: 'text' };
import type { Galerieseite } from '../seite/zusatz.ts';

/**
 * Asks the box again and again for new pictures and holds them back behind a pill until the guest
 * taps it. stellen sets a timer for fragen, which collects unknown pictures in wartende and calls
 * stellen again. The chain ends when the gallery is not for 'alle' or its newest picture is older
 * than FRISCH_MS. The tap hands wartende over to the page, and an observer marks the new tiles as
 * they appear.
 */
const FRISCH_MS = 6 * 60 * 60_000;
const HINAUS_MS = 400;
const UNTER_DER_LEISTE = 70;
/**
 * Without a number other than zero in VL_LIVE_MS it is half a minute.
 */
const taktMs = () => Number(Reflect.get(window, 'VL_LIVE_MS')) || 30_000;

/**
 * Outside beginnen, so that a later start clears the timer of an earlier one.
 */
let uhr: ReturnType<typeof setTimeout> | undefined;

export function beginnen(seite: Galerieseite): void {
  stilEinmal('galerieLive', stil);
  let wartende: Galeriebild[] = [];
  let { jetzt = Date.now() } = seite.daten();
  let kopf: Galeriedaten['kopf'] | undefined;
  const neue = new Set<string>();
  document.getElementById('pille')?.remove();
  const pille = bau('button', { id: 'pille', type: 'button', hidden: true });
  document.body.append(pille);

  const auszeichnen = () => {
    for (const kachel of element('bilder').querySelectorAll<HTMLElement>('.kachel')) {
      const istNeu = neue.has(kachel.dataset.name ?? '');
      // The observer calls this at each change of the list; a tile already marked must not get a
      // second badge.
      if (istNeu && !kachel.querySelector('.neu'))
        kachel.append(bau('span', { class: 'neu' }, 'NEU'));
    }
  };
  // Tiles come and go while the guest scrolls.
  new MutationObserver(auszeichnen).observe(element('bilder'), { childList: true });

  function stellen(): void {
    clearTimeout(uhr);
    // The newest stands first.
    const [neuestes] = [...wartende, ...seite.bilder()];
    // A newest picture from seven hours ago ends the asking; an empty gallery has none and goes
    // on.
    const vorbei = neuestes && jetzt - neuestes.time > FRISCH_MS;
    if (seite.daten().modus !== 'alle' || vorbei) return;
    uhr = setTimeout(fragen, taktMs());
  }

  async function fragen(): Promise<void> {
    try {
      // In a hidden tab the request is skipped, but the timer keeps running.
      if (!document.hidden) {
        const daten = await lesen<Galeriedaten>(`${DATEN}?live=1`);
        const { fotos = [] } = daten;
        kopf = daten.kopf ?? kopf;
        jetzt = daten.jetzt ?? jetzt;
        // Those waiting count as known, or the next look would add them again.
        const bekannte = new Set([...wartende, ...seite.bilder()].map(({ name }) => name));
        const gekommene = fotos.filter(({ name }) => !bekannte.has(name));
        wartende = [...gekommene, ...wartende];
        // Drawn anew under a finger, it would miss the tap.
        if (gekommene.length > 0) pilleZeigen();
      }
    } catch {
      // The box is out of reach for a moment: the next look comes anyway.
    }
    stellen();
  }

  function pilleZeigen(): void {
    const zahl = wartende.length;
    const kleine = wartende.filter(({ type }) => type === 'image').slice(0, 3);
    pille.replaceChildren(
      ...kleine.map((bild) => bau('img', { src: bildadresse(bild, 40), alt: '' })),
      bau('span', { 'aria-live': 'polite' }, zahl === 1 ? '1 neues Bild' : `${zahl} neue Bilder`),
    );
    pille.hidden = false;
    pille.classList.remove('weg');
  }

  pille.onclick = () => {
    // The title picture came with the first ones.
    if (kopf && seite.bilder().length === 0) seite.kopfZeigen(kopf);
    // Before bilderZeigen, since the observer looks the names up when the tiles arrive.
    for (const { name } of wartende) neue.add(name);
    const alle = [...wartende, ...seite.bilder()].sort((a, b) => b.time - a.time);
    wartende = [];
    pille.classList.add('weg');
    setTimeout(() => {
      // More pictures may have come while the pill slid out; then it stays.
      pille.hidden = wartende.length === 0;
    }, HINAUS_MS);
    seite.karteZeigen();
    seite.bilderZeigen(alle);
    element('zahl').textContent = wieViele(alle.length);
    const ueberschrift = element('sammlungskopf');
    // A heading without height is not shown and gives no place to scroll to.
    const ziel = ueberschrift.offsetHeight > 0 ? ueberschrift : element('bilder');
    hinrollen(ziel.getBoundingClientRect().top + scrollY - UNTER_DER_LEISTE);
  };

  stellen();
}
