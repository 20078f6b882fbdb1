/*
 * Describes how to win company customers, moving from what they want to know, through the first
 * phone call, to a finished offer. The graphic shows where a logo appears, and the sample offer
 * repeats the same surfaces as a selling point. Block helpers turn the strings into content while
 * the module loads, and the result is exported as one Entwurf object.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, muster, punkte } from '../bloecke.ts';
import { markenflaechen } from '../grafiken.ts';

/**
 * The legend speaks of three surfaces because the array above it has three entries, and the offer
 * lists the same three: Startbild, Druck and Galerie. Adding or dropping one touches all of these
 * places. The list weiter mixes two forms: a string starting with # names another article by its
 * id, while a pair holds a page path and the label for it. The id zielgruppen must therefore exist
 * as written there.
 */
export const firmenkunden: Entwurf = {
  id: 'firmenkunden',
  titel: 'Firmenkunden gewinnen',
  kurz: 'Firmen zahlen besser und buchen jedes Jahr wieder, wenn du ihnen die Arbeit abnimmst.',
  minuten: 4,
  ikon: 'marke',
  kern: 'Firmen kaufen keine Fotobox, sondern ein Fest ohne Mühe und Bilder mit ihrem Logo. Schick ein Angebot auf einer Seite, am selben Tag, mit Festpreis und Rechnung.',
  grafik: markenflaechen(
    [
      ['booth', 'Startbild', 'sieht jeder Gast'],
      ['w-bild', 'Druck', 'hängt später im Büro'],
      ['gallery', 'Galerie', 'geht an alle'],
    ],
    'Ein Logo, einmal hochgeladen, steht auf allen drei Flächen.',
  ),
  teile: [
    [
      'Was Firmen wissen wollen',
      punkte(
        '**Marke:** Logo und Farben stellst du unter {booth-editor: Gestalten → Marke & Logo} ein. Schick vorher ein Probebild.',
        '**Datenschutz:** Wo die Bilder liegen und wann sie gelöscht werden. Die Antwort steht in [Datenschutz an der Box](#datenschutz-an-der-box).',
        '**Ablauf:** Wann du kommst, was du brauchst, wer ansprechbar ist.',
        '**Geld:** Festpreis, Rechnung, Zahlungsziel 14 Tage.',
      ),
    ],
    [
      'So kommst du hinein',
      absatz(
        'Fang bei Firmen an, in denen schon jemand deine Box kennt: Gäste deiner Hochzeiten. Ruf im September an und frag, wer die Weihnachtsfeier plant. Die Person am Telefon hat meist noch nichts gebucht und ist froh, wenn es jemand löst. Nach dem Fest schickst du die Galerie mit einem Terminvorschlag für das nächste Jahr.',
      ),
    ],
  ],
  beispiel: [
    'Angebot für eine Weihnachtsfeier',
    muster(`Guten Tag [Name],

für Ihre Weihnachtsfeier am [Datum] biete ich Ihnen an:

Fotobox mit Sofortdruck, 5 Stunden, betreut
Ihr Logo auf Startbild, Druck und Galerie
Auf- und Abbau, Papier ohne Begrenzung

Festpreis 890 Euro zuzüglich Umsatzsteuer.
Ein Probebild mit Ihrem Logo sehen Sie hier: [Link]

Der Termin ist bis Freitag für Sie reserviert.

Freundliche Grüße
[Dein Name]`),
  ],
  weiter: ['#zielgruppen', ['/modul-whitelabel.html', 'Die Box in Firmenfarben']],
};
