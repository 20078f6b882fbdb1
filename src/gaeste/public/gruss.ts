/** Where guests seal a greeting for the hosts: a photo, their voice or a few lines. */
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { bau, element } from '../../seite/bau.ts';
import { adresseAlsDatei, dateiAlsAdresse, fotoLesen } from '../../seite/bilddatei.ts';
import { horchen } from '../../seite/horchen.ts';
import { lesen } from '../../seite/netz.ts';
import { sagen } from '../../seite/sagen.ts';
import '../../seite/public/icons.ts';
import '../../seite/public/pwa.ts';
import { GRU_ARTEN, type Grussart, type Grusszahlen } from '../gemeinsam/gruss.ts';
import { dateiwahl } from '../seite/dateiwahl.ts';
import { insBild } from '../seite/insbild.ts';
import { hatMikrofon } from '../seite/mikrofon.ts';
import { nachfragen } from '../seite/nachfragen.ts';
import { alsMinuten, stimme } from '../seite/stimme.ts';
import { unuebersetzt } from '../seite/uebersetzen.ts';
import { wann } from '../seite/wann.ts';
import { werkstueck } from '../seite/werkstueck.ts';
import { absage } from '../seite/zustellen.ts';
import { i18n } from './sprache.ts';

const KANTE = 1600;
const GUETE = 0.86;
const FOKUS_NACH_MS = 50;
const WARTET =
  'Gerade kein Netz. Dein Gruß ist auf deinem Handy sicher und geht von selbst los, sobald du wieder im WLAN der Feier bist.';
const OFFENLASSEN =
  'Gerade kein Netz. Lass diese Seite offen: Dein Gruß geht von selbst los, sobald du wieder im WLAN der Feier bist.';
const OHNE_MIKROFON =
  'Ohne Mikrofon geht es nicht. Erlaube es im Browser oder schreib uns ein paar Zeilen.';
const FREMDER_TON = 'Diese Aufnahme kann ich nicht abspielen. Schreib uns lieber ein paar Zeilen.';

/** Names under which phones hand over the kinds of sound that the box takes. */
const TONARTEN: Readonly<Record<string, string>> = {
  'audio/x-m4a': 'audio/mp4',
  'audio/m4a': 'audio/mp4',
  'audio/mp3': 'audio/mpeg',
  'audio/x-aac': 'audio/aac',
};

type Textfeld = HTMLInputElement | HTMLTextAreaElement;
const TEXTFELDER = ['name', 'satz', 'zeilen'] as const;

/**
 * The draft of the greeting. Handlers write to it through aendern and read it back through stand,
 * so alleZeigen can redraw the whole form from it. Photo and voice are kept here as text, and an
 * empty art means that no kind has been picked.
 */
const gruss = werkstueck('gruss', {
  art: '' as Grussart | '',
  name: '',
  satz: '',
  zeilen: '',
  /** Data addresses; empty for none. */
  foto: '',
  stimme: '',
  dauer: 0,
});

const feld = (id: string) => element<Textfeld>(id);
const melden = (text: string) => {
  element('meldung').textContent = text;
  insBild(element('meldung'));
};
/**
 * The id doubles as the name of the view: the one that matches is shown and the other three are
 * hidden, so two views can't stand open together.
 */
const nurZeigen = (id: 'wahl' | 'bogen' | 'fertig' | 'zu') => {
  for (const teil of ['wahl', 'bogen', 'fertig', 'zu']) element(teil).hidden = teil !== id;
};

function fotoZeigen(adresse: string) {
  sagen(element('vorschau'), adresse && bau('img', { src: adresse, alt: 'Dein Foto' }));
  sagen(element('fotoknopf'), adresse && 'Anderes Foto');
}

/**
 * Without an address the attribute is removed, not set to an empty text, because an empty src
 * makes a media element report an error.
 */
function stimmeZeigen(adresse: string, dauer = 0) {
  const spieler = element<HTMLAudioElement>('anhoeren');
  spieler.hidden = !adresse;
  if (adresse) spieler.src = adresse;
  else spieler.removeAttribute('src');
  element('zeit').textContent = alsMinuten(dauer);
}

