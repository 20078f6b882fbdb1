// Starts the program with an evening's pictures in it and photographs its screens.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { browserHolen } from '../browser.mjs';
import { WURZEL } from '../einrichten.mjs';
import { FOTOS, szene } from './szenen.mjs';

/**
 * The program, the polling in bereit() and the page addresses all use this one port, so it has to
 * be free before a run.
 */
const PORT = 4790;
/**
 * abend() writes this to config/settings.json before the program starts. Screens with settings of
 * their own send them later, while it runs.
 */
const EINSTELLUNGEN = {
  eventName: 'Anna & Jonas',
  brandName: 'Blitzlicht',
  printing: false,
  boxNurFotobox: false,
  werbeseitenAufBox: true,
  // A motif is shown as it looks at the end of the evening.
  mosaik: { lueckenJetzt: 1 },
};

const breit = { width: 1440, height: 900 };
const booth = { width: 1280, height: 720 };
const handy = { width: 390, height: 844 };

/**
 * Counting from now keeps the bookings ahead of the day on which the pictures are made. For 12 it
 * adds 1,036,800,000 ms and keeps the first ten characters, the day in UTC.
 */
const inTagen = (tage) => new Date(Date.now() + tage * 86_400_000).toISOString().slice(0, 10);

/**
 * Amounts are in cents, so 44_900 becomes "449 €" in price and stays 44900 in the one item and the
 * sum, which have to agree. A higher n was created two hours earlier, so number 1 is the newest.
 */
const buchung = (n, status, tage, name, packageName, cent) => ({
  id: `bk_0000000${n}`,
  operatorId: 'self',
  packageId: 'pkg_print',
  packageName,
  price: `${cent / 100} €`,
  date: inTagen(tage),
  startTime: '18:00',
  endTime: '23:00',
  name,
  email: 'gast@example.com',
  phone: '',
  location: 'Alte Scheune',
  message: '',
  extras: ['Requisiten-Kiste'],
  quelle: 'webseite',
  status,
  galleryLink: '',
  token: `buchung-nummer-${n}`,
  createdAt: new Date(Date.now() - n * 7_200_000).toISOString(),
  posten: [
    { art: 'paket', name: `Paket ${packageName}`, menge: 1, einzelCent: cent, summeCent: cent },
  ],
  summeCent: cent,
  offen: false,
});
/**
 * The numbers are part of the tokens, and two entries of SCHIRME open bookings 3 and 4 by them.
 * Number 3 has to stay an offer and number 4 a confirmed booking, or those pictures show something
 * else.
 */
const BUCHUNGEN = [
  buchung(1, 'angefragt', 12, 'Familie Brandt', 'Print', 44_900),
  buchung(2, 'angefragt', 26, 'Mira Vogel', 'Premium', 64_900),
  buchung(3, 'angeboten', 33, 'Autohaus Lindner', 'Premium', 79_000),
  buchung(4, 'bestätigt', 5, 'Anna & Jonas', 'Premium', 64_900),
  buchung(5, 'bestätigt', 19, 'Abijahrgang Nord', 'Print', 44_900),
];

/** Colours that an operator might choose. */
const EIGENE_FARBEN = { grund: '#0F5C4E', knopf: '#FFB3C7', schrift: 'archivo', versal: false };

/** On the start screen, one touch leads to the choice of what to take. */
const beruehren = (seite) => seite.locator('#attractScreen').click();

/**
 * What is photographed: file, address, window, what has to happen before, and settings for it.
 * @typedef {[string, string, { width: number, height: number }, ((seite: any) => any)?, (() => any)?]} Schirm
 */

