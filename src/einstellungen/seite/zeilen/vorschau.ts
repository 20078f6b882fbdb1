/** Shows beside the rows what they do, and below it how the box is. */
import { html, nothing, render } from 'lit-html';
import { nach, SETS } from '../../../animationen/gemeinsam/verzeichnis.ts';
import type { Bereitschaft } from '../../../cockpit/gemeinsam/start.ts';
import type { Foto } from '../../../fotos/gemeinsam/foto.ts';
import { vergebenerName } from '../../../gemeinsam/eventname.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { bau } from '../../../seite/bau.ts';
import { warten } from '../../../seite/bereit.ts';
import { holen, senden } from '../../../seite/netz.ts';
import type { Pruefantwort } from '../../../support/gemeinsam/pruefung.ts';
import type { Vorlagenbestand } from '../../../vorlagen/gemeinsam/antworten.ts';
import { formatVon } from '../../../vorlagen/gemeinsam/formate.ts';
import { druckDatum, gefuellt } from '../../../vorlagen/gemeinsam/vorlage.ts';
import { beispielBilder } from '../../../vorlagen/seite/beispielfotos.ts';
import { druckvorschau } from '../../../vorlagen/seite/druckvorschau.ts';
import { bildLaden } from '../../../vorlagen/seite/maler.ts';
import type { Bereich } from '../../gemeinsam/bereiche.ts';
import type { Settings } from '../../gemeinsam/vorgaben.ts';

interface Bild {
  titel: string;
  inhalt: unknown;
  fuss: string;
}

/**
 * Length of the sheet's longer side in the preview. The scale is this over the larger measure of
 * the format: 1200 × 1800 gives 320 / 1800, about 0.18, and so a sheet of about 213 × 320.
 */
const DRUCKKANTE = 320;
/**
 * Also the mark by which `druck` knows that a sheet, or the notice for one, is already showing.
 */
const DRUCKTITEL = 'Live-Vorschau · Druckrahmen';
/** Nobody who types waits for a sheet to be drawn. */
const TIPPPAUSE = 250;
const KACHELN = 32;

const wort = (text: string) => html`<p class="wort">${text}</p>`;

/**
 * A failure in here is left to `druck`, which catches it. Missing photos are no failure: `fotos`
 * may be empty, and sample pictures step in.
 */
async function druckbild(): Promise<Omit<Bild, 'titel'>> {
  const [{ templates, active }, { eventName, tagline = '', brandName = '' }, fotos] =
    await Promise.all([
      senden<Vorlagenbestand>('/api/templates', 'GET'),
      senden<Partial<Settings>>('/api/settings', 'GET'),
      holen<Foto[]>('/api/photos?feier=letzte'),
    ]);
  const mit = (id: unknown) => templates.find((vorlage) => vorlage.id === id);
  // The single template goes first; the strip is taken if no single is active or its id is not in
  // the list.
  const vorlage = mit(active.single) ?? mit(active.strip);
  if (!vorlage?.layout?.cells?.length) {
    return {
      inhalt: wort(vorlage?.name ?? 'Keine Vorlage aktiv'),
      fuss: vorlage ? 'Eingebaute Vorlage · Bild im Druck-Editor' : 'Unter Vorlagen eine wählen',
    };
  }
  const worte = {
    event: vergebenerName(eventName) || 'Euer Event',
    date: druckDatum(),
    tagline,
    marke: brandName,
  };
  // Filtering comes before cutting, so videos do not use up one of the four places. A picture that
  // comes back as null is dropped, and a single loaded one is enough to do without the samples.
  const bilder = await Promise.all(
    (fotos ?? [])
      .filter(({ type }) => type === 'image')
      .slice(0, 4)
      .map(({ url }) => bildLaden(url)),
  );
  const geladene = bilder.filter((bild) => bild !== null);
  const format = formatVon(vorlage);
  const blatt = bau('canvas', {
    role: 'img',
    'aria-label': `Druckbild der Vorlage ${vorlage.name}`,
  });
  await druckvorschau(
    blatt,
    vorlage,
    {
      fotos: geladene.length > 0 ? geladene : beispielBilder(720, 480),
      text: (text = '') => gefuellt(text, worte),
    },
    DRUCKKANTE / Math.max(format.b, format.h),
  );
  return { inhalt: blatt, fuss: `${vorlage.name} · ${format.kurz}` };
}

