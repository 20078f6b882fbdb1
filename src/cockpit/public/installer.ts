/*
 * Leads through setting up the box: a check of computer, camera and printer, the choice of an
 * occasion, then a summary; with `?reparatur=1` the same checks run as a single repair page. The
 * state sits in module variables which the drawing functions read, so handlers change a variable
 * first and draw afterwards. The device's settings have to be in `geraet` before anything is
 * saved, because only the differences from them are sent. Camera and printer report their results
 * into the check list, and the footer takes its hint from there.
 */
import { html, nothing, render } from 'lit-html';
import {
  ANLAESSE,
  einstellungen as anlasswerte,
  finde,
  GRUPPEN,
  type Gruppe,
  NAMEN,
  welt,
} from '../../anlaesse/gemeinsam/anlaesse.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';
import { element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { grundVon } from '../../seite/netz.ts';
import { einFensterImKiosk } from '../seite/einfenster.ts';
import { druckerwahl } from '../seite/einrichtung/drucker.ts';
import { kamera, type Quelle } from '../seite/einrichtung/kamera.ts';
import { pruefliste } from '../seite/einrichtung/pruefliste.ts';
import { rechnerPruefen } from '../seite/einrichtung/rechner.ts';
import { geraetLesen, laufendeFeier, uebertragen } from '../seite/speichern.ts';

const REPARATUR = new URLSearchParams(location.search).get('reparatur') === '1';
const NOCHMAL_MS = 2000;
const SCHRITTE = REPARATUR ? ['Reparieren'] : ['Prüfen', 'Anlass'];

const weiter = element<HTMLButtonElement>('weiter');
const zurueck = element('zurueck');
const hinweis = element('hinweis');
const eventName = element<HTMLInputElement>('eventName');

/** The device's settings as they were when the page opened, or as it stored them since. */
let geraet: Partial<Settings> = {};
let schritt = 0;
let fertig = false;
let anlass = '';
/** Only a choice made here sets up the booth: later changes to an old one stay. */
let neuGewaehlt = false;
let gruppe: Gruppe = GRUPPEN[0][0];
let repariert = false;

const liste = pruefliste(element('liste'), () => fussZeichnen());
const cam = kamera((punkt) => liste.setzen('kamera', punkt));
/**
 * Has to come after `cam`, whose `probefoto` function it is given.
 */
const druck = druckerwahl((punkt) => liste.setzen('drucker', punkt), cam.probefoto);

/**
 * The first matching case wins: a running party comes before the chosen occasion, and a running
 * check before the open points. With two points in `fehlt` the text begins "2 Punkte brauchen",
 * with one "1 Punkt braucht".
 */
function hinweistext(): string {
  if (REPARATUR) return '';
  if (schritt === 1) {
    const feier = laufendeFeier();
    if (feier) return `Gerade läuft „${feier.name}“. Was du hier wählst, zeigt die Box danach.`;
    const name = finde(anlass)?.name;
    return name ? `Gewählt: ${name}.` : 'Ohne Wahl bleibt die Box, wie sie ist.';
  }
  if (liste.in('laeuft').length > 0) return 'Prüfung läuft …';
  const n = liste.in('fehlt').length;
  return n > 0
    ? `${n} ${n === 1 ? 'Punkt braucht' : 'Punkte brauchen'} noch Hilfe. Du kannst trotzdem weiter und es später im Cockpit lösen.`
    : 'Alles bereit.';
}

/**
 * The hint is renewed even while the button is disabled; only the label is left alone then,
 * because `abschliessen` and `reparieren` have put their progress text there. Both must enable the
 * button before they call this, or that text would stay.
 */
function fussZeichnen() {
  element('fuss').hidden = fertig;
  zurueck.hidden = !REPARATUR && schritt === 0;
  zurueck.textContent = REPARATUR ? 'Einrichtung neu starten' : 'Zurück';
  hinweis.textContent = hinweistext();
  // At work, the button says what it does.
  if (weiter.disabled) return;
  weiter.textContent = REPARATUR
    ? repariert
      ? 'Noch einmal prüfen'
      : 'Alles reparieren'
    : schritt === 0
      ? 'Weiter'
      : 'Fertig';
}

function schritteZeichnen() {
  render(
    SCHRITTE.map((name, i) => {
      // With `schritt` at 1 the first step gets its tick and the second shows "2" as the current
      // one. Once `fertig` is set, every step is ticked and none is current.
      const erledigt = fertig || i < schritt;
      return html`<li class=${erledigt ? 'erledigt' : nothing} aria-current=${!fertig && i === schritt ? 'step' : nothing}>
        <i>${erledigt ? '✓' : i + 1}</i>${name}</li>`;
    }),
    element('schritte'),
  );
}

function zeigen(seite: 'pruefen' | 'anlass' | 'fertig' | 'reparatur') {
  for (const abschnitt of document.querySelectorAll<HTMLElement>('[data-seite]')) {
    abschnitt.hidden = abschnitt.dataset.seite !== seite;
  }
  // `before` moves the existing block out of its old section instead of copying it, so references
  // to its elements stay valid.
  if (seite === 'reparatur') element('repMeldung').before(element('pruefblock'));
  schritteZeichnen();
  fussZeichnen();
  // Moves the keyboard and screen readers to the new heading, provided it can take focus.
  // Scrolling is left to the next line.
  document.querySelector<HTMLElement>(`[data-seite="${seite}"] h1`)?.focus({ preventScroll: true });
  scrollTo(0, 0);
}

/**
 * Draws the tabs and the occasions of the open group. A click changes the variable and calls this
 * again, so marks and choices stay in step; the footer comes last because its hint names the
 * chosen occasion.
 */
function anlaesseZeichnen() {
  render(
    GRUPPEN.map(
      ([id, name]) =>
        html`<button type="button" role="tab" class=${id === gruppe ? 'aktiv' : nothing}
          aria-selected=${id === gruppe ? 'true' : 'false'} @click=${() => {
            gruppe = id;
            anlaesseZeichnen();
          }}>${name}</button>`,
    ),
    element('gruppen'),
  );
  render(
    ANLAESSE.filter((a) => a.gruppe === gruppe).map(
      ({ id, name, optik, szene }) =>
        html`<button type="button" role="radio" data-anlass=${id} data-optik=${optik}
          aria-checked=${id === anlass ? 'true' : 'false'} @click=${() => {
            anlass = id;
            neuGewaehlt = true;
            anlaesseZeichnen();
          }}><i aria-hidden="true">${welt({ id })?.farben.map(
            (farbe) => html`<span style="--farbe: ${farbe}"></span>`,
          )}</i><b>${name}</b><small>Optik ${NAMEN.optik[optik]} · ${NAMEN.szene[szene]}</small></button>`,
    ),
    element('anlaesse'),
  );
  fussZeichnen();
}

/** Printer and camera, as far as they are others than the box has. */
const geraetewahl = () => ({
  ...(druck.gewaehlt !== (geraet.printer ?? '') && { printer: druck.gewaehlt || null }),
  ...(cam.quelle !== geraet.kamera?.quelle && { kamera: { quelle: cam.quelle } }),
});

/**
 * The stored settings become the new basis for comparison, so what the first step has saved is not
 * sent again by the last. An answer without settings leaves the basis as it was.
 */
async function speichern(teil: object) {
  const { settings } = await uebertragen(teil);
  geraet = settings ?? geraet;
}

/**
 * Compares what the box holds with what was chosen here. A missing printer and an empty choice
 * count as equal, and the occasion matters only if it was picked on this page.
 */
const uebernommen = (s: Partial<Settings>) =>
  Boolean(s.eingerichtet) &&
  (s.printer ?? '') === druck.gewaehlt &&
  (!neuGewaehlt || s.anlass === anlass);

/**
 * Saves first and shows the summary only after that. If saving fails, the step stays open with the
 * reason in the hint, and another press sends everything again.
 */
async function abschliessen() {
  const name = eventName.value.trim();
  const gewaehlt = finde(anlass);
  weiter.disabled = true;
  weiter.textContent = 'Wird gespeichert …';
  try {
    // Conditions that are false spread into nothing. If name, devices and occasion are unchanged,
    // only `eingerichtet: true` goes out.
    await speichern({
      ...geraetewahl(),
      ...(name !== bisherigerName() && { eventName: name }),
      ...(neuGewaehlt && gewaehlt && anlasswerte(gewaehlt)),
      eingerichtet: true,
    });
  } catch (fehler) {
    weiter.disabled = false;
    fussZeichnen();
    // Must follow `fussZeichnen`, which would overwrite it with the usual hint.
    hinweis.textContent = `Speichern ging nicht: ${grundVon(fehler)}. Bitte noch einmal.`;
    return;
  }
  // Without an answer now, the one to the save counts.
  const stimmt = uebernommen(await geraetLesen().catch(() => geraet));
  // Set before `zeigen`, which hides the footer and ticks the steps by it. It also stops the Enter
  // key from starting another save.
  fertig = true;
  cam.aus();
  const offen = liste.zustand('kamera') !== 'gut';
  const feier = laufendeFeier();
  const zeilen = [
    [
      'Kamera',
      cam.quelle === 'dslr'
        ? `Spiegelreflex${offen ? ' (noch nicht verbunden)' : ''}`
        : `Webcam${offen ? ' (noch kein Bild)' : ''}`,
    ],
    ['Drucker', druck.gewaehlt || 'ohne, Bilder per QR-Code'],
    ['Anlass', gewaehlt ? `${gewaehlt.name} (Optik ${NAMEN.optik[gewaehlt.optik]})` : 'wie bisher'],
    ...(feier
      ? [
          [
            'Noch läuft',
            `„${feier.name}“. Beende die Feier im Cockpit unter „Heutiges Projekt“, dann gilt deine Wahl.`,
          ],
        ]
      : []),
    ...(stimmt
      ? []
      : [['Achtung', 'Die Box hat nicht alles übernommen. Bitte im Cockpit nachsehen.']]),
  ];
  render(
    zeilen.map(([was, wert]) => html`<dt>${was}</dt><dd>${wert}</dd>`),
    element('zusammen'),
  );
  element('streifenName').textContent = name || gewaehlt?.name || 'Velmaris';
  const foto = cam.probefoto();
  if (foto) element('streifenFoto').style.backgroundImage = `url("${foto}")`;
  zeigen('fertig');
}

const bisherigerName = () => vergebenerName(geraet.eventName);

/**
 * The three checks run side by side, and only the first returns something used here. When
 * repairing with a `dslr`, the camera's program is started instead of the camera merely being
 * checked.
 */
async function allesPruefen() {
  const [fassung] = await Promise.all([
    rechnerPruefen(liste.setzen),
    REPARATUR && cam.quelle === 'dslr' ? cam.programmStarten() : cam.pruefen(),
    druck.suchen(),
  ]);
  if (fassung) element('fassung').textContent = `Fassung ${fassung}`;
}

async function reparieren() {
  const meldung = element('repMeldung');
  meldung.hidden = true;
  weiter.disabled = true;
  weiter.textContent = 'Repariert …';
  // Counted before the checks run, because they write new results into the list. Two points before
  // and none in `fehlt` afterwards give "Erledigt", none at either time gives "Alles in Ordnung".
  const vorher = liste.in('fehlt').length + liste.in('achtung').length;
  await allesPruefen();
  await warten(600);
  const offen = liste.in('fehlt');
  meldung.className = `hinweis hinweis--${offen.length > 0 ? 'fehler schlecht' : 'gut gut'}`;
  meldung.textContent =
    offen.length > 0
      ? `Noch offen: ${offen.join(', ')}. Die Zeile sagt, was zu tun ist.`
      : vorher > 0
        ? 'Erledigt. Alles läuft wieder.'
        : 'Alles in Ordnung, es gab nichts zu reparieren.';
  meldung.hidden = false;
  repariert = true;
  weiter.disabled = false;
  fussZeichnen();
}

function vor() {
  if (REPARATUR) return reparieren();
  if (schritt === 1) return abschliessen();
  // Whoever stops here has camera and printer set; the last step tells what could not be stored.
  const teil = geraetewahl();
  // Not awaited, so the next step opens at once. If this save fails, `geraet` keeps the old
  // values, `geraetewahl` finds the same difference again and `abschliessen` sends it once more.
  if (Object.keys(teil).length > 0) speichern(teil).catch(() => {});
  cam.webcamAus();
  schritt = 1;
  zeigen('anlass');
}

weiter.addEventListener('click', vor);
zurueck.addEventListener('click', () => {
  if (REPARATUR) {
    // The path without its query drops `reparatur=1`, so the page reloads as the full assistant.
    location.assign(location.pathname);
    return;
  }
  schritt = 0;
  zeigen('pruefen');
  // Going forward called `webcamAus`, so the camera has to be checked anew.
  cam.pruefen();
});
for (const k of document.querySelectorAll<HTMLElement>('[data-quelle]')) {
  k.addEventListener('click', () => {
    cam.quelle = k.dataset.quelle as Quelle;
    cam.pruefen();
  });
}
element('probefoto').addEventListener('click', () => {
  // Without a new picture the label and the printer's part stay as they are.
  if (!cam.aufnehmen()) return;
  element('probefoto').textContent = 'Neues Probefoto';
  druck.zeigen();
});
document.addEventListener('keydown', (e) => {
  const eigenes = (e.target as Element).closest('input, select, button, a, textarea');
  // Before the occasion is chosen, a name alone ends nothing.
  const benannt = e.target === eventName && anlass !== '';
  // Enter on a button or link already has its own effect and would otherwise act twice. The
  // disabled state has to be asked for here, since it holds back clicks but not this listener.
  if (e.key === 'Enter' && (!eigenes || benannt) && !weiter.disabled && !fertig) vor();
});

/** Going on before they are there would store this page's first guesses over them. */
async function geraetAbwarten(): Promise<Partial<Settings>> {
  // Ends only with an answer, so the caller needs no error path. Each failure is followed by a
  // pause of `NOCHMAL_MS`, two seconds.
  for (;;) {
    try {
      return await geraetLesen();
    } catch {
      hinweis.textContent = 'Die Box antwortet gerade nicht. Die Seite versucht es weiter.';
      await warten(NOCHMAL_MS);
    }
  }
}

/**
 * The page shows at once, but its button stays disabled until the settings are in. Camera source
 * and printer are set before the checks start, since those work with them.
 */
async function starten() {
  zeigen(REPARATUR ? 'reparatur' : 'pruefen');
  weiter.disabled = true;
  geraet = await geraetAbwarten();
  weiter.disabled = false;
  // Any value but `dslr` becomes `webcam`. If the box has no source stored, this differs from
  // `geraet`, so `geraetewahl` sends `webcam` along with the next save.
  cam.quelle = geraet.kamera?.quelle === 'dslr' ? 'dslr' : 'webcam';
  druck.gewaehlt = geraet.printer ?? '';
  anlass = finde(geraet.anlass)?.id ?? '';
  gruppe = finde(anlass)?.gruppe ?? gruppe;
  eventName.value = bisherigerName();
  anlaesseZeichnen();
  await (REPARATUR ? reparieren() : allesPruefen());
}
einFensterImKiosk();
starten();
