/*
 * Holds the article on being found through a business profile and a website. The sections run in
 * working order: create the profile, build the page, then keep both fresh. The graphic lays out
 * the website as a start page with two groups of pages, and the example compares a vague headline
 * with one that names offer, place and price.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, schritte, tipp } from '../bloecke.ts';
import { seitenplan } from '../grafiken.ts';

/**
 * Each of the two lists given to seitenplan has three entries, together the six pages that kurz
 * mentions besides the Startseite, so a change to the lists affects that sentence. The profile
 * instructions use schritte because their order matters: a profile must exist before places and
 * pictures can be added. The website hints use punkte, since they can be followed in any order.
 * Here beispiel holds two blocks after its title, the comparison and a closing fazit.
 */
export const gefundenWerden: Entwurf = {
  id: 'gefunden-werden',
  titel: 'Gefunden werden: Website und Google-Profil',
  kurz: 'Mit einem gepflegten Profil und sechs einfachen Seiten stehst du oben, wenn jemand in der Nähe sucht.',
  minuten: 4,
  ikon: 'suche',
  kern: 'Die meisten suchen „Fotobox mieten“ und ihren Ort. Leg zuerst das kostenlose Google-Unternehmensprofil an, dann eine Webseite, auf der Ort, Preis und freie Tage stehen.',
  grafik: seitenplan(
    'Startseite',
    ['Pakete und Preise', 'Termin anfragen', 'Über mich'],
    ['Hochzeit', 'Firmenfeier', 'Geburtstag'],
  ),
  teile: [
    [
      'Das Google-Profil',
      schritte(
        'Profil anlegen und als Art „Fotobox-Verleih“ wählen.',
        'Orte eintragen, zu denen du fährst, nicht das ganze Land.',
        'Zehn Bilder hochladen: Menschen an der Box, nicht die leere Box.',
        'Nach jedem Fest um eine [Bewertung](#bewertungen) bitten.',
      ),
    ],
    [
      'Die Webseite',
      absatz(
        'Oben steht ein Bild, ein Satz und der Knopf zur Anfrage. Der Preis steht auf der Seite, denn wer ihn suchen muss, fragt woanders. Bauen kannst du sie im Konto unter {im-konto: Webseite gestalten}; Pakete und freie Tage kommen von selbst dazu.',
      ),
      punkte(
        'Dein Ort gehört in die Überschrift.',
        'Eine eigene Seite je Anlass bringt mehr als eine lange.',
        'Auf dem Handy muss der Knopf ohne Scrollen zu sehen sein.',
      ),
    ],
    [
      'Dranbleiben',
      absatz(
        'Lade jeden Monat zwei neue Bilder hoch und beantworte jede Bewertung. Nach drei Monaten rückst du sichtbar nach oben.',
      ),
      tipp(
        'Such selbst vom Handy eines Freundes aus. Dein eigenes zeigt dir, was du sehen willst.',
      ),
    ],
  ],
  beispiel: [
    'Überschrift vorher und nachher',
    absatz(
      'Vorher stand dort: „Unvergessliche Momente für Ihr Event“. Nachher: „Fotobox mieten in Lüneburg, ab 299 Euro, mit Aufbau“. Die Seite sieht gleich aus, aber jetzt weiß jeder in drei Sekunden, ob er richtig ist.',
    ),
    fazit('Was, wo, wie viel: Mehr muss die erste Zeile nicht sagen.'),
  ],
  weiter: ['#zielgruppen', '#vermietung-im-system'],
};
