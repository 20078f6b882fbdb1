/*
 * Derives from the state of the box the hints that the operator gets to see. Each rule in `REGELN`
 * receives the same `Lage` and answers with hints, or with `false` or `undefined` where its
 * condition fails; `hinweiseVon` runs them all, drops the blanks and sorts by urgency. The rules
 * themselves send nothing: requests go out when somebody calls `los` of a hint, which resolves to
 * a short text about the outcome. Sources in `quellen` may be missing, so the rules read them with
 * `?.` or a default.
 */
import { ablauf as probedruckAblauf } from '../../../druck/seite/probedruck.ts';
import { datumKurz } from '../../../gemeinsam/tage.ts';
import type { Startantwort } from '../../../kamera/gemeinsam/kamera.ts';
import { holen, senden } from '../../../seite/netz.ts';
import type { Aufraeumantwort } from '../../../support/gemeinsam/meldung.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import type { Standwunsch } from '../../../vermietung/gemeinsam/buchung.ts';
import type { Symbolname } from '../symbole.ts';
import { BOXSTAND, DRUCKER, EVENTNAME, KIOSK, PROBLEM } from '../wege.ts';
import { istEingedruckt, type Lage } from './lage.ts';
import type { Buchung, Feier, Meldung } from './quellen.ts';

/** Something that the operator should know, with the button that does it or leads there. */
export interface Hinweis {
  /** Names the hint and the thing it is about: put off, it comes back once the thing changes. */
  id: string;
  /**
   * Decides the place in the list through `RANG`; a kind added here needs a rank there.
   */
  art: 'fehler' | 'warn' | 'tipp';
  symbol: Symbolname;
  titel: string;
  text?: string;
  link?: string;
  /** What the link says. */
  knopf?: string;
  /** Done at once; answers what came of it. */
  tun?: { text: string; los(): Promise<string> };
  /** Asks for a new kiosk PIN. */
  pin?: true;
}

const EINSTELLUNGEN = '/einstellungen.html';
const MATERIAL = '/material-planer.html';
const AUFTRAEGE = '/auftraege.html';
const FEIERN = '/projekte.html';

const STUNDE_MS = 60 * 60_000;
const TAG_MS = 24 * STUNDE_MS;

/** For the device alone: a party that runs keeps what it has brought along. */
const einstellen = (teil: object, ergebnis: string) => async () => {
  // If the request rejects, the action rejects too, and the success text is not given.
  await senden('/api/settings', 'PUT', teil);
  return ergebnis;
};

/**
 * The kinds of report that `programmfehler` counts; `speicherplatz` asks for its own kind,
 * `platz`, separately.
 */
const PROGRAMMFEHLER = [
  'ausnahme',
  'absturz',
  'haenger',
  'skript',
  'versprechen',
  'route',
  'update-rueckfall',
];

/** Reports of the past day; the server lists the newest first. */
const frische = ({ quellen, jetzt }: Lage, arten: readonly string[]): Meldung[] =>
  (quellen.support?.eintraege ?? []).filter(
    ({ art, zuletzt }) => arten.includes(art) && jetzt - zuletzt < TAG_MS,
  );

/**
 * Blanks are allowed so that a rule can write its condition in front of the hint; `hinweiseVon`
 * takes them out.
 */
type Regel = (lage: Lage) => (Hinweis | false | undefined)[];

/**
 * One hint for each point that is not in order. The id holds just the name of the point, so a
 * changed wording remains the same hint.
 */
const selbstpruefung: Regel = ({ quellen }) =>
  (quellen.pruefung?.punkte ?? []).map(
    ({ name, gut, text, tat }) =>
      !gut && {
        id: `pruefung-${name}`,
        art: 'fehler',
        symbol: 'schild',
        titel: `${name}: ${text || 'nicht in Ordnung'}`,
        text: tat || 'Die Selbstprüfung der Box hat das gefunden.',
        link: EINSTELLUNGEN,
        knopf: 'Ansehen',
      },
  );

/**
 * Disturbances of the kind `pruefung` are left out once the self-check itself has answered, since
 * `selbstpruefung` lists them; without its answer they remain, so that nothing is lost. The id is
 * made of the position after filtering and the first 20 characters of the text. A disturbance of
 * the printer also gets a button that runs the self-check again.
 */
