/** The card on the table, whose code leads a guest's phone to the camera. */
import { html } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import type { Speicherantwort } from '../../../einstellungen/gemeinsam/antworten.ts';
import { geaendert } from '../../../gemeinsam/vergleich.ts';
import { herunterladen } from '../../../seite/herunterladen.ts';
import { stiftVon } from '../../../seite/leinwand.ts';
import { senden } from '../../../seite/netz.ts';
import { gehaeuse } from '../../gemeinsam/gehaeuse.ts';
import { bilderzahl, type Kameraansicht } from '../../gemeinsam/kamera.ts';
import { zeitpunkt } from '../gast/termin.ts';
import { musterMalen } from '../muster.ts';
import { type Lage, versuchen } from './lage.ts';

/** A6 at 300 dots per inch. */
const [B, H] = [1240, 1748];
/**
 * Upper edge of the coloured band, at about 1294 of 1748 pixels. The band is 0.12 of the height,
 * so it ends near 1503, and the lines about film and code stand below it.
 */
const BAND = 0.74 * H;

/** The same on all cards. */
const texte = { marke: '', titel: 'Einwegkamera', unter: 'QR scannen und losknipsen' };
/** As the box has them. */
let gemerkte = { ...texte };

/** Takes over what the box has; what was typed since `bisher` stays. */
export function texteUebernehmen(vonBox?: Partial<typeof texte>, bisher = texte): void {
  // `gemerkte` takes the box's values alone, so that merken can later tell what is still unsaved.
  gemerkte = { ...gemerkte, ...vonBox };
  // Later sources win, so text typed since `bisher` covers the box's answer. If "A" was sent and
  // "B" typed meanwhile, "B" stays in the field. With the default, `texte` is compared with itself
  // and nothing counts as typed. The object is filled, not replaced, because the inputs share it.
  Object.assign(texte, gemerkte, geaendert(texte, bisher));
}

function enthuellung({ enthuellenAm, enthuellung: art }: Kameraansicht): string {
  if (art === 'sofort') return 'Bilder sofort';
  if (art === 'manuell') return 'Entwickelt nach dem Fest';
  return `Entwickelt ${enthuellenAm ? zeitpunkt(enthuellenAm) : 'am Morgen danach'}`;
}

const PLAKAT = 'Anton, Impact, sans-serif';
const LESBAR = 'Archivo, sans-serif';

/**
 * Paints from back to front and covers the whole canvas, so it can run repeatedly on the same one.
 * Without `qr` the white field stays empty.
 */
function malen(
  stift: CanvasRenderingContext2D,
  { kamera, wlan }: Pick<Lage, 'kamera' | 'wlan'>,
  qr?: HTMLImageElement,
) {
  const { band, bandSchrift, grund, muster, schrift } = gehaeuse(kamera.gehaeuse, kamera.farbe);
  stift.fillStyle = grund;
  stift.fillRect(0, 0, B, H);
  musterMalen(stift, muster, B, BAND);
  // Lays a mostly opaque white sheet over the diamonds, 120 pixels from either side, so the
  // writing stays legible on them.
  if (muster === 'rauten') {
    stift.fillStyle = 'rgb(255 255 255 / 0.85)';
    stift.fillRect(120, 60, B - 240, BAND - 120);
  }
  stift.fillStyle = band;
  stift.fillRect(0, BAND, B, 0.12 * H);
  stift.fillStyle = '#ffffff';
  stift.beginPath();
  // Centred: 230 + 780 leaves 230 of the 1240 pixels. The code is drawn 40 pixels further in with
  // an edge of 700, which keeps a white margin of 40 on all sides.
  stift.roundRect(230, 430, 780, 780, 40);
  stift.fill();

  stift.textAlign = 'center';
  // The last argument of fillText is a maximum width: a long name is squeezed to fit instead of
  // running off the card.
  const schreiben = (text: string, art: string, y: number, breite = 1120, farbe = schrift) => {
    stift.font = art;
    stift.fillStyle = farbe;
    stift.fillText(text, B / 2, y, breite);
  };
  const { marke, titel, unter } = texte;
  if (marke) schreiben(marke.toUpperCase(), `bold 44px ${LESBAR}`, 150);
  schreiben((titel || 'Einwegkamera').toUpperCase(), `120px ${PLAKAT}`, marke ? 300 : 260);
  schreiben(kamera.name, `600 50px ${LESBAR}`, 380);
  schreiben(unter.toUpperCase(), `64px ${PLAKAT}`, BAND + 120, 1140, bandSchrift);
  const film = `${bilderzahl(kamera.ausloeser)}${kamera.modus === 'gast' ? ' je Gast' : ''}`;
  schreiben(`${film} · ${enthuellung(kamera)}`, `bold 46px ${LESBAR}`, 0.9 * H + 30, 1140);
  stift.globalAlpha = 0.7;
  const zuerst = wlan && `Zuerst ins WLAN „${wlan}“ · `;
  schreiben(`${zuerst}Code ${kamera.code}`, 'bold 34px monospace', H - 50);
  // Must be back at 1 before the code is drawn, or it would turn pale and harder to scan. The next
  // painting also starts from this value.
  stift.globalAlpha = 1;
  if (qr) stift.drawImage(qr, 270, 470, 700, 700);
}

