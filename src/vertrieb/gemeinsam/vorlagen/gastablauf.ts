/** Taps through what guests see, on three devices. */
import { html, Markup } from '../../../gemeinsam/markup.ts';
import { schritte } from '../bausteine.ts';
import { ABLAEUFE } from './gastablauf-daten.ts';
import { daten, komponente, ohneSkript, wahlreihe } from './komponente.ts';

/**
 * Source text for the browser. Class fields are set right after `super()`, so `messen` exists when
 * the listeners are added. `messen` stores a size only if it changed, which avoids needless
 * updates. Changing the module also resets `schritt`, since an old position could lie beyond a
 * shorter module; `zu` keeps positions between 0 and the last step. The device shrinks to fit with
 * 10 pixels to spare, between 0.3 and 1: on a stage of 760 by 480 the Telefon measures 356 by 726
 * with its frame, so the factor is 470 / 726, about 0.65, while the 24″ Screen stays at 1.
 */
const SKRIPT = `
class Component extends DCLogic {
  ablaeufe = ${daten(ABLAEUFE)};
  geraete = [
    { name: '24″ Screen', b: 700, h: 394, rand: 10, mass: '16:9 · 1920 × 1080', cls: 'quer' },
    { name: 'iPad', b: 600, h: 450, rand: 10, mass: 'iPad', cls: 'quer' },
    { name: 'Telefon', b: 330, h: 700, rand: 13, mass: 'Telefon', cls: 'hoch' },
  ];
  fotos = ['booth-kiosk', 'models', 'partydeko', 'props-glas', 'tanz', 'fingerrahmen', 'unicorn', 'garland'];
  state = { modul: 'booth', schritt: 0, geraet: 0, breite: 760, hoehe: 480 };

  constructor() {
    super();
    addEventListener('resize', this.messen);
    addEventListener('load', this.messen);
  }
  messen = () => {
    const { clientWidth: breite, clientHeight: hoehe } = document.getElementById('ablaufbuehne');
    if (breite !== this.state.breite || hoehe !== this.state.hoehe) this.setState({ breite, hoehe });
  };

  /** An upright device has a taller place on a phone. */
  nehmen = (geraet) => {
    this.setState({ geraet });
    this.messen();
  };

  ablauf = () => this.ablaeufe.find((a) => a.id === this.state.modul);
  zu = (n) => this.setState({ schritt: Math.max(0, Math.min(this.ablauf().schritte.length - 1, n)) });
  weiter = () => this.zu(this.state.schritt + 1);
  zurueck = () => this.zu(this.state.schritt - 1);
  vonVorn = () => this.zu(0);

  /** The code is a real one: it opens this page on the visitor's own phone. */
  qrstil = 'background-image:url(/api/qr?size=300&data=' + encodeURIComponent(location.href) + ')';
  foto = (name) => 'background-image:url(/assets/web/foto-' + name + '-720.jpg)';

  renderVals({ modul, schritt, geraet, breite, hoehe }) {
    const { name, technik, schritte } = this.ablauf();
    const s = schritte[schritt];
    const { b, h, rand, mass, cls } = this.geraete[geraet];
    const [aussen, hoch] = [b + 2 * rand, h + 2 * rand];
    const faktor = Math.min(1, Math.max(0.3, Math.min((breite - 10) / aussen, (hoehe - 10) / hoch)));
    const k = schritt + 1;
    return {
      module: this.ablaeufe.map((a) => ({
        name: a.name,
        zahl: a.schritte.length + ' SCHRITTE',
        an: a.id === modul,
        tun: () => this.setState({ modul: a.id, schritt: 0 }),
      })),
      geraetwahl: this.geraete.map((g, i) => ({ name: g.name, an: i === geraet, tun: () => this.nehmen(i) })),
      kopfzeile: name.toUpperCase() + ' · SCHRITT ' + k + ' VON ' + schritte.length + ' · ' + mass,
      geraetstil: 'width:' + aussen * faktor + 'px;height:' + hoch * faktor + 'px',
      rahmenstil: 'width:' + aussen + 'px;height:' + hoch + 'px;padding:' + rand + 'px;scale:' + faktor,
      cls,
      punkte: schritte.map((p, i) => ({ name: 'Schritt ' + (i + 1) + ': ' + p.name, an: i === schritt ? 'step' : 'false', tun: () => this.zu(i) })),
      s,
      bildstil: s.bild ? this.foto(s.bild) : '',
      deko: s.deko ?? '',
      kacheln: (s.kacheln ?? []).map(([n, zeichen]) => ({ n, zeichen, stil: '--vl-symbol:url(/assets/icons/' + zeichen + '.svg)' })),
      bilder: s.galerie ? this.fotos.map(this.foto) : [],
      knoepfe: s.knoepfe.map(([n, art = 'pri', ziel = schritt + 1]) => ({ n, art, tun: () => this.zu(ziel) })),
      vonSelbst: s.knoepfe.length === 0,
      stelle: 'SCHRITT ' + k + ' / ' + schritte.length,
      notizen: s.notizen.map(([titel, text]) => ({ titel, text })),
      technik,
      anfang: schritt === 0,
      ende: k === schritte.length,
    };
  }
}
`;

