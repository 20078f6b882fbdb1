/** Shows every part of the operator's kit in every state, as its own functions build it. */
import { render } from 'lit-html';
import { bau } from '../../../seite/bau.ts';
import { LINIENBILDER, ZEICHNUNGEN } from '../../../seite/gemeinsam/zeichnungen.ts';
import { senden } from '../../../seite/netz.ts';
import { icon, toastFehler, toastGut, toastWarnung, zustand } from '../../../seite/public/icons.ts';
import { fragen, vlDialog } from '../../seite/dialog.ts';
import { type Feld, feld } from '../../seite/felder.ts';
import { datenflaeche, liste, zeile } from '../../seite/flaechen.ts';
import { SYMBOLNAMEN, zeichen } from '../../seite/symbole.ts';
import '../ui/dialog.ts';
import { HuelleCockpit } from '../ui/huelle.ts';
import { VLKonsole } from '../ui/konsole.ts';

HuelleCockpit({ titel: 'Bausteine', beiwerk: 'Jeder Teil in jedem Zustand' });

/**
 * The cast hides a possible null: a selector missing from the page fails only when the result is
 * used, so each place named below has to exist there.
 */
const stelle = (auswahl: string) => document.querySelector(auswahl) as HTMLElement;
/**
 * The keys are the labels on the buttons and therefore have to differ within a group; they appear
 * in the order written. What a handler returns is ignored, so the asynchronous ones report their
 * result themselves.
 */
const knoepfe = (id: string, liste: Record<string, () => unknown>) =>
  stelle(`#${id} .knoepfe`).append(
    ...Object.entries(liste).map(([text, tun]) => {
      const knopf = bau('button', { type: 'button', class: 'knopf' }, text);
      knopf.addEventListener('click', tun);
      return knopf;
    }),
  );

/** One card for each group; a field keeps its value here, a real page keeps it in an `entwurf`. */
const FELDER: Record<string, [feld: Feld, wert: unknown][]> = {
  '#eingaben': [
    [
      { art: 'text', titel: 'Name der Feier', laenge: 60, hilfe: 'Steht auf Startbild und Druck.' },
      'Anna & Ben',
    ],
    [{ art: 'zahl', titel: 'Kontingent', min: 1, max: 2000, einheit: 'Blatt' }, 200],
    [{ art: 'text', titel: 'Grußtext', zeilen: 3, beispiel: 'Schön, dass ihr da seid' }, ''],
    [{ art: 'farbe', titel: 'Akzent' }, '#ffc857'],
  ],
  '#schalter': [
    [{ art: 'schalter', titel: 'Drucken', hilfe: 'Drucker: DNP DS620' }, true],
    [
      { art: 'schalter', titel: 'Ohne Betreuer', hilfe: 'Die Box warnt, bevor Papier fehlt.' },
      false,
    ],
    [
      {
        art: 'wahl',
        titel: 'Aufnahmeart',
        optionen: [
          ['strip', 'Streifen'],
          ['single', 'Einzelbild'],
          ['gif', 'GIF'],
        ],
      },
      'strip',
    ],
    [
      {
        art: 'wahl',
        titel: 'Zweiter Drucker',
        optionen: ['DNP DS620', 'DNP RX1', 'HiTi P525L', 'Mitsubishi D90', 'Canon SELPHY'].map(
          (name) => [name, name] as const,
        ),
      },
      'Kodak 605',
    ],
  ],
  '#mengen': [
    [{ art: 'regler', titel: 'Helligkeit', min: 0, max: 100, einheit: '%' }, 60],
    [{ art: 'zaehler', titel: 'Countdown', min: 1, max: 10, einheit: 's' }, 3],
    [{ art: 'zaehler', titel: 'Kopien', min: 1, max: 5 }, 1],
    [{ art: 'bild', titel: 'Logo', kante: 400 }, '/icon-192.png'],
  ],
};
// Each card has its own `zeichnen`, so a change redraws only the fields of that card. One choice
// starts with a value that is not among its options, which puts that case on show too.
for (const [ort, zeilen] of Object.entries(FELDER)) {
  const zeichnen = () =>
    render(
      zeilen.map((zeile) =>
        feld(zeile[0], zeile[1], (neu) => {
          // The new value goes into the table before the redraw, because `feld` is given its value
          // from there. Raising the countdown from 3 to 4 stores 4, and the next render passes 4
          // back in; in the other order the field would fall back to 3.
          zeile[1] = neu;
          zeichnen();
        }),
      ),
      stelle(ort),
    );
  zeichnen();
}

/**
 * The index starts at 0, so the greetings are numbered from 1 to 230.
 */
const GRUESSE = Array.from({ length: 230 }, (_, i) => `Gruß Nummer ${i + 1}`);
render(
  liste(GRUESSE, (gruss) => zeile(gruss), 3),
  stelle('#liste'),
);
// The request is meant to fail, which brings up the error state; "Da" would appear only if the
// address did answer.
datenflaeche(
  stelle('#fehlend'),
  () => senden('/api/gibt-es-nicht', 'GET'),
  () => 'Da',
);
// This promise never settles, so the loading state stays for as long as the page is open.
datenflaeche(
  stelle('#kommend'),
  () => new Promise(() => {}),
  () => 'Da',
);

