/** The station for clips from a camera that turns around the guests. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import { process } from '../seite/clip/rundum.ts';
import { auswahl, schalter, station } from '../seite/clipseite/clipseite.ts';

const rundum = { process };

declare global {
  interface Window {
    VelmarisSpin360?: typeof rundum;
  }
}
window.VelmarisSpin360 = rundum;

const PRODUKT = 'Velmaris';
/** How much the middle of a pass is drawn out when the guest wants that. */
const RAMPE = 0.8;

const FREMDES_VIDEO = 'Ein Video aus der Kamera vorher als MP4 (H.264) speichern.';

const wahl = { slow: 0.33, boomerang: true, music: true, rampe: 0 };
let branding = true;

function beginnen(): void {
  const markeHolen = () => lesen<Partial<Settings>>('/api/settings').catch(() => null);
  let marke = markeHolen();
  auswahl('tempo', (wert) => {
    wahl.slow = wert;
  });
  schalter('boomerang', (an) => {
    wahl.boomerang = an;
  });
  schalter('rampe', (an) => {
    wahl.rampe = an ? RAMPE : 0;
  });
  schalter('musik', (an) => {
    wahl.music = an;
  });
  schalter('branding', (an) => {
    branding = an;
  });

  const verarbeiten = station({
    kamera: { facingMode: 'environment', width: { ideal: 1280 } },
    ohneKamera: 'Keine Kamera – lade einfach ein Video hoch',
    sekunden: 4,
    async machen(aufnahme) {
      // A tablet is often up before the box, and makes clips all evening.
      if (!(await marke)) marke = markeHolen();
      const { brandName, logo } = (await marke) ?? {};
      const leiste = branding && { brandText: brandName || PRODUKT, logo };
      return process(aufnahme, { ...wahl, loops: 2, ...leiste });
    },
    rechnet: 'Rechne 360°-Clip … (kann kurz dauern)',
    fertig: '360°-Clip fertig!',
    art: '360',
    herkunft: 'source=spin360&mode=boomerang',
  });
  const datei = element<HTMLInputElement>('datei');
  datei.addEventListener('change', () => {
    const [film] = datei.files ?? [];
    // The same file may be chosen again.
    datei.value = '';
    if (film) verarbeiten(film, FREMDES_VIDEO);
  });
}

if (document.getElementById('aufnehmen')) beginnen();
