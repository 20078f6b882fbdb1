/** The three steps of a party's dialog, and the screen beside them that shows what comes of it. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import type { Anlass } from '../../anlaesse/gemeinsam/anlaesse.ts';
import { wortlaenge } from '../../booth/seite/dom.ts';
import type { EventEinstellungen } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { datumText, tagVon } from '../../gemeinsam/tage.ts';
import {
  type Anlasstafel,
  ARTEN,
  type Entwurf,
  erraten,
  geltendeOptik,
  kurzname,
  LOOKS,
  OPTIK,
  type Ort,
  obere,
  optikWerte,
  type Projekt,
  passende,
  type Start,
  startVon,
} from '../gemeinsam/feier.ts';
import { anlassZeichen } from './anlaesse.ts';
import { symbol } from './symbole.ts';

/**
 * An empty or missing name falls back to the id in boxwahl. Without verbunden the box is marked as
 * off there, yet it can still be chosen.
 */
export interface Box {
  id: string;
  name?: string;
  /** It was heard of a moment ago. */
  verbunden?: boolean;
}

/** What a step draws, and how it changes that. */
export interface Lage {
  ort: Ort;
  boxen: readonly Box[];
  geraet: EventEinstellungen;
  projekt: Projekt | undefined;
  tafel: Anlasstafel | null;
  z: Entwurf;
  /** Ids of the boxes that get the party. */
  gewaehlt: readonly string[];
  /** Whether the full list of occasions is open, and what is searched there. */
  liste: { offen: boolean; suche: string; gruppe: string };
  /**
   * Gets just the fields that change, so the receiver has to merge them into the draft. The steps
   * do not write to z themselves.
   */
  aendern(teil: Partial<Entwurf>): void;
  /**
   * Gets the complete new selection, not the one id that was added or removed.
   */
  boxenWaehlen(ids: readonly string[]): void;
  listeStellen(teil: Partial<Lage['liste']>): void;
}

/**
 * Upper end of the counter for prints. The lower end is 0, which means no limit and not no prints.
 */
const MEISTE_ABZUEGE = 6;

/**
 * Null stands for two cases: the table has not loaded yet, or it holds no occasion with the id of
 * the draft. Who has to tell them apart asks for tafel first, as anlasswahl does.
 */
const anlassVon = ({ tafel, z }: Lage): Anlass | null => tafel?.finde(z.anlass) ?? null;

const optikVon = (lage: Lage) => geltendeOptik(lage.z, anlassVon(lage), lage.geraet);

/**
 * Needs nothing but the project, so a caller without a full Lage can ask too. startwahl quotes
 * this word as the one to tap, so the button that it speaks of has to take its label from here.
 */
export const hauptwort = ({ projekt }: Pick<Lage, 'projekt'>) => (projekt ? 'Speichern' : 'Fertig');

/**
 * The title serves twice, as visible heading and as accessible name of the group. An empty note
 * leaves out the small text together with its dot.
 */
const abschnitt = (titel: string, notiz: string, inhalt: unknown) =>
  html`<section role="group" aria-label=${titel}>
    <h3>${titel}${notiz ? html`<small> · ${notiz}</small>` : nothing}</h3>
    ${inhalt}
  </section>`;

/**
 * aria-pressed is written out as a word in both states, since a button without the attribute would
 * not count as a toggle. disabled is a boolean attribute and is bound with the question mark.
 */
const chip = (an: boolean, inhalt: unknown, tun: () => void, gesperrt = false) =>
  html`<button type="button" aria-pressed=${an ? 'true' : 'false'} ?disabled=${gesperrt}
    @click=${tun}>${inhalt}</button>`;

const wert = (e: Event) => (e.target as HTMLInputElement).value;

// What and when

function kachel(lage: Lage, anlass: Anlass, groesse: number) {
  // Read once for the drawing and used again by the click, so a click acts on the state that the
  // user saw.
  const an = lage.z.anlass === anlass.id;
  const waehlen = () => {
    lage.listeStellen({ offen: false });
    // A click on the one that was recognised agrees with it.
    const weg = an && !lage.z.erraten;
    // anlassGewaehlt keeps benennen from guessing over this choice later, and a style picked by
    // hand is dropped along with the old occasion. Example: a recognised occasion has an and
    // erraten true, so weg is false and the first click just confirms it. That click clears
    // erraten, so a second one makes weg true and sends an empty id.
    lage.aendern({ anlass: weg ? '' : anlass.id, anlassGewaehlt: true, erraten: false, optik: '' });
  };
  // The size also tells where the tile stands: the full list draws at 30 and has room for the
  // whole name, the short selection draws at 34 and takes kurzname. The length handed to the style
  // is that of the text really shown.
  const name = groesse < 34 ? anlass.name : kurzname(anlass);
  return html`<button type="button" aria-pressed=${an ? 'true' : 'false'} @click=${waehlen}>
    ${anlassZeichen(anlass, groesse)}<span style="--zeichen:${wortlaenge(name)}">${name}</span></button>`;
}

