import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import type SharpModul from 'sharp';

const sharp: typeof SharpModul = createRequire(resolve('package.json'))('sharp');

/** A small picture of one colour. */
export function testbild(
  art: 'jpeg' | 'png' | 'webp' = 'jpeg',
  { breite = 600, hoehe = 400, farbe = '#c03050' } = {},
): Promise<Buffer> {
  const flaeche = { width: breite, height: hoehe, channels: 3 as const, background: farbe };
  return sharp({ create: flaeche }).toFormat(art).toBuffer();
}

export const masse = async (bild: Buffer) => {
  const { width, height, format } = await sharp(bild).metadata();
  return { width, height, format };
};

export const alsDatenadresse = (bild: Buffer, typ = 'image/jpeg') =>
  `data:${typ};base64,${bild.toString('base64')}`;
