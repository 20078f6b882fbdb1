/**
 * The quiet photo page after the party, laid out like the photo app of a phone. With the token of a
 * booking it shows the pictures of that day, without one those of the running party.
 */
import { html, nothing, render } from 'lit-html';
import type { GeleseneSettings } from '../../einstellungen/gemeinsam/antworten.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { apfelweg } from '../../gaeste/seite/apfelweg.ts';
import { einstellungen } from '../../gaeste/seite/einstellungen.ts';
import { haeppchen } from '../../gaeste/seite/haeppchen.ts';
import { nachfragen } from '../../gaeste/seite/nachfragen.ts';
import { teilbar, teilen } from '../../gaeste/seite/teilen.ts';
import { toast } from '../../gaeste/seite/toast.ts';
import { istSatz } from '../../gemeinsam/pruefen.ts';
import { datumSchlicht } from '../../gemeinsam/tage.ts';
import { archivHolen } from '../../seite/archiv.ts';
import { bau, element } from '../../seite/bau.ts';
import { blaettern } from '../../seite/blaettern.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { horchen } from '../../seite/horchen.ts';
import { lesen } from '../../seite/netz.ts';
import '../../seite/doppelklick.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { frist } from '../../seite/frist.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import '../../seite/public/icons.ts';
import { eigenerName } from '../../marke/gemeinsam/name.ts';
import type { KundenBuchung } from '../../vermietung/gemeinsam/buchung.ts';
import type {} from '../../vermietung/public/vl/kunden-optik.klassisch.ts';

/**
 * Empty when the address has no `t`. That decides throughout between the running party and one
 * booking: addresses, heading, the way back and whether party changes are followed.
 */
const TOKEN = new URLSearchParams(location.search).get('t') ?? '';
/**
 * Encoded so that a slash or question mark in the token cannot change the path.
 */
const BUCHUNG = `/api/meine-buchung/${encodeURIComponent(TOKEN)}`;
/**
 * One store per booking, so favourites of different bookings on one phone stay apart. Without a
 * token it is `vl-favoriten-box`.
 */
const ABLAGE = `vl-favoriten-${TOKEN || 'box'}`;
const EINLADUNG = 'Antippen, ansehen, mitnehmen.';
const LEER = {
  favoriten: 'Noch keine Favoriten. Öffne ein Bild und tippe auf das Herz.',
  bilder: 'Hier erscheinen die Bilder, sobald die ersten Aufnahmen gemacht sind.',
  getrennt: 'Die Bilder lassen sich gerade nicht laden. Bitte gleich noch einmal versuchen.',
};
/** Thousands of pictures, on the slow line of a box that is far away. */
const GEDULD_MS = 40_000;
const NOTIZ_MS = 1800;

const gross = element<HTMLDialogElement>('gross');
const buehne = element('buehne');
const gelesen = gemerkt<Record<string, 1>>(ABLAGE);
/**
 * Whatever istSatz refuses, such as a value of another shape in the store, is replaced by an empty
 * record.
 */
const favoriten: Record<string, 1> = istSatz(gelesen) ? (gelesen as Record<string, 1>) : {};

/**
 * `alle` is the last list that arrived, `gezeigte` the part the grid draws. zeichnen derives the
 * second from the first, and indexes such as `offen` count within `gezeigte`.
 */
let alle: readonly Foto[] = [];
let gezeigte: readonly Foto[] = [];
let getrennt = false;
let nurFavoriten = false;
let rechte = { einzeln: true, zip: true };
/** Place of the picture in the large view; -1 while none is open. */
let offen = -1;

/**
 * Asks for own keys only, so a picture named "constructor" is not taken for a favourite through
 * the object's prototype.
 */
const istFavorit = ({ name }: Foto) => Object.hasOwn(favoriten, name);

// The grid

const vorschau = (foto: Foto) =>
  foto.type === 'video'
    ? // Safari shows nothing of a clip before its first moment is asked for.
      html`<video src="${foto.url}#t=0.01" muted playsinline preload="metadata"></video>
          <span class="marke-am-bild">VIDEO</span>`
    : html`<img src=${kleinesBild(foto)} alt="" loading="lazy" decoding="async">`;

