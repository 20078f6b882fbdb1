/*
 * Puts settings, stock and links together into what visitors read of the web site, and keeps the
 * editor's draft in a JSON file. The public bundle is the base: the open route sends it as it is,
 * and `online` adds hashes by which a code can be checked without being listed. Setting up
 * registers the routes on `app` at once. The draft routes share one file, whose `zeit` serves as
 * its version: `nurWeiter` compares it before a write or a drop, while `entwurfVerwerfen` by
 * itself compares nothing.
 */
import { rmSync } from 'node:fs';
import type { Response } from 'express';
import { finde } from '../anlaesse/gemeinsam/anlaesse.ts';
import type { Box } from '../box.ts';
import { alsSatz, istSatz, rClean } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { eigenerName } from '../marke/gemeinsam/name.ts';
import type { Artikel } from '../vermietung/gemeinsam/artikel.ts';
import { type Link, linkZustand } from '../vermietung/gemeinsam/link.ts';
import { belegungVon } from '../vermietung/kalender.ts';
import { kurzHash, linkOeffentlich } from '../vermietung/links/links.ts';
import type {
  Entwurf,
  Entwurfsantwort,
  Entwurfsspeicherung,
  OnlineBuendel,
  Webseitenbuendel,
} from './gemeinsam/buendel.ts';
import { webseiteSaeubern } from './gemeinsam/webseite.ts';
import { webseitePaketOeffentlich } from './paketkarte.ts';

/** What the operator's web site shows, and what is still being written for it. */
export interface Webseitendaten {
  oeffentlich(): Webseitenbuendel;
  /** For the copy on the web platform. */
  online(): OnlineBuendel;
  /** Names of the pictures that sections and packages show, besides the record's own. */
  webseiteZusatzBilder(): string[];
  /** Drops what is still being written. */
  entwurfVerwerfen(): void;
}

const nachOrder = (a: { order: number }, b: { order: number }) => a.order - b.order;

/**
 * Everything else in an article goes out to visitors, so a new internal field has to be taken out
 * here as well.
 */
const artikelOeffentlich = ({ aktiv: _, order: __, zubuchbar: ___, ...artikel }: Artikel) =>
  artikel;

