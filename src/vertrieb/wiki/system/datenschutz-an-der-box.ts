/*
 * Tells operators where pictures are kept, when guests must be asked and what a notice beside the
 * box should say. A row of stations draws the path of a photo from the box to its deletion, and
 * the sections add consent, the notice and face search. The example is a finished notice that can
 * be copied. All of this is fixed text, assembled into one object when the module is imported.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, punkte } from '../bloecke.ts';
import { stationen } from '../grafiken.ts';

/**
 * Every station is a triple of icon name, heading and short text, in the order a photo passes
 * through them. The icon names come from two sheets: `w-bild`, `w-qr` and `w-schild` are written
 * whole, while `gallery` is the short form of `i-gallery`. The caption goes into an options object
 * as third argument, which can be omitted, as the article on the guest's path does. The sample
 * notice keeps the gallery open for one year, the same period the gallery article uses for its
 * link, so the two should be changed together.
 */
export const datenschutzAnDerBox: Entwurf = {
  id: 'datenschutz-an-der-box',
  titel: 'Datenschutz an der Box',
  kurz: 'Wo die Bilder liegen, wann du Gäste fragen musst und wie du ein Foto wieder löschst.',
  minuten: 3,
  ikon: 'w-schild',
  kern: 'Die Bilder liegen auf der Box, nicht im Internet. Häng einen Hinweis auf, schalte die Einwilligung ein, wenn Fotos veröffentlicht werden, und lösch ein Bild sofort, wenn ein Gast darum bittet.',
  grafik: stationen(
    'datenweg',
    [
      ['w-bild', 'Foto', 'entsteht auf der Box'],
      ['w-qr', 'Gast', 'holt sein Bild selbst'],
      ['gallery', 'Gastgeber', 'bekommt die Galerie'],
      ['w-schild', 'Ende', 'du löschst nach Frist'],
    ],
    { legende: 'Ins Internet geht nur, was du freigibst.' },
  ),
  teile: [
    [
      'Die Einwilligung einschalten',
      absatz(
        'Öffne die {einstellungen: Booth-Einstellungen} und dort {einstellungen: Einwilligung & Rechte}. Mit {einstellungen: Hinweis vor der Sitzung} liest jeder Gast vor dem Foto einen Satz und stimmt zu. Das brauchst du auf Messen und immer, wenn der Kunde mit den Bildern werben will.',
      ),
    ],
    [
      'Was auf den Aushang gehört',
      punkte(
        'Wer die Bilder bekommt: meist der Gastgeber.',
        'Wie lange sie abrufbar sind.',
        'Bei wem man ein Bild löschen lässt, mit Telefonnummer.',
        'Dass Kinder nur mit ihren Eltern fotografieren.',
      ),
    ],
    [
      'Gesichtssuche',
      absatz(
        'Mit {galerie-editor: Jeder sieht nur sich} finden Gäste ihre Bilder per Selfie. Gerechnet wird auf der Box und erst, wenn der Gast zugestimmt hat.',
      ),
      achtung(
        'Gesichter sind besonders geschützte Daten. Sprich die Suche vorher mit dem Gastgeber ab und halte die Zusage im Vertrag fest.',
      ),
    ],
  ],
  beispiel: [
    'Aushang neben der Box',
    absatz(
      'Hier entstehen Fotos für Lena und Tom. Ihr bekommt euer Bild sofort, das Paar bekommt alle. Die Galerie ist ein Jahr offen. Soll ein Bild weg, sagt uns Bescheid, wir löschen es gleich.',
    ),
  ],
  weiter: ['#vertrag-kaution', '#social-media'],
};
