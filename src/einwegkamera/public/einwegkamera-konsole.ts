/** Cameras are made, dressed, developed and looked through here: the list at the left, one at the right. */
import { html, nothing, render } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { fragen } from '../../cockpit/seite/dialog.ts';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { GeleseneSettings } from '../../einstellungen/gemeinsam/antworten.ts';
import { wlanDavor } from '../../gaeste/seite/wlandavor.ts';
import { gezaehlt } from '../../gemeinsam/gezaehlt.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { gemerkterText, textMerken } from '../../seite/gemerkt.ts';
import { Abgelehnt, grundVon, senden } from '../../seite/netz.ts';
import { reiterVerbinden } from '../../seite/reiterleiste.ts';
import type {
  Aufnahmezahl,
  Kameraangaben,
  Kameraansicht,
  Kameraliste,
} from '../gemeinsam/kamera.ts';
import { anlegen } from '../seite/konsole/anlegen.ts';
import { aufnahmen, aufnahmenLaden } from '../seite/konsole/aufnahmen.ts';
import { aussehen, film, teilen } from '../seite/konsole/einstellen.ts';
import { gastansicht, gastansichtErneuern } from '../seite/konsole/gastansicht.ts';
import { karte, texteUebernehmen } from '../seite/konsole/karte.ts';
import { adresseVon, type Lage, versuchen } from '../seite/konsole/lage.ts';
import { kameraliste, muster, standschild, zahlenreihe } from '../seite/konsole/uebersicht.ts';

HuelleCockpit({
  titel: 'Einwegkamera',
  beiwerk: 'Gäste-Handys als Einwegkamera: Filme, Entwickeln, QR-Karten',
});

const GEWAEHLT = 'vl-ewk-gewaehlt';
const ERNEUERN_MS = 20_000;

/**
 * The order counts: the tab bar reports a position, and REITER[n] turns it back into a tab.
 * stelltEin marks the tabs that edit the camera; they get the save bar and Ctrl+S, and the timed
 * refresh leaves them alone.
 */
const REITER = [
  { id: 'aussehen', name: 'Aussehen', inhalt: aussehen, stelltEin: true },
  { id: 'film', name: 'Film', inhalt: film, stelltEin: true },
  { id: 'teilen', name: 'Teilen', inhalt: teilen, stelltEin: true },
  { id: 'aufnahmen', name: 'Aufnahmen', inhalt: aufnahmen },
  { id: 'karte', name: 'QR-Karte', inhalt: karte },
  { id: 'gast', name: 'Gastansicht', inhalt: gastansicht },
] as const satisfies {
  id: string;
  name: string;
  inhalt: (lage: Lage) => unknown;
  stelltEin?: true;
}[];
type Reiter = (typeof REITER)[number];

/**
 * From here to wlan lies the state that zeichnen draws from. Nothing watches it, so a change shows
 * only after the next zeichnen.
 */
let kameras: readonly Kameraansicht[] = [];
let geladen = false;
/** Why the box has told no cameras yet. */
let hindernis: unknown;
let gewaehlt: Kameraansicht | undefined;
/** What somebody changed on the chosen camera and has not saved; all else stays as the box has it. */
let geaendert: Partial<Kameraangaben> = {};
let reiter: Reiter = REITER[0];
let suche = '';
let basis = '';
let wlan = '';

const istEinstellung = () => 'stelltEin' in reiter;
/**
 * Counts fields, not differences: one that was set back to its old value is still open until it is
 * saved.
 */
const istOffen = () => Object.keys(geaendert).length > 0;

/**
 * Throws unsaved changes away without asking, so wechseln asks darfWeg first. It draws at once,
 * and reiterFuellen draws again when the shots have come.
 */
function waehlen(kamera: Kameraansicht | undefined) {
  gewaehlt = kamera;
  geaendert = {};
  if (kamera) textMerken(GEWAEHLT, kamera.id);
  zeichnen();
  reiterFuellen();
}

