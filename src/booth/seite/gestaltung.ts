/** What operators design themselves: elements on four screens, backgrounds, the ticker band. */
import type { Bildschirm } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau, element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { optikFolgen } from '../../wand/seite/optik.ts';
import {
  ANIMATIONEN,
  type Gestaltungselement,
  SCHIRME,
  type Schirmname,
} from '../gemeinsam/gestaltung.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { fillText } from './texte.ts';

/** Draws elements, each placed by its centre, in units that follow the height of the screen. */
function elementeZeichnen(elemente: Partial<Gestaltungselement>[], wohin: HTMLElement): void {
  const { logo, brandName } = booth.SETTINGS;
  // Replaces everything drawn before, so drawing again after new settings leaves no doubles.
  wohin.replaceChildren(
    ...elemente.map((e) => {
      // Elements may be incomplete: what is undefined gets its default here, so one without a
      // position lands in the middle.
      const { x = 0.5, y = 0.5, size = 60, anim = 'none', speed, font = 'display' } = e;
      const teil = bau('div', { class: `anim-${anim}` });
      // A size of 60 gives a text 60 units of font size and a logo, with factor 3, 180 units of
      // width.
      const hoehe = (faktor: number) => `calc(${size * faktor} * var(--gestaltung-einheit))`;
      if (e.type === 'logo' && logo) {
        const bild = bau('img');
        bild.alt = '';
        bild.src = logo;
        bild.style.width = hoehe(3);
        teil.append(bild);
      } else {
        // A logo element without a picture falls back to the brand name as text.
        teil.textContent = e.type === 'logo' ? brandName || 'Velmaris' : fillText(e.content);
        teil.style.fontSize = hoehe(1);
      }
      // Speed divides the duration from the table: 6 seconds at speed 2 become 3. An unknown
      // animation, or a speed that is missing or 0, sets no duration.
      const dauer = ANIMATIONEN[anim]?.[1];
      if (dauer && speed) teil.style.animationDuration = `${dauer / speed}s`;
      // Place and animation sit on two nested elements, so an animation that moves the inner one
      // leaves the position of the outer one alone.
      const platz = bau('div', { class: `fel font-${font}` }, teil);
      Object.assign(platz.style, {
        left: `${x * 100}%`,
        top: `${y * 100}%`,
        color: e.color ?? '',
      });
      return platz;
    }),
  );
}

/**
 * Anything but a list, also a missing or null screen, counts as no elements.
 */
const entwurf = (schirm?: Bildschirm | null): Partial<Gestaltungselement>[] =>
  Array.isArray(schirm?.elements) ? schirm.elements : [];

const WEITERE = ['auswahl', 'ergebnis', 'teilen'] as const satisfies Schirmname[];

/** Draws what the settings say; the screen designer puts its draft there first. */
const gestaltungAnwenden = ersetzbar('gestaltungAnwenden', (): void => {
  const { bildschirme, front } = booth.SETTINGS;
  // An empty list for the start screen counts as none, so the older of the two places, `front`, is
  // drawn instead; the built-in front shows only when both are empty.
  const eigener = entwurf(bildschirme?.attract);
  const anfang = eigener.length ? eigener : entwurf(front);
  element('frontDefault').hidden = anfang.length > 0;
  elementeZeichnen(anfang, element('frontCustom'));

  for (const name of WEITERE) {
    const schirm = element(SCHIRME[name].id);
    const elemente = entwurf(bildschirme?.[name]);
    // Only a direct child is this screen's own layer. It is reused when settings come again, so
    // layers do not pile up, and removed once no elements are left.
    const vorhanden = schirm.querySelector<HTMLElement>(':scope > .gestaltung');
    if (!elemente.length) {
      vorhanden?.remove();
      continue;
    }
    const ebene = vorhanden ?? bau('div', { class: 'gestaltung' });
    if (!vorhanden) schirm.append(ebene);
    elementeZeichnen(elemente, ebene);
  }
});

/** Colours and pictures behind three screens; an empty value gives back the built-in look. */
function schirmeAnwenden(): void {
  const { schirme } = booth.SETTINGS;
  const ziele = { attract: 'attractScreen', start: 'startScreen', qr: 'qrScreen' } as const;
  for (const [name, id] of Object.entries(ziele)) {
    const { farbe, hintergrund } = schirme?.[name as keyof typeof ziele] ?? {};
    const schirm = element(id);
    schirm.style.backgroundColor = farbe || '';
    // JSON.stringify puts the address in quotes and escapes those inside it, so brackets or spaces
    // do not end the url() early.
    schirm.style.backgroundImage = hintergrund ? `url(${JSON.stringify(hintergrund)})` : '';
    // The second argument must be a real boolean: with undefined, toggle would flip the class at
    // every call instead of taking it away.
    schirm.classList.toggle('eigener-grund', !!(farbe || hintergrund));
  }
}

function laufbandZeigen() {
  const { ticker } = booth.SETTINGS;
  // A band that is switched off or holds only spaces gives no text, and one already on the screen
  // is removed.
  const text = ticker?.enabled ? ticker.text?.trim() : '';
  const vorhanden = document.getElementById('attractTicker');
  if (!text) return vorhanden?.remove();
  if (vorhanden) {
    // The text is written only when it has changed, so settings that come again unchanged leave
    // the running band untouched.
    if (vorhanden.textContent !== text) vorhanden.firstElementChild!.textContent = text;
    return;
  }
  const band = bau('div', {}, bau('span', {}, text));
  band.id = 'attractTicker';
  element('attractScreen').append(band);
}

anStation('einstellungen', (settings) => optikFolgen(settings));
// These steps read booth.SETTINGS instead of an argument, so the new settings must be in there
// before the station calls them.
for (const schritt of [schirmeAnwenden, laufbandZeigen, gestaltungAnwenden]) {
  anStation('einstellungen', schritt);
}
