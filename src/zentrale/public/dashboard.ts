/*
 * Shows the operator's boxes as cards, with outage notices above and key figures beside them.
 * `laden` fetches the list, starts the run checks, draws and then asks for the statistics; the
 * checks report back through `zeichnen`, which draws again from the shared variables. The boxes
 * known to the central service arrive separately through `fernsteuerung` and touch only the outage
 * notices. Between reloads a timer repeats the checks, not the list.
 */
import { html, nothing, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { fragen } from '../../cockpit/seite/dialog.ts';
import { fehlschlag, zustand } from '../../cockpit/seite/flaechen.ts';
import { solangeSichtbar } from '../../cockpit/seite/frisch.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { aufnahmenVon, zahlVon } from '../../cockpit/seite/mitdenken/lage.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { zahl } from '../../cockpit/seite/worte.ts';
import { eventseiten } from '../../feiern/seite/eventseiten.ts';
import type { Statistikantwort } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';
import { Abgelehnt, gibtEs, grundVon, holen } from '../../seite/netz.ts';
import type { Fernbox, Flottenbox } from '../gemeinsam/boxen.ts';
import { ausfaelle } from '../seite/ausfaelle.ts';
import { boxHinzufuegen } from '../seite/box-hinzufuegen.ts';
import { fernsteuerung } from '../seite/fernsteuerung.ts';
import { istSelbst, type Lauf, laeufe as laeufeVon } from '../seite/laeufe.ts';
import { istAdresse } from '../seite/weitere-boxen.ts';

HuelleCockpit({ titel: 'Übersicht', beiwerk: 'Was gerade läuft' });

const ANMELDEN = '/anmelden';
const ABSCHIED_MS = 1200;
const AUSBLENDEN_MS = 650;

/**
 * The paths begin with a slash because `boxkarte` appends them to `box.url` as plain text.
 */
const SEITEN = [
  ['Web-Fotobox starten', '/booth.html'],
  ['Fernbedienung', '/remote.html'],
  ['Cockpit', '/cockpit.html'],
  ['Mosaik-Wand', '/mosaic.html'],
  ['Galerie', '/gallery.html'],
] as const;

/**
 * `Record<Lauf, string>` makes the type check demand a colour for any run state that is added. A
 * box without a state never gets here, see `stand`.
 */
const LAUFART: Record<Lauf, string> = { prüfe: 'aus', läuft: 'gut', aus: 'fehler' };
const TAKT_MS = 30_000;

/**
 * The last list that loaded. A failed reload leaves it alone, so cards, key figures and checks go
 * on with it.
 */
let boxen: Flottenbox[] = [];
/** As the box last told them. */
let stats: Statistikantwort | null = null;
/** The others, as the central service knows them. */
let andere: Fernbox[] = [];
/**
 * The callback reads `laeufe` again while drawing, so it must not be called before this assignment
 * is done.
 */
const laeufe = laeufeVon(() => zeichnen());

/**
 * A run state goes before `lastSeen`, which is shown only for a box that has none.
 */
function stand(box: Flottenbox) {
  const lauf = laeufe.von(box);
  if (lauf) return zustand(LAUFART[lauf], lauf);
  const gesehen = box.lastSeen && new Date(box.lastSeen).toLocaleString('de-DE');
  return zustand('aus', gesehen ? `zuletzt gesehen ${gesehen}` : 'keine Adresse gemeldet');
}

async function entfernen({ id, name }: Flottenbox) {
  if (!(await fragen({ titel: 'Box entfernen?', text: name, ja: 'Entfernen' }))) return;
  try {
    await alsBetreiber(`/api/boxes/${encodeURIComponent(id)}`, 'DELETE');
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
  // Runs after a failure too, so the cards show what the list really holds.
  laden();
}

async function hinzufuegen() {
  if (await boxHinzufuegen()) laden();
}

/**
 * Page links appear only with a usable address, and this box cannot remove itself. `event` goes
 * before `note`.
 */
const boxkarte = (box: Flottenbox) => html`<article class="karte boxkarte">
  <header>
    <div><h3>${box.name}</h3><p class="leise">${box.event || box.note || '—'}</p></div>
    ${stand(box)}
  </header>
  <div class="knoepfe">
    ${
      istAdresse(box.url)
        ? SEITEN.map(
            ([name, pfad]) =>
              html`<a class="knopf" href=${box.url + pfad} target="_blank" rel="noopener">${name}</a>`,
          )
        : nothing
    }
    ${istSelbst(box) ? nothing : html`<button type="button" class="knopf knopf--still" @click=${() => entfernen(box)}>Entfernen</button>`}
  </div>
</article>`;

/**
 * A box still being checked, or without any state, is no outage.
 */
const istAus = (box: Flottenbox) => laeufe.von(box) === 'aus';

function nochmal() {
  laeufe.vergessen();
  laden();
}

/**
 * Called from two sides, by `zeichnen` and when the remote boxes arrive; whichever comes first
 * draws with the other list still empty.
 */
function ausfaelleZeigen() {
  const stumme = boxen
    .filter(istAus)
    .map((box) => ({ name: box.name, lastSeen: laeufe.zuletzt(box) }));
  render(ausfaelle(stumme, andere, nochmal), element('ausfaelle'));
}

function zeichnen() {
  ausfaelleZeigen();
  render(
    html`${boxen.map(boxkarte)}
      <button type="button" class="knopf knopf--umriss neuekarte" @click=${hinzufuegen}>Box hinzufügen</button>`,
    element('boxen'),
  );
}

/**
 * `stats` may still be null here, so each figure taken from it has to allow for that; the number
 * of boxes does not depend on it.
 */
function kennzahlen() {
  const kacheln = [
    [boxen.length, 'Boxen'],
    [stats && aufnahmenVon(stats.totals), 'Aufnahmen gesamt'],
    [stats && zahlVon(stats.totals, 'print'), 'Drucke'],
    [stats && zahlVon(stats.totals, 'share'), 'geteilt'],
    [stats?.photosStored, 'gespeichert'],
  ] as const;
  return kacheln.map(
    ([wert, name]) => html`<div class="kennzahl"><b>${zahl(wert)}</b><span>${name}</span></div>`,
  );
}

/**
 * Handles a failed list itself and does not pass it on. With no boxes loaded the failure fills
 * their place and gets `laden` to try again; with cards on the page there is only a message.
 */
async function laden() {
  try {
    boxen = await alsBetreiber<Flottenbox[]>('/api/boxes');
  } catch (fehler) {
    // The message stays for 1200 ms before the page changes to the login, if there is one.
    if (fehler instanceof Abgelehnt && fehler.status === 401) {
      meldung('Bitte neu anmelden', 'fehler');
      // A box of its own has no accounts; there the key can be typed once more.
      if (await gibtEs(ANMELDEN)) setTimeout(() => location.assign(ANMELDEN), ABSCHIED_MS);
    }
    // The cards that stand there stay.
    if (boxen.length === 0) render(fehlschlag(fehler, laden), element('boxen'));
    else meldung(`Die Boxen ließen sich nicht neu laden: ${grundVon(fehler)}`, 'fehler');
    return;
  }
  // The cards do not wait for the results: they are drawn at once, and again when `laeufe` calls
  // back.
  laeufe.pruefen(boxen);
  zeichnen();
  // Not awaited, so slow statistics do not hold up the loading screen. An empty answer keeps the
  // earlier numbers.
  holen<Statistikantwort>('/api/stats').then((gelesen) => {
    stats = gelesen ?? stats;
    render(kennzahlen(), element('kennzahlen'));
  });
}

element('hinzufuegen').addEventListener('click', hinzufuegen);
// Whoever looks here on a party's evening wants to change the party.
fernsteuerung('event', (gehoert) => {
  andere = gehoert;
  ausfaelleZeigen();
});
// The arrow function reads `boxen` at each tick; `laden` replaces the array, so passing it once
// would check an outdated list.
solangeSichtbar(TAKT_MS, () => laeufe.pruefen(boxen));
// `finally` takes the loading screen away also when one of the two fails.
Promise.all([laden(), eventseiten(element('eventseiten'))]).finally(() => {
  const schirm = element('ladeschirm');
  schirm.classList.add('fertig');
  danach(schirm, AUSBLENDEN_MS, () => schirm.remove());
  // What a link names has its place only now.
  if (location.hash) document.querySelector(location.hash)?.scrollIntoView();
});
