/*
 * Builds the account page with both of its outcomes already in the markup, signed in (kDa) and
 * signed out (kWeg), each hidden. konto.ts removes the loading message and reveals one of them,
 * then fills the elements by their ids. Without the script the message stays, and its text says
 * what to do.
 */
import { html, type Markup } from '../../gemeinsam/markup.ts';
import { held, knoepfe } from '../gemeinsam/bausteine.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Each id is written by konto.ts, the second entry is the label. Until then the tile shows a dash,
 * the same sign the script uses for an unknown count.
 */
const KACHELN = [
  ['zBoxen', 'BOXEN'],
  ['zBuchungen', 'BUCHUNGEN'],
  ['zAnfragen', 'ANFRAGEN'],
  ['zSessions', 'SESSIONS GESAMT'],
] as const;

/**
 * Signing out is a plain form post and needs no script; %2F is the encoded "/" to return to.
 */
const wer = html`<div class="vl-karte konto__wer"><div><p class="vl-eyebrow">ANGEMELDET ALS</p><h2 class="vl-titel-2" id="kName"></h2><p id="kMail"></p></div><span class="vl-badge" id="kRolle" hidden>BETREIBER</span>
<form method="post" action="/api/auth/logout?returnToUrl=%2F"><button class="vl-btn vl-btn--ghost" id="kAb">Abmelden</button></form></div>`;

const ueberblick = html`<div class="konto__ueberblick" id="kUeberblick" hidden><p class="vl-eyebrow">ÜBERBLICK</p>
<div class="konto__kacheln">${KACHELN.map(([id, was]) => html`<a class="vl-karte" href="/dashboard.html"><b id="${id}">—</b><span>${was}</span></a>`)}</div>
<a class="vl-weiter" href="/dashboard.html">Boxen und Buchungen verwalten</a></div>`;

/**
 * The first link already leads to the download page, so it works even when konto.ts finds no
 * direct address to put in.
 */
const software = html`<div class="vl-karte konto__software"><div><h2 class="vl-titel-2">Software auf die Box holen</h2><p>Auf dem Rechner der Box öffnen, installieren, fertig. <span id="kFassung"></span></p></div>
<div class="vl-reihe"><a class="vl-btn vl-btn--primary vl-btn--touch" id="kDirekt" href="/download.html">Herunterladen</a><a class="vl-btn vl-btn--auf-dunkel vl-btn--touch" href="/download.html">Alle Ausgaben</a></div></div>`;

/**
 * Hidden from the start, so neither state flashes up before the account has answered.
 */
const zustand = (id: string, ...inhalt: Markup[]) =>
  html`<section class="konto" id="${id}" hidden>${inhalt}</section>`;

export default {
  'konto.html': werbeseite({
    titel: 'Meine Zentrale – velmaris',
    beschreibung: 'Das Konto mit Boxen, Buchungen und der aktuellen Software.',
    nichtSuchen: true,
    rahmen: 'konto',
    inhalt: html`${held({
      auge: 'MEINE ZENTRALE',
      titel: 'Euer Konto und eure Boxen',
      text: 'Was gebucht ist, was gerade läuft und die Software für die nächste Box.',
    })}<div class="vl-sec">
<p class="vl-karte" id="kMeldung" role="status">Zentrale wird geladen … Bleibt dieser Text stehen, ist die Verbindung unterbrochen — dann hilft ein Neuladen der Seite.</p>
${zustand('kDa', wer, ueberblick, software)}${zustand(
  'kWeg',
  html`<h2 class="vl-titel-2">Nicht angemeldet</h2><p class="vl-lead">Nach der Anmeldung stehen hier euer Konto, eure Boxen und der Download.</p>`,
  knoepfe([['Anmelden oder Konto anlegen', '/anmelden']]),
)}</div>`,
  }),
};
