/** A guest agrees, takes a selfie, and the box tells which pictures of the evening show that face. */
import { html, render } from 'lit-html';
import { nochUnterwegs } from '../../gesicht/gemeinsam/dauer.ts';
import type { Fund } from '../../gesicht/gemeinsam/fund.ts';
import { VlGesichtSF } from '../../gesicht/public/gesicht-sface.ts';
import {
  fuerGaeste,
  schrittweiseSuchen,
  selfiekamera,
  suchauftrag,
  sucher,
} from '../../gesicht/seite/selfie.ts';
import { element } from '../../seite/bau.ts';
import type { Bild } from '../../seite/bild.ts';
import { bildZeichnen } from '../../seite/bilddatei.ts';
import { bewegungRuht } from '../../seite/leinwand.ts';
import { neuStarten, stilEinmal } from '../../seite/zierde.ts';
import { albumLesen, insAlbum } from '../seite/abend.ts';
import stil from '../seite/abendsuche.css' with { type: 'text' };
import { dateiwahl } from '../seite/dateiwahl.ts';
import { fotosHolen } from '../seite/fotos.ts';
import { insBild } from '../seite/insbild.ts';

/**
 * Stands in when the caller brings an empty text.
 */
const EINWILLIGUNG =
  'Ja, die Fotobox darf mein Selfie einmalig mit den Bildern dieser Feier vergleichen. Mein Selfie und meine Gesichtsmerkmale werden nicht gespeichert.';
const VERSTAENDLICH = ['Versuch', 'Feier', 'Fotobox', 'Seite', 'Ja', 'Suche'];
const SELFIE_KANTE = 1600;
/**
 * With 40 pictures the guest still reads the short line; from 41 on the page warns that the first
 * comparison takes a while.
 */
const DAUERT_AB = 40;
const HINROLLEN_MS = 200;

/**
 * Three panels, of which `schritt` shows one at a time. The file field stays hidden and is opened
 * by script, so that the consent can be checked first.
 */
const blatt = (einwilligung: string) => html`
  <div id="suchstart">
    <h2 class="titel">Finde deine Bilder</h2>
    <label id="haken"><input id="ja" type="checkbox"><span>${einwilligung}</span></label>
    <div class="wege">
      <button id="selfie" class="knopf" type="button">Selfie machen</button>
      <button id="wahl" class="knopf zweit" type="button">Foto wählen</button>
      <input id="selfiedatei" type="file" accept="image/*" capture="user" hidden>
    </div>
    <p id="rat" role="status"></p>
  </div>
  <div id="suchkamera" hidden>
    ${sucher}
    <div class="wege">
      <button id="abbrechen" class="knopf zweit" type="button">Abbrechen</button>
      <button id="ausloesen" class="knopf" type="button">Auslösen</button>
    </div>
  </div>
  <p id="suchlauf" role="status" hidden></p>`;

/**
 * With 0 new pictures the guest learns that all were there already; 1 gives "1 Bild", 3 gives "3
 * Bilder".
 */
function fundzeile(neue: number): string {
  if (neue === 0) return 'Alle Bilder mit dir waren schon in deinem Abend.';
  return `${neue} ${neue === 1 ? 'Bild' : 'Bilder'} mit dir neu gefunden.`;
}

