/** The parties of this box. */
import { html, nothing } from 'lit-html';
import { wahl } from '../../cockpit/seite/dialog.ts';
import { zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { geraetLesen, laufendeFeier } from '../../cockpit/seite/speichern.ts';
import { PRODUKTSCHLUESSEL } from '../../cockpit/seite/wege.ts';
import { datum, zahl, zeitpunkt } from '../../cockpit/seite/worte.ts';
import { datumText, partytag, vonHeuteAus } from '../../gemeinsam/tage.ts';
import { holen } from '../../seite/netz.ts';
import { mitSchluessel } from '../../seite/schluessel.ts';
import type { Feierzahlen, Kontoverbindung, Projektaenderung } from '../gemeinsam/antworten.ts';
import { geordnet, geplant } from '../gemeinsam/feier.ts';
import type { Feier } from './dialog.ts';
import { fotosZeigen } from './fotoschau.ts';
import { fragen } from './fragen.ts';
import {
  type Ansicht,
  aktion,
  type Kachel,
  kopf,
  kopieren,
  type Listenprojekt,
  mehr,
  mitPunkten,
  type Seite,
  stationen,
} from './karte.ts';

/**
 * `wartet` is a text that the card shows as a hint, and its presence is what beenden looks for to
 * name the party that follows. `vorbei` changes the chip and the last station, and moves starting
 * into the menu.
 */
interface Boxprojekt extends Listenprojekt {
  quelle?: 'lokal' | 'zentrale';
  wartet?: string;
  vorbei?: boolean;
}

/**
 * `aktiv` is the id of the running party, null while none runs. The page recognises the box's
 * answer by the key `liste`: without that key the same answer would go to the account's view.
 */
export interface Boxliste {
  aktiv: string | null;
  liste: readonly Boxprojekt[];
}

/**
 * Stands in for a party that the counts do not mention, and gives wasDaIst and wege the type of
 * their numbers.
 */
const NICHTS = { fotos: 0, gruesse: 0, kiste: 0, versiegelt: 0 };

/** What there is of each party, as it was last counted; undefined while nobody has told. */
let feiern: Feierzahlen['feiern'] | undefined;

/**
 * An empty `was` adds no trailing slash. The id "a b" with "aktivieren" gives
 * /api/projekte/a%20b/aktivieren.
 */
const adresse = ({ id }: { id: string }, was = '') =>
  `/api/projekte/${encodeURIComponent(id)}${was && `/${was}`}`;

/**
 * Three tiles in a fixed order: what runs, what comes next, the connection to the account. Each is
 * a title, a value and a line below.
 */
function kacheln(
  projekte: readonly Boxprojekt[],
  laufend: Boxprojekt | undefined,
  verbindung: Kontoverbindung | null,
) {
  // Takes the first planned party in the order it is handed, so the list must come sorted. The
  // comparison by identity works because `laufend` was found in this same array.
  const naechste = projekte.find((p) => p !== laufend && geplant(p));
  // Without an answer about the connection the tile reads as not connected and, for want of a
  // reason, falls back to the general sentence.
  const { online = false, grund = '', letzterKontakt = null } = verbindung ?? {};
  return [
    laufend
      ? ['Läuft gerade', laufend.name, laufend.datum ? datum(`${laufend.datum}T12:00`) : '']
      : ['Läuft gerade', 'Keine Feier', 'Die Box zeigt ihre Grundeinstellung'],
    naechste
      ? ['Als Nächstes', naechste.name, `${vonHeuteAus(naechste.datum ?? '')}, startet von selbst`]
      : ['Als Nächstes', 'nichts geplant', 'Feiern mit Datum starten von selbst'],
    online
      ? ['Konto', 'verbunden', `zuletzt ${zeitpunkt(letzterKontakt)}`]
      : [
          'Konto',
          'nicht verbunden',
          grund
            ? html`${grund} Das änderst du unter <a href=${PRODUKTSCHLUESSEL}>Gerät</a> bei „Meldung an die Zentrale“.`
            : 'Die Box arbeitet ohne Netz weiter; Feiern aus dem Konto kommen beim nächsten Kontakt.',
        ],
  ] satisfies Kachel[];
}

/**
 * Gives false for none, so no "0 Grüße" gets into the line. One takes the singular, "Gruß", any
 * other number "Grüße".
 */
const gruesseText = (n: number, wo: string) =>
  n > 0 && `${zahl(n)} ${n === 1 ? 'Gruß' : 'Grüße'}${wo}`;

/** "212 Fotos · 14 Grüße im Gästebuch · 6 Grüße, noch versiegelt" */
const wasDaIst = ({ fotos, gruesse, versiegelt }: typeof NICHTS) => [
  fotos > 0 && `${zahl(fotos)} Foto${fotos === 1 ? '' : 's'}`,
  gruesseText(gruesse, ' im Gästebuch'),
  gruesseText(versiegelt, ', noch versiegelt'),
];

/** Whether the box may begin a party now. Another one that runs there ends only if the operator says so. */
async function darfBeginnen(neue: Pick<Feier, 'id' | 'name'>, nein?: string): Promise<boolean> {
  // Both are asked afresh, and laufendeFeier is called after both answers are in. A party that
  // already runs needs no question about itself. The check for null matters for a new party: its
  // id is null too, and would otherwise match a box where no listed party is active.
  const [{ aktiv }] = await Promise.all([alsBetreiber<Boxliste>('/api/projekte'), geraetLesen()]);
  const andere = aktiv !== null && aktiv === neue.id ? null : laufendeFeier();
  const ja =
    !andere ||
    (await fragen({
      titel: `„${andere.name}“ läuft gerade`,
      text: `„${neue.name}“ löst diese Feier sofort ab: Startbildschirm, Wand und neue Fotos gehören dann zu „${neue.name}“.`,
      ja: 'Jetzt wechseln',
      nein,
    }));
  // With no other party in the way this is true without a question. A failed request is not caught
  // here and ends the caller's action as well.
  return Boolean(ja);
}

/**
 * The order decides: a past party that was started again is both past and running, and must read
 * "läuft".
 */
function chip(projekt: Boxprojekt, laeuft: boolean) {
  if (laeuft) return zustand('gut', 'läuft');
  if (projekt.vorbei) return zustand('aus', 'vorbei');
  return geplant(projekt)
    ? zustand('warn', `startet ${vonHeuteAus(projekt.datum ?? '')}`)
    : zustand('aus', 'bereit');
}

/**
 * Everything below closes over the lists of this one answer. An action therefore never patches
 * them: it changes the box and loads again, which builds a whole new view.
 */
export async function boxansicht(
  { aktiv, liste }: Boxliste,
  seite: Seite,
): Promise<Ansicht<Boxprojekt>> {
  const [verbindung, gezaehlt] = await Promise.all([
    holen<Kontoverbindung>('/api/projekte/sync'),
    holen<Feierzahlen>('/api/feiern'),
  ]);
  // A failed count keeps the numbers from before, which outlive the single view. Until a first
  // count succeeds the value stays undefined, and the cards show no line of pictures instead of a
  // false zero.
  feiern = gezaehlt?.feiern ?? feiern;
  const projekte = geordnet(liste, aktiv);
  // Undefined if nothing runs or the running id is not in the list. The cards compare with this
  // object by identity, so it has to come from `projekte`.
  const laufend = projekte.find(({ id }) => id === aktiv);

  /** Does something at the box, says so and shows the new state. */
  async function tun(methode: string, wo: string, erfolg: string, daten?: object) {
    // If the box refuses, this throws before the message and the reload, so no success is
    // announced.
    const { hinweis } = await alsBetreiber<Partial<Projektaenderung>>(wo, methode, daten);
    meldung(mitPunkten([erfolg, hinweis]));
    // The page's own `laden` draws in any case, even while a card's menu is still open. The quiet
    // reload of the timer would hold back there.
    await seite.laden();
  }

  async function beenden({ id, name }: Boxprojekt) {
    // Someone must be both waiting and dated for the current party day. This shapes the wording
    // alone: the request carries just the id of the party to end.
    const wartende = projekte.find(({ datum, wartet }) => wartet && datum === partytag());
    const danach = wartende
      ? `Danach beginnt „${wartende.name}“.`
      : 'Die Box geht zurück auf ihre Grundeinstellung.';
    const ja = await fragen({
      titel: 'Feier beenden?',
      text: `${danach} „${name}“ bleibt gespeichert.`,
      ja: 'Beenden',
    });
    const erfolg = wartende ? `„${name}“ ist beendet` : 'Zurück auf der Grundeinstellung';
    if (ja) await tun('POST', '/api/projekte/deaktivieren', erfolg, { id });
  }

  async function starten(projekt: Boxprojekt) {
    const { id, name } = projekt;
    // A no leaves everything as it was, without a message.
    if (!(await darfBeginnen(projekt))) return;
    await tun('POST', adresse({ id }, 'aktivieren'), `„${name}“ läuft`);
  }

  async function einfangen(projekt: Boxprojekt) {
    const { name } = projekt;
    const was =
      projekt === laufend
        ? `Was an der Box selbst eingestellt ist, gilt ab sofort für „${name}“`
        : `Alles, was die Box gerade zeigt, wird in „${name}“ gespeichert`;
    // Three answers are possible: false for this party alone, true for later ones too, null if the
    // operator backs out.
    const boxBehaelt = await wahl({
      titel: 'Stand der Box übernehmen?',
      text: `${was} und ersetzt die bisherigen Werte der Feier. Für wen sind die neuen Texte und Druck-Layouts?`,
      optionen: [
        { wert: false, text: `Nur für „${name}“` },
        { wert: true, text: 'Auch für alle weiteren Feiern' },
      ],
    });
    // Compared with null on purpose. A plain test for truth would drop the answer false, which is
    // a real choice and has to be sent.
    if (boxBehaelt !== null) {
      await tun('POST', adresse(projekt, 'einfangen'), 'Übernommen', { boxBehaelt });
    }
  }

  async function entfernen(projekt: Boxprojekt) {
    // The card goes, the photos stay. Once the id has left the list, ohneKarte shows whatever the
    // counts still name under it.
    const ja = await fragen({
      titel: 'Feier entfernen?',
      text: `„${projekt.name}“ wird von dieser Box entfernt. Fotos bleiben erhalten.`,
      ja: 'Entfernen',
      gefahr: true,
    });
    if (ja) await tun('DELETE', adresse(projekt), 'Entfernt');
  }

  /** The ways to what there is of a party. */
  const wege = (
    feier: string,
    name: string,
    { fotos, gruesse, kiste, versiegelt }: typeof NICHTS,
  ) => [
    fotos > 0
      ? aktion('Fotos ansehen', () => fotosZeigen({ id: feier, name }, seite.laden), {
          art: 'umriss',
        })
      : nothing,
    gruesse > 0
      ? html`<a class="knopf knopf--umriss" target="_blank" rel="noopener"
          href="/guestbook.html?feier=${encodeURIComponent(feier)}">Gästebuch</a>`
      : nothing,
    kiste > 0
      ? html`<a class="knopf knopf--umriss" download
          href=${mitSchluessel(`/api/gruesse.zip?feier=${encodeURIComponent(feier)}`)}>Gruß-Kiste als ZIP</a>`
      : nothing,
    versiegelt > 0
      ? html`<a class="knopf knopf--umriss" target="_blank" rel="noopener"
          href="/gruesse.html?feier=${encodeURIComponent(feier)}">Gruß-Kiste öffnen</a>`
      : nothing,
  ];

  function bilderzeile({ id, name }: Boxprojekt, laeuft: boolean) {
    if (!feiern) return nothing;
    // Counts are known here, so a party missing from them has nothing yet and gets zeros.
    const zahlen = feiern.find(({ feier }) => feier === id) ?? NICHTS;
    const { fotos, gruesse, kiste, versiegelt } = zahlen;
    // The photos are set to 0 because their number already stands in front in bold. One photo and
    // two greetings in the guest book read "1 Foto · 2 Grüße im Gästebuch".
    const noch = mitPunkten(wasDaIst({ ...zahlen, fotos: 0 }));
    return html`<div class="feier-bilder">
      <span><b class="ziffern">${zahl(fotos)}</b> Foto${fotos === 1 ? '' : 's'}${noch && ` · ${noch}`}</span>
      ${fotos > 0 ? nothing : html`<span class="leise">${laeuft ? 'Neue Fotos landen hier.' : 'Noch keine Fotos.'}</span>`}
      ${fotos + gruesse + kiste + versiegelt > 0 ? html`<div class="knoepfe">${wege(id, name, zahlen)}</div>` : nothing}
    </div>`;
  }

  /** Parties whose card was removed, or that never had one: what guests made there is still here. */
  function ohneKarte() {
    // Empty as long as nobody has counted, so the section stays away.
    const andere = feiern?.filter(({ feier }) => !liste.some(({ id }) => id === feier)) ?? [];
    if (andere.length === 0) return nothing;
    return html`<div class="k-abschnitt"><h2>Weitere Bilder und Grüße</h2>
        <span>von Feiern, die entfernt wurden oder ohne Projekt liefen</span></div>
      <div class="karte">${andere.map((eine) => {
        const { datum: tag, feier, name } = eine;
        const was = mitPunkten([datumText(tag), ...wasDaIst(eine)]);
        return zeile(name, was, html`<div class="knoepfe">${wege(feier, name, eine)}</div>`);
      })}</div>`;
  }

  // The first two stations are always reached, since being listed here means being on the box.
  // Running wins over past in the third. A running party can be ended but not removed; a past one
  // is started again from the menu, not by the main button.
  function karte(projekt: Boxprojekt) {
    const laeuft = projekt === laufend;
    const { quelle, vorbei } = projekt;
    return html`
      ${kopf(projekt, quelle === 'zentrale' && 'aus dem Konto', chip(projekt, laeuft))}
      ${stationen([
        ['Eingerichtet', true],
        ['Auf der Box', true],
        vorbei && !laeuft
          ? ['Gefeiert', true]
          : [!laeuft && geplant(projekt) ? 'Startet von selbst' : 'Läuft', laeuft],
      ])}
      ${projekt.wartet ? html`<p class="hinweis">${projekt.wartet}</p>` : nothing}
      ${bilderzeile(projekt, laeuft)}
      <div class="knoepfe">
        ${laeuft ? aktion('Beenden', () => beenden(projekt), { zeichen: 'haken' }) : nothing}
        ${laeuft || vorbei ? nothing : aktion('Jetzt starten', () => starten(projekt), { zeichen: 'blitz' })}
        ${aktion('Ändern', () => seite.bearbeiten(projekt), { art: 'umriss' })}
        ${mehr([
          ...(vorbei && !laeuft ? [['Noch einmal starten', () => starten(projekt)] as const] : []),
          [
            'Kopieren',
            () =>
              kopieren(
                projekt,
                (neu) =>
                  alsBetreiber<Projektaenderung>(adresse(projekt, 'duplizieren'), 'POST', {
                    name: neu,
                  }),
                seite,
              ),
          ],
          ['Stand der Box in diese Feier übernehmen', () => einfangen(projekt)],
          ...(laeuft ? [] : [['Entfernen', () => entfernen(projekt)] as const]),
        ])}
      </div>`;
  }

  // The id belongs in the address and `boxen` has no meaning on the box, so neither goes into the
  // body. A null id creates a party with POST, any other changes that one with PUT. Errors pass
  // through to the dialog, which shows the reason and stays open.
  async function speichern({ id, boxen: _, ...gewollt }: Feier) {
    // One without a day has no end that the next party would wait for.
    const sofort =
      gewollt.start === 'sofort' ||
      (gewollt.start === 'tag' && gewollt.datum === partytag() && laufend && !laufend.datum);
    // A no does not cancel the saving: the party is kept with the start "bereit". Example: a party
    // set for today asks first if the running one has no date. If the running one has a date, it
    // is sent as "tag" without a question.
    const beginnt = !sofort || (await darfBeginnen({ id, ...gewollt }, 'Nur bereitlegen'));
    const feier: typeof gewollt = beginnt ? gewollt : { ...gewollt, start: 'bereit' };
    const antwort = await alsBetreiber<Projektaenderung>(
      id ? adresse({ id }) : '/api/projekte',
      id ? 'PUT' : 'POST',
      {
        ...feier,
        ausAktuell: false,
      },
    );
    // What the box answers counts, not what was wished. A start by itself is promised only if the
    // box added no remark.
    const folge =
      antwort.aktiv === antwort.projekt.id
        ? 'läuft jetzt auf der Box'
        : geplant(feier) && !antwort.hinweis
          ? `startet am ${datumText(feier.datum)} von selbst`
          : 'liegt bereit';
    meldung(mitPunkten([`„${feier.name}“ ${folge}`, antwort.hinweis]));
    await seite.laden();
  }

  // The timer's reload compares `abdruck` and draws only when it differs. The time of the last
  // contact is left out, so a newer time alone does not redraw the page. Anything new on the cards
  // that should appear by itself has to be added there.
  return {
    ort: 'box',
    projekte,
    aktiv,
    boxen: [],
    abdruck: [aktiv, liste, verbindung?.online, feiern],
    kacheln: kacheln(projekte, laufend, verbindung),
    neben: projekte.length === 0 ? '' : laufend ? `„${laufend.name}“ läuft` : 'keine läuft',
    ersterSchritt: 'Tipp oben auf „Neue Feier“. Name und Anlass reichen, der Rest ist vorbelegt.',
    karte,
    weiteres: ohneKarte(),
    speichern,
  };
}
