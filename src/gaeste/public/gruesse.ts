/** Where the hosts meet the greetings of their guests: sealed until their hour, then as cards and a show. */
import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import '../../animationen/public/konfetti.ts';
import { datumLang, datumText } from '../../gemeinsam/tage.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { element } from '../../seite/bau.ts';
import { horchen } from '../../seite/horchen.ts';
import { Abgelehnt, grundVon, senden } from '../../seite/netz.ts';
import type { Grussart, Grussliste } from '../gemeinsam/gruss.ts';
import { diashow } from '../seite/gruesse/diashow.ts';
import { karten } from '../seite/gruesse/karten.ts';
import { gefiltert, listeHolen, MIT_LINK, zipAdresse } from '../seite/gruesse/kiste.ts';
import { pult } from '../seite/gruesse/pult.ts';
import { zeichen } from '../seite/gruesse/zeichen.ts';
import { wann as wannGenau } from '../seite/wann.ts';

/**
 * Fallback for greetings that were not announced over the live connection.
 */
const FRISCH_MS = 60_000;
const NACH_NULL_MS = 800;
const WIEDER_FRAGEN_MS = 5000;
const SCHARF_MS = 4000;
const ENTFERNEN_MS = 3000;

/**
 * The empty kind stands for no filter at all.
 */
const FILTER: readonly (readonly [Grussart | '', string])[] = [
  ['', 'Alle'],
  ['foto', 'Fotos'],
  ['stimme', 'Stimmen'],
  ['text', 'Zeilen'],
];

/**
 * Stays undefined until the first answer; afterwards it keeps the last good list, even when later
 * requests fail.
 */
let kiste: Grussliste | undefined;
let filter: Grussart | '' = '';
/** The party whose greetings the operator wants to see; if none is named, the box knows whose. */
let feier = new URLSearchParams(location.search).get('feier') ?? undefined;
/**
 * Set by a 403 alone, and cleared by the next list that arrives.
 */
let ungueltig = false;
let meldung = '';
/** The button whose next touch counts. */
let scharf = '';
let entschaerfen: ReturnType<typeof setTimeout> | undefined;

const wann = (zeit: number) => wannGenau(zeit, { morgen: 'morgen', nachDatum: ',' });
const gezeigte = () => gefiltert(kiste?.liste ?? [], filter);
/**
 * The show is given the function and not a list, so it can ask for the greetings under the current
 * filter.
 */
const show = diashow(gezeigte);

/**
 * The first touch arms a button, the second within the time runs its action. Touch "a" and scharf
 * is "a"; touch "b" next and "a" is disarmed while "b" waits; touch "b" again and it runs. The
 * parameter tun hides the function of that name in here.
 */
function zweimal(name: string, tun: () => void, ms = SCHARF_MS) {
  clearTimeout(entschaerfen);
  const zweites = scharf === name;
  // Disarmed before the action runs, so a third touch starts over and does not run it twice.
  scharf = zweites ? '' : name;
  if (zweites) tun();
  else
    entschaerfen = setTimeout(() => {
      scharf = '';
      zeichnen();
    }, ms);
  zeichnen();
}

/**
 * Runs a task, notes its outcome for the page and fetches the list anew. A failing task leaves the
 * list alone and shows its reason. As laden catches its own errors, a failed refresh does not turn
 * a finished task into a failure.
 */
async function tun(aufgabe: () => Promise<unknown>, erfolg: string) {
  // Once it is open, the box would answer with that of the next party.
  feier ??= kiste?.feier;
  try {
    await aufgabe();
    meldung = erfolg;
    await laden();
  } catch (fehler) {
    meldung = grundVon(fehler);
  }
  // Needed even after laden, which returns without drawing when its answer no longer counts, and
  // is skipped altogether when the task fails.
  zeichnen();
}

function zahlen({ anzahl, fotos, stimmen, texte }: Grussliste) {
  const woerter = [
    [anzahl, 'Gruß', 'Grüße'],
    [fotos, 'Foto', 'Fotos'],
    [stimmen, 'Stimme', 'Stimmen'],
    [texte, 'Text', 'Texte'],
  ] as const;
  // The total always shows, the kinds only above zero: 5 greetings with 4 photos, 1 voice and no
  // text read "5 Grüße, 4 Fotos, 1 Stimme".
  return woerter.map(([zahl, eins, viele], i) =>
    i === 0 || zahl > 0 ? html`<li>${zahl} ${zahl === 1 ? eins : viele}</li>` : nothing,
  );
}

