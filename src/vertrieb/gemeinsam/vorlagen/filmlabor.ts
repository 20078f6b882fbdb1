/** A phone that shoots and a lab that develops, as a template that runs itself on its page. */
import { Markup } from '../../../gemeinsam/markup.ts';
import { komponente, NUR_MIT_SKRIPT } from './komponente.ts';

/**
 * Text for the browser, not code that runs here; a backtick or a dollar sign with a brace inside
 * would be taken by this outer literal, so the script joins strings with plus. Shot n takes tone
 * (n * 3) % 8, which uses all eight tones before one repeats, and a tilt from -4 to 4: n = 1 gives
 * 37 % 9 - 4 = -3, drawn as -1.05 degrees. Each press clears the old timer, or it would end the
 * new flash early. Shots go into a new array, because leer lends out the same empty one at each
 * reset.
 */
const SKRIPT = `
class Component extends DCLogic {
  zeiten = [
    ['sofort nach der Aufnahme', 'SOFORT'],
    ['am Morgen danach, 10 Uhr', 'MORGEN 10:00'],
    ['erst nach eurer Freigabe', 'VON HAND'],
  ];
  toene = ['#cfc4b4', '#c8b9a6', '#b9ada0', '#d6ccbd', '#c2b7ac', '#cdbfae', '#bdb3a8', '#d2c6b6'];
  state = { film: 24, benutzt: 0, zeit: 1, vorschau: false, blitz: 0, entwickelt: false, shots: [] };
  leer = { benutzt: 0, entwickelt: false, shots: [] };

  abdruecken = () => {
    const { film, benutzt, blitz, shots } = this.state;
    if (benutzt >= film) return;
    const n = benutzt + 1;
    const shot = { ton: this.toene[(n * 3) % 8], neigung: ((n * 37) % 9) - 4 };
    this.setState({ benutzt: n, blitz: blitz + 1, entwickelt: false, shots: [...shots, shot] });
    clearTimeout(this.uhr);
    this.uhr = setTimeout(() => this.setState({ blitz: 0 }), 520);
  };
  entwickeln = () => this.setState({ entwickelt: true });
  neuerFilm = () => this.setState({ ...this.leer, blitz: 0 });
  vorschauWechseln = () => this.setState((s) => ({ vorschau: !s.vorschau }));

  wahl = (namen, gewaehlt, tun) =>
    namen.map((name, n) => ({ name, an: n === gewaehlt, cls: n === gewaehlt ? 'on' : '', tun: () => tun(n) }));

  renderVals(s) {
    const zwei = (n) => String(n).padStart(2, '0');
    // The film ends after midnight when it is a long one.
    const uhrzeit = (minuten) => zwei((23 + Math.floor(minuten / 60)) % 24) + ':' + zwei(minuten % 60);
    const voll = s.benutzt >= s.film;
    const da = s.entwickelt && s.benutzt > 0;
    const zeigt = s.vorschau && s.blitz > 0;
    return {
      voll,
      zeigt,
      leerImSucher: !voll && !zeigt,
      uebrig: s.film - s.benutzt,
      ton: s.shots.length ? s.shots.at(-1).ton : 'none',
      uhr: s.entwickelt ? '10:04' : '23:' + zwei(12 + (s.benutzt % 40)),
      ausloeser: voll ? 'Film abgegeben' : 'Abdrücken',
      hinweis: voll
        ? 'Der Film ist abgegeben. Ihr entwickelt ihn ' + this.zeiten[s.zeit][0] + '.'
        : s.benutzt
          ? s.benutzt + ' von ' + s.film + ' abgedrückt — kein Löschen möglich.'
          : 'Wie eine Einwegkamera: einmal drücken, kein Zurück.',
      striche: Array.from({ length: s.film }, (_, n) => ({ cls: n < s.benutzt ? 'weg' : n === s.benutzt ? 'jetzt' : '' })),
      laengen: this.wahl([12, 24, 36], [12, 24, 36].indexOf(s.film), (n) => this.setState({ film: [12, 24, 36][n], ...this.leer })),
      zeitwahl: this.wahl(this.zeiten.map((z) => z[0]), s.zeit, (n) => this.setState({ zeit: n })),
      vorschauText: s.vorschau ? 'Vorschau erlaubt' : 'Vorschau gesperrt',
      vorschauSchild: s.vorschau ? 'VORSCHAU AN' : 'KEINE VORSCHAU',
      kurz: this.zeiten[s.zeit][1],
      nichts: s.benutzt === 0,
      entwickelText: s.entwickelt ? 'Erneut entwickeln' : 'Film entwickeln',
      labortitel: da ? s.benutzt + ' Aufnahmen entwickelt' : 'Das Labor wartet',
      da,
      wartet: !da,
      abzuege: da
        ? s.shots.map((shot, i) => ({
            nr: 'NR ' + zwei(i + 1),
            zeit: uhrzeit(14 + 3 * i),
            stil: 'rotate:' + shot.neigung * 0.35 + 'deg;animation-delay:' + i * 0.055 + 's',
            ton: 'background:' + shot.ton,
          }))
        : [],
      fuss: s.entwickelt
        ? 'Gäste bekommen jetzt einen Link auf ihren eigenen Film — ihr seht im Cockpit alle Filme zusammen.'
        : 'Bis zur Entwicklung sieht niemand die Bilder — auch die Gäste nicht.',
    };
  }
}
`;