/**
 * Keeps promises rather than finished pictures, so drawings that overlap share one request for the
 * same address.
 */
const codes = new Map<string, Promise<HTMLImageElement>>();
function qrCode(adresse: string): Promise<HTMLImageElement> {
  const bekannt = codes.get(adresse);
  if (bekannt) return bekannt;
  const bild = new Image();
  bild.src = `/api/qr?size=700&light=FFFFFF&data=${encodeURIComponent(adresse)}`;
  const neu = bild.decode().then(() => bild);
  codes.set(adresse, neu);
  // A failed request is forgotten, so the next drawing asks again instead of failing forever.
  neu.catch(() => codes.delete(adresse));
  return neu;
}

/**
 * A canvas does not redraw itself when a font arrives, so zeichnen waits for these. allSettled
 * never rejects: if a font is missing, the card is drawn with the fallback.
 */
const schriften = Promise.allSettled(
  ['120px Anton', 'bold 46px Archivo'].map((art) => document.fonts.load(art)),
);

let leinwand: HTMLCanvasElement | undefined;
/**
 * Numbers the drawings. While one waits for its code, a newer one may begin, and the older must
 * not paint over it.
 */
let durchgang = 0;

/** Draws at once, and again when the code and the fonts are there; answers whether the code is. */
async function zeichnen({ gastadresse, ...was }: Lage): Promise<boolean> {
  durchgang++;
  const dieser = durchgang;
  if (!leinwand) return false;
  malen(stiftVon(leinwand), was);
  // A missing code becomes undefined here, so the second painting still happens and brings the
  // right fonts.
  const [qr] = await Promise.all([qrCode(gastadresse).catch(() => undefined), schriften]);
  if (dieser === durchgang && leinwand) malen(stiftVon(leinwand), was, qr);
  return qr !== undefined;
}

/** Without its code, a printed card leads nobody anywhere. */
async function laden(lage: Lage) {
  // Waits for a complete drawing first, so that the file holds the code and the fonts.
  if (!(await zeichnen(lage))) {
    return meldung(
      'Der QR-Code fehlt noch: keine Antwort der Box. Bitte gleich noch einmal.',
      'fehler',
    );
  }
  leinwand?.toBlob((bild) => {
    if (!bild) return meldung('Die Karte ließ sich nicht speichern.', 'fehler');
    herunterladen(bild, `einwegkamera-${lage.kamera.code.toLowerCase()}-a6.png`);
    meldung('Karte geladen: A6 bei 300 dpi.');
  }, 'image/png');
}

const merken = ({ zeichnen: neu }: Lage) =>
  versuchen(async () => {
    // A copy, because typing can go on while the request is under way. Comparing with it
    // afterwards shows what is newer than the answer.
    const gesendet = { ...texte };
    const { settings } = await senden<Speicherantwort>('/api/settings', 'PUT', {
      einwegkamera: { karte: geaendert(gesendet, gemerkte) },
    });
    texteUebernehmen(settings?.einwegkamera?.karte, gesendet);
    neu();
    return 'Texte gemerkt, sie gelten für alle Karten.';
  });

export function karte(lage: Lage) {
  const { gastadresse } = lage;
  const zeile = (name: keyof typeof texte, titel: string, laenge: number, beispiel = '') =>
    feld({ art: 'text', titel, laenge, beispiel }, texte[name], (wert) => {
      texte[name] = String(wert);
      lage.zeichnen();
    });
  // This callback is a new function at each drawing of the page, so lit-html calls it each time,
  // and the canvas is repainted after each change of text. On removal it receives undefined, and a
  // drawing still waiting then paints nothing.
  const gezeichnet = ref((knoten) => {
    leinwand = knoten as HTMLCanvasElement | undefined;
    if (leinwand) zeichnen(lage);
  });
  return html`<div class="ewk-neben">
    <canvas class="ewk-karte" width=${B} height=${H} role="img"
      aria-label="Tischkarte mit dem QR-Code der Kamera" ${gezeichnet}></canvas>
    <div class="felder">
      ${zeile('marke', 'Klein oben', 40, 'Name deiner Firma')}
      ${zeile('titel', 'Titel', 60)}
      ${zeile('unter', 'Zeile darunter', 80)}
      <div class="knoepfe">
        <button type="button" class="knopf knopf--haupt" @click=${() => laden(lage)}>PNG laden (A6, 300 dpi)</button>
        <button type="button" class="knopf" @click=${() => merken(lage)}>Texte merken</button>
        <a class="knopf knopf--umriss" href=${gastadresse} target="_blank" rel="noopener">Gastseite öffnen</a>
      </div>
      <p class="leise">Der QR führt auf <span class="ewk-adresse">${gastadresse}</span>. Handys müssen diese Adresse erreichen: im WLAN der Box, oder über die Internet-Adresse der Box.</p>
    </div>
  </div>`;
}
