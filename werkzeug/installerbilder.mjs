// Photographs /vl/installer-grafiken.html and writes its pictures to dist/installer/, as the Windows
// installer wants them: 24-bit BMP. Run it after a build.
import { mkdirSync, writeFileSync } from 'node:fs';
import express from 'express';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { browserHolen } from './browser.mjs';
import { WURZEL } from './einrichten.mjs';

const BILDER = ['seite', 'seite-deinst', 'kopf'];
const KOPF = 54;

/** Rows run from the bottom up, each filled up to whole groups of four bytes. */
async function alsBmp(png) {
  const { data, info } = await sharp(png).removeAlpha().raw().toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  const zeile = Math.ceil((width * 3) / 4) * 4;
  const bmp = Buffer.alloc(KOPF + zeile * height);
  bmp.write('BM');
  bmp.writeUInt32LE(bmp.length, 2);
  bmp.writeUInt32LE(KOPF, 10);
  bmp.writeUInt32LE(40, 14);
  bmp.writeInt32LE(width, 18);
  bmp.writeInt32LE(height, 22);
  bmp.writeUInt16LE(1, 26);
  bmp.writeUInt16LE(24, 28);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const von = (y * width + x) * 3;
      const nach = KOPF + (height - 1 - y) * zeile + x * 3;
      for (const farbe of [0, 1, 2]) bmp[nach + 2 - farbe] = data[von + farbe];
    }
  }
  return bmp;
}

const server = express()
  .use(express.static(`${WURZEL}dist/public`))
  .listen(0, '127.0.0.1');
await new Promise((bereit) => server.once('listening', bereit));
browserHolen();
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
const seite = await browser.newPage();
const { port } = /** @type {import('node:net').AddressInfo} */ (server.address());
await seite.goto(`http://127.0.0.1:${port}/vl/installer-grafiken.html`);
await seite.evaluate(() => document.fonts.ready);
mkdirSync(`${WURZEL}dist/installer`, { recursive: true });
for (const id of BILDER) {
  const png = await seite.locator(`#${id}`).screenshot();
  writeFileSync(`${WURZEL}dist/installer/${id}.bmp`, await alsBmp(png));
}
await browser.close();
server.close();
server.closeAllConnections();
console.log(`dist/installer/: ${BILDER.join(', ')}`);