/** Some tabs show what has to be asked for. */
async function reiterFuellen() {
  if (reiter.id !== 'aufnahmen' || !gewaehlt) return;
  await aufnahmenLaden(gewaehlt);
  zeichnen();
}

/** What goes on paper with the code: where guests' phones find the box, and the words on all cards. */
async function kartenangabenLesen() {
  // basis doubles as the mark that this is done. It is set only after both answers are in, so a
  // failed attempt is repeated by the next laden and a successful one is not.
  if (basis) return;
  const [info, geraet] = await Promise.all([
    senden<Boxinfo>('/api/info', 'GET'),
    senden<GeleseneSettings>('/api/settings?geraet=1', 'GET'),
  ]);
  texteUebernehmen(geraet.einwegkamera?.karte);
  basis = info.base || location.origin;
  wlan = wlanDavor(basis, geraet);
}

async function laden(id?: string) {
  try {
    // Comes first because lageVon builds the guests' address from basis; with basis still empty it
    // would lack its host.
    await kartenangabenLesen();
    const { sets } = await alsBetreiber<Kameraliste>('/api/einwegkameras');
    kameras = sets ?? [];
    geladen = true;
    hindernis = undefined;
  } catch (fehler) {
    hindernis = fehler;
    meldung(`Laden fehlgeschlagen: ${grundVon(fehler)}`, 'fehler');
    zeichnen();
    return;
  }
  // Asked only now: somebody may have chosen another one meanwhile.
  const gesucht = id ?? gewaehlt?.id ?? gemerkterText(GEWAEHLT);
  // A camera that is gone gives way to the first of the list. An empty list gives undefined, and
  // waehlen then leaves ohneKamera to draw the invitation.
  const ziel = kameras.find((kamera) => kamera.id === gesucht) ?? kameras[0];
  // Unsaved changes stay while the box's version is exchanged beneath them. With a name unsaved
  // here and 300 shots set elsewhere, the form has both. waehlen would empty geaendert.
  if (istOffen() && ziel?.id === gewaehlt?.id) {
    gewaehlt = ziel;
    zeichnen();
  } else waehlen(ziel);
}

/** Asks before somebody's changes are lost. */
async function darfWeg(): Promise<boolean> {
  const name = geaendert.name ?? gewaehlt?.name;
  const text = `Änderungen an „${name}“ sind nicht gespeichert. Trotzdem wechseln?`;
  return !istOffen() || fragen({ text, ja: 'Wechseln' });
}

async function wechseln(kamera: Kameraansicht) {
  if (!(await darfWeg())) return;
  waehlen(kamera);
  element('kamera').scrollIntoView({ block: 'nearest' });
}

async function neueKamera() {
  if (!(await darfWeg())) return;
  // Receives the new camera. The tab is set before laden draws, and the id makes laden choose the
  // new camera over the current one.
  anlegen((kamera) => {
    reiter = REITER.find(({ id }) => id === 'karte')!;
    geaendert = {};
    laden(kamera.id);
  });
}

async function speichern() {
  if (!gewaehlt) return;
  // A number counts once its field is left.
  if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
  // Keeps hold of the very object that is sent. setzen replaces geaendert instead of changing it,
  // so after the answer === tells whether somebody typed meanwhile. If so, the changes stay open
  // and go out with the next save.
  const [kamera, werte] = [gewaehlt, geaendert];
  await versuchen(async () => {
    await senden(adresseVon(kamera), 'PUT', werte);
    // What was changed meanwhile is still to be saved.
    if (geaendert === werte) geaendert = {};
    await laden();
    return 'Gespeichert. Gäste sehen es beim nächsten Öffnen.';
  }, 'Nicht gespeichert: ');
}

// What the header of a camera does

const entwickeln = async (kamera: Kameraansicht) => {
  const text = `Film „${kamera.name}“ jetzt entwickeln? Alle Gäste sehen dann ihre Bilder, und sie erscheinen in Galerie und Wand.`;
  if (!(await fragen({ text, ja: 'Entwickeln' }))) return;
  await versuchen(async () => {
    const { anzahl } = await senden<Aufnahmezahl>(adresseVon(kamera, '/entwickeln'));
    await laden();
    return `${gezaehlt(anzahl, 'Aufnahme', 'Aufnahmen')} entwickelt.`;
  });
};

