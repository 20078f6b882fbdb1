import { statSync } from 'node:fs';
import type { Response } from 'express';
import { Ablehnung } from '../kern/ablehnung.ts';
import { type Download, type ZipDatei, zipSenden } from '../kern/zip.ts';
import type { Foto } from './foto.ts';
import type { Fotos } from './fotos.ts';

/** The files behind photos, as far as they still exist. */
export const dateienVon = (
  fotos: Pick<Fotos, 'datei'>,
  bilder: readonly Foto[],
  ordner = '',
): ZipDatei[] =>
  bilder.flatMap(({ name }) => {
    const datei = fotos.datei(name);
    return datei ? [{ name: ordner + name, datei, groesse: statSync(datei).size }] : [];
  });

/** Sends photos in one file; `leer` says that there are none. */
export async function bilderSenden(
  antwort: Response,
  { eintraege, leer, ...paket }: Download & { eintraege: readonly ZipDatei[]; leer: string },
): Promise<void> {
  if (eintraege.length === 0) throw new Ablehnung(404, leer);
  await zipSenden(antwort, { ...paket, eintraege });
}
