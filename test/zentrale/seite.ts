/*
 * Draws the central service's web pages and takes in their forms. `seiten` hangs its routes on the
 * app of `z`, and all state stays in `z`: each GET builds its HTML afresh from the collections
 * there. The forms for mood, jobs and tickets change `z` and lead back to `/`, where the change
 * shows. Connecting a booth instead sends settings to that booth and waits for its answer. The
 * small HTML helpers are exported for other pages too.
 */
import express, { type Response } from 'express';
import type { Satz } from '../../src/gemeinsam/pruefen.ts';
import { type Galerie, LAUNEN, type Laune, type Zentrale } from './dienst.ts';

/**
 * The pattern in `text` has to list the same four characters: one missing here would come out as
 * the word "undefined". A single quote stays as it is, so attributes filled through `text` need
 * double quotes.
 */
const ZEICHEN: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
export const text = (wert: unknown) => String(wert ?? '').replace(/[&<>"]/g, (z) => ZEICHEN[z]!);

/**
 * Cells go through `text`, so null gives an empty cell, and objects need turning into strings
 * first, as the job data are. Headings go in as they are. The end tags of rows and cells may be
 * missing, since HTML closes them by itself.
 */
export const tabelle = (kopf: string[], zeilen: unknown[][]) =>
  zeilen.length === 0
    ? '<p>Nothing yet.</p>'
    : `<table><tr>${kopf.map((k) => `<th>${k}`).join('')}${zeilen
        .map((zeile) => `<tr>${zeile.map((feld) => `<td>${text(feld)}`).join('')}`)
        .join('')}</table>`;

const STIL = `body{font:16px/1.5 system-ui;max-width:60rem;margin:2rem auto;padding:0 1rem}
table{border-collapse:collapse;width:100%}th,td{text-align:left;padding:.3rem .6rem;border-bottom:1px solid #ccc;vertical-align:top;overflow-wrap:anywhere}
form{display:flex;gap:.5rem;flex-wrap:wrap;margin:.5rem 0}input,select,button{font:inherit;padding:.3rem .6rem}
img{height:8rem;margin:.2rem}`;

/**
 * Neither argument is escaped here: `inhalt` is markup, and whoever builds it passes foreign
 * values through `text` first.
 */
export const seite = (inhalt: string, titel = 'Central service (stand-in)') =>
  `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${titel}</title><style>${STIL}</style>${inhalt}`;

/**
 * The options carry no `value`, so the browser sends their text, which is the key from `werte`.
 */
export const auswahl = (name: string, werte: object, gewaehlt: string) =>
  `<select name="${name}">${Object.keys(werte)
    .map((wert) => `<option${wert === gewaehlt ? ' selected' : ''}>${wert}</option>`)
    .join('')}</select>`;

/** A booth that runs on this computer lets itself be set up from here. */
export async function boothEinstellen(
  booth: string,
  werte: Satz,
  antwort: Response,
): Promise<void> {
  // A malformed address, a booth that doesn't answer and one that refuses all end in the same 502
  // page, because `new URL` stands inside the `try` too.
  try {
    const ergebnis = await fetch(new URL('/api/settings', booth), {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(werte),
    });
    // `fetch` rejects only when no answer comes. A refusal has to be thrown by hand, with the
    // booth's own words as the message.
    if (!ergebnis.ok) throw new Error(await ergebnis.text());
    antwort.redirect(303, '/');
  } catch (fehler) {
    antwort.status(502).send(seite(`<p>${text((fehler as Error).message)}</p>`));
  }
}

/**
 * QR pictures count neither in the number beside a gallery nor among its images. The order is that
 * in which the map received them, so `slice(-6)` takes the six added last.
 */
const fotos = ({ bilder }: Galerie) => [...bilder.values()].filter(({ art }) => art !== 'qr');
const bilderzeile = (bilder: { url: string }[]) =>
  bilder.map(({ url }) => `<img src="${text(url)}" alt="" loading="lazy">`).join('');

/** What people see and steer: boxes, jobs, galleries, tickets, and the weather of the service. */
export function seiten(z: Zentrale): void {
  const { app } = z;
  // 303 makes the browser fetch `/` with GET, so reloading the page doesn't send the form again.
  const zurueck = (antwort: Response) => antwort.redirect(303, '/');
  // Has to come before the POST routes below, which read their fields from `body`.
  app.use(express.urlencoded());

  // `toReversed` copies, so the last job stands on top while the list in `z` keeps its order. A
  // ticket shows only its last message, or an empty paragraph if it has none.
  app.get('/', (_, antwort) => {
    antwort.send(
      seite(`<h1>Central service (stand-in)</h1>
<form method="post" action="/verbinden"><input name="box" size="30" value="http://localhost:3377"><button>Connect this booth</button></form>
<form method="post" action="/laune"><label>It answers ${auswahl('laune', LAUNEN, z.laune)}</label><button>Change</button></form>
<h2>Boxes</h2>${tabelle(
        ['id', 'last seen', 'event'],
        [...z.boxen.values()].map(({ id, lastSeen, event }) => [id, lastSeen, event]),
      )}
<h2>Jobs</h2>
<form method="post" action="/auftrag"><input name="art" required placeholder="ausloesen"><input name="daten" size="40" placeholder='{"modus":"photo"}'><button>Send</button></form>
${tabelle(
  ['job', 'data', 'state', 'result'],
  z.auftraege.toReversed().map((a) => [a.art, JSON.stringify(a.daten), a.status, a.ergebnis]),
)}
<h2>Galleries</h2>${[...z.galerien.values()]
        .map(
          (g) =>
            `<h3><a href="/galerie/${g.token}">${text(g.event)}</a> (${fotos(g).length})</h3>${bilderzeile(fotos(g).slice(-6))}`,
        )
        .join('')}
<h2>Tickets</h2>${z.tickets
        .map(
          (t) => `<h3>${text(t.id)} ${text(t.subject)}</h3><p>${text(t.messages.at(-1)?.text)}</p>
<form method="post" action="/ticket"><input type="hidden" name="id" value="${t.id}"><input name="text" size="40" required><button>Answer</button></form>`,
        )
        .join('')}`),
    );
  });

  app.get('/galerie/:token', (anfrage, antwort) => {
    const { token } = anfrage.params;
    const gefunden = [...z.galerien.values()].find((g) => g.token === token);
    if (!gefunden) antwort.sendStatus(404);
    else antwort.send(seite(`<h1>${text(gefunden.event)}</h1>${bilderzeile(fotos(gefunden))}`));
  });

  app.get('/support.html', (anfrage, antwort) => {
    const { ticket: id, token } = anfrage.query;
    // Id and token must both fit the same ticket; a right id with a wrong token gets the same 404
    // as an unknown one.
    const ticket = z.tickets.find((t) => t.id === id && t.token === token);
    if (!ticket) antwort.sendStatus(404);
    else {
      // Inside this arrow `text` is the message's field and hides the function of that name;
      // `tabelle` does the escaping.
      const verlauf = ticket.messages.map(({ from, text }) => [from, text]);
      antwort.send(seite(`<h1>${text(ticket.subject)}</h1>${tabelle(['from', 'text'], verlauf)}`));
    }
  });

  app.post('/verbinden', (anfrage, antwort) => {
    const melden = {
      enabled: true,
      url: `${z.basis}/api/box/melden`,
      key: 'PROBE',
      puls: 2,
      fotos: true,
    };
    return boothEinstellen(anfrage.body.box, { melden }, antwort);
  });
  app.post('/laune', (anfrage, antwort) => {
    // `hasOwn` lets only the listed moods in, not inherited names such as `toString`. Anything
    // else leaves the mood unchanged.
    if (Object.hasOwn(LAUNEN, anfrage.body.laune)) z.laune = anfrage.body.laune as Laune;
    zurueck(antwort);
  });
  app.post('/auftrag', (anfrage, antwort) => {
    let daten: Satz;
    try {
      // An empty field counts as `{}`. Broken JSON is answered with 400 before any job is given.
      daten = JSON.parse(anfrage.body.daten || '{}');
    } catch {
      antwort.status(400).send(seite('<p>The data of a job are JSON.</p>'));
      return;
    }
    z.auftragGeben(anfrage.body.art, daten);
    zurueck(antwort);
  });
  app.post('/ticket', (anfrage, antwort) => {
    z.ticketBeantworten(anfrage.body.id, anfrage.body.text);
    zurueck(antwort);
  });
}
