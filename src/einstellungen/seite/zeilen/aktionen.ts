/** What the buttons among the rows do. */

import { vlDialog } from '../../../cockpit/seite/dialog.ts';
import { daneben } from '../../../cockpit/seite/einfenster.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { einstellungen, uebertragen } from '../../../cockpit/seite/speichern.ts';
import type { Druckerliste } from '../../../druck/gemeinsam/druck.ts';
import type {} from '../../../druck/public/ui/kalibrieren.ts';
import { ablauf } from '../../../druck/seite/probedruck.ts';
import type { Feierzahlen } from '../../../feiern/gemeinsam/antworten.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { istSatz, type Satz } from '../../../gemeinsam/pruefen.ts';
import type { Kameraantwort } from '../../../kamera/gemeinsam/kamera.ts';
import type { Boxinfo } from '../../../kern/gemeinsam/auskunft.ts';
import type { Bildantwort, Bilderliste } from '../../../medien/gemeinsam/dateien.ts';
import { archivLaden } from '../../../seite/archiv.ts';
import { bau } from '../../../seite/bau.ts';
import { bildLesen, dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { grundVon, holen, senden } from '../../../seite/netz.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';
import type { Zeile } from '../../gemeinsam/bereiche.ts';
import type { Settings } from '../../gemeinsam/vorgaben.ts';
import type { Zeilenstand } from './stand.ts';

/**
 * The text to announce after an action. Undefined ends it silently, as after a cancelled dialog or
 * when a window was merely opened.
 */
type Ergebnis = string | undefined;
/**
 * Actions that change what a row shows report it to `stand` and then call `neuZeichnen`; the
 * others ignore both arguments.
 */
type Aktion = (stand: Zeilenstand, neuZeichnen: () => void) => Ergebnis | Promise<Ergebnis>;

/** Something is missing that the operator can bring; no failure of the box. */
class Fehlt extends Error {}

const melden = (text: string, art = 'gut', dauer?: number) => window.vl.meldung(text, art, dauer);

/** Gives a failure the name of what was tried. */
const unter =
  (was: string, tun: Aktion): Aktion =>
  async (...alles) => {
    try {
      // The await matters: a promise returned directly would reject outside this try and keep its
      // bare message.
      return await tun(...alles);
    } catch (fehler) {
      // Its text is already a complete sentence for the operator, so it gets no prefix. Under
      // 'Drucker', "Kein Drucker gefunden" stays as it is, while another failure reads "Drucker: "
      // and its reason.
      if (fehler instanceof Fehlt) throw fehler;
      throw new Error(`${was}: ${grundVon(fehler) || 'fehlgeschlagen'}`);
    }
  };

/**
 * Returns the action instead of running it, so the table below can be built without opening a
 * window.
 */
const oeffnet = (adresse: string) => () => {
  daneben(adresse);
  return undefined;
};

const paketLaden = (adresse: string) => async () => {
  // A download can't ask for the key itself.
  const { letzte } = await alsBetreiber<Feierzahlen>('/api/feiern');
  await archivLaden(`${adresse}?feier=${encodeURIComponent(letzte.id)}`);
  return `Die Bilder von „${letzte.name}“ werden geladen`;
};

/** Stores one block of the device's settings and shows what became of its rows. */
async function ablegen(teil: Satz, stand: Zeilenstand, neuZeichnen: () => void) {
  // The transfer comes first; if it fails, nothing is reloaded or redrawn. Then each top-level key
  // of `teil` is loaded again, so { cloud: { enabled: false } } refreshes the block 'cloud', and
  // the redraw sees the fresh values.
  await uebertragen(teil);
  for (const block of Object.keys(teil)) await stand.laden(block);
  neuZeichnen();
}

async function kopieren(text: string, was: string): Promise<Ergebnis> {
  if (await inZwischenablage(text)) return `${was} kopiert`;
  // Where the clipboard refuses, the text is offered in a dialog for copying by hand. The result
  // is then undefined, since nothing can be reported as copied.
  await vlDialog.zeigen({
    titel: `${was} zum Kopieren`,
    text: 'Markieren und kopieren:',
    wert: text,
  });
  return undefined;
}

/** The file that somebody picks; nothing when they change their mind. */
const dateiWaehlen = (typen: string): Promise<File | undefined> =>
  new Promise((gewaehlt) => {
    const feld = bau('input', { type: 'file', accept: typen });
    feld.addEventListener('change', () => gewaehlt(feld.files?.[0]));
    // Without this listener, closing the picker would leave the promise pending and the action
    // would not finish.
    feld.addEventListener('cancel', () => gewaehlt(undefined));
    feld.click();
  });

/**
 * Removes only the last ending: strand.foto.jpg becomes strand.foto, and a name without a dot
 * stays whole.
 */
const ohneEndung = (name: string) => name.replace(/\.[^.]*$/, '');

async function bildHochladen(zweck: string, datei: File): Promise<string> {
  // An unreadable file is something the operator can replace, so it is turned into `Fehlt` and
  // keeps its wording when `unter` wraps the action.
  const inhalt = await dateiAlsAdresse(datei).catch(() => {
    throw new Fehlt('Datei nicht lesbar');
  });
  const { bild } = await alsBetreiber<Bildantwort>('/api/bilder', 'POST', {
    name: ohneEndung(datei.name),
    zweck,
    datei: inhalt,
  });
  // The name comes from the box's answer, not from the file, so the message shows what was
  // actually stored.
  return bild.name;
}

/** The record in a file of the operator's; nothing when it holds none. */
async function satzAus(datei: File): Promise<Satz | undefined> {
  // A file that cannot be read, invalid JSON and JSON that is no record all give undefined; the
  // callers turn that into a message that fits their kind of file.
  try {
    const inhalt: unknown = JSON.parse(await datei.text());
    return istSatz(inhalt) ? inhalt : undefined;
  } catch {
    return undefined;
  }
}

const JSON_DATEI = 'application/json,.json';

async function kameraPruefen(): Promise<Ergebnis> {
  const stand = await holen<Kameraantwort>('/api/kamera/status');
  if (!stand) throw new Fehlt('Kamera-Anbindung nicht erreichbar');
  if (!stand.erreichbar) {
    throw new Fehlt(`Nicht erreichbar: ${stand.hinweis || stand.fehler}`);
  }
  // The filter removes the empty string that an empty camera list joins to, so no separator is
  // left dangling behind the first part.
  return ['digiCamControl läuft', stand.kameras.join(', ')].filter(Boolean).join(' · ');
}

async function hintergrundHochladen(): Promise<Ergebnis> {
  const datei = await dateiWaehlen('image/*');
  // A cancelled picker passes its undefined straight through, and nothing is uploaded.
  return datei && `Hintergrund „${await bildHochladen('hintergrund', datei)}" hinzugefügt`;
}

async function hintergrundEntfernen(): Promise<Ergebnis> {
  const { bilder } = await senden<Bilderliste>('/api/bilder?zweck=hintergrund', 'GET');
  if (bilder.length === 0) throw new Fehlt('Es gibt keine eigenen Hintergründe');
  // Whole records are offered as values, so the choice brings both the file name for the deletion
  // and the display name for the message.
  const bild = await vlDialog.wahl({
    titel: 'Welchen Hintergrund entfernen?',
    optionen: bilder.map((wert) => ({ wert, text: wert.name })),
  });
  if (!bild) return undefined;
  await alsBetreiber(`/api/bilder/${encodeURIComponent(bild.datei)}`, 'DELETE');
  return `„${bild.name}" entfernt`;
}

/** Lets the operator pick a printer; nothing when they change their mind or there is none. */
async function druckerFragen(titel: string, ohne?: string): Promise<string | null> {
  // Three outcomes must be kept apart: null means cancelled, the empty string means the extra
  // entry `ohne` was picked, and anything else is a printer's name. An empty printer list throws
  // `Fehlt` before a dialog opens.
  const { printers, selected } = await senden<Druckerliste>('/api/printers', 'GET');
  if (printers.length === 0) throw new Fehlt('Kein Drucker gefunden');
  const namen = printers.map((wert) => ({
    wert,
    text: wert === selected ? `${wert}  (Hauptdrucker)` : wert,
  }));
  return vlDialog.wahl({
    titel,
    optionen: [...namen, ...(ohne ? [{ wert: '', text: ohne }] : [])],
  });
}

async function hauptdruckerWaehlen(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  const name = await druckerFragen('Welcher Drucker ist der Hauptdrucker?');
  if (name === null) return undefined;
  await uebertragen({ printer: name });
  // The row is told the new name directly, without loading its settings block again.
  stand.melden(HAUPTDRUCKER, name);
  neuZeichnen();
  return `Hauptdrucker: ${name}`;
}

async function zweitdruckerWaehlen(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  const name = await druckerFragen('Welcher Drucker ist der Zweitdrucker?', 'Keinen Zweitdrucker');
  // Compared with null and not merely tested for falsiness, because the empty string is the valid
  // choice of no second printer. It is stored as null and shown as 'keiner'.
  if (name === null) return undefined;
  await uebertragen({ printer2: name || null });
  stand.melden('druck.zweitdrucker.geraet', name || 'keiner');
  neuZeichnen();
  return name ? `Zweitdrucker: ${name}` : 'Kein Zweitdrucker';
}

const KALIBRIEREN = '/ui/kalibrieren.js';

async function kalibrieren(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  // The calibration script is fetched on first use; once it has set the global, later runs skip
  // the import.
  if (!window.VLKalibrieren) await import(KALIBRIEREN);
  // The action ends as soon as the tool is open, and the values arrive later through `fertig`. The
  // rows show them rounded to whole numbers, for example 1.6 as 2.
  window.VLKalibrieren?.zeigen({
    fertig(h, v) {
      stand.melden('druck.ausrichtung.horizontal', Math.round(h));
      stand.melden('druck.ausrichtung.vertikal', Math.round(v));
      neuZeichnen();
    },
  });
  return undefined;
}

/**
 * The layout editor writes the template into an envelope of its own. Two boxes may each have changed
 * the same ready-made template, and neither version takes the other's place.
 */
async function vorlageAus(inhalt: Satz): Promise<Satz> {
  const { marke, vorlage } = inhalt;
  // Without the envelope's mark, or with something other than a record inside, the content is
  // taken to be the template itself and returned unchanged.
  if (marke !== 'velmaris-vorlage' || !istSatz(vorlage)) return inhalt;
  const { templates } = await senden<Vorlagenbestand>('/api/templates', 'GET');
  const vergeben = templates.some(({ id }) => id === vorlage.id);
  // A taken id is emptied, as for a new template, and the name gets a suffix: "Gold" arrives as
  // "Gold (geladen)" beside the existing one. A free id is kept.
  return vergeben ? { ...vorlage, id: '', name: `${vorlage.name} (geladen)` } : vorlage;
}

async function vorlageEinspielen(): Promise<Ergebnis> {
  const datei = await dateiWaehlen(JSON_DATEI);
  if (!datei) return undefined;
  const inhalt = await satzAus(datei);
  if (!inhalt) throw new Fehlt('Das ist keine Vorlagendatei');
  const vorlage = await vorlageAus(inhalt);
  await alsBetreiber('/api/templates', 'POST', vorlage);
  return `Vorlage „${vorlage.name || datei.name}" eingespielt`;
}

/** Large enough for a wall, small enough for the settings that every screen loads. */
const MOTIVKANTE = 800;

async function motivHochladen(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  const datei = await dateiWaehlen('image/*');
  if (!datei) return undefined;
  // Read before the upload, so a picture that cannot be read fails before anything is stored. The
  // version read with MOTIVKANTE goes into the settings, while the chosen file itself goes to the
  // box's pictures.
  const mosaicTarget = await bildLesen(datei, MOTIVKANTE);
  const name = await bildHochladen('motiv', datei);
  await ablegen({ mosaicTarget }, stand, neuZeichnen);
  return `Motiv „${name}" geladen und gesetzt`;
}

const boxadresse = () => holen<Boxinfo>('/api/info');

async function adresseKopieren(): Promise<Ergebnis> {
  const info = await boxadresse();
  // Without an answer from the box, the address this page was opened under is copied instead, and
  // the message calls it just 'Adresse'.
  return kopieren(info?.base || location.origin, info ? 'Netzadresse' : 'Adresse');
}

async function qrZeigen(): Promise<Ergebnis> {
  const info = await boxadresse();
  if (!info) return undefined;
  // Encoded as a whole, so that the address stays a single value of the `data` parameter.
  const ziel = encodeURIComponent(`${info.base || location.origin}/join.html`);
  return oeffnet(`/api/qr?size=600&data=${ziel}`)();
}

async function freigabeBeenden(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  const frage =
    'Die Web-Freigabe beenden? Gäste erreichen die Galerie dann nicht mehr über das Netz.';
  // The question is asked before the transfer, so declining leaves the release as it is.
  if (!confirm(frage)) return undefined;
  await ablegen({ cloud: { enabled: false } }, stand, neuZeichnen);
  return 'Web-Freigabe beendet';
}

interface Schirm {
  width: number;
  height: number;
}
const groesse = ({ width, height }: Schirm) => `${width}×${height}`;

async function bildschirmeZaehlen(): Promise<Ergebnis> {
  // The cast declares a browser function that may be absent, which is why it is checked before
  // use. Both ways of failing still report the size of the current screen, so the operator learns
  // at least that.
  const { getScreenDetails } = window as {
    getScreenDetails?: () => Promise<{ screens: Schirm[] }>;
  };
  const dieser = `Dieser Bildschirm: ${groesse(screen)}`;
  if (!getScreenDetails) throw new Fehlt(`${dieser} — mehr meldet dieser Browser nicht`);
  const { screens } = await getScreenDetails.call(window).catch(() => {
    throw new Fehlt(
      `${dieser} — für weitere braucht der Browser die Erlaubnis „Fenster verwalten"`,
    );
  });
  const wort = screens.length === 1 ? 'Bildschirm' : 'Bildschirme';
  return `${screens.length} ${wort} erkannt: ${screens.map(groesse).join(', ')}`;
}

async function texteSichern(): Promise<Ergebnis> {
  // Settings without texts of their own count as an empty record; the file is then still written,
  // and the message says that nothing is overridden.
  const { texte = {} } = await senden<Partial<Settings>>('/api/settings', 'GET');
  const inhalt = JSON.stringify(texte, null, 2);
  herunterladen(new Blob([inhalt], { type: 'application/json' }), 'velmaris-texte.json');
  const n = Object.keys(texte).length;
  return n > 0
    ? `${n} eigene Texte gesichert`
    : 'Datei gesichert — bisher ist kein Text überschrieben';
}

async function texteEinspielen(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  const datei = await dateiWaehlen(JSON_DATEI);
  if (!datei) return undefined;
  const texte = await satzAus(datei);
  // Other files of the box, templates among them, are chosen the same way and hold more than texts.
  if (!texte || Object.values(texte).some(istSatz)) {
    throw new Fehlt('Das ist keine Sprachdatei (erwartet: JSON-Objekt)');
  }
  const n = Object.keys(texte).length;
  if (!confirm(`${n} Texte einspielen? Die bisherigen eigenen Texte werden ersetzt.`)) {
    return undefined;
  }
  await ablegen({ texte }, stand, neuZeichnen);
  return `${n} Texte eingespielt`;
}

async function texteVerwerfen(stand: Zeilenstand, neuZeichnen: () => void): Promise<Ergebnis> {
  if (!confirm('Alle eigenen Texte verwerfen und die mitgelieferten verwenden?')) return undefined;
  // Counted before the reset, because afterwards there would be nothing left to count.
  const { texte = {} } = await einstellungen(true);
  const n = Object.keys(texte).length;
  await ablegen({ texte: {} }, stand, neuZeichnen);
  return n > 0 ? `${n} eigene Texte verworfen` : 'Es waren keine eigenen Texte gesetzt';
}

async function probedruck(): Promise<Ergebnis> {
  // The test print reports its own progress here, so the action returns undefined to avoid a
  // second message at the end.
  await ablauf({ melden: (text, art) => melden(text, art, 7000) });
  return undefined;
}

/**
 * Serves both as the key in the table below and as the row that `hauptdruckerWaehlen` updates, so
 * the two cannot drift apart.
 */
export const HAUPTDRUCKER = 'druck.hauptdrucker.geraet';
const EDITOR = '/layout-editor.html';

/**
 * The keys must match the ids of the rows exactly; a row whose id is not found here answers with
 * the text of `unverdrahtet`. Actions wrapped in `unter` have their failures prefixed with the
 * given word, the others report the bare reason.
 */
const AKTIONEN: Readonly<Record<string, Aktion>> = {
  'kamera.geraet.testaufnahme': oeffnet('/booth.html'),
  'kamera.anbindung.verbindung-pruefen': kameraPruefen,
  'effekte-freistellung.effekte.vorschau-erzeugen': oeffnet('/studio.html'),
  'effekte-freistellung.hintergruende.eigenen-hintergrund-hinzufuegen': unter(
    'Hintergrund',
    hintergrundHochladen,
  ),
  'effekte-freistellung.hintergruende.hintergrund-entfernen': unter(
    'Hintergrund entfernen',
    hintergrundEntfernen,
  ),
  [HAUPTDRUCKER]: unter('Drucker', hauptdruckerWaehlen),
  'druck.hauptdrucker.testseite': probedruck,
  'druck.zweitdrucker.geraet-konfigurieren': unter('Drucker', zweitdruckerWaehlen),
  'druck.ausrichtung.kalibrieren': kalibrieren,
  'design-white-label.vorlagen.im-editor-oeffnen': oeffnet(EDITOR),
  'design-white-label.vorlagen.vorlage-importieren': unter('Vorlage', vorlageEinspielen),
  'design-white-label.animationen.katalog': oeffnet('/event-animationen.html'),
  'editor.blatt.im-editor-oeffnen': oeffnet(EDITOR),
  'editor.blatt.als-neue-vorlage-sichern': oeffnet(`${EDITOR}?sichern=neu`),
  'editor.bildschirm-layout.im-editor-oeffnen': oeffnet('/willkommen-editor.html'),
  'editor.marke.im-editor-oeffnen': oeffnet('/booth-editor.html'),
  'editor.marke.markenprofil-wechseln': oeffnet('/booth-editor.html?bereich=marke'),
  'mosaik-motiv.motiv.eigenes-motiv-laden': unter('Motiv', motivHochladen),
  'mosaik-motiv.quellen.wand-auf-beamer-oeffnen': oeffnet('/mosaic.html'),
  'bildschirme-abrufen.im-eigenen-netz.adresse-kopieren': adresseKopieren,
  'bildschirme-abrufen.im-eigenen-netz.im-browser-oeffnen': oeffnet('/'),
  'bildschirme-abrufen.web-adresse.qr-fuer-beamer': qrZeigen,
  'bildschirme-abrufen.web-adresse.freigabe-beenden': unter('Freigabe', freigabeBeenden),
  'bildschirme-abrufen.zusaetzlicher-bildschirm.bildschirme-erkennen': bildschirmeZaehlen,
  'sprache-texte.teilen-texte.sprachdatei-exportieren': unter('Export', texteSichern),
  'sprache-texte.hinweise.sprachdatei-importieren': unter('Import', texteEinspielen),
  'sprache-texte.hinweise.auf-standard-zurueck': unter('Zurücksetzen', texteVerwerfen),
  'system-diagnose.dateien.event-exportieren': unter('Event', paketLaden('/api/photos.zip')),
  'system-diagnose.dateien.usb-paket': unter('USB-Paket', paketLaden('/api/usb-paket.zip')),
  'system-diagnose.fernsteuerung.geraet-koppeln': oeffnet('/remote.html'),
};

const unverdrahtet = (label: string) =>
  `${label} — noch nicht verdrahtet, kommt mit einer der nächsten Fassungen`;

/** Runs the action of a row and says what came of it. */
export async function aktion(
  { id, label }: Zeile,
  stand: Zeilenstand,
  neuZeichnen: () => void,
): Promise<void> {
  const tun = eintrag(AKTIONEN, id);
  try {
    // Thrown inside the try, so an unknown row takes the same path to the operator as any failed
    // action.
    if (!tun) throw new Fehlt(unverdrahtet(label));
    // The await covers plain and asynchronous actions alike. Failures end in the catch as a
    // 'schlecht' message, so the caller does not have to handle an action's error itself.
    const text = await tun(stand, neuZeichnen);
    if (text) melden(text);
  } catch (fehler) {
    melden(grundVon(fehler), 'schlecht');
  }
}