const stoerungen: Regel = ({ quellen: { pruefung, stoerungen } }) =>
  (stoerungen?.stoerungen ?? [])
    // What the self-check found stands here too; once is enough.
    .filter(({ art }) => art !== 'pruefung' || !pruefung)
    .map(({ art, text, tun }, i) => ({
      id: `stoerung-${i}-${text.slice(0, 20)}`,
      art: 'fehler',
      symbol: 'warn',
      titel: text,
      text: tun || 'Die Box meldet eine Störung.',
      link: BOXSTAND,
      knopf: 'Ansehen',
      tun: art === 'drucker' ? { text: 'Selbstprüfung', los: neuPruefen } : undefined,
    }));

async function neuPruefen() {
  // Asks for a new check. A missing answer counts as not in order.
  const befund = await holen<Pruefantwort>('/api/selbstpruefung?jetzt=1');
  return befund?.inOrdnung ? 'Alles in Ordnung ✓' : 'Befund steht in der Selbstprüfung';
}

const speicherplatz: Regel = (lage) => {
  // A measurement that is good now outweighs an older report. If the self-check has no such point
  // or has not answered, the report of the past day counts.
  const gemessen = lage.quellen.pruefung?.punkte.find(({ name }) => name === 'Speicherplatz');
  // Since the report, somebody may have made room.
  const [meldung] = gemessen?.gut ? [] : frische(lage, ['platz']);
  // `meldung` is undefined when there is no recent report, and the blank is dropped later. The
  // severity is part of the id, so a report that becomes critical is a new hint even if the
  // earlier one was put off.
  return [
    meldung && {
      id: `support-platz-${meldung.schwere}`,
      art: meldung.schwere === 'kritisch' ? 'fehler' : 'warn',
      symbol: 'warn',
      titel: meldung.text,
      text: 'Bei vollem Speicher kann die Box keine Fotos mehr ablegen.',
      link: EINSTELLUNGEN,
      knopf: 'Ansehen',
      tun: {
        text: 'Aufräumen',
        async los() {
          const { befreitMB, freiMB } = await senden<Aufraeumantwort>(
            '/api/support/aufraeumen',
            'POST',
            {},
          );
          // `== null` covers both null and undefined, while 0 MB free is still told.
          return `${befreitMB} MB geräumt${freiMB == null ? '' : `, ${freiMB} MB frei`}`;
        },
      },
    },
  ];
};

/**
 * Gathers the program errors of the past day into a single hint. The first entry is the newest,
 * because the reports come in that order.
 */
const programmfehler: Regel = (lage) => {
  const fehler = frische(lage, PROGRAMMFEHLER);
  const [letzter] = fehler;
  if (!letzter) return [];
  const behoben = fehler.filter((f) => f.behoben).length;
  // Newest first, so a new `fp` in front changes the beginning of the string. That part survives
  // the cut to 40 characters and makes a new id.
  const kennung = fehler.map(({ fp }) => fp).join('');
  // One critical error that is not repaired is enough for `fehler`. Three errors, of which the
  // critical one is repaired, give `warn`.
  const offen = fehler.some((f) => f.schwere === 'kritisch' && !f.behoben);
  return [
    {
      id: `support-programm-${kennung.slice(0, 40)}`,
      art: offen ? 'fehler' : 'warn',
      symbol: 'schild',
      titel: `${fehler.length} Programmfehler seit gestern`,
      text: `${behoben ? `${behoben} davon automatisch behoben. ` : ''}Zuletzt: ${letzter.text.slice(0, 90)}`,
      tun: {
        text: 'Problem melden',
        async los() {
          // The first hints are there before the script of the page's frame.
          await import(PROBLEM);
          window.VLProblem?.oeffnen('absturz');
          return 'Formular offen';
        },
      },
    },
  ];
};

/**
 * Needs an explicit `false`: while the support data are missing, the setting is unknown and
 * nothing is offered. With no open report there is no occasion to ask either.
 */
