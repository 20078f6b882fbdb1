import { randomBytes } from 'node:crypto';
import { extname } from 'node:path';
import type { Foto } from './gemeinsam/foto.ts';

export type { Foto };

/** Content types that the box takes in, with the extension that each gives. */
export const FOTO_ARTEN = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/gif': 'gif',
  'image/webp': 'webp',
  'video/webm': 'webm',
  'video/mp4': 'mp4',
} as const;
export type Fototyp = keyof typeof FOTO_ARTEN;

export const fototyp = (typ: string): Fototyp | null =>
  Object.hasOwn(FOTO_ARTEN, typ) ? (typ as Fototyp) : null;

/** Not the notes that a Mac puts beside its pictures on a stick, such as `._IMG_1.jpg`. */
const GEZEIGT = /^[^.].*\.(jpe?g|png|gif|webp|webm|mp4)$/i;
const CLIP = /\.(webm|mp4)$/i;
const VERKLEINERBAR = /\.(jpe?g|png|webp)$/i;

export const istClip = (name: string) => CLIP.test(name);
export const istFoto = (name: string) => GEZEIGT.test(name);
export const hatVorschau = (name: string) => VERKLEINERBAR.test(name);

/** A name that no other photo has; it sorts by the time of its making. */
export const neuerName = (endung: string) =>
  `velmaris_${Date.now()}_${randomBytes(3).toString('hex')}.${endung}`;

/** The content type of a stored file, by its extension. */
export function typVon(name: string): Fototyp {
  const endung = extname(name).slice(1).toLowerCase().replace('jpeg', 'jpg');
  const treffer = Object.entries(FOTO_ARTEN).find(([, e]) => e === endung);
  return (treffer?.[0] as Fototyp | undefined) ?? 'image/jpeg';
}

export function fotoAngaben(name: string, time: number): Foto {
  const adresse = encodeURIComponent(name);
  return {
    name,
    url: `/photos/${adresse}`,
    type: istClip(name) ? 'video' : 'image',
    time,
    ...(hatVorschau(name) && { klein: `/photos-klein/${adresse}` }),
  };
}
