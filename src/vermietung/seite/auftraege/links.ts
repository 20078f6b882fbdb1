/** Share links that lead to the booking page: made, handed out and counted here. */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { zeigen as textZeigen } from '../../../cockpit/seite/dialog.ts';
import { leer, zustand } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { teilen } from '../../../gaeste/seite/teilen.ts';
import { PLATTFORM } from '../../../gemeinsam/konfiguration.ts';
import { antwortfolge } from '../../../seite/antwortfolge.ts';
import { grundOder, holen } from '../../../seite/netz.ts';
import { netzadresse } from '../../../seite/netzadresse.ts';
import { qrBild } from '../../../seite/qr.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import type { Webseitenbuendel } from '../../../webseite/gemeinsam/buendel.ts';
import type { LinkAntwort, Linkliste, Linkstand } from '../../gemeinsam/link.ts';
import type { Konsole, Tafel } from './konsole.ts';
import { onlineAdresse } from './laden.ts';
import { linkformular } from './linkformular.ts';
import { linkAdresse, linkTeilText, NUR_IM_WLAN, vorgabentext, type Ziel } from './linkworte.ts';

/**
 * The pairs are spread into `zustand` as its two arguments, so their order matters.
 */
const STAENDE: Record<Linkstand, readonly [art: string, wort: string]> = {
  gueltig: ['gut', 'aktiv'],
  aus: ['aus', 'aus'],
  abgelaufen: ['warn', 'abgelaufen'],
  unbekannt: ['aus', 'unbekannt'],
};
/**
 * How long the button reads 'Kopiert', in milliseconds.
 */
const KOPIERT_MS = 1600;

/** What the box does not tell now stays as it was: a link for the Wi-Fi alone leads customers nowhere. */
async function linksVorbereiten(bisher: Ziel): Promise<Ziel> {
  // None of the three needs another's answer, so they are asked together.
  const [online, webseite, box] = await Promise.all([
    onlineAdresse(),
    holen<Webseitenbuendel>('/api/webseite'),
    netzadresse(),
  ]);
  // `??` tells null from '': without an answer the former address stays, while '' means that the
  // site is not online and replaces it. The name likewise stays without an answer and becomes ''
  // when the answer has none.
  return {
    online: online ?? bisher.online,
    box,
    name: webseite ? (webseite.betrieb?.name ?? '') : bisher.name,
  };
}

