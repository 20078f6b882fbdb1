import { mkdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Request } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { empfangen } from '../kern/koerper.ts';
import { dateiSchreiben } from '../kern/speicher.ts';
import type { Einwegkamera } from './regeln.ts';

/** The picture on a camera's first page. It lies beside the settings, so that no gallery shows it. */
export interface Titelbilder {
  /** Replaces the picture by the one that is sent, and answers its new name. */
  annehmen(kamera: Einwegkamera, anfrage: Request): Promise<string>;
  entfernen(kamera: Einwegkamera): Promise<void>;
  /** Where the picture lies; `null` when there is none. */
  datei(kamera: Einwegkamera): string | null;
}

const HOECHSTENS = 8 * 1024 * 1024;
const ARTEN: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
};

export function titelbilder({ daten }: Pick<Box, 'daten'>): Titelbilder {
  const ordner = daten.pfad('config', 'einweg-titel');

  function datei({ id, titelbild }: Einwegkamera) {
    const endung = titelbild.split('-')[0]!;
    return Object.values(ARTEN).includes(endung) ? join(ordner, `${id}.${endung}`) : null;
  }

  async function entfernen(kamera: Einwegkamera) {
    const alte = datei(kamera);
    if (alte) await rm(alte, { force: true });
  }

  return {
    async annehmen(kamera, anfrage) {
      const [typ = ''] = (anfrage.headers['content-type'] ?? '').split(';');
      const endung = eintrag(ARTEN, typ.trim().toLowerCase());
      const leer = new Ablehnung(400, 'Bitte ein JPG, PNG oder WebP wählen');
      if (!endung) throw leer;
      const zuGross = new Ablehnung(413, 'Das Titelbild darf höchstens 8 MB groß sein.');
      await mkdir(ordner, { recursive: true });
      const neue = join(ordner, `${kamera.id}.${endung}`);
      await dateiSchreiben(neue, empfangen(anfrage, HOECHSTENS, { leer, zuGross }));
      if (datei(kamera) !== neue) await entfernen(kamera);
      return `${endung}-${Date.now().toString(36)}`;
    },
    entfernen,
    datei,
  };
}
