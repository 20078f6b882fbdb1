/** Galleries are made, dressed and shared here. Every change saves itself and shows in the preview. */
import { html, nothing, render } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { fragen } from '../../cockpit/seite/dialog.ts';
import { laedt } from '../../cockpit/seite/flaechen.ts';
import { beiRueckkehr } from '../../cockpit/seite/frisch.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Feierzahlen } from '../../feiern/gemeinsam/antworten.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { gezaehlt } from '../../gemeinsam/gezaehlt.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { element } from '../../seite/bau.ts';
import { mitSchluessel } from '../../seite/schluessel.ts';
import { GALERIEOPTIKEN } from '../gemeinsam/galerieoptiken.ts';
import { LAYOUTS } from '../gemeinsam/gestalt.ts';
import type { Projektaenderung, Projektansicht, Projektliste } from '../gemeinsam/projekt.ts';
import { BEISPIELE } from '../gemeinsam/vorlagen.ts';
import { bilderkarte } from '../seite/editor/auswahl.ts';
import { anlasskarte, aussehenskarte } from '../seite/editor/gestaltung.ts';
import {
  type Aenderung,
  fehlertext,
  type Kopie,
  kopieVon,
  neueFrage,
} from '../seite/editor/kopie.ts';
import type { Lage, Texte } from '../seite/editor/lage.ts';
import { sichtbarkeitskarte } from '../seite/editor/sichtbarkeit.ts';
import { teilenkarte } from '../seite/editor/teilen.ts';

// Keeps the page's state in module variables and draws it with zeichnen: the list into 'liste',
// the cards of the open gallery into 'editor'. A change goes through aendern into that gallery's
// Kopie and as a message into the preview frame. The Kopie answers through the callbacks set in
// kopieFuer, which renew galerien or texte, reload the preview where needed and draw again. laden
// reads three answers from the box and then opens a gallery or brings the open one up to date; it
// runs once at the start and is also given to beiRueckkehr.
HuelleCockpit({ titel: 'Galerien teilen', beiwerk: 'Link, Design, Selfie-Suche' });

/**
 * Wait between the frame's load event and the first message to it: what is posted before the page
 * inside listens is lost.
 */
const NACH_DEM_LADEN_MS = 50;
/** The preview shows these only with new data from the box. */
const BRAUCHT_DATEN = ['fotos', 'modus', 'kopf', 'bewegung', 'titel', 'untertitel'];

let galerien: readonly Projektansicht[] = [];
/**
 * Undefined until laden has succeeded once.
 */
let faceFinder: Projektliste['faceFinder'] | undefined;
let bilder: readonly Foto[] = [];
/**
 * Parties with at least one picture; laden leaves the others out.
 */
let feiern: Lage['feiern'] = [];
/**
 * The open gallery, the same object as its entry in kopien. Callbacks compare it by identity to
 * find out whether their gallery is still the open one.
 */
let kopie: Kopie | undefined;
/** Those of all galleries that were opened: what the box lacks of one stays on its way. */
const kopien = new Map<string, Kopie>();
/**
 * What the text fields show and what vorfuehren sends along. It is kept apart from the copy so
 * that laden can renew the one without overwriting what is being typed.
 */
let texte: Texte = { titel: '', untertitel: '', oberzeile: '' };
/**
 * Belongs to the open gallery and this page alone; oeffnen sets it back.
 */
let hier: Lage['hier'] = { einwilligung: false, wartet: false, code: null };
let stand: { text: string; art?: 'fehler' } = { text: '' };

const adresse = ({ id }: { id: string }, was = '') => `/api/galerie-projekte/${id}${was}`;
/** Names of the pictures of one party. */
async function bilderVon(feier: string): Promise<string[]> {
  const weg = `/api/photos?feier=${encodeURIComponent(feier)}`;
  return (await alsBetreiber<Foto[]>(weg)).map(({ name }) => name);
}
const texteVon = ({ titel = '', untertitel = '', oberzeile = '' }: Projektansicht): Texte => ({
  titel,
  untertitel,
  oberzeile,
});

