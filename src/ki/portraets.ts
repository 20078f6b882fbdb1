/*
 * Takes orders for AI portraits, reports their progress and hands out the pictures, next to a
 * direct call that answers with its result. Either way a request passes the same gate (service
 * configured, quota left) and the same limit per sender before it reaches the shared painting
 * service. The quota is shared too: each counted picture goes into the statistics and, if the
 * event has a limit, to the connected screens. Settings are read afresh at every request, so
 * changes by the operator or the remote account apply without a restart.
 */
import type { RequestHandler, Response } from 'express';
import type { Box } from '../box.ts';
import { eintrag } from '../gemeinsam/nachschlagen.ts';
import { alsSatz, satz, sonst, zahl } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nurAnsehen } from '../kern/auslieferung.ts';
import type { Bildsatz } from '../kern/bildtext.ts';
import { bildJson } from '../kern/koerper.ts';
import type { Platz } from '../vorlagen/gemeinsam/vorlage.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import { type Auftrag, auftraege } from './auftraege.ts';
import { KI } from './gemeinsam/einstellungen.ts';
import type { KiStand, Portraetauftrag, Portraetstand } from './gemeinsam/portraet.ts';
import { kidPrompt } from './gemeinsam/prompt.ts';
import { aufgebraucht, kontingent } from './kontingent.ts';
import { istBild, malerei } from './malerei.ts';
import { zuruf } from './zuruf.ts';

const FENSTER_MS = 10 * 60_000;
/**
 * Accepted wishes per sender within FENSTER_MS; both ways to a picture draw on the same allowance.
 */
const WUENSCHE_JE_FENSTER = 30;
const BILD_HOECHSTENS = 16_000_000;
/**
 * In seconds, as max-age expects: 86400.
 */
const BILD_S = 24 * 60 * 60;

/**
 * A share of the sheet's width or height from 0 to 1; what cannot be read as a number becomes 0,
 * so a broken platz does not refuse the order.
 */
const anteil = sonst(zahl(0, 1), 0);
const fotoplatz = satz<Platz>({ x: anteil, y: anteil, w: anteil, h: anteil });

