/*
 * Gathers the advice on rental contract, deposit and insurance into one article constant. A sample
 * contract sheet is drawn from a title, a list of clauses and a signature line, and the sections
 * below it explain clauses in more detail. The example then follows one damaged printer through
 * deposit and insurance. As all of it is static text, the amounts agree because they were written
 * to agree.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, fazit, punkte, tipp, zeilen } from '../bloecke.ts';
import { vertragsblatt } from '../grafiken.ts';

/**
 * The example has to add up: 700 € damage minus 200 € deposit minus 450 € from the insurance
 * leaves the 50 € in the last row. The deposit of 200 € is also named in `kurz` and in the section
 * „Kaution“, so a different sum touches three texts and the calculation. In the list of contract
 * points, the double asterisks are part of the string and set off the keyword that opens each
 * point. Both targets in `weiter` are ids of other articles, so renaming either article breaks the
 * link here.
 */
export const vertragKaution: Entwurf = {
  id: 'vertrag-kaution',
  titel: 'Vertrag, Kaution und Versicherung',
  kurz: 'Eine Seite Vertrag, 200 Euro Kaution und die Frage, wer zahlt, wenn Sekt in den Drucker läuft.',
  minuten: 4,
  ikon: 'w-paragraf',
  kern: 'Schreib alles Wichtige auf eine Seite und lass sie vor dem Fest unterschreiben. Nimm bei Selbstabholern eine Kaution und versichere die Box, bevor sie zum ersten Mal das Haus verlässt.',
  grafik: vertragsblatt(
    'Mietvertrag Fotobox',
    [
      'Tag, Ort, Auf- und Abbau',
      'Paket und Preis',
      'Anzahlung und Rücktritt',
      'Haftung und Kaution',
      'Was mit den Bildern geschieht',
    ],
    'Datum, Unterschrift',
  ),
  teile: [
    [
      'Das gehört hinein',
      punkte(
        '**Zeiten:** ab wann du aufbauen darfst und wann Schluss ist.',
        '**Rücktritt:** zum Beispiel die Hälfte ab vier Wochen vorher.',
        '**Ausfall:** Du schuldest eine laufende Box oder das Geld zurück, nicht mehr.',
        '**Bilder:** wer sie bekommt und wann du sie löschst.',
      ),
    ],
    [
      'Kaution',
      absatz(
        'Bleibst du dabei, brauchst du keine. Holt der Kunde die Box ab, sind 200 Euro üblich. Macht bei der Übergabe zusammen drei Fotos vom Zustand, dann gibt es bei der Rückgabe nichts zu diskutieren.',
      ),
      tipp('Gib die Kaution am selben Tag zurück. Das steht später in der Bewertung.'),
    ],
    [
      'Versicherung',
      absatz(
        'Eine Betriebshaftpflicht zahlt, wenn jemand über dein Kabel stürzt. Für die Box selbst brauchst du eine Elektronikversicherung, die auch unterwegs gilt.',
      ),
      achtung(
        'Private Versicherungen zahlen bei Vermietung nicht. Lass Vertrag und Versicherung einmal von Fachleuten prüfen.',
      ),
    ],
  ],
  beispiel: [
    'Sekt im Drucker',
    zeilen([
      ['Schaden', 'Drucker, 700 €'],
      ['Kaution', '200 € einbehalten'],
      ['Elektronikversicherung', 'zahlt 450 €'],
      ['Bleibt bei dir', '50 €'],
    ]),
    fazit('Ohne Vertrag wäre es ein neuer Drucker auf deine Rechnung gewesen.'),
  ],
  weiter: ['#datenschutz-an-der-box', '#transport-pflege'],
};