/**
 * Replaces stand as a whole, so a message without art also clears the mark of an earlier error.
 */
function status(text: string, art?: 'fehler') {
  stand = { text, art };
  // The line may be far above what somebody is working on.
  if (art) meldung(text, art);
  zeichnen();
}

// The preview

const rahmen = () => document.querySelector<HTMLIFrameElement>('#vorschau');
/**
 * The time makes each address a new one, so the browser asks the box instead of taking a stored
 * page. It also means that src would differ at each drawing, which guard in vorschau holds back.
 */
const vorschauVon = ({ token }: Projektansicht) =>
  mitSchluessel(`/g/${token}?vorschau=1&n=${Date.now()}`);

/** One frame for each link: drawn again, it would load again. */
const vorschau = (projekt: Projektansicht) =>
  guard(
    [projekt.token],
    () => html`<iframe id="vorschau" title="Vorschau der Galerie" src=${vorschauVon(projekt)}
      @load=${() => setTimeout(vorfuehren, NACH_DEM_LADEN_MS)}></iframe>`,
  );

/** Shows the look at once, without asking the box. */
function vorfuehren() {
  // The timer set by the frame's load event can still fire after the gallery was deleted.
  if (!kopie) return;
  const { layout, optik, optikEigen, stil } = kopie.jetzt;
  // With the own origin as target, the browser drops the message if the frame shows a page from
  // elsewhere.
  rahmen()?.contentWindow?.postMessage(
    { typ: 'vl-galerie-vorschau', optik, optikEigen, layout, stil, ...texte },
    location.origin,
  );
}

/** In place, so that the browser's way back does not lead through old previews. */
const vorschauLaden = () =>
  kopie && rahmen()?.contentWindow?.location.replace(vorschauVon(kopie.jetzt));

// One gallery

function kopieFuer(projekt: Projektansicht): Kopie {
  const bekannte = kopien.get(projekt.id);
  if (bekannte) {
    // A gallery opened before keeps its one Kopie and merely takes in the newer data; a second one
    // would know nothing of changes still on their way.
    bekannte.uebernehmen(projekt);
    return bekannte;
  }
  // The callbacks read neue, so they may run only after kopieVon has returned; called during it,
  // they would throw.
  const neue = kopieVon(projekt, {
    status: (text, art) => kopie === neue && status(text, art),
    gespeichert(gespeichert, felder) {
      // Done for a gallery that is no longer open too, since its save can finish after the guest
      // of the page has moved on to another.
      galerien = galerien.map((g) => (g.id === gespeichert.id ? gespeichert : g));
      // A saved optik is already visible through vorfuehren and needs no reload; saved fotos do,
      // because the message does not carry them.
      if (kopie === neue && BRAUCHT_DATEN.some((feld) => feld in felder)) vorschauLaden();
      zeichnen();
    },
    abgelehnt() {
      // Nothing to put back here: oeffnen takes the texts from the copy anyway.
      if (kopie !== neue) return;
      // The fields are drawn from texte, so without this they would go on showing the refused
      // words.
      texte = texteVon(neue.jetzt);
      zeichnen();
      vorfuehren();
    },
  });
  kopien.set(projekt.id, neue);
  return neue;
}

function oeffnen(projekt: Projektansicht) {
  // Has to come before kopie is replaced, while it still names the gallery being left.
  kopie?.abschliessen();
  kopie = kopieFuer(projekt);
  // Taken from the copy and not from projekt, because further changes go through the copy. So it
  // must follow the line above.
  texte = texteVon(kopie.jetzt);
  hier = { einwilligung: false, wartet: false, code: null };
  stand = { text: '' };
  zeichnen();
}

/**
 * The copy comes first, since vorfuehren reads kopie.jetzt. Nothing is drawn here; that follows
 * with the answer of the copy or by lage.zeichnen.
 */
