import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import type SharpModul from 'sharp';

export const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');

/** A small picture of one colour; `lage` says how the phone was held, as photos do (6: upright). */
export function testbild(
  art: 'jpeg' | 'png' | 'webp' = 'jpeg',
  { breite = 600, hoehe = 400, farbe = '#c03050', lage = 0 } = {},
): Promise<Buffer> {
  const flaeche = { width: breite, height: hoehe, channels: 3 as const, background: farbe };
  const bild = sharp({ create: flaeche }).toFormat(art);
  return (lage > 0 ? bild.withMetadata({ orientation: lage }) : bild).toBuffer();
}

/** Red above blue, as a camera takes it that hangs turned; `lage` is what it notes of that. */
export async function haengendesBild(grad: number, lage = 0): Promise<Buffer> {
  const [breite, hoehe] = grad % 180 ? [400, 600] : [600, 400];
  const oben = await testbild('png', { breite, hoehe: hoehe / 2, farbe: '#f00' });
  const grund = await testbild('png', { breite, hoehe, farbe: '#00f' });
  const szene = await sharp(grund)
    .composite([{ input: oben, gravity: 'north' }])
    .toBuffer();
  const bild = sharp(szene).rotate(grad).jpeg();
  return (lage > 0 ? bild.withMetadata({ orientation: lage }) : bild).toBuffer();
}

/** One second of changing colours, 320 × 240, as a booth records it: without a length, like all of them. */
export const TESTCLIP = resolve('test/clip.webm');

export const masse = async (bild: Buffer) => {
  const { width, height, format } = await sharp(bild).metadata();
  return { width, height, format };
};

export const alsDatenadresse = (bild: Buffer, typ = 'image/jpeg') =>
  `data:${typ};base64,${bild.toString('base64')}`;
