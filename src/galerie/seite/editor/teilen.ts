/** The card with the link of a gallery and all that protects it. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { wlanhinweis } from '../../../cockpit/seite/wlanhinweis.ts';
import { datum, zahl } from '../../../cockpit/seite/worte.ts';
import { element } from '../../../seite/bau.ts';
import { qrBild } from '../../../seite/qr.ts';
import { inZwischenablage } from '../../../seite/zwischenablage.ts';
import type { Projektansicht } from '../../gemeinsam/projekt.ts';
import type { Lage } from './lage.ts';

/**
 * Days from the moment of choosing, sent as `ablaufTage`; 0 means no end and is the entry marked
 * when none is set.
 */
const FRISTEN = [
  [0, 'Unbegrenzt'],
  [7, '7 Tage ab jetzt'],
  [30, '30 Tage ab jetzt'],
  [90, '90 Tage ab jetzt'],
  [365, '1 Jahr ab jetzt'],
] as const;

/**
 * `tippen` tests the lower bound before it passes a code on; the upper one is the `maxlength` of
 * the field.
 */
const KUERZESTER_CODE = 4;
const LAENGSTER_CODE = 12;

/**
 * Draws a number and keeps its last six digits. 4000000042 leaves 42, which becomes `000042`;
 * without the padding such codes would be shorter than the others.
 */
function neuerCode(): string {
  const [zufall = 0] = crypto.getRandomValues(new Uint32Array(1));
  return String(zufall % 1_000_000).padStart(6, '0');
}

// Passing the link on

const mitCode = ({ zugangscode }: Projektansicht, davor: string) =>
  zugangscode ? `${davor}Zugangscode: ${zugangscode}` : '';

function whatsapp(p: Projektansicht): string {
  const suche = p.modus === 'gesicht' ? ' – mach ein Selfie und finde deine Bilder: ' : ': ';
  // Joined first and encoded as a whole, so that an `&` or a line break in the title stays part of
  // the message instead of ending the parameter.
  return `https://wa.me/?text=${encodeURIComponent(p.titel + suche + p.link + mitCode(p, '\n'))}`;
}

function mail(p: Projektansicht): string {
  const einleitung =
    p.modus === 'gesicht'
      ? 'Hier findest du deine Bilder. Öffne den Link und mach ein Selfie:'
      : 'Hier sind die Bilder:';
  const text = `${einleitung}\n\n${p.link}${mitCode(p, '\n\n')}`;
  // Subject and text are encoded one by one, since the `&` between them has to stay a separator.
  return `mailto:?subject=${encodeURIComponent(p.titel)}&body=${encodeURIComponent(text)}`;
}

async function kopieren(link: string) {
  if (!(await inZwischenablage(link))) {
    // Without a secure connection a browser offers only the old way.
    element<HTMLInputElement>('link').select();
    document.execCommand('copy');
  }
  meldung('Link kopiert');
}

async function weitergeben({ link, titel }: Projektansicht) {
  // Browsers without a share sheet get the copied link instead.
  if (!navigator.share) return kopieren(link);
  // Closing the share sheet without a choice rejects the promise; the empty catch keeps that from
  // surfacing as an error.
  await navigator.share({ title: titel, url: link }).catch(() => {});
}

// The access code

function codefeld(lage: Lage) {
  const { aendern, hier, p, status, zeichnen } = lage;
  // Cleans the code while it is typed: `ab-1 2` becomes `AB12`, which has four characters and is
  // passed on. `ab1` becomes `AB1` and only brings the message.
  const tippen = (e: Event) => {
    const eingabe = e.target as HTMLInputElement;
    const code = eingabe.value.toUpperCase().replace(/[^A-Z0-9]/g, '');
    eingabe.value = code;
    // The draft wins over the stored code in the field, so a redraw in the middle of typing does
    // not overwrite a code that is still too short.
    hier.code = code;
    // The only change on this card without `sofort`; it can come with every keystroke.
    if (code.length >= KUERZESTER_CODE) aendern({ zugangscode: code });
    else status('Der Code braucht mindestens 4 Zeichen', 'fehler');
  };
  // Drops the draft, so the field shows the stored code again and an unfinished `AB1` disappears.
  const verlassen = () => {
    hier.code = null;
    zeichnen();
  };
  const erneuern = async () => {
    const ja = await fragen({
      text: 'Neuen Code erzeugen? Wer schon freigeschaltet ist, muss den neuen Code eingeben.',
      ja: 'Neuer Code',
    });
    if (ja) aendern({ zugangscode: neuerCode() }, true);
  };
  return html`<div class="ge-code">
    <label class="feld"><span>Zugangscode <small>(4 bis 12 Ziffern oder Buchstaben)</small></span>
      <input type="text" id="code" maxlength=${LAENGSTER_CODE} autocomplete="off" spellcheck="false"
        .value=${live(hier.code ?? p.zugangscode)} @input=${tippen} @blur=${verlassen}></label>
    <button type="button" class="knopf" @click=${erneuern}>Neuer Code</button>
    <p class="leise">Gäste geben ihn einmal ein, ihr Gerät merkt sich das 30 Tage. Steht in WhatsApp- und E-Mail-Text mit drin. Ändern sperrt alle bisher freigeschalteten Geräte aus.</p>
  </div>`;
}

