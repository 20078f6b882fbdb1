/**
 * What an operator is asked for, described as data: one description becomes one control, the same
 * on every page. Values go in and come out; what is done with them is the page's business.
 */
import { html, noChange, nothing, type TemplateResult } from 'lit-html';
import { Directive, directive, type PropertyPart } from 'lit-html/directive.js';
import { live } from 'lit-html/directives/live.js';
import { alsKennung } from '../../gemeinsam/pruefen.ts';
import { LETZTE_MINUTE } from '../../gemeinsam/tage.ts';
import { bildLesen } from '../../seite/bilddatei.ts';
import { grundVon } from '../../seite/netz.ts';
import { meldung } from './meldung.ts';

interface Beschriftung {
  titel: string;
  /** One line below the control. */
  hilfe?: string;
  gesperrt?: boolean;
}

interface Grenzen {
  min: number;
  max: number;
  schritt?: number;
  /** What somebody types may be finer than the steps of the arrows. */
  fein?: number;
  /** Stands behind the number. */
  einheit?: string;
}

interface Arten {
  text: {
    typ?: 'text' | 'email' | 'url' | 'tel' | 'date' | 'time' | 'datetime-local' | 'password';
    laenge?: number;
    /** The earliest day or time. */
    ab?: string;
    /** Shown while the field is empty. */
    beispiel?: string;
    /** The keys that a phone offers. */
    tastatur?: 'numeric' | 'decimal';
    /** A field for several lines. */
    zeilen?: number;
    /** Offered while somebody types; anything else is fine too. */
    vorschlaege?: readonly string[];
    /** Taken when somebody leaves the field empty. */
    leer?: string;
  };
  /** Left empty, it takes `leer`, else its old number back; in a form that needs it, it stays empty. */
  zahl: Grenzen & { leer?: number; noetig?: boolean };
  /** A small number with buttons for less and more. */
  zaehler: Grenzen;
  /** A number that is felt rather than known; `wort` says in words what it means. */
  regler: Grenzen & { wort?: (wert: number) => string };
  schalter: object;
  /** One of several; up to four stand beside each other as buttons, unless a list is wanted. */
  wahl: { optionen: readonly (readonly [wert: string | number, text: string])[]; liste?: boolean };
  farbe: object;
  /** A picture as a data address, made no larger than `kante` pixels. */
  bild: { kante?: number };
  /** Nothing to change here; `hilfe` says why. */
  ruhend: object;
}

export type Art = keyof Arten;
export type Feld<A extends Art = Art> = { [K in A]: { art: K } & Beschriftung & Arten[K] }[A];

type Aendern = (wert: unknown) => void;
type Steuerung<A extends Art> = (feld: Feld<A>, wert: unknown, aendern: Aendern) => TemplateResult;

const eingabe = (e: Event) => e.target as HTMLInputElement;

/** For what holds fields: Enter in a line of text presses the main button that stands in `data-enter`. */
export function mitEnter({ currentTarget, key, target }: KeyboardEvent): void {
  if (key !== 'Enter' || !(target as Element).matches('input[type="text"]')) return;
  const knopf = (currentTarget as Element).querySelector<HTMLElement>(
    '[data-enter] > .knopf--haupt',
  );
  knopf?.click();
}
const alsText = (wert: unknown) => (wert == null ? '' : String(wert));
const mitEinheit = (wert: number, einheit = '') =>
  `${wert.toLocaleString('de-DE')}${einheit ? ` ${einheit}` : ''}`;

/** The nearest number that the limits allow. */
function inGrenzen(wert: number, { min, max, schritt = 1 }: Grenzen): number {
  const gerastet = min + Math.round((wert - min) / schritt) * schritt;
  // 0.1 + 0.2 is no number that anybody wants to read.
  return Math.min(max, Math.max(min, Number(gerastet.toFixed(6))));
}

const unter = ({ hilfe }: Beschriftung) => (hilfe ? html`<small>${hilfe}</small>` : nothing);

const mitTitel = (feld: Beschriftung, steuerung: unknown) =>
  html`<label class="feld"><span>${feld.titel}</span>${steuerung}${unter(feld)}</label>`;

/** For what consists of several controls: a label names only one. */
const alsGruppe = (feld: Beschriftung, steuerung: unknown) =>
  html`<div class="feld" role="group" aria-label=${feld.titel}>
    <b>${feld.titel}</b>${steuerung}${unter(feld)}
  </div>`;

