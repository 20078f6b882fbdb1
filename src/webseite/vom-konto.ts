/*
 * Registers the remote order 'webseite', with which a website designed in the account arrives on
 * this box. The order is first written to the settings through `regelwerk`, then the local draft
 * is dropped and the missing pictures are listed. The answer goes back at once, while fetching the
 * pictures and the sync with the platform follow later through `plan`.
 */
import type { Box } from '../box.ts';
import { alsSatz, istSatz, rClean } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { inhaltVon } from '../kern/netzantwort.ts';

const BILD_MS = 30_000;
const BILD_BYTES = 8 * 1024 * 1024;
const ABGLEICH_MS = 2000;

/** The operator designs the website in the account; this box takes it over and publishes it. */
export function webseiteVomKonto({
  eigeneDateien,
  fernauftraege,
  plan,
  regelwerk,
  settings,
  takt,
  webseitenabgleich,
  webseitendaten,
  zentralstand,
}: Pick<
  Box,
  | 'eigeneDateien'
  | 'fernauftraege'
  | 'plan'
  | 'regelwerk'
  | 'settings'
  | 'takt'
  | 'webseitenabgleich'
  | 'webseitendaten'
  | 'zentralstand'
>) {
  async function bildHolen(datei: string, adresse: string): Promise<void> {
    // Only the platform's own hosts were allowed.
    const anfrage: RequestInit = { signal: AbortSignal.timeout(BILD_MS), redirect: 'error' };
    const antwort = await takt.fetch(adresse, anfrage, true);
    if (!antwort.ok) throw new Error(`HTTP ${antwort.status}`);
    const name = datei.slice(0, 60);
    // `BILD_BYTES` goes along as the limit, 8 * 1024 * 1024 = 8,388,608 bytes.
    const inhalt = await inhaltVon(antwort, BILD_BYTES);
    await eigeneDateien.bildAufnehmen({ name, datei, zweck: 'webseite' }, inhalt);
  }

  async function webseiteBilderHolen(fehlende: readonly [datei: string, adresse: string][]) {
    let geholt = 0;
    for (const [datei, adresse] of fehlende) {
      // Caught for each picture, so one that fails is logged and the rest are still fetched, one
      // after the other.
      try {
        await bildHolen(datei, adresse);
        geholt++;
      } catch (grund) {
        console.log('Webseite-Bilder:', datei, (grund as Error).message);
      }
    }
    if (fehlende.length > 0) console.log('Webseite-Bilder geholt:', geholt);
  }

  fernauftraege.anmelden('webseite', alsSatz, async ({ betrieb, bildAdressen, webseite }) => {
    if (!istSatz(webseite)) throw new Ablehnung(400, 'Webseite fehlt');
    const { name, ort } = alsSatz(betrieb);
    // Without a list of sections in the order, the box keeps its own. Name and place are passed on
    // only if they are strings, so a missing one doesn't overwrite the stored value with
    // undefined.
    regelwerk.setzen(
      {
        webseite: {
          ...webseite,
          abschnitte: Array.isArray(webseite.abschnitte)
            ? webseite.abschnitte
            : settings.webseite?.abschnitte,
        },
        vermietung: {
          ...(typeof name === 'string' && { name: rClean(name, 60) }),
          ...(typeof ort === 'string' && { ort: rClean(ort, 60) }),
        },
      },
      { lokal: false, fern: true },
    );
    // Comes after the settings: if `setzen` throws, the order fails and the draft is still there.
    webseitendaten.entwurfVerwerfen();

    // Determined before answering, because the answer names how many pictures are still to come.
    const fehlende = zentralstand.webseiteBilderFehlend(bildAdressen);
    plan.nach(ABGLEICH_MS, async () => {
      // Published before them, the website would lose its pictures for a while.
      await webseiteBilderHolen(fehlende);
      // The order has been answered by now, so a failed sync has nobody to report to here.
      await webseitenabgleich.webseiteAbgleichen().catch(() => {});
    });
    const titel = settings.webseite?.texte.titel || 'ohne Titel';
    const bilder = fehlende.length > 0 ? ` · Bilder werden nachgeladen (${fehlende.length})` : '';
    return `Webseite übernommen: ${titel}${bilder}`;
  });
}