function uhrteile(zeit: number) {
  // Rounded up, so that zero appears only when the hour has really come, and never below zero
  // afterwards. With 93,783.2 seconds left, s is 93,784: 1 day, 2 hours, 3 minutes, 4 seconds.
  const s = Math.max(0, Math.ceil((zeit - Date.now()) / 1000));
  const tage = Math.floor(s / 86_400);
  const teile: [number, string][] = [
    [Math.floor(s / 3600) % 24, 'Std.'],
    [Math.floor(s / 60) % 60, 'Min.'],
    [s % 60, 'Sek.'],
  ];
  // Days lead the row, but only while at least one full day is left.
  if (tage > 0) teile.unshift([tage, tage === 1 ? 'Tag' : 'Tage']);
  return teile.map(
    ([zahl, einheit]) => html`<span><b>${String(zahl).padStart(2, '0')}</b>${einheit}</span>`,
  );
}

const umschlag = html`
  <div class="umschlag"><i class="klappe"></i><i class="wachs">${zeichen('sperre')}</i></div>`;

const versiegelt = ({ enthuellung }: Grussliste) => html`
  <section class="versiegelt">
    <div class="stapel" aria-hidden="true">${umschlag}${umschlag}${umschlag}</div>
    <h2 class="titel">${enthuellung ? `Geöffnet wird ${wann(enthuellung)}` : 'Noch versiegelt'}</h2>
    ${enthuellung ? html`<div class="countdown" role="timer">${uhrteile(enthuellung)}</div>` : nothing}
    <p class="neben">Niemand kann die Grüße vorher lesen, auch nicht das Fotobox-Team.${enthuellung ? ' Diese Seite öffnet sich von selbst.' : nothing}</p>
  </section>`;

/**
 * The id serves as the button's name, so only this one card is armed, and for a shorter time than
 * the default.
 */
const entfernen = (id: string) =>
  zweimal(
    id,
    () => tun(() => senden(`/api/gruesse/${encodeURIComponent(id)}`, 'DELETE'), 'Entfernt'),
    ENTFERNEN_MS,
  );

/**
 * The filter buttons stay even when the chosen kind is empty, or there would be no way back. Cards
 * can be removed only where the list carries a gastgeberLink.
 */
const offen = (kiste: Grussliste) => html`
  <div class="wege">
    <button type="button" class="knopf" ?disabled=${kiste.liste.length === 0}
      @click=${() => show.beginnen(0)}>Diashow starten</button>
    <a class="knopf zweit" href=${zipAdresse(kiste)} download>Alles als ZIP</a>
  </div>
  ${
    kiste.liste.length === 0
      ? html`<p class="karte">Noch keine Grüße. Stellt den QR-Aufsteller „Gruß“ auf die Tische.</p>`
      : html`
        <div class="filter" role="group" aria-label="Welche Grüße?">${FILTER.map(
          ([art, name]) => html`<button type="button" aria-pressed=${art === filter}
            @click=${() => {
              filter = art;
              zeichnen();
            }}>${name}</button>`,
        )}</div>
        ${
          gezeigte().length === 0
            ? html`<p class="karte">Davon ist noch nichts dabei.</p>`
            : karten(gezeigte(), {
                ansehen: show.beginnen,
                entfernen: kiste.gastgeberLink ? entfernen : undefined,
                scharf,
              })
        }`
  }`;

function untertitel({ beginnt, offen }: Grussliste): string {
  // A party that has yet to begin goes first, whatever offen says.
  if (beginnt)
    return `Eure Feier beginnt am ${datumLang(beginnt)}. Ab dann sammelt die Kiste die Grüße eurer Gäste.`;
  return offen
    ? 'Alles, was eure Gäste für euch hinterlassen haben.'
    : 'Von euren Gästen, versiegelt bis zur Enthüllung.';
}

function wechseln(andere: string) {
  // Set before laden, which reads it for the request. Until the answer comes, the former party's
  // list stays on the screen.
  feier = andere;
  meldung = '';
  void laden();
}

