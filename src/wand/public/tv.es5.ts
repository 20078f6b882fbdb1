/**
 * The photo wall for any television with a browser. Those of ten years ago know neither modules nor
 * promises, so the page gets along with what they have.
 */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import type { Nachricht } from '../../kern/gemeinsam/nachrichten.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import type { TvStand } from '../gemeinsam/tvstand.ts';
import { einpassen } from '../seite/tv/einpassen.es5.ts';
import { folge } from '../seite/tv/folge.es5.ts';
import { lesen, verbinden } from '../seite/tv/netz.es5.ts';
import { istWeiss } from '../seite/tv/weisslogo.es5.ts';

var LEER_MS = 3000;
var FEHLER_MS = 500;
var LADEN_MS = 15_000;
var ECKE_MS = 15_000;
/** A box often joins the guests' Wi-Fi after its start. */
var CODE_MS = 60_000;
var SPONSOR_S = 5;
var NEUSTART_MS = 6 * 3_600_000;
/** From so many letters on a name would push the code off the screen, or lie on the faces below it. */
var LANGER_NAME = 40;

var einst = {
  takt: 7,
  favoritenAnteil: 30,
  sponsorAlle: 8,
  sponsorEcke: true,
  qr: true,
  neuZuerst: true,
  stil: 'kino',
} as TvStand['einst'];
var sponsoren: TvStand['sponsoren'] = [];
var stellen = { gross: 0, ecke: 0 };
var seitSponsor = 0;
var beginn = Date.now();
var pause = false;
var vorne = 0;
/** Address of the picture on the screen. */
var gezeigt = '';
var uhr: ReturnType<typeof setTimeout>;
/** Counts what was begun to show; a picture that arrives for an older one is too late. */
var schritt = 0;

function teil(id: string): HTMLElement {
  return document.getElementById(id)!;
}
function zeigen(id: string, ja: unknown) {
  teil(id).className = ja ? 'da' : '';
}
function schreiben(id: string, text: string) {
  teil(id).textContent = text;
}
function istDa(id: string) {
  return teil(id).className === 'da';
}
function spaeter(ms: number) {
  clearTimeout(uhr);
  uhr = setTimeout(weiter, ms);
}

// Sponsors

function logoOderName(ort: HTMLElement, sponsor: TvStand['sponsoren'][0]) {
  ort.textContent = sponsor.logo ? '' : sponsor.name;
  if (!sponsor.logo) return;
  var bild = new Image();
  bild.alt = sponsor.name;
  bild.onload = () => {
    bild.className = istWeiss(bild) ? 'weiss' : '';
  };
  bild.src = sponsor.logo;
  ort.appendChild(bild);
}

function ecke() {
  var sponsor = sponsoren[stellen.ecke++ % sponsoren.length];
  zeigen('ecke', einst.sponsorEcke && sponsor);
  if (sponsor) logoOderName(teil('eckenlogo'), sponsor);
  einpassen(teil('eckenlogo'));
}

function sponsorGross() {
  var sponsor = sponsoren[stellen.gross++ % sponsoren.length]!;
  seitSponsor = 0;
  logoOderName(teil('grosslogo'), sponsor);
  schreiben('grosstext', sponsor.text || (sponsor.logo ? sponsor.name : ''));
  zeigen('gross', true);
  einpassen(teil('grosslogo'));
  zeigen('favorit', false);
  zeigen('neu', false);
  spaeter(Math.max(SPONSOR_S, einst.takt) * 1000);
}

// Photos

/** The scaled preview stands upright also where the browser ignores how the phone was held. */
function adressen(foto: Foto) {
  return foto.klein
    ? { bild: `${foto.klein}?b=1200&v=${foto.time}`, grund: `${foto.klein}?v=${foto.time}` }
    : { bild: foto.url, grund: foto.url };
}

/** Whether a print of this picture first reaches the sides of the screen, as the style sheet has it. */
function istBreit(bild: HTMLImageElement) {
  return bild.width * 0.7 * window.innerHeight > bild.height * 0.78 * window.innerWidth;
}