const fehlerMelden: Regel = ({ quellen: { support } }) => [
  support?.fehlerMelden === false &&
    support.offen > 0 && {
      id: 'support-melden-aus',
      art: 'tipp',
      symbol: 'wolke',
      titel: 'Fehler automatisch melden?',
      text: 'Dann sehen wir Probleme, bevor du anrufst. Nur Zähler und Fehlertexte, keine Fotos und Namen.',
      tun: {
        text: 'Einschalten',
        async los() {
          await senden('/api/support/einstellung', 'PUT', { fehlerMelden: true });
          return 'Eingeschaltet ✓';
        },
      },
    },
];

/**
 * Applies when the reflex camera is the chosen source and is expressly reported as unreachable. An
 * absent `erreichbar` means unknown, not broken.
 */
const spiegelreflex: Regel = ({ s, quellen: { kamera } }) => [
  // A phone without the operator's key is told nothing of the camera.
  s.kamera?.quelle === 'dslr' &&
    kamera?.erreichbar === false && {
      id: 'kamera-dslr',
      art: 'fehler',
      symbol: 'kamera',
      titel: 'Spiegelreflex antwortet nicht',
      text: kamera.hinweis || 'digiCamControl läuft nicht oder sein Webserver ist aus.',
      link: EINSTELLUNGEN,
      knopf: 'Kamera prüfen',
      tun: {
        text: 'digiCamControl starten',
        async los() {
          const { antwortet } = await senden<Startantwort>('/api/kamera/starten', 'POST', {});
          // The request can succeed although the camera is still silent, so the text tells the two
          // outcomes apart.
          return antwortet === true
            ? 'Kamera antwortet wieder ✓'
            : 'Gestartet, Kamera antwortet noch nicht';
        },
      },
    },
];

const kameraausfaelle: Regel = ({ jetzt, quellen }) => {
  // With no recorded failures, `zahl` is 0 and the rule yields nothing. The time of the last
  // failure goes into the id, so a further failure shows up again after the hint was put off.
  const { zahl = 0, zuletzt = 0, grund = '' } = quellen.kamera?.ausfaelle ?? {};
  return [
    zahl > 0 &&
      jetzt - zuletzt < TAG_MS && {
        id: `kamera-ausfall-${zuletzt}`,
        art: 'warn',
        symbol: 'kamera',
        titel: `Kamera ist heute ${zahl}× ausgefallen`,
        text: grund
          ? `Zuletzt: ${grund}`
          : 'Die Box ist jedes Mal auf die Ersatzkamera gewechselt.',
        link: EINSTELLUNGEN,
        knopf: 'Kamera ansehen',
      },
  ];
};

/**
 * `druck` holds one state at a time, so at most one of the three hints appears; other values give
 * none. The id of a missing printer contains its name, so choosing another one that is missing too
 * makes a new hint.
 */
const drucker: Regel = ({ s, druck, quellen }) => {
  // Spread into the two hints whose remedy is to choose a printer; the third leads to the same
  // page but says "Prüfen".
  const waehlen = { link: DRUCKER, knopf: 'Drucker wählen' };
  return [
    druck === 'ohne' && {
      id: 'drucker-fehlt',
      art: 'fehler',
      symbol: 'drucker',
      titel: 'Kein Drucker gewählt',
      text: 'Gäste drücken „Drucken“, und nichts kommt raus. Drucker wählen oder Druck ausschalten.',
      ...waehlen,
      tun: { text: 'Druck ausschalten', los: einstellen({ printing: false }, 'Druck ist aus ✓') },
    },
    druck === 'weg' && {
      id: `drucker-weg-${s.printer}`,
      art: 'fehler',
      symbol: 'drucker',
      titel: `„${s.printer}“ ist nicht verbunden`,
      text: `Kabel und Strom prüfen. Gefunden: ${quellen.drucker?.printers.slice(0, 3).join(', ')}.`,
      ...waehlen,
    },
    druck === 'unbekannt' && {
      id: 'drucker-unbekannt',
      art: 'warn',
      symbol: 'drucker',
      titel: 'Druckerliste nicht abrufbar',
      text: `Die Box kann gerade nicht prüfen, ob „${s.printer}“ angeschlossen ist.`,
      link: DRUCKER,
      knopf: 'Prüfen',
    },
  ];
};

/**
 * `papier` is a single state, so these hints exclude one another. The id of `knapp` is tied to the
 * appointment, because the need is that of the coming party; the id of `wenig` is tied to the
 * roll, so a new roll starts afresh. In `wenig`, 12 sheets left are named in the title, while 0 or
 * no number means that the roll should be empty.
 */
