/*
 * Draws the operator's overview page as lit templates: a readiness block, a notice about a newer
 * version, a row of key figures, and below them the quick-access card with remote control and QR
 * code. The drawing functions read what the sources hold in `da` at the moment they run, so they
 * have to run again to show a new state. While a source holds nothing, its block becomes an empty
 * placeholder, an empty list or `nothing`. Only the remote-control buttons send something to the
 * box; the rest is reading and links.
 */
import { html, nothing } from 'lit-html';
import type { Bereitschaft } from '../../../cockpit/gemeinsam/start.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import type { NeueVersion } from '../../../huelle/gemeinsam/version.ts';
import { bereitschaft, boxinfo, boxstatus } from './boxstand.ts';
import { schirme } from './fenster.ts';
import { lizenz } from './geraet.ts';
import type { Karte } from './karte.ts';
import { sinnbild, taste } from './konsole.ts';
import { projekte } from './projekte.ts';
import { TAGE } from './tage.ts';

/**
 * Only points with the state 'fehlt' are counted as blocking; 'achtung' is left out of that
 * number. The open hints appear only beside a ready verdict: ready with offen = 2 reads
 * "Startklar. 2 Hinweis(e).", while a box that is not ready names just its blocking points.
 */
function urteil({ bereit, bereitschaft, offen }: Bereitschaft) {
  const fehlend = bereitschaft.filter(({ stand }) => stand === 'fehlt').length;
  const hinweise = offen > 0 ? ` ${offen} Hinweis(e).` : '';
  return html`<p class="urteil ${bereit ? 'gut' : 'fehlt'}">${sinnbild(bereit ? 'haken' : 'warnung')}
    ${bereit ? `Startklar.${hinweise}` : `${fehlend} Punkt(e) blockieren den Betrieb`}</p>`;
}

/**
 * A point without `wohin` gets no data-zu attribute at all, because lit removes an attribute whose
 * value is `nothing`.
 */
function bereitschaftsblock() {
  const { da } = bereitschaft;
  if (!da) return html`<div class="geist bereit"></div>`;
  const { event, gruss } = da;
  return html`<section class="karte bereit">
    <div>
      <h2>${gruss}.</h2>
      <p>${
        event.name
          ? html`<b>${event.name}</b>${event.tagline ? ` · ${event.tagline}` : ''}
            ${event.ausDerCloud ? html`<span class="k-zustand k-zustand--gut">aus der Cloud</span>` : nothing}`
          : 'Kein Event geladen — es gelten die Einstellungen am Gerät.'
      }</p>
      ${urteil(da)}
    </div>
    <div class="punkte">${da.bereitschaft.map(
      ({ was, stand, text, wohin }) =>
        html`<button type="button" class=${stand} data-zu=${wohin ?? nothing}>
          ${sinnbild(stand === 'gut' ? 'haken' : 'warnung')}<span class="k-text"><b>${was}</b><span>${text}</span></span></button>`,
    )}</div>
  </section>`;
}

/** The tile says of the printer what the list above it says. */
const DRUCKER = { gut: 'bereit', achtung: 'Dialog', fehlt: 'fehlt' };

/**
 * Without `art`, kachel decides the look itself: a zero is dimmed and any other value stays plain.
 */
type Kachel = readonly [wert: number | string, name: string, art?: 'gut' | 'matt'];

function kacheln(): readonly Kachel[] {
  const { da } = boxstatus;
  if (!da) return [];
  const { clients, photos, settings, uptime, warteschlange } = da;
  const verbunden = (rolle: string): 'gut' | 'matt' => (clients[rolle] ? 'gut' : 'matt');
  // The printer's state is found by the label 'Drucker' in the readiness list. If that label
  // changes there, the lookup finds nothing and the tile stays at '…' while printing is on.
  const drucker = bereitschaft.da?.bereitschaft.find(({ was }) => was === 'Drucker')?.stand;
  const cloud = settings.cloud.enabled;
  return [
    [photos, 'Aufnahmen'],
    [clients.booth ?? 0, 'Booth verbunden', verbunden('booth')],
    [clients.mosaic ?? 0, 'Mosaik-Wände', verbunden('mosaic')],
    [Math.floor(uptime / 60), 'Minuten online'],
    [
      settings.printing ? (drucker ? DRUCKER[drucker] : '…') : 'aus',
      'Drucker',
      settings.printing && drucker === 'gut' ? 'gut' : undefined,
    ],
    warteschlange > 0
      ? [`${warteschlange} warten`, 'Cloud-Upload']
      : [cloud ? 'aktiv' : 'aus', 'Cloud-Upload', cloud ? 'gut' : 'matt'],
  ];
}

