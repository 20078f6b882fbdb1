/*
 * Draws the pages that stand beside the website: imprint, privacy text and the state of one
 * request. rechtSeite puts one of the two legal texts into a frame with a button back; statusSeite
 * turns the reported status into a step among STATIONEN, a sentence from satzZu and fitting
 * buttons. Both give a main element with the id oben, which takes the place of the website's own.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { datumLang, istTag } from '../../../gemeinsam/tage.ts';
import { vornameVon } from '../../../vermietung/gemeinsam/vorname.ts';
import type { Anfragestand } from '../seitendaten.ts';
import { knopf } from './rahmen.ts';
import { absatz, istHttps, telLink, type Zeichnung } from './zeichnung.ts';

/** A block of the operator's own lines. */
const zeilen = (titel: string, ...texte: (string | false)[]) => {
  // Empty lines drop out; if none is left, the result is false and the heading goes as well.
  const da = texte.filter(Boolean);
  return da.length > 0 && html`<h2>${titel}</h2><p class="ws-zeilen">${da.join('\n')}</p>`;
};

function impressum({ w }: Zeichnung): Markup {
  const { anschrift, name, ustid, verantwortlich } = w.impressum;
  // The contact details of the website stand in for an e-mail or phone number that the imprint
  // lacks. This has to come before the check for completeness, which looks at the result.
  const email = w.impressum.email || w.kontakt.email;
  const telefon = w.impressum.telefon || w.kontakt.telefon;
  return html`
    <h1>Impressum</h1>
    ${(!name || !anschrift || !email) && absatz('Das Impressum ist noch nicht vollständig.', 'ws-meldung')}
    ${zeilen('Angaben gemäß § 5 DDG', name, anschrift)}
    ${zeilen('Kontakt', telefon && `Telefon: ${telefon}`, email && `E-Mail: ${email}`)}
    ${zeilen('Umsatzsteuer-ID', ustid)}
    ${zeilen('Verantwortlich für den Inhalt', verantwortlich)}`;
}

const datenschutz = ({ w }: Zeichnung): Markup => html`
  <h1>Datenschutz</h1>
  ${
    w.datenschutz
      ? absatz(w.datenschutz, 'ws-zeilen')
      : absatz('Die Datenschutzerklärung fehlt noch.', 'ws-meldung')
  }`;

export const rechtSeite = (z: Zeichnung, recht: 'impressum' | 'datenschutz'): Markup => html`
  <main id="oben" class="ws-recht" data-abschnitt="recht"><div class="ws-innen">
    ${recht === 'impressum' ? impressum(z) : datenschutz(z)}
    ${knopf('#oben', 'Zurück zur Startseite', 'ws-knopf--rand')}
  </div></main>`;

/**
 * The order is the progress that the customer sees: the position of a status is its step, so a
 * further station has to go in at its place in time.
 */
const STATIONEN = [
  ['eingegangen', 'Anfrage gesendet'],
  ['angefragt', 'Liegt bei uns'],
  ['bestätigt', 'Zugesagt'],
  ['abgeschlossen', 'Feier vorbei'],
] as const;

/**
 * Statuses that end a request early. The last station drawn then bears one of these names instead
 * of its own.
 */
const ENDE: Readonly<Record<string, string>> = {
  abgelehnt: 'Leider abgesagt',
  storniert: 'Storniert',
};

const SAETZE: Readonly<Record<string, string>> = {
  eingegangen:
    'Ihre Anfrage ist angekommen und wartet darauf, dass wir sie abholen. Das dauert meist nur Minuten.',
  angefragt:
    'Wir prüfen den Termin und melden uns per E-Mail. Sobald wir zusagen, sehen Sie es auch hier.',
  angebot:
    'Unser Angebot bekommen Sie per E-Mail. Sobald der Termin fest ist, sehen Sie es auch hier.',
  bestätigt: 'Der Termin steht. Wir freuen uns auf Ihre Feier!',
  abgelehnt: 'Für diesen Termin können wir leider nicht zusagen. Vielleicht passt ein anderer Tag?',
  storniert: 'Dieser Termin wurde storniert.',
};

