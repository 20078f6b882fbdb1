/*
 * Describes the card for presence detection and standby as fields bound to dotted settings paths,
 * which one button saves together under the key 'anwesenheit'. The pictures on offer for standby
 * come from a source of its own, so the card can be drawn before they have arrived.
 */
import { einstellungsfeld as feld } from '../../../cockpit/seite/einstellungsfeld.ts';
import type { Bilderliste } from '../../../medien/gemeinsam/dateien.ts';
import { holen } from '../../../seite/netz.ts';
import type { Karte } from './karte.ts';
import { geraet, nurGewaehltes, quelle } from './konsole.ts';

/**
 * Its `da` stays undefined until a list is there, and the picture field below relies on that to
 * tell "not loaded" from "loaded, but empty".
 */
export const bilder = quelle(() => holen<Bilderliste>('/api/bilder'));

export const ANWESENHEIT: Karte = {
  titel: 'Anwesenheit und Standby',
  teile: [
    {
      // A function instead of a fixed list, because the picture options and the hint at the night
      // switch depend on values that change while the page is open. Without a loaded list, the
      // options are built from the field's present value. A loaded list without pictures does not
      // fall back to that: only the entry for the brand's logo remains.
      felder: () => [
        feld('anwesenheit.enabled', 'Anwesenheit nutzen'),
        feld('anwesenheit.start', 'Wenn jemand davor steht', {
          optionen: [
            ['begruessung', 'Begrüßen und Menü öffnen'],
            ['hinweis', 'Nur einen Hinweis zeigen'],
          ],
        }),
        feld('anwesenheit.empfindlichkeit', 'Empfindlichkeit', {
          optionen: [
            ['niedrig', 'Niedrig'],
            ['mittel', 'Mittel – empfohlen'],
            ['hoch', 'Hoch'],
          ],
        }),
        feld('anwesenheit.abstand', 'Abstand', {
          optionen: [
            ['nah', 'Nah – direkt vor der Box'],
            ['mittel', 'Mittel'],
            ['weit', 'Weit'],
          ],
        }),
        feld('anwesenheit.verzoegerungS', 'Start nach (Sekunden)', { schritt: 0.5 }),
        feld('anwesenheit.zurueckS', 'Ohne Gäste zurück nach (Sekunden)', { schritt: 5 }),
        feld('anwesenheit.standby.enabled', 'Standby, wenn lange niemand da war'),
        feld('anwesenheit.standby.nachMin', 'Standby nach (Minuten)', { schritt: 1 }),
        feld('anwesenheit.standby.bild', 'Bild im Standby', {
          art: 'wahl',
          liste: true,
          optionen: [
            ['', 'Logo der Marke'],
            ...(bilder.da?.bilder.map(({ datei, name }) => [datei, name] as const) ??
              nurGewaehltes(geraet.wert('anwesenheit.standby.bild'))),
          ],
        }),
        feld('anwesenheit.standby.nacht.enabled', 'Nachts immer Standby', {
          hilfe: geraet.wert('anwesenheit.standby.enabled')
            ? undefined
            : 'Gilt nur, solange der Standby an ist.',
        }),
        feld('anwesenheit.standby.nacht.von', 'Von', { typ: 'time', leer: '22:00' }),
        feld('anwesenheit.standby.nacht.bis', 'Bis', { typ: 'time', leer: '08:00' }),
      ],
      speichern: {
        text: 'Anwesenheit speichern',
        gut: 'Anwesenheit gespeichert',
        was: ['anwesenheit'],
      },
    },
  ],
};
