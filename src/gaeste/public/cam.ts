/** The instant camera: a square picture that develops in the hand, to keep or to hang on the wall. */
import { eigenerName } from '../../marke/gemeinsam/name.ts';
import { bau, element } from '../../seite/bau.ts';
import { horchen } from '../../seite/horchen.ts';
import { sagen } from '../../seite/sagen.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { dateiwahl } from '../seite/dateiwahl.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { nachfragen } from '../seite/nachfragen.ts';
import { papier } from '../seite/sofortbild/abzug.ts';
import { fertig, hochladen, teilenAnschliessen, waehrend } from '../seite/sofortbild/ausgabe.ts';
import { aufhoeren, helferAnschliessen, zurueckZumAbzug } from '../seite/sofortbild/entwickeln.ts';
import { gesichtsfilter } from '../seite/sofortbild/gesichtsfilter.ts';
import { dateiNehmen, kameraAnschliessen } from '../seite/sofortbild/kamera.ts';
import { gilt, sofortbild, zeige } from '../seite/sofortbild/stand.ts';
import { verzierenAnschliessen } from '../seite/sofortbild/verzieren.ts';
import { wandplatzAnbieten, wandplatzAnschliessen } from '../seite/sofortbild/wandplatz.ts';
import { unuebersetzt } from '../seite/uebersetzen.ts';

function markeZeigen(): void {
  const { brandName, eventName, logo } = gilt;
  if (logo && !eigenerName(brandName)) {
    element('marke').replaceWith(bau('b', { id: 'marke' }, bau('img', { src: logo, alt: '' })));
  }
  sagen(element('event'), eventName && unuebersetzt(eventName));
}

function papierZeigen(): void {
  const stil = gilt.wand?.stil;
  if (stil && stil !== 'klar') document.body.dataset.wandstil = stil;
  const { papier: grund, tinte } = papier();
  document.body.style.setProperty('--papier', grund);
  document.body.style.setProperty('--papiertinte', tinte);
}

async function haengen(platz: number | null): Promise<void> {
  fertig(await hochladen(platz), 'Schau zur Wand – du bist ganz vorn.', true);
}

/** Nothing else on the screen works meanwhile, and the button says that it does. */
async function anDieWand(arbeit: () => Promise<void>): Promise<void> {
  const knopf = element<HTMLButtonElement>('anDieWand');
  const andere = [
    element('verzieren'),
    element('nochmal'),
    element('gruss'),
  ] as HTMLButtonElement[];
  for (const e of andere) e.disabled = true;
  sagen(knopf, 'Einen Moment …');
  await waehrend(knopf, arbeit);
  sagen(knopf);
  for (const e of andere) e.disabled = false;
}

function zurKamera(): void {
  aufhoeren();
  sofortbild.aendern({ bild: '', gruss: '', platz: null });
  zeige();
  scrollTo(0, 0);
}

/** The paper says whose evening it was; a phone at the edge of the Wi-Fi takes its photo all the same. */
async function giltLesen(): Promise<boolean> {
  const gelesen = await einstellungen(
    'anlass',
    'arFilters',
    'brandName',
    'eventName',
    'logo',
    'masken',
    'offer',
    'wand',
  );
  if (!gelesen) return false;
  Object.assign(gilt, gelesen);
  markeZeigen();
  papierZeigen();
  const aus = gilt.offer?.guestUpload === false;
  element('kamera').hidden = aus;
  element('aus').hidden = !aus;
  return true;
}

/** A page that stays open meets the next party, and a camera that was closed begins anew with it. */
function folgen(): void {
  const warZu = element('kamera').hidden;
  const lesen = () =>
    nachfragen(giltLesen).then(() => {
      if (warZu && !element('kamera').hidden) location.reload();
    });
  let verbunden = false;
  const wiederDa = () => {
    if (verbunden) void lesen();
    verbunden = true;
  };
  horchen('', { hello: wiederDa, settings: lesen });
}

async function beginnen(): Promise<void> {
  const gelesen = nachfragen(giltLesen);
  const unterwegs = await sofortbild.wiederfinden();
  await gelesen;
  folgen();
  if (element('kamera').hidden) return;
  helferAnschliessen();
  teilenAnschliessen();
  verzierenAnschliessen();
  wandplatzAnschliessen();
  gesichtsfilter.anschliessen();
  const gruss = element<HTMLInputElement>('gruss');
  gruss.oninput = () => sofortbild.aendern({ gruss: gruss.value });
  gruss.onkeydown = ({ key }) => {
    if (key === 'Enter') gruss.blur();
  };
  element('nochmal').onclick = zurKamera;
  element('neues').onclick = zurKamera;
  element('anDieWand').onclick = () =>
    anDieWand(async () => {
      if (!(await wandplatzAnbieten())) await haengen(null);
    });
  void kameraAnschliessen();
  const { bild, platz } = sofortbild.stand;
  if (!bild) return;
  zurueckZumAbzug();
  // A guest holds one print: what the phone's camera takes meanwhile comes after it.
  if (unterwegs) await anDieWand(() => haengen(platz));
}
const bereit = beginnen();
// The phone's own camera opens at once; its photo waits for what the box says.
dateiwahl('datei', async (datei) => {
  await bereit;
  if (!element('kamera').hidden) await dateiNehmen(datei);
});