/**
 * Without an end this gives back the falsy `ablauf`, on which both callers rely: `schutz` then
 * says that the link is unlimited, `fristwahl` leaves out its first entry.
 */
const fristwort = ({ abgelaufen, ablauf }: Projektansicht) =>
  ablauf && `${abgelaufen ? 'Abgelaufen' : 'Läuft ab'} am ${datum(ablauf)}`;

/** How the link is protected, for those who do not open the controls. */
const schutz = (p: Projektansicht) =>
  [
    p.aktiv ? fristwort(p) || 'Unbegrenzt gültig' : 'Nicht freigegeben',
    p.zugangscode ? `Code ${p.zugangscode}` : 'ohne Code',
  ].join(' · ');

/** The end that holds now stands first, so that every other choice is a change, also the one for none. */
function fristwahl({ aendern, p }: Lage) {
  const jetzt = fristwort(p);
  const waehlen = (e: Event) =>
    aendern({ ablaufTage: Number((e.target as HTMLSelectElement).value) }, true);
  // `live` compares with the page and not with the last rendering. After a choice of 30 days the
  // next redraw therefore moves the selection back to the first entry, which names the end that
  // then holds.
  return html`<label class="feld"><span>Link gültig</span>
    <select @change=${waehlen}>
      ${jetzt ? html`<option hidden .selected=${live(true)}>${jetzt}</option>` : nothing}
      ${FRISTEN.map(
        ([tage, text]) =>
          html`<option value=${tage} .selected=${live(!jetzt && tage === 0)}>${text}</option>`,
      )}
    </select></label>`;
}

export function teilenkarte(lage: Lage) {
  const { aendern, p } = lage;
  const qr = qrBild(p.link, 600, '17171c');
  // Switching on makes a new code each time. The field that gets the focus is rendered only when
  // `p.zugangscode` is set, so the card has to be redrawn within `aendern`, before the next line
  // looks for it.
  const schuetzen = (an: unknown) => {
    aendern({ zugangscode: an ? neuerCode() : '' }, true);
    if (an) element('code').focus();
  };
  const freigeben = (an: unknown) => {
    // An expired link cannot be switched on here: its switch shows off even while `p.aktiv` is
    // true, and only a new end changes that. Switching off goes through in either case.
    if (!an || !p.abgelaufen) return aendern({ aktiv: Boolean(an) }, true);
    meldung('Der Link ist abgelaufen. Wähle unter „Link gültig“ eine neue Frist.', 'fehler');
  };
  // Downloads count as allowed unless `laden` is exactly `false`, so a gallery without `rechte`
  // shows that switch on. Using it sets `laden` and `zip` together.
  return html`<section class="karte">
    <h2>Teilen</h2>
    <div class="ge-link">
      <input type="text" id="link" readonly aria-label="Link zur Galerie" .value=${p.link}>
      <button type="button" class="knopf knopf--haupt" @click=${() => kopieren(p.link)}>Kopieren</button>
    </div>
    <div class="ge-wege">
      <img src=${qr} width="136" height="136" alt="QR-Code zur Galerie">
      <div>
        <a class="knopf" target="_blank" rel="noopener" href=${whatsapp(p)}>WhatsApp</a>
        <a class="knopf" href=${mail(p)}>E-Mail</a>
        <a class="knopf" href=${qr} download="galerie-qr.png">QR speichern</a>
        <button type="button" class="knopf" @click=${() => weitergeben(p)}>Mehr …</button>
      </div>
    </div>
    ${wlanhinweis(p.link)}
    <details class="ge-schutz">
      <summary><b>Schutz und Frist</b><small>${schutz(p)}</small></summary>
      ${fristwahl(lage)}
      ${feld({ art: 'schalter', titel: 'Link freigegeben' }, p.aktiv && !p.abgelaufen, freigeben)}
      ${feld({ art: 'schalter', titel: 'Mit Zugangscode schützen' }, Boolean(p.zugangscode), schuetzen)}
      ${p.zugangscode ? codefeld(lage) : nothing}
      ${feld(
        { art: 'schalter', titel: 'Gäste dürfen herunterladen' },
        p.rechte?.laden !== false,
        (an) => aendern({ rechte: { laden: Boolean(an), zip: Boolean(an) } }, true),
      )}
      <p class="leise">Der Link läuft über diese Box. Gäste erreichen ihn, solange die Box an ist und im selben Netz oder über eine öffentliche Adresse erreichbar ist.</p>
    </details>
    <p><b>${zahl(p.aufrufe ?? 0)}</b> Mal geöffnet${p.modus === 'gesicht' ? ` · ${zahl(p.suchen ?? 0)} Selfie-Suchen` : nothing}</p>
  </section>`;
}
