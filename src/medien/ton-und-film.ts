import { mkdir, readdir, rm } from 'node:fs/promises';
import type { Request } from 'express';
import type { Box } from '../box.ts';
import { DEFAULT_SETTINGS } from '../einstellungen/gemeinsam/vorgaben.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { medienordner } from '../kern/auslieferung.ts';
import { grossesJson } from '../kern/koerper.ts';
import { dateiSchreiben } from '../kern/speicher.ts';

/** Which uploads are taken: media types with their extension, and how large. */
interface Sorte {
  arten: Map<string, string>;
  /** Recorders add their codecs to the type. */
  mitParametern: boolean;
  hoechstensMb: number;
  falsch: string;
  zuGross: string;
}

const MUSIK: Sorte = {
  arten: new Map([
    ['audio/mpeg', 'mp3'],
    ['audio/mp3', 'mp3'],
    ['audio/wav', 'wav'],
    ['audio/x-wav', 'wav'],
    ['audio/ogg', 'ogg'],
    ['audio/webm', 'webm'],
    ['audio/mp4', 'm4a'],
    ['audio/x-m4a', 'm4a'],
    ['audio/aac', 'aac'],
  ]),
  mitParametern: false,
  hoechstensMb: 15,
  falsch: 'Bitte eine Musikdatei (MP3, WAV, OGG, M4A) wählen',
  zuGross: 'Die Musik ist größer als 15 MB',
};
const VIDEO: Sorte = {
  arten: new Map([
    ['video/mp4', 'mp4'],
    ['video/webm', 'webm'],
    ['video/quicktime', 'mov'],
  ]),
  mitParametern: true,
  hoechstensMb: 40,
  falsch: 'Bitte ein Video (MP4, WebM oder MOV) wählen',
  zuGross: 'Das Video ist größer als 40 MB',
};
/** Moments of a round that can have an announcement video. */
const ANSAGE_MOMENTE = ['bereit'] as const;
type Moment = (typeof ANSAGE_MOMENTE)[number];

interface Upload {
  art: string;
  puffer: Buffer;
}

const MB = 1024 * 1024;
const ablehnen = (status: number, text: string) => new Ablehnung(status, text, { ok: false });

function hochgeladen({ body }: Request, sorte: Sorte): Upload {
  const [, typ = '', parameter, base64 = ''] =
    /^data:([^;,]+)(;.*?)?;base64,(.*)$/s.exec(String(body?.daten ?? '')) ?? [];
  const art = sorte.arten.get(typ.toLowerCase());
  if (!art || (parameter && !sorte.mitParametern)) throw ablehnen(400, sorte.falsch);
  const puffer = Buffer.from(base64, 'base64');
  if (puffer.length > sorte.hoechstensMb * MB) throw ablehnen(400, sorte.zuGross);
  return { art, puffer };
}

/** The operator's one music file for title cards, and the clips that announce a moment. */
export function tonUndFilm({
  app,
  vorab,
  medien,
  daten,
  settings,
  einstellungen,
  zugang,
}: Pick<Box, 'app' | 'vorab' | 'medien' | 'daten' | 'settings' | 'einstellungen' | 'zugang'>) {
  // The operator's own announcements stand before those of the program.
  vorab.use('/ansagen', medienordner(daten.pfad('ansagen'), 0));
  medien.use('/videorahmen', medienordner(daten.pfad('musik'), 7));
  medien.use('/ansage-videos', medienordner(daten.pfad('ansage-videos'), 7));

  /**
   * Each upload gets a new name, so that no player keeps an old file from its cache. The earlier
   * ones go last: until the settings name the new file, they are what plays.
   */
  async function tauschen(
    ordner: string,
    stamm: string,
    neu: Upload | undefined,
    merken: (name: string | null) => void,
  ) {
    const name = neu ? `${stamm}-${Date.now().toString(36)}.${neu.art}` : null;
    await mkdir(daten.pfad(ordner), { recursive: true });
    if (neu && name) await dateiSchreiben(daten.pfad(ordner, name), neu.puffer);
    merken(name);
    for (const datei of await readdir(daten.pfad(ordner))) {
      const alt = datei !== name && (ordner === 'musik' || datei.startsWith(`${stamm}-`));
      if (alt) await rm(daten.pfad(ordner, datei), { force: true });
    }
    return name;
  }

  /** Uploads that arrive together would delete each other's files, so each waits for the last. */
  const anstellen = nacheinander();

  function uebernehmen<B extends 'videoRahmen' | 'ansageVideo'>(
    block: B,
    felder: Partial<(typeof settings)[B]>,
  ) {
    einstellungen.aendern(() => {
      settings[block] = { ...DEFAULT_SETTINGS[block], ...settings[block], ...felder };
    }, einstellungen.wirksam);
  }

  // A party keeps what there was when it was prepared, and there is only the one file.
  einstellungen.gastfelder((gelesen) => {
    const { musik } = settings.videoRahmen;
    if (!gelesen.videoRahmen || gelesen.videoRahmen.musik === musik) return gelesen;
    return { ...gelesen, videoRahmen: { ...gelesen.videoRahmen, musik } };
  });

  const musikErsetzen = (neu?: Upload) =>
    anstellen(() =>
      tauschen('musik', 'musik', neu, (musik) => uebernehmen('videoRahmen', { musik })),
    );
  const ansageErsetzen = (moment: Moment, neu?: Upload) =>
    anstellen(() =>
      tauschen('ansage-videos', moment, neu, (datei) =>
        uebernehmen('ansageVideo', { [moment]: datei }),
      ),
    );

  const momentVon = (anfrage: Request) => {
    const moment = ANSAGE_MOMENTE.find((m) => m === anfrage.params.moment);
    if (!moment) throw ablehnen(404, 'Diesen Moment gibt es nicht');
    return moment;
  };

  app.post('/api/videorahmen/musik', zugang.requireKey, grossesJson, async (anfrage, antwort) => {
    const neu = hochgeladen(anfrage, MUSIK);
    antwort.json({ ok: true, musik: await musikErsetzen(neu), bytes: neu.puffer.length });
  });
  app.delete('/api/videorahmen/musik', zugang.requireKey, async (_, antwort) => {
    await musikErsetzen();
    antwort.json({ ok: true });
  });

  app.post(
    '/api/ansage-video/:moment',
    zugang.requireKey,
    grossesJson,
    async (anfrage, antwort) => {
      const moment = momentVon(anfrage);
      const neu = hochgeladen(anfrage, VIDEO);
      antwort.json({
        ok: true,
        datei: await ansageErsetzen(moment, neu),
        bytes: neu.puffer.length,
      });
    },
  );
  app.delete('/api/ansage-video/:moment', zugang.requireKey, async (anfrage, antwort) => {
    await ansageErsetzen(momentVon(anfrage));
    antwort.json({ ok: true });
  });
}
