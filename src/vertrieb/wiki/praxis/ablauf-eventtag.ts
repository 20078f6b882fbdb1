/*
 * Walks through the day of an event from packing to taking the box down. The graphic gives clock
 * times for one sample evening, the table gives the tasks in looser terms, and a second section
 * covers leaving the box without an attendant. The example applies this to a Saturday with two
 * parties, one of them running unattended.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, tabelle, tipp, zeilen } from '../bloecke.ts';
import { stationen } from '../grafiken.ts';

/**
 * The stages are written in the order in which they happen, and the last one, 01:00, falls after
 * midnight; sorting the times as text would move dismantling to the front. The option art is set
 * to 'zeit' in this call, next to the legend that explains the 18:00 start. In the last table row
 * the order is part of the advice: end the party, save the pictures, and cut the power after that,
 * since pulling the plug first could lose them.
 */
export const ablaufEventtag: Entwurf = {
  id: 'ablauf-eventtag',
  titel: 'Der Eventtag Stunde für Stunde',
  kurz: 'Vom Packen bis zum Abbau: wann du da sein musst und wann die Box ohne dich auskommt.',
  minuten: 3,
  ikon: 'w-uhr',
  kern: 'Sei anderthalb Stunden vor den Gästen da. Bleib, bis die ersten zehn Gruppen fotografiert haben. Danach läuft die Box allein, und du bist am Telefon erreichbar.',
  grafik: stationen(
    'zeitleiste',
    [
      ['w-koffer', '14:00', 'packen und prüfen'],
      ['w-transport', '16:00', 'ankommen, aufbauen'],
      ['w-bild', '18:00', 'erste Gäste'],
      ['w-drucker', '21:00', 'Papier nachsehen'],
      ['w-paket', '01:00', 'abbauen'],
    ],
    { art: 'zeit', legende: 'Für eine Feier, die um 18 Uhr beginnt.' },
  ),
  teile: [
    [
      'Der Tag im Überblick',
      tabelle(
        ['Wann', 'Was du tust'],
        ['Mittags', 'Feier unter {projekte: Heutiges Projekt} prüfen: Name, Datum, Vorlage'],
        ['Vor der Abfahrt', 'Papier, Reserve, Kabel, PIN im Kopf'],
        ['Vor den Gästen', 'Aufbauen, Probefoto, Probeblatt'],
        ['Zur besten Zeit', 'Papierstand ansehen, Glas von der Box nehmen'],
        ['Am Ende', 'Feier beenden, Bilder sichern, dann erst den Strom ziehen'],
      ),
    ],
    [
      'Wenn du nicht bleibst',
      absatz(
        'Schalte in den {einstellungen: Booth-Einstellungen} unter {einstellungen: Aufnahme & Ablauf} den Punkt {einstellungen: Ohne Betreuer (Menü nur mit Geste und PIN)} ein. Das Zahnrad verschwindet: Du hältst die Ecke oben links drei Sekunden gedrückt und gibst die PIN ein.',
      ),
      tipp(
        'Zeig einer Person vor Ort, wie man Papier nachlegt, und gib ihr deine Nummer. Meist ist das die Trauzeugin oder der Wirt.',
      ),
    ],
  ],
  beispiel: [
    'Samstag mit zwei Festen',
    zeilen([
      ['Box 1, Hochzeit', 'Aufbau 14 Uhr, läuft ohne Betreuer'],
      ['Box 2, Firmenfeier', 'Aufbau 16:30 Uhr, du bleibst bis 20 Uhr'],
      ['Abbau', 'Box 2 um 24 Uhr, Box 1 am Sonntag um 10 Uhr'],
    ]),
  ],
  weiter: ['#aufbau-vor-ort', '#pakete-schnueren'],
};