const papier: Regel = ({ papier, rolle, bedarf, termin }) => [
  papier === 'keins' && {
    id: 'papier-keine',
    art: 'warn',
    symbol: 'papier',
    titel: 'Keine Papierrolle eingetragen',
    text: 'Dann kann die Box nicht warnen, bevor das Papier ausgeht.',
    link: `${MATERIAL}#neu`,
    knopf: 'Rolle eintragen',
  },
  papier === 'knapp' && {
    id: `papier-knapp-${termin?.id}`,
    art: 'warn',
    symbol: 'papier',
    titel: 'Papier reicht vermutlich nicht',
    text: `Noch ${rolle?.uebrig} Blatt. Deine Feiern brauchten bisher im Schnitt ${bedarf} Drucke. Ersatzrolle einpacken.`,
    link: MATERIAL,
    knopf: 'Material planen',
  },
  papier === 'wenig' && {
    id: `papier-wenig-${rolle?.id}`,
    art: 'warn',
    symbol: 'papier',
    ...(rolle?.uebrig
      ? {
          titel: `Nur noch ${rolle.uebrig} Blatt auf der Rolle`,
          text: 'Ersatzrolle bereitlegen.',
        }
      : { titel: 'Die Rolle müsste leer sein', text: 'Neue Rolle einlegen und eintragen.' }),
    link: MATERIAL,
    knopf: 'Material',
  },
];

/** Prints the test sheet. Fails with the reason that the flow gave. */
async function probeblatt() {
  // Keeps the last message of the flow; the initial value serves a flow that ends without a
  // message.
  let letzte = 'abgebrochen';
  const gedruckt = await probedruckAblauf({
    melden: (text) => {
      letzte = text;
    },
  });
  // The flow tells failure by its result, whereas `los` has to reject. "Probedruck ging nicht:
  // Papier leer" becomes "Papier leer", as the message alone is wanted.
  if (!gedruckt) throw new Error(letzte.replace(/^Probedruck ging nicht: /, ''));
  return letzte;
}

/**
 * Without a known roll there is nothing to compare with, and with printing off a test would make
 * no sense. The id names the roll, so each new one asks for its own test sheet.
 */
const probedruck: Regel = ({ druck, rolle }) => [
  druck !== 'aus' &&
    rolle &&
    !istEingedruckt(rolle) && {
      id: `probedruck-${rolle.id}`,
      art: 'warn',
      symbol: 'drucker',
      titel: 'Probedruck fehlt',
      text: 'Seit dem Einlegen der Rolle wurde nichts gedruckt. Ein Probeblatt zeigt Rand, Farben und Lage.',
      tun: { text: 'Probeblatt drucken', los: probeblatt },
    },
];

/** Ends the party that runs; answers what came of it. */
export const beenden =
  ({ id, name }: Pick<Feier, 'id' | 'name'>) =>
  async () => {
    // Sent when the returned function is called; `beenden` itself merely binds the party.
    await senden('/api/projekte/deaktivieren', 'POST', { id });
    return `„${name}“ ist beendet ✓`;
  };

/**
 * Has no condition of its own: `vergessen` in the `Lage` is set or not, and the button ends
 * exactly that party.
 */
const vergesseneFeier: Regel = ({ vergessen }) => [
  vergessen && {
    id: `feier-vorbei-${vergessen.id}`,
    art: 'fehler',
    symbol: 'kalender',
    titel: `„${vergessen.name}“ ist vorbei, läuft aber noch`,
    text: 'Wer jetzt kommt, findet ihren Namen und ihre Fotos.',
    link: FEIERN,
    knopf: 'Ansehen',
    tun: { text: 'Feier beenden', los: beenden(vergessen) },
  },
];

/**
 * Compares the name of the booking with the one on the box. It is enough that the latter contains
 * it: for "Anna " the trimmed "Anna" is found in "Hochzeit Anna", so no hint appears. A booking
 * with a blank name is skipped, as there is nothing to take over.
 */
