/*
 * Answers the phones of guests over HTTP: the state of their film, a new film or name, a print,
 * the film as a zip, and the title picture, icons and manifest of the web app. The code in the
 * address finds the camera, and the guest's id, from the query or the body, finds the film. What a
 * guest may see is decided by the rules of film.ts, and stand turns that into the answer for the
 * page. Guests and their used prints live in the camera object: handlers change it in memory first
 * and then have bestand save it.
 */
import { randomBytes } from 'node:crypto';
import { statSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, alsText, letzterTeil } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nurAnsehen } from '../kern/auslieferung.ts';
import { passtInsZip, type ZipDatei, zipSenden } from '../kern/zip.ts';
import type { Kamerabestand } from './bestand.ts';
import {
  entwicklungVon,
  filmVon,
  inReihenfolge,
  istEntwickelt,
  istFertig,
  nachreichenBis,
  sichtbareVon,
  uebrigVon,
  wartet,
} from './film.ts';
import type { Abzugantwort, Gaststand } from './gemeinsam/kamera.ts';
import { type Einwegkamera, type Schuss, sauber } from './regeln.ts';
import { kamerasymbol, symbolfarben } from './symbol.ts';
import type { Titelbilder } from './titelbild.ts';

const TAG_S = 24 * 60 * 60;
const STUNDE_S = 60 * 60;
/** What the home screens of iPhones want. */
const SYMBOL_PX = 180;
/**
 * Bounds how many films are handed out within ten minutes.
 */
const FILME = { hoechstens: 10, inMs: 10 * 60_000 };
/** Somebody else may have a film that lies about without a shot for so long. */
const UNBENUTZT_MS = 30 * 60_000;

/** The camera whose code stands in the address, however it was typed. */
export function kameraVon({ nachCode }: Kamerabestand, { params }: Request): Einwegkamera {
  // For routes whose refusal carries a text. Those for pictures and the manifest use gesuchte
  // instead and end with a bare 404.
  const kamera = nachCode(params.code);
  if (!kamera) throw new Ablehnung(404, 'Diesen Code gibt es nicht');
  return kamera;
}

/** The guest who asks, as far as the camera knows one; else the empty text. */
export function gastVon({ gaeste }: Einwegkamera, { body, query }: Request): string {
  // The query wins over the body. Anything but lowercase hex digits is removed, so 'AB12' becomes
  // '12', and the rest is cut to 32. Ids from neuerFilm have 24 such digits; another format there
  // would no longer be found here.
  const kennung = alsText(query.gast) || alsText(alsSatz(body).gast);
  const gast = kennung.replace(/[^0-9a-f]/g, '').slice(0, 32);
  return eintrag(gaeste, gast) ? gast : '';
}

