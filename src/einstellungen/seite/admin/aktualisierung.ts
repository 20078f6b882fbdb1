/*
 * Draws the update card in two independent halves: the program, whose installation restarts the
 * box, and the contents, which come without an installer. A button's handler sets a message in a
 * module variable, draws, waits for the operator's request and then sets the outcome. Those
 * variables are all that carries a step from one drawing to the next. In the contents half, the
 * state fetched from /api/inhalt shows through whenever no message is set.
 */
import { html, nothing } from 'lit-html';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type {
  Inhaltsantwort,
  Inhaltsstand,
  Leerlaufurteil,
  Updateantwort,
} from '../../../huelle/gemeinsam/version.ts';
import { grundVon, holen } from '../../../seite/netz.ts';
import type { Karte } from './karte.ts';
import { betreiberquelle, taste, zeichnen } from './konsole.ts';

export const inhalt = betreiberquelle<Inhaltsstand>('/api/inhalt');

function inhaltswort({ verfuegbar, meldung, laeuft, nachgeladen }: Inhaltsstand): string {
  if (!verfuegbar) {
    const woher = nachgeladen ? 'nachgeladen' : 'aus dem Programm';
    return `${meldung || `läuft ${laeuft}`} · ${woher}`;
  }
  const { version, size } = verfuegbar;
  // Asked before the lock, so a version that is locked and also needs the installer is reported as
  // needing the installer.
  if (verfuegbar.nurMitInstaller) return `Fassung ${version} braucht das große Paket`;
  return verfuegbar.gesperrt
    ? meldung
    : `Fassung ${version} liegt bereit${size ? ` (${size})` : ''}`;
}

/** Says how the last step went, until the next one. */
let inhaltsmeldung = '';
/**
 * Hides the load button after a successful load, because the state fetched earlier may still name
 * that version. A new check clears it.
 */
let eingespielt = false;

async function inhaltPruefen() {
  inhaltsmeldung = 'wird geprüft …';
  eingespielt = false;
  zeichnen();
  // Success leaves the message empty, which lets the state loaded next show through. After a
  // failure 'nicht erreichbar' covers that state until another step sets a new message.
  inhaltsmeldung = await alsBetreiber('/api/inhalt?pruefen=1').then(
    () => '',
    () => 'nicht erreichbar',
  );
  await inhalt.laden();
}

async function inhaltLaden() {
  inhaltsmeldung = 'lädt …';
  zeichnen();
  try {
    const { nichts, dateien } = await alsBetreiber<Inhaltsantwort>(
      '/api/inhalt/einspielen',
      'POST',
    );
    eingespielt = true;
    inhaltsmeldung = nichts
      ? 'Alles aktuell.'
      : `Eingespielt (${dateien ?? 0} Dateien) — wird beim nächsten ruhigen Moment übernommen.`;
  } catch (fehler) {
    inhaltsmeldung = `Fehlgeschlagen: ${grundVon(fehler)}`;
  }
  zeichnen();
}

function inhalte() {
  const { da } = inhalt;
  const neu = da?.verfuegbar;
  // `eingespielt` also turns true when the answer was that nothing had to be loaded, so the button
  // goes in that case too.
  const ladbar = neu && !neu.gesperrt && !neu.nurMitInstaller && !eingespielt;
  const stand = da ? inhaltswort(da) : 'nicht erreichbar';
  return html`<p class="leise">Seiten und Logik (etwa 0,5 MB) kommen ohne Installer und brauchen einen Neustart.</p>
    <p role="status">${inhaltsmeldung || stand}</p>
    <div class="knoepfe">${taste('Prüfen', inhaltPruefen)}${ladbar ? taste('Jetzt laden', inhaltLaden) : nothing}</div>`;
}

let programmstand = '';
let neueFassung = false;

const ruhegrund = async () => {
  const urteil = await holen<Leerlaufurteil>('/api/leerlauf');
  if (!urteil) return '';
  return urteil.grund || (urteil.jetztInstallieren ? 'Die Box ruht.' : 'Wartet.');
};

async function suchen() {
  programmstand = 'Suche …';
  zeichnen();
  try {
    const { neueVersion, grund } = await alsBetreiber<Updateantwort>('/api/update/pruefen', 'POST');
    // Set only once an answer is there: a search that fails before this leaves an earlier find on
    // offer.
    neueFassung = Boolean(neueVersion);
    if (neueVersion) {
      programmstand = `Neue Fassung ${neueVersion.version} gefunden.\n${await ruhegrund()}`;
    } else {
      // A reason without a new version means that the search itself did not work, which must not
      // read as being up to date.
      programmstand = grund
        ? `Die Suche ging nicht: ${grund}`
        : 'Diese Box ist auf dem neuesten Stand.';
    }
  } catch (fehler) {
    programmstand = `Die Auskunft ist gerade nicht erreichbar: ${grundVon(fehler)}`;
  }
  zeichnen();
}

async function einspielen() {
  const ja = await fragen({
    titel: 'Fortfahren?',
    text: 'Die Box wird dabei neu gestartet. Laufende Aufnahmen brechen ab.',
    ja: 'Jetzt einspielen',
  });
  if (!ja) return;
  programmstand = 'Wird eingespielt – die Box startet gleich neu …';
  zeichnen();
  // Success sets no message of its own, since the restart announced above is what follows; only a
  // refusal replaces that text.
  await alsBetreiber('/api/update/einspielen', 'POST').catch((fehler) => {
    programmstand = `Ging nicht: ${grundVon(fehler)}`;
    zeichnen();
  });
}

export const AKTUALISIERUNG: Karte = {
  titel: 'Aktualisierung',
  text: 'Die Box prüft von selbst und spielt ein, sobald niemand sie benutzt.',
  teile: [
    {
      titel: 'Programm',
      // Drawn by a function, so that each drawing reads the present `programmstand` and
      // `neueFassung` instead of their values at import.
      eigenes: () => html`<p class="zeilen" role="status">${programmstand}</p>
        <div class="knoepfe">${taste('Jetzt nach Updates suchen', suchen)}
          ${neueFassung ? taste('Jetzt einspielen und neu starten', einspielen, 'knopf--haupt') : nothing}</div>`,
    },
    { titel: 'Inhalte', eigenes: inhalte },
  ],
};
