/** How a live wall fills up: tiles that arrive, and the grid that they fall into. */
import { Markup } from '../../../gemeinsam/markup.ts';
import { komponente, NUR_MIT_SKRIPT, wahlreihe } from './komponente.ts';

/**
 * Tiles stand newest first: anfang makes ids 1 to 11 and reverses them, so seq starts at 12 as the
 * next id, and neu has to reset both together. toene must precede state, whose initial value
 * already calls kachel. dazu keeps 48 tiles, the largest limit. reihen puts each tile on the first
 * free place; the opening nine photos of 2×1 and two strips of 1×2 fill 22 fields, which takes 4
 * rows in 6 columns, above the minimum of round(6 × 9 / 16) = 3. A tile wider than spalten would
 * keep its search running for ever.
 */
const SKRIPT = `
class Component extends DCLogic {
  toene = ['#3b2f4a', '#24424a', '#4a3328', '#2f3f2c', '#4a2a38', '#2b3350'];
  fotos = ['models', 'tanz', 'props-glas', 'unicorn', 'fingerrahmen', 'booth-kiosk', 'partydeko'];
  state = { limit: 12, entry: 'L', highlight: true, stripFlat: false, seq: 12, tiles: this.anfang(), auto: false, kFmt: 'mix', design: true };

  anfang() {
    return Array.from({ length: 11 }, (_, i) => this.kachel(i % 5 === 4 ? 'S' : 'F', i + 1, false)).reverse();
  }
  kachel(art, id, neu) {
    return { id, art, neu, ton: this.toene[id % this.toene.length], label: art === 'S' ? 'STREIFEN' : 'FOTO' };
  }
  dazu = (art) =>
    this.setState(({ tiles, seq }) => ({
      seq: seq + 1,
      tiles: [this.kachel(art, seq, true), ...tiles.map((t) => ({ ...t, neu: false }))].slice(0, 48),
    }));
  foto = () => this.dazu('F');
  streifen = () => this.dazu('S');
  anhalten() {
    clearInterval(this.uhr);
    this.uhr = undefined;
  }
  zulauf = () => {
    if (this.uhr) this.anhalten();
    else this.uhr = setInterval(() => this.dazu(Math.random() < 0.22 ? 'S' : 'F'), 1800);
    this.setState({ auto: Boolean(this.uhr) });
  };
  neu = () => {
    this.anhalten();
    this.setState({ tiles: this.anfang(), seq: 12, auto: false });
  };

  /** A choice shows the wall anew; what had just arrived has arrived by then. */
  stellen = (wert) => this.setState(({ tiles }) => ({ ...wert, tiles: tiles.map((t) => ({ ...t, neu: false })) }));
  wahl = (feld, werte) =>
    werte.map(([wert, name]) => ({ name, an: this.state[feld] === wert, tun: () => this.stellen({ [feld]: wert }) }));
  schalter = (feld, name) => ({ name, an: this.state[feld], tun: () => this.stellen({ [feld]: !this.state[feld] }) });

  /** Whole in its cell, whatever shape that has; a strip is three photos. */
  bild({ id, art, ton }) {
    const [verhaeltnis, anzahl] = art === 'S' ? [2 / 3, 3] : [3 / 2, 1];
    const fotos = Array.from({ length: anzahl }, (_, i) => 'url(/assets/web/foto-' + this.fotos[(id + i) % 7] + '-720.jpg)');
    return '--verhaeltnis:' + verhaeltnis + ';background-color:' + ton + ';background-image:' + fotos.join();
  }

  /** How many rows the tiles need when each takes the first place that is free. */
  reihen(zellen, spalten, mindestens) {
    const belegt = new Set();
    let reihen = mindestens;
    for (const [b, h] of zellen) {
      const felder = (platz) => Array.from({ length: b * h }, (_, i) => platz + (i % b) + Math.floor(i / b) * spalten);
      let platz = 0;
      while ((platz % spalten) + b > spalten || felder(platz).some((f) => belegt.has(f))) platz++;
      for (const feld of felder(platz)) belegt.add(feld);
      reihen = Math.max(reihen, Math.floor(platz / spalten) + h);
    }
    return reihen;
  }

  renderVals({ limit, entry, highlight, stripFlat, tiles, auto, kFmt, design }) {
    const allein = limit === 1;
    const quad = kFmt === 'quad';
    const stufe = [6, 12, 24, 48].indexOf(limit);
    const spalten = allein ? 1 : (quad ? [3, 4, 6, 8] : [4, 6, 8, 12])[stufe];
    const gezeigte = tiles.slice(0, limit);
    const zahl = (art) => gezeigte.filter((t) => t.art === art).length;
    const hochkant = ({ art }) => kFmt === 'streifen' || (kFmt === 'mix' && art === 'S' && !stripFlat);
    const zellen = gezeigte.map((t) => (allein || quad ? [1, 1] : hochkant(t) ? [1, 2] : [2, 1]));
    const reihen = allein ? 1 : this.reihen(zellen, spalten, Math.max(2, Math.round((spalten * 9) / 16)));
    const mengen = [[1, '1 · Vollbild'], [6, '6'], [12, '12'], [24, '24'], [48, '48']];
    return {
      kacheln: gezeigte.map((t, i) => ({
        label: t.label,
        art: t.art,
        zelle: 'grid-column:span ' + zellen[i][0] + ';grid-row:span ' + zellen[i][1],
        bild: this.bild(t),
        cls: [t.neu ? 'neu-' + entry : i < 6 ? 'alt' : '', t.neu && highlight ? 'glueht' : ''].join(' '),
        id: t.id,
      })),
      wandstil:
        'grid-template:repeat(' + reihen + ',minmax(0,1fr))/repeat(' + spalten + ',minmax(0,1fr));' +
        (allein ? 'gap:0;padding:0' : 'gap:8px;padding:14px'),
      gestaltung: design ? 'an' : 'aus',
      mitRahmen: allein ? '' : 'rahmen',
      mitZeile: design && limit <= 12,
      zeile: limit > 6 ? 'klein' : '',
      stand: [
        tiles.length + ' AUFNAHMEN · ' + limit + ' IM RASTER',
        zahl('F') + ' FOTOS · ' + zahl('S') + ' STREIFEN',
        spalten + ' SPALTEN × ' + reihen + ' REIHEN · DICHTE FÜLLUNG',
      ],
      zulaufText: auto ? '❚❚ Zulauf stoppen' : '▶ Zulauf simulieren',
      mengen: this.wahl('limit', mengen),
      einflug: this.wahl('entry', [['L', 'Von links'], ['U', 'Von unten'], ['P', 'Aufploppen']]),
      formate: this.wahl('kFmt', [['mix', 'Wie aufgenommen'], ['foto', 'Alles 3:2'], ['streifen', 'Alles Streifen'], ['quad', 'Alles quadratisch']]),
      schaltbar: [
        this.schalter('highlight', 'Neues leuchtet'),
        this.schalter('stripFlat', 'Streifen quer'),
        this.schalter('design', 'Event-Vorlage'),
      ],
    };
  }
}
`;

