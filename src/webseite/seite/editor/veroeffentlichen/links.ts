/** Links of the operator's own to the website, to send on and to count. */
import { html, nothing } from 'lit-html';
import { zeigen } from '../../../../cockpit/seite/dialog.ts';
import { antwortfolge } from '../../../../seite/antwortfolge.ts';
import { Abgelehnt, grundOder } from '../../../../seite/netz.ts';
import { inZwischenablage } from '../../../../seite/zwischenablage.ts';
import type { LinkAntwort } from '../../../../vermietung/gemeinsam/link.ts';
import { linkAdresse } from '../../../../vermietung/seite/auftraege/linkworte.ts';
import { mitZahl } from '../../../gemeinsam/helfer/worte.ts';
import { imKonto } from '../../konto.ts';
import { anfragen } from '../dienst.ts';
import type { Anbauer } from '../editor.ts';
import { webadresse } from './stand.ts';

const LINKS = '/api/links';
/**
 * Limits only the list in the card; the short text still counts all links.
 */
const HOECHSTENS = 6;

/** The account knows the links of the box by other names. */
type Gelesen = Pick<LinkAntwort, 'code'> &
  Partial<LinkAntwort> & { titel?: string; abgelaufen?: boolean; url?: string };

/**
 * Holds only the states worth a word before the counts. Any other state adds nothing to the line.
 */
const STAENDE: Record<string, string> = { aus: 'aus · ', abgelaufen: 'abgelaufen · ' };

export const links: Anbauer = (editor) => {
  const { lage } = editor;
  // Stays as it was when a later loading fails, so the list does not vanish through a brief loss
  // of connection.
  let alle: readonly Gelesen[] = [];
  /** A box of an earlier version has none. */
  let gibtEs = true;
  // Locks the button while a link is being created, so a double click does not make two.
  let legtAn = false;

  // Loading starts on opening the card, on returning to the window and after creating a link, so
  // requests can overlap. Each one draws a token here that tells whether it is still the latest.
  const neueFrage = antwortfolge();
  async function laden(): Promise<void> {
    const zaehlt = neueFrage();
    try {
      const { links = [] } = await anfragen<{ links?: Gelesen[] }>(LINKS);
      // An answer overtaken by a newer request is dropped before it can replace the list.
      if (!zaehlt()) return;
      alle = links;
      gibtEs = true;
    } catch (fehler) {
      // Only a 404 means that links are unknown there. Other failures, such as a lost connection,
      // must not show the notice about the update.
      gibtEs = !(fehler instanceof Abgelehnt && fehler.status === 404);
    }
    editor.zeichnen();
  }

  // An address supplied with the link wins. Otherwise it is built from the code, with the web
  // address and that of the box, or of the current page if the box has none.
  const adresseVon = ({ code, url }: Gelesen) =>
    url ||
    linkAdresse({ code }, { online: webadresse(lage), box: lage.box ?? location.origin, name: '' });

  async function kopieren(link: Gelesen): Promise<void> {
    const adresse = adresseVon(link);
    // If the clipboard refuses, a dialog shows the address for copying by hand.
    if (await inZwischenablage(adresse)) editor.melden(`Link kopiert: ${adresse}`, 'gut');
    else await zeigen({ titel: 'Link zum Kopieren', wert: adresse });
  }

  async function anlegen(): Promise<void> {
    legtAn = true;
    editor.zeichnen();
    try {
      const neu = { name: 'Allgemeiner Link', art: 'allgemein' };
      const { link } = await anfragen<{ link: Gelesen }>(LINKS, 'POST', neu);
      editor.melden(`Link angelegt: ${adresseVon(link)}`, 'gut');
      // Handles its own failures, so a reload that goes wrong is not reported as a link that was
      // not created.
      await laden();
    } catch (fehler) {
      editor.melden(grundOder(fehler, 'Nicht angelegt'), 'schlecht');
    }
    // Reached after success and failure alike, because the catch above does not throw again;
    // otherwise the button would stay locked.
    legtAn = false;
    editor.zeichnen();
  }

  function zeile(link: Gelesen) {
    // Missing counts become 0, as the sum below would otherwise show NaN. With 3 openings on the
    // box and 4 online the line reads "7× geöffnet".
    const { abgelaufen, angefragt = 0, code, geoeffnet = 0, geoeffnetOnline = 0 } = link;
    const name = link.name || link.titel || code;
    // An explicit state takes precedence over the expired flag, which only fills in when there is
    // none.
    const stand = STAENDE[link.zustand ?? (abgelaufen ? 'abgelaufen' : '')] ?? '';
    return html`<li>
      <span><b>${name}</b><small>${stand}${geoeffnet + geoeffnetOnline}× geöffnet · ${angefragt}× angefragt</small></span>
      <button type="button" class="knopf knopf--umriss" aria-label="${name} kopieren" @click=${() => kopieren(link)}>Kopieren</button>
    </li>`;
  }

  function liste() {
    // Comes before the check for an empty list, because an unknown feature also leaves the list
    // empty and needs another text.
    if (!gibtEs) {
      return html`<p class="hinweis">Diese Box kennt noch keine Links. Nach dem nächsten Update sind sie da.</p>`;
    }
    return alle.length > 0
      ? html`<ul class="we-links">${alle.slice(0, HOECHSTENS).map(zeile)}</ul>`
      : html`<p class="leise">Noch keine Links. Ein allgemeiner Link führt auf deine Seite und zählt mit.</p>`;
  }

  return {
    gruppe: 'Teilen',
    eintrag: 'Links und QR-Codes',
    karte: {
      id: 'kLinks',
      titel: 'Links und QR-Codes',
      kurz: () => (alle.length > 0 ? mitZahl(alle.length, 'Link', 'Links') : ''),
      inhalt: () => html`
        <p class="leise">Eigene Links zu deiner Seite, auf Wunsch mit Paket, Datum oder Rabatt vorbelegt. Jeder Link zählt, wie oft er geöffnet und wie oft darüber angefragt wurde.</p>
        ${liste()}
        ${
          imKonto
            ? nothing
            : html`<div class="knoepfe">
                <button type="button" class="knopf knopf--haupt" ?disabled=${legtAn || !gibtEs}
                  @click=${anlegen}>Allgemeinen Link anlegen</button>
                <a class="knopf knopf--umriss" href="/auftraege.html#links" target="_blank">Alle Links verwalten</a>
              </div>`
        }`,
      geoeffnet: laden,
    },
    // Both calls use the same function, and the browser registers a listener only once for the
    // same event, so a repeated call adds no second one.
    geladen() {
      laden();
      // Somebody who comes back from the orders has made another one there.
      addEventListener('focus', laden);
    },
  };
};
