/*
 * Assembles the article on asking for reviews and answering criticism. The graphic gives the order
 * of events, the two sections explain how to ask and how to reply, and the sample message carries
 * out the middle stages by sending the gallery and the request in one text. Everything is put
 * together at load time into one object.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, muster, punkte } from '../bloecke.ts';
import { stationen } from '../grafiken.ts';

/**
 * The id is the target of the inline link #bewertungen in gefunden-werden.ts, so renaming it means
 * changing that link too. In the sample message [Link] stands for two different addresses, first
 * the gallery and then the review page; filling both with one search and replace would send guests
 * to the wrong place. The two-day gap appears in kern and in the second stage of the graphic, and
 * both have to agree.
 */
export const bewertungen: Entwurf = {
  id: 'bewertungen',
  titel: 'Bewertungen sammeln, sauber',
  kurz: 'Der beste Moment für die Bitte, ein Text zum Übernehmen und was du auf Kritik antwortest.',
  minuten: 3,
  ikon: 'w-stern',
  kern: 'Bitte zwei Tage nach dem Fest um eine Bewertung, zusammen mit dem Link zur Galerie. Dann ist die Freude am größten. Frag jeden Kunden, auch den schwierigen, und bezahle nie dafür.',
  grafik: stationen('bewertungsweg', [
    ['booth', 'Fest', 'alles läuft'],
    ['gallery', 'Zwei Tage später', 'Galerie verschicken'],
    ['w-stern', 'Im selben Text', 'um Bewertung bitten'],
    ['w-brief', 'Danach', 'öffentlich danken'],
  ]),
  teile: [
    [
      'So fragst du richtig',
      punkte(
        'Ein Link, der direkt ins Bewertungsfeld führt. Jeder weitere Klick kostet die Hälfte.',
        'Eine konkrete Frage, etwa: Was hat euren Gästen am besten gefallen?',
        'Kein Rabatt und kein Geschenk dafür. Gekaufte Bewertungen sind verboten und fallen auf.',
      ),
      absatz(
        'Den Link zur Galerie bekommst du unter {galerie-editor: Event → Galerie & QR}. Er bleibt gleich, auch wenn du später Bilder herausnimmst.',
      ),
    ],
    [
      'Wenn jemand unzufrieden ist',
      absatz(
        'Antworte am selben Tag, kurz und ohne Ausrede: Was ist passiert, was hast du getan, was machst du beim nächsten Mal anders. Die Antwort schreibst du nicht für den einen, sondern für die hundert, die sie später lesen. Ein Profil mit einer Kritik und einer guten Antwort wirkt ehrlicher als eines mit lauter fünf Sternen.',
      ),
    ],
  ],
  beispiel: [
    'Galerie und Bitte in einem Text',
    muster(`Hallo [Name],

eure Bilder sind da: [Link]
Ihr könnt den Link an alle Gäste weitergeben.

Hat euch die Fotobox gefallen? Dann freue ich mich über zwei Sätze bei Google: [Link]
Das hilft dem nächsten Paar bei der Suche.

Danke für den schönen Abend!
[Dein Name]`),
  ],
  weiter: ['#galerie-und-teilen', '#gefunden-werden'],
};