const eventname: Regel = ({ termin, tageBis, phase, eventName, laeuft }) => {
  const name = termin?.name.trim();
  return [
    termin &&
      // A running party brings its own name, and customers book in another.
      !laeuft &&
      phase !== 'ruhe' &&
      !!name &&
      !eventName.includes(name) && {
        id: `eventname-${termin.id}`,
        art: 'tipp',
        symbol: 'kalender',
        titel: `${tageBis === 0 ? 'Heute' : datumKurz(termin.date)}: Feier von ${name}`,
        text: `Auf der Box steht noch „${eventName || 'kein Name'}“. Der Name landet auf jedem Druck und in der Galerie.`,
        link: EVENTNAME,
        knopf: 'Anpassen',
        tun: {
          text: 'Namen übernehmen',
          los: einstellen({ eventName: name }, `Event heißt jetzt „${name}“ ✓`),
        },
      },
  ];
};

/**
 * In the quiet phase this is a tip with a fixed id. Otherwise it becomes a warning with the id of
 * the appointment, so having put off the general tip does not silence the warning before a party.
 */
const kioskPin: Regel = ({ s, phase, termin }) => [
  !s.kiosk?.gesetzt && {
    id: phase === 'ruhe' ? 'kiosk-allgemein' : `kiosk-${termin?.id}`,
    art: phase === 'ruhe' ? 'tipp' : 'warn',
    symbol: 'schloss',
    titel: 'Kiosk-PIN fehlt',
    text: 'Ohne PIN kommen Gäste in die Einstellungen der Box.',
    link: KIOSK,
    knopf: 'Einstellungen',
    pin: true,
  },
];

/**
 * Steps in where `eventname` cannot: that rule needs an appointment, this one requires that there
 * is none, so the two do not appear together.
 */
const ohneNamen: Regel = ({ termin, feiername }) => [
  !termin &&
    !feiername && {
      id: 'eventname-leer',
      art: 'tipp',
      symbol: 'stern',
      titel: 'Event hat noch keinen Namen',
      text: 'Er steht auf jedem Druck und in der Galerie.',
      link: EVENTNAME,
      knopf: 'Benennen',
    },
];

/**
 * One active template, single or strip, is enough to silence this. If the list is missing, `zahl`
 * is 0 and no choice is offered.
 */
const vorlage: Regel = ({ s, quellen }) => {
  const zahl = quellen.vorlagen?.templates.length ?? 0;
  return [
    zahl > 0 &&
      !s.active?.single &&
      !s.active?.strip && {
        id: 'vorlage',
        art: 'tipp',
        symbol: 'vorlage',
        titel: 'Keine eigene Vorlage aktiv',
        text: `Gedruckt wird das Standardlayout. ${zahl} Vorlagen liegen bereit.`,
        link: '/druck-vorlagen.html',
        knopf: 'Vorlage wählen',
      },
  ];
};

const anfragen: Regel = ({ quellen, heute, jetzt }) => {
  // A request for today still counts; those for past days are left out.
  const offene = (quellen.buchungen ?? []).filter(
    ({ status, date }) => status === 'angefragt' && date >= heute,
  );
  if (offene.length === 0) return [];
  // A missing or unreadable date parses to NaN, and `||` then takes the present moment, so such a
  // request counts as just received instead of spoiling the comparison.
  const eingang = ({ createdAt }: Buchung) => Date.parse(createdAt ?? '') || jetzt;
  // `reduce` without a start value would throw on an empty list, hence the return above. Among
  // equal times the later entry wins.
  const aelteste = offene.reduce((bisher, b) => (eingang(b) <= eingang(bisher) ? b : bisher));
  const stunden = Math.round((jetzt - eingang(aelteste)) / STUNDE_MS);
  // 30 hours give 1 and "1 Tag", 40 hours give 2 and "2 Tagen". Exactly 24 are still told in hours
  // and remain a tip, and less than half an hour rounds to 0, "gerade eben".
  const tage = Math.round(stunden / 24);
  const seit =
    stunden > 24
      ? `Die älteste seit ${tage} Tag${tage > 1 ? 'en' : ''}`
      : `Eingegangen ${stunden < 1 ? 'gerade eben' : `vor ${stunden} h`}`;
  // The id lists all open requests, so a new one, or an answer to one of several, makes a new
  // hint.
  return [
    {
      id: `anfragen-${offene.map(({ id }) => id).join(',')}`,
      art: stunden > 24 ? 'warn' : 'tipp',
      symbol: 'kalender',
      titel:
        offene.length === 1
          ? `Buchungsanfrage von ${aelteste.name} wartet`
          : `${offene.length} Buchungsanfragen warten`,
      text: `${seit}. Wer schnell antwortet, bucht öfter.`,
      link: AUFTRAEGE,
      knopf: 'Beantworten',
    },
  ];
};

