/** The editor of the advertising slides. */
import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { feierhinweis } from '../../../cockpit/seite/feierhinweis.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { fehlschlag, laedt } from '../../../cockpit/seite/flaechen.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Settings } from '../../../einstellungen/gemeinsam/vorgaben.ts';
import { enthaelt } from '../../../gemeinsam/nachschlagen.ts';
import { geaenderteFelder, inhaltGleich } from '../../../gemeinsam/vergleich.ts';
import { warten } from '../../../seite/bereit.ts';
import { bildAlsAdresse, fotoLesen } from '../../../seite/bilddatei.ts';
import { grundVon } from '../../../seite/netz.ts';
import { PLAYLIST_THEMES } from '../../gemeinsam/kennungen.ts';
import { sichern } from './stand.ts';

type Playlist = Settings['playlist'];
type Folie = Playlist['slides'][number];

/**
 * The duration of a new slide, and what an emptied duration field counts as.
 */
const SEKUNDEN = 6;
const GESPEICHERT_MS = 1500;
/** Every booth and wall is sent the slides with all their pictures. */
const BILD_HOECHSTENS = 1_000_000;
/**
 * The longest edge handed to fotoLesen, for pictures above the limit only.
 */
const BILD_KANTE = 1920;

/**
 * The limit is in bytes of the file: one of exactly 1,000,000 still takes the direct way, one byte
 * more goes through fotoLesen.
 */
const bildAdresse = (datei: File): Promise<string> =>
  datei.size > BILD_HOECHSTENS ? fotoLesen(datei, BILD_KANTE, 0.9) : bildAlsAdresse(datei);

/**
 * Missing and unknown ids get the dark theme. Without the playlist library on the window the
 * answer is undefined, so callers read it with a question mark.
 */
const thema = (id: string | undefined) =>
  window.VelmarisPlaylist?.themes[enthaelt(PLAYLIST_THEMES, id) ? id : 'dark'];

/**
 * Also used for the select, of which only the value is read. target still stands after an await,
 * when currentTarget would be null.
 */
const eingabe = (ereignis: Event) => ereignis.target as HTMLInputElement;

/**
 * Edits a copy of the device's own slides, also while a party shows others. As long as they can't be
 * read there is no editor: saving would wipe them.
 */
