/*
 * Joins the parts of the support side and gives them their HTTP routes. Errors from the pages go
 * to the collector, while the pulse, the outgoing reports and the crash watch are set up here.
 * Pulse and watch share one remembered state, which is also where a crash is marked as seen. Apart
 * from the route that takes in page errors, the routes ask for the key.
 */
import { resolve } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { bereinigen } from './bereinigen.ts';
import { type Fehlerpuls, fehlerpuls } from './fehlerpuls.ts';
import type { Datenordner } from './gemeinsam/datenordner.ts';
import { type Aufraeumantwort, KATEGORIEN, type Supportauskunft } from './gemeinsam/meldung.ts';
import { meldungen } from './meldungen.ts';
import { SCHRITTE } from './sammler.ts';
import { supportstand } from './stand.ts';
import { wache } from './wache.ts';

/**
 * The side that sends the pulse uses these two: one supplies the part to send, the other takes the
 * answer.
 */
export interface Support extends Pick<Fehlerpuls, 'pulsTeil'> {
  /** Takes the answer of every pulse that arrived: the network is there, so reports go out too. */
  pulsQuittiert(antwort: unknown): void;
}

type Noetig =
  | 'app'
  | 'daten'
  | 'mass'
  | 'einstellungen'
  | 'plan'
  | 'sammler'
  | 'selbstpflege'
  | 'settings'
  | 'stoerungen'
  | 'leitung'
  | 'umgebung'
  | 'zentralstand'
  | 'zugang';

/** An error on one of the pages, as its catcher describes it. */
function seitenfehler(koerper: unknown) {
  // The body comes from a page and may have any shape, so each field is turned into text or given
  // a fixed fallback before use.
  const f = alsSatz(koerper);
  // Query and fragment are cut off before the length is limited, as they can carry personal
  // values: '/galerie?id=7#x' becomes '/galerie'.
  const seite = alsText(f.seite)
    .replace(/[?#].*$/s, '')
    .slice(0, 80);
  // Not every browser's stack has lines that begin with "at".
  const ort = f.ort ? `\n    at ${alsText(f.ort).slice(0, 200)}` : '';
  return {
    quelle: 'oberflaeche',
    art: f.art === 'versprechen' ? 'versprechen' : 'skript',
    text: seite ? `${seite}: ${alsText(f.text)}` : alsText(f.text),
    stapel: alsText(f.stapel) + ort,
    schritte: Array.isArray(f.schritte)
      ? f.schritte.slice(-SCHRITTE).map((t) => ({ z: '', t: bereinigen(alsText(t), 80), n: 1 }))
      : undefined,
  };
}

/** The operator's way to help: errors told to the central service, and problem reports. */
export function support(box: Pick<Box, Noetig>): Support {
  const { app, daten, einstellungen, mass, sammler, selbstpflege, settings, zugang } = box;
  // One object for all who need it. A second one would be saved to the same file and overwrite
  // what the first remembered.
  const stand = supportstand(box);
  const puls = fehlerpuls(box, stand);
  const post = meldungen(box, puls);
  wache(box, stand);

  // A page caught in an error loop could otherwise flood the collector.
  const fehlermenge = mass.anteil({
    hoechstens: 30,
    inMs: 60_000,
    text: 'Diese Seite hat schon genug Fehler gemeldet.',
  });
  app.post('/api/support/fehler', fehlermenge.jede, (anfrage, antwort) => {
    sammler.erfassen(seitenfehler(anfrage.body));
    antwort.json({ ok: true });
  });

  // The list goes out without stacks, context and steps. A crash appears while it is marked as not
  // seen, and otherwise the field is null.
  app.get('/api/support/stand', zugang.requireKey, (_, antwort: Response<Supportauskunft>) => {
    antwort.json({
      fehlerMelden: settings.support?.fehlerMelden === true,
      verbunden: Boolean(settings.melden.key),
      ...puls.zusammenfassung(),
      eintraege: puls
        .neueste(50)
        .map(({ stapel: _, kontext: __, schritte: ___, ...eintrag }) => eintrag),
      absturz: stand.absturz?.gesehen === false ? stand.absturz : null,
      ausgang: post.wartende(),
      kategorien: KATEGORIEN,
    });
  });

  app.put('/api/support/einstellung', zugang.requireKey, (anfrage, antwort) => {
    const fehlerMelden = anfrage.body?.fehlerMelden;
    // Insists on a real boolean: a text such as 'false' would count as true and switch the
    // reporting on.
    if (typeof fehlerMelden !== 'boolean') throw new Ablehnung(400, 'fehlerMelden fehlt');
    try {
      einstellungen.aendern(() => {
        // Spreads the old block first, so other support settings survive the change.
        settings.support = { ...settings.support, fehlerMelden };
      });
    } catch {
      throw new Ablehnung(500, 'Einstellung nicht gespeichert');
    }
    // Noted after the save, so a change that failed leaves no step behind.
    sammler.schritt(`Fehler melden ${fehlerMelden ? 'an' : 'aus'}`);
    antwort.json({ ok: true, fehlerMelden });
  });

  app.get('/api/support/datenordner', zugang.requireKey, (_, antwort: Response<Datenordner>) => {
    antwort.json({ ordner: resolve(daten.ordner) });
  });

  // Waits for the save before answering, so that the crash does not show up again after a restart.
  // Without a crash there is nothing to write, and the answer is the same.
  app.post('/api/support/absturz-gesehen', zugang.requireKey, async (_, antwort) => {
    if (stand.absturz) {
      stand.absturz.gesehen = true;
      await stand.sichern();
    }
    antwort.json({ ok: true });
  });

  app.get('/api/support/vorschau', zugang.requireKey, (_, antwort) => {
    antwort.type('json').send(puls.protokoll());
  });

  app.post(
    '/api/support/aufraeumen',
    zugang.requireKey,
    async (_, antwort: Response<Aufraeumantwort>) => {
      // A failed cleaning counts as 0 MB, and the free space is still measured and reported.
      const befreitMB = await selbstpflege.restlosAufraeumen().catch(() => 0);
      antwort.json({ ok: true, befreitMB, freiMB: await sammler.platzMessen() });
    },
  );

  return {
    pulsTeil: puls.pulsTeil,
    // Waiting reports are sent without being awaited and their failure is swallowed, so a stuck
    // report cannot keep the pulse from being acknowledged.
    pulsQuittiert(antwort) {
      post.ausgangAbarbeiten().catch(() => {});
      puls.quittiert(antwort);
    },
  };
}
