/**
 * Without internet the code on the screen would lead nowhere. It makes room for two: one into the
 * box's own Wi-Fi, one to the picture on the box.
 */
import type { Wlanteilen } from '../../fotos/gemeinsam/wlan.ts';
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { holen } from '../../seite/netz.ts';
import { qrBild } from '../../seite/qr.ts';
import { istAktiv } from '../seite/schirme.ts';
import { anStation } from '../seite/stationen.ts';
import { satz } from '../seite/texte.ts';

/** The booth sets its code just after it has switched the screen. */
const CODE_DA_MS = 150;

const code = element<HTMLImageElement>('dlQr');
let tafel: HTMLElement | undefined;
/** Only the newest question may still change the screen. */
let frage = 0;

/** The picture that the booth's code leads to; nothing for a plain download. */
function fotoImCode(): string | null {
  try {
    const ziel = new URL(code.src).searchParams.get('data') ?? '';
    const { searchParams } = new URL(ziel);
    return searchParams.get('p') ?? searchParams.get('foto');
  } catch {
    return null;
  }
}

function schritt(nummer: number, titel: string, ziel: string, zeile: Node | string): HTMLElement {
  const bild = bau('img', { src: qrBild(ziel, 420), alt: titel });
  const kopf = bau('b', {}, bau('i', {}, String(nummer)), satz(titel));
  return bau('figure', {}, kopf, bild, bau('figcaption', {}, zeile));
}

function wegnehmen(): void {
  tafel?.remove();
  tafel = undefined;
  code.hidden = false;
}

function bauen({ zeigen, wartend, lokal, ssid, wlanQr }: Wlanteilen): void {
  const foto = fotoImCode();
  if (!foto || !zeigen || !wlanQr) return;
  const seite = `${lokal}/share.html?p=${encodeURIComponent(foto)}`;
  tafel = bau(
    'div',
    { class: 'wlan-schritte' },
    schritt(1, 'Ins WLAN', wlanQr, `„${ssid}“`),
    schritt(2, 'Dein Bild', seite, satz('öffnet sich direkt')),
  );
  if (wartend > 0) {
    const bilder = wartend === 1 ? 'Bild wartet' : 'Bilder warten';
    const text = `${wartend} ${bilder} aufs Internet und kommen danach von selbst in die Online-Galerie.`;
    tafel.append(satz(text, bau('p')));
  }
  code.hidden = true;
  code.before(tafel);
}

async function pruefen(): Promise<void> {
  frage += 1;
  const diese = frage;
  const gilt = () => diese === frage && istAktiv('qrScreen') && !tafel;
  if (!istAktiv('qrScreen')) return wegnehmen();
  await warten(CODE_DA_MS);
  if (!gilt()) return;
  const antwort = await holen<Wlanteilen>('/api/teilen-wlan');
  if (antwort && gilt()) bauen(antwort);
}

anStation('schirm', pruefen);
new MutationObserver(() => {
  if (!tafel) return;
  wegnehmen();
  pruefen();
}).observe(code, { attributeFilter: ['src'] });
