/** Makes a template the one that prints: on the box, or at a party that is being prepared. */
import { wahl } from '../../cockpit/seite/dialog.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Projektaenderung } from '../../feiern/gemeinsam/antworten.ts';
import { auswahlLesen, feiertext, type Netz } from '../../feiern/seite/fuerwen.ts';
import type { Vorlagenwahl } from '../gemeinsam/antworten.ts';
import type { Vorlage } from '../gemeinsam/vorlage.ts';

/** The box as it is now, with the party that runs there. */
const BOX = '';

interface Umstaende {
  netz?: Netz;
  /** Whoever steers a running party means that one. */
  live?: boolean;
}

/**
 * Asks who prints on a sheet, where a party is planned that it may be for. Answers its key, an empty one
 * for the box; null when the operator took it back.
 */
export async function werDruckt(
  name: string,
  { live = false, netz }: Umstaende = {},
): Promise<string | null> {
  const { feiern, laeuft } = await auswahlLesen(netz);
  const [jetzt, naechste] = feiern;
  if (!naechste || (live && laeuft)) return BOX;
  return wahl({
    titel: `Wer druckt auf „${name}“?`,
    text: 'Eine geplante Feier druckt darauf, sobald sie beginnt. Bis dahin ändert sich an der Box nichts.',
    optionen: [
      {
        wert: BOX,
        text: laeuft ? `${jetzt?.name} · läuft gerade` : 'Die Box · ab dem nächsten Bild',
      },
      { wert: naechste.id, text: feiertext(naechste) },
    ],
  });
}

/** Answers what to say of it, `sofort` if the box prints on it now, and on which sheets it does. */
export async function verwenden(
  { id, name }: Pick<Vorlage, 'id' | 'name'>,
  feier: string,
  sofort: string,
  netz: Netz = alsBetreiber,
): Promise<Partial<Vorlagenwahl> & { text: string }> {
  if (feier !== BOX) {
    const adresse = `/api/projekte/${encodeURIComponent(feier)}/blatt`;
    const { ok, projekt } = (await netz(adresse, 'POST', { vorlage: id })) as Projektaenderung;
    return { ok, text: `„${projekt.name}“ druckt auf „${name}“` };
  }
  const adresse = `/api/templates/${encodeURIComponent(id)}/activate`;
  const antwort = (await netz(adresse, 'POST', {})) as Vorlagenwahl;
  const spaeter = `Gespeichert. Die Box druckt darauf erst nach „${antwort.erstNach}“.`;
  return { ...antwort, text: antwort.erstNach ? spaeter : sofort };
}