const text: Steuerung<'text'> = (feld, wert, aendern) => {
  const {
    typ = 'text',
    laenge,
    ab,
    beispiel = '',
    zeilen,
    vorschlaege,
    leer,
    gesperrt = false,
  } = feld;
  const { tastatur } = feld;
  const listenname = vorschlaege && `vorschlaege-${alsKennung(feld.titel)}`;
  const tippen = (e: Event) => aendern(eingabe(e).value);
  const verlassen = (e: Event) => {
    if (leer !== undefined && eingabe(e).value.trim() === '') aendern(leer);
  };
  return mitTitel(
    feld,
    zeilen
      ? html`<textarea rows=${zeilen} maxlength=${laenge ?? nothing} placeholder=${beispiel}
          ?disabled=${gesperrt} .value=${live(alsText(wert))} @input=${tippen}></textarea>`
      : html`<input type=${typ} min=${ab ?? nothing}
          max=${typ === 'datetime-local' ? LETZTE_MINUTE : nothing} inputmode=${tastatur ?? nothing} maxlength=${laenge ?? nothing}
          placeholder=${beispiel} autocomplete=${typ === 'password' ? 'new-password' : 'off'}
          list=${listenname ?? nothing} ?disabled=${gesperrt} .value=${live(alsText(wert))}
          @input=${tippen} @change=${verlassen}>${
            vorschlaege
              ? html`<datalist id=${listenname}>${vorschlaege.map((v) => html`<option value=${v}></option>`)}</datalist>`
              : nothing
          }`,
  );
};

/** Fields in which a number is being typed: it counts once they are left, and stays until then. */
const getippte = new WeakSet<Element>();

class Zahlwert extends Directive {
  override render(wert: string): string {
    return wert;
  }

  override update({ element }: PropertyPart, [wert]: [string]) {
    const feld = element as HTMLInputElement;
    if (!getippte.has(feld) && feld.value !== wert) feld.value = wert;
    return noChange;
  }
}
const zahlwert = directive(Zahlwert);

const zahleingabe = (
  feld: Grenzen & Beschriftung & { leer?: number; noetig?: boolean },
  wert: unknown,
  aendern: Aendern,
) => {
  const { min, max, schritt = 1, gesperrt = false, noetig = false } = feld;
  const uebernehmen = (e: Event) => {
    getippte.delete(eingabe(e));
    const feldZahl = eingabe(e).valueAsNumber;
    const getippt = { ...feld, schritt: feld.fein ?? schritt };
    const ohne = noetig ? undefined : (feld.leer ?? wert);
    const neu = Number.isNaN(feldZahl) ? ohne : inGrenzen(feldZahl, getippt);
    eingabe(e).value = alsText(neu);
    if (neu !== wert) aendern(neu);
  };
  return html`<input type="number" aria-label=${feld.titel} min=${min} max=${max} step=${schritt}
    ?required=${noetig} ?disabled=${gesperrt} .value=${zahlwert(alsText(wert))}
    @input=${(e: Event) => getippte.add(eingabe(e))} @change=${uebernehmen}
    @blur=${(e: Event) => getippte.delete(eingabe(e))}>`;
};

const zahl: Steuerung<'zahl'> = (feld, wert, aendern) => {
  const { min, max, einheit } = feld;
  return mitTitel(
    { hilfe: `${min.toLocaleString('de-DE')} bis ${mitEinheit(max, einheit)}`, ...feld },
    zahleingabe(feld, wert, aendern),
  );
};

const zaehler: Steuerung<'zaehler'> = (feld, wert, aendern) => {
  const { min, max, schritt = 1, einheit, gesperrt = false } = feld;
  const jetzt = typeof wert === 'number' ? wert : min;
  const knopf = (zeichen: string, name: string, ziel: number, ende: boolean) =>
    html`<button type="button" aria-label="${feld.titel} ${name}" ?disabled=${gesperrt || ende}
      @click=${() => aendern(inGrenzen(ziel, feld))}>${zeichen}</button>`;
  return alsGruppe(
    feld,
    html`<span class="zaehler">
      ${knopf('−', 'verringern', jetzt - schritt, jetzt <= min)}
      ${zahleingabe(feld, jetzt, aendern)}${einheit ? html`<span>${einheit}</span>` : nothing}
      ${knopf('+', 'erhöhen', jetzt + schritt, jetzt >= max)}
    </span>`,
  );
};

const regler: Steuerung<'regler'> = (feld, wert, aendern) => {
  const { min, max, schritt = 1, einheit, wort, gesperrt = false } = feld;
  const jetzt = typeof wert === 'number' ? wert : min;
  return mitTitel(
    feld,
    html`<span class="regler">
      <input type="range" min=${min} max=${max} step=${schritt} ?disabled=${gesperrt}
        .value=${live(String(jetzt))} @input=${(e: Event) => aendern(eingabe(e).valueAsNumber)}>
      <output>${wort?.(jetzt) ?? mitEinheit(jetzt, einheit)}</output>
    </span>`,
  );
};

