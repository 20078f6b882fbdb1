/** Holds the website that is being edited, and everything that its panels have in common. */
import { solangeSichtbar } from '../../../cockpit/seite/frisch.ts';
import { element } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import { neuStarten } from '../../../seite/zierde.ts';
import { vollstaendig, vorgabe } from '../../gemeinsam/vorgabe.ts';
import { zusammenfuehren } from '../../gemeinsam/zusammenfuehren.ts';
import { imKonto } from '../konto.ts';
import { ablage, standVon } from './ablage.ts';
import { gehtZurAnmeldung } from './dienst.ts';
import { type Anbau, type Anbauer, type Editor, type Lage, uhr } from './editor.ts';
import { flaechen, type Meldung } from './flaechen.ts';
import { type Geladen, laden } from './laden.ts';
import { verlauf } from './verlauf.ts';
import { vorschau, vorschaudaten } from './vorschau.ts';

/**
 * Also serves as a mark: bescheid() compares the current message with this text before replacing
 * it.
 */
const UNGESPEICHERT = 'Noch nicht gespeichert.';
const GESICHERT = 'Entwurf gesichert, noch nicht veröffentlicht.';
const ABGLEICH_MS = 20_000;
const BLITZ_MS = 1400;
const FOKUS_MS = 450;

const SCHREIBFELD = 'input:not([type="file"]), textarea';
/** Where the browser has its own way back. */
const EIGENES_ZURUECK =
  'input:not([type="checkbox"], [type="radio"]), textarea, select, [contenteditable]';

const LADEFEHLER = imKonto
  ? 'Deine Webseite ließ sich nicht laden. Ist deine Box mit dem Konto verbunden?'
  : 'Die Daten ließen sich nicht laden. Läuft die Box?';

/**
 * Shown only on the box, and only when loading is refused with status 401.
 */
const FREMD = 'Die Gerätekennung fehlt oder stimmt nicht.';

/**
 * The parts below refer to each other through closures, some to constants that are declared
 * further down. That works as long as none of them is called before the setup has reached those
 * lines.
 */
