/** In a gallery in which everybody sees only themselves: a selfie, and then the own pictures. */
import { html, render } from 'lit-html';
import { nochUnterwegs } from '../../gesicht/gemeinsam/dauer.ts';
import type { Galeriefund } from '../../gesicht/gemeinsam/fund.ts';
import { VlGesichtSF } from '../../gesicht/public/gesicht-sface.ts';
import {
  fuerGaeste,
  schrittweiseSuchen,
  selfiekamera,
  suchauftrag,
  sucher,
} from '../../gesicht/seite/selfie.ts';
import { bau, element } from '../../seite/bau.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { bildZeichnen } from '../../seite/bilddatei.ts';
import { bildlauf, stiftVon } from '../../seite/leinwand.ts';
import { neuStarten, stilEinmal } from '../../seite/zierde.ts';
import type { Galeriebild } from '../gemeinsam/projekt.ts';
import { bildadresse, DATEN, hinrollen, hinweis, RUHIG, wieViele } from '../seite/lage.ts';
import stil from '../seite/suche.css' with { type: 'text' };
import { treffMoment } from '../seite/treffermoment.ts';
import type { Galerieseite } from '../seite/zusatz.ts';

type Karte = 'start' | 'kamera' | 'lauf';

const OHNE_GESICHT = 'Kein Gesicht erkannt. Bitte gerade in die Kamera schauen.';
/**
 * Handed to fuerGaeste together with OHNE_GESICHT when a search fails. The handler of the file
 * input passes an empty list instead.
 */
const VERSTAENDLICH = ['Versuch', 'Galerie', 'Fotobox', 'Seite', 'Ja'];
const SELFIE_KANTE = 1600;
/**
 * Side of the square scan canvas in pixels. The template uses it as width and height and
 * scanbildZeichnen as the offset of its mirroring, so both have to come from this one value.
 */
const SCAN = 336;
const HOCHZAEHLEN_MS = 900;
const UNTER_DER_LEISTE = 80;
/**
 * Browsers without `navigator.connection` fall back to an empty object and count as having a
 * normal line. The pattern accepts '2g' and 'slow-2g' but not '3g' or '4g'.
 */
const wenigDaten = () => {
  const netz: { saveData?: boolean; effectiveType?: string } =
    Reflect.get(navigator, 'connection') ?? {};
  return netz.saveData === true || /(^|-)2g$/.test(netz.effectiveType ?? '');
};

const blatt = html`
  <div id="start" class="karte">
    <h2>Finde deine Bilder</h2>
    <p>Mach ein Selfie. Du bekommst dann nur die Bilder, auf denen du zu sehen bist.</p>
    <div id="ki" role="status" hidden><i></i><span></span></div>
    <ul>
      <li>Dein Handy rechnet aus dem Selfie eine Zahlenreihe. Das Selfie selbst verlässt dein Handy nicht.</li>
      <li>Erst nach deinem Ja erkennt die Fotobox die Gesichter auf den Bildern dieser Galerie und vergleicht sie mit deiner Zahlenreihe. Gespeichert wird davon nichts.</li>
      <li>Die Erkennung kann sich irren. Bei schlechtem Licht fehlen manchmal Bilder.</li>
    </ul>
    <label id="haken"><input id="ja" type="checkbox"><span>Ja, ich bin einverstanden, dass mein Gesicht und die Gesichter auf den Bildern dieser Galerie für diese Suche ausgewertet werden.</span></label>
    <button id="selfie" class="knopf" type="button" aria-disabled="true">Selfie machen</button>
    <button id="wahl" class="rund" type="button" aria-disabled="true">Foto wählen</button>
    <input id="selfiedatei" type="file" accept="image/*" capture="user" hidden>
    <small>Ohne Haken rechnet hier nichts. Du kannst jederzeit Nein sagen und die Seite schließen.</small>
  </div>
  <div id="kamera" class="karte" hidden>
    ${sucher}
    <div class="zwei">
      <button id="zurueck" class="rund" type="button">Zurück</button>
      <button id="ausloesen" class="knopf" type="button">Auslösen</button>
    </div>
  </div>
  <div id="lauf" class="karte" hidden>
    <div id="scan"><canvas id="scanbild" width=${SCAN} height=${SCAN}></canvas><i></i><i></i><i></i><i></i><i></i></div>
    <p id="suchstand" role="status"></p>
  </div>`;

