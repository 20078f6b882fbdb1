/*
 * Shows how this box is doing: readiness, key figures, screens and a diagnosis to copy.
 * Placeholders are drawn first; then `laden` asks for everything at once and repeats that every
 * ten seconds while the page is visible. The diagnosis goes its own way: it is read at the start,
 * and again on copying only if there is none yet. `basis` and `diagnose` keep their values from
 * one run to the next.
 */
import { html, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { aufnahmenVon, heuteVon, zahlVon } from '../../cockpit/seite/mitdenken/lage.ts';
import { quellen } from '../../cockpit/seite/mitdenken/quellen.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { reiter } from '../../cockpit/seite/seitenreiter.ts';
import { dauer, zahl } from '../../cockpit/seite/worte.ts';
import type { Version } from '../../huelle/gemeinsam/version.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import type { Diagnoseantwort } from '../gemeinsam/diagnose.ts';
import { type Boxlage, bereitschaft, pruefpunkte, wirdGeprueft } from '../seite/bereitschaft.ts';
import { bildschirme } from '../seite/bildschirme.ts';
import { fernsteuerung } from '../seite/fernsteuerung.ts';
import { weitereBoxen } from '../seite/weitere-boxen.ts';

HuelleCockpit({ titel: 'Boxen', beiwerk: 'Zustand und Bildschirme' });

const TAKT_MS = 10_000;

/**
 * Both extra fields may be missing, and the key figures then pass on `undefined`.
 */
type Status = Boxlage['status'] & { photos?: number; uptime?: number };

/** Where other devices reach this box: a tablet cannot open its `localhost`. */
let basis = location.origin;

/**
 * Without `stats` today's figures are a dash and the totals stay blank, while the other two tiles
 * still fill from `status`.
 */
function kennzahlen(
  { stats, pruefung }: Awaited<ReturnType<typeof quellen<'stats' | 'pruefung'>>>,
  status: Status,
  fassung: Version | null,
) {
  const drucke = (zahlen?: Record<string, unknown>) => zahlVon(zahlen, 'print');
  // Takes the counting function, so one rule serves both spans: `heute(drucke)` counts prints in
  // today's record, `gesamt(drucke)` in the totals.
  const heute = (zaehlen: typeof drucke) => (stats ? zahl(zaehlen(heuteVon(stats))) : '—');
  const gesamt = (zaehlen: typeof drucke) => (stats ? `gesamt ${zahl(zaehlen(stats.totals))}` : '');
  // Found by its exact name; if that check is called anything else, the tile just loses its small
  // line.
  const platz = pruefung?.punkte.find(({ name }) => name === 'Speicherplatz')?.text ?? '';
  const kacheln = [
    ['Aufnahmen heute', heute(aufnahmenVon), gesamt(aufnahmenVon)],
    ['Drucke heute', heute(drucke), gesamt(drucke)],
    ['Bilder auf der Box', zahl(status.photos), platz],
    ['Läuft seit', dauer(status.uptime), fassung ? `Version ${fassung.version}` : ''],
  ];
  return kacheln.map(
    ([name, wert, dazu]) =>
      html`<div class="kennzahl"><b>${wert}</b><span>${name}</span><small>${dazu}</small></div>`,
  );
}

async function laden() {
  const [gelesen, fassung, info] = await Promise.all([
    quellen('s', 'status', 'stats', 'pruefung', 'kamera'),
    holen<Version>('/api/version'),
    holen<Boxinfo>('/api/info'),
  ]);
  // The settings alone are never those of an earlier answer.
  const status = gelesen.s && (gelesen.status as Status | null);
  // An answer without a base keeps the last known one. This has to come before the screens are
  // drawn, since they are given `basis`.
  basis = info?.base || basis;
  // Drawn before the early return, so that a missing status still shows in the readiness list.
  render(bereitschaft(pruefpunkte({ ...gelesen, status })), element('bereitschaft'));
  // A box that is silent for a moment leaves the rest of the page as it last was.
  if (!status) return;
  render(kennzahlen(gelesen, status, fassung), element('kennzahlen'));
  render(bildschirme(basis, status.clients ?? {}), element('bildschirme'));
  element('fassung').textContent = fassung
    ? [`velmaris ${fassung.version}`, fassung.edition].filter(Boolean).join(' · ')
    : '';
}

const OHNE_DIAGNOSE = 'Die Diagnose ist gerade nicht abrufbar.';
/**
 * Empty means that none could be read. The sentence for that case goes only onto the page, never
 * in here, so it cannot be copied as a diagnosis.
 */
let diagnose = '';

/**
 * A failed request counts as an empty diagnosis and does not reject, so callers need only look at
 * `diagnose`.
 */
async function diagnoseLesen() {
  const gelesen = await alsBetreiber<Diagnoseantwort>('/api/diagnose').catch(() => null);
  diagnose = gelesen?.text ?? '';
  element('diagnose').textContent = diagnose || OHNE_DIAGNOSE;
}

element('diagnoseKopieren').addEventListener('click', async () => {
  // A text that is already there is copied as it stands, without a new request.
  if (!diagnose) await diagnoseLesen();
  // Asked a second time because the reading just before may have failed.
  if (!diagnose) meldung(OHNE_DIAGNOSE, 'fehler');
  else if (await inZwischenablage(diagnose)) meldung('Diagnose kopiert');
  else meldung('Kopieren geht hier nicht — bitte markieren und kopieren.', 'fehler');
});

render(wirdGeprueft(), element('bereitschaft'));
render(bildschirme(basis), element('bildschirme'));
reiter({
  wurzel: element('bereiche'),
  kopf: '.k-abschnitt',
  namen: { Starten: 'Bildschirme starten' },
});
weitereBoxen();
fernsteuerung();
laden();
diagnoseLesen();
// A hidden page skips its ticks; once visible again it waits for the next one, up to ten seconds.
setInterval(() => {
  if (!document.hidden) laden();
}, TAKT_MS);
