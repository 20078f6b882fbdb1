/** The lab: the film is full, or lies there for a look, until it is developed. */
import { auchEnglisch } from '../../../gaeste/seite/uebersetzen.ts';
import { element } from '../../../seite/bau.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { nurImWlan } from '../../../seite/netzadresse.ts';
import { sagen } from '../../../seite/sagen.ts';
import { bilderzahl, type Gaststand } from '../../gemeinsam/kamera.ts';
import { wartend } from './schlange.ts';
import { anzeigenMit, code, stand, uebrig, zeige, zeigt } from './stand.ts';
import { kameraAn } from './sucher.ts';
import { erinnerung, FERTIG, restzeit, zeitpunkt } from './termin.ts';

const FRAGEN_MS = 30_000;
const SPAETER =
  'Die Bilder kommen, wenn der Gastgeber den Film entwickelt. Öffne diese Seite später wieder, die Adresse bleibt gleich.';

const WEG = nurImWlan(location.href) ? 'Komm dafür noch einmal ins WLAN der Feier.' : '';

let uhr: ReturnType<typeof setInterval> | undefined;

let nachladen = async () => {};

function herunterzaehlen(bis: number): void {
  const zeigen = () => {
    const rest = Math.max(0, bis - Date.now());
    element('restzeit').textContent = restzeit(rest);
    return rest;
  };
  if (zeigen() === 0) return;
  uhr = setInterval(() => {
    if (zeigen() > 0) return;
    clearInterval(uhr);
    nachladen();
  }, 1000);
}

/** When the guest may see the pictures. */
export const wannZuSehen = ({ enthuellenAm, enthuellung }: Gaststand): string =>
  enthuellung === 'zeit' && enthuellenAm
    ? `Entwickelt ${zeitpunkt(enthuellenAm)} Uhr. Dann siehst du hier deine Bilder, unter derselben Adresse.`
    : SPAETER;

/** With shots left, the guest opened it for a look. */
export function laborZeigen(): void {
  const { kamera } = stand;
  if (!kamera) return;
  const { enthuellenAm, enthuellung, gemacht, offen } = kamera;
  const voll = uebrig() === 0;
  sagen(element('laborTitel'), voll ? 'Film voll. Ab ins Labor.' : '');
  element('weiterknipsen').hidden = voll || !offen;

  clearInterval(uhr);
  const bis = enthuellung === 'zeit' ? enthuellenAm : null;
  element('erinnern').hidden = !bis;
  element('restzeit').hidden = !bis;
  const kasten = voll ? '' : `${bilderzahl(gemacht + wartend(code))} im Kasten.`;
  element('laborText').textContent = [kasten, wannZuSehen(kamera), WEG]
    .filter(Boolean)
    .map(auchEnglisch)
    .join(' ');
  zeige('labor');
  if (bis) herunterzaehlen(Date.parse(bis));
}

export function laborAnschliessen(laden: () => Promise<void>): void {
  nachladen = laden;
  anzeigenMit(() => {
    if (!zeigt('labor')) clearInterval(uhr);
  });
  element('weiterknipsen').onclick = () => {
    zeige('kamera');
    kameraAn();
  };
  element('erinnern').onclick = () => {
    if (!stand.kamera?.enthuellenAm) return;
    const datei = erinnerung({
      kennung: `${code}-${stand.gast}`,
      name: stand.kamera.name,
      zeit: new Date(stand.kamera.enthuellenAm),
      adresse: location.href,
      weg: auchEnglisch(WEG),
      satz: auchEnglisch(FERTIG),
    });
    herunterladen(new Blob([datei], { type: 'text/calendar' }), `film-${code.toLowerCase()}.ics`);
  };
  // The operator may develop the film early, and the box's clock may be behind this one.
  const nachsehen = (auchFilm: boolean) => {
    const wartet = zeigt('labor') || zeigt('nachricht') || (auchFilm && zeigt('film'));
    if (!document.hidden && wartet) laden();
  };
  setInterval(() => nachsehen(false), FRAGEN_MS);
  // Whoever comes back in the morning finds more on a film that was open in the evening.
  document.addEventListener('visibilitychange', () => nachsehen(true));
}