function aendern(felder: Aenderung, sofort?: boolean) {
  kopie?.aendern(felder, sofort);
  vorfuehren();
}

async function neuerLink(projekt: Projektansicht) {
  const ja = await fragen({
    text: 'Neuen Link erzeugen? Wer den alten Link hat, kommt danach nicht mehr in die Galerie.',
    ja: 'Neuer Link',
  });
  if (!ja) return;
  try {
    const antwort = await alsBetreiber<Projektaenderung>(adresse(projekt, '/neuer-link'), 'POST');
    // Opened again later, the gallery must not offer the link that is dead now.
    galerien = galerien.map((g) => (g.id === projekt.id ? antwort.projekt : g));
    // Another gallery may have been opened during the request; then the new entry in the list is
    // enough.
    if (kopie?.jetzt.id === projekt.id) kopie.uebernehmen(antwort.projekt);
    // The drawing in status also brings a new preview frame, as keyed and guard go by the token.
    status('Neuer Link erzeugt');
  } catch (fehler) {
    status(fehlertext(fehler), 'fehler');
  }
}

async function loeschen(projekt: Projektansicht) {
  const ja = await fragen({
    text: `Galerie „${projekt.titel}“ löschen? Der Link funktioniert danach nicht mehr. Die Bilder selbst bleiben auf der Box.`,
    ja: 'Löschen',
  });
  if (!ja) return;
  try {
    // The page forgets the gallery only after the box has deleted it; if that fails, it stays open
    // with the error in its status line.
    await alsBetreiber(adresse(projekt), 'DELETE');
    // Before laden, whose default id is that of the open gallery. Without one it falls back to the
    // first in the list.
    kopie = undefined;
    // laden goes on with the known list when reading fails, and the deleted gallery must not be in
    // it then.
    galerien = galerien.filter(({ id }) => id !== projekt.id);
    await laden();
  } catch (fehler) {
    status(fehlertext(fehler), 'fehler');
  }
}

async function anlegen() {
  try {
    // The party may have gone on since the page was opened.
    const fotos = await bilderVon('letzte');
    const { projekt } = await alsBetreiber<Projektaenderung>('/api/galerie-projekte', 'POST', {
      titel: 'Unsere Bilder',
      optik: 'papier',
      fotos,
    });
    // Entered by hand first, so that laden finds the new id even if its own reading fails.
    galerien = [projekt, ...galerien];
    await laden(projekt.id);
    // The field exists only once laden has drawn the editor. With the title selected, typing
    // replaces it.
    element<HTMLInputElement>('titel').select();
  } catch (fehler) {
    // Not status: its line is part of the editor, which is missing while no gallery is open.
    meldung(fehlertext(fehler), 'fehler');
  }
}

// The page

function textkarte({ aendern, texte, tippen }: Lage, beispiel: Partial<Texte>) {
  const zeile = (feld: keyof Texte, name: string, laenge: number, freiwillig = true) => {
    const platzhalter = beispiel[feld];
    const eingeben = (e: Event) => {
      const neu = { [feld]: (e.target as HTMLInputElement).value };
      // Before aendern, which sends texte to the preview; the other way round, the preview would
      // lag one keystroke behind.
      tippen(neu);
      aendern(neu);
    };
    // live compares with what the field really holds and not with the last drawing, so texte also
    // wins over something typed since.
    return html`<label class="feld"><span>${name}${freiwillig ? html` <small>(optional)</small>` : nothing}</span>
      <input type="text" id=${feld} maxlength=${laenge} autocomplete="off"
        placeholder=${platzhalter ? `z. B. ${platzhalter}` : ''} .value=${live(texte[feld])}
        @input=${eingeben}></label>`;
  };
  return html`<section class="karte">
    <header class="ge-kopf"><h2>Galerie</h2>
      <span role="status" data-art=${stand.art ?? nothing}>${stand.text}</span></header>
    ${zeile('titel', 'Titel', 80, false)}
    ${zeile('oberzeile', 'Zeile über dem Titel', 60)}
    ${zeile('untertitel', 'Untertitel', 160)}
  </section>`;
}

