import { existsSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { toBuffer } from 'qrcode';
import type { Box } from '../box.ts';
import { nacheinander } from '../gemeinsam/nacheinander.ts';
import { alsSatz } from '../gemeinsam/pruefen.ts';
import { ablage } from '../kern/ablage.ts';
import { stetigeZeit } from '../kern/nutzung.ts';
import { Absage, type Beilage, dienstfehler } from './leitung.ts';
import type { Wartender } from './stand.ts';

export interface Wolkengalerie {
  /** Uploads the first photos that wait, and all of them while nobody uses the booth. */
  warteschlangeAbarbeiten(): Promise<void>;
}

interface Bild extends Beilage {
  event: string;
  art: 'foto' | 'qr';
  nochDa(): boolean;
}

/** More than a week of parties; an entry is some hundred bytes. */
const HOECHSTENS = 10_000;
const JE_DURCHGANG = 3;
const DURCHGANG_MS = 60_000;
const RUHE_MS = 10 * 60_000;
const WARTEN = 'Foto(s) warten auf die Cloud';

/** Says in the log which step was refused. */
const alsAbsageVon = (schritt: string) => (grund: Error) => {
  if (grund instanceof Absage) grund.message = `${schritt} ${grund.message}`;
  throw grund;
};

/** A photo that lies in its folder, but cannot be read. */
class Unlesbar extends Error {}

/** Whether this one photo is to blame, and not the line. */
const liegtAmFoto = (grund: unknown) =>
  grund instanceof Unlesbar || (grund instanceof Absage && grund.endgueltig);

/**
 * Brings every photo to the gallery of its party at the central service, where guests open it from
 * home. Nobody at the booth ever waits for that.
 */
export function wolke(
  box: Pick<
    Box,
    | 'aufnahme'
    | 'auskunft'
    | 'daten'
    | 'fehler'
    | 'fotos'
    | 'leitung'
    | 'nutzung'
    | 'plan'
    | 'settings'
    | 'sobaldOffen'
    | 'zentralstand'
  >,
): Wolkengalerie {
  const { aufnahme, auskunft, daten, fehler, fotos } = box;
  const { leitung, nutzung, plan, settings, sobaldOffen, zentralstand } = box;
  const scheitertWieder = dienstfehler();

  /** In their first attempt. They are saved with those that wait: when the power goes, they wait too. */
  let neue: readonly Wartender[] = [];
  const { sichern } = ablage(box, {
    datei: daten.pfad('config', 'wolke-warteschlange.json'),
    inhalt: () => [...zentralstand.warteschlange, ...neue],
  });

  function behalten(wen: (foto: Wartender) => boolean) {
    neue = neue.filter(wen);
    zentralstand.warteschlange = zentralstand.warteschlange.filter(wen);
  }
  function eintragen(foto: Wartender): Promise<void> {
    behalten(({ name }) => name !== foto.name);
    neue = [...neue, foto];
    return sichern();
  }
  function streichen(foto: Wartender) {
    behalten((anderes) => anderes !== foto);
    sichern();
  }
  /** Where one finds no line, the others need not try. */
  function warten() {
    zentralstand.warteschlange = [...zentralstand.warteschlange, ...neue].slice(-HOECHSTENS);
    neue = [];
  }

  const an = () => leitung.verbunden() && settings.melden.fotos;
  const eventJetzt = () => fotos.kontoName();

  /** Made anew days later, a picture still belongs to the party at which it was taken. */
  const eventVon = (name: string): string =>
    fotos.kontoName(fotos.fotoFeierLesen().get(name) ?? '', fotos.fotosNachNamen().get(name)?.time);

  /** The next party's guests are not led to the gallery of the last one. */
  function galerie() {
    if (zentralstand.wolke.event !== eventJetzt()) {
      zentralstand.wolke = { event: eventJetzt(), token: '', galerieUrl: '', qrGesendet: false };
    }
    return zentralstand.wolke;
  }

  /** The picture goes straight to the storage; the service only hears of it before and after. */
  async function hochladen({ art, event, nochDa, ...datei }: Bild): Promise<void> {
    const { groesse, mime, name } = datei;
    const sagen = (felder: object) => {
      const box = { name: hostname() };
      const koerper = { key: leitung.schluessel(), box, event, name, ...felder };
      return leitung
        .fragen(`${zentralstand.zentraleBasis()}/api/box/foto`, { koerper })
        .catch(alsAbsageVon('HTTP'));
    };
    const { galerieUrl, token, uploadUrl } = alsSatz(
      await sagen({ mimeType: mime, sizeInBytes: groesse }),
    );
    const url = await leitung.ablegen(uploadUrl, datei).catch(alsAbsageVon('Upload HTTP'));
    if (!nochDa()) return;
    await sagen({ schritt: 'fertig', url, art });
    if (event === eventJetzt() && token && token !== galerie().token) {
      zentralstand.wolke = {
        event,
        token: String(token),
        galerieUrl: String(galerieUrl || ''),
        qrGesendet: false,
      };
    }
  }

  /** Ends when the gallery has the photo, or when there is none to upload any more. */
  async function abgeben({ name, mime, event = eventVon(name) }: Wartender): Promise<boolean> {
    const datei = daten.pfad('photos', name);
    const groesse = statSync(datei, { throwIfNoEntry: false })?.size;
    if (groesse === undefined) return false;
    const inhalt = () =>
      readFile(datei).catch((grund) => {
        throw new Unlesbar(grund.message);
      });
    const nochDa = () => existsSync(datei);
    await hochladen({ name, mime, event, art: 'foto', groesse, inhalt, nochDa });
    return true;
  }

  async function wolkeQrSichern() {
    const { event, galerieUrl, qrGesendet, token } = galerie();
    if (!galerieUrl || qrGesendet) return;
    // Also when it fails: it is tried once, and not with every photo.
    zentralstand.wolke.qrGesendet = true;
    try {
      const qr = await toBuffer(galerieUrl, { width: 600, margin: 1 });
      await hochladen({
        name: `qr_${token}.png`,
        mime: 'image/png',
        event,
        art: 'qr',
        groesse: qr.length,
        inhalt: () => qr,
        nochDa: () => true,
      });
      console.log('QR-Code der Galerie an die Zentrale übergeben');
    } catch (grund) {
      console.log('QR-Code konnte nicht übergeben werden:', (grund as Error).message);
    }
  }

  async function fotoInDieWolke(foto: Wartender) {
    if (!neue.includes(foto)) return;
    if (!an()) return warten();
    try {
      await abgeben(foto);
    } catch (grund) {
      console.log(
        'Foto in die Cloud-Galerie fehlgeschlagen, kommt in die Warteschlange:',
        (grund as Error).message,
      );
      warten();
      fehler.fehlerMerken(`${zentralstand.warteschlange.length} ${WARTEN}`, WARTEN);
      return;
    }
    streichen(foto);
    await wolkeQrSichern();
  }

  /** Answers whether the photo is off the list. Rejects while there is no line. */
  async function nachreichen(foto: Wartender): Promise<boolean> {
    try {
      const da = await abgeben(foto);
      streichen(foto);
      const offen = zentralstand.warteschlange.length;
      if (da) console.log('Nachgereicht an die Cloud-Galerie:', foto.name, `(${offen} offen)`);
      return true;
    } catch (grund) {
      const amFoto = liegtAmFoto(grund);
      if (scheitertWieder(foto, grund) || amFoto) {
        const andere = zentralstand.warteschlange.filter((anderes) => anderes !== foto);
        zentralstand.warteschlange = [...andere, foto];
      }
      if (!amFoto) throw grund;
      return false;
    }
  }

  /** One picture at a time is in memory and on the line, however many wait. */
  const anstellen = nacheinander();
  const ruht = () => stetigeZeit() - Math.max(nutzung.letzteNutzung, nutzung.START_ZEIT) > RUHE_MS;

  let warteLaeuft = false;
  async function warteschlangeAbarbeiten() {
    if (warteLaeuft) return;
    warteLaeuft = true;
    try {
      let weniger = true;
      while (weniger && an() && zentralstand.warteschlange.length > 0) {
        weniger = false;
        for (const foto of zentralstand.warteschlange.slice(0, JE_DURCHGANG)) {
          if (await anstellen(() => nachreichen(foto))) weniger = true;
        }
        if (zentralstand.warteschlange.length === 0) fehler.fehlerMerken('');
        // Guests need the line more than yesterday's photos.
        if (!ruht()) break;
      }
    } catch {
      // Still no line.
    } finally {
      warteLaeuft = false;
    }
  }

  aufnahme.anStation('wolke', ({ name, source, typ }) => {
    galerie();
    if (!an()) return;
    const event = source === 'ersetzt' ? eventVon(name) : eventJetzt();
    const foto = { name, mime: typ, zeit: new Date().toISOString(), event };
    const gesichert = eintragen(foto);
    anstellen(() => fotoInDieWolke(foto));
    return gesichert;
  });
  auskunft.info('cloudGalerie', () => galerie().galerieUrl || null);
  sobaldOffen(() => plan.alle(DURCHGANG_MS, warteschlangeAbarbeiten, { erst: 25_000 }));
  return { warteschlangeAbarbeiten };
}
