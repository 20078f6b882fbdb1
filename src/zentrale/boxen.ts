/*
 * Keeps the operator's list of boxes in one JSON file and offers it over three key-protected
 * routes for reading, adding and removing. Each change reads the whole list through `boxesList`
 * and writes a new one with `speichern`; nothing is cached in between. The box itself is the entry
 * 'self', whose address and event are worked out for each answer.
 */
import { randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, beschriftung } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Boxantwort, Flottenbox } from './gemeinsam/boxen.ts';

export interface Boxenliste {
  boxesList(): Flottenbox[];
  speichern(liste: Flottenbox[]): void;
}

export function boxenliste({
  app,
  daten,
  einstellungen,
  adressen,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'einstellungen' | 'adressen' | 'zugang'>): Boxenliste {
  const datei = daten.pfad('config', 'boxes.json');
  const speichern = (liste: Flottenbox[]) => daten.saveJson(datei, liste);

  // Anything but an array, such as a missing file, is replaced by a list holding just this box. If
  // saving that fails, the next call builds it anew, with a new `created`.
  function boxesList(): Flottenbox[] {
    const liste = daten.loadJson<Flottenbox[] | null>(datei, null);
    if (Array.isArray(liste)) return liste;
    const created = new Date().toISOString();
    const neu = [{ id: 'self', name: 'Diese Box', url: '', note: 'Dieses Gerät', created }];
    try {
      speichern(neu);
    } catch {
      // The list can be read on a full disk too.
    }
    return neu;
  }

  app.get('/api/boxes', zugang.requireKey, (_, antwort: Response<Flottenbox[]>) => {
    const event = einstellungen.eventName || einstellungen.wirksam().eventName;
    antwort.json(
      boxesList().map((eintrag) =>
        eintrag.id === 'self'
          ? { ...eintrag, url: adressen.baseUrl(), event }
          : { ...eintrag, event: eintrag.event ?? '' },
      ),
    );
  });

  app.post('/api/boxes', zugang.requireKey, (anfrage, antwort: Response<Boxantwort>) => {
    const { event, name, note, url } = alsSatz(anfrage.body);
    const box: Flottenbox = {
      id: `box_${randomBytes(3).toString('hex')}`,
      name: beschriftung(60, 'Neue Box')(name),
      url: beschriftung(200)(url).replace(/\/$/, ''),
      event: beschriftung(80)(event),
      note: beschriftung(100)(note),
      created: new Date().toISOString(),
    };
    speichern([...boxesList(), box]);
    antwort.json({ ok: true, box });
  });

  app.delete('/api/boxes/:id', zugang.requireKey, (anfrage, antwort) => {
    const { id } = anfrage.params;
    if (id === 'self') throw new Ablehnung(400, 'Diese Box lässt sich nicht entfernen');
    // An unknown id leaves the entries as they are and is still answered with ok, so removing
    // twice does no harm.
    speichern(boxesList().filter((eintrag) => eintrag.id !== id));
    antwort.json({ ok: true });
  });

  return { boxesList, speichern };
}
