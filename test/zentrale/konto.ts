/*
 * Starts a second HTTP server, the web account, on top of a running central service. Parties live
 * in `feiern`; sending one places a 'projekt' order in the central service, where the booth
 * fetches it. The state of a transfer is not stored but worked out at each request from the orders
 * and booths in `z`. Registration order counts: body parser, sign-in with its moods, the routes,
 * the catch-all of `/api`, and last the static pages.
 */
import { randomBytes } from 'node:crypto';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import express, { type RequestHandler } from 'express';
import { alsSatz, type Satz } from '../../src/gemeinsam/pruefen.ts';
import type { Plattform } from '../plattform/dienst.ts';
import { webseitenkonto } from '../plattform/konto.ts';
import { type Anmeldung, anmeldung, seitenHier } from './anmeldung.ts';
import type { Zentrale } from './dienst.ts';
import { type Webwirt, webwirt } from './webwirt.ts';

interface Feier extends Satz {
  id: string;
  name: string;
  /** Changes with everything that a box gets. */
  stand: string;
  geaendert: string;
  eingerichtet?: boolean;
}

/** The operator's web account: the same pages as on a box, and parties that travel to the boxes. */
export interface Konto {
  readonly basis: string;
  readonly anmeldung: Anmeldung;
  /** Below `/wirt`: where the publisher's staff sign in and keep the releases. */
  readonly wirt: Webwirt;
  readonly feiern: Map<string, Feier>;
  anlegen(angaben: Satz): Feier;
  beenden(): void;
}

const kennung = () => randomBytes(4).toString('hex');

