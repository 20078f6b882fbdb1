/** During the party: how full the wall is, and photos set by hand. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { zahl } from '../../../cockpit/seite/worte.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import type { Platzantwort } from '../../gemeinsam/antworten.ts';
import { type Belegung, feldName, prognose } from '../../gemeinsam/raster.ts';
import type { Foto } from '../fotos.ts';
import { vollGegen } from '../uhrzeit.ts';
import { aendern, bestand, melden, nachladen, planer } from './stand.ts';
import { getroffen } from './tafelbild.ts';
import { kennzahl } from './vorher.ts';

/**
 * Counts images only, as other kinds are filtered out before the cut.
 */
const BILDER_HOECHSTENS = 40;

const SCHALTER = [
  ['prognose', 'Prognose an der Wand'],
  ['nummernZeigen', 'Feldnamen an der Wand (zum Aufbauen)'],
  ['etiketten', 'Feldname auf dem Sticker'],
] as const;

type Name = (typeof SCHALTER)[number][0];

/**
 * What holds when a setting is missing differs: field names on the wall are off unless set to
 * true, the other two are on unless set to false.
 */
const istAn = (name: Name) => {
  const wert = planer.s?.mosaik?.[name];
  return name === 'nummernZeigen' ? wert === true : wert !== false;
};

/**
 * Shows the new position at once and sends only this one setting. If the change is refused, the
 * earlier value is put back, even when it was undefined, and the page is drawn again.
 */
async function schalten(name: Name, an: boolean) {
  const mosaik = planer.s?.mosaik;
  if (!mosaik) return;
  const vorher = mosaik[name];
  mosaik[name] = an;
  planer.zeichnen();
  if (await aendern('/api/settings', 'PUT', { mosaik: { [name]: an } })) {
    melden('gut', 'Gespeichert. Die Wand übernimmt es sofort.');
  } else {
    mosaik[name] = vorher;
    planer.zeichnen();
  }
}

async function lueckenSchalten() {
  // The opposite of the state last read. While none is known, it counts as off, so the first press
  // asks for filling.
  const an = !planer.wand?.lueckenJetzt;
  if (!(await aendern('/api/mosaik/luecken', 'POST', { an }))) return;
  melden(
    'gut',
    an ? 'Die Wand füllt jetzt alle Lücken.' : 'Lücken sind wieder frei; neue Fotos füllen sie.',
  );
  // This switch is not turned in advance as in `schalten`; the page shows the new state only after
  // this reading.
  await nachladen();
}

/**
 * Puts the chosen photo on the tapped field. Null means that no field was hit; the comparison is
 * explicit because field 0 is valid. Without a chosen photo it only asks for one.
 */
async function setzen(platz: number | null) {
  const { gewaehlt: name, raster } = planer;
  if (platz === null || !raster) return;
  if (!name) return melden('warn', 'Erst oben ein Foto wählen, dann das Feld antippen.');
  const antwort = await aendern<Platzantwort>('/api/mosaik/platz', 'POST', { name, platz });
  if (!antwort) return;
  const getauscht = antwort.getauscht ? ' (getauscht)' : '';
  // Names the field from the answer, not the tapped one, so the message tells what the server has
  // done. The photo stays chosen afterwards.
  melden('gut', `Foto sitzt jetzt auf ${feldName(antwort.feld, raster.cols)}${getauscht}.`);
  await nachladen();
}

/** The field of each photo, by its name. */
export const felderVon = (belegung: Belegung<Foto> | null): Map<string, number> =>
  new Map([...(belegung?.belegt ?? [])].map(([i, { name }]) => [name, i]));

/**
 * The photos to choose from, each with its field name, or a dash when it has none. Pressing the
 * chosen photo again drops the choice, as an empty `gewaehlt` means none.
 */
function streifen(felder: Map<string, number>) {
  const bilder = bestand.fotos.filter(({ type }) => type === 'image').slice(0, BILDER_HOECHSTENS);
  if (bilder.length === 0) return html`<p class="leise">Noch keine Fotos.</p>`;
  return html`<div class="streifen">${bilder.map((foto) => {
    const i = felder.get(foto.name);
    const name = i === undefined ? '–' : feldName(i, planer.raster!.cols);
    return html`<button type="button" aria-pressed=${foto.name === planer.gewaehlt ? 'true' : 'false'}
      aria-label="Foto auf ${name}" @click=${() => {
        planer.gewaehlt = planer.gewaehlt === foto.name ? '' : foto.name;
        planer.zeichnen();
      }}><img src=${kleinesBild(foto)} alt="" loading="lazy"><span>${name}</span></button>`;
  })}</div>`;
}

/**
 * Builds the view from `planer` and `bestand` as they stand now; it fetches nothing by itself. The
 * handlers change the state and have the page drawn again.
 */
export function live(belegung: Belegung<Foto> | null): TemplateResult {
  const { raster, wand } = planer;
  // The grid worked out here comes first, then the number the server gave, then 0 while neither is
  // known.
  const felder = raster?.aktivZahl ?? wand?.felder ?? 0;
  // Counts photos, not occupied fields, and stops at the number of fields. With 120 fields and 45
  // photos, 75 are left for the forecast and the bar stands at 37.5 %. With 200 photos it is full
  // and nothing is left.
  const gefuellt = Math.min(felder, bestand.fotos.length);
  const zeiten = bestand.fotos.map(({ time }) => time);
  const { proStunde, vollUm } = prognose(zeiten, felder - gefuellt, Date.now());
  return html`<div class="stapel">
    <div class="karte">
      <h2>Stand der Wand</h2>
      <div class="balken" role="meter" aria-label="Felder gefüllt" aria-valuemin="0" aria-valuemax=${felder}
        aria-valuenow=${gefuellt}><i style="--anteil:${felder && (100 * gefuellt) / felder}%"></i></div>
      <div class="kennzahlen">
        ${kennzahl(`${zahl(gefuellt)} / ${zahl(felder)}`, 'Felder gefüllt')}
        ${kennzahl(proStunde ? `${zahl(proStunde)} / h` : '–', 'Tempo (40 min)')}
        ${kennzahl(vollGegen(vollUm) || '–', 'voll gegen')}
      </div>
      <div class="knoepfe">
        <button type="button" class="knopf knopf--umriss" @click=${lueckenSchalten}>${
          wand?.lueckenJetzt ? 'Lücken wieder freigeben' : 'Lücken jetzt füllen'
        }</button>
      </div>
      <p class="leise">Füllt jedes freie Feld mit dem Foto, dessen Farbe am besten passt. Neue Fotos ersetzen die Füller danach wieder.</p>
      ${SCHALTER.map(([name, titel]) =>
        feld({ art: 'schalter', titel }, istAn(name), (an) => schalten(name, an === true)),
      )}
    </div>
    <div class="karte">
      <h2>Kachel von Hand setzen</h2>
      <p>Foto wählen, dann das Feld antippen. Ist das Feld besetzt, tauschen die beiden Bilder.</p>
      ${streifen(felderVon(belegung))}
      ${
        raster
          ? html`<div class="tafelrahmen"><canvas id="livebild"
              @click=${(e: MouseEvent) => setzen(getroffen(e, raster))}></canvas></div>`
          : nothing
      }
    </div>
  </div>`;
}