export function werkbank(anbauer: readonly Anbauer[]): void {
  // This object lives as long as the page. The panels keep a reference to it, so a new state is
  // assigned into it and the object itself is never replaced.
  const lage: Lage = {
    webseite: vorgabe(),
    betrieb: { name: '', ort: '' },
    pakete: [],
    verfuegbar: { blocked: [], booked: [] },
  };
  let geladen = false;
  let misslungen = false;
  let meldung: Meldung = { text: '', art: '' };
  let offen = '';
  let gewaehlt = '';
  // A placeholder until beginnen() starts the history with the loaded state.
  let schritte = verlauf('');
  /** The state that is being published. */
  let unterwegs = '';

  // States are compared, recorded and restored as strings, so equality is a plain comparison.
  const stand = () => standVon(lage);
  const abschnitt = (id: string) => lage.webseite.abschnitte.find((a) => a.id === id);
  const karten = () => anbauten.flatMap(({ karte }) => karte ?? []);

  const buehne = vorschau(element<HTMLIFrameElement>('vorschau'), {
    // Until then the preview shows what visitors see.
    daten: () => (geladen ? vorschaudaten(lage) : undefined),
    geklickt: (teil) => editor.aufschlagen(teil),
  });
  const entwurf = ablage({
    lage,
    // The false tells the history that this step does not come from typing. The message comes
    // last, because einsetzen() overwrites it.
    uebernehmen(neu) {
      einsetzen(neu);
      schritte.merken(neu, false);
      editor.melden('In einem anderen Fenster ging es weiter. Hier steht jetzt beides.');
    },
    aufgefrischt() {
      buehne.senden();
      zeichnen();
    },
    // Replaces only the note about unsaved changes; an error or a result that is showing meanwhile
    // stays.
    bescheid(gesichert) {
      if (gesichert && meldung.text === UNGESPEICHERT) meldung = { text: GESICHERT, art: '' };
      zeichnen();
    },
  });

  const editor: Editor = {
    lage,
    // Accessors, because the values live in variables of the closure; a plain property would keep
    // the value from the time of creation.
    get gewaehlt() {
      return gewaehlt;
    },
    set gewaehlt(id) {
      gewaehlt = id;
    },
    get geladen() {
      return geladen;
    },
    // Each panel calls this after changing `lage`. The step is recorded together with whether the
    // cursor is in a writing field, which tells typing from single actions.
    geaendert() {
      nachziehen();
      schritte.merken(stand(), Boolean(document.activeElement?.matches(SCHREIBFELD)));
      entwurf.planen();
      zeichnen();
    },
    // Wrapped in a function because `zeichnen` is declared further down; naming it directly here
    // would throw.
    zeichnen: () => zeichnen(),
    zeige: buehne.zeige,
    zeigeRecht: buehne.recht,
    oeffnen(id, auf = true) {
      const karte = karten().find((k) => k.id === id);
      offen = auf ? id : '';
      // The selection survives only on cards that belong to a part of the website; opening another
      // one drops it.
      if (id !== 'kAbschnitt' && id !== 'kAbschnitte' && !karte?.teil) gewaehlt = '';
      zeichnen();
      // Closing ends here. On opening, the card has been drawn before its geoeffnet() runs.
      if (!karte || !auf) return;
      element('steuerung').scrollTop = 0;
      if (karte.teil && karte.teil !== 'recht') buehne.zeige(karte.teil);
      if (id === 'kAbschnitt' && gewaehlt) buehne.zeige(gewaehlt);
      karte.geoeffnet?.();
    },
    aufschlagen(id) {
      // An id is either a section, which shares one card with the other sections, or a fixed part
      // with a card of its own. Unknown ids are ignored.
      const karte = abschnitt(id)?.typ ? 'kAbschnitt' : karten().find((k) => k.teil === id)?.id;
      if (!karte) return;
      // Set before opening, since oeffnen() uses it to show the section in the preview.
      gewaehlt = id;
      editor.oeffnen(karte);
      hinfuehren(element(karte));
    },
    zumFeld(id) {
      const ziel = document.getElementById(id);
      const karte = ziel?.closest('.we-karte');
      if (!ziel || !karte) return;
      editor.oeffnen(karte.id);
      hinfuehren(ziel);
    },
    melden(text, art = '', knopf) {
      meldung = { text, art, knopf };
      zeichnen();
    },
    // True only if the strings match exactly, so taking a change back by hand makes the state live
    // again.
    get istLive() {
      return stand() === entwurf.stand.live;
    },
    get gibtLive() {
      return entwurf.stand.live !== '';
    },
    // Syncs first and halts afterwards, then remembers the state as the base for merging in
    // veroeffentlicht(). The caller gets the function that resumes the draft.
    async entwurfAnhalten() {
      await entwurf.abgleichen();
      entwurf.anhalten();
      unterwegs = stand();
      return entwurf.planen;
    },
    veroeffentlicht(webseite, betrieb) {
      const live = standVon({ webseite: vollstaendig(webseite), betrieb });
      // What was typed while it was on its way is still to come.
      const [von, jetzt, neu] = [unterwegs || stand(), stand(), live].map((s) => JSON.parse(s));
      // The published state is noted before einsetzen(), which asks `istLive` for its message. The
      // merge takes the state that was sent, the present one and the server's.
      entwurf.veroeffentlicht(live);
      einsetzen(JSON.stringify(zusammenfuehren(von, jetzt, neu)));
      schritte.merken(stand(), false);
      entwurf.jetzt();
    },
    adresse: '/seite.html',
  };

  // An Anbauer may keep the editor but must not draw with it while being built: `anbauten` and
  // `zeichnen` do not exist until this line and the call of flaechen() are done.
  const anbauten: readonly Anbau[] = anbauer.map((anbau) => anbau(editor));

  /** A card or a field comes into view, lights up and takes the cursor. */
  function hinfuehren(ziel: HTMLElement): void {
    const karte = ziel.closest<HTMLElement>('.we-karte')!;
    ziel.scrollIntoView({ behavior: 'smooth', block: ziel === karte ? 'start' : 'center' });
    neuStarten(karte, 'blitz');
    danach(karte, BLITZ_MS, () => karte.classList.remove('blitz'));
    const feld = ziel.querySelector<HTMLElement>(SCHREIBFELD);
    // Remembered now, to see after the delay whether the cursor has been moved in the meantime.
    const vorher = document.activeElement;
    setTimeout(() => {
      // Whoever has gone on meanwhile keeps the cursor.
      const frei = [vorher, document.body].includes(document.activeElement);
      if (frei) feld?.focus({ preventScroll: true });
    }, FOKUS_MS);
  }

  /** What follows every change, whoever made it. */
  function nachziehen(): void {
    // Each change overwrites the message, so callers with something of their own to say report
    // after it. Before loading has finished, the message is left alone.
    if (geladen) meldung = { text: editor.istLive ? '' : UNGESPEICHERT, art: '' };
    buehne.senden();
  }

  /** Puts a whole earlier or newer state in the place of this one. */
  function einsetzen(neu: string): void {
    const [webseite, betrieb] = JSON.parse(neu);
    Object.assign(lage, { webseite: vollstaendig(webseite), betrieb });
    // A selected section may be missing in the new state, for example after undoing its insertion;
    // the selection is then dropped.
    if (!abschnitt(gewaehlt) && !karten().some(({ teil }) => teil === gewaehlt)) gewaehlt = '';
    nachziehen();
    zeichnen();
  }

  // At either end of the history there is no target and nothing happens. The state is put in
  // without recording it, as a recorded undo would become a step itself.
  function schritt(um: -1 | 1): void {
    const ziel = schritte.schritt(um);
    if (ziel === undefined) return;
    einsetzen(ziel);
    entwurf.planen();
    editor.melden(um < 0 ? 'Rückgängig gemacht.' : 'Wiederholt.');
  }

  // Needs a published state to go back to. It is recorded as a new step, and that is what lets
  // undo bring the draft back.
  function zuruecksetzen(): void {
    entwurf.anhalten();
    einsetzen(entwurf.stand.live);
    schritte.merken(stand(), false);
    entwurf.jetzt();
    editor.melden(
      'Zurückgesetzt auf den veröffentlichten Stand. Rückgängig holt den Entwurf zurück.',
      'gut',
    );
  }

  // `bild` is a function so that a drawing can fetch the current values; these variables are
  // reassigned all the time.
  const zeichnen = flaechen(anbauten, editor, {
    bild: () => ({
      meldung,
      misslungen,
      offen,
      entwurf: entwurf.stand,
      kann: (um) => geladen && schritte.kann(um),
    }),
    schritt,
    zuruecksetzen,
  });

  // Also the action behind "Erneut versuchen", so it first clears the failure and the message of
  // the last attempt.
  async function beginnen(): Promise<void> {
    misslungen = false;
    editor.melden('');
    let neu: Geladen;
    try {
      neu = await laden();
    } catch (fehler) {
      console.warn(fehler);
      misslungen = true;
      // On the way to the login a message with a retry button would be pointless.
      if (gehtZurAnmeldung()) return;
      const fremd = !imKonto && fehler instanceof Abgelehnt && fehler.status === 401;
      return editor.melden(fremd ? FREMD : LADEFEHLER, 'schlecht', {
        text: 'Erneut versuchen',
        tun: beginnen,
      });
    }
    Object.assign(lage, neu.lage);
    // The server's data goes in first, then the state that the draft store chooses to continue
    // with, which may be a draft newer than the published one.
    const [webseite, betrieb] = JSON.parse(entwurf.beginnen(neu));
    Object.assign(lage, { webseite, betrieb });
    // Must precede the sending, since the preview gets no data before it. The history starts at
    // the loaded state, so undo cannot lead back to the default website.
    geladen = true;
    schritte = verlauf(stand());
    buehne.senden();
    editor.oeffnen(erste(neu.gibtLive ? 'kStart' : 'kAssistent'));
    editor.melden(begruessung(neu.gibtLive));
    solangeSichtbar(ABGLEICH_MS, entwurf.abgleichen);
    // Runs last, so that the additions find the data, the history and the open card in place.
    for (const anbau of anbauten) anbau.geladen?.();
  }

  // Falls back to the first card if the wanted one was not added, and to no card if there are
  // none.
  const erste = (id: string) => (karten().some((k) => k.id === id) ? id : (karten()[0]?.id ?? ''));

  function begruessung(gibtLive: boolean): string {
    const { zeit } = entwurf.stand;
    if (!editor.istLive && zeit) {
      return `Dein Entwurf von ${uhr(zeit)} ist geladen. Live ist er erst nach „Veröffentlichen“.`;
    }
    return gibtLive ? '' : 'Neue Seite: Noch nichts gespeichert. Die Vorschau zeigt den Anfang.';
  }

  // Ctrl or Cmd with Z goes back; with Shift and Z, or with Y, it goes forward. The key is lowered
  // because Shift turns "z" into "Z".
  addEventListener('keydown', (e) => {
    const taste = e.key.toLowerCase();
    if (!(e.ctrlKey || e.metaKey) || e.altKey || !['y', 'z'].includes(taste)) return;
    // In text fields the browser undoes the typing itself; checkboxes and radio buttons have no
    // such way back and are handled here.
    if (e.target instanceof Element && e.target.closest(EIGENES_ZURUECK)) return;
    e.preventDefault();
    schritt(taste === 'z' && !e.shiftKey ? -1 : 1);
  });

  // Draws once before loading, so the page is not empty while waiting. beginnen() reports a failed
  // loading itself.
  zeichnen();
  beginnen();
}
