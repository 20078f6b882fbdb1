/*
 * Runs the operator's settings page: sidebar, header, cards of rows and, on wide windows, a
 * preview. The row values live in `stand`, while the module variables hold which area, tab, search
 * text and mode are shown. Handlers change these variables and then call `zeichnen`, which renders
 * everything anew. `neuZeichnen` does the same without touching the preview and is used for the
 * first picture and while `auslesen` runs. Edits collect in `stand` until `speichern` sends them.
 */
import { html, nothing, render } from 'lit-html';
import { einFensterImKiosk } from '../../cockpit/seite/einfenster.ts';
import { feierhinweis, gehoertZurFeier } from '../../cockpit/seite/feierhinweis.ts';
import { wahlknoepfe } from '../../cockpit/seite/felder.ts';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { gezaehlt } from '../../gemeinsam/gezaehlt.ts';
import { element } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Pruefantwort } from '../../support/gemeinsam/pruefung.ts';
import type {} from '../../vertrieb/public/vl/vl.klassisch.ts';
import type { Bereich, Karte, Zeile } from '../gemeinsam/bereiche.ts';
import { PIN_ZEILE, VERDECKT } from '../gemeinsam/geheime-zeilen.ts';
import { zeilenFinden } from '../gemeinsam/zeilensuche.ts';
import { auslesen } from '../seite/zeilen/auslesen.ts';
import { ort, zeilenstand } from '../seite/zeilen/stand.ts';
import { EINFACH, reiterVon, SEITENBEREICHE } from '../seite/zeilen/tabellen.ts';
import { vorschau } from '../seite/zeilen/vorschau.ts';
import { zeileZeigen } from '../seite/zeilen/zeile.ts';

const ABLAGE = 'vl-eins-modus';
const IM_COCKPIT = new URLSearchParams(location.search).get('ort') === 'cockpit';
const GESTALTEN = [
  ['Startbildschirm', '/willkommen-editor.html'],
  ['Druckvorlagen', '/layout-editor.html'],
  ['KI-Studio', '/ki-studio.html'],
  ['Fernbedienung', '/remote.html'],
] as const;

/** Narrower windows have no room for it, and no reason to switch the camera on. */
const MIT_VORSCHAU = matchMedia('(min-width: 1181px)');

/** A link may name one card of an area: `#druck.limits`. */
const [BEREICH, KARTE] = location.hash.slice(1).split('.');

const stand = zeilenstand();
/**
 * `wert` is handed over as a bare function, so it has to work without `this`; the same goes for
 * `verwerfen` further down.
 */
const zeigeVorschau = vorschau(element('vorschau'), stand.wert);
/**
 * An unknown or empty hash falls back to the first area.
 */
let bereich = SEITENBEREICHE.find(({ id }) => id === BEREICH) ?? (SEITENBEREICHE[0] as Bereich);
let reiter = reiterVon(bereich, KARTE);
let suche = '';
/**
 * A link to a card switches to all rows, since the card might hold nothing that the simple mode
 * shows. This is not remembered; only `modusSetzen` writes to storage.
 */
let alle = gemerkterText(ABLAGE) === 'alle' || KARTE !== undefined;
let geladen = false;
/**
 * The error of the last failed load; cleared as soon as a load succeeds.
 */
let ungelesen: unknown;

const suchfeld = () => element<HTMLInputElement>('suche');
const meldung = (text: string, art = 'gut') => window.vl.meldung(text, art);

/**
 * Tab and search are reset because a tab number means something only within its own area, and a
 * search text would keep covering the area just chosen. `replaceState` updates the address without
 * adding a step to the browser history.
 */
function oeffnen(neu: Bereich) {
  bereich = neu;
  reiter = 0;
  suche = '';
  history.replaceState(history.state, '', `#${neu.id}`);
  zeichnen();
  insBild();
  if (innerWidth <= 900) element('rechts').scrollIntoView();
}

/** On a phone the areas scroll sideways. */
function insBild() {
  const knopf = element('leiste').querySelector<HTMLElement>('[aria-current]');
  const reihe = knopf?.parentElement;
  // Centres the current button. With the button at 300 and 100 wide in a row 360 wide, this gives
  // 300 - (360 - 100) / 2 = 170. A negative result for the first buttons is clamped to 0 by the
  // browser.
  if (reihe) reihe.scrollLeft = knopf.offsetLeft - (reihe.clientWidth - knopf.offsetWidth) / 2;
}

function modusSetzen(neu: boolean) {
  alle = neu;
  textMerken(ABLAGE, neu ? 'alle' : 'einfach');
  zeichnen();
}

function suchen(text: string) {
  suche = text;
  zeichnen();
}

async function selbstpruefung() {
  const befund = await holen<Pruefantwort>('/api/selbstpruefung');
  // No answer is reported as unreachable, so that it can't pass for a check without findings.
  if (!befund) return meldung('Selbstprüfung nicht erreichbar', 'warnung');
  // A point counts as open unless its `gut` is truthy; an answer without `punkte` counts as none
  // open.
  const offen = (befund.punkte ?? []).filter(({ gut }) => !gut).length;
  return offen > 0
    ? meldung(`${gezaehlt(offen, 'Punkt braucht', 'Punkte brauchen')} Aufmerksamkeit`, 'warnung')
    : meldung('Selbstprüfung ohne Befund');
}