/** Photos that an outside image service paints anew, for guests and for the operator. */
export function kiPortraets(
  box: Pick<
    Box,
    | 'adressen'
    | 'app'
    | 'daten'
    | 'fernauftraege'
    | 'ferneinstellungen'
    | 'fotos'
    | 'hub'
    | 'mass'
    | 'plan'
    | 'settings'
    | 'statistik'
    | 'takt'
  >,
) {
  const { adressen, app, fernauftraege, ferneinstellungen, hub, mass, settings } = box;
  // Stored values win over the defaults. Merged at each call, because a copy kept here would miss
  // later changes.
  const kidEinst = () => ({ ...KI.kiDienst.vorgabe, ...settings.kiDienst });
  const dienst = malerei(box);
  const vorrat = kontingent(box, {
    proFeier: () => kidEinst().proFeier,
    gezaehlt() {
      box.statistik.recordStat('aiart');
      if (kidEinst().proFeier > 0) hub.broadcast({ type: 'ki', ...kidStand() });
    },
  });
  // Whoever knows an id can see that guest's picture, so no phone hears of it.
  const portraets = auftraege(box, dienst, ({ id, stand }) =>
    hub.anEigene({ type: 'ki-auftrag', id, stand }),
  );
  const wuensche = mass.anteil({
    hoechstens: WUENSCHE_JE_FENSTER,
    inMs: FENSTER_MS,
    text: 'Gerade sehr viele KI-Wünsche. Bitte gleich noch einmal.',
  });

  const an = () => settings.aiArt.enabled && settings.aiArt.endpoint !== '';

  function kidStand(): KiStand {
    const { anbieterEU, kennText, kennzeichnen } = kidEinst();
    return {
      an: an(),
      credits: vorrat.credits(),
      leer: vorrat.leer(),
      erreichbar: dienst.erreichbar,
      kennzeichnen,
      kennText,
      anbieterEU,
    };
  }

  // Takes a function rather than a finished refusal, so that every refused request throws an
  // object of its own. The checks run per request, since service and quota can change at any time.
  const erlaubt =
    (aus: () => Ablehnung): RequestHandler =>
    (_anfrage, _antwort, weiter) => {
      if (!an()) throw aus();
      if (vorrat.leer()) throw aufgebraucht();
      weiter();
    };

  app.get('/api/ki/stand', async (anfrage, antwort: Response<KiStand>) => {
    // Awaited first, so that erreichbar in the answer already reflects this knock.
    if (anfrage.query.pruefen === '1') await dienst.anklopfen();
    antwort.json(kidStand());
  });

  zuruf(box, dienst, vorrat, {
    davor: [
      erlaubt(() => new Ablehnung(400, 'KI-Kunst ist nicht konfiguriert (Cockpit → KI-Kunst).')),
      wuensche.davor,
    ],
    angenommen: wuensche.zaehlen,
  });

  // Throws before anything is reserved: image and style are checked first, and vorrat.belegen is
  // handed on for annehmen to take from the quota.
  function auftragAus({ antworten, image, platz, stil: gewaehlt }: Bildsatz): Auftrag {
    if (!istBild(image) || image.inhalt.size > BILD_HOECHSTENS) {
      throw new Ablehnung(400, 'Ungültiges Bild');
    }
    const stil = settings.aiArt.stile.find(({ name }) => name === gewaehlt);
    if (!stil) throw new Ablehnung(400, 'Unbekannter Stil');
    // A style without building blocks has no questions; its prompt is then filled from an empty
    // list.
    const fragen = eintrag(kidEinst().bausteine, stil.name)?.fragen ?? [];
    const prompt = kidPrompt(stil.prompt, fragen, alsSatz(antworten));
    return portraets.annehmen(
      { image, stil: stil.name, prompt, platz: fotoplatz(platz) },
      vorrat.belegen,
    );
  }

  // Gate and limit stand before bildJson, so a request that is refused anyway does not get its
  // large picture read.
  app.post(
    '/api/aiart/auftrag',
    erlaubt(() => new Ablehnung(400, 'KI-Porträt ist nicht eingerichtet.', { offline: true })),
    wuensche.davor,
    bildJson(),
    // Others may have come while this picture was on its way.
    wuensche.davor,
    (anfrage, antwort: Response<Portraetauftrag>) => {
      const { id } = auftragAus(anfrage.body);
      // A refused wish has thrown in the line above and does not reach this count.
      wuensche.zaehlen(anfrage);
      antwort.json({ ok: true, id, link: `${adressen.baseUrl()}/ki.html?j=${id}` });
    },
  );

  app.get('/api/aiart/auftrag/:id', (anfrage, antwort: Response<Portraetstand>) => {
    const auftrag = portraets.von(anfrage.params.id);
    if (!auftrag) throw new Ablehnung(404, 'Nicht (mehr) da. KI-Bilder bleiben 24 Stunden.');
    auftrag.bekannt = true;
    // While the order is running, fertig is missing and the current time takes its place, so
    // sekunden grows with each poll: 5400 ms after the start it says 5.
    const { fehler, fertig = Date.now(), id, offline = false, platz, stand, start, stil } = auftrag;
    const { kennText, kennzeichnen } = kidEinst();
    const auskunft: Portraetstand = {
      stand,
      stil,
      sekunden: Math.round((fertig - start) / 1000),
      fehler,
      offline,
      bild: stand === 'fertig' ? `/api/aiart/auftrag/${id}/bild` : null,
      kennzeichnen,
      kennText,
      platz,
    };
    antwort.json(auskunft);
  });

  app.get('/api/aiart/auftrag/:id/bild', (anfrage, antwort) => {
    const { datei, mime } = portraets.von(anfrage.params.id) ?? {};
    // Covers an unknown id as well as an order that has no picture yet.
    if (!datei || !mime) {
      antwort.status(404).end();
      return;
    }
    nurAnsehen(antwort);
    // private keeps shared caches from storing a guest's picture. cacheControl: false below leaves
    // this header to us.
    antwort.set('Cache-Control', `private, max-age=${BILD_S}`).type(mime);
    antwort.sendFile(datei, { root: portraets.ordner, cacheControl: false });
  });

  // bausteine is dropped in both directions: here from what the account sends, and in stand() from
  // what it gets to see. Without the first, an account could overwrite how the styles are built.
  fernauftraege.anmelden(
    'ki',
    ({ bausteine: _, ...felder }) => felder,
    nachWas(
      {
        stand() {
          const { bausteine: _, ...einst } = kidEinst();
          return { ...kidStand(), einst };
        },
        einstellen(kiDienst) {
          ferneinstellungen.setzen({ kiDienst });
          return 'KI-Porträt eingestellt';
        },
      },
      'Unbekannte Aktion für das KI-Porträt',
    ),
  );
}
