/*
 * Draws the form for a new report into one element and sends what was written to the box. The
 * state lives in variables of the closure; event handlers change it and then have the whole form
 * drawn again. Nothing appears until the caller uses `vorbereiten`, which fills in the defaults
 * and does the first drawing. Consent to automatic reports takes a way of its own and is saved at
 * once, while the rest leaves with the submit.
 */
import { html, nothing, render } from 'lit-html';
import { feld } from '../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { danach } from '../../seite/bereit.ts';
import { grundVon } from '../../seite/netz.ts';
import type { Hilfeartikel } from '../../vertrieb/gemeinsam/hilfe.ts';
import {
  KONTAKT_HOECHSTENS,
  type Meldeantwort,
  type Supportauskunft,
  TEXT_HOECHSTENS,
} from '../gemeinsam/meldung.ts';
import { bildschirmfoto } from './bildschirmfoto.ts';
import { hilfeartikel, passende } from './hilfe.ts';

const TIPPPAUSE_MS = 300;
const KLEINGEDRUCKTES =
  'Bildschirmfoto: auch mit Strg+V einfügen. Nur die Bedienoberfläche, keine Gästefotos. Das Protokoll enthält keine Fotos, Namen oder Schlüssel.';
const WARTET =
  'Kein Netz: Die Meldung liegt sicher auf der Box und geht raus, sobald sie online ist.';

