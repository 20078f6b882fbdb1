/** Where a guest's phone lands after scanning the code of a photo: that photo, to keep and pass on. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { element } from '../../seite/bau.ts';
import { masse } from '../../seite/bild.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { geduldEndet } from '../../seite/frist.ts';
import { horchen } from '../../seite/horchen.ts';
import { gibtEs } from '../../seite/netz.ts';
import { nurImWlan } from '../../seite/netzadresse.ts';
import { insAlbum } from '../seite/abend.ts';
import { apfelweg } from '../seite/apfelweg.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { teilbar, teiltDateien } from '../seite/teilen.ts';
import { auchEnglisch } from '../seite/uebersetzen.ts';

const LEITTEXT = 'Schau mal, mein Foto von der Fotobox!';
const BETREFF = 'Dein Foto von der Fotobox';
const NICHT_TEILBAR =
  'Teilen wird von diesem Browser nicht unterstützt – nutze die anderen Buttons.';
/** What stands in the picture's place: a headline, and what to do now. */
const HINWEISE = {
  ohneNamen: [
    '',
    'Diese Seite braucht die Kennung eines Bildes. Scanne den QR-Code am Booth oder geh über die Galerie.',
  ],
  fehlt: [
    'Gerade nicht zu sehen',
    'Vielleicht entwickelt sich dein Bild noch, oder es wurde gelöscht. Schick dir den Link und sieh später noch einmal nach.',
  ],
  getrennt: ['Keine Verbindung', 'Die Fotobox antwortet nicht. Bist du noch im WLAN der Feier?'],
  unlesbar: [
    'Nur zum Mitnehmen',
    'Dein Handy kann diese Aufnahme nicht anzeigen. Speichern und Teilen klappt trotzdem.',
  ],
} as const;

/** The buttons, and whether the settings offer their channel. */
const knoepfe = (offer?: Settings['offer']) => ({
  whatsapp: offer?.whatsapp,
  mail: offer?.mail,
  sms: offer?.sms,
  // Phones open their share sheet for secure pages alone.
  teilen: isSecureContext && offer?.native,
});
/** The buttons wait this long for the picture and the settings, so that none moves under a finger. */
const HOECHSTENS_MS = 2000;

const gewuenscht = (new URLSearchParams(location.search).get('p') ?? '').replace(/[^\w.-]/g, '');
/** Dots alone would name a folder. */
const name = /[^.]/.test(gewuenscht) ? gewuenscht : '';
const datei = `${location.origin}/photos/${encodeURIComponent(name)}`;
const vorschau = `/photos-klein/${encodeURIComponent(name)}`;
const istClip = /\.(webm|mp4)$/i.test(name);

const zeigen = (id: string, sichtbar = true) => {
  element(id).hidden = !sichtbar;
};

function hinweisen(was: keyof typeof HINWEISE): void {
  const [titel, rat] = HINWEISE[was];
  element('hinweisTitel').textContent = titel;
  element('hinweisRat').textContent = rat;
  zeigen('hinweis');
  zeigen('rahmen', false);
  zeigen('leitzeile', false);
}

const dasBild = () => element<HTMLImageElement | HTMLVideoElement>(istClip ? 'clip' : 'foto');

/** What shows with the picture alone; without it there is a way to look again. */
function mitBild(da: boolean): void {
  for (const id of [dasBild().id, 'speichern', 'woanders']) zeigen(id, da);
  zeigen('nochmal', !da);
}

async function fehlendesErklaeren(): Promise<void> {
  const antwort = await fetch(datei, { method: 'HEAD', cache: 'no-store' }).catch(() => null);
  // Back in the Wi-Fi, it may have come before this answer.
  if (masse(dasBild())[0] > 0) return;
  if (antwort?.ok) {
    mitBild(true);
    return hinweisen('unlesbar');
  }
  // A tunnel that does not reach the box answers in its place.
  const getrennt = !antwort || antwort.status >= 500;
  hinweisen(getrennt ? 'getrennt' : 'fehlt');
  // Where the Wi-Fi went away under the whole picture, the guest keeps sight of the small one.
  zeigen('rahmen', getrennt && element<HTMLImageElement>('vorab').naturalWidth > 0);
  mitBild(false);
}

/** Settles as soon as there is something to see. */
function bildZeigen(): Promise<void> {
  const bild = dasBild();
  const vorab = element<HTMLImageElement>('vorab');
  return new Promise((fertig) => {
    const da = (hinweis?: Promise<void>) => {
      element('rahmen').removeAttribute('aria-busy');
      fertig(hinweis);
    };
    bild.onerror = () => da(fehlendesErklaeren());
    // Also after it was missed: the page asks for it until it comes.
    bild.onload = bild.onloadeddata = () => {
      for (const id of ['rahmen', 'leitzeile']) zeigen(id);
      for (const id of ['hinweis', 'vorab']) zeigen(id, false);
      mitBild(true);
      da();
    };
    vorab.onload = () => da();
    // The small preview stands at once, and the whole picture grows sharp over it.
    if (!/\.(webm|mp4|gif)$/i.test(name)) {
      vorab.src = vorschau;
      vorab.hidden = false;
    }
    bild.src = datei;
    bild.hidden = false;
  });
}