/** @type {Schirm[]} */
const SCHIRME = [
  ['booth-attract', '/booth.html', booth],
  ['editor-vorlage', '/layout-editor.html', breit],
  ['editor-branding', '/screen-editor.html', breit],
  ['mosaik', '/mosaic.html', booth],
  ['konsole', '/modul-konsole.html', breit],
  ['galerie', '/gallery.html', { width: 820, height: 1024 }],
  ['webkamera', '/cam.html', booth],
  ['iphone-fernbedienung', '/remote.html', handy],
  ['cockpit', '/cockpit.html', breit],
  ['systemzentrale', '/auftraege.html', breit],
  ['buchungsseite', '/vermietseite.html#anfrage', breit],
  ['bibliothek', '/library.html', breit],
  ['auswahl', '/booth.html', booth, beruehren],
  ['auswahl-ipad', '/booth.html', { width: 1024, height: 768 }, beruehren],
  ['auswahl-handy', '/booth.html', handy, beruehren],
  ['wand-regie', '/wand-regie.html', breit],
  ['mosaik-planer', '/mosaik-planer.html', breit],
  ['handy-anfrage', '/vermietseite.html#anfrage', handy],
  ['handy-cockpit', '/cockpit.html', handy],
  ['handy-verwaltung', '/verwaltung.html', handy],
  ['handy-angebot', '/meine-buchung.html?t=buchung-nummer-3', handy],
  ['handy-buchung', '/meine-buchung.html?t=buchung-nummer-4', handy],
  ['handy-galerie', '/gallery.html', handy],
  ...['samt', 'studio', 'nacht', 'schlicht', 'eigen'].map((optik) => {
    // A function, because schirmeMachen() calls the fifth field just before it opens the page. The
    // loop never sends the former settings back, so screens with settings stand at the end of the
    // list.
    const farben = () => ({ optik, optikEigen: EIGENE_FARBEN });
    // The cast makes the checker see a tuple and not an array of mixed values. undefined holds the
    // place of the step beforehand, which these screens do not need.
    return /** @type {Schirm} */ ([
      `fernbedienung-${optik}`,
      '/remote.html',
      handy,
      undefined,
      farben,
    ]);
  }),
  ['mosaik-motiv', '/mosaic.html', booth, (seite) => seite.waitForTimeout(12_000), motivwand],
];

/**
 * With both sizes given, sharp fills the frame and crops what is left over. At 1280 by 720 a scene
 * of 1600 by 1066 shrinks to about 1280 by 853 and loses some 133 rows, shared between top and
 * bottom.
 */
const jpeg = (name, zeit, breite, hoehe) =>
  sharp(Buffer.from(szene(name, zeit)))
    .resize(breite, hoehe)
    .jpeg({ quality: 88 })
    .toBuffer();

/**
 * SCHIRME names this function above its definition, which works because function declarations are
 * hoisted. The const jpeg is needed only when the function is called, after the module has loaded.
 */
async function motivwand() {
  const motiv = await jpeg('unicorn', 0, 960, 540);
  return {
    mosaicMode: 'photomosaic',
    mosaicCols: 60,
    mosaicTarget: `data:image/jpeg;base64,${motiv.toString('base64')}`,
  };
}

/** What the booth's camera sees: a few moving seconds that the browser plays over and over. */
async function kamerafilm(datei) {
  const bilder = [];
  // Counting starts at 1 because szene() treats time 0 as a still. The last frame, at time 1,
  // leads smoothly into the first at 1/24, so the repeat shows no jump. Awaiting one by one keeps
  // the frames in order.
  for (let n = 1; n <= 24; n++) bilder.push(await jpeg('booth-kiosk', n / 24, 1280, 720));
  // Motion JPEG is whole JPEG images one after another, so joining the buffers is enough.
  writeFileSync(datei, Buffer.concat(bilder));
}

/**
 * Fills the data folder and has to be done before the program starts on it.
 */
