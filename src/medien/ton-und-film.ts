import { mkdir, readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { medienordner } from '../kern/auslieferung.ts';
import { dateiSchreiben } from '../kern/speicher.ts';

const MUSIK_ARTEN: Record<string, string> = {
  'audio/mpeg': 'mp3',
  'audio/mp3': 'mp3',
  'audio/wav': 'wav',
  'audio/x-wav': 'wav',
  'audio/ogg': 'ogg',
  'audio/webm': 'webm',
  'audio/mp4': 'm4a',
  'audio/x-m4a': 'm4a',
  'audio/aac': 'aac',
};
const VIDEO_ARTEN: Record<string, string> = {
  'video/mp4': 'mp4',
  'video/webm': 'webm',
  'video/quicktime': 'mov',
};
/** Moments of a round that can have an announcement video. */
const ANSAGE_MOMENTE = ['bereit'] as const;

const MB = 1024 * 1024;
const ablehnen = (status: number, text: string) => new Ablehnung(status, text, { ok: false });

/** The operator's one music file for title cards, and the clips that announce a moment. */
export function tonUndFilm({
  app,
  medien,
  daten,
  settings,
  einstellungen,
  hub,
  zugang,
}: Pick<Box, 'app' | 'medien' | 'daten' | 'settings' | 'einstellungen' | 'hub' | 'zugang'>) {
  medien.use('/videorahmen', medienordner(daten.pfad('musik'), 7));
  medien.use('/ansage-videos', medienordner(daten.pfad('ansage-videos'), 7));

  /**
   * Each upload gets a new name, so that no player keeps an old file from its cache; the earlier
   * ones go once the new one is whole.
   */
  async function ersetzen(ordner: string, stamm: string, neu?: { art: string; puffer: Buffer }) {
    const name = neu ? `${stamm}-${Date.now().toString(36)}.${neu.art}` : null;
    await mkdir(daten.pfad(ordner), { recursive: true });
    if (neu && name) await dateiSchreiben(daten.pfad(ordner, name), neu.puffer);
    for (const datei of await readdir(daten.pfad(ordner))) {
      const alt = datei !== name && (ordner === 'musik' || datei.startsWith(`${stamm}-`));
      if (alt) await rm(join(daten.pfad(ordner), datei), { force: true });
    }
    return name;
  }

  function uebernehmen<B extends 'videoRahmen' | 'ansageVideo'>(
    block: B,
    felder: Partial<(typeof settings)[B]>,
  ) {
    settings[block] = { ...DEFAULT_SETTINGS[block], ...settings[block], ...felder };
    einstellungen.speichern();
    hub.broadcast({ type: 'settings', settings: einstellungen.wirksam() });
  }

  async function musikSetzen(anfrage: Request, antwort: Response) {
    const [, typ = '', base64 = ''] =
      /^data:([^;,]+);base64,(.*)$/s.exec(String(anfrage.body?.daten ?? '')) ?? [];
    const art = Object.hasOwn(MUSIK_ARTEN, typ.toLowerCase()) && MUSIK_ARTEN[typ.toLowerCase()];
    if (!art) throw ablehnen(400, 'Bitte eine Musikdatei (MP3, WAV, OGG, M4A) wählen');
    const puffer = Buffer.from(base64, 'base64');
    if (puffer.length > 15 * MB) throw ablehnen(400, 'Die Musik ist größer als 15 MB');
    const musik = await ersetzen('musik', 'musik', { art, puffer });
    uebernehmen('videoRahmen', { musik });
    antwort.json({ ok: true, musik, bytes: puffer.length });
  }

  const momentVon = (anfrage: Request) => {
    const moment = ANSAGE_MOMENTE.find((m) => m === anfrage.params.moment);
    if (!moment) throw ablehnen(404, 'Diesen Moment gibt es nicht');
    return moment;
  };

  app.post('/api/videorahmen/musik', zugang.requireKey, musikSetzen);
  app.delete('/api/videorahmen/musik', zugang.requireKey, async (_, antwort) => {
    await ersetzen('musik', 'musik');
    uebernehmen('videoRahmen', { musik: null });
    antwort.json({ ok: true });
  });

  app.post('/api/ansage-video/:moment', zugang.requireKey, async (anfrage, antwort) => {
    const moment = momentVon(anfrage);
    const [, typ = '', base64 = ''] =
      /^data:([^;,]+)(?:;[^,]*)?;base64,(.*)$/s.exec(String(anfrage.body?.daten ?? '')) ?? [];
    const art = Object.hasOwn(VIDEO_ARTEN, typ.toLowerCase()) && VIDEO_ARTEN[typ.toLowerCase()];
    if (!art) throw ablehnen(400, 'Bitte ein Video (MP4, WebM oder MOV) wählen');
    const puffer = Buffer.from(base64, 'base64');
    if (puffer.length > 40 * MB) throw ablehnen(400, 'Das Video ist größer als 40 MB');
    const datei = await ersetzen('ansage-videos', moment, { art, puffer });
    uebernehmen('ansageVideo', { [moment]: datei });
    antwort.json({ ok: true, datei, bytes: puffer.length });
  });
  app.delete('/api/ansage-video/:moment', zugang.requireKey, async (anfrage, antwort) => {
    const moment = momentVon(anfrage);
    await ersetzen('ansage-videos', moment);
    uebernehmen('ansageVideo', { [moment]: null });
    antwort.json({ ok: true });
  });
}
