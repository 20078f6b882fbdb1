/*
 * Plays the web platform on the central service's own app. A box reports its website, links and
 * progress in steps; `abgleichen` writes them into `p` and gives back new requests, link counts
 * and the operator's wish. The visitor routes read the same `p`: `datenFuer` decides whether a
 * site is shown, and the form adds requests that the box's next report collects. All of this state
 * lives in memory.
 */
import { randomBytes } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import express, { type Request, type Response } from 'express';
import { alsSatz, alsText, type Satz } from '../../src/gemeinsam/pruefen.ts';
import { kurzHash } from '../../src/vermietung/links/links.ts';
import { ausgefuellt } from '../../src/webseite/erste-antwort.ts';
import type { OnlineBuendel } from '../../src/webseite/gemeinsam/buendel.ts';
import type { Anfragestand, Seitendaten } from '../../src/webseite/gemeinsam/seitendaten.ts';
import type { Zentrale } from '../zentrale/dienst.ts';

export interface Seite {
  /** The operator whose website it is. */
  key: string;
  an: boolean;
  /** What a box sent last. */
  stand?: OnlineBuendel & { bildAdressen: Record<string, string>; links: Satz[] };
  aufrufe: Record<string, number>;
}

export interface Webanfrage extends Satz {
  id: string;
  key: string;
  seite: string;
  /** Opens the page on which the customer sees how things stand. */
  zugang: string;
  /**
   * Set once the box names this id as collected; until then each report hands the request out
   * again, so a lost answer loses no request.
   */
  abgeholt: boolean;
  stand: Anfragestand;
}

/** The web platform that shows operators' websites, as a part of the central service. */
export interface Plattform {
  /** By the name in their address. */
  readonly seiten: Map<string, Seite>;
  readonly anfragen: Webanfrage[];
  /** What the operator has switched in the account; boxes fulfil it. */
  wunsch: { um: string; an: boolean; name: string } | null;
  /** Runs when a request has been worked off; answers whether the box never hears of that. */
  verschluckt: (schritt: Satz) => boolean | Promise<boolean>;
  /** A customer sends the form of a website. */
  anfrageStellen(seite: string, felder: Satz): Webanfrage;
}

const kennung = (vorsatz: string) => vorsatz + randomBytes(6).toString('hex');

