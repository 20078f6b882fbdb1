/** The guest's own album of the evening. Only this phone knows which pictures are in it. */
import { html, nothing, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { mitschneiden } from '../../animationen/seite/clip/mitschnitt.ts';
import { kontrast } from '../../gemeinsam/farbe.ts';
import type { Abendauskunft } from '../../gesicht/gemeinsam/fund.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { koepfeVon } from '../../gesicht/seite/koepfe.ts';
import { element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { bildLaden } from '../../seite/bild.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { modulHolen } from '../../seite/erneut.ts';
import type { Lauf } from '../../seite/leinwand.ts';
import { lesen } from '../../seite/netz.ts';
import { variable } from '../../seite/palette.ts';
import { sagen } from '../../seite/sagen.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { grossesBild, kleinesBild } from '../../seite/fotoadresse.ts';
import { type Albumbild, albumLesen, insAlbum } from '../seite/abend.ts';
import { apfelweg } from '../seite/apfelweg.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { abspielen, auswahl, type Film, szene } from '../seite/film.ts';
import { type Foto, filmart, fotosHolen } from '../seite/fotos.ts';
import { gleichNachfragen, nachfragen } from '../seite/nachfragen.ts';
import { mitgeben, teilbar, teilen } from '../seite/teilen.ts';
import { auchEnglisch, unuebersetzt } from '../seite/uebersetzen.ts';
import { GRUND } from '../seite/umgebung.ts';
import type * as Abendsuche from './abendsuche.ts';

const ARTEN: Record<Albumbild['v'], string> = {
  qr: 'QR',
  hoch: 'Hochgeladen',
  selfie: 'Gefunden',
  einweg: 'Einwegkamera',
};
const TITEL = 'Mein Abend';
const TEILEN_HOECHSTENS = 10;

type Kachel = Foto & Pick<Albumbild, 'v'>;
/** What shows: newest first. Pictures of other evenings stay in the album. */
let album: Kachel[] = [];

const bilder = () => album.filter(({ type }) => type === 'image');
const anzahl = () => `${album.length} ${album.length === 1 ? 'Bild' : 'Bilder'}`;

// The album

/** What the search has just found comes in one after the other. */
let neue: ReadonlySet<string> = new Set();
const ankunft = (name: string, stelle: number) =>
  neue.has(name) ? `--warten:${Math.min(stelle, 20) * 40}ms` : nothing;

const kachel = ({ v, ...foto }: Kachel, stelle: number) => html`
  <div class=${neue.has(foto.name) ? 'kachel neu' : 'kachel'} style=${ankunft(foto.name, stelle)}>
    <a href="/share.html?p=${encodeURIComponent(foto.name)}" data-film=${filmart(foto)} aria-label=${foto.type === 'video' ? 'Video' : 'Foto'}>
      ${
        foto.type === 'video'
          ? html`<video src="${foto.url}#t=0.01" muted playsinline preload="metadata"></video>`
          : html`<img src=${kleinesBild(foto)} alt="" loading="lazy" decoding="async">`
      }
    </a>
    <span class="marke-am-bild">${ARTEN[v]}</span>
  </div>`;

async function albumZeigen(): Promise<boolean> {
  const fotos = await fotosHolen();
  element('getrennt').hidden = fotos !== null;
  if (!fotos) return false;
  const arten = new Map(albumLesen().map((bild) => [bild?.n, bild?.v]));
  album = fotos.flatMap((foto) => {
    const v = arten.get(foto.name);
    return v ? [{ ...foto, v }] : [];
  });
  render(
    repeat(album, ({ name }) => name, kachel),
    element('raster'),
  );
  element('zahl').textContent = anzahl();
  element('zahl').hidden = album.length === 0;
  element('leer').hidden = album.length > 0;
  element('rueckblick').hidden = bilder().length === 0;
  element('teilen').hidden = bilder().length === 0 || !navigator.share;
  return true;
}

/** What guests wanted from the album did not come, though it has pictures: the box is out of reach. */
function getrenntSagen(): void {
  element('getrennt').hidden = false;
  element('getrennt').scrollIntoView({ block: 'center' });
  gleichNachfragen(albumZeigen);
}

/** What was fetched for the share sheet; a new album begins anew. */
let gepackt: { fuer: string; files: File[] } | undefined;

async function packen(): Promise<File[]> {
  const erste = bilder().slice(0, TEILEN_HOECHSTENS);
  const fuer = erste.map(({ name }) => name).join();
  if (gepackt?.fuer !== fuer) {
    const files = await Promise.all(erste.map(({ name, url }) => dateiHolen(url, name)));
    gepackt = { fuer, files };
  }
  return gepackt.files;
}

async function bilderTeilen(): Promise<void> {
  const knopf = element<HTMLButtonElement>('teilen');
  const wort = element('teilenWort');
  knopf.disabled = true;
  sagen(wort, 'Einen Moment …');
  let naechstes = '';
  try {
    const files = await packen();
    await teilen(teilbar(files) ? { files, title: TITEL } : { title: TITEL, url: location.href });
  } catch (fehler) {
    // After a long wait phones want another tap before they open their share sheet.
    if ((fehler as Error).name === 'NotAllowedError') naechstes = 'Jetzt teilen';
    else getrenntSagen();
  } finally {
    knopf.disabled = false;
    sagen(wort, naechstes);
  }
}

// The film

const dialog = element<HTMLDialogElement>('film');
const leinwand = element<HTMLCanvasElement>('leinwand');
const sichern = element<HTMLButtonElement>('filmSichern');
let film: Film | undefined;
/** The film as a file, once it was recorded. */
let filmdatei: File | null = null;
let lauf: Lauf | undefined;
/** Ends a recording whose film nobody plays to its end. */
let aufnahmeAbbrechen = () => {};

async function filmLaden(): Promise<Film> {
  const geladen = await Promise.all(
    auswahl(bilder().reverse()).map(async (foto) => {
      const adresse = grossesBild(foto);
      const bild = await bildLaden(adresse).catch(() => null);
      return bild && szene(bild, (await koepfeVon(adresse)) ?? []);
    }),
  );
  const akzent = variable(document.body, ['--k-sonne'], '');
  const lesbar = /^#[\da-f]{6}$/i.test(akzent) && kontrast(akzent, GRUND) >= 4.5;
  return {
    szenen: geladen.filter((bild) => bild !== null),
    eventname: element('event').textContent,
    bilder: auchEnglisch(anzahl()),
    marke: element('marke').textContent?.trim() ?? '',
    akzent: lesbar ? akzent : '#ffd23f',
  };
}

function spielen(beiEnde = () => {}): void {
  lauf?.stop();
  if (!film) return;
  lauf = abspielen(leinwand, film, (anteil) => {
    element<HTMLProgressElement>('verlauf').value = anteil;
    if (anteil === 1) beiEnde();
  });
}

/** There is nothing to play or to save while the pictures are on their way. */
function filmLaedt(laedt: boolean): void {
  sichern.disabled = laedt;
  sagen(sichern, laedt ? 'Einen Moment …' : '');
  element<HTMLButtonElement>('filmNochmal').disabled = laedt;
}

async function filmZeigen(): Promise<void> {
  const stift = leinwand.getContext('2d');
  if (stift) {
    stift.globalAlpha = 1;
    stift.fillStyle = GRUND;
    stift.fillRect(0, 0, leinwand.width, leinwand.height);
  }
  dialog.showModal();
  film = undefined;
  filmdatei = null;
  filmLaedt(true);
  element('apfelweg').textContent = '';
  film = await filmLaden();
  filmLaedt(false);
  if (film.szenen.length > 0) {
    if (dialog.open) spielen();
    return;
  }
  dialog.close();
  getrenntSagen();
}

const BITRATE = 4_000_000;
const NACHLAUF_MS = 120;

/** Null when the guest ends it. */
async function filmAufnehmen(): Promise<File | null> {
  const strom = leinwand.captureStream(30);
  try {
    const aufnahme = mitschneiden(strom, { videoBitsPerSecond: BITRATE });
    const abgebrochen = new Promise<null>((fertig) => {
      aufnahmeAbbrechen = () => fertig(null);
    });
    aufnahme.starten(500);
    spielen(() => setTimeout(aufnahme.stoppen, NACHLAUF_MS));
    const clip = await Promise.race([aufnahme.clip, abgebrochen]);
    aufnahme.stoppen();
    const endung = clip?.type.includes('mp4') ? 'mp4' : 'webm';
    return clip && new File([clip], `mein-abend.${endung}`, { type: clip.type });
  } finally {
    for (const spur of strom.getTracks()) spur.stop();
  }
}

async function filmSichern(): Promise<void> {
  if (!film) return;
  if (!leinwand.captureStream || !window.MediaRecorder) {
    sagen(sichern, 'Geht auf diesem Handy nicht');
    sichern.disabled = true;
    return;
  }
  sichern.disabled = true;
  sagen(sichern, 'Film wird aufgenommen …');
  let naechstes = '';
  try {
    filmdatei ??= await filmAufnehmen();
    const wie = filmdatei && (await mitgeben(filmdatei, TITEL));
    element('apfelweg').textContent = wie === 'geladen' ? apfelweg('video') : '';
  } catch (fehler) {
    console.warn(fehler);
    // A film is longer than phones remember the tap that opens their share sheet.
    const nurTippen = (fehler as Error).name === 'NotAllowedError';
    naechstes = nurTippen ? 'Jetzt sichern' : 'Nochmal versuchen';
  } finally {
    sichern.disabled = false;
    sagen(sichern, naechstes);
  }
}

element('rueckblick').onclick = filmZeigen;
element('filmNochmal').onclick = () => {
  aufnahmeAbbrechen();
  spielen();
};
element('filmZu').onclick = () => dialog.close();
dialog.onclose = () => {
  aufnahmeAbbrechen();
  lauf?.stop();
};
sichern.onclick = filmSichern;
element('teilen').onclick = bilderTeilen;

async function kopfZeigen(): Promise<boolean> {
  const gilt = await einstellungen('eventName', 'offer');
  if (!gilt) return false;
  sagen(element('event'), gilt.eventName && unuebersetzt(gilt.eventName));
  element('galerie').hidden = gilt.offer?.gallery === false;
  element('beisteuern').hidden = gilt.offer?.guestUpload === false;
  return true;
}

/** Only where the box can search; what looks at faces is loaded for nobody else. */
async function sucheAnbieten(): Promise<boolean> {
  const abend = await lesen<Abendauskunft>('/api/mein-abend').catch(() => null);
  if (!abend?.suche) return abend !== null;
  const suche = await modulHolen<typeof Abendsuche>('/abendsuche.js').catch(() => null);
  suche?.suchkarte(abend.einwilligungText, (gefundene) => {
    neue = gefundene;
    return albumZeigen();
  });
  return suche !== null;
}

/**
 * So long the pictures wait for the card of the search, which stands above them and would push them
 * from under a finger.
 */
const KARTE_MS = 4000;

async function beginnen(): Promise<void> {
  gesichterGanzZeigen();
  const geoeffnet = (new URLSearchParams(location.search).get('p') ?? '').replace(/[^\w.-]/g, '');
  insAlbum(geoeffnet, 'qr');
  const gefragt = nachfragen(kopfZeigen, albumZeigen, sucheAnbieten);
  await Promise.race([gefragt, warten(KARTE_MS)]);
  element('album').hidden = false;
  // Whoever comes back from the camera finds the new picture here, and on another day the next party.
  document.addEventListener(
    'visibilitychange',
    () => document.hidden || nachfragen(kopfZeigen, albumZeigen),
  );
}
beginnen();
