/** A guest takes a selfie, and their own phone looks for that face in the pictures of the party. */
import { html, render } from 'lit-html';
import type { Faceapi } from '../../masken/seite/gesichtsfinder.ts';
import { element } from '../../seite/bau.ts';
import { type Bild, masse } from '../../seite/bild.ts';
import { bildZeichnen } from '../../seite/bilddatei.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import { leinwand, stiftVon } from '../../seite/leinwand.ts';
import { anwenden } from '../../seite/public/icons.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { type Foto, fotosHolen } from '../seite/fotos.ts';
import { VelmarisConsent } from './consent.ts';
import '../seite/uebersetzen.ts';
import { nochEtwa, nochUnterwegs } from '../../gesicht/gemeinsam/dauer.ts';
import { LICHTPROBE, lagerat, lichtrat } from '../../gesicht/gemeinsam/licht.ts';
import {
  aeltereLaden,
  entfernung,
  gesichterBeschreiben,
  gesichterSehen,
  mitRand,
} from '../../gesicht/seite/aeltere.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { frontkamera, standbild } from '../../gesicht/seite/frontkamera.ts';

/**
 * Names this consent alone, so a yes given for another purpose does not open the search.
 */
const ZWECK = 'fotofinder';
const EINWILLIGUNG =
  'Für die Suche wird dein Selfie und jedes Gesicht auf den Event-Bildern hier auf diesem Gerät ausgewertet. Nichts davon wird gespeichert oder hochgeladen. Bist du einverstanden?';
const SUCHGROESSE = 416;
const SICHER_AB = 0.4;
/**
 * Largest allowed distance between two faces, itself excluded: 0.51 is a hit, 0.52 is not. A
 * higher value finds more pictures, and more strangers with them.
 */
const GLEICH_UNTER = 0.52;
const COACH_MS = 650;
const SELFIE_KANTE = 1600;

/** Another box whose pictures are searched; any other kind of address could run as a script here. */
const gewuenscht = new URLSearchParams(location.search).get('box') ?? '';
/**
 * Trailing slashes go because the paths appended later bring their own. Without a usable address
 * this stays empty, and the pictures come from the box that served the page.
 */
const BOX = /^https?:\/\//i.test(gewuenscht) ? gewuenscht.replace(/\/+$/, '') : '';
const GALERIE = BOX ? `${BOX}/gallery.html` : 'gallery.html';

const video = element<HTMLVideoElement>('live');
/** What looks at faces: on its way from the guest's yes on, and there a while later. */
let netzeKommen: Promise<Faceapi> | undefined;
/**
 * Filled by beginnen once loading is done, so that beraten can test for it without waiting.
 */
let netze: Faceapi | undefined;
/**
 * Closes the running camera, and is null while none runs; the advice timer and selfieSchritt read
 * it as the sign that the camera is on.
 */
let kameraZu: (() => void) | null = null;

const SCHRITTE = ['selfie', 'suche', 'ergebnis', 'fern'] as const;
/**
 * Exactly one of the four sections shows at a time; the heading with the count belongs to the
 * result alone.
 */
function schritt(welcher: (typeof SCHRITTE)[number]): void {
  for (const id of SCHRITTE) element(id).hidden = id !== welcher;
  element('gefunden').hidden = welcher !== 'ergebnis';
}

/** The box did not answer; the guest has that step tried again. */
function boxFern(nochmal: () => Promise<void>): void {
  schritt('fern');
  element('nochmal').onclick = () => {
    // Hidden at once, since beginnen shows no section of its own until the settings have arrived.
    element('fern').hidden = true;
    nochmal().catch(console.warn);
  };
}

/** Takes the place of the whole page. */
function ende(inhalt: unknown): void {
  element('finder').replaceChildren();
  render(html`<section class="karte">${inhalt}</section>`, element('finder'));
  anwenden(element('finder'));
}

// The selfie

function lichtVon(bild: Bild): string {
  // The whole picture is squeezed into a small square, whatever its shape. An empty answer from
  // lichtrat means that the light needs no advice.
  const [, stift] = leinwand(LICHTPROBE, LICHTPROBE, { willReadFrequently: true });
  stift.drawImage(bild, 0, 0, LICHTPROBE, LICHTPROBE);
  return lichtrat(stift.getImageData(0, 0, LICHTPROBE, LICHTPROBE).data);
}

/**
 * Without the second argument the "gut" look is taken away again, so no earlier "Passt!" lingers
 * beside a new hint.
 */
function tippZeigen(text: string, gut = false): void {
  element('tipp').textContent = text;
  element('sucher').classList.toggle('gut', gut);
  element('ausloeser').classList.toggle('gut', gut);
}

/**
 * Goes from the cheapest check to the dearest: light needs no networks, a face does, and its
 * position needs a face. The first thing amiss is the only hint shown.
 */