export function webseitendaten({
  app,
  daten,
  links,
  settings,
  vermietbestand,
  zugang,
}: Pick<
  Box,
  'app' | 'daten' | 'links' | 'settings' | 'vermietbestand' | 'zugang'
>): Webseitendaten {
  // Switched-off sections are included: their occasions and pictures are gathered too.
  const abschnitte = () => settings.webseite?.abschnitte ?? [];
  const gueltigeLinks = () => links.alle().filter((link) => linkZustand(link) === 'gueltig');
  const aktivePakete = () =>
    vermietbestand.pakete
      .lesen()
      .filter(({ active }) => active !== false)
      .sort(nachOrder);

  // Ended links count as well. The same id may come twice; `Object.fromEntries` keeps one entry,
  // and an id unknown to `finde` gets none.
  function anlassInfo(): Webseitenbuendel['anlassInfo'] {
    const ids = [
      ...abschnitte().flatMap((a) => (a.typ === 'anlaesse' ? a.liste : [])),
      ...links.alle().map(({ anlass }) => anlass),
    ];
    return Object.fromEntries(
      ids.flatMap((id) => {
        const anlass = finde(id);
        if (!anlass) return [];
        const { gruppe, name, unterzeile = '' } = anlass;
        return [[id, { name, unterzeile, gruppe }]];
      }),
    );
  }

  // The article list holds those that are both active and bookable, but `webseitePaketOeffentlich`
  // receives all of them, so it can look up the others too. In `betrieb` the `||` lets an empty
  // name fall back to the brand, where `??` would keep it.
  function oeffentlich(): Webseitenbuendel {
    const { brandName, vermietung, webseite } = settings;
    const alleArtikel = vermietbestand.artikel.lesen();
    return {
      artikel: alleArtikel
        .filter(({ aktiv, zubuchbar }) => aktiv && zubuchbar)
        .sort(nachOrder)
        .map(artikelOeffentlich),
      ablauf: {
        prozess: vermietung?.prozess ?? 'anfrage',
        anzahlungProzent: vermietung?.anzahlungProzent ?? 0,
        vorlaufTage: vermietung?.vorlaufTage ?? 0,
      },
      anlassInfo: anlassInfo(),
      rabattcodes: gueltigeLinks().some(({ rabatt }) => rabatt?.code),
      webseite: webseite ?? null,
      betrieb: { name: vermietung?.name || eigenerName(brandName), ort: vermietung?.ort ?? '' },
      pakete: aktivePakete().map((paket) => webseitePaketOeffentlich(paket, alleArtikel)),
      verfuegbar: belegungVon(vermietbestand),
    };
  }

  // Answers without `zugang.requireKey` and to scripts of any origin, so only what every visitor
  // may read belongs in `oeffentlich`.
  app.get('/api/webseite', (_, antwort: Response<Webseitenbuendel>) => {
    antwort.set('Access-Control-Allow-Origin', '*').json(oeffentlich());
  });

  // The blanks come after the spread and so win over it. The prefixes `L:` and `R:` make one word
  // give different hash inputs as link code and as discount code.
  function linkPruef(link: Link): OnlineBuendel['linkPruef'][number] {
    const { rabatt, ...offen } = linkOeffentlich(link);
    return {
      ...offen,
      code: '',
      rabatt: rabatt && { ...rabatt, code: '' },
      h: kurzHash(`L:${link.code}`),
      zustand: linkZustand(link),
    };
  }

  // The draft of the editor

  const datei = daten.pfad('config', 'webseite-entwurf.json');

  const lesen = () => daten.loadJson<Partial<Entwurf>>(datei, {});
  /** Editors name the draft that they go on from; one that another window has written since stays. */
  function nurWeiter(koerper: unknown): void {
    // Without `von` nothing is compared; an empty one stands for "no draft yet". With T1 stored,
    // T1 passes while T0 or '' gets 409; after a drop, '' passes and T1 does not.
    const { von } = alsSatz(koerper);
    if (von !== undefined && von !== (lesen().zeit ?? '')) {
      throw new Ablehnung(409, 'Der Entwurf wurde inzwischen in einem anderen Fenster geändert');
    }
  }

  app.get('/api/webseite/entwurf', zugang.requireKey, (_, antwort: Response<Entwurfsantwort>) => {
    const entwurf = lesen();
    antwort.json({ entwurf: entwurf.webseite ? entwurf : null });
  });
  app.put(
    '/api/webseite/entwurf',
    zugang.requireKey,
    (anfrage, antwort: Response<Entwurfsspeicherung>) => {
      const { betrieb, webseite } = alsSatz(anfrage.body);
      if (!istSatz(webseite)) throw new Ablehnung(400, 'Kein Entwurf');
      // No `await` stands between this check and the writing below, so no other request gets in
      // between.
      nurWeiter(anfrage.body);
      const { name, ort } = alsSatz(betrieb);
      const entwurf: Entwurf = {
        webseite: webseiteSaeubern(webseite),
        betrieb: { name: rClean(name, 60), ort: rClean(ort, 60) },
        zeit: new Date().toISOString(),
      };
      daten.saveJson(datei, entwurf);
      antwort.json({ ok: true, zeit: entwurf.zeit });
    },
  );
  /** At a stretch: another window may store its draft the next moment. */
  function entwurfVerwerfen() {
    // A backup would bring the draft back.
    for (const weg of [`${datei}.bak`, datei]) rmSync(weg, { force: true });
  }
  app.delete('/api/webseite/entwurf', zugang.requireKey, ({ body }, antwort) => {
    nurWeiter(body);
    entwurfVerwerfen();
    antwort.json({ ok: true });
  });

  return {
    oeffentlich,
    entwurfVerwerfen,
    // An ended link stays recognisable by its `zustand`; an ended discount code is simply not in
    // `codePruef`.
    online: () => ({
      ...oeffentlich(),
      linkPruef: links.alle().map(linkPruef),
      codePruef: gueltigeLinks().flatMap(({ rabatt }) =>
        rabatt?.code
          ? [{ h: kurzHash(`R:${rabatt.code}`), art: rabatt.art, wert: rabatt.wert }]
          : [],
      ),
    }),
    webseiteZusatzBilder() {
      const vonAbschnitten = abschnitte().flatMap((a) => [
        ...('bild' in a ? [a.bild] : []),
        ...('bilder' in a ? Object.values(a.bilder) : []),
      ]);
      const vonPaketen = aktivePakete().flatMap(({ bilder = [], optionen = [] }) => [
        ...bilder,
        ...optionen.flatMap(({ wahl }) => wahl.map(({ bild }) => bild)),
      ]);
      // Sections and packages may share a picture, and a choice may have none: 'a.jpg', '',
      // 'a.jpg', 'rot.jpg' become 'a.jpg', 'rot.jpg'.
      return [...new Set([...vonAbschnitten, ...vonPaketen])].filter(Boolean);
    },
  };
}
