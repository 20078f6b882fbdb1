/** The stage: the sheet as the printer gets it, and over it what a finger takes hold of. */
import { html, nothing, render as zeigen } from 'lit-html';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { istHellerGrund } from '../../../gemeinsam/farbe.ts';
import { element } from '../../../seite/bau.ts';
import { leinwand } from '../../../seite/leinwand.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import { gaestePlatz, zeilenbreite } from '../../gemeinsam/plaetze.ts';
import { PRINT_FONTS, schriftFunktion } from '../../gemeinsam/schriften.ts';
import type { Ebene } from '../../gemeinsam/vorlage.ts';
import { schriftenBereit } from '../schriften.ts';
import { blattMalen } from './blattbild.ts';
import { allItems, editor, fillText, gewaehlt, render, zeigtStand } from './stand.ts';
import { drehungVon, type Masse, massVon, teilname } from './teile.ts';

const flaeche = element('flaeche');
const buehne = element('buehne');
const hinweis = element('hinweis');
/** What stands around the sheet at least. */
const RAND = { b: 70, h: 80 };

// What a finger takes hold of

const messer = leinwand(1, 1)[1];

type Textebene = Extract<Ebene, { art: 'text' }>;

/** How much of the sheet the words of a text line take at their full size. */
export function wortmass({
  element: { size, font, bold },
  zeile,
}: Textebene): Pick<Masse, 'w' | 'h'> {
  const titel = zeile === 'title';
  messer.font = (schriftFunktion(font) ?? PRINT_FONTS[titel ? 'serif' : 'sans'])(size, bold);
  const breit = messer.measureText(fillText(editor.tpl[zeile])).width;
  return { w: breit / editor.W, h: (1.3 * size) / editor.H };
}

/** The box of an element in which it is touched; that of a text line is as large as its words. */
function greifkasten(ebene: Ebene): Masse {
  const mass = massVon(ebene);
  if (ebene.art !== 'text') return mass;
  const { W, H } = editor;
  const wort = wortmass(ebene);
  const w = Math.min(wort.w, zeilenbreite(ebene.element, W, H) / W);
  return { x: mass.x - w / 2, y: mass.y - wort.h / 2, w, h: wort.h };
}

const ort = ({ x, y, w, h }: Masse, grad = 0): string =>
  `left:${100 * x}%;top:${100 * y}%;width:${100 * w}%;height:${100 * h}%${grad ? `;rotate:${grad}deg` : ''}`;

/** Elements as they lie on the stage: what is touched there is found by its number. */
let griffe: Ebene[] = [];
export const griffAn = (ziel: Element): Ebene | undefined =>
  griffe[Number(ziel.closest<HTMLElement>('[data-teil]')?.dataset.teil ?? -1)];

function beschriftung(ebene: Ebene): unknown {
  if (ebene.art === 'zelle') return html`<b>${ebene.i + 1}</b>`;
  const { element: e } = ebene;
  return 'was' in e && e.was === 'unterschrift' ? html`<i>Unterschrift</i>` : nothing;
}

/** Art that covers the sheet lies over everything, but nobody means it who touches a photo. */
const flaechig = (ebene: Ebene): boolean => {
  const { w, h } = massVon(ebene);
  return w > 0.9 && h > 0.9;
};

function griffeZeichnen(): void {
  griffe = allItems().sort((a, b) => Number(flaechig(b)) - Number(flaechig(a)));
  const wahl = gewaehlt();
  zeigen(
    html`${griffe.map(
      (ebene, i) =>
        html`<div class="teil" data-teil=${i} data-art=${ebene.art}
          style=${ort(greifkasten(ebene), drehungVon(ebene))}>${beschriftung(ebene)}</div>`,
    )}
    ${gastplaetze()} ${logoplatz()}
    ${
      wahl
        ? html`<div class="wahl" style=${ort(greifkasten(wahl), drehungVon(wahl))}>${
            wahl.art === 'text'
              ? nothing
              : html`<span data-teil=${griffe.findIndex((e) => e.element === wahl.element)}
                  data-ecke title="Größe ziehen"></span>`
          }</div>`
        : nothing
    }`,
    element('griffe'),
  );
}

/** Warns below the sheet, which makes room for it. */
function hinweisen(text: string): void {
  if (hinweis.hidden === !text) return;
  hinweis.hidden = !text;
  hinweis.replaceChildren(zeichen('warn'), text);
  render();
}