function auflegen(foto: Foto, breit: boolean) {
  var alt = teil(`lage${vorne}`);
  vorne = 1 - vorne;
  var lage = teil(`lage${vorne}`);
  var adresse = adressen(foto);
  gezeigt = adresse.bild;
  var teile = lage.children as unknown as HTMLElement[];
  teile[0]!.style.backgroundImage = `url("${adresse.grund}")`;
  teile[1]!.style.backgroundImage = `url("${adresse.bild}")`;
  (teile[2]!.firstChild as HTMLImageElement).src = adresse.bild;
  teile[2]!.className = breit ? 'abzug breit' : 'abzug';
  lage.className = 'lage';
  // Only after this look at its size does the zoom begin anew.
  lage.offsetWidth;
  lage.className = 'lage vorn';
  alt.className = 'lage zurueck';
}

function weiter() {
  clearTimeout(uhr);
  if (pause) return;
  var faellig = einst.sponsorAlle > 0 && seitSponsor >= einst.sponsorAlle;
  if (faellig && sponsoren.length > 0 && folge.neue.length === 0) {
    schritt++;
    sponsorGross();
    return;
  }
  zeigen('gross', false);
  var wahl = folge.naechstes();
  zeigen('leer', !wahl);
  if (wahl) laden(wahl.foto, wahl.neu);
  else {
    einpassen(teil('leertitel'));
    spaeter(LEER_MS);
  }
}

function laden(foto: Foto, neu: boolean) {
  var dieser = ++schritt;
  var bild = new Image();
  spaeter(LADEN_MS);
  bild.onerror = () => {
    if (dieser === schritt) spaeter(FEHLER_MS);
  };
  bild.onload = () => {
    if (dieser !== schritt || pause) return;
    auflegen(foto, istBreit(bild));
    zeigen('neu', neu);
    zeigen('favorit', !neu && folge.favoriten.indexOf(foto.name) >= 0);
    folge.zuletzt = foto.name;
    seitSponsor++;
    spaeter(einst.takt * (neu ? 1400 : 1000));
  };
  bild.src = adressen(foto).bild;
}

function neuesFoto(foto: Foto) {
  if (foto.type === 'video') return;
  folge.fotos = [foto].concat(ohne(foto.name));
  if (!einst.neuZuerst && !istDa('leer')) return;
  folge.neue.push(foto.name);
  if (!pause && !istDa('gross')) weiter();
}
function ohne(name: string) {
  return folge.fotos.filter((foto) => foto.name !== name);
}
/** Whoever deletes a photo wants it off the screen now, also where somebody paused on it. */
function entfernen(name: string) {
  folge.fotos = ohne(name);
  if (name === folge.zuletzt && !istDa('gross')) anhalten(false);
}

// What the box says

function anwenden(stand: Partial<TvStand>) {
  var neu = stand.einst || einst;
  (Object.keys(neu) as (keyof typeof einst)[]).forEach((feld) => {
    einst[feld] = neu[feld] as never;
  });
  if (stand.favoriten) folge.favoriten = stand.favoriten;
  if (stand.sponsoren) sponsoren = stand.sponsoren.filter((sponsor) => sponsor.an !== false);
  folge.favoritenAnteil = einst.favoritenAnteil;
  document.body.className = einst.stil === 'rahmen' ? 'rahmen' : 'kino';
  codeZeigen();
  ecke();
}

/** What the page says for a party without a name. */
var ohneNamen = teil('leertitel').textContent || '';

/** Guests who may not upload are not asked to. */
var eingeladen = true;
function codeZeigen() {
  var da = eingeladen && teil('qrbild').getAttribute('src');
  var code = einst.qr && da ? 'ja' : 'nein';
  zeigen('qr', code === 'ja');
  document.body.setAttribute('data-code', code);
  zeigen('leercode', da);
}

