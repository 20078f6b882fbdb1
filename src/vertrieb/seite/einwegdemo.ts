/** A film to shoot and develop: what the disposable camera does to guests, played on the page. */
import { html } from '../../gemeinsam/markup.ts';
import { teil } from '../gemeinsam/bausteine.ts';
import type {} from '../public/vl/vl.klassisch.ts';

/**
 * The buttons carry only their position, so the click handler maps an index back through this
 * array. Labels and values come from the same list and cannot drift apart.
 */
const LAENGEN = [12, 24, 36];
const ZEITPUNKTE = ['Sofort', 'Um Mitternacht', 'Am Tag danach', 'Von Hand'];
/**
 * Holds ten picture names for films of up to 36 shots, so the names repeat from the eleventh print
 * on.
 */
const BILDER =
  'tanz models props-glas unicorn garland partydeko sofortbilder rahmen-pink fingerrahmen booth-kiosk'.split(
    ' ',
  );

const zweistellig = (zahl: number) => String(zahl).padStart(2, '0');

/**
 * A row of buttons in which the one at index `gewaehlt` starts out pressed. `druecken` finds the
 * row again by its `data-wahl`, so `was` must be the same word in both places.
 */
const chips = (was: string, namen: readonly string[], gewaehlt: number) =>
  html`<div class="vl-chips" data-wahl="${was}">${namen.map((name, n) => html`<button type="button" class="vl-badge vl-chip" aria-pressed="${String(n === gewaehlt)}">${name}</button>`)}</div>`;

/**
 * Fixed markup without any state. The places marked `data-was` start empty or neutral and get
 * their content from `zeichnen`. The chosen index 1 of the lengths stands for 24 pictures and has
 * to agree with the starting value of `filmlaenge`.
 */
const aufbau = teil(
  {
    auge: 'Spielbare Demo',
    titel: 'Film selbst durchknipsen',
    text: 'Auslösen zählt das Werk herunter — ein Vorschaubild gibt es nicht. Das ist der Witz des Moduls.',
  },
  html`<div class="vl-duo einweg">
<div class="vl-duo__text"><div class="vl-karte vl-karte--ink vl-karte--gross einweg__kamera"><div class="einweg__sucher"><span class="vl-badge">Kein Vorschaubild.</span><small class="vl-klein">Halte drauf und drücke ab.</small><i class="vl-blitz" hidden></i></div>
<p class="vl-stat"><b class="vl-stat__wert" data-was="uebrig"></b><span class="vl-stat__label">Aufnahmen übrig</span></p>
<button type="button" class="vl-btn vl-btn--primary vl-btn--touch" data-was="ausloeser"></button><small data-was="hinweis" role="status"></small></div></div>
<div class="vl-duo__bild vl-karte einweg__einstellung"><p class="vl-eyebrow">Einstellung im Cockpit</p><h3>Aufnahmen pro Gast</h3>${chips(
    'laenge',
    LAENGEN.map((n) => `${n} Bilder`),
    1,
  )}<h3>Entwicklungszeitpunkt</h3>${chips('zeit', ZEITPUNKTE, 2)}<button type="button" class="vl-btn vl-btn--ghost" data-was="vorschau"></button><button type="button" class="vl-btn vl-btn--ghost" data-was="neu">Neuer Film</button></div></div>
<div class="vl-kopf einweg__labor"><div><p class="vl-eyebrow">Labor</p><h2 class="vl-titel-2" data-was="stand"></h2></div><button type="button" class="vl-btn vl-btn--primary" data-was="entwickeln">Film entwickeln</button></div>
<p class="vl-text">Was die Gäste abdrücken, landet hier — sichtbar erst nach der Freigabe. Drück oben ein paar Bilder ab und entwickle den Film.</p>
<div class="vl-raster vl-raster--180 vl-raster--oben" data-was="abzuege"></div>
<div class="vl-leer" data-was="leer"><b class="vl-leer__marke">Noch kein Abzug</b><p class="vl-leer__satz">Erst abdrücken, dann entwickeln. Vorher zeigt das Labor nichts — genau wie beim echten Film.</p></div>`,
);

/**
 * `n` counts from zero, the label from one. For n = 10 the picture is 10 % 10 = 0, so the first
 * one again, while the label reads 11.
 */
const abzug = (n: number, datum: string) =>
  html`<figure class="vl-karte vl-flug einweg__abzug"><div class="vl-bild vl-bild--1-1"><img src="/assets/thumb-foto-${BILDER[n % BILDER.length]!}.png" alt="Abzug ${n + 1}" loading="lazy"></div><figcaption class="vl-karte__zeile"><span class="vl-wert">${zweistellig(n + 1)}</span><span class="vl-badge">${datum}</span></figcaption></figure>`;

/**
 * A developed film wins over the number of shots. Only that branch needs a singular: one print
 * gives "1 Abzug entwickelt", three give "3 Abzüge entwickelt".
 */
