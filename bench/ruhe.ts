// How much a booth costs while nobody is there, and whether a night of that leaves anything behind.
//   SEKUNDEN=60 npm run bench -- ruhe     a longer look
import type { Page } from 'playwright-core';
import { einstellungen, finde } from '../src/anlaesse/gemeinsam/anlaesse.ts';
import {
  boothBereit,
  boxStarten,
  browserStarten,
  einstellen,
  type Melden,
  seitenzeit,
} from './hilfen.ts';

const SEKUNDEN = Number(process.env.SEKUNDEN) || 20;

const boothDa = async (seite: Page) => {
  await boothBereit(seite);
  await seite.waitForSelector('body.bereit');
};

/** Share of one core that a page takes. Putting its layers together is the graphics chip's work. */
async function kernanteil(
  adresse: string,
  bereit?: (seite: Page) => Promise<unknown>,
): Promise<number> {
  const browser = await browserStarten();
  try {
    const seite = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
    await seite.goto(adresse);
    await bereit?.(seite);
    // What a browser does at its start is no rest.
    await seite.waitForTimeout(8000);
    const rechenzeit = await seitenzeit(browser);
    const [beginn, vorher] = [performance.now(), await rechenzeit()];
    await seite.waitForTimeout(SEKUNDEN * 1000);
    return ((await rechenzeit()) - vorher) / ((performance.now() - beginn) / 1000);
  } finally {
    await browser.close();
  }
}

/** In the page: nobody before the camera, and a count of the timers that wait. */
function vorbereiten() {
  const wartend = new Set<unknown>();
  const { clearInterval, clearTimeout, setInterval, setTimeout } = window;
  const weg = (halt: (id?: number) => void) => (id?: number) => {
    wartend.delete(id);
    halt(id);
  };
  Object.assign(window, {
    wartend,
    setTimeout(tun?: (...rest: unknown[]) => void, ms?: number, ...rest: unknown[]) {
      const id = setTimeout(() => {
        wartend.delete(id);
        tun?.(...rest);
      }, ms);
      wartend.add(id);
      return id;
    },
    setInterval(...rest: Parameters<typeof setInterval>) {
      const id = setInterval(...rest);
      wartend.add(id);
      return id;
    },
    clearTimeout: weg(clearTimeout),
    clearInterval: weg(clearInterval),
  });
  const { mediaDevices } = navigator;
  const oeffnen = mediaDevices.getUserMedia.bind(mediaDevices);
  // Thousands of looks at a small picture
  mediaDevices.getUserMedia = () => oeffnen({ video: { width: 160, height: 120 } });
  const masken = { laden: async () => true, bereit: () => true, zaehlen: () => [] };
  Object.defineProperty(window, 'VelmarisMasken', { get: () => masken, set() {} });
  // Copies of the picture take real time, which a clock that runs ahead does not give them.
  Reflect.deleteProperty(window, 'VideoFrame');
}

const offeneTimer = () => (Reflect.get(window, 'wartend') as Set<unknown>).size;

const STUNDEN = 8;

/** A night of slides, presence and motion start, by a clock that runs ahead. */
async function nacht(adresse: string, melden: Melden) {
  const browser = await browserStarten();
  try {
    const seite = await browser.newPage({ reducedMotion: 'reduce' });
    await seite.clock.install();
    await seite.addInitScript(vorbereiten);
    await seite.goto(adresse);
    await boothDa(seite);
    const cdp = await seite.context().newCDPSession(seite);
    // The process also holds what the measuring browser keeps of every request; the heap does not.
    const stand = async () => {
      await cdp.send('HeapProfiler.collectGarbage');
      const { usedSize } = await cdp.send('Runtime.getHeapUsage');
      return { mb: usedSize / 1e6, timer: await seite.evaluate(offeneTimer) };
    };
    await seite.clock.pauseAt(Date.now() + 60_000);
    const vergehen = async (stunden: number) => {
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

export default async function (melden: Melden) {
  const box = await boxStarten();
  try {
    const leer = await kernanteil('about:blank');
    const basis = `http://127.0.0.1:${box.port}`;
    const booth = await kernanteil(`${basis}/booth.html`, boothDa);
    melden('resting booth at 1920×1080 / one core, beyond an empty page', booth - leer, 0.1);

    await einstellen(basis, einstellungen(finde('geburtstag')!));
    const verkleidet = await kernanteil(`${basis}/booth.html`, boothDa);
    melden('the same, dressed for a birthday', verkleidet - leer, 0.1);

    const immer = { enabled: true, von: '00:00', bis: '23:59' };
    await einstellen(basis, {
      anwesenheit: { enabled: true, standby: { enabled: true, nacht: immer } },
    });
    const schlafend = await kernanteil(`${basis}/booth.html`, (seite) =>
      seite.waitForSelector('#standbyEbene.an'),
    );
    melden('the same asleep, looking for people', schlafend - leer, 0.1);

    const slides = ['Torte um acht', 'Tanz um neun'].map((title) => ({ type: 'text', title }));
    await einstellen(basis, {
      playlist: { enabled: true, slides },
      anwesenheit: { enabled: true, standby: { enabled: false } },
    });
    await nacht(`${basis}/booth.html`, melden);
  } finally {
    await box.ende();
  }
}
