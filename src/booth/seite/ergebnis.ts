/** The result and what the guest can do with it. */
import type { Photoantwort } from '../../fotos/gemeinsam/foto.ts';
import { element } from '../../seite/bau.ts';
import { ersetzbar } from '../../seite/ersetzbar.ts';
import { qrBild } from '../../seite/qr.ts';
import { neuStarten } from '../../seite/zierde.ts';
import { speichern, verwerfen } from './ablage.ts';
import { BOX_WEG } from './anfrage.ts';
import { beschaeftigt, knoepfeFreigeben } from './dom.ts';
import { bildBereit, lookReiheBauen } from './filterwahl.ts';
import { kiAufhoeren, kiKnopfZeigen } from './ki.ts';
import { gelesen } from './leinwand.ts';
import { istAktiv, rundeEnde, show } from './schirme.ts';
import { type Aufnahme, booth } from './stand.ts';
import { anStation } from './stationen.ts';
import { L, meldungVon, toast } from './texte.ts';

/**
 * Maps the action names used in the settings to the ids of their buttons. A name without an entry
 * here is dropped by aktionenAufbauen, and a button listed here is hidden until its action is
 * chosen.
 */
const AKTIONS_KNOEPFE: Record<string, string> = {
  nochmal: 'retakeBtn',
  drucken: 'printBtn',
  teilen: 'keepBtn',
  wand: 'wandBtn',
  verwerfen: 'verwerfenBtn',
};

const ANIMATIONEN = ['entwickeln', 'fallen', 'aufhaengen', 'stapel'];

const bild = element<HTMLImageElement>('reviewMedia');
const clip = element<HTMLVideoElement>('reviewVideo');

export const showReview = ersetzbar('showReview', (): void => {
  const aufnahme = booth.lastCapture;
  if (!aufnahme) return;
  const istClip = aufnahme.type === 'video';
  bild.hidden = istClip;
  clip.hidden = !istClip;
  if (istClip) {
    clip.src = aufnahme.dataUrl;
    // The browser may refuse to start playback; without the catch that would surface as an
    // unhandled rejection.
    clip.play().catch(() => {});
  } else {
    bild.src = aufnahme.dataUrl;
    bild.classList.toggle('streifen', aufnahme.isStrip);
  }
  booth.kiOriginal = null;
  kiAufhoeren();
  // Has to come before lookReiheBauen, which offers looks only while raw frames are there; those
  // of an earlier photo must not be offered under a clip or GIF.
  if (aufnahme.type !== 'image') {
    booth.lastRoh = null;
    booth.lastFoto = null;
  }
  kiKnopfZeigen();
  knoepfeFreigeben();
  aktionenAufbauen();
  lookReiheBauen();

  const gewaehlt = booth.SETTINGS.ergebnisAnim;
  // 'ohne' is kept as it is, a listed name is taken over, and an unknown or missing value becomes
  // 'entwickeln'.
  const art =
    gewaehlt === 'ohne' ? 'ohne' : (ANIMATIONEN.find((a) => a === gewaehlt) ?? 'entwickeln');
  element('reviewScreen').dataset.anim = art;
  show('reviewScreen');
  for (const medium of [bild, clip]) neuStarten(medium, 'kommt');
});

/** The last guest's picture leaves the page. */
anStation('runde', () => {
  clip.pause();
  for (const medium of [bild, clip]) medium.removeAttribute('src');
  // Removing the src attribute does not unload a video by itself; load() makes the element let go
  // of the old clip.
  clip.load();
});
anStation('sprache', () => istAktiv('reviewScreen') && kiKnopfZeigen());

anStation('einstellungen', ({ faceFinder }) => {
  element('finderSatz').hidden = !faceFinder?.enabled || faceFinder.showHint === false;
});

/** Whether an action can work for the result. */
function aktionMoeglich(aktion: string): boolean {
  const { ablauf, offer, printing, teilen } = booth.SETTINGS;
  // A limit of 0 or none counts as Infinity. With a limit of 3, retaking is still possible after
  // the second shot and no longer after the third.
  if (aktion === 'nochmal' && booth.AUFNAHMEN >= (ablauf?.bilderProSitzung || Infinity))
    return false;
  if (aktion === 'nochmal' || aktion === 'verwerfen') return teilen?.loeschenWiederholen !== false;
  if (aktion !== 'drucken') return true;
  return (
    booth.lastCapture?.type === 'image' &&
    printing !== false &&
    offer?.print !== false &&
    !booth.CLOUD &&
    !booth.druckVorbei
  );
}

