/**
 * Calmer styles for the start screen and the screen with the code: the live picture with one sentence,
 * or the last pictures of the evening as prints on paper.
 */

import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';
import { mittag, partytag } from '../../gemeinsam/tage.ts';
import { bau, element } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { holen } from '../../seite/netz.ts';
import { beiwerk, symbol } from '../seite/beiwerk.ts';
import { wortlaenge } from '../seite/dom.ts';
import { istAktiv } from '../seite/schirme.ts';
import { booth } from '../seite/stand.ts';
import { anStation } from '../seite/stationen.ts';
import { L, satz } from '../seite/texte.ts';

const STILE = ['klassisch', 'live', 'neutral', 'papier'] as const;
type Stil = (typeof STILE)[number];

/**
 * Least time between two requests for the pictures, unless geholt has been set back to 0.
 */
const HOLEN_ALLE_MS = 4000;
const EBEN_MS = 2 * 60_000;

let stil: Stil = 'klassisch';
let schicht: HTMLElement | undefined;
/**
 * When the pictures were last asked for, on the page's own clock. 0 means that the next call of
 * stapelFuellen may ask at once. The same value tells an awaited answer whether it is still the
 * latest one, so setting it to 0 also discards a request that is under way.
 */
let geholt = 0;

const aufPapier = (): boolean => stil === 'neutral' || stil === 'papier';
const englisch = (): boolean => beiwerk('BoothSprache')?.sprache === 'en';

const feier = (): string => vergebenerName(booth.SETTINGS.eventName);

const heute = (): string =>
  mittag(partytag()).toLocaleDateString(englisch() ? 'en-GB' : 'de-DE', {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
  });

// The start screen

const startKnopf = (): HTMLElement =>
  bau('div', { class: 'gs-knopf' }, symbol('kamera'), satz('Foto machen'));

/**
 * Without a name for the party the small line with name and date is left out, and the question
 * stands alone.
 */
function liveSchicht(): HTMLElement[] {
  const name = feier();
  return [
    ...(name ? [bau('p', { class: 'gs-klein' }, `${name} · ${heute()}`)] : []),
    satz('Bereit fürs Foto?', bau('h1')),
    startKnopf(),
  ];
}

/**
 * A title is spread over lines of about 14 characters, but over no more than five lines.
 */
const ZEILE = 14;
const ZEILEN = 5;

/** The party's name, or a call; a long one takes more lines, and none of its words breaks. */
function titel(): HTMLElement {
  const name = feier();
  const h1 = name ? bau('h1', {}, name) : satz('Bereit fürs Foto?', bau('h1'));
  const text = h1.textContent ?? '';
  // A name of 30 characters gives ceil(30 / 14) = 3 lines and 30 / 3 + 3 = 13 characters a line;
  // the 3 leave room because words do not fill lines evenly. With 100 characters the cap holds: 5
  // lines of 23. The two values go to the stylesheet as custom properties.
  const zeilen = Math.min(ZEILEN, Math.ceil(text.length / ZEILE));
  const zeichen = zeilen === 1 ? text.length : text.length / zeilen + 3;
  h1.style.setProperty('--zeilen', String(zeilen));
  h1.style.setProperty('--zeichen', String(Math.max(wortlaenge(text), zeichen)));
  return h1;
}

function papierSchicht(): HTMLElement[] {
  // The three prints start hidden; stapelFuellen shows as many as there are pictures. Their number
  // must match the slice(0, 3) there.
  const abzuege = [1, 2, 3].map(() =>
    bau('figure', { hidden: true }, bau('img', { alt: '' }), bau('figcaption')),
  );
  return [
    bau('div', { class: 'gs-stapel' }, satz('Euer erstes Bild landet hier.', bau('p')), ...abzuege),
    bau(
      'div',
      { class: 'gs-spalte' },
      bau('p', { class: 'gs-klein' }, heute()),
      titel(),
      satz('Stellt euch zusammen. Gleich ist das Bild da.', bau('p', { class: 'gs-satz' })),
      startKnopf(),
    ),
  ];
}

/** What the start screen is made of. */
const zutaten = (): string => [stil, feier(), heute()].join('/');

/**
 * Throws the old layer away and builds a new one. The new prints are empty, so geholt goes back to
 * 0 first; otherwise the pause between requests could leave them empty.
 */
function startBauen(): void {
  schicht?.remove();
  schicht = bau('div', { class: 'gs-schicht' });
  // Remembers what the layer was built from. The function anwenden compares this and rebuilds only
  // when style, name or date has changed.
  schicht.dataset.fuer = zutaten();
  schicht.append(...(aufPapier() ? papierSchicht() : liveSchicht()));
  element('attractScreen').append(schicht);
  geholt = 0;
  stapelFuellen();
}