export function folieneditor(ort: HTMLElement): () => void {
  // Only a placeholder: nothing is drawn from it before laden has replaced it.
  let arbeit: Playlist = { enabled: false, slides: [] };
  /** What the box had when this copy was made. */
  let vorher = arbeit;
  // Locks speichern against a second click while the first is under way; gespeichert only drives
  // the tick on the button.
  let speichert = false;
  let gespeichert = false;
  // The running preview. At most one exists, because vorschauen ends the old one before it starts
  // another.
  let lauf: { stop(): void } | undefined;

  function beginnen(vonBox: Playlist) {
    vorher = vonBox;
    // The copy has to be deep: slides are pushed, swapped and typed into in place, and on a shared
    // object arbeit and vorher would never differ.
    arbeit = structuredClone(vonBox);
  }

  async function laden() {
    render(laedt(), ort);
    try {
      const adresse = '/api/settings?geraet=1&nur=playlist';
      beginnen((await alsBetreiber<Pick<Settings, 'playlist'>>(adresse)).playlist);
      // Reached only after a successful read, which is what keeps the editor away after a failure.
      // laden itself goes to fehlschlag, so that loading can be run again.
      zeichnen();
    } catch (fehler) {
      render(fehlschlag(fehler, laden), ort);
    }
  }

  // Starts the preview from the first slide with the present state of arbeit. Called after each
  // change to the slides.
  function vorschauen() {
    lauf?.stop();
    lauf = undefined;
    const schirm = ort.querySelector<HTMLElement>('.folienschirm');
    // An awaited save or picture can finish after the page has been left. A preview started then
    // would run with nobody left to stop it.
    if (!schirm || !ort.isConnected) return;
    // The old preview has to be stopped before this text is set, or it could paint over it.
    if (arbeit.slides.length === 0) schirm.textContent = 'Keine Slides';
    else lauf = window.VelmarisPlaylist?.play(schirm, arbeit.slides);
  }

  function anfuegen(inhalt: Omit<Folie, 'id' | 'duration'>) {
    const id = `sl_${Date.now().toString(36)}`;
    // id comes first and duration last, so neither can be overridden by the content. New slides go
    // to the end.
    arbeit.slides.push({ id, ...inhalt, duration: SEKUNDEN });
    zeichnen();
  }

  async function bildAnfuegen(ereignis: Event) {
    // Choosing no file leaves the list empty and datei undefined.
    const [datei] = eingabe(ereignis).files ?? [];
    if (!datei) return;
    try {
      // A picture that can't be read throws here, before anfuegen, so no half-made slide enters
      // the list.
      const image = await bildAdresse(datei);
      anfuegen({ type: 'image', image, caption: '' });
    } catch (fehler) {
      meldung(`Das Bild ließ sich nicht lesen: ${grundVon(fehler)}`, 'fehler');
    }
    // The same file can be chosen again.
    eingabe(ereignis).value = '';
  }

  // Swaps a slide with its neighbour. At either end there is none, as with slides[-1] for the
  // first one moved up, and nothing happens.
  function verschieben(n: number, schritt: -1 | 1) {
    const { slides } = arbeit;
    const [hier, dort] = [slides[n], slides[n + schritt]];
    if (!hier || !dort) return;
    slides[n] = dort;
    slides[n + schritt] = hier;
    zeichnen();
    const knopf = schritt < 0 ? '[data-hoch]' : '[data-runter]';
    // The rows have no keys, so lit reuses them by position and the focus would stay on the old
    // row. Each row has one button of each kind, so n + schritt finds the moved slide: from row 2
    // upwards that is row 1, and pressing again moves the same slide on.
    ort.querySelectorAll<HTMLElement>(knopf)[n + schritt]?.focus();
  }

  // Sends a snapshot and then decides whether the answer may replace what is on the screen. The
  // steps with zeichnen(false) change only the button and leave the preview running.
  async function speichern() {
    if (speichert) return;
    speichert = true;
    zeichnen(false);
    // Fields stay editable during the transfer. Only a separate copy can tell afterwards whether
    // something was typed meanwhile.
    const gesendet = structuredClone(arbeit);
    // sichern reports its own failures and answers undefined instead of throwing, so the lock on
    // the next line is released either way.
    const neu = await sichern({ playlist: gesendet });
    speichert = false;
    // After a failure arbeit keeps all edits, ready for another attempt.
    if (!neu) return zeichnen(false);
    // The answer can hold fewer slides than were sent: five sent and three returned give 2, and
    // the operator is told so.
    const weg = gesendet.slides.length - neu.playlist.slides.length;
    if (weg > 0) {
      const was = weg === 1 ? 'Ein Slide fehlt' : `${weg} Slides fehlen`;
      meldung(`Gespeichert. ${was}: leer, ohne lesbares Bild oder über 30.`, 'warn');
    }
    // What was typed meanwhile is not stored yet, and stays.
    if (inhaltGleich(arbeit, gesendet)) beginnen(neu.playlist);
    else vorher = neu.playlist;
    gespeichert = true;
    // Redraws with the preview, since arbeit may now be the box's version with fewer slides.
    zeichnen();
    await warten(GESPEICHERT_MS);
    gespeichert = false;
    zeichnen(false);
  }

  /** A field of a slide; typing in it restarts the preview alone. */
  const textfeld = (
    folie: Folie,
    was: 'title' | 'subtitle' | 'caption',
    name: string,
    laenge: number,
  ) =>
    html`<input type="text" placeholder=${name} aria-label=${name} maxlength=${laenge} .value=${live(folie[was] ?? '')}
      @input=${(e: Event) => {
        folie[was] = eingabe(e).value;
        vorschauen();
      }}>`;

  // A new theme also changes the thumbnail's background, so the whole editor is drawn again. live
  // compares with the option's actual state, which the operator may have changed since the last
  // drawing.
  const themenwahl = (folie: Folie) =>
    html`<select aria-label="Farben" @change=${(e: Event) => {
      folie.theme = eingabe(e).value;
      zeichnen();
    }}>${PLAYLIST_THEMES.map(
      (id) =>
        html`<option value=${id} .selected=${live(id === folie.theme)}>${thema(id)?.name}</option>`,
    )}</select>`;

  // An emptied field gives NaN, which counts as 6 seconds, as does 0. Only the preview restarts,
  // so the field is not refilled while somebody types.
  const dauer = (folie: Folie) =>
    html`<label class="dauer">Dauer <input type="number" min="2" max="60" .value=${live(String(folie.duration))}
      @input=${(e: Event) => {
        folie.duration = eingabe(e).valueAsNumber || SEKUNDEN;
        vorschauen();
      }}> s</label>`;

  // A picture has just a caption; a text slide has two lines and a theme. The buttons hold the
  // position n from this drawing, so whatever reorders or removes slides must call zeichnen.
  const karte = (folie: Folie, n: number) => html`<li class="karte folie">
    ${
      folie.type === 'image'
        ? html`<img class="daumen" src=${folie.image ?? ''} alt="">`
        : html`<div class="daumen" style="background:${thema(folie.theme)?.bg}"></div>`
    }
    <div class="folienfelder">
      ${
        folie.type === 'image'
          ? textfeld(folie, 'caption', 'Bildunterschrift (optional)', 80)
          : html`${textfeld(folie, 'title', 'Überschrift', 60)}${textfeld(folie, 'subtitle', 'Unterzeile', 120)}${themenwahl(folie)}`
      }
      <div class="knoepfe">${dauer(folie)}
        <button type="button" class="knopf knopf--umriss" data-hoch aria-label="Nach oben" @click=${() => verschieben(n, -1)}>↑</button>
        <button type="button" class="knopf knopf--umriss" data-runter aria-label="Nach unten" @click=${() => verschieben(n, 1)}>↓</button>
        <button type="button" class="knopf knopf--gefahr" @click=${() => {
          arbeit.slides.splice(n, 1);
          zeichnen();
        }}>✕ Löschen</button>
      </div>
    </div>
  </li>`;

  // Draws the entire editor from arbeit. Pass false when no slide has changed, or the preview
  // jumps back to its first slide.
  function zeichnen(vorschauNeu = true) {
    const { enabled, slides } = arbeit;
    const umschalten = (an: unknown) => {
      arbeit.enabled = Boolean(an);
      zeichnen(false);
    };
    // offen compares at the moment it is called, so it sees the latest edits. danach drops them by
    // starting again from vorher.
    render(
      html`${feierhinweis(['playlist'], {
        offen: () => ({ werte: geaenderteFelder({ playlist: arbeit }, { playlist: vorher }) }),
        danach() {
          beginnen(vorher);
          zeichnen();
        },
      })}
        <div class="folienwerkzeug">
          ${feld({ art: 'schalter', titel: 'Werbe-Playlist aktiv (im Leerlauf)' }, enabled, umschalten)}
          <button type="button" class="knopf knopf--umriss" @click=${() =>
            anfuegen({
              type: 'text',
              title: 'Neuer Slide',
              subtitle: '',
              theme: 'dark',
            })}>+ Text-Slide</button>
          <label class="knopf knopf--umriss">+ Bild-Slide<input type="file" accept="image/*" class="nur-vorlesen" @change=${bildAnfuegen}></label>
          <button type="button" class="knopf knopf--haupt" aria-busy=${speichert ? 'true' : nothing} @click=${speichern}>${gespeichert ? '✓ Gespeichert' : 'Speichern & pushen'}</button>
        </div>
        <p class="leise">Die Slides gehören zur Box und laufen bei jeder Feier, die keine eigenen hat.</p>
        <h2>Vorschau</h2>
        <div class="folienschirm"></div>
        <h2>Slides (${slides.length})</h2>
        ${slides.length === 0 ? html`<p class="leise">Noch keine Slides – füge oben einen Text- oder Bild-Slide hinzu.</p>` : nothing}
        <ol class="folien">${slides.map(karte)}</ol>`,
      ort,
    );
    // Must come after render, which creates the screen that the preview looks for.
    if (vorschauNeu) vorschauen();
  }

  // Not awaited: laden shows its failures itself.
  laden();
  // Reads lauf only when called, and so ends the preview running at that time, not the first one.
  return () => lauf?.stop();
}
