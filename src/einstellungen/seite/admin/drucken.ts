/*
 * Builds two cards: one for the printers and the folder autoprint, one for a program that is
 * started after each picture. Fields read and write the shared geraet, while the names to choose
 * from come from the source drucker. The printer card hands its saving to the card's speichern
 * entry, with zweitenPruefen as the step before it. The program card saves through its own
 * function instead, because its outcome stays on the page in stand.
 */
import { html } from 'lit-html';
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import type { Druckerliste } from '../../../druck/gemeinsam/druck.ts';
import { grundVon, holen } from '../../../seite/netz.ts';
import { meldung } from '../../../seite/public/icons.ts';
import { druckt } from './boxstand.ts';
import type { Karte } from './karte.ts';
import { geraet, nurGewaehltes, quelle, taste, zeichnen } from './konsole.ts';

export const drucker = quelle(() => holen<Druckerliste>('/api/printers'));

/**
 * Until the printer list is there, the options are built from the value already set, so the
 * current choice is not lost from the menu. The answer's error can be shown through hilfe at the
 * same time.
 */
const druckerfeld = (ort: 'printer' | 'printer2', titel: string, keiner: string, hilfe?: string) =>
  feld(ort, titel, {
    hilfe,
    art: 'wahl',
    liste: true,
    optionen: [
      ['', keiner],
      ...(drucker.da?.printers.map((name) => [name, name] as const) ??
        nurGewaehltes(geraet.wert(ort))),
    ],
    // The menu knows "no printer" as an empty string, the settings know it as null; her and hin
    // translate between the two.
    her: (name) => name ?? '',
    hin: (name) => name || null,
  });

/** The second printer steps in for the first, so it must be another one. */
function zweitenPruefen() {
  // Without a pending change to either printer nothing is touched, so saving another field does
  // not alter a stored pair.
  const gewaehlt = geraet.offeneOrte.some((ort) => ort === 'printer' || ort === 'printer2');
  if (gewaehlt && geraet.wert('printer2') === geraet.wert('printer')) {
    // With the same name in both fields, the first printer keeps it and the second becomes null.
    geraet.setzen('printer2', null);
  }
}

export const DRUCKEN: Karte = {
  titel: 'Drucken',
  da: druckt,
  teile: [
    {
      // A function, so that a list arriving later, or its failure, shows up at the next call.
      felder: () => [
        feld('printing', 'Drucken aktiviert (aus = rein digital)'),
        druckerfeld(
          'printer',
          'Drucker (vom System erkannt, inkl. WLAN)',
          '– Browser-Druckdialog –',
          drucker.stumm ? 'Die Druckerliste ließ sich nicht laden.' : drucker.da?.error,
        ),
        druckerfeld(
          'printer2',
          'Zweiter Drucker (springt ein, wenn der erste nicht druckt)',
          '– keiner –',
        ),
        feld('druck.abwechselnd', 'Beide abwechselnd nutzen (doppeltes Tempo)'),
        feld('druck.streifenDoppelt', 'Zwei Streifen auf ein 4×6-Blatt'),
        feld('druck.schnittlinie', 'Schnittlinie mitdrucken'),
        feld('druck.limitAktiv', 'Drucklimit'),
        feld('druck.maxProStunde', 'Höchstens Blatt pro Stunde', {
          leer: 0,
          hilfe: '0 = keine Grenze.',
        }),
        feld('hotfolder.enabled', 'Ordner-Autodruck aktiv'),
        feld('hotfolder.addToGallery', 'Auch in Galerie & Foto-Wall übernehmen'),
      ],
      eigenes: () =>
        taste('↻ Drucker neu suchen', async () => {
          meldung('info', 'Drucker werden gesucht …');
          await drucker.laden();
        }),
      speichern: {
        text: 'Speichern',
        gut: 'Drucker-Einstellungen gespeichert',
        was: ['printing', 'printer', 'printer2', 'hotfolder', 'druck'],
        vorher: zweitenPruefen,
      },
    },
  ],
};

let stand = 'Lässt sich nur hier am Box-Rechner einstellen, nicht aus der Ferne.';

/** A refusal stays readable below the fields, word for word. */
async function programmSpeichern() {
  try {
    // Restricts the saving to places under nachBild; pending changes of other cards stay out of
    // this request.
    await geraet.speichern((ort) => ort.startsWith('nachBild.'));
    // Read after the saving has succeeded, so the message names the settings as geraet holds them
    // then.
    stand = geraet.wert('nachBild.enabled')
      ? `Gespeichert. Nach jedem Bild startet: ${geraet.wert('nachBild.programm')}`
      : 'Gespeichert. Der Programmaufruf ist aus.';
  } catch (fehler) {
    stand = `Nicht gespeichert: ${grundVon(fehler)}`;
  }
  // Reached after success and failure alike, since the catch above turns a refusal into text.
  zeichnen();
}

export const NACH_BILD: Karte = {
  titel: 'Nach jedem Bild ein Programm starten',
  da: druckt,
  teile: [
    {
      felder: [
        feld('nachBild.enabled', 'Eingeschaltet'),
        feld('nachBild.programm', 'Programm (voller Pfad, z. B. C:\\Werkzeuge\\kopieren.exe)'),
        feld('nachBild.argumente', 'Argumente ({datei} = Pfad des Bildes, {name} = Dateiname)', {
          leer: '{datei}',
        }),
      ],
      eigenes: () =>
        html`<p role="status">${stand}</p>${taste('Speichern', programmSpeichern, '')}`,
    },
  ],
};
