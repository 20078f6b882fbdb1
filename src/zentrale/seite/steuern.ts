/** The dialog that changes another box from afar, and tells what became of each job. */
import { html, nothing, render } from 'lit-html';
import { auflegen } from '../../cockpit/seite/dialog.ts';
import { feld } from '../../cockpit/seite/felder.ts';
import { leer, zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { GeleseneSettings } from '../../einstellungen/gemeinsam/antworten.ts';
import { OPTIKNAMEN } from '../../gaeste/gemeinsam/optiken.ts';
import { bau } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Auftragsantwort, Auftragsverlauf, Fernbox } from '../gemeinsam/boxen.ts';
import { druckwahl } from './druckwahl.ts';
import { feierwahl } from './feierwahl.ts';
import { ergebniszeile, hilfe } from './hilfe.ts';
import { kilobyte, logoLesen } from './logo.ts';
import { zuletzt } from './zuletzt.ts';

/** The quiet ones first. */
const OPTIKEN = (['schlicht', 'studio', 'samt', 'konfetti', 'nacht', 'eigen'] as const).map(
  (optik) => [optik, OPTIKNAMEN[optik]] as const,
);

/**
 * The first word is the kind of badge for `zustand`. A status that isn't listed is shown in its
 * own wording with the kind `aus`.
 */
const STAENDE: Record<string, readonly [art: string, text: string]> = {
  offen: ['aus', 'wartet auf die Box'],
  ausgeliefert: ['warn', 'abgeholt, Antwort steht aus'],
  erledigt: ['gut', 'erledigt'],
  fehler: ['fehler', 'abgelehnt'],
};

const NACHFRAGEN_MS = 3000;
/**
 * Both the number of jobs shown and the number watched: a waiting job in sixth place no longer
 * keeps the polling going.
 */
const AUFTRAEGE = 5;
const LOGO_BLEIBT = 'Ohne Auswahl bleibt das Logo auf der Box, wie es ist.';

/** What the operator typed for one box; the next one starts anew. */
const leererEntwurf = (event = '', countdown?: number) => ({
  event,
  optik: '',
  name: '',
  countdown,
  /** Undefined leaves the box's logo, null removes it. */
  logo: undefined as string | null | undefined,
  logotext: LOGO_BLEIBT,
});

export type Teil = 'druck' | 'branding' | 'event' | 'hilfe';