async function beraten(): Promise<void> {
  const licht = lichtVon(video);
  if (licht) return tippZeigen(licht);
  if (!netze) return tippZeigen('Gesicht in den Rahmen');
  const [gesicht] = await gesichterSehen(netze, video, SUCHGROESSE, SICHER_AB);
  if (!gesicht) return tippZeigen('Gesicht in den Rahmen, Blick in die Kamera');
  const rat = lagerat(gesicht.box, masse(video));
  tippZeigen(rat || 'Passt! Jetzt auslösen', !rat);
}

/**
 * The timer does not wait for a look to finish; without this flag, looks slower than COACH_MS
 * would pile up on a weak phone.
 */
let beraet = false;
setInterval(async () => {
  // videoWidth is 0 until the stream has delivered its size, and there is nothing to measure
  // before that.
  if (beraet || !kameraZu || !video.videoWidth || element('selfie').hidden) return;
  beraet = true;
  // Advice only: the next look comes soon.
  await beraten().catch(() => {});
  beraet = false;
}, COACH_MS);

/**
 * May be called at any time, also twice or with no camera running. Setting null also stops the
 * advice.
 */
function kameraSchliessen(): void {
  kameraZu?.();
  kameraZu = null;
}

async function selfieSchritt(rat = ''): Promise<void> {
  schritt('selfie');
  element('rat').textContent = rat;
  element('gewaehlt').hidden = true;
  // After a failed selfie the camera is still running and is kept, so the guest is not asked for
  // it again.
  if (!kameraZu) kameraZu = await frontkamera(video);
  // Meanwhile the page may have ended: nobody is filmed for nothing.
  if (!video.isConnected) return kameraSchliessen();
  // Without a camera, the live picture and the shutter give way to the element "tippen".
  const live = kameraZu !== null;
  video.hidden = !live;
  element('ausloeser').hidden = !live;
  element('tippen').hidden = live;
  tippZeigen(live ? 'Gesicht in den Rahmen' : '');
}

function auswahlZeigen(bild: HTMLCanvasElement): void {
  const flaeche = element<HTMLCanvasElement>('gewaehlt');
  // Setting the size also empties the canvas, so nothing of an earlier selfie shows through.
  Object.assign(flaeche, { width: bild.width, height: bild.height, hidden: false });
  stiftVon(flaeche).drawImage(bild, 0, 0);
}

async function selfieNehmen(bild: HTMLCanvasElement): Promise<void> {
  schritt('suche');
  element('stand').textContent = 'Erkenne dein Gesicht …';
  // The guest may press the shutter while the networks are still loading; the selfie then waits
  // here. If loading fails, this throws, and beginnen puts up the closing message.
  const f = await netzeKommen;
  if (!f) return;
  const sehen = (was: Bild) => gesichterBeschreiben(f, was, SUCHGROESSE).catch(() => []);
  // The default is worked out only when the first look finds no face: then the selfie is tried
  // once more with a margin around it. If there are several faces, the first one counts.
  const [gesicht = (await sehen(mitRand(bild)))[0]] = await sehen(bild);
  // Bad light is the likelier help, so its hint goes before the general one. The camera is still
  // open for the next try.
  if (!gesicht) {
    const rat = 'Kein Gesicht erkannt. Gesicht in den Rahmen, Blick in die Kamera.';
    await selfieSchritt(lichtVon(bild) || rat);
    return;
  }
  kameraSchliessen();
  await suchen(f, gesicht.merkmal);
}

// The search

async function eventbild(foto: Foto): Promise<HTMLImageElement> {
  const bild = new Image();
  // Has to be set before src. A picture from another box loaded without it would taint the canvas,
  // and its pixels could not be read.
  bild.crossOrigin = 'anonymous';
  bild.src = BOX + grossesBild(foto);
  // Rejects when the picture cannot be loaded or decoded, which suchen counts as missed.
  await bild.decode();
  return bild;
}

/**
 * Works through the pictures one after another, so only one is held and examined at a time. The
 * selfie's descriptor is passed along as an argument and stored nowhere.
 */
async function suchen(f: Faceapi, selfie: Float32Array): Promise<void> {
  schritt('suche');
  const alle = await fotosHolen(BOX);
  // The retry keeps the descriptor, so a lost connection does not cost the guest another selfie.
  if (!alle) return boxFern(() => suchen(f, selfie));
  const fotos = alle.filter(({ type }) => type !== 'video');
  element('stand').textContent = `Vergleiche mit ${fotos.length} Fotos …`;
  const treffer: Foto[] = [];
  let verpasst = 0;
  const beginn = performance.now();
  for (const [i, foto] of fotos.entries()) {
    // Share of pictures already done: at index 30 of 120 it is 0.25, and the bar stands at 25. An
    // empty list never gets here, so there is no division by zero.
    const anteil = i / fotos.length;
    element<HTMLProgressElement>('verlauf').value = Math.round(100 * anteil);
    element('dauer').textContent = nochEtwa(anteil, performance.now() - beginn);
    try {
      const gesichter = await gesichterBeschreiben(f, await eventbild(foto), SUCHGROESSE);
      // The closest face decides: distances of 0.61 and 0.45 give 0.45, a hit. The 1 stands in for
      // a picture without faces, which would otherwise yield Infinity; either way it is no hit.
      const naechstes = Math.min(1, ...gesichter.map(({ merkmal }) => entfernung(selfie, merkmal)));
      if (naechstes >= GLEICH_UNTER) continue;
      treffer.push(foto);
      element('bisher').textContent = `${treffer.length} Treffer bisher`;
      trefferZeigen(treffer);
    } catch (fehler) {
      // One broken picture must not end the search; it is counted and the loop goes on.
      verpasst++;
      console.warn(foto.name, fehler);
    }
  }
  ergebnisZeigen(treffer, verpasst);
}

