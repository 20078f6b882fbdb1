// How much a booth costs while nobody is there, and whether a night of that leaves anything behind.
//   SEKUNDEN=60 npm run bench -- ruhe     a longer look
import { modul } from '../werkzeug/modul.mjs';
import { boxStarten, browserStarten } from './hilfen.mjs';

const SEKUNDEN = Number(process.env.SEKUNDEN) || 20;

const boothBereit = (seite) =>
  seite.waitForFunction(() => window.stream && document.body.matches('.bereit'));

/** Share of one core that a page takes. Putting its layers together is the graphics chip's work. */
async function kernanteil(adresse, bereit) {
  const browser = await browserStarten();
  try {
    const seite = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
    await seite.goto(adresse);
    await bereit?.(seite);
    // What a browser does at its start is no rest.
    await seite.waitForTimeout(8000);
    const zentrale = await browser.newBrowserCDPSession();
    const rechenzeit = async () => {
      const { processInfo } = await zentrale.send('SystemInfo.getProcessInfo');
      return processInfo.filter((p) => p.type === 'renderer').reduce((n, p) => n + p.cpuTime, 0);
    };
    const [beginn, vorher] = [performance.now(), await rechenzeit()];
    await seite.waitForTimeout(SEKUNDEN * 1000);
    return ((await rechenzeit()) - vorher) / ((performance.now() - beginn) / 1000);
  } finally {
    await browser.close();
  }
}

/** In the page: nobody before the camera, and a count of the timers that wait. */
function vorbereiten() {
  const wartend = new Set();
  Object.assign(window, { wartend });
  const { setTimeout, setInterval } = window;
  window.setTimeout = (tun, ms, ...rest) => {
    const id = setTimeout(() => {
      wartend.delete(id);
      tun?.(...rest);
    }, ms);
    wartend.add(id);
    return id;
  };
  window.setInterval = (...rest) => {
    const id = setInterval(...rest);
    wartend.add(id);
    return id;
  };
  for (const name of ['clearTimeout', 'clearInterval']) {
    const weg = window[name];
    window[name] = (id) => {
      wartend.delete(id);
      weg(id);
    };
  }
  const { mediaDevices } = navigator;
  const oeffnen = mediaDevices.getUserMedia.bind(mediaDevices);
  // Thousands of looks at a small picture
  mediaDevices.getUserMedia = () => oeffnen({ video: { width: 160, height: 120 } });
  const masken = { laden: async () => true, bereit: () => true, zaehlen: () => [] };
  Object.defineProperty(window, 'VelmarisMasken', { get: () => masken, set() {} });
  // Copies of the picture take real time, which a clock that runs ahead does not give them.
  Reflect.deleteProperty(window, 'VideoFrame');
}

const STUNDEN = 8;

/** A night of slides, presence and motion start, by a clock that runs ahead. */
async function nacht(adresse, melden) {
  const browser = await browserStarten();
  try {
    const seite = await browser.newPage({ reducedMotion: 'reduce' });
    await seite.clock.install();
    await seite.addInitScript(vorbereiten);
    await seite.goto(adresse);
    await boothBereit(seite);
    const cdp = await seite.context().newCDPSession(seite);
    // The process also holds what the measuring browser keeps of every request; the heap does not.
    const stand = async () => {
      await cdp.send('HeapProfiler.collectGarbage');
      const { usedSize } = await cdp.send('Runtime.getHeapUsage');
      return { mb: usedSize / 1e6, timer: await seite.evaluate(() => window.wartend.size) };
    };
    await seite.clock.pauseAt(Date.now() + 60_000);
    const vergehen = async (stunden) => {
      for (let i = 0; i < stunden * 120; i++) await seite.clock.fastForward(30_000);
    };
    await vergehen(1);
    const anfang = await stand();
    await vergehen(STUNDEN - 1);
    const ende = await stand();
    if (process.env.EINZELN) console.table({ anfang, ende });
    melden(`memory after ${STUNDEN} hours of rest / after one`, ende.mb / anfang.mb, 1.2);
    melden(`timers after ${STUNDEN} hours of rest / after one`, ende.timer / anfang.timer, 1.5);
  } finally {
    await browser.close();
  }
}

export default async function (melden) {
  const box = await boxStarten();
  try {
    const leer = await kernanteil('about:blank');
    const basis = `http://127.0.0.1:${box.port}`;
    const booth = await kernanteil(`${basis}/booth.html`, boothBereit);
    melden('resting booth at 1920×1080 / one core, beyond an empty page', booth - leer, 0.1);

    const { einstellungen, finde } = await modul('anlaesse/gemeinsam/anlaesse.ts');
    await fetch(`${basis}/api/settings`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(einstellungen(finde('geburtstag'))),
    });
    const verkleidet = await kernanteil(`${basis}/booth.html`, boothBereit);
    melden('the same, dressed for a birthday', verkleidet - leer, 0.1);

    const immer = { enabled: true, von: '00:00', bis: '23:59' };
    await fetch(`${basis}/api/settings`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({
        anwesenheit: { enabled: true, standby: { enabled: true, nacht: immer } },
      }),
    });
    const schlafend = await kernanteil(`${basis}/booth.html`, (seite) =>
      seite.waitForSelector('#standbyEbene.an'),
    );
    melden('the same asleep, looking for people', schlafend - leer, 0.1);

    const slides = ['Torte um acht', 'Tanz um neun'].map((title) => ({ type: 'text', title }));
    await fetch(`${basis}/api/settings`, {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({
        playlist: { enabled: true, slides },
        anwesenheit: { enabled: true, standby: { enabled: false } },
      }),
    });
    await nacht(`${basis}/booth.html`, melden);
  } finally {
    box.ende();
  }
}
