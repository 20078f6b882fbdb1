import { createHmac, randomBytes } from 'node:crypto';
import { setTimeout as pause } from 'node:timers/promises';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { type Foto, istClip } from '../fotos/foto.ts';
import type { Galeriebild } from '../galerie/gemeinsam/projekt.ts';
import { alsSatz, alsText } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Abendauskunft, Fund, Galeriefund } from './gemeinsam/fund.ts';
import { istMerkmal, type Merkmal } from './gemeinsam/merkmal.ts';
import { ART } from './gemeinsam/modell.ts';
import type { Genauigkeit } from './modell.ts';
import { type Gesichter, JE_RUNDE } from './rechner.ts';
import { suchen } from './vergleich.ts';

const MINUTE_MS = 60_000;
const SUCHEN_JE_10_MIN = 15;
/** Tunnels give up on an answer after a hundred seconds; what was described until then is searched. */
const WARTEN_HOECHSTENS_MS = 90_000;
/** Whoever asks again by themselves sees hits as they are found. */
const ZWISCHENSTAND_MS = 4000;
/** New pictures of a party in which guests search are described this often. */
const DAZULERNEN_MS = 20_000;
const SCHLUESSEL_BYTES = 32;
const UNFERTIGE_HOECHSTENS = 200;
const MEIN_ABEND = 'mein-abend';

/** Pictures whose faces are being described; whoever else needs them waits for the same work. */
interface Auftrag {
  fertig: Promise<void>;
  gefunden: Map<string, Gesichter>;
}

/** What a restart must not forget: that guests agreed, and where they searched. No face, no name. */
interface Merkzettel {
  zuletzt: number;
  feier: string;
  bereiche: string[];
}

