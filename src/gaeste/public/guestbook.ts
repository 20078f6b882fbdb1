/** The guestbook: a wall of short notes that everybody reads at once, on phones and beside the booth. */
import type { Feierzahlen } from '../../feiern/gemeinsam/antworten.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';
import { istHellerGrund, TINTE, WEISS } from '../../gemeinsam/farbe.ts';
import { datumLang } from '../../gemeinsam/tage.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { bau, element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';
import { horchen } from '../../seite/horchen.ts';
import { Abgelehnt, grundVon, holen, lesen, senden } from '../../seite/netz.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import type { Zettel, Zettelantwort } from '../gemeinsam/zettel.ts';
import { einstellungen } from '../seite/einstellungen.ts';
import { insBild } from '../seite/insbild.ts';
import { nachfragen } from '../seite/nachfragen.ts';
import { werkstueck } from '../seite/werkstueck.ts';
import { absage } from '../seite/zustellen.ts';
import '../seite/uebersetzen.ts';

/** The book of one party, which its operator has opened to read and print it for the hosts. */
const FEIER = new URLSearchParams(location.search).get('feier');
const FARBE = '#F2B23E';
const DANKE_MS = 1500;
const OHNE_KENNUNG =
  'Dieses Gästebuch öffnet sich nur mit der Gerätekennung. Lade die Seite neu, um sie einzugeben.';
/** Whoever stands at the box itself may take notes down. */
const AN_DER_BOX = ['localhost', '127.0.0.1'].includes(location.hostname);

const eintrag = werkstueck('gaestebuch', { name: '', message: '' });
const felder = ['name', 'message'] as const;
const feld = (id: (typeof felder)[number]) => element<HTMLInputElement>(id);
const knopf = element<HTMLButtonElement>('senden');
const melden = (text: string) => {
  element('meldung').textContent = text;
  insBild(element('meldung'));
};

/**
 * Each note on the wall under its id. anheften and abnehmen change map and page together; the map
 * decides what is missing and whether the empty notice shows.
 */
const gezeigt = new Map<string, HTMLElement>();

function zettelBauen({ color, id, message, name }: Zettel): HTMLElement {
  // The colour goes into a style attribute, so only # with six hex digits is taken. '#fff' or
  // 'red' falls back to FARBE, and the text colour is chosen from the result.
  const grund = /^#[0-9a-f]{6}$/i.test(color) ? color : FARBE;
  const zettel = bau(
    'article',
    {
      class: 'zettel',
      style: `background: ${grund}; color: ${istHellerGrund(grund) ? TINTE : WEISS}`,
    },
    bau('p', {}, message),
    bau('footer', {}, `– ${name}`),
  );
  if (!AN_DER_BOX) return zettel;
  const weg = bau('button', { type: 'button', 'aria-label': 'Eintrag löschen' }, '✕');
  // The note comes off only after the box has confirmed; on an error it stays and the reason is
  // shown. The event for the same deletion may arrive as well and then finds nothing to do.
  weg.onclick = async () => {
    try {
      await senden(`/api/guestbook/${encodeURIComponent(id)}`, 'DELETE');
      abnehmen(id);
    } catch (fehler) {
      melden(`Nicht gelöscht: ${grundVon(fehler)}`);
    }
  };
  zettel.append(weg);
  return zettel;
}

/** Puts those in front that do not hang there yet; the newest comes first. */
function anheften(neue: readonly Zettel[]) {
  // The same note can come by event and in the list, so known ids are skipped. With 3, 2, 1 on the
  // wall and a list of 5, 4, 3, 2, 1, only 5 and 4 are built, and prepend keeps their order: 5, 4,
  // 3, 2, 1. The list therefore has to arrive newest first.
  const fehlende = neue.filter(({ id }) => !gezeigt.has(id));
  const zettel = fehlende.map(zettelBauen);
  for (const [i, { id }] of fehlende.entries()) gezeigt.set(id, zettel[i]!);
  element('wand').prepend(...zettel);
  if (gezeigt.size > 0) element('leer').hidden = true;
}

/**
 * An unknown id changes nothing, so callers needn't check whether the note hangs here.
 */
function abnehmen(id: string) {
  gezeigt.get(id)?.remove();
  gezeigt.delete(id);
  element('leer').hidden = gezeigt.size > 0;
}

/** Whoever declined to show the key is not asked again, nor tried again without it. */
let ohneKennung = false;

async function zettelLesen(): Promise<Zettel[]> {
  if (FEIER === null) return lesen('/api/guestbook');
  // Loaded only for the book of a given party, so guests don't fetch it. The key has to be settled
  // before the request goes out.
  const { nachKennung } = await import('../../cockpit/seite/schluessel.ts');
  await nachKennung();
  return senden(`/api/guestbook?feier=${encodeURIComponent(FEIER)}`, 'GET');
}

async function laden(): Promise<boolean> {
  // Taken before the request on purpose. A note that arrives by event while the list is on its way
  // may be missing from that list; as it isn't among these ids either, it stays on the wall.
  const vorige = [...gezeigt.keys()];
  const liste = await zettelLesen().catch((fehler) => {
    // Only a 401 sets this, and any other failure clears it again. laden then returns it: true
    // ends the asking after a refusal, false lets a lost connection be tried again.
    ohneKennung = fehler instanceof Abgelehnt && fehler.status === 401;
    if (ohneKennung) element('getrennt').textContent = OHNE_KENNUNG;
    return null;
  });
  // Notes already on the wall stay readable without a connection, so the notice appears only over
  // an empty wall.
  element('getrennt').hidden = liste !== null || gezeigt.size > 0;
  if (!liste) return ohneKennung;
  const da = new Set(liste.map(({ id }) => id));
  // Taken down since, or of the party before this one
  for (const id of vorige) if (!da.has(id)) abnehmen(id);
  anheften(liste);
  // anheften can only hide the empty notice. An empty list needs this line to show it.
  element('leer').hidden = gezeigt.size > 0;
  return true;
}

