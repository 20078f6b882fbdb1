import { readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { passtInsZip, type ZipDatei, zipSenden } from '../kern/zip.ts';
import type { Foto } from './foto.ts';

const ZU_GROSS = 'Mehr als 3,5 GB passen nicht in eine Datei. Bitte die Bilder einzeln laden.';
const TEILEN = 'Mehr als 3,5 GB. Bitte in zwei Teilen laden: erst die Fotos, dann die Videos.';

const ZEICHEN: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
export const pkdEsc = (wert: unknown) =>
  String(wert ?? '').replace(/[&<>"]/g, (zeichen) => ZEICHEN[zeichen]!);

/** An ISO date as people say it; the empty text for anything else. */
export function datumstext(iso = ''): string {
  if (!/^\d{4}-\d\d-\d\d$/.test(iso)) return '';
  return new Date(`${iso}T00:00:00Z`).toLocaleDateString('de-DE', {
    day: 'numeric',
    month: 'long',
    year: 'numeric',
    timeZone: 'UTC',
  });
}

export function paketname(feier: string, nur = ''): string {
  const name = feier
    .normalize('NFKD')
    .replace(/[^A-Za-z0-9_-]+/g, '-')
    .replace(/^-+|-+$/g, '')
    .toLowerCase();
  return `usb-${name || 'feier'}${nur && `-${nur}`}.zip`;
}

/** Fills a page's places and puts everything that it refers to into it: it has to open anywhere. */
export function inEinerDatei(pfad: string, plaetze: Record<string, string>): string {
  const holen = (adresse: string) =>
    readFileSync(
      adresse.startsWith('/')
        ? join(dirname(dirname(pfad)), adresse)
        : join(dirname(pfad), adresse),
    );
  const alsText = (adresse: string) =>
    holen(adresse)
      .toString()
      .replace(/\n(\/\/|\/\*)# sourceMappingURL.*/, '');
  const mitSchriften = (css: string) =>
    css.replace(
      /url\(["']?([^)"']+\.woff2)["']?\)/g,
      (_, adresse) => `url(data:font/woff2;base64,${holen(adresse).toString('base64')})`,
    );
  return readFileSync(pfad, 'utf8')
    .replace(/\{\{(\w+)\}\}/g, (_, platz) => plaetze[platz] ?? '')
    .replace(
      /<link rel="stylesheet" href="([\w.-]+)">/,
      (_, adresse) => `<style>${mitSchriften(alsText(adresse))}</style>`,
    )
    .replace(
      /<script src="([\w.-]+)"><\/script>/,
      (_, adresse) => `<script type="module">${alsText(adresse)}</script>`,
    );
}

/** The pictures of an event in one file: for guests, and for the customer's memory stick. */
export function ausgabe({
  app,
  auslieferung,
  fotos,
  settings,
  zugang,
}: Pick<Box, 'app' | 'auslieferung' | 'fotos' | 'settings' | 'zugang'>) {
  function dateien(bilder: readonly Foto[], ordner = ''): ZipDatei[] {
    return bilder.flatMap(({ name }) => {
      const datei = fotos.datei(name);
      return datei ? [{ name: ordner + name, datei, groesse: statSync(datei).size }] : [];
    });
  }

  const zipErlaubt: RequestHandler = (anfrage, antwort, weiter) => {
    if (settings.gaesteRechte?.zip === false) zugang.requireKey(anfrage, antwort, weiter);
    else weiter();
  };

  app.get('/api/photos.zip', zipErlaubt, async (_, antwort) => {
    const eintraege = dateien(fotos.listPhotos());
    if (eintraege.length === 0) throw new Ablehnung(404, 'Keine Fotos vorhanden');
    if (!passtInsZip(eintraege)) throw new Ablehnung(413, ZU_GROSS);
    antwort.set('Access-Control-Allow-Origin', '*');
    await zipSenden(antwort, { dateiname: 'velmaris-fotos.zip', eintraege });
  });

  function pkdFeierAngaben(feier?: string): { name: string; datum: string } {
    const { aktiv, liste } = fotos.feierliste();
    const projekt = liste.find(({ id }) => id === (feier ?? aktiv));
    // Photos from before there were projects carry the name of their event.
    const benannt = feier?.startsWith('ev:') ? feier.slice(3) : settings.eventName;
    return {
      name: (projekt?.name || benannt || 'Unsere Feier').slice(0, 80),
      datum: datumstext(projekt?.datum),
    };
  }

  function seite(name: string, plaetze: Record<string, string>): string {
    const pfad = auslieferung.seite(`usb/${name}`);
    if (!pfad) throw new Error(`Die Seite ${name} fehlt`);
    return inEinerDatei(pfad, plaetze);
  }

  function paket(feier: string | undefined, nur: string) {
    const art = { fotos: 'image', videos: 'video' }[nur];
    const bilder = fotos.listPhotos(feier).filter(({ type }) => !art || type === art);
    const aufnahmen = dateien(bilder, 'fotos/');
    const { name, datum } = pkdFeierAngaben(feier === 'alle' ? undefined : feier);
    const ohneMarke = settings.whitelabel || (settings.marke?.stufe ?? 0) >= 3;
    const plaetze = {
      name: pkdEsc(name),
      datum: pkdEsc(datum),
      zahl: String(aufnahmen.length),
      heute: datumstext(new Date().toISOString().slice(0, 10)),
    };
    const liste = bilder.map((bild) => ({
      n: `fotos/${bild.name}`,
      v: bild.type === 'video' ? 1 : 0,
    }));
    return {
      name,
      aufnahmen,
      eintraege: () => [
        {
          name: 'index.html',
          daten: seite('galerie.html', {
            ...plaetze,
            marke: ohneMarke ? '' : ' Erstellt mit velmaris.',
            aufnahmen: JSON.stringify(liste).replaceAll('<', '\\u003c'),
          }),
        },
        {
          name: 'deckblatt.html',
          daten: seite('deckblatt.html', { ...plaetze, marke: ohneMarke ? '' : ' mit velmaris' }),
        },
        {
          name: 'LIESMICH.txt',
          daten: [
            `Eure Fotos: ${name}`,
            '',
            'index.html doppelklicken: Galerie im Browser, ohne Internet.',
            'deckblatt.html: Deckblatt zum Ausdrucken.',
            'fotos: alle Aufnahmen in voller Groesse.',
            '',
          ].join('\r\n'),
        },
        ...aufnahmen,
      ],
    };
  }

  function zusammenstellen(feier: string | undefined, nur: string) {
    try {
      return paket(feier, nur);
    } catch (fehler) {
      const grund = (fehler as Error).message;
      throw new Ablehnung(500, `USB-Paket ließ sich nicht zusammenstellen: ${grund}`);
    }
  }

  app.get('/api/usb-paket.zip', zugang.requireKey, async (anfrage, antwort) => {
    const { feier: gewuenscht } = anfrage.query;
    const feier = gewuenscht === undefined ? undefined : String(gewuenscht).slice(0, 83);
    const nur = ['fotos', 'videos'].find((art) => art === anfrage.query.nur) ?? '';
    const { aufnahmen, eintraege, name } = zusammenstellen(feier, nur);
    if (aufnahmen.length === 0) {
      throw new Ablehnung(404, 'In dieser Feier gibt es noch keine Aufnahmen');
    }
    if (!passtInsZip(aufnahmen)) {
      const zusatz = feier === undefined ? '' : `&feier=${encodeURIComponent(feier)}`;
      throw new Ablehnung(413, TEILEN, {
        teile: ['fotos', 'videos'].map((art) => `/api/usb-paket.zip?nur=${art}${zusatz}`),
      });
    }
    await zipSenden(antwort, {
      dateiname: paketname(name, nur),
      eintraege: eintraege(),
      mitZeit: true,
    });
  });
}