/**
 * The second argument is the name of a list in the result of renderVals, not the list itself, and
 * the title serves twice, as the visible heading and as the label handed to wahlreihe. The on/off
 * switches of schaltbar can use the same row as the choices because schalter and wahl both return
 * entries of name, an and tun. They differ in what a click does: an entry of wahl sets its own
 * fixed value, while a switch stores the opposite of the current one.
 */
const feld = (titel: string, liste: string) =>
  `<div class="raster__feld"><h2 class="vl-eyebrow">${titel}</h2>${wahlreihe(liste, titel)}</div>`;

/**
 * The wall's columns and rows come from wandstil, and each figure's span from k.zelle; both rest
 * on the same zellen, so they have to change together. k.bild gives a photo one picture and a
 * strip three in a row: strip 5 takes entries 5, 6 and 0, and the 7 in that remainder must equal
 * the length of fotos. The mengen list appears twice, below the wall and among the fields, and
 * both rows set the same limit. Captions need the design switched on and at most 12 tiles, and
 * turn small above 6. A single tile loses frame, gap and padding.
 */
export const WANDRASTER =
  new Markup(`<section class="vl-sec vl-sec--ink vl-sec--kompakt"><x-dc><div class="raster">
<div class="raster__tun"><button type="button" class="vl-btn vl-btn--primary" onClick="{{ foto }}">+ Neues Foto</button><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ streifen }}">+ Neuer Streifen</button><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ zulauf }}">{{ zulaufText }}</button><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ neu }}">Zurücksetzen</button></div>
<div class="raster__wand" style="{{ wandstil }}" data-gestaltung="{{ gestaltung }}"><sc-for list="{{ kacheln }}" as="k"><figure class="{{ k.cls }} {{ mitRahmen }}" style="{{ k.zelle }}"><span class="{{ k.art }}" style="{{ k.bild }}"><small>{{ k.label }} {{ k.id }}</small></span><sc-if value="{{ mitZeile }}"><figcaption class="{{ zeile }}">Anna &amp; Jonas</figcaption></sc-if></figure></sc-for></div>
${wahlreihe('mengen', 'Kacheln in der Vorschau')}
<p class="raster__stand"><sc-for list="{{ stand }}" as="z"><span>{{ z }}</span></sc-for></p>
<div class="raster__felder">${feld('KACHELN AUF DER WAND', 'mengen')}${feld('SO KOMMT NEUES', 'einflug')}${feld('KACHELFORM', 'formate')}${feld('AUSSERDEM', 'schaltbar')}</div>
</div></x-dc>${NUR_MIT_SKRIPT}${komponente(SKRIPT)}</section>`);