/** What is spoken or chosen looks sent to who doesn't see the button that sends it. */
const sendenZeigen = () => insBild(element('senden'));

/**
 * The draft is written before the player is drawn, and the length comes with the sound here. A
 * file from tonNehmen has to be measured first.
 */
const aufnahme = stimme(async (ton, dauer) => {
  const adresse = await dateiAlsAdresse(ton);
  gruss.aendern({ stimme: adresse, dauer });
  stimmeZeigen(adresse, dauer);
  sendenZeigen();
});

/**
 * Only draws and leaves the draft alone, so beginnen can use it for a kind that was found again. A
 * message left from another kind is cleared on the way.
 */
function artZeigen(art: Grussart) {
  melden('');
  nurZeigen('bogen');
  for (const teil of document.querySelectorAll<HTMLElement>('[data-teil]')) {
    teil.hidden = teil.dataset.teil !== art;
  }
}

function waehlen(art: Grussart) {
  gruss.aendern({ art });
  artZeigen(art);
  if (art !== 'text') return;
  // The check runs when the timer fires, not at the tap, so a field that the guest has entered
  // within those 50 ms keeps the focus.
  setTimeout(() => {
    // Whoever is already typing somewhere goes on there.
    if (!document.activeElement?.matches('input, textarea')) feld('zeilen').focus();
  }, FOKUS_NACH_MS);
}

/**
 * Drops the kind and nothing else: photo, voice and words stay in the draft and are there again
 * when the guest returns to that kind. A running recording is ended first, as its controls are
 * about to be hidden.
 */
function zurWahl() {
  aufnahme.beenden();
  gruss.aendern({ art: '' });
  nurZeigen('wahl');
}

async function fotoNehmen(datei: File) {
  melden('');
  // A large one takes an old phone seconds.
  sagen(element('vorschau'), 'Einen Moment …');
  // Until the new photo is read, the draft still holds the one before it. An open button would
  // send that old one.
  element<HTMLButtonElement>('senden').disabled = true;
  let grund = '';
  try {
    gruss.aendern({ foto: await fotoLesen(datei, KANTE, GUETE) });
  } catch {
    grund = 'Dieses Bild kann ich nicht öffnen. Bitte ein anderes wählen.';
  }
  element<HTMLButtonElement>('senden').disabled = false;
  // Draws from the draft, not from the file just chosen. If photo A was there and file B can't be
  // read, A is still in the draft and takes the place of the waiting text, with the reason shown
  // below; without an earlier photo the preview gets an empty text.
  fotoZeigen(gruss.stand.foto);
  if (grund) melden(grund);
  else sendenZeigen();
}

/** How long a sound lasts; 0 when it does not tell. */
function dauerVon(spieler: HTMLAudioElement): Promise<number> {
  return new Promise((fertig) => {
    // A recording without a length in its header can report Infinity, which would end up as a word
    // in the address that sendung builds. Such values become 0, as does a sound that fails to
    // load.
    spieler.onloadedmetadata = () =>
      fertig(Number.isFinite(spieler.duration) ? spieler.duration : 0);
    spieler.onerror = () => fertig(0);
  });
}

async function tonNehmen(datei: File) {
  // Phones differ in their names for the same sound, so the name is mapped first and checked
  // after: 'audio/x-m4a' becomes 'audio/mp4', and that has to be a key of GRU_ARTEN. Types missing
  // from TONARTEN go on unchanged.
  const type = TONARTEN[datei.type] ?? datei.type;
  if (!type.startsWith('audio/') || !Object.hasOwn(GRU_ARTEN, type)) return melden(FREMDER_TON);
  melden('');
  // The type of a File can't be changed, so the same bytes are wrapped in a Blob that carries the
  // mapped type.
  const adresse = await dateiAlsAdresse(new Blob([datei], { type }));
  gruss.aendern({ stimme: adresse, dauer: 0 });
  stimmeZeigen(adresse);
  sendenZeigen();
  // The length is known only to the player, so 0 stands in the draft until it answers.
  // stimmeZeigen has just set the address in this same step; the player's events come later, so
  // dauerVon still attaches its handlers in time.
  gruss.aendern({ dauer: await dauerVon(element<HTMLAudioElement>('anhoeren')) });
}