async function speichern() {
  const pin = stand.wert(PIN_ZEILE);
  // An empty PIN and the unchanged placeholder `VERDECKT` skip the check, otherwise a page that
  // never touched the PIN could not save. Blanks at the ends are ignored: " 4711 " passes, "123"
  // does not.
  if (pin && pin !== VERDECKT && !/^\d{4,12}$/.test(String(pin).trim())) {
    return meldung('PIN muss 4–12 Ziffern haben', 'warnung');
  }
  try {
    // There are two ways to fail: a returned text says what was refused, while an exception means
    // that saving itself broke off. Both end as a warning, and the redraw below follows either way
    // so that the save state in the header is current.
    const abgelehnt = await stand.speichern();
    meldung(abgelehnt || 'Einstellungen gespeichert', abgelehnt ? 'warnung' : 'gut');
  } catch (fehler) {
    meldung(`Speichern hat nicht geklappt: ${grundVon(fehler)}`, 'warnung');
  }
  zeichnen();
}

const leiste = () => html`
  <header>
    <img src="/vl/marke/velmaris-mark.svg" alt="" width="36" height="36">
    <div><h1>Booth-Einstellungen</h1>
      <p>${IM_COCKPIT ? 'Fernsteuerung im Cockpit · Änderungen gehen über die Leitung' : `An der Box${stand.wert(PIN_ZEILE) ? ' · hinter PIN' : ''}`}</p></div>
  </header>
  <input type="search" id="suche" placeholder="Einstellung suchen …" aria-label="Einstellung suchen"
    .value=${suche} @input=${(e: Event) => suchen((e.target as HTMLInputElement).value)}>
  <div class="modus" role="group" aria-label="Umfang">
    ${wahlknoepfe(
      [
        [false, 'Einfach'],
        [true, 'Alle'],
      ],
      alle,
      modusSetzen,
    )}
  </div>
  <div class="bereiche">${SEITENBEREICHE.map((ziel) => {
    const an = ziel === bereich && !suche.trim();
    return html`<button type="button" class="punkt-zeile ${an ? 'aktiv' : ''}"
      aria-current=${an ? 'true' : nothing} @click=${() => oeffnen(ziel)}>
      <i class="vl-symbol vl-symbol--17" data-symbol=${ziel.icon}></i><span>${ziel.name}</span>
      ${ziel.marke ? html`<small>${ziel.marke}</small>` : nothing}</button>`;
  })}</div>
  <p class="gruppe">GESTALTEN</p>
  <div class="wege">
    ${GESTALTEN.map(([name, seite]) => html`<a class="punkt-zeile" href=${seite}>${name}</a>`)}
    <a class="punkt-zeile" href="/cockpit.html">← Cockpit</a>
    <button type="button" class="punkt-zeile" @click=${selbstpruefung}>Selbstprüfung</button>
  </div>`;

const kopf = () => html`
  <h2 class="titel">${suche.trim() ? 'Suche' : bereich.name}</h2>
  <span class="abstand"></span>
  <span class="k-speicherstand ${stand.offen ? 'ist-offen' : ''}" role="status">${stand.offen ? 'Ungespeichert' : 'Alles gespeichert'}</span>
  <button type="button" class="knopf ${stand.offen ? 'knopf--haupt' : ''}" @click=${speichern}>Speichern</button>
  <a class="knopf knopf--umriss" href=${IM_COCKPIT ? '/dashboard.html' : '/booth.html'}>Verlassen</a>`;

/** The rows of a card that a party can have for itself. */
const derFeier = (zeilen: readonly Zeile[]) =>
  zeilen.flatMap(({ id }) => (gehoertZurFeier(ort(id).replace(' ', '.')) ? [id] : []));

/**
 * Draws one card, for an area as well as for search hits. Places that begin with "texte " are
 * reduced to plain "texte" for the party notice. Its `offen` hands over only rows that are both
 * changed and able to belong to a party; `danach` drops those local changes, and edits to other
 * rows stay in `stand`.
 */
const karteZeigen = (titel: string, { zeilen }: Karte) =>
  html`<section class="karte"><h3>${titel}</h3>
    ${feierhinweis(
      zeilen.map(({ id }) => ort(id).replace(/^texte .*/, 'texte')),
      {
        offen() {
          const werte = stand.geaendert();
          const ids = derFeier(zeilen).filter((id) => Object.hasOwn(werte, id));
          return { zeilen: Object.fromEntries(ids.map((id) => [id, werte[id]])) };
        },
        danach() {
          derFeier(zeilen).forEach(stand.verwerfen);
          zeichnen();
        },
      },
    )}
    ${zeilen.map((zeile) => zeileZeigen(zeile, stand, zeichnen))}</section>`;

