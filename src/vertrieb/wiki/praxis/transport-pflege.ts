/*
 * Describes how the box is carried, cleaned and handed to customers who collect it themselves, all
 * in one article object. Text goes through helpers that separate loose lists, ordered steps,
 * paragraphs and warnings, and a packing plan is drawn from labels given here. Everything is put
 * together once at import. The only name other modules can use is the finished article.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, achtung, punkte, schritte } from '../bloecke.ts';
import { kofferplan } from '../grafiken.ts';

/**
 * `kofferplan` takes its labels by key rather than by position, so the five entries may change
 * order but must keep their key names. The card for self-collection uses `schritte` because its
 * order matters: power first, then the computer with its two-minute wait, then the printer, then a
 * test photo. Its number of steps is also promised in `kern` („fünf Schritten“), so a sixth step
 * needs a change there as well. The link `#vertrag-kaution` is the `id` of the contract article
 * with a `#` in front, and that article links back the same way.
 */
export const transportPflege: Entwurf = {
  id: 'transport-pflege',
  titel: 'Transport, Pflege und Selbstabholer',
  kurz: 'So kommt die Box heil an, bleibt sauber und lässt sich auch von Kunden aufbauen.',
  minuten: 3,
  ikon: 'w-transport',
  kern: 'Jedes Teil hat ein festes Fach, dann siehst du beim Abbau sofort, was fehlt. Reinige nach jedem Fest Bildschirm und Drucker. Selbstabholern gibst du eine Karte mit fünf Schritten mit.',
  grafik: kofferplan({
    drucker: 'Drucker, aufrecht',
    papier: 'Papier und Farbband',
    kabel: 'Kabel, beschriftet',
    deko: 'Requisiten',
    klein: 'Klebeband, Tuch',
  }),
  teile: [
    [
      'Im Auto',
      punkte(
        'Drucker immer aufrecht und ohne Papier transportieren.',
        'Kamera vom Stativ nehmen, Deckel drauf.',
        'Im Winter die Box eine halbe Stunde warm werden lassen, erst dann einschalten.',
      ),
      achtung(
        'Lass Papier und Farbband im Sommer nicht im Auto. Über 35 Grad kleben die Schichten zusammen.',
      ),
    ],
    [
      'Nach dem Fest',
      absatz(
        'Bildschirm mit feuchtem Tuch abwischen, Walzen im Drucker mit der Reinigungskarte säubern, Kabel aufrollen. Dann die Bilder sichern: In den {einstellungen: Booth-Einstellungen} unter {einstellungen: System & Diagnose} liegt {einstellungen: Event exportieren}.',
      ),
    ],
    [
      'Karte für Selbstabholer',
      schritte(
        'Box hinstellen, Stecker in die Steckdose.',
        'Grünen Knopf am Rechner drücken und zwei Minuten warten.',
        'Drucker einschalten.',
        'Auf den Bildschirm tippen und ein Foto machen.',
        'Klemmt etwas: die Nummer auf der Rückseite anrufen.',
      ),
    ],
  ],
  beispiel: [
    'Übergabe in zehn Minuten',
    absatz(
      'Der Kunde baut die Box bei dir im Hof einmal selbst auf, du schaust nur zu. Wo er stockt, klebst du einen farbigen Punkt auf Kabel und Buchse. Nach dem dritten Selbstabholer klebt überall ein Punkt, und am Samstagabend klingelt dein Telefon nicht mehr.',
    ),
  ],
  weiter: ['#vertrag-kaution', '#ausstattung'],
};