/** The buttons below the result, as the settings have them. */
export function aktionenAufbauen(): void {
  const { liste = [], gross } = booth.SETTINGS.aktionen ?? {};
  const reihe = element('aktionsReihe');
  for (const id of Object.values(AKTIONS_KNOEPFE)) element(id).hidden = true;
  const aktionen = liste.filter((a) => Object.hasOwn(AKTIONS_KNOEPFE, a) && aktionMoeglich(a));
  // The guest is never left without a button: an empty list, or one whose actions all drop out,
  // still offers 'teilen'. The push goes to the filtered copy, so the settings stay untouched.
  if (!aktionen.length) aktionen.push('teilen');
  for (const aktion of aktionen) {
    const k = element(AKTIONS_KNOEPFE[aktion]!);
    k.hidden = false;
    k.classList.toggle('gross', aktion === gross);
    // Appending a button that is already in the row moves it to the end, so the buttons end up in
    // the order of the settings.
    reihe.append(k);
  }
}

/** Where the code on the screen leads: best to where it also works away from the box. */
const teilZiel = ({ cloudGalerie, photo, shareUrl, downloadUrl }: Photoantwort): string =>
  cloudGalerie ? `${cloudGalerie}?foto=${encodeURIComponent(photo.name)}` : shareUrl || downloadUrl;

/** While the box answers, the guest may be sent home, or take another photo in the same round. */
const nochAmErgebnis = (aufnahme: Aufnahme): boolean =>
  booth.lastCapture === aufnahme && istAktiv('reviewScreen');

/** Stores what the guest sees, while the button says so; tells the guest when that fails. */
async function behalten(
  id: string,
  text: string,
  danach: (ablage: Photoantwort, aufnahme: Aufnahme) => void | Promise<void>,
): Promise<void> {
  try {
    await beschaeftigt(element<HTMLButtonElement>(id), text, async () => {
      // A change of look may still be running; the capture is read only after it has put its
      // picture into dataUrl.
      await bildBereit();
      const { lastCapture: aufnahme } = booth;
      if (!aufnahme) return;
      let ablage: Photoantwort;
      let gesehen: string;
      // lookWaehlen writes a new dataUrl into the same capture object. If the guest changes from
      // look A to B while A is being stored, the strings differ and B is stored in another pass.
      // The loop also ends once the guest has left the result.
      do {
        gesehen = aufnahme.dataUrl;
        ablage = await speichern(aufnahme);
        // Another filter may have been chosen meanwhile: what the guest sees is what is kept.
        await bildBereit();
      } while (nochAmErgebnis(aufnahme) && aufnahme.dataUrl !== gesehen);
      if (nochAmErgebnis(aufnahme)) await danach(ablage, aufnahme);
    });
  } catch (fehler) {
    // Errors thrown by danach arrive here too, such as BOX_WEG from teilen when the code cannot be
    // loaded.
    toast(meldungVon(fehler, 'Upload fehlgeschlagen'));
  }
}

let qrFrist: ReturnType<typeof setTimeout> | undefined;

async function teilen(ablage: Photoantwort, aufnahme: Aufnahme): Promise<void> {
  const { offer, teilen } = booth.SETTINGS;
  const runde = booth.RUNDE;
  if (offer?.qr === false) {
    toast('Gespeichert! Dein Bild hängt an der Wand.');
    return rundeEnde();
  }
  if (teilen?.ueberspringen) return rundeEnde();
  // The screen comes with its code, never with that of the guest before.
  const code = element<HTMLImageElement>('dlQr');
  code.src = qrBild(teilZiel(ablage), 600);
  const lesbar = await gelesen(code);
  // Checked before lesbar, so that a guest who has already moved on gets neither the code screen
  // nor an error.
  if (!nochAmErgebnis(aufnahme)) return;
  if (!lesbar) throw new Error(BOX_WEG);
  show('qrScreen');
  clearTimeout(qrFrist);
  const sekunden = Number(teilen?.bleibtSekunden);
  // A missing value turns into NaN, which fails this comparison just as 0 does: the screen then
  // stays until someone acts. A value of 20 gives 20000 ms.
  if (!(sekunden > 0)) return;
  qrFrist = setTimeout(() => {
    // The timer may outlive its screen; comparing the round keeps it from ending that of the next
    // guest.
    if (istAktiv('qrScreen') && booth.RUNDE === runde) rundeEnde();
  }, sekunden * 1000);
}

const BLEIBT = 'Dein Bild ist schon gespeichert. Soll es weg? Bitte kurz Bescheid geben.';
const BLEIBT_MS = 8000;

export function ergebnisVerdrahten(): void {
  element('keepBtn').addEventListener('click', () =>
    behalten('keepBtn', L('Wird gespeichert …'), teilen),
  );
  element('wandBtn').addEventListener('click', () =>
    behalten('wandBtn', '…', () => {
      toast('Hängt an der Wand!');
      rundeEnde();
    }),
  );
  element('verwerfenBtn').addEventListener('click', () => {
    const { lastCapture } = booth;
    if (!lastCapture || verwerfen(lastCapture)) toast('Weg damit – nichts gespeichert.');
    else toast(BLEIBT, BLEIBT_MS);
    // Clearing the capture also makes nochAmErgebnis false, so a save still under way no longer
    // runs its follow-up step.
    booth.lastCapture = null;
    show('attractScreen');
  });
  element('retakeBtn').addEventListener('click', () => clip.pause());
  element('newRound').addEventListener('click', () => rundeEnde());
}
