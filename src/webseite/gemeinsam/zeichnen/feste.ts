/*
 * Draws the inside of the fixed sections of the page. Each drawing function takes the same
 * `Zeichnung`, filters out what is incomplete and returns undefined if nothing is left, so that
 * the caller can drop the section or show a hint from `HINWEISE` instead. `BAU` maps the id of a
 * section to its function and is the way in for callers.
 */
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import type { Festabschnitt } from '../tabellen.ts';
import { ablaufVorgabe } from '../vorgabe.ts';
import { mosaikbilder } from './aufmacher.ts';
import { buchung } from './buchung.ts';
import { pakete } from './pakete.ts';
import {
  absatz,
  foto,
  instagram,
  istHttps,
  kopfzeile,
  telLink,
  waLink,
  type Zeichnung,
} from './zeichnung.ts';

/** Draws the inside of a section; nothing when there is nothing to show. */
export type Bau<A extends unknown[] = []> = (z: Zeichnung, ...abschnitt: A) => Markup | undefined;

/**
 * Steps that the operator wrote are shown as they are. The untouched default promises a personal
 * link, which only a booked package brings, so without packages the version without a link takes
 * its place.
 */
const ablauf: Bau = ({ daten, w }) => {
  // Compares the content, since `ablaufVorgabe` builds a new list on each call and the references
  // could never be equal.
  const eigener = !inhaltGleich(w.ablauf, ablaufVorgabe());
  const alle = eigener || daten.pakete?.length ? w.ablauf : ablaufVorgabe(false);
  // One of heading and text is enough for a step; only those with neither drop out.
  const schritte = alle.filter(({ s, t }) => s || t);
  if (schritte.length === 0) return undefined;
  return html`${kopfzeile('Ablauf', 'So *einfach* geht es')}
    <ol class="ws-schritte">${schritte.map(
      ({ s, t }) => html`<li>${t && html`<b>${t}</b>`}${absatz(s)}</li>`,
    )}</ol>`;
};

/**
 * Names without a usable picture are filtered out first, so the count in the alternative text
 * matches what is shown.
 */
const galerie: Bau = (z) => {
  const alle = z.w.bilder.galerie.filter(z.bild);
  if (alle.length === 0) return undefined;
  /** Those that the page has just opened with come last. */
  const gesehen = z.w.layout === 'galerie' ? mosaikbilder(z) : [];
  // Sorts a copy by 0 or 1, and as sorting is stable the order within both groups stays. If the
  // page opened with the title picture and a to d, a gallery of a to g becomes e, f, g, a, b, c,
  // d.
  const bilder = [...alle].sort((a, b) => +gesehen.includes(a) - +gesehen.includes(b));
  return html`${kopfzeile('Galerie', 'Eindrücke von *Feiern*')}
    <div class="ws-galerie">${bilder.map(
      (datei, n) =>
        html`<div>${foto(z, datei, `Eindruck von einer Feier, Bild ${n + 1} von ${bilder.length}`)}</div>`,
    )}</div>`;
};

const ueber: Bau = (z) => {
  const { betrieb, w } = z;
  const { ueberText, ueberTitel } = w.texte;
  // The text decides: a picture or heading alone doesn't make the section appear.
  if (!ueberText) return undefined;
  const bild = foto(z, w.bilder.ueber, betrieb.name || 'Über uns');
  return html`
    <div class="ws-paar ${!bild && 'ws-paar--ohne'}">
      ${bild && html`<div class="ws-bild">${bild}</div>`}
      <div>${kopfzeile(betrieb.name || 'Über uns', ueberTitel || 'Über uns', ueberText)}</div>
    </div>`;
};

const fragen: Bau = ({ w }) => {
  // Unlike the steps, a question needs both parts, because one without an answer helps nobody.
  const alle = w.fragen.filter(({ a, f }) => a && f);
  if (alle.length === 0) return undefined;
  return html`${kopfzeile('Fragen', 'Häufige *Fragen*')}
    <div class="ws-fragen">${alle.map(
      ({ a, f }) => html`<details><summary>${f}</summary>${absatz(a)}</details>`,
    )}</div>`;
};

const kontakt: Bau = ({ betrieb: { ort }, w }) => {
  const { email, instagram: konto, telefon, whatsapp } = w.kontakt;
  const insta = instagram(konto);
  // Links are built before it is known whether there is anything to link, so an empty address
  // gives a bare `mailto:`. The filter goes by the text in the middle and removes such entries.
  const wege = (
    [
      ['Anrufen', telefon, telLink(telefon)],
      ['WhatsApp', whatsapp, waLink(whatsapp)],
      ['E-Mail', email, `mailto:${email}`],
      ['Instagram', konto && insta.text, insta.link],
    ] as const
  ).filter(([, text]) => text);
  if (wege.length === 0) return undefined;
  // Only web links open a new tab; `tel:` and `mailto:` hand over to another program and would
  // leave an empty one. `noopener` keeps the opened page from reaching back to this one.
  const fenster = html`target="_blank" rel="noopener"`;
  return html`
    ${kopfzeile(
      'Kontakt',
      'Schreiben Sie *uns*',
      ort && `Wir sind für Sie da in ${ort} und Umgebung.`,
    )}
    <div class="ws-wege">${wege.map(
      ([name, text, link]) =>
        html`<a href="${link}" ${istHttps(link) && fenster}><small>${name}</small><b>${text}</b></a>`,
    )}</div>`;
};

/** What stands in the editor's preview in place of an empty section. */
export const HINWEISE: Partial<Readonly<Record<string, string>>> = {
  pakete: 'Noch keine Pakete. Leg sie in der Auftragsverwaltung an, dann stehen sie hier.',
  galerie: 'Noch keine Bilder in der Galerie. Lade im Editor ein paar deiner besten Fotos hoch.',
  ueber:
    'Noch kein Text über dich. Ein paar Sätze, wer du bist und was du machst, schaffen Vertrauen.',
  fragen:
    'Noch keine Fragen. Schreib die drei auf, die Kunden dir am Telefon am häufigsten stellen.',
  aufmacher: 'Bildbanner: Überschrift, Text und ein Bild eintragen, dann steht er hier.',
  freitext: 'Freitext: Überschrift und Text eintragen.',
  konfigurator:
    'Preisrechner: Es gibt noch keine Pakete. Leg sie in den Aufträgen deiner Box an, mit Optionen wie Laufzeit oder Drucke.',
  anlaesse: 'Anlässe: Wähle im Editor, wofür du die Box vermietest.',
  stimmen:
    'Kundenstimmen: Trag echte Rückmeldungen ein, mit Einverständnis der Kunden. Erfundene Stimmen sind unzulässig.',
};

/**
 * The `Record` type demands an entry for each fixed section, so a new one in the table doesn't
 * compile until it has a drawing function here.
 */
export const BAU: Readonly<Record<Festabschnitt, Bau>> = {
  ablauf,
  pakete,
  galerie,
  ueber,
  fragen,
  buchung,
  kontakt,
};
