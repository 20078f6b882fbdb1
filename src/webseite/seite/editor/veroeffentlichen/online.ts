/** Puts the website under an address on the web platform, gives it another one, and takes it off. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { laedt } from '../../../../cockpit/seite/flaechen.ts';
import { PLATTFORM } from '../../../../gemeinsam/konfiguration.ts';
import { element } from '../../../../seite/bau.ts';
import { grundVon } from '../../../../seite/netz.ts';
import { istSeitenname, type OnlineAntwort, seitennameGetippt } from '../../../gemeinsam/online.ts';
import { imKonto } from '../../konto.ts';
import { anfragen } from '../dienst.ts';
import { type Anbauer, type Meldungsart, uhr } from '../editor.ts';
import { ergebnis } from '../pruefung/ergebnis.ts';
import { namenspruefung } from './namenspruefung.ts';
import {
  boxSuchen,
  ONLINE,
  ohneSchema,
  onlineLaden,
  onlineSetzen,
  UNGEFRAGT,
  webadresse,
} from './stand.ts';

/** The first time, all pictures go along. */
export const UEBERTRAGEN_MS = 10 * 60_000;

/**
 * Composed once when the module loads. In the account the requests are already listed there;
 * without it the box's own collecting is the only route mentioned.
 */
const WO_ANFRAGEN = `Deine Seite unter einer Adresse auf ${PLATTFORM}. ${
  imKonto
    ? 'Anfragen von dort stehen im Konto unter „Vermietung“; die Box holt sie zusätzlich alle zwei Minuten ab, solange sie Netz hat, und legt sie in die Aufträge.'
    : 'Anfragen von dort holt die Box alle zwei Minuten ab, solange sie Netz hat, und legt sie in die Aufträge.'
}`;

/**
 * `text` is unknown because stand() hands over either a plain string or a template with a link in
 * it. A missing `art` means a neutral line.
 */
interface Zeile {
  text: unknown;
  art?: Meldungsart;
}

const klasse = (art: Meldungsart = '') => `we-stand ${art}`;

