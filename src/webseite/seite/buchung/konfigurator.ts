/*
 * Lets visitors pick a package and its options in a section apart from the form, and keeps the
 * price there current. The picked id stands in `data-gewaehlt`, while the options belong to the
 * visit and so are shared with the form. A click or a changed option runs `auffrischen`, which
 * marks the button, draws the options and asks for the price. The same function is returned, so
 * that changes made elsewhere can redraw the section.
 */
import type { Preis } from '../../gemeinsam/preis.ts';
import { lokalRechnen } from '../../gemeinsam/schaetzung.ts';
import type { Besuch } from './besuch.ts';
import type { Buchungsformular } from './formular.ts';
import { optionenBinden, optionenZeigen } from './optionen.ts';
import { boxRechner, preisplatz } from './preisplatz.ts';
import { summeHtml } from './summen.ts';
import { summenfeld } from './summenfeld.ts';

/** They go through the packages, as through any choice of one. */
const PFEILE: Readonly<Record<string, number>> = {
  ArrowRight: 1,
  ArrowDown: 1,
  ArrowLeft: -1,
  ArrowUp: -1,
};
const NICHTS = 'Für dieses Paket gibt es nichts weiter zu wählen.';

/** A section in which visitors put a package together and watch its price; answers how to refresh it. */
export function konfigurator(
  besuch: Besuch,
  kasten: HTMLElement,
  gruppe: string,
  buchung?: Buchungsformular,
): () => void {
  const { feldWert, link, paketVon, wahlVon, z } = besuch;
  const knoepfe = [...kasten.querySelectorAll<HTMLElement>('[data-konfig-paket]')];
  const optionen = kasten.querySelector<HTMLElement>('[data-konfig-optionen]')!;
  const summe = kasten.querySelector<HTMLElement>('[data-konfig-summe]')!;
  const schreiben = summenfeld(summe);
  const zeigen = (preis: Preis, hinweis = '') => {
    const tag = feldWert('date');
    const reserviert = besuch.istReserviert(tag);
    schreiben(
      summeHtml({ ...preis, reserviert }, hinweis, buchung && { ablauf: z.daten.ablauf, tag }),
    );
  };
  const platz = preisplatz(zeigen);

  // The visitor's own pick comes first, then the link's package, then a popular one, then the
  // first. With a, b and c, where b is popular and the link names c, it is c; without the link it
  // is b.
  function gewaehlt(): string {
    const ids = kasten.dataset.pakete!.split(',');
    const beliebt = z.daten.pakete?.find((p) => p.beliebt && ids.includes(p.id))?.id;
    const vomLink = ids.find((id) => id === link?.paket);
    return kasten.dataset.gewaehlt || vomLink || beliebt || ids[0]!;
  }

  function preisHolen(): void {
    const paket = paketVon(gewaehlt());
    if (!paket) {
      platz.verwerfen();
      summe.replaceChildren();
      return;
    }
    const wahl = wahlVon(paket);
    const schaetzen = () => lokalRechnen(paket, wahl, besuch.rabatt);
    // The page is as long as it will be before anybody scrolls.
    if (!summe.hasChildNodes()) zeigen(schaetzen());
    // Where requests go to `anfrageUrl` no address is given, and the estimate stands.
    platz.fragen({
      schaetzen,
      ...(!z.daten.anfrageUrl && { adresse: boxRechner(z.daten) }),
      wunsch: {
        packageId: paket.id,
        optionen: wahl,
        link: link?.code ?? '',
        rabattcode: feldWert('rabattcode'),
        date: feldWert('date'),
      },
    });
  }

  function auffrischen(): void {
    const id = gewaehlt();
    // Keeps a default as if it had been picked, so a later refresh cannot jump to another package.
    kasten.dataset.gewaehlt = id;
    for (const knopf of knoepfe) {
      const an = knopf.dataset.konfigPaket === id;
      knopf.setAttribute('aria-checked', String(an));
      // Tab stops at the picked button alone; the arrow keys reach the others.
      knopf.tabIndex = an ? 0 : -1;
    }
    optionenZeigen(besuch, optionen, { paket: paketVon(id), gruppe, leer: NICHTS });
    preisHolen();
  }

  for (const [n, knopf] of knoepfe.entries()) {
    knopf.addEventListener('click', () => {
      kasten.dataset.gewaehlt = knopf.dataset.konfigPaket!;
      auffrischen();
    });
    knopf.addEventListener('keydown', (taste) => {
      const schritt = PFEILE[taste.key];
      if (!schritt) return;
      taste.preventDefault();
      // Wraps at both ends: of three buttons, left from the first gives -1, which `at` reads as
      // the last, and right from the last gives 3 % 3 = 0.
      const naechster = knoepfe.at((n + schritt) % knoepfe.length)!;
      naechster.focus();
      naechster.click();
    });
  }
  optionenBinden(besuch, optionen, () => {
    auffrischen();
    // The form shows the same options only if the same package is chosen there; otherwise nothing
    // in it has changed.
    if (feldWert('paket') === gewaehlt()) buchung?.auffrischen();
  });
  // Listens on the container, because the button inside is replaced whenever the sum is written.
  summe.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('[data-konfig-anfragen]')) {
      buchung?.zurBuchung({ paket: gewaehlt() });
    }
  });
  return auffrischen;
}