function laborstand(entwickelt: boolean, zahl: number): string {
  if (entwickelt) return `${zahl} ${zahl === 1 ? 'Abzug' : 'Abzüge'} entwickelt`;
  return zahl > 0 ? `${zahl} Aufnahmen warten auf die Entwicklung` : 'Noch nichts entwickelt';
}

/**
 * The markup has to go in first, because the lookups below search inside `ziel`. The state lives
 * in the four variables of this closure; handlers change them and then call `zeichnen`, so each
 * call of the function runs a film of its own.
 */
export function demoEinwegkamera(ziel: HTMLElement): void {
  ziel.innerHTML = aufbau.text;
  const was = (name: string) => ziel.querySelector<HTMLButtonElement>(`[data-was="${name}"]`)!;
  const [ausloeser, abzuege] = [was('ausloeser'), was('abzuege')];
  const blitz = ziel.querySelector<HTMLElement>('.vl-blitz')!;
  let filmlaenge = 24;
  let abgedrueckt = 0;
  let vorschauAn = false;
  let entwickelt = false;

  // Wires one row of chips: a click presses that chip, releases its neighbours and hands its
  // position to the callback.
  const druecken = (wahl: string, gewaehlt: (n: number) => void) => {
    const knoepfe = [...ziel.querySelectorAll(`[data-wahl="${wahl}"] button`)];
    knoepfe.forEach((knopf, n) => {
      knopf.addEventListener('click', () => {
        for (const k of knoepfe) k.setAttribute('aria-pressed', String(k === knopf));
        gewaehlt(n);
      });
    });
  };

  // Derives texts, disabled state and visibility from the four variables, so it can run after any
  // change. It does not build prints; those are made on developing and only shown or hidden here.
  function zeichnen() {
    const uebrig = filmlaenge - abgedrueckt;
    was('uebrig').textContent = zweistellig(uebrig);
    ausloeser.textContent = uebrig === 0 ? 'Film voll' : 'Abdrücken';
    ausloeser.disabled = uebrig === 0;
    const offen = vorschauAn
      ? 'Vorschau ist an: Gäste sehen ihr Bild direkt.'
      : 'Keine Vorschau: Gäste sehen ihr Bild erst nach der Entwicklung.';
    was('hinweis').textContent =
      uebrig === 0 ? `Film voll — ${abgedrueckt} Aufnahmen abgegeben.` : offen;
    was('vorschau').textContent = vorschauAn ? 'Vorschau ausschalten' : 'Vorschau einschalten';
    was('vorschau').setAttribute('aria-pressed', String(vorschauAn));
    was('stand').textContent = laborstand(entwickelt, abgedrueckt);
    was('leer').hidden = entwickelt;
    abzuege.hidden = !entwickelt;
  }

  // Drops shots and prints, but keeps the chosen length and the preview setting.
  function neuerFilm() {
    abgedrueckt = 0;
    entwickelt = false;
    abzuege.replaceChildren();
    zeichnen();
  }

  ausloeser.addEventListener('click', () => {
    // Keeps the remaining count from falling below zero, whatever the state of the button.
    if (abgedrueckt >= filmlaenge) return;
    abgedrueckt += 1;
    // What is shot after developing is on no print yet.
    entwickelt = false;
    // The flash has to be unhidden before its animations are asked for, since an element that is
    // not displayed runs none. It stays unhidden afterwards, so later shots replay it by
    // cancelling and playing again.
    blitz.hidden = false;
    for (const bewegung of blitz.getAnimations()) {
      bewegung.cancel();
      bewegung.play();
    }
    zeichnen();
  });
  druecken('laenge', (n) => {
    // The length must be set before the new film starts, because the redraw inside `neuerFilm`
    // already computes with it. Shots taken so far are lost with the change.
    filmlaenge = LAENGEN[n]!;
    neuerFilm();
  });
  // Choosing a time only moves the pressed mark; developing stays with its own button.
  druecken('zeit', () => {});
  was('vorschau').addEventListener('click', () => {
    vorschauAn = !vorschauAn;
    zeichnen();
  });
  was('neu').addEventListener('click', neuerFilm);
  was('entwickeln').addEventListener('click', () => {
    if (abgedrueckt === 0) {
      window.vl.meldung('Der Film ist leer — erst abdrücken.', 'warnung');
      return;
    }
    entwickelt = true;
    const datum = new Date().toLocaleDateString('de-DE');
    // The prints are built anew from the first shot on, so developing again adds no duplicates.
    // Five shots developed, then two more and developed again, give seven prints, all with the
    // date of the second time.
    abzuege.innerHTML = Array.from({ length: abgedrueckt }, (_, n) => abzug(n, datum)).join('');
    // Comes after the prints are in place, because it is handed their container.
    window.vl.staffeln(abzuege);
    zeichnen();
  });
  zeichnen();
}
