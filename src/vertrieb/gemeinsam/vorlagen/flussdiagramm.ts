/** The four diagrams of what leads where. */
import { html, Markup } from '../../../gemeinsam/markup.ts';
import { zeilen } from '../bausteine.ts';
import { REITER } from './flussdiagramm-daten.ts';
import { daten, komponente, ohneSkript, wahlreihe } from './komponente.ts';

/**
 * Source text of the component, kept as a string because the browser runs it and this module
 * doesn't. The data is written in once, when the module loads. The inner code joins strings with
 * plus signs, since a backtick would end the outer template. The first `tab` must be an id in
 * REITER, or `find` gives undefined and `r.knoten` throws. A row with an empty `folge` shows a
 * dash and gets the class `leer`; `--stelle` counts 0, 1, 2 and stays at 10 from the eleventh node
 * on.
 */
const SKRIPT = `
class Component extends DCLogic {
  reiter = ${daten(REITER)};
  state = { tab: 'gast' };

  renderVals({ tab }) {
    const r = this.reiter.find(({ id }) => id === tab);
    return {
      r,
      wahl: this.reiter.map(({ id, name }) => ({ name, an: id === tab, tun: () => this.setState({ tab: id }) })),
      knoten: r.knoten.map((k, i) => ({
        ...k,
        stil: '--stelle:' + Math.min(i, 10),
        zeilen: k.zeilen.map(([tun, ziel, folge, art]) => ({ tun, ziel, folge: folge || '—', leer: folge ? '' : 'leer', art })),
      })),
      regeln: r.regeln.map(([titel, text]) => ({ titel, text })),
    };
  }
}
`;

/**
 * The first entry is the `data-art` value, the same attribute the nodes and their rows set from
 * `marke` and `art`; the second is the wording shown. These strings go into the page unescaped.
 */
const LEGENDE = [
  ['BILDSCHIRM', 'BILDSCHIRM'],
  ['knopf', 'KNOPF DES GASTES'],
  ['BEDINGUNG', 'BEDINGUNG'],
  ['SYSTEM', 'WAS DAS SYSTEM TUT'],
]
  .map(([art, text]) => `<span class="fluss__marke" data-art="${art}">${text}</span>`)
  .join('');

/**
 * Built from the same REITER, but shorter: titles and nodes only, without button rows or rules.
 */
const OHNE_SKRIPT = ohneSkript(
  REITER.map(
    ({ titel, knoten }) =>
      html`<h2 class="vl-titel-2">${titel}</h2>${zeilen(knoten.map((k) => [`${k.id} · ${k.name}`, k.tut]))}`,
  ),
);

/**
 * Two kinds of placeholder meet here: `${}` is filled when the module loads, `{{ }}` by the runner
 * from the keys that `renderVals` returns, so a key must be renamed in both places.
 */
export const FLUSSDIAGRAMM =
  new Markup(`<section class="vl-sec vl-sec--kompakt"><x-dc><div class="fluss">
${wahlreihe('wahl', 'Für wen')}
<div class="fluss__kopf"><p class="vl-eyebrow">{{ r.kicker }}</p><h2 class="vl-titel-2">{{ r.titel }}</h2><p class="vl-lead">{{ r.unter }}</p></div>
<p class="fluss__legende">${LEGENDE}</p>
<ol class="fluss__knoten"><sc-for list="{{ knoten }}" as="k"><li style="{{ k.stil }}"><div class="fluss__wer"><b>{{ k.id }}</b><span class="fluss__marke" data-art="{{ k.marke }}">{{ k.marke }}</span><h3 class="vl-titel-3">{{ k.name }}</h3><p>{{ k.tut }}</p></div><ul><sc-for list="{{ k.zeilen }}" as="z"><li><span class="fluss__marke" data-art="{{ z.art }}">{{ z.tun }}</span><b>{{ z.ziel }}</b><span class="{{ z.leer }}">{{ z.folge }}</span></li></sc-for></ul></li></sc-for></ol>
<dl class="vl-zeilen"><sc-for list="{{ regeln }}" as="g"><div><dt>{{ g.titel }}</dt><dd>{{ g.text }}</dd></div></sc-for></dl>
<a class="vl-weiter" href="/gast-ablauf">Zum Durchtippen</a>
</div></x-dc>${OHNE_SKRIPT}${komponente(SKRIPT)}</section>`);