/**
 * The fan takes at most the first three entries of type 'image', while the heading counts the
 * whole list. With two videos and one image the heading says "3 Bildern" and the fan holds one
 * picture. With videos alone, the fan and the story button are both hidden. The story itself gets
 * the full list, not just the three of the fan.
 */
const trefferblatt = (bilder: readonly Galeriebild[], seite: Galerieseite) => {
  const zahl = bilder.length;
  const faecher = bilder.filter(({ type }) => type === 'image').slice(0, 3);
  const zeile = `${wieViele(zahl)} von mir`;
  return html`
    <div class="karte">
      <div class="faecher" data-zahl=${faecher.length} ?hidden=${faecher.length === 0}>
        ${faecher.map((bild) => html`<img src=${bildadresse(bild, 160)} alt="">`)}
      </div>
      <h2>Du bist auf <b>${zahl === 1 ? '1 Bild' : `${zahl} Bildern`}</b></h2>
      <p>Nur du siehst diese Auswahl. Teil sie als Story oder lad sie dir herunter.</p>
      <button class="knopf" type="button" ?hidden=${faecher.length === 0} @click=${() => seite.storyOeffnen(bilder, zeile)}>Als Story teilen</button>
      <button class="rund" type="button" @click=${() => hinrollenZu('aktionen')}>Alle ansehen</button>
    </div>`;
};

/**
 * The rectangle is measured from the visible window, so scrollY turns it into a place in the
 * document. With top 500 and scrollY 300 the target is 720, which leaves 80 pixels free above the
 * element. A hidden element measures 0, which is why the target has to be unhidden before this is
 * called.
 */
const hinrollenZu = (id: string) =>
  hinrollen(element(id).getBoundingClientRect().top + scrollY - UNTER_DER_LEISTE);

/**
 * Rounds down, so 0.999 still reads "99 %" and "100 %" stands for a finished load alone.
 */
const prozent = (anteil: number) => `${Math.floor(anteil * 100)} %`;

/**
 * Builds the whole selfie search into the page. The template has to be rendered first, because the
 * lines below look up its elements at once. A picture from the camera or from the file input goes
 * to suchen, which loads the recognition, makes the request, shows interim finds through
 * zwischenstand and ends in ergebnis or back on the start card. `geladen` carries the load
 * progress from kiZeigen to suchen.
 */
