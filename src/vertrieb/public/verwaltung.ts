/*
 * Signs a member in through the web host and then shows the administration with its list of
 * versions. On load the address is checked first for a returning sign-in, whose code is exchanged
 * for a token; without one, a session remembered in this tab is tried again. Both ways end in
 * unlock, which uncovers the page and loads the versions with the token. Failures on the way in
 * lead back to the sign-in card, and a sign-in that fails there also gives its reason.
 */
import { html, render } from 'lit-html';
import { element } from '../../seite/bau.ts';
import {
  type Anmeldung,
  type Ausgabe,
  neueAnmeldung,
  type Webwirt,
  webwirt,
} from '../seite/webwirt.ts';

interface Sitzung {
  email: string;
  name: string;
  token: string;
  /** Milliseconds since the epoch. */
  exp: number;
}

const ANMELDUNG = 'velmarisOauth';
const SITZUNG = 'velmarisAdminSession';
/**
 * Seconds, 14400 in all; used when the host's answer carries no expires_in.
 */
const GILT_S = 4 * 60 * 60;
const OHNE_VERSION = '—';

const einstellungen: Webwirt = JSON.parse(element('einstellungen').textContent!);
const wirt = webwirt(einstellungen);
const knopf = element<HTMLButtonElement>('glogin');
/**
 * Kept because beschaeftigt overwrites the label, and abweisen has to put it back for the next
 * attempt.
 */
const beschriftung = knopf.textContent!;

/** Both records end with the browser tab. */
function gemerkt<T>(schluessel: string): Partial<T> {
  try {
    // A missing record, broken JSON and a stored null all come back as an empty object, so callers
    // must check the fields that they need.
    return JSON.parse(sessionStorage.getItem(schluessel) ?? '') ?? {};
  } catch {
    return {};
  }
}
const merken = (schluessel: string, wert: Anmeldung | Sitzung) =>
  sessionStorage.setItem(schluessel, JSON.stringify(wert));
const vergessen = (schluessel: string) => sessionStorage.removeItem(schluessel);

const hatZutritt = (email: string) => einstellungen.zutritt.includes(email);

function beschaeftigt(text: string): void {
  knopf.disabled = true;
  knopf.textContent = text;
  element('gerr').textContent = '';
}
function abweisen(grund: string): void {
  knopf.disabled = false;
  knopf.textContent = beschriftung;
  element('gerr').textContent = grund;
}

async function startLogin(): Promise<void> {
  beschaeftigt('Weiterleitung …');
  try {
    const anmeldung = neueAnmeldung();
    // Stored before leaving, because handleCallback runs in a fresh page load and needs the same s
    // and v again.
    merken(ANMELDUNG, anmeldung);
    location.assign(await wirt.anmeldeseite(anmeldung));
  } catch {
    abweisen('Anmeldung konnte nicht gestartet werden.');
  }
}

/** Whether the web host's sign-in page sent the visitor here, however that ends. */
function handleCallback(): boolean {
  const zurueck = new URLSearchParams(location.hash.slice(1));
  const code = zurueck.get('code');
  if (!code) return false;
  const { s, v } = gemerkt<Anmeldung>(ANMELDUNG);
  // Forgotten before the comparison, so one record serves a single return, whether that succeeds
  // or not.
  vergessen(ANMELDUNG);
  // The code is worth a sign-in: it stays neither in the address bar nor in the history.
  history.replaceState(null, '', location.pathname);
  beschaeftigt('Anmeldung wird geprüft …');
  // The state in the address must equal the s remembered in this tab; otherwise the code is not
  // redeemed. einlassen runs on without being awaited and reports its own failures.
  if (s && v && s === zurueck.get('state')) einlassen(code, v);
  else abweisen('Sicherheitsprüfung fehlgeschlagen. Bitte erneut anmelden.');
  return true;
}

async function einlassen(code: string, verifier: string): Promise<void> {
  try {
    const { access_token: token, expires_in } = await wirt.einloesen(code, verifier);
    const mitglied = await wirt.mitglied(token);
    if (!hatZutritt(mitglied.email)) {
      abweisen('Dieses Konto hat keinen Zutritt zur Verwaltung.');
      return;
    }
    // Seconds become milliseconds: an expires_in of 3600 puts exp 3600000 ms after now.
    const sitzung = { ...mitglied, token, exp: Date.now() + (expires_in ?? GILT_S) * 1000 };
    merken(SITZUNG, sitzung);
    unlock(sitzung);
  } catch {
    abweisen('Anmeldung fehlgeschlagen. Bitte erneut versuchen.');
  }
}

async function restore(): Promise<void> {
  const { email = '', exp = 0, name = '', token } = gemerkt<Sitzung>(SITZUNG);
  // Asks the host anew, so a session also ends when its token is refused or its address is no
  // longer in zutritt. It is called only after the token has been found, which is what the
  // exclamation mark relies on. A failed request counts as no access.
  const gilt = async () => hatZutritt((await wirt.mitglied(token!)).email);
  if (token && exp > Date.now() && (await gilt().catch(() => false))) {
    unlock({ email, exp, name, token });
  } else vergessen(SITZUNG);
}

function unlock({ email, name, token }: Sitzung): void {
  element('gate').hidden = true;
  element('topbar').hidden = false;
  element('app').hidden = false;
  element('whoami').textContent = name || email;
  loadVersions(token);
}

async function logout(ereignis: Event): Promise<void> {
  ereignis.preventDefault();
  // Comes before the request, so that the reload after a failure finds no session and stays at the
  // sign-in card.
  vergessen(SITZUNG);
  try {
    location.assign((await wirt.abmeldeseite()) || '/index.html');
  } catch {
    location.reload();
  }
}

const zeile = ({ current, released, version }: Ausgabe) =>
  html`<li><b>${version || OHNE_VERSION}</b><span>${current === true ? '★ aktuell' : released}</span></li>`;

function versionen(ausgaben: Ausgabe[]) {
  // The first entry marked as current leads; if none is marked, the first of the list does. An
  // empty list leaves kopf undefined and gets the notice instead.
  const kopf = ausgaben.find(({ current }) => current === true) ?? ausgaben[0];
  if (!kopf) return html`<p class="leise">Noch keine Version hinterlegt.</p>`;
  return html`<p class="fassung"><b>${kopf.version || OHNE_VERSION}</b> <span>${kopf.released}</span></p>
    ${kopf.notes && html`<p class="notizen">${kopf.notes}</p>`}
    <ul>${ausgaben.map(zeile)}</ul>`;
}

async function loadVersions(token: string): Promise<void> {
  const inhalt = await wirt
    .ausgaben(token)
    .then(versionen, () => html`<p class="leise">Konnte Versionen nicht laden.</p>`);
  const ort = element('verBody');
  // The loading line came with the page and not from lit-html, so it is removed first and cannot
  // stand beside the list.
  ort.replaceChildren();
  render(inhalt, ort);
}

element<HTMLAnchorElement>('verEdit').href = einstellungen.dashboard;
knopf.addEventListener('click', startLogin);
element('logout').addEventListener('click', logout);
// restore must not run during a return from the host: it would forget or unlock a session while
// einlassen is still deciding.
if (!handleCallback()) restore();
