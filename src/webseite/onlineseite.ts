/*
 * Gathers what the platform needs to draw its copy of the website. Pictures are handed over first,
 * because their addresses are part of the content; the result is that content and a fingerprint
 * which tells whether anything changed.
 */
import { createHash } from 'node:crypto';
import type { Box } from '../box.ts';
import { bilddatei } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { kontoSeitenAdresse, kontoWebseiteLinks } from './kontolinks.ts';
import type { Onlineablage } from './onlinestand.ts';
import type { Plattform } from './plattform.ts';

/** Puts together what the web platform draws its copy of the website from, and brings the pictures there. */
export function onlineseite(
  { links, settings, webseitendaten }: Pick<Box, 'links' | 'settings' | 'webseitendaten'>,
  { sichern, stand }: Onlineablage,
  dort: Plattform,
) {
  async function bildAdressen(namen: readonly string[]): Promise<Record<string, string>> {
    const adressen: Record<string, string> = {};
    // The set keeps a picture used both as title and in the gallery from being handed over twice.
    for (const datei of new Set(namen.map(bilddatei).filter(Boolean))) {
      const vorher = stand.bilder[datei];
      const bild = await dort.bildAbgeben(datei, vorher);
      if (!bild) continue;
      adressen[datei] = bild.url;
      // The very same object back means there is nothing new to note, so the state is not written
      // again.
      if (bild === vorher) continue;
      // Whatever ends this sync, the next one goes on from here.
      stand.bilder[datei] = bild;
      sichern().catch(() => {});
    }
    return adressen;
  }

  return async () => {
    const { webseite } = settings;
    if (!webseite) throw new Ablehnung(400, 'Die Webseite ist noch nicht gespeichert.');
    const { galerie, logo, titel, ueber } = webseite.bilder;
    const adressen = await bildAdressen([
      ...[logo, titel, ueber],
      ...galerie,
      ...webseitendaten.webseiteZusatzBilder(),
    ]);
    const inhalt = {
      ...webseitendaten.online(),
      links: kontoWebseiteLinks(links.alle(), kontoSeitenAdresse(stand)),
      bildAdressen: adressen,
    };
    const hash = createHash('sha256').update(JSON.stringify(inhalt)).digest('hex');
    // The name is part of the fingerprint, so a move counts as a change even when the content is
    // the same.
    return { inhalt, abdruck: `${stand.name}:${hash}` };
  };
}
