/** The guest's choice of the print layout, shown with the own photo in every candidate. */
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { endWait, startWait } from './countdown.ts';
import { knopf, wortlaenge } from './dom.ts';
import { composeSingle, composeStrip, tpl } from './komposition.ts';
import { istAktiv, show } from './schirme.ts';
import { type Art, booth } from './stand.ts';
import { L } from './texte.ts';

/** Seconds until the booth goes on by itself. */
function frist(): number {
  // A missing, zero or non-numeric setting counts as 12, and the result is held between 3 and 60:
  // 0 gives 12, 1 gives 3, 90 gives 60.
  const sekunden = Number(booth.SETTINGS.auswahl.sekunden) || 12;
  return Math.min(60, Math.max(3, sekunden));
}

/**
 * Resolves to a template in every branch. With the choice switched off or fewer than two
 * candidates left, the guest is not asked and the round's template holds.
 */
export const vorlageWaehlen = ersetzbar(
  'vorlageWaehlen',
  async (art: Art, frames: HTMLCanvasElement[]): Promise<Vorlage> => {
    const { aktiv, vorlagen = [] } = booth.SETTINGS.auswahl ?? {};
    // The cards follow the order of the box's templates, not that of the setting; ids that no
    // longer exist or belong to the other kind drop out.
    const kandidaten = booth.TEMPLATES.filter((v) => v.kind === art && vorlagen.includes(v.id));
    if (!aktiv || kandidaten.length < 2) return tpl(art);

    const warten = startWait('Dein Foto wird entwickelt');
    const karten: [Vorlage, HTMLElement][] = [];
    for (const vorlage of kandidaten) {
      const bild = bau('img');
      bild.src =
        art === 'strip'
          ? await composeStrip(frames, vorlage)
          : await composeSingle(frames[0]!, vorlage);
      bild.alt = `Layout ${L(vorlage.name)}`;
      // The picture's natural size is needed for the arrangement later. A failed decoding is
      // swallowed, so that one bad card does not end the choice.
      await bild.decode().catch(() => {});
      karten.push([vorlage, bau('span', {}, bild, bau('b', {}, L(vorlage.name)))]);
    }
    await endWait(warten);
    // Composing takes its time; who was sent home meanwhile is not asked any more.
    if (!istAktiv('countScreen')) return tpl(art);
    return waehlen(karten, tpl(art));
  },
);

/** Sets the cards in as many columns as make their pictures largest. */
function anordnen(reihe: HTMLElement): void {
  const bild = reihe.querySelector('img');
  const schilder = [...reihe.querySelectorAll('b')];
  if (!bild || !schilder[0]) return;
  const setzen = (name: string, px: number) => reihe.style.setProperty(name, `${px}px`);
  const { clientWidth: W, clientHeight: H, childElementCount: anzahl } = reihe;
  const zeile = schilder[0].offsetHeight;
  // The height left for one picture: its share of the row less its label and one more line. With H
  // 600, four cards, two columns and a line of 20 that is 600 / 2 - 20 - 20 = 260.
  const hoehe = (spalten: number, schild = zeile) =>
    H / Math.ceil(anzahl / spalten) - schild - zeile;
  const breite = (spalten: number) =>
    Math.min(W / spalten, (hoehe(spalten) * bild.naturalWidth) / bild.naturalHeight);
  const moeglich = Array.from({ length: anzahl }, (_, i) => i + 1);
  // On a tie the smaller number of columns stays, because a later one must be strictly wider to
  // win.
  const beste = moeglich.reduce((a, b) => (breite(b) > breite(a) ? b : a));
  reihe.style.setProperty('--spalten', String(beste));
  // The width has to be set before the labels are measured again, since a name may wrap in it.
  setzen('--breite', breite(beste));
  // Short names take as much room as long ones, so that the pictures stand side by side.
  const schild = Math.max(...schilder.map((b) => b.offsetHeight));
  setzen('--schild', schild);
  setzen('--hoehe', hoehe(beste, schild));
}

/**
 * Ends with the tapped template, or with `sonst` when the time runs out or the screen is left.
 */
function waehlen(karten: [Vorlage, HTMLElement][], sonst: Vorlage): Promise<Vorlage> {
  const reihe = element('wahlReihe');
  return new Promise((fertig) => {
    // Both ways out pass through here: the timer stops, and the row loses its cards and the sizes
    // set on it, so the next choice starts from an empty row.
    const wahl = (vorlage: Vorlage) => {
      clearInterval(takt);
      reihe.replaceChildren();
      reihe.removeAttribute('style');
      fertig(vorlage);
    };
    let rest = frist();
    const hinweis = () => {
      element('wahlHinweis').textContent = L(
        `Ohne Auswahl geht es in ${rest} Sekunden von allein weiter.`,
      );
    };
    const takt = setInterval(() => {
      rest -= 1;
      // Leaving the screen is noticed at the next tick, so the caller is not left waiting for a
      // guest who has gone.
      if (rest <= 0 || !istAktiv('wahlScreen')) wahl(sonst);
      else hinweis();
    }, 1000);
    hinweis();
    reihe.replaceChildren(
      ...karten.map(([vorlage, inhalt]) => knopf('wahlkarte', () => wahl(vorlage), inhalt)),
    );
    const namen = karten.map(([{ name }]) => L(name)).join(' ');
    reihe.style.setProperty('--zeichen', String(wortlaenge(namen)));
    // The screen must be shown before the row is arranged, because elements that are not displayed
    // measure zero.
    show('wahlScreen');
    anordnen(reihe);
  });
}