/**
 * `i` counts within the drawn portion, while oeffnen looks it up in `gezeigte`. The two agree as
 * long as the portion begins at the start of the list.
 */
const kachel = (foto: Foto, i: number) => html`<div class="kachel">
    <button type="button" aria-label="Bild ${i + 1} öffnen${istFavorit(foto) ? ', Favorit' : ''}"
      @click=${() => oeffnen(i)}>
      ${vorschau(foto)}
      ${istFavorit(foto) ? html`<span class="favorit">♥</span>` : nothing}
    </button>
  </div>`;

/**
 * kachelnZeichnen can be handed over before its own line because function declarations are
 * hoisted; as a `const` it would fail here.
 */
const haeppchenweise = haeppchen(element('ende'), kachelnZeichnen);
function kachelnZeichnen(): void {
  render(haeppchenweise.von(gezeigte).map(kachel), element('raster'));
}

/**
 * Brings filter, buttons, empty text and grid in line with `alle`, `nurFavoriten` and `rechte`. It
 * has to run after each change to one of them, as nothing else recomputes `gezeigte`.
 */
function zeichnen(): void {
  gezeigte = nurFavoriten ? alle.filter(istFavorit) : alle;
  // Counted over the pictures that exist, not over the store. Of three remembered names with one
  // picture gone, the button reads "♥ Favoriten · 2"; at zero it shows no number.
  const zahl = alle.filter(istFavorit).length;
  const filter = element('favoriten');
  filter.textContent = `♥ Favoriten${zahl ? ` · ${zahl}` : ''}`;
  filter.ariaPressed = String(nurFavoriten);
  element('filter').hidden = alle.length === 0;
  // The archive address carries no selection and stands for the whole set, so the button is hidden
  // while favourites are filtered.
  element('zip').hidden = gezeigte.length === 0 || !rechte.zip || nurFavoriten;
  const leer = element('leer');
  leer.hidden = gezeigte.length > 0;
  // An empty favourites filter explains itself first. Only without it does the text tell a failed
  // load from a party without pictures.
  leer.textContent = LEER[nurFavoriten ? 'favoriten' : getrennt ? 'getrennt' : 'bilder'];
  kachelnZeichnen();
}

// One picture in large

function mediumBauen(foto: Foto, i: number): HTMLElement {
  const { klein, type, url } = foto;
  if (type === 'video')
    return bau('video', { src: url, controls: true, autoplay: true, playsinline: true });
  const bild = bau('img', { src: url, alt: `Aufnahme ${i + 1}`, draggable: 'false' });
  // The small one is there already and stands until the large one is.
  if (klein) bild.style.backgroundImage = `url("${kleinesBild(foto)}")`;
  return bild;
}

function herzSetzen(foto: Foto): void {
  element('herz').ariaPressed = String(istFavorit(foto));
}

function oeffnen(i: number): void {
  const foto = gezeigte[i];
  // Also the guard for both ends: swiping back from the first picture asks for index -1, finds
  // nothing and leaves the view as it is.
  if (!foto) return;
  offen = i;
  buehne.replaceChildren(mediumBauen(foto, i));
  element('zaehler').textContent = `${i + 1} / ${gezeigte.length}`;
  element<HTMLButtonElement>('voriges').disabled = i === 0;
  element<HTMLButtonElement>('naechstes').disabled = i === gezeigte.length - 1;
  herzSetzen(foto);
  const speichern = element<HTMLAnchorElement>('speichern');
  speichern.hidden = !rechte.einzeln;
  speichern.href = foto.url;
  speichern.download = foto.name || 'foto.jpg';
  element('apfelweg').textContent = rechte.einzeln ? apfelweg(foto.type) : '';
  element('teilen').hidden = !rechte.einzeln || !navigator.share;
  // Replaces the entry and adds none, so the back button leaves the page instead of stepping
  // through the pictures seen. laden reads this hash to open the same picture after a reload.
  history.replaceState(null, '', `#${encodeURIComponent(foto.name)}`);
  // While leafing, the dialog is open already, and the focus stays on the button in use instead of
  // jumping to the one for closing.
  if (gross.open) return;
  gross.showModal();
  element('schliessen').focus({ preventScroll: true });
}

