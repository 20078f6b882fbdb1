/*
 * Keeps the list of paper rolls in one JSON file and works out what is left on each. No print is
 * written to a roll: the active one remembers the total print counter from when it was loaded, and
 * its consumption is the difference to the counter now. When another roll becomes active, the old
 * one's difference is frozen and the new one counts on. The changing routes need the key, go
 * through one read-change-save function and answer with the whole list; reading needs no key.
 */
import { randomBytes } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { anzahl, beschriftung } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { type Papierstand, type Rolle, type Rollenstand, testsVon } from './gemeinsam/papier.ts';

export interface Papier {
  /** Books test sheets that came out of the printer. Never throws: they are printed. */
  uxdTestGedruckt(blatt: number): void;
}

/** Every guest print is taken off the roll that was loaded last, so nobody books consumption. */
export function papier({
  app,
  daten,
  statistik,
  zugang,
}: Pick<Box, 'app' | 'daten' | 'statistik' | 'zugang'>): Papier {
  const datei = daten.pfad('config', 'papier.json');
  const { druckeGesamt } = statistik;

  function lesen(): Rolle[] {
    const rollen = daten.loadJson<unknown>(datei, []);
    // Anything but an array counts as no rolls; the entries themselves are not checked.
    return Array.isArray(rollen) ? rollen : [];
  }

  // The roll not marked empty with the latest eingelegt, or undefined if there is none. ISO times
  // in UTC compare correctly as text; on a tie the one earlier in the list stays.
  function aktiveVon(rollen: readonly Rolle[]): Rolle | undefined {
    return rollen
      .filter((rolle) => !rolle.leer)
      .reduce<Rolle | undefined>(
        (neueste, rolle) => (neueste && neueste.eingelegt >= rolle.eingelegt ? neueste : rolle),
        undefined,
      );
  }

  // Loaded at 1000 and now at 1200 makes 200 prints. A counter that has fallen below its old value
  // gives 0, not a negative number.
  const automatisch = (rolle: Rolle) => Math.max(0, druckeGesamt() - rolle.zaehlerBeimEinlegen);

  /** The active roll stops counting; what it has printed so far stays. */
  function anhalten(rolle: Rolle | undefined) {
    if (rolle) rolle.automatischBisWechsel = automatisch(rolle);
  }

  /** A reserve roll counts on from where it stood, without the prints of the rolls since then. */
  function weiterzaehlen(rolle: Rolle | undefined) {
    if (rolle?.automatischBisWechsel === undefined) return;
    // Frozen at 120 with the counter now at 900, it is set to 780, so automatisch gives 120 again
    // and grows from there.
    rolle.zaehlerBeimEinlegen = druckeGesamt() - rolle.automatischBisWechsel;
    delete rolle.automatischBisWechsel;
  }

  /** Changes the rolls, whichever of them is the active one afterwards. */
  function aendern(schritt: (rollen: Rolle[]) => Rolle[]) {
    // The active roll must be found before schritt runs, because schritt may change the same
    // objects in place. It must also hand those objects on: the comparison below is by identity,
    // and copies would look like a change of roll. If schritt throws, nothing is saved.
    const vorher = lesen();
    const aktiv = aktiveVon(vorher);
    const rollen = schritt(vorher);
    const jetzt = aktiveVon(rollen);
    if (jetzt !== aktiv) {
      anhalten(aktiv);
      weiterzaehlen(jetzt);
    }
    daten.saveJson(datei, rollen);
    return { ok: true, rollen: liste(rollen) };
  }

  function liste(rollen = lesen()): Rollenstand[] {
    const aktiv = aktiveVon(rollen);
    return rollen.map((rolle) => {
      const gezaehlt = rolle === aktiv ? automatisch(rolle) : (rolle.automatischBisWechsel ?? 0);
      const verbraucht = gezaehlt + rolle.nachgetragen + testsVon(rolle);
      return {
        ...rolle,
        aktiv: rolle === aktiv,
        automatisch: gezaehlt,
        verbraucht,
        uebrig: Math.max(0, rolle.nenn - verbraucht),
      };
    });
  }

  app.get('/api/papier', (_, antwort: Response<Papierstand>) => {
    antwort.json({ rollen: liste(), druckeGesamt: druckeGesamt() });
  });

  app.post('/api/papier', zugang.requireKey, (anfrage, antwort) => {
    const { nenn, drucker, format, charge, tests } = anfrage.body ?? {};
    // Refuses an amount that is absent, zero or not a number.
    if (!Number.parseInt(String(nenn), 10)) throw new Ablehnung(400, 'Nennmenge fehlt');
    const neu: Rolle = {
      id: `rolle_${randomBytes(3).toString('hex')}`,
      drucker: beschriftung(60)(drucker),
      format: beschriftung(40)(format),
      charge: beschriftung(40)(charge),
      nenn: anzahl(1, 5000)(nenn),
      tests: anzahl(0, 50)(tests),
      nachgetragen: 0,
      zaehlerBeimEinlegen: druckeGesamt(),
      eingelegt: new Date().toISOString(),
      leer: false,
    };
    antwort.json(aendern((rollen) => [...rollen, neu]));
  });

  app.post('/api/papier/:id', zugang.requireKey, (anfrage, antwort) => {
    const { nachtragen, test, leer } = anfrage.body ?? {};
    // Adds a rounded number, which may be negative to correct an entry, but does not go below 0. A
    // value of another type leaves the old one.
    const plus = (alt: number, wert: unknown) =>
      typeof wert === 'number' ? Math.max(0, alt + Math.round(wert)) : alt;
    antwort.json(
      aendern((rollen) => {
        const rolle = rollen.find(({ id }) => id === anfrage.params.id);
        if (!rolle) throw new Ablehnung(404, 'Rolle nicht gefunden');
        rolle.nachgetragen = plus(rolle.nachgetragen, nachtragen);
        rolle.tests = plus(rolle.tests, test);
        // false puts an empty roll back into use, and it may become the active one again.
        if (typeof leer === 'boolean') rolle.leer = leer;
        return rollen;
      }),
    );
  });

  app.delete('/api/papier/:id', zugang.requireKey, (anfrage, antwort) => {
    // An unknown id removes nothing and is still answered with the list. If the active roll goes,
    // the newest one left in use counts on.
    antwort.json(aendern((rollen) => rollen.filter(({ id }) => id !== anfrage.params.id)));
  });

  return {
    uxdTestGedruckt(blatt) {
      try {
        const rollen = lesen();
        const rolle = aktiveVon(rollen);
        if (!rolle) return;
        // Saved without aendern, since a test sheet cannot change which roll is active.
        rolle.testGedruckt = (rolle.testGedruckt ?? 0) + blatt;
        daten.saveJson(datei, rollen);
      } catch {}
    },
  };
}