/**
 * The double braces survive this literal and are filled at run time. Most names come from
 * renderVals, but film, blitz and the handlers are members of the state or the class, so renaming
 * one there means renaming it here. The picture in the finder needs vorschau and a running flash,
 * so it is gone after 520 ms. Another shot sets entwickelt back, which hides the prints until the
 * film is developed again. Print times start at 23:14 and go up by three minutes: the 17th print
 * is 62 minutes past 23:00 and reads 00:02.
 */
export const LABOR = new Markup(`<section class="vl-sec vl-sec--ink"><x-dc>
<div class="labor">
  <div class="labor__handy">
    <p class="labor__leiste"><span>{{ uhr }}</span><span>{{ vorschauSchild }}</span></p>
    <div class="labor__sucher">
      <sc-if value="{{ leerImSucher }}"><b>Kein Vorschaubild.</b><span>Halte drauf und drücke ab.</span></sc-if>
      <sc-if value="{{ zeigt }}"><i class="labor__druck" style="background:{{ ton }}"></i></sc-if>
      <sc-if value="{{ voll }}"><b>FILM VOLL</b><span>{{ film }} AUFNAHMEN ABGEGEBEN</span></sc-if>
      <sc-if value="{{ blitz }}"><i class="labor__blitz"></i></sc-if>
    </div>
    <p class="labor__zaehler"><b>{{ uebrig }}</b><span>AUFNAHMEN ÜBRIG</span></p>
    <div class="labor__film" aria-hidden="true"><sc-for list="{{ striche }}" as="s"><i class="{{ s.cls }}"></i></sc-for></div>
    <button type="button" class="vl-btn vl-btn--primary vl-btn--touch" onClick="{{ abdruecken }}" disabled="{{ voll }}">{{ ausloeser }}</button>
    <p class="labor__hinweis" role="status">{{ hinweis }}</p>
  </div>
  <div class="labor__tisch">
    <div class="vl-chips"><sc-for list="{{ laengen }}" as="l"><button type="button" class="vl-schalter {{ l.cls }}" aria-pressed="{{ l.an }}" onClick="{{ l.tun }}">{{ l.name }} Bilder</button></sc-for></div>
    <div class="vl-chips"><sc-for list="{{ zeitwahl }}" as="z"><button type="button" class="vl-schalter {{ z.cls }}" aria-pressed="{{ z.an }}" onClick="{{ z.tun }}">{{ z.name }}</button></sc-for></div>
    <div class="vl-reihe"><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ vorschauWechseln }}">{{ vorschauText }}</button><button type="button" class="vl-btn vl-btn--ghost" onClick="{{ neuerFilm }}">Neuer Film</button></div>
    <p class="vl-eyebrow">ENTWICKLUNG · {{ kurz }}</p>
    <h2 class="vl-titel-2">{{ labortitel }}</h2>
    <sc-if value="{{ wartet }}"><p class="vl-text">Was die Gäste abdrücken, landet hier — sichtbar erst nach der Freigabe. Drück oben ein paar Bilder ab und entwickle den Film.</p></sc-if>
    <button type="button" class="vl-btn vl-btn--primary" onClick="{{ entwickeln }}" disabled="{{ nichts }}">{{ entwickelText }}</button>
    <sc-if value="{{ da }}"><div class="labor__abzuege"><sc-for list="{{ abzuege }}" as="a"><figure style="{{ a.stil }}"><i style="{{ a.ton }}"></i><figcaption><b>{{ a.nr }}</b><span>12.09.26 {{ a.zeit }}</span></figcaption></figure></sc-for></div></sc-if>
    <p class="vl-text">{{ fuss }}</p>
  </div>
</div>
</x-dc>${NUR_MIT_SKRIPT}${komponente(SKRIPT)}</section>`);