export const online: Anbauer = (editor) => {
  const { lage } = editor;
  const namen = namenspruefung(editor);
  /** What stands in the field, once somebody has typed there. */
  let getippt: string | undefined;
  // True while a switch is on its way. It locks the field and both buttons, and keeps geoeffnet()
  // from wiping the progress message.
  let schaltet = false;
  // The outcome of the last action. It outranks what the server says in stand() and hides the way
  // past an obstacle, until typing, reopening the card or a finished switch clears it.
  let gesagt: Zeile | undefined;

  // `??` and not `||` after `getippt`: a field that somebody has emptied stays empty instead of
  // jumping back to the server's name. Untouched, it shows the current name, or else the
  // suggestion.
  const name = () => getippt ?? (lage.online?.name || lage.online?.vorschlag || '');

  // Keeps the converted text, not the raw input. Because the field is bound with live(), the next
  // drawing writes that text back even if lit-html would think nothing had changed.
  function tippen(e: Event): void {
    getippt = seitennameGetippt((e.target as HTMLInputElement).value);
    gesagt = undefined;
    namen.pruefen(getippt);
  }

  const weiter = (text: string, tun: () => void) =>
    html`<button type="button" class="knopf knopf--umriss" @click=${tun}>${text}</button>`;

  /** Why the website cannot go online as it is, and the way past that; nothing if it can. */
  function hindernis(): { text: string; weg: unknown } | undefined {
    // Obstacles are asked in a fixed order and only the first is reported: connection, then
    // mandatory details, then unsaved changes. If a later query fails, `verbunden` keeps its last
    // known value, so this branch is skipped and stand() shows the error instead.
    if (!lage.online?.verbunden) {
      // Connected or not, nobody knows.
      if (lage.online?.fehler === UNGEFRAGT) return { text: UNGEFRAGT, weg: nothing };
      return {
        text: `Diese Box ist noch nicht mit ${PLATTFORM} verbunden.`,
        weg: imKonto
          ? nothing
          : html`<p class="leise">Trag dazu den Produktschlüssel aus deinem Kundenkonto in <a href="/admin.html" target="_blank">Alle Einstellungen</a> ein, unter „Gerät“ bei „Meldung an die Zentrale“.</p>`,
      };
    }
    const { pflichtOffen: n } = ergebnis(editor);
    if (n > 0) {
      return {
        text: `Erst die ${n} ${n === 1 ? 'Pflichtangabe' : 'Pflichtangaben'} im Seiten-Check ergänzen: ohne Impressum und Datenschutz keine öffentliche Seite.`,
        weg: weiter('Zum Seiten-Check', () => editor.oeffnen('kStart')),
      };
    }
    // Nothing in the way: the undefined result leaves the main button usable, unless a switch is
    // running or the name is taken.
    if (editor.istLive) return;
    // The way out clicks the publish button of the toolbar, so saving from here passes the same
    // checks as saving from there. While that button is disabled, the click does nothing.
    return {
      text: 'Erst speichern: veröffentlicht wird der gespeicherte Stand.',
      weg: weiter('Jetzt speichern', () => element('speichern').click()),
    };
  }

  async function schalten(an: boolean): Promise<void> {
    // Going offline uses the name the server knows, not the one in the field, so a half-typed new
    // address cannot get in the way.
    const ziel = an ? name() : (lage.online?.name ?? '');
    if (!istSeitenname(ziel)) {
      gesagt = { text: 'Bitte zuerst eine gültige Adresse eintragen.', art: 'schlecht' };
      editor.zeichnen();
      return;
    }
    // Set and drawn before the first await, so that a second click finds the buttons disabled.
    schaltet = true;
    gesagt = {
      text: an
        ? 'Wird übertragen … Bilder gehen dabei in die Mediathek, das dauert beim ersten Mal etwas.'
        : 'Wird offline genommen …',
    };
    editor.zeichnen();
    try {
      // `wartet` is split off because it belongs to this one answer; only the rest is merged into
      // `lage.online`. The limit is ten minutes, 600,000 ms, as pictures may go along.
      const { wartet, ...stand } = await anfragen<
        Partial<OnlineAntwort> & { wartet?: { adresse?: string } }
      >(ONLINE, 'POST', { name: ziel, an }, { frist: UEBERTRAGEN_MS });
      // From here the field follows the server's name again. After a failure the typed text stays,
      // so that it can be corrected or sent once more.
      getippt = undefined;
      namen.pruefen('');
      // With a waiting address the switch is accepted but not yet carried out by the box, and the
      // message says so. Otherwise no message is kept and stand() speaks from the new state.
      gesagt = wartet?.adresse
        ? {
            text: `Deine Box übernimmt ${ohneSchema(wartet.adresse)} beim nächsten Abgleich.`,
            art: 'gut',
          }
        : undefined;
      // Called without a third argument, it counts as the newest question, so a load that was
      // started earlier can no longer overwrite this result.
      onlineSetzen(editor, stand);
    } catch (fehler) {
      // A failed request does not tell whether the switch took effect, so the state is asked anew.
      // The reason stays visible meanwhile because `gesagt` comes first in stand().
      gesagt = { text: grundVon(fehler), art: 'schlecht' };
      await onlineLaden(editor);
    }
    // Released only after the state has been taken over or asked anew. onlineSetzen() has drawn by
    // then with the lock still on, hence another drawing.
    schaltet = false;
    editor.zeichnen();
  }

  // Picks one line by rank: the last action, the obstacle, the server's error, then the published
  // address. An error therefore hides the address even while the website is online.
  function stand(hindert?: { text: string }): Zeile {
    if (gesagt) return gesagt;
    if (hindert) return { text: hindert.text, art: 'schlecht' };
    // inhalt() returns early while `lage.online` is missing, so it is there.
    const { fehler, zuletzt } = lage.online!;
    if (fehler) return { text: fehler, art: 'schlecht' };
    const adresse = webadresse(lage);
    if (!adresse) return { text: 'Noch nicht veröffentlicht.' };
    const wann = zuletzt ? ` · zuletzt abgeglichen ${uhr(zuletzt)}` : '';
    return {
      text: html`Veröffentlicht: <a href=${adresse} target="_blank" rel="noopener">${ohneSchema(adresse)}</a>${wann}`,
      art: 'gut',
    };
  }

  // `name` is renamed because name() is needed here for the field. Published as "party" with
  // "party" in the field it reads "Neu übertragen", with "party-2" it reads "Adresse ändern"; both
  // clicks run schalten(true).
  function knopftext({ an, name: bisher }: OnlineAntwort): string {
    if (!an) return `Auf ${PLATTFORM} stellen`;
    return bisher === name() ? 'Neu übertragen' : 'Adresse ändern';
  }

  /** Where the requests are that came that way. */
  const anfragenort = ({ an, angenommen }: OnlineAntwort) =>
    an || angenommen > 0
      ? html`<p class="leise">Anfragen von dort bisher: ${angenommen}.
          <a href=${imKonto ? '/konto.html#vermietung' : '/auftraege.html'} target="_blank">${imKonto ? 'Zur Vermietung' : 'Zu den Aufträgen'}</a></p>`
      : nothing;

  // The target of the redirect is the public address if there is one, otherwise a preview built
  // from the field, otherwise the placeholder name.
  const eigeneDomain = () => html`<details class="we-domain">
    <summary>Eigene Domain verwenden</summary>
    <ol>
      <li>Melde dich bei dem Anbieter deiner Domain an, zum Beispiel bei IONOS, Strato, All-Inkl oder netcup.</li>
      <li>Richte für die Domain mit und ohne „www.“ eine dauerhafte Weiterleitung (HTTP 301) ein. Das Ziel ist
        <b>${webadresse(lage) || `https://${PLATTFORM}/s/${name() || 'dein-name'}`}</b></li>
    </ol>
    <p class="leise">Wer deine Domain eingibt, landet dann auf deiner Seite; in der Adresszeile steht ${PLATTFORM}. Deine E-Mail-Adressen bleiben, wie sie sind.</p>
  </details>`;

  function inhalt() {
    if (!lage.online) return laedt(4);
    const hindert = hindernis();
    const { art, text, vergeben } = namen.urteil;
    // The same obstacle feeds this line, the lock of the main button and the way out below, so the
    // three cannot contradict each other.
    const zeile = stand(hindert);
    return html`
      <p class="leise">${WO_ANFRAGEN}</p>
      <label class="feld"><span>Adresse</span>
        <span class="we-adresse"><span>${PLATTFORM}/s/</span>
          <input id="fOnline" maxlength="40" placeholder="dein-name" autocomplete="off" autocapitalize="none"
            spellcheck="false" .value=${live(name())} ?disabled=${schaltet} @input=${tippen}></span>
        <small>Kleinbuchstaben, Ziffern und Bindestriche, 3 bis 40 Zeichen.</small></label>
      <p class=${klasse(art)} role="status">${text}</p>
      <div class="knoepfe">
        <button type="button" class="knopf knopf--haupt" id="onlineAn"
          ?disabled=${schaltet || hindert || vergeben} @click=${() => schalten(true)}>${knopftext(lage.online)}</button>
        ${
          lage.online.an
            ? html`<button type="button" class="knopf knopf--umriss" id="onlineAus" ?disabled=${schaltet}
                @click=${() => schalten(false)}>Offline nehmen</button>`
            : nothing
        }
      </div>
      <p id="onlineStand" class=${klasse(zeile.art)} role="status">${zeile.text}</p>
      ${gesagt ? nothing : hindert?.weg}
      ${anfragenort(lage.online)}
      ${eigeneDomain()}`;
  }

  return {
    gruppe: 'Teilen',
    eintrag: 'Im Internet',
    karte: {
      id: 'kOnline',
      titel: 'Im Internet',
      // The short text on the card. It warns whenever the server reports an error, even if the
      // website is online.
      kurz() {
        if (!lage.online) return '';
        const { an, fehler, name: bisher, verbunden } = lage.online;
        const text = an
          ? `${PLATTFORM}/s/${bisher}`
          : verbunden
            ? 'nicht veröffentlicht'
            : 'Box nicht verbunden';
        return { text, warnt: fehler !== '' };
      },
      inhalt,
      // Opening the card drops the old message and asks the server anew, but not during a switch,
      // whose progress would vanish and whose state is still changing.
      geoeffnet() {
        if (schaltet) return;
        gesagt = undefined;
        onlineLaden(editor);
      },
    },
    geladen() {
      onlineLaden(editor);
      boxSuchen(editor);
      // Somebody who comes back from the settings may have connected the box there.
      addEventListener('focus', () => {
        if (!lage.online?.verbunden) onlineLaden(editor);
      });
    },
  };
};
