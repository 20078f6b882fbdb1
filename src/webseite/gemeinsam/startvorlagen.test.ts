/*
 * Applies the templates to fresh and edited records and checks which texts, sections and looks
 * come out.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { anwenden, erkennen, istLeer } from './startvorlagen.ts';
import { neuerAbschnitt, vorgabe } from './vorgabe.ts';

const leer = { betrieb: { name: '', ort: '' }, pakete: [{ preisCent: 0 }] };
/**
 * The lowest real price is 29,900; the package at 0 must not turn the text into "ab 0 €".
 */
const voll = {
  betrieb: { name: 'Blitz', ort: 'Bremen' },
  pakete: [{ preisCent: 44_950 }, { preisCent: 29_900 }, { preisCent: 0 }],
};

test('first texts name what is known of the business and leave out the rest', () => {
  // Each template starts from a new default record, so no text of an earlier one can slip in.
  const unter = ['schlicht', 'klassisch', 'kreativ'].map((id) => [
    anwenden(vorgabe(), id, leer).texte.unter,
    anwenden(vorgabe(), id, voll).texte.unter,
  ]);
  assert.deepEqual(unter, [
    [
      'Datum prüfen, Paket wählen, unverbindlich anfragen.',
      'Blitz: Datum prüfen, Paket wählen, unverbindlich anfragen. Pakete ab 299 €.',
    ],
    [
      'Die Fotobox für Ihre Feier.',
      'Die Fotobox von Blitz für Ihre Feier in Bremen und Umgebung. Pakete ab 299 €.',
    ],
    [
      'Wir bringen die Fotobox zu Ihrer Feier.',
      'Blitz bringt die Fotobox zu Ihrer Feier in Bremen und Umgebung. Pakete ab 299 €.',
    ],
  ]);
});

test('another template replaces its own texts and leaves what the operator made', () => {
  const anfang = vorgabe();
  assert.ok(istLeer(anfang));
  const schlicht = anwenden(anfang, 'schlicht', voll);
  assert.ok(istLeer(anfang) && !istLeer(schlicht), 'the record that goes in stays as it is');
  schlicht.texte.titel = 'Mein Titel';
  // The operator's traces: an own title, a section switched off and a banner right behind the
  // gallery.
  schlicht.abschnitte[1]!.an = false;
  const banner = neuerAbschnitt('aufmacher');
  const galerie = schlicht.abschnitte.findIndex(({ id }) => id === 'galerie');
  schlicht.abschnitte.splice(galerie + 1, 0, banner);

  const kreativ = anwenden(schlicht, 'kreativ', voll);
  // The edits don't hide the template, because recognition looks at layout and style, not at texts
  // or sections.
  assert.deepEqual([erkennen(schlicht), erkennen(kreativ)], ['schlicht', 'kreativ']);
  assert.equal(kreativ.texte.titel, 'Mein Titel');
  assert.equal(kreativ.texte.knopf, 'Datum prüfen');
  // The banner moves to the front along with the gallery, and `ablauf` stays off at its new place.
  assert.deepEqual(
    kreativ.abschnitte.map(({ an, id }) => (an ? id : `${id} aus`)),
    ['galerie', banner.id, 'pakete', 'ablauf aus', 'buchung', 'ueber', 'fragen', 'kontakt'],
  );
});