/**
 * The default for `art` applies only when it is undefined, so 0 photos come out 'matt' and 12
 * photos plain. toLocaleString groups numbers the German way, 1234 as 1.234, and returns strings
 * such as 'aktiv' unchanged.
 */
const kachel = ([wert, name, art = wert === 0 ? 'matt' : undefined]: Kachel) =>
  html`<div class="kennzahl ${art ?? ''}">
    <b class=${typeof wert === 'number' ? 'ziffern' : 'wort'}>${wert.toLocaleString('de-DE')}</b><span>${name}</span></div>`;

/**
 * A blocked version outranks a required one, so with both flags set only the blocking text
 * appears. Where no minimum is given, the new version itself is named as the minimum.
 */
function versionswort({ gesperrt, mindestens, pflicht, version }: NeueVersion): string {
  if (gesperrt) {
    return `⛔ Diese Fassung darf nicht mehr verwendet werden – der Booth nimmt keine Gäste an. Bitte auf ${version} aktualisieren.`;
  }
  return pflicht
    ? `Aktualisierung fällig: mindestens ${mindestens || version} wird vorausgesetzt.`
    : `Velmaris ${version} ist da.`;
}

function neueVersion() {
  const neu = boxstatus.da?.neueVersion;
  if (!neu) return nothing;
  const dringend = neu.gesperrt || neu.pflicht;
  return html`<div class="hinweis ${dringend ? 'hinweis--fehler dringend' : ''}" title=${neu.notes ?? ''}>
    <span>${versionswort(neu)}</span>
    <a class="knopf knopf--umriss" href=${neu.url || `${WEBSEITE}/download`} target="_blank" rel="noopener">Herunterladen</a></div>`;
}

export const uebersichtOben = () => html`${bereitschaftsblock()}${neueVersion()}
  <div class="kennzahlen">${kacheln().map(kachel)}</div>${projekte()}`;

/**
 * Each row holds the button's label, then the action and the target that go to /api/control. The
 * label is also what the handler returns after a successful call.
 */
const FERNBEFEHLE = [
  ['Booth zum Start', 'home', 'booth'],
  ['Booth neu laden', 'reload', 'booth'],
  ['Mosaik neu laden', 'reload', 'mosaic'],
  ['Alles neu laden', 'reload', 'all'],
] as const;

const fernsteuerung = () =>
  html`<div class="knoepfe">${FERNBEFEHLE.map(([text, action, target]) =>
    taste(text, async () => {
      await alsBetreiber('/api/control', 'POST', { action, target });
      return text;
    }),
  )}</div>`;

/** The code brings the key along, the address below it does not: people read it aloud. */
function fernbedienung() {
  const { da } = boxinfo;
  if (!da) return nothing;
  const adresse = da.urls.remote;
  const key = lizenz.da?.key;
  // The key is encoded here for its own query, and the whole address once more for the image's
  // `data` parameter. A key a&b becomes a%26b here and a%2526b in the image address; with one
  // encoding less, the & would cut the key short.
  const ziel = key ? `${adresse}?key=${encodeURIComponent(key)}` : adresse;
  return html`<div class="mit-qr">
    <div><h3>Fernbedienung am Handy</h3><p>${adresse}</p>
      <p class="leise">Das Handy muss im selben WLAN sein. ${key ? 'Der QR-Code bringt die Gerätekennung gleich mit.' : 'Die Fernbedienung fragt beim Öffnen nach der Gerätekennung.'}</p></div>
    <img src="/api/qr?size=400&data=${encodeURIComponent(ziel)}" width="160" height="160" alt="QR-Code zur Fernbedienung">
  </div>`;
}

/**
 * The parts hold functions, not finished templates, so the blocks read their sources when they are
 * drawn and not when this module loads.
 */
export const UEBERSICHT: readonly Karte[] = [
  {
    titel: 'Schnellzugriff',
    teile: [
      { eigenes: schirme },
      { titel: 'Fernsteuern', eigenes: fernsteuerung },
      { eigenes: fernbedienung },
      {
        eigenes: () => html`<div class="knoepfe">
          <a class="knopf knopf--still" href="/aufsteller.html">QR-Aufsteller drucken</a>
          <a class="knopf knopf--still" href="/gruesse.html">Gruß-Kiste</a>
          <a class="knopf knopf--still" href="/wand-regie.html">Live-Wand am Fernseher</a></div>`,
      },
    ],
  },
  TAGE,
];
