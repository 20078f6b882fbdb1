import { familie, SCHRIFT_DATEI } from '../gemeinsam/welt-schriften.ts';

/** The worlds' own typefaces; the browser fetches only those that a text uses. */
const SCHRIFTEN = Object.keys(SCHRIFT_DATEI)
  .map(
    (schrift) =>
      `@font-face{font-family:"${familie(schrift)}";src:url("/schrift/welten/${schrift}.woff2") format("woff2");font-display:swap}`,
  )
  .join('\n');

/** How the parts of a border sign move, as long as the viewer wants anything to move. */
const BEWEGUNG = `
@media (prefers-reduced-motion: no-preference) {
  .vl-welt-schwingen { animation: vl-welt-schwingen 3.2s ease-in-out infinite alternate }
  .vl-welt-blinken { animation: vl-welt-blinken 2.4s ease-in-out infinite }
  .vl-welt-ziehen { animation: vl-welt-ziehen 9s linear infinite }
  .vl-welt-drehen { animation: vl-welt-drehen 60s linear infinite }
  .vl-welt-drehen-langsam { animation: vl-welt-drehen 40s linear infinite }
  .vl-welt-schwenken { animation: vl-welt-schwenken 6s ease-in-out infinite alternate }
  .vl-welt-hopsen { animation: vl-welt-hopsen .9s ease-in-out infinite alternate }
  .vl-welt-flackern { animation: vl-welt-flackern .7s ease-in-out infinite alternate }
  .vl-welt-gondel { animation: vl-welt-gondel 14s ease-in-out infinite alternate }
}
@keyframes vl-welt-schwingen { from { transform: rotate(-4deg) } to { transform: rotate(4deg) } }
@keyframes vl-welt-blinken { 50% { opacity: .35 } }
@keyframes vl-welt-ziehen { to { transform: translateX(var(--weg, -600px)) } }
@keyframes vl-welt-drehen { to { transform: rotate(360deg) } }
@keyframes vl-welt-schwenken { from { transform: rotate(-14deg) } to { transform: rotate(14deg) } }
@keyframes vl-welt-hopsen { from { transform: scaleY(.35) } to { transform: scaleY(1) } }
@keyframes vl-welt-flackern { from { transform: scaleY(.82) } to { transform: scaleY(1.06) } }
@keyframes vl-welt-gondel {
  from { transform: translate(-420px, -80px) }
  to { transform: translate(420px, 80px) }
}`;

const EBENE = `
.vl-welt { position: absolute; inset: 0; z-index: 1; overflow: hidden; pointer-events: none }
.vl-welt-muster { position: absolute; inset: 0; opacity: .09 }
.vl-welt[data-hell] .vl-welt-muster { opacity: .14 }
.vl-welt-zeichen { position: absolute; inset: 0 }
.vl-welt-zeichen svg { display: block }`;

/** The start screen's own parts follow the world's typeface and colours. */
const STARTBILD = `
body[data-welt] #attractTitle { letter-spacing: normal }
body[data-welt="gaming"] #attractTitle { font-size: min(7.4vw, 20vh) !important }
body[data-welt] #attractAnim { z-index: 2 }
body[data-welt] #attractAnim .tta-text {
  font-family: var(--vl-font-display);
  font-weight: var(--k-gewicht, 400);
  color: var(--vl-on-dark);
}
body[data-welt] #wkLockruf {
  top: 3.5%;
  font-family: var(--vl-font-display);
  font-weight: var(--k-gewicht, 600);
  font-size: clamp(18px, 2.5vw, 40px);
  line-height: 1.15;
  text-transform: none;
  background: var(--k-sonne);
  color: var(--k-tinte);
  border: 0;
  box-shadow: 0 10px 30px rgb(0 0 0 / 28%);
}
body[data-welt] #wkLockruf::after { background: var(--k-sonne); border: 0 }`;

/** Puts the worlds' stylesheet on the page, once. */
export function stilAnlegen(): void {
  if (document.getElementById('vlWeltStil')) return;
  const stil = document.createElement('style');
  stil.id = 'vlWeltStil';
  stil.textContent = SCHRIFTEN + BEWEGUNG + EBENE + STARTBILD;
  document.head.append(stil);
}