/** `albumZeigen` draws the album anew and lets these pictures come in. */
export function suchkarte(
  einwilligung: string,
  albumZeigen: (neue: ReadonlySet<string>) => unknown,
): void {
  // The panels must be rendered before anything below looks up their elements by id.
  stilEinmal('abendsuche', stil);
  const ort = element('finden');
  render(blatt(einwilligung || EINWILLIGUNG), ort);
  ort.hidden = false;

  // Shows one panel and hides the other two. The advice is rewritten each time, so a call without
  // `rat` clears the old one.
  function schritt(welcher: 'suchstart' | 'suchkamera' | 'suchlauf', rat = ''): void {
    for (const id of ['suchstart', 'suchkamera', 'suchlauf']) element(id).hidden = id !== welcher;
    element('rat').textContent = rat;
    insBild(element('rat'));
  }

  // Gate for each way to a selfie. Loading the face recognition starts only after consent and is
  // not awaited; if it fails here, that is merely logged and the guest can go on.
  function eingewilligt(): boolean {
    if (element<HTMLInputElement>('ja').checked) {
      VlGesichtSF.vorladen().catch(console.warn);
      return true;
    }
    neuStarten(element('haken'), 'schuettelt');
    element('rat').textContent = 'Bitte zuerst zustimmen, dann sucht die Fotobox.';
    insBild(element('rat'));
    return false;
  }

  // `gefunden` counts all hits, `neue` only those the album lacked. With 5 hits and 0 new ones the
  // search still succeeded; only 0 hits lead to advice, and then word of pictures still on their
  // way goes before the tip about light.
  function melden(gefunden: number, neue: number, fehlende: string): void {
    if (gefunden === 0) {
      const rat = 'Versuch es mit gutem Licht, direkt von vorn, ohne Sonnenbrille.';
      schritt('suchstart', `Keine Bilder gefunden. ${fehlende || rat}`);
      return;
    }
    schritt('suchstart', fehlende);
    element('fund').textContent = fundzeile(neue);
    element('fund').hidden = false;
    scrollTo({ top: 0, behavior: bewegungRuht() ? 'instant' : 'smooth' });
  }

  // Shared by camera and file choice. Each outcome, whether no face, a result or an error, ends on
  // the start panel, so the guest can try again.
  async function suchen(bild: Bild): Promise<void> {
    schritt('suchlauf');
    const lauf = element('suchlauf');
    lauf.textContent = 'Gesicht wird erkannt …';
    try {
      const auftrag = await suchauftrag(bild);
      if (!auftrag) {
        schritt('suchstart', 'Kein Gesicht erkannt. Bitte gerade in die Kamera schauen.');
        return;
      }
      // The number serves only the messages. If the list cannot be had it becomes 0, and the
      // search runs all the same.
      const zahl = (await fotosHolen())?.filter(({ type }) => type === 'image').length ?? 0;
      lauf.textContent =
        zahl > DAUERT_AB
          ? `Die Fotobox vergleicht ${zahl} Bilder … beim ersten Mal dauert das etwas.`
          : 'Deine Bilder werden gesucht …';
      const neu = new Set<string>();
      // Called for partial results and for the final one, which may repeat names. If a and b are
      // filed already and a, b and c arrive, only c is new. Nothing is awaited between reading the
      // album and filing, so two calls cannot get between each other there.
      const einordnen = async ({ namen }: Fund) => {
        const bekannte = new Set(albumLesen().map((bild) => bild?.n));
        const frische = namen.filter((name) => !bekannte.has(name));
        for (const name of frische) {
          insAlbum(name, 'selfie');
          neu.add(name);
        }
        if (frische.length > 0) await albumZeigen(new Set(frische));
      };
      const fund = await schrittweiseSuchen<Fund>(
        '/api/mein-abend/finden',
        auftrag,
        (bisher, nochEtwa) => {
          if (nochEtwa) lauf.textContent = `Die Fotobox vergleicht ${zahl} Bilder … ${nochEtwa}.`;
          // Hits reach the album while the search goes on; it does not wait for them to be drawn.
          void einordnen(bisher);
        },
      );
      // Must come before `melden`, which reads the size of `neu`.
      await einordnen(fund);
      melden(fund.namen.length, neu.size, nochUnterwegs(fund.unterwegs));
    } catch (fehler) {
      console.warn(fehler);
      schritt('suchstart', fuerGaeste(fehler, VERSTAENDLICH));
    }
  }

  const kamera = selfiekamera(element('suchkamera'), suchen);
  element('selfie').onclick = async () => {
    if (!eingewilligt()) return;
    schritt('suchkamera');
    // If the camera does not open, the guest gets the file field instead, which asks the phone for
    // its front camera.
    if (await kamera.oeffnen('Gesicht ins Oval')) return;
    schritt('suchstart');
    element('selfiedatei').click();
  };
  element('wahl').onclick = () => eingewilligt() && element('selfiedatei').click();
  dateiwahl('selfiedatei', async (datei) => {
    // The consent is checked again when the file arrives, since the tick may have been taken away
    // in the meantime.
    if (!eingewilligt()) return;
    // A file that cannot be drawn becomes null and ends in a message instead of an unhandled
    // error.
    const bild = await bildZeichnen(datei, SELFIE_KANTE).catch(() => null);
    if (bild) await suchen(bild);
    else schritt('suchstart', fuerGaeste(null, []));
  });
  element('abbrechen').onclick = () => {
    kamera.schliessen();
    schritt('suchstart');
  };
  element('ausloesen').onclick = kamera.ausloesen;

  // Only a link ending in `#finden` rolls the page to the card; everyone else stays at the top.
  if (location.hash !== '#finden') return;
  const behavior = bewegungRuht() ? 'instant' : 'smooth';
  setTimeout(() => ort.scrollIntoView({ behavior }), HINROLLEN_MS);
}
