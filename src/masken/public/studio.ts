/** The effect studio: an operator paints a photo, changes its background, and hands it on. */
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { bildLaden } from '../../seite/bild.ts';
import '../../animationen/public/materialien.ts';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { zustand } from '../../seite/public/icons.ts';
import { HINTERGRUENDE, hintergrundbild } from '../seite/studio/hintergruende.ts';
import { effekte } from './effekte.ts';

HuelleCockpit({ titel: 'Effekt-Studio', beiwerk: 'Kunststil und Hintergrund' });
document.title = 'Effekt-Studio — velmaris';

/**
 * JPEG quality on a scale from 0 to 1, shared by uploads and the saved file.
 */
const GUETE = 0.92;
const FOTO_FEHLT = 'Bitte zuerst ein Foto wählen.';
/**
 * Pairs of the button's label and the prompt that is sent to the box.
 */
const KI_STILE = [
  ['Anime', 'anime style portrait, vibrant colors, soft painted look'],
  ['Spielplakat', 'video game poster art style, bold outlines, cel shaded'],
  ['Cyberpunk', 'cyberpunk neon portrait, futuristic, moody lighting'],
  ['Cartoon', '3d animated cartoon style portrait'],
  ['Ölbild', 'post-impressionist oil painting style, thick swirling brush strokes'],
  ['Comic', 'american comic book style, halftone, ink outlines'],
] as const;

/**
 * The photo as it was loaded. Styles and backgrounds start from it, so they replace each other
 * instead of adding up.
 */
let original: HTMLImageElement | null = null;
/**
 * The canvas on show. Materials and AI styles work on it, and it is what gets saved, uploaded or
 * printed.
 */
let ergebnis: HTMLCanvasElement | null = null;

const sagen = (text: string, art?: string): void => {
  if (art) zustand(element('stand'), art, text);
  else element('stand').textContent = text;
};

/**
 * Sets the result and the stage together; changing just one would let the saved picture differ
 * from the visible one.
 */
function zeigen(bild: HTMLCanvasElement): void {
  ergebnis = bild;
  element('buehne').replaceChildren(bild);
}

/** Marks one button of a group, or none. */
function markieren(gruppe: string, gewaehlt?: Element): void {
  // Without `gewaehlt` no button is equal to it, so the whole group is released.
  for (const knopf of element(gruppe).children) {
    knopf.setAttribute('aria-pressed', String(knopf === gewaehlt));
  }
}
const GRUPPEN = ['stile', 'hintergruende', 'materialien', 'kiStile'];
const allesLoesen = (): void => {
  for (const gruppe of GRUPPEN) markieren(gruppe);
};

let arbeitet = false;

/** One thing at a time: everything else waits, and a failure leaves the picture as it was. */
async function arbeiten(text: string, tun: () => Promise<void> | void): Promise<void> {
  // A call during other work is dropped, not queued.
  if (arbeitet) return;
  arbeitet = true;
  element('studio').setAttribute('aria-busy', 'true');
  sagen(text);
  try {
    // The words are on the screen before the work takes the page's time.
    await warten(30);
    await tun();
    // Clears the line only if it still shows the starting words. A message that `tun` has set
    // itself, such as "Gedruckt.", stays.
    if (element('stand').textContent === text) sagen('');
  } catch (fehler) {
    sagen(grundVon(fehler), 'schlecht');
  } finally {
    // Runs after a failure too; otherwise every later click would be ignored.
    arbeitet = false;
    element('studio').removeAttribute('aria-busy');
  }
}

// Choosing a photo

async function oeffnen(datei: File): Promise<void> {
  if (arbeitet) return;
  const adresse = URL.createObjectURL(datei);
  try {
    // Assigned only after loading succeeds, so an unreadable file leaves the earlier photo in
    // place.
    original = await bildLaden(adresse);
    zuruecksetzen();
  } catch {
    sagen('Dieses Bild kann der Browser nicht öffnen.', 'schlecht');
  } finally {
    // The address is needed only while loading, and is released whether that worked or not.
    URL.revokeObjectURL(adresse);
  }
}

