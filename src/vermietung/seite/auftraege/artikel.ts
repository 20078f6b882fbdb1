/** Everything that the operator rents out or charges for. */
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { type Feld, feld, wahlknoepfe } from '../../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { grundOder } from '../../../seite/netz.ts';
import { zusammenfuehren } from '../../../webseite/gemeinsam/zusammenfuehren.ts';
import {
  ARTIKEL_EINHEITEN,
  type Artikel,
  type Artikelaenderung,
  type Artikelart,
  type Einheit,
} from '../../gemeinsam/artikel.ts';
import { preisAusText } from '../../gemeinsam/geld.ts';
import { ARTNAMEN, artsymbol, einheitname } from './artikelworte.ts';
import type { Konsole, Tafel } from './konsole.ts';
import { alsEingabe, ganze, gebuchtZu } from './worte.ts';

/** What most operators have; the prices are theirs. */
const VORSCHLAEGE: readonly (readonly [name: string, art: Artikelart, einheit: Einheit])[] = [
  ['Deko-Set (Ballons, Girlande)', 'deko', 'pauschal'],
  ['Fotowand / Hintergrund', 'hintergrund', 'pauschal'],
  ['Blumenwand', 'hintergrund', 'pauschal'],
  ['Requisiten-Box', 'requisiten', 'pauschal'],
  ['Roter Teppich mit Absperrung', 'deko', 'pauschal'],
  ['LED-Buchstaben', 'deko', 'stueck'],
  ['Gästebuch-Album', 'service', 'pauschal'],
  ['Extra-Abzüge', 'druck', 'abzug'],
  ['Druck-Flatrate', 'druck', 'pauschal'],
  ['Zusatzstunde', 'service', 'stunde'],
  ['Betreuung vor Ort', 'service', 'stunde'],
  ['Anfahrt', 'service', 'km'],
];

/**
 * Stands in for a stored step of 0 as well as starting off new articles, so the step field opens
 * with "50" in both cases.
 */
const SCHRITT = 50;

/**
 * The empty id marks an article as not stored yet: karte offers "Verwerfen" instead of "Löschen"
 * for it, and paketeMit finds no packages.
 */
const neuerArtikel = (name: string, art: Artikelart, einheit: Einheit): Artikel => ({
  id: '',
  name,
  art,
  einheit,
  preisCent: 0,
  text: '',
  bestand: 0,
  schritt: SCHRITT,
  zubuchbar: true,
  aktiv: true,
  order: 0,
});

/** An article as it is typed. */
interface Entwurf extends Omit<Artikel, 'preisCent' | 'bestand' | 'schritt'> {
  /**
   * Price, stock and step stay text while they are typed, so a half-typed or emptied field is not
   * turned into a number at each redraw. alsArtikel converts them when the article is saved.
   */
  preis: string;
  bestand: string;
  schritt: string;
  /**
   * Turns true with an edit through setzen in karte, and is false again once a save puts a fresh
   * draft in place.
   */
  geaendert: boolean;
}

/**
 * Turns a stored article into what the fields show. A stock of 0 becomes an empty field, so its
 * placeholder "0 = ∞" can be seen; a step of 0 becomes "50". The draft is a separate object:
 * typing leaves the article as it was until the box has answered.
 */
const entwurfAus = ({ preisCent, bestand, schritt, ...rest }: Artikel): Entwurf => ({
  ...rest,
  preis: alsEingabe(preisCent),
  bestand: bestand ? String(bestand) : '',
  schritt: String(schritt || SCHRITT),
  geaendert: false,
});

/**
 * The way back from entwurfAus, for sending: geaendert is dropped because it belongs to the page,
 * name and description lose their outer spaces, and the three texts become numbers again.
 */
const alsArtikel = ({ bestand, geaendert: _, preis, schritt, ...rest }: Entwurf) => ({
  ...rest,
  name: rest.name.trim(),
  text: rest.text.trim(),
  preisCent: preisAusText(preis),
  bestand: ganze(bestand),
  schritt: ganze(schritt, 1),
});
/**
 * The draft fields that hold text, so eingabe can pass entwurf[name] to a text field and write a
 * string back under the same key.
 */