function alleAnlaesse(lage: Lage, tafel: Anlasstafel) {
  const { suche, gruppe } = lage.liste;
  const treffer = passende(tafel, suche, gruppe);
  // live compares with what the field holds now and not with the last drawn value, so a search
  // that is reset elsewhere also reaches a field somebody has typed in. A click on the pressed
  // group sends an empty group and so lifts that filter.
  return html`<div class="pn-alle">
    <input type="search" data-suche placeholder="Anlass suchen" aria-label="Anlass suchen"
      .value=${live(suche)} @input=${(e: Event) => lage.listeStellen({ suche: wert(e) })}>
    <div class="chips">${tafel.gruppen.map(([id, name]) =>
      chip(gruppe === id, [symbol(id, 18), name], () =>
        lage.listeStellen({ gruppe: gruppe === id ? '' : id }),
      ),
    )}</div>
    ${
      treffer.length > 0
        ? html`<div class="pn-liste">${treffer.map((anlass) => kachel(lage, anlass, 30))}</div>`
        : html`<p class="leise">Kein Anlass passt. Ohne Anlass geht es auch.</p>`
    }
  </div>`;
}

function anlasswahl(lage: Lage) {
  const { liste, tafel, z } = lage;
  // The missing table has to be asked for first: anlassVon gives null then as well, and the note
  // would claim that there is no occasion while the list is still on its way.
  const notiz = !tafel
    ? 'wird geladen'
    : anlassVon(lage)
      ? z.erraten
        ? 'aus dem Namen erkannt'
        : ''
      : 'ohne Anlass bleibt die Box, wie sie ist';
  // Null while the table is missing, which lit-html draws as nothing, so the section stands there
  // with its note alone.
  const kacheln = tafel && [
    html`<div class="pn-anlaesse">
      ${obere(tafel, z.anlass).map((anlass) => kachel(lage, anlass, 34))}
      <button type="button" aria-expanded=${liste.offen ? 'true' : 'false'}
        @click=${() => lage.listeStellen({ offen: !liste.offen })}>
        ${symbol('alle', 24)}<span>Alle ${tafel.liste.length}</span></button>
    </div>`,
    liste.offen ? alleAnlaesse(lage, tafel) : nothing,
  ];
  return abschnitt('Anlass', notiz, kacheln);
}

/**
 * 0 gives "Abzüge ohne Grenze", 1 gives "1 Abzug je Runde" and 3 gives "3 Abzüge je Runde".
 */
const grenze = (n: number) =>
  n === 0 ? 'Abzüge ohne Grenze' : `${n} Abz${n === 1 ? 'ug' : 'üge'} je Runde`;

/** What the party comes to, in a few words each. */
function zusammenfassung(lage: Lage): string[] {
  const { projekt, tafel, z } = lage;
  const anlass = anlassVon(lage);
  // What somebody has changed for the party stays, until it gets another occasion.
  const eigene = anlass?.id === z.anlassVorher ? projekt?.einstellungen : undefined;
  // What the project has stored goes before the occasion's value, for the style of the countdown
  // as for its seconds. With 7 stored and 5 from the occasion the line ends in "7 s". Without an
  // occasion the line is left out further down, whatever stands here.
  const countdown = eigene?.countdownStyle ?? anlass?.countdown ?? '';
  const sekunden = eigene?.countdown ?? anlass?.sekunden;
  const stil = eintrag(OPTIK, optikVon(lage));
  // flatMap filters and maps in one go: a kind that is switched off adds an empty list and so
  // disappears.
  const arten = ARTEN.flatMap(([art, name]) => (z.modes[art] ? [name] : []));
  // The keys have to match the values of z.filter, which picks one of these texts below.
  const filter = { gast: 'Filter: Gast wählt', fest: `Filter: ${z.look}`, aus: 'ohne Filter' };
  // A style that OPTIK does not know drops its line, while a countdown without a name in the table
  // shows its raw id. With no kind of recording switched on, the empty join gives way to a text
  // that says so.
  return [
    ...(stil ? [`Stil ${stil.name}`] : []),
    ...(anlass
      ? [
          `Countdown ${eintrag(tafel?.namen.countdown ?? {}, countdown) ?? countdown}, ${sekunden} s`,
        ]
      : []),
    arten.join(' + ') || 'keine Aufnahmeart',
    filter[z.filter],
    grenze(z.abzuege),
  ];
}

