/*
 * Draws the operator's panel for one party's greetings and turns its controls into requests to the
 * box. It keeps no state of its own: the values come from the Grussliste, the message and the
 * armed button from the caller. Each change is wrapped as a task for tun, which runs it and
 * reports; opening at once and renewing the link pass through zweimal first.
 */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { LETZTE_MINUTE, tagVon } from '../../../gemeinsam/tage.ts';
import { senden } from '../../../seite/netz.ts';
import { nurImWlan } from '../../../seite/netzadresse.ts';
import type { Grussliste } from '../../gemeinsam/gruss.ts';
import { uhrzeit } from '../wann.ts';

export interface Pultwege {
  /** Does it, loads everything anew and tells how it went. */
  tun(aufgabe: () => Promise<unknown>, erfolg: string): void;
  /** Runs on the second of two touches; the first arms it under this name. */
  zweimal(name: string, tun: () => void): void;
  /**
   * Name of the armed action. The template compares it with "enthuellen" and "link", so these must
   * stay the same as the names given to zweimal.
   */
  scharf: string;
  meldung: string;
  wann(zeit: number): string;
}

/** A time as the browser's own field for date and hour holds it. */
const alsFeldwert = (zeit: number) => (zeit ? `${tagVon(new Date(zeit))}T${uhrzeit(zeit)}` : '');

/** What is being typed stays, whatever comes in meanwhile. */
const feldwert = (id: string, wert: string) =>
  document.activeElement?.id === id ? (document.activeElement as HTMLInputElement).value : wert;

const VORBEI = 'Diese Stunde ist schon vorbei. Zum Öffnen tippe auf „Enthüllen“.';

/** What the operator sets, on the hosts' own page. */
export function pult(
  {
    abgeloest,
    an,
    beginnt,
    enthuellung,
    feier,
    gastgeberLink,
    offen,
    titel,
    titelFuerAlle,
  }: Grussliste,
  { meldung, scharf, tun, wann, zweimal }: Pultwege,
) {
  // Gives back a task and sends nothing until tun runs it. Only the changed setting goes out,
  // together with feier, which is written last so that the change always lands on the party shown.
  const einstellen = (gruss: object) => () =>
    senden('/api/settings', 'PUT', { gruss: { ...gruss, feier } });
  // Runs on change, not on each letter. Spaces at the ends are cut off, and an emptied field sends
  // an empty title.
  const titelSetzen = ({ target }: Event) =>
    tun(einstellen({ titel: (target as HTMLInputElement).value.trim() }), 'Gespeichert');
  const stundeSetzen = ({ target }: Event) => {
    const { value } = target as HTMLInputElement;
    // The field's value has no time zone and is read as local time. An emptied field becomes 0,
    // which stands for no set hour and is shown as an empty field again by alsFeldwert.
    const zeit = value ? new Date(value).getTime() : 0;
    // Browsers tell each figure as it is typed: "21:30" is 02:00 for a moment, and nobody seals again
    // what was read in it.
    const vorbei = !offen && value !== '' && zeit <= Date.now();
    // A past hour becomes a task that fails, so the refusal takes the same way through tun as an
    // error from the box, and nothing is sent. With the greetings sealed at 21:00, 20:30 of that
    // day is refused; once they are open, the same entry is sent. The empty field is exempt, as
    // its 0 would otherwise count as past.
    tun(
      vorbei ? () => Promise.reject(new Error(VORBEI)) : einstellen({ enthuellung: zeit }),
      zeit ? `Enthüllung: ${wann(zeit)}` : 'Enthüllung offen gelassen',
    );
  };
  const enthuellen = () => tun(() => senden('/api/gruss/oeffnen', 'POST', { feier }), 'Geöffnet');
  const neuerLink = () =>
    tun(() => senden('/api/gruss/neuer-link', 'POST', { feier }), 'Neuer Link erstellt');

  // In both fields live compares with what the input holds now, not with what was last drawn, so a
  // refused entry gives way to the stored value at the next drawing once the field has lost focus.
  // Until then feldwert hands back the typed text, which it finds by id: the ids here and in its
  // calls must match. The hosts' link and its QR code appear only while there is a link and it has
  // not been superseded.
  return html`
    <section class="karte pult" aria-labelledby="pulttitel">
      <h2 id="pulttitel">Gruß-Kiste einstellen</h2>
      <div class="reihe">
        <span id="schaltertext">Gäste können Grüße schicken</span>
        <button type="button" class="knopf zweit" role="switch" aria-checked=${an} aria-labelledby="schaltertext"
          @click=${() => tun(einstellen({ an: !an }), 'Gespeichert')}>${an ? 'An' : 'Aus'}</button>
      </div>
      <label class="feld">Überschrift für Gäste
        <input id="pultueberschrift" maxlength="80" placeholder="Ein Gruß für euch"
          .value=${live(feldwert('pultueberschrift', titel))} @change=${titelSetzen}>
        ${titelFuerAlle ? html`<small>Sie gilt für alle Feiern, die keine eigene haben.</small>` : nothing}</label>
      <label class="feld">Enthüllung
        <input id="pultstunde" type="datetime-local" max=${LETZTE_MINUTE}
          .value=${live(feldwert('pultstunde', alsFeldwert(enthuellung)))} @change=${stundeSetzen}></label>
      <div class="reihe">
        <span>Jetzt sofort öffnen</span>
        <button type="button" class="knopf zweit" ?disabled=${offen || beginnt !== undefined}
          @click=${() => zweimal('enthuellen', enthuellen)}>${scharf === 'enthuellen' ? 'Wirklich jetzt?' : 'Enthüllen'}</button>
      </div>
      ${
        abgeloest || !gastgeberLink
          ? html`<p>Der Link der Gastgeber gilt nicht mehr, seit die nächste Feier begonnen hat. Gib ihnen „Alles als ZIP“ mit.</p>`
          : html`
            <div class="gastgeberlink">
              <img class="qr" width="180" height="180" alt="QR-Code zum Gastgeber-Link"
                src="/api/qr?size=360&data=${encodeURIComponent(gastgeberLink)}">
              <p>Der Link für die Gastgeber:<br><a href=${gastgeberLink}>${gastgeberLink}</a></p>
              ${nurImWlan(gastgeberLink) ? html`<p>Er öffnet sich nur im WLAN der Box. Für zu Hause gib ihnen „Alles als ZIP“ mit, sobald die Grüße offen sind.</p>` : nothing}
            </div>`
      }
      <div class="reihe">
        <a class="knopf zweit" href="/aufsteller.html">QR-Aufsteller für Gäste</a>
        <button type="button" class="knopf zweit" ?disabled=${abgeloest}
          @click=${() => zweimal('link', neuerLink)}>${scharf === 'link' ? 'Alter Link geht dann nicht mehr. Sicher?' : 'Neuen Gastgeber-Link'}</button>
      </div>
      <p class="meldung" role="status">${meldung}</p>
    </section>`;
}
