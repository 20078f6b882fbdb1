/** What the box can say of itself, for the rows that only show something. */
import { MODUS_NAMEN } from '../../../booth/gemeinsam/arten.ts';
import { nachKennung } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen } from '../../../cockpit/seite/speichern.ts';
import type { Druckerliste } from '../../../druck/gemeinsam/druck.ts';
import type { Version } from '../../../huelle/gemeinsam/version.ts';
import type { Kameraantwort } from '../../../kamera/gemeinsam/kamera.ts';
import type { Boxinfo } from '../../../kern/gemeinsam/auskunft.ts';
import { holen } from '../../../seite/netz.ts';
import type { Datenordner } from '../../../support/gemeinsam/datenordner.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';
import { WEBCAM } from '../../gemeinsam/ziele.ts';
import { HAUPTDRUCKER } from './aktionen.ts';
import type { Zeilenstand } from './stand.ts';
import { DATENORDNER, LISTEN } from './tabellen.ts';

/** Rows with an address, below the one under which the box is reached there. */
const IM_NETZ = {
  'bildschirme-abrufen.im-eigenen-netz.adresse-der-box': '',
  'bildschirme-abrufen.im-eigenen-netz.mosaik-wand': '/mosaic.html',
  'bildschirme-abrufen.im-eigenen-netz.beamer-slideshow': '/slideshow.html',
  'bildschirme-abrufen.im-eigenen-netz.gaestebuch': '/guestbook.html',
  'bildschirme-abrufen.im-eigenen-netz.foto-finder': '/finder.html',
  'system-diagnose.fernsteuerung.adresse': '',
};
const IM_WEB = {
  'bildschirme-abrufen.web-adresse.adresse': '',
  'bildschirme-abrufen.web-adresse.mosaik-wand': '/mosaic.html',
  'bildschirme-abrufen.web-adresse.slideshow': '/slideshow.html',
  'bildschirme-abrufen.web-adresse.galerie': '/gallery.html',
};

/**
 * The key ties three tables together: FRAGEN has the address for it, ZEIGEN the function that
 * shows its answer, and GEPRUEFT, for some, a row that waits. A new key does not compile until
 * FRAGEN and ZEIGEN have it too.
 */
interface Antworten {
  kamera: Kameraantwort;
  drucker: Druckerliste;
  info: Boxinfo;
  fassung: Version;
  vorlagen: Vorlagenbestand;
  daten: Datenordner;
}

const FRAGEN: Record<keyof Antworten, string> = {
  kamera: '/api/kamera/status',
  drucker: '/api/printers',
  info: '/api/info',
  fassung: '/api/version',
  vorlagen: '/api/templates',
  daten: '/api/support/datenordner',
};

/**
 * Without a reachable camera the list is empty, and the webcam counts only if none was found. The
 * choices are written into the shared LISTEN, where the webcam stays last. `melden` also drops an
 * unsaved change of its row, so the active camera is reported only when the webcam is really in
 * use.
 */
function kameraZeigen(stand: Zeilenstand, status: Kameraantwort) {
  const { quelle } = status;
  const kameras = status.erreichbar ? status.kameras : [];
  const aktive = 'kamera.geraet.aktive-kamera';
  const gefunden = kameras.length > 0;
  const webcam = !gefunden && quelle === 'webcam';
  LISTEN[aktive] = gefunden ? [...kameras, WEBCAM] : [WEBCAM];
  if (webcam) stand.melden(aktive, WEBCAM);
  // `filter(Boolean)` drops the `false` of a reachable box and an empty hint, so no dash is left
  // hanging: a hint "Kabel prüfen" gives "nicht erkannt — Kabel prüfen", otherwise "nicht erkannt"
  // stands alone.
  const sonst = ['nicht erkannt', !status.erreichbar && status.hinweis].filter(Boolean).join(' — ');
  stand.melden(
    'kamera.geraet.erkannt',
    gefunden ? kameras.join(', ') : webcam ? 'Webcam am Rechner' : sonst,
  );
  stand.melden('kamera.geraet.aufloesung', '—');
}

/**
 * A selected printer is shown even when the list is empty; the list only decides which of the two
 * words explains a missing choice.
 */
function druckerZeigen(stand: Zeilenstand, { printers, selected }: Antworten['drucker']) {
  const ohne = printers.length > 0 ? 'keiner gewählt' : 'kein Drucker gefunden';
  stand.melden(HAUPTDRUCKER, selected || ohne);
}

