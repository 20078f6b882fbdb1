/*
 * Keeps the public pages of the parties as one stored list and serves it to three kinds of
 * readers. The operator reads and changes whole pages with a key, guests get a view without the
 * password once expiry and code are checked, and the central service works through remote jobs
 * that end in the same functions for making, replacing and removing. Each change builds a new list
 * from the current one and hands it to the store. A page may be tied to a party, and that tie
 * decides which pictures it shows, whether it counts as running and whose look it wears.
 */
import { readFile } from 'node:fs/promises';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { bilderSenden, dateienVon } from '../fotos/bilderpaket.ts';
import { alsText as imText } from '../gemeinsam/markup.ts';
import { alsSatz, alsText, istSatz, type Satz } from '../gemeinsam/pruefen.ts';
import { partytag } from '../gemeinsam/tage.ts';
import { wertablage } from '../kern/ablage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import { gleich } from '../kern/zugang.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import {
  cleanMicrosite,
  type Microsite,
  type MicrositeAnsicht,
  type Micrositeantwort,
} from './gemeinsam/microsite.ts';

/**
 * This binds new pages made by remote job. At 200 pages, saving one that exists still works.
 */
const VON_FERN_HOECHSTENS = 200;
/** Longer ones are left out of what travels to the central service, and so are those beyond all of it. */
const LOGO_FUER_FERN = { zeichen: 150_000, alle: 200_000 };