// Hangs on the dialog's close event, so the Escape key tidies up just like the button. Path and
// query are kept in the address, because the token is in the query; only the hash goes.
gross.onclose = () => {
  // Kept aside before `offen` is reset, because the focus at the end needs it.
  const zuletzt = offen;
  offen = -1;
  buehne.replaceChildren();
  history.replaceState(null, '', location.pathname + location.search);
  // Favourites changed in the large view reach the grid here, with the filter applied afresh.
  zeichnen();
  // The filter may have taken the picture away meanwhile.
  const kacheln = document.querySelectorAll<HTMLElement>('.kachel > button');
  // If the fifth and last tile was filtered away, index 4 is limited to 3 and the new last tile
  // gets the focus. With no tiles left the index is -1, which finds nothing.
  kacheln[Math.min(zuletzt, kacheln.length - 1)]?.focus({ preventScroll: true });
};

/**
 * Changes the store and the heart but not `gezeigte`. A picture that loses its heart under the
 * filter therefore keeps its place while the view is open, and the numbering does not shift.
 */
function umschalten(): void {
  const foto = gezeigte[offen];
  if (!foto) return;
  if (istFavorit(foto)) delete favoriten[foto.name];
  else favoriten[foto.name] = 1;
  merken(ABLAGE, favoriten);
  herzSetzen(foto);
  toast(istFavorit(foto) ? 'Gemerkt' : 'Nicht mehr gemerkt', NOTIZ_MS);
}

async function weitergeben(): Promise<void> {
  const foto = gezeigte[offen];
  if (!foto) return;
  const files = [await dateiHolen(foto.url, foto.name || 'foto.jpg')];
  // Shares the file itself where the phone can, else its link. The address is made absolute
  // against the page, since a relative one means nothing to whoever receives it.
  await teilen(teilbar(files) ? { files } : { url: new URL(foto.url, location.href).href });
}

function bedienen(): void {
  element('schliessen').onclick = () => gross.close();
  // `offen` is read at the moment of the click, so one handler serves for whichever picture is
  // open.
  element('voriges').onclick = () => oeffnen(offen - 1);
  element('naechstes').onclick = () => oeffnen(offen + 1);
  element('herz').onclick = umschalten;
  element('teilen').onclick = () => weitergeben().catch(() => {});
  blaettern(gross, (schritt) => oeffnen(offen + schritt));
  element('favoriten').onclick = () => {
    nurFavoriten = !nurFavoriten;
    zeichnen();
  };
}

// What stands above the pictures

function kopfSetzen(eventName: string, tag: string): void {
  // Is 0 without pictures and text otherwise; the checks below treat 0 as nothing to say. One
  // picture gives "1 Aufnahme", twelve give "12 Aufnahmen".
  const zahl = alle.length && `${alle.length} Aufnahme${alle.length === 1 ? '' : 'n'}`;
  const einladung = rechte.einzeln ? EINLADUNG : '';
  const ersatz = einladung || 'Alle Aufnahmen des Abends.';
  const titel = element('titel');
  const unter = element('unter');
  if (TOKEN) {
    // Joins what is known. With twelve pictures and a day the line reads "12 Aufnahmen vom", the
    // day, a full stop and the invitation. With neither, just the invitation remains, and that is
    // empty when single downloads are not allowed.
    const vom = [zahl, tag && `vom ${tag}`].filter(Boolean).join(' ');
    titel.textContent = 'Eure Bilder';
    unter.textContent = vom ? `${vom}. ${einladung}`.trim() : einladung;
    document.title = ['Eure Bilder', tag].filter(Boolean).join(' · ');
  } else if (eventName) {
    titel.textContent = eventName;
    unter.textContent = zahl ? `${zahl}. ${ersatz}` : ersatz;
    document.title = `${eventName} – Bilder`;
  } else {
    // Without token and event name the heading and the document title stay as the page brought
    // them.
    unter.textContent = zahl ? `${zahl}.` : 'Alle Aufnahmen des Abends.';
  }
}

