/*
 * Draws the page that shows a box's update state, its key and its data folder, and on which a
 * request to support is written. One reading gathers all answers into a single Lage, and the
 * drawing at the end passes it to one function per card. What the user changes lives beside it in
 * module variables, so a new reading does not wipe a half-written request. Handlers change those
 * variables and call seite.neu() to draw again, or seite.laden() where the box has to be asked
 * anew.
 */
import { html, nothing } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { zeile, zustand } from '../../cockpit/public/ui/konsole.ts';
import { wahl } from '../../cockpit/seite/dialog.ts';
import { type Feld, feld } from '../../cockpit/seite/felder.ts';
import { datenflaeche } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber, nachKennung } from '../../cockpit/seite/schluessel.ts';
import { geraetLesen, speichern } from '../../cockpit/seite/speichern.ts';
import { BOXSTAND } from '../../cockpit/seite/wege.ts';
import { datum } from '../../cockpit/seite/worte.ts';
import { SUPPORT } from '../../gemeinsam/konfiguration.ts';
import type { Updateantwort, Version } from '../../huelle/gemeinsam/version.ts';
import type { Boxstatus, Lizenz } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import type { Diagnoseantwort } from '../../zentrale/gemeinsam/diagnose.ts';
import { DATENORDNER_HILFE, type Datenordner } from '../gemeinsam/datenordner.ts';
import { KONTAKT_HOECHSTENS, TEXT_HOECHSTENS } from '../gemeinsam/meldung.ts';
import type { Pruefantwort } from '../gemeinsam/pruefung.ts';
import { type Anfrage, supportAnfrage } from '../seite/supportanfrage.ts';

HuelleCockpit({ titel: 'Update & Support', beiwerk: 'An dieser Box' });

/**
 * The first text of a pair goes into the request and the button's tooltip, the second is the
 * button's label. The first pair is also the choice the page starts with.
 */
const ARTEN: [wert: string, text: string][] = [
  ['Technik an der Box', 'Technik'],
  ['Frage zur Bedienung', 'Bedienung'],
  ['Vorlage oder Design', 'Design'],
  ['Etwas fehlt / Idee', 'Idee'],
];
const DIAGNOSE: Feld = {
  art: 'schalter',
  titel: 'Diagnose der Box anhängen',
  hilfe: 'Version, Kamera, Drucker, Fehlerprotokoll — keine Fotos, keine Gästedaten.',
};

/** Each source fails alone, and says so in its own place; without the first the box is silent. */
async function lesen() {
  // Awaited by itself, so none of the requests below starts before it is done. The seven then run
  // side by side, and their results are taken by position: names and calls must keep the same
  // order.
  await nachKennung();
  const [s, license, version, status, diagnose, pruefung, daten] = await Promise.all([
    geraetLesen(),
    holen<Lizenz>('/api/license'),
    holen<Version>('/api/version'),
    holen<Boxstatus>('/api/status'),
    holen<Diagnoseantwort>('/api/diagnose'),
    holen<Pruefantwort>('/api/selbstpruefung'),
    holen<Datenordner>('/api/support/datenordner'),
  ]);
  // Only a stored false switches the search off; a box without this setting counts as searching.
  // Each reading overwrites the switch with what is stored.
  sucheSelbst = s.update?.pruefen !== false;
  return { license, version, neu: status?.neueVersion?.version, diagnose, pruefung, daten };
}
/**
 * Follows from what lesen returns, so a source added there is known to every card at once.
 */
type Lage = Awaited<ReturnType<typeof lesen>>;

/**
 * Kept outside the Lage so that a press on the switch shows at once, before the box has answered.
 */
let sucheSelbst = true;
let sucht = false;
let mitDiagnose = true;
/**
 * The form's fields write into this one object and the mail is made from it. It is changed in
 * place, never replaced.
 */
const anfrage: Anfrage = { art: ARTEN[0]![0], betreff: '', text: '', kontakt: '' };

/**
 * Shows the new position first and saves afterwards. If saving fails, the switch goes back to the
 * opposite of what was asked, which is where it stood before.
 */
async function selbstSuchen(pruefen: boolean) {
  sucheSelbst = pruefen;
  seite.neu();
  try {
    await speichern({ update: { pruefen } });
    meldung(pruefen ? 'Sucht selbst nach Updates' : 'Sucht nicht mehr selbst');
  } catch {
    // The refusal is shown already.
    sucheSelbst = !pruefen;
    // Without this drawing the switch would go on showing the position that was refused.
    seite.neu();
  }
}

/**
 * Asks the box to look for an update now. The flag sucht locks the button and changes its label
 * while the request is under way, so a second search cannot be started from it.
 */
async function suchen() {
  sucht = true;
  seite.neu();
  try {
    const { neueVersion, grund } = await alsBetreiber<Updateantwort>(
      '/api/update/pruefen',
      'POST',
      {},
    );
    // A search can fail although the request itself succeeded; the answer then carries a reason.
    // Thrown here, it ends in the same message as a failed request.
    if (grund) throw new Error(grund);
    const gefunden = neueVersion && `Version ${neueVersion.version} gefunden`;
    meldung(gefunden || 'Kein neueres Update gefunden');
  } catch (fehler) {
    meldung(`Suche fehlgeschlagen: ${grundVon(fehler)}`, 'fehler');
  }
  // Reached after success and failure alike, because the catch above ends the error. It must come
  // before the reading: otherwise the page would be drawn with the button still locked. The
  // reading also fetches the status again, from which the card learns of a version just found.
  sucht = false;
  await seite.laden();
}

