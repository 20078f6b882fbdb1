/** Costumes on the guests' faces. */
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { eigeneBilder } from '../../masken/gemeinsam/eigene.ts';
import { kostuemeAus, type Maskenwahl } from '../../masken/gemeinsam/wahl.ts';
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { zierde } from '../../seite/zierde.ts';
import { beiwerk } from './beiwerk.ts';
import { knopf } from './dom.ts';
import { filterMarkieren, lookSetzen, markieren, zeichenstilChips } from './filterwahl.ts';
import { cam, eigeneDrehung } from './live.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { L, toast } from './texte.ts';

const SYMBOL_PX = 64;
/** What the row was last built from; its symbols are drawn slowly, so it is built only when needed. */
let gebaut = '';

function maskenZuruecksetzen(): void {
  if (!booth.maskenWahl && !booth.lookWahl) return;
  booth.maskenWahl = null;
  lookSetzen(null);
  const reihe = element('maskenRow');
  markieren(reihe, reihe.querySelector('button'));
  filterMarkieren();
}

/** Draws the costumes over the live picture. Page and worker load their face models at the same time. */
const maskenStarten = ersetzbar('maskenStarten', async (melden = true): Promise<void> => {
  const bibliothek = beiwerk('VelmarisMasken');
  bibliothek?.live({
    video: cam,
    leinwand: element<HTMLCanvasElement>('maskenLive'),
    wahl: () => booth.maskenWahl,
  });
  if (await bibliothek?.laden().catch(() => false)) return;
  bibliothek?.stopp();
  element('maskenRow').hidden = true;
  gebaut = '';
  if (melden) toast('Gesichtsfilter sind auf diesem Gerät nicht verfügbar');
});

/** Builds the costume row and adds the drawing styles to the filters. */
const maskenEinrichten = ersetzbar('maskenEinrichten', ({ neuBauen = false } = {}): void => {
  const bibliothek = beiwerk('VelmarisMasken');
  const reihe = element('maskenRow');
  const { masken, anlass } = booth.SETTINGS;
  if (!bibliothek || !masken?.enabled) {
    reihe.hidden = true;
    gebaut = '';
    maskenZuruecksetzen();
    zeichenstilChips();
    return;
  }
  bibliothek.eigeneSetzen(eigeneBilder(masken.eigene));
  zeichenstilChips();

  const kostueme = kostuemeAus(masken, anlass);
  const gruppen = bibliothek.gruppenAus(masken, anlass);
  const schluessel = JSON.stringify([kostueme, masken.jederAnders, masken.eigene, gruppen]);
  if (schluessel === gebaut && !neuBauen) return;
  gebaut = schluessel;
  reihe.replaceChildren();
  reihe.hidden = kostueme.length + gruppen.length === 0;
  if (reihe.hidden) return;

  type Bild = HTMLCanvasElement | Promise<HTMLCanvasElement> | null;
  const chip = (name: string, wahl: Maskenwahl | null, bild: Bild) => {
    const platz = bau('i');
    const k = knopf(
      'chip',
      () => {
        booth.maskenWahl = wahl;
        markieren(reihe, k);
        if (wahl) maskenStarten();
      },
      platz,
      bau('span', {}, name),
    );
    k.style.setProperty('--zeichen', String(name.length));
    zierde('Kostümsymbol', async () => {
      const fertig = await bild;
      if (fertig) platz.replaceChildren(fertig);
    });
    reihe.append(k);
    // The guest keeps the costume when the row is built in another language.
    if (inhaltGleich(wahl, booth.maskenWahl)) gewaehlt = k;
  };
  const [erstes] = kostueme;
  let gewaehlt: HTMLElement | undefined;
  chip(L('Ohne'), null, null);
  if (masken.jederAnders !== false && erstes && kostueme.length > 1) {
    chip(L('Jeder anders'), { mix: kostueme }, bibliothek.symbol(erstes, SYMBOL_PX));
  }
  for (const id of gruppen) {
    const name = L(bibliothek.GRUPPEN[id]?.name ?? id);
    chip(name, bibliothek.gruppenWahl(id), bibliothek.gruppenSymbol(id, SYMBOL_PX));
  }
  for (const id of kostueme) {
    chip(L(bibliothek.kostuemName(id)), { kostuem: id }, bibliothek.symbol(id, SYMBOL_PX));
  }
  if (!gewaehlt) booth.maskenWahl = null;
  markieren(reihe, gewaehlt ?? reihe.firstElementChild);

  // The first guest must not wait for the model.
  const rollen = gruppen.flatMap((id) => bibliothek.GRUPPEN[id]?.rollen ?? []);
  zierde('Kostüme laden', () => bibliothek.vorladen([...new Set([...kostueme, ...rollen])]));
  maskenStarten(false);
});

anStation('einstellungen', () => {
  beiwerk('VelmarisMasken')?.aufhaengen(eigeneDrehung());
  maskenEinrichten();
});
anStation('sprache', () => maskenEinrichten({ neuBauen: true }));
anStation('schirm', (id) => id === 'attractScreen' && maskenZuruecksetzen());
// Models that a weak Wi-Fi did not deliver may arrive for the next guest.
anStation('runde', () => !gebaut && maskenEinrichten());