export function plattform(z: Zentrale): Plattform {
  const { app, basis } = z;
  const p: Plattform = {
    seiten: new Map(),
    anfragen: [],
    wunsch: null,
    verschluckt: () => false,
    anfrageStellen(seite, felder) {
      const anfrage: Webanfrage = {
        ...felder,
        id: kennung('wa_'),
        key: p.seiten.get(seite)?.key ?? '',
        seite,
        zugang: kennung(''),
        angelegt: new Date().toISOString(),
        abgeholt: false,
        stand: {
          status: 'angefragt',
          datum: alsText(felder.date),
          vorname: alsText(felder.name).split(' ')[0],
        },
      };
      p.anfragen.push(anfrage);
      return anfrage;
    },
  };
  const adresse = (name: string) => `${basis}/s/${name}`;
  // A name that nobody has falls back to the asking key and so counts as free; the owner's own
  // name does too.
  const vergeben = (name: string, key: string) => (p.seiten.get(name)?.key ?? key) !== key;

  // What boxes ask

  function abgleichen(schritt: Satz): Satz {
    const { abgeholt, alterName, an, cockpitOnlineUebernommen, stand, stati } = schritt;
    const [key, name] = [alsText(schritt.key), alsText(schritt.name)];
    const vorher = p.seiten.get(alsText(alterName));
    if (vorher?.key === key) p.seiten.delete(alsText(alterName));
    // A known name keeps its object. After a change of name, a new one takes over `stand` and
    // `aufrufe` from the old entry, so link counts survive the move.
    const seite = p.seiten.get(name) ?? { key, aufrufe: {}, ...vorher, an: false };
    seite.an = an === true;
    if (stand) seite.stand = stand as Seite['stand'];
    // Until a box has sent content, its name is not stored and stays free for others.
    if (seite.stand) p.seiten.set(name, seite);

    // `filter` makes a list of its own, so removing from `p.anfragen` inside the loop skips no
    // request.
    const eigene = p.anfragen.filter((anfrage) => anfrage.key === key);
    for (const anfrage of eigene) {
      if ((abgeholt as string[]).includes(anfrage.id)) anfrage.abgeholt = true;
      const neu = (stati as Satz[]).find(({ id }) => id === anfrage.id);
      if (neu?.weg) p.anfragen.splice(p.anfragen.indexOf(anfrage), 1);
      else if (neu) Object.assign(anfrage.stand, neu);
    }
    // The wish goes along with each report until the box sends its `um` back as
    // `cockpitOnlineUebernommen`; from then on the answer holds null. Status ids are confirmed
    // whether or not a request matched them.
    return {
      stati: (stati as Satz[]).map(({ id }) => id),
      adresse: adresse(name),
      aufrufe: seite.aufrufe,
      anfragen: eigene
        .filter((anfrage) => !anfrage.abgeholt)
        .map(
          ({ abgeholt: _, key: __, seite: ___, stand: ____, zugang: _____, ...felder }) => felder,
        ),
      cockpitOnline: p.wunsch?.um === cockpitOnlineUebernommen ? null : p.wunsch,
    };
  }

  app.post('/api/box/webseite', async (anfrage, antwort) => {
    const schritt = alsSatz(anfrage.body);
    const [key, name] = [alsText(schritt.key), alsText(schritt.name)];
    const belegt = name !== '' && vergeben(name, key);
    const grund = belegt ? `${name} gehört schon jemand anderem.` : '';
    let ergebnis: Satz;
    if (schritt.schritt === 'bild')
      ergebnis = { uploadUrl: `${basis}/api/ablage/${kennung('b_')}` };
    else if (schritt.schritt === 'pruefen') {
      ergebnis = { name, frei: !belegt, adresse: adresse(name), grund };
    } else if (belegt) return void antwort.status(409).json({ error: grund });
    else ergebnis = abgleichen(schritt);
    // The step has already taken effect here: when its answer is swallowed, the box sees a broken
    // connection although its data is stored.
    if (await p.verschluckt(schritt)) anfrage.socket.destroy();
    else antwort.json(ergebnis);
  });

  // What visitors see

  function datenFuer(name: string, zugang?: unknown): Seitendaten | undefined {
    const { an, stand } = p.seiten.get(name) ?? {};
    const anfrage = p.anfragen.find((a) => zugang && a.zugang === zugang);
    // A site that is switched off stays open to a customer whose code fits a request, so they can
    // still see how things stand; without content nobody sees it.
    if (!stand || !(an || anfrage)) return undefined;
    return {
      ...stand,
      // Pages take pictures from encrypted addresses alone; a stand-in has none.
      bildAdressen: undefined,
      anfrageUrl: `/s/${name}/anfrage`,
      seitenUrl: `/s/${name}`,
      ...(anfrage && { anfrageStand: anfrage.stand }),
    };
  }
  /** The page's own requests say from which website they come. */
  function vonSeite({ headers }: Request): { name: string; zugang: string | null } {
    // From `/s/anna/anfrage?z=12` the path splits into '', 's', 'anna' and 'anfrage', which gives
    // the name `anna` and the code `12`. Without a referer, the service's own address gives `URL`
    // something to parse.
    const { pathname, searchParams } = new URL(headers.referer ?? basis);
    return { name: pathname.split('/')[2] ?? '', zugang: searchParams.get('z') };
  }

  function zeigen(antwort: Response, daten: Seitendaten | undefined) {
    if (!daten) return void antwort.status(404).send('Diese Seite gibt es nicht.');
    antwort.send(ausgefuellt(readFileSync(resolve('dist/public/seite.html'), 'utf8'), daten));
  }
  app.get('/s/:name', ({ params }, antwort) => zeigen(antwort, datenFuer(params.name)));
  app.get('/s/:name/anfrage', ({ params, query }, antwort) =>
    zeigen(antwort, datenFuer(params.name, query.z)),
  );
  app.post('/s/:name/anfrage', express.json(), ({ body, params }, antwort) => {
    const { name } = params;
    // Asked without a code, so a site has to be switched on to take new requests.
    if (!datenFuer(name)) return void antwort.status(404).json({ error: 'Nicht gefunden' });
    const { zugang } = p.anfrageStellen(name, body);
    antwort.json({ anfrage: { statusUrl: `/s/${name}/anfrage?z=${zugang}` } });
  });
  app.get('/api/webseite', (anfrage, antwort) => {
    const { name, zugang } = vonSeite(anfrage);
    antwort.json(datenFuer(name, zugang) ?? null);
  });
  app.get('/eigene-bilder/:datei', (anfrage, antwort) => {
    const { bildAdressen = {} } = p.seiten.get(vonSeite(anfrage).name)?.stand ?? {};
    const bild = bildAdressen[anfrage.params.datei];
    if (bild) antwort.redirect(bild);
    else antwort.sendStatus(404);
  });
  app.get('/api/links/:code/oeffentlich', (anfrage, antwort) => {
    const seite = p.seiten.get(vonSeite(anfrage).name);
    // The box's list holds hashes, so the visited code is hashed before comparing. The hash is
    // also the key of the count, which goes back to the box in `abgleichen`.
    const h = kurzHash(`L:${anfrage.params.code}`);
    const link = seite?.stand?.linkPruef.find((l) => l.h === h);
    if (seite && link) seite.aufrufe[h] = (seite.aufrufe[h] ?? 0) + 1;
    // For an unknown code the spread adds nothing, and the answer is just `gueltig: false`.
    antwort.json({ ...link, gueltig: link?.zustand === 'gueltig' });
  });
  app.use(express.static(resolve('dist/public'), { index: false }));
  return p;
}