function zuruecksetzen(): void {
  if (!original || arbeitet) return;
  // A fresh copy, so the loaded photo itself is never painted on.
  zeigen(effekte.toCanvas(original));
  allesLoesen();
  sagen('');
}

const datei = element<HTMLInputElement>('datei');
datei.addEventListener('change', () => {
  const [gewaehlt] = datei.files ?? [];
  // The same file can be chosen again.
  datei.value = '';
  if (gewaehlt) oeffnen(gewaehlt);
});
element('waehlen').addEventListener('click', () => datei.click());
// The stage opens the file dialog only as long as there is no photo.
element('buehne').addEventListener('click', () => original || datei.click());
// Without this the browser doesn't accept the drop, and the handler below would not be called.
document.addEventListener('dragover', (ereignis) => ereignis.preventDefault());
document.addEventListener('drop', (ereignis) => {
  ereignis.preventDefault();
  const [gezogen] = ereignis.dataTransfer?.files ?? [];
  // Only the first dropped file counts; anything but an image is ignored without a message.
  if (gezogen?.type.startsWith('image/')) oeffnen(gezogen);
});

// What can be done with it

function taste(
  gruppe: string,
  inhalt: Node | string,
  beiKlick: (k: HTMLButtonElement) => void,
  attribute: Record<string, string> = {},
): void {
  // `attribute` comes last and can therefore override the defaults.
  const k = bau('button', { type: 'button', 'aria-pressed': 'false', ...attribute }, inhalt);
  k.addEventListener('click', () => beiKlick(k));
  element(gruppe).append(k);
}

interface Werkzeug<B> {
  /** What it works on, once there is something. */
  bild: () => B | null;
  text: string;
  /**
   * May return a promise; werkzeug awaits it before it marks the button.
   */
  tun: (bild: B) => unknown;
}

/**
 * Adds a button that runs one tool through arbeiten, and so never beside another.
 */
function werkzeug<B>(
  gruppe: string,
  inhalt: Node | string,
  { bild, text, tun }: Werkzeug<B>,
  attribute?: Record<string, string>,
): void {
  const anwenden = (k: HTMLButtonElement) => {
    // Asked at the click, not when the button is built, because the photo arrives later and the
    // result keeps changing.
    const worauf = bild();
    if (!worauf) return sagen(FOTO_FEHLT);
    arbeiten(text, async () => {
      await tun(worauf);
      // Comes after `tun` for two reasons: a failed run leaves the old marks, and styles and
      // backgrounds release all groups inside `tun`, which would wipe out a mark set earlier.
      markieren(gruppe, k);
    });
  };
  taste(gruppe, inhalt, anwenden, attribute);
}
const vomOriginal = () => original;
const vomErgebnis = () => ergebnis;

for (const { id, name } of effekte.styleList()) {
  werkzeug('stile', name, {
    bild: vomOriginal,
    text: 'Wird gemalt …',
    tun(bild) {
      zeigen(effekte.stylize(bild, id));
      allesLoesen();
    },
  });
}

for (const hintergrund of HINTERGRUENDE) {
  // A string serves as CSS background for a small element; anything else goes into the button as
  // it is.
  const muster = hintergrundbild(hintergrund);
  const bild = typeof muster === 'string' ? bau('i', { style: `background:${muster}` }) : muster;
  const { name } = hintergrund;
  werkzeug(
    'hintergruende',
    bild,
    {
      bild: vomOriginal,
      text: 'KI stellt frei … (einmalig Modell laden)',
      async tun(bild) {
        // Asks for the background again at the click instead of passing on the one that sits in
        // the button.
        zeigen(await effekte.replaceBackground(bild, hintergrundbild(hintergrund)));
        allesLoesen();
      },
    },
    { 'aria-label': `Hintergrund ${name}`, title: name },
  );
}

// The list comes from a global that may be absent; then the group gets no buttons.
for (const { id, name } of window.VelmarisMaterials?.list() ?? []) {
  werkzeug('materialien', name, {
    bild: vomErgebnis,
    text: 'Material wird gelegt …',
    // Works on the result, so a second material goes on top of the first. Marks in other groups
    // stay, as their effect is still in the picture.
    tun: (bild) => zeigen(window.VelmarisMaterials!.apply(bild, id)),
  });
}

