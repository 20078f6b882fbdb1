/** What operators add to the start screens: the order of the modes, and a code into the Wi-Fi. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { wlanText } from '../../gemeinsam/wlan.ts';
import { bau, element } from '../../seite/bau.ts';
import { qrBild } from '../../seite/qr.ts';
import { applySettings } from './einstellungen.ts';
import { aktionenAufbauen } from './ergebnis.ts';
import { istAktiv } from './schirme.ts';
import { booth } from './stand.ts';
import { satz } from './texte.ts';

/** Puts the listed modes in front; the others follow as they stood. */
function modiOrdnen(): void {
  const reihe = element('modusRow');
  for (const modus of [...(booth.SETTINGS.modusReihenfolge ?? [])].reverse()) {
    const k = reihe.querySelector(`[data-mode="${CSS.escape(modus)}"]`);
    if (k) reihe.prepend(k);
  }
}

function wlanZeigen(): void {
  const { an, ssid, passwort, art, text } = booth.SETTINGS.wlanCode ?? {};
  document.getElementById('vlpWlan')?.remove();
  if (!an || !ssid) return;
  const offen = art === 'offen';
  const inhalt = wlanText(offen ? 'nopass' : art === 'WEP' ? 'WEP' : 'WPA', ssid, passwort);
  const zeile = offen || !passwort ? ssid : `${ssid} · ${passwort}`;
  const karte = bau(
    'div',
    {},
    bau('img', { src: qrBild(inhalt, 240), alt: 'WLAN-Code' }),
    bau('div', {}, text ? bau('b', {}, text) : satz('Ins WLAN', bau('b')), bau('small', {}, zeile)),
  );
  karte.id = 'vlpWlan';
  element('attractScreen').append(karte);
}

export function anfangErgaenzen(): void {
  modiOrdnen();
  wlanZeigen();
}

interface Entwurf {
  typ?: string;
  /** Settings with their new values; of the screens only their backgrounds. */
  werte?: Omit<Partial<Settings>, 'schirme'> & {
    schirme?: Partial<Record<'attract' | 'start', { hintergrund?: string }>>;
  };
}

/** Shows what the start-screen editor has not saved yet, also when the box sends its settings anew. */
export function entwuerfeZeigen(): void {
  let entwurf: NonNullable<Entwurf['werte']> = {};
  applySettings.umhuellen((bisher) => () => {
    const { schirme, ...werte } = entwurf;
    Object.assign(booth.SETTINGS, werte);
    if (schirme) {
      const da = booth.SETTINGS.schirme;
      const mit = (name: 'attract' | 'start') => ({
        farbe: da?.[name]?.farbe ?? '',
        hintergrund: schirme[name]?.hintergrund ?? '',
      });
      booth.SETTINGS.schirme = { ...da, attract: mit('attract'), start: mit('start') };
    }
    bisher();
  });
  window.addEventListener('message', ({ origin, data }: MessageEvent<Entwurf | null>) => {
    if (origin !== location.origin || data?.typ !== 'vl-uxp' || !data.werte) return;
    entwurf = { ...entwurf, ...data.werte };
    applySettings();
    if (istAktiv('reviewScreen')) aktionenAufbauen();
  });
}