function editor(p: Projektansicht) {
  // Made anew at each drawing: the values are those of this moment, while the functions write to
  // the module's variables.
  const lage: Lage = {
    p,
    texte,
    bilder,
    feiern,
    async feierWaehlen(feier) {
      try {
        const fotos = await bilderVon(feier);
        // The names took a while; if another gallery is open by now, they would end up in the
        // wrong one.
        if (kopie?.jetzt.id !== p.id) return;
        hier = { ...hier, feier: { feier, fotos } };
        aendern({ fotos });
      } catch (fehler) {
        status(fehlertext(fehler), 'fehler');
      }
    },
    faceFinder,
    hier,
    aendern,
    // Draws nothing, as the field already shows what was typed.
    tippen(teil) {
      texte = { ...texte, ...teil };
    },
    status,
    zeichnen,
  };
  // Examples for the placeholders of the two optional lines. An occasion without an entry borrows
  // the upper line of the wedding.
  const { oberzeile, untertitel } = eintrag(BEISPIELE, p.anlass) ?? {
    oberzeile: BEISPIELE.hochzeit.oberzeile,
    untertitel: 'Lena & Tom · 14. Juni',
  };
  return html`
    <div class="ge-karten">
      ${textkarte(lage, { oberzeile, untertitel })}
      ${anlasskarte(lage)}
      ${aussehenskarte(lage)}
      ${bilderkarte(lage)}
      ${sichtbarkeitskarte(lage, () => laden())}
    </div>
    <div class="ge-seite">
      ${teilenkarte(lage)}
      <div class="ge-fest">
        <section class="karte">
          <header class="ge-kopf"><h2>Vorschau</h2>
            <a href="/g/${p.token}" target="_blank" rel="noopener">Groß öffnen</a></header>
          <div class="ge-telefon">${keyed(p.token, vorschau(p))}</div>
        </section>
        <section class="karte">
          <h2>Verwalten</h2>
          <button type="button" class="knopf" @click=${() => neuerLink(p)}>Neuen Link erzeugen</button>
          <p class="leise">Der alte Link funktioniert danach nicht mehr.</p>
          <button type="button" class="knopf knopf--gefahr" @click=${() => loeschen(p)}>Galerie löschen</button>
        </section>
      </div>
    </div>`;
}

function listenpunkt(projekt: Projektansicht) {
  const offen = kopie?.jetzt.id === projekt.id;
  const { abgelaufen, aktiv, fotos, layout, modus, optik, titel } = projekt;
  // Empty entries fall out before joining: a gallery that is on and not for faces shows three
  // parts, while modus 'gesicht' with aktiv false ends in 'nur sich · aus'.
  const zeile = [
    gezaehlt(fotos.length, 'Bild', 'Bilder'),
    eintrag(GALERIEOPTIKEN, optik)?.name ?? optik,
    eintrag(LAYOUTS, layout?.art)?.name ?? 'Raster',
    modus === 'gesicht' ? 'nur sich' : '',
    aktiv && !abgelaufen ? '' : 'aus',
  ];
  // A click on the open gallery does nothing; oeffnen would clear its status line and hier.
  return html`<button type="button" aria-current=${offen ? 'true' : nothing}
    @click=${() => offen || oeffnen(projekt)}><b>${titel}</b><small>${zeile.filter(Boolean).join(' · ')}</small></button>`;
}

/**
 * A tuple by `as const`, which lets it be spread into the parameters of leereSeite.
 */
const LEER = [
  'Noch keine Galerie',
  'Eine Galerie ist eine Auswahl deiner Bilder mit eigenem Link. Du kannst sie per WhatsApp, E-Mail oder QR-Code verschicken.',
] as const;