/** `teil` is what the dialog shows first. */
export function steuerung(teil: Teil = 'druck') {
  // Created once and not for each box, so a chosen layout or party is still chosen when the next
  // box is opened, unlike what stands in `entwurf`.
  const druck = druckwahl(() => zeichnen());
  const feier = feierwahl(() => zeichnen());
  let sofort = true;
  let entwurf = leererEntwurf();
  let box: Fernbox | undefined;
  let titel = '';
  let dialog: HTMLDialogElement | undefined;
  let schliessen = () => {};
  // Undefined until the first answer for this box, null when that answer failed. `auftraege` shows
  // a placeholder for the one and a message for the other.
  let verlauf: Auftragsverlauf | null | undefined;
  // The kind of job now being sent, which disables its button; empty while nothing is on its way.
  let sendet = '';
  let uhr: ReturnType<typeof setTimeout> | undefined;
  // Counts the readings, so that an answer can tell whether a later one has been started.
  let lesung = 0;

  // The same path takes new jobs by POST and answers a GET with the history.
  const weg = ({ id }: Fernbox) => `/api/fern/boxen/${encodeURIComponent(id)}/auftrag`;

  // Reads the history and sets its own timer for as long as there is something to wait for.
  // Clearing the timer first keeps a single chain running when a new job calls this in between.
  async function verlaufLesen() {
    clearTimeout(uhr);
    if (!box || !dialog) return;
    lesung += 1;
    const diese = lesung;
    const gefragt = dialog;
    const gelesen = await holen<Auftragsverlauf>(weg(box));
    // Meanwhile it may have been closed, opened for another box, or asked again after a new order:
    // an answer from before knows nothing of that order.
    if (dialog !== gefragt || lesung !== diese) return;
    // What was known stays while nobody answers, and is asked for again.
    verlauf = gelesen ?? verlauf ?? null;
    zeichnen();
    const wartet = gelesen?.auftraege
      ?.slice(0, AUFTRAEGE)
      .some(({ status }) => status === 'offen' || status === 'ausgeliefert');
    // With the states `erledigt` and `offen` it asks again after 3 seconds; once all five are
    // `erledigt` or `fehler` it stops until the next job is sent. A failed reading also asks
    // again.
    if (wartet || !gelesen) uhr = setTimeout(verlaufLesen, NACHFRAGEN_MS);
  }

  /** Answers whether the central service took it. */
  async function auftragen(art: string, daten: object = {}): Promise<boolean> {
    // Failures are reported here and answered with `false`, so callers need no `catch` of their
    // own for the sending.
    if (!box) return false;
    sendet = art;
    zeichnen();
    let angenommen = false;
    try {
      const { verbunden } = await alsBetreiber<Auftragsantwort>(weg(box), 'POST', {
        art,
        daten,
      });
      angenommen = true;
      meldung(
        verbunden
          ? 'Gesendet — die Box holt es in wenigen Sekunden ab.'
          : 'Gesendet — die Box ist gerade getrennt und holt es ab, sobald sie online ist.',
      );
      // Not awaited, so the button is free again without waiting for the history. The new reading
      // also outdates one that was started before the job.
      verlaufLesen();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
    sendet = '';
    zeichnen();
    return angenommen;
  }

  // `art` must be the kind that `tun` hands to `auftragen`, or the button won't be disabled while
  // sending. Without `tun` the job goes out with no data, as for „Für Gäste sperren“.
  const knopf = (
    art: string,
    text: string,
    tun: () => void = () => void auftragen(art),
    klasse = '',
  ) =>
    html`<button type="button" class="knopf ${klasse}" ?disabled=${sendet === art} @click=${tun}>${text}</button>`;

  function layoutSenden() {
    const tpl = druck.vorlage();
    if (tpl) auftragen('vorlagePush', { tpl, aktivieren: sofort });
    else meldung('Bitte zuerst ein Druck-Layout wählen.', 'fehler');
  }

  // Only what was changed is sent, as a missing field leaves the box as it is. No look, a name of
  // blanks and `logo: null` give `{ logo: null }`, which removes the logo; with `logo` undefined
  // the object is empty and nothing is sent.
  function brandingSenden() {
    const { logo, name, optik } = entwurf;
    const daten = {
      ...(optik && { optik }),
      ...(name.trim() && { brandName: name.trim() }),
      ...(logo !== undefined && { logo }),
    };
    if (Object.keys(daten).length > 0) auftragen('aussehen', daten);
    else meldung('Wähle eine Optik, einen Namen oder ein Logo.', 'fehler');
  }

  function aendern(neu: Partial<typeof entwurf>) {
    Object.assign(entwurf, neu);
    zeichnen();
  }

  /** What is not known of another box is most likely as here. */
  async function countdownErgaenzen(fuer: typeof entwurf) {
    // The draft comes as a parameter because another box may be open by the time the answer
    // arrives; it then goes to the old draft. `??=` keeps a countdown that the box reported or
    // that was typed meanwhile.
    const hier = await holen<GeleseneSettings>('/api/settings');
    fuer.countdown ??= hier?.countdown;
    zeichnen();
  }

  async function logoWaehlen(e: Event) {
    const wahl = e.target as HTMLInputElement;
    const [datei] = wahl.files ?? [];
    // Emptied so that choosing the same file again fires `change` once more. The file has to be
    // taken out before this.
    wahl.value = '';
    if (!datei) return;
    // Remembered before the reading, so that a logo that is slow to load doesn't end up in the
    // draft of the next box.
    const fuer = entwurf;
    try {
      const logo = await logoLesen(datei);
      Object.assign(fuer, { logo, logotext: `Neues Logo, ${kilobyte(logo)} KB.` });
      zeichnen();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
  }

  async function feierStarten() {
    try {
      // The full party is fetched only now, so this step can fail by itself; that is what the
      // `catch` is for.
      const projekt = await feier.gewaehlte();
      if (projekt) await auftragen('projekt', { projekt, aktivieren: true });
      else meldung('Bitte zuerst eine Feier wählen.', 'fehler');
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
  }

  // Made once, because it holds the replies that are typed but not sent; a new one on each drawing
  // would lose them.
  const helfen = hilfe({ auftragen, knopf, zeichnen: () => zeichnen() });

  // Functions, so that each drawing builds just the chosen part from the current state.
  const TEILE: Record<Teil, () => unknown> = {
    druck: () => html`
      <p class="leise">Vorlagen dieser Box und alle Entwürfe der Bibliothek. Die Box druckt, was du rechts siehst.</p>
      ${druck.auswahl()}
      ${feld({ art: 'schalter', titel: 'Auf der Box sofort aktivieren' }, sofort, (an) => {
        sofort = an === true;
        zeichnen();
      })}
      ${knopf('vorlagePush', 'An die Box senden', layoutSenden, 'knopf--haupt')}`,
    branding: () => html`
      ${feld(
        {
          art: 'wahl',
          titel: 'Optik am Booth',
          optionen: [['', 'Unverändert'], ...OPTIKEN],
          hilfe:
            'Ruhig: Schlicht, Studio, Samt. Lebhaft: Konfetti, Nacht. „Eigene“ nimmt die Farben, die auf der Box eingestellt sind. Ohne Wahl bleibt die Optik, wie sie ist.',
        },
        entwurf.optik,
        (optik) => aendern({ optik: String(optik) }),
      )}
      ${feld(
        { art: 'text', titel: 'Name auf dem Booth', laenge: 40, beispiel: 'Leer lässt den Namen' },
        entwurf.name,
        (name) => aendern({ name: String(name) }),
      )}
      <div class="feld" role="group" aria-label="Logo">
        <b>Logo</b>
        <span class="bildfeld">
          ${entwurf.logo ? html`<img src=${entwurf.logo} alt="Neues Logo">` : nothing}
          <label class="knopf knopf--umriss">Logo wählen
            <input type="file" accept="image/png,image/jpeg,image/webp,image/svg+xml" aria-label="Logo wählen" @change=${logoWaehlen}></label>
          <button type="button" class="knopf knopf--still" @click=${() => aendern({ logo: null, logotext: 'Das Logo wird auf der Box entfernt.' })}>Logo entfernen</button>
        </span>
        <small role="status">${entwurf.logotext}</small>
      </div>
      ${knopf('aussehen', 'Branding senden', brandingSenden, 'knopf--haupt')}`,
    hilfe: () => helfen(verlauf?.auftraege ?? []),
    event: () => html`
      ${feier.auswahl()}
      ${knopf('projekt', 'Feier starten', feierStarten, 'knopf--haupt')}
      ${feld({ art: 'zaehler', titel: 'Countdown', min: 1, max: 10, einheit: 's' }, entwurf.countdown, (countdown) => aendern({ countdown: Number(countdown) }))}
      ${knopf('countdown', 'Countdown senden', () => void auftragen('countdown', { sekunden: entwurf.countdown }))}
      ${feld({ art: 'text', titel: 'Eventname', laenge: 80 }, entwurf.event, (event) => aendern({ event: String(event) }))}
      ${knopf('event', 'Eventname senden', () => void auftragen('event', { eventName: entwurf.event.trim() }))}
      <div class="knoepfe">
        ${knopf('neuladen', 'Bildschirme neu laden')}
        ${knopf('sperren', 'Für Gäste sperren')}
        ${knopf('entsperren', 'Wieder freigeben')}
      </div>`,
  };

  // Goes by the latest history and not by the row that was clicked, so the badge follows the box
  // while the dialog is open.
  function verbindung() {
    if (!verlauf?.box) return nothing;
    const { lastSeen, verbunden } = verlauf.box;
    return verbunden
      ? zustand('gut', 'verbunden')
      : zustand('aus', `getrennt · zuletzt ${zuletzt(lastSeen)}`);
  }

  function auftraege() {
    if (verlauf === undefined) return html`<div class="geist"></div>`;
    if (verlauf === null) {
      return leer('Verlauf nicht abrufbar', 'Die Zentrale antwortet gerade nicht.');
    }
    const letzte = (verlauf.auftraege ?? []).slice(0, AUFTRAEGE);
    if (letzte.length === 0) {
      return leer('Noch keine Aufträge', 'Was du hier sendest, erscheint mit der Antwort der Box.');
    }
    return letzte.map(({ beschreibung, ergebnis, erstellt, status }) =>
      zeile(
        beschreibung,
        [ergebniszeile(ergebnis), zuletzt(erstellt)].filter(Boolean).join(' · '),
        zustand(...(STAENDE[status] ?? (['aus', status] as const))),
      ),
    );
  }

  // Late answers may call this after closing, so it does nothing without a dialog. lit-html
  // updates the same element in place, which keeps the focus and the text in the fields.
  function zeichnen() {
    if (!dialog) return;
    render(
      html`<header>
          <h2>${titel}</h2>${verbindung()}
          <button type="button" class="knopf knopf--umriss" @click=${schliessen}>Schließen</button>
        </header>
        ${feld(
          {
            art: 'wahl',
            titel: 'Was ändern?',
            optionen: [
              ['druck', 'Druck-Layout'],
              ['branding', 'Branding'],
              ['event', 'Event'],
              ['hilfe', 'Hilfe'],
            ],
          },
          teil,
          (neu) => {
            teil = neu as Teil;
            zeichnen();
          },
        )}
        <section class="stapel">${TEILE[teil]()}</section>
        <section><h3>Letzte Aufträge an diese Box</h3>${auftraege()}</section>`,
      dialog,
    );
  }

  return {
    offen: () => dialog !== undefined,
    // The state is replaced before the dialog exists, and the dialog must exist before `zeichnen`
    // and `verlaufLesen`, as both give up without one.
    oeffnen(neue: Fernbox, name: string, danach: () => void) {
      box = neue;
      titel = name;
      entwurf = leererEntwurf(neue.event, neue.zustand?.countdown);
      verlauf = undefined;
      dialog = bau('dialog', { class: 'steuern', 'aria-label': 'Box steuern' });
      // Clearing `dialog` is what makes an answer still on its way be thrown away in
      // `verlaufLesen`. It also lets `offen` answer `false` before `danach` runs.
      dialog.addEventListener('close', () => {
        clearTimeout(uhr);
        dialog = undefined;
        danach();
      });
      schliessen = auflegen(dialog);
      // Drawn before anything is loaded, so the dialog shows its frame at once; the four requests
      // below run side by side and each redraws when it is done.
      zeichnen();
      druck.laden();
      feier.laden();
      verlaufLesen();
      countdownErgaenzen(entwurf);
    },
  };
}
