/** The form in which the operator names a price of their own. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { grundOder } from '../../../seite/netz.ts';
import type {
  Angebotswunsch,
  Buchung,
  Buchungsaenderung,
  Posten,
} from '../../gemeinsam/buchung.ts';
import { preisAusText } from '../../gemeinsam/geld.ts';
import type { Konsole } from './konsole.ts';
import { istVorgemerkt } from './stand.ts';
import { alsEingabe, alsSatz, gebuchtZu } from './worte.ts';

/**
 * Holds what was typed, as text, so that a half-finished entry like "12," survives redrawing. It
 * is turned into numbers only for the hint and for sending.
 */
interface Entwurf {
  preis: string;
  tage: string;
  text: string;
}

const FELDER: Record<keyof Entwurf, Feld<'text'>> = {
  preis: { art: 'text', titel: 'Dein Preis in €', tastatur: 'decimal' },
  tage: { art: 'text', titel: 'Gilt Tage', tastatur: 'numeric', laenge: 2, hilfe: '1 bis 60' },
  text: {
    art: 'text',
    titel: 'Ein Satz dazu (freiwillig)',
    beispiel: 'z. B. inklusive Anfahrt und Aufbau',
    zeilen: 2,
    laenge: 600,
  },
};
const ABSCHICKEN = 'In den Kunden-Link stellen';
/**
 * Used wherever no number of days is set or readable, here as well as in the settings tab.
 */
export const ANGEBOT_TAGE = 7;

/** The extras alone are no price for a package on request. */
const ohnePaketpreis = (posten: readonly Posten[]): boolean =>
  posten.some(({ art, summeCent }) => art === 'paket' && summeCent === 0);

export interface Angebotsformular {
  /** The form of a booking, if it is open; `karte` is what the card's complaints belong to. */
  zeigen(buchung: Buchung, karte: string): TemplateResult | typeof nothing;
  /**
   * Opens or closes the form and puts the cursor into the price.
   */
  umschalten(buchung: Buchung): void;
  /**
   * True while a typed draft belongs to a booking that can still take an offer.
   */
  ungespeichert(): boolean;
}

/**
 * Keeps drafts per booking id for as long as the returned object lives. umschalten creates them,
 * zeigen draws and changes them, and abschicken removes them once the box has taken the offer.
 */
export function angebotsformular({ lage, vorgaenge, zeichnen }: Konsole): Angebotsformular {
  /** What was typed outlives the closing of its form. */
  const entwuerfe = new Map<string, Entwurf>();
  // Ids of the bookings whose form is open.
  const offen = new Set<string>();
  // Ids of drafts that the operator has changed; these are never rebuilt from the booking.
  const getippt = new Set<string>();

  // An earlier offer's price comes first, then the booking's total. If the package line costs 0
  // and extras make up 4000 cents, the draft starts from 0 and not from 4000.
  const neu = ({ angebot, posten = [], summeCent = 0 }: Buchung): Entwurf => ({
    preis: alsEingabe(angebot?.preisCent ?? (ohnePaketpreis(posten) ? 0 : summeCent)),
    tage: String(lage.vermietung?.angebotTage || ANGEBOT_TAGE),
    text: angebot?.text ?? '',
  });
  // Finds nothing while the form is not drawn, which is why the callers use `?.`.
  const preisfeld = (id: string) =>
    document.querySelector<HTMLInputElement>(`[data-angebot="${CSS.escape(id)}"] input`);

  // Without a readable price above zero nothing is sent and the cursor returns to the field.
  // Unreadable days, or 0, become ANGEBOT_TAGE.
  async function abschicken({ id }: Buchung, { preis, tage, text }: Entwurf, wer: string) {
    const preisCent = preisAusText(preis);
    if (!preisCent) {
      vorgaenge.setzen(wer, { art: 'fehler', text: 'Bitte einen Preis eintragen.' });
      preisfeld(id)?.focus();
      return;
    }
    const angebot: Angebotswunsch = {
      preisCent,
      gueltigTage: Number.parseInt(tage, 10) || ANGEBOT_TAGE,
      text: text.trim(),
    };
    const senden = async () => {
      const { booking } = await alsBetreiber<Buchungsaenderung, Angebotswunsch>(
        `/api/bookings/${encodeURIComponent(id)}/angebot`,
        'POST',
        angebot,
      );
      // The answer is laid over the old booking, so fields that it does not contain are kept.
      lage.buchungen = lage.buchungen.map((b) => (b.id === id ? { ...b, ...booking } : b));
      // Reached only after success. If the request fails, the form stays open with all that was
      // typed.
      for (const menge of [entwuerfe, offen, getippt]) menge.delete(id);
    };
    const fehler = (grund: unknown) => alsSatz(grundOder(grund, 'Nicht gespeichert'));
    await vorgaenge.tun(wer, ABSCHICKEN, senden, { fehler });
  }

  return {
    umschalten(buchung) {
      const { id } = buchung;
      // delete returns true if the form was open and has now closed; otherwise it is opened.
      if (!offen.delete(id)) offen.add(id);
      // An untouched draft is made afresh each time, so it follows changes to the booking or the
      // settings.
      if (!getippt.has(id)) entwuerfe.set(id, neu(buchung));
      zeichnen();
      preisfeld(id)?.focus();
    },
    zeigen(buchung, karte) {
      const { id } = buchung;
      // A key of its own per card, so complaints about the offer do not mix with those about the
      // booking.
      const wer = `angebot ${karte}`;
      const entwurf = entwuerfe.get(id);
      // The customer may accept an offer while the next is typed, and the box takes none any more.
      if (!entwurf || !offen.has(id) || !istVorgemerkt(buchung)) return nothing;
      // Writes into the draft in place and redraws, so the hint under the price follows each
      // change.
      const eingabe = (name: keyof Entwurf, hilfe = FELDER[name].hilfe) =>
        feld({ ...FELDER[name], hilfe }, entwurf[name], (wert) => {
          entwurf[name] = String(wert);
          getippt.add(id);
          vorgaenge.fehlerWeg(wer);
          zeichnen();
        });
      const cent = preisAusText(entwurf.preis);
      const preishilfe = [
        cent > 0 && gebuchtZu(cent),
        buchung.offen && !buchung.angebot && 'Rechne mit ein, was „auf Anfrage“ ist.',
      ];
      const tun = () => void abschicken(buchung, entwurf, wer);
      return html`<div class="angebot" role="group" aria-label="Angebot" data-angebot=${id}>
        ${eingabe('preis', preishilfe.filter(Boolean).join(' '))}${eingabe('tage')}${eingabe('text')}
        ${vorgaenge.knopf(wer, { text: ABSCHICKEN, art: 'haupt', tun })}
        ${vorgaenge.status(wer)}
      </div>`;
    },
    // Drafts of bookings that can take no offer any more do not count, since their form is no
    // longer shown.
    ungespeichert: () => lage.buchungen.some((b) => getippt.has(b.id) && istVorgemerkt(b)),
  };
}
