/*
 * Follows a guest from the start screen to the picture on the phone and points out where people
 * tend to get stuck. The route appears first as a drawn row of stations, then as text about the
 * buttons and the position of the box, and finally as a timed round. The pieces are joined into
 * one article constant at import, and nothing in it is computed, not even the times.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tipp, zeilen } from '../bloecke.ts';
import { stationen } from '../grafiken.ts';

/**
 * The closing figure rests on the table above it: 10 + 5 + 15 + 20 makes 50 seconds per group. An
 * hour would hold 72 such rounds, and the „rund 60“ leaves about ten seconds for each change of
 * groups. `kern` promises less than a minute, so longer times in the table would contradict both
 * statements. `gast` is the short form of the symbol `i-gast`, whereas the stations use full `w-`
 * names. Each string in `punkte` opens with the button's label in braces, so that the reader finds
 * the button first.
 */
export const derGastAnDerBox: Entwurf = {
  id: 'der-gast-an-der-box',
  titel: 'Was der Gast an der Box erlebt',
  kurz: 'Der Weg vom Startbild bis zum Foto auf dem Handy, und wo Gäste unterwegs hängen bleiben.',
  minuten: 3,
  ikon: 'gast',
  kern: 'Ein Gast tippt aufs Startbild, wählt die Art der Aufnahme, lächelt und nimmt sein Bild mit. Das dauert keine Minute. Mach die Runde vor jedem Fest einmal selbst, dann weißt du, was er sieht.',
  grafik: stationen('gastweg', [
    ['w-hand', 'Tippen', 'aufs Startbild'],
    ['w-bild', 'Wählen', 'Foto oder Streifen'],
    ['w-countdown', 'Lächeln', 'nach dem Countdown'],
    ['w-drucker', 'Drucken', 'oder noch mal'],
    ['w-qr', 'Mitnehmen', 'per QR-Code'],
  ]),
  teile: [
    [
      'Die Knöpfe nach dem Foto',
      absatz('Hier entscheidet sich, ob es an der Box weitergeht. Drei Knöpfe reichen.'),
      punkte(
        '{booth: Nochmal} wirft das Bild weg und zählt neu. Beliebt bei Gruppen, in denen immer einer blinzelt.',
        '{booth: Drucken} schickt das Blatt an den Drucker. Der Gast muss nicht daneben warten, der QR-Code kommt trotzdem.',
        '{booth: Behalten & teilen} zeigt den QR-Code. Danach beginnt die {booth: Nächste Runde!} für die nächsten Gäste.',
      ),
    ],
    [
      'Wo Gäste hängen bleiben',
      absatz(
        'Vor dem Startbild steht oft jemand und wartet, dass etwas passiert. Stell die Box so, dass der Bildschirm zum Raum zeigt, und mach zum Auftakt selbst das erste Foto. Danach schauen sich die Gäste alles voneinander ab.',
      ),
      tipp(
        'Sind viele Kinder oder ältere Gäste da, stell den Countdown auf fünf Sekunden. Das geht im {willkommen-editor: Startbildschirm} unter {willkommen-editor: Countdown}.',
      ),
    ],
  ],
  beispiel: [
    'Eine Runde mit vier Freunden',
    zeilen([
      ['Antippen und wählen', '10 Sekunden'],
      ['Countdown und Foto', '5 Sekunden'],
      ['Ansehen und „Drucken“', '15 Sekunden'],
      ['QR-Code scannen', '20 Sekunden'],
    ]),
    fazit('In einer Stunde schaffen so rund 60 Gruppen ihr Bild.'),
  ],
  weiter: ['#box-editor', '#galerie-und-teilen'],
};