/** What the print adds of the guest by itself, where it puts it. */
function gastplaetze(): unknown {
  const { SETTINGS, layout, tpl, W, H, scale } = editor;
  const { frage, unterschrift } = SETTINGS.survey?.imDruck ?? {};
  const selbst = (was: string) => layout.extras.some((e) => e.art === 'gast' && e.was === was);
  const platz = gaestePlatz(
    layout,
    H,
    !!frage && !selbst('antwort'),
    unterschrift === true && !selbst('unterschrift'),
  );
  hinweisen(platz.hinweis);
  const antwort = platz.antwort !== null && { x: 0.1, y: platz.antwort - 0.014, w: 0.8, h: 0.028 };
  const { y, hoehe } = platz.unterschrift ?? { y: 0, hoehe: 0 };
  const h = Math.min(0.075, hoehe);
  return html`${
    antwort
      ? html`<div class="gastplatz" style="${ort(antwort)};color:${tpl.accent};font:${PRINT_FONTS.sans(
          Math.max(14, Math.round(0.03 * W)) * scale,
        )}">Antwort des Gastes</div>`
      : nothing
  }${
    platz.unterschrift
      ? html`<div class="gastplatz" style="${ort({ x: 0.61, y: y - h / 2, w: 0.34, h })};color:${tpl.fg}">Unterschrift</div>`
      : nothing
  }`;
}

/** The brand's logo, where the print adds it; the guest's answer may need that place, and goes first. */
function logoplatz(): unknown {
  const { layout, SETTINGS, tpl } = editor;
  const { logo, marke } = SETTINGS;
  const wahl = gewaehlt()?.element;
  const antwort =
    SETTINGS.survey?.imDruck?.frage || (wahl && 'was' in wahl && wahl.was === 'antwort');
  if (!layout.logo || !logo || !marke?.druckLogo || antwort) return nothing;
  const bild = (!istHellerGrund(tpl.bg) && marke.logoHell) || logo;
  return html`<img class="gastplatz" src=${bild} alt="Logo der Marke"
    style="${ort(layout.logo, layout.logo.r)};color:${tpl.fg};background:${tpl.bg}">`;
}

// The chip above the sheet

const ZUSATZ = {
  zelle: ' · ziehen, Ecke = Größe',
  bild: ' · ziehen, Ecke = Größe',
  qr: ' · Farben unten rechts',
  frei: ' · ziehen, Ecke = Größe, zwei Finger = drehen',
  text: ' · Größe unten rechts',
};

function chip(): unknown {
  const wahl = gewaehlt();
  if (!wahl) return html`Element antippen oder links etwas <b>hinzufügen</b>`;
  const name =
    wahl.art === 'bild'
      ? 'Bild/Logo'
      : wahl.art === 'text'
        ? `Text „${wahl.zeile}"`
        : teilname(wahl);
  return html`<b>${name}</b>${ZUSATZ[wahl.art]}`;
}

/** Makes the sheet as large as the table allows. */
function bemessen(): void {
  const { b, h } = formatVon(editor.tpl);
  const unten = hinweis.offsetHeight;
  const scale = Math.max(
    0.05,
    Math.min((flaeche.clientWidth - RAND.b) / b, (flaeche.clientHeight - unten - RAND.h) / h),
  );
  Object.assign(editor, { W: b, H: h, scale });
  buehne.style.width = `${b * scale}px`;
  buehne.style.height = `${h * scale}px`;
  buehne.style.marginBottom = `${unten}px`;
  buehne.style.setProperty('--massstab', String(scale));
}

let malt = false;
let nochmal = false;

async function zeichnen(): Promise<void> {
  nochmal = true;
  if (malt) return;
  malt = true;
  try {
    while (nochmal) {
      nochmal = false;
      if (!editor.gezogen) bemessen();
      await blattMalen();
      griffeZeichnen();
      zeigen(chip(), element('chip'));
    }
  } finally {
    malt = false;
  }
}

let bereit = '';

zeigtStand(() => {
  zeichnen();
  // A typeface that is still missing would stay missing on the stage.
  const { texts, extras } = editor.layout;
  const schriften = [...Object.values(texts), ...extras].map((e) => ('font' in e && e.font) || '');
  if (bereit === schriften.join()) return;
  bereit = schriften.join();
  schriftenBereit({ layout: editor.layout }).then(render);
}, true);
new ResizeObserver(() => render()).observe(flaeche);