/** Photos and voices travel as the files that they are, with the words in the address. */
function sendung(): readonly [adresse: string, inhalt: unknown] {
  const { art, dauer, foto, name, satz, stimme, zeilen } = gruss.stand;
  const von = name.trim();
  if (art === 'text') return ['/api/gruss', { art, name: von, text: zeilen.trim() }];
  const worte = new URLSearchParams({ art, name: von });
  if (art === 'foto') worte.set('text', satz.trim());
  else worte.set('dauer', String(dauer));
  // A voice of 12 seconds from Ada goes to /api/gruss?art=stimme&name=Ada&dauer=12 with the sound
  // as the body. URLSearchParams also encodes umlauts and signs such as & in what the guest wrote.
  return [`/api/gruss?${worte}`, adresseAlsDatei(art === 'foto' ? foto : stimme)];
}

/** What is missing before it can be sent. */
function einwand(): string {
  const { art, foto, stimme, zeilen } = gruss.stand;
  if (art === 'foto' && !foto) return 'Erst ein Foto aufnehmen oder wählen.';
  // Has to come before the next check. Starting a recording empties the stored voice, so a guest
  // who is still speaking would otherwise be told to record something first.
  if (art === 'stimme' && aufnahme.laeuft) return 'Erst die Aufnahme beenden.';
  if (art === 'stimme' && !stimme) return 'Erst eine Sprachnachricht aufnehmen.';
  if (art === 'text' && !zeilen.trim()) return 'Bitte ein paar Worte schreiben.';
  return '';
}

function sperren(gesperrt: boolean) {
  for (const teil of element('bogen').querySelectorAll<HTMLInputElement>('input,textarea,button')) {
    teil.disabled = gesperrt;
  }
  sagen(element('senden'), gesperrt ? 'Wird versiegelt …' : '');
}

/** How the box stood when it was last heard of. */
let kiste: Pick<Grusszahlen, 'enthuellung' | 'offen'> = { enthuellung: 0, offen: false };

/** Weekdays and months have no English by themselves. */
function stundeZeigen() {
  const { enthuellung, offen } = kiste;
  // An enthuellung of 0 means that no hour is known. It stays 0 here, which counts as false below
  // and picks the texts without an hour.
  const stunde = enthuellung && wann(enthuellung, { sprache: i18n.lang });
  element('fertigtext').textContent = offen
    ? 'Die Grüße sind schon geöffnet. Deiner kommt direkt dazu.'
    : stunde
      ? `Geöffnet wird ${stunde}. Bis dahin sieht ihn niemand.`
      : 'Bis zur Enthüllung sieht ihn niemand, auch nicht der Fotobox-Betreiber.';
  const versiegelt = stunde ? `Versiegelt bis ${stunde}` : '';
  sagen(element('siegel'), offen ? 'Die Grüße sind schon geöffnet' : versiegelt);
}

function fertigZeigen(stand: typeof kiste) {
  kiste = stand;
  stundeZeigen();
  nurZeigen('fertig');
  element('fertig').querySelector('h2')?.focus();
}

async function abschicken() {
  const fehlt = einwand();
  melden(fehlt);
  if (fehlt) return;
  // The name is kept aside and written back after the sending, so a guest who adds a second
  // greeting needn't type it again.
  const { name } = gruss.stand;
  sperren(true);
  try {
    // The view changes only after the box has answered. On a failure the form stays, the reason is
    // shown, and the finally below unlocks it for another try.
    fertigZeigen(
      await gruss.abschicken(...sendung(), (sicher) => melden(sicher ? WARTET : OFFENLASSEN)),
    );
    gruss.aendern({ name });
    alleZeigen();
    melden('');
  } catch (fehler) {
    melden(absage(fehler, 'Das hat nicht geklappt.'));
  } finally {
    sperren(false);
  }
}