async function einspielen() {
  const ja = await wahl({
    titel: 'Update jetzt einspielen?',
    text: 'Die Box startet dabei neu — nicht während Gäste fotografieren.',
    optionen: [{ wert: true, text: 'Jetzt einspielen' }],
  });
  // The dialog's one option yields true; whatever else it answers with ends here, and the box does
  // not restart.
  if (!ja) return;
  try {
    await alsBetreiber('/api/update/einspielen', 'POST', {});
    meldung('Update wird eingespielt, die Box startet neu');
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
}

function updates({ version, neu, license }: Lage) {
  const installiert = version
    ? `velmaris ${version.version}${version.edition ? ` · ${version.edition}` : ''}`
    : '—';
  // Without a new version the variable neu is undefined, and it is so too when the status could
  // not be read. The sentence therefore speaks of the last check and not of this moment.
  const neueste = neu
    ? `${neu} liegt bereit`
    : 'Diese Box ist auf dem neuesten Stand — soweit sie es zuletzt prüfen konnte.';
  return html`<section class="karte">
    <h2>Updates</h2>
    ${zeile('Installiert', installiert)}
    ${zeile('Neueste Version', neueste, neu ? zustand('warn', 'Update da') : zustand('gut', 'aktuell'))}
    ${feld(
      {
        art: 'schalter',
        titel: 'Selbst nach Updates suchen',
        hilfe: 'Eingespielt wird nur, wenn die Box ruht — nie während einer Aufnahme.',
        // Other devices may look, but not change it.
        gesperrt: !license,
      },
      sucheSelbst,
      (an) => selbstSuchen(an === true),
    )}
    <div class="knoepfe">
      <button type="button" class="knopf" ?disabled=${sucht} @click=${suchen}>
        ${sucht ? 'Sucht …' : 'Jetzt nach Updates suchen'}</button>
      ${neu ? html`<button type="button" class="knopf knopf--haupt" @click=${einspielen}>Update einspielen</button>` : nothing}
    </div>
  </section>`;
}

/**
 * Where the clipboard refuses, the user is told to mark the key by hand; it stands on the page as
 * plain text.
 */
async function kopieren(kennung: string) {
  if (await inZwischenablage(kennung)) meldung('Kennung kopiert');
  else meldung('Kopieren geht hier nicht — bitte markieren.', 'fehler');
}

/**
 * On a device that is not given the licence, the card stays but shows a sentence in place of the
 * key, and both the date and the copy button fall away.
 */
function geraetekennung({ license }: Lage) {
  const seit = license && datum(license.created);
  return html`<section class="karte">
    <h2>Gerätekennung</h2>
    <p>Diese Kennung brauchen Fernbedienung, iPad und der Support, um diese Box zu erreichen.</p>
    <div class="k-zeile">
      <div class="k-text">
        <b class=${license ? 'ziffern' : ''}>${license?.key ?? 'nur am Gerät selbst sichtbar'}</b>
        ${seit ? html`<span>angelegt am ${seit}</span>` : nothing}
      </div>
      ${license ? html`<button type="button" class="knopf" @click=${() => kopieren(license.key)}>Kopieren</button>` : nothing}
    </div>
    <p class="leise">Nur hier am Gerät sichtbar. Wer sie kennt, kann die Box im Netz steuern — gib sie nur weiter, wem du die Box anvertraust.</p>
  </section>`;
}

const datenordner = ({ daten }: Lage) => html`<section class="karte" id="daten" ${ref(anspringen)}>
  <h2>Wo alles liegt</h2>
  <div class="k-zeile"><div class="k-text"><b>${daten?.ordner ?? 'Steht nur am Rechner der Box.'}</b></div></div>
  <p class="leise">${DATENORDNER_HILFE}</p>
</section>`;

/**
 * Takes over from the browser, since the form is marked novalidate. A field holding only spaces
 * counts as empty, and the first such field in page order gets the focus, so the user lands where
 * something is missing.
 */
function abschicken(e: Event, { diagnose }: Lage) {
  e.preventDefault();
  const leeres = (e.target as HTMLFormElement).querySelectorAll<HTMLInputElement>(
    'input, textarea',
  );
  const luecke = [...leeres].find(({ value }) => !value.trim());
  if (luecke) {
    meldung('Bitte alle drei Felder ausfüllen.', 'fehler');
    luecke.focus();
    return;
  }
  // Leads to the address that supportAnfrage makes of the request; nothing is posted to the box.
  // The diagnosis is left out when its switch is off and also when it could not be read, so a
  // failed diagnosis does not block the request.
  location.href = supportAnfrage(anfrage, mitDiagnose ? (diagnose?.text ?? '') : '');
}

function anfrageSchreiben(lage: Lage) {
  // Ties one field to the property of the same name in anfrage: the field shows that value and
  // writes each change back before the page is drawn again. A new text field therefore needs a
  // property in Anfrage first.
  const eingabe = (name: keyof Anfrage, was: Feld) =>
    feld(was, anfrage[name], (wert) => {
      anfrage[name] = String(wert);
      seite.neu();
    });
  // The submit handler gets the Lage of this drawing, because the diagnosis comes from there and
  // not from the module's variables. The buttons for the kind carry type="button", as they would
  // otherwise submit the form; the last button has no type and so does submit it.
  return html`<form class="karte" novalidate @submit=${(e: Event) => abschicken(e, lage)}>
    <h3>Anfrage schreiben</h3>
    <div class="feld" role="group" aria-label="Art der Anfrage">
      <b>Worum geht es?</b>
      <span class="k-wahl">${ARTEN.map(
        ([art, text]) => html`
          <button type="button" aria-pressed=${art === anfrage.art ? 'true' : 'false'} title=${art}
            @click=${() => {
              anfrage.art = art;
              seite.neu();
            }}>${text}</button>`,
      )}</span>
    </div>
    ${eingabe('betreff', { art: 'text', titel: 'Betreff', laenge: 120 })}
    ${eingabe('text', {
      art: 'text',
      titel: 'Was ist passiert?',
      zeilen: 5,
      laenge: TEXT_HOECHSTENS,
      beispiel: 'Was wolltest du tun, was ist stattdessen passiert?',
    })}
    ${eingabe('kontakt', {
      art: 'text',
      titel: 'Wie erreichen wir dich?',
      laenge: KONTAKT_HOECHSTENS,
      beispiel: 'E-Mail oder Telefon',
    })}
    ${feld(DIAGNOSE, mitDiagnose, (an) => {
      mitDiagnose = an === true;
      seite.neu();
    })}
    <div class="knoepfe"><button class="knopf knopf--haupt">Per E-Mail senden</button></div>
    <p class="leise">Dein Mailprogramm öffnet sich mit allem ausgefüllt. So siehst du genau, was rausgeht; die Box selbst sendet nichts.
      Ohne Mailprogramm an dieser Box schreibst du an <b>${SUPPORT}</b>.</p>
  </form>`;
}

/**
 * Puts the self-check into one line. If the point Drucker fails with the text "kein Papier" and
 * two others are good, the line is "Drucker: kein Papier"; several failures are joined by dots.
 * Good points are counted only when nothing failed.
 */
function pruefergebnis(pruefung: Pruefantwort | null): string {
  if (!pruefung) return 'nicht abrufbar';
  const schlecht = pruefung.punkte.filter(({ gut }) => !gut);
  return schlecht.length > 0
    ? schlecht.map(({ name, text }) => `${name}: ${text}`).join(' · ')
    : `Alles in Ordnung (${pruefung.punkte.length} Punkte geprüft).`;
}

function selbstNachsehen({ pruefung }: Lage) {
  const hin = (titel: string, text: string, knopf: string, ziel: string) => html`
    <div class="k-zeile">
      <div class="k-text"><b>${titel}</b><span>${text}</span></div>
      <a class="knopf" href=${ziel}>${knopf}</a>
    </div>`;
  return html`<section class="karte">
    <h3>Erst selbst nachsehen</h3>
    ${zeile('Box prüft sich selbst', pruefergebnis(pruefung))}
    ${hin('Hilfe-Center', 'Kamera, Drucker, Kiosk, Teilen — Schritt für Schritt.', 'Öffnen', '/hilfe.html')}
    ${hin('Zustand der Box', 'Bereit-Prüfung, Bildschirme und Diagnose.', 'Ansehen', BOXSTAND)}
  </section>`;
}

/** The section that a link names is not there yet when the browser looks for it. */
function anspringen(abschnitt?: Element) {
  // The hash begins with its sign, so the section with the id daten answers to a link ending in
  // #daten. The element can be undefined, because lit also calls a ref when its element goes.
  if (abschnitt && location.hash === `#${abschnitt.id}`) {
    // The call comes while lit is still drawing; by the next frame the rest of the page is in
    // place and the position is right.
    requestAnimationFrame(() => abschnitt.scrollIntoView());
  }
}

/**
 * Stands last, since drawing uses the constants and variables above. The functions before it may
 * name seite all the same, because they touch it only in handlers that run after this line.
 */
const seite = datenflaeche(
  element('seite'),
  lesen,
  (lage) => html`
    <header class="k-einleitung">
      <h1>Update & Support</h1>
      <p>Ob diese Box auf dem neuesten Stand ist, und wie du Hilfe bekommst.</p>
    </header>
    <div class="raster">${updates(lage)}${geraetekennung(lage)}${datenordner(lage)}</div>
    <div class="k-abschnitt" id="support" ${ref(anspringen)}>
      <h2>Hilfe bekommen</h2>
      <p>Mit Diagnose im Anhang geht es am schnellsten.</p>
    </div>
    <div class="raster">${anfrageSchreiben(lage)}${selbstNachsehen(lage)}</div>`,
  6,
);
