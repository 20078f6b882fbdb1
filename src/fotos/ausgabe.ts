/*
 * Sends the photos and clips of a party as ZIP archives, one route for guests and one for the
 * operator. Both turn the list of photos into entries and check the size before the answer begins,
 * so that too much ends in a plain 413. The operator's archive also holds a gallery, a cover sheet
 * and a text file, built anew for each download from page templates with their styles, fonts and
 * scripts put inside. If it is too big, the refusal lists addresses of parts, which lead back to
 * the same route.
 */
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Request, RequestHandler } from 'express';
import type { Box } from '../box.ts';
import { alsText } from '../gemeinsam/markup.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { inTeilen, passtInsZip, type ZipDatei, type ZipEintrag, zipSenden } from '../kern/zip.ts';
import { bilderSenden, dateienVon } from './bilderpaket.ts';
import { istClip } from './foto.ts';

const ZU_GROSS = 'Mehr als 3,5 GB passen nicht in eine Datei. Bitte die Bilder einzeln laden.';
const ZWEI_TEILE = 'Mehr als 3,5 GB. Bitte in zwei Teilen laden: erst die Fotos, dann die Videos.';
const mehrereTeile = (zahl: number) => `Mehr als 3,5 GB. Bitte in ${zahl} Teilen laden.`;

interface Feierangaben {
  name: string;
  /** As people say it; empty when nobody knows it. */
  datum: string;
}

const pkdEsc = (wert: unknown) => alsText(String(wert ?? ''));

/** An ISO date as people say it; the empty text for anything else. */
function datumstext(iso = ''): string {
  if (!/^\d{4}-\d\d-\d\d$/.test(iso)) return '';
  // Read and written in UTC, so the day can't slip by one in the time zone of the computer:
  // 2024-05-04 becomes 4. Mai 2024.
  return new Date(`${iso}T00:00:00Z`).toLocaleDateString('de-DE', {
    day: 'numeric',
    month: 'long',
    year: 'numeric',
    timeZone: 'UTC',
  });
}

/** One party's archive beside those of others in the operator's downloads */
export function archivname(
  was: 'fotos' | 'gruesse' | 'usb',
  feier: string,
  ...teile: (string | number)[]
): string {
  // NFKD splits ü into u and a separate mark, and that mark turns into a hyphen: "Müller &
  // <Söhne>" becomes mu-ller-so-hne.
  const name = feier
    .normalize('NFKD')
    .replace(/[^A-Za-z0-9_-]+/g, '-')
    .replace(/^-+|-+$/g, '')
    .toLowerCase();
  // Empty texts and the number 0 drop out, so callers may pass a kind or part that was not asked
  // for.
  return `${[was, name || 'feier', ...teile].filter(Boolean).join('-')}.zip`;
}

