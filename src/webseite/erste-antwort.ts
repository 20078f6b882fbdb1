import { readFile } from 'node:fs/promises';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { Box } from '../box.ts';
import { html } from '../gemeinsam/markup.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { linkcode } from '../vermietung/gemeinsam/link.ts';
import type { Seitendaten } from './gemeinsam/seitendaten.ts';
import { SCHRIFTEN, STILE } from './gemeinsam/tabellen.ts';
import { seitentitel, vollstaendig } from './gemeinsam/vorgabe.ts';
import type { Webseite } from './gemeinsam/webseite.ts';
import { seiteZeichnen } from './gemeinsam/zeichnen/seite.ts';

const packen = promisify(gzip);

/**
 * The page shows once its typefaces are read, which takes a moment: in another one first, every line
 * would move. On a legal page the visitor must not see the main page first, and only the browser knows
 * the fragment, so there the page waits for its script.
 */
const warten = (familien: readonly string[]) => `<script>{
const { classList } = document.documentElement;
classList.add('ws-gleich');
const da = ${JSON.stringify(familien)}.map((familie) => document.fonts.load('1em ' + familie));
if (!/^#(impressum|datenschutz)$/.test(location.hash))
  Promise.all(da).finally(() => classList.remove('ws-gleich'));
}</script>`;

/** The typefaces that the website shows: that of its titles, and the one for everything else. */
function schriften({ eigen, stil }: Webseite) {
  const eigene = STILE.find(({ id }) => id === stil)?.schrift;
  const titel = eintrag(SCHRIFTEN, eigene || eigen.schrift) ?? SCHRIFTEN.archivo;
  return [...new Set([SCHRIFTEN.archivo, titel])];
}

/**
 * The built page with the website in it, as visitors and search engines read it before any script runs.
 * `stil` stands in place of the link to the stylesheet.
 */
export function ausgefuellt(vorlage: string, daten: Seitendaten, stil = ''): string {
  const { kennung, markup, merkmale, w, werte } = seiteZeichnen(daten);
  const attribute = Object.entries(merkmale).map(([name, wert]) => html` ${name}="${wert}"`);
  const farben = Object.entries(werte ?? {}).map(([name, wert]) => `${name}:${wert};`);
  const kopf = html`<title>${seitentitel(w, daten.betrieb ?? {})}</title>
<meta name="description" content="${w.texte.unter}">`;
  const anfang = html`<div id="seite" class="ws" data-stand="${kennung}"${attribute} style="${farben.join('')}">`;
  return vorlage
    .replace(/<title>.*?<\/title>\s*<meta name="description"[^>]*>/s, () => kopf.text)
    .replace(/<link rel="stylesheet"[^>]*>/, (link) => stil || link)
    .replace(/<div id="seite">.*?<\/div>/s, () => `${anfang}${markup}</div>`);
}

/**
 * The operator's website is there with the first answer: its text, its look and its typefaces. A
 * typeface that came later would move every line. The editor's preview gets its own data.
 */
export function ersteAntwort({
  auslieferung,
  links,
  webseitendaten,
  weiche,
}: Pick<Box, 'auslieferung' | 'links' | 'webseitendaten' | 'weiche'>) {
  async function stilMitSchriften(datei: string, w: Webseite): Promise<string> {
    let stil = await readFile(datei, 'utf8');
    const familien = schriften(w);
    for (const { datei: name } of familien) {
      const schrift = auslieferung.seite(`schrift/${name}.woff2`);
      if (!schrift) continue;
      const inhalt = await readFile(schrift, 'base64');
      stil = stil.replace(`/schrift/${name}.woff2`, () => `data:font/woff2;base64,${inhalt}`);
    }
    const namen = familien.map(({ familien: alle }) => alle.split(',')[0]!);
    return `<style>${stil}</style>\n${warten(namen)}`;
  }

  weiche.get(['/seite.html', '/seite'], async (anfrage, antwort, weiter) => {
    const { query } = anfrage;
    const [vorlage, blatt] = ['seite.html', 'seite.css'].map(auslieferung.seite);
    if (!vorlage || !blatt || query.vorschau || query.ort) return weiter();
    const code = linkcode(query.l);
    const link = code ? { ...links.auskunft(code), code } : null;
    const daten = { ...webseitendaten.oeffentlich(), link };
    const stil = await stilMitSchriften(blatt, vollstaendig(daten.webseite));
    const seite = ausgefuellt(await readFile(vorlage, 'utf8'), daten, stil);
    antwort.set({ 'Cache-Control': 'no-cache', Vary: 'Accept-Encoding' }).type('html');
    if (!anfrage.acceptsEncodings('gzip')) return void antwort.send(seite);
    antwort.set('Content-Encoding', 'gzip').send(await packen(seite));
  });
}
