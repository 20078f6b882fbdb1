/** A booking on the board, with what is known about it and the ways on. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { PLATTFORM } from '../../../gemeinsam/konfiguration.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { grundOder } from '../../../seite/netz.ts';
import type {
  Buchung,
  BuchungAntwort,
  Buchungsaenderung,
  Buchungsstand,
  Standwunsch,
} from '../../gemeinsam/buchung.ts';
import { angabenliste } from './angaben.ts';
import type { Angebotsformular } from './angebot.ts';
import type { Galerielinks } from './galerielink.ts';
import type { Konsole } from './konsole.ts';
import { linkKopieren, mailadresse } from './post.ts';
import { hatPosten, packliste, postenliste } from './posten.ts';
import { istBald, standVon, warnungen } from './stand.ts';
import { alsSatz, istMail, kontaktadresse, kurzesDatum } from './worte.ts';

/** With a question, it is asked before the step is taken: the customer hears of it at once. */
type Schritt = readonly [text: string, neu: Buchungsstand, frage?: string];

/** The ways on from a state; the first is the main one. */
function schritte({ anzahlung, date, prozess, status }: Buchung): Schritt[] {
  // Shared by the open states; its third entry makes weiter ask before the refusal is sent.
  const absagen = ['Absagen', 'abgelehnt', 'Wirklich absagen?'] as const;
  if (status === 'angeboten') return [['Kunde hat zugesagt', 'bestätigt'], absagen];
  if (status === 'angefragt') {
    // Where an offer is the usual way, agreeing at once is the side road and is worded so.
    if (prozess === 'angebot') return [['Direkt zusagen', 'bestätigt'], absagen];
    return [[anzahlung ? 'Anzahlung ist da, zusagen' : 'Zusagen', 'bestätigt'], absagen];
  }
  // Refused, cancelled and finished bookings have no further step.
  if (status !== 'bestätigt') return [];
  // Days are texts such as "2026-03-14", whose alphabetical order is also their order in time. An
  // empty text would sort before every day and count as past, so it is ruled out first. A party
  // today is not over yet.
  const vorbei = date !== '' && date < tagVon();
  return [
    ...(vorbei ? [['Als erledigt markieren', 'abgeschlossen'] as const] : []),
    ['Stornieren', 'storniert', 'Wirklich stornieren?'],
  ];
}

/**
 * The empty string means no button. buchungskarte also reads it to decide which button is the main
 * one.
 */
function angebotsknopf({ offen, prozess, status }: Buchung): string {
  if (status === 'angeboten') return 'Angebot ändern';
  // Whoever asked without a price gets one here.
  return status === 'angefragt' && (offen || prozess === 'angebot') ? 'Angebot machen' : '';
}

/**
 * What a card needs from the board. The forms for offer and gallery are shared by all cards, so
 * their state outlives a redraw.
 */
export interface Kartenwege {
  konsole: Konsole;
  angebot: Angebotsformular;
  galerie: Galerielinks;
  /** Hears that a booking stands in another column now. */
  umgezogen(buchung: Buchung): void;
}

/**
 * Draws one booking from its current state. Steps and deletion go to the box first; lage.buchungen
 * is changed after that has succeeded, and the board then draws the card anew.
 */
