/*
 * Builds the static sign-in page from two halves: a text with three counters and a card with the
 * form. Nothing here signs anybody in. The ids and the data attribute are the contract with the
 * page's script, which looks the elements up by them, so both have to change together.
 */
import { PLATTFORM } from '../../gemeinsam/konfiguration.ts';
import { html } from '../../gemeinsam/markup.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * The script writes its numbers into these ids. Until then each shows a dash, so a number still on
 * its way does not look like a zero.
 */
const ZAEHLER = [
  ['zBoxen', 'BOXEN GEKOPPELT'],
  ['zSessions', 'SESSIONS HEUTE'],
  ['zBuchungen', 'OFFENE BUCHUNGEN'],
] as const;

const cockpit = html`<div class="vl-held__text">
<a class="anmeldung__marke" href="/"><img src="/assets/velmaris-mark.svg" alt="" width="40" height="40">velmaris</a>
<p class="vl-eyebrow">COCKPIT</p>
<h1 class="vl-titel-2">Alles, was gerade läuft — in einem Fenster</h1>
<p class="vl-lead">Boxen und ihr Puls, Moderation, Druckschlange, Buchungen und Verträge stehen auf einer Seite. Mit derselben Anmeldung steuert ihr die Box vom Handy aus.</p>
<dl class="vl-zahlen anmeldung__zahlen">${ZAEHLER.map(([id, was]) => html`<div><dt>${was}</dt><dd id="${id}">–</dd></div>`)}</dl>
<p class="anmeldung__neu">NOCH KEIN KONTO? <a href="/kontakt">14 TAGE TESTEN</a></p></div>`;

/**
 * Carries the platform's host name to the script in data-plattform. With novalidate the browser
 * holds nothing back, so the script's own messages appear. The last button has no type and thus
 * submits, also on Enter, while the role and password buttons are marked as plain ones so that
 * they do not.
 */
const karte = html`<form class="vl-karte anmeldung" data-plattform="${PLATTFORM}" novalidate>
<h2 class="vl-titel-2">Anmelden</h2>
<div class="anmeldung__rollen" role="tablist" aria-label="Anmelden als"><button type="button" role="tab" id="anmBetreiber" aria-selected="true">Betreiber</button><button type="button" role="tab" id="anmKunde" aria-selected="false">Kunde</button></div>
<label class="vl-feld">E-Mail<input id="anmEmail" type="email" autocomplete="username" placeholder="E-Mail"></label>
<div class="vl-feld"><label for="anmPass">Passwort</label><span class="anmeldung__pass"><input id="anmPass" type="password" autocomplete="current-password"><button type="button" id="anmZeigen" aria-pressed="false">ANZEIGEN</button></span></div>
<div class="anmeldung__zeile"><label><input type="checkbox">Angemeldet bleiben</label><a href="/support">Passwort vergessen?</a></div>
<p id="anmMeldung" role="status"></p>
<button class="vl-btn vl-btn--primary vl-btn--touch" id="anmAb">Ins Cockpit</button></form>`;

export default {
  'anmelden.html': werbeseite({
    titel: 'Anmelden – velmaris Cockpit',
    beschreibung:
      'Anmelden im Cockpit: Boxen, Druck, Moderation und Buchungen auf einer Seite, am Rechner und am Handy.',
    rahmen: 'konto',
    inhalt: html`<section class="vl-sec vl-sec--ink vl-held">${cockpit}${karte}</section>`,
  }),
};
