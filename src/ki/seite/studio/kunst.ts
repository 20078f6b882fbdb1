/** Styles that an image service paints for guests, each tried on the studio's photo. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { feld } from '../../../cockpit/seite/felder.ts';
import { leer, zustand } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { element } from '../../../seite/bau.ts';
import { bildOeffnen } from '../../../seite/bilddatei.ts';
import { Abgelehnt, senden } from '../../../seite/netz.ts';
import type { Gemaltes } from '../../gemeinsam/portraet.ts';
import { kidPrompt } from '../../gemeinsam/prompt.ts';
import { KI_VORLAGEN, type Kunststil } from './kunstvorlagen.ts';
import { verkleinert } from './rechnen.ts';
import { LEER, type Studio, type Werkzeug } from './studio.ts';

/**
 * The warning in `hinzufuegen` spells this number out, so both have to change together.
 */
const HOECHSTENS = 12;
const SEITE = 768;
const GUETE = 0.85;

const eingabe = (e: Event) => (e.target as HTMLInputElement).value;

/** What went wrong on this page, in words for the operator. */
class Hinweis extends Error {}

/** The painted picture, kept by the page itself: a foreign address could be shown, but not saved. */
async function gemalt(adresse: string | undefined): Promise<HTMLImageElement> {
  // Fetching, reading the body and opening the picture share one `try`, so a failure in any of
  // them ends in the same words. A missing address becomes an empty one, which `fetch` resolves to
  // the page itself.
  try {
    return await bildOeffnen(await (await fetch(adresse ?? '')).blob());
  } catch {
    // Thrown as `Hinweis` so that `kunstRechnen` shows this text instead of its general sentence.
    throw new Hinweis('Der Bild-Dienst lieferte kein lesbares Bild');
  }
}

/**
 * A trial runs from `kunstRechnen`, which checks and stores, through `malen`, which sends and
 * receives, to a new step on the studio's photo. The variables below live as long as the tool, so
 * an open form survives a redrawing of the panel.
 */