// What the box does with it

interface Antwort {
  ok?: boolean;
  error?: string;
  image?: string;
}

/** Sends the picture that shows; a refusal fails with the box's own words. */
async function schicken(
  adresse: string,
  bild: HTMLCanvasElement,
  zusatz: object,
  sonst: string,
): Promise<Antwort> {
  const antwort = await fetch(adresse, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ image: bild.toDataURL('image/jpeg', GUETE), ...zusatz }),
  });
  // An answer that isn't JSON, say an HTML error page, becomes an empty object and fails in the
  // next line with the text from `sonst`. The `ok` field decides, not the HTTP status.
  const inhalt = await antwort.json<Antwort>().catch((): Antwort => ({}));
  if (!inhalt.ok) throw new Error(inhalt.error || sonst);
  return inhalt;
}

async function kiMalen(bild: HTMLCanvasElement, prompt: string): Promise<void> {
  const { image = '' } = await schicken('/api/aiart', bild, { prompt }, 'Fehler');
  // Replaces the loading error with words the operator can understand, as arbeiten shows the
  // failure.
  const gemalt = await bildLaden(image).catch(() => {
    throw new Error('KI-Bild konnte nicht geladen werden.');
  });
  // Goes through toCanvas, so a large answer is shrunk to the same longest side as every other
  // picture.
  zeigen(effekte.toCanvas(gemalt));
}

/**
 * Adds buttons on each call without removing earlier ones, so it may run only once per page.
 */
function kiAnbieten(an: boolean): void {
  element('kiHinweis').hidden = an;
  for (const [name, prompt] of KI_STILE) {
    if (an) {
      werkzeug('kiStile', name, {
        bild: vomErgebnis,
        text: 'KI malt … (kann etwas dauern)',
        tun: (bild) => kiMalen(bild, prompt),
      });
    } else {
      // A plain button without a tool: it explains what is missing even when no photo has been
      // chosen.
      taste('kiStile', name, () =>
        sagen('KI-Kunst ist nicht eingerichtet (Einstellungen → KI-Kunst).'),
      );
    }
  }
}

/** A button below the picture. */
function handlung(id: string, text: string, tun: (bild: HTMLCanvasElement) => unknown): void {
  element(id).addEventListener('click', () => {
    // Held from the moment of the click, since arbeiten pauses briefly before it calls `tun`.
    const bild = ergebnis;
    if (!bild) return sagen(FOTO_FEHLT);
    arbeiten(text, async () => void (await tun(bild)));
  });
}
element('original').addEventListener('click', zuruecksetzen);
handlung('speichern', '', (bild) => {
  const link = bau('a', {
    href: bild.toDataURL('image/jpeg', GUETE),
    download: 'velmaris-effekt.jpg',
  });
  // The link needn't be part of the page; clicking it starts the download.
  link.click();
});
handlung('galerie', 'Wird hochgeladen …', async (bild) => {
  await schicken('/api/photos', bild, { source: 'studio' }, 'Upload fehlgeschlagen');
  // Set inside the work, so it differs from the starting text and arbeiten leaves it standing.
  sagen('In der Galerie & auf der Foto-Wall!', 'gut');
});
handlung('drucken', 'Wird gedruckt …', async (bild) => {
  await schicken('/api/print', bild, {}, 'Druckfehler');
  sagen('Gedruckt.', 'gut');
});

/**
 * Both requests run side by side. Everything above is already wired up, so the studio can be used
 * before the answers arrive.
 */
const [einstellungen, info] = await Promise.all([
  holen<Settings>('/api/settings'),
  holen<Boxinfo>('/api/info'),
]);
// Printing shows only on a clear yes; without an answer the button stays hidden.
element('drucken').hidden = info?.canPrint !== true;
// Without settings there are no AI buttons at all, just the hint. With AI switched off the buttons
// do appear, but only explain.
if (einstellungen) kiAnbieten(einstellungen.aiArt?.enabled === true);
else element('kiHinweis').hidden = false;
