// Makes the pictures of the public pages anew, below src/vertrieb/public/assets: drawn guests as photos
// and clips, and screens of the running program with these guests before its camera. Clips need ffmpeg.
//
//   npm run schaubilder           everything
//   npm run schaubilder -- fotos  only that: fotos, clips or schirme
//   npm run schaubilder -- schirme cockpit mosaik   only these screens
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { WURZEL } from './einrichten.mjs';
import { schirmeMachen } from './schaubilder/schirme.mjs';
import { FOTOS, szene } from './schaubilder/szenen.mjs';

const ZIEL = `${WURZEL}src/vertrieb/public/assets/`;
/** Some pictures are never shown large. */
const NUR_KLEIN = ['garland', 'sofortbilder'];
const NUR_GROSS = ['rahmen-pink'];
const CLIPS = {
  spiegelbox: 'booth-kiosk',
  'paar-props': 'props-glas',
  props: 'unicorn',
  neon: 'fingerrahmen',
};
const BILDER_JE_SEKUNDE = 24;

async function fotos() {
  for (const name of Object.keys(FOTOS)) {
    const bild = sharp(Buffer.from(szene(name)));
    const breiten = NUR_KLEIN.includes(name)
      ? [720]
      : NUR_GROSS.includes(name)
        ? [1600]
        : [1600, 720];
    for (const breite of breiten) {
      const ziel = `${ZIEL}web/foto-${name}-${breite}.jpg`;
      await bild.clone().resize(breite).jpeg({ quality: 70, mozjpeg: true }).toFile(ziel);
    }
    const klein = `${ZIEL}thumb-foto-${name}.png`;
    await bild.clone().resize(240).png({ palette: true, colours: 64, effort: 10 }).toFile(klein);
  }
}

/** Three seconds that end as they begin. */
async function clips() {
  const ordner = mkdtempSync(join(tmpdir(), 'clips-'));
  const zahl = 3 * BILDER_JE_SEKUNDE;
  for (const [clip, name] of Object.entries(CLIPS)) {
    for (let n = 0; n < zahl; n++) {
      const bild = await sharp(Buffer.from(szene(name, (n + 1) / zahl)))
        .resize(720, 480)
        .png()
        .toBuffer();
      writeFileSync(join(ordner, `${String(n).padStart(3, '0')}.png`), bild);
    }
    execFileSync(
      'ffmpeg',
      `-y -loglevel error -framerate ${BILDER_JE_SEKUNDE} -i %03d.png -c:v libx264 -preset veryslow -crf 30 -pix_fmt yuv420p -movflags +faststart`
        .split(' ')
        .concat(`${ZIEL}web/video-${clip}.mp4`),
      { cwd: ordner },
    );
  }
  rmSync(ordner, { recursive: true });
}

mkdirSync(`${ZIEL}web`, { recursive: true });
const wunsch = process.argv.slice(2);
const schirme = () => schirmeMachen(ZIEL, wunsch.slice(1));
const arbeiten = { fotos, clips, schirme };
for (const [name, tun] of Object.entries(arbeiten)) {
  if (wunsch.length === 0 || wunsch.includes(name)) await tun();
}
