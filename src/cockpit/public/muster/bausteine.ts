/** Shows every part of the operator's kit in every state, as its own functions build it. */
import { bau } from '../../../seite/bau.ts';
import { LINIENBILDER, ZEICHNUNGEN } from '../../../seite/gemeinsam/zeichnungen.ts';
import { icon, toastFehler, toastGut, toastWarnung, zustand } from '../../../seite/public/icons.ts';
import { SYMBOLNAMEN, VLSymbol } from '../../seite/symbole.ts';
import { vlDialog } from '../ui/dialog.ts';
import { HuelleCockpit } from '../ui/huelle.ts';
import { VLKonsole } from '../ui/konsole.ts';

HuelleCockpit({ titel: 'Bausteine', beiwerk: 'Jeder Teil in jedem Zustand' });

const stelle = (auswahl: string) => document.querySelector(auswahl) as HTMLElement;
const knoepfe = (id: string, liste: Record<string, () => unknown>) =>
  stelle(`#${id} .knoepfe`).append(
    ...Object.entries(liste).map(([text, tun]) => {
      const knopf = bau('button', { type: 'button', class: 'knopf' }, text);
      knopf.addEventListener('click', tun);
      return knopf;
    }),
  );

stelle('#schalter').append(
  VLKonsole.schalterzeile('Drucken', 'Drucker: DNP DS620', true, () => {}),
  VLKonsole.schalterzeile('Ohne Betreuer', 'Die Box warnt, bevor Papier fehlt.', false, () => {}),
  VLKonsole.wahl(
    [
      ['strip', 'Streifen'],
      ['single', 'Einzelbild'],
      ['gif', 'GIF'],
    ],
    'strip',
    () => {},
    'Aufnahmeart',
  ),
);

stelle('#zustaende .knoepfe').append(
  ...[
    ['gut', 'bereit'],
    ['warn', '3 dringend'],
    ['fehler', 'Kamera fehlt'],
    ['aus', 'gerade nicht geöffnet'],
  ].map(([art = '', text = '']) => VLKonsole.zustand(art, text)),
);
stelle('#zustaende .stapel').append(
  ...[
    ['gut', 'Vorlage gespeichert'],
    ['schlecht', 'Der Drucker antwortet nicht'],
    ['warnung', 'Nur noch 18 Blatt'],
    ['info', 'Wird beim nächsten Start übernommen'],
  ].map(([art = '', text]) => zustand(bau('p'), art, text)),
);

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

knoepfe('meldungen', {
  Konsole: () => VLKonsole.meldung('Haken gesetzt ✓'),
  'Konsole, Fehler': () => VLKonsole.meldung('Nicht gespeichert: Der Name fehlt.', 'fehler'),
  'Icon, gut': () => toastGut('In der Galerie'),
  'Icon, Warnung': () => toastWarnung('Nur noch 18 Blatt'),
  'Icon, Fehler': () => toastFehler('Der Drucker antwortet nicht'),
  Seite: () => window.vl.meldung('Gespeichert', 'gut'),
  'Seite, Fehler': () => window.vl.meldung('Die Box antwortet nicht', 'schlecht'),
});

const antwort = (wert: unknown) => VLKonsole.meldung(`Antwort: ${wert ?? 'keine'}`);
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
  'Zum Kopieren': () =>
    vlDialog.zeigen({ titel: 'Link zur Galerie', wert: 'http://192.168.1.23:3377/gallery.html' }),
});

knoepfe('staende', {
  Ungespeichert: () => VLKonsole.standSetzen('offen', 'Ungespeichert'),
  Speichert: () => VLKonsole.standSetzen('laeuft', 'Speichert …'),
  Gespeichert: () => VLKonsole.standSetzen('gut', 'Gespeichert ✓'),
  'Nicht gespeichert': () => VLKonsole.standSetzen('fehler', 'Nicht gespeichert'),
});

const tafel = (
  id: string,
  namen: readonly string[],
  zeichen: (name: string) => (Node | string)[],
) =>
  stelle(id).append(
    ...namen.map((name) => bau('figure', {}, ...zeichen(name), bau('figcaption', {}, name))),
  );
const ausText = (text: string) => document.createRange().createContextualFragment(text);
const alsMaske = (name: string) => bau('i', { 'data-symbol': name });

tafel('#symbole', SYMBOLNAMEN, (name) => [VLSymbol(name), VLSymbol(name)]);
tafel('#icons', Object.keys(ZEICHNUNGEN), (name) => [ausText(icon(name, 96) + icon(name, 20))]);
tafel('#linienbilder', Object.keys(LINIENBILDER), (name) => [alsMaske(name), alsMaske(name)]);
window.vl.symbole();