function wasUndWann(lage: Lage) {
  const { aendern, liste, tafel, z } = lage;
  // Runs on each input, so the occasion follows the name while it is being typed.
  const benennen = (e: Event) => {
    const name = wert(e);
    const anlass = erraten(name);
    // A guess counts as long as nobody has clicked a tile. It must also be in the table if that
    // has loaded. An empty guess passes as well: when the telling word is deleted from the name,
    // the recognised occasion goes with it.
    const passt = !z.anlassGewaehlt && (!anlass || !tafel || tafel.finde(anlass) !== null);
    // Spreading false adds nothing, so without a fitting guess the name alone changes and the
    // occasion stays. The function erraten gives an id, the field of that name merely notes that
    // the id was guessed.
    aendern({ name, ...(passt && { anlass, erraten: anlass !== '' }) });
  };
  // The summary makes way while the full list of occasions is open.
  return [
    html`<label class="feld"><span>Name der Feier</span>
      <input type="text" data-name maxlength="80" autocomplete="off" placeholder="Hochzeit Lena & Tom"
        .value=${live(z.name)} @input=${benennen}></label>
    <label class="feld"><span>Datum</span>
      <input type="date" .value=${live(z.datum)} @input=${(e: Event) => aendern({ datum: wert(e) })}></label>`,
    anlasswahl(lage),
    liste.offen
      ? nothing
      : abschnitt(
          'So wird es',
          'vom Anlass vorbelegt, alles änderbar',
          html`<ul class="pn-summe">${zusammenfassung(lage).map((teil) => html`<li>${teil}</li>`)}</ul>`,
        ),
  ];
}

// The look

const OPTIKEN = Object.entries(OPTIK);

/**
 * Passes its arguments on to optikWerte as they are: the chips give just the id of a style, the
 * preview adds the colours set up by hand.
 */
const verlauf = (...optik: Parameters<typeof optikWerte>) => {
  const { von, bis, text } = optikWerte(...optik);
  return `background:linear-gradient(135deg,${von},${bis});color:${text}`;
};

function stilwahl(lage: Lage) {
  const { aendern, z } = lage;
  const anlass = anlassVon(lage);
  const vorschlag = anlass && eintrag(OPTIK, anlass.optik)?.name;
  // With neither a style picked by hand nor an occasion this is null, and no chip is pressed.
  // Otherwise it is the style in force, be it picked or suggested.
  const jetzt = (z.optik || anlass) && optikVon(lage);
  // The pressed state goes by jetzt, but the click compares with z.optik. A chip that is pressed
  // as a mere suggestion is therefore stored by the first click, and the second one clears it
  // again.
  return abschnitt(
    'Stil',
    anlass ? `Vorschlag für ${anlass.name}: ${vorschlag}` : 'ohne Auswahl bleibt der Stil der Box',
    html`<div class="chips">${OPTIKEN.map(([id, { name }]) =>
      chip(jetzt === id, html`<i class="pn-farbe" style=${verlauf(id)}></i>${name}`, () =>
        aendern({ optik: z.optik === id ? '' : id }),
      ),
    )}</div>`,
  );
}

/**
 * as const keeps the ids as literal types, so that they fit the filter of the draft. The texts in
 * zusammenfassung are keyed by the same three ids.
 */
const FILTER = [
  ['gast', 'Gast wählt'],
  ['fest', 'Ein fester Filter'],
  ['aus', 'Ohne Filter'],
] as const;

/**
 * Changing the kind of filter leaves look alone, so somebody who comes back to the fixed filter
 * finds the earlier look still chosen.
 */
