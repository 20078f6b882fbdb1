/*
 * Holds the logo choice for one design and draws the controls for it. A button or a picked file
 * ends in nehmen, which measures the picture, then replaces source and logo together and calls
 * geaendert. The closure keeps this state, so zeigen has to be called again to show a change, and
 * bild answers what holds at that moment.
 */
import { html, nothing } from 'lit-html';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import type { Anpassung, KatalogEintrag } from '../../gemeinsam/katalog.ts';
import { bildLaden } from '../maler.ts';

type Logo = NonNullable<Anpassung['logo']>;
type Quelle = 'keins' | 'box' | 'datei';

/**
 * Counted in bytes and compared strictly, so a file of exactly 2000000 still passes.
 */
const HOECHSTENS = 2_000_000;

/** A picture with its own size; null when it doesn't load. */
async function gemessen(src: string): Promise<Logo | null> {
  const bild = await bildLaden(src);
  // A picture that reports no size of its own counts as 1 × 1, so a ratio of b to h never divides
  // by zero.
  return bild && { src, b: bild.naturalWidth || 1, h: bild.naturalHeight || 1 };
}

/** Which logo a design gets: none, the box's own, or one from a file. */
export function logowahl(
  { logo: feld, kind }: KatalogEintrag,
  logoDerBox: string | null,
  geaendert: () => void,
) {
  let quelle: Quelle = 'keins';
  let logo: Logo | null = null;

  async function nehmen(neu: Quelle, src: string | null) {
    const bild = src ? await gemessen(src) : null;
    // A failed load leaves before anything is assigned, so the earlier choice stays.
    if (src && !bild) return meldung('Die Datei ist kein lesbares Bild.', 'fehler');
    [quelle, logo] = [neu, bild];
    geaendert();
  }

  async function lesen(e: Event) {
    const eingabe = e.target as HTMLInputElement;
    // Taken out before the input is cleared, since clearing also empties its files.
    const [datei] = eingabe.files ?? [];
    // The same file can be picked again.
    eingabe.value = '';
    if (!datei) return;
    if (datei.size > HOECHSTENS) {
      return meldung('Das Logo ist größer als 2 MB. Bitte eine kleinere Datei wählen.', 'fehler');
    }
    // A failed read becomes an address that is no picture, so nehmen reports it; null would count
    // as a choice without a logo.
    await nehmen('datei', await dateiAlsAdresse(datei).catch(() => 'data:,'));
  }

  const knopf = (was: Quelle, text: string, src: string | null) =>
    html`<button type="button" aria-pressed=${quelle === was ? 'true' : 'false'}
      @click=${() => nehmen(was, src)}>${text}</button>`;

  function zeigen() {
    if (!feld) {
      const worauf = kind === 'strip' ? 'dem Streifen' : 'der Karte';
      return html`<p class="leise">Auf ${worauf} ist kein Platz für ein Logo — dort steht nur die Schrift.</p>`;
    }
    const eigenes = quelle === 'datei';
    return html`<div class="feld" role="group" aria-label="Logo"><b>Logo</b>
      <span class="k-wahl">
        ${knopf('keins', 'Ohne Logo', null)}
        ${logoDerBox ? knopf('box', 'Logo der Box', logoDerBox) : nothing}
        <label class="knopf knopf--umriss ${eigenes ? 'gewaehlt' : ''}">
          ${eigenes ? 'Eigene Datei ✓' : 'Datei wählen …'}
          <input type="file" accept="image/png,image/jpeg,image/svg+xml,image/webp" @change=${lesen}></label>
      </span>
      ${logoDerBox ? nothing : html`<small>Ein Logo für alle Vorlagen hinterlegst du unter „Marke & Logo“.</small>`}
    </div>`;
  }

  return {
    zeigen,
    /** The chosen logo with its size. */
    bild: () => logo,
    /** The box's own logo is chosen from the start, once it has been measured. */
    bereit: feld && logoDerBox ? nehmen('box', logoDerBox) : Promise.resolve(),
  };
}