/** A new report, from its first word to the answer of the central service. */
export function meldeformular(ort: HTMLElement) {
  // The body of the request, apart from trimming, so a renamed field changes what the box
  // receives. An empty `bild` means that no picture is attached.
  const m = {
    kategorie: 'anderes',
    text: '',
    kontakt: '',
    dringend: false,
    protokoll: true,
    bild: '',
  };
  // Stands in until `vorbereiten` gets the box's own list. Its key equals the default `kategorie`,
  // so one button shows as pressed either way.
  let kategorien: Record<string, string> = { anderes: 'Sonstiges' };
  let fehlerMelden = false;
  let vorschlaege: Hilfeartikel[] = [];
  /** What would go with the report; `null` while nobody asked to see it. */
  let vorschau: string | null = null;
  let status: { text: string; gut?: boolean; link?: string } = { text: '' };
  // Locks only the send button. The fields stay open for writing, which is why `abschicken`
  // compares before it empties them.
  let unterwegs = false;

  function setzen(neu: Partial<typeof m>) {
    Object.assign(m, neu);
    zeichnen();
  }
  // Replaces the status as a whole: without the last two arguments, the good mark and the link of
  // an earlier message vanish too. An empty text hides the line.
  function sagen(text: string, gut = false, link = '') {
    status = { text, gut, link };
    zeichnen();
  }

  function tippen(text: string) {
    setzen({ text });
    danach(ort, TIPPPAUSE_MS, async () => {
      // Searches with `m.text` and not with the argument, since more may have been typed during
      // the pause or while the articles were loading.
      vorschlaege = passende(await hilfeartikel(), m.text);
      zeichnen();
    });
  }

  async function vorschauWechseln() {
    const zeigen = (text: string | null) => {
      vorschau = text;
      zeichnen();
    };
    // Any text counts as open, even the loading note, so the same link opens and closes the
    // preview. It is fetched anew at each opening.
    if (vorschau !== null) return zeigen(null);
    zeigen('Lädt …');
    const protokoll = await alsBetreiber('/api/support/vorschau').catch(() => null);
    zeigen(protokoll ? JSON.stringify(protokoll, null, 2) : 'Vorschau nicht abrufbar.');
  }

  async function bildNehmen(datei: File | undefined) {
    // A closed file dialog or a paste without a picture ends here and leaves the attached picture
    // and the status as they were.
    if (!datei) return;
    try {
      setzen({ bild: await bildschirmfoto(datei) });
      sagen('');
    } catch (fehler) {
      // `bildschirmfoto` throws sentences meant for people, so the message is shown unchanged. An
      // earlier picture stays attached, because `setzen` was not reached.
      sagen((fehler as Error).message);
    }
  }
  function einfuegen(e: ClipboardEvent) {
    const bild = [...(e.clipboardData?.files ?? [])].find(({ type }) => type.startsWith('image/'));
    // Only a picture is kept from the browser's own paste; pasted text must still land in the
    // field.
    if (bild) e.preventDefault();
    bildNehmen(bild);
  }

  async function einwilligen(neu: boolean) {
    // The switch moves before the box has answered. If saving fails, the catch branch turns it
    // back, so it doesn't show a consent that was not stored.
    fehlerMelden = neu;
    zeichnen();
    try {
      await alsBetreiber('/api/support/einstellung', 'PUT', { fehlerMelden: neu });
      const an = 'Fehler werden ab jetzt mit dem Puls an velmaris gemeldet.';
      sagen(neu ? an : 'Automatisches Melden ist aus.', true);
    } catch (fehler) {
      fehlerMelden = !neu;
      sagen(`Nicht gespeichert: ${grundVon(fehler)}`);
    }
  }

  // Gives the first gap as a selector for the field to focus and the sentence to show. The form is
  // `novalidate`, so this is the only check before sending.
  function fehlt(): [feld: string, text: string] | undefined {
    if (!m.text.trim()) return ['textarea', 'Bitte kurz beschreiben, was passiert ist.'];
    if (m.kontakt.trim().indexOf('@') < 1) {
      return ['[type=email]', 'Bitte eine E-Mail-Adresse für die Antwort angeben.'];
    }
    return undefined;
  }

  async function abschicken(e: Event) {
    e.preventDefault();
    const luecke = fehlt();
    if (luecke) {
      sagen(luecke[1]);
      ort.querySelector<HTMLElement>(luecke[0])?.focus();
      return;
    }
    // Must be set before `sagen`, whose drawing then disables the button.
    unterwegs = true;
    sagen('Wird gesendet …');
    // Keeps text and picture as they were at sending, untrimmed, to tell after the wait whether
    // somebody has changed them. Contact, category and check marks stay for the next report.
    const { text, bild } = m;
    const meldung = { ...m, text: text.trim(), kontakt: m.kontakt.trim() };
    try {
      const { wartet, id, link } = await alsBetreiber<Meldeantwort>(
        '/api/support/melden',
        'POST',
        meldung,
      );
      // Without a network that takes a while, and somebody may write on.
      if (m.text === text) m.text = '';
      if (m.bild === bild) m.bild = '';
      vorschlaege = [];
      const da = `Angekommen. Vorgang ${id}. Die Antwort steht unter „Meine Meldungen“.`;
      sagen(wartet ? WARTET : da, true, link);
    } catch (fehler) {
      sagen(`Nicht gesendet: ${grundVon(fehler)}`);
    }
    unterwegs = false;
    // `sagen` drew while the button was still locked, so it takes one more drawing to free it,
    // after success and failure alike.
    zeichnen();
  }

  const ankreuz = (name: 'dringend' | 'protokoll', text: string) => html`
    <label class="ankreuz"><input type="checkbox" .checked=${m[name]}
      @change=${(e: Event) => setzen({ [name]: (e.target as HTMLInputElement).checked })}>${text}</label>`;

  // Without `type="button"`, a click would submit the form around it.
  const link = (text: string, tun: () => void) =>
    html`<button type="button" class="vlp-link" @click=${tun}>${text}</button>`;

  const bildteil = () =>
    m.bild
      ? html`<img src=${m.bild} alt="Angehängtes Bildschirmfoto">
          ${link('entfernen', () => setzen({ bild: '' }))}`
      : link('Bildschirmfoto anhängen', () =>
          ort.querySelector<HTMLElement>('[type=file]')?.click(),
        );

  function dateiGewaehlt({ target }: Event) {
    const eingabe = target as HTMLInputElement;
    bildNehmen(eingabe.files?.[0]);
    // Choosing the same file again fires no change event while the input still holds it.
    // `bildNehmen` already has its `File`, so emptying loses nothing.
    eingabe.value = '';
  }

  // Draws everything from the current state. lit-html touches only the parts whose values changed,
  // so the elements survive a drawing at every keystroke.
  const zeichnen = () =>
    render(
      html`<form class="vlp-formular" novalidate @submit=${abschicken} @paste=${einfuegen}>
        <div class="feld" role="group" aria-label="Worum geht es?">
          <b>Worum geht es?</b>
          <span class="k-wahl">${Object.entries(kategorien).map(
            ([kategorie, name]) => html`
              <button type="button" aria-pressed=${kategorie === m.kategorie ? 'true' : 'false'}
                @click=${() => setzen({ kategorie })}>${name}</button>`,
          )}</span>
        </div>
        ${feld(
          {
            art: 'text',
            titel: 'Was ist passiert?',
            zeilen: 4,
            laenge: TEXT_HOECHSTENS,
            beispiel: 'Was hast du gemacht, was ist passiert, was hast du erwartet?',
          },
          m.text,
          (text) => tippen(String(text)),
        )}
        ${
          vorschlaege.length > 0
            ? html`<div class="vlp-hilfe"><b>Vielleicht hilft das sofort:</b>${vorschlaege.map(
                ({ q, a }) => html`<details><summary>${q}</summary><p>${a}</p></details>`,
              )}</div>`
            : nothing
        }
        ${feld(
          {
            art: 'text',
            titel: 'E-Mail für die Antwort',
            typ: 'email',
            laenge: KONTAKT_HOECHSTENS,
          },
          m.kontakt,
          (kontakt) => setzen({ kontakt: String(kontakt) }),
        )}
        ${ankreuz('dringend', 'Event läuft gerade')}
        <div class="vlp-anhang">
          ${ankreuz('protokoll', 'Fehlerprotokoll anhängen')}
          ${link('Was wird gesendet?', vorschauWechseln)}
          ${bildteil()}
          <input type="file" accept="image/*" hidden @change=${dateiGewaehlt}>
        </div>
        ${vorschau === null ? nothing : html`<pre class="vlp-vorschau" tabindex="0">${vorschau}</pre>`}
        <small class="leise">${KLEINGEDRUCKTES}</small>
        <div class="vlp-fuss">
          ${feld(
            {
              art: 'schalter',
              titel: 'Fehler automatisch melden',
              hilfe:
                'Nur Zähler und Fehlertexte, ohne Fotos und Namen. Hilft uns, uns zu melden, bevor du anrufst.',
            },
            fehlerMelden,
            (an) => einwilligen(an === true),
          )}
          <p class="vlp-status ${status.gut ? 'gut' : ''}" role="status" ?hidden=${!status.text}>
            ${status.text}
            ${status.link ? html`<a href=${status.link} target="_blank" rel="noopener">Verlauf ansehen</a>` : nothing}
          </p>
          <button class="knopf knopf--haupt" ?disabled=${unterwegs}>Senden</button>
        </div>
      </form>`,
      ort,
    );

  return {
    /** Makes it ready for another look: what the operator has written stays. */
    vorbereiten(
      auskunft: Supportauskunft | null,
      {
        email = '',
        kategorie = '',
        text = '',
      }: { email?: string; kategorie?: string; text?: string },
    ) {
      // Comes first, because the category below is checked against the new list. With `null`, the
      // former list and consent stay. The outer parentheses keep the brace from being read as a
      // block.
      if (auskunft) ({ kategorien, fehlerMelden } = auskunft);
      const [erste = 'anderes'] = Object.keys(kategorien);
      // A known category wins even over a draft. Otherwise the first of the list is taken, but
      // only while no text is written, so that a draft keeps its choice.
      if (kategorie in kategorien) m.kategorie = kategorie;
      else if (!m.text) m.kategorie = erste;
      // Fills only what is empty; a contact or text already typed is not overwritten.
      m.kontakt ||= email;
      m.text ||= text;
      // Clears the message of the last visit and does the drawing for all the changes above.
      sagen('');
    },
    fokus: () => ort.querySelector('textarea')?.focus(),
  };
}
