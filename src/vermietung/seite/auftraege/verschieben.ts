/** The form in which the operator moves a promised party to another day. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { grundOder } from '../../../seite/netz.ts';
import type { Buchung, Buchungsaenderung } from '../../gemeinsam/buchung.ts';
import type { Konsole } from './konsole.ts';
import { alsSatz, kurzesDatum } from './worte.ts';

/**
 * Serves as label and as the name of the work: the button reads "Speichert …" only while `laeuft`
 * equals its text, so both uses must keep this one string.
 */
const VERSCHIEBEN = 'Auf diesen Tag verschieben';

export interface Verschiebeformular {
  /** The button that opens and closes the form, and the form while it is open. */
  knopf(buchung: Buchung): TemplateResult | typeof nothing;
  zeigen(buchung: Buchung): TemplateResult | typeof nothing;
}

/**
 * Open forms live in `tage`, outside the bookings, so a redraw or a replaced booking keeps the day
 * that was picked.
 */
export function verschiebeformular({ lage, vorgaenge, zeichnen }: Konsole): Verschiebeformular {
  /** The day in each open form, by the id of the order. */
  const tage = new Map<string, string>();
  // Asked by the button and by the form, so an open form vanishes once its booking is no longer
  // confirmed or its day has passed. Today still counts.
  const geht = ({ date, status }: Buchung) => status === 'bestätigt' && date >= tagVon();
  // The prefix keeps this form's progress apart from an entry under the bare id. Both buttons
  // share it, so "Tag ändern" is locked while the move is being sent.
  const platz = (id: string) => `tag ${id}`;

  async function speichern({ id, name }: Buchung, date: string) {
    const senden = async () => {
      const pfad = `/api/bookings/${encodeURIComponent(id)}/tag`;
      const { booking } = await alsBetreiber<Buchungsaenderung>(pfad, 'POST', { date });
      // The list is read after the answer, not before, so what changed in the meantime stays.
      // Fields that the answer lacks keep their old value.
      lage.buchungen = lage.buchungen.map((b) => (b.id === id ? { ...b, ...booking } : b));
      // Closes the form, and only after success: a failed request throws before this and leaves
      // the picked day in place. `tun` redraws afterwards.
      tage.delete(id);
    };
    const fehler = (grund: unknown) => alsSatz(grundOder(grund, 'Nicht verschoben'));
    if (await vorgaenge.tun(platz(id), VERSCHIEBEN, senden, { fehler })) {
      meldung(`${name} feiert jetzt am ${kurzesDatum(date)}`);
    }
  }

  return {
    knopf(buchung) {
      const { date, id } = buchung;
      if (!geht(buchung)) return nothing;
      const tun = () => {
        // `delete` answers whether there was an entry: an open form closes, a closed one opens at
        // the booking's present day.
        if (!tage.delete(id)) tage.set(id, date);
        vorgaenge.fehlerWeg(platz(id));
        zeichnen();
      };
      return vorgaenge.knopf(platz(id), { text: 'Tag ändern', tun });
    },
    zeigen(buchung) {
      const { date, id } = buchung;
      const tag = tage.get(id);
      // Only a missing entry means closed. An emptied date field is '' and keeps the form open,
      // with its save button locked.
      if (tag === undefined || !geht(buchung)) return nothing;
      const aendern = (wert: unknown) => {
        tage.set(id, String(wert));
        vorgaenge.fehlerWeg(platz(id));
        zeichnen();
      };
      const tun = () => void speichern(buchung, tag);
      return html`<div class="angebot" role="group" aria-label="Anderer Tag">
        ${feld({ art: 'text', typ: 'date', titel: 'Neuer Tag', ab: tagVon() }, tag, aendern)}
        ${vorgaenge.knopf(platz(id), { text: VERSCHIEBEN, art: 'haupt', tun, gesperrt: !tag || tag === date })}
        ${vorgaenge.status(platz(id))}
      </div>`;
    },
  };
}