/**
 * The opacity runs through five steps, 0.15, 0.32, 0.49, 0.66 and 0.83, and then starts again,
 * which makes the tiles look like a mosaic without any photo.
 */
const kacheln = () =>
  html`<div class="kacheln">${Array.from(
    { length: KACHELN },
    (_, i) => html`<i style="opacity: ${0.15 + (i % 5) * 0.17}"></i>`,
  )}</div>`;

/**
 * Only the first word of the stored style is looked up as the animation's key. If nothing is
 * found, the foot shows the style as it is stored.
 */
function countdown(wert: (zeile: string) => unknown): Bild {
  const stil = String(wert('aufnahme-ablauf.live-ansicht.countdown-animation') ?? '');
  const animation = nach(stil.split(' ')[0] ?? '');
  const set = SETS.find(({ kuerzel }) => kuerzel === animation?.set)?.name ?? '';
  return {
    titel: 'Live-Vorschau · Countdown',
    inhalt: html`<p class="zahl">${wert('aufnahme-ablauf.ablauf.countdown')}</p>`,
    fuss: animation
      ? `${animation.id} · ${animation.name} · ${set} · ${animation.dauerMs} ms`
      : stil,
  };
}

const FESTE: Readonly<Record<string, (wert: (zeile: string) => unknown) => Bild>> = {
  'aufnahme-ablauf': countdown,
  'mosaik-motiv': () => ({
    titel: 'Live-Vorschau · Mosaik-Motiv',
    inhalt: kacheln(),
    fuss: 'Motiv aus Kacheln',
  }),
  'sprache-texte': () => ({
    titel: 'Live-Vorschau · Textbildschirm',
    inhalt: wort('Bitte lächeln!'),
    fuss: 'Booth-Text',
  }),
};

const livebild = ({ name, marke }: Bereich): Bild => ({
  titel: 'Live-Vorschau · Live-Bild',
  inhalt: wort(name),
  fuss: marke || 'Live-Bild der Kamera',
});

interface Punkt {
  name: string;
  text: string;
  gut: boolean;
}

/** The readings of the last self-check, and whether printing is on. */
async function befund(): Promise<Punkt[]> {
  const [pruefung, start] = await Promise.all([
    holen<Pruefantwort>('/api/selbstpruefung'),
    holen<Bereitschaft>('/api/start'),
  ]);
  const druck = (start?.bereitschaft ?? []).filter(({ was }) => was === 'Drucken');
  // The self-check goes first and printing after it; six rows at most are shown.
  return [
    ...(pruefung?.punkte ?? []),
    ...druck.map(({ stand, text }) => {
      const gut = stand === 'gut';
      // Only what stands before the long dash, at most 60 characters: "Kein Papier — bitte
      // nachlegen" becomes "Kein Papier".
      const kurz = (text.split('—')[0] ?? '').trim().slice(0, 60);
      return { name: 'Drucken', text: gut ? 'OK' : kurz, gut };
    }),
  ].slice(0, 6);
}

/**
 * Draws into a place; each call takes the place of the last, however late that one's data come. Without
 * an area nobody sees the place, and the camera rests.
 */
