/**
 * What a guest's phone shows for the link of a gallery: its head, the gate, and the pictures. It stands
 * alone, so that a phone far away asks for one file before it asks for the pictures.
 */

import { nachfragen } from '../../gaeste/seite/nachfragen.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { bau, element } from '../../seite/bau.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { modulHolen } from '../../seite/erneut.ts';
import { frist } from '../../seite/frist.ts';
import '../../seite/public/icons.ts';
import { betreiberSchluessel } from '../../seite/schluessel.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import { STIL_STANDARD } from '../gemeinsam/gestalt.ts';
import type { Galeriebild, Galeriedaten } from '../gemeinsam/projekt.ts';
import {
  aussehen,
  heldSetzen,
  mausFolgen,
  oberzeileSetzen,
  rollen,
  stilSetzen,
  titelSetzen,
  untertitelSetzen,
} from '../seite/aussehen.ts';
import { favoritMerken, istFavorit } from '../seite/favoriten.ts';
import { grossbild } from '../seite/grossbild.ts';
import {
  favoritenZeigen,
  kachelnEinrichten,
  kachelnZeigen,
  kachelVon,
  nachfuehren,
  neuAnordnen,
} from '../seite/kacheln.ts';
import {
  abgebrochen,
  adresseTeilen,
  DATEN,
  galerie,
  ganzeAdresse,
  hinrollen,
  hinweis,
  RUHIG,
  TOKEN,
  teilbar,
  VORSCHAU,
  wieViele,
} from '../seite/lage.ts';
import { storyEinrichten, storyOeffnen } from '../seite/story.ts';
import { torEinrichten, torZeigen } from '../seite/tor.ts';
import type { Galerieseite, Zusatz } from '../seite/zusatz.ts';

const TITEL = 'Unsere Bilder';
const wurzel = document.documentElement;

/** All pictures that the guest may see, and those that the tiles show now. */
let alle: readonly Galeriebild[] = [];
let gezeigte: readonly Galeriebild[] = [];
let nurFavoriten = false;

const zeigen = (id: string, sichtbar = true) => {
  element(id).hidden = !sichtbar;
};

/**
 * An empty title hides the card, so a call without arguments closes it.
 */
function karteZeigen(titel = '', text = ''): void {
  const karte = element('karte');
  karte.querySelector('h2')!.textContent = titel;
  karte.querySelector('p')!.textContent = text;
  karte.hidden = !titel;
}

/**
 * Each entry is the encoded name, a dot and `s`. Encoding turns a comma inside a name into %2C, so
 * the comma between entries stays unambiguous: "a,b.jpg" with s "x1" gives "a%2Cb.jpg.x1".
 */
const auswahl = () => gezeigte.map(({ name, s }) => `${encodeURIComponent(name)}.${s}`).join(',');

/** Proxies and tunnels refuse longer ones. */
const ADRESSE_HOECHSTENS = 4000;

/** A couple is on hundreds of pictures: their names travel in the body of the request then. */
function zipHolen(klick: MouseEvent): void {
  const { href } = element<HTMLAnchorElement>('zip');
  // A short address is left to the link itself. The property gives the absolute address, so the
  // origin counts towards the limit.
  if (href.length <= ADRESSE_HOECHSTENS) return;
  klick.preventDefault();
  const wahl = bau('input', { type: 'hidden', name: 'b', value: auswahl() });
  const formular = bau(
    'form',
    { method: 'post', action: `${DATEN}/bilder.zip`, hidden: true },
    wahl,
  );
  // A form has to be in the document to be submitted. It can go right afterwards, because the
  // request is under way by then.
  document.body.append(formular);
  formular.submit();
  formular.remove();
}

