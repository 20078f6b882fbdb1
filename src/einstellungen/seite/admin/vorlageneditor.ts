/*
 * Lets the operator pick, edit, preview, save, activate and delete print templates, and release
 * some of them for guests to choose from. The open template is composed anew on each read from the
 * choice, the box's current stock and the fields changed here. Edits pass through `waehlen`, which
 * replaces choice and changes together and redraws. Saving sends the composed template, reloads
 * the stock and then drops the changes, unless more were made meanwhile. The release list is
 * separate: it lives in the device settings and has its own save button.
 */
import { html, nothing } from 'lit-html';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { einstellungsfeld } from '../../../cockpit/seite/einstellungsfeld.ts';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { leer, liste, zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { WEBSEITE } from '../../../gemeinsam/konfiguration.ts';
import { bau } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import type { Vorlagenantwort } from '../../../vorlagen/gemeinsam/antworten.ts';
import type { Vorlage } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { verwenden, werDruckt } from '../../../vorlagen/seite/verwenden.ts';
import type { Karte } from './karte.ts';
import { geraet, nochNichts, taste, zeichnen } from './konsole.ts';
import { bestand, vorlagen } from './vorlagenbestand.ts';
import { vorschauMalen } from './vorlagenvorschau.ts';

const SCHLUSS = `{date} · ${new URL(WEBSEITE).host}`;
/**
 * The empty id marks a template that the box does not have yet: the delete button is hidden for it
 * and `loeschen` returns early. The object itself is not altered by editing, since changes are
 * collected in `geaendert`.
 */
const NEU: Vorlage = {
  id: '',
  name: 'Neue Vorlage',
  kind: 'strip',
  shots: 3,
  bg: '#f6f1e7',
  fg: '#12100d',
  accent: '#6b6355',
  title: 'Velmaris',
  line1: '{event}',
  line2: SCHLUSS,
  overlay: null,
};

let gewaehlt: Vorlage | undefined;
/** What was changed of it here. All else is as the box has it now: another editor may be at work too. */
let geaendert: Partial<Vorlage> = {};

/**
 * With nothing chosen, the first template of the stock is open. The choice is looked up again by
 * id, so if another editor changed the title and only `bg` was changed here, the result has the
 * new title and the local `bg`. A template that the stock lacks, such as a new one, is used as
 * chosen; with an empty stock and no choice the result is undefined.
 */
export function offeneVorlage(): Vorlage | undefined {
  const offene = gewaehlt ?? bestand()[0];
  const gespeicherte = bestand().find(({ id }) => id === offene?.id) ?? offene;
  return gespeicherte && { ...gespeicherte, ...geaendert };
}

/**
 * Leaving out `aenderung` discards unsaved changes. The default creates a fresh object per call,
 * which `speichern` relies on when it compares identities.
 */
function waehlen(vorlage: Vorlage | undefined, aenderung: Partial<Vorlage> = {}) {
  gewaehlt = vorlage;
  geaendert = aenderung;
  zeichnen();
}

const felder = ({ kind }: Vorlage): readonly (readonly [keyof Vorlage, Feld])[] => [
  ['name', { art: 'text', titel: 'Name', laenge: 60 }],
  [
    'kind',
    {
      art: 'wahl',
      titel: 'Typ',
      optionen: [
        ['strip', 'Fotostreifen (5×15)'],
        ['single', 'Einzelfoto (10×15)'],
      ],
    },
  ],
  ...(kind === 'strip'
    ? [
        [
          'shots',
          {
            art: 'wahl',
            titel: 'Bilder pro Streifen',
            optionen: [2, 3, 4].map((n) => [n, `${n} Bilder`] as const),
          },
        ] as const,
      ]
    : []),
  ['bg', { art: 'farbe', titel: 'Fond' }],
  ['fg', { art: 'farbe', titel: 'Titel' }],
  ['accent', { art: 'farbe', titel: 'Akzent' }],
  ['title', { art: 'text', titel: 'Titel', laenge: 40, beispiel: 'Velmaris' }],
  [
    'line1',
    {
      art: 'text',
      titel: 'Zeile 1 ({event}, {date}, {tagline})',
      laenge: 80,
      beispiel: '{event}',
    },
  ],
  ['line2', { art: 'text', titel: 'Zeile 2', laenge: 80, beispiel: SCHLUSS }],
  ['fullBleed', { art: 'schalter', titel: 'Randlos ohne Fußzeile' }],
  ['rounded', { art: 'schalter', titel: 'Abgerundete Foto-Ecken' }],
  ['overlay', { art: 'bild', titel: 'Overlay-Grafik (PNG, volle Fläche)', kante: 1800 }],
];

async function speichern(aktivieren: boolean) {
  const vorlage = offeneVorlage();
  if (!vorlage) return;
  const name = vorlage.name.trim() || 'Ohne Namen';
  // Asked before anything is sent, so answering with null leaves the box untouched. Without
  // activation `feier` is null as well, hence the separate check of `aktivieren` on the next line.
  const feier = aktivieren ? await werDruckt(name) : null;
  if (aktivieren && feier === null) return;
  // Kept to recognise later whether somebody went on editing during the requests below.
  const gesendet = geaendert;
  const { template } = await alsBetreiber<Vorlagenantwort>('/api/templates', 'POST', {
    ...vorlage,
    name,
  });
  gewaehlt = template;
  const sofort = 'Vorlage live an die Booth gepusht';
  const { text } =
    feier === null ? { text: 'Vorlage gespeichert' } : await verwenden(template, feier, sofort);
  await vorlagen.laden();
  // Each edit puts a new object into `geaendert`, so the same identity means nothing was changed
  // since sending. Otherwise the changes stay and lie over the reloaded template instead of being
  // lost.
  if (geaendert === gesendet && !vorlagen.stumm) waehlen(template);
  return text;
}

async function loeschen() {
  const vorlage = offeneVorlage();
  if (!vorlage?.id) return;
  const titel = `Vorlage "${vorlage.name}" löschen?`;
  if (!(await fragen({ titel, ja: 'Löschen' }))) return;
  await alsBetreiber(`/api/templates/${encodeURIComponent(vorlage.id)}`, 'DELETE');
  // The choice has to go, because `offeneVorlage` falls back to the chosen object when the stock
  // no longer has its id, and the deleted template would stay open.
  waehlen(undefined);
  await vorlagen.laden();
  return 'Gelöscht';
}

const NACHMALEN_MS = 200;
/**
 * One canvas serves all redraws, so the last picture stays visible until the next one is painted.
 */
const canvas = bau('canvas', { role: 'img', 'aria-label': 'Live-Vorschau' });
let gemalt = new Map<string, unknown>();

/** Painted a moment after the last change: whoever types never waits for it. */
function vorschau(vorlage: Vorlage) {
  const [event, tagline] = ['eventName', 'tagline'].map((ort) => String(geraet.wert(ort) ?? ''));
  const was = new Map<string, unknown>(Object.entries({ ...vorlage, event, tagline }));
  // Values are compared with ===, so a nested object such as the layout counts as changed when it
  // is a new object, even with equal content. Redraws that change nothing do not schedule a
  // painting.
  if (was.size !== gemalt.size || [...was].some(([name, wert]) => gemalt.get(name) !== wert)) {
    // Noted before the painting happens, so that redraws within the delay do not schedule the same
    // picture again.
    gemalt = was;
    danach(canvas, NACHMALEN_MS, () => {
      vorschauMalen(canvas, vorlage, { event: event || 'Event', tagline: tagline ?? '' });
    });
  }
  return html`<figure class="vorlagenbild ${vorlage.kind}">${canvas}<figcaption>Live-Vorschau</figcaption></figure>`;
}

/**
 * Clicking a row opens it without changes, so unsaved edits to the template open before are
 * dropped.
 */
function zeile(vorlage: Vorlage) {
  const { id, name, kind, bg, layout } = vorlage;
  const art = kind === 'strip' ? 'Fotostreifen' : 'Einzelfoto';
  const druckt = Object.values(vorlagen.da?.active ?? {}).includes(id);
  return html`<button type="button" class="vorlagenzeile" aria-pressed=${id === offeneVorlage()?.id ? 'true' : 'false'}
    @click=${() => waehlen(vorlage)}>
    <i style="background:${bg}"></i>
    <span class="k-text"><b>${name}</b><span>${art}${layout?.cells.length ? ' · frei gestaltet' : ''}</span></span>
    ${druckt ? zustand('gut', 'AKTIV') : nothing}</button>`;
}

/**
 * An empty stock shows the invitation only once it is loaded. Switching the kind sets `format` to
 * undefined explicitly, because a missing key would let the stored format show through in
 * `offeneVorlage`.
 */
function editor() {
  const vorlage = offeneVorlage();
  if (!vorlage) {
    return vorlagen.da ? leer('Keine Vorlagen', 'Leg die erste an.') : nochNichts(vorlagen);
  }
  // Each kind has papers of its own.
  const setzen = (name: keyof Vorlage, neu: unknown) =>
    waehlen(vorlage, {
      ...geaendert,
      ...(name === 'kind' && { format: undefined }),
      [name]: neu,
    });
  return html`<div class="vorlageneditor">
    <div class="felder">${felder(vorlage).map(([name, was]) =>
      feld(was, vorlage[name], (neu) => setzen(name, neu)),
    )}</div>
    ${vorschau(vorlage)}
  </div>
  <div class="knoepfe">
    ${taste('Speichern', () => speichern(false), '')}
    ${taste('Speichern & aktivieren', () => speichern(true))}
    ${vorlage.id ? taste('Löschen', loeschen, 'knopf--gefahr') : nothing}
  </div>`;
}

/** An id that the box no longer knows would leave guests with a choice that is none. */
function freigegebene(): readonly string[] {
  const ids = geraet.wert('auswahl.vorlagen') as readonly string[];
  // The result follows the order of the stock, not that of the setting: with [b, x, a] released
  // and a, b, c in stock it is [a, b].
  return bestand().flatMap(({ id }) => (ids.includes(id) ? [id] : []));
}

/**
 * Taking the id out first keeps it from appearing twice. Since the list starts from
 * `freigegebene`, writing it also removes ids that are no longer in stock.
 */
function freigeben(id: string, an: boolean) {
  const andere = freigegebene().filter((frei) => frei !== id);
  geraet.setzen('auswahl.vorlagen', an ? [...andere, id] : andere);
}

const freigabeliste = () =>
  html`<div class="feld" role="group" aria-label="Freigegebene Vorlagen"><b>Freigegebene Vorlagen</b>
    <div class="vorlagenwahl">${bestand().map(
      ({ id, name, kind }) => html`<label class="ankreuz">
        <input type="checkbox" .checked=${freigegebene().includes(id)}
          @change=${(e: Event) => freigeben(id, (e.target as HTMLInputElement).checked)}>
        <span>${name} <small>${kind === 'strip' ? 'Streifen' : 'Einzelbild'}</small></span></label>`,
    )}</div></div>`;

function auswahlPruefen() {
  // The minimum of two counts only while the guests' choice is switched on; with it off, even an
  // empty release list passes.
  if (geraet.wert('auswahl.aktiv') && freigegebene().length < 2) {
    throw new Error('Mindestens zwei Vorlagen freigeben – sonst gibt es nichts zu wählen');
  }
}

export const DRUCKLAYOUTS: Karte = {
  titel: 'Drucklayouts',
  teile: [
    {
      eigenes: () => html`<div class="vorlagenliste">${liste(bestand(), zeile, 200)}</div>
        <button type="button" class="knopf knopf--umriss" @click=${() => waehlen(NEU)}>+ Neue Vorlage</button>
        ${editor()}`,
    },
    {
      titel: 'Layout-Wahl der Gäste',
      felder: [
        einstellungsfeld('auswahl.aktiv', 'Gäste dürfen ihr Layout selbst wählen'),
        einstellungsfeld('auswahl.sekunden', 'Wartezeit bis zur aktiven Vorlage (Sekunden)'),
      ],
      eigenes: freigabeliste,
      speichern: {
        text: 'Auswahl speichern',
        gut: 'Layout-Auswahl gespeichert',
        was: ['auswahl'],
        vorher: auswahlPruefen,
      },
    },
  ],
};
