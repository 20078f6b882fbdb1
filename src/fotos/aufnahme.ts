import { statSync, utimesSync } from 'node:fs';
import type { Request, Response } from 'express';
import type { Box } from '../box.ts';
import { beschriftung } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { aufnahmeSchreiben } from '../kern/bildmasse.ts';
import { type Bildsatz, dateiAus } from '../kern/bildtext.ts';
import type { Absender } from '../kern/hub.ts';
import { bildJson, empfangen } from '../kern/koerper.ts';
import { istFeld } from '../wand/plaetze.ts';
import { FOTO_ARTEN, type Foto, type Fototyp, fototyp, neuerName, typVon } from './foto.ts';
import type { Photoantwort } from './gemeinsam/foto.ts';

/**
 * The road of a new photo, once its file is safe on the disk. Every feature that acts on a new photo
 * registers at its station; the stations are passed in this order and without waiting, so that two
 * uploads never mix.
 */
const WEG = [
  /**
   * It follows the last photo, also when the clock was set back in between. One that comes late gets the
   * time at which its guest sent it off.
   */
  'zeit',
  /** The guest wished for a field on the wall. */
  'wunschplatz',
  /** The printed mosaic board gives it a field for good. */
  'mosaikfeld',
  /** From here on it has its record; every screen is told. */
  'rundruf',
  /** The operator's own program and webhook. */
  'nachbild',
  'statistik',
  /** A report to the central service. */
  'zentrale',
  /** A sticker for the mosaic on a real wall. */
  'aufkleber',
  /** The operator's own cloud server. */
  'weiterleitung',
  /** The gallery of the central service. */
  'wolke',
  'verzeichnis',
  /** The party to which it belongs. */
  'feier',
  /** The QR code that its round has printed leads to it. */
  'druckQr',
  'vorschau',
] as const;
export type Station = (typeof WEG)[number];

/** Pictures that the server fetches itself take the short way. */
const KURZER_WEG: readonly Station[] = ['zeit', 'rundruf', 'statistik', 'zentrale', 'wolke'];

/** No screen of the running party shows what was sent to the one before. */
const NACHZUEGLER: readonly Station[] = [
  'zeit',
  'statistik',
  'verzeichnis',
  'feier',
  'druckQr',
  'vorschau',
];

export interface NeuesFoto {
  readonly name: string;
  /** Full path of its file. */
  readonly datei: string;
  readonly typ: Fototyp;
  readonly source: string;
  /** Under which kind it is counted. */
  readonly zaehltAls: string;
  /** Who brought it; missing for what the box fetched itself. */
  readonly absender?: Absender;
  /** The field that a guest wished for. */
  readonly wunsch?: number;
  /** Id of the booth's round; anything at all, since it comes from outside. */
  readonly runde?: unknown;
  /** The party to which it belongs, if not the running one. */
  readonly feier?: string;
  /** When its guest sent it off, if it had to wait for the network. */
  readonly gesendet?: number;
  /** Its record, from the station `rundruf` on. */
  readonly foto: Foto;
  /** Name of its field on the mosaic board. */
  mosaikFeld: string | null;
  /** What is still on its way to the disk. */
  readonly offen: Promise<void>[];
}

/** What it answers has to be on the disk before the guest is told. */
type Schritt = (neu: NeuesFoto) => Promise<void> | void;

/** What is known of a photo that lies in the folder; the rest follows from its file. */
type Angaben = Pick<NeuesFoto, 'name'> & Partial<Omit<NeuesFoto, 'datei' | 'foto' | 'offen'>>;

export interface Aufnahme {
  /** Photos that are just being written. */
  readonly unterwegs: ReadonlySet<string>;
  /** Takes part in the road of every new photo. */
  anStation(station: Station, schritt: Schritt): void;
  /** Leads a photo that already lies in the folder past some of the stations. */
  fuehren(foto: Angaben, weg: readonly Station[]): NeuesFoto;
  /** Takes in a picture that the server itself fetched. */
  bildAufnehmen(
    typ: Fototyp,
    bytes: Buffer,
    source?: string,
    mode?: string,
  ): Promise<{ name: string; ext: string; photo: Foto }>;
  /** Download and share address of a photo, as the booth turns them into QR codes. */
  adressenVon(foto: Foto): { downloadUrl: string; shareUrl: string };
}

