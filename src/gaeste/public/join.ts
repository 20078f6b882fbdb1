/** Where guests send a photo from their phone straight to the wall. */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { bau, element } from '../../seite/bau.ts';
import { adresseAlsDatei, fotoLesen } from '../../seite/bilddatei.ts';
import { gibtEs, grundVon } from '../../seite/netz.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { insAlbum } from '../seite/abend.ts';
import { dateiwahl } from '../seite/dateiwahl.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { insBild } from '../seite/insbild.ts';
import { werkstueck } from '../seite/werkstueck.ts';
import { absage } from '../seite/zustellen.ts';
import '../seite/uebersetzen.ts';

const KANTE = 1920;
const GUETE = 0.88;

/** The photo as a data address; empty for none. */
const mitbringsel = werkstueck('join', { foto: '' });
const knopf = element<HTMLButtonElement>('senden');
const datei = element<HTMLInputElement>('datei');
/** Each part finds its English by itself. */
function melden(...teile: string[]) {
  element('meldung').replaceChildren(...teile);
  insBild(element('meldung'));
}
const nurZeigen = (id: 'bogen' | 'fertig' | 'aus') => {
  for (const teil of ['bogen', 'fertig', 'aus']) element(teil).hidden = teil !== id;
};

/**
 * Draws from the draft and can be called at any time: the old picture goes first, so there is at
 * most one, and the button shows only with a photo to send.
 */
function fotoZeigen() {
  const { foto } = mitbringsel.stand;
  const flaeche = element('flaeche');
  flaeche.querySelector('img')?.remove();
  if (foto) datei.before(bau('img', { src: foto, alt: '' }));
  knopf.hidden = !foto;
}

function lesend(liest: boolean) {
  element('flaeche').classList.toggle('liest', liest);
  element('moment').hidden = !liest;
  datei.disabled = liest;
}

async function fotoNehmen(gewaehlt: File) {
  melden();
  // The button is hidden while reading, because the draft still holds the former photo until
  // aendern has run.
  knopf.hidden = true;
  lesend(true);
  try {
    mitbringsel.aendern({ foto: await fotoLesen(gewaehlt, KANTE, GUETE) });
  } catch (fehler) {
    melden(window.t('join.err'), grundVon(fehler));
  }
  // Reached after a failure too. The draft then still has the photo from before, so picture and
  // button return next to the error message.
  lesend(false);
  fotoZeigen();
  if (!knopf.hidden) insBild(knopf);
}

function sperren(gesperrt: boolean) {
  knopf.disabled = gesperrt;
  datei.disabled = gesperrt;
  knopf.textContent = window.t(gesperrt ? 'join.sending' : 'join.send');
}

async function abschicken() {
  melden();
  sperren(true);
  try {
    const { photo } = await mitbringsel.abschicken<Photoantwort>(
      '/api/photos?source=guest',
      adresseAlsDatei(mitbringsel.stand.foto),
      (sicher) => melden(window.t(sicher ? 'common.wartet' : 'common.offenlassen')),
    );
    // The album goes by the name that the box gave the photo, which is known only from its answer.
    insAlbum(photo.name, 'hoch');
    melden();
    nurZeigen('fertig');
    element('fertig').querySelector('h2')?.focus();
  } catch (fehler) {
    melden(window.t('join.err'), absage(fehler, 'Upload fehlgeschlagen'));
  } finally {
    sperren(false);
  }
}

async function beginnen() {
  dateiwahl('datei', fotoNehmen);
  knopf.onclick = abschicken;
  element('nochmal').onclick = () => {
    fotoZeigen();
    nurZeigen('bogen');
  };
  const unterwegs = await mitbringsel.wiederfinden();
  fotoZeigen();
  // While the box is asked, no other photo may take the place of the one on its way.
  if (unterwegs) sperren(true);
  const offer = (await einstellungen('offer'))?.offer;
  // Without an answer offer is undefined and the form stays usable; only an explicit false shows
  // the closed view. This return also comes before the sending below, so a photo found again isn't
  // sent then.
  if (offer?.guestUpload === false) return nurZeigen('aus');
  // Not awaited, so looking for the gallery doesn't hold up a photo that is still to be sent. The
  // link needs both: the page exists and the offer doesn't rule it out.
  gibtEs('/gallery.html').then((da) => {
    element('galerie').hidden = !da || offer?.gallery === false;
  });
  if (unterwegs) await abschicken();
}
beginnen();
