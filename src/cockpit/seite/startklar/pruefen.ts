/** Everything that a party can fail on, each with a light and the way to mend it. */
import { ablauf as probedruck } from '../../../druck/seite/probedruck.ts';
import type { Kontoverbindung } from '../../../feiern/gemeinsam/antworten.ts';
import { holen, senden } from '../../../seite/netz.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import type { Startpunkt } from '../../gemeinsam/start.ts';
import { beenden } from '../mitdenken/hinweise.ts';
import { type Auswertung, laden, ohneToteLinks } from '../mitdenken/mitdenken.ts';
import { NICHT_ABRUFBAR } from '../mitdenken/pruefliste.ts';
import type { Quellen } from '../mitdenken/quellen.ts';
import { DRUCKER } from '../wege.ts';

/** Red: the party fails on it. Amber: it works, but is better settled first. */
export type Ampel = 'gruen' | 'gelb' | 'rot';

/**
 * One row of the list. `tun` is there when the row offers something to do, and may carry `fn`,
 * `link` or both, as the camera row does.
 */
export interface Zeile {
  was: string;
  ampel: Ampel;
  text: string;
  tun?: {
    text: string;
    /** Mends it at once; answers what came of it. */
    fn?: () => Promise<string>;
    link?: string;
  };
}

/**
 * `rot` and `gelb` are counts of rows with that light; the rest of `zeilen` is green.
 */
export interface Ergebnis {
  zeilen: Zeile[];
  rot: number;
  gelb: number;
}

/**
 * What `zeilenVon` works on. Each part may be null by itself, so one silent source does not keep
 * the others from giving their rows.
 */
export interface Lage {
  auswertung: (Pick<Auswertung, 'check' | 's'> & Partial<Pick<Auswertung, 'vergessen'>>) | null;
  start: { bereitschaft: Omit<Startpunkt, 'wohin'>[] } | null;
  sync: Partial<Kontoverbindung> | null;
  status: Quellen['status'];
}

/**
 * Answers as soon as the request is through. The text speaks of an attempt, as nothing here waits
 * for pictures from the camera.
 */
async function kameraVerbinden(): Promise<string> {
  await senden('/api/kamera/starten');
  return 'Kamera wird neu verbunden …';
}

/**
 * Answers with the last message that the print run reported. If none came, the result decides: an
 * empty text after a print, "abgebrochen" otherwise.
 */
async function probeblatt(): Promise<string> {
  let letzte = '';
  const gedruckt = await probedruck({
    melden: (text) => {
      letzte = text;
    },
  });
  return letzte || (gedruckt ? '' : 'abgebrochen');
}

async function selbstPruefen(): Promise<string> {
  const befund = await holen<Pruefantwort>('/api/selbstpruefung?jetzt=1');
  return befund?.inOrdnung ? 'Alles in Ordnung' : 'Befund steht in „Alle Einstellungen“';
}

const EINSTELLUNGEN = '/einstellungen.html';
const VERBINDUNG = '/einstellungen.html#system-diagnose.fernsteuerung';

/**
 * Turns the four answers into rows without asking the box itself. A row whose source has nothing
 * to say becomes undefined and is filtered out at the end, so it shows no light at all rather than
 * a wrong one.
 */