export function buchungskarte(buchung: BuchungAntwort, wege: Kartenwege): TemplateResult {
  const { angebot, galerie, konsole, umgezogen } = wege;
  const { lage, vorgaenge, zeichnen } = konsole;
  const {
    automatisch,
    email,
    id,
    location: ort,
    message,
    phone,
    quelle,
    status,
    token,
    ueber,
  } = buchung;
  const [, wort, ton] = standVon(status);
  const pfad = `/api/bookings/${encodeURIComponent(id)}`;
  // An empty mail address falls through to the phone number, so the contact button can become a
  // call.
  const kontakt = email || phone;
  const adresse = kontaktadresse(kontakt ?? '');
  const angebotText = angebotsknopf(buchung);
  // A key of its own, so that "Kopiert ✓" does not mix with the progress and complaints kept under
  // wer.
  const kopiert = `link ${id}`;
  const hinweise = warnungen(buchung, lage);
  /**
   * A complaint ends with its state, which the box may have changed while only the answer was lost, and with
   * what spoke against the day.
   */
  const wer = [id, status, ...hinweise].join(' ');

  // Turns a step into its button. One with a question needs a second click; the others act at
  // once. The first is emphasised unless the offer button already is, so that a card has one main
  // button at most.
  const weiter = ([text, neu, frage]: Schritt, n: number) => {
    const tun = async () => {
      const senden = () =>
        alsBetreiber<Buchungsaenderung, Standwunsch>(`${pfad}/status`, 'POST', { status: neu });
      const fehler = (grund: unknown) =>
        `${alsSatz(grundOder(grund, 'Speichern fehlgeschlagen'))} Stand unverändert.`;
      // A failed request ends here, with the list untouched and the complaint on the card.
      if (!(await vorgaenge.tun(wer, text, senden, { fehler }))) return;
      // The booking is replaced by a copy with the new state. The buchung of this drawing still
      // has the old one, so umgezogen gets a copy too; otherwise the message would name the column
      // it has just left.
      lage.buchungen = lage.buchungen.map((b) => (b.id === id ? { ...b, status: neu } : b));
      umgezogen({ ...buchung, status: neu });
    };
    if (frage) return vorgaenge.zweimal(wer, { text, tun, art: 'umriss' }, frage);
    return vorgaenge.knopf(wer, { text, tun, art: n === 0 && !angebotText ? 'haupt' : 'umriss' });
  };
  const loeschen = async () => {
    const fehler = () => 'Löschen fehlgeschlagen.';
    // As with a step, the card goes after the box has agreed. There is no new column to announce,
    // so a redraw is enough.
    if (await vorgaenge.tun(wer, 'Löschen', () => alsBetreiber(pfad, 'DELETE'), { fehler })) {
      lage.buchungen = lage.buchungen.filter((b) => b.id !== id);
      zeichnen();
    }
  };

  // False for bookings from elsewhere, which hides the mark; woher is then computed but not shown.
  const herkunft = quelle === 'webseite' && (ueber ? PLATTFORM : 'Webseite');
  const woher = ueber ? `Anfrage über deine Seite auf ${PLATTFORM}` : 'Anfrage über deine Webseite';
  const einzeln = hatPosten(buchung);
  // The packing list appears once a booking with items is confirmed. Deleting is held back for
  // "angefragt" and "bestätigt": those have to be refused, cancelled or finished first. Name, day
  // and contact may be missing, and each has a substitute or is left out.
  return html`<article class="karte auftrag" aria-label=${buchung.name || 'Ohne Namen'}
    data-bald=${istBald(buchung) ? '' : nothing} data-stand=${status}>
    <header>
      <b>${kurzesDatum(buchung.date) || 'ohne Tag'}</b>
      ${zustand(ton, wort)}
      ${herkunft ? html`<span class="k-zustand" title=${woher}>${herkunft}</span>` : nothing}
      ${
        automatisch
          ? html`<span class="k-zustand" title="Ablauf „Sofort gebucht“: der Tag war frei">automatisch</span>`
          : nothing
      }
    </header>
    ${hinweise.map((text) => html`<p class="hinweis hinweis--warn">${text}</p>`)}
    <div class="wer">
      <h3>${buchung.name || 'Ohne Namen'}</h3>
      <p>${[kontakt, ort].filter(Boolean).join(' · ')}</p>
    </div>
    ${message ? html`<blockquote>${message}</blockquote>` : nothing}
    ${angabenliste(buchung, lage)}
    ${einzeln ? postenliste(buchung) : nothing}
    ${einzeln && status === 'bestätigt' ? packliste(buchung, zeichnen) : nothing}
    ${angebot.zeigen(buchung, wer)}
    ${galerie.zeigen(buchung)}
    ${vorgaenge.fehlerzeile(wer)}
    <div class="knoepfe">
      ${
        angebotText
          ? vorgaenge.knopf(wer, {
              text: angebotText,
              art: 'haupt',
              tun: () => angebot.umschalten(buchung),
            })
          : nothing
      }
      ${schritte(buchung).map(weiter)}
    </div>
    <div class="knoepfe nebenher">
      ${
        token
          ? html`<button type="button" class="knopf knopf--still"
              @click=${() => linkKopieren(token, konsole, kopiert)}>${vorgaenge.von(kopiert).art ? 'Kopiert ✓' : 'Kunden-Link kopieren'}</button>`
          : nothing
      }
      ${
        adresse
          ? html`<a class="knopf knopf--still" href=${mailadresse(adresse, buchung, lage)}>${istMail(adresse) ? 'Mail' : 'Anrufen'}</a>`
          : nothing
      }
      ${
        status === 'angefragt' || status === 'bestätigt'
          ? nothing
          : vorgaenge.zweimal(wer, { text: 'Löschen', tun: loeschen })
      }
    </div>
  </article>`;
}