/**
 * Confirmed bookings whose day is over; today's party is not among them yet. At most two are
 * shown, so a long backlog does not crowd out other hints, and closing one lets the next move up.
 */
const abschliessen: Regel = ({ quellen, heute }) =>
  (quellen.buchungen ?? [])
    .filter(({ status, date }) => status === 'bestätigt' && date < heute)
    .slice(0, 2)
    .map(({ id, name, date, galleryLink, fotos = 0 }) => ({
      id: `abschliessen-${id}`,
      art: 'tipp',
      symbol: 'haken',
      titel: `Feier von ${name} (${datumKurz(date)}) abschließen`,
      text: `${galleryLink ? 'Galerie ist verschickt.' : 'Noch ohne Galerie-Link.'} ${fotos} Fotos gehören zu diesem Termin.`,
      link: AUFTRAEGE,
      knopf: 'Auftrag öffnen',
      tun: {
        text: 'Abschließen',
        async los() {
          // The id becomes one segment of the path, so it is encoded; a slash in it would
          // otherwise lead elsewhere.
          const pfad = `/api/bookings/${encodeURIComponent(id)}/status`;
          await senden<void, Standwunsch>(pfad, 'POST', { status: 'abgeschlossen' });
          return 'Auftrag abgeschlossen ✓';
        },
      },
    }));

/**
 * The same news weighs more on the day of a party: there it is a warning to wait, otherwise a tip.
 * Each version has its own id, so putting one off does not hide the next.
 */
const neueFassung: Regel = ({ phase, quellen }) => {
  const version = quellen.status?.neueVersion?.version;
  const feier = phase === 'event';
  return [
    version !== undefined && {
      id: `update-${version}`,
      art: feier ? 'warn' : 'tipp',
      symbol: 'update',
      titel: `Neue Fassung ${version} liegt bereit`,
      text: feier
        ? 'Heute ist Feier: erst danach einspielen. Die Box spielt sie sonst beim Beenden ein.'
        : 'Wird beim nächsten Beenden eingespielt, oder jetzt.',
      link: '/lizenz-verwaltung.html',
      knopf: 'Ansehen',
    },
  ];
};

/**
 * The id leaves out the number, so it remains the same hint while the queue grows or shrinks.
 */
const warteschlange: Regel = ({ quellen }) => {
  const zahl = quellen.status?.warteschlange ?? 0;
  return [
    zahl > 0 && {
      id: 'warteschlange',
      art: 'tipp',
      symbol: 'wolke',
      titel: `${zahl} ${zahl === 1 ? 'Foto' : 'Fotos'} warten auf Netz`,
      text: 'Werden nachgereicht, sobald die Box online ist. Nichts geht verloren.',
      link: BOXSTAND,
      knopf: 'Ansehen',
    },
  ];
};

/** Within one kind, hints stand in the order of these rules. */
const REGELN: readonly Regel[] = [
  vergesseneFeier,
  selbstpruefung,
  stoerungen,
  speicherplatz,
  programmfehler,
  fehlerMelden,
  spiegelreflex,
  kameraausfaelle,
  drucker,
  papier,
  probedruck,
  eventname,
  kioskPin,
  ohneNamen,
  vorlage,
  anfragen,
  abschliessen,
  neueFassung,
  warteschlange,
];

/**
 * The smaller number stands further up; `hinweiseVon` subtracts these to sort.
 */
const RANG = { fehler: 0, warn: 1, tipp: 2 };

/**
 * Sorting is stable, so hints of the same kind keep the order of `REGELN`. A tip from the first
 * rule still stands below an error from the last.
 */
export const hinweiseVon = (lage: Lage): Hinweis[] =>
  REGELN.flatMap((regel) => regel(lage))
    .filter((hinweis) => !!hinweis)
    .sort((a, b) => RANG[a.art] - RANG[b.art]);