/** Fills a page's places and puts everything that it refers to into it: it has to open anywhere. */
function inEinerDatei(pfad: string, plaetze: Record<string, string>): string {
  // An address with a leading slash counts from the folder above that of the page, any other from
  // the page's own folder.
  const holen = (adresse: string) =>
    readFileSync(
      adresse.startsWith('/')
        ? join(dirname(dirname(pfad)), adresse)
        : join(dirname(pfad), adresse),
    );
  // Inside this function the name hides the imported alsText: here it reads a file and cuts off
  // its source map line, which would point to a file that isn't there.
  const alsText = (adresse: string) =>
    holen(adresse)
      .toString()
      .replace(/\n(\/\/|\/\*)# sourceMappingURL.*/, '');
  const mitSchriften = (css: string) =>
    css.replace(
      /url\(["']?([^)"']+\.woff2)["']?\)/g,
      (_, adresse) => `url(data:font/woff2;base64,${holen(adresse).toString('base64')})`,
    );
  // Places are filled first, so double braces in the inlined styles and scripts stay untouched; a
  // place without a value becomes empty. Only the first stylesheet and the first script that match
  // are taken in. The replacements are functions because a dollar sign in a plain replacement text
  // would have a meaning of its own.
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
  mass,
  settings,
  zugang,
}: Pick<Box, 'app' | 'auslieferung' | 'fotos' | 'mass' | 'settings' | 'zugang'>) {
  // Only an explicit false shuts guests out; without the setting they may download.
  const zipErlaubt: RequestHandler = (anfrage, antwort, weiter) => {
    if (settings.gaesteRechte?.zip === false) zugang.requireKey(anfrage, antwort, weiter);
    else weiter();
  };

  const gewuenschteFeier = ({ query }: Request) =>
    query.feier === undefined ? undefined : String(query.feier);

  app.get(
    '/api/photos.zip',
    zipErlaubt,
    mass.archiv,
    fotos.fremdeFeierNurBetreiber,
    async (anfrage, antwort) => {
      const feier = gewuenschteFeier(anfrage);
      const gewuenschte = fotos.listPhotos(feier);
      // On Monday, an operator who asks for no party means that of the weekend.
      const gemeinte =
        feier === undefined && gewuenschte.length === 0 && zugang.istBetreiber(anfrage)
          ? fotos.listPhotos('letzte')
          : gewuenschte;
      const eintraege = dateienVon(fotos, gemeinte);
      if (!passtInsZip(eintraege)) throw new Ablehnung(413, ZU_GROSS);
      // Stays empty when no party was asked for, also if the list came from the last one; the
      // archive then gets the fixed name.
      const name = feier && fotos.feierVon(feier).name;
      await bilderSenden(antwort, {
        was: 'Foto-ZIP',
        dateiname: name ? archivname('fotos', name) : 'velmaris-fotos.zip',
        eintraege,
        leer: 'Keine Fotos vorhanden',
      });
    },
  );

  function pkdFeierAngaben(feier: string): Feierangaben {
    const { name, datum } = fotos.feierVon(feier);
    return { name: (name || 'Unsere Feier').slice(0, 80), datum: datumstext(datum) };
  }

  function seite(name: string, plaetze: Record<string, string>): string {
    const pfad = auslieferung.seite(`usb/${name}`);
    if (!pfad) throw new Error(`Die Seite ${name} fehlt`);
    return inEinerDatei(pfad, plaetze);
  }

  /** Whatever goes wrong while packing is told to the operator who asked. */
  function packen<T>(schritt: () => T): T {
    // Catches only what is thrown at once, so the step must not be asynchronous: a rejected
    // promise would slip past.
    try {
      return schritt();
    } catch (fehler) {
      const grund = (fehler as Error).message;
      throw new Ablehnung(500, `USB-Paket ließ sich nicht zusammenstellen: ${grund}`);
    }
  }

  function beilagen(aufnahmen: readonly ZipDatei[], feier: Feierangaben): ZipEintrag[] {
    const ohneMarke = settings.whitelabel || (settings.marke?.stufe ?? 0) >= 3;
    const plaetze = {
      name: pkdEsc(feier.name),
      datum: pkdEsc(feier.datum),
      zahl: String(aufnahmen.length),
      wort: aufnahmen.length === 1 ? 'Aufnahme' : 'Aufnahmen',
      heute: datumstext(new Date().toISOString().slice(0, 10)),
    };
    const liste = aufnahmen.map(({ name }) => ({ n: name, v: istClip(name) ? 1 : 0 }));
    // A "<" in a file name is written as its JSON escape, so it can't end or open a tag in the
    // page, and reading the list gives the same name back.
    const galerie = {
      ...plaetze,
      marke: ohneMarke ? '' : ' Erstellt mit velmaris.',
      aufnahmen: JSON.stringify(liste).replaceAll('<', '\\u003c'),
    };
    const deckblatt = { ...plaetze, marke: ohneMarke ? '' : ' mit velmaris' };
    // Plain text, so it takes the name as it is, while the two pages get the escaped one.
    const liesmich = [
      `Eure Fotos: ${feier.name}`,
      '',
      'index.html doppelklicken: Galerie im Browser, ohne Internet.',
      'deckblatt.html: Deckblatt zum Ausdrucken.',
      'fotos: alle Aufnahmen in voller Groesse.',
      '',
    ];
    return [
      { name: 'index.html', daten: seite('galerie.html', galerie) },
      { name: 'deckblatt.html', daten: seite('deckblatt.html', deckblatt) },
      { name: 'LIESMICH.txt', daten: liesmich.join('\r\n') },
    ];
  }

  app.get('/api/usb-paket.zip', zugang.requireKey, async (anfrage, antwort) => {
    const { nur: art, teil } = anfrage.query;
    const feier = fotos.feierGemeint(gewuenschteFeier(anfrage) ?? 'letzte');
    const nur = art === 'fotos' || art === 'videos' ? art : '';
    // A part counts only together with a kind. Anything that isn't a positive number gives 0,
    // which means no part.
    const nummer = nur && Number(teil) > 0 ? Number(teil) : 0;
    const alle = packen(() => dateienVon(fotos, fotos.listPhotos(feier), 'fotos/'));
    // The filter makes a new array each time, so the reversal in teileVon leaves the order of alle
    // as it was.
    const gewollt = (welche: string) =>
      alle.filter(({ name }) => !welche || istClip(name) === (welche === 'videos'));
    // Oldest first, so that a picture taken meanwhile moves none into another part.
    const teileVon = (welche: string) => inTeilen(gewollt(welche).reverse());
    const aufnahmen = nummer ? (teileVon(nur)[nummer - 1] ?? []) : gewollt(nur);
    // A part number beyond the last one ends here too, since it yields an empty list.
    if (aufnahmen.length === 0) {
      throw new Ablehnung(404, 'In dieser Feier gibt es noch keine Aufnahmen');
    }
    if (!passtInsZip(aufnahmen)) {
      // The addresses may leave out the party only if the default led to the running one;
      // otherwise they name it, so that all parts come from the same party.
      const laufende = anfrage.query.feier === undefined && feier === fotos.feierJetzt();
      const zusatz = laufende ? '' : `&feier=${encodeURIComponent(feier)}`;
      // A kind that fits into one part gets an address without teil. Three photo parts and one of
      // clips make four addresses.
      const teile = ['fotos', 'videos'].flatMap((welche) => {
        const adresse = `/api/usb-paket.zip?nur=${welche}`;
        const einzelne = teileVon(welche).map((_, i) => `${adresse}&teil=${i + 1}${zusatz}`);
        return einzelne.length === 1 ? [adresse + zusatz] : einzelne;
      });
      const jeArtEiner = teile.length === 2 && !teile.some((adresse) => adresse.includes('teil='));
      throw new Ablehnung(413, jeArtEiner ? ZWEI_TEILE : mehrereTeile(teile.length), { teile });
    }
    // All parties together have no name or date of their own, so those of the running one stand on
    // the pages.
    const angaben = pkdFeierAngaben(feier === 'alle' ? fotos.feierJetzt() : feier);
    // The pages are built before zipSenden is called, so a missing template still gives a proper
    // error instead of a broken archive.
    await zipSenden(antwort, {
      was: 'USB-Paket',
      dateiname: archivname('usb', angaben.name, nur, nummer),
      eintraege: [...packen(() => beilagen(aufnahmen, angaben)), ...aufnahmen],
      mitZeit: true,
    });
  });
}
