import { readFile } from 'node:fs/promises';
import type { Box } from '../box.ts';
import { html } from '../gemeinsam/markup.ts';
import { linkcode } from '../vermietung/gemeinsam/link.ts';
import type { Seitendaten } from './gemeinsam/seitendaten.ts';
import { seitentitel } from './gemeinsam/vorgabe.ts';
import { seiteZeichnen } from './gemeinsam/zeichnen/seite.ts';

/** On a legal page the visitor must not see the main page first: only the browser knows the fragment. */
const WARTEN = `<script>if (/^#(impressum|datenschutz)$/.test(location.hash)) document.documentElement.className = 'ws-gleich';</script>`;

/** The built page with the website in it, as visitors and search engines read it before any script runs. */
export function ausgefuellt(vorlage: string, daten: Seitendaten): string {
  const { kennung, markup, merkmale, w, werte } = seiteZeichnen(daten);
  const attribute = Object.entries(merkmale).map(([name, wert]) => html` ${name}="${wert}"`);
  const stil = Object.entries(werte ?? {}).map(([name, wert]) => `${name}:${wert};`);
  const kopf = html`<title>${seitentitel(w, daten.betrieb ?? {})}</title>
<meta name="description" content="${w.texte.unter}">`;
  const anfang = html`<div id="seite" class="ws" data-stand="${kennung}"${attribute} style="${stil.join('')}">`;
  return vorlage
    .replace(/<title>.*?<\/title>\s*<meta name="description"[^>]*>/s, () => kopf.text + WARTEN)
    .replace(/<div id="seite">.*?<\/div>/s, () => `${anfang}${markup}</div>`);
}

/** The operator's website is there with the first answer. The editor's preview gets its own data. */
export function ersteAntwort({
  auslieferung,
  links,
  webseitendaten,
  weiche,
}: Pick<Box, 'auslieferung' | 'links' | 'webseitendaten' | 'weiche'>) {
  weiche.get(['/seite.html', '/seite'], async ({ query }, antwort, weiter) => {
    const datei = auslieferung.seite('seite.html');
    if (!datei || query.vorschau || query.ort) return weiter();
    const vorlage = await readFile(datei, 'utf8');
    const code = linkcode(query.l);
    const link = code ? { ...links.auskunft(code), code } : null;
    const daten = { ...webseitendaten.oeffentlich(), link };
    antwort.set('Cache-Control', 'no-cache').type('html').send(ausgefuellt(vorlage, daten));
  });
}
