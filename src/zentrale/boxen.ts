import { randomBytes } from 'node:crypto';
import type { Box } from '../box.ts';
import { alsSatz, beschriftung } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';

/** One of the operator's booths, as this box lists them. */
export interface BoxEintrag {
  /** `self` for this box. */
  id: string;
  name: string;
  url: string;
  event?: string;
  note: string;
  created: string;
}

export interface Boxenliste {
  boxesList(): BoxEintrag[];
  speichern(liste: BoxEintrag[]): void;
}

export function boxenliste({
  app,
  daten,
  settings,
  adressen,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'settings' | 'adressen' | 'zugang'>): Boxenliste {
  const datei = daten.pfad('config', 'boxes.json');
  const speichern = (liste: BoxEintrag[]) => daten.saveJson(datei, liste);

  function boxesList(): BoxEintrag[] {
    const liste = daten.loadJson<BoxEintrag[] | null>(datei, null);
    if (liste) return liste;
    const created = new Date().toISOString();
    const neu = [{ id: 'self', name: 'Diese Box', url: '', note: 'Dieses Gerät', created }];
    try {
      speichern(neu);
    } catch {
      // The list can be read on a full disk too.
    }
    return neu;
  }

  app.get('/api/boxes', zugang.requireKey, (_, antwort) => {
    antwort.json(
      boxesList().map((eintrag) =>
        eintrag.id === 'self'
          ? { ...eintrag, url: adressen.baseUrl(), event: settings.eventName }
          : { ...eintrag, event: eintrag.event ?? '' },
      ),
    );
  });

  app.post('/api/boxes', zugang.requireKey, (anfrage, antwort) => {
    const { event, name, note, url } = alsSatz(anfrage.body);
    const box: BoxEintrag = {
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
    speichern(boxesList().filter((eintrag) => eintrag.id !== id));
    antwort.json({ ok: true });
  });

  return { boxesList, speichern };
}