const leereSeite = (titel: string, text: string, knopf: unknown) =>
  html`<div class="k-leer"><b>${titel}</b><p>${text}</p>${knopf}</div>`;

/** Whoever double-clicks wants one gallery. */
async function einmalAnlegen({ currentTarget, detail }: MouseEvent) {
  // detail counts the clicks: 2 for the second of a double click, 0 from the keyboard, which
  // passes.
  if (detail > 1) return;
  const knopf = currentTarget as HTMLButtonElement;
  knopf.disabled = true;
  await anlegen();
  // Reached after a failure too, because anlegen catches its errors itself.
  knopf.disabled = false;
}

const anlegeknopf = (text: string) =>
  html`<button type="button" class="knopf knopf--haupt" @click=${einmalAnlegen}>${text}</button>`;

function zeichnen() {
  const da = galerien.length > 0;
  render(
    da
      ? [
          anlegeknopf('Neue Galerie'),
          html`<nav aria-label="Galerien">${galerien.map(listenpunkt)}</nav>`,
        ]
      : leereSeite(...LEER, anlegeknopf('Erste Galerie anlegen')),
    element('liste'),
  );
  const offene = kopie?.jetzt;
  // Keyed by id: another gallery gets new elements, while drawing the same one again keeps the
  // focus and the cursor in its fields.
  render(offene ? keyed(offene.id, editor(offene)) : nothing, element('editor'));
}

/** Reads everything anew and opens a gallery: the wanted one, else the one before, else the first. */
async function laden(id = kopie?.jetzt.id): Promise<void> {
  const zaehlt = neueFrage();
  try {
    // If one request fails, none of the answers is used, so the lists stay as they were.
    const [liste, fotos, gezaehlt] = await Promise.all([
      alsBetreiber<Projektliste>('/api/galerie-projekte'),
      alsBetreiber<Foto[]>('/api/galerie-projekte/bilder'),
      alsBetreiber<Feierzahlen>('/api/feiern'),
    ]);
    // These answers no longer count, so they are dropped and read again, still for the same id.
    if (!zaehlt()) return laden(id);
    ({ faceFinder, projekte: galerien } = liste);
    bilder = fotos;
    feiern = gezaehlt.feiern.filter((feier) => feier.fotos > 0);
  } catch (fehler) {
    const titel = 'Die Galerien konnten nicht geladen werden';
    // Nothing known to fall back on: the error takes the place of the list, with a button to try
    // again.
    if (galerien.length === 0) {
      const nochmal = html`<button type="button" class="knopf" @click=${() => laden()}>Nochmal versuchen</button>`;
      render(leereSeite(titel, fehlertext(fehler), nochmal), element('liste'));
      render(nothing, element('editor'));
      return;
    }
    // What the page knows still holds.
    meldung(`${titel}: ${fehlertext(fehler)}`, 'fehler');
  }
  // Also after a failed reading, then from the old list. An id that is gone or was not given leads
  // to the first gallery.
  const projekt = galerien.find((g) => g.id === id) ?? galerien[0];
  // The open gallery is not opened again, as that would reset hier and the status line while
  // somebody works on it.
  if (projekt && projekt.id === kopie?.jetzt.id) {
    kopie.uebernehmen(projekt);
    // While changes are open, the fields keep what was typed.
    if (!kopie.offen) texte = texteVon(kopie.jetzt);
    zeichnen();
  } else if (projekt) oeffnen(projekt);
  else {
    kopie = undefined;
    zeichnen();
  }
}

window.addEventListener('beforeunload', (e) => {
  // Looks at the galleries opened earlier too, and makes the browser ask before it leaves the
  // page.
  if ([...kopien.values()].some(({ offen }) => offen)) e.preventDefault();
});
render(laedt(2), element('liste'));
laden();
// The disposable cameras put pictures into a gallery too, and the party goes on.
beiRueckkehr(laden);