/**
 * Runs through the same data, so a new module or step appears here without further work. It gives
 * the name and line of each step and leaves out screens, buttons and notes. `schritte` is renamed
 * to `alle` while unpacking, because the imported function of that name is needed in the same
 * expression and would otherwise be hidden.
 */
const OHNE_SKRIPT = ohneSkript(
  ABLAEUFE.map(
    ({ name, schritte: alle }) =>
      html`<h2 class="vl-titel-2">${name}</h2>${schritte(alle.map((s) => [s.name, s.zeile]))}`,
  ),
);

/**
 * `messen` finds the stage by its id `ablaufbuehne`, so the id must stay in both places. The
 * device needs two boxes: `scale` changes only how the inner one is drawn, not the room it takes,
 * so the outer one gets the scaled size and keeps the layout tight. Fields under `s.` come
 * straight from the data; the others are keys of `renderVals` or members of the component, such as
 * `weiter` and `qrstil`. A step without buttons says that it goes on by itself, but here the
 * visitor moves on with 'Weiter' or the dots, as no timer runs.
 */
export const GASTABLAUF =
  new Markup(`<section class="vl-sec vl-sec--kompakt"><x-dc><div class="ablauf">
<div class="ablauf__module" role="group" aria-label="Modul"><sc-for list="{{ module }}" as="m"><button type="button" aria-pressed="{{ m.an }}" onClick="{{ m.tun }}"><b>{{ m.name }}</b><small>{{ m.zahl }}</small></button></sc-for></div>
<div class="ablauf__mitte">
  <div class="ablauf__kopf">${wahlreihe('geraetwahl', 'Gerät')}<button type="button" class="vl-btn vl-btn--ghost" onClick="{{ vonVorn }}">Von vorn</button></div>
  <p class="vl-eyebrow" role="status">{{ kopfzeile }}</p>
  <div id="ablaufbuehne" class="ablauf__buehne"><div style="{{ geraetstil }}"><div class="ablauf__geraet" data-lage="{{ cls }}" style="{{ rahmenstil }}"><div class="ablauf__schirm" data-deko="{{ deko }}">
    <i></i><i></i><i></i>
    <sc-if value="{{ s.blitz }}"><i class="ablauf__blitz"></i></sc-if>
    <sc-if value="{{ s.kicker }}"><small>{{ s.kicker }}</small></sc-if>
    <sc-if value="{{ s.ziffer }}"><strong>{{ s.ziffer }}</strong></sc-if>
    <sc-if value="{{ !s.ziffer }}"><h3>{{ s.titel }}</h3></sc-if>
    <sc-if value="{{ s.unter }}"><p>{{ s.unter }}</p></sc-if>
    <sc-if value="{{ s.bild }}"><span class="ablauf__bild" style="{{ bildstil }}"></span></sc-if>
    <sc-if value="{{ s.kacheln }}"><div class="ablauf__kacheln"><sc-for list="{{ kacheln }}" as="k"><button type="button" onClick="{{ weiter }}"><span class="vl-symbol" style="{{ k.stil }}" data-symbol="{{ k.zeichen }}"></span>{{ k.n }}</button></sc-for></div></sc-if>
    <sc-if value="{{ s.galerie }}"><div class="ablauf__galerie"><sc-for list="{{ bilder }}" as="b"><span style="{{ b }}"></span></sc-for></div></sc-if>
    <sc-if value="{{ s.qr }}"><span class="ablauf__qr" style="{{ qrstil }}"></span></sc-if>
    <div class="ablauf__knoepfe"><sc-for list="{{ knoepfe }}" as="k"><button type="button" data-art="{{ k.art }}" onClick="{{ k.tun }}">{{ k.n }}</button></sc-for><sc-if value="{{ vonSelbst }}"><em>Läuft automatisch weiter</em></sc-if></div>
  </div></div></div></div>
  <div class="ablauf__punkte"><sc-for list="{{ punkte }}" as="p"><button type="button" aria-label="{{ p.name }}" aria-current="{{ p.an }}" onClick="{{ p.tun }}"></button></sc-for></div>
  <div class="ablauf__gang"><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ zurueck }}" disabled="{{ anfang }}">Zurück</button><button type="button" class="vl-btn vl-btn--primary" onClick="{{ weiter }}" disabled="{{ ende }}">Weiter</button></div>
</div>
<div class="ablauf__notizen">
  <p class="vl-eyebrow">{{ stelle }}</p>
  <h2 class="vl-titel-3">{{ s.name }}</h2>
  <p>{{ s.zeile }}</p>
  <dl><sc-for list="{{ notizen }}" as="n"><div><dt>{{ n.titel }}</dt><dd>{{ n.text }}</dd></div></sc-for></dl>
  <p class="ablauf__technik">{{ technik }}</p>
</div>
</div></x-dc>${OHNE_SKRIPT}${komponente(SKRIPT)}</section>`);
