/** What the console asks of the box by itself, and how often. */
import { solangeSichtbar } from '../../../cockpit/seite/frisch.ts';
import type { Nachrichtenart } from '../../../kern/gemeinsam/nachrichten.ts';
import { horchen } from '../../../seite/horchen.ts';
import { beitraege } from '../../../wand/seite/hashtag.ts';
import { inhalt } from './aktualisierung.ts';
import { bilder } from './anwesenheit.ts';
import { einrichtung } from './bildquelle.ts';
import { bereitschaft, boxinfo, boxstatus, boxversion } from './boxstand.ts';
import { selbstpruefung } from './diagnose.ts';
import { drucker } from './drucken.ts';
import { geschlosseneVergessen } from './fenster.ts';
import { aufnahmen } from './galerie.ts';
import { https, lizenz } from './geraet.ts';
import { anfragen } from './geschaeft.ts';
import { wandseite } from './grosse-schirme.ts';
import { geraet, geraetestand, type Quelle } from './konsole.ts';
import { projektliste } from './projekte.ts';
import { statistik } from './tage.ts';
import { umfrageantworten } from './umfrage.ts';
import { vorlagen } from './vorlagenbestand.ts';

/**
 * Asked at the start and again after an interruption; in between, messages of the box renew those
 * that `VERALTET` names.
 */
const EINMAL = [
  boxinfo,
  boxversion,
  lizenz,
  vorlagen,
  projektliste,
  https,
  drucker,
  bilder,
  einrichtung,
  wandseite,
  inhalt,
  umfrageantworten,
  aufnahmen,
];
/**
 * Each is asked at once and then again after its number of milliseconds.
 */
const IMMER_WIEDER = [
  [boxstatus, 5_000],
  [statistik, 20_000],
  [anfragen, 30_000],
  [bereitschaft, 60_000],
  // The box reports what it finds, not that all is well again.
  [selbstpruefung, 60_000],
] as const;
const FENSTER_MS = 2_000;
const HASHTAG_MS = 15_000;

/** What each message of the box makes old. Whoever adds one has to say here whom it concerns. */
const VERALTET: Readonly<Record<Nachrichtenart, readonly Quelle<unknown>[]>> = {
  hello: [],
  settings: [geraetestand, boxstatus, bereitschaft, https],
  templates: [vorlagen],
  schriften: [],
  bilder: [bilder],
  projekte: [projektliste],
  photo: [aufnahmen, statistik],
  'photo-neu': [aufnahmen],
  remove: [aufnahmen, statistik],
  guestbook: [],
  'guestbook-weg': [],
  gruss: [],
  hashtag: [beitraege],
  einwegkameras: [],
  mosaik: [],
  tv: [],
  ki: [],
  'ki-auftrag': [],
  auftraege: [anfragen],
  befehl: [],
  control: [],
  puls: [],
  update: [boxstatus],
  inhalt: [inhalt],
  selbstpruefung: [selbstpruefung],
  'kamera-ausfall': [bereitschaft],
  'betreuer-warnung': [],
};

let gegruesst = false;

/** Said hello to after an interruption, the console has missed what came meanwhile. */
function gruss() {
  // The first hello is skipped, since `fragenBeginnen` has already asked everything. Later ones
  // reload these sources; those in `IMMER_WIEDER` are left out, as their own rhythm brings them up
  // to date.
  if (gegruesst) for (const quelle of [geraetestand, ...EINMAL]) quelle.laden();
  gegruesst = true;
}

export function fragenBeginnen(): void {
  // `laden` is not awaited: the sources answer in any order.
  for (const quelle of EINMAL) quelle.laden();
  for (const [quelle, ms] of IMMER_WIEDER) {
    quelle.laden();
    solangeSichtbar(ms, quelle.laden);
  }
  beitraege.laden();
  // The setting is read at each turn, so switching hashtags on or off takes effect without
  // starting anew. The first question above is asked either way.
  solangeSichtbar(HASHTAG_MS, () => {
    if (geraet.wert('hashtag.enabled')) beitraege.laden();
  });
  setInterval(geschlosseneVergessen, FENSTER_MS);
  // Turns the table into one handler per message, each reloading its sources; an empty list does
  // nothing. `hello` has to stand after the spread, or its empty entry from the table would
  // replace `gruss`.
  horchen('admin', {
    ...Object.fromEntries(
      Object.entries(VERALTET).map(([art, quellen]) => [
        art,
        () => quellen.forEach((quelle) => void quelle.laden()),
      ]),
    ),
    hello: gruss,
  });
}