/** Keeps everything in memory. Its boxes are those of the central service, whatever their key. */
export async function konto(
  z: Zentrale,
  { port = 0, webseiten }: { port?: number; webseiten?: Plattform } = {},
): Promise<Konto> {
  const app = express().disable('x-powered-by');
  const server = createServer(app);
  await new Promise<void>((offen, fehler) => {
    server.once('error', fehler).listen(port, '127.0.0.1', offen);
  });
  const basis = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const feiern = new Map<string, Feier>();
  // Creates a party or changes one. Later entries win, and `id`, `stand` and `geaendert` come last
  // so that `angaben` cannot set them. It stores a new object instead of changing the old one:
  // orders already placed keep the party as it was sent, which `uebertragung` relies on to notice
  // changes.
  const ablegen = (angaben: Satz, id = `kp_${kennung()}`) => {
    const bisher = feiern.get(id);
    const feier = {
      name: 'Feier',
      ...bisher,
      ...angaben,
      // The dialog sends only what it changes.
      einstellungen: { ...alsSatz(bisher?.einstellungen), ...alsSatz(angaben.einstellungen) },
      id,
      stand: kennung(),
      geaendert: new Date().toISOString(),
    };
    feiern.set(id, feier);
    return feier;
  };

  const verbunden = (lastSeen: string) => Date.now() - Date.parse(lastSeen) < 2 * 60_000;
  const boxen = () =>
    [...z.boxen.values()].map(({ id, name, lastSeen }) => ({
      id,
      name,
      lastSeen,
      verbunden: verbunden(lastSeen),
    }));

  // Orders are appended, so the last match is the newest. An earlier failure no longer counts once
  // the party has been sent again.
  const auftragFuer = (feier: Feier, box: string) =>
    z.auftraege.findLast(
      ({ art, box: ziel, daten }) =>
        art === 'projekt' && ziel === box && (daten.projekt as Feier).id === feier.id,
    );

  function uebertragung(feier: Feier, box: ReturnType<typeof boxen>[number]) {
    const auftrag = auftragFuer(feier, box.id);
    // Filled by the booth's pulse; without it the party counts as not activated.
    const gemeldet = z.boxen.get(box.id)?.projekte as { id: string; aktiv: boolean }[] | undefined;
    const angekommen = auftrag?.status === 'erledigt';
    const aktuell = (auftrag?.daten.projekt as Feier | undefined)?.stand === feier.stand;
    // 'erledigt' is missing here, so a delivered order is judged by `stand` below. Sent and
    // confirmed gives 'synchron'; after a change the party has a new `stand` while the order still
    // holds the old one, which gives 'veraltet'. Without any order it is 'nie'.
    const zustand = { offen: 'laeuft', ausgeliefert: 'laeuft', fehler: 'fehler' }[
      auftrag?.status as string
    ];
    return {
      box,
      zustand: zustand ?? (angekommen ? (aktuell ? 'synchron' : 'veraltet') : 'nie'),
      fortschritt: { offen: 10, ausgeliefert: 60, erledigt: 100, fehler: 60 }[
        auftrag?.status ?? 'offen'
      ],
      letzteUebertragung: angekommen ? auftrag.erstellt : null,
      aktiviert: gemeldet?.some(({ id, aktiv }) => aktiv && id === feier.id) ?? false,
      auftrag: auftrag && { ergebnis: auftrag.ergebnis },
    };
  }

  // Lists leave out `einstellungen`; the address of a single party has them. `aufBox` is also true
  // for an outdated copy.
  const oeffentlich = ({ einstellungen: _, ...feier }: Feier) => ({
    ...feier,
    ablauf: { aufBox: boxen().some(({ id }) => auftragFuer(feier, id)?.status === 'erledigt') },
  });

  const mitFeier: RequestHandler<{ id: string }> = (anfrage, antwort, weiter) => {
    if (feiern.has(anfrage.params.id)) weiter();
    else antwort.status(404).json({ error: 'Diese Feier gibt es im Konto nicht' });
  };
  const mitNamen: RequestHandler = (anfrage, antwort, weiter) => {
    if (anfrage.body?.name) weiter();
    else antwort.status(400).json({ error: 'Die Feier braucht einen Namen' });
  };

  app.use('/api', express.json({ limit: '2mb' }));
  const angemeldet = anmeldung(app);
  const { wege, wirt } = webwirt(basis);
  app.use('/wirt', wege);
  // Has to come before the static files, which would otherwise answer `/anmelden.html` with the
  // unchanged page.
  seitenHier(app, basis);
  if (webseiten) webseitenkonto(app, z, webseiten);
  app.get('/api/boxes', (_, antwort) => void antwort.json(boxen()));
  app.get('/api/projekte', (_, antwort) => {
    antwort.json({ projekte: [...feiern.values()].map(oeffentlich) });
  });
  app.post('/api/projekte', mitNamen, (anfrage, antwort) => {
    const { ausProjekt, ...angaben } = anfrage.body;
    // An unknown `ausProjekt` counts as an empty model. The booking is not copied, and the model's
    // id gives way to a new one because `ablegen` is called without an id.
    const { buchung: _, ...vorbild }: Partial<Feier> = feiern.get(ausProjekt) ?? {};
    antwort.json({ projekt: ablegen({ ...vorbild, ...angaben }) });
  });
  app.get('/api/projekte/:id', mitFeier, (anfrage, antwort) => {
    antwort.json(feiern.get(anfrage.params.id));
  });
  app.put('/api/projekte/:id', mitFeier, mitNamen, (anfrage, antwort) => {
    // Each save marks the party as set up, whatever the body says about it.
    antwort.json({ projekt: ablegen({ ...anfrage.body, eingerichtet: true }, anfrage.params.id) });
  });
  app.delete('/api/projekte/:id', mitFeier, (anfrage, antwort) => {
    // Orders already placed stay in the central service and can still reach their booths.
    feiern.delete(anfrage.params.id);
    antwort.json({ ok: true });
  });
  app.post('/api/projekte/:id/uebertragen', mitFeier, (anfrage, antwort) => {
    const { boxen: ziel, aktivieren } = anfrage.body;
    const projekt = feiern.get(anfrage.params.id);
    // 'alle' means the booths known at this moment; one that reports later gets nothing. An
    // unknown id in a list gets a reason in the answer while the others are still served.
    const ids: string[] = ziel === 'alle' ? [...z.boxen.keys()] : ziel;
    antwort.json({
      auftraege: ids.map((box) =>
        z.boxen.has(box)
          ? { box, auftrag: z.auftragGeben('projekt', { projekt, aktivieren }, box).id }
          : { box, grund: 'Diese Box gehört nicht zu diesem Konto' },
      ),
    });
  });
  app.get('/api/projekte/:id/sync', mitFeier, (anfrage, antwort) => {
    const feier = feiern.get(anfrage.params.id)!;
    antwort.json({ boxen: boxen().map((box) => uebertragung(feier, box)) });
  });
  // Ends `/api` here, so an unknown address gets JSON instead of falling through to the static
  // files.
  app.use('/api', (_, antwort) => void antwort.status(404).json({ error: 'Nicht gefunden' }));
  app.use(express.static(resolve('dist/public'), { extensions: ['html'] }));

  return {
    basis,
    anmeldung: angemeldet,
    wirt,
    feiern,
    anlegen: ablegen,
    // Stops only the account; the central service has to be ended by itself.
    beenden() {
      server.close();
      server.closeAllConnections();
    },
  };
}