/** The operator has the boxes of several parties. */
const feierwahl = ({ feier, feiern = [] }: Grussliste) => html`
  <a class="knopf zweit" href="/cockpit.html">← Cockpit</a>
  <label class="feld feiern">Feier
    <select @change=${(e: Event) => wechseln((e.target as HTMLSelectElement).value)}>${feiern.map(
      ({ datum, id, jetzt, name }) =>
        html`<option value=${id} .selected=${live(id === feier)}>${[name, datumText(datum), jetzt && 'jetzt'].filter(Boolean).join(' · ')}</option>`,
    )}</select></label>`;

const seite = (kiste: Grussliste) => html`
  <header>
    ${kiste.gastgeberLink ? feierwahl(kiste) : nothing}
    <h1>${kiste.titel || 'Eure Grüße'}</h1>
    <p class="neben">${untertitel(kiste)}</p>
    <ul class="zahlen">${zahlen(kiste)}</ul>
  </header>
  ${kiste.offen ? offen(kiste) : versiegelt(kiste)}
  ${kiste.gastgeberLink ? pult(kiste, { meldung, scharf, tun, wann, zweimal }) : nothing}`;

/** The operator comes from the menu; guests are never asked for the key by themselves. */
async function alsTeam() {
  // Loaded on the button's touch only, so guests never fetch this code. If it throws, tun shows
  // the reason on the page.
  const { alsBetreiber } = await import('../../cockpit/seite/schluessel.ts');
  await alsBetreiber('/api/befehl/pruefen');
}

const linkUngueltig = () => html`
  <section class="mitte">
    <h1>Dieser Link ist nicht (mehr) gültig</h1>
    <p>Fragt bei eurem Fotobox-Team nach dem aktuellen Link.</p>
    ${
      MIT_LINK
        ? nothing
        : html`<button type="button" class="knopf zweit" @click=${() => tun(alsTeam, '')}>Ich bin das Fotobox-Team</button>`
    }
    <p role="alert">${meldung}</p>
  </section>`;

const GETRENNT = html`
  <section class="mitte">
    <h1>Gerade keine Verbindung</h1>
    <p>Die Seite versucht es von selbst noch einmal.</p>
  </section>`;

/**
 * The invalid link outranks a list still held in kiste. Drawing every second is cheap, as lit-html
 * touches only the parts whose values changed.
 */
function zeichnen() {
  if (ungueltig) render(linkUngueltig(), element('gruesse'));
  else render(kiste ? seite(kiste) : GETRENNT, element('gruesse'));
}

const neueFrage = antwortfolge();

/**
 * Called by the start, the timers, the live connection and the buttons, so requests can overlap;
 * zaehlt is asked after the wait, and an answer that no longer counts is dropped.
 */
async function laden() {
  const zaehlt = neueFrage();
  try {
    const neu = await listeHolen(feier);
    if (!zaehlt()) return;
    ungueltig = false;
    // Compares the old list with the new one, so it must come before the assignment. Confetti
    // flies only when the same party goes from sealed to open before the viewer's eyes, not when
    // the page loads already opened.
    if (kiste?.feier === neu.feier && !kiste.offen && neu.offen) window.VelmarisConfetti?.burst();
    kiste = neu;
  } catch (fehler) {
    // Without a network the page stays as it was.
    if (fehler instanceof Abgelehnt && fehler.status === 403) {
      // A refusal also ends a running show; other errors leave everything as it is.
      ungueltig = true;
      show.schliessen();
    }
  }
  zeichnen();
}

/** The box's clock may be a little behind this one; then the page asks again. */
let gefragt = 0;
function ticken() {
  if (!kiste?.enthuellung || kiste.offen) return;
  zeichnen();
  // Past the hour but still sealed, the page asks about every five seconds: the tick at zero asks,
  // the next four or so return here, then it asks again.
  if (kiste.enthuellung > Date.now() || Date.now() - gefragt < WIEDER_FRAGEN_MS) return;
  gefragt = Date.now();
  // The short wait gives the box time to pass the hour by its own clock.
  setTimeout(laden, NACH_NULL_MS);
}

void laden();
// Said hello to after an interruption, the page has missed what came meanwhile.
horchen('gruesse', { gruss: laden, hello: laden });
setInterval(ticken, 1000);
// Skipped while the tab is hidden or the show runs; the next round catches up.
setInterval(() => {
  if (!document.hidden && !show.laeuft) void laden();
}, FRISCH_MS);