export function links(konsole: Konsole): Tafel {
  const { lage, vorgaenge, zeichnen } = konsole;
  // Until the first answers come, links are built on the address of this page.
  let ziel: Ziel = { online: '', box: location.origin, name: '' };
  /** Meanwhile the page may have come online, or the key may have been typed in. */
  const vorbereiten = async () => {
    ziel = await linksVorbereiten(ziel);
    zeichnen();
  };
  // Starts when the tab is made. The promise is kept so that the form can wait for it.
  let vorbereitet = vorbereiten();

  // Making, switching, deleting and opening the tab all fetch the list, and their requests may
  // overlap. `zaehlt` tells whether an answer still counts, so a late one does not overwrite a
  // newer list.
  const neueFrage = antwortfolge();
  async function linksHolen() {
    const zaehlt = neueFrage();
    const antwort = await holen<Linkliste>('/api/links');
    // Without an answer the known links stay on the page.
    if (!antwort || !zaehlt()) return;
    lage.links = antwort.links;
    zeichnen();
  }
  // Waits for the list, so that the new card is there, and for `vorbereitet`, so that the address
  // named in the message is not built on the starting value of `ziel`.
  const formular = linkformular(konsole, async (link) => {
    await Promise.all([linksHolen(), vorbereitet]);
    return linkAdresse(link, ziel);
  });

  // Runs a change under the link's code, which is also the key for its buttons and its error line.
  // A change posts the entire link with the altered field to the same path that makes new ones;
  // deleting names the code in the path and sends no body.
  const tun = (link: LinkAntwort, text: string, methode: string, aenderung?: object) =>
    vorgaenge.tun(
      link.code,
      text,
      async () => {
        const weg = methode === 'DELETE' ? `/api/links/${link.code}` : '/api/links';
        await alsBetreiber(weg, methode, aenderung && { ...link, ...aenderung });
        // Part of the process, so it ends only after the list has been fetched again.
        await linksHolen();
      },
      { fehler: (grund) => grundOder(grund, 'Das ging gerade nicht.') },
    );

  // The mark 'gut' is what `wege` reads to label the button, and the timer takes it away again.
  // Where the clipboard refuses, a dialog shows the address to copy by hand.
  async function kopieren({ code }: LinkAntwort, adresse: string) {
    if (await inZwischenablage(adresse)) {
      vorgaenge.setzen(code, { art: 'gut' });
      setTimeout(() => vorgaenge.setzen(code, {}), KOPIERT_MS);
    } else {
      const text = 'Zum Beispiel für Instagram:';
      await textZeigen({ titel: 'Link zum Kopieren', text, wert: adresse });
    }
  }

  function wege(link: LinkAntwort, adresse: string) {
    const { aus, code } = link;
    const text = linkTeilText(link, ziel);
    const betreff = ziel.name ? `Fotobox · ${ziel.name}` : 'Fotobox';
    // Subject and body are encoded separately, since an `&` or a line break in them would
    // otherwise cut the mail short.
    const post = `mailto:?subject=${encodeURIComponent(betreff)}&body=${encodeURIComponent(`${text}\n\n${adresse}`)}`;
    const schalten = aus ? 'Einschalten' : 'Ausschalten';
    const weg = (name: string, href: string) =>
      html`<a class="knopf knopf--umriss" href=${href} target="_blank" rel="noopener">${name}</a>`;
    // Sharing through the system is offered only where the browser has `share`; a share that fails
    // or is called off stays silent. Switching sends the opposite of the current `aus`, so the
    // label and the deed come from the same value.
    return html`<div class="knoepfe">
      <button type="button" class="knopf" @click=${() => kopieren(link, adresse)}>${vorgaenge.von(code).art === 'gut' ? 'Kopiert' : 'Kopieren'}</button>
      ${weg('WhatsApp', `https://wa.me/?text=${encodeURIComponent(`${text} ${adresse}`)}`)}
      ${weg('E-Mail', post)}
      ${
        'share' in navigator
          ? html`<button type="button" class="knopf knopf--umriss"
              @click=${() => teilen({ title: ziel.name || 'Fotobox', text, url: adresse }).catch(() => {})}>Teilen …</button>`
          : nothing
      }
      <a class="knopf knopf--umriss" href=${qrBild(adresse, 1024)} download="qr-${code}.png">QR laden</a>
      ${vorgaenge.knopf(code, { text: schalten, art: 'still', tun: () => tun(link, schalten, 'POST', { aus: !aus }) })}
      ${vorgaenge.zweimal(code, { text: 'Löschen', tun: () => tun(link, 'Löschen', 'DELETE') })}
    </div>`;
  }

  // Openings on the box and online are counted apart and shown as a sum: 12 and 5 read '17×
  // geöffnet (5 online)'. With none online, the bracket is left out.
  function karte(link: LinkAntwort) {
    const { angefragt, geoeffnet, geoeffnetOnline, name } = link;
    const adresse = linkAdresse(link, ziel);
    const online = geoeffnetOnline > 0 ? ` (${geoeffnetOnline} online)` : '';
    return html`<article class="karte teillink" aria-label=${name} data-stand=${link.zustand}>
      <img src=${qrBild(adresse, 336)} width="112" height="112" loading="lazy" alt="QR-Code für ${name}">
      <div>
        <header><h3>${name}</h3>${zustand(...STAENDE[link.zustand])}</header>
        <p><a href=${adresse} target="_blank" rel="noopener">${adresse.replace(/^https?:\/\//, '')}</a></p>
        <p>${vorgabentext(link, lage.pakete)}</p>
        <p class="leise">${geoeffnet + geoeffnetOnline}× geöffnet${online} · ${angefragt}× angefragt</p>
      </div>
      ${wege(link, adresse)}
      ${vorgaenge.fehlerzeile(link.code)}
    </article>`;
  }

  // Follows `ziel`, so the warning gives way to the other text as soon as an online address is
  // known and drawn.
  const hinweis = () =>
    ziel.online
      ? html`<p class="hinweis">Geteilt wird deine Adresse auf ${PLATTFORM}. Jede Öffnung zählt, dort einmal je Besucher und Tag und abgeholt beim nächsten Abgleich, und jede Anfrage.</p>`
      : html`<p class="hinweis hinweis--warn">${NUR_IM_WLAN}</p>`;

  return {
    // The cards are keyed by code, so each keeps its own elements when a link before it is
    // deleted.
    zeigen: () => html`<div class="teillinks">
      ${formular()}
      <div class="stapel">
        ${hinweis()}
        ${lage.links.length > 0 ? repeat(lage.links, ({ code }) => code, karte) : leer('Noch keine Links.')}
      </div>
    </div>`,
    // Puts a new promise in place, so a form sent from now on waits for the fresh address. The
    // list is fetched beside it, and each draws when its answer is there.
    geoeffnet() {
      vorbereitet = vorbereiten();
      linksHolen();
    },
  };
}
