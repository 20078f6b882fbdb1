/** Where the operator sets the logo and the name that guests see. */
import { html, nothing, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { einstellungsfeld } from '../../cockpit/seite/einstellungsfeld.ts';
import { type Einstellungsfeld, entwurf } from '../../cockpit/seite/entwurf.ts';
import { feierhinweis } from '../../cockpit/seite/feierhinweis.ts';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import {
  einstellungen,
  speichern,
  standSetzen,
  uebertragen,
} from '../../cockpit/seite/speichern.ts';
import { element } from '../../seite/bau.ts';
import { grundVon } from '../../seite/netz.ts';
import { PRODUKT } from '../gemeinsam/name.ts';
import { VLLogoBlock } from '../logo/seite/block.ts';
import { namensfeld } from '../seite/namensfeld.ts';
import './vl/logo-editor.ts';

HuelleCockpit({ titel: 'Marke & Logo', beiwerk: 'Was Gäste von dir sehen' });

const SPEICHERN_NACH_MS = 600;
const KACHELN = 6;
const FELDER = [
  namensfeld('brandName', 'Markenname', {
    beispiel: PRODUKT,
    hilfe: 'Steht auf dem Startbildschirm, wenn kein Logo da ist, und auf der Wand.',
  }),
  einstellungsfeld('tagline', 'Zeile darunter', {
    beispiel: 'www.deine-firma.de',
    hilfe: 'Zum Beispiel deine Webseite. Kann auf dem Druck stehen.',
  }),
  einstellungsfeld('whitelabel', 'Eigene Marke statt velmaris', {
    hilfe: 'Gäste sehen in Galerie und beim Teilen nur deinen Namen.',
  }),
];
/**
 * Kept apart from `FELDER` because it is offered only while there is a logo.
 */
const DRUCKLOGO: Einstellungsfeld = {
  art: 'schalter',
  ort: 'marke.druckLogo',
  titel: 'Logo auf den Druck',
  hilfe: 'Statt des Titels steht dein Logo in der Fußzeile jedes Streifens und jeder Karte.',
};

const namen = entwurf(zeichnen, {
  selbst: true,
  warten: SPEICHERN_NACH_MS,
  sichern: (teil) => speichern(teil),
});

/** Neither the logo nor the name counts as missing before the box has said so. */
async function gelesen(): Promise<void> {
  render(laedt(), element('logo'));
  try {
    await namen.laden();
  } catch (fehler) {
    // This promise settles only when the retry is triggered. `gelesen` then calls itself, so it
    // returns only once the draft has been loaded.
    await new Promise<void>((nochmal) => render(fehlschlag(fehler, nochmal), element('logo')));
    await gelesen();
  }
}
// Holds back everything below, so the logo block and the first drawing never work with values that
// are not loaded.
await gelesen();
/**
 * The settings as the box last answered them; each saved logo replaces them.
 */
let geraet = await einstellungen();
/** The logo that shows, a moment before it is saved. */
let logo = geraet.logo ?? '';

/**
 * Builds the three sample cards from the draft and the logo now shown, so they run ahead of what
 * is saved. Only the event's name and the light logo come from `geraet`.
 */
function vorschau() {
  // Missing values become '' and blanks are cut, so a name of spaces falls back to the product's
  // name too.
  const text = (ort: string) => String(namen.wert(ort) ?? '').trim();
  const name = text('brandName') || PRODUKT;
  // The light version belongs to the saved logo. While a newly chosen one is not saved yet, the
  // start card shows that one instead of the old light version.
  const hell = logo === geraet.logo ? geraet.marke?.logoHell : null;
  const marke = (bild = logo) =>
    bild ? html`<img src=${bild} alt=${name}>` : html`<b>${name}</b>`;
  const karte = (titel: string, art: string, inhalt: unknown) =>
    html`<div class="karte"><h3>${titel}</h3><div class="muster" data-art=${art}>${inhalt}</div></div>`;
  // A logo alone is enough to replace the product in the gallery; without one, the switch puts the
  // operator's name there.
  const eigen = logo || namen.wert('whitelabel');
  return [
    karte('Startbildschirm', 'start', marke(hell || logo)),
    karte(
      'Druck, Fußzeile',
      'druck',
      html`<i></i>${namen.wert('marke.druckLogo') ? marke() : html`<b>${geraet.eventName}</b>`}${text('tagline') ? html`<small>${text('tagline')}</small>` : nothing}`,
    ),
    karte(
      'Galerie auf dem Handy',
      'galerie',
      html`<div>${eigen ? marke() : html`<b>velmaris</b>`}</div>${Array.from({ length: KACHELN }, () => html`<i></i>`)}`,
    ),
  ];
}

/**
 * Draws fields and preview together, so both follow each change of the draft or the logo.
 */
function zeichnen() {
  const felder = logo ? [...FELDER, DRUCKLOGO] : FELDER;
  const hinweis = feierhinweis(['logo', ...FELDER.map(({ ort }) => ort)]);
  render([hinweis, ...namen.felder(felder)], element('name'));
  render(vorschau(), element('vorschau'));
}

VLLogoBlock({
  wurzel: element('logo'),
  // A function, because `geraet` is replaced after each save and a value passed once would go
  // stale.
  einst: () => geraet,
  // Stores the logo, then reloads the draft and draws again. A failure sets the status and is
  // thrown on, so that the logo block learns of it as well.
  async speichern(teil, text) {
    standSetzen('laeuft', 'Speichert …');
    try {
      // An answer without settings leaves the known ones in place.
      geraet = (await uebertragen(teil)).settings ?? geraet;
    } catch (fehler) {
      standSetzen('fehler', 'Nicht gespeichert');
      throw new Error(`Nicht gespeichert: ${grundVon(fehler)}`);
    }
    standSetzen('gut', 'Gespeichert ✓');
    // With the logo goes its place on the prints.
    await namen.laden().catch(() => {});
    // Drawn even if reloading the draft failed, since the logo itself is stored by then.
    zeichnen();
    meldung(text);
  },
  melden: (text) => meldung(text, 'fehler'),
  // Sets the logo before the drawing, as `zeichnen` decides by it whether the print switch
  // appears.
  nachAenderung(neu) {
    logo = neu;
    zeichnen();
  },
});
// The logo block fills only its own place; fields and preview need this first drawing.
zeichnen();