/** What guests' phones ask of their camera. The code on the table card lets them in. */
export function gaestekamera(
  {
    app,
    auftraege,
    bilddienst,
    drucker,
    fotos,
    mass,
    sendungen,
    settings,
  }: Pick<
    Box,
    'app' | 'auftraege' | 'bilddienst' | 'drucker' | 'fotos' | 'mass' | 'sendungen' | 'settings'
  >,
  bestand: Kamerabestand,
  titel: Titelbilder,
) {
  const gesuchte = ({ params }: Request) => bestand.nachCode(params.code);

  const sichtbarerFilm = (kamera: Einwegkamera, gast: string) =>
    inReihenfolge(sichtbareVon(kamera, filmVon(kamera, gast)));

  /** The box's own gallery is that of the party that runs now, perhaps not the one of the film. */
  function zeigtAndereFeier({ galerieLink }: Einwegkamera, film: readonly Schuss[]): boolean {
    // The last shot of the film tells its party. Without an entry for it, the running party is
    // assumed and the link stays. The pattern only matches links that end in the box's own gallery
    // page, so a link elsewhere is kept whatever the party.
    const feier = fotos.fotoFeierLesen().get(film.at(-1)?.d ?? '') ?? fotos.feierJetzt();
    return /\/gallery\.html$/.test(galerieLink) && feier !== fotos.feierJetzt();
  }

  function stand(kamera: Einwegkamera, gast: string): Gaststand {
    const { code, enthuellung, titelbild } = kamera;
    // Without a known guest, a shared camera still yields the whole film, while separate films
    // yield the shots whose guest is the empty text.
    const film = filmVon(kamera, gast);
    // This asks about the film as a whole, whereas the pictures below are judged shot by shot.
    // When films develop on the morning after, Friday's shots can already be visible while one
    // from Saturday keeps the whole film undeveloped.
    const entwickelt = istEntwickelt(kamera, film);
    // Whoever has no film yet will shoot today, on one that others may have begun days ago.
    const offen = gast ? film.filter((schuss) => !istFertig(kamera, schuss)) : [];
    // Who also shoots at breakfast sees the pictures of the night first.
    const enthuellenAm = new Date(entwicklungVon(kamera, inReihenfolge(offen).slice(0, 1)));
    // Milliseconds, or 0 when nothing may be added. Both 0 and an hour that has passed become null
    // in the answer, so the page sees a time only while adding is possible.
    const bis = nachreichenBis(kamera, film);
    // A guest without an entry gets no used prints and no name, so the same answer serves somebody
    // who has not taken a film yet.
    const { abzuege = 0, name: gastName = '' } = eintrag(kamera.gaeste, gast) ?? {};
    return {
      code,
      name: kamera.name,
      anlass: kamera.anlass,
      gehaeuse: kamera.gehaeuse,
      farbe: kamera.farbe,
      look: kamera.look,
      sucher: kamera.sucher,
      spulen: kamera.spulen,
      stempel: kamera.stempel,
      video: kamera.video,
      modus: kamera.modus,
      ausloeser: kamera.ausloeser,
      offen: kamera.offen,
      nameFragen: kamera.nameFragen,
      enthuellung,
      ausGalerie: kamera.ausGalerie,
      titelbild: titelbild && `/api/einwegkamera/${code}/titel?v=${encodeURIComponent(titelbild)}`,
      nachreichenBis: bis > Date.now() ? new Date(bis).toISOString() : null,
      uebrig: uebrigVon(kamera, gast),
      enthuellenAm: enthuellung === 'zeit' ? enthuellenAm.toISOString() : null,
      entwickelt,
      gast: gast || null,
      gastName,
      gemacht: film.length,
      bilder: bestand.fotosVon(sichtbarerFilm(kamera, gast)),
      inPruefung: film.filter((s) => wartet(kamera, s) && istFertig(kamera, s)).length,
      alleZahl: entwickelt ? sichtbareVon(kamera).length : null,
      galerieLink: zeigtAndereFeier(kamera, film) ? '' : kamera.galerieLink,
      abzuegeUebrig: Math.max(0, kamera.abzuege - abzuege),
      druckenMoeglich: kamera.abzuege > 0 && drucker.bereit(),
    };
  }

  // Only reads: asking for the state neither creates a film nor uses up anything.
  app.get('/api/einwegkamera/:code', (anfrage, antwort: Response<Gaststand>) => {
    const kamera = kameraVon(bestand, anfrage);
    antwort.json(stand(kamera, gastVon(kamera, anfrage)));
  });

  const filmausgabe = mass.anteil({
    ...FILME,
    text: 'Gerade nehmen viele einen Film. Bitte gleich noch einmal.',
  });

  /** Its guest may still come back with shots from a dead spot, so the film itself stays valid. */
  function vergeben({ bilder, gaeste }: Einwegkamera): number {
    // With 20 films allowed, 18 with shots, one taken 10 minutes ago and one taken 45 minutes ago
    // without a shot count as 19, so one more can go out. The camera may therefore hold more
    // guests than maxGaeste.
    const benutzt = new Set(bilder.map(({ g }) => g));
    return Object.entries(gaeste).filter(
      ([gast, { seit }]) => benutzt.has(gast) || Date.now() - seit < UNBENUTZT_MS,
    ).length;
  }

  function neuerFilm(kamera: Einwegkamera, anfrage: Request, name: string): string {
    // Nothing is awaited between this check and the new entry, so two requests cannot both take
    // the last film. A full camera refuses before the request is counted.
    if (kamera.maxGaeste > 0 && vergeben(kamera) >= kamera.maxGaeste) {
      throw new Ablehnung(400, 'Alle Filme dieser Kamera sind vergeben.');
    }
    filmausgabe.pruefen(anfrage, kamera.code);
    filmausgabe.zaehlen(anfrage, kamera.code);
    // Twelve bytes make 24 hex digits, which pass through gastVon unchanged.
    const gast = randomBytes(12).toString('hex');
    kamera.gaeste[gast] = { name, seit: Date.now(), abzuege: 0 };
    return gast;
  }

  app.post(
    '/api/einwegkamera/:code/gast',
    sendungen.einmal,
    async (anfrage, antwort: Response<Gaststand>) => {
      const kamera = kameraVon(bestand, anfrage);
      const name = sauber(alsSatz(anfrage.body).name, 40);
      const bekannter = gastVon(kamera, anfrage);
      // Read before the name is overwritten, because the way back below needs the former one.
      const hiess = eintrag(kamera.gaeste, bekannter)?.name ?? '';
      const gast = bekannter || neuerFilm(kamera, anfrage, name);
      // This is the entry in the camera itself, not a copy, so setting the name already changes
      // what other requests see.
      const film = kamera.gaeste[gast]!;
      if (name) film.name = name;
      // A known guest who sends no name has changed nothing, and saving is skipped.
      if (name || !bekannter) {
        // Hands over the way back for the change in memory: a known guest gets the former name
        // again, and a new film disappears.
        await bestand.sichern(() => {
          if (bekannter) film.name = hiess;
          else delete kamera.gaeste[gast];
        });
      }
      antwort.json(stand(kamera, gast));
    },
  );

  async function drucken(datei: string) {
    if (!drucker.bereit()) throw new Ablehnung(503, 'An dieser Box ist der Druck aus.');
    // The catch sits inside the function that bedrucken receives, so a printer error has already
    // become a refusal with a readable text when it gets there.
    const abziehen = () =>
      drucker
        .einreihen(() => drucker.printImageFile(datei, settings.printer ?? ''))
        .catch(() => {
          throw new Ablehnung(503, 'Der Drucker antwortet nicht.');
        });
    await auftraege.blaetter.bedrucken(abziehen);
  }

  app.post(
    '/api/einwegkamera/:code/abzug',
    sendungen.einmal,
    async (anfrage, antwort: Response<Abzugantwort>) => {
      const kamera = kameraVon(bestand, anfrage);
      const kennung = gastVon(kamera, anfrage);
      const gast = eintrag(kamera.gaeste, kennung);
      if (!gast) throw new Ablehnung(400, 'Kein Film gefunden');
      // Together with the count further down this keeps the limit, as nothing is awaited in
      // between.
      if (gast.abzuege >= kamera.abzuege) throw new Ablehnung(400, 'Keine Abzüge mehr frei');
      const name = letzterTeil(alsText(alsSatz(anfrage.body).datei));
      // A guest can print only photos of their own, even where the camera is shared and shows
      // everybody's shots. Videos are left out.
      const eigene = kamera.bilder.filter(({ art, g }) => g === kennung && art === 'foto');
      // Searched among the visible shots only, so one that is still hidden gets the same 404 as a
      // name that does not exist.
      const [schuss] = sichtbareVon(kamera, eigene).filter(({ d }) => d === name);
      const datei = schuss && fotos.datei(schuss.d);
      if (!datei) throw new Ablehnung(404, 'Dieses Bild gibt es nicht');
      // Taken off first: a second wish may come while the first one prints.
      gast.abzuege++;
      // With 3 prints allowed and 2 used, the count stands at 3 while this one prints and a
      // further wish is refused. If printing fails, it goes back to 2 and the guest can try again.
      try {
        await drucken(datei);
      } catch (grund) {
        gast.abzuege--;
        throw grund;
      }
      // The print is in the tray, so a failure here is no reason to print again.
      await bestand.sichern().catch(() => {});
      // The operator may have lowered the number of prints in the meantime; the bound keeps the
      // answer from going below 0.
      antwort.json({ ok: true, abzuegeUebrig: Math.max(0, kamera.abzuege - gast.abzuege) });
    },
  );

  app.get('/api/einwegkamera/:code/zip', mass.archiv, async (anfrage, antwort) => {
    const kamera = kameraVon(bestand, anfrage);
    const film = bestand.fotosVon(sichtbarerFilm(kamera, gastVon(kamera, anfrage)));
    // The number comes from the place in the visible film, oldest first. A file that is gone is
    // left out without closing the gap, so bild-01 may be followed by bild-03.
    const eintraege = film.flatMap(({ name }, i): ZipDatei[] => {
      const datei = fotos.datei(name);
      const nummer = String(i + 1).padStart(2, '0');
      const endung = name.slice(name.lastIndexOf('.'));
      return datei
        ? [{ name: `bild-${nummer}${endung}`, datei, groesse: statSync(datei).size }]
        : [];
    });
    if (eintraege.length === 0) throw new Ablehnung(404, 'Noch nichts entwickelt');
    // Checked before sending starts, while a status and a text can still be given.
    if (!passtInsZip(eintraege)) {
      throw new Ablehnung(
        413,
        'Dieser Film ist zu groß für eine Datei. Bitte die Bilder einzeln laden.',
      );
    }
    const dateiname = `film-${kamera.code.toLowerCase()}.zip`;
    await zipSenden(antwort, { was: 'Film', dateiname, eintraege });
  });

  app.get('/api/einwegkamera/:code/titel', (anfrage, antwort) => {
    const kamera = gesuchte(anfrage);
    const datei = kamera && titel.datei(kamera);
    if (!datei) {
      antwort.status(404).end();
      return;
    }
    nurAnsehen(antwort);
    // A day is possible because stand puts the name of the title picture into the address as v, so
    // another picture is fetched under another address.
    antwort.set('Cache-Control', `public, max-age=${TAG_S}`);
    // Switching off cacheControl keeps sendFile from replacing the header set above. Once headers
    // are out, a broken transfer can no longer become a 404.
    antwort.sendFile(basename(datei), { root: dirname(datei), cacheControl: false }, (fehler) => {
      if (fehler && !antwort.headersSent) antwort.status(404).end();
    });
  });

  app.get('/api/einwegkamera/:code/symbol.svg', (anfrage, antwort) => {
    const kamera = gesuchte(anfrage);
    if (!kamera) {
      antwort.status(404).end();
      return;
    }
    // This address carries no version, so a changed colour may take up to an hour to reach a
    // phone.
    antwort.set('Cache-Control', `public, max-age=${STUNDE_S}`).type('image/svg+xml');
    antwort.send(kamerasymbol(symbolfarben(kamera)));
  });

  app.get('/api/einwegkamera/:code/symbol.png', async (anfrage, antwort) => {
    const kamera = gesuchte(anfrage);
    // Without an image service there is nothing to turn the drawing into pixels, so only the SVG
    // remains available.
    if (!kamera || !bilddienst) {
      antwort.status(404).end();
      return;
    }
    const farben = symbolfarben(kamera);
    const bild = await bilddienst.symbol(kamerasymbol(farben), SYMBOL_PX, farben.band);
    // The header is set after the drawing has succeeded, so a failure does not go out with an hour
    // of caching.
    antwort.set('Cache-Control', `public, max-age=${STUNDE_S}`).type('png').send(bild);
  });

  app.get('/api/einwegkamera/:code/manifest.webmanifest', (anfrage, antwort) => {
    const kamera = gesuchte(anfrage);
    if (!kamera) {
      antwort.status(404).end();
      return;
    }
    const { code, name } = kamera;
    // Only an id that the camera knows gets into the start address. It consists of hex digits and
    // needs no encoding; without one, the parameter is left out.
    const gast = gastVon(kamera, anfrage);
    antwort.type('application/manifest+json').send(
      JSON.stringify({
        name,
        short_name: name.slice(0, 12),
        // On an iPhone the icon has a store of its own, and knows the film by its address alone.
        start_url: `/einwegkamera.html?code=${code}${gast && `&gast=${gast}`}`,
        scope: '/einwegkamera.html',
        display: 'standalone',
        // Groups are taken sideways.
        orientation: 'any',
        background_color: '#0e0d10',
        theme_color: symbolfarben(kamera).band,
        icons: [
          {
            src: `/api/einwegkamera/${code}/symbol.svg`,
            sizes: 'any',
            type: 'image/svg+xml',
            purpose: 'any',
          },
        ],
      }),
    );
  });
}
