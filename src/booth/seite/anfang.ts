/** The start screen: logo or name, hint, and an animated sentence. */
import { bau, element } from '../../seite/bau.ts';
import { zierde } from '../../seite/zierde.ts';
import { beiwerk } from './beiwerk.ts';
import { wortlaenge } from './dom.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { eigenerText, L } from './texte.ts';

const PRODUKT = 'Velmaris';

/**
 * The operator's logo, with a line of its own below it, else a name whose last word is bold. The name of
 * the business is in its logo already.
 */
function titelSetzen(): void {
  const { logo, marke, attract, brandName } = booth.SETTINGS;
  const bild = element<HTMLImageElement>('attractLogo');
  const titel = element('attractTitle');
  const hell = document.body.dataset.grund === 'hell' ? null : marke?.logoHell;
  const quelle = typeof hell === 'string' && hell ? hell : logo;
  bild.hidden = !logo;
  const zeile = attract?.headline?.trim();
  titel.hidden = !!logo && (!zeile || zeile === brandName?.trim());
  if (logo && quelle) bild.src = quelle;
  // Made for dark grounds, it is read there without an edge around it.
  bild.style.setProperty('--vl-umriss', quelle === hell ? 'none' : '');

  const name = zeile || brandName?.trim() || PRODUKT;
  const woerter = name.split(/\s+/);
  const letztes = woerter.pop() ?? '';
  const [mager, fett] =
    name === PRODUKT ? ['vel', 'maris'] : [woerter.map((w) => `${w} `).join(''), letztes];
  if (titel.textContent !== mager + fett) titel.replaceChildren(mager, bau('b', {}, fett));
  // A long name takes more lines, sooner on an upright screen; each is as large as it can be.
  const laengstes = Math.max(6, wortlaenge(name));
  const breite = (zeilen: number) =>
    String(zeilen === 1 ? Math.max(6, name.length) : Math.max(laengstes, name.length / zeilen + 3));
  titel.style.setProperty('--quer', breite(Math.ceil(name.length / 26)));
  titel.style.setProperty('--hoch', breite(Math.min(3, Math.ceil(name.length / 9))));
}

function hinweisSetzen(): void {
  const hinweis = element('attractHint');
  const deutsch = (beiwerk('BoothSprache')?.sprache ?? 'de') === 'de';
  if (deutsch && !eigenerText('attract.hinweis')) {
    hinweis.textContent = booth.SETTINGS.attract?.hint?.trim() || 'BERÜHREN ZUM STARTEN';
  }
}

/** Title and hint as the settings in force have them. */
export function anfangZeigen(): void {
  titelSetzen();
  hinweisSetzen();
}

let satz: { stop(): void } | undefined;

/** The animated sentence; a preview may play another. */
export function satzZeigen(wunsch: { text: string; style?: string } | null): void {
  satz?.stop();
  satz = undefined;
  const feld = element('attractAnim');
  feld.hidden = !wunsch;
  feld.replaceChildren();
  if (!wunsch) return;
  feld.style.setProperty('--zeichen', String(Math.max(8, wunsch.text.length)));
  zierde('Satz', () => {
    satz = beiwerk('VelmarisTextAnim')?.play(feld, {
      style: wunsch.style || 'fade',
      text: wunsch.text.slice(0, 60),
      duration: 3000,
    });
  });
}

function satzSpielen(): void {
  const { textAnim } = booth.SETTINGS;
  const an = textAnim?.enabled && beiwerk('VelmarisTextAnim');
  satzZeigen(an ? { text: L(textAnim.text || 'Sag Cheese!'), style: textAnim.style } : null);
}

for (const schritt of [anfangZeigen, satzSpielen]) anStation('einstellungen', schritt);
// The occasion's ground comes after the settings, and wants the other version of the logo.
new MutationObserver(titelSetzen).observe(document.body, { attributeFilter: ['data-grund'] });
for (const schritt of [hinweisSetzen, satzSpielen]) anStation('sprache', schritt);