/**
 * The words are worked out when the prints are filled, so "gerade eben" stays on a print until the
 * next filling, even after the two minutes are over.
 */
function wann({ time }: Foto): string {
  if (Date.now() - time < EBEN_MS) return L('gerade eben');
  return new Date(time).toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });
}

/**
 * Fills the prints with the first three images in the order of the server's list; other types are
 * skipped. It does nothing without a layer or in the live style.
 */
async function stapelFuellen(): Promise<void> {
  // The layer is held fast here because startBauen may put another in its place while the answer
  // is awaited.
  const diese = schicht;
  if (!diese || !aufPapier() || (geholt && performance.now() - geholt < HOLEN_ALLE_MS)) return;
  const gefragt = performance.now();
  // Set before the request, so that calls within the next four seconds do not ask again. It stays
  // set when the request brings nothing, so a failed one is not repeated at once either.
  geholt = gefragt;
  const fotos = await holen<Foto[]>('/api/photos');
  // Who has asked since knows of newer pictures.
  if (!fotos || geholt !== gefragt) return;
  const bilder = fotos.filter(({ type }) => type === 'image').slice(0, 3);
  diese.classList.toggle('leer', bilder.length === 0);
  for (const [i, abzug] of diese.querySelectorAll('figure').entries()) {
    const foto = bilder[i];
    abzug.hidden = !foto;
    if (!foto) continue;
    const quelle = kleinesBild(foto);
    const bild = abzug.querySelector('img');
    // Compares the attribute as written, since the src property would give the full address and
    // never match a relative one. An unchanged picture is not loaded again.
    if (bild?.getAttribute('src') !== quelle) bild?.setAttribute('src', quelle);
    abzug.querySelector('figcaption')!.textContent = wann(foto);
  }
}

// The screen with the code

let endbild: HTMLImageElement | undefined;

function endeBauen(): void {
  // The start screen shows the new picture too, however quick the guest was.
  geholt = 0;
  const schirm = element('qrScreen');
  if (!endbild) {
    endbild = bau('img', { alt: '' });
    schirm.prepend(bau('div', { class: 'gs-endbild' }, endbild));
    schirm
      .querySelector('.qr-karte')
      ?.append(
        bau(
          'div',
          { class: 'gs-endtext' },
          satz('Dein Bild aufs Handy', bau('h2')),
          satz('Kamera draufhalten, ohne App.', bau('p')),
        ),
      );
  }
  // The picture is taken over from the review screen. If that shows none, the frame around endbild
  // is hidden.
  const ergebnis = element<HTMLImageElement>('reviewMedia');
  const quelle = ergebnis.hidden ? null : ergebnis.getAttribute('src');
  endbild.parentElement!.hidden = !quelle;
  if (quelle) endbild.src = quelle;
  // A missing setting becomes NaN, which is not greater than 0, so the class for the time limit
  // stays off, just as with 0.
  const sekunden = Number(booth.SETTINGS.teilen?.bleibtSekunden);
  schirm.classList.toggle('gs-frist', sekunden > 0);
  schirm.style.setProperty('--gs-frist', `${sekunden}s`);
}

// What the page asks for

function anwenden({ gaststil }: Pick<Settings, 'gaststil'>): void {
  // An unknown or missing style falls back to the classic one, which has no layer at all.
  stil = STILE.find((s) => s === gaststil) ?? 'klassisch';
  if (stil === 'klassisch') {
    delete document.body.dataset.gaststil;
    schicht?.remove();
    schicht = undefined;
    return;
  }
  document.body.dataset.gaststil = stil;
  if (schicht?.dataset.fuer !== zutaten()) startBauen();
}

const vlStil = { anwenden, STILE };
export type VLStil = typeof vlStil;

declare global {
  interface Window {
    VLStil?: VLStil;
  }
}
window.VLStil = vlStil;

anStation('einstellungen', anwenden);
anStation('sprache', () => schicht && startBauen());
// Without the reset, a deleted picture could stay on the start screen because the last request was
// less than four seconds ago.
anStation('fotoWeg', () => {
  geholt = 0;
  stapelFuellen();
});
// A new round takes the last guest's picture off the end screen before there is another to show.
anStation('runde', () => endbild?.removeAttribute('src'));
anStation('schirm', () => {
  if (stil === 'klassisch') return;
  if (istAktiv('attractScreen')) stapelFuellen();
  if (istAktiv('qrScreen')) endeBauen();
});