const HOECHSTENS = 60 * 1024 * 1024;
const ZU_GROSS = 'Die Datei ist größer als 60 MB.';
const QUELLE_HOECHSTENS = 40;
const TAG_MS = 24 * 60 * 60_000;
/** More than a guest brings from a whole holiday's album by hand. */
const BILDER_JE_HANDY = { hoechstens: 100, inMs: 10 * 60_000 };
const MODI = ['photo', 'strip', 'boomerang', 'gif'];
const DATENADRESSE =
  /^data:(image\/jpeg|image\/png|image\/gif|image\/webp|video\/webm|video\/mp4);base64,/;

function zaehltAls(mode: unknown, source: string, modi: readonly string[]): string {
  if (typeof mode === 'string' && modi.includes(mode)) return mode;
  return source === 'guest' ? 'guest' : 'photo';
}

interface Sendung {
  typ: Fototyp;
  inhalt: AsyncIterable<Buffer>;
  felder: Record<string, unknown>;
  wunsch: unknown;
}

/** A picture arrives as the file itself or, from older pages, as a data address in JSON. */
function auspacken(anfrage: Request): Sendung {
  const { body, headers, query } = anfrage;
  const typ = fototyp((headers['content-type'] ?? '').split(';')[0]!.trim().toLowerCase());
  if (typ) {
    const zuGross = new Ablehnung(413, ZU_GROSS);
    if (Number(headers['content-length']) > HOECHSTENS) throw zuGross;
    const leer = new Ablehnung(400, 'Ungültige Bilddaten');
    const wunsch = query.platz ? Number(query.platz) : null;
    const inhalt = empfangen(anfrage, HOECHSTENS, { leer, zuGross });
    return { typ, inhalt, felder: query, wunsch };
  }
  const { image, ...felder }: Bildsatz = body;
  const datei = dateiAus(image, DATENADRESSE);
  if (!datei?.groesse) throw new Ablehnung(400, 'Ungültige Bilddaten');
  return {
    typ: datei.art as Fototyp,
    inhalt: datei.bytes(),
    felder,
    wunsch: felder.platz,
  };
}