function vorlagenZeigen(stand: Zeilenstand, { templates }: Antworten['vorlagen']) {
  stand.melden('design-white-label.vorlagen.bibliothek', `${templates.length} Vorlagen`);
  // Pairs of id and name: the id is what the row stores, and `blaetterVergeben` looks up the name
  // by it in the same lists.
  const namen = (art: string) =>
    templates.filter(({ kind }) => kind === art).map(({ id, name }) => [id, name] as const);
  LISTEN['design-white-label.vorlagen.aktive-vorlage'] = namen('single');
  LISTEN['editor.blatt.vorlage'] = namen('strip');
}

/**
 * The page is appended as it is, so `basis` has to come without a slash at its end; an empty page
 * gives the bare address.
 */
function adressenZeigen(stand: Zeilenstand, zeilen: Record<string, string>, basis: string) {
  for (const [zeile, seite] of Object.entries(zeilen)) stand.melden(zeile, basis + seite);
}

type Zeigen = { [K in keyof Antworten]: (stand: Zeilenstand, antwort: Antworten[K]) => void };
const ZEIGEN: Zeigen = {
  kamera: kameraZeigen,
  drucker: druckerZeigen,
  info(stand, { base, publicBase }) {
    adressenZeigen(stand, IM_NETZ, base || location.origin);
    // Without a public address these rows keep what they had.
    if (publicBase) adressenZeigen(stand, IM_WEB, publicBase);
  },
  fassung: (stand, { version }) =>
    stand.melden('system-diagnose.kiosk-konto.version', version || '—'),
  vorlagen: vorlagenZeigen,
  daten: (stand, { ordner }) => stand.melden(DATENORDNER, ordner),
};

/** One of the guests' answers may stand on the print. */
const DRUCKFRAGE = ['sprache-texte.hinweise.umfrage-frage', 'bezahlung-rechte.einwilligung.frage'];
/**
 * Rows that say they are being checked while the answer is out, and get a dash if none comes. The
 * other rows keep their earlier value then.
 */
const GEPRUEFT: Partial<Record<keyof Antworten, string>> = {
  kamera: 'kamera.geraet.erkannt',
  drucker: HAUPTDRUCKER,
};

function einstellungenZeigen(
  stand: Zeilenstand,
  { modes, printer2, survey }: Awaited<ReturnType<typeof einstellungen>>,
) {
  const gaestefragen = (survey?.questions ?? []).map(({ id, label }) => [id ?? '', label] as const);
  for (const zeile of DRUCKFRAGE) LISTEN[zeile] = [['', 'Keine'], ...gaestefragen];
  stand.melden('druck.zweitdrucker.geraet', printer2 || 'keiner');
  // Only an explicit `false` takes a mode out; one that `modes` does not mention counts as on.
  const an = Object.entries(MODUS_NAMEN).filter(
    ([art]) => (modes as Record<string, boolean>)[art] !== false,
  );
  stand.melden(
    'aufnahme-ablauf.ablauf.aufnahmearten',
    an.map(([, name]) => name).join(' · ') || '—',
  );
}

/** Asks everything at once; `da` hears of each answer, since printers take their time. */
export async function auslesen(stand: Zeilenstand, da: () => void): Promise<void> {
  for (const zeile of Object.values(GEPRUEFT)) stand.melden(zeile, 'wird geprüft …');
  // `map` starts all six at once, and each waits for `nachKennung` before it asks. `da` runs after
  // an empty answer too, so the caller hears of the dash as well.
  const fragen = (Object.keys(FRAGEN) as (keyof Antworten)[]).map(async (was) => {
    await nachKennung();
    const antwort = await holen<Antworten[typeof was]>(FRAGEN[was]);
    const zeile = GEPRUEFT[was];
    // The cast is needed because TypeScript does not see that `ZEIGEN[was]` and the answer belong
    // to the same key.
    if (antwort) (ZEIGEN[was] as (stand: Zeilenstand, antwort: unknown) => void)(stand, antwort);
    else if (zeile) stand.melden(zeile, '—');
    da();
  });
  // The settings are awaited while the questions are already under way, so a slow printer does not
  // hold up their rows.
  const settings = await einstellungen();
  // A box that does not answer must not seem to have no second printer.
  if (settings.modes) einstellungenZeigen(stand, settings);
  da();
  await Promise.all(fragen);
}
