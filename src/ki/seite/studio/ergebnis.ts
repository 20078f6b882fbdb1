/** Takes the edited photo away: as a file, or into the box's gallery. */
import { html } from 'lit-html';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import type { Photoantwort } from '../../../fotos/gemeinsam/foto.ts';
import { element } from '../../../seite/bau.ts';
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { grundVon, senden } from '../../../seite/netz.ts';
import type { buehne } from './buehne.ts';
import type { fotos } from './fotos.ts';
import type { InKette } from './kette.ts';
import { rechne } from './rechnen.ts';
import { type Studio, veraendert } from './studio.ts';

/**
 * The size handed to rechne for saving, where the stage uses BUEHNE. A saved picture is therefore
 * computed anew and not copied from the screen.
 */
const SEITE = 2400;
const GUETE = 0.92;
const FLUG_MS = 700;

interface Umfeld {
  inKette: InKette;
  studio: Studio;
  buehne: Pick<ReturnType<typeof buehne>, 'abbild'>;
  fotos: Pick<ReturnType<typeof fotos>, 'dazulegen'>;
}

/**
 * toBlob reports a failure by giving null. Here that becomes a rejection, so the callers' catch
 * can show the message.
 */
const alsJpeg = (flaeche: HTMLCanvasElement): Promise<Blob> =>
  new Promise((fertig, scheitern) =>
    flaeche.toBlob(
      (datei) => (datei ? fertig(datei) : scheitern(new Error('Für das Bild fehlt Speicher.'))),
      'image/jpeg',
      GUETE,
    ),
  );

/** The saved picture lands where it can be found from now on. */
async function fliegen({ bild, ort }: { bild: HTMLCanvasElement; ort: DOMRect }): Promise<void> {
  // Without the flight the copy never enters the page, so nothing has to be removed.
  if (bewegungRuht()) return;
  const { left, top } = element('streifen').getBoundingClientRect();
  bild.className = 'st-flug';
  // Lays the copy exactly over the stage's picture, in the window's coordinates.
  Object.assign(bild.style, {
    left: `${ort.left}px`,
    top: `${ort.top}px`,
    width: `${ort.width}px`,
    height: `${ort.height}px`,
  });
  document.body.append(bild);
  // Distances count from the stage's picture. With the picture at 300/100 and 660 high, and the
  // strip at 20/800, this moves it by -170/712 and scales it by 0.1, to a height of 66.
  const ziel = `translate(${left + 110 - ort.left}px, ${top + 12 - ort.top}px) scale(${66 / ort.height})`;
  // The empty first keyframe stands for the style the copy has at the start.
  const flug = bild.animate([{}, { transform: ziel, opacity: 0.4 }], {
    duration: FLUG_MS,
    easing: 'ease-in-out',
  });
  // The promise rejects when an animation is cancelled. Swallowing that makes sure the copy is
  // still removed and the saving goes on.
  await flug.finished.catch(() => {});
  bild.remove();
}

export function ergebnis({ inKette, studio, buehne, fotos }: Umfeld) {
  let speichert = false;

  async function vollErgebnis(): Promise<Blob> {
    const { foto, amFoto } = studio;
    // Both callers run this inside a try and show the text as a message.
    if (!foto) throw new Error('Erst ein Foto wählen');
    const { flaeche } = await inKette(() => rechne(amFoto.kunst?.bild ?? foto.bild, amFoto, SEITE));
    return alsJpeg(flaeche);
  }

  async function mitnehmen() {
    try {
      // The first ten characters are year, month and day, counted in UTC.
      const tag = new Date().toISOString().slice(0, 10);
      herunterladen(await vollErgebnis(), `velmaris-studio-${tag}.jpg`);
    } catch (fehler) {
      meldung(grundVon(fehler), 'warn');
    }
  }

  async function inDieGalerie() {
    // Both refusals come before speichert is set, so they leave the button as it was.
    if (!studio.foto) return meldung('Erst ein Foto wählen', 'warn');
    if (!veraendert(studio.amFoto)) return meldung('Am Foto ist noch nichts verändert', 'warn');
    speichert = true;
    studio.tafelnAuffrischen();
    try {
      const image = await dateiAlsAdresse(await vollErgebnis());
      const { photo } = await senden<Photoantwort>('/api/photos', 'POST', {
        image,
        source: 'studio',
      });
      // The flight starts only once the box has accepted the picture. The count and the new tile
      // follow after it, so the tile appears when the copy has arrived.
      await fliegen(buehne.abbild());
      studio.zahlen.fotos++;
      fotos.dazulegen(photo.url);
      // The new tile goes to the front of its list, so the strip moves back to its start.
      element('streifen').scrollTo({ left: 0, behavior: 'smooth' });
      meldung('In der Galerie. Gäste sehen es sofort.');
    } catch (fehler) {
      // An error without words of its own gets a general sentence.
      meldung(
        fehler instanceof Error && fehler.message ? grundVon(fehler) : 'Speichern ging nicht',
        'fehler',
      );
    } finally {
      // Runs after a failure too; otherwise the button would stay disabled.
      speichert = false;
      studio.tafelnAuffrischen();
    }
  }

  return {
    knoepfe: () => html`
      <button type="button" class="knopf knopf--still knopf--symbol" aria-label="Ergebnis herunterladen"
        title="Ergebnis herunterladen" @click=${mitnehmen}>${zeichen('herunter')}</button>
      <button type="button" class="knopf knopf--haupt" title="Ergebnis in die Galerie der Box legen"
        ?disabled=${speichert} aria-busy=${speichert ? 'true' : 'false'} @click=${inDieGalerie}>In die Galerie</button>`,
  };
}