export function zeilenVon({ auswertung, start, sync, status }: Lage): Zeile[] {
  // Only an explicit false counts as printing switched off. Without an evaluation `druck` is
  // therefore true, but the printing rows still drop out, because `ausCheck` finds no entry for
  // them.
  const druck = auswertung?.s.printing !== false;
  const startpunkt = (was: string) => start?.bereitschaft?.find((punkt) => punkt.was === was);

  /** A row from the event check; `rat` follows its state while it is open. */
  const ausCheck = (
    was: string,
    titel: string,
    offen: Ampel,
    rat: string,
    tun: Zeile['tun'],
  ): Zeile | undefined => {
    // The entry is found by its exact title. If a title is reworded in the check but not here, its
    // row disappears without an error.
    const punkt = auswertung?.check.find((p) => p.titel === titel);
    if (!punkt || punkt.stand === NICHT_ABRUFBAR) return undefined;
    // A green row shows the bare state; advice and remedy come only with an open one.
    return punkt.ok
      ? { was, ampel: 'gruen', text: punkt.stand }
      : { was, ampel: offen, text: punkt.stand + rat, tun };
  };

  const druckzeilen = (): (Zeile | undefined)[] => {
    // Only the light and the button of this row are kept. Its text is replaced below, which is why
    // the advice is empty.
    const blatt = ausCheck('Probedruck', 'Probedruck gemacht', 'gelb', '', {
      text: 'Probeblatt drucken',
      fn: probeblatt,
    });
    return [
      ausCheck(
        'Drucker',
        'Drucker bereit',
        'rot',
        '. Drucker einschalten, USB prüfen oder Druck ausschalten.',
        { text: 'Drucker wählen', link: DRUCKER },
      ),
      ausCheck(
        'Papier',
        'Papier reicht',
        'gelb',
        '. Rolle eintragen, dann warnt die Box vor dem Ende.',
        { text: 'Rolle eintragen', link: '/material-planer.html' },
      ),
      blatt && {
        ...blatt,
        text:
          blatt.ampel === 'gruen'
            ? 'Seit dem Einlegen gedruckt'
            : 'Noch keiner seit dem Einlegen. Ein Blatt zeigt Rand, Farben und Lage.',
      },
    ];
  };

  const netz = (): Zeile => {
    // A missing answer counts as offline too. Offline is amber and not red, since the party goes
    // on without a network.
    if (sync?.online) return { was: 'Netz', ampel: 'gruen', text: 'Mit dem Cockpit verbunden' };
    const grund = sync?.grund ? ` (${sync.grund})` : '';
    return {
      was: 'Netz',
      ampel: 'gelb',
      text: `Ohne Netz. Die Box läuft trotzdem, Fotos und QR-Galerie werden nachgereicht.${grund}`,
      tun: { text: 'Netz prüfen', link: VERBINDUNG },
    };
  };

  const speicher = (): Zeile | undefined => {
    const punkt = startpunkt('Speicherplatz');
    if (!punkt) return undefined;
    // The start check has its own three words for a state: "fehlt" becomes red, "achtung" amber
    // and "gut" green.
    const ampel = ({ achtung: 'gelb', fehlt: 'rot', gut: 'gruen' } as const)[punkt.stand];
    const tun = { text: 'Alte Feiern ansehen', link: '/projekte.html' };
    // Spreading false adds nothing, so a green row has no `tun` key at all.
    return { was: 'Speicher', ampel, text: punkt.text, ...(punkt.stand !== 'gut' && { tun }) };
  };

  const upload = (): Zeile => {
    const n = status?.warteschlange ?? 0;
    if (n === 0) return { was: 'Upload', ampel: 'gruen', text: 'Nichts in der Warteschlange' };
    const fotos = n === 1 ? '1 Foto' : `${n} Fotos`;
    return {
      was: 'Upload',
      ampel: 'gelb',
      text: `${fotos} warten auf Netz. Nichts geht verloren.`,
    };
  };

  const druckformat = (): Zeile | undefined => {
    // With printing off this is false, and the row is left out like one without an entry.
    const punkt = druck && startpunkt('Druckformat');
    if (!punkt) return undefined;
    return punkt.stand === 'gut'
      ? { was: 'Druckformat', ampel: 'gruen', text: punkt.text }
      : {
          was: 'Druckformat',
          ampel: 'gelb',
          text: punkt.text,
          tun: { text: 'Vorlagen ansehen', link: '/druck-vorlagen.html' },
        };
  };

  // Takes the place of all the rows from `druckzeilen` when printing is off.
  const ohneDruck: Zeile = {
    was: 'Drucker',
    ampel: 'gruen',
    text: 'Druck ist aus. Gäste teilen per QR.',
  };
  const vergessene = (): Zeile | undefined =>
    auswertung?.vergessen && {
      was: 'Letzte Feier',
      ampel: 'rot',
      text: `„${auswertung.vergessen.name}“ ist vorbei, läuft aber noch. Neue Gäste finden ihre Fotos.`,
      tun: { text: 'Feier beenden', fn: beenden(auswertung.vergessen) },
    };

  // This order is the order of the rows in the result; nothing sorts them by light afterwards. A
  // party that was not ended comes first.
  return [
    vergessene(),
    ausCheck(
      'Kamera',
      'Kamera liefert Bilder',
      'rot',
      '. Kabel und Strom prüfen, dann neu verbinden.',
      { text: 'Neu verbinden', fn: kameraVerbinden, link: EINSTELLUNGEN },
    ),
    ...(druck ? druckzeilen() : [ohneDruck]),
    netz(),
    speicher(),
    upload(),
    ausCheck('Selbstprüfung', 'Selbstprüfung ohne Befund', 'gelb', '', {
      text: 'Jetzt prüfen',
      fn: selbstPruefen,
    }),
    druckformat(),
    ausCheck('Name der Feier', 'Event benannt', 'gelb', '. Er steht auf Startbild und Druck.', {
      text: 'Benennen',
      link: '/projekte.html',
    }),
  ].filter((zeile) => zeile !== undefined);
}

/**
 * Asks all four sources at the same time and counts the lights. `laden` gets its own catch,
 * because a single rejection would make `Promise.all` reject and lose the other answers.
 */
export async function pruefen(): Promise<Ergebnis> {
  const [auswertung, start, sync, status] = await Promise.all([
    laden(true).catch(() => null),
    holen<Lage['start']>('/api/start'),
    holen<Lage['sync']>('/api/projekte/sync'),
    holen<Lage['status']>('/api/status'),
  ]);
  // What is left to say of a silent box would sound as if it were ready.
  if (!(auswertung || start || sync || status)) throw new Error('Die Box antwortet nicht');
  const zeilen = zeilenVon({ auswertung, start, sync, status });
  // The function gets the very `tun` objects that stand in the rows, and its return value is not
  // used. What it changes in them shows in the result, so it has to finish before the rows are
  // handed out.
  await ohneToteLinks(zeilen.flatMap(({ tun }) => (tun ? [tun] : [])));
  const anzahl = (ampel: Ampel) => zeilen.filter((zeile) => zeile.ampel === ampel).length;
  return { zeilen, rot: anzahl('rot'), gelb: anzahl('gelb') };
}