/**
 * Draws the whole list each time, and lit-html changes only what is new. An empty list clears the
 * tiles.
 */
function trefferZeigen(treffer: readonly Foto[]): void {
  const kachel = (foto: Foto) => html`
    <div class="kachel">
      <a href="${BOX}/share.html?p=${encodeURIComponent(foto.name)}" aria-label="Foto">
        <img src=${BOX + kleinesBild(foto)} alt="" loading="lazy" decoding="async">
      </a>
    </div>`;
  render(treffer.map(kachel), element('treffer'));
}

function ergebnisZeigen(treffer: readonly Foto[], verpasst: number): void {
  schritt('ergebnis');
  const wort = treffer.length === 1 ? 'Foto gefunden' : 'Fotos gefunden';
  const zahl = html`<em class="accent">${treffer.length}</em> ${wort} <i data-ic="konfetti"></i>`;
  render(treffer.length > 0 ? zahl : 'Deine Fotos', element('gefunden'));
  anwenden(element('gefunden'));
  trefferZeigen(treffer);
  // "None" is claimed only if every picture could be examined: with 0 hits and 3 missed it stays
  // hidden, as the guest may be in one of those three.
  element('keine').hidden = treffer.length + verpasst > 0;
  element('verpasst').textContent = nochUnterwegs(verpasst);
}

// The way in

async function eingewilligt(text: string): Promise<boolean> {
  // The answer holds for this visit alone: phones are lent, and faces are nobody else's business.
  VelmarisConsent.reset(ZWECK);
  const ja = await VelmarisConsent.require({ key: ZWECK, text: text || EINWILLIGUNG });
  VelmarisConsent.reset(ZWECK);
  return ja;
}

/**
 * The order matters: settings, then consent, then networks and camera. Neither loads nor opens
 * before the guest has said yes.
 */
async function beginnen(): Promise<void> {
  const antwort = await einstellungen('faceFinder');
  if (!antwort) return boxFern(beginnen);
  const { faceFinder } = antwort;
  if (faceFinder?.enabled !== true) {
    ende(
      html`<h1>Nicht aktiv</h1><p>Der Foto-Finder ist bei diesem Event nicht freigeschaltet.</p>`,
    );
    return;
  }
  if (!(await eingewilligt(faceFinder.consentText))) {
    ende(html`<i class="schloss" data-ic="sperre"></i>
      <p>Ohne Einwilligung zur Gesichtserkennung geht es hier leider nicht. Du kannst aber alle Fotos in der <a href=${GALERIE}>Galerie</a> ansehen.</p>`);
    return;
  }
  // Not awaited here, so that the camera opens while the networks are still on their way.
  netzeKommen = aeltereLaden();
  selfieSchritt();
  try {
    netze = await netzeKommen;
  } catch (fehler) {
    console.error('Foto-Finder: Modelle nicht geladen —', fehler);
    Reflect.set(window, '__vlFinderFehler', String(fehler));
    // If the camera is still opening at this moment, there is nothing to close yet; selfieSchritt
    // then closes it itself when it finds the video gone from the page.
    kameraSchliessen();
    ende(html`<h1>Kurz Internet nötig</h1>
      <p>Die Gesichtserkennung konnte nicht geladen werden. Bitte mit Internet erneut versuchen.</p>
      <button class="knopf" type="button" @click=${() => location.reload()}>Neu laden</button>`);
  }
}

element('ausloeser').onclick = () => {
  const bild = standbild(video);
  if (bild) selfieNehmen(bild).catch(console.warn);
};
const datei = element<HTMLInputElement>('datei');
datei.onchange = async () => {
  const [gewaehlt] = datei.files ?? [];
  const bild = gewaehlt && (await bildZeichnen(gewaehlt, SELFIE_KANTE).catch(() => null));
  // Emptied so that choosing the same file again still fires a change event.
  datei.value = '';
  if (!bild) return;
  auswahlZeigen(bild);
  selfieNehmen(bild).catch(console.warn);
};
// Clears what the last search left on the screen. The networks and the consent stay, so only a new
// selfie is needed.
element('neu').onclick = () => {
  element<HTMLProgressElement>('verlauf').value = 0;
  for (const id of ['bisher', 'dauer']) element(id).textContent = '';
  trefferZeigen([]);
  selfieSchritt();
};
element<HTMLAnchorElement>('galerie').href = GALERIE;
gesichterGanzZeigen();
beginnen();
