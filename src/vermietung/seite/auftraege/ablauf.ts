/** How the booking page looks and how a booking runs. Nothing holds before it is stored. */
import { html, nothing } from 'lit-html';
import { feld } from '../../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { einstellungen, uebertragen } from '../../../cockpit/seite/speichern.ts';
import { Abgelehnt, grundVon } from '../../../seite/netz.ts';
import { ANZAHLUNG_PROZENT } from '../../gemeinsam/ablauf.ts';
import {
  ABLAEUFE,
  type Ablauffeld,
  type Ablaufwahl,
  EIGENE_TEXTE,
  hinweise,
  VORLAGEN,
  type Wahlkarte,
} from './ablaufwahl.ts';
import { ANGEBOT_TAGE } from './angebot.ts';
import type { Konsole, Tafel } from './konsole.ts';
import { fluss, VORLAGENSKIZZEN } from './skizzen.ts';
import { handyvorschau } from './vorschau.ts';

/**
 * Key under which vorgaenge files this tab's error, status and save button; setzen and speichern
 * must use the same one, or an old complaint would stay on screen.
 */
const WER = 'ablauf';
const WOHIN = 'Bitte noch eintragen, wohin Kunden die Anzahlung überweisen.';

export function ablauf(konsole: Konsole): Tafel {
  const { lage, oeffnen, vorgaenge, zeichnen } = konsole;
  /** What was touched here; the rest is as the box has it. */
  let beruehrt: Partial<Ablaufwahl> = {};

  // Stored values with defaults beneath and the touched fields on top. `||` also replaces a stored
  // 0, while vorlaufTage uses `??` because 0 is a real choice there. Since beruehrt is spread
  // last, a number field that was just emptied shows up here as 0, not as its default.
  const wahl = (): Ablaufwahl => {
    const { vermietung = {} } = lage;
    return {
      vorlage: vermietung.vorlage ?? 'schritte',
      prozess: vermietung.prozess ?? 'anfrage',
      vorlaufTage: vermietung.vorlaufTage ?? 0,
      angebotTage: vermietung.angebotTage || ANGEBOT_TAGE,
      anzahlungProzent: vermietung.anzahlungProzent || ANZAHLUNG_PROZENT,
      zahlungsText: vermietung.zahlungsText ?? '',
      ...beruehrt,
    };
  };
  // The address is a function so that each call reads the choice of that moment. Only template and
  // process go into it, so typing a percentage or a payment text leaves it the same.
  const vorschau = handyvorschau(() => {
    const { prozess, vorlage } = wahl();
    return `/vermietseite.html?vorschau=1&vorlage=${vorlage}&ablauf=${prozess}`;
  });
  // Each change makes a new beruehrt object instead of writing into the old one; speichern
  // compares the object's identity to notice changes made while it was sending.
  const setzen = (neu: Partial<Ablaufwahl>) => {
    beruehrt = { ...beruehrt, ...neu };
    vorgaenge.fehlerWeg(WER);
    zeichnen();
    vorschau.nachfuehren();
  };

  // Stops before anything is sent if a deposit is asked for without saying where to pay it; blanks
  // alone do not count as a text. Otherwise senden does the work, and vorgaenge.tun gets the two
  // messages for success and failure.
  async function speichern() {
    const { prozess, zahlungsText } = wahl();
    if (prozess === 'anzahlung' && !zahlungsText.trim()) {
      vorgaenge.setzen(WER, { art: 'fehler', text: WOHIN });
      return;
    }
    // The order matters: fetch the stored settings, lay the touched fields over them through
    // wahl(), send, and only then take the result into lage. If a step throws, beruehrt stays as
    // it is and the input is not lost.
    const senden = async () => {
      // Another device may have chosen something since, and all of it is sent.
      lage.vermietung = (await einstellungen(true)).vermietung ?? lage.vermietung;
      // Remembered before the upload, for the comparison after it.
      const gesendet = beruehrt;
      const jetzt = wahl();
      // Fills in numbers that were emptied. With the process 'anzahlung' an emptied percentage
      // goes out as ANZAHLUNG_PROZENT, with any other process as 0; emptied offer days go out as
      // ANGEBOT_TAGE.
      const vermietung: Ablaufwahl = {
        ...jetzt,
        angebotTage: jetzt.angebotTage || ANGEBOT_TAGE,
        anzahlungProzent:
          jetzt.anzahlungProzent || (jetzt.prozess === 'anzahlung' ? ANZAHLUNG_PROZENT : 0),
      };
      await uebertragen({ vermietung });
      // Merged rather than replaced, because lage.vermietung also holds settings that are not part
      // of Ablaufwahl.
      lage.vermietung = { ...lage.vermietung, ...vermietung };
      // If something was changed during the upload, setzen has put another object here. Then all
      // touched fields stay marked as unsaved, including those just sent, and the next save sends
      // them again.
      if (beruehrt === gesendet) beruehrt = {};
    };
    // A refusal by the server shows its HTTP status, any other failure the reason that grundVon
    // finds.
    const fehler = (grund: unknown) =>
      `Nicht gespeichert (${grund instanceof Abgelehnt ? `HTTP ${grund.status}` : grundVon(grund)}).`;
    const gut = 'Gespeichert ✓ Die Vermietseite zeigt es ab jetzt.';
    await vorgaenge.tun(WER, 'Speichern', senden, { gut, fehler });
  }

  /** One group of cards of which one is chosen: by a press, or with the arrow keys. */
  const gruppe = <T extends string>(
    titel: string,
    karten: readonly Wahlkarte<T>[],
    gewaehlt: T,
    waehlen: (wert: T) => void,
    skizze: (wert: T) => unknown,
  ) => {
    // This is -1 if the stored value matches no card. Then no card is checked, and Math.max below
    // keeps the first one reachable with the Tab key.
    const stelle = karten.findIndex(({ wert }) => wert === gewaehlt);
    const tasten = (e: KeyboardEvent) => {
      const schritt = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }[e.key];
      if (!schritt) return;
      e.preventDefault();
      // Adding the length keeps the remainder from going negative, so the choice wraps around:
      // with 4 cards, ArrowLeft on the first gives (0 - 1 + 4) % 4 = 3, the last.
      const ziel = (stelle + schritt + karten.length) % karten.length;
      // Focus has to follow the choice, because only the chosen card has tabindex 0.
      const knoepfe = (e.currentTarget as Element).querySelectorAll<HTMLElement>('[role="radio"]');
      waehlen(karten[ziel]!.wert);
      knoepfe[ziel]?.focus();
    };
    return html`<div class="wahlkarten" role="radiogroup" aria-label=${titel} @keydown=${tasten}>
      ${karten.map(
        ({ name, text, wert }, n) => html`<button type="button" role="radio"
          aria-checked=${wert === gewaehlt ? 'true' : 'false'}
          tabindex=${n === Math.max(0, stelle) ? 0 : -1} @click=${() => waehlen(wert)}>
          ${skizze(wert)}<b>${name}</b><span>${text}</span></button>`,
      )}
    </div>`;
  };

  // Only zahlungsText stays text. The other fields become whole numbers: "14 Tage" gives 14, while
  // an empty or unreadable entry gives 0.
  const eingabe = ({ name, ...was }: Ablauffeld) =>
    feld(was, wahl()[name], (wert) => {
      const text = String(wert);
      setzen({ [name]: name === 'zahlungsText' ? text : Number.parseInt(text, 10) || 0 });
    });

  // Judges the choice on screen, saved or not. It stays silent until the catalogue is there, since
  // hints about missing articles or packages would mean nothing before that.
  const hinweisliste = () => {
    if (!lage.katalogDa) return nothing;
    const offen = hinweise(wahl(), lage);
    if (offen.length === 0) {
      return html`<p class="hinweis hinweis--gut">✓ Alles bereit für diese Wahl.</p>`;
    }
    return offen.map(
      ({ hin, link, text }) => html`<div class="hinweis hinweis--warn"><span>${text}</span>
        ${
          hin
            ? html`<button type="button" class="knopf knopf--umriss" @click=${() => oeffnen(hin[0])}>${hin[1]}</button>`
            : nothing
        }${
          link
            ? html`<a class="knopf knopf--umriss" href=${link[0]} target="_blank" rel="noopener">${link[1]}</a>`
            : nothing
        }</div>`,
    );
  };

  const inhalt = () => {
    const { prozess, vorlage } = wahl();
    // An unknown stored process falls back to the first entry, so that there is always a list of
    // fields to draw.
    const jetziger = ABLAEUFE.find(({ wert }) => wert === prozess) ?? ABLAEUFE[0]!;
    const flussbild = new Map(ABLAEUFE.map((a) => [a.wert, fluss(a.fluss)]));
    return html`<div class="ablauf">
      <div class="stapel">
        <section class="karte">
          <h2>So sieht die Vermietseite aus</h2>
          ${gruppe(
            'Vorlage der Vermietseite',
            VORLAGEN,
            vorlage,
            (wert) => setzen({ vorlage: wert }),
            (wert) => VORLAGENSKIZZEN[wert],
          )}
          <p><a href=${EIGENE_TEXTE} target="_blank" rel="noopener">Name, Überschrift und Einleitung ändern</a></p>
        </section>
        <section class="karte">
          <h2>So läuft eine Buchung</h2>
          ${gruppe(
            'Ablauf einer Buchung',
            ABLAEUFE,
            prozess,
            (wert) => setzen({ prozess: wert }),
            (wert) => flussbild.get(wert),
          )}
          ${jetziger.felder.map(eingabe)}
        </section>
        <div class="stapel" role="status">${hinweisliste()}</div>
        <div class="knoepfe">
          ${vorgaenge.knopf(WER, { text: 'Speichern', art: 'haupt', tun: speichern })}
          ${vorgaenge.status(WER, Object.keys(beruehrt).length > 0)}
        </div>
      </div>
      ${vorschau.zeigen()}
    </div>`;
  };

  return {
    // Without the stored choice, saving would put the page's defaults in its place.
    zeigen: () => (lage.vermietung ? inhalt() : fehlschlag(new TypeError(), konsole.laden)),
    geoeffnet: vorschau.nachfuehren,
    // Counts touched fields and not differences: a value changed and then set back still counts as
    // unsaved.
    ungespeichert: () => Object.keys(beruehrt).length > 0,
  };
}
