/** A second screen beside the booth, where guests fetch their photos while the next ones are taken. */
import { html, nothing, render } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { gezaehlt } from '../../gemeinsam/gezaehlt.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { bildLaden } from '../../seite/bild.ts';
import '../../seite/doppelklick.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import { leinwand } from '../../seite/leinwand.ts';
import { grundVon, lesen, senden } from '../../seite/netz.ts';
import { doppelBlatt, istStreifen } from '../../vorlagen/seite/doppelblatt.ts';
import { leitung } from '../../wand/seite/leitung.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { type Foto, imBlick } from '../seite/fotos.ts';
import { haeppchen } from '../seite/haeppchen.ts';

/**
 * A photo from any of the booths, with what fotosVon adds so that tiles, code and printing need
 * not ask again where it came from.
 */
interface Stationsfoto extends Foto {
  /** Where a guest's phone finds the box that holds it. */
  box: string;
  cloudGalerie?: string | null;
  /**
   * Whether this page's own origin delivered it; the print button shows for such photos alone.
   */
  eigen: boolean;
  /**
   * Box and file name together, so that equal names from two booths stay two photos.
   */
  schluessel: string;
}

const TAKT_MS = 30_000;
const OFFEN_S = 60;
const GEDULD_MS = 6000;
/** As long as the booth itself waits for a print. */
const DRUCKEN_MS = 180_000;
/** A neighbour that is silent for a moment takes none of its photos along. */
const NACHBAR_GILT_MS = 120_000;

