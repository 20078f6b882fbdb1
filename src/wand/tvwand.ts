/*
 * Serves the state of the television wall, made up of its settings, the pinned photos and the
 * sponsors, and sends it to the televisions when one of these changes. `wndStand` puts the state
 * together anew at each call, and `wndMelden` broadcasts it whole, so a television needs no
 * history. Routes and remote orders share the functions that change sponsors; these store first
 * and report afterwards.
 */
import { basename } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, alsText, letzterTeil } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { grossesJson } from '../kern/koerper.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';
import type { Favoritenantwort, Regiestand } from './gemeinsam/antworten.ts';
import type { TvStand } from './gemeinsam/tvstand.ts';
import { sponsoren } from './sponsoren.ts';

export interface Tvwand {
  /**
   * The settings are complete here: whatever is not set comes from the defaults.
   */
  wndStand(): TvStand;
  /** Tells every television how things stand. */
  wndMelden(): void;
}

const FAVORITEN_HOECHSTENS = 500;
/**
 * One day in seconds, 86400, as Cache-Control counts it.
 */
const LOGO_S = 24 * 60 * 60;

/** The photo wall on televisions: any browser at `/tv`. */
export function tvwand({
  adressen,
  app,
  daten,
  einstellungen,
  fernauftraege,
  ferneinstellungen,
  fotos,
  hub,
  regelwerk,
  settings,
  zugang,
}: Pick<
  Box,
  | 'adressen'
  | 'app'
  | 'daten'
  | 'einstellungen'
  | 'fernauftraege'
  | 'ferneinstellungen'
  | 'fotos'
  | 'hub'
  | 'regelwerk'
  | 'settings'
  | 'zugang'
>): Tvwand {
  const favoritendatei = daten.pfad('config', 'wand-favoriten.json');
  // Read from the file at each call, across all parties. Entries that are not strings are dropped.
  const alleFavoriten = () =>
    daten.loadJson<unknown[]>(favoritendatei, []).filter((name) => typeof name === 'string');
  /** Whoever knows the name of a picture can open it, so those of other parties are not even named. */
  function favoriten() {
    const vonDieserFeier = fotos.fotoFeierFilter();
    return alleFavoriten().filter((name) => vonDieserFeier({ name }));
  }
  const geldgeber = sponsoren({ daten });

  // A sponsor without `an` counts as switched on. The version in the logo's address changes with
  // the picture, so a browser that keeps the old one for a day still fetches the new.
  const wndStand = (): TvStand => ({
    einst: { ...DEFAULT_SETTINGS.tv, ...settings.tv },
    favoriten: favoriten(),
    sponsoren: geldgeber.liste().map(({ id, name, text = '', an, datei, v = 1 }) => ({
      id,
      name,
      text,
      an: an !== false,
      logo: datei ? `/api/tv/sponsor/${id}/logo?v=${v}` : null,
    })),
  });
  const wndMelden = () => hub.broadcast({ type: 'tv', ...wndStand() });

  // After the answer, when the new settings are saved.
  regelwerk.folge('tv', () => void setImmediate(wndMelden));
  // Put off to a later turn of the event loop, so that the state is not read while this callback
  // runs.
  einstellungen.vorFeierwechsel(() => void setImmediate(wndMelden));
  fotos.beiLoeschung((name) => {
    const alle = alleFavoriten();
    // Most deletions concern photos that nobody pinned; they cause neither a write nor a
    // broadcast.
    if (!alle.includes(name)) return;
    daten.saveJson(
      favoritendatei,
      alle.filter((jener) => jener !== name),
    );
    wndMelden();
  });

  const standMitLink = () => ({ ...wndStand(), link: `${adressen.baseUrl()}/tv` });
  app.get('/api/tv', (_, antwort: Response<Regiestand>) => {
    antwort.json(standMitLink());
  });

  app.put('/api/tv/favorit', zugang.requireKey, (anfrage, antwort: Response<Favoritenantwort>) => {
    const { an, name } = alsSatz(anfrage.body);
    // Only the last part of the name is looked up, and below the name of the file found is stored
    // rather than the one sent.
    const datei = fotos.datei(letzterTeil(alsText(name)));
    if (!datei) throw new Ablehnung(404, 'Foto nicht gefunden');
    const foto = basename(datei);
    // Starts from the favourites of all parties, because a list cut down to this one would lose
    // the others on saving.
    const andere = alleFavoriten().filter((jener) => jener !== foto);
    // The photo is taken out first and then put in front, so pinning a when the list is b, a gives
    // a, b. Anything but false pins. Names whose file is gone drop out, and past 500 those pinned
    // longest ago go.
    const neu = (an === false ? andere : [foto, ...andere])
      .filter(fotos.datei)
      .slice(0, FAVORITEN_HOECHSTENS);
    daten.saveJson(favoritendatei, neu);
    wndMelden();
    antwort.json({ ok: true, favoriten: favoriten() });
  });

  const sponsorSetzen = async (angaben: unknown) => {
    // If `setzen` rejects, the broadcast is skipped and the error reaches the caller.
    const sponsor = await geldgeber.setzen(alsSatz(angaben));
    wndMelden();
    return sponsor;
  };
  const sponsorEntfernen = async (id: unknown) => {
    const sponsor = await geldgeber.entfernen(alsText(id));
    wndMelden();
    return sponsor;
  };

  // The handlers run in order: the key is checked before `grossesJson` takes in a body that may
  // carry a logo.
  app.post(
    '/api/tv/sponsor',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort: Response<TvStand & { ok: true }>) => {
      await sponsorSetzen(anfrage.body);
      antwort.json({ ok: true, ...wndStand() });
    },
  );
  app.delete(
    '/api/tv/sponsor/:id',
    zugang.requireKey,
    async (anfrage, antwort: Response<TvStand & { ok: true }>) => {
      await sponsorEntfernen(anfrage.params.id);
      antwort.json({ ok: true, ...wndStand() });
    },
  );
  app.get('/api/tv/sponsor/:id/logo', (anfrage, antwort) => {
    // The id from the address is only compared with the list; the file name comes from the stored
    // sponsor.
    const sponsor = geldgeber.liste().find(({ id }) => id === anfrage.params.id);
    if (!sponsor?.datei) {
      antwort.status(404).end();
      return;
    }
    // `cacheControl: false` keeps `sendFile` from writing its own header, so the day set here
    // stands. `nosniff` makes browsers keep to the stated type.
    antwort
      .set({
        'Cache-Control': `public, max-age=${LOGO_S}`,
        'X-Content-Type-Options': 'nosniff',
        'Content-Type': sponsor.mime ?? 'image/png',
      })
      .sendFile(basename(sponsor.datei), { root: geldgeber.ordner, cacheControl: false });
  });

  fernauftraege.anmelden(
    'tv',
    alsSatz,
    nachWas(
      {
        stand: standMitLink,
        einstellen(tv) {
          ferneinstellungen.setzen({ tv });
          return 'Live-Wand eingestellt';
        },
        // Awaits the stored sponsor, so the text shows the name as saved and not as sent.
        sponsor: async ({ sponsor }) =>
          `Sponsor „${(await sponsorSetzen(sponsor)).name}“ gespeichert`,
        // The name comes from the removed sponsor that `entfernen` returns, as the list no longer
        // has it.
        sponsorWeg: async ({ id }) => `Sponsor „${(await sponsorEntfernen(id)).name}“ entfernt`,
      },
      'Unbekannte Aktion für die Live-Wand',
    ),
  );

  return { wndStand, wndMelden };
}
