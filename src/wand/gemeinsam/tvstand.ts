import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';

/** What a television shows besides the photos. */
export interface TvStand {
  einst: Settings['tv'];
  /** Photos that come more often, the last pinned first. */
  favoriten: string[];
  sponsoren: { id: string; name: string; text: string; an: boolean; logo: string | null }[];
}
