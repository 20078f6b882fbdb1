/** The operator's list of small party pages, and the dialog that makes and changes them. */
import { html, nothing, render } from 'lit-html';
import { auflegen, fragen } from '../../cockpit/seite/dialog.ts';
import { type Feld, feld } from '../../cockpit/seite/felder.ts';
import { fehlschlag, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { wlanhinweis } from '../../cockpit/seite/wlanhinweis.ts';
import { datumText } from '../../gemeinsam/tage.ts';
import { bau } from '../../seite/bau.ts';
import { bildAlsAdresse } from '../../seite/bilddatei.ts';
import { Abgelehnt, grundVon } from '../../seite/netz.ts';
import { netzadresse } from '../../seite/netzadresse.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import type { Feierliste } from '../gemeinsam/antworten.ts';
import { geordnet, type Projekt } from '../gemeinsam/feier.ts';
import type { Microsite, Micrositeantwort } from '../gemeinsam/microsite.ts';

/**
 * What the form works on. The omitted fields have no input here, but the spread of a stored page
 * still carries them at run time, and so they go back to the box with the rest.
 */
type Entwurf = Omit<Microsite, 'slug' | 'created' | 'sponsoren' | 'sponsorText' | 'logo'> & {
  /** Undefined leaves the logo as it is stored, null removes it. */
  logo?: string | null;
};

/**
 * The start of a new page, and also the ground below a stored one: a field that the stored page
 * lacks takes its value from here.
 */
const LEER: Entwurf = {
  title: '',
  headline: '',
  subtitle: '',
  accent: '#F2B23E',
  theme: 'glow',
  gallery: true,
  password: '',
  expires: '',
  boxUrl: '',
  enabled: true,
};

/**
 * Measured in characters of the image's address, not in bytes of the file. Base64 needs four
 * characters for three bytes, so 2,000,000 bytes come to about 2,670,000 characters and still fit.
 */
const LOGO_HOECHSTENS = 3_000_000;

// biome-ignore format: reads as a table
const FELDER: readonly (readonly [keyof Entwurf, Feld])[] = [
  ['title',    { art: 'text', titel: 'Event-Titel', laenge: 80, beispiel: 'Lena & Tom' }],
  ['headline', { art: 'text', titel: 'Überschrift (optional)', laenge: 80, beispiel: 'Wir haben geheiratet' }],
  ['subtitle', { art: 'text', titel: 'Untertitel (optional)', laenge: 160, beispiel: '12. September 2026 · Danke, dass ihr dabei wart' }],
  ['accent',   { art: 'farbe', titel: 'Akzent' }],
  ['theme',    { art: 'wahl', titel: 'Design-Vorlage', optionen: [['glow', 'Leuchten (Farbverlauf)'], ['photo', 'Foto-Hintergrund'], ['minimal', 'Minimal']] }],
  ['gallery',  { art: 'schalter', titel: 'Live-Galerie zeigen' }],
  ['password', { art: 'text', titel: 'Passwort (optional)', laenge: 40, beispiel: 'leer = frei zugänglich' }],
  ['expires',  { art: 'text', titel: 'Offline ab (optional)', typ: 'date' }],
];

type Party = Pick<Projekt, 'id' | 'name' | 'datum'>;

/** Whose pictures, name and look the page shows. Pages from before that was kept follow the running party. */
function feierfeld(parties: readonly Party[], gewaehlt = ''): Feld {
  // The choice needs an entry for the value it has now. No id adds "immer die laufende", an id
  // that is no longer listed adds "wie bisher", and a listed one adds nothing.
  const bekannt = parties.some(({ id }) => id === gewaehlt);
  return {
    art: 'wahl',
    titel: 'Feier',
    liste: true,
    hilfe: 'Die Seite zeigt Bilder und Aussehen dieser Feier, auch wenn längst eine andere läuft.',
    optionen: [
      ...(bekannt ? [] : [[gewaehlt, gewaehlt ? 'wie bisher' : 'immer die laufende'] as const]),
      ...parties.map(
        ({ datum, id, name }) => [id, datum ? `${name} · ${datumText(datum)}` : name] as const,
      ),
    ],
  };
}

const fehlerSagen = (fehler: unknown) => meldung(`Fehler: ${grundVon(fehler)}`, 'fehler');

/**
 * Serves the list and the dialog, which reads again before it opens.
 */
const lesen = () => alsBetreiber<Microsite[]>('/api/microsites');

/** Opens the dialog, empty or with a stored page. `fertig` runs once the box has the change. */
async function bearbeiten(gelistet: Microsite | undefined, fertig: () => void): Promise<void> {
  // Both answers are needed before anything opens. If one fails, no dialog appears and `oeffnen`
  // reports the error.
  const [{ aktiv, liste }, stand] = await Promise.all([
    alsBetreiber<Feierliste>('/api/projekte'),
    lesen(),
  ]);
  // Another device may have changed it since it was listed.
  const seite = gelistet && (stand.find(({ slug }) => slug === gelistet.slug) ?? gelistet);
  // The first party in this order is preset for a new page.
  const parties = geordnet(liste, aktiv);
  const titel = seite ? 'Event-Seite bearbeiten' : 'Event-Seite erstellen';
  const dialog = bau('dialog', { class: 'steuern', 'aria-label': titel });
  // The whole page goes back: what the box does not hear again falls to its default.
  const { boxUrl, enabled, ...rest } = seite ?? { ...LEER, feier: parties[0]?.id };
  // The logo starts as undefined even if one is stored, so saving without touching it sends no new
  // one. The picture shown comes from `seite` until then.
  let entwurf: Entwurf = { ...LEER, ...rest, boxUrl, enabled, logo: undefined };
  // Without parties there is nothing to choose from and the field is left out. The draft keeps the
  // value of `feier` it came with.
  const felder: typeof FELDER =
    parties.length > 0 ? [['feier', feierfeld(parties, entwurf.feier)], ...FELDER] : FELDER;
  // Set while a request is on its way. It disables the button and turns away a second submit.
  let sendet = false;

  const aendern = (neu: Partial<Entwurf>) => {
    entwurf = { ...entwurf, ...neu };
    zeichnen();
  };

  async function logoWaehlen(e: Event) {
    const wahl = e.target as HTMLInputElement;
    const [datei] = wahl.files ?? [];
    // Emptied so that choosing the same file again counts as a change. The file has to be taken
    // out first, because this clears the list too.
    wahl.value = '';
    if (!datei) return;
    // An unreadable image becomes an empty string, which lets the message below tell it apart from
    // one that is too large.
    const logo = await bildAlsAdresse(datei).catch(() => '');
    if (logo && logo.length < LOGO_HOECHSTENS) aendern({ logo });
    else
      meldung(
        logo ? 'Das Logo ist zu groß (höchstens 2 MB).' : 'Das Bild ließ sich nicht lesen.',
        'fehler',
      );
  }

  async function speichern(e: SubmitEvent) {
    e.preventDefault();
    if (sendet) return;
    const { headline, subtitle, title, ...andere } = entwurf;
    // A title of blanks counts as none. The check comes before the request, so the dialog stays
    // open with everything typed.
    if (!title.trim()) {
      meldung('Bitte einen Titel angeben', 'fehler');
      return;
    }
    const texte = { title: title.trim(), headline: headline.trim(), subtitle: subtitle.trim() };
    const koerper = { ...andere, ...texte };
    sendet = true;
    zeichnen();
    const weg = seite ? `/${encodeURIComponent(seite.slug)}` : '';
    try {
      const methode = seite ? 'PUT' : 'POST';
      await alsBetreiber<Micrositeantwort>(`/api/microsites${weg}`, methode, koerper);
      // Closing and `fertig` happen only after the box has accepted. On a failure the dialog keeps
      // the draft for another try.
      schliessen();
      meldung(seite ? 'Gespeichert' : 'Event-Seite erstellt');
      fertig();
    } catch (fehler) {
      fehlerSagen(fehler);
    }
    // Reached after success and failure alike; without it a failed attempt would leave the button
    // disabled.
    sendet = false;
    zeichnen();
  }

  function zeichnen() {
    // Undefined shows the stored logo, null shows none, and a string shows the newly chosen one.
    const logo = entwurf.logo === undefined ? seite?.logo : entwurf.logo;
    render(
      html`<h2>${titel}</h2>
        <form class="stapel" @submit=${speichern}>
          ${felder.map(([name, was]) => feld(was, entwurf[name], (wert) => aendern({ [name]: wert })))}
          <div class="feld" role="group" aria-label="Logo (optional)">
            <b>Logo (optional)</b>
            <span class="bildfeld">
              ${logo ? html`<img src=${logo} alt="">` : nothing}
              <label class="knopf knopf--umriss">Logo wählen
                <input type="file" accept="image/png,image/webp,image/svg+xml,image/jpeg" aria-label="Logo wählen" @change=${logoWaehlen}></label>
              ${logo ? html`<button type="button" class="knopf knopf--still" @click=${() => aendern({ logo: null })}>Logo entfernen</button>` : nothing}
            </span>
          </div>
          <div class="knoepfe">
            <button class="knopf knopf--haupt" ?disabled=${sendet}>Speichern</button>
            <button type="button" class="knopf knopf--umriss" @click=${() => schliessen()}>Abbrechen</button>
          </div>
        </form>`,
      dialog,
    );
  }
  zeichnen();
  // Assigned after the first drawing. The cancel button therefore calls it through an arrow
  // function: handing over `schliessen` itself would read the constant before it exists and throw.
  // The promise of `bearbeiten` settles once the dialog is open, not when it closes.
  const schliessen = auflegen(dialog);
}

/** Fills the section; a box that keeps these pages in the account leaves it empty. */
export async function eventseiten(ort: HTMLElement): Promise<void> {
  /** Where guests find these pages; the box tells it with the first list. */
  let basis = '';
  // Tells whether a list is on the page. Then a later failure is just a message and the list
  // stays; before that, the failure takes the section's place and offers `laden` again.
  let gezeichnet = false;

  async function laden(): Promise<void> {
    try {
      const seiten = await lesen();
      // Asked until there is an answer, then kept. It has to come before the drawing, which hands
      // it to the network hint.
      basis ||= await netzadresse();
      zeichnen(seiten);
      gezeichnet = true;
    } catch (fehler) {
      // A refusal is the case of a box without these pages. Returning here skips the line that
      // makes the section visible.
      if (fehler instanceof Abgelehnt) return;
      if (gezeichnet) fehlerSagen(fehler);
      else render(fehlschlag(fehler, laden), ort);
    }
    ort.hidden = false;
  }

  async function entfernen({ slug, title }: Microsite) {
    if (!(await fragen({ titel: 'Event-Seite löschen?', text: title, ja: 'Löschen' }))) return;
    // A failure is reported and the list is read again all the same, so it shows what the box
    // really has.
    await alsBetreiber(`/api/microsites/${encodeURIComponent(slug)}`, 'DELETE').catch(fehlerSagen);
    laden();
  }

  async function kopieren(weg: string) {
    // `weg` begins with a slash and is simply appended. If the clipboard refuses, the message
    // shows the address itself for copying by hand.
    const adresse = basis + weg;
    meldung((await inZwischenablage(adresse)) ? 'Link kopiert' : adresse);
  }

  const karte = (seite: Microsite) => {
    const weg = `/m/${seite.slug}`;
    return html`<article class="karte boxkarte" aria-label=${seite.title}>
      <header>
        <div><h3>${seite.title}</h3><p class="leise">${weg}</p></div>
        ${seite.enabled ? zustand('gut', 'live') : zustand('aus', 'aus')}
      </header>
      <div class="knoepfe">
        <a class="knopf" href=${weg} target="_blank" rel="noopener">Seite öffnen</a>
        <button type="button" class="knopf" @click=${() => kopieren(weg)}>Link kopieren</button>
        <button type="button" class="knopf" @click=${() => oeffnen(seite)}>Bearbeiten</button>
        <button type="button" class="knopf knopf--still" @click=${() => entfernen(seite)}>Löschen</button>
      </div>
    </article>`;
  };

  // Catches what fails before the dialog is open. Errors while saving are handled inside it.
  const oeffnen = (seite?: Microsite) => bearbeiten(seite, laden).catch(fehlerSagen);
  // Takes no argument, so the click event cannot be mistaken for a stored page.
  const neue = () => oeffnen();
  const zeichnen = (seiten: readonly Microsite[]) =>
    render(
      html`<div class="k-abschnitt boxenkopf">
          <div><h2>Event-Seiten</h2>
            <p class="leise">Eigene öffentliche Seite pro Event — mit Branding, Live-Galerie und Mitmach-QR. Zum Teilen mit den Gästen.</p></div>
          <button type="button" class="knopf" @click=${neue}>Event-Seite erstellen</button>
        </div>
        ${seiten.length > 0 ? wlanhinweis(basis) : nothing}
        <div class="raster">${seiten.map(karte)}
          <button type="button" class="knopf knopf--umriss neuekarte" @click=${neue}>Event-Seite</button></div>`,
      ort,
    );

  // Stands last because `laden` uses constants defined above it, such as `zeichnen`, which must
  // exist before the first call.
  await laden();
}