export const kunst = (studio: Studio): Werkzeug => {
  // The style whose form is open, recognised by identity and not by name, since names change while
  // typing and may be empty.
  let offen: Kunststil | undefined;
  // The style being painted now. While it is set, the "Malen" buttons of all styles are disabled,
  // so one trial runs at a time.
  let malt: Kunststil | undefined;
  /** Until somebody folds it, the service's part is open while its address is missing. */
  let dienstOffen: boolean | undefined;

  // Functions instead of stored values, because loading the settings replaces the whole copy and a
  // kept reference could go stale.
  const aiArt = () => studio.einstellungen.aiArt;
  const bekannt = () => studio.einstellungen.kunstBekannt;
  // A device that is not told the service counts it as ready; otherwise its empty address would
  // block each trial there.
  const dienstFertig = () => !bekannt() || aiArt().endpoint.trim() !== '';
  const stellen = (teil: Partial<ReturnType<typeof aiArt>>) =>
    studio.stellen(({ aiArt }) => Object.assign(aiArt, teil));

  // With eleven styles a twelfth still fits; the next one gets the warning. False means that
  // nothing was added, be it for lack of room or because `studio.stellen` refused, and `eigener`
  // relies on that.
  function hinzufuegen(stil: Kunststil): boolean {
    const { stile } = aiArt();
    if (stile.length < HOECHSTENS) return stellen({ stile: [...stile, stil] });
    meldung('Mehr als 12 Stile passen nicht auf den Bildschirm', 'warn');
    return false;
  }

  function eigener() {
    const stil = { name: '', prompt: '' };
    if (!hinzufuegen(stil)) return;
    // The same object is in the list and in `offen`, which makes `zeile` draw its form. The
    // redrawing must come before the focus, as the name field exists only then.
    offen = stil;
    studio.tafelnAuffrischen();
    element('stilname').focus();
  }

  function dienstZeigen() {
    // Set outright, so the part opens even if somebody folded it before. The first input inside is
    // the address.
    dienstOffen = true;
    studio.tafelnAuffrischen();
    element('dienst').querySelector('input')?.focus();
  }

  // Trying a style

  async function malen({ name, prompt }: Kunststil, foto: HTMLImageElement) {
    // Checked within the caller's `try`, so the hint reaches the operator by the same path as
    // other failures of a trial.
    if (!aiArt().enabled) {
      throw new Hinweis(
        'Erst unten „Kunst anbieten“ einschalten. Der Test läuft über dieselbe Strecke wie im Booth.',
      );
    }
    const image = verkleinert(foto, SEITE).toDataURL('image/jpeg', GUETE);
    // Where guests are asked something, the trial takes the first answer.
    const fragen = eintrag(studio.einstellungen.kiDienst.bausteine, name)?.fragen ?? [];
    const antwort = await senden<Gemaltes>('/api/aiart', 'POST', {
      image,
      prompt: kidPrompt(prompt, fragen, {}),
    });
    const bild = await gemalt(antwort.image);
    // Painting takes a while, and another photo may have been chosen meanwhile. The picture object
    // is compared, so a result is never laid over a photo it was not made from.
    if (studio.foto?.bild !== foto) {
      throw new Hinweis('Inzwischen liegt ein anderes Foto da. Das Gemalte gehört zum vorigen.');
    }
    // `LEER` comes first because the service got the plain photo: other effects are reset, and the
    // painting stands alone as one step.
    studio.schritt({ ...LEER, kunst: { name, bild } });
  }

  // The checks return before `malt` is set, so they leave nothing to clean up. The photo is taken
  // once at the start and passed on, which lets `malen` notice a change later.
  async function kunstRechnen(stil: Kunststil) {
    const { foto } = studio;
    if (!foto) return meldung('Erst ein Foto wählen', 'warn');
    if (!stil.prompt.trim()) return meldung('Der Stil braucht eine Beschreibung', 'warn');
    if (!dienstFertig()) {
      dienstZeigen();
      return meldung('Erst die Adresse des Bild-Dienstes eintragen', 'warn');
    }
    // The clock starts before storing, so the seconds told at the end include it. 12345 ms are
    // shown as "12.3".
    const beginn = performance.now();
    malt = stil;
    studio.beschaeftigt(`Bild-Dienst malt „${stil.name}“ …`);
    // On a phone the styles stand far below the picture.
    element('bild').scrollIntoView({ behavior: 'smooth', block: 'nearest' });
    try {
      // The box works with what it has stored. A refusal to store is told by whoever stores.
      const gespeichert = await studio.sichern().then(
        () => true,
        () => false,
      );
      // The return still passes through `finally`, so the buttons are released here too. Painting
      // with settings that were not stored would try something other than what is on the screen.
      if (!gespeichert) return studio.beschaeftigt();
      await malen(stil, foto.bild);
      const sekunden = ((performance.now() - beginn) / 1000).toFixed(1);
      // Counted only after a painting has arrived; the guests' panel shows this number.
      studio.zahlen.kunst++;
      meldung(`„${stil.name}“ in ${sekunden} s. So lange wartet auch der Gast.`);
    } catch (fehler) {
      studio.beschaeftigt();
      // Only these two kinds of error carry text meant for the operator; anything else, such as a
      // broken connection, gets the general sentence. This `bekannt` hides the function of the
      // same name.
      const bekannt = fehler instanceof Hinweis || fehler instanceof Abgelehnt;
      meldung(bekannt ? fehler.message : 'Der Bild-Dienst hat nicht geantwortet', 'fehler');
    } finally {
      // Runs after success, refusal and failure alike. The redrawing is needed because the
      // disabled buttons depend on `malt`.
      malt = undefined;
      studio.tafelnAuffrischen();
    }
  }

  // The panel

  /** The name that a style had when somebody began to change it. */
  let alterName = '';

  /** What guests are asked for a style stands under its name. */
  const fragenMitnehmen = (name: string) =>
    studio.stellen(({ kiDienst }) => {
      // Takes the old name's entry out and puts it back under the new name: renaming "Comic" to
      // "Manga" turns { Comic: x } into { Manga: x }. With an empty new name, or one that already
      // has an entry, everything stays as it was.
      const { [alterName]: gebaut, ...andere } = kiDienst.bausteine;
      if (gebaut && name && !andere[name]) kiDienst.bausteine = { ...andere, [name]: gebaut };
    });

  // Each keystroke already overwrites `stil.name`, so the old name is noted on focus. On change
  // the name is trimmed first and the questions move afterwards, so that their key matches the
  // stored name.
  const formular = (stil: Kunststil) => {
    // Changes the style object in place. A copy would break the identity by which `offen` and the
    // removal button find it.
    const schreiben = (teil: Partial<Kunststil>) => studio.stellen(() => Object.assign(stil, teil));
    return html`<div class="st-form">
      <input id="stilname" aria-label="Name auf dem Knopf" placeholder="Name auf dem Knopf" maxlength="30"
        .value=${live(stil.name)} @input=${(e: Event) => schreiben({ name: eingabe(e) })}
        @focus=${() => {
          alterName = stil.name;
        }}
        @change=${() => {
          schreiben({ name: stil.name.trim() });
          fragenMitnehmen(stil.name);
        }}>
      <textarea rows="4" aria-label="Beschreibung für den Bild-Dienst" maxlength="400"
        placeholder="Beschreibung für den Bild-Dienst (am besten Englisch)"
        .value=${live(stil.prompt)} @input=${(e: Event) => schreiben({ prompt: eingabe(e) })}></textarea>
      <div class="knoepfe">
        <button type="button" class="knopf knopf--gefahr" @click=${() => {
          offen = undefined;
          stellen({ stile: aiArt().stile.filter((anderer) => anderer !== stil) });
        }}>Entfernen</button>
        <button type="button" class="knopf" @click=${() => {
          offen = undefined;
          studio.tafelnAuffrischen();
        }}>Fertig</button>
      </div>
    </div>`;
  };

  const zeile = (stil: Kunststil) => html`<li>
    <div class="st-stil">
      ${zeichen('farbe')}
      <div class="k-text"><b>${stil.name.trim() || 'Ohne Namen'}</b>
        <span>${stil.prompt.trim() || 'Noch keine Beschreibung'}</span></div>
      <button type="button" class="knopf knopf--still knopf--symbol" title="Bearbeiten"
        aria-label="„${stil.name.trim() || 'Stil'}“ bearbeiten" aria-expanded=${offen === stil ? 'true' : 'false'}
        @click=${() => {
          offen = offen === stil ? undefined : stil;
          studio.tafelnAuffrischen();
        }}>${zeichen('stift')}</button>
      <button type="button" class="knopf knopf--umriss" title="Mit dem Foto in der Mitte ausprobieren"
        ?disabled=${malt !== undefined} @click=${() => kunstRechnen(stil)}>${malt === stil ? 'Malt …' : 'Malen'}</button>
    </div>
    ${offen === stil ? formular(stil) : nothing}
  </li>`;

  const stile = () =>
    aiArt().stile.length > 0
      ? html`<ul class="st-stile">${aiArt().stile.map(zeile)}</ul>`
      : leer(
          'Noch kein Stil',
          'Unten einen Stil hinzufügen. Ohne Stil bekommt der Gast keinen Knopf.',
        );

  // A template is copied before it is added, because the form writes into the style itself and
  // would otherwise alter the template. Its button is blocked by name, so renaming or removing the
  // style frees it again.
  const vorlagenChips = () => html`<div class="chips">
    ${KI_VORLAGEN.map(
      (
        vorlage,
      ) => html`<button type="button" ?disabled=${aiArt().stile.some(({ name }) => name === vorlage.name)}
        @click=${() => hinzufuegen({ ...vorlage })}>+ ${vorlage.name}</button>`,
    )}
    <button type="button" @click=${eigener}>+ Eigener</button>
  </div>`;

  // The browser reports a toggle also when the code opens the part. Once it has opened for want of
  // an address, `dienstOffen` is therefore true, and it does not fold as soon as the first letter
  // is typed.
  const dienst = () => html`<details id="dienst" .open=${dienstOffen ?? !dienstFertig()} @toggle=${(
    e: Event,
  ) => {
    dienstOffen = (e.target as HTMLDetailsElement).open;
  }}>
    <summary>Bild-Dienst verbinden ${dienstFertig() ? zustand('gut', 'Verbunden') : zustand('warn', 'Fehlt')}</summary>
    <div class="felder">
      ${feld({ art: 'text', typ: 'url', titel: 'Adresse', beispiel: 'https://bild-dienst.example/generate', laenge: 300 }, aiArt().endpoint, (wert) => stellen({ endpoint: String(wert) }))}
      ${feld(
        {
          art: 'text',
          typ: 'password',
          titel: 'Schlüssel',
          beispiel: studio.einstellungen.schluesselDa
            ? 'gespeichert, zum Ändern neu eingeben'
            : 'falls der Dienst einen verlangt',
          laenge: 200,
        },
        aiArt().key,
        (wert) => stellen({ key: String(wert) }),
      )}
      <p class="leise">Eigene GPU oder Cloud. Der Dienst bekommt ein JSON-Objekt mit <code>image</code> und <code>prompt</code> und antwortet mit einem, das <code>image</code> enthält. Der Schlüssel bleibt auf der Box.</p>
      ${feld(
        {
          art: 'text',
          zeilen: 3,
          titel: 'Satz vor dem Senden (Einwilligung)',
          beispiel: 'Leer lassen für den eingebauten Satz',
          laenge: 400,
        },
        aiArt().hinweis,
        (wert) => stellen({ hinweis: String(wert) }),
      )}
    </div>
  </details>`;

  return {
    id: 'kunst',
    name: 'Kunst',
    strich: 'M14.5 4.5l5 5L11 18l-5.5 1.5L7 14zM4 4v4M2 6h4M19 16v4M17 18h4',
    anGaesten: () => aiArt().enabled,
    // Off comes before the missing service, so the warning appears only when guests are meant to
    // get art.
    stand() {
      if (!aiArt().enabled) return ['aus', 'Gäste: aus'];
      return dienstFertig() ? ['gut', 'Gäste: an'] : ['warn', 'Dienst fehlt'];
    },
    // Where styles and service are unknown, both parts are left out, yet the switch for guests
    // remains usable.
    tafel: () => html`
      <p>Der Bild-Dienst malt das Foto neu. Gäste tippen nach der Aufnahme auf „Als Kunstwerk“.</p>
      ${
        bekannt()
          ? html`${stile()}<h3>Stil hinzufügen</h3>${vorlagenChips()}`
          : html`<p class="hinweis">Stile und Bild-Dienst lassen sich nur direkt an der Box bearbeiten.</p>`
      }
      <section class="st-gaeste"><h3>Für die Gäste</h3>
        ${feld({ art: 'schalter', titel: 'Kunst anbieten', hilfe: 'Nach der Aufnahme erscheint „Als Kunstwerk“.' }, aiArt().enabled, (an) => stellen({ enabled: an === true }))}
      </section>
      ${bekannt() ? dienst() : nothing}`,
  };
};
