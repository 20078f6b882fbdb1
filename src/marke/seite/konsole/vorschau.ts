/** What guests see, at the chosen level or at another one that is not yet in force. */
import { html, nothing } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { keyed } from 'lit-html/directives/keyed.js';
import { until } from 'lit-html/directives/until.js';
import { feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { GASTSEITEN, type Gastseite } from '../../gemeinsam/gastseiten.ts';
import {
  aufloesen,
  type Marke,
  mail,
  STUFEN,
  type Stufe,
  stufeVon,
} from '../../gemeinsam/regeln.ts';
import { druckfuss } from './druckfuss.ts';
import { gewaehlteStufe, type Konsole } from './konsole.ts';

/**
 * 'druck' and 'mail' are not pages of their own: they are drawn here, while the other views are
 * loaded into a frame.
 */
type Ansicht = Gastseite | 'druck' | 'mail';

const REITER: readonly (readonly [Ansicht, string])[] = [
  ['booth', 'Fotobox'],
  ['druck', 'Druck'],
  ['gallery', 'Galerie'],
  ['share', 'Teilen'],
  ['vermietseite', 'Buchungsseite'],
  ['mail', 'E-Mail'],
];
/**
 * Guest pages without a tab end up in the select, so a page added to GASTSEITEN can be reached
 * without a change here.
 */
const WEITERE = GASTSEITEN.filter(([seite]) => !REITER.some(([ansicht]) => ansicht === seite));

/** A page is laid out for a large screen and scaled to its place. */
const BREITE_PX = 1280;

const heute = () =>
  new Date().toLocaleDateString('de-DE', { day: '2-digit', month: '2-digit', year: 'numeric' });

function mailansicht(marke: Marke) {
  // Without an own domain the link points to the host the console itself was loaded from.
  const basis = marke.domain ? `https://${marke.domain}` : location.origin;
  const link = `${basis}/meine-buchung.html?t=…`;
  const brief = mail('zusage', { kunde: 'Vorname', datum: heute(), link }, marke);
  const zeile = (name: string, wert: string) => html`<div><dt>${name}</dt><dd>${wert}</dd></div>`;
  // The empty sandbox attribute keeps scripts and forms in the letter from running and gives it an
  // origin apart from the console.
  return html`<dl class="briefkopf">
      ${zeile('Von:', brief.von)}
      ${brief.antwortAn ? zeile('Antwort an:', brief.antwortAn) : nothing}
      ${zeile('Betreff:', brief.betreff)}
    </dl>
    <iframe class="brief" title="Vorschau der E-Mail" sandbox srcdoc=${brief.html}></iframe>`;
}

export function vorschau(konsole: Konsole) {
  let ansicht: Ansicht = 'booth';
  // Undefined means that nothing is being tried and the preview follows the level in force. The
  // value lives only in this closure until it is taken over.
  let probe: Stufe | undefined;
  const zeigen = (neu: Ansicht) => {
    ansicht = neu;
    konsole.zeichnen();
  };
  const probieren = (neu: Stufe) => {
    probe = neu;
    konsole.zeichnen();
  };

  function seitenansicht(seite: Gastseite, stufe: Stufe) {
    const name = GASTSEITEN.find(([id]) => id === seite)?.[1];
    // Only the share page is told about a photo; without one the parameter is left out.
    const foto = seite === 'share' && konsole.foto ? `&p=${encodeURIComponent(konsole.foto)}` : '';
    // The level travels in the address, so trying another one loads the frame anew. A saved change
    // leaves the address as it was, which is why the frame is keyed by the saved object: a new
    // object there builds a new frame.
    const adresse = `/${seite}.html?marke-vorschau=${stufe}&vorschau=1${foto}`;
    // A saved change shows at once.
    return html`${keyed(
      konsole.gespeichert,
      html`<div class="schirm"><iframe title="Vorschau ${name}" src=${adresse}></iframe></div>`,
    )}
      <p><a href=${adresse} target="_blank" rel="noopener">Groß öffnen</a></p>`;
  }

  // The switch is locked while the brand has no logo, and a change goes straight to konsole.sofort
  // rather than into a draft.
  function druckansicht(marke: Marke) {
    const event = konsole.gespeichert.eventName ?? '';
    const schalter = feld(
      {
        art: 'schalter',
        titel: 'Logo auf den Druck',
        hilfe: 'Statt des Titels steht dein Logo in der Fußzeile jedes Streifens und jeder Karte.',
        gesperrt: !marke.logo,
      },
      marke.druckLogo,
      (an) =>
        konsole.sofort(
          'marke.druckLogo',
          an,
          an ? 'Logo kommt auf den Druck.' : 'Druck zeigt wieder den Titel.',
        ),
    );
    // The guard asks for a new print footer only when the saved object or the level has changed.
    // Without it each redraw would start a new promise, and the sheet would go blank until that
    // one is done.
    return html`<div>${schalter}</div>
      <div class="blatt">${guard([konsole.gespeichert, marke.stufe], () => until(druckfuss(marke, event), nothing))}</div>`;
  }

  function inhalt(stufe: Stufe) {
    const marke = aufloesen(konsole.gespeichert, { vorschau: stufe });
    if (ansicht === 'mail') return mailansicht(marke);
    // With the mail handled above and the print here, what is left is a guest page, which is what
    // seitenansicht needs.
    return ansicht === 'druck' ? druckansicht(marke) : seitenansicht(ansicht, stufe);
  }

  async function uebernehmen(stufe: Stufe) {
    // The tried level is dropped only after this has finished. Dropping it earlier would let the
    // preview fall back to the old level in the meantime; if the call fails, the tried level stays
    // on show.
    await konsole.sofort('marke.stufe', stufe, `Stufe „${stufeVon(stufe).name}“ gewählt.`);
    probe = undefined;
    konsole.zeichnen();
  }

  return () => {
    const gilt = gewaehlteStufe(konsole);
    // With level 1 in force and 3 being tried, level 3 is drawn along with the offer to take it
    // over. Going back to 1 makes both equal, and the offer disappears.
    const stufe = probe ?? gilt;
    return html`<div class="karte">
      <div class="k-wahl" role="group" aria-label="Stufe ansehen">${wahlknoepfe<Stufe>(
        STUFEN.map(({ name, nr }) => [nr, `${nr} · ${name}`] as const),
        stufe,
        probieren,
      )}</div>
      ${
        stufe === gilt
          ? nothing
          : html`<div class="hinweis"><span>Nur zum Ansehen: Bei deinen Gästen gilt weiter „${stufeVon(gilt).name}“.</span>
              <button type="button" class="knopf knopf--haupt" @click=${() => uebernehmen(stufe)}>Diese Stufe übernehmen</button></div>`
      }
      <div class="ansichten">
        <div class="k-wahl" role="group" aria-label="Fläche">${wahlknoepfe(REITER, ansicht, zeigen)}</div>
        <select aria-label="Weitere Seiten" @change=${(e: Event) => zeigen((e.target as HTMLSelectElement).value as Ansicht)}>
          <option value="" disabled .selected=${!WEITERE.some(([seite]) => seite === ansicht)}>Weitere Seiten …</option>
          ${WEITERE.map(([seite, name]) => html`<option value=${seite} .selected=${seite === ansicht}>${name}</option>`)}
        </select>
      </div>
      ${inhalt(stufe)}
    </div>`;
  };
}

/** Keeps the pages in the preview as wide as their place; one that is hidden has no width. */
export function massstabHalten(ort: HTMLElement): void {
  // The outer element is observed because a redraw can replace the frame's box. The scale is set
  // on it as well and so outlasts such a redraw.
  new ResizeObserver(() => {
    const breite = ort.querySelector('.schirm')?.clientWidth;
    // A box 640 pixels wide gives 0.5. Where there is no box, as with print and mail, or its width
    // is 0, the last scale stays.
    if (breite) ort.style.setProperty('--massstab', String(breite / BREITE_PX));
  }).observe(ort);
}
