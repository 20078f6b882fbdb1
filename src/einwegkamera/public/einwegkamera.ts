/** The guest's phone as a disposable camera: a film, no looking, and the morning after. */
import '../../gaeste/seite/uebersetzen.ts';
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import { element } from '../../seite/bau.ts';
import { Abgelehnt } from '../../seite/netz.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { gehaeuse } from '../gemeinsam/gehaeuse.ts';
import type { Gaststand } from '../gemeinsam/kamera.ts';
import { ansichtAnschliessen } from '../seite/gast/ansicht.ts';
import { ausloeserAnschliessen } from '../seite/gast/ausloeser.ts';
import { filmAnschliessen, filmZeigen } from '../seite/gast/film.ts';
import { gestalten } from '../seite/gast/gestalten.ts';
import { heimAnschliessen } from '../seite/gast/heim.ts';
import { laborAnschliessen, laborZeigen, wannZuSehen } from '../seite/gast/labor.ts';
import { radAnschliessen } from '../seite/gast/rad.ts';
import { wartend, wiederfinden } from '../seite/gast/schlange.ts';
import {
  anzeigenMit,
  auffrischen,
  code,
  gastMerken,
  nachricht,
  nimmtAuf,
  stand,
  standHolen,
  uebrig,
  zeige,
  zeigt,
} from '../seite/gast/stand.ts';
import { startAnschliessen } from '../seite/gast/start.ts';
import { kameraAn, sucherAnschliessen } from '../seite/gast/sucher.ts';
import { schicken, versandAnschliessen } from '../seite/gast/versand.ts';
import { kartonkamera } from '../seite/karton.ts';
import '../seite/vl-einweg.ts';

const NOCHMAL_MS = 15_000;

/** Counter, release and wheel tell one story. */
function bedienungZeigen(): void {
  const rest = uebrig();
  const zaehler = element('zaehler');
  if (!stand.spulen) zaehler.textContent = String(rest);
  zaehler.style.setProperty('--stellen', String(zaehler.textContent?.length));
  // It rests, but says why when it is pressed.
  element('ausloeser').ariaDisabled = String(stand.spulen || rest === 0);
  element<HTMLButtonElement>('rad').disabled = !stand.spulen;
}

function wartendeZeigen(): void {
  const n = wartend(code);
  element('wartend').hidden = n === 0;
  element('wartend').textContent = String(n);
  for (const id of ['netzText', 'netzNachricht']) {
    element(id).hidden = n === 0;
    element(id).textContent =
      `${n === 1 ? '1 Aufnahme wartet' : `${n} Aufnahmen warten`} auf Netz. Lass die Seite offen.`;
  }
}

/** Whoever has taken pictures hears that they are still to come. */
function geschlossen(kamera: Gaststand): void {
  const saetze = ['Diese Kamera nimmt keine Bilder mehr an.'];
  if (kamera.gemacht + wartend(code) > 0) saetze.push(wannZuSehen(kamera));
  nachricht('Kamera geschlossen', ...saetze);
}

/** Shots whose hour has come. Others of the same film may still wait for theirs. */
const fertige = ({ bilder, inPruefung }: Gaststand) => bilder.length + inPruefung;
const zuSehen = (kamera: Gaststand) => kamera.entwickelt || fertige(kamera) > 0;

/** Where the guest stands with the film. */
function weiter({ genommen = false } = {}): void {
  const { kamera } = stand;
  if (!kamera) return;
  gestalten(kamera);
  const zu = !nimmtAuf(kamera);
  const voll = uebrig() === 0;
  // Whoever has just taken a camera wants to shoot, whatever others have on the film.
  const belichtet = fertige(kamera) > 0 && !genommen;
  if (belichtet || (zuSehen(kamera) && (voll || zu || zeigt('film')))) filmZeigen();
  else if (zu) geschlossen(kamera);
  else if (voll || (zeigt('labor') && !kamera.entwickelt)) laborZeigen();
  else if (!zeigt('kamera')) {
    zeige('kamera');
    kameraAn();
  }
}

function ohneAntwort(fehler: unknown): void {
  if (fehler instanceof Abgelehnt && fehler.status === 404) {
    nachricht(
      'Code unbekannt',
      'Zu diesem Code gibt es keine Einwegkamera. Scanne den QR-Code noch einmal.',
    );
  } else if (!stand.kamera) {
    nachricht(
      'Kein Netz',
      'Die Kamera ist gerade nicht erreichbar. Prüfe das WLAN und lade die Seite neu.',
    );
  } else if (zeigt('kamera') && uebrig() === 0) {
    // The film is full with or without the box.
    weiter();
  }
}

async function laden(): Promise<void> {
  await wiederfinden();
  auffrischen();
  const kamera = await standHolen().catch(ohneAntwort);
  if (!kamera) return;
  stand.kamera = kamera;
  if (stand.gast && !kamera.gast) gastMerken('');
  if (stand.gast) {
    weiter();
    const unterwegs = wartend(code);
    await schicken();
    // What came out of a dead spot belongs to the film that is on the screen.
    if (zeigt('film') && wartend(code) < unterwegs) await laden();
    return;
  }
  gestalten(kamera);
  element('start').classList.remove('laedt');
  zeige('start');
}

function meinFilm(): void {
  const { kamera } = stand;
  if (!kamera) return;
  if (zuSehen(kamera)) filmZeigen();
  else laborZeigen();
  // Some may have developed since the box was asked, perhaps the evening before.
  if (kamera.gemacht > fertige(kamera)) laden();
}

function beginnen(): void {
  const aufdruck = { name: 'Einwegkamera', band: 'Einweg', dazu: '27 Bilder', zaehler: 27 };
  element('karton').append(kartonkamera(gehaeuse('klassik'), aufdruck));
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', '#0e0d10');
  if (!code) {
    nachricht('Kein Code', 'Diese Seite braucht den Code aus dem QR deiner Einwegkamera.');
    return;
  }
  gesichterGanzZeigen();
  anzeigenMit(bedienungZeigen);
  anzeigenMit(wartendeZeigen);
  heimAnschliessen();
  startAnschliessen(() => weiter({ genommen: true }));
  sucherAnschliessen();
  radAnschliessen();
  ausloeserAnschliessen(laden);
  laborAnschliessen(laden);
  filmAnschliessen();
  ansichtAnschliessen();
  versandAnschliessen();
  element('dose').onclick = meinFilm;
  const nochmal = () => void (stand.kamera || laden());
  window.addEventListener('online', nochmal);
  // A hall full of phones is no dead spot, and an icon on the home screen has no button to reload.
  setInterval(nochmal, NOCHMAL_MS);
  laden();
}
beginnen();