/** Guests find the pictures with their own face; without their yes, no face is looked at. */
export function gesichtssuche({
  app,
  daten,
  einstellungen,
  fotos,
  galerien,
  galeriegaeste,
  gesichtsmodell,
  gesichtsrechner,
  mass,
  plan,
  sobaldOffen,
}: Pick<
  Box,
  | 'app'
  | 'daten'
  | 'einstellungen'
  | 'fotos'
  | 'galerien'
  | 'galeriegaeste'
  | 'gesichtsmodell'
  | 'gesichtsrechner'
  | 'mass'
  | 'plan'
  | 'sobaldOffen'
>) {
  const { merkmale } = galerien;
  const laufend = new Map<string, Auftrag>();
  /** Pictures that no browser can read; nobody tries them again. */
  const unlesbar = new Set<string>();
  /** The window did not do its work: only a guest's search tries it again, not the box all night. */
  let gescheitert = false;
  galerien.rechnerMelden(gesichtsrechner.verfuegbar);

  const datei = daten.pfad('config', 'gesichtssuche.json');
  const gelesen = alsSatz(daten.loadJson<unknown>(datei, {}));
  const zettel: Merkzettel = {
    zuletzt: Number(gelesen.zuletzt) || 0,
    feier: alsText(gelesen.feier),
    bereiche: Array.isArray(gelesen.bereiche) ? gelesen.bereiche.map(alsText) : [],
  };
  const { sichern } = ablage({ daten, plan }, { datei, inhalt: () => zettel });

  const behaltenMs = () => galerien.zwischenspeicherMinuten() * MINUTE_MS;

  /** What is forgotten meanwhile is not kept once it is described. */
  galerien.beiVergessen((namen) => {
    for (const name of namen) {
      laufend.delete(name);
      unlesbar.delete(name);
    }
    if (merkmale.size > 0 || laufend.size > 0 || zettel.bereiche.length === 0) return;
    zettel.bereiche = [];
    sichern();
  });

  async function beschreiben(namen: readonly string[], auftrag: Auftrag) {
    const gewollt = (name: string) => laufend.get(name) === auftrag && fotos.datei(name) !== null;
    const teil = namen.filter(gewollt);
    if (teil.length === 0) return;
    const beschrieben = await gesichtsrechner.merkmale(teil);
    gescheitert = false;
    for (const name of teil.filter(gewollt)) {
      const gesichter = beschrieben.get(name);
      if (!gesichter || gesichter.modell !== gesichtsmodell.modell) {
        unlesbar.add(name);
        continue;
      }
      auftrag.gefunden.set(name, gesichter);
      if (behaltenMs() > 0) merkmale.set(name, gesichter);
    }
  }

  /** Has all of these pictures described that are neither known nor on their way; answers whom to wait for. */
  function beauftragen(namen: readonly string[]): Set<Auftrag> {
    const fehlende = namen.filter((name) => !merkmale.has(name) && !unlesbar.has(name));
    const neue = fehlende.filter((name) => !laufend.has(name));
    let voriger = Promise.resolve();
    for (let i = 0; i < neue.length; i += JE_RUNDE) {
      const teil = neue.slice(i, i + JE_RUNDE);
      const auftrag: Auftrag = { fertig: voriger, gefunden: new Map() };
      for (const name of teil) laufend.set(name, auftrag);
      // After a failure the rest would fail as well: the next search tries again.
      auftrag.fertig = voriger
        .then(() => beschreiben(teil, auftrag))
        .finally(() => {
          for (const name of teil) if (laufend.get(name) === auftrag) laufend.delete(name);
        });
      voriger = auftrag.fertig;
      voriger.catch(() => {});
    }
    voriger.catch((fehler: Error) => {
      gescheitert = true;
      console.error('Gesichtssuche: Bilder konnten nicht gerechnet werden:', fehler.message);
    });
    return new Set(fehlende.flatMap((name) => laufend.get(name) ?? []));
  }

  async function merkmaleFuerSuche(namen: readonly string[], hoechstensMs: number) {
    const auftraege = [...beauftragen(namen)];
    const alle = Promise.allSettled(auftraege.map(({ fertig }) => fertig));
    const genug = new AbortController();
    const frist = pause(hoechstensMs, undefined, { ref: false, signal: genug.signal });
    await Promise.race([alle, frist.catch(() => {})]);
    genug.abort();
    const da = fotos.fotosNachNamen();
    const bilder = new Map<string, readonly Merkmal[]>();
    for (const name of namen) {
      const gefunden =
        merkmale.get(name) ?? auftraege.find((a) => a.gefunden.has(name))?.gefunden.get(name);
      if (gefunden && da.has(name)) bilder.set(name, gefunden.gesichter);
    }
    const nochDran = hoechstensMs < WARTEN_HOECHSTENS_MS && namen.some((name) => laufend.has(name));
    if (auftraege.length > 0 && bilder.size === 0 && !nochDran) {
      throw new Ablehnung(
        503,
        'Die Fotobox kommt gerade nicht zum Vergleichen. Bitte gleich noch einmal versuchen.',
      );
    }
    return bilder;
  }

  const suchlauf = mass.anteil({
    hoechstens: SUCHEN_JE_10_MIN,
    inMs: 10 * MINUTE_MS,
    text: 'Zu viele Versuche. Bitte in ein paar Minuten noch einmal.',
  });

  /**
   * Searches whose answer was not the last one: the same face, asked again, counts no second time. No
   * face can be had back from what is noted here.
   */
  const unfertige = new Set<string>();
  const schluessel = randomBytes(SCHLUESSEL_BYTES);
  const kennung = (bereich: string, selfie: Merkmal) =>
    createHmac('sha256', schluessel).update(`${bereich}|${selfie.join()}`).digest('base64');

  /** The face that a guest sends, once nothing speaks against the search. */
  function selfieAus(anfrage: Request, bereich: string): Merkmal {
    const { einwilligung, fassung, merkmal, modell } = alsSatz(anfrage.body);
    if (einwilligung !== true) {
      const text = 'Ohne dein Ja zur Gesichtssuche sucht die Fotobox nicht.';
      throw new Ablehnung(400, text, { einwilligung: true });
    }
    if (!istMerkmal(merkmal)) throw new Ablehnung(400, 'Kein Gesicht erkannt.');
    if (modell !== ART || (fassung ?? gesichtsmodell.modell) !== gesichtsmodell.modell) {
      throw new Ablehnung(400, 'Bitte die Seite neu laden, die Suche wurde erneuert.');
    }
    if (!gesichtsrechner.verfuegbar()) {
      const text = 'Die Gesichtssuche läuft nur in der velmaris-App auf der Fotobox.';
      throw new Ablehnung(503, text);
    }
    if (!unfertige.has(kennung(bereich, merkmal))) {
      suchlauf.pruefen(anfrage, bereich);
      suchlauf.zaehlen(anfrage, bereich);
    }
    return merkmal;
  }

  function notieren(bereich: string) {
    zettel.zuletzt = Date.now();
    if (!zettel.bereiche.includes(bereich)) zettel.bereiche = [...zettel.bereiche, bereich];
    sichern();
  }

  async function finden(
    selfie: Merkmal,
    { body }: Request,
    { bereich, genauigkeit, namen }: { bereich: string; genauigkeit: unknown; namen: string[] },
  ): Promise<Fund> {
    aufraeumen();
    notieren(bereich);
    // What is not kept would be described anew for each answer.
    const schrittweise = alsSatz(body).schrittweise === true && behaltenMs() > 0;
    const bilder = await merkmaleFuerSuche(
      namen,
      schrittweise ? ZWISCHENSTAND_MS : WARTEN_HOECHSTENS_MS,
    );
    zettel.zuletzt = Date.now();
    const { grenzen } = gesichtsmodell;
    const grenze = Object.hasOwn(grenzen, alsText(genauigkeit))
      ? grenzen[genauigkeit as Genauigkeit]
      : grenzen.ausgewogen;
    const treffer = suchen(selfie, bilder, grenze);
    if (behaltenMs() === 0) for (const name of namen) merkmale.delete(name);
    const durchsucht = namen.length;
    const unterwegs = namen.filter((name) => laufend.has(name)).length;
    const fund = {
      namen: treffer,
      durchsucht,
      nichtDurchsucht: durchsucht - bilder.size,
      unterwegs,
    };
    const suche = kennung(bereich, selfie);
    unfertige.delete(suche);
    if (!schrittweise || unterwegs === 0) return fund;
    unfertige.add(suche);
    const [aelteste] = unfertige;
    if (unfertige.size > UNFERTIGE_HOECHSTENS && aelteste) unfertige.delete(aelteste);
    return { ...fund, weiter: true };
  }

  const standbilder = (liste: readonly { name: string }[]) =>
    liste.map(({ name }) => name).filter((name) => !istClip(name));

  app.post('/api/g/:token/finden', async (anfrage, antwort: Response<Galeriefund>) => {
    const projekt = galeriegaeste.betreten(anfrage);
    const { genauigkeit, modus, token } = projekt;
    if (modus !== 'gesicht') {
      throw new Ablehnung(400, 'Diese Galerie zeigt alle Bilder, eine Suche ist nicht nötig.');
    }
    const selfie = selfieAus(anfrage, token);
    const sichtbare = galeriegaeste.sichtbare(projekt);
    const namen = standbilder(sichtbare);
    // Now: a gallery that is saved during the search is another record afterwards.
    if (!unfertige.has(kennung(token, selfie))) galerien.zaehlen(projekt, 'suchen');
    const { namen: treffer, ...rest } = await finden(selfie, anfrage, {
      bereich: token,
      genauigkeit,
      namen,
    });
    const nachNamen = new Map(sichtbare.map((foto) => [foto.name, foto]));
    const bilder: Galeriebild[] = treffer.flatMap((name) => {
      const foto = nachNamen.get(name);
      return foto ? [galeriegaeste.bildEintrag(projekt, foto)] : [];
    });
    antwort.json({ fotos: bilder, ...rest });
  });

  const fotofinder = () => einstellungen.wirksam().faceFinder;
  const meinAbendAn = () => fotofinder().enabled === true;

  app.get('/api/mein-abend', (_, antwort: Response<Abendauskunft>) => {
    antwort.json({
      suche: meinAbendAn() && gesichtsrechner.verfuegbar(),
      feier: fotos.feierJetzt() && fotos.feierName(fotos.feierJetzt()),
      einwilligungText: fotofinder().consentText,
    });
  });

  app.post('/api/mein-abend/finden', async (anfrage, antwort: Response<Fund>) => {
    if (!meinAbendAn()) {
      throw new Ablehnung(404, 'Die Selfie-Suche ist bei dieser Feier nicht eingeschaltet.');
    }
    const selfie = selfieAus(anfrage, MEIN_ABEND);
    const { genauigkeit } = alsSatz(fotofinder());
    const namen = standbilder(fotos.listPhotos());
    antwort.json(await finden(selfie, anfrage, { bereich: MEIN_ABEND, genauigkeit, namen }));
  });

  /** Faces go with their party, and some time after the last search. */
  function aufraeumen() {
    const feier = fotos.feierJetzt();
    const vorbei = laufend.size === 0 && Date.now() - zettel.zuletzt > behaltenMs();
    if ((feier !== zettel.feier || vorbei) && zettel.bereiche.length > 0) {
      const zahl = galerien.merkmaleVergessen();
      if (zahl > 0) console.log(`Gesichtssuche: Zwischenspeicher geleert, ${zahl} Bild(er).`);
    }
    zettel.feier = feier;
    const da = fotos.fotosNachNamen();
    for (const name of merkmale.keys()) if (!da.has(name)) merkmale.delete(name);
  }
  plan.alle(MINUTE_MS, aufraeumen);

  function bilderIn(bereich: string): readonly Foto[] {
    if (bereich === MEIN_ABEND) return meinAbendAn() ? fotos.listPhotos() : [];
    try {
      const projekt = galerien.offene(bereich);
      return projekt.modus === 'gesicht' ? galeriegaeste.sichtbare(projekt) : [];
    } catch {
      return [];
    }
  }

  /**
   * Where a guest has agreed to a search, the next one waits a second: the box describes new pictures
   * as they come, and those whose faces went with the memory of the box that ended.
   */
  function dazulernen() {
    if (gescheitert || behaltenMs() === 0 || laufend.size > 0) return;
    if (!gesichtsrechner.verfuegbar()) return;
    beauftragen([...new Set(standbilder(zettel.bereiche.flatMap(bilderIn)))]);
  }
  plan.alle(DAZULERNEN_MS, dazulernen);
  sobaldOffen(() => {
    aufraeumen();
    gesichtsrechner.sobaldVerfuegbar(dazulernen);
  });
}
