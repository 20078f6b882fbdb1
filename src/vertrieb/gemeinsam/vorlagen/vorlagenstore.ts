/** The gallery of print sheets and screens, with its filters. */
import { Markup } from '../../../gemeinsam/markup.ts';
import { zeilen } from '../bausteine.ts';
import { daten, komponente, ohneSkript, wahlreihe } from './komponente.ts';
import { BUEHNEN, DRUCK, SCHIRME } from './schaufenster.ts';

/**
 * The class text is fixed when this module loads, with the gallery data already written into it. A
 * choice only sets state; renderVals then picks the list by modus, filters it through passt and
 * hands the cards to the template. One kat value is held against kat and auch of a sheet or moment
 * and anlass of a screen, so both lists share the filter. Sheets know only STREIFEN, so STREIFEN
 * HOCH and STREIFEN QUER both shrink to it and find the same sheets. A change of modus resets both
 * filters, since 16:9 would match no sheet. From the thirteenth card on, --stelle stays at 12.
 */
const SKRIPT = `
class Component extends DCLogic {
  druck = ${daten(DRUCK)};
  schirme = ${daten(SCHIRME)};
  buehnen = ${daten(BUEHNEN)};
  druckformate = ['10×15', '13×18', '15×20', 'STREIFEN HOCH', 'STREIFEN QUER', '4ER', 'SCREEN'];
  schirmformate = ['16:9', '9:16', '4:3'];
  state = { modus: 'druck', kat: 'Alle', fmt: 'Alle' };

  zuruecksetzen = () => this.setState({ kat: 'Alle', fmt: 'Alle' });
  einmalig = (werte) => [...new Set(werte)];
  wahl = (feld, alle, werte) =>
    ['Alle', ...werte].map((wert) => ({
      name: wert === 'Alle' ? alle : wert,
      an: this.state[feld] === wert,
      tun: () => this.setState({ [feld]: wert }),
    }));

  passt = ({ kat, fmt }) => (e) =>
    (kat === 'Alle' || [e.kat, e.auch, e.moment, e.anlass].includes(kat)) &&
    (fmt === 'Alle' || (e.formate ?? this.schirmformate).includes(fmt.replace(/^STREIFEN .*/, 'STREIFEN')));

  druckkarte = (e) => ({
    ...e,
    zeile: e.kat + ' · ' + e.stil,
    schilder: ['INKLUSIVE', ...e.formate.flatMap((f) => (f === 'STREIFEN' ? ['STREIFEN ↕', 'STREIFEN ↔'] : f))],
  });
  schirmkarte = (e) => ({
    ...e,
    buehne: this.buehnen[e.anlass],
    bewegung: e.art.toLowerCase().replace(/[^a-zä-ü]+/g, '-'),
    gross: e.moment === 'COUNTDOWN' ? 'gross' : '',
    mitKnopf: e.knopf !== '—',
    zeile2: [e.moment, e.anlass, e.art.toUpperCase()].join(' · '),
    schilder: this.schirmformate.map((f) => 'SCREEN ' + f),
  });

  renderVals(s) {
    const druck = s.modus === 'druck';
    const alle = druck ? this.druck : this.schirme;
    const treffer = alle.filter(this.passt(s));
    const mitStelle = (karte) => (e, i) => ({ ...karte(e), stil2: '--stelle:' + Math.min(i, 12) });
    return {
      modi: [['druck', 'Druckvorlagen'], ['screen', 'Bildschirm-Vorlagen']].map(([modus, name]) => ({
        name,
        an: s.modus === modus,
        tun: () => this.setState({ modus, kat: 'Alle', fmt: 'Alle' }),
      })),
      kategorien: this.wahl(
        'kat',
        'Alle Anlässe',
        this.einmalig(druck ? alle.flatMap((e) => (e.auch ? [e.kat, e.auch] : e.kat)) : [...alle.map((e) => e.moment), ...alle.map((e) => e.anlass)]),
      ),
      formatwahl: this.wahl('fmt', 'Alle Formate', druck ? this.druckformate : this.schirmformate),
      stand:
        treffer.length + ' VON ' + alle.length +
        (druck ? ' BEISPIELEN · BIBLIOTHEK ' + alle.length : ' BILDSCHIRM-VORLAGEN · 10 EVENTTYPEN'),
      leer: treffer.length === 0,
      blaetter: druck ? treffer.map(mitStelle(this.druckkarte)) : [],
      buehnenkarten: druck ? [] : treffer.map(mitStelle(this.schirmkarte)),
    };
  }
}
`;

/**
 * Both card lists in STORE insert this, so each must call its loop variable v. The labels come
 * from druckkarte or schirmkarte; a sheet with STREIFEN gets two of them, one for each direction.
 */
const SCHILDER =
  '<p class="store__schilder"><sc-for list="{{ v.schilder }}" as="f"><span class="vl-badge">{{ f }}</span></sc-for></p>';

/**
 * Lists the print designs alone, by name and style, from the same DRUCK that feeds the component,
 * so a new occasion turns up in both.
 */
const OHNE_SKRIPT = ohneSkript(zeilen(DRUCK.map(({ name, stil }) => [name, stil])));

/**
 * Double braces are filled in the browser, from the result of renderVals and the fields of the
 * component, while the dollar placeholders are filled once, here. A key renamed in SKRIPT
 * therefore has to be renamed here too. Of blaetter and buehnenkarten one is always empty, which
 * lets both loops share a single list.
 */
export const STORE = new Markup(`<section class="vl-sec vl-sec--kompakt"><x-dc id="galerie">
<div class="store__filter">
  ${wahlreihe('modi', 'Art der Vorlage')}
  ${wahlreihe('kategorien', 'Anlass')}
  ${wahlreihe('formatwahl', 'Format')}
  <p class="store__stand"><span role="status">{{ stand }}</span><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ zuruecksetzen }}">Zurücksetzen</button></p>
</div>
<sc-if value="{{ leer }}"><div class="vl-karte store__leer"><p class="vl-eyebrow">KEIN TREFFER</p><h2 class="vl-titel-3">NICHTS IN DIESER KOMBINATION</h2><p>Sagt uns, was ihr druckt. Wir zeichnen es.</p><a class="vl-weiter" href="/kontakt">Layout anfragen</a></div></sc-if>
<ul class="vl-raster">
<sc-for list="{{ blaetter }}" as="v"><li class="vl-karte store__karte" style="{{ v.stil2 }}"><div class="store__regal" style="background:{{ v.grund }}"><span data-blatt="{{ v.karte }}"></span><span data-blatt="{{ v.streifen }}"></span></div><h2 class="vl-titel-3">{{ v.name }}</h2><p>{{ v.zeile }}</p>${SCHILDER}</li></sc-for>
<sc-for list="{{ buehnenkarten }}" as="v"><li class="vl-karte store__karte" style="{{ v.stil2 }}"><div class="store__buehne" style="{{ v.buehne }}" data-art="{{ v.bewegung }}"><i></i><i></i><i></i><span class="vl-badge">{{ v.moment }}</span><b class="{{ v.gross }}">{{ v.titel }}</b><span>{{ v.zeile }}</span><sc-if value="{{ v.mitKnopf }}"><em>{{ v.knopf }}</em></sc-if></div><h2 class="vl-titel-3">{{ v.name }}</h2><p>{{ v.zeile2 }}</p>${SCHILDER}</li></sc-for>
</ul>
</x-dc>${OHNE_SKRIPT}${komponente(SKRIPT)}</section>`);