/** What the box tells; `keines` for a booking that it does not know, null when it did not answer. */
async function erfragen<T>(adresse: string, keines: T): Promise<T | null> {
  try {
    const antwort = await fetch(adresse, { signal: frist(GEDULD_MS) });
    // The login page of a foreign Wi-Fi is no answer of the box.
    const inhalt = await antwort.json<T>();
    // The body has been parsed by now, so a 404 that carries no JSON has already ended in the
    // catch and counts as no answer, not as `keines`.
    return antwort.ok ? inhalt : antwort.status === 404 ? keines : null;
  } catch {
    return null;
  }
}

async function laden(): Promise<boolean> {
  // Asked side by side, as none needs another's answer. Without a token the third is `undefined`,
  // which is different from the `null` of a missing answer and does not cause another try.
  const [fotos, gilt, buchung] = await Promise.all([
    erfragen<readonly Foto[]>(TOKEN ? `${BUCHUNG}/fotos` : '/api/photos', []),
    einstellungen('brandName', 'eventName', 'gaesteRechte', 'optik', 'optikEigen'),
    TOKEN ? erfragen<KundenBuchung | undefined>(BUCHUNG, undefined) : undefined,
  ]);
  getrennt = fotos === null;
  // A failed try keeps the pictures of an earlier one. `getrennt` then changes no text, because
  // that line appears with an empty grid alone.
  alle = fotos ?? alle;
  // What nobody has told yet is not allowed.
  const { einzeln, zip } = gilt ? (gilt.gaesteRechte ?? {}) : { einzeln: false, zip: false };
  // With settings present, a right is lost only by an explicit `false`: missing guest rights allow
  // both. With no settings at all both are `false`.
  rechte = { einzeln: einzeln !== false, zip: zip !== false };
  if (gilt && buchung !== null) {
    // Who booked sees the colours of the business, whatever party runs today.
    window.KundenOptik?.setzen(buchung ?? gilt);
    element('marke').textContent =
      eigenerName(buchung?.betrieb.name || gilt.brandName) || 'velmaris';
  }
  // Needs `alle` and `rechte` set above, since it counts the pictures and words the invitation by
  // the right to single downloads.
  kopfSetzen(gilt?.eventName ?? '', datumSchlicht(buchung?.date));
  zeichnen();
  const anker = location.hash.slice(1);
  // Compares in encoded form, just as oeffnen wrote the hash, so a malformed hash finds nothing
  // instead of throwing while being decoded.
  const stelle = gezeigte.findIndex(({ name }) => encodeURIComponent(name) === anker);
  if (stelle >= 0) {
    // The portion is extended to this picture and drawn first, so that its tile exists when the
    // dialog closes and gives the focus back.
    haeppchenweise.bis(stelle);
    kachelnZeichnen();
    oeffnen(stelle);
  }
  // False as soon as one answer is missing, which tells nachfragen to try again; what did arrive
  // is on the page already.
  return ![fotos, gilt, buchung].includes(null);
}

// Handlers are attached once and before loading, because laden can run several times.
bedienen();
element('zurueck').hidden = !TOKEN;
element<HTMLAnchorElement>('zurueck').href = `/meine-buchung.html?t=${encodeURIComponent(TOKEN)}`;
element<HTMLAnchorElement>('zip').href = TOKEN ? `${BUCHUNG}/fotos.zip` : '/api/photos.zip';
element('zip').onclick = archivHolen;
nachfragen(laden);

let feier: string | undefined;
/** Whoever takes all home on the next day gets none of the next guests' pictures with them. */
async function feierFolgen(): Promise<void> {
  const frage = lesen<GeleseneSettings>('/api/settings?nur=_feier', GEDULD_MS);
  const jetzt = (await frage.catch(() => null))?._feier?.id;
  // The first id that arrives becomes the reference. A failed request leaves it unset and causes
  // no reload; a later, different id does.
  feier ??= jetzt;
  if (jetzt !== undefined && jetzt !== feier) location.reload();
}
// The pictures of a booking do not depend on which party is running, so with a token nothing is
// followed.
if (!TOKEN) horchen('', { hello: feierFolgen, settings: feierFolgen });
