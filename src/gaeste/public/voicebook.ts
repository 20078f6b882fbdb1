/** The audio guestbook: a guest's photo and fifteen seconds of their voice become a little video. */
import { bau, element } from '../../seite/bau.ts';
import { fotoLesen } from '../../seite/bilddatei.ts';
import { grundVon } from '../../seite/netz.ts';
import { zustand } from '../../seite/public/icons.ts';
import { sagen } from '../../seite/sagen.ts';
import '../../seite/public/pwa.ts';
import { dateiwahl } from '../seite/dateiwahl.ts';
import { insBild } from '../seite/insbild.ts';
import { hatMikrofon } from '../seite/mikrofon.ts';
import { HOECHSTENS_MS, type Videogruss, videogruss } from '../seite/videogruss.ts';
import { werkstueck } from '../seite/werkstueck.ts';
import { absage } from '../seite/zustellen.ts';
import '../seite/uebersetzen.ts';

const KANTE = 1440;
const GUETE = 0.9;
/**
 * 60 MiB, which is 62,914,560 bytes. A film of exactly this size still passes, because filmNehmen
 * refuses only what is larger.
 */
const FILM_HOECHSTENS = 60 * 1024 * 1024;
/** What phones record with their own camera, and the name under which the box takes it. */
const FILMARTEN: Readonly<Record<string, string>> = {
  'video/mp4': 'video/mp4',
  'video/quicktime': 'video/mp4',
  'video/webm': 'video/webm',
};

/**
 * What the page knows about the greeting, read and changed by nearly every function below. An
 * empty foto means that no picture is chosen, and a null clip means that nothing is recorded yet.
 * The cast widens the type, as a plain null would not let a Blob in later. Changes go through
 * gruss.aendern, and zeigen has to follow before the page shows them.
 */
const gruss = werkstueck('voicebook', { foto: '', clip: null as Blob | null });
const knopf = element<HTMLButtonElement>('aufnehmen');
/**
 * An empty text clears the note. Text goes in as textContent, so markup in a message would show as
 * plain characters.
 */
const notieren = (text: string) => {
  element('notiz').textContent = text;
  insBild(element('notiz'));
};
/**
 * Set only while a recording runs. The click on the record button reads it to decide between
 * stopping and starting, so aufnehmen has to empty it again at the end.
 */
let laufend: Videogruss | undefined;

/**
 * Builds the page from gruss.stand alone, so it can run after any change and as often as needed.
 * It also decides whether the record button works, which is why code that switches buttons on or
 * off calls it last.
 */
function zeigen() {
  const { clip, foto } = gruss.stand;
  const rahmen = element('rahmen');
  // The old picture goes first, or each call would add another one. aufnehmen later takes its
  // picture from this frame, so what the guest sees here is what goes into the video.
  rahmen.querySelector('img')?.remove();
  if (foto) rahmen.prepend(bau('img', { src: foto, alt: 'Dein Foto' }));
  element('platzhalter').hidden = foto !== '';
  knopf.disabled = foto === '';
  // One filled button for the next step
  element('fotoknopf').classList.toggle('zweit', foto !== '');
  // Without a photo the photo button is the filled one, with a photo the record button, and with a
  // clip neither, which leaves the emphasis to the buttons in "fertig". The camera button takes
  // part because it stands in for recording when there is no microphone.
  for (const einer of [knopf, element('kameraknopf')]) {
    einer.classList.toggle('zweit', clip !== null);
  }
  element('fertig').hidden = !clip;
}

const fertigMelden = () =>
  insBild(zustand(element('notiz'), 'gut', 'Aufnahme fertig – ansehen oder abschicken.'));

async function fotoNehmen(datei: File) {
  notieren('Einen Moment …');
  try {
    // The photo changes only after the file was read. If reading fails, the catch shows its note
    // and the earlier photo stays.
    gruss.aendern({ foto: await fotoLesen(datei, KANTE, GUETE) });
    notieren('');
    zeigen();
  } catch {
    notieren('Dieses Bild kann ich nicht öffnen. Bitte ein anderes wählen.');
  }
}

async function filmNehmen(datei: File) {
  // A plain lookup would also find inherited names: a type of "constructor" would yield a
  // function, which counts as true. hasOwn lets only the three listed types through. An empty
  // type, which browsers give when they do not recognise a file, is refused as well.
  const type = Object.hasOwn(FILMARTEN, datei.type) ? FILMARTEN[datei.type] : undefined;
  if (!type) return notieren('Dieses Video kann die Fotobox nicht zeigen.');
  // Both refusals return before anything changes, so a clip from an earlier try stays in place.
  if (datei.size > FILM_HOECHSTENS) {
    return notieren('Das Video ist zu groß. 15 Sekunden reichen für einen Gruß.');
  }
  // This changes only the label, not the content: a film of type video/quicktime becomes a Blob of
  // type video/mp4 with the same bytes.
  gruss.aendern({ clip: new Blob([datei], { type }) });
  zeigen();
  fertigMelden();
}

function restZeigen(ms: number) {
  // Rounds up, so that a second counts until it is over: 14,200 ms shows 0:15, 900 ms shows 0:01,
  // and only 0 shows 0:00. The minute is fixed at 0, so this fits times below one minute.
  element('rest').textContent = `0:${String(Math.ceil(ms / 1000)).padStart(2, '0')}`;
}

/**
 * Runs one recording from the tap to the result. It first waits for videogruss to start, then for
 * the clip promise, which settles when the recording ends. A second tap on the same button
 * meanwhile calls stoppen through laufend, and this function then goes on from its second await.
 */