function bereichZeigen() {
  // Cards don't carry their tab number; `reiterVon` works it out from area and card, just as it
  // does for the link at the start.
  const karten = bereich.karten.filter(({ id }) => reiterVon(bereich, id) === reiter);
  // The spread makes new cards with fewer rows, leaving the shared `SEITENBEREICHE` as they are.
  // Cards left without rows are dropped.
  const gezeigt = karten
    .map((karte) => ({
      ...karte,
      zeilen: karte.zeilen.filter(({ id }) => alle || EINFACH.has(id)),
    }))
    .filter(({ zeilen }) => zeilen.length > 0);
  const zahl = (liste: readonly Karte[]) =>
    liste.reduce((summe, { zeilen }) => summe + zeilen.length, 0);
  // Counts what the simple mode hides in this tab. With two cards of 5 and 3 rows of which 2 are
  // simple, 8 - 2 = 6 are announced; in the full mode the result is 0 and the notice goes away.
  const weitere = zahl(karten) - zahl(gezeigt);
  const waehlen = (n: number) => {
    reiter = n;
    zeichnen();
  };
  return html`
    <div class="chips" role="group" aria-label="Reiter">
      ${wahlknoepfe(
        bereich.tabs.map((name, i) => [i, name] as const),
        reiter,
        waehlen,
      )}
    </div>
    ${gezeigt.map((karte) => karteZeigen(karte.name, karte))}
    ${
      weitere > 0
        ? html`<p class="hinweis"><span>${gezeigt.length === 0 ? 'Hier gibt es nur Feineinstellungen. ' : ''}${weitere}
            ${weitere === 1 ? 'weitere Einstellung' : 'weitere Einstellungen'} in diesem Reiter.</span>
            <button type="button" class="knopf knopf--umriss" @click=${() => modusSetzen(true)}>Alle zeigen</button></p>`
        : nothing
    }`;
}

/**
 * Searches across the areas and pays no heed to the simple mode, so a hit may be a row that its
 * own tab currently hides. The area name is put before the card name because cards of different
 * areas stand together here.
 */
function trefferZeigen() {
  const treffer = zeilenFinden(SEITENBEREICHE, suche);
  const n = treffer.reduce((summe, [, { zeilen }]) => summe + zeilen.length, 0);
  const leeren = () => {
    // This redraws at once and removes the button that was clicked, so the focus is moved on to
    // the search field afterwards.
    suchen('');
    suchfeld().focus();
  };
  return html`
    <p class="k-zustand">${n} ${n === 1 ? 'Zeile' : 'Zeilen'}</p>
    ${treffer.map(([{ name }, karte]) => karteZeigen(`${name} · ${karte.name}`, karte))}
    ${
      n === 0
        ? html`<div class="k-leer"><b>Kein Treffer</b>
            <p>Hier gibt es dazu keine Einstellung. Was die Box sonst noch kann, steht unter „Alle Einstellungen“.</p>
            <div class="knoepfe">
              <button type="button" class="knopf knopf--umriss" @click=${leeren}>Suche leeren</button>
              <a class="knopf" href="/admin.html">Alle Einstellungen</a>
            </div></div>`
        : nothing
    }`;
}

/** Draws the rows, not what stands beside them. */
function neuZeichnen() {
  render(leiste(), element('leiste'));
  render(kopf(), element('kopf'));
  // A search of blanks alone counts as no search, here as in the sidebar and the header.
  const inhalt = () => (suche.trim() ? trefferZeigen() : bereichZeigen());
  render(
    geladen ? html`${ungelesen ? fehlschlag(ungelesen, laden) : nothing}${inhalt()}` : laedt(6),
    element('karten'),
  );
  // Comes after the sidebar is rendered, because it works on the element in which the icons stand.
  window.vl.symbole(element('leiste'));
}

function zeichnen() {
  neuZeichnen();
  // Narrow windows pass `null` to the preview. On wide ones it is left as it was while loading or
  // searching, since neither has one area to show.
  if (!MIT_VORSCHAU.matches) zeigeVorschau(null);
  else if (geladen && !suche.trim()) zeigeVorschau(bereich);
}

async function laden() {
  try {
    await stand.laden();
    ungelesen = undefined;
  } catch (fehler) {
    ungelesen = fehler;
  }
  // Set after a failure too: the rows then appear below the error, whose retry calls `laden`
  // again.
  geladen = true;
  zeichnen();
  // Gets `neuZeichnen`, not `zeichnen`, so that values arriving here redraw the rows without
  // calling the preview each time.
  await auslesen(stand, neuZeichnen);
}

// Crossing the width limit must redraw, as only `zeichnen` switches the preview on or off.
MIT_VORSCHAU.addEventListener('change', zeichnen);
window.addEventListener('beforeunload', (e) => {
  if (stand.offen) e.preventDefault();
});
einFensterImKiosk();
// The sidebar has to exist before `insBild` can look for its current button, so the loading
// picture is drawn first.
neuZeichnen();
insBild();
laden();
