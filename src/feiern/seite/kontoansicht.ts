/** The parties of the operator's account, and how far each has come on its boxes. */
import { html, nothing } from 'lit-html';
import { leer, zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { zahl, zeitpunkt } from '../../cockpit/seite/worte.ts';
import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { klemmen } from '../../gemeinsam/pruefen.ts';
import { holen, senden } from '../../seite/netz.ts';
import { geordnet } from '../gemeinsam/feier.ts';
import type {
  Kontoaenderung,
  Uebertragung,
  Uebertragungsantwort,
  Uebertragungsstand,
} from '../gemeinsam/konto.ts';
import type { Feier } from './dialog.ts';
import { fragen } from './fragen.ts';
import {
  type Ansicht,
  aktion,
  kopf,
  kopieren,
  type Listenprojekt,
  mehr,
  mitPunkten,
  type Seite,
  stationen,
  versuchen,
} from './karte.ts';
import type { Box } from './schritte.ts';

/**
 * How far the party has come, as the card's stations show it; a missing value counts as not done.
 */
interface Kontoprojekt extends Listenprojekt {
  ablauf?: { aufBox?: boolean; galerie?: { fotos?: boolean }; geteilt?: boolean };
}

export interface Kontoliste {
  projekte?: readonly Kontoprojekt[];
}

/**
 * An entry may carry its id as `boxId` or as `id`; `kontoansicht` turns both into a plain `Box`.
 */
interface Boxeintrag extends Partial<Box> {
  boxId?: string;
}

/**
 * For each state of a transfer, the tone of its chip and the word on it. The keys are also the
 * states that `zustandVon` accepts.
 */
const ZUSTAND = {
  synchron: ['gut', 'übertragen'],
  laeuft: ['warn', 'wird übertragen'],
  veraltet: ['warn', 'veraltet'],
  fehler: ['fehler', 'fehlgeschlagen'],
  nie: ['aus', 'noch nicht übertragen'],
} as const;
type Zustand = keyof typeof ZUSTAND;

/**
 * A state without an entry in the table counts as 'nie', so the lookups by state further down
 * always find a pair.
 */
const zustandVon = ({ zustand }: Uebertragung): Zustand =>
  eintrag(ZUSTAND, zustand) ? (zustand as Zustand) : 'nie';

/** The account's boxes, as they were last told. */
let eintraege: readonly Boxeintrag[] = [];

/** Parties whose boxes are shown, with the last answer about them: null for none. */
const offen = new Map<string, readonly Uebertragung[] | null | undefined>();

/**
 * `adresse('a b', 'sync')` gives /api/projekte/a%20b/sync; without `was` there is no trailing
 * slash.
 */
const adresse = (id: string, was = '') =>
  `/api/projekte/${encodeURIComponent(id)}${was && `/${was}`}`;

async function standHolen(id: string) {
  const antwort = await holen<Uebertragungsstand>(adresse(id, 'sync'));
  // Asked again after the wait, because the operator may have hidden the boxes meanwhile, and
  // setting the entry would open them again. A null answer stays null, while one without `boxen`
  // becomes an empty list; `boxenstand` words the two differently.
  if (offen.has(id)) offen.set(id, antwort && (antwort.boxen ?? []));
}

/**
 * Builds the view from the given parties, the account's boxes and the state of each party whose
 * boxes are open. The functions inside close over this one reading; after a change they call
 * `seite.laden` rather than altering the view.
 */
export async function kontoansicht(
  { projekte = [] }: Kontoliste,
  seite: Seite,
): Promise<Ansicht<Kontoprojekt>> {
  const [gelesen] = await Promise.all([
    holen<readonly Boxeintrag[]>('/api/boxes'),
    ...[...offen.keys()].map(standHolen),
  ]);
  // When the answer is no list, the boxes of the last good one stay, so a failed request doesn't
  // empty the page.
  if (Array.isArray(gelesen)) eintraege = gelesen;
  const boxen = eintraege.map(
    ({ boxId, id, name, verbunden }): Box => ({ id: boxId ?? id ?? '', name, verbunden }),
  );

  // Orders the transfer of one party to the named boxes, or to all of them, reports the outcome
  // and opens the party's state. Errors are left to the callers, which run it through `aktion`,
  // `mehr` or `versuchen`.
  async function uebertragen(
    { id, name }: Pick<Listenprojekt, 'id' | 'name'>,
    ziel: readonly string[] | 'alle',
    aktivieren: boolean,
  ) {
    const { auftraege = [] } = await senden<Uebertragungsantwort>(
      adresse(id, 'uebertragen'),
      'POST',
      { boxen: ziel, aktivieren },
    );
    // An entry without `auftrag` is a box that gets nothing. Of three entries with one such, the
    // message counts 2 boxes, adds the reason of the first one left out and appears as an error.
    const bekommen = auftraege.filter(({ auftrag }) => auftrag).length;
    const ohne = auftraege.find(({ auftrag }) => !auftrag);
    const wer = bekommen === 1 ? 'Box bekommt' : 'Boxen bekommen';
    meldung(
      mitPunkten([`${zahl(bekommen)} ${wer} „${name}“`, ohne?.grund]),
      ohne ? 'fehler' : 'gut',
    );
    // Opens the state of this party if it was hidden, and keeps the last answer if there is one.
    // It has to happen before `laden`, since only ids in this map are asked about.
    offen.set(id, offen.get(id));
    await seite.laden();
  }

  // Unless told otherwise, the party starts on the boxes only if its own `start` says 'sofort';
  // the menu entry for starting now passes true instead.
  const anAlle = (projekt: Kontoprojekt, sofort = projekt.start === 'sofort') =>
    uebertragen(projekt, 'alle', sofort);

  async function entfernen({ id, name }: Kontoprojekt) {
    const ja = await fragen({
      titel: 'Feier entfernen?',
      text: `„${name}“ wird aus dem Konto entfernt. Auf den Boxen bleibt sie liegen.`,
      ja: 'Entfernen',
      gefahr: true,
    });
    if (!ja) return;
    await senden(adresse(id), 'DELETE');
    meldung('Entfernt');
    await seite.laden();
  }

  async function standUmschalten({ id }: Kontoprojekt) {
    // `delete` answers whether there was an entry, so one line both hides and shows. The undefined
    // set here means that the answer is still to come.
    if (!offen.delete(id)) offen.set(id, undefined);
    // Draws at once, so the loading text stands there while `laden` fetches the state.
    seite.zeichnen();
    await seite.laden();
  }

  function boxzeile(projekt: Kontoprojekt, stand: Uebertragung) {
    const { aktiviert, auftrag, box, fortschritt, letzteUebertragung } = stand;
    const art = zustandVon(stand);
    const [chip, wort] = ZUSTAND[art];
    const name = box.name || box.id;
    const gesehen = zeitpunkt(box.lastSeen);
    // Parts that are false or empty drop out in `mitPunkten`, so each condition can stand in the
    // list as it is.
    const text = mitPunkten([
      box.verbunden ? 'online' : `offline${gesehen && ` seit ${gesehen}`}`,
      letzteUebertragung ? `zuletzt übertragen ${zeitpunkt(letzteUebertragung)}` : '',
      aktiviert && 'läuft dort',
      art === 'fehler' && auftrag?.ergebnis,
      art === 'laeuft' && !box.verbunden && 'kommt an, sobald die Box wieder online ist',
    ]);
    // Missing or unreadable progress counts as 0, and the rest is held between 0 and 100, the
    // range the meter declares.
    const anteil = klemmen(Number(fortschritt) || 0, 0, 100);
    // `??` lets the empty string of 'synchron' through, which leaves the bar without a modifier;
    // 'laeuft', 'veraltet' and 'nie' are not listed and become 'warn'.
    const farbe = { fehler: 'fehler', synchron: '' }[art as string] ?? 'warn';
    // The button is left out where the party has arrived or is on its way. Sending from here
    // passes false for `aktivieren`, whatever the party's `start` says.
    return zeile(name, text, [
      html`<div class="balken ${farbe && `balken--${farbe}`}" role="meter" aria-label="Übertragung ${name}"
        aria-valuemin="0" aria-valuemax="100" aria-valuenow=${anteil}><i style="--anteil:${anteil}%"></i></div>`,
      zustand(chip, wort),
      art === 'synchron' || art === 'laeuft'
        ? nothing
        : aktion(
            art === 'nie' ? 'Übertragen' : 'Wiederholen',
            () => uebertragen(projekt, [box.id], false),
            { art: 'umriss' },
          ),
    ]);
  }

  function boxenstand(projekt: Kontoprojekt) {
    // Three kinds of nothing: undefined is still loading, null could not be fetched, an empty list
    // means no box. The first two must be ruled out before `length` is read.
    const stand = offen.get(projekt.id);
    if (stand === undefined) return html`<p class="leise" role="status">Stand wird geladen …</p>`;
    if (stand === null) return html`<p class="leise">Stand nicht abrufbar.</p>`;
    if (stand.length > 0) return stand.map((box) => boxzeile(projekt, box));
    return leer(
      'Noch keine Box verbunden',
      'Sobald eine Box mit dem Schlüssel dieses Kontos läuft, erscheint sie hier.',
    );
  }

  function karte(projekt: Kontoprojekt) {
    const { ablauf, buchung, eingerichtet, geaendert, id } = projekt;
    // Only an explicit false counts as not set up; a party without the field is treated as ready,
    // just as in the first station below.
    const neuGebucht = Boolean(buchung) && eingerichtet === false;
    const wann = zeitpunkt(geaendert);
    return html`
      ${kopf(projekt, wann && `geändert ${wann}`, neuGebucht ? zustand('warn', 'bitte kurz prüfen') : nothing)}
      ${stationen([
        ['Eingerichtet', eingerichtet !== false],
        ['Auf der Box', Boolean(ablauf?.aufBox)],
        ['Fotos online', Boolean(ablauf?.galerie?.fotos)],
        ['Geteilt', Boolean(ablauf?.geteilt)],
      ])}
      <div class="knoepfe">
        ${
          neuGebucht
            ? aktion('Einrichten', () => seite.bearbeiten(projekt), {
                art: 'haupt',
                zeichen: 'haken',
              })
            : aktion('Auf die Boxen', () => anAlle(projekt), { zeichen: 'box' })
        }
        ${aktion('Ändern', () => seite.bearbeiten(projekt), { art: 'umriss' })}
        ${mehr([
          [
            'Kopieren',
            () =>
              kopieren(
                projekt,
                (name) => senden<object>('/api/projekte', 'POST', { ausProjekt: id, name }),
                seite,
              ),
          ],
          ['Jetzt auf allen Boxen starten', () => anAlle(projekt, true)],
          [
            `Stand auf den Boxen ${offen.has(id) ? 'ausblenden' : 'zeigen'}`,
            () => standUmschalten(projekt),
          ],
          ['Entfernen', () => entfernen(projekt)],
        ])}
      </div>
      ${offen.has(id) ? html`<div class="feier-boxen">${boxenstand(projekt)}</div>` : nothing}`;
  }

  // Undefined and an empty list differ: the first stands for all boxes, the second says that none
  // has the party yet. Boxes in state 'nie' are left out, and so are those whose state is unknown.
  async function empfaenger({ eingerichtet, id }: Kontoprojekt) {
    // A booking's party is as good as new: no box has it yet.
    if (eingerichtet === false) return undefined;
    const { boxen: alle = [] } = await senden<Uebertragungsstand>(adresse(id, 'sync'), 'GET');
    return alle.filter((stand) => zustandVon(stand) !== 'nie').map(({ box }) => box.id);
  }

  // The id decides between changing and creating, and neither it nor the chosen boxes go into the
  // body. The transfer uses the party from the answer, because a new one has no id before that.
  async function speichern({ id, boxen: ziel, ...feier }: Feier) {
    const { projekt } = await senden<Kontoaenderung>(
      id ? adresse(id) : '/api/projekte',
      id ? 'PUT' : 'POST',
      feier,
    );
    await seite.laden();
    // It is saved by now: a second try from the dialog would make another party.
    if (ziel.length > 0) {
      // Caught here, so a failed transfer shows its message but `speichern` still succeeds.
      await versuchen(() => uebertragen(projekt, ziel, feier.start === 'sofort'));
    } else meldung(`„${feier.name}“ gespeichert`);
  }

  const verbunden = boxen.filter((box) => box.verbunden).length;
  // `abdruck` takes the entries of `offen` as a copy: the map stays the same object when its
  // content changes, so a comparison with the map itself would notice nothing.
  return {
    ort: 'konto',
    projekte: geordnet(projekte),
    boxen,
    abdruck: [projekte, eintraege, [...offen]],
    kacheln: [
      ['Feiern', zahl(projekte.length), 'in deinem Konto'],
      [
        'Boxen online',
        `${verbunden} / ${boxen.length}`,
        boxen.length > 0 ? 'Puls in den letzten 2 Minuten' : 'noch keine Box verbunden',
      ],
    ],
    neben: '',
    ersterSchritt:
      'Tipp oben auf „Neue Feier“. Sie geht von selbst auf deine Boxen, auch auf eine, die gerade aus ist.',
    empfaenger,
    karte,
    speichern,
  };
}
