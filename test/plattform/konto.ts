/*
 * Serves the account's website editor from the same `p` and `z` that the platform uses. Saving
 * writes nothing to the site itself: it places a job in `z`, whose state the editor then asks for
 * by id. Switching the site on or off likewise just leaves a wish in `p` for the box's next
 * report, so the state shown here changes once a box has reported. The draft lives in this
 * closure.
 */
import { randomBytes } from 'node:crypto';
import express, { type Express } from 'express';
import { toString as alsQr, toBuffer } from 'qrcode';
import type { Satz } from '../../src/gemeinsam/pruefen.ts';
import type { Zentrale } from '../zentrale/dienst.ts';
import type { Plattform } from './dienst.ts';

const LEER = {
  webseite: {},
  betrieb: { name: '', ort: '' },
  pakete: [],
  verfuegbar: { blocked: [], booked: [] },
};

/** The website editor in the operator's account: it knows what a box sent last, and sends jobs there. */
export function webseitenkonto(app: Express, z: Zentrale, p: Plattform): void {
  let entwurf: Satz | null = null;
  // The site entered last in the map counts as the account's own; there is none until a box has
  // sent content.
  const eigene = () => [...p.seiten].at(-1);
  const adresse = (name: string) => `${z.basis}/s/${name}`;

  const wege = express.Router();
  wege.get('/', (_, antwort) => void antwort.json(eigene()?.[1].stand ?? LEER));
  wege.post('/', ({ body }, antwort) => {
    antwort.json({ auftrag: z.auftragGeben('webseite', body).id });
  });
  wege.get('/auftrag', ({ query }, antwort) => {
    // An unknown id yields neither field, and JSON leaves out what is undefined, so the answer is
    // an empty object.
    const { ergebnis, status } = z.auftraege.find(({ id }) => id === query.id) ?? {};
    antwort.json({ zustand: status, ergebnis });
  });

  wege.get('/entwurf', (_, antwort) => void antwort.json({ entwurf }));
  wege.put('/entwurf', ({ body }, antwort) => {
    const zeit = new Date().toISOString();
    entwurf = { ...body, zeit };
    antwort.json({ ok: true, zeit });
  });
  wege.delete('/entwurf', (_, antwort) => {
    entwurf = null;
    antwort.json({ ok: true });
  });

  wege.get('/links', (_, antwort) => {
    antwort.json({ links: eigene()?.[1].stand?.links ?? [] });
  });

  const online = () => {
    const [name, seite] = eigene() ?? ['', { an: false }];
    return {
      an: seite.an,
      name,
      adresse: name && adresse(name),
      vorschlag: '',
      verbunden: z.boxen.size > 0 || name !== '',
      zuletzt: null,
      fehler: '',
      angenommen: p.anfragen.filter(({ abgeholt }) => abgeholt).length,
      offen: 0,
      zentrale: new URL(z.basis).host,
    };
  };
  wege.get('/online', (_, antwort) => void antwort.json(online()));
  wege.post('/online', ({ body: { an, name } }, antwort) => {
    // Without a boolean `an` this is just a question about the name, which is free when nobody has
    // it or when it belongs to the account's own site.
    if (typeof an !== 'boolean') {
      const frei = [undefined, eigene()?.[1]].includes(p.seiten.get(name));
      antwort.json({ name, frei, adresse: adresse(name), grund: '' });
      return;
    }
    // A new `um` makes this a new wish even with the same name and switch, so it goes out to the
    // box again.
    p.wunsch = { um: new Date().toISOString(), an, name };
    antwort.json({ ...online(), wartet: { adresse: adresse(name) } });
  });

  // From the page, pictures can only go to its own address.
  wege.post('/bild', (_, antwort) => {
    antwort.json({ uploadUrl: `/api/konto/webseite/ablage/b_${randomBytes(6).toString('hex')}` });
  });
  wege.put(
    '/ablage/:id',
    express.raw({ type: () => true, limit: '20mb' }),
    ({ body, headers, params: { id } }, antwort) => {
      z.ablage.set(id, { mime: headers['content-type'] ?? '', bytes: body });
      antwort.json({ file: { url: `${z.basis}/bild/${id}` } });
    },
  );
  app.use('/api/konto/webseite', wege);

  app.get('/api/qr', async ({ query }, antwort) => {
    antwort.type('png').send(await toBuffer(String(query.data), { width: 264 }));
  });
  app.get('/ui/qr.svg', async ({ query }, antwort) => {
    antwort.type('svg').send(await alsQr(String(query.data), { type: 'svg' }));
  });
  // `svg` has to return its text at once, so the request is synchronous: that is the `false` in
  // `open`.
  app.get('/ui/qr.js', (_, antwort) => {
    antwort.type('js').send(`window.VLQR = { svg(text) {
  const frage = new XMLHttpRequest();
  frage.open('GET', '/ui/qr.svg?data=' + encodeURIComponent(text), false);
  frage.send();
  return frage.responseText;
} };`);
  });
}