const filterwahl = ({ aendern, z }: Lage) => [
  html`<div class="chips">${FILTER.map(([filter, name]) =>
    chip(z.filter === filter, name, () => aendern({ filter })),
  )}</div>`,
  z.filter === 'fest'
    ? html`<div class="chips">${LOOKS.map((filter) =>
        chip(z.look === filter, filter, () => aendern({ look: filter })),
      )}</div>`
    : nothing,
];

function abzugszaehler({ aendern, z: { abzuege } }: Lage) {
  // neu is worked out when drawing, and the disabled button guards the range. At 6 the plus button
  // would send 7 and at 0 the minus button would send -1, so both are locked there.
  const knopf = (name: string, zeichen: string, neu: number, ende: boolean) =>
    html`<button type="button" aria-label=${name} ?disabled=${ende}
      @click=${() => aendern({ abzuege: neu })}>${symbol(zeichen)}</button>`;
  // 0 is falsy and so shows as "ohne Grenze" in place of the number.
  return html`<div class="zaehler pn-zaehler">
    ${knopf('Weniger Abzüge', 'minus', abzuege - 1, abzuege <= 0)}
    <output>${abzuege || 'ohne Grenze'}</output>
    ${knopf('Mehr Abzüge', 'plus', abzuege + 1, abzuege >= MEISTE_ABZUEGE)}
  </div>`;
}

/**
 * The switch for a kind of recording copies the other modes, because aendern gets modes as one
 * field and a lone key would lose the rest. It is allowed to switch off the last one.
 */
const aussehen = (lage: Lage) => [
  stilwahl(lage),
  abschnitt(
    'Aufnahme',
    'was die Gäste machen können',
    html`<div class="chips">${ARTEN.map(([art, name, zeichen]) => {
      const { modes } = lage.z;
      const umschalten = () => lage.aendern({ modes: { ...modes, [art]: !modes[art] } });
      return chip(modes[art], [symbol(zeichen, 20), name], umschalten);
    })}</div>`,
  ),
  abschnitt('Filter', 'du legst es fest, der Gast muss nichts einstellen', filterwahl(lage)),
  abschnitt(
    'Abzüge je Runde',
    'kein Bezahlen an der Box, nur eine Grenze fürs Papier',
    abzugszaehler(lage),
  ),
];

// Box, start and sharing

function boxwahl({ boxen, boxenWaehlen, gewaehlt }: Lage) {
  // An account without a box can still plan: there is nothing to choose, and the text says what
  // becomes of the party.
  if (boxen.length === 0) {
    return abschnitt(
      'Auf welche Box',
      '',
      html`<p>Noch keine Box im Konto. Die Feier wird gespeichert und geht auf die Box, sobald eine verbunden ist.</p>`,
    );
  }
  // Builds a new list, since gewaehlt is readonly. From a and b, a click on a gives b alone, and a
  // click on c gives a, b and c.
  const umschalten = (id: string) =>
    boxenWaehlen(gewaehlt.includes(id) ? gewaehlt.filter((b) => b !== id) : [...gewaehlt, id]);
  return abschnitt(
    'Auf welche Box',
    'eine Box, die gerade aus ist, holt es beim nächsten Einschalten',
    html`<div class="chips">${boxen.map(({ id, name, verbunden }) =>
      chip(
        gewaehlt.includes(id),
        [symbol('box', 20), `${name || id}${verbunden ? '' : ' (aus)'}`],
        () => umschalten(id),
      ),
    )}</div>`,
  );
}

function startwahl(lage: Lage) {
  const { aendern, ort, z } = lage;
  // The start that is in force for this draft and place. It decides both the pressed chip and the
  // sentence below.
  const start = startVon(z, ort);
  // Keeps the part behind the comma, so "Sa., 05.06.2027" becomes "05.06.2027". An empty text has
  // no second part; tag is undefined then, which locks the start by date.
  const tag = datumText(z.datum).split(', ')[1];
  // startGewaehlt goes along with each click and marks the start as picked by hand.
  const wahl = (neu: Start, text: string, gesperrt = false) =>
    chip(start === neu, text, () => aendern({ start: neu, startGewaehlt: true }), gesperrt);
  const folge = {
    tag: 'Die Box schaltet am Tag der Feier beim Einschalten um und am Tag danach mittags zurück auf ihre Grundeinstellung.',
    sofort: `Die Box zeigt die Feier, sobald du auf „${hauptwort(lage)}“ tippst.`,
    bereit: 'Die Feier liegt bereit. Du startest sie mit einem Tipp auf der Karte.',
  };
  // Dates are compared as text, which works because a date field gives year, month and day in that
  // order. A date equal to tagVon() is not smaller and can still be chosen, an earlier one is
  // locked.
  return abschnitt(
    'Start',
    'wann die Box auf diese Feier umschaltet',
    html`<div class="chips">
      ${wahl('tag', tag ? `Am ${tag} von selbst` : 'Am Tag der Feier von selbst', !tag || z.datum < tagVon())}
      ${wahl('sofort', 'Sofort')}
      ${wahl('bereit', 'Nur bereitlegen')}
    </div>
    <p class="leise">${folge[start]}</p>`,
  );
}