function satzZu(status: string, mitGalerie: boolean, { ablauf }: Zeichnung['daten']): string {
  // 'angebot' is not a status but a second sentence for 'angefragt', used where the operator
  // answers requests with an offer.
  if (status === 'angefragt' && ablauf?.prozess === 'angebot') return SAETZE.angebot!;
  // A status without a sentence gives an empty text and not an error.
  if (status !== 'abgeschlossen') return eintrag(SAETZE, status) ?? '';
  return `Danke, dass wir dabei sein durften. ${
    mitGalerie
      ? 'Ihre Bilder sind online.'
      : 'Sobald die Bilder online sind, finden Sie den Link hier.'
  }`;
}

/** Where one request stands, for the customer who sent it. */
export function statusSeite(z: Zeichnung, anfrage: Anfragestand): Markup {
  // A request without a status counts as just received.
  const gemeldet = anfrage.status || 'eingegangen';
  // The operator may mark the party as done days later.
  const gefeiert = gemeldet === 'bestätigt' && istTag(anfrage.datum) && anfrage.datum < z.heute;
  // A confirmed request counts as finished from the day after the party: with the date 2026-05-02
  // it changes on 2026-05-03, and on the day itself it is still confirmed. Days written this way
  // sort as text just as they do in time.
  const status = gefeiert ? 'abgeschlossen' : gemeldet;
  const ende = eintrag(ENDE, status);
  // An ended request stops at the second station. For an unknown status findIndex gives -1, which
  // Math.max lifts to 0, so the first station is the current one and the list never lacks one.
  const schritt = ende
    ? 1
    : Math.max(
        0,
        STATIONEN.findIndex(([id]) => id === status),
      );
  // With undefined as its end, slice keeps all four stations; an ending keeps two. For 'bestätigt'
  // the step is 2, so two stations are reached, the third is current and the fourth lies ahead.
  const stationen = STATIONEN.slice(0, ende ? schritt + 1 : undefined).map(([, name], n) => {
    if (n > schritt) return html`<li>${name}</li>`;
    if (n < schritt) return html`<li class="erreicht">${name}</li>`;
    return html`<li class="${ende ? 'ende' : 'jetzt'}" aria-current="step">${ende ?? name}</li>`;
  });
  // Only an https address becomes a link. Otherwise the value is falsy, which removes the button
  // and makes satzZu say that the pictures are still to come.
  const galerie = istHttps(anfrage.galerie) && anfrage.galerie;
  const tag = datumLang(anfrage.datum);
  const vorname = vornameVon(anfrage.vorname ?? '');
  const { email, telefon } = z.w.kontakt;
  return html`
    <main id="oben" class="ws-status" data-abschnitt="status" data-status="${status}"><div class="ws-innen">
      <h1>${vorname ? `Hallo ${vorname}, hier` : 'Hier'} steht Ihre Anfrage.</h1>
      <ol class="ws-stationen" aria-label="Stand der Anfrage">${stationen}</ol>
      ${absatz(satzZu(status, Boolean(galerie), z.daten), 'ws-text')}
      <dl>
        ${tag && html`<div><dt>Wunschtag</dt><dd>${tag}</dd></div>`}
        ${anfrage.paket && html`<div><dt>Paket</dt><dd>${anfrage.paket}</dd></div>`}
      </dl>
      <div class="ws-knoepfe">
        ${galerie && html`<a class="ws-knopf" href="${galerie}" target="_blank" rel="noopener">Zu den Bildern</a>`}
        ${ende && knopf(`${z.basis}#buchung`, 'Anderen Tag anfragen')}
        ${telefon && knopf(telLink(telefon), 'Anrufen', 'ws-knopf--rand')}
        ${email && knopf(`mailto:${email}`, 'E-Mail schreiben', 'ws-knopf--rand')}
      </div>
      <p class="ws-klein">Diese Seite gehört nur zu Ihrer Anfrage. Speichern Sie sich den Link, dann sehen Sie hier jederzeit den Stand.</p>
    </div></main>`;
}
