/*
 * Registers the Express routes by which the operator creates, changes, develops and deletes
 * cameras, judges shots, sets covers and edits the sales tiers. A request passes the key check
 * first; where its path holds an id, the camera is looked up by it and handed to the stock or to
 * the cover store. Answers that carry a camera are built from it after the change, so they show
 * the new state. The tiers live in a config file of their own, apart from the cameras.
 */
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText, einsVon, letzterTeil } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { kameraansicht } from './ansicht.ts';
import type { Kamerabestand } from './bestand.ts';
import type {
  Aufnahmeansicht,
  Aufnahmeliste,
  Aufnahmezahl,
  Kameraaenderung,
  Kameraliste,
  Stufenliste,
} from './gemeinsam/kamera.ts';
import { type Einwegkamera, type Schuss, stufenAus } from './regeln.ts';
import type { Titelbilder } from './titelbild.ts';

export const zustand = einsVon('ok', 'weg', 'warten');

/**
 * Compares just the last part of the given path, so x/a.jpg finds the shot a.jpg, and a name that
 * the camera does not hold gives undefined.
 */
export const schussVon = ({ bilder }: Einwegkamera, datei: unknown): Schuss | undefined => {
  const name = letzterTeil(alsText(datei));
  return bilder.find(({ d }) => d === name);
};

/** The operator's side: cameras, their shots, and the tiers by which they are sold. */
export function kameraverwaltung(
  { app, daten, zugang }: Pick<Box, 'app' | 'daten' | 'zugang'>,
  bestand: Kamerabestand,
  titel: Titelbilder,
) {
  // Has to stand before the routes below: Express runs handlers in the order of their
  // registration, and a route placed above would answer without the key.
  app.use(['/api/einwegkameras', '/api/einwegkameras-stufen'], zugang.requireKey);
  const gemeinte = ({ params }: Request) => bestand.nachId(params.id);

  app.get('/api/einwegkameras', (_, antwort: Response<Kameraliste>) => {
    antwort.json({ sets: bestand.alle().map(kameraansicht) });
  });

  app.post('/api/einwegkameras', async (anfrage, antwort: Response<Kameraaenderung>) => {
    const kamera = await bestand.anlegen(anfrage.body);
    antwort.json({ ok: true, set: kameraansicht(kamera) });
  });

  app.put('/api/einwegkameras/:id', async (anfrage, antwort: Response<Kameraaenderung>) => {
    const kamera = gemeinte(anfrage);
    await bestand.einstellen(kamera, anfrage.body);
    antwort.json({ ok: true, set: kameraansicht(kamera) });
  });

  app.delete('/api/einwegkameras/:id', async (anfrage, antwort) => {
    const kamera = gemeinte(anfrage);
    await bestand.entfernen(kamera);
    await titel.entfernen(kamera);
    antwort.json({ ok: true });
  });

  app.post(
    '/api/einwegkameras/:id/entwickeln',
    async (anfrage, antwort: Response<Aufnahmezahl>) => {
      antwort.json({ ok: true, anzahl: await bestand.entwickeln(gemeinte(anfrage)) });
    },
  );

  app.get('/api/einwegkameras/:id/bilder', (anfrage, antwort: Response<Aufnahmeliste>) => {
    const { bilder, gaeste } = gemeinte(anfrage);
    const nachNamen = new Map(bilder.map((schuss) => [schuss.d, schuss]));
    // The copy keeps reverse from turning the camera's own list round. The shot recorded last
    // comes first; the lookup by name works because photos are asked for these shots alone.
    const ansichten = bestand.fotosVon([...bilder].reverse()).map((foto): Aufnahmeansicht => {
      const { g, s, t } = nachNamen.get(foto.name)!;
      return { ...foto, gast: g, gastName: gaeste[g]?.name ?? '', status: s, zeit: t };
    });
    antwort.json({ bilder: ansichten });
  });

  app.post('/api/einwegkameras/:id/bild', async (anfrage, antwort) => {
    const kamera = gemeinte(anfrage);
    const { datei, status } = alsSatz(anfrage.body);
    const schuss = schussVon(kamera, datei);
    if (!schuss) throw new Ablehnung(404, 'Diese Aufnahme gibt es nicht');
    const neuer = zustand(status);
    if (!neuer) throw new Ablehnung(400, 'Unbekannter Zustand');
    await bestand.zustaendeSetzen(kamera, new Map([[schuss, neuer]]));
    antwort.json({ ok: true });
  });

  app.post(
    '/api/einwegkameras/:id/alle-freigeben',
    async (anfrage, antwort: Response<Aufnahmezahl>) => {
      antwort.json({ ok: true, anzahl: await bestand.freigeben(gemeinte(anfrage)) });
    },
  );

  // Changes the camera in memory first and hands sichern the way back, a callback that puts the
  // former name in place again.
  function titelbildSetzen(kamera: Einwegkamera, name: string) {
    const bisher = kamera.titelbild;
    kamera.titelbild = name;
    return bestand.sichern(() => {
      kamera.titelbild = bisher;
    });
  }

  app.post(
    '/api/einwegkameras/:id/titelbild',
    async (anfrage, antwort: Response<Kameraaenderung>) => {
      const kamera = gemeinte(anfrage);
      await titelbildSetzen(kamera, await titel.annehmen(kamera, anfrage));
      antwort.json({ ok: true, set: kameraansicht(kamera) });
    },
  );

  app.delete(
    '/api/einwegkameras/:id/titelbild',
    async (anfrage, antwort: Response<Kameraaenderung>) => {
      const kamera = gemeinte(anfrage);
      // The copy keeps the old cover name, which the next step clears in the camera; the picture
      // is removed by that copy, after the empty name was saved.
      const bisher = { ...kamera };
      await titelbildSetzen(kamera, '');
      await titel.entfernen(bisher);
      antwort.json({ ok: true, set: kameraansicht(kamera) });
    },
  );

  const stufendatei = daten.pfad('config', 'einwegkamera-stufen.json');
  app.get('/api/einwegkameras-stufen', (_, antwort: Response<Stufenliste>) => {
    antwort.json({ stufen: stufenAus(daten.loadJson(stufendatei, [])) });
  });
  app.put('/api/einwegkameras-stufen', (anfrage, antwort: Response<Stufenliste & { ok: true }>) => {
    const stufen = stufenAus(alsSatz(anfrage.body).stufen);
    daten.saveJson(stufendatei, stufen);
    antwort.json({ ok: true, stufen });
  });
}