function boxUndTeilen(lage: Lage) {
  const { ort, projekt } = lage;
  const buchung = projekt?.buchung;
  // The choice of a box exists in the account alone; elsewhere the step begins with the start. The
  // note about a booking needs a project that has one.
  return [
    ort === 'konto' ? boxwahl(lage) : nothing,
    startwahl(lage),
    abschnitt(
      'Galerie',
      'die Gäste holen ihre Bilder per QR-Code',
      html`<p>Entsteht von selbst mit dem ersten Foto.</p>
        <p class="leise">${
          ort === 'konto'
            ? 'Teilen: mit einem Tipp auf der Karte'
            : 'Auswahl und Design: unter „Galerie & QR“'
        }</p>`,
    ),
    buchung
      ? html`<p class="hinweis">Buchung von ${buchung.kunde || 'deinem Kunden'}: Nach der Feier schickst du die Galerie mit einem Tipp auf seine Statusseite.</p>`
      : nothing,
  ];
}

/**
 * Pairs of title and drawing function, in the order of the dialog. ort settles the title here,
 * while boxUndTeilen goes by lage.ort, so both have to be given the same place.
 */
export const schritte = (ort: Ort): readonly (readonly [string, (lage: Lage) => unknown])[] => [
  ['Was und wann', wasUndWann],
  ['Look', aussehen],
  [ort === 'konto' ? 'Box und Teilen' : 'Start und Teilen', boxUndTeilen],
];

/**
 * Symbol and text for each start. The first word has to be a key in the table of symbole.ts, else
 * the camera appears without an error.
 */
const STARTZEILE = {
  tag: ['kalender', 'startet am Tag der Feier'],
  sofort: ['blitz', 'startet sofort'],
  bereit: ['ablage', 'liegt bereit'],
} as const;

export function vorschau(lage: Lage): TemplateResult {
  const { geraet, ort, projekt, z } = lage;
  const anlass = anlassVon(lage);
  const optik = optikVon(lage);
  // As the start screen will have them
  const eigenes = projekt?.einstellungen?.attract;
  // Colours of the project go before those of the device.
  const eigene = projekt?.einstellungen?.optikEigen ?? geraet.optikEigen;
  // True for an occasion other than the one the party had before. Taking the occasion away does
  // not count, so the stored words of the project then remain.
  const neuerAnlass = anlass && anlass.id !== z.anlassVorher;
  // With a new occasion its own call is shown, otherwise the stored one. The || also passes over
  // an empty text, so the hint of the device comes next, and after that the fixed words in the
  // drawing.
  const aufruf = (neuerAnlass ? anlass.aufruf : eigenes?.hint) || geraet.attract?.hint;
  // An occasion uses the id of its group as the name of its symbol.
  const zeilen = [
    ['kalender', datumText(z.datum) || 'ohne Datum'],
    anlass ? [anlass.gruppe, anlass.name] : ['neutral', 'ohne Anlass'],
    STARTZEILE[startVon(z, ort)],
  ] as const;
  // A stored headline is shown until the occasion changes, then the name of the party takes over.
  // trim keeps a name of mere spaces from leaving the screen blank.
  return html`<aside class="pn-vorschau" aria-label="Vorschau">
    <div class="pn-schirm" data-optik-wahl=${optik} style=${verlauf(optik, eigene)}>
      <span>${anlass ? anlass.text || anlass.unterzeile : 'Willkommen'}</span>
      <b>${(!neuerAnlass && eigenes?.headline) || z.name.trim() || 'Name der Feier'}</b>
      <span>${aufruf || 'BERÜHREN ZUM STARTEN'}</span>
    </div>
    <ul>${zeilen.map(([zeichen, text]) => html`<li>${symbol(zeichen, 20)}${text}</li>`)}</ul>
  </aside>`;
}
