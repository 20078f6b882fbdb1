import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS, type Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { nachWas } from '../zentrale/fernauftraege.ts';

export interface Sponsor {
  id: string;
  name: string;
  text?: string;
  an?: boolean;
  datei?: string;
  mime?: string;
  /** Counts the logos, so that a new one is never taken from a cache. */
  v?: number;
}

/** What a television shows besides the photos. */
export interface TvStand {
  einst: Settings['tv'];
  /** Photos that come more often, the last pinned first. */
  favoriten: string[];
  sponsoren: { id: string; name: string; text: string; an: boolean; logo: string | null }[];
}

export interface Tvwand {
  wndStand(): TvStand;
  /** Tells every television how things stand. */
  wndMelden(): void;
}

/** The photo wall on televisions: any browser at `/tv`. */
export function tvwand({
  adressen,
  app,
  daten,
  fernauftraege,
  ferneinstellungen,
  hub,
  regelwerk,
  settings,
}: Pick<
  Box,
  | 'adressen'
  | 'app'
  | 'daten'
  | 'fernauftraege'
  | 'ferneinstellungen'
  | 'hub'
  | 'regelwerk'
  | 'settings'
>): Tvwand {
  function liste<T>(datei: string): T[] {
    const gelesen = daten.loadJson<unknown>(daten.pfad('config', datei), []);
    return Array.isArray(gelesen) ? gelesen : [];
  }

  const wndStand = (): TvStand => ({
    einst: { ...DEFAULT_SETTINGS.tv, ...settings.tv },
    favoriten: liste<unknown>('wand-favoriten.json').filter((name) => typeof name === 'string'),
    sponsoren: liste<Sponsor>('sponsoren.json').map(
      ({ id, name, text = '', an, datei, v = 1 }) => ({
        id,
        name,
        text,
        an: an !== false,
        logo: datei ? `/api/tv/sponsor/${id}/logo?v=${v}` : null,
      }),
    ),
  });
  const wndMelden = () => hub.broadcast({ type: 'tv', ...wndStand() });

  // After the answer, when the new settings are saved.
  regelwerk.folge('tv', () => void setImmediate(wndMelden));

  const standMitLink = () => ({ ...wndStand(), link: `${adressen.baseUrl()}/tv` });
  app.get('/api/tv', (_, antwort) => {
    antwort.json(standMitLink());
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
      },
      'Unbekannte Aktion für die Live-Wand',
    ),
  );

  return { wndStand, wndMelden };
}
