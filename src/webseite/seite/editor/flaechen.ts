/** Draws the editor around its preview: the tools on top, the list at the left, the open card. */
import { html, nothing, render } from 'lit-html';
import { wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { laedt } from '../../../cockpit/seite/flaechen.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { element } from '../../../seite/bau.ts';
import { type Anbau, type Editor, GRUPPEN, type Karte, type Meldungsart, uhr } from './editor.ts';
import { massstab } from './vorschau.ts';
import { zweimal } from './zweimal.ts';

const ZURUECKSETZEN_MS = 3500;
const LIVE = 'Veröffentlicht, alles live';
/**
 * Asked at each drawing rather than once, so that turning or resizing the window moves the steps
 * and the message between top and bottom.
 */
const SCHMAL = matchMedia('(max-width: 760px)');

/** What the preview shows, and how wide the page is there. */
const GERAETE = [
  ['Handy', 390],
  ['Tablet', 820],
  ['Desktop', 1280],
] as const;
type Geraet = (typeof GERAETE)[number][0];

export interface Meldung {
  text: string;
  art: Meldungsart;
  knopf?: { text: string; tun(): void };
}

/**
 * A snapshot of the state that is kept outside. The functions below call `bild()` each time they
 * need it and hold on to none, or they would draw old values.
 */
interface Bild {
  meldung: Meldung;
  /** The last try to load failed. */
  misslungen: boolean;
  /** Id of the open card. */
  offen: string;
  /**
   * `geht` tells whether drafts can be kept at all, and `gesichert` whether the latest one is
   * stored. `zeit` is an empty string as long as there is no time to show. `wartet` matters only
   * for the live line, where it keeps the text from claiming that everything is live.
   */
  entwurf: { gesichert: boolean; geht: boolean; zeit: string; wartet: boolean };
  kann(um: -1 | 1): boolean;
}

interface Griffe {
  bild(): Bild;
  schritt(um: -1 | 1): void;
  zuruecksetzen(): void;
}

/** Live is what visitors see on the internet, and the box alone does not bring it there. */
function livezeile(online: Editor['lage']['online'], wartet: boolean): string {
  // Without an answer about the internet, the line claims no more than that the website is
  // published.
  if (!online) return 'Veröffentlicht';
  if (!online.an) return 'Gespeichert, noch nicht im Internet';
  return online.fehler || wartet ? 'Gespeichert, im Internet noch der alte Stand' : LIVE;
}

/** Where the writing stands, and whether visitors see it. */
function statuszeile({ geladen, gibtLive, istLive, lage }: Editor, { entwurf, misslungen }: Bild) {
  const { geht, gesichert, wartet, zeit } = entwurf;
  // The order of the checks decides. What is live hides whatever the draft says, and "never
  // published" appears only while no draft has a time either. With a stored draft and a time it
  // reads, for instance, "Entwurf gesichert 17:05 Uhr · nicht live"; with an empty time that part
  // drops out.
  if (!geladen) return misslungen ? 'nicht geladen' : 'wird geladen …';
  if (istLive) return livezeile(lage.online, wartet);
  if (!gibtLive && !zeit) return 'Noch nie veröffentlicht';
  if (geht && gesichert) return `Entwurf gesichert${zeit && ` ${uhr(zeit)}`} · nicht live`;
  return geht ? 'Entwurf wird gesichert …' : 'Änderungen nicht gespeichert';
}

/**
 * Brings both forms of `kurz` to one shape: a plain string never warns, and a card without `kurz`
 * gets an empty text.
 */
const kurzVon = ({ kurz }: Karte) => {
  const wert = kurz?.() ?? '';
  return typeof wert === 'string' ? { text: wert, warnt: false } : wert;
};

/**
 * Sets up the listeners and answers the function that draws; the panels stay empty until the
 * caller uses it. The page's elements must exist by now, since `steuerung` and `tisch` are looked
 * up at once.
 */
export function flaechen(
  anbauten: readonly Anbau[],
  editor: Editor,
  { bild, schritt, zuruecksetzen }: Griffe,
): () => void {
  let geraet: Geraet = SCHMAL.matches ? 'Handy' : 'Desktop';
  /** On a phone the list opens on request. */
  let listeOffen = false;
  // The open card and the selection as last drawn, by which `zeichnen` notices that something else
  // was chosen.
  let gezeigt = '';
  const rueckknopf = zweimal(ZURUECKSETZEN_MS, () => zeichnen());

  function skalieren(): void {
    const breite = GERAETE.find(([name]) => name === geraet)![1];
    massstab(element<HTMLIFrameElement>('vorschau'), breite, geraet === 'Desktop');
  }
  function geraetWaehlen(neu: Geraet): void {
    // The device must change first: both the scaling and the pressed button are read from it.
    geraet = neu;
    skalieren();
    zeichnen();
  }

  /** On a phone they stand with the list, where a thumb reaches them at any time. */
  const schritte = () => html`<div class="we-schritte">
    ${schrittknopf('schrittZurueck', -1, 'Rückgängig (Strg+Z)', '↶')}
    ${schrittknopf('schrittVor', 1, 'Wiederholen (Strg+Y)', '↷')}
  </div>`;

  const schrittknopf = (id: string, um: -1 | 1, name: string, pfeil: string) =>
    html`<button type="button" id=${id} class="knopf knopf--still knopf--symbol" title=${name}
      aria-label=${name} ?disabled=${!bild().kann(um)} @click=${() => schritt(um)}>${pfeil}</button>`;

  function werkzeug() {
    const { geladen, gibtLive, istLive, lage } = editor;
    // Compared with `LIVE` below, so only the one text that promises everything is live gets the
    // colour for good news.
    const stand = statuszeile(editor, bild());
    return html`
      <div class="we-name">
        <b id="wbName">${lage.betrieb.name || 'Meine Webseite'}</b>
        <span id="entwurfStand" class=${stand === LIVE ? 'gut' : ''}>${stand}</span>
      </div>
      ${SCHMAL.matches ? nothing : schritte()}
      <div class="k-wahl" role="group" aria-label="Gerät der Vorschau">
        ${wahlknoepfe<Geraet>(
          GERAETE.map(([name]) => [name, name]),
          geraet,
          geraetWaehlen,
        )}
      </div>
      <div class="we-taten">
        <button type="button" class="knopf knopf--still" id="ruecksetzen"
          title="Den zuletzt veröffentlichten Stand zurückholen"
          ?disabled=${!geladen || !gibtLive || istLive}
          @click=${() => rueckknopf.druecken(zuruecksetzen)}>${rueckknopf.scharf() ? 'Wirklich zurücksetzen?' : 'Zurücksetzen'}</button>
        <a class="knopf knopf--still knopf--symbol" id="gross" href=${editor.adresse} target="_blank" rel="noopener"
          title="Seite öffnen" aria-label="Veröffentlichte Seite in neuem Fenster öffnen">${zeichen('fenster')}</a>
        ${anbauten.map((anbau) => anbau.werkzeug?.())}
      </div>
      ${SCHMAL.matches ? nothing : meldungszeile()}`;
  }

  /** On a phone it stands at the bottom too: the tools are out of sight while a card is open. */
  function meldungszeile() {
    const { art, knopf, text } = bild().meldung;
    return html`<p id="meldung" role="status" class=${art}>${text}${
      knopf
        ? html` <button type="button" class="knopf knopf--umriss" @click=${knopf.tun}>${knopf.text}</button>`
        : nothing
    }</p>`;
  }

  function eintrag({ eintrag, karte, leiste }: Anbau) {
    const waehlen = () => {
      if (!karte) return;
      // `zeichnen` closes the list only when the card or the selection changes. Choosing the entry
      // that is open already changes neither, so the list is closed here by hand.
      listeOffen = false;
      // Set before the card opens, so that a drawing caused by opening sees the new selection as
      // well.
      if (karte.teil) editor.gewaehlt = karte.teil;
      editor.oeffnen(karte.id);
      if (SCHMAL.matches) element(karte.id).scrollIntoView({ behavior: 'smooth' });
    };
    return [
      eintrag
        ? html`<button type="button" aria-current=${karte?.id === bild().offen ? 'true' : nothing}
            @click=${waehlen}>${eintrag}</button>`
        : nothing,
      leiste?.(),
    ];
  }

  const liste = () =>
    GRUPPEN.map((gruppe) => {
      // Groups appear in the order of `GRUPPEN`, entries in the order of `anbauten`. A group
      // without entries gets no heading, and a panel without a group is missing from the list.
      const darin = anbauten.filter((anbau) => anbau.gruppe === gruppe);
      return darin.length > 0
        ? html`<section><h3>${gruppe}</h3>${darin.map(eintrag)}</section>`
        : nothing;
    });

  function karte(k: Karte) {
    // Closed cards are drawn too and merely hidden. The content of every card therefore runs at
    // each drawing and must be cheap and free of side effects.
    const auf = k.id === bild().offen;
    const { text, warnt } = kurzVon(k);
    return html`<section id=${k.id} class="we-karte" ?hidden=${!auf}>
      <h2><button type="button" aria-expanded=${auf} aria-controls="${k.id}-inhalt"
        @click=${() => editor.oeffnen(k.id, !auf)}>${typeof k.titel === 'string' ? k.titel : k.titel()}
        <small class=${warnt ? 'warnt' : ''}>${text}</small></button></h2>
      <div id="${k.id}-inhalt" class="felder">${k.inhalt()}
        ${anbauten.map(({ zugaben }) => zugaben?.[k.id]?.())}</div>
    </section>`;
  }

  // After a failed load nothing is drawn here, since a placeholder would promise that something is
  // still coming.
  const warten = (zeilen: number) => (bild().misslungen ? nothing : laedt(zeilen));

  function steuerung() {
    if (!editor.geladen) return warten(6);
    // Panels without a card yield an empty list, which `flatMap` drops.
    const karten = anbauten.flatMap(({ karte }) => karte ?? []);
    return [
      karten.map(karte),
      karten.some(({ id }) => id === bild().offen)
        ? nothing
        : html`<p class="leise">Wähle in der Liste, was du ändern möchtest, oder klick in der Vorschau darauf.</p>`,
    ];
  }

  function handleiste() {
    const eintrag = anbauten.find(({ karte }) => karte?.id === bild().offen)?.eintrag;
    const umschalten = () => {
      listeOffen = !listeOffen;
      // Draw before scrolling, so that the list has its class `offen` and its place on the page.
      // The switch survives this drawing because neither card nor selection has changed. Closing
      // leads back to the open card, or to the whole column if none is open.
      zeichnen();
      const ziel = listeOffen ? 'liste' : bild().offen || 'steuerung';
      element(ziel).scrollIntoView({ behavior: 'smooth' });
    };
    return html`${meldungszeile()}
      <button type="button" class="knopf" aria-expanded=${listeOffen} aria-controls="liste"
        @click=${umschalten}>${listeOffen ? 'Liste schließen' : `Aufbau der Seite${eintrag ? `: ${eintrag}` : ''}`}</button>
      ${schritte()}`;
  }

  function zeichnen(): void {
    // Whatever was chosen takes the place of the list.
    const jetzt = `${bild().offen} ${editor.gewaehlt}`;
    // This has to come before the rendering below, which uses `listeOffen` for the button's text
    // and for the class of the list.
    if (jetzt !== gezeigt) listeOffen = false;
    gezeigt = jetzt;
    render(werkzeug(), element('werkzeug'));
    render(SCHMAL.matches ? handleiste() : nothing, element('handleiste'));
    render(editor.geladen ? liste() : warten(8), element('liste'));
    render(
      anbauten.map((anbau) => anbau.buehne?.()),
      element('zusatz'),
    );
    render(steuerung(), element('steuerung'));
    element('liste').classList.toggle('offen', listeOffen);
  }

  // Working in a card shows its place on the page, once for each card.
  let zuletzt = '';
  // `focusin` bubbles, so this one listener also serves cards that are drawn later.
  element('steuerung').addEventListener('focusin', ({ target }) => {
    const id = (target as Element).closest('.we-karte')?.id ?? '';
    // Moving from field to field within a card must not make the preview jump each time. The mark
    // changes only when the focus enters another card or a place outside the cards.
    if (id === zuletzt) return;
    zuletzt = id;
    const teil = anbauten.find(({ karte }) => karte?.id === id)?.karte?.teil;
    if (teil && teil !== 'recht') editor.zeige(teil);
  });
  // Crossing the 760 pixels redraws at once, but leaves the chosen device as it is.
  SCHMAL.addEventListener('change', zeichnen);
  // The observer also reports once when it begins to observe, which gives the preview its first
  // scale.
  new ResizeObserver(skalieren).observe(element('tisch'));
  return zeichnen;
}