type Textfeld = 'name' | 'preis' | 'bestand' | 'schritt' | 'text';

/**
 * A card edits a draft, speichern sends it and copies the answer into the article. Articles are
 * told apart by object identity here: drafts, vorgaenge and the repeat key in zeigen hang on the
 * object itself. So a stored change is written into the same object; a replacement would lose the
 * draft.
 */
export function artikel(konsole: Konsole): Tafel {
  const { lage, vorgaenge, zeichnen } = konsole;
  // Weak keys let a draft go together with its article, so deleting or discarding needs no
  // clearing up here.
  const entwuerfe = new WeakMap<Artikel, Entwurf>();
  /** Not stored yet; they stand first. */
  let neue: Artikel[] = [];
  // Empty means that all kinds are shown.
  let filter: Artikelart | '' = '';
  let vorgeschlagen = 'Typische Artikel vorschlagen';

  // Makes the draft at the first call and hands out the same one afterwards, so what has been
  // typed survives a redraw.
  const entwurfVon = (was: Artikel): Entwurf => {
    const entwurf = entwuerfe.get(was) ?? entwurfAus(was);
    entwuerfe.set(was, entwurf);
    return entwurf;
  };
  // Without the check for an id, a new article would be compared by its empty id.
  const paketeMit = ({ id }: Artikel) =>
    id ? lage.pakete.filter((p) => p.bausteine?.some(({ artikelId }) => artikelId === id)) : [];

  async function speichern(was: Artikel, entwurf: Entwurf, karte: Element | null) {
    // Tested before anything is sent, and a name of spaces alone counts as missing. The card is
    // passed in so that the cursor can go to its first input, which is the name.
    if (!entwurf.name.trim()) {
      vorgaenge.setzen(was, { art: 'fehler', text: 'Der Artikel braucht einen Namen.' });
      karte?.querySelector('input')?.focus();
      return;
    }
    const senden = async () => {
      // A snapshot of what goes out, because the operator can go on typing while the request is
      // under way.
      const gesendet = JSON.stringify(entwurf);
      const antwort = await alsBetreiber<Artikelaenderung>(
        '/api/artikel',
        'POST',
        alsArtikel(entwurf),
      );
      // Has to come before the next line: a fresh draft is made from the article, which must hold
      // the box's answer by then.
      Object.assign(was, antwort.artikel);
      // If nothing was typed meanwhile, a clean draft takes over. If, say, the price went from
      // "80" to "90" during the request, the texts differ and the draft stays, still marked as
      // changed. It then needs the id from the answer, or the next save would send an empty one.
      if (JSON.stringify(entwurf) === gesendet) entwuerfe.set(was, entwurfAus(was));
      else entwurf.id = was.id;
      // A first save moves the article from the new ones to the stored ones. For one that was
      // stored before, both lines change nothing.
      neue = neue.filter((a) => a !== was);
      if (!lage.artikel.includes(was)) lage.artikel = [...lage.artikel, was];
    };
    // The empty fallback tells whether there is a reason to show; without one the sentence ends
    // early instead of trailing off after a colon.
    const fehler = (grund: unknown) => {
      const text = grundOder(grund, '');
      return text ? `Nicht gespeichert: ${text}` : 'Nicht gespeichert.';
    };
    await vorgaenge.tun(was, 'Speichern', senden, { gut: 'Gespeichert ✓', fehler });
  }

  async function loeschen(was: Artikel) {
    // The lists are touched after the request has succeeded, since a failure throws at the await.
    // The loaded packages then lose their entries for this article, so that the page no longer
    // counts it among their parts.
    const weg = async () => {
      await alsBetreiber(`/api/artikel/${encodeURIComponent(was.id)}`, 'DELETE');
      lage.artikel = lage.artikel.filter((a) => a !== was);
      for (const paket of paketeMit(was)) {
        paket.bausteine = paket.bausteine?.filter(({ artikelId }) => artikelId !== was.id);
      }
    };
    await vorgaenge.tun(was, 'Löschen', weg, { fehler: () => 'Löschen fehlgeschlagen.' });
  }
  // For new articles, which exist on this page alone: no request is needed.
  const verwerfen = (was: Artikel) => {
    neue = neue.filter((a) => a !== was);
    zeichnen();
  };

  const karte = (was: Artikel) => {
    const entwurf = entwurfVon(was);
    const istNeu = !was.id;
    // Every edit takes this path: it marks the draft, removes the complaint of an earlier attempt
    // and redraws. The redraw is needed because the symbol, the step field and the help under the
    // price depend on the draft.
    const setzen = (neu: Partial<Entwurf>) => {
      Object.assign(entwurf, neu, { geaendert: true });
      vorgaenge.fehlerWeg(was);
      zeichnen();
    };
    // The inner was is the description of the field and hides the article of the same name.
    const eingabe = (name: Textfeld, was: Omit<Feld<'text'>, 'art'>) =>
      feld({ art: 'text', ...was }, entwurf[name], (wert) => setzen({ [name]: String(wert) }));
    // Shown on the card, and the reason why deleting asks about the packages as well.
    const pakete = paketeMit(was).map(({ name }) => name);
    return html`<article class="karte artikel" aria-label=${was.name || 'Neuer Artikel'} data-neu=${istNeu ? '' : nothing}>
      <header>${artsymbol(entwurf.art)}
        ${eingabe('name', { titel: 'Name', beispiel: 'Name, z. B. Blumenwand', laenge: 60 })}</header>
      ${istNeu ? html`<p class="leise">Vorschlag: Preis eintragen und speichern.</p>` : nothing}
      <div class="paare">
        ${feld({ art: 'wahl', titel: 'Art', liste: true, optionen: ARTNAMEN }, entwurf.art, (art) => setzen({ art: art as Artikelart }))}
        ${feld({ art: 'wahl', titel: 'Einheit', liste: true, optionen: EINHEITEN }, entwurf.einheit, (einheit) => setzen({ einheit: einheit as Einheit }))}
        ${eingabe('preis', { titel: 'Preis in €', tastatur: 'decimal', hilfe: gebuchtZu(preisAusText(entwurf.preis)) })}
        ${eingabe('bestand', { titel: 'Bestand/Tag', tastatur: 'numeric', laenge: 3, beispiel: '0 = ∞', hilfe: 'So oft gibt es das an einem Tag. 0 = unbegrenzt.' })}
        ${
          entwurf.einheit === 'abzug'
            ? eingabe('schritt', {
                titel: 'Schritte',
                tastatur: 'numeric',
                laenge: 4,
                hilfe: 'Abzüge werden in diesen Schritten gebucht, z. B. 50',
              })
            : nothing
        }
      </div>
      ${eingabe('text', { titel: 'Beschreibung', beispiel: 'Was drin ist (freiwillig)', laenge: 140 })}
      ${feld({ art: 'schalter', titel: 'Zubuchbar', hilfe: 'Kunden können es auf der Vermietseite dazunehmen' }, entwurf.zubuchbar, (an) => setzen({ zubuchbar: an === true }))}
      ${feld({ art: 'schalter', titel: 'Aktiv' }, entwurf.aktiv, (an) => setzen({ aktiv: an === true }))}
      ${pakete.length > 0 ? html`<p class="leise">Steckt in: ${pakete.join(', ')}</p>` : nothing}
      <footer class="knoepfe">
        ${vorgaenge.knopf(was, {
          text: 'Speichern',
          art: 'haupt',
          tun: (e) => speichern(was, entwurf, (e.target as Element).closest('article')),
        })}
        ${
          istNeu
            ? vorgaenge.knopf(was, { text: 'Verwerfen', art: 'still', tun: () => verwerfen(was) })
            : vorgaenge.zweimal(
                was,
                { text: 'Löschen', tun: () => loeschen(was) },
                pakete.length > 0 ? 'Auch aus Paketen nehmen?' : undefined,
              )
        }
        ${vorgaenge.status(was, entwurf.geaendert)}
      </footer>
    </article>`;
  };

  const dazu = () => {
    // The new one goes to the very front, because the cursor is put into the first article input
    // on the page after drawing. It takes the kind being filtered for, or "deko" without a filter.
    neue = [neuerArtikel('', filter || 'deko', 'pauschal'), ...neue];
    zeichnen();
    document.querySelector<HTMLInputElement>('.artikel input')?.focus();
  };
  const vorschlagen = () => {
    // Compares with the drafts, not the stored names, so a name typed but not saved counts too: "
    // blumenwand " keeps "Blumenwand" from being suggested. As neue is included, a second click
    // adds no duplicates. With no articles at all the first click brings 12, the second reports
    // that all are there.
    const da = new Set(
      [...lage.artikel, ...neue].map((a) => entwurfVon(a).name.trim().toLowerCase()),
    );
    const fehlende = VORSCHLAEGE.filter(([name]) => !da.has(name.toLowerCase()));
    neue = [...neue, ...fehlende.map((vorschlag) => neuerArtikel(...vorschlag))];
    filter = '';
    vorgeschlagen =
      fehlende.length > 0
        ? `${fehlende.length} Vorschläge oben ✓`
        : 'Alle Vorschläge sind schon da';
    zeichnen();
  };

  const filterwahl = () => {
    // Counts stored articles by their stored kind; new ones and unsaved changes of kind do not
    // show in these numbers.
    const zahl = (art: Artikelart) => lage.artikel.filter((a) => a.art === art).length;
    const arten = ARTNAMEN.filter(([art]) => zahl(art) > 0);
    const wahl = [
      ['' as const, `Alle ${lage.artikel.length}`] as const,
      ...arten.map(([art, name]) => [art, `${name} ${zahl(art)}`] as const),
    ];
    return wahlknoepfe<Artikelart | ''>(wahl, filter, (art) => {
      filter = art;
      zeichnen();
    });
  };

  // Looks without entwurfVon, so that asking does not create a draft.
  const inArbeit = (was: Artikel) => entwuerfe.get(was)?.geaendert ?? false;

  return {
    inArbeit,
    // Takes in a newer state of an article without losing what is being typed. The merge gets the
    // old state, the draft and the new state, all three in draft form so that texts meet texts.
    // The article is overwritten last, because its old values are the common ground of the
    // comparison.
    nachfuehren(was: Artikel, neu: Artikel) {
      const entwurf = entwuerfe.get(was);
      if (!entwurf) return;
      Object.assign(entwurf, zusammenfuehren(entwurfAus(was), entwurf, entwurfAus(neu)));
      Object.assign(was, neu);
    },
    zeigen() {
      // Without a loaded catalogue an empty list would look as if there were no articles, so a
      // failure with a way to load again is shown. The bare TypeError fills in where no error was
      // noted.
      if (!lage.katalogDa) return fehlschlag(lage.fehler ?? new TypeError(), konsole.laden);
      // New articles ignore the filter, so an unsaved card cannot vanish behind it.
      const sichtbar = [...neue, ...lage.artikel.filter(({ art }) => !filter || art === filter)];
      return html`<div class="knoepfe artikelkopf">
          <button type="button" class="knopf knopf--haupt" @click=${dazu}>Neuer Artikel</button>
          <button type="button" class="knopf knopf--umriss" @click=${vorschlagen}>${vorgeschlagen}</button>
        </div>
        <div class="chips">${filterwahl()}</div>
        ${
          sichtbar.length > 0
            ? html`<div class="raster">${repeat(sichtbar, (was) => was, karte)}</div>`
            : html`<p class="hinweis">Noch keine Artikel. Lege an, was du vermietest – oder lass dir typische Artikel vorschlagen und trag nur noch deine Preise ein.</p>`
        }`;
    },
    // A new article counts once something in it was edited; untouched suggestions do not.
    ungespeichert: () => [...neue, ...lage.artikel].some(inArbeit),
  };
}

/**
 * Pairs of value and label for the choice field. karte reads them while drawing, not while the
 * module loads, so they can stand below it.
 */
const EINHEITEN = ARTIKEL_EINHEITEN.map((einheit) => [einheit, einheitname(einheit)] as const);
