/** Brings a picture to where the website keeps it: on the box, or in the account on the web platform. */
import { bildAblegen } from '../../../../medien/seite/bildablage.ts';
import { kurzId } from '../../../../seite/kurzid.ts';
import { Abgelehnt, grundOder, senden } from '../../../../seite/netz.ts';
import type { Kontobild } from '../../../gemeinsam/konto.ts';
import { imKonto } from '../../konto.ts';
import { kontoAnfragen } from '../dienst.ts';
import type { Lage } from '../editor.ts';
import { type Bildart, verkleinern } from './verkleinern.ts';

const ENDUNGEN: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
};

/** The bytes of a finished data address, with their type. */
function inhaltVon(adresse: string): Blob {
  const [, type = '', base64 = ''] = /^data:([^;,]+);base64,(.*)$/s.exec(adresse) ?? [];
  if (!Object.hasOwn(ENDUNGEN, type)) throw new Error('Nur JPEG, PNG oder WebP');
  return new Blob([Uint8Array.from(atob(base64), (zeichen) => zeichen.charCodeAt(0))], { type });
}

async function insKonto(lage: Lage, adresse: string, art: Bildart): Promise<string> {
  const inhalt = inhaltVon(adresse);
  const datei = `webseite-${art}-${Date.now().toString(36)}${kurzId()}.${ENDUNGEN[inhalt.type]}`;
  const { uploadUrl } = await kontoAnfragen<{ uploadUrl?: string; error?: string }>(
    '/api/konto/webseite/bild',
    'POST',
    { datei, mimeType: inhalt.type, sizeInBytes: inhalt.size },
  ).catch((fehler) => {
    throw new Error(grundOder(fehler, 'Keine Upload-Adresse'));
  });
  if (!uploadUrl) throw new Error('Keine Upload-Adresse');
  const ziel = new URL(uploadUrl, location.href);
  ziel.searchParams.set('filename', datei);
  const antwort = await senden<Kontobild>(ziel.href, 'PUT', inhalt).catch((fehler) => {
    if (!(fehler instanceof Abgelehnt)) throw fehler;
    throw new Error(`Hochladen fehlgeschlagen (${fehler.status})`);
  });
  const url = antwort.file?.url;
  if (!url) throw new Error('Keine Bildadresse erhalten');
  lage.bildAdressen = { ...lage.bildAdressen, [datei]: url };
  return datei;
}

let unterwegs = 0;
// Whoever closes the page now would lose a picture without noticing.
addEventListener('beforeunload', (e) => {
  if (unterwegs > 0) e.preventDefault();
});

/** Takes a file, or a picture that is finished as a data address. Answers its stored name. */
export async function hochladen(lage: Lage, bild: Blob | string, art: Bildart): Promise<string> {
  unterwegs++;
  try {
    const adresse = typeof bild === 'string' ? bild : await verkleinern(bild, art);
    return await (imKonto
      ? insKonto(lage, adresse, art)
      : bildAblegen(adresse, 'webseite', `webseite ${art}`));
  } finally {
    unterwegs--;
  }
}
