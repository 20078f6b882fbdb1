/** A slim upright screen beside the dance floor, with the newest pictures. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { bau, element } from '../../seite/bau.ts';
import { masse } from '../../seite/bild.ts';
import { lesen } from '../../seite/netz.ts';
import { type Foto, fotobestand } from '../seite/fotos.ts';
import { kachelbild } from '../seite/kachelbild.ts';
import { laufbandZeigen } from '../seite/laufband.ts';
import { leitung } from '../seite/leitung.ts';
import { optikFolgen } from '../seite/optik.ts';
import { qrCode, ZUM_MITMACHEN } from '../seite/qr.ts';
import { dauerschirm } from '../seite/schirm.ts';
import { titelEinpassen } from '../seite/titel.ts';

const MAX_CARDS = 4;
const PRODUKT = 'Velmaris';

/**
 * Kept before the first settings arrive, because a brand name of one's own overwrites the element
 * and the lettering must be able to return.
 */
const wortmarke = element('titel').innerHTML;

function anwenden({ brandName, eventName = '', logo, ticker }: Partial<Settings>) {
  const titel = element('titel');
  titel.hidden = Boolean(logo);
  if (brandName && brandName !== PRODUKT) titel.textContent = brandName;
  else titel.innerHTML = wortmarke;
  element('feier').textContent = eventName;
  laufbandZeigen((ticker?.enabled && ticker.text) || '');
}

const bestand = fotobestand();
const karten = element('karten');
let gelegt = 0;
const karteVon = (name: string) =>
  [...karten.children].find((karte) => (karte as HTMLElement).dataset.name === name);

/** Lays a picture before an older one. */
function auflegen(foto: Foto, vor: Element | null) {
  if (karteVon(foto.name)) return;
  const bild = kachelbild(foto, karten.clientWidth);
  if (bild instanceof HTMLVideoElement) bild.autoplay = true;
  // Hands the proportions to the stylesheet: 1200 by 800 gives 1.5. They are known only once the
  // file has begun to arrive.
  const messen = () => {
    const [breite, hoehe] = masse(bild);
    bild.style.setProperty('--form', String(breite / hoehe));
  };
  // Images report with the first event, videos with the second.
  for (const da of ['load', 'loadedmetadata']) bild.addEventListener(da, messen);
  // The counter runs over all cards ever laid, not over their places: the first goes right, the
  // second left. A card keeps its side when newer ones push it down.
  const lage = gelegt++ % 2 ? 'karte links' : 'karte rechts';
  const angaben = { class: lage, 'data-name': foto.name, 'data-zeit': foto.time };
  karten.insertBefore(bau('figure', angaben, bild), vor);
}

/** What is not among the newest any more goes, and what belongs here is laid in its place. */
function angleichen() {
  const neueste = bestand.fotos.slice(0, MAX_CARDS);
  // Copied first, because children is a live list that would shift under the loop as cards are
  // removed.
  for (const karte of [...karten.children] as HTMLElement[]) {
    const { name, zeit } = karte.dataset;
    // Name and time must both agree, so a picture made anew under its old name is taken off and
    // laid again. Data attributes are text, hence the conversion of the time.
    if (!neueste.some((foto) => foto.name === name && String(foto.time) === zeit)) karte.remove();
  }
  // Runs from newest to oldest. With A, B, C, D on the screen and N arriving, D has just gone; N
  // is laid before A, and the other three are found by name and skipped.
  for (const [i, foto] of neueste.entries()) auflegen(foto, karten.children[i] ?? null);
}

const qr = element('qr');
const qrLesen = qrCode(qr.querySelector('img')!, 300, ZUM_MITMACHEN, (da) => {
  qr.hidden = !da;
});
// Reading again after a break goes through the same angleichen as a single message, so cards that
// still belong stay untouched.
leitung({
  rolle: 'pillar',
  async lesen() {
    const [settings] = await Promise.all([
      lesen<Partial<Settings>>(
        '/api/settings?nur=logo,brandName,eventName,ticker,optik,optikEigen',
      ),
      bestand.lesen(),
      qrLesen(),
    ]);
    anwenden(settings);
    angleichen();
    optikFolgen(settings);
    window.VlMarke?.neu();
  },
  hoeren: {
    photo({ photo }) {
      if (bestand.neu(photo)) angleichen();
    },
    remove({ name }) {
      bestand.entfernen(name);
      angleichen();
    },
  },
});
for (const id of ['titel', 'feier']) titelEinpassen(element(id));
dauerschirm();
