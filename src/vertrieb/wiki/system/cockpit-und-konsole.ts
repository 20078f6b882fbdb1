/*
 * Guides the operator through the checks before a party: the overview, its list of open points and
 * the view of several boxes. The content is a single article object made of text blocks, without a
 * graphic. Ordered steps carry the check itself, paragraphs explain the notices, and a small table
 * shows how a real check might look on a Friday afternoon.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, schritte, tipp, zeilen } from '../bloecke.ts';

/**
 * `grafik` is simply left out here, while other articles set it. The number eight stands twice in
 * `kern` and has to match the check in the program; the example shows four of the points and is
 * not the full list. Each of its rows pairs a point with its state, and where something was open,
 * the text after the colon says what was done about it. The print test stays open on purpose,
 * since it follows once the box is set up. `weiter` mixes an article id with a pair of page path
 * and title.
 */
export const cockpitUndKonsole: Entwurf = {
  id: 'cockpit-und-konsole',
  titel: 'Cockpit, Event-Check und Boxen-Zentrale',
  kurz: 'Vor jedem Fest zwei Minuten auf die Übersicht schauen, und der Abend hat keine Überraschung.',
  minuten: 3,
  ikon: 'w-cockpit',
  kern: 'Öffne vor jedem Fest die {cockpit: Box-Übersicht}. Der {cockpit: Event-Check} prüft acht Punkte, von der Kamera bis zur PIN. Sind alle acht erledigt, kannst du die Box den Gästen überlassen.',
  teile: [
    [
      'Der Event-Check',
      schritte(
        'In der {cockpit: Box-Übersicht} den Reiter {cockpit: Event-Check} öffnen.',
        'Einen offenen Punkt antippen. Er führt dorthin, wo du ihn erledigst.',
        'Zum Schluss {cockpit: Probeblatt drucken} und das Blatt wirklich ansehen.',
        'Auf {cockpit: Booth starten} tippen und ein Foto von dir machen.',
      ),
    ],
    [
      'Was „Zu tun“ meldet',
      absatz(
        'Neben dem Check sammelt die Box, was ihr auffällt: ein Drucker ohne Strom, eine Rolle, die nicht reicht, ein Name vom letzten Wochenende. Jeder Hinweis hat einen Knopf, der hilft. Mit {cockpit: Später} ist einen Tag lang Ruhe.',
      ),
      tipp(
        'Setz die {einstellungen: Kiosk-PIN} gleich am ersten Tag. Ohne sie landen neugierige Gäste in den Einstellungen.',
      ),
    ],
    [
      'Mehrere Boxen',
      absatz(
        'Unter {dashboard: Box → Alle Boxen} siehst du, welche Box läuft. Von dort startest du eine Feier auch auf einer Box, die am anderen Ende der Stadt steht. Sie braucht dafür Internet.',
      ),
    ],
  ],
  beispiel: [
    'Freitag, 16 Uhr, Box im Kofferraum',
    zeilen([
      ['Event benannt', 'offen, noch „Sommerfest“: geändert'],
      ['Papier reicht', 'offen, 40 Blatt: neue Rolle eingepackt'],
      ['Kiosk-PIN gesetzt', 'erledigt'],
      ['Probedruck gemacht', 'offen: folgt nach dem Aufbau'],
    ]),
  ],
  weiter: ['#stoerung-am-abend', ['/betreiber.html', 'Velmaris für Betreiber']],
};