/** Puts everything on the page that the guest has made so far. */
function alleZeigen() {
  const { dauer, foto, stimme } = gruss.stand;
  for (const id of TEXTFELDER) feld(id).value = gruss.stand[id];
  fotoZeigen(foto);
  stimmeZeigen(stimme, dauer);
}

const neueFrage = antwortfolge();

async function kisteZeigen(): Promise<boolean> {
  // Several events can ask at once. An answer that no longer counts is dropped but still returns
  // true, because the box was reached; false is kept for a failed request.
  const zaehlt = neueFrage();
  const stand = await lesen<Grusszahlen>('/api/gruss').catch(() => null);
  if (!stand) return false;
  if (!zaehlt()) return true;
  kiste = stand;
  // Only an explicit false closes the box; an answer without this field leaves it open.
  const zu = stand.an === false;
  for (const teil of document.querySelectorAll<HTMLElement>('header > :not(.logo)')) {
    teil.hidden = zu;
  }
  // The choice comes back only if the closed notice was showing. Without that condition, each
  // change of settings would throw a guest out of a half-written greeting.
  if (zu) nurZeigen('zu');
  else if (!element('zu').hidden) zurWahl();
  sagen(element('titel'), stand.titel && unuebersetzt(stand.titel));
  stundeZeigen();
  return true;
}

/** Without a microphone in the browser, an Android phone lends its own recorder through a file field. */
function wegeZeigen() {
  // Three cases: with a microphone nothing changes, an Android phone without one gets the file
  // field, and elsewhere the voice is taken off the choice and out of the lead line.
  if (hatMikrofon()) return;
  element('sprechen').hidden = true;
  element('rekorder').hidden = false;
  if (/Android/.test(navigator.userAgent)) return;
  element('wahl').querySelector<HTMLElement>('[data-art="stimme"]')!.hidden = true;
  element('leitzeile').textContent = 'Ein Foto oder ein paar Zeilen. Keine App nötig.';
}

function verdrahten() {
  for (const knopf of element('wahl').querySelectorAll<HTMLElement>('[data-art]')) {
    knopf.onclick = () => waehlen(knopf.dataset.art as Grussart);
  }
  for (const id of TEXTFELDER) {
    feld(id).oninput = () => gruss.aendern({ [id]: feld(id).value });
  }
  dateiwahl('datei', fotoNehmen);
  dateiwahl('tondatei', tonNehmen);
  element('zurueck').onclick = zurWahl;
  element('nochmal').onclick = zurWahl;
  element('aufnahme').onclick = () => {
    melden('');
    // Read before umschalten, so this is the press that starts. The former voice goes at once and
    // can't be sent in place of the new one; the press that stops leaves the draft alone.
    if (!aufnahme.laeuft) {
      gruss.aendern({ stimme: '', dauer: 0 });
      stimmeZeigen('');
    }
    aufnahme.umschalten().catch(() => melden(OHNE_MIKROFON));
  };
  element('bogen').onsubmit = (ereignis) => {
    ereignis.preventDefault();
    void abschicken();
  };
}

async function beginnen() {
  wegeZeigen();
  verdrahten();
  // The buttons are wired by now and work while the draft is being looked up. The fields are
  // filled only afterwards, since alleZeigen shows what the draft holds at that moment.
  const unterwegs = await gruss.wiederfinden();
  alleZeigen();
  if (gruss.stand.art) artZeigen(gruss.stand.art);
  // A greeting that was on its way when the page closed takes the same path as a tap on the
  // button, with the same checks and messages.
  if (unterwegs) await abschicken();
  document.addEventListener('velmaris:lang', stundeZeigen);
  const kisteFolgen = () => nachfragen(kisteZeigen);
  // A page that stays open meets the next party, with a box of its own.
  horchen('', { hello: kisteFolgen, settings: kisteFolgen });
  await kisteFolgen();
}
beginnen();
