/** Brings the whole page into line with the settings, as often as they change. */
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { zierde } from '../../seite/zierde.ts';
import { beiwerk } from './beiwerk.ts';
import { gestaltungAnwenden, laufbandZeigen, schirmeAnwenden } from './gestaltung.ts';
import { loadGsBg, motivReiheAufbauen } from './hintergrund.ts';
import { kameraMelden, vorschauAnwenden } from './live.ts';
import { filterKnoepfe } from './looks.ts';
import { maskenEinrichten } from './masken.ts';
import { profileZeigen } from './profile.ts';
import { istAktiv, show, startFlow } from './schirme.ts';
import { booth, VORSCHAU } from './stand.ts';
import { eigenerText, L, texteAnwenden } from './texte.ts';

export const applySettings = ersetzbar('applySettings', (): void => {
  const s = booth.SETTINGS;
  zierde('Gaststil', () => beiwerk('VLStil')?.anwenden(s));
  zierde('Zusätze', () => beiwerk('VLPlus')?.anwenden());
  if (s.optik) beiwerk('VelmarisOptik')?.setzen(s.optik, s.optikEigen);
  filterKnoepfe();
  modusKnoepfe();
  element('backBtn').hidden = s.ablauf?.abbrechenKnopf === false;
  zierde('Leiste', () => beiwerk('BoxLeiste')?.einrichten(s, { vorschau: VORSCHAU }));
  gastTexte();
  schirmeAnwenden();
  motivReiheAufbauen();
  partikelAnwenden();
  stimmeAnwenden();
  titelSetzen();
  hinweisSetzen();
  laufbandZeigen();
  satzSpielen();
  gestaltungAnwenden();
  vorschauAnwenden();
  kameraMelden();
  maskenEinrichten();
  profileZeigen();
  element('galleryChipWrap').hidden = s.offer?.gallery === false;
  loadGsBg();
});

function modusKnoepfe(): void {
  const { modes } = booth.SETTINGS;
  for (const k of document.querySelectorAll<HTMLElement>('#modusRow .mode-btn')) {
    k.hidden = modes?.[k.dataset.mode as keyof typeof modes] === false;
  }
}

function gastTexte(): void {
  texteAnwenden();
  if (booth.SETTINGS.texte) beiwerk('VelmarisI18n')?.setEigene(booth.SETTINGS.texte);
}

// Each of these wraps the screen switch once and reads the settings whenever it acts.
let partikelDa = false;

function partikelAnwenden(): void {
  const partikel = beiwerk('VelmarisPartikel');
  if (!partikel) return;
  const spielen = () => {
    const { enabled, stil } = booth.SETTINGS.partikel ?? {};
    if (enabled && istAktiv('liveScreen'))
      partikel.start(element('liveScreen'), stil || 'konfetti');
    else partikel.stop();
  };
  if (!partikelDa) {
    partikelDa = true;
    show.umhuellen((bisher) => (id) => {
      bisher(id);
      zierde('Partikel', spielen);
    });
  }
  if (!booth.SETTINGS.partikel?.enabled) zierde('Partikel', () => partikel.stop());
}

let ausloeserDa = false;

function stimmeAnwenden(): void {
  const { voice } = booth.SETTINGS;
  const stimme = beiwerk('VelmarisVoice');
  zierde('Ansagen', () => {
    stimme?.setEnabled(voice?.enabled === true);
    stimme?.setStimme(voice?.stimme ?? '');
  });

  const ausloeser = beiwerk('VelmarisSprachausloeser');
  if (!ausloeser) return;
  const lauschen = () => {
    const an = booth.SETTINGS.sprachausloeser?.enabled === true;
    if (an && (istAktiv('startScreen') || istAktiv('attractScreen'))) {
      ausloeser.an(() => {
        booth.mode = 'photo';
        startFlow();
      });
    } else ausloeser.aus();
  };
  if (!ausloeserDa) {
    ausloeserDa = true;
    show.umhuellen((bisher) => (id) => {
      bisher(id);
      zierde('Sprachauslöser', lauschen);
    });
  }
  zierde('Sprachauslöser', lauschen);
}

// The attract screen

const PRODUKT = 'Velmaris';

/** The operator's logo, else a name whose last word is bold. */
function titelSetzen(): void {
  const { logo, marke, attract, brandName } = booth.SETTINGS;
  const bild = element<HTMLImageElement>('attractLogo');
  const titel = element('attractTitle');
  const hell = marke?.logoHell;
  const quelle = typeof hell === 'string' && hell ? hell : logo;
  bild.hidden = !logo;
  titel.hidden = !!logo;
  if (logo && quelle) bild.src = quelle;

  const name = attract?.headline?.trim() || brandName?.trim() || PRODUKT;
  const woerter = name.split(/\s+/);
  const letztes = woerter.pop() ?? '';
  const [mager, fett] =
    name === PRODUKT ? ['vel', 'maris'] : [woerter.map((w) => `${w} `).join(''), letztes];
  if (titel.textContent !== mager + fett) titel.replaceChildren(mager, bau('b', {}, fett));
  // A long name takes more lines, sooner on an upright screen; each is as large as it can be.
  const laengstes = Math.max(6, ...name.split(/\s+/).map((w) => w.length));
  const zeile = (zeilen: number) =>
    String(zeilen === 1 ? Math.max(6, name.length) : Math.max(laengstes, name.length / zeilen + 3));
  titel.style.setProperty('--quer', zeile(Math.ceil(name.length / 26)));
  titel.style.setProperty('--hoch', zeile(Math.min(3, Math.ceil(name.length / 13))));
}

export function hinweisSetzen(): void {
  const hinweis = element('attractHint');
  const deutsch = (beiwerk('BoothSprache')?.sprache ?? 'de') === 'de';
  if (deutsch && !eigenerText('attract.hinweis')) {
    hinweis.textContent = booth.SETTINGS.attract?.hint?.trim() || 'BERÜHREN ZUM STARTEN';
  }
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
  zierde('Satz', () => {
    satz = beiwerk('VelmarisTextAnim')?.play(feld, {
      style: wunsch.style || 'fade',
      text: wunsch.text.slice(0, 60),
      duration: 3000,
    });
  });
}

export function satzSpielen(): void {
  const { textAnim } = booth.SETTINGS;
  const an = textAnim?.enabled && beiwerk('VelmarisTextAnim');
  satzZeigen(an ? { text: textAnim.text || L('Sag Cheese!'), style: textAnim.style } : null);
}