function favLeiste(): void {
  const zahl = alle.filter(({ name }) => istFavorit(name)).length;
  element('favoritentext').textContent = `Favoriten (${zahl})`;
  // At zero favourites the button stays while the filter is on; otherwise a guest who removes the
  // last heart could not get back to all pictures.
  zeigen('favoriten', zahl > 0 || nurFavoriten);
  element('favoriten').setAttribute('aria-pressed', String(nurFavoriten));
  zeigen('diashow', gezeigte.length > 1);
}

/** Draws the tiles of a list, and what stands above them. */
function darstellen(liste: readonly Galeriebild[]): void {
  const { modus, rechte } = galerie.jetzt;
  // Set first, because auswahl and favLeiste further down read `gezeigte` and not the parameter.
  gezeigte = liste;
  zeigen('sammlung', liste.length > 0);
  // The party may have begun after the page was opened.
  if (liste.length > 0) wurzel.classList.remove('leer');
  kachelnZeigen(liste, modus === 'alle' && !nurFavoriten);
  const eigene = modus === 'gesicht';
  element('sammlungstitel').textContent = nurFavoriten
    ? 'Deine Favoriten'
    : eigene
      ? 'Deine Bilder'
      : 'Alle Bilder';
  element('sammlungszahl').textContent = wieViele(liste.length);
  // A single picture needs no archive. Missing rights count as permission; an explicit `false`
  // takes the button away.
  zeigen('zip', liste.length > 1 && rechte?.zip !== false);
  // The selection is named for favourites and for a guest's own finds. The full gallery gets the
  // short address without a list.
  element<HTMLAnchorElement>('zip').href =
    `${DATEN}/bilder.zip${nurFavoriten || eigene ? `?b=${encodeURIComponent(auswahl())}` : ''}`;
  element('ziptext').textContent = nurFavoriten
    ? 'Favoriten laden'
    : eigene
      ? 'Meine Bilder laden'
      : 'Alle laden';
  favLeiste();
  kopfErwarten();
}

/** The heading of the pictures comes in, and its ornament is drawn, once a guest sees it. */
function kopfErwarten(): void {
  const kopf = element('sammlungskopf');
  if (RUHIG || !('IntersectionObserver' in window) || kopf.dataset.da) return;
  // Marked before the observer is set up, so the later calls from darstellen return early and the
  // heading waits just once.
  kopf.dataset.da = 'gleich';
  kopf.classList.add('wartet');
  const waechter = new IntersectionObserver(
    ([meldung]) => {
      // Waits until 40 percent of the heading are in view, then stops observing for good.
      if (!meldung?.isIntersecting) return;
      kopf.classList.remove('wartet');
      waechter.disconnect();
    },
    { threshold: 0.4 },
  );
  waechter.observe(kopf);
}

/**
 * Takes a new list as the full stock and switches the favourites filter off, as the filtered part
 * of the old list no longer fits.
 */
function bilderZeigen(liste: readonly Galeriebild[]): void {
  alle = liste;
  nurFavoriten = false;
  darstellen(liste);
}

/**
 * Stores the change and refreshes tiles, large view and button, but leaves `gezeigte` as it is.
 * The large view thus keeps its list and order while a guest sets or removes hearts. `an` is
 * passed on as given and may be missing.
 */
function favUmschalten(name: string, an?: boolean): void {
  if (!name) return;
  favoritMerken(name, an);
  favoritenZeigen();
  gross.rahmenMalen();
  favLeiste();
}

/**
 * Gets the list as a function, since darstellen puts a new array into `gezeigte` each time and a
 * copy taken here would stay empty.
 */
const gross = grossbild({ liste: () => gezeigte, kachelVon, istFavorit, favUmschalten });

/**
 * Shows either the logo or the name. With a logo the name moves into its alternative text, so that
 * screen readers still get it.
 */
function markeZeigen({ logo, name }: Galeriedaten['marke']): void {
  const bild = element<HTMLImageElement>('logo');
  bild.hidden = !logo;
  if (logo) Object.assign(bild, { src: logo, alt: name });
  element('marke').textContent = logo ? '' : name;
}

