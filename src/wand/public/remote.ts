/** The booth in the operator's pocket: see what it does, start it, pause it, from the dance floor. */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { MODUS_NAMEN } from '../../booth/gemeinsam/arten.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type { Boxstatus } from '../../kern/gemeinsam/auskunft.ts';
import type { Befehl, BoothPuls } from '../../kern/gemeinsam/nachrichten.ts';
import { element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';
import { grossesBild } from '../../seite/fotoadresse.ts';
import { holen, lesen } from '../../seite/netz.ts';
import { icon } from '../../seite/public/icons.ts';
import { schluesselMerken } from '../../seite/schluessel.ts';
import { type Foto, fotobestand } from '../seite/fotos.ts';
import { leitung } from '../seite/leitung.ts';
import { aussehenblatt } from '../seite/remote/aussehenblatt.ts';
import { blattOffen } from '../seite/remote/blatt.ts';
import { anBox, befehlen, grund, schluesselFrage } from '../seite/remote/box.ts';
import { geraetblatt } from '../seite/remote/geraetblatt.ts';
import { schluesselblatt } from '../seite/remote/schluesselblatt.ts';
import { wachBleiben } from '../seite/schirm.ts';

/**
 * For each mode the name sent to the booth, the label and the icon. The order is that of the
 * buttons, and the first allowed one is the fallback in zeichnen.
 */
const MODI = [
  ['photo', MODUS_NAMEN.photo, 'foto'],
  ['strip', MODUS_NAMEN.strip, 'streifen'],
  ['gif', MODUS_NAMEN.gif, 'gifbild'],
  ['boomerang', MODUS_NAMEN.boomerang, 'boomerang'],
] as const;
type Modus = (typeof MODI)[number][0];

const SCHIRM_TEXT = new Map<string, TemplateResult>([
  ['attract', html`Booth <b>wartet auf Gäste</b>`],
  ['start', html`Gast <b>wählt die Aufnahmeart</b>`],
  ['consent', html`Gast <b>liest die Einwilligung</b>`],
  ['live', html`Gast <b>steht vor der Kamera</b>`],
  ['count', html`<b>Countdown läuft</b>`],
  ['videoRec', html`<b>Video läuft</b>`],
  ['wahl', html`Gast <b>wählt das Layout</b>`],
  ['review', html`Gast <b>sieht sein Bild</b>`],
  ['qr', html`Gast <b>holt sich das Bild aufs Handy</b>`],
  ['gallery', html`Booth <b>zeigt die Galerie</b>`],
  ['pausen', html`Booth <b>macht Pause</b>`],
  ['sperr', html`Booth ist <b>für Gäste gesperrt</b>`],
]);
const NIMMT_AUF = ['count', 'videoRec'];

/** Keys as buttons send them that call themselves a keyboard. */
const TASTER = [' ', 'Enter', 'ArrowRight', 'PageDown', 'F13', 'MediaPlayPause', 'AudioVolumeUp'];
const FILM = /\.(webm|mp4|mov)$/i;
const STATUS_MS = 15_000;
const ANTWORT_MS = 4500;
const PAUSE_HOECHSTENS_MS = 15_000;

/**
 * Null until the connection has first reported, which the header shows as connecting and not as
 * lost.
 */
let verbunden: boolean | null = null;
/**
 * Null means that no booth screen is known, either because none is open or because the status has
 * not come yet.
 */
let puls: BoothPuls | null = null;
const bestand = fotobestand();
let gelesen = false;
let einst: Partial<Settings> = {};
let modus: Modus = 'photo';
let loestAus = false;
let antwort = { text: '', gut: true };

const hauptteil = element('fernbedienung');
const zeichen = (name: string) => html`<i .innerHTML=${icon(name)}></i>`;
const bereit = () => Boolean(verbunden && puls && !puls.pausiert);
/**
 * A mode goes only when the settings say false. One they do not mention stays, so all four are
 * there before the settings are read.
 */
const erlaubteModi = () => MODI.filter(([id]) => einst.modes?.[id] !== false);

function sagen(text: string, gut: boolean) {
  antwort = { text, gut };
  zeichnen();
  danach(hauptteil, ANTWORT_MS, () => {
    antwort = { text: '', gut: true };
    zeichnen();
  });
}

// Commands

async function ausloesen() {
  // Checked here and not just on the button, because the keyboard calls this directly and knows
  // nothing of a disabled button. The flag is set before the first await, so a second press during
  // the request does nothing.
  if (loestAus || !bereit()) return;
  loestAus = true;
  navigator.vibrate?.(30);
  sagen('Wird ausgelöst …', true);
  const { erfolg, hinweis } = await befehlen('starten', { modus });
  loestAus = false;
  if (erfolg) navigator.vibrate?.([20, 60, 20]);
  sagen(hinweis || (erfolg ? 'Ausgelöst.' : ''), erfolg);
}

async function senden(art: Befehl) {
  navigator.vibrate?.(15);
  // The booth answers once the printer has.
  if (art === 'drucken') sagen('Geht an den Drucker …', true);
  const { erfolg, hinweis } = await befehlen(art);
  sagen(hinweis, erfolg);
}

/**
 * Goes through the general control route with the wall as its target, since the other buttons
 * speak to the booth.
 */
async function mosaikNeu() {
  try {
    await anBox('/api/control', 'POST', { action: 'reload', target: 'mosaic' });
    sagen('Mosaik lädt neu.', true);
  } catch (fehler) {
    sagen(grund(fehler), false);
  }
}

// The page

const zeigbar = ({ type, url }: Foto) => type !== 'video' && !FILM.test(url);

const lage = () => {
  if (!verbunden) return html`Die Box ist gerade <b>nicht erreichbar</b>. Gleiches WLAN?`;
  if (!puls) return html`Kein <b>Booth-Bildschirm</b> offen.`;
  return SCHIRM_TEXT.get(puls.schirm) ?? 'Booth läuft';
};

const kopf = () => {
  const text = verbunden ? 'verbunden' : verbunden === null ? 'verbinde …' : 'keine Verbindung';
  return html`<header>
    <h1>${einst.eventName || 'Fernbedienung'}</h1>
    <span class="netz" ?data-da=${verbunden}>${text}</span>
  </header>`;
};

function bild() {
  const letztes = bestand.fotos.find(zeigbar);
  const { length: anzahl } = bestand.fotos;
  // Before the first read the place stays empty, as nobody can say yet that there are no pictures.
  const keines = gelesen ? html`<p>Noch keine Aufnahme an diesem Abend.</p>` : nothing;
  return html`<figure>
    ${letztes ? html`<img src=${grossesBild(letztes)} alt="Letzte Aufnahme">` : keines}
    <figcaption ?hidden=${anzahl === 0}>${anzahl} ${anzahl === 1 ? 'Aufnahme' : 'Aufnahmen'}</figcaption>
  </figure>`;
}

const modusknoepfe = () => html`<div class="modi" role="group" aria-label="Aufnahmeart">
  ${erlaubteModi().map(
    ([id, name, bild]) =>
      html`<button type="button" aria-pressed=${id === modus ? 'true' : 'false'} @click=${() => {
        modus = id;
        zeichnen();
      }}>${zeichen(bild)}${name}</button>`,
  )}
</div>`;

function ausloeser() {
  const laeuft = puls && NIMMT_AUF.includes(puls.schirm);
  // Sending outranks recording. This is looks only: whether the button can be pressed hangs on
  // bereit, so a running countdown does not disable it.
  const wie = loestAus ? 'sendet' : laeuft ? 'laeuft' : 'bereit';
  return html`<button type="button" id="ausloeser" data-wie=${wie} ?disabled=${!bereit()} @click=${ausloesen}>
    ${zeichen('kamera')}Auslösen</button>`;
}

/**
 * Without the last argument the button carries no aria-pressed at all; with false it says "false"
 * and is announced as a switch that is off.
 */
const tat = (bild: string, text: string, tun: () => void, gedrueckt?: boolean) =>
  html`<button type="button" aria-pressed=${gedrueckt === undefined ? nothing : String(gedrueckt)}
    @click=${tun}>${zeichen(bild)}${text}</button>`;

function taten() {
  // Taken from what the booth reported, not from the last tap. The button turns from Pause to
  // Weiter once a new report says so, and a pause begun elsewhere shows here too.
  const pausiert = Boolean(puls?.pausiert);
  return html`<div class="taten">
    ${tat(pausiert ? 'weiter' : 'sperre', pausiert ? 'Weiter' : 'Pause', () => senden(pausiert ? 'entsperren' : 'sperren'), pausiert)}
    ${tat('kreuz', 'Abbrechen', () => senden('abbrechen'))}
    ${tat('drucken', 'Nochmal drucken', () => senden('drucken'))}
    ${tat('zurueck', 'Zum Start', () => senden('heim'))}
  </div>`;
}

const mehr = () => html`<details>
  <summary>Mehr</summary>
  <div class="mehr">
    ${tat('farbe', 'Aussehen und Druck-Layout', aussehenblatt)}
    ${tat('handy', 'Dieses Gerät als Fotobox', geraetblatt)}
    <a href="/admin.html">${zeichen('einstellungen')}Einstellungen</a>
    ${tat('aktualisieren', 'Booth neu laden', () => senden('neuLaden'))}
    ${tat('wand', 'Mosaik neu laden', mosaikNeu)}
  </div>
  <p class="leise">Eigener Taster: Jeder Bluetooth- oder USB-Taster, der sich als Tastatur meldet, löst aus (Leertaste, Enter, Pfeil rechts, Bild ab). Selfie-Fernauslöser, die als Lautstärke-Taste senden, kann ein Browser nicht empfangen.</p>
</details>`;

function zeichnen() {
  const [erster] = erlaubteModi();
  // If the settings take away the chosen mode, the first allowed one steps in before anything is
  // drawn, so ausloesen does not send a mode without a button. If none is allowed, the choice
  // stays as it is.
  if (erster && !erlaubteModi().some(([id]) => id === modus)) modus = erster[0];
  render(
    html`${kopf()}
      <section class="sehen">
        <p class="lage" role="status">${lage()}</p>
        ${bild()}
      </section>
      <section class="steuern">
        ${modusknoepfe()}
        ${ausloeser()}
        <p class="antwort ${antwort.gut ? 'gut' : 'schlecht'}" role="status">${antwort.text}</p>
        ${taten()}
        ${mehr()}
      </section>`,
    hauptteil,
  );
}

// What the box tells

async function statusLesen() {
  // Every report replaces the whole object, so comparing the reference tells whether one came
  // during the request. In that case, or without an answer, the known state stays.
  const vorher = puls;
  const status = await holen<Boxstatus>('/api/status');
  // What the booth has said meanwhile is newer.
  if (!status || puls !== vorher) return;
  puls = status.booth;
  zeichnen();
}

leitung({
  rolle: 'remote',
  async lesen() {
    const [neue] = await Promise.all([
      lesen<Partial<Settings>>('/api/settings?nur=modes,eventName'),
      bestand.lesen(),
      statusLesen(),
    ]);
    // Taken over only when all three reads are through, together with gelesen, so the page does
    // not claim an evening without pictures too early.
    einst = neue;
    gelesen = true;
    zeichnen();
  },
  verbunden(da) {
    verbunden = da;
    zeichnen();
  },
  // Doubles from one second: after 0, 1, 2 and 3 vain attempts 1, 2, 4 and 8 seconds. The fourth
  // would give 16 and is held at 15.
  pauseMs: (vergeblich) => Math.min(1000 * 2 ** vergeblich, PAUSE_HOECHSTENS_MS),
  hoeren: {
    puls(nachricht) {
      puls = nachricht.puls;
      zeichnen();
    },
    photo({ photo }) {
      if (bestand.neu(photo)) zeichnen();
    },
    remove({ name }) {
      bestand.entfernen(name);
      zeichnen();
    },
  },
});

/** What has the focus acts by itself; everywhere else a key is the shutter. */
function gehoertDerSeite({ key }: KeyboardEvent): boolean {
  const { activeElement: dort } = document;
  if (dort?.matches('input, textarea, select')) return true;
  const drueckt = key === ' ' || key === 'Enter';
  return drueckt && Boolean(dort?.matches('button:not(#ausloeser), a, summary'));
}
document.addEventListener('keydown', (e) => {
  // While a sheet is open no key triggers, so nobody takes a picture by working in it.
  if (!TASTER.includes(e.key) || blattOffen() || gehoertDerSeite(e)) return;
  e.preventDefault();
  // A key held down triggers once; its repeats are still kept from scrolling the page.
  if (!e.repeat) ausloesen();
});

const ausAdresse = new URLSearchParams(location.search).get('key')?.trim();
// Must come before the check further down, so that the first request can already use the key from
// the address.
if (ausAdresse) schluesselMerken(ausAdresse);
// The key does not stay in the history.
if (location.search) history.replaceState(null, '', location.pathname);

const schluesselPruefen = () => void anBox('/api/befehl/pruefen').catch(() => {});
// The question is registered before the first check runs, or a check that needs a key would find
// nobody to ask. The sheet gets the same check to run again.
schluesselFrage(() => schluesselblatt(schluesselPruefen));
schluesselPruefen();

zeichnen();
// Runs beside the live messages and corrects a state whose report was missed.
setInterval(statusLesen, STATUS_MS);
wachBleiben();
// Browsers slow down the timers of hidden pages, so on return the status is fetched at once
// instead of at the next round.
document.addEventListener('visibilitychange', () => {
  wachBleiben();
  if (!document.hidden) statusLesen();
});