async function abend(ordner) {
  for (const unter of ['config', 'photos']) mkdirSync(join(ordner, unter), { recursive: true });
  writeFileSync(join(ordner, 'config/settings.json'), JSON.stringify(EINSTELLUNGEN));
  writeFileSync(join(ordner, 'config/bookings.json'), JSON.stringify(BUCHUNGEN));
  const namen = Object.keys(FOTOS);
  for (let n = 0; n < 24; n++) {
    // Names go back 97 seconds with each picture, like shots of one evening. The second part
    // counts up in hexadecimal with six digits: n = 10 gives a0000a.
    const name = `velmaris_${Date.now() - n * 97_000}_${(0xa00000 + n).toString(16)}.jpg`;
    // The first round shows each scene as a still; later rounds repeat them at another moment so
    // that no two pictures are alike. With ten scenes, n = 13 is the fourth scene at 13/24.
    const bild = await jpeg(namen[n % namen.length], n < namen.length ? 0 : n / 24, 1500, 1000);
    writeFileSync(join(ordner, 'photos', name), bild);
  }
}

/**
 * Asks up to 100 times with 200 ms between, so it waits at least 20 seconds before giving up. A
 * refused connection counts as not ready yet and does not throw.
 */
async function bereit(basis) {
  for (let versuch = 0; versuch < 100; versuch++) {
    if (
      await fetch(`${basis}/api/version`).then(
        (a) => a.ok,
        () => false,
      )
    )
      return;
    await new Promise((weiter) => setTimeout(weiter, 200));
  }
  throw new Error('The program did not start');
}

/** Photographs all screens, or those that are named. */
export async function schirmeMachen(ziel, namen = []) {
  const ordner = mkdtempSync(join(tmpdir(), 'schirme-'));
  // The ending matters: Chromium tells by it how to read the file for its fake camera.
  const film = join(ordner, 'kamera.mjpeg');
  // Program and browser start after this line, so both find their files complete.
  await Promise.all([abend(ordner), kamerafilm(film)]);
  const basis = `http://127.0.0.1:${PORT}`;
  // Runs the built program, so dist has to be up to date. The variables after process.env win over
  // any of the same name in the caller's environment.
  const programm = spawn('node', ['dist/server.js'], {
    cwd: WURZEL,
    env: {
      ...process.env,
      PORT: String(PORT),
      VELMARIS_DATA_DIR: ordner,
      VELMARIS_ZENTRALE: 'aus',
    },
    stdio: 'ignore',
  });
  browserHolen();
  // The first flag answers the camera prompt by itself, the second replaces real devices, and the
  // third feeds the film to the replacement.
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  try {
    await bereit(basis);
    // The remote control has something to steer.
    await (await browser.newPage({ viewport: booth })).goto(`${basis}/booth.html`);
    // Pictures are made in the order of the table, not of the names given. A name that is not in
    // the table matches nothing and is passed over.
    const gewuenschte = SCHIRME.filter(([name]) => namen.length === 0 || namen.includes(name));
    for (const [name, adresse, viewport, vorher, einstellungen] of gewuenschte) {
      if (einstellungen) {
        // Sent before the page opens, so that it loads with them. The await serves both kinds of
        // function, the plain farben and the asynchronous motivwand.
        await fetch(`${basis}/api/settings`, {
          method: 'PUT',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify(await einstellungen()),
        });
      }
      const seite = await browser.newPage({ viewport });
      await seite.goto(basis + adresse);
      await vorher?.(seite);
      // Pictures and the camera need a moment, and nothing on these pages tells when they are all there.
      await seite.waitForTimeout(6000);
      // ziel is put directly before the file name, so it has to end with a slash.
      await sharp(await seite.screenshot())
        .png({ palette: true, colours: 128, effort: 10 })
        .toFile(`${ziel}shot-${name}.png`);
      await seite.close();
    }
  } finally {
    await browser.close();
    programm.kill();
    // kill() merely sends a signal. Waiting for the exit keeps the program from using the folder
    // while it is deleted.
    await once(programm, 'exit');
    rmSync(ordner, { recursive: true, force: true });
  }
}