const schalter: Steuerung<'schalter'> = ({ titel, hilfe, gesperrt = false }, wert, aendern) =>
  html`<label class="k-schalterzeile">
    <span class="k-text"><b>${titel}</b>${hilfe ? html`<span>${hilfe}</span>` : nothing}</span>
    <button type="button" class="schalter" role="switch" aria-label=${titel}
      aria-checked=${wert ? 'true' : 'false'} ?disabled=${gesperrt}
      @click=${() => aendern(!wert)}></button>
  </label>`;

const HOECHSTENS_KNOEPFE = 4;

/** Buttons of which the chosen one is pressed. */
export const wahlknoepfe = <T>(
  optionen: readonly (readonly [wert: T, text: string])[],
  jetzt: T,
  aendern: (wert: T) => void,
  gesperrt = false,
) =>
  optionen.map(
    ([wert, text]) =>
      html`<button type="button" aria-pressed=${wert === jetzt ? 'true' : 'false'}
        ?disabled=${gesperrt} @click=${() => aendern(wert)}>${text}</button>`,
  );

const wahl: Steuerung<'wahl'> = (feld, wert, aendern) => {
  const { optionen, gesperrt = false } = feld;
  const fehlt = Boolean(wert) && !optionen.some(([option]) => option === wert);
  // What is set but no longer there stays set until somebody chooses something else.
  const alle = fehlt ? [[wert, `${wert} (nicht mehr da)`] as const, ...optionen] : optionen;
  if (!feld.liste && optionen.length <= HOECHSTENS_KNOEPFE) {
    return alsGruppe(
      feld,
      html`<span class="k-wahl">${wahlknoepfe<unknown>(alle, wert, aendern, gesperrt)}</span>`,
    );
  }
  const offen = !alle.some(([option]) => option === wert);
  const waehlbar = offen ? [[undefined, 'Bitte wählen'] as const, ...alle] : alle;
  return mitTitel(
    feld,
    html`<select ?disabled=${gesperrt} @change=${(e: Event) => {
      const gewaehlt = waehlbar[(e.target as HTMLSelectElement).selectedIndex]?.[0];
      if (gewaehlt !== undefined) aendern(gewaehlt);
    }}>${waehlbar.map(
      ([option, name]) =>
        html`<option .selected=${live(option === (offen ? undefined : wert))}>${name}</option>`,
    )}</select>`,
  );
};

const farbe: Steuerung<'farbe'> = (feld, wert, aendern) =>
  mitTitel(
    feld,
    html`<input type="color" ?disabled=${feld.gesperrt ?? false} .value=${live(alsText(wert) || '#000000')}
      @input=${(e: Event) => aendern(eingabe(e).value)}>`,
  );

const bild: Steuerung<'bild'> = (feld, wert, aendern) => {
  const waehlen = async (e: Event) => {
    const [datei] = eingabe(e).files ?? [];
    eingabe(e).value = '';
    if (!datei) return;
    try {
      aendern(await bildLesen(datei, feld.kante));
    } catch (fehler) {
      meldung(`Das Bild ließ sich nicht lesen: ${grundVon(fehler)}`, 'fehler');
    }
  };
  return alsGruppe(
    feld,
    html`<span class="bildfeld">
      ${wert ? html`<img src=${alsText(wert)} alt="">` : nothing}
      <label class="knopf knopf--umriss">${wert ? 'Anderes Bild' : 'Bild wählen'}
        <input type="file" accept="image/*" ?disabled=${feld.gesperrt ?? false}
          aria-label="${feld.titel}: Bild wählen" @change=${waehlen}></label>
      ${
        wert
          ? html`<button type="button" class="knopf knopf--still" @click=${() => aendern('')}>Entfernen</button>`
          : nothing
      }
    </span>`,
  );
};

const ruhend: Steuerung<'ruhend'> = (feld) =>
  html`<div class="feld ruhend"><b>${feld.titel}</b>${unter(feld)}</div>`;

/** What a page says in place of a control that nothing would obey. */
export const OHNE_WIRKUNG = 'Hat noch keine Wirkung.';

const STEUERUNGEN: { [A in Art]: Steuerung<A> } = {
  text,
  zahl,
  zaehler,
  regler,
  schalter,
  wahl,
  farbe,
  bild,
  ruhend,
};

/** The control for a field, showing a value; `aendern` hears of each change that its limits allow. */
export const feld = <A extends Art>(
  was: Feld<A>,
  wert: unknown,
  aendern: Aendern,
): TemplateResult => (STEUERUNGEN[was.art] as Steuerung<A>)(was, wert, aendern);
