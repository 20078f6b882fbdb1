/*
 * Shows how one party yields a week of posts, and ties together a weekly plan, rules on consent
 * and a route to bookings. The plan in the graphic and the rows of the example describe the same
 * week from two sides, first as a calendar and then with concrete content and a result. Everything
 * is fixed data, created when the module loads.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, fazit, punkte, tipp, zeilen } from '../bloecke.ts';
import { wochenplan } from '../grafiken.ts';

/**
 * The plan lists seven days from Mo to So. Days without an entry keep their place with an empty
 * string and leave out the third value, so the week stays complete. The three days marked post
 * (Mo, Mi, Fr) are what the legend counts, and they match Montag, Mittwoch and Freitag in the
 * example; moving a post means changing both. The outcome row sits inside the same array as the
 * days, not in a separate second argument.
 */
export const socialMedia: Entwurf = {
  id: 'social-media',
  titel: 'Social Media aus jedem Event',
  kurz: 'Aus einem Fest entstehen drei Beiträge, in zwanzig Minuten und ohne Ärger mit den Gästen.',
  minuten: 4,
  ikon: 'w-megafon',
  kern: 'Nimm von jedem Fest drei Dinge mit: ein Bild vom Aufbau, ein kurzes Video von der Schlange und ein Foto von Gästen, die zugestimmt haben. Das reicht für eine Woche.',
  grafik: wochenplan(
    [
      ['Mo', 'Gästefoto', 'post'],
      ['Di', ''],
      ['Mi', 'Aufbau im Zeitraffer', 'post'],
      ['Do', ''],
      ['Fr', 'Freie Termine', 'post'],
      ['Sa', 'Fest', 'event'],
      ['So', ''],
    ],
    'Drei Beiträge in der Woche, alle vom letzten Samstag.',
  ),
  teile: [
    [
      'Was gut läuft',
      punkte(
        'Menschen, die lachen. Nie die Technik allein.',
        'Vorher und nachher: leerer Saal, volle Tanzfläche.',
        'Streifen und kurze Clips. An der Box heißen sie {booth: Boomerang} und {booth: GIF}.',
      ),
    ],
    [
      'Erst fragen, dann zeigen',
      absatz(
        'Ein Gästefoto darf nur ins Netz, wenn die Gäste einverstanden sind. Frag das Paar und die Leute auf dem Bild, am besten gleich am Abend und schriftlich. Mehr dazu steht in [Datenschutz an der Box](#datenschutz-an-der-box).',
      ),
      tipp(
        'Fotografiere Freunde bei der Probe vor dem Fest. Mit diesen Bildern kommst du über den Winter.',
      ),
    ],
    [
      'Der Weg zur Buchung',
      absatz(
        'Unter jeden Beitrag gehört derselbe Satz: Ort, freier Tag, Link. Leg dafür im Konto unter {auftraege: Links} einen eigenen an. Dann siehst du, ob aus Herzen auch Anfragen werden.',
      ),
    ],
  ],
  beispiel: [
    'Ein Samstag, drei Beiträge',
    zeilen([
      ['Montag', 'Foto der Trauzeuginnen, mit Erlaubnis'],
      ['Mittwoch', '15 Sekunden Aufbau im Zeitraffer'],
      ['Freitag', 'Noch zwei freie Samstage im Juli, Link im Profil'],
      ['Ergebnis', 'vier Anfragen, zwei Buchungen'],
    ]),
    fazit('Regelmäßig und echt schlägt selten und perfekt.'),
  ],
  weiter: ['#kooperationen', '#datenschutz-an-der-box'],
};
