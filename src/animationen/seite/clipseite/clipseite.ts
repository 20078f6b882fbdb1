/**
 * A station where guests make a clip: a view of the camera, one button that records, and what can be
 * done with the finished clip.
 */
import type { Photoantwort } from '../../../fotos/gemeinsam/foto.ts';
import { neueKennung, versuchen } from '../../../gaeste/seite/zustellen.ts';
import { bau, element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { fingerHueten } from '../../../seite/finger.ts';
import { beiKameraende, istBesetzt } from '../../../seite/kameraende.ts';
import { zustand } from '../../../seite/public/icons.ts';
import { mitschneiden } from '../clip/mitschnitt.ts';

export interface Station {
  kamera: MediaTrackConstraints;
  /** What the view says when there is no camera. */
  ohneKamera: string;
  /** What guests can do about it. */
  rat?: string;
  sekunden: number;
  machen(aufnahme: Blob): Promise<Blob>;
  rechnet: string;
  fertig: string;
  /** The name of the clip's kind in the console. */
  art: string;
  /** Where the clip comes from, as the photo store counts it. */
  herkunft: string;
}

/** What the page looks like; its stylesheet tells the rest. */
type Stand = 'bereit' | 'aufnahme' | 'rechnet' | 'fertig' | 'sendet' | 'geteilt';

/** As long as the booth's own screens wait for a guest who has left. */
const GEDULD_MS = 90_000;
const BESETZT_MS = 5000;

/** Calls once nobody has touched the page for so long. */
function verlassen(dann: () => void): void {
  let uhr: ReturnType<typeof setTimeout> | undefined;
  const beruehrt = () => {
    clearTimeout(uhr);
    uhr = setTimeout(() => {
      dann();
      beruehrt();
    }, GEDULD_MS);
  };
  for (const art of ['pointerdown', 'keydown']) document.addEventListener(art, beruehrt, true);
  beruehrt();
}

/** Starts the station; answers what turns footage from elsewhere into a clip, with advice if it can't. */
export function station(optionen: Station): (aufnahme: Blob, rat: string) => Promise<void> {
  const aufnehmen = element<HTMLButtonElement>('aufnehmen');
  const notiz = element('notiz');
  /** The footage that becomes a clip, then the clip: what ends later belongs to a guest before. */
  let clip: Blob | undefined;
  /** The same for every try to upload the clip. */
  let kennung = '';

  const stand = (neu: Stand, text = '', rat = '') => {
    document.body.dataset.stand = neu;
    element('danach').hidden = neu !== 'fertig' && neu !== 'sendet';
    element<HTMLButtonElement>('galerie').disabled = neu === 'sendet';
    for (const weg of ['geteilt', 'oeffnen']) element(weg).hidden = neu !== 'geteilt';
    notiz.textContent = text;
    element('rat').textContent = rat;
  };
  const misslungen = (fehler: unknown, rat = '') => {
    console.warn(`${optionen.art}:`, fehler);
    stand('bereit', 'Das hat nicht geklappt. Bitte noch einmal aufnehmen.', rat);
  };

  async function verarbeiten(aufnahme: Blob, rat?: string): Promise<void> {
    clip = aufnahme;
    stand('rechnet', optionen.rechnet);
    try {
      const fertig = await optionen.machen(aufnahme);
      if (clip !== aufnahme) return;
      clip = fertig;
      kennung = neueKennung();
      stand('fertig');
      zustand(notiz, 'gut', optionen.fertig);
    } catch (fehler) {
      if (clip === aufnahme) misslungen(fehler, rat);
    }
  }

  async function mitschnittMachen(stream: MediaStream): Promise<Blob> {
    const mitschnitt = mitschneiden(stream);
    element('rest').textContent = String(optionen.sekunden);
    mitschnitt.starten(100);
    await Promise.race([mitschnitt.laeuft, warten(3000)]);
    for (let rest = optionen.sekunden; rest > 0; rest--) {
      element('rest').textContent = String(rest);
      await warten(1000);
    }
    mitschnitt.stoppen();
    return mitschnitt.clip;
  }

  let kamera: MediaStream | undefined;
  let oeffnet = false;
  let laeuft = false;
  const knopfStellen = () => {
    aufnehmen.disabled = laeuft || !kamera;
    element('rec').hidden = !laeuft;
  };

  async function aufzeichnen(stream: MediaStream): Promise<void> {
    clip = undefined;
    stand('aufnahme');
    laeuft = true;
    knopfStellen();
    const aufnahme = await mitschnittMachen(stream).catch(misslungen);
    laeuft = false;
    knopfStellen();
    if (aufnahme) await verarbeiten(aufnahme);
  }

  const platzhalter = element('platzhalter');
  const rat = optionen.rat ? bau('p', { class: 'neben' }, optionen.rat) : undefined;
  const sucher = bau('video', { autoplay: true, playsinline: true });
  sucher.muted = true;

  function kameraZeigen(): void {
    knopfStellen();
    document.body.dataset.kamera = kamera ? 'da' : 'fehlt';
    sucher.srcObject = kamera ?? null;
    if (kamera) {
      platzhalter.replaceWith(sucher);
      rat?.remove();
    } else {
      sucher.replaceWith(platzhalter);
      platzhalter.textContent = optionen.ohneKamera;
      if (rat) platzhalter.after(rat);
    }
  }

  /** Also after its cable was pulled: as soon as a camera is there again, the station goes on with it. */
  async function kameraStarten(): Promise<void> {
    if (kamera || oeffnet) return;
    oeffnet = true;
    try {
      if (!('MediaRecorder' in window)) throw new Error('This browser cannot record.');
      kamera = await navigator.mediaDevices.getUserMedia({ video: optionen.kamera });
    } catch (fehler) {
      console.warn('Kamera:', fehler);
      if (istBesetzt(fehler)) setTimeout(kameraStarten, BESETZT_MS);
    }
    oeffnet = false;
    kameraZeigen();
    if (!kamera) return;
    beiKameraende(sucher, kamera, () => {
      kamera = undefined;
      kameraStarten();
    });
  }

  /** Plays the clip over the whole window until it is closed. */
  function ansehen(): void {
    if (!clip) return;
    const src = URL.createObjectURL(clip);
    const video = bau('video', {
      src,
      controls: true,
      autoplay: true,
      loop: true,
      playsinline: true,
    });
    // The player keeps a finger's touch to itself.
    const zu = bau('button', { class: 'knopf', type: 'button' }, 'Schließen');
    const kino = bau('dialog', { class: 'kino', 'aria-label': 'Dein Clip' }, video, zu);
    kino.addEventListener('click', () => kino.close());
    kino.addEventListener('close', () => {
      kino.remove();
      URL.revokeObjectURL(src);
    });
    document.body.append(kino);
    kino.showModal();
  }

  async function hochladen(): Promise<void> {
    const gesendet = clip;
    if (!gesendet) return;
    stand('sendet', 'Wird hochgeladen …');
    try {
      const { shareUrl } = await senden(gesendet, optionen.herkunft, kennung);
      if (clip !== gesendet) return;
      const code = new URLSearchParams({
        size: '480',
        dark: '14141a',
        light: 'ffffff',
        data: shareUrl,
      });
      element<HTMLImageElement>('qr').src = `/api/qr?${code}`;
      element<HTMLAnchorElement>('oeffnen').href = shareUrl;
      stand('geteilt', 'In der Galerie & auf der Wall!');
    } catch (fehler) {
      if (clip !== gesendet) return;
      const rat = 'Dein Clip ist noch da. Tippe einfach noch einmal auf „In die Galerie“.';
      stand('fertig', (fehler as Error).message, rat);
    }
  }

  aufnehmen.addEventListener('click', () => kamera && aufzeichnen(kamera));
  element('ansehen').addEventListener('click', ansehen);
  element('galerie').addEventListener('click', hochladen);
  const vonVorn = () => {
    clip = undefined;
    stand('bereit');
  };
  element('neu').addEventListener('click', vonVorn);
  vonVorn();

  const schalter = [...document.querySelectorAll<HTMLElement>('[aria-pressed]')];
  const anfangs = schalter.filter((k) => k.getAttribute('aria-pressed') === 'true');
  // The next guest finds neither a stranger's clip nor a stranger's choices.
  verlassen(() => {
    if (['aufnahme', 'rechnet', 'sendet'].includes(document.body.dataset.stand ?? '')) return;
    document.querySelector<HTMLDialogElement>('.kino')?.close();
    for (const k of schalter) {
      const an = k.getAttribute('aria-pressed') === 'true';
      const einer = k.closest('.wahl:not(.schalter)');
      if (anfangs.includes(k) ? !an : an && !einer) k.click();
    }
    window.VelmarisI18n?.setLang('de');
    vonVorn();
  });
  // Here, not above: other pages take the clips without the station.
  import('../../../gaeste/seite/uebersetzen.ts');
  fingerHueten();
  kameraStarten();
  navigator.mediaDevices?.addEventListener('devicechange', kameraStarten);
  return verarbeiten;
}

async function senden(inhalt: Blob, herkunft: string, kennung: string): Promise<Photoantwort> {
  const antwort = await versuchen<Photoantwort>(`/api/photos?${herkunft}`, {
    inhalt,
    kennung,
  }).catch(() => {
    throw new Error('Upload fehlgeschlagen');
  });
  if (!antwort) throw new Error('Keine Verbindung zur Box.');
  return antwort;
}

/** Buttons of which one holds; calls back with the number that it stands for. */
export function auswahl(id: string, gewaehlt: (wert: number) => void): void {
  const knoepfe = [...element(id).querySelectorAll<HTMLButtonElement>('button')];
  for (const knopf of knoepfe) {
    knopf.addEventListener('click', () => {
      for (const k of knoepfe) k.setAttribute('aria-pressed', String(k === knopf));
      gewaehlt(Number(knopf.value));
    });
  }
}

/** A button that is on or off. */
export function schalter(id: string, umgelegt: (an: boolean) => void): void {
  const knopf = element(id);
  knopf.addEventListener('click', () => {
    const an = knopf.getAttribute('aria-pressed') !== 'true';
    knopf.setAttribute('aria-pressed', String(an));
    umgelegt(an);
  });
}