export function aufnahme({
  app,
  adressen,
  daten,
  fehler,
  fotos,
  hub,
  mass,
  nutzung,
  plaetze,
  sendungen,
  speicherplatz,
  statistik,
  zentralstand,
}: Pick<
  Box,
  | 'app'
  | 'adressen'
  | 'daten'
  | 'fehler'
  | 'fotos'
  | 'hub'
  | 'mass'
  | 'nutzung'
  | 'plaetze'
  | 'sendungen'
  | 'speicherplatz'
  | 'statistik'
  | 'zentralstand'
>): Aufnahme {
  const schritte = new Map<Station, Schritt[]>(WEG.map((station) => [station, []]));
  const anStation = (station: Station, schritt: Schritt) =>
    void schritte.get(station)?.push(schritt);

  function fuehren(gegeben: Angaben, weg: readonly Station[]): NeuesFoto {
    const { name, source = 'booth' } = gegeben;
    const datei = daten.pfad('photos', name);
    let foto: Foto | undefined;
    const neu: NeuesFoto = {
      typ: typVon(name),
      zaehltAls: 'photo',
      mosaikFeld: null,
      ...gegeben,
      source,
      datei,
      offen: [],
      get foto() {
        foto ??= { ...fotos.photoMeta(name), source };
        return foto;
      },
    };
    for (const station of weg) {
      for (const schritt of schritte.get(station) ?? []) {
        try {
          const gesichert = schritt(neu);
          if (gesichert) neu.offen.push(gesichert);
        } catch (grund) {
          // The photo is safe; whoever sent it must not send it again.
          fehler.fehlerMerken(`Foto ${name}, ${station}: ${(grund as Error).message}`);
        }
      }
    }
    return neu;
  }

  /** Uploads tend to finish together. Between two of them, other requests get their turn. */
  let reihe = Promise.resolve();
  function anDerReihe() {
    reihe = reihe.then(() => new Promise((weiter) => setImmediate(weiter)));
    return reihe;
  }

  /** Stored, but not yet on its way: it must not take a field on the wall from the photo before it. */
  const unterwegs = new Set<string>();
  fotos.verdecken((name) => unterwegs.has(name));

  async function aufnehmen(
    inhalt: Sendung['inhalt'] | Buffer,
    neu: Omit<Angaben, 'name'> & Pick<NeuesFoto, 'typ'>,
    weg: readonly Station[],
  ): Promise<NeuesFoto> {
    const name = neuerName(FOTO_ARTEN[neu.typ]);
    unterwegs.add(name);
    try {
      await aufnahmeSchreiben(daten.pfad('photos', name), inhalt);
      await anDerReihe();
    } finally {
      unterwegs.delete(name);
    }
    return fuehren({ ...neu, name }, weg);
  }

  /** The newest photo of the running party; unknown until the next one comes. */
  let letztes: { feier: string; zeit: number } | undefined;
  function datieren({ datei, name }: NeuesFoto, zeit: number) {
    utimesSync(datei, zeit / 1000, zeit / 1000);
    fotos.fotoIndexVergessen(name);
  }
  anStation('zeit', (neu) => {
    const zeit = statSync(neu.datei).mtimeMs;
    const feier = fotos.feierJetzt();
    if (neu.feier && neu.feier !== feier) return datieren(neu, neu.gesendet ?? zeit);
    if (letztes?.feier !== feier) {
      const da = fotos.fotoIndexLesen().find(fotos.fotoFeierFilter());
      letztes = { feier, zeit: da?.time ?? zeit };
    }
    const zurueck = letztes.zeit - zeit;
    // A computer with an empty battery starts years ago. What has no project of its own goes on for
    // years, too: there one wrong date must not spoil all that follow.
    const hoechstens = fotos.istEvent(feier) ? Number.POSITIVE_INFINITY : TAG_MS;
    letztes.zeit = zurueck > 0 && zurueck < hoechstens ? letztes.zeit + 1 : zeit;
    if (letztes.zeit !== zeit) datieren(neu, letztes.zeit);
  });
  anStation('wunschplatz', ({ name, wunsch }) => {
    if (wunsch === undefined) return;
    plaetze.wandPlaetzeLesen().set(name, wunsch);
    return plaetze.sichern();
  });
  anStation('rundruf', ({ foto }) => hub.broadcast({ type: 'photo', photo: foto }));
  anStation('statistik', (neu) => void statistik.recordStat(neu.zaehltAls));
  anStation('verzeichnis', () => fotos.fotoIndexVergessen());
  anStation('feier', ({ feier, name }) => fotos.fotoFeierSetzen(name, feier));

  function adressenVon({ name, url }: Foto) {
    const basis = adressen.baseUrl();
    return {
      downloadUrl: basis + url,
      shareUrl: `${basis}/share.html?p=${encodeURIComponent(name)}`,
    };
  }

  const bildmenge = mass.anteil({
    ...BILDER_JE_HANDY,
    text: 'Von hier kamen gerade sehr viele Bilder. Bitte in ein paar Minuten noch einmal.',
  });

  app.post(
    '/api/photos',
    sendungen.einmal,
    bildmenge.davor,
    speicherplatz.davor,
    bildJson(),
    async (anfrage, antwort: Response<Photoantwort>) => {
      const { felder, inhalt, typ, wunsch } = auspacken(anfrage);
      const source = beschriftung(QUELLE_HOECHSTENS, 'booth')(felder.source);
      const gesendet = fotos.gesendet(anfrage);
      const feier = fotos.feierUm(gesendet);
      const puenktlich = feier === fotos.feierJetzt();
      const neu = await aufnehmen(
        inhalt,
        {
          typ,
          source,
          zaehltAls: zaehltAls(felder.mode, source, MODI),
          absender: hub.absender(anfrage),
          wunsch: istFeld(wunsch) ? wunsch : undefined,
          runde: felder.runde,
          feier,
          gesendet,
        },
        puenktlich ? WEG : NACHZUEGLER,
      ).catch((grund) => {
        // What is no picture has cost the disk as much as one.
        if (grund instanceof Ablehnung) bildmenge.zaehlen(anfrage);
        throw grund;
      });
      if (!puenktlich) {
        neu.offen.push(...fuehren({ name: neu.name, typ, source: 'ersetzt' }, ['wolke']).offen);
      }
      bildmenge.zaehlen(anfrage);
      nutzung.genutzt();
      // The photo itself is safe, so a failure here is no reason to send it again.
      await Promise.allSettled(neu.offen);
      antwort.json({
        ok: true,
        photo: neu.foto,
        ...adressenVon(neu.foto),
        cloudGalerie: (puenktlich && zentralstand.wolke.galerieUrl) || null,
        mosaikFeld: neu.mosaikFeld,
      });
    },
  );

  return {
    unterwegs,
    anStation,
    fuehren,
    adressenVon,
    async bildAufnehmen(typ, bytes, source = 'booth', mode = '') {
      const art = zaehltAls(mode, source, [...MODI, 'hashtag']);
      const neu = await aufnehmen(bytes, { typ, source, zaehltAls: art }, KURZER_WEG);
      return { name: neu.name, ext: FOTO_ARTEN[typ], photo: neu.foto };
    },
  };
}