export function beginnen(seite: Galerieseite): void {
  stilEinmal('galerieSuche', stil);
  const ort = element('suche');
  render(blatt, ort);
  const treffer = bau('section', { id: 'treffer', hidden: true });
  const nochmal = bau(
    'button',
    { id: 'nochmal', class: 'rund', type: 'button', hidden: true },
    'Neues Selfie',
  );
  // Both start hidden. ergebnis fills and reveals them, and the button hides them again for the
  // next round.
  element('karte').after(treffer, nochmal);

  const haken = element<HTMLInputElement>('ja');
  const datei = element<HTMLInputElement>('selfiedatei');
  let geladen = 0;
  let gezeigt = '';

  // Called without a card it hides all three and the section around them, which is how ergebnis
  // clears the search away.
  function karteZeigen(karte?: Karte): void {
    for (const eine of ['start', 'kamera', 'lauf']) element(eine).hidden = eine !== karte;
    ort.hidden = !karte;
  }

  /** How far the recognition is loaded, wherever the guest is just looking. */
  function kiZeigen(anteil: number): void {
    // Stored before the early return below, because suchen reads it for its first status text even
    // when nothing was redrawn.
    geladen = anteil;
    const stand = prozent(anteil);
    // Progress inside the same whole percent is skipped: 0.501 and 0.507 both read "50 %", so the
    // second draws nothing. A share of 1 is let through in any case, since it has to switch the
    // classes to ready.
    if (anteil < 1 && stand === gezeigt) return;
    gezeigt = stand;
    const ki = element('ki');
    ki.hidden = false;
    ki.classList.toggle('bereit', anteil === 1);
    ki.style.setProperty('--anteil', String(anteil));
    element('scan').style.setProperty('--anteil', String(anteil));
    element('scan').classList.toggle('laedt', anteil < 1);
    ki.querySelector('span')!.textContent =
      anteil < 1 ? `Gesichtserkennung wird vorbereitet … ${stand}` : 'Gesichtserkennung bereit';
    // Once loaded, the status lines are left alone: suchen writes its own text there after
    // awaiting vorladen, and a percentage must not overwrite it.
    if (anteil === 1) return;
    for (const zeile of ort.querySelectorAll('#suchstand, .coach')) {
      zeile.textContent = `Gesichtserkennung lädt … ${stand}`;
    }
  }
  const vorladen = () => VlGesichtSF.vorladen(kiZeigen);
  // An early start that nobody waits for, so a failure goes to the console alone. suchen calls
  // vorladen again and awaits it, and there the failure reaches the guest.
  const schonMalLaden = () => void vorladen().catch(console.warn);

  /** Whether the guest agreed; else the tick asks for it. */
  function erstJa(): boolean {
    if (haken.checked) return true;
    neuStarten(element('haken'), 'schuettelt');
    haken.focus();
    hinweis('Bitte zuerst mit dem Haken zustimmen.');
    return false;
  }

  function hochzaehlen(zahl: number): void {
    const zeigen = (n: number) => {
      element('zahl').textContent = `${wieViele(n)} von dir`;
    };
    // One picture, or a guest who gets no motion, sees the final number at once.
    if (zahl < 2 || RUHIG) {
      zeigen(zahl);
      return;
    }
    const beginn = performance.now();
    bildlauf('Trefferzahl', (jetzt) => {
      // Kept between 0 and 1, so a frame time before `beginn` cannot give a negative count and a
      // late frame cannot overshoot.
      const t = Math.min(1, Math.max(0, (jetzt - beginn) / HOCHZAEHLEN_MS));
      // Runs fast at first and slows towards the end. For 40 pictures at half time, t is 0.5, the
      // factor 1 - 0.125 = 0.875, and the number shown 35. At t = 1 it is exactly `zahl`, and the
      // returned false ends the run.
      zeigen(Math.round(zahl * (1 - (1 - t) ** 3)));
      return t < 1;
    });
  }

  // Cuts the largest centred square out of the selfie and draws it mirrored. For 1200 by 1600 the
  // side is 1200 and the cut begins at (0, 200). The transform maps x to 336 - x. setTransform
  // replaces the earlier matrix instead of adding to it, so a second selfie is not flipped back.
  function scanbildZeichnen(bild: Bild): void {
    const [b, h] = masse(bild);
    const s = Math.min(b, h);
    const stift = stiftVon(element<HTMLCanvasElement>('scanbild'));
    stift.setTransform(-1, 0, 0, 1, SCAN, 0);
    stift.drawImage(bild, (b - s) / 2, (h - s) / 2, s, s, 0, 0, SCAN, SCAN);
  }

  // Up to 20 pictures, or with no known number, the text promises no duration. From 21 to 150 it
  // says "etwas", above that "ein, zwei Minuten"; 120 pictures therefore give "etwas".
  function dauer(): string {
    const zahl = seite.daten().anzahl ?? 0;
    if (zahl <= 20) return 'Deine Bilder werden gesucht …';
    const wieLange = zahl > 150 ? 'ein, zwei Minuten' : 'etwas';
    return `Die Fotobox vergleicht ${zahl} Bilder … beim ersten Mal kann das ${wieLange} dauern.`;
  }

  function ergebnis(bilder: readonly Galeriebild[], fehlende: string): void {
    karteZeigen();
    nochmal.hidden = false;
    // Also runs for an empty list, so that the page matches the final result and not an interim
    // one.
    seite.bilderZeigen(bilder);
    if (bilder.length === 0) {
      element('zahl').textContent = '';
      const rat =
        'Versuch es mit einem Selfie bei gutem Licht, direkt von vorn, ohne Sonnenbrille.';
      // News about pictures still outstanding goes before the advice on a better selfie.
      seite.karteZeigen('Keine Bilder gefunden', fehlende || rat);
      return;
    }
    // With nothing outstanding `fehlende` is empty, so the title is empty too, and the page's
    // karteZeigen hides its card on an empty title.
    seite.karteZeigen(fehlende && 'Vielleicht gibt es noch mehr', fehlende);
    hochzaehlen(bilder.length);
    if (!RUHIG) treffMoment(document.documentElement.dataset.effekt);
    render(trefferblatt(bilder, seite), treffer);
    // Has to come before the scrolling, which measures where the section stands.
    treffer.hidden = false;
    hinrollenZu('treffer');
  }

  // Called by schrittweiseSuchen between the steps. An empty find contributes `false`, which the
  // filter drops, so the line shows whichever of the two parts exist. The tiles are redrawn just
  // when the find has grown beyond what the page shows, since bilderZeigen builds the list anew
  // and drops the favourites filter.
  function zwischenstand({ fotos }: Galeriefund, nochEtwa: string): void {
    const bisher = fotos.length > 0 && `${wieViele(fotos.length)} von dir bisher`;
    const zeilen = [bisher, nochEtwa].filter(Boolean);
    if (zeilen.length > 0) element('suchstand').textContent = zeilen.join(' · ');
    if (fotos.length > seite.bilder().length) seite.bilderZeigen(fotos);
  }

  async function suchen(bild: Bild): Promise<void> {
    // The camera is given this function directly, so consent is checked here again before anything
    // is computed. The start card has to be visible before erstJa, because a tick box inside a
    // hidden card cannot take the focus.
    if (!haken.checked) {
      karteZeigen('start');
      erstJa();
      return;
    }
    scanbildZeichnen(bild);
    const stand = element('suchstand');
    stand.textContent =
      geladen < 1 ? `Gesichtserkennung lädt … ${prozent(geladen)}` : 'Gesicht wird erkannt …';
    karteZeigen('lauf');
    try {
      await vorladen();
      stand.textContent = 'Gesicht wird erkannt …';
      const auftrag = await suchauftrag(bild);
      // Turned into an error so that a picture without a face takes the same way back as other
      // failures: start card, then a hint.
      if (!auftrag) throw new Error(OHNE_GESICHT);
      stand.textContent = dauer();
      const fund = await schrittweiseSuchen<Galeriefund>(`${DATEN}/finden`, auftrag, zwischenstand);
      ergebnis(fund.fotos, nochUnterwegs(fund.unterwegs));
    } catch (fehler) {
      console.warn(fehler);
      karteZeigen('start');
      hinweis(fuerGaeste(fehler, [OHNE_GESICHT, ...VERSTAENDLICH]));
    }
  }

  const kamera = selfiekamera(element('kamera'), suchen);

  haken.onchange = () => {
    // Uses aria-disabled and not `disabled`, so the buttons still receive clicks and erstJa can
    // tell the guest why nothing happens.
    for (const id of ['selfie', 'wahl']) element(id).ariaDisabled = String(!haken.checked);
    // On a sparing line the load waits until the guest presses one of the two buttons.
    if (haken.checked && !wenigDaten()) schonMalLaden();
  };
  element('wahl').onclick = () => {
    if (!erstJa()) return;
    // Not awaited: browsers open a file dialog only shortly after a tap, so the click below must
    // not wait for the download.
    schonMalLaden();
    datei.click();
  };
  element('selfie').onclick = async () => {
    if (!erstJa()) return;
    schonMalLaden();
    karteZeigen('kamera');
    // A truthy answer means the camera is in use and nothing more is to do. Otherwise the start
    // card returns and the file input takes over; its `capture="user"` lets phones offer their own
    // front camera.
    if (await kamera.oeffnen('Kamera startet …')) return;
    karteZeigen('start');
    datei.click();
  };
  datei.onchange = async () => {
    const [gewaehlt] = datei.files ?? [];
    try {
      // A cancelled dialog gives no file and nothing happens. Failures of the search itself are
      // handled within suchen, so the catch here is mainly for a file that cannot be drawn.
      if (gewaehlt && erstJa()) await suchen(await bildZeichnen(gewaehlt, SELFIE_KANTE));
    } catch (fehler) {
      hinweis(fuerGaeste(fehler, []));
    }
    // Without this, choosing the same file again would raise no change event.
    datei.value = '';
  };
  element('zurueck').onclick = () => {
    kamera.schliessen();
    karteZeigen('start');
  };
  element('ausloesen').onclick = kamera.ausloesen;
  // Back to the start with the tick left as it is. Emptying the page's list matters for the next
  // search too, because zwischenstand compares its finds with the number of pictures shown. The
  // start card is shown before scrolling, as a hidden section has no place to scroll to.
  nochmal.onclick = () => {
    treffer.hidden = true;
    nochmal.hidden = true;
    element('zahl').textContent = '';
    seite.karteZeigen();
    seite.bilderZeigen([]);
    karteZeigen('start');
    hinrollenZu('suche');
  };
  karteZeigen('start');
}
