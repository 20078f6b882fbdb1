/** The form with which the operator makes a new share link. */
import { html, nothing } from 'lit-html';
import { ANLAESSE, finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { grundOder } from '../../../seite/netz.ts';
import type { Rabatt } from '../../gemeinsam/buchung.ts';
import type { Link, LinkAntwort, Linkaenderung } from '../../gemeinsam/link.ts';
import type { Konsole } from './konsole.ts';

/**
 * Serves as the start and as the state after success. It is shared, so it must not be changed in
 * place; `setzen` copies it.
 */
const leererEntwurf = {
  name: '',
  art: 'allgemein' as Link['art'],
  paket: '',
  anlass: '',
  optionen: {} as Link['optionen'],
  datum: '',
  bis: '',
  rabattart: '' as Rabatt['art'] | '',
  /** Percent, or euros. */
  wert: undefined as number | undefined,
  code: '',
};
type Entwurf = typeof leererEntwurf;

/**
 * Stand in when the operator leaves the name empty or types only spaces.
 */
const NAMEN: Record<Link['art'], string> = {
  paket: 'Paket-Link',
  anlass: 'Anlass-Link',
  allgemein: 'Allgemeiner Link',
};

/**
 * Gives the first objection, or '' when the draft may be sent. The form is `novalidate`, so the
 * browser does not check in its place.
 */
function einwand({ anlass, art, paket, rabattart, wert = 0 }: Entwurf): string {
  if (art === 'paket' && !paket) return 'Bitte ein Paket wählen.';
  if (art === 'anlass' && !anlass) return 'Bitte einen Anlass wählen.';
  // `!(wert > 0)` also catches NaN, which `wert <= 0` would let through. A missing value counts as
  // 0.
  return rabattart && !(wert > 0) ? 'Bitte einen Rabatt größer 0 eintragen.' : '';
}

/**
 * Turns the draft into what is sent. The draft may still hold a package from before the kind was
 * changed; only the fields of the chosen kind go along. Without a discount, `rabatt` is ''. Euros
 * become cents and are rounded, since 19.99 * 100 gives 1998.9999999999998 and has to be 1999;
 * percent stay as they are, so 10 remains 10.
 */
function alsLink({ anlass, art, bis, code, datum, name, optionen, paket, ...rabatt }: Entwurf) {
  const { rabattart, wert = 0 } = rabatt;
  return {
    name: name.trim() || NAMEN[art],
    art,
    ...(art === 'paket' && { paket, optionen }),
    ...(art === 'anlass' && { anlass }),
    datum,
    bis,
    rabatt: rabattart && {
      art: rabattart,
      wert: rabattart === 'betrag' ? Math.round(wert * 100) : wert,
      code,
    },
  };
}

/** `angelegt` hears of the new link and answers how people read its address. */
export function linkformular(
  { lage, zeichnen }: Konsole,
  angelegt: (link: LinkAntwort) => Promise<string>,
) {
  // These three outlive the drawings: the draft, whether a request is running, and the line beside
  // the button.
  let entwurf = leererEntwurf;
  let sendet = false;
  let stand: { text: string; art?: 'gut' | 'fehler' } = { text: '' };

  // Each change makes a new object; `senden` relies on that to notice typing during a request. The
  // old message goes, since it spoke of the earlier draft.
  const setzen = (neu: Partial<Entwurf>) => {
    entwurf = { ...entwurf, ...neu };
    stand = { text: '' };
    zeichnen();
  };

  async function senden(e: SubmitEvent) {
    e.preventDefault();
    const mangel = einwand(entwurf);
    // A second submit during a request sends nothing. An objection is shown even then.
    if (mangel || sendet) {
      if (mangel) stand = { text: mangel, art: 'fehler' };
      zeichnen();
      return;
    }
    // Set before the first `await`, so no other submit can slip in between.
    sendet = true;
    stand = { text: 'Wird angelegt …' };
    zeichnen();
    try {
      // Keeps hold of the very object that is sent, to compare it after the answer.
      const gesendet = entwurf;
      const { link } = await alsBetreiber<Linkaenderung>('/api/links', 'POST', alsLink(gesendet));
      // Empties the form only if nothing was changed meanwhile. Any `setzen` has put another
      // object here, and that newer draft stays.
      if (entwurf === gesendet) entwurf = leererEntwurf;
      // `angelegt` is awaited before the message appears, so it can name the finished address.
      stand = { text: `Angelegt: ${await angelegt(link)}`, art: 'gut' };
    } catch (fehler) {
      stand = { text: grundOder(fehler, 'Nicht angelegt'), art: 'fehler' };
    }
    // Reached after success and failure alike, as the `catch` ends the error; otherwise the button
    // would stay disabled.
    sendet = false;
    zeichnen();
  }

  /** Choices of the package that the page has made already when it opens. */
  function optionswahl() {
    // No package chosen, an unknown one or one without options all give an empty list, and nothing
    // is drawn.
    const optionen = lage.pakete.find(({ id }) => id === entwurf.paket)?.optionen ?? [];
    return optionen.map(({ id, mehrfach, titel, wahl }) => {
      const gewaehlt = entwurf.optionen[id] ?? [];
      const umschalten = (w: string) => {
        const rest = gewaehlt.filter((anderes) => anderes !== w);
        // A second tap takes the choice back. With 'a' chosen, tapping 'a' leaves []; tapping 'b'
        // gives ['a', 'b'] where `mehrfach` holds, else ['b'].
        const dazu = rest.length < gewaehlt.length ? rest : [...(mehrfach ? rest : []), w];
        setzen({ optionen: { ...entwurf.optionen, [id]: dazu } });
      };
      return html`<div class="feld" role="group" aria-label="${titel} vorwählen">
        <b>${titel} vorwählen</b>
        <span class="k-wahl">${wahl.map(
          (
            w,
          ) => html`<button type="button" aria-pressed=${gewaehlt.includes(w.id) ? 'true' : 'false'}
            @click=${() => umschalten(w.id)}>${w.titel}</button>`,
        )}</span>
      </div>`;
    });
  }

  // Suggests the occasion's name for the link, but only while the name is empty, so typed words
  // are not overwritten.
  function anlassWaehlen(anlass: string) {
    const name = entwurf.name || (finde(anlass)?.name ?? '');
    setzen({ anlass, name });
  }

  // Only this inner function runs at each drawing; the state above it stays.
  return () => {
    // Ties a field to the draft entry of the same name. Without `aendern` the text is stored as it
    // comes. Fields with consequences pass their own: another package drops the options chosen for
    // the old one, and another kind of discount clears the value, so that 20 percent does not turn
    // into 20 euros.
    const eingabe = (
      name: keyof Entwurf,
      was: Feld,
      aendern = (wert: string) => setzen({ [name]: wert }),
    ) => feld(was, entwurf[name], (wert) => aendern(String(wert)));
    const tag = (name: 'datum' | 'bis', titel: string) =>
      eingabe(name, { art: 'text', titel, typ: 'date', ab: tagVon() });
    const { art, rabattart } = entwurf;
    return html`<form class="karte linkformular" novalidate @submit=${senden}>
      <h2>Neuer Link</h2>
      ${eingabe('name', { art: 'text', titel: 'Name, nur für dich', laenge: 80, beispiel: 'z. B. Hochzeitsmesse Hannover' })}
      ${eingabe('art', {
        art: 'wahl',
        titel: 'Art des Links',
        optionen: [
          ['allgemein', 'Allgemein'],
          ['paket', 'Für ein Paket'],
          ['anlass', 'Für einen Anlass'],
        ],
      })}
      ${
        art === 'paket'
          ? html`${eingabe(
              'paket',
              {
                art: 'wahl',
                titel: 'Paket',
                liste: true,
                optionen: [
                  ['', 'Paket wählen …'],
                  ...lage.pakete.flatMap(({ id, name }) => (id ? [[id, name] as const] : [])),
                ],
              },
              (paket) => setzen({ paket, optionen: {} }),
            )}${optionswahl()}`
          : nothing
      }
      ${
        art === 'anlass'
          ? eingabe(
              'anlass',
              {
                art: 'wahl',
                titel: 'Anlass',
                liste: true,
                optionen: [
                  ['', 'Anlass wählen …'],
                  ...ANLAESSE.map(({ id, name }) => [id, name] as const),
                ],
              },
              anlassWaehlen,
            )
          : nothing
      }
      <div class="nebeneinander">
        ${tag('datum', 'Datum vorbelegen (freiwillig)')}${tag('bis', 'Gültig bis (freiwillig)')}
      </div>
      ${eingabe(
        'rabattart',
        {
          art: 'wahl',
          titel: 'Rabatt',
          optionen: [
            ['', 'kein Rabatt'],
            ['prozent', 'Prozent'],
            ['betrag', 'Betrag in Euro'],
          ],
        },
        (neu) => setzen({ rabattart: neu as Entwurf['rabattart'], wert: undefined }),
      )}
      ${
        rabattart
          ? html`<div class="nebeneinander">
              ${feld(
                rabattart === 'prozent'
                  ? { art: 'zahl', titel: 'Prozent', min: 1, max: 90, einheit: '%' }
                  : {
                      art: 'zahl',
                      titel: 'Euro',
                      min: 1,
                      max: 100_000,
                      schritt: 0.01,
                      hilfe: '',
                    },
                entwurf.wert,
                (wert) => setzen({ wert: Number(wert) }),
              )}
              ${eingabe(
                'code',
                { art: 'text', titel: 'Code (freiwillig)', laenge: 24, beispiel: 'z. B. MESSE10' },
                (code) => setzen({ code: code.toUpperCase() }),
              )}
            </div>`
          : nothing
      }
      <div class="knoepfe">
        <button class="knopf knopf--haupt" ?disabled=${sendet}>Link anlegen</button>
        <span class="vorgang" role="status" data-art=${stand.art ?? nothing}>${stand.text}</span>
      </div>
    </form>`;
  };
}