function feier(settings: Partial<Settings>) {
  eingeladen = settings.offer?.guestUpload !== false;
  codeZeigen();
  schreiben('feier', settings.eventName || '');
  schreiben('leertitel', settings.eventName || ohneNamen);
  var lang = (settings.eventName || '').length > LANGER_NAME ? 'lang' : '';
  teil('feier').className = lang;
  teil('leertitel').className = lang;
  einpassen(teil('leertitel'));
}

function mitmachen(info: Boxinfo) {
  var ziel = info.urls.cam || info.urls.join;
  var adresse = `/api/qr?size=400&data=${encodeURIComponent(ziel)}`;
  var code = teil('qrbild') as HTMLImageElement;
  if (code.getAttribute('src') === adresse && code.naturalWidth > 0) return;
  ['qrbild', 'leerqr'].forEach((id) => {
    teil(id).setAttribute('src', adresse);
  });
  codeZeigen();
}

function codeLesen() {
  lesen('/api/info', mitmachen, nichts);
}

/** A picture that was made anew takes the place of the old one at once. */
function anders() {
  var foto = folge.fotos.filter((jenes) => jenes.name === folge.zuletzt)[0];
  if (foto && adressen(foto).bild !== gezeigt && !istDa('gross')) laden(foto, false);
}

/** Counts the photos that came or went; a list that was asked for before is out of date. */
var fassung = 0;

function fotosLesen() {
  var gefragt = fassung;
  lesen(
    '/api/photos',
    (fotos: Foto[]) => {
      if (gefragt !== fassung) {
        fotosLesen();
        return;
      }
      folge.fotos = fotos.filter((foto) => foto.type !== 'video').sort((a, b) => b.time - a.time);
      if (!schritt || istDa('leer')) weiter();
      else anders();
    },
    nochmal,
  );
}
function nochmal() {
  setTimeout(allesLesen, LEER_MS);
}
function nichts() {}

function allesLesen() {
  lesen('/api/settings?nur=eventName,offer', feier, nichts);
  codeLesen();
  lesen(
    '/api/tv',
    (stand: TvStand) => {
      anwenden(stand);
      fotosLesen();
    },
    nochmal,
  );
}

function hoeren(nachricht: Nachricht) {
  if (nachricht.type === 'photo' || nachricht.type === 'remove') fassung++;
  if (nachricht.type === 'photo') neuesFoto(nachricht.photo);
  else if (nachricht.type === 'photo-neu') fotosLesen();
  else if (nachricht.type === 'remove') entfernen(nachricht.name);
  else if (nachricht.type === 'tv') anwenden(nachricht);
  // The message tells of the device; what holds for the running party is read.
  else if (nachricht.type === 'settings') {
    allesLesen();
    if (window.VlMarke) window.VlMarke.neu();
  } else if (nachricht.type === 'control' && nachricht.action === 'reload') {
    if (nachricht.target === 'all' || nachricht.target === 'tv') location.reload();
  }
}

/** Old browsers lose memory over a long evening. Without the box a new start would end on an error. */
function puls() {
  if (Date.now() - beginn > NEUSTART_MS) location.reload();
}

// The remote control of the television

function anhalten(ja: boolean) {
  pause = ja;
  zeigen('pause', pause);
  weiter();
}

function taste(ereignis: KeyboardEvent) {
  var key = ereignis.key;
  var keyCode = ereignis.keyCode;
  if (key === 'ArrowRight' || keyCode === 39) weiter();
  else if (key === 'Enter' || key === ' ' || keyCode === 13 || keyCode === 32) {
    anhalten(!pause);
  }
}

function wachBleiben() {
  if (document.hidden || !navigator.wakeLock) return;
  navigator.wakeLock.request('screen').then(nichts, nichts);
}

document.addEventListener('keydown', taste);
document.addEventListener('visibilitychange', wachBleiben);
wachBleiben();
setInterval(ecke, ECKE_MS);
setInterval(codeLesen, CODE_MS);
verbinden({ da: allesLesen, nachricht: hoeren, puls: puls });
