/*
 * Fills a sample page with looping previews of countdowns, photo moments and decoration. The
 * address behind the # decides what is shown: zeigen reads it, clears both containers and then
 * draws a grid of tiles or plays one piece in full size. Each preview loops until its stage leaves
 * the page, so clearing the containers is what ends it. The countdown and moment scripts must have
 * run before this one, because their globals are read once at load.
 */
import { element } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { CHEESE_ARTEN, type CheeseArt } from '../../gemeinsam/kennungen.ts';
import { type Abteilung, SCHMUCK, type Stueck } from '../../seite/muster/schmuck.ts';
import { szene } from '../../seite/muster/szene.ts';

const raster = element('raster');
const gross = element('gross');
const sekunden = element<HTMLInputElement>('sekunden');
const figuren = element<HTMLInputElement>('figuren');

const countdowns = window.VelmarisCountdowns;
const MOTIVE = ['ballon', 'geschenk', 'herz', 'stern'];
/**
 * Names from the moments script come last and so replace any with the same id; without that script
 * the spread adds nothing.
 */
const CHEESE_NAMEN: Partial<Record<CheeseArt, string>> = {
  konfetti: 'Konfetti',
  feder: 'Feder',
  blitz: 'Blitz',
  herzen: 'Herzen',
  sterne: 'Sterne',
  ruhig: 'Ruhig',
  ...window.VelmarisMomente?.namenCheese,
};

/** Everything that the page shows, under its address behind the #. */
const ABTEILUNGEN: Record<string, Abteilung> = {
  countdowns: {
    name: 'Countdowns',
    stuecke: (countdowns?.list() ?? []).map(({ id, name }) => ({
      id,
      name,
      // Runs anew for each pass, so changed seconds or figures take effect from the next pass on.
      spielen: async (buehne) =>
        countdowns?.play(buehne, {
          style: id,
          from: sekunden.valueAsNumber,
          hint: 'Bereit machen …',
          design: { motive: MOTIVE, cheese: figuren.checked ? 'konfetti' : 'feder' },
        }),
    })),
  },
  cheese: {
    name: 'Moment des Fotos',
    stuecke: CHEESE_ARTEN.map((id) => ({
      id,
      name: CHEESE_NAMEN[id] ?? id,
      spielen: async (buehne) =>
        countdowns?.play(buehne, {
          style: 'pop',
          from: 1,
          design: { cheese: id, motive: figuren.checked ? MOTIVE : [] },
        }),
    })),
  },
  danach: {
    name: 'Danach',
    stuecke: [
      {
        id: 'warten',
        name: 'Warten auf das Bild',
        async spielen(buehne) {
          const anzeige = countdowns?.wait(buehne);
          await warten(4000);
          await new Promise<void>((fertig) => anzeige?.done(fertig));
        },
      },
      {
        id: 'konfetti',
        name: 'Konfetti über die Seite',
        async spielen(buehne) {
          window.VelmarisConfetti?.fromEl(buehne);
          // With the 700 ms pause in vorfuehren, bursts come about 3.2 seconds apart.
          await warten(2500);
        },
      },
    ],
  },
  ...SCHMUCK,
};

/** Plays a piece on a screen with the live picture, again and again while it is shown. */
async function vorfuehren(schirm: HTMLElement, stueck: Stueck): Promise<void> {
  const buehne = document.createElement('div');
  buehne.className = 'buehne zaehlschirm';
  schirm.replaceChildren(buehne);
  // A detached stage ends the loop only at this check, after the running pass and its pause; a
  // tile removed before its delayed start plays nothing.
  while (buehne.isConnected) {
    await stueck.spielen(buehne);
    await warten(700);
  }
}

function kachel(abteilung: string, stueck: Stueck): void {
  const verweis = document.createElement('a');
  verweis.className = 'kachel';
  verweis.href = `#${abteilung}/${stueck.id}`;
  const schirm = document.createElement('div');
  schirm.className = 'schirm';
  verweis.append(schirm, stueck.name);
  // Appended before the delay is worked out, so the count includes this tile: the first starts
  // after 120 ms, the third after 360.
  raster.append(verweis);
  // One after the other, so that their white flashes never come all at once.
  setTimeout(() => vorfuehren(schirm, stueck), 120 * raster.childElementCount);
}

/** Shows what the address names: a department, or one of its pieces in full size. */
function zeigen(): void {
  const [id = '', stueckId] = location.hash.slice(1).split('/');
  // An empty or unknown department falls back to countdowns, and an unknown piece to the grid:
  // #cheese/blitz plays one piece, #cheese shows all its tiles.
  const abteilung = ABTEILUNGEN[id] ? id : 'countdowns';
  const stuecke = ABTEILUNGEN[abteilung]?.stuecke ?? [];
  const stueck = stuecke.find((s) => s.id === stueckId);
  raster.replaceChildren();
  gross.replaceChildren();
  gross.hidden = !stueck;
  if (stueck) vorfuehren(gross, stueck);
  else for (const s of stuecke) kachel(abteilung, s);
  for (const verweis of document.querySelectorAll('nav a')) {
    verweis.toggleAttribute('aria-current', verweis.getAttribute('href') === `#${abteilung}`);
  }
}

document.documentElement.style.setProperty('--szene', `url(${szene()})`);
for (const [id, { name }] of Object.entries(ABTEILUNGEN)) {
  const verweis = document.createElement('a');
  verweis.href = `#${id}`;
  verweis.textContent = name;
  document.querySelector('nav')?.append(verweis);
}
window.addEventListener('hashchange', zeigen);
/** The full-size screen closes on any touch. */
gross.addEventListener('click', () => {
  // Turns #cheese/blitz into #cheese; the hashchange this sets off redraws the grid.
  location.hash = location.hash.split('/')[0] ?? '';
});
// Loading the page fires no hashchange, and the links must already exist to be marked.
zeigen();