async function abschicken() {
  const { message, name } = eintrag.stand;
  if (!message.trim()) return melden('Bitte eine Nachricht schreiben.');
  melden('');
  knopf.disabled = true;
  knopf.textContent = window.t('gb.sending');
  for (const id of felder) feld(id).readOnly = true;
  try {
    const inhalt = { name: name.trim(), message: message.trim() };
    // The answer brings the entry itself. It is hung up directly only if the list can't be read
    // afterwards; otherwise the list decides what belongs on this wall.
    const { entry } = await eintrag.abschicken<Zettelantwort>('/api/guestbook', inhalt, (sicher) =>
      melden(window.t(sicher ? 'common.wartet' : 'common.offenlassen')),
    );
    // What waited until another party ran hangs in the book of its own.
    if (!(await laden())) anheften([entry]);
    eintrag.aendern({ name });
    feld('message').value = '';
    melden('');
    knopf.textContent = 'Danke!';
    // Only the label waits these 1500 ms. The finally below opens the button and the fields at
    // once, so the next note can be written while the thanks still shows.
    danach(knopf, DANKE_MS, () => {
      knopf.textContent = window.t('gb.send');
    });
  } catch (fehler) {
    melden(absage(fehler, 'Fehler'));
    knopf.textContent = window.t('gb.send');
  } finally {
    knopf.disabled = false;
    for (const id of felder) feld(id).readOnly = false;
  }
}

const neueFrage = antwortfolge();

async function nameZeigen(): Promise<boolean> {
  const zaehlt = neueFrage();
  const gilt = await einstellungen('eventName');
  if (!gilt) return false;
  if (!zaehlt()) return true;
  const name = vergebenerName(gilt.eventName);
  const zeile = element('leitzeile');
  // The key stands for the general lead text, so it must not stay on a line that shows a party's
  // name. It is put back when there is no name.
  if (name) zeile.removeAttribute('data-i18n');
  else zeile.dataset.i18n = 'gb.lead';
  zeile.textContent = name ? `${name} · hinterlasst einen Gruß` : window.t('gb.lead');
  return true;
}

/** Whose book it is stands above the notes, and names the file if they are kept as one. */
async function feierZeigen(): Promise<boolean> {
  const gezaehlt = await holen<Feierzahlen>('/api/feiern');
  const feier = gezaehlt?.feiern.find((eine) => eine.feier === FEIER);
  // A party that isn't in the list counts as answered, as asking again wouldn't find it. Only a
  // missing answer returns false.
  if (!feier) return gezaehlt !== null;
  element('leitzeile').textContent = [feier.name, datumLang(feier.datum)]
    .filter(Boolean)
    .join(' · ');
  document.title = `Gästebuch ${feier.name}`;
  return true;
}

function nachlesen() {
  const drucken = bau('button', { type: 'button', class: 'knopf' }, 'Drucken oder als PDF sichern');
  drucken.onclick = () => print();
  // The form makes way for the print button, as this book is only read. The message line is looked
  // up before the old content goes and is put back, because deleting a note reports there.
  element('bogen').replaceChildren(drucken, element('meldung'));
  const zeile = element('leitzeile');
  zeile.removeAttribute('data-i18n');
  zeile.textContent = '';
  element('leer').textContent = 'Zu dieser Feier gibt es keine Einträge (mehr).';
  // The heading is asked for only once the notes have been read. After a refused key, ohneKennung
  // gives true and the second request is left out.
  const allesZeigen = () =>
    void nachfragen(async () => (await laden()) && (ohneKennung || feierZeigen()));
  horchen('guestbook', {
    guestbook({ entry }) {
      // Events tell of notes from other parties too, so the party is compared. Deletions need no
      // such check, since abnehmen ignores unknown ids.
      if (entry.feier === FEIER) anheften([entry]);
    },
    'guestbook-weg': ({ id }) => abnehmen(id),
    hello: allesZeigen,
  });
  allesZeigen();
}

async function beginnen() {
  for (const id of felder) {
    const merken = () => eintrag.aendern({ [id]: feld(id).value });
    feld(id).oninput = merken;
    // On a slow line, guests write before this script is here.
    if (feld(id).value) merken();
  }
  element('bogen').onsubmit = (ereignis) => {
    ereignis.preventDefault();
    void abschicken();
  };
  const allesZeigen = () => void nachfragen(nameZeigen, laden);
  horchen('guestbook', {
    guestbook: ({ entry }) => anheften([entry]),
    'guestbook-weg': ({ id }) => abnehmen(id),
    // Another party may have begun, also while the box was off.
    hello: allesZeigen,
    settings: allesZeigen,
  });
  allesZeigen();
  // Whatever was typed before the script arrived has been noted above. The draft then fills both
  // fields, and a note that was still on its way is sent.
  const unterwegs = await eintrag.wiederfinden();
  for (const id of felder) feld(id).value = eintrag.stand[id];
  if (unterwegs) await abschicken();
}
if (FEIER === null) beginnen();
else nachlesen();