/** Other booths of the same party. */
const NACHBARN = (new URLSearchParams(location.search).get('boxen') ?? '')
  .split(',')
  .map((adresse) => adresse.trim().replace(/\/$/, ''))
  .filter((adresse) => /^https?:\/\//.test(adresse));

// The list

let gilt: Awaited<ReturnType<typeof einstellungen<'druck' | 'offer' | 'printer' | 'printing'>>> =
  {};
let fotos: Stationsfoto[] = [];
/** What the last list held, and what has come since the first one. */
let gesehen = new Set<string>();
/**
 * Nothing is taken out again, so a tile keeps its mark until the page is loaded anew.
 */
const neue = new Set<string>();

/**
 * Fails when the photo list cannot be read. A failed info request costs only its details: the box
 * then goes by the address it was asked at, and there is no cloud gallery.
 */
async function fotosVon(quelle: string, eigen: boolean): Promise<Stationsfoto[]> {
  const [fotos, { base, cloudGalerie }] = await Promise.all([
    lesen<Foto[]>(`${quelle}/api/photos`, GEDULD_MS),
    lesen<Partial<Boxinfo>>(`${quelle}/api/info`, GEDULD_MS).catch((): Partial<Boxinfo> => ({})),
  ]);
  const box = base || quelle;
  return fotos.map((foto) => ({
    ...foto,
    url: new URL(foto.url, quelle).href,
    ...(foto.klein && { klein: new URL(foto.klein, quelle).href }),
    box,
    cloudGalerie,
    eigen,
    schluessel: `${box}|${foto.name}`,
  }));
}

const nachbarfotos = new Map<string, { fotos: Stationsfoto[]; zeit: number }>();
/**
 * Never rejects, so one neighbour cannot spoil the whole list. A failed read leaves the stored
 * entry as it was: 90 seconds after the last success its photos still count, from 120 seconds on
 * they are dropped. A neighbour never reached has time 0 and yields an empty list.
 */
async function vomNachbarn(adresse: string): Promise<Stationsfoto[]> {
  try {
    nachbarfotos.set(adresse, { fotos: await fotosVon(adresse, false), zeit: Date.now() });
  } catch (fehler) {
    console.warn('Nachbar nicht gelesen:', fehler);
  }
  const { fotos = [], zeit = 0 } = nachbarfotos.get(adresse) ?? {};
  return Date.now() - zeit < NACHBAR_GILT_MS ? fotos : [];
}

const UHRZEIT = new Intl.DateTimeFormat('de-DE', { timeStyle: 'medium' });

function kachel(foto: Stationsfoto) {
  const neu = neue.has(foto.schluessel);
  const zeit = UHRZEIT.format(foto.time || 0);
  return html`<div class="kachel">
    <button type="button" aria-label="Foto vom ${zeit}${neu ? ' (neu)' : ''} – zum Mitnehmen antippen"
      @click=${() => oeffnen(foto)}>
      ${
        foto.type === 'video'
          ? html`<video data-src=${foto.url} muted loop playsinline preload="none" ${ref(imBlick)}></video>`
          : html`<img src=${kleinesBild(foto)} alt="" loading="lazy" decoding="async">`
      }
    </button>
    ${neu ? html`<span class="marke-am-bild">neu</span>` : nothing}
  </div>`;
}

/**
 * If this box's own list fails, the whole run rejects before anything on the page changes. The
 * lists are reversed because a Map keeps the last value set for a key, which puts this box's
 * photos last.
 */
async function laden(): Promise<void> {
  // Without this box there is nothing new to show; a neighbour may be missing.
  const listen = await Promise.all([fotosVon(location.origin, true), ...NACHBARN.map(vomNachbarn)]);
  // One address may do for all stations of a party, and then names this box too: its own photos win.
  const jedesEinmal = new Map(
    listen
      .reverse()
      .flat()
      .map((foto) => [foto.schluessel, foto]),
  );
  fotos = [...jedesEinmal.values()].sort((a, b) => (b.time || 0) - (a.time || 0));
  // Settings that could not be read leave the previous ones in force.
  gilt = (await einstellungen('druck', 'offer', 'printer', 'printing')) ?? gilt;
  const jetzt = new Set(fotos.map(({ schluessel }) => schluessel));
  // An empty last list marks nothing, so what is there on opening does not count as new. After a
  // and b, a list of a, b and c marks c.
  if (gesehen.size > 0) {
    for (const schluessel of jetzt) if (!gesehen.has(schluessel)) neue.add(schluessel);
  }
  gesehen = jetzt;
  element('zahl').textContent =
    fotos.length > 0 ? gezaehlt(fotos.length, 'Aufnahme', 'Aufnahmen') : '';
  element('leer').hidden = fotos.length > 0;
  zeichnen();
}

/**
 * Keyed by box and name, so existing tiles keep their elements when a new photo moves in ahead of
 * them.
 */
function zeichnen(): void {
  render(
    repeat(gezeigt.von(fotos), ({ schluessel }) => schluessel, kachel),
    element('raster'),
  );
}
/**
 * zeichnen reads this constant and so must not run before this line is done.
 */
const gezeigt = haeppchen(element('ende'), zeichnen);

// One photo

const einzel = element<HTMLDialogElement>('einzel');
const druckknopf = element<HTMLButtonElement>('drucken');
/**
 * The button's original content, which drucken puts back after its messages.
 */
const DRUCKEN = druckknopf.innerHTML;
let rest = 0;
let uhr: ReturnType<typeof setInterval> | undefined;

/**
 * Called without a number it starts the full time again; the interval passes one second less each
 * time. At 0 it closes the dialog, whose close handler stops the interval.
 */
function uhrStellen(sekunden = OFFEN_S): void {
  rest = sekunden;
  element('uhr').textContent = `schließt in ${rest} s`;
  if (rest <= 0) einzel.close();
}

const ziel = ({ box, cloudGalerie, name }: Stationsfoto): string =>
  cloudGalerie
    ? `${cloudGalerie}?foto=${encodeURIComponent(name)}`
    : `${box}/share.html?p=${encodeURIComponent(name)}`;

function oeffnen(foto: Stationsfoto): void {
  const istClip = foto.type === 'video';
  const clip = { src: foto.url, controls: true, autoplay: true, loop: true, playsinline: true };
  element('buehne').replaceChildren(
    istClip ? bau('video', clip) : bau('img', { src: grossesBild(foto), alt: 'Dein Foto' }),
  );
  // The link is encoded once more as a whole, so that its own question mark and escapes arrive as
  // one value: a space in a name is %20 in the link and %2520 here.
  element<HTMLImageElement>('qr').src = `/api/qr?size=600&data=${encodeURIComponent(ziel(foto))}`;
  element('hinweis').textContent = foto.cloudGalerie
    ? 'Mit der Handykamera scannen – funktioniert auch später von zu Hause.'
    : 'Mit der Handykamera scannen – solange du im WLAN der Box bist.';
  const { offer, printer, printing } = gilt ?? {};
  // Missing switches count as allowed, but a printer must be set.
  druckknopf.hidden =
    !foto.eigen || istClip || printing === false || offer?.print === false || !printer;
  druckknopf.onclick = () => drucken(foto);
  einzel.showModal();
  uhrStellen();
  // An interval left running would make the countdown go twice as fast.
  clearInterval(uhr);
  uhr = setInterval(() => uhrStellen(rest - 1), 1000);
}

/** What the booth sends, too: strips go to their printer, two on a sheet if it takes two. */
async function druckauftrag({ url }: Foto): Promise<{ image: string; art?: 'strip' }> {
  const bild = await bildLaden(url).catch(() => {
    throw new Error('Bild nicht lesbar');
  });
  const { druck } = gilt ?? {};
  const streifen = istStreifen(bild);
  let [blatt, stift] = leinwand(bild.naturalWidth, bild.naturalHeight);
  stift.drawImage(bild, 0, 0);
  if (streifen && druck?.streifenDoppelt) blatt = doppelBlatt(bild, druck.schnittlinie !== false);
  return { image: blatt.toDataURL('image/jpeg', 0.94), ...(streifen && { art: 'strip' }) };
}

/**
 * One button serves all photos, so it stays locked until its message has stood for a while, even
 * if another photo is opened meanwhile. Errors end in the catch block, so the button is restored
 * after a failure too.
 */
async function drucken(foto: Foto): Promise<void> {
  druckknopf.disabled = true;
  druckknopf.textContent = 'Druckt …';
  try {
    const auftrag = await druckauftrag(foto);
    await senden('/api/print', 'POST', auftrag, undefined, { frist: DRUCKEN_MS });
    druckknopf.textContent = '✓ Kommt gleich';
    await warten(2500);
  } catch (fehler) {
    const grund = grundVon(fehler);
    // Bare technical reasons such as HTTP 500 give way to a general message; others are shown as
    // they are.
    const stumm = /^(HTTP \d|keine Antwort)/.test(grund);
    druckknopf.textContent = stumm ? 'Druck fehlgeschlagen' : grund;
    await warten(3000);
  }
  druckknopf.innerHTML = DRUCKEN;
  druckknopf.disabled = false;
}

einzel.onpointerdown = () => uhrStellen();
// Runs however the dialog was closed, by button, countdown or Escape key. Emptying the stage also
// ends a playing clip.
einzel.onclose = () => {
  clearInterval(uhr);
  element('buehne').replaceChildren();
};
element('zurueck').onclick = () => einzel.close();

const { neuLesen } = leitung({
  rolle: 'station',
  lesen: laden,
  heim: () => einzel.close(),
  hoeren: { photo: () => neuLesen(), remove: () => neuLesen() },
});
gesichterGanzZeigen();
neuLesen();
// Reads the list again every 30 seconds even when no message arrives.
setInterval(neuLesen, TAKT_MS);