const umschalten = (kamera: Kameraansicht) =>
  versuchen(async () => {
    await senden(adresseVon(kamera), 'PUT', { offen: !kamera.offen });
    await laden();
    // kamera is still the one from before the switch, as laden brings new objects. An offen of
    // true here means that it has just been closed.
    return kamera.offen
      ? 'Kamera geschlossen. Gäste können nicht mehr auslösen.'
      : 'Kamera wieder offen.';
  });

const entfernen = async (kamera: Kameraansicht) => {
  const text = `Kamera „${kamera.name}“ entfernen? Der QR-Code funktioniert dann nicht mehr. ${kamera.zahl === 1 ? 'Die Aufnahme bleibt in der Ablage und ist' : `Die ${kamera.zahl} Aufnahmen bleiben in der Ablage und sind`} danach nicht mehr verdeckt.`;
  if (!(await fragen({ text, ja: 'Entfernen' }))) return;
  await versuchen(async () => {
    await senden(adresseVon(kamera), 'DELETE');
    // Forgotten together with its unsaved changes before the reload. The stored id still names it,
    // finds nothing, and the first camera left is chosen.
    gewaehlt = undefined;
    geaendert = {};
    await laden();
    return 'Kamera entfernt.';
  });
};

// The page

const ersteKamera = () => html`<div class="k-leer">
  <b>Jedes Handy wird zur Einwegkamera</b>
  <p>Lege eine Kamera an, drucke den QR-Code auf eine Tischkarte, und die Gäste fotografieren mit ihrem Handy. Ohne App, ohne Konto. Die Bilder bleiben verdeckt, bis der Film entwickelt ist.</p>
  <button type="button" class="knopf knopf--haupt" @click=${neueKamera}>Erste Kamera anlegen</button>
</div>`;

const kopf = (kamera: Kameraansicht) => html`<header class="ewk-kopf">
  ${muster(kamera)}
  <div><h2>${kamera.name}</h2>
    <p><span class="ewk-code">${kamera.code}</span> ${standschild(kamera)}</p></div>
  <div class="knoepfe">
    ${
      kamera.istEntwickelt
        ? nothing
        : html`<button type="button" class="knopf knopf--haupt" @click=${() => entwickeln(kamera)}>Jetzt entwickeln</button>`
    }
    <button type="button" class="knopf" @click=${() => umschalten(kamera)}>${kamera.offen ? 'Schließen' : 'Wieder öffnen'}</button>
    <button type="button" class="knopf knopf--gefahr" @click=${() => entfernen(kamera)}>Entfernen</button>
  </div>
</header>`;

/**
 * What a tab gets to work with: kamera as the box has it, kopie with the unsaved changes on top.
 */
const lageVon = (kamera: Kameraansicht): Lage => ({
  kamera,
  kopie: { ...kamera, ...geaendert },
  setzen(werte) {
    geaendert = { ...geaendert, ...werte };
    zeichnen();
  },
  laden: () => laden(),
  zeichnen,
  gastadresse: `${basis}/einwegkamera.html?code=${kamera.code}`,
  wlan,
});

const reiterknopf = ({ id, name }: Reiter, wartend: number) =>
  html`<button type="button" role="tab" id="reiter-${id}" aria-controls="tafel">${name}${
    id === 'aufnahmen' && wartend > 0
      ? html` <span class="ewk-marke" aria-label="${wartend} warten">${wartend}</span>`
      : nothing
  }</button>`;

const speicherleiste = () => html`<div class="ewk-speichern">
  <button type="button" class="knopf knopf--haupt" @click=${speichern}>Speichern</button>
  <span role="status" class="k-speicherstand" data-stand=${istOffen() ? 'offen' : 'gut'}>${
    istOffen() ? 'Nicht gespeichert' : 'Alles gespeichert'
  }</span>
</div>`;

