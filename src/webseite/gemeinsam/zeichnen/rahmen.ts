/*
 * Draws what surrounds the content of a page: the header with its menu, the footer, the quick bar
 * and the note about the link that brought the visitor. All of them read the same Zeichnung, whose
 * zeigt decides which targets are offered, so it must know by then which sections are really
 * drawn. In header and footer, basis goes before the anchors, so that they lead to the website
 * from a page of its own as well.
 */
import { html, type Inhalt, type Markup } from '../../../gemeinsam/markup.ts';
import { datumLang } from '../../../gemeinsam/tage.ts';
import { figur } from '../figuren.ts';
import { rabattText } from '../preis.ts';
import { telLink, waLink, type Zeichnung } from './zeichnung.ts';

/**
 * Each id is the anchor in the address and also the key asked of zeigt, so it must match a
 * section. The menu keeps this order, even if the sections stand in another.
 */
const NAVIGATION = [
  ['pakete', 'Pakete'],
  ['galerie', 'Galerie'],
  ['ueber', 'Über uns'],
  ['fragen', 'Fragen'],
  ['kontakt', 'Kontakt'],
] as const;

export const knopf = (ziel: string, text: Inhalt, klasse = ''): Markup =>
  html`<a class="ws-knopf ${klasse}" href="${ziel}">${text}</a>`;

export const anfrageText = ({ w }: Zeichnung): string => w.texte.knopf || 'Termin anfragen';

const namenszug = ({ betrieb: { name, ort } }: Zeichnung) =>
  html`<span class="ws-name"><b>${name || 'Fotobox'}</b>${ort && html`<small>${ort}</small>`}</span>`;

export function kopf(z: Zeichnung): Markup {
  // Without a logo the name is drawn in its place, so the link to the top is not left empty. With
  // a logo, only the layout 'ruhig' shows both.
  const logo = z.bild(z.w.bilder.logo);
  const ziele = NAVIGATION.filter(([id]) => z.zeigt(id));
  return html`
    <header class="ws-kopf"><div class="ws-innen">
      <a class="ws-marke" href="${z.basis}#oben">
        ${logo && html`<img class="ws-logo" src="${logo}" alt="${z.betrieb.name || 'Fotobox'}">`}
        ${(!logo || z.w.layout === 'ruhig') && namenszug(z)}
      </a>
      <nav aria-label="Seite">
        ${ziele.map(([id, name]) => html`<a href="${z.basis}#${id}">${name}</a>`)}
      </nav>
      ${z.zeigt('buchung') && knopf(`${z.basis}#buchung`, anfrageText(z))}
    </div></header>`;
}

export function fuss(z: Zeichnung): Markup {
  const { email, telefon } = z.w.kontakt;
  return html`
    <footer class="ws-fuss" data-abschnitt="fuss"><div class="ws-innen">
      ${namenszug(z)}
      <p class="ws-fuss-kontakt">
        ${telefon && html`<a href="${telLink(telefon)}">${telefon}</a>`}
        ${email && html`<a href="mailto:${email}">${email}</a>`}
      </p>
      <nav aria-label="Rechtliches">
        <a href="${z.basis}#impressum">Impressum</a>
        <a href="${z.basis}#datenschutz">Datenschutz</a>
      </nav>
    </div></footer>`;
}

/** Always at hand on a phone. */
export function leiste(z: Zeichnung): Markup | false {
  const { telefon, whatsapp } = z.w.kontakt;
  // Missing entries are falsy and filtered out, so the length below tells whether the bar is drawn
  // at all.
  const knoepfe = [
    telefon && html`<a href="${telLink(telefon)}">Anrufen</a>`,
    whatsapp && html`<a href="${waLink(whatsapp)}" target="_blank" rel="noopener">WhatsApp</a>`,
    z.zeigt('buchung') && html`<a class="ws-haupt" href="#buchung">Anfragen</a>`,
  ].filter(Boolean);
  return (
    knoepfe.length > 0 && html`<nav class="ws-leiste" aria-label="Schnellwege">${knoepfe}</nav>`
  );
}

/** What the link through which the visitor came has chosen already. */
export function linkHinweis({ daten: { link, pakete = [] } }: Zeichnung): Markup | false {
  if (!link) return false;
  if (!link.gueltig) {
    const warum = link.zustand === 'abgelaufen' ? 'ist abgelaufen' : 'gilt nicht mehr';
    return html`<p class="ws-hinweis"><span>Dieser Link ${warum}. Sie können trotzdem ganz normal anfragen.</span></p>`;
  }
  const { bis, datum, rabatt } = link;
  // A package that the link names but that is not on offer is not found, and the note then leaves
  // it out.
  const paket = pakete.find(({ id }) => id === link.paket);
  const code = rabatt?.code ? ` (Code ${rabatt.code})` : '';
  const teile = [
    paket && `Paket ${paket.name} ist vorgewählt`,
    datum && `Datum ${datumLang(datum)}`,
    rabatt && `${rabattText(rabatt)}${code} ist eingetragen`,
  ].filter(Boolean);
  // This check comes before the end date is added, since a note that names nothing but its end
  // date would announce a choice that does not exist.
  if (teile.length === 0) return false;
  if (bis) teile.push(`gültig bis ${datumLang(bis)}`);
  return html`<p class="ws-hinweis">
    ${figur(rabatt ? 'premium' : 'kamera', 'ws-figur--klein')}<span>${teile.join(' · ')}</span>
  </p>`;
}