// TypeScript reads these pairs as plain string arrays, where an element may count as undefined;
// the defaults keep both arguments strings.
stelle('#zustaende .knoepfe').append(
  ...[
    ['gut', 'bereit'],
    ['warn', '3 dringend'],
    ['fehler', 'Kamera fehlt'],
    ['aus', 'gerade nicht geöffnet'],
  ].map(([art = '', text = '']) => VLKonsole.zustand(art, text)),
);
// This `zustand` comes from the icons and takes the element to fill as its first argument, unlike
// the console's function above. Its names differ as well: `schlecht` and `warnung` here, `fehler`
// and `warn` there.
stelle('#zustaende .stapel').append(
  ...[
    ['gut', 'Vorlage gespeichert'],
    ['schlecht', 'Der Drucker antwortet nicht'],
    ['warnung', 'Nur noch 18 Blatt'],
    ['info', 'Wird beim nächsten Start übernommen'],
  ].map(([art = '', text]) => zustand(bau('p'), art, text)),
);

// The last argument of a row can be a single node or an array of nodes; both forms appear here.
stelle('#zeilen').append(
  VLKonsole.zeile(
    'Hochzeit Schmidt-Mittelstädt',
    `${VLKonsole.datum('2027-05-08')} · Schloss Elmau`,
    VLKonsole.zustand('gut', 'läuft'),
  ),
  VLKonsole.zeile('Sommerfest', VLKonsole.vorZeit(5_400_000), [
    bau('button', { type: 'button', class: 'knopf knopf--umriss' }, 'Öffnen'),
  ]),
);

stelle('#leer').append(
  VLKonsole.leer(
    'Noch keine Aufnahme',
    'Sobald die erste Aufnahme gespeichert ist, erscheint sie hier.',
    '/booth.html',
    'Booth öffnen',
  ),
);

// Three kinds of message side by side: the console's, the icons' and the one on the global
// `window.vl`. An error is called `fehler` in the first and `schlecht` in the last.
knoepfe('meldungen', {
  Konsole: () => VLKonsole.meldung('Haken gesetzt ✓'),
  'Konsole, Fehler': () => VLKonsole.meldung('Nicht gespeichert: Der Name fehlt.', 'fehler'),
  'Icon, gut': () => toastGut('In der Galerie'),
  'Icon, Warnung': () => toastWarnung('Nur noch 18 Blatt'),
  'Icon, Fehler': () => toastFehler('Der Drucker antwortet nicht'),
  Seite: () => window.vl.meldung('Gespeichert', 'gut'),
  'Seite, Fehler': () => window.vl.meldung('Die Box antwortet nicht', 'schlecht'),
});

/**
 * Only null and undefined turn into "keine". A `false`, a 0 or an empty text is shown as it is, so
 * the kinds of answer can be told apart.
 */
const antwort = (wert: unknown) => VLKonsole.meldung(`Antwort: ${wert ?? 'keine'}`);
// The pattern of the number dialog accepts 1 to 99999 without leading zeros, so "0" and "007" do
// not match. The last dialog only shows a value and reports no answer.
knoepfe('dialoge', {
  Eingabe: async () =>
    antwort(
      await vlDialog.eingabe({
        titel: 'Fehldrucke nachtragen',
        text: 'Wie viele Blatt sind verloren gegangen?\nSie zählen zum Verbrauch der Rolle.',
        typ: 'number',
        muster: /^[1-9]\d{0,4}$/,
      }),
    ),
  Wahl: async () =>
    antwort(
      await vlDialog.wahl({
        titel: 'Zweiter Drucker',
        optionen: [
          { wert: 1, text: 'DNP DS620 (USB)' },
          { wert: 2, text: 'Canon SELPHY CP1500' },
        ],
      }),
    ),
  'Ja oder nein': async () =>
    antwort(await fragen({ titel: 'Diesen Eintrag löschen?', ja: 'Löschen' })),
  'Zum Kopieren': () =>
    vlDialog.zeigen({ titel: 'Link zur Galerie', wert: 'http://192.168.1.23:3377/gallery.html' }),
});

// The four states are set by hand; nothing is saved behind them.
knoepfe('staende', {
  Ungespeichert: () => VLKonsole.standSetzen('offen', 'Ungespeichert'),
  Speichert: () => VLKonsole.standSetzen('laeuft', 'Speichert …'),
  Gespeichert: () => VLKonsole.standSetzen('gut', 'Gespeichert ✓'),
  'Nicht gespeichert': () => VLKonsole.standSetzen('fehler', 'Nicht gespeichert'),
});

/**
 * The type parameter keeps the exact names, so `bilder` can pass them to functions that accept
 * only known ones. Each name becomes a figure with its pictures and the name as caption.
 */
const tafel = <N extends string>(
  id: string,
  namen: readonly N[],
  bilder: (name: N) => (Node | string)[],
) =>
  stelle(id).append(
    ...namen.map((name) => bau('figure', {}, ...bilder(name), bau('figcaption', {}, name))),
  );
/**
 * `append` would insert a string as plain text, so the markup is parsed into nodes first.
 */
const ausText = (text: string) => document.createRange().createContextualFragment(text);
/**
 * Carries only the name of the drawing and is empty itself.
 */
const alsMaske = (name: string) => bau('i', { 'data-symbol': name });

// The function is called twice because a node can stand in only one place of the document.
tafel('#symbole', SYMBOLNAMEN, (name) => [zeichen(name), zeichen(name)]);
// `Object.keys` is typed as plain strings, hence the cast. Each icon is drawn at the sizes 96 and
// 20.
tafel('#icons', Object.keys(ZEICHNUNGEN) as (keyof typeof ZEICHNUNGEN)[], (name) => [
  ausText(icon(name, 96) + icon(name, 20)),
]);
tafel('#linienbilder', Object.keys(LINIENBILDER), (name) => [alsMaske(name), alsMaske(name)]);
// Has to follow the tables above, so that the elements with `data-symbol` are already in the
// document.
window.vl.symbole();
