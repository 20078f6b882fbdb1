/*
 * Collects the advice on working with venues, planners and DJs into one article object. What to
 * offer comes first, how to keep the partnership alive comes second, and the sample letter applies
 * both by handing over pictures before asking for a recommendation. The graphic is a finished
 * import here, not the result of a helper call.
 */
import type { Entwurf } from '../artikel.ts';
import { absatz, muster, punkte } from '../bloecke.ts';
import { netzwerk } from '../zeichnungen/netzwerk.ts';

/**
 * Changing the drawing means editing netzwerk itself, because grafik just passes the imported
 * value on and no labels are set here. In the strings, a brace pair such as {auftraege: Links} is
 * ordinary text in single quotes, so JavaScript substitutes nothing; the key before the colon
 * stays the same while the label after it differs, as in {auftraege: Rabatt}.
 */
export const kooperationen: Entwurf = {
  id: 'kooperationen',
  titel: 'Kooperationen mit Locations, Planern und DJs',
  kurz: 'Fünf Partner, die dich empfehlen, bringen mehr Feste als jede Anzeige. So sprichst du sie an.',
  minuten: 3,
  ikon: 'w-handschlag',
  kern: 'Locations, Planerinnen und DJs wissen Monate vor dir, wer feiert. Biete ihnen etwas, das ihren Abend besser macht, und melde dich erst danach mit einer Bitte.',
  grafik: netzwerk,
  teile: [
    [
      'Was du anbieten kannst',
      punkte(
        '**Der Location:** Bilder aus ihrem Saal, die sie selbst verwenden darf, sobald das Paar zustimmt.',
        '**Dem DJ:** Du empfiehlst ihn, er empfiehlt dich. Am Abend teilt ihr euch den Strom.',
        '**Der Planerin:** ein fester Preis und eine Nummer, unter der du abends abnimmst.',
      ),
      absatz(
        'Gib jedem Partner einen eigenen Link aus {auftraege: Links}, auf Wunsch mit einem {auftraege: Rabatt} für seine Kunden. So sehen beide, was die Empfehlung bringt.',
      ),
    ],
    [
      'Wie es hält',
      absatz(
        'Melde dich nach jedem gemeinsamen Fest mit zwei Bildern und einem Danke. Komm pünktlich, räum deinen Platz besenrein und steh nie im Weg, wenn das Essen kommt. Der Wirt entscheidet in dieser Nacht, ob er deinen Namen noch einmal nennt. Provisionen sprichst du offen ab und schreibst sie auf.',
      ),
    ],
  ],
  beispiel: [
    'Erste Nachricht an eine Location',
    muster(`Guten Tag [Name],

am [Datum] stand meine Fotobox bei Ihnen im Saal. Ihr Team hat mir beim Strom geholfen, vielen Dank dafür!

Das Brautpaar hat zwei Bilder für Ihre Webseite freigegeben: [Link]

Wenn Ihre Gäste nach einer Fotobox fragen, freue ich mich über eine Empfehlung. Gern zeige ich sie Ihnen vorher bei einem Kaffee.

Viele Grüße
[Dein Name]`),
  ],
  weiter: ['#social-media', '#zielgruppen'],
};
