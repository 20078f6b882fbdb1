/** The guest's whole way through the booth, designed in six steps beside the real page. */
import { html, nothing, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { feierhinweis, giltAb } from '../../cockpit/seite/feierhinweis.ts';
import { wahlknoepfe } from '../../cockpit/seite/felder.ts';
import { einstellungen, geraetLesen, uebertragen } from '../../cockpit/seite/speichern.ts';
import { DEFAULT_SETTINGS } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { geaenderteFelder } from '../../gemeinsam/vergleich.ts';
import { element } from '../../seite/bau.ts';
import { kurzGemerkt, kurzMerken } from '../../seite/gemerkt.ts';
import { grundVon } from '../../seite/netz.ts';
import { finde, NAMEN } from '../gemeinsam/anlaesse.ts';
import { angekommen, ausEinstellungen, koerper, type Startbild } from '../gemeinsam/startbild.ts';
import { anlass, gruppeOeffnen } from '../seite/startbild/anlass.ts';
import { effekt, farbfilter } from '../seite/startbild/aufnahme.ts';
import { ablauf, einwilligung, MODUS_NAMEN, moduszahl } from '../seite/startbild/auswahl.ts';
import { countdown } from '../seite/startbild/countdown.ts';
import { vorgabenLesen } from '../seite/startbild/felder.ts';
import { figurenNamen, figurenSortieren } from '../seite/startbild/figuren.ts';
import { knoepfe } from '../seite/startbild/knoepfe.ts';
import { gesagt, sagen, schweigen } from '../seite/startbild/sagen.ts';
import {
  type Bereich,
  ersterVon,
  ORTE,
  SCHRITTE,
  schrittVon,
} from '../seite/startbild/schritte.ts';
import { eigenesLesbar, optik, szene, text, warten } from '../seite/startbild/start.ts';
import * as verlauf from '../seite/startbild/verlauf.ts';
import {
  countdownZeigen,
  drehen,
  istHoch,
  schirmZeigen,
  vorschauBegleiten,
  vorschauNeu,
} from '../seite/startbild/vorschau.ts';

HuelleCockpit({ titel: 'Startbildschirm', beiwerk: 'Der Weg des Gastes in sechs Schritten' });

/**
 * As a Record over Bereich this has to hold a view for each section, or it does not compile.
 * regler calls the one that is open, so each view reads the current state anew at every drawing.
 */
const BEREICHE: Readonly<Record<Bereich, () => unknown>> = {
  anlass,
  optik,
  szene,
  text,
  warten,
  ablauf,
  einwilligung,
  countdown,
  effekt,
  looks: farbfilter,
  knoepfe,
};
const GEMERKT = 'vl-we-bereich';
const NOCHMAL_MS = 3000;

/**
 * The open section. The end of the module replaces this start value when the address or the memory
 * names a valid one.
 */
let bereich: Bereich = 'anlass';
/**
 * True while a save is under way; it locks the save buttons and the shortcut.
 */
let speichert = false;
/**
 * A draft found at loading, offered until it is taken or discarded; null hides the question.
 */
let entwurf: ReturnType<typeof verlauf.alterEntwurf> = null;

// Saving

/** What was changed here, field by field: another device may have changed the others meanwhile. */
async function aenderungen(stand: Startbild, geladen: Startbild): Promise<Satz> {
  // Both states pass through koerper, so blanks that it trims make no difference. The loaded state
  // compared with itself leaves out schirme, so the large pictures appear only on the changed
  // side.
  const neu = geaenderteFelder(koerper(stand, geladen), koerper(geladen, geladen));
  // The box replaces all texts together.
  if (neu.texte) neu.texte = { ...(await geraetLesen()).texte, ...neu.texte };
  return neu;
}

/** The settings with these fields in them. */
const mitFeldern = (settings: object, felder: Satz) => ({
  ...settings,
  ...Object.fromEntries(
    Object.entries(felder).map(([name, wert]) => [
      name,
      istSatz(wert) ? { ...alsSatz(Reflect.get(settings, name)), ...wert } : wert,
    ]),
  ),
});

/**
 * Sends the changed fields, then checks the box's answer. The state is taken once at the start,
 * and gesichert receives that same state: what is edited during the wait was not sent and must not
 * pass for saved.
 */
async function speichern(): Promise<void> {
  // The buttons are disabled in these cases, but Strg+S comes here directly.
  if (!verlauf.istBereit() || speichert) return;
  const stand = verlauf.jetzt();
  // Unreadable colours stop the save only while the own look is chosen. This stands before the
  // lock is set, so the early return leaves nothing to release.
  if (stand.optik === 'eigen' && !eigenesLesbar()) {
    return sagen(
      'Nicht gespeichert: Mit diesen Farben können Gäste den Text nicht lesen.',
      'fehler',
    );
  }
  // Set before the first await, so that a second call in the meantime returns at the top.
  speichert = true;
  sagen('Wird gespeichert …');
  try {
    const gesendet = await aenderungen(stand, verlauf.geladen());
    const { settings = {} } = await uebertragen(gesendet);
    // The expected state is the answer with the sent fields laid over it, so fields that were not
    // sent cannot differ. If 5 was sent as countdown and the answer says 3, the comparison fails.
    // Fields that angekommen does not look at, such as texte, go unnoticed.
    if (angekommen(mitFeldern(settings, gesendet), settings)) {
      verlauf.gesichert(stand);
      sagen(
        giltAb(Object.keys(gesendet), 'Gespeichert. Die Box zeigt es beim nächsten Laden.'),
        'gut',
      );
    } else {
      sagen('Gespeichert, aber die Box meldet einen anderen Stand. Bitte neu laden.', 'fehler');
    }
  } catch (fehler) {
    sagen(`Nicht gespeichert: ${grundVon(fehler)}`, 'fehler');
  } finally {
    // Released before drawing, also after a failure, since the buttons read this flag.
    speichert = false;
    zeichnen();
  }
}

/**
 * A step that reports false, with nothing to go back or forward to, leaves the page as it is. The
 * message comes last, because a drawing that finds a changed state clears what was said before.
 */
function springen(schritt: () => boolean, was: string): void {
  if (!schritt()) return;
  figurenSortieren();
  sagen(`${was}, noch nicht gespeichert.`);
}
const zurueck = () => springen(verlauf.undo, 'Rückgängig gemacht');
const vor = () => springen(verlauf.redo, 'Wiederhergestellt');

// Steps

function oeffnen(neu: Bereich): void {
  // Read before bereich changes. The preview switches its screen only when the step differs, so
  // moving between sections of one step leaves it where it is.
  const vorher = schrittVon(bereich);
  bereich = neu;
  kurzMerken(GEMERKT, neu);
  const schritt = schrittVon(neu);
  if (schritt !== vorher) schirmZeigen(SCHRITTE[schritt]!.schirm);
  zeichnen();
}

const schrittleiste = () =>
  SCHRITTE.map(
    (
      { name },
      i,
    ) => html`<button type="button" aria-current=${i === schrittVon(bereich) ? 'step' : nothing}
      @click=${() => oeffnen(ersterVon(i))}><b>${i + 1}</b>${name}</button>`,
  );

/**
 * Draws the open step with its sections. Tabs appear only when the step has more than one section,
 * and on the last step the save button takes the place of 'Weiter'.
 */
function regler() {
  const nummer = schrittVon(bereich);
  const { name, satz, bereiche } = SCHRITTE[nummer]!;
  const reiter = Object.entries(bereiche) as [Bereich, string][];
  const naechster = SCHRITTE[nummer + 1];
  // oeffnen draws synchronously, so the scrolling already meets the new step.
  const weiter = () => {
    oeffnen(ersterVon(nummer + 1));
    element('schritte').scrollIntoView({ block: 'nearest' });
  };
  return html`<header>
      <h1>Schritt ${nummer + 1} von 6 · ${name}</h1>
      <p>${satz}</p>
    </header>
    ${feierhinweis(Object.keys(verlauf.jetzt()), {
      offen: () => ({ werte: verlauf.fuerFeier() }),
      danach: verlauf.feierGesichert,
      gezeigt: ORTE[bereich],
    })}
    ${
      reiter.length > 1
        ? html`<div class="k-wahl" role="group" aria-label="Bereiche">${wahlknoepfe(reiter, bereich, oeffnen)}</div>`
        : nothing
    }
    ${BEREICHE[bereich]()}
    <div class="knoepfe">
      <button type="button" class="knopf knopf--umriss" ?disabled=${nummer === 0}
        @click=${() => oeffnen(ersterVon(nummer - 1))}>Zurück</button>
      ${
        naechster
          ? html`<button type="button" class="knopf" @click=${weiter}>Weiter: ${naechster.name}</button>`
          : html`<button type="button" class="knopf" ?disabled=${!verlauf.istBereit() || speichert}
              @click=${speichern}>Fertig: speichern</button>`
      }
    </div>`;
}

// Beside the preview

const name = (art: keyof typeof NAMEN, id: string) =>
  (NAMEN[art] as Record<string, string>)[id] ?? id;

function uebersicht() {
  const s = verlauf.jetzt();
  const modi = moduszahl().map((modus) => MODUS_NAMEN[modus]);
  // Each tile opens the section named first, and two of them share the countdown. An id without a
  // name shows as itself.
  const kacheln: [ziel: Bereich, titel: string, wert: string][] = [
    ['anlass', 'Anlass', finde(s.anlass)?.name ?? 'keiner'],
    ['optik', 'Optik', name('optik', s.optik)],
    ['szene', 'Willkommen', name('szene', s.willkommen.szene)],
    ['countdown', 'Countdown', `${name('countdown', s.countdownStyle)}, ${s.countdown} s`],
    ['countdown', 'Beim Auslösen', name('cheese', s.countdownDesign.cheese)],
    ['effekt', 'Figuren', figurenNamen() || 'keine'],
    ['warten', 'Lockruf', s.lockruf.enabled ? `alle ${s.lockruf.pause} s` : 'aus'],
    ['ablauf', 'Aufnahme-Arten', modi.join(', ') || 'keine'],
    ['knoepfe', 'Knöpfe', `${s.aktionen.liste.length} nach dem Foto`],
    ['looks', 'Farb-Looks', s.looks.length > 0 ? `${s.looks.length} eigene` : 'nur eingebaute'],
  ];
  return kacheln.map(
    ([ziel, titel, wert]) => html`<button type="button" @click=${() => oeffnen(ziel)}>
      <span>${titel}</span><b>${wert}</b></button>`,
  );
}

const uhrzeit = (zeit: Date) =>
  zeit.toLocaleTimeString('de-DE', { hour: '2-digit', minute: '2-digit' });

/**
 * Compares calendar days in local time, not hours: a draft from 23:50 is called by its date at
 * 00:10.
 */
function wann(zeit: Date): string {
  const uhr = uhrzeit(zeit);
  const heute = zeit.toDateString() === new Date().toDateString();
  return heute ? `von heute ${uhr}` : `vom ${zeit.toLocaleDateString('de-DE')} ${uhr}`;
}

function entwurfFrage() {
  if (!entwurf) return nothing;
  const { stand, zeit } = entwurf;
  const nehmen = () => {
    // Cleared first, so that a drawing caused by the replaced state no longer asks.
    entwurf = null;
    verlauf.ersetzen(stand);
    figurenSortieren();
    sagen('Entwurf wiederhergestellt, noch nicht gespeichert.');
  };
  const verwerfen = () => {
    entwurf = null;
    verlauf.entwurfVergessen();
    zeichnen();
  };
  return html`<div class="hinweis"><span>Ungespeicherter Entwurf ${wann(zeit)} gefunden.</span>
    <button type="button" class="knopf" @click=${nehmen}>Wiederherstellen</button>
    <button type="button" class="knopf knopf--still" @click=${verwerfen}>Verwerfen</button></div>`;
}

/**
 * Shown only when there is no message, as leiste puts what was said first.
 */
function offenes(): string {
  if (!verlauf.offen()) return '';
  const zeit = verlauf.entwurfVon();
  return `Ungespeicherte Änderungen${zeit ? ` · Entwurf gesichert ${uhrzeit(zeit)}` : ''}`;
}

function leiste() {
  const { zurueck: undos, vor: redos } = verlauf.schritte();
  const { text: satz, ton } = gesagt();
  const { willkommen, optik, optikEigen } = verlauf.jetzt();
  // The link carries scene, look and, for the own look, its colours, as they stand in the editor,
  // saved or not. Other unsaved changes are not in it.
  const gross = new URLSearchParams({ vorschau: '1', szene: willkommen.szene, optik });
  if (optik === 'eigen') {
    for (const [was, wert] of Object.entries(optikEigen)) gross.set(was, String(wert));
  }
  return html`
    <div class="werkzeug">
      <span class="k-wahl" role="group" aria-label="Vorschau als">${wahlknoepfe(
        [
          [false, 'Box quer'],
          [true, 'Box hoch'],
        ] as const,
        istHoch(),
        (hoch) => {
          drehen(hoch);
          zeichnen();
        },
      )}</span>
      <button type="button" class="knopf knopf--still" @click=${countdownZeigen}>Countdown ansehen</button>
      <a class="knopf knopf--still" href=${`/booth.html?${gross}`} target="_blank" rel="noopener">Groß ansehen</a>
    </div>
    ${entwurfFrage()}
    <div class="sichern">
      <button type="button" class="knopf knopf--haupt" ?disabled=${!verlauf.istBereit() || speichert}
        title="Speichern (Strg+S)" @click=${speichern}>Speichern</button>
      <button type="button" class="knopf knopf--still knopf--symbol" ?disabled=${undos === 0}
        title="Rückgängig (Strg+Z)" aria-label="Rückgängig" @click=${zurueck}>↶</button>
      <button type="button" class="knopf knopf--still knopf--symbol" ?disabled=${redos === 0}
        title="Wiederholen (Strg+Umschalt+Z)" aria-label="Wiederholen" @click=${vor}>↷</button>
      <p role="status" data-ton=${ton}>${satz || offenes()}</p>
    </div>
    <p class="leise">Die Vorschau ist die echte Box ohne Kamera. Gespeichert wird erst mit dem Knopf; die Box übernimmt es beim nächsten Laden.</p>`;
}

/**
 * The state last drawn, compared by reference: a message is cleared once verlauf hands out another
 * object, not when the same one is changed in place.
 */
let gezeichnet = verlauf.jetzt();

/**
 * Draws all parts of the page from the current state, so whoever changes something outside
 * verlauf, such as bereich or entwurf, has to call it. lit-html touches only what differs, which
 * keeps frequent calls cheap.
 */
function zeichnen(): void {
  // What was said belongs to the state before.
  if (verlauf.jetzt() !== gezeichnet) schweigen();
  gezeichnet = verlauf.jetzt();
  render(schrittleiste(), element('schritte'));
  render(regler(), element('regler'));
  // What was chosen before the box has told its settings would go with them.
  element('regler').inert = !verlauf.istBereit();
  render(leiste(), element('leiste'));
  render(uebersicht(), element('uebersicht'));
  vorschauNeu();
}

// Keys

/** There the browser's own undo is meant. */
const TEXTFELD =
  'textarea, input:is([type="text"], [type="search"], [type="email"], [type="number"])';

window.addEventListener('keydown', (e) => {
  if (!(e.ctrlKey || e.metaKey)) return;
  // With Shift held the key arrives as 'Z', so the case is levelled before comparing.
  const taste = e.key.toLowerCase();
  if (taste === 's' && !e.shiftKey) {
    // Also when speichern returns at once, the browser's own save dialog must stay closed.
    e.preventDefault();
    speichern();
  } else if ((taste === 'z' || taste === 'y') && !document.activeElement?.matches(TEXTFELD)) {
    e.preventDefault();
    // Strg+Y and Strg+Umschalt+Z go forward, Strg+Z alone goes back.
    if (taste === 'y' || e.shiftKey) vor();
    else zurueck();
  }
});
window.addEventListener('beforeunload', (e) => {
  // Makes the browser ask before the page is left with unsaved changes.
  if (verlauf.offen()) e.preventDefault();
});

/**
 * An empty answer counts as a failure and is tried again after three seconds, as often as needed.
 * Starting from it would fill the editor with the defaults of a new box, and these could then be
 * saved over the real settings.
 */
async function laden(): Promise<void> {
  const geraet = await einstellungen(true);
  if (Object.keys(geraet).length === 0) {
    setTimeout(laden, NOCHMAL_MS);
    return sagen('Die Einstellungen ließen sich nicht laden.', 'fehler');
  }
  verlauf.beginnen(ausEinstellungen(geraet, DEFAULT_SETTINGS));
  entwurf = verlauf.alterEntwurf();
  gruppeOeffnen();
  figurenSortieren();
  zeichnen();
}

/** A link may name a section: `#looks`. */
const gefragt = [location.hash.slice(1), kurzGemerkt(GEMERKT) ?? ''];
// The address comes before the memory, and an unknown name is passed over: '#looks' opens the
// filters even if 'text' was remembered, while '#abc' leads to 'text'. With neither valid it stays
// at 'anlass'.
bereich = (gefragt.find((einer) => schrittVon(einer) >= 0) as Bereich) ?? bereich;
verlauf.beiAenderung(zeichnen);
// A first drawing before the settings arrive, with the controls inert until verlauf is ready.
zeichnen();
// Passed as a function, so that the step open at the time of asking counts, not the one at the
// start.
vorschauBegleiten(() => SCHRITTE[schrittVon(bereich)]!.schirm);
// Draws again once the defaults are there; if they cannot be read, the page stays as drawn,
// without a message.
vorgabenLesen().then(zeichnen, () => {});
laden();
