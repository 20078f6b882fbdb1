/*
 * Draws the card for the sponsors and sends the box what is changed there: pausing, showing,
 * removing and adding. The list itself comes from the box's state; only the open question before a
 * removal and the name of the chosen logo are kept here. Both are module variables, so each change
 * to them that should be seen needs a redraw.
 */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { BILDARTEN, bildAlsAdresse } from '../../../seite/bilddatei.ts';
import type { Regiestand } from '../../gemeinsam/antworten.ts';
import type { TvStand } from '../../gemeinsam/tvstand.ts';
import { aendern, regie } from './stand.ts';

type Sponsor = TvStand['sponsoren'][number];

/**
 * In bytes; a file of exactly this size still passes.
 */
const LOGO_HOECHSTENS = 2 * 1024 * 1024;
/**
 * How long the cross keeps asking before it turns back.
 */
const SICHER_MS = 3000;

/** The sponsor whose cross was tapped once. */
let fraglich = '';
let uhr: ReturnType<typeof setTimeout>;

/**
 * The old timer has to go first. With one sponsor tapped at 0 s and another at 2 s, it would
 * otherwise end the second question at 3 s, after one second instead of three.
 */
function nachfragen(id: string) {
  fraglich = id;
  regie.zeichnen();
  clearTimeout(uhr);
  uhr = setTimeout(() => {
    fraglich = '';
    regie.zeichnen();
  }, SICHER_MS);
}

const umschalten = ({ id, an }: Sponsor) => aendern('/api/tv/sponsor', 'POST', { id, an: !an }, '');

/**
 * The first tap only asks; a second one on the same sponsor within the time deletes. Tapping
 * another cross moves the question there, since just one id is held.
 */
function entfernen({ id }: Sponsor) {
  if (fraglich !== id) return nachfragen(id);
  fraglich = '';
  aendern(`/api/tv/sponsor/${id}`, 'DELETE', undefined, 'Sponsor entfernt');
}

const zeile = (sponsor: Sponsor) => {
  const { id, an, logo, name, text } = sponsor;
  // Without a logo the first two letters of the name stand in, and without a sentence the line
  // tells whether the sponsor is shown.
  return html`<div class="k-zeile sponsor" ?data-aus=${!an}>
    <span class="logo">${logo ? html`<img src=${logo} alt="">` : name.slice(0, 2).toUpperCase()}</span>
    <div class="k-text"><b>${name}</b><span>${text || (an ? 'Wird gezeigt' : 'Pausiert')}</span></div>
    <button type="button" class="knopf knopf--umriss" @click=${() => umschalten(sponsor)}>${an ? 'Pause' : 'Zeigen'}</button>
    <button type="button" class="knopf knopf--still" aria-label="${name} entfernen" @click=${() => entfernen(sponsor)}>${fraglich === id ? 'Sicher?' : '✕'}</button>
  </div>`;
};

/** The name of the chosen file, which the button hides. */
let logoname = '';
function logoNennen({ files }: HTMLInputElement) {
  logoname = files?.[0]?.name ?? '';
  regie.zeichnen();
}

/**
 * Checks name and size before the logo is read, and leaves the form as it is whenever something
 * fails, so nothing has to be typed again.
 */
async function hinzufuegen(e: Event) {
  e.preventDefault();
  const formular = e.target as HTMLFormElement;
  const angaben = new FormData(formular);
  const [name, text] = ['name', 'text'].map((feld) => String(angaben.get(feld)).trim());
  const datei = angaben.get('logo') as File;
  if (!name) {
    meldung('Bitte einen Namen angeben.', 'fehler');
    formular.querySelector('input')?.focus();
    return;
  }
  if (datei.size > LOGO_HOECHSTENS) {
    meldung('Logo höchstens 2 MB.', 'fehler');
    return;
  }
  let logo: string | undefined;
  try {
    // A file input left empty still yields a `File`, with an empty name and size 0. The name
    // therefore decides whether there is a logo to read.
    if (datei.name) logo = await bildAlsAdresse(datei);
  } catch {
    meldung('Logo konnte nicht gelesen werden.', 'fehler');
    return;
  }
  const neu = { name, text, logo };
  if (await aendern('/api/tv/sponsor', 'POST', neu, `Sponsor „${name}“ ist dabei.`)) {
    formular.reset();
    // `reset` empties the file input without firing its `change` event, so the name shown beside
    // the button has to be cleared by hand.
    logoNennen(formular.elements.namedItem('logo') as HTMLInputElement);
  }
}

export const sponsoren = ({ sponsoren: liste }: Regiestand) => html`<section class="karte">
  <h2>Sponsoren</h2>
  <p class="leise">Logo als PNG, JPG oder WebP, am besten mit transparentem Hintergrund. Bis zu 12 Sponsoren, sie wechseln sich ab.</p>
  ${liste.length > 0 ? html`<div>${repeat(liste, ({ id }) => id, zeile)}</div>` : nothing}
  <form class="stapel" novalidate @submit=${hinzufuegen}>
    <label class="feld"><span>Name</span><input name="name" maxlength="60" autocomplete="off" placeholder="Blumen Lindner"></label>
    <div class="feld"><b>Logo</b><span class="bildfeld">
      <label class="knopf knopf--umriss">Logo wählen<input name="logo" type="file" accept=${BILDARTEN} aria-label="Logo wählen" @change=${(e: Event) => logoNennen(e.target as HTMLInputElement)}></label>
      <span>${logoname}</span>
    </span></div>
    <label class="feld"><span>Satz dazu (freiwillig)</span><input name="text" maxlength="120" autocomplete="off" placeholder="Wir wünschen einen schönen Abend."></label>
    <button class="knopf knopf--umriss">Sponsor hinzufügen</button>
    <p class="leise">Sponsoren gehören zur Box und laufen bei jeder Feier. Schalte aus, wer auf der nächsten nicht dabei ist.</p>
  </form>
</section>`;