/**
 * The part of the page that the added modules may use. Data and pictures are functions, because
 * both variables are reassigned after a module has started.
 */
const seite: Galerieseite = {
  daten: () => galerie.jetzt,
  bilder: () => alle,
  bilderZeigen,
  karteZeigen,
  // Shows another head on a copy of the data; `galerie.jetzt` keeps the one that was loaded.
  kopfZeigen: (kopf) => heldSetzen({ ...galerie.jetzt, kopf }, false),
  storyOeffnen,
};

/**
 * What only some guests need comes as a module of its own; the page never waits for it. Missed in a
 * dead spot, it is asked for until it comes.
 */
const dazuladen = (adresse: '/galerie-live.js' | '/galerie-suche.js') =>
  nachfragen(async () => {
    const zusatz = await modulHolen<Zusatz>(adresse).catch(() => null);
    // Just the search reports a failed load on the card, since without it a guest has nothing to
    // do here. As soon as it arrives the card is cleared again, before the module starts.
    if (adresse === '/galerie-suche.js') {
      if (zusatz) karteZeigen();
      else karteZeigen('Die Suche ließ sich nicht laden.', 'Bitte die Seite noch einmal öffnen.');
    }
    zusatz?.beginnen(seite);
    // False makes nachfragen try again, and true ends it, so `beginnen` runs after a successful
    // load alone.
    return zusatz !== null;
  });

const bisWann = (ablauf: string) =>
  ablauf && `Verfügbar bis ${new Date(ablauf).toLocaleDateString('de-DE')}.`;

function aufbauen(daten: Galeriedaten): void {
  // Has to come first: darstellen takes mode and rights from here, and the added modules read it
  // through `seite`.
  galerie.jetzt = daten;
  const { ablauf, anzahl, codeLaenge, fotos = [], gesperrt, marke, modus, titel } = daten;
  // A preview with pictures shows them even in face mode. A preview without any falls through to
  // the search, as a guest would see it.
  const alsVorschau = VORSCHAU && fotos.length > 0;
  const suche = modus === 'gesicht' && !alsVorschau;
  document.title = titel || 'Bilder';
  wurzel.classList.toggle('leer', anzahl === 0);
  aussehen(daten);
  heldSetzen(daten, suche);
  titelSetzen(titel || TITEL);
  untertitelSetzen(daten.untertitel);
  markeZeigen(marke);
  zeigen('weitergeben', !gesperrt && isSecureContext);
  // This function also runs after the gate and when the preview reloads, so card, number and
  // footer of the earlier state are cleared first.
  karteZeigen();
  element('zahl').textContent = '';
  element('fuss').textContent = '';
  // A locked gallery ends here with the gate. After the right code nachDemTor loads again and
  // comes through here once more with the open data.
  if (gesperrt) {
    zeigen('los', false);
    torZeigen(codeLaenge);
    return;
  }
  if (modus === 'gesicht') {
    if (alsVorschau) {
      element('zahl').textContent = 'Vorschau · Gäste sehen zuerst die Selfie-Suche';
      bilderZeigen(fotos);
      return;
    }
    // A box without a face search says so, instead of a button that leads nowhere.
    if (daten.suche) dazuladen('/galerie-suche.js');
    else {
      zeigen('los', false);
      karteZeigen(
        'Hier findest du deine Bilder mit einem Selfie.',
        'Die Gesichtssuche läuft nur in der velmaris-App auf der Fotobox.',
      );
    }
    const bis = bisWann(ablauf);
    element('fuss').textContent =
      `Diese Galerie zeigt jedem nur die eigenen Bilder.${bis && ` ${bis}`}`;
    return;
  }
  element('zahl').textContent = anzahl > 0 ? wieViele(anzahl) : '';
  element('fuss').textContent = bisWann(ablauf);
  bilderZeigen(fotos);
  // Loaded before the check for an empty list, so that a gallery without pictures gets the module
  // as well.
  if (!VORSCHAU) dazuladen('/galerie-live.js');
  if (fotos.length > 0) return;
  zeigen('los', false);
  karteZeigen('Noch keine Bilder', 'Hier erscheinen die Bilder, sobald sie freigegeben sind.');
}

