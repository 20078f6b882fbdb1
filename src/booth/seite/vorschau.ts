/**
 * The page as the editors show it in a frame: nothing is stored, and screens that would be empty
 * without a guest get sample content.
 */
import { bau, element } from '../../seite/bau.ts';
import { qrBild } from '../../seite/qr.ts';
import { zierde } from '../../seite/zierde.ts';
import { type Abschluss, abschied } from './abschied.ts';
import { satzZeigen } from './anfang.ts';
import { beiwerk } from './beiwerk.ts';
import { countdown } from './countdown.ts';
import { showReview } from './ergebnis.ts';
import { leinwand } from './leinwand.ts';
import { istAktiv, type SchirmId, show } from './schirme.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

/** Two people in front of a soft ground. */
function beispielbild(): string {
  // The picture is drawn on a canvas of 1200 by 800, and the numbers below are pixels of it.
  const [flaeche, stift] = leinwand(1200, 800);
  const grund = stift.createLinearGradient(0, 0, 1200, 800);
  grund.addColorStop(0, '#C9BFE6');
  grund.addColorStop(1, '#F1EAFB');
  stift.fillStyle = grund;
  stift.fillRect(0, 0, 1200, 800);
  stift.fillStyle = 'rgba(255,255,255,0.75)';
  for (const [x, y, r] of [
    [470, 330, 120],
    [740, 360, 105],
  ] as const) {
    stift.beginPath();
    stift.arc(x, y, r, 0, 2 * Math.PI);
    stift.fill();
    stift.beginPath();
    // The body is the upper half of an ellipse, since canvas angles from PI to 2 PI run over the
    // top. Its centre lies 3.1 r below that of the head: for r = 120 at y = 330 that is 702, and
    // with a height of 264 the shoulders begin at 438, just above the chin at 450, so head and
    // body touch.
    stift.ellipse(x, y + 3.1 * r, 1.9 * r, 2.2 * r, 0, Math.PI, 2 * Math.PI);
    stift.fill();
  }
  stift.fillStyle = '#1B1030';
  stift.font = 'bold 34px Archivo, sans-serif';
  stift.textAlign = 'center';
  stift.textBaseline = 'middle';
  stift.fillText('Beispielbild', 600, 760);
  return flaeche.toDataURL('image/jpeg', 0.86);
}

/**
 * Runs at every change of screen. A real capture is left alone; the sample carries `beispiel` and
 * is dropped as soon as another screen shows.
 */
function beispielFuellen(id: SchirmId) {
  if (id === 'reviewScreen') {
    if (booth.lastCapture) return;
    // Set before the review is drawn, so a further call for the same screen ends at the check
    // above.
    booth.lastCapture = {
      dataUrl: beispielbild(),
      type: 'image',
      isStrip: false,
      beispiel: true,
    };
    return showReview();
  }
  if (booth.lastCapture?.beispiel) booth.lastCapture = null;
  if (id === 'countScreen') {
    const buehne = element('cdStage');
    if (!buehne.querySelector('.beispiel')) {
      // The class marks the sample, so coming back to the screen does not build it again.
      buehne.replaceChildren(bau('div', { class: 'cd-zahl beispiel' }, '3'));
    }
  }
  if (id === 'qrScreen') {
    const code = element<HTMLImageElement>('dlQr');
    if (!code.getAttribute('src')) code.src = qrBild(`${location.origin}/gallery.html`, 360);
  }
}

interface Botschaft {
  typ?: string;
  partikel?: string;
  zuruf?: { style?: string; text?: string } | null;
  stil?: string;
  sekunden?: unknown;
  design?: object | null;
  abschluss?: Abschluss | null;
}

let partikelEnde: ReturnType<typeof setTimeout> | undefined;

function effekt({ partikel, zuruf }: Botschaft): void {
  show('attractScreen');
  // Without this the timer of the effect before would stop the new particles too early.
  clearTimeout(partikelEnde);
  const bibliothek = beiwerk('VelmarisPartikel');
  zierde('Partikel', () => {
    bibliothek?.stop();
    if (partikel) bibliothek?.start(element('attractScreen'), partikel);
  });
  satzZeigen(zuruf?.text ? { text: zuruf.text, style: zuruf.style } : null);
  partikelEnde = setTimeout(() => {
    // Another screen has its own by now.
    if (istAktiv('attractScreen')) zierde('Partikel', () => bibliothek?.stop());
  }, 5000);
}

let zaehlt = false;

/**
 * The style and design under test travel through the shared settings, since `countdown` itself is
 * given nothing but the seconds. A message that comes while one is counting is dropped.
 */
async function countdownProbe({ stil, sekunden, design }: Botschaft): Promise<void> {
  if (zaehlt) return;
  zaehlt = true;
  const settings = booth.SETTINGS;
  const { countdownStyle, countdownDesign } = settings;
  Object.assign(settings, { countdownStyle: stil, countdownDesign: design ?? {} });
  try {
    // Kept within 1 to 10: 25 becomes 10 and -4 becomes 1, while 0, a missing value or a word
    // becomes 3.
    await countdown(Math.min(10, Math.max(1, Number(sekunden) || 3)));
  } catch {
    // The editor's next try comes with the next message.
  } finally {
    // Put back after a failure as well, else the tried style would stay in the settings.
    Object.assign(settings, { countdownStyle, countdownDesign });
    zaehlt = false;
    show('attractScreen');
  }
}

export function vorschauStarten(): void {
  anStation('schirm', beispielFuellen);
  window.addEventListener('message', ({ origin, data }: MessageEvent<Botschaft | null>) => {
    // Messages of another origin, and those without a `typ`, are passed over.
    if (origin !== location.origin || !data?.typ) return;
    if (data.typ === 'vl-effekt') effekt(data);
    if (data.typ === 'vl-countdown') countdownProbe(data);
    if (data.typ === 'vl-abschluss') {
      show('attractScreen');
      abschied(data.abschluss ?? {});
    }
  });
}
