// The print layout editor: one template in work, on a stage that shows what the printer gets.

import { html, nothing, render as zeigen } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { eingabe } from '../../cockpit/seite/dialog.ts';
import { fehlschlag } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { zeichen } from '../../cockpit/seite/symbole.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau, element } from '../../seite/bau.ts';
import { herunterladen } from '../../seite/herunterladen.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Vorlagenbestand } from '../gemeinsam/antworten.ts';
import {
  FORMATE,
  type FormatSchluessel,
  formatSchluessel,
  formatVon,
} from '../gemeinsam/formate.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';
import { dateiWaehlen } from '../seite/layout-editor/bildwahl.ts';
import { dateinameVon, vorlageAus, vorlagendatei } from '../seite/layout-editor/datei.ts';
import * as einfuegen from '../seite/layout-editor/einfuegen.ts';
import { entwuerfe } from '../seite/layout-editor/entwurf.ts';
import '../seite/layout-editor/griffe.ts';
import { schriftenLesen, schriftLaden, schriftnamen } from '../seite/layout-editor/schriftwahl.ts';
import '../seite/layout-editor/seitenfeld.ts';
import {
  neueVorlage,
  offen,
  saveTpl,
  selectTemplate,
  verwerfen,
} from '../seite/layout-editor/sichern.ts';
import { editor, zeigtStand } from '../seite/layout-editor/stand.ts';
import { ebenenNummerieren } from '../seite/layout-editor/teile.ts';
import { testbild } from '../seite/layout-editor/testbild.ts';
import { aendern, jetzt, redo, schritte, undo } from '../seite/layout-editor/verlauf.ts';

HuelleCockpit({ titel: 'Druck-Editor', beiwerk: 'Was die Box druckt' });