/** A gallery of thousands of pictures on a slow line */
const GEDULD_MS = 60_000;

async function laden(): Promise<{ status: number; daten: Galeriedaten }> {
  // Only the operator's own preview shows the key of the box.
  const schluessel = VORSCHAU ? betreiberSchluessel() : '';
  const antwort = await fetch(DATEN + (VORSCHAU ? '?vorschau=1' : ''), {
    cache: 'no-store',
    signal: frist(GEDULD_MS),
    headers: schluessel ? { 'X-Velmaris-Key': schluessel } : {},
  });
  // The body is read whatever the status. If it is not JSON this throws, and beginnen treats it as
  // a missing connection and not as an answer.
  return { status: antwort.status, daten: await antwort.json() };
}

function stoerungZeigen(titel: string, karte: string, rat: string): void {
  // Uses a fixed plain look, because in these cases there may be no data from which to take a
  // style.
  aussehen({ optik: 'papier' });
  heldSetzen({ kopf: { art: 'schlicht' }, stil: { ...STIL_STANDARD, form: 'mittig' } }, false);
  titelSetzen(titel);
  karteZeigen(karte, rat);
}

const FRAGEN = 'Bitte frag bei der Person nach, die dir den Link geschickt hat.';

/** Whether the box has answered. */
async function beginnen(): Promise<boolean> {
  try {
    const { daten, status } = await laden();
    // 200, 410 and 404 are answers, so the result is true and the asking ends. Any other status is
    // thrown, lands in the catch and is tried again.
    if (status === 200) aufbauen(daten);
    else if (status === 410) {
      stoerungZeigen('Nicht mehr verfügbar', 'Diese Galerie ist nicht mehr freigegeben.', FRAGEN);
    } else if (status === 404) {
      stoerungZeigen('Link nicht gefunden', 'Diesen Link gibt es nicht (mehr).', FRAGEN);
    } else throw new Error(`Galerie: ${status}`);
    return true;
  } catch (fehler) {
    console.warn(fehler);
    const karte = 'Die Galerie ist gerade nicht erreichbar.';
    const rat = 'Bitte später noch einmal öffnen.';
    // Said once, however often it is tried.
    if (element('karte').hidden) stoerungZeigen('Keine Verbindung', karte, rat);
    return false;
  } finally {
    // Set after success and failure alike, and on repeated tries it changes nothing more.
    wurzel.classList.add('da');
  }
}

/** After the right code: whether the gallery is open now. */
async function nachDemTor(): Promise<boolean> {
  const { daten, status } = await laden();
  // False leaves the gate closed. The class `zu` goes only once the data have come unlocked, and
  // the page is moved to the top before its content is built. If loading itself fails, the promise
  // rejects and the caller has to deal with it.
  if (status !== 200 || daten.gesperrt) return false;
  wurzel.classList.remove('zu');
  scrollTo(0, 0);
  aufbauen(daten);
  return true;
}

const NICHT_GETEILT = 'Teilen ging nicht. Lange auf das Bild drücken zum Speichern.';

async function bildTeilen(): Promise<void> {
  const bild = gross.offenes();
  if (!bild) return;
  const title = galerie.jetzt.titel || TITEL;
  const url = new URL(ganzeAdresse(bild), location.href).href;
  try {
    const datei = await dateiHolen(url, bild.name);
    // Goes down by ability: the file itself, then the link through the share dialog, then the link
    // in the clipboard, and last a hint on saving by hand.
    if (teilbar(datei)) await navigator.share({ files: [datei], title });
    else if (navigator.share) await navigator.share({ title, url });
    else if (await inZwischenablage(url)) hinweis('Link kopiert');
    else hinweis(NICHT_GETEILT);
  } catch (fehler) {
    // Closing the share dialog also arrives as an error, but it was the guest's choice and needs
    // no hint.
    if (abgebrochen(fehler)) return;
    hinweis(NICHT_GETEILT);
  }
}

