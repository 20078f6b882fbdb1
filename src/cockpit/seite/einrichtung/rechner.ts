/*
 * Fills two rows of the checklist, one after the other: the computer with its folder and disk,
 * then the program with its version and recent crashes. The self-check's answer serves both, since
 * it also carries the restarts that the second row tells of. If it fails, the second row is not
 * touched and the version comes back empty.
 */
import type { Version } from '../../../huelle/gemeinsam/version.ts';
import { holen } from '../../../seite/netz.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import { knopf, type PunktSetzen } from './pruefliste.ts';

/** Checks folder, disk and settings anew, and tells how the program has run; answers its version. */
export async function rechnerPruefen(setzen: PunktSetzen): Promise<string> {
  // For the buttons, which have no use for the version that the check answers.
  const nochmal = () => void rechnerPruefen(setzen);
  setzen('rechner', {
    zustand: 'laeuft',
    text: 'Datenordner und Speicherplatz werden geprüft …',
  });
  const befund = await holen<Pruefantwort>('/api/selbstpruefung?jetzt=1');
  if (!befund?.punkte) {
    const text = 'Die Prüfung hat nicht geantwortet.';
    setzen('rechner', { zustand: 'fehlt', text, tat: knopf('Noch einmal', nochmal) });
    return '';
  }
  // The printer has a row of its own.
  const punkte = befund.punkte.filter(({ name }) => !/drucker/i.test(name));
  // One bad point is enough for „fehlt“, and the text then names just the bad ones.
  const schlecht = punkte.filter(({ gut }) => !gut);
  // Text of the first point about storage. It serves twice: as part of the good message and, by
  // the word „knapp“, as the sign for a warning.
  const platz = punkte.find(({ name }) => /speicher/i.test(name))?.text;
  const repariert = befund.reparaturen?.length;
  // With nothing bad and a storage text of „80 GB frei“ this gives „Datenordner beschreibbar, 80
  // GB frei.“; without one, the comma goes too.
  const text =
    schlecht.length > 0
      ? schlecht.map((punkt) => `${punkt.name}: ${punkt.text}`).join(' · ')
      : `${['Datenordner beschreibbar', platz].filter(Boolean).join(', ')}.`;
  setzen('rechner', {
    zustand: schlecht.length > 0 ? 'fehlt' : platz?.includes('knapp') ? 'achtung' : 'gut',
    text: repariert ? `${text} Repariert: ${repariert}.` : text,
    tat: schlecht.length > 0 ? knopf('Reparieren', nochmal) : undefined,
  });
  return programmPruefen(setzen, befund.wiederanlauf);
}

/**
 * The default stands in when the answer has no restart data, which then counts as no crash.
 */
async function programmPruefen(
  setzen: PunktSetzen,
  { imFenster = 0, gebremst }: Partial<Pruefantwort['wiederanlauf']> = {},
): Promise<string> {
  const version = (await holen<Version>('/api/version'))?.version ?? '';
  const fassung = `Fassung ${version || 'unbekannt'}.`;
  // Three restarts give a warning with „3×“; if the box has also stopped restarting, the row turns
  // to „fehlt“ and says so.
  if (imFenster > 0) {
    setzen('programm', {
      zustand: gebremst ? 'fehlt' : 'achtung',
      text: `${fassung} Zuletzt ${imFenster}× nach einem Absturz neu gestartet${gebremst ? ', jetzt angehalten' : ''}.`,
    });
  } else setzen('programm', { zustand: 'gut', text: `${fassung} Keine Abstürze.` });
  return version;
}