function einzelne(kamera: Kameraansicht) {
  // keyed by tab rebuilds the panel when another tab is chosen, so no input carries its content
  // over; within a tab the elements stay.
  return html`<section class="karte">
    ${kopf(kamera)}
    <div class="reiter" role="tablist" aria-label="Bereiche dieser Kamera">
      ${REITER.map((einer) => reiterknopf(einer, kamera.wartend))}
    </div>
    <div id="tafel" role="tabpanel" aria-labelledby="reiter-${reiter.id}">${keyed(
      reiter.id,
      html`<div class=${istEinstellung() ? 'felder ewk-einstellen' : 'stapel'}>${reiter.inhalt(lageVon(kamera))}</div>`,
    )}</div>
    ${istEinstellung() ? speicherleiste() : nothing}
  </section>`;
}

function ohneKamera() {
  // An empty list that was loaded differs from one that never came: the first invites to make a
  // camera, the second shows the failure or that it is loading.
  if (geladen) return ersteKamera();
  return hindernis ? fehlschlag(hindernis, () => laden()) : laedt();
}

/**
 * Draws the whole page from the state. lit-html touches only what differs, which is why the search
 * field keeps its focus although each keystroke comes through here.
 */
function zeichnen() {
  render(zahlenreihe(kameras), element('zahlen'));
  render(
    html`<div class="ewk-suche">
        <input type="search" placeholder="Kamera suchen" aria-label="Kamera suchen" @input=${(
          e: Event,
        ) => {
          suche = (e.target as HTMLInputElement).value;
          zeichnen();
        }}>
        <button type="button" class="knopf" aria-label="Neue Kamera" @click=${neueKamera}>+ Neu</button>
      </div>
      <nav aria-label="Kameras">${kameraliste(kameras, suche, gewaehlt?.id, wechseln)}</nav>`,
    element('kameras'),
  );
  render(gewaehlt ? keyed(gewaehlt.id, einzelne(gewaehlt)) : ohneKamera(), element('kamera'));
  reiterleisteVerbinden();
}

let verbunden: Element | null = null;
/** Another camera brings a tab bar of its own. */
function reiterleisteVerbinden() {
  const leiste = element('kamera').querySelector('[role="tablist"]');
  // zeichnen comes by here every time; the same bar must not be connected twice.
  if (leiste === verbunden) return;
  verbunden = leiste;
  const zeigen = reiterVerbinden(
    [...(leiste?.querySelectorAll<HTMLElement>('[role="tab"]') ?? [])],
    () => {},
    (n) => {
      reiter = REITER[n] ?? REITER[0];
      zeichnen();
      reiterFuellen();
    },
  );
  // A new bar starts at the tab kept in reiter, for instance position 4, the QR card, after a
  // camera was made.
  zeigen(REITER.indexOf(reiter));
}

window.addEventListener('beforeunload', (e) => {
  // Cancelling the event makes the browser ask before the page is left.
  if (istOffen()) e.preventDefault();
});
window.addEventListener('keydown', (e) => {
  // Lower case, because Caps Lock or Shift gives 'S'. On tabs without settings the browser keeps
  // its own Ctrl+S.
  if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 's' || !gewaehlt) return;
  if (!istEinstellung()) return;
  e.preventDefault();
  speichern();
});
setInterval(() => {
  // Who has no key is not asked for it again and again.
  const ohneKennung = hindernis instanceof Abgelehnt && hindernis.status === 401;
  // A hidden page needs no news, and open changes or a settings tab are not redrawn under
  // somebody's hands. A 401 stays in hindernis until a load started by hand ends otherwise.
  if (document.hidden || istOffen() || istEinstellung() || ohneKennung) return;
  gastansichtErneuern();
  laden();
}, ERNEUERN_MS);

// Shows the loading state first, as neither geladen nor hindernis is set yet.
zeichnen();
laden();
