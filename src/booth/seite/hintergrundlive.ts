/**
 * The backdrop in the live picture: it lies over the camera's, with a hole where people are. The
 * picture keeps its pace; the hole follows as often as the computer manages. A slow one shows the room.
 */
import { menschenBereit, menschenIn } from '../../masken/seite/menschen.ts';
import { element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { leeren, stiftVon } from '../../seite/leinwand.ts';
import { durchFilter } from '../../seite/malfilter.ts';
import { spiegelbild } from './bildquelle.ts';
import { lookAufBild } from './filterwahl.ts';
import {
  alsFilm,
  geladeneKulisse,
  kulisse,
  ohneTuch,
  type Verfahren,
  verfahren,
} from './hintergrund.ts';
import { leinwand } from './leinwand.ts';
import { cam } from './live.ts';
import { istAktiv } from './schirme.ts';
import { booth } from './stand.ts';
import { anStation } from './stationen.ts';

/** As wide as the model looks at it. */
const MASKE_PX = 256;
const PAUSE_MS = 60;
/** By then people have moved away from under their hole. */
const ZU_ALT_MS = 400;
/** After a late answer the room stays for a while, so that the picture doesn't flicker. */
const SCHONZEIT_MS = 4000;

const ebene = element<HTMLCanvasElement>('hintergrundLive');
const raumZeigen = () => leeren(stiftVon(ebene));

/** The backdrop with the guest's filter, made anew only when one of them changes. */
let bemalt: { von: readonly unknown[]; bild: HTMLCanvasElement } | undefined;

function bemalteKulisse(art: Verfahren): HTMLCanvasElement {
  const { width, height } = ebene;
  const { filter, lookWahl } = booth;
  const bild = geladeneKulisse();
  const von = [art, width, height, bild, filter, lookWahl];
  if (!bemalt || von.some((wert, i) => wert !== bemalt!.von[i])) {
    bemalt = { von, bild: lookAufBild(kulisse(width, height, bild, art), filter, lookWahl) };
  }
  return bemalt.bild;
}

/** Lays the backdrop around the people; answers whether they were found in time. */
async function umstellen(art: Verfahren): Promise<boolean> {
  const massstab = MASKE_PX / cam.videoWidth;
  const klein = spiegelbild(cam, massstab);
  const suche = art === 'modell' ? menschenIn(klein) : ohneTuch(klein);
  const maske = await Promise.race([suche, warten(ZU_ALT_MS)]);
  if (!maske) {
    raumZeigen();
    await suche;
    return false;
  }
  // Laid over a larger picture, a hard edge would show its steps.
  const [weich, pinsel] = leinwand(klein.width, klein.height);
  durchFilter(pinsel, 'blur(1px)', () => pinsel.drawImage(maske, 0, 0));

  const [breite, hoehe] = [klein.width / massstab, klein.height / massstab].map(Math.round);
  if (ebene.width !== breite || ebene.height !== hoehe) {
    Object.assign(ebene, { width: breite, height: hoehe });
  }
  const stift = stiftVon(ebene);
  stift.globalCompositeOperation = 'copy';
  stift.drawImage(bemalteKulisse(art), 0, 0);
  stift.globalCompositeOperation = 'destination-out';
  stift.drawImage(weich, 0, 0, ebene.width, ebene.height);
  return true;
}

const verlangt = () => (cam.videoWidth && !alsFilm() ? verfahren() : null);
const posiert = () => istAktiv('liveScreen') || istAktiv('countScreen');

let laeuft = false;

async function begleiten(): Promise<void> {
  if (laeuft) return;
  laeuft = true;
  try {
    while (posiert()) {
      const art = verlangt();
      if (!art) raumZeigen();
      const rechtzeitig = !art || (await umstellen(art));
      await warten(rechtzeitig ? PAUSE_MS : SCHONZEIT_MS);
    }
  } finally {
    laeuft = false;
    raumZeigen();
  }
}

anStation('schirm', () => (posiert() ? begleiten() : raumZeigen()));
// The model is loaded before a guest comes.
anStation('einstellungen', () => {
  if (verfahren() === 'modell') menschenBereit();
});
