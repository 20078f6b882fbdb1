/** Where a guest's phone lands after scanning the code of a photo: that photo, to keep and pass on. */
import { insAlbum } from '../seite/abend.ts';

interface Einstellungen {
  offer?: Record<string, unknown>;
  brandName?: string;
  texte?: Record<string, unknown>;
}

const LEITTEXT = 'Schau mal, mein Foto von der Fotobox!';
const BETREFF = 'Dein Foto von der Fotobox';
const KANAELE = { whatsapp: 'whatsapp', mail: 'mail', sms: 'sms', native: 'teilen' } as const;

const name = (new URLSearchParams(location.search).get('p') ?? '').replace(/[^\w.-]/g, '');
const datei = `${location.origin}/photos/${encodeURIComponent(name)}`;
const istClip = /\.(webm|mp4)$/i.test(name);

const teil = <T extends HTMLElement = HTMLElement>(id: string) => document.getElementById(id) as T;
const zeigen = (id: string, sichtbar = true) => {
  teil(id).hidden = !sichtbar;
};

function zaehlen(): void {
  fetch('/api/stats/event', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ type: 'share' }),
    keepalive: true,
  }).catch(() => {});
}

function bildZeigen(): void {
  const bild = teil<HTMLImageElement | HTMLVideoElement>(istClip ? 'clip' : 'foto');
  bild.src = datei;
  bild.hidden = false;
}

function nachrichtenSetzen({ texte = {} }: Einstellungen = {}): void {
  const text = (schluessel: string, ersatz: string) =>
    String(texte[schluessel] ?? '').trim() || ersatz;
  const nachricht = encodeURIComponent(`${text('sms.text', LEITTEXT)} ${location.href}`);
  const betreff = encodeURIComponent(text('mail.betreff', BETREFF));
  teil<HTMLAnchorElement>('whatsapp').href = `https://wa.me/?text=${nachricht}`;
  teil<HTMLAnchorElement>('mail').href = `mailto:?subject=${betreff}&body=${nachricht}`;
  teil<HTMLAnchorElement>('sms').href = `sms:?&body=${nachricht}`;
}

async function teilen(): Promise<void> {
  if (!navigator.share) {
    alert('Teilen wird von diesem Browser nicht unterstützt – nutze die anderen Buttons.');
    return;
  }
  const title = 'Mein Foto';
  const antwort = await fetch(datei);
  const inhalt = await antwort.blob();
  const files = [new File([inhalt], name, { type: inhalt.type })];
  if (antwort.ok && navigator.canShare?.({ files })) await navigator.share({ files, title });
  else await navigator.share({ title, url: location.href });
  zaehlen();
}

async function einrichten(): Promise<void> {
  const antwort = await fetch('/api/settings');
  if (!antwort.ok) return;
  const einstellungen: Einstellungen = await antwort.json();
  const { brandName, offer } = einstellungen;
  for (const [kanal, id] of Object.entries(KANAELE)) zeigen(id, offer?.[kanal] !== false);
  if (brandName && brandName !== 'Velmaris') teil('marke').textContent = brandName;
  nachrichtenSetzen(einstellungen);
}

if (name) {
  insAlbum([name], 'qr');
  bildZeigen();
  const speichern = teil<HTMLAnchorElement>('speichern');
  speichern.href = datei;
  speichern.download = name;
  nachrichtenSetzen();
  for (const id of ['speichern', 'whatsapp', 'mail', 'sms']) teil(id).onclick = zaehlen;
  teil('teilen').onclick = () => void teilen().catch(() => {});
} else {
  zeigen('rahmen', false);
  zeigen('wege', false);
  zeigen('ohneBild');
}
einrichten().catch(() => {});