interface Nachricht extends Partial<Galeriedaten> {
  typ?: string;
  neuLaden?: boolean;
}

/** The editor shows each change at once, before it is saved. */
async function vorschauNachricht({ data, origin }: MessageEvent<Nachricht | null>): Promise<void> {
  // Messages from other origins are dropped, and so are those of another type; `data` may also be
  // null. Anything that passes may change the look of the page.
  if (origin !== location.origin || data?.typ !== 'vl-galerie-vorschau') return;
  if (data.neuLaden) {
    // Fetches the data anew from the box, while the way below works with just the fields in the
    // message.
    const { daten, status } = await laden();
    if (status === 200) aufbauen(daten);
    return;
  }
  const { layout, oberzeile, optik, optikEigen, stil, titel, untertitel } = data;
  // Spreading a missing field adds nothing, so a message with a `stil` alone keeps the present
  // layout. It is stored before the calls below, which read the layout from here.
  galerie.jetzt = { ...galerie.jetzt, ...(layout && { layout }), ...(stil && { stil }) };
  aussehen({ layout: galerie.jetzt.layout, optik, optikEigen });
  if (stil) stilSetzen(stil);
  if (typeof oberzeile === 'string') oberzeileSetzen(oberzeile);
  // Tested by type and not by truth, because an emptied field is a change as well: an empty title
  // falls back to TITEL, an empty subtitle is passed on as empty.
  if (typeof titel === 'string') titelSetzen(titel || TITEL);
  if (typeof untertitel === 'string') untertitelSetzen(untertitel);
  // Comes last, so that the tiles are arranged by the new layout and style.
  neuAnordnen();
}

element('weitergeben').onclick = () =>
  adresseTeilen(`${location.origin}/g/${TOKEN}`, galerie.jetzt.titel || TITEL);
element('los').onclick = () => {
  // While the search is open the button leads there; once the search is hidden, for instance after
  // a result, it leads to the pictures.
  const ziel = element('suche').hidden ? element('sammlung') : element('suche');
  hinrollen(ziel.getBoundingClientRect().top + scrollY - 72);
};
element('favoriten').onclick = () => {
  const favoriten = alle.filter(({ name }) => istFavorit(name));
  // The filter goes on only if there is a favourite to show. With none, or when it was on already,
  // the click shows the full list.
  nurFavoriten = !nurFavoriten && favoriten.length > 0;
  darstellen(nurFavoriten ? favoriten : alle);
};
element('diashow').onclick = gross.diashow;
element('zip').onclick = zipHolen;
// Over plain HTTP a phone neither shares nor copies.
zeigen('bildteilen', isSecureContext);
element('bildteilen').onclick = bildTeilen;
element('bildstory').onclick = () => {
  const bild = gross.offenes();
  if (bild) storyOeffnen([bild]);
};

let gerollt = false;
function beimRollen(): void {
  // Many scroll events can fall into one frame; the first books the work and the rest return here.
  if (gerollt) return;
  gerollt = true;
  requestAnimationFrame(() => {
    // Released before the work, so that an error in one frame does not stop the following ones.
    gerollt = false;
    nachfuehren();
    rollen();
  });
}
addEventListener('scroll', beimRollen, { passive: true });
addEventListener('resize', () => {
  nachfuehren(true);
  rollen();
});
if (VORSCHAU) addEventListener('message', vorschauNachricht);

kachelnEinrichten(gross.oeffnen);
storyEinrichten();
// The gate and the handlers above are set up before the first load, because its answer may show
// the gate or fill the tiles right away.
torEinrichten(nachDemTor);
mausFolgen();
gesichterGanzZeigen();
nachfragen(beginnen);
