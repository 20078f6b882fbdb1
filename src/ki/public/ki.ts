/** Where the code at the booth leads: a guest's portrait on the phone, as soon as it is painted. */
import { teilbar, teilen } from '../../gaeste/seite/teilen.ts';
import { auchEnglisch } from '../../gaeste/seite/uebersetzen.ts';
import { bau, element } from '../../seite/bau.ts';
import { bildOeffnen } from '../../seite/bilddatei.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { frist } from '../../seite/frist.ts';
import { herunterladen } from '../../seite/herunterladen.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { fuerGaeste, MISSLUNGEN, type Portraetstand } from '../gemeinsam/portraet.ts';
import { GUETE, gekennzeichnet, KENN_TEXT, type Kennzeichen } from '../seite/kennzeichen.ts';

/**
 * Both ends are anchored, so a code that was cut off or has something added fails the test at the
 * bottom and no request is sent for it.
 */
const ID = /^ki_[0-9a-f]{24}$/;
const DATEINAME = 'ki-portraet.jpg';
const TYP = 'image/jpeg';
/**
 * The next look comes 2 s after an answer that says the portrait is still being made, or 4 s
 * (OHNE_ANTWORT_MS) after a look that failed. GEDULD_MS is the time limit of each single request.
 */
const TAKT_MS = 2000;
const OHNE_ANTWORT_MS = 4000;
const GEDULD_MS = 20_000;

const id = new URLSearchParams(location.search).get('j') ?? '';
const staffelei = element('staffelei');

function scheitern(grund: string): void {
  element('titel').textContent = 'Schade';
  const galerie = 'Dein Originalfoto findest du wie immer in der Galerie.';
  element('satz').textContent = [grund, galerie].map(auchEnglisch).join(' ');
  element('malt').textContent = 'Hat leider nicht geklappt';
  element('zeit').textContent = '';
  staffelei.classList.add('gescheitert');
}

/** The portrait as the guest keeps it: the label is part of the file. */
async function alsDatei(bild: HTMLImageElement, zeichen: Kennzeichen): Promise<File> {
  // The label is drawn before encoding, so the picture on the page, the saved file and the shared
  // one are the same bytes.
  const flaeche = gekennzeichnet(bild, zeichen);
  // toBlob reports a failure as null instead of throwing. The throw below makes it a rejection,
  // which zeigen turns into the failure message.
  const inhalt = await new Promise<Blob | null>((da) => flaeche.toBlob(da, TYP, GUETE));
  if (!inhalt) throw new Error('Für das Bild fehlt Speicher.');
  return new File([inhalt], DATEINAME, { type: TYP });
}

function anbieten(datei: File, stil: string): void {
  const src = URL.createObjectURL(datei);
  staffelei.replaceChildren(bau('img', { src, alt: `Dein KI-Porträt im Stil ${stil}` }));
  staffelei.classList.add('fertig');
  element('titel').textContent = 'Fertig!';
  element('satz').textContent =
    `Im Stil „${stil || 'KI'}“. Das Bild bleibt 24 Stunden hier abrufbar.`;
  element('speichern').onclick = () => herunterladen(datei, DATEINAME);
  // A share that rejects, for instance because the guest closes the share sheet, changes nothing
  // on the page. Saving stays available.
  element('teilen').onclick = () => void teilen({ files: [datei] }).catch(() => {});
  element('teilen').hidden = !teilbar([datei]);
  element('wege').hidden = false;
}

/**
 * Built anew for each request, because an abort signal whose time has run out stays aborted and
 * would cancel every later request too. Without no-store an old "still painting" answer could come
 * from the cache.
 */
const anfrage = (): RequestInit => ({ cache: 'no-store', signal: frist(GEDULD_MS) });

async function zeigen({ bild, kennText, kennzeichnen, platz, stil }: Portraetstand): Promise<void> {
  // Fetched outside the try on purpose: a broken download rejects through nachsehen up to warten,
  // which asks again. Once the file is here, opening or labelling it wrongly is final and ends in
  // scheitern.
  const inhalt = await dateiHolen(bild ?? '', DATEINAME, anfrage());
  // Only an explicit false leaves the label out. A missing kennzeichnen keeps it, and a missing
  // kennText falls back to KENN_TEXT.
  const text = kennzeichnen === false ? '' : kennText || KENN_TEXT;
  try {
    anbieten(await alsDatei(await bildOeffnen(inhalt), { text, platz }), stil);
  } catch {
    scheitern(MISSLUNGEN);
  }
}

/** Looks once; answers how long to wait for the next time, or nothing when it is over. */
async function nachsehen(): Promise<number | undefined> {
  const antwort = await fetch(`/api/aiart/auftrag/${encodeURIComponent(id)}`, anfrage());
  // The body is read before the status is looked at. An answer that is not JSON therefore throws,
  // even with a 404, and counts as a failed look that is repeated.
  const stand: Portraetstand & { error?: string } = await antwort.json();
  if (antwort.status === 404) scheitern(stand.error || 'Dieses KI-Porträt gibt es nicht (mehr).');
  else if (stand.stand === 'fehler') {
    scheitern(fuerGaeste(stand.fehler || 'Der KI-Dienst hat nicht geantwortet.'));
  } else if (stand.stand === 'fertig') await zeigen(stand);
  else {
    // Counted from the loading of this page, not from the order: 12,400 ms on the page shows "12
    // s".
    element('zeit').textContent = `${Math.round(performance.now() / 1000)} s`;
    return TAKT_MS;
  }
  return undefined;
}

async function warten(): Promise<void> {
  // In a dead spot, or while the box starts anew, the phone just keeps asking.
  const pause = await nachsehen().catch(() => OHNE_ANTWORT_MS);
  // The timer is set only after the last look has settled, so two looks never overlap. After
  // success or a final failure pause is undefined and the chain ends.
  if (pause) setTimeout(warten, pause);
}

if (ID.test(id)) warten();
else scheitern('Dieser Link ist unvollständig.');