/** The picture as a file for a phone whose share sheet opens only right after a tap. */
let geholt: Promise<File[]> | undefined;
const bildHolen = async () => [await dateiHolen(datei, name)];

function vorausHolen(): void {
  const dieses = bildHolen();
  geholt = dieses;
  dieses.catch(() => {
    if (geholt === dieses) geholt = undefined;
  });
}

/** What a page shows, its browser fetches anew only from another address. */
function neuZeigen(): void {
  const v = `?v=${Date.now()}`;
  element<HTMLImageElement>('vorab').src = vorschau + v;
  dasBild().src = datei + v;
  if (geholt) vorausHolen();
}

/** By what the box tells apart how the picture was and is; empty where there is none. */
let fassung = '';

/** Said hello to after an interruption, the page has missed what came meanwhile. */
async function nachsehen(): Promise<void> {
  const antwort = await fetch(datei, { method: 'HEAD', cache: 'no-store' }).catch(() => null);
  if (!antwort) return;
  const vorher = fassung;
  fassung = (antwort.ok && antwort.headers.get('ETag')) || '';
  if (vorher && vorher !== fassung) neuZeigen();
}

/** Whoever asked for it to be deleted sees it go. */
function folgen(): void {
  const wennMeins = (bild: { name: string }) => {
    if (bild.name === name) neuZeigen();
  };
  horchen('', { 'photo-neu': wennMeins, remove: wennMeins, hello: nachsehen });
}

function nachrichtenSetzen(texte: Record<string, unknown> = {}): void {
  const text = (schluessel: string, ersatz: string) =>
    String(texte[schluessel] ?? '').trim() || auchEnglisch(ersatz);
  const nachricht = encodeURIComponent(`${text('sms.text', LEITTEXT)} ${location.href}`);
  const betreff = encodeURIComponent(text('mail.betreff', BETREFF));
  const ziele = {
    whatsapp: `https://wa.me/?text=${nachricht}`,
    mail: `mailto:?subject=${betreff}&body=${nachricht}`,
    sms: `sms:?&body=${nachricht}`,
  };
  for (const [id, ziel] of Object.entries(ziele)) element<HTMLAnchorElement>(id).href = ziel;
}

async function einrichten(): Promise<void> {
  const [gilt, abend, galerie] = await Promise.all([
    einstellungen('offer', 'brandName', 'texte'),
    gibtEs('/mein-abend.html'),
    gibtEs('/gallery.html'),
  ]);
  const { brandName, offer, texte } = gilt ?? {};
  for (const [id, an] of Object.entries(knoepfe(offer))) zeigen(id, an !== false);
  const verschickt = [offer?.whatsapp, offer?.mail, offer?.sms].some((an) => an !== false);
  zeigen('nurhier', verschickt && nurImWlan(location.href));
  if (brandName && brandName !== 'Velmaris') element('marke').textContent = brandName;
  nachrichtenSetzen(texte);
  document.addEventListener('velmaris:lang', () => nachrichtenSetzen(texte));
  zeigen('abend', abend);
  zeigen('galerie', galerie && offer?.gallery !== false);
}

function zaehlen(): void {
  fetch('/api/stats/event', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ type: 'share' }),
    // The page may be left for another app at once.
    keepalive: true,
  }).catch(() => {});
}

async function teilen(): Promise<void> {
  if (!navigator.share) {
    alert(auchEnglisch(NICHT_TEILBAR));
    return;
  }
  const title = auchEnglisch('Mein Foto');
  const files = await (geholt ?? bildHolen()).catch((): File[] => []);
  if (files.length > 0 && teilbar(files)) await navigator.share({ files, title });
  else await navigator.share({ title, url: location.href });
  zaehlen();
}

function apfelwegZeigen(): void {
  const weg = element('apfelweg');
  weg.textContent = apfelweg(istClip ? 'video' : 'image');
  if (!weg.textContent) return;
  if (teiltDateien(name, istClip ? 'video/mp4' : 'image/jpeg')) {
    vorausHolen();
    element('speichern').onclick = (ereignis) => {
      ereignis.preventDefault();
      void teilen().catch(() => {});
    };
    return;
  }
  weg.hidden = false;
}

async function beginnen(): Promise<void> {
  const offen: Promise<unknown>[] = [window.VlMarke?.bereit];
  if (name) {
    insAlbum(name, 'qr');
    offen.push(bildZeigen());
    folgen();
    const speichern = element<HTMLAnchorElement>('speichern');
    speichern.href = datei;
    speichern.download = name;
    nachrichtenSetzen();
    apfelwegZeigen();
    // A picture that goes through the share sheet is counted there.
    for (const id of [...(geholt ? [] : ['speichern']), 'whatsapp', 'mail', 'sms']) {
      element(id).addEventListener('click', zaehlen);
    }
    // Whoever closes the phone's share sheet again has done nothing wrong.
    element('teilen').onclick = () => void teilen().catch(() => {});
    element('nochmal').onclick = () => location.reload();
  } else {
    hinweisen('ohneNamen');
    zeigen('wege', false);
  }
  offen.push(einrichten());
  await Promise.race([Promise.all(offen), geduldEndet(HOECHSTENS_MS)]);
  document.body.classList.add('da');
}
beginnen();