/** The small public pages of the parties. */
export function microsites({
  adressen,
  app,
  auslieferung,
  daten,
  einstellungen,
  fernauftraege,
  fotoliste,
  fotos,
  mass,
  plan,
  projekte,
  settings,
  tvwand,
  zugang,
}: Pick<
  Box,
  | 'adressen'
  | 'app'
  | 'auslieferung'
  | 'daten'
  | 'einstellungen'
  | 'fernauftraege'
  | 'fotoliste'
  | 'fotos'
  | 'mass'
  | 'plan'
  | 'projekte'
  | 'settings'
  | 'tvwand'
  | 'zugang'
>) {
  const datei = daten.pfad('config', 'microsites.json');
  const { jetzt: alle, setzen } = wertablage(
    { daten, plan },
    {
      datei,
      // The file may hold anything. Entries without a text as slug are dropped, because every
      // lookup goes by it.
      lesen: () =>
        daten
          .loadJson<Microsite[]>(datei, [])
          .filter((seite) => istSatz(seite) && typeof seite.slug === 'string'),
    },
  );

  const finden = (slug: unknown) => alle().find((seite) => seite.slug === slug);
  // With "cafe" and "cafe-2" taken, n runs from 2 to 3 and gives "cafe-3". The number is added
  // after the title was shortened, so such a slug can be longer than the cut.
  function freierSlug(wunsch: string): string {
    let slug = wunsch;
    for (let n = 2; finden(slug); n++) slug = `${wunsch}-${n}`;
    return slug;
  }

  /**
   * The party for a page that names none. What another box shows, nobody knows here, and the device's
   * own name for its event may still be that of the last one: such a page follows the running party.
   */
  function feierFuer(boxUrl: string): string | undefined {
    // Undefined leaves the page without a party, and laeuft then treats it as running whatever is
    // being celebrated.
    const feier = fotos.feierJetzt();
    return fotos.istEvent(feier) && [adressen.baseUrl(), ''].includes(boxUrl) ? feier : undefined;
  }

  async function anlegen(angaben: unknown): Promise<Microsite> {
    const rein = cleanMicrosite(angaben);
    const feier = rein.feier ?? feierFuer(rein.boxUrl);
    // Spreading an empty feier adds no key at all. Between the search for a free slug and handing
    // over the list there is no await, so no other request comes in between.
    const neu = { ...rein, ...(feier && { feier }), slug: freierSlug(rein.slug) };
    await setzen([...alle(), neu]);
    return neu;
  }
  async function ersetzen(alte: Microsite, angaben: unknown): Promise<Microsite> {
    const neu = cleanMicrosite(angaben, alte);
    // The old page is found by identity, so alte must be the very object from the current list. A
    // copy would match nothing and the change would be lost without an error.
    await setzen(alle().map((seite) => (seite === alte ? neu : seite)));
    return neu;
  }
  async function entfernen(slug: unknown): Promise<boolean> {
    // Nothing is written for an unknown slug; the result tells the caller whether there was
    // something to remove.
    if (!finden(slug)) return false;
    await setzen(alle().filter((seite) => seite.slug !== slug));
    return true;
  }

  // These are the stored pages with their passwords, hence the key. Guests go through ansicht, the
  // central service through fuerFern.
  app.get('/api/microsites', zugang.requireKey, (_, antwort: Response<Microsite[]>) => {
    antwort.json(alle());
  });
  app.post(
    '/api/microsites',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort: Response<Micrositeantwort>) => {
      antwort.json({ ok: true, microsite: await anlegen(anfrage.body) });
    },
  );
  app.put(
    '/api/microsites/:slug',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort: Response<Micrositeantwort>) => {
      const seite = finden(anfrage.params.slug);
      if (!seite) throw new Ablehnung(404, 'Nicht gefunden');
      antwort.json({ ok: true, microsite: await ersetzen(seite, anfrage.body) });
    },
  );
  // Whether the page existed makes no difference here: the answer is ok also the second time. The
  // remote job reports a missing one instead.
  app.delete('/api/microsites/:slug', zugang.requireKey, async (anfrage, antwort) => {
    await entfernen(anfrage.params.slug);
    antwort.json({ ok: true });
  });

  const laeuft = ({ feier }: Microsite) => !feier || feier === fotos.feierJetzt();
  // Days written as YYYY-MM-DD sort like dates. A page that expires on 2027-06-05 is still open on
  // that day, as equal is not less, and an empty date never ends.
  const istVorbei = ({ expires }: Microsite) => expires !== '' && expires < partytag();
  const istZu = ({ password }: Microsite, code: unknown) =>
    password !== '' && !gleich(alsText(code), password);

  // Expiry comes before the lock, so a guest of a past party is not asked for a code that opens
  // nothing. Both early answers carry just slug and title.
  function ansicht(seite: Microsite, code: unknown): MicrositeAnsicht {
    const { password: _, ...offenes } = seite;
    const { slug, title } = seite;
    if (istVorbei(seite)) return { slug, title, expired: true };
    if (istZu(seite, code)) return { slug, title, locked: true };
    const sponsoren = seite.sponsoren ? tvwand.wndStand().sponsoren : [];
    return {
      ...offenes,
      // Any other kind of address would run as a script on the guest's phone.
      base: /^https?:\/\//i.test(seite.boxUrl) ? seite.boxUrl : '',
      laeuft: laeuft(seite),
      faceFinder: einstellungen.wirksam().faceFinder,
      sponsorenListe: sponsoren
        .filter(({ an }) => an)
        .map(({ name, text, logo }) => ({ name, text, logo })),
    };
  }
  const passwoerter = mass.raten();
  // Registered ahead of the routes below and matched by prefix, this sees guesses at the page, its
  // pictures and its archive alike. A request without a code, or to a page that has none, is not
  // counted.
  app.use('/api/microsites/public/:slug', (anfrage, _, weiter) => {
    const seite = finden(anfrage.params.slug);
    const wort = alsText(anfrage.query.pw);
    if (seite?.password && wort) passwoerter(anfrage, wort, !istZu(seite, wort), seite.slug);
    weiter();
  });
  app.get('/api/microsites/public/:slug', (anfrage, antwort: Response<MicrositeAnsicht>) => {
    const seite = finden(anfrage.params.slug);
    if (!seite?.enabled) throw new Ablehnung(404, 'Nicht gefunden');
    antwort.json(ansicht(seite, anfrage.query.pw));
  });

  /** The page behind a request for its pictures, for whoever may see them. */
  function mitBildern({ params, query }: Request): Microsite {
    const seite = finden(params.slug);
    // Unlike ansicht, this gives one and the same refusal for every reason, so the pictures'
    // address does not tell which one it was.
    if (!seite?.enabled || !seite.gallery || istVorbei(seite) || istZu(seite, query.pw)) {
      throw new Ablehnung(404, 'Nicht gefunden');
    }
    return seite;
  }
  app.get('/api/microsites/public/:slug/fotos', (anfrage, antwort) => {
    // A page served from another address may read this list too. Access hangs on the code in the
    // query and not on the origin.
    antwort.set('Access-Control-Allow-Origin', '*');
    fotoliste.senden(anfrage, antwort, mitBildern(anfrage).feier);
  });
  app.get('/api/microsites/public/:slug/fotos.zip', mass.archiv, async (anfrage, antwort) => {
    // Only an explicit false switches the download off; a missing setting allows it. The operator
    // may download either way.
    if (settings.gaesteRechte?.zip === false && !zugang.istBetreiber(anfrage)) {
      throw new Ablehnung(403, 'Herunterladen ist abgeschaltet.');
    }
    // mitBildern runs while these arguments are put together, so a refusal is thrown before
    // bilderSenden gets to work.
    await bilderSenden(antwort, {
      was: 'Event-ZIP',
      dateiname: `${alsText(anfrage.params.slug)}.zip`,
      eintraege: dateienVon(fotos, fotos.listPhotos(mitBildern(anfrage).feier)),
      leer: 'Noch keine Bilder',
    });
  });

  // The page's look comes on the way of all guest pages, which would dress it like the running party.
  // The operator prints cards for any party, days before.
  einstellungen.gastfelder((gelesen, anfrage) => {
    // If page A belongs to a party that is over while B runs, the look comes from A's project. For
    // a page whose party runs, the settings stay as read, unless an operator names a party in
    // feier; from a guest that field is ignored.
    const { eventseite, feier = '' } = anfrage.query;
    const seite = eventseite === undefined ? undefined : finden(eventseite);
    const gewuenscht = feier && zugang.istBetreiber(anfrage) ? feier : undefined;
    const gemeint = seite && !laeuft(seite) ? seite.feier : gewuenscht;
    if (!gemeint) return gelesen;
    const { anlass, eventName, optik, optikEigen } = projekte.einstellungenVon(alsText(gemeint));
    return { ...gelesen, anlass, eventName, optik, optikEigen };
  });

  app.get('/m/:slug', async ({ params }, antwort, weiter) => {
    const seite = auslieferung.seite('microsite.html');
    if (!seite) return weiter();
    // Its own party's look is there before anything is painted.
    const aussehen = `/aussehen.js?eventseite=${encodeURIComponent(params.slug)}`;
    const text = await readFile(seite, 'utf8');
    antwort.type('html').set('Cache-Control', 'public, max-age=0');
    // A chat shows the title of a link that is passed on, and runs no script.
    const { enabled, title } = finden(params.slug) ?? {};
    // The replacement is a function because a title containing "$&" would otherwise be read as a
    // pattern. A page that is switched off or unknown keeps the title of the file.
    const mitTitel = enabled
      ? text.replace(/<title>[^<]*/, () => `<title>${imText(title ?? '')}`)
      : text;
    antwort.send(mitTitel.replace('/aussehen.js', () => aussehen));
  });

  // The allowance is used up in list order. Of three logos with 90,000 characters each, the first
  // two leave 20,000 and the third becomes null, though a later one of 10,000 would still fit.
  // hatLogo and hatPasswort tell what was held back.
  function fuerFern() {
    let rest = LOGO_FUER_FERN.alle;
    return alle().map(({ password, logo, ...seite }) => {
      const passt = logo !== null && logo.length < Math.min(LOGO_FUER_FERN.zeichen, rest);
      if (passt) rest -= logo.length;
      return {
        ...seite,
        logo: passt ? logo : null,
        hatLogo: Boolean(logo),
        hatPasswort: password !== '',
      };
    });
  }
  async function vonFernSpeichern({ slug, werte }: Satz): Promise<string> {
    if (!slug) {
      if (alle().length >= VON_FERN_HOECHSTENS) {
        throw new Ablehnung(409, `Höchstens ${VON_FERN_HOECHSTENS} Event-Seiten je Box`);
      }
      const neu = await anlegen(werte);
      return `Event-Seite „${neu.title}“ angelegt · /m/${neu.slug}`;
    }
    const alte = finden(slug);
    if (!alte) throw new Ablehnung(404, 'Diese Event-Seite gibt es auf der Box nicht mehr');
    // The stored page goes underneath because cleanMicrosite does not keep everything that is left
    // out: a missing enabled would turn a hidden page on again.
    const neu = await ersetzen(alte, { ...alte, ...alsSatz(werte) });
    return `Event-Seite „${neu.title}“ gespeichert · /m/${neu.slug}`;
  }
  fernauftraege.anmelden(
    'eventseite',
    alsSatz,
    nachWas(
      {
        liste: () => ({ seiten: fuerFern() }),
        speichern: vonFernSpeichern,
        async loeschen({ slug }) {
          if (await entfernen(slug)) return `Event-Seite /m/${slug} entfernt`;
          throw new Ablehnung(404, 'Diese Event-Seite gibt es auf der Box nicht');
        },
      },
      'Unbekannte Aktion für Event-Seiten',
      '',
    ),
  );
}
