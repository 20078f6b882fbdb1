/*
 * Holds one help article as plain data: its short texts, a drawing, titled parts, an example and a
 * pointer to further reading. The block helpers run once, when the module loads, and what they
 * return sits in the object in reading order. Control then passes to wiki.ts, which hands the
 * object to alsSuchtext for the search words and to alsHtml for the page. It stands first on the
 * system shelf there, so readers of that shelf start with it.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, tabelle, tipp, zeilen } from '../bloecke.ts';
import { systemkarte } from '../zeichnungen/systemkarte.ts';

/**
 * Each entry of teile is a heading followed by as many blocks as the part needs. Keep the id
 * unique across the shelves: wiki.ts looks articles up by it.
 */
export const soHaengtEsZusammen: Entwurf = {
  id: 'so-haengt-es-zusammen',
  titel: 'So hängt velmaris zusammen',
  kurz: 'Was auf der Box läuft, was im Konto liegt und auf welcher Seite du welche Arbeit erledigst.',
  minuten: 3,
  ikon: 'booth',
  kern: 'Alles, was der Abend braucht, läuft auf der Box selbst: Aufnahme, Druck, Galerie und Wand. Das Internet ist nur für das Konto da. Fällt es aus, merkt der Gast nichts.',
  grafik: systemkarte,
  teile: [
    [
      'Was auf der Box läuft',
      absatz(
        'Ins Menü kommst du vom Startbild aus: Zahnrad antippen, PIN eingeben. Links stehen dann alle Seiten. Diese vier brauchst du am häufigsten.',
      ),
      tabelle(
        ['Du willst', 'Du öffnest'],
        ['Den Abend vorbereiten', '{projekte: Event → Heutiges Projekt}'],
        ['Den Druck aussuchen', '{druck-vorlagen: Gestalten → Vorlagen}'],
        ['Das Startbild ändern', '{willkommen-editor: Gestalten → Startbildschirm}'],
        ['Kamera und Drucker einstellen', '{einstellungen: Box → Booth-Einstellungen}'],
      ),
      tipp(
        'Du weißt nicht, wo etwas steht? Drück Strg und K und tippe ein Wort. Das geht überall, wo dieses Menü steht.',
      ),
    ],
    [
      'Was im Konto liegt',
      absatz(
        'Anfragen, Angebote und deine Webseite gehören nicht auf einen Rechner, der beim Kunden steht. Sie liegen im Konto und sind von jedem Handy aus erreichbar. Den Weg dorthin zeigt im Menü ganz unten {im-konto: Cockpit}.',
      ),
      absatz(
        'Fotos, die ins Internet sollen, warten auf der Box, bis wieder Netz da ist. Dann gehen sie von selbst hinaus.',
      ),
    ],
  ],
  beispiel: [
    'Eine Scheune ohne Empfang',
    zeilen([
      ['Aufnahme und Druck', 'laufen wie immer'],
      ['Bilder aufs Handy', 'über das WLAN der Box'],
      ['Wand am Fernseher', 'läuft im selben WLAN'],
      ['Galerie im Internet', 'füllt sich, sobald die Box zu Hause Netz hat'],
    ]),
  ],
  weiter: ['#module-kombinieren'],
};