/** Does what a button says, and tells why when that fails. */
async function ausfuehren(tun: () => unknown): Promise<void> {
  // The await stands inside the try, so a command may throw at once or return a promise that
  // rejects later; both end as an error message.
  try {
    await tun();
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
}

// The template file

function alsDatei(): void {
  // As they are numbered when the file is loaded again.
  ebenenNummerieren();
  // Read after the numbering, so the file carries the layers with their new numbers.
  const { tpl, layout } = jetzt();
  const inhalt = vorlagendatei({ ...tpl, layout }, schriftnamen());
  herunterladen(new Blob([inhalt], { type: 'application/json' }), dateinameVon(tpl.name));
  meldung(`„${tpl.name}" gesichert`);
}

/**
 * Picking and reading come before the first change. If either throws, aendern is not reached, the
 * sheet in work stays as it was and ausfuehren shows the reason.
 */
async function dateiLaden(): Promise<void> {
  const datei = await dateiWaehlen('application/json,.velmaris.json,.json');
  const { stand, fehlt } = vorlageAus(await datei.text(), schriftnamen());
  aendern(() => {
    // The selection belonged to the sheet that is being replaced, so it goes in the same step.
    Object.assign(editor, stand, { selected: null });
    ebenenNummerieren();
  });
  // A warning takes the place of the success message, although the sheet has been loaded by then.
  if (fehlt) meldung(fehlt, 'warnung');
  else meldung(`„${stand.tpl.name}" geladen – noch nicht gespeichert`);
}

// The bar at the left

const BEFEHLE: Record<string, () => unknown> = {
  zelle: einfuegen.zelleDazu,
  bild: einfuegen.bildDazu,
  qr: einfuegen.qrDazu,
  text: einfuegen.textDazu,
  form: einfuegen.formDazu,
  gast: einfuegen.gastDazu,
  hintergrund: einfuegen.hintergrundSetzen,
  rahmen: einfuegen.rahmenImportieren,
  automatisch: einfuegen.automatisch,
  hintergrundWeg: einfuegen.hintergrundWeg,
  auflageWeg: einfuegen.auflageWeg,
  sichern: alsDatei,
  laden: dateiLaden,
  schrift: schriftLaden,
};

// The data-tun value of a button has to be a key of BEFEHLE. The compiler cannot check this
// because of the exclamation marks, so a mistyped key would show up as an error message on the
// first click.
for (const knopf of document.querySelectorAll<HTMLElement>('[data-tun]')) {
  knopf.prepend(zeichen(knopf.dataset.zeichen as Parameters<typeof zeichen>[0]));
  knopf.addEventListener('click', () => ausfuehren(BEFEHLE[knopf.dataset.tun!]!));
}

const formatwahl = element<HTMLSelectElement>('format');
zeigen(
  Object.entries(FORMATE).map(
    ([id, { kurz, zoll }]) => html`<option value=${id}>${kurz} (${zoll[0]}×${zoll[1]}″)</option>`,
  ),
  formatwahl,
);
formatwahl.addEventListener('change', () => {
  // Reads the editor afresh at each call, so the same function gives the answer before and after
  // the change. Going from 1800 × 1200 to 1200 × 1800 gives true, then false, and brings the
  // warning; a square sheet counts as not landscape.
  const istQuer = () => editor.W > editor.H;
  const vorher = istQuer();
  aendern(() => {
    editor.tpl.format = formatwahl.value as FormatSchluessel;
    // The format has to be set first, because formatVon takes the measures from the template. W
    // and H are copies and must follow in the same step; positions of elements are not touched
    // here.
    const { b, h } = formatVon(editor.tpl);
    Object.assign(editor, { W: b, H: h });
  });
  meldung(
    vorher === istQuer()
      ? `Format: ${formatVon(editor.tpl).kurz}`
      : 'Format gewechselt – Hoch/Quer gedreht, Elemente prüfen',
  );
});

// The row of tools at the top

const NEU = { strip: 'Neuer Streifen', single: 'Neues Foto' } as const;
const ART = { strip: 'Streifen 5×15', single: 'Foto 10×15' } as const;
const vorlagenwahl = element<HTMLSelectElement>('vorlage');

/** The templates of the box, then those that are only in this browser so far. */
function auswaehlbar(): Vorlage[] {
  // Drafts come from offen, and the template in work is added when it has an id but no draft yet.
  // Ids that the box already has are dropped at the end, so a stored template with a draft appears
  // once, under its stored name.
  const { TEMPLATES, tpl } = editor;
  const neue = [...offen.values()].map((entwurf) => entwurf.tpl);
  if (tpl.id && !offen.has(tpl.id)) neue.push(tpl);
  return [...TEMPLATES, ...neue.filter(({ id }) => !TEMPLATES.some((da) => da.id === id))];
}

vorlagenwahl.addEventListener('change', () => {
  // The list mixes templates with three commands, so the commands are sorted out before the value
  // is looked up as an id.
  const { value } = vorlagenwahl;
  if (value === 'strip' || value === 'single') return neueVorlage(value);
  if (value === 'verwerfen') return ausfuehren(verwerfen);
  const vorlage = auswaehlbar().find(({ id }) => id === value);
  if (vorlage) selectTemplate(vorlage);
});

async function testbildLaden(): Promise<void> {
  meldung('Test-Bild wird erstellt …');
  herunterladen(await testbild(), 'velmaris-layout-test.png');
  meldung('Test-Bild heruntergeladen (Druckauflösung)');
}

/**
 * The keys are ids of elements in the page, while BEFEHLE is reached through data-tun.
 */
const KNOEPFE: Record<string, () => unknown> = {
  zurueck: undo,
  vor: redo,
  testbild: testbildLaden,
  speichern: () => saveTpl(),
  aktivieren: () => saveTpl(true),
};
for (const [id, tun] of Object.entries(KNOEPFE)) {
  element(id).addEventListener('click', () => ausfuehren(tun));
}

window.addEventListener('keydown', (e) => {
  // Ctrl serves Windows and Linux, the meta key the Mac. Lower case lets the shortcut work with
  // Caps Lock on as well.
  if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 's') return;
  // Keeps the browser's own dialog for saving the page from opening.
  e.preventDefault();
  saveTpl();
});