async function aufnehmen() {
  const bild = element('rahmen').querySelector('img');
  if (!bild) return;
  // Until videogruss answers, laufend is still undefined, and another tap would start a second
  // recording. The button therefore rests for that time and comes back in the finally block,
  // whether the start worked or not.
  knopf.disabled = true;
  try {
    laufend = await videogruss(bild, element<HTMLCanvasElement>('welle'), restZeigen);
  } catch {
    notieren('Das Mikrofon ist gerade nicht bereit.');
    // The finally block still runs before this return takes effect, so the guest can try again.
    return;
  } finally {
    knopf.disabled = false;
  }
  // Puts the full time on the clock before it becomes visible, in place of whatever the last
  // recording left there.
  restZeigen(HOECHSTENS_MS);
  notieren('');
  element('uhr').hidden = false;
  // An earlier clip can be neither watched nor sent while a new one is being recorded. zeigen
  // brings these buttons back afterwards if there is a clip.
  element('fertig').hidden = true;
  sagen(knopf, '■ Stopp');
  // A failure does not throw here: grundVon turns it into a text, so the result is either a Blob
  // or the reason as a string. Both ways then share the same tidying up below. After a failure the
  // earlier clip, if there was one, stays in gruss.
  const clip = await laufend.clip.catch(grundVon);
  if (typeof clip !== 'string') gruss.aendern({ clip });
  // From here on a tap starts a new recording. If this stayed set, the button would go on trying
  // to stop the finished one.
  laufend = undefined;
  element('uhr').hidden = true;
  // Called without a text, in contrast to the call that set "■ Stopp" when the recording began.
  sagen(knopf);
  zeigen();
  if (typeof clip === 'string') notieren(clip);
  else fertigMelden();
}

function ansehen() {
  const { clip } = gruss.stand;
  if (!clip) return;
  // This address keeps the clip in memory until it is revoked, so each opening makes its own and
  // the close handler gives it back.
  const src = URL.createObjectURL(clip);
  const film = bau('video', { src, controls: true, autoplay: true, playsinline: true });
  const kino = element<HTMLDialogElement>('kino');
  kino.prepend(film);
  // The player keeps a finger's touch to itself: that closes by the button.
  kino.onclick = () => kino.close();
  // The dialog reports its closing here whichever way it happens, by a tap, by the Escape key or
  // by a button, so the tidying up sits here and not in the click handler. Assigning onclose
  // replaces the handler of the last viewing. Without the removal, old players would pile up in
  // the dialog.
  kino.onclose = () => {
    film.remove();
    URL.revokeObjectURL(src);
  };
  kino.showModal();
}

function sperren(gesperrt: boolean) {
  // The type argument names inputs only, but the selector matches buttons too. Both have the
  // disabled property, the only one used here. Controls outside main stay as they are.
  for (const teil of document.querySelectorAll<HTMLInputElement>('main button, main input')) {
    teil.disabled = gesperrt;
  }
}

/**
 * Sends the clip in gruss.stand and returns at once if there is none. It serves both the send
 * button and the start of the page, where beginnen calls it for a greeting that was still under
 * way.
 */
async function abschicken() {
  const { clip } = gruss.stand;
  if (!clip) return;
  notieren('Wird hochgeladen …');
  // While the upload runs, the guest can neither send the clip twice nor replace the photo or the
  // clip.
  sperren(true);
  try {
    const adresse = '/api/photos?source=voicebook&mode=video';
    // The callback can change the note while the upload is still pending. Its flag chooses between
    // two messages, and the await goes on until the upload has succeeded or failed for good.
    await gruss.abschicken(adresse, clip, (sicher) =>
      notieren(window.t(sicher ? 'common.wartet' : 'common.offenlassen')),
    );
    notieren('Danke! Dein Video-Gruß ist gespeichert.');
  } catch (fehler) {
    notieren(absage(fehler, 'Upload fehlgeschlagen'));
  } finally {
    sperren(false);
    // Has to come after sperren(false), which switches on every button in main, the record button
    // included. zeigen switches that one off again if there is no photo.
    zeigen();
  }
}

/** Without a microphone in the browser, the phone's own camera films the greeting. */
function wegeZeigen() {
  // With a microphone the page stays as its markup has it. Otherwise the way by photo and voice
  // gives place to the film field, whose files go to filmNehmen.
  if (hatMikrofon()) return;
  for (const id of ['wege', 'rahmen']) element(id).hidden = true;
  element('kamera').hidden = false;
  element('leitzeile').textContent = 'Film dich 15 Sekunden lang mit deinen Grüßen.';
}

/**
 * Connects the controls before it waits for anything, so taps already work while wiederfinden is
 * looking. Only then does it show what was found.
 */
async function beginnen() {
  wegeZeigen();
  dateiwahl('datei', fotoNehmen);
  dateiwahl('film', filmNehmen);
  knopf.onclick = () => {
    // One button does both: it stops the running recording, or starts one if none is running.
    if (laufend) laufend.stoppen();
    else void aufnehmen();
  };
  element('ansehen').onclick = ansehen;
  element('senden').onclick = abschicken;
  element('neu').onclick = () => {
    // Only the clip goes. The photo stays, so the guest can record again at once.
    gruss.aendern({ clip: null });
    notieren('');
    zeigen();
  };
  // After this, gruss.stand may hold a photo or a clip from before, so zeigen has to come after
  // it. A true result means that a greeting was still on its way, and it is sent again without a
  // tap. A clip that is merely there is only reported as ready.
  const unterwegs = await gruss.wiederfinden();
  zeigen();
  if (unterwegs) await abschicken();
  else if (gruss.stand.clip) fertigMelden();
}
beginnen();