export function vorschau(ort: HTMLElement, wert: (zeile: string) => unknown) {
  // Number of the latest call. Whatever waits keeps its own number and compares it after waiting;
  // if they differ, a newer call owns the place and the late result is dropped.
  let durchgang = 0;
  let strom: MediaStream | undefined;
  let punkte: Punkt[] = [];
  let bild: Bild = { titel: '', inhalt: nothing, fuss: '' };

  // Merges into the last picture, so a caller passes only what changes. Called with nothing, it
  // redraws the same picture with new readings.
  const malen = (neu: Partial<Bild> = {}) => {
    bild = { ...bild, ...neu };
    render(
      html`<p class="leise">${bild.titel}</p>
        <div class="buehne">${bild.inhalt}</div>
        <p class="leise">${bild.fuss}</p>
        <section class="karte">
          <h2>Letzte Selbstprüfung</h2>
          <dl>${(
            punkte.length > 0 ? punkte : [{ name: 'Noch nicht geprüft', text: '–', gut: true }]
          ).map(
            ({ name, text, gut }) =>
              html`<dt>${name}</dt><dd class=${gut ? '' : 'schlecht'}>${text}</dd>`,
          )}</dl>
        </section>`,
      ort,
    );
  };

  const kameraAus = () => {
    for (const spur of strom?.getTracks() ?? []) spur.stop();
    strom = undefined;
  };

  async function kamera(meiner: number) {
    const video = bau('video', { autoplay: true, muted: true, playsinline: true });
    // Browsers hold back a video that starts by itself unless it is muted, and on an existing
    // element this property decides, not the attribute.
    video.muted = true;
    malen({ inhalt: html`${video}<b class="live">LIVE</b>` });
    try {
      const neu = await navigator.mediaDevices.getUserMedia({ video: true });
      // Permission may come after the operator has moved on. `kameraAus` cannot know this stream,
      // so it has to be stopped here, or the camera would stay on.
      if (meiner !== durchgang) {
        for (const spur of neu.getTracks()) spur.stop();
        return;
      }
      strom = neu;
      // The size of the picture is not known before its metadata are there.
      video.addEventListener('loadedmetadata', () => {
        if (meiner === durchgang) malen({ fuss: `${video.videoWidth} × ${video.videoHeight}` });
      });
      video.srcObject = neu;
    } catch {
      if (meiner !== durchgang) return;
      malen({
        inhalt: wort('Keine Kamera erreichbar'),
        fuss: 'Kamera nicht verbunden oder Zugriff verweigert',
      });
    }
  }

  async function druck(meiner: number) {
    // The last sheet stays until the next one is drawn.
    if (bild.titel !== DRUCKTITEL) {
      malen({
        titel: DRUCKTITEL,
        inhalt: wort('Druckbild wird gezeichnet …'),
        fuss: 'Druckbild der aktiven Vorlage',
      });
    }
    // Each change raises the number, so of several within the pause only the last one gets as far
    // as loading and drawing.
    await warten(TIPPPAUSE);
    if (meiner !== durchgang) return;
    // On failure only the content is replaced; title and foot stay as they were.
    const neu = await druckbild().catch(() => ({ inhalt: wort('Vorlage nicht lesbar') }));
    if (meiner === durchgang) malen(neu);
  }

  // Asked once per place, not at each change of area; until then the placeholder row stands there.
  befund().then((neue) => {
    punkte = neue;
    malen();
  });

  return (bereich: Bereich | null): void => {
    // A running camera needs no second start for every change beside it.
    if (bereich?.id === 'kamera' && strom) return;
    // The number rises before anything else, even without an area, so that a camera or sheet still
    // pending finds itself outdated.
    const meiner = ++durchgang;
    kameraAus();
    if (!bereich) return;
    if (bereich.id === 'druck' || bereich.id === 'editor') {
      druck(meiner);
      return;
    }
    // Drawn before the camera starts, since `kamera` replaces only the content and relies on this
    // title. Where the browser offers no `mediaDevices`, as on a page without a secure context,
    // this picture simply stays.
    malen(eintrag(FESTE, bereich.id)?.(wert) ?? livebild(bereich));
    if (bereich.id === 'kamera' && navigator.mediaDevices) kamera(meiner);
  };
}