// Derives the whole upper bar from the state, so the handlers above change the state and leave
// buttons and lists alone.
zeigtStand(() => {
  const { tpl } = editor;
  const { zurueck, vor } = schritte();
  element<HTMLButtonElement>('zurueck').disabled = zurueck === 0;
  element<HTMLButtonElement>('vor').disabled = vor === 0;
  zeigen(
    html`${auswaehlbar().map(
      ({ id, name, kind }) =>
        html`<option value=${id}>${name || NEU[kind]} (${ART[kind]})</option>`,
    )}
    <optgroup label="Eigene Vorlage beginnen">
      <option value="strip">${NEU.strip} …</option>
      <option value="single">${NEU.single} …</option>
    </optgroup>
    ${offen.has(tpl.id) ? html`<option value="verwerfen">Ungespeichertes verwerfen …</option>` : nothing}`,
    vorlagenwahl,
  );
  // Has to follow the drawing: a select takes on a value only when an option with it exists. This
  // also puts the list back after one of its commands was chosen.
  vorlagenwahl.value = tpl.id;
  const { kurz, b, h, zoll } = formatVon(tpl);
  formatwahl.value = formatSchluessel(tpl);
  zeigen(html`<b>${kurz}</b> ${b} × ${h} px · ${zoll[0]}×${zoll[1]}″`, element('formatmasse'));
});

// Start

/** Work that was left no longer ago is gone on with. */
const HEUTE_MS = 12 * 3_600_000;

/** Begins a sheet that somebody came for; loaded again, the page goes on with it. */
async function neuesBlatt(): Promise<void> {
  const name = await eingabe({ titel: 'Wie soll die neue Vorlage heißen?', ja: 'Beginnen' });
  // Takes ?neu out of the address, otherwise loading the page again would ask for a name again.
  history.replaceState(history.state, '', location.pathname);
  neueVorlage('single');
  aendern(() => {
    // Without an answer the sheet is begun all the same with an empty name, and the list shows it
    // as „Neues Foto“.
    editor.tpl.name = name ?? '';
  });
}

/** As long as the box does not say what it has, an empty sheet would only seem to be one of its own. */
function ohneVorlagen(): void {
  const tisch = document.querySelector('.editor') as HTMLElement;
  const ort = bau('div', { class: 'innen' });
  zeigen(
    fehlschlag(null, () => location.reload()),
    ort,
  );
  // The editor is hidden rather than removed; the way back is a full reload.
  tisch.hidden = true;
  tisch.before(bau('main', { class: 'arbeitsbereich' }, ort));
}

async function beginnen(): Promise<void> {
  // All four run side by side. The typefaces give no value here, but are waited for so that they
  // have been read before a template opens.
  const [einstellungen, bestand, ungespeichert] = await Promise.all([
    holen<Settings>('/api/settings'),
    holen<Vorlagenbestand>('/api/templates'),
    entwuerfe(),
    schriftenLesen(),
  ]);
  if (!bestand) return ohneVorlagen();
  // Missing settings are bearable and become an empty object, whereas a missing stock of templates
  // has ended the start above.
  editor.SETTINGS = einstellungen ?? {};
  editor.TEMPLATES = bestand.templates;
  // Must be filled before the first call of von, since auswaehlbar looks for drafts in offen.
  for (const entwurf of ungespeichert) offen.set(entwurf.tpl.id, entwurf);

  const gefragt = new URLSearchParams(location.search);
  if (gefragt.has('neu')) return neuesBlatt();
  const von = (id?: string | null) => auswaehlbar().find((vorlage) => vorlage.id === id);
  // The first hit wins: the id in the address, a draft younger than twelve hours, the active photo
  // template, any photo template, then whatever comes first. A draft left 11 hours ago (39,600,000
  // ms) is below the limit of 43,200,000 and is gone on with; one of 13 hours is passed over but
  // stays in the list.
  const erste =
    von(gefragt.get('id')) ??
    von(ungespeichert.find(({ zeit }) => Date.now() - zeit < HEUTE_MS)?.tpl.id) ??
    von(bestand.active.single) ??
    bestand.templates.find(({ kind }) => kind === 'single') ??
    bestand.templates[0];
  if (!erste) return neueVorlage('single');
  // With ?sichern=neu the template found serves as the model for a new one instead of being opened
  // itself.
  if (gefragt.get('sichern') === 'neu') neueVorlage(erste.kind, erste);
  else selectTemplate(erste);
}

ausfuehren(beginnen);
