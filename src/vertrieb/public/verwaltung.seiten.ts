/*
 * Builds the administration page as one HTML document: a sign-in card, a top bar, and a work area
 * with cards for versions, inquiries and installers. The fragments are put together once, when the
 * module loads, and end up in the exported record. Top bar and work area start out hidden, and
 * verwaltung.ts shows them in place of the sign-in card once a sign-in holds. The two files meet
 * in the element ids and in the settings embedded as JSON, so an id changed here has to change
 * there too.
 */
import { VERWALTUNG } from '../../gemeinsam/konfiguration.ts';
import { html, Markup } from '../../gemeinsam/markup.ts';

const einstellungen = new Markup(JSON.stringify(VERWALTUNG).replaceAll('<', '\\u003c'));

const marke = html`<img src="/assets/velmaris-mark.svg" alt="" width="36" height="36">`;

const gate = html`<div id="gate"><div class="karte"><p class="wortmarke">${marke}velmaris <span>· verwaltung</span></p>
<p>Melde dich mit deinem Mitgliedskonto bei ${VERWALTUNG.wirt} an.</p>
<p id="gerr" role="alert"></p>
<button type="button" class="knopf knopf--haupt knopf--gross" id="glogin">Bei ${VERWALTUNG.wirt} anmelden</button>
<small>Nur freigegebene Konten kommen hinein. Angemeldet wird auf der Anmeldeseite von ${VERWALTUNG.wirt}: Das Passwort wird hier weder eingegeben noch gespeichert.</small></div></div>`;

const leiste = html`<div id="topbar" hidden><p class="wortmarke">${marke}Verwaltung</p><p>Angemeldet als <b id="whoami"></b></p><a href="index.html">zur Website</a><a href="#" id="logout">abmelden</a></div>`;

/**
 * With a schild other than 'live' the class gets false in its second place, and a card without
 * inhalt gets undefined at its end, as the one for installers does. html has to render both as
 * nothing.
 */
const karte = (symbol: string, titel: string, schild: string, text: string, inhalt?: Markup) =>
  html`<section class="karte"><header><i data-ic="${symbol}"></i><h2>${titel}</h2><span class="k-zustand${schild === 'live' && ' k-zustand--gut'}">${schild}</span></header><p>${text}</p>${inhalt}</section>`;

const bereich = html`<div id="app" hidden><header><h1>Deine <em>Verwaltung.</em></h1><p>Ein Ort für alles: Software-Versionen, Anfragen und mehr.</p></header>
<div class="bereiche">${[
  karte(
    'download',
    'Software-Versionen',
    'live',
    'Welche Version das Download-Center ausliefert.',
    html`<div id="verBody" role="status"><p class="leise">wird geladen …</p></div><a class="knopf knopf--umriss" id="verEdit" target="_blank" rel="noopener"><i data-ic="edit"></i>Version hinzufügen / bearbeiten</a>`,
  ),
  karte(
    'mail',
    'Anfragen',
    'live',
    'Anfragen werden in der Zentrale bearbeitet: Dort stehen sie ganz, bekommen ihren Stand, und aus einer Anfrage wird ein Kunde.',
    html`<a class="knopf knopf--umriss" id="anfEdit" href="${VERWALTUNG.anfragen}" target="_blank" rel="noopener"><i data-ic="link"></i>Anfragen in der Zentrale</a>`,
  ),
  karte(
    'package',
    'Installer / Dateien',
    'geplant',
    'Die echten Installer-Dateien (Windows, Mac …).',
  ),
]}</div>
<p class="leise">Diese Seite gehört zur Website. Sie hat keinen eigenen Server und liest keine Kundendaten; was einen Server braucht, läuft in der <a href="${VERWALTUNG.zentrale}">Betreiber-Zentrale</a>.</p></div>`;

/**
 * The type application/json keeps the browser from running the settings as a script; verwaltung.ts
 * parses their text, found by the id einstellungen.
 */
export default {
  'verwaltung.html': html`<title>Velmaris · Verwaltung</title>
<link rel="stylesheet" href="/ui/layout.css">
<script src="/vl/vl.js"></script>
<script type="module" src="/ui/huelle.js"></script>
<script type="module" src="/icons.js"></script>
<script type="application/json" id="einstellungen">${einstellungen}</script>
<body class="vl" data-vl-schale="cockpit" data-vl-bereich="Verwaltung">
${gate}
<main class="arbeitsbereich"><div class="innen" data-ohne-reiter>${leiste}${bereich}</div></main>
</body>`.text,
};
