/** The sheet on which a guest gets pictures of the gallery as one for a story. */
import { apfelweg } from '../../gaeste/seite/apfelweg.ts';
import { bau, element } from '../../seite/bau.ts';
import type { Galeriebild } from '../gemeinsam/projekt.ts';
import { VlStory } from '../public/galerie-story.ts';
import { abgebrochen, galerie, grosseAdresse, hinweis, RUHIG, teilbar } from './lage.ts';

/**
 * How long the sheet keeps the class `geht` before it is really closed. With reduced motion it
 * closes at once.
 */
const HINAUS_MS = 380;

/**
 * The finished story as a file for sharing and as an object URL for the picture and the download
 * link. Undefined while a story is being made and after it was discarded.
 */
let fertig: { bild: File; adresse: string } | undefined;
/** Counts the stories, so that one that comes too late finds its sheet closed. */
let nummer = 0;

const blatt = () => element<HTMLDialogElement>('story');

/**
 * "Anna & Ben!" loses its signs, then the gap becomes one hyphen: "anna-ben-story.jpg". A title of
 * signs alone gives "story-story.jpg".
 */
function dateiname(titel: string): string {
  const name = titel
    .replace(/[^\w äöüÄÖÜß-]/g, '')
    .trim()
    .replace(/\s+/g, '-');
  return `${name.toLowerCase() || 'story'}-story.jpg`;
}

/**
 * Runs on opening and on closing. The raised number tells a story still in the making that nobody
 * waits for it, and the object URL is revoked because the browser would otherwise keep the picture
 * in memory.
 */
function verwerfen(): void {
  nummer++;
  if (fertig) URL.revokeObjectURL(fertig.adresse);
  fertig = undefined;
  element<HTMLButtonElement>('storyteilen').disabled = true;
  element('storyspeichern').removeAttribute('href');
}

function schliessen(): void {
  verwerfen();
  blatt().classList.add('geht');
  const weg = () => {
    blatt().classList.remove('geht');
    blatt().close();
  };
  if (RUHIG) weg();
  else setTimeout(weg, HINAUS_MS);
}

/** Makes a story of the first three of these pictures. */
export async function storyOeffnen(bilder: readonly Galeriebild[], zeile?: string): Promise<void> {
  verwerfen();
  const diese = nummer;
  element('storybild').replaceChildren(
    bau(
      'span',
      { class: 'entwurf' },
      bau('span', { class: 'nur-vorlesen' }, 'Story wird gestaltet …'),
    ),
  );
  if (!blatt().open) blatt().showModal();
  // Videos go before the cut, so a video followed by three photos still gives three photos.
  const fotos = bilder.filter(({ type }) => type !== 'video').slice(0, 3);
  if (fotos.length === 0) {
    // Closing comes first: `hinweis` passes over a dialog with the class `geht`, so the line does
    // not vanish with the sheet.
    schliessen();
    hinweis('Für die Story braucht es ein Foto.');
    return;
  }
  const { layout, marke, oberzeile, stil } = galerie.jetzt;
  const titel = galerie.jetzt.titel || 'Unsere Bilder';
  try {
    const bild = await VlStory.bauen({
      bilder: fotos.map(grosseAdresse),
      titel,
      oberzeile,
      zeile,
      marke: marke?.name,
      motiv: stil?.motiv,
      layout: layout?.art,
    });
    // During the wait the sheet may have been closed or another story begun. Checked before the
    // object URL is made, as a late one would overwrite the newer story's.
    if (diese !== nummer) return;
    const name = dateiname(titel);
    const adresse = URL.createObjectURL(bild);
    fertig = { bild: new File([bild], name, { type: 'image/jpeg' }), adresse };
    element('storybild').replaceChildren(bau('img', { src: adresse, alt: `Story: ${titel}` }));
    element<HTMLButtonElement>('storyteilen').disabled = false;
    Object.assign(element<HTMLAnchorElement>('storyspeichern'), { href: adresse, download: name });
  } catch (fehler) {
    // A late failure stays silent, or it would close the sheet of a newer story.
    if (diese !== nummer) return;
    console.warn(fehler);
    schliessen();
    hinweis('Die Story ließ sich nicht erstellen.');
  }
}

async function teilen(): Promise<void> {
  if (!fertig) return;
  const { bild } = fertig;
  if (teilbar(bild)) {
    try {
      await navigator.share({ files: [bild] });
      return;
    } catch (fehler) {
      // The guest closed the system's share dialog, so nothing is saved instead. Other errors go
      // on to the download.
      if (abgebrochen(fehler)) return;
    }
  }
  element('storyspeichern').click();
  hinweis('Gespeichert. Jetzt in Instagram oder WhatsApp als Story wählen.');
}

export function storyEinrichten(): void {
  element('storyteilen').onclick = teilen;
  // Browsers offer sharing only in a secure context. Saving works without it.
  element('storyteilen').hidden = !isSecureContext;
  element('storyweg').textContent = apfelweg('image');
  // Escape would close the dialog at once, without discarding the story or showing the way out.
  blatt().addEventListener('cancel', (ereignis) => {
    ereignis.preventDefault();
    schliessen();
  });
  element('storyzu').onclick = schliessen;
  blatt().addEventListener('click', ({ target }) => {
    // A click on the backdrop has the dialog itself as its target, one on the content an element
    // inside.
    if (target === blatt()) schliessen();
  });
}
