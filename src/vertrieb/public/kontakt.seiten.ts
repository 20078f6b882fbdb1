/*
 * Builds the contact page: an enquiry form, the thank-you card that replaces it after sending, and
 * a block of direct contact data. The markup pieces are constants made once at load and joined in
 * the default export. kontakt.ts brings them to life: the names given to fehler, wahl, liste and
 * platz and the data-vl-ein values are the keys it shows, hides and fills by, so a rename has to
 * happen on both sides.
 */
import { KONTAKT, TELEFON } from '../../gemeinsam/konfiguration.ts';
import { html, type Inhalt } from '../../gemeinsam/markup.ts';
import { held, karten, punkte, teil } from '../gemeinsam/bausteine.ts';
import { liste } from '../gemeinsam/muster.ts';
import { platz, schalter, zeile } from '../gemeinsam/rechnung.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * One name serves twice: as id it is the target of the field's aria-describedby, as data-vl-ein it
 * is the key for showing the message. It starts hidden, and the text may itself be a platz, as
 * with mailErr, where the wording depends on what was typed.
 */
const fehler = (name: string, text: Inhalt) =>
  html`<small class="fehler" id="${name}" data-vl-ein="${name}" hidden>${text}</small>`;

/**
 * The script finds the buttons through the fieldset's data-vl-ein and takes the pressed button's
 * text as the answer, so a label such as "2–4" ends up in the enquiry as "Boxen: 2–4". With
 * versteckt left at false the interpolation is false, and html has to print nothing for it.
 */
const wahl = (ein: string, frage: string, antworten: readonly string[], versteckt = false) =>
  html`<fieldset class="wahl" data-vl-ein="${ein}"${versteckt && html` hidden`}><legend>${frage}</legend><div class="vl-reihe">${antworten.map((antwort) => schalter(`${ein}-${antwort}`, antwort))}</div></fieldset>`;

/**
 * The browser's own checks are off through novalidate; kontakt.ts checks name and mail itself and
 * writes into the error places. The two entries of the first list must keep the order and labels
 * of ANLIEGEN there, since a click is matched by its index, and the fields label, cls and an are
 * the ones the script refills. That list also has to stay ahead of the other switches in the form,
 * because focus returns to the n-th switch. The date question starts hidden as the preselected
 * entry is not the demo.
 */
const formular = html`<form class="vl-karte anfrage" data-vl-ein="form" novalidate>
<h2 class="vl-titel-3">${platz('titel', 'Angebot anfragen')}</h2>
<div class="vl-reihe">${liste(
  'anliegen',
  html`<button type="button" class="vl-schalter {{ m.cls }}" aria-pressed="{{ m.an }}">{{ m.label }}</button>`,
  [
    { label: 'Angebot anfragen', cls: 'on', an: 'true' },
    { label: 'Demo ansehen', cls: '', an: 'false' },
  ],
)}</div>
<div class="anfrage__paar">
<div><label class="vl-feld">Name<input data-vl-ein="name" maxlength="80" autocomplete="name" placeholder="Vor- und Nachname" aria-describedby="nameErr"></label>${fehler('nameErr', 'Bitte Namen angeben')}</div>
<label class="vl-feld"><span>Firma <i>optional</i></span><input data-vl-ein="firma" autocomplete="organization" placeholder="Firma (optional)"></label>
</div>
<div><label class="vl-feld">E-Mail<input data-vl-ein="mail" type="email" maxlength="120" autocomplete="email" placeholder="name@deine-firma.example" aria-describedby="mailErr"></label>${fehler('mailErr', platz('mailErrText', ''))}</div>
${wahl('istDemo', 'Wunschtermin', ['Di 10:00', 'Di 14:00', 'Mi 11:00', 'Do 16:00'], true)}
${wahl('boxen', 'Wie viele Boxen betreibt ihr?', ['1', '2–4', '5–10', 'mehr', 'noch keine'])}
<label class="vl-feld"><span>Wichtigster Anwendungsfall <i>optional</i></span><textarea data-vl-ein="text" rows="4" maxlength="1000" placeholder="z. B. Hochzeiten am Wochenende, zwei Boxen, Sofortdruck"></textarea><small class="anfrage__zaehler">${platz('zeichenT', '0 / 1000')}</small></label>
<label class="anfrage__ja"><input type="checkbox"><span>Ich habe die <a href="/datenschutz">Datenschutzhinweise</a> gelesen und bin mit der Kontaktaufnahme einverstanden.</span></label>
${fehler('dsErr', 'Ohne Einwilligung können wir nicht antworten')}
<button class="vl-btn vl-btn--primary vl-btn--touch" id="senden">${platz('btnT', 'Anfrage senden')}</button>
<p role="status">${platz('statusT', '')}</p></form>`;

