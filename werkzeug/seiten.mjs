// Writes what all pages of a world have in common around a page's own lines:
//
//   <title>Material — velmaris</title>
//   <body class="welt-b">
//     …
//   </body>
//
// The class of the body names the world. A stylesheet and a script that are called like the page are
// linked by themselves; what it loads beyond them stands between its title and its body. A file that
// begins with its doctype is a whole page and stays as it is.

import { eingebettet, modul as laden } from './modul.mjs';

const { webrahmen } = await laden('vertrieb/gemeinsam/rahmen.ts');

const blatt = (adresse) => `<link rel="stylesheet" href="${adresse}">`;
const modul = (adresse) => `<script type="module" src="${adresse}"></script>`;
const NICHT_SUCHEN = '<meta name="robots" content="noindex">';
const SYMBOL = '<link rel="icon" href="/favicon.svg">';
/** Also without its stylesheet, no page says "closed" to a guest because all its texts show. */
const VERBORGEN = '<style>[hidden] { display: none !important }</style>';
const FUNKLOCH = `${VERBORGEN}\n<script>${await eingebettet('seite/funkloch.ts')}</script>`;

const WELTEN = {
  /** The public web site: header and footer stand in the page, or the page script writes them. */
  'welt-a': { rahmen: webrahmen },
  'welt-b': {
    kopf: [NICHT_SUCHEN, SYMBOL, blatt('/ui/layout.css')],
    fuss: [modul('/pwa.js')],
  },
  'welt-c': {
    kopf: [
      FUNKLOCH,
      NICHT_SUCHEN,
      SYMBOL,
      // Before anything is painted, so the page never shows another look first.
      ...['/aussehen.js', '/optik.js', '/anlass-gaeste.js'].map(
        (adresse) => `<script src="${adresse}"></script>`,
      ),
      blatt('/style.css'),
    ],
  },
  /** Pages for the operator's customers: the looks of guests, without the party that runs now. */
  kunde: {
    kopf: [FUNKLOCH, SYMBOL, blatt('/style.css')],
    koerper: ['<script src="/vl/kunden-optik.js"></script>'],
  },
  /** Galleries shared by a link, with looks of their own. */
  galerie: { kopf: [FUNKLOCH, NICHT_SUCHEN] },
  /** A retired address: its one link says where its job is done now. */
  umgezogen: {
    kopf: [NICHT_SUCHEN],
    fuss: [modul('/umgezogen.js')],
    weiter: true,
  },
};

const OHNE_WELT = { kopf: [NICHT_SUCHEN] };

/** The page as it is delivered; `gibtEs` says whether the build makes a file of that address. */
export function seiteSchreiben(quelle, adresse, gibtEs) {
  if (/^<!doctype/i.test(quelle)) return quelle;
  const [, eigenes, body, inhalt] = /^(.*?)(<body[^>]*>)\n(.*)<\/body>\s*$/s.exec(quelle) ?? [];
  if (!body || !eigenes.includes('<title')) {
    throw new Error(`${adresse}: a page is its <title>, then its <body>…</body>`);
  }
  const klassen = /class="([^"]*)"/.exec(body)?.[1].split(' ') ?? [];
  const {
    kopf = [],
    fuss = [],
    koerper = [],
    weiter,
    rahmen = () => ({ kopf: [], body: inhalt }),
  } = WELTEN[klassen.find((klasse) => Object.hasOwn(WELTEN, klasse))] ?? OHNE_WELT;
  const um = rahmen({ adresse, eigenes, body, inhalt });
  const name = adresse.replace(/\.html$/, '');
  const ziel = weiter && /<a href="([^"]+)"/.exec(inhalt)[1];
  return [
    '<!doctype html>',
    '<html lang="de">',
    '<head>',
    '<meta charset="utf-8">',
    '<meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">',
    ...kopf,
    ...um.kopf,
    ...(gibtEs(`${name}.css`) ? [blatt(`/${name}.css`)] : []),
    ...(ziel ? [`<noscript><meta http-equiv="refresh" content="0;url=${ziel}"></noscript>`] : []),
    eigenes.trim(),
    ...fuss,
    ...(gibtEs(`${name}.js`) ? [modul(`/${name}.js`)] : []),
    '</head>',
    body,
    ...koerper,
    `${um.body}</body>`,
    '</html>',
    '',
  ].join('\n');
}