/**
 * Stands beside the form, not in it, so that it can appear while the form is hidden. Its places
 * are empty until danken fills them, and tabindex -1 lets the script move focus here, which a
 * plain section would not accept.
 */
const danke = html`<section class="vl-karte anfrage" data-vl-ein="sent" hidden tabindex="-1"><span class="anfrage__haken" aria-hidden="true">✓</span>
<h2 class="vl-titel-2">${platz('dankT', '')}</h2><p>${platz('dankText', '')}</p>
<div class="anfrage__angaben"><p class="vl-eyebrow">DEINE ANGABEN</p>${zeile('Name', platz('vName', ''))}${zeile('E-Mail', platz('vMail', ''))}${zeile('Boxen', platz('vBoxen', ''))}${zeile('Anliegen', platz('vArt', ''))}</div>
<div class="anfrage__balken" aria-hidden="true"><i></i></div><small>ANTWORT WERKTAGS INNERHALB VON VIER STUNDEN</small>
<div class="vl-reihe"><a class="vl-btn vl-btn--primary" href="/download">Software laden</a><button type="button" class="vl-btn vl-btn--ghost" id="neu">Neue Anfrage</button></div></section>`;

/**
 * The number is shown with its spaces but linked without them: "0123 456" would become
 * tel:0123456.
 */
const direkt = html`<div class="direkt"><p class="vl-eyebrow">DIREKT</p><p><a href="mailto:${KONTAKT}">${KONTAKT}</a></p><p><a href="tel:${TELEFON.replaceAll(' ', '')}">${TELEFON}</a></p><p>Mo–Fr 9–18 Uhr. Für laufende Events gilt die Notfallnummer aus dem Cockpit, auch am Wochenende.</p></div>`;

/**
 * The key is the page's file name. Form and thank-you card go together into the picture slot of
 * the opening block, so one takes the other's place there.
 */
export default {
  'kontakt.html': werbeseite({
    titel: 'Kontakt – Testkonto oder Demo-Termin | velmaris',
    beschreibung:
      '14 Tage mit allen Modulen testen oder das laufende System in einer Demo ansehen. Antwort werktags innerhalb von vier Stunden.',
    stichworte: 'Fotobox Software testen, Demo, Angebot, Kontakt',
    inhalt: html`${[
      held({
        grund: 'ink',
        auge: 'TESTPHASE & DEMO',
        titel: '14 Tage, alles offen',
        text: 'Ein Testkonto mit allen 14 Modulen, ohne Wasserzeichen und ohne Kreditkarte. Wenn ihr mögt, zeigen wir euch das laufende System in 30 Minuten.',
        bild: html`<div>${formular}${danke}</div>`,
      }),
      html`<div class="vl-sec vl-duo">${punkte([
        'Läuft auf dem Rechner, den ihr schon habt',
        'Eure Testdaten bleiben, wenn ihr bleibt',
        'Endet von selbst, ohne Kündigung',
      ])}${direkt}</div>`,
      teil(
        { grund: 'white' },
        karten([
          {
            schild: 'UMSTIEG',
            titel: 'Vorlagen übernehmen',
            text: 'Schickt uns eure Layouts als Bild, wir zeigen euch, wie sie hier weiterleben.',
          },
          {
            schild: 'SCHULUNG',
            titel: 'Eine Stunde fürs Team',
            text: 'Aufbau, Feier, Abbau: danach kann es auch die Aushilfe.',
          },
          {
            schild: 'HARDWARE',
            titel: 'Empfehlung ohne Verkaufsinteresse',
            text: 'Wir verkaufen keine Kameras und sagen deshalb, welche genügt.',
            ziel: ['Anforderungen', '/support'],
          },
        ]),
      ),
    ]}`,
  }),
};
