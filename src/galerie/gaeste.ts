/*
 * Serves galleries to guests over HTTP: the page, its data as packed JSON, the unlocking by code,
 * single pictures and a ZIP. The token in the link picks the gallery. The data route gives a
 * visitor without access a locked version, while pictures and ZIP pass through betreten, which
 * throws instead. Two keyed hashes over the token decide what is let through: one per picture in
 * its URL, one in the cookie that a right code earns. Ratios, signatures and built answers are
 * remembered in memory, so they start empty with the process.
 */
import { createHmac } from 'node:crypto';
import { statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { basename, dirname } from 'node:path';
import { promisify } from 'node:util';
import { gunzip, gzip } from 'node:zlib';
import { type Request, type Response, urlencoded } from 'express';
import type { Box } from '../box.ts';
import { type Foto, hatVorschau } from '../fotos/foto.ts';
import { alsText as imText } from '../gemeinsam/markup.ts';
import { alsSatz, alsText, letzterTeil, wortlaut } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nurAnsehen } from '../kern/auslieferung.ts';
import { bildmasse } from '../kern/bildmasse.ts';
import { zipSenden } from '../kern/zip.ts';
import { gleich } from '../kern/zugang.ts';
import { alsCode } from './felder.ts';
import type { Galeriebild, Galeriedaten, Galerieprojekt } from './gemeinsam/projekt.ts';

/** What guests get of a gallery. */
export interface Galeriegaeste {
  /** The gallery of a request's link, for somebody who may come in. */
  betreten(anfrage: Request): Galerieprojekt;
  /** Its pictures that guests may see: those of a disposable camera only once it allows them. */
  sichtbare(projekt: Galerieprojekt): Foto[];
  bildEintrag(projekt: Galerieprojekt, foto: Foto): Galeriebild;
}

const ZUGANG_TAGE = 30;
const AUSWAHL_HOECHSTENS = 2000;
const GILT_MS = 1000;
/**
 * How many files are read for their size at the same time.
 */
const MASSE_ZUGLEICH = 8;

const [packen, auspacken] = [promisify(gzip), promisify(gunzip)];

/** What the browser keeps of having been let in; the empty text where it keeps nothing. */
function keks({ headers }: Request): string {
  const paare = (headers.cookie ?? '').split(';').map((paar) => paar.split('='));
  // Browsers put a space after each semicolon, hence the trim. The seal is base64url without
  // padding, so cutting at "=" loses none of it.
  const wert = paare.find(([name]) => name?.trim() === 'vlz')?.[1]?.trim() ?? '';
  try {
    // Throws on broken escapes such as "%ff"; that counts as no cookie instead of failing the
    // request.
    return decodeURIComponent(wert);
  } catch {
    return '';
  }
}

/**
 * Anybody can write this into the address, so the data route also asks zugang.istBetreiber before
 * it shows more.
 */
const istVorschau = ({ query }: Request) => query.vorschau === '1';

export function galerieGaeste({
  app,
  auslieferung,
  fotos,
  galerien,
  marke,
  mass,
  settings,
  vorschau,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'auslieferung'
  | 'fotos'
  | 'galerien'
  | 'marke'
  | 'mass'
  | 'settings'
  | 'vorschau'
  | 'zugang'
>): Galeriegaeste {
  // Cuts the 43 characters of a SHA-256 hash to the wanted length. A change to the texts, lengths
  // or secret voids the links and cookies already handed out.
  const siegel = (text: string, laenge: number) =>
    createHmac('sha256', galerien.geheim).update(text).digest('base64url').slice(0, laenge);
  const unterschrift = ({ token }: Galerieprojekt, name: string) => siegel(`${token}/${name}`, 22);
  // The cookie holds as long as token and zugangStand stay the same, so raising zugangStand locks
  // out everybody let in before.
  const eintritt = ({ token, zugangStand }: Galerieprojekt) =>
    siegel(`${token}/zugang/${zugangStand}`, 32);

  /** Width / height of the photos, each with the time of its file. */
  const verhaeltnisse = new Map<string, { time: number; v?: number }>();
  fotos.beiLoeschung((name) => void verhaeltnisse.delete(name));
  async function vermessen(bilder: readonly Foto[]) {
    // A photo without an entry has no time to compare, so it counts as new just like one whose
    // file has changed.
    const neue = bilder.filter(({ name, time }) => verhaeltnisse.get(name)?.time !== time);
    const messen = async ({ name, time, type }: Foto) => {
      // Videos, and pictures without a readable size, get an entry without v, so they are not
      // tried again until their time changes.
      const masse = type === 'image' ? await bildmasse(fotos.datei(name) ?? '') : null;
      const v = masse ? { v: Math.round((masse.breite / masse.hoehe) * 1000) / 1000 } : {};
      verhaeltnisse.set(name, { time, ...v });
    };
    // One iterator shared by all loops: each takes the next photo when it is done, so none is
    // measured twice. Looping over the array itself would start every loop from the beginning.
    const reihe = neue.values();
    await Promise.all(
      Array.from({ length: MASSE_ZUGLEICH }, async () => {
        // What cannot be read now is measured for the next guest.
        for (const foto of reihe) await messen(foto).catch(() => {});
      }),
    );
  }

  // Asks anew on each call, so a photo that is no longer hidden turns up in the next answer built.
  const sichtbare = (projekt: Galerieprojekt) =>
    galerien.bilder(projekt).filter(({ name }) => !fotos.istVerdeckt(name));

  /** Signatures of a gallery's own pictures: every answer asks for thousands. */
  const unterschriften = new WeakMap<Galerieprojekt, Map<string, string>>();
  // Signatures are remembered by project object, not by token, so a gallery with a new token has
  // to come as a new object. The ratio is present only once vermessen has run for the photo.
  function bildEintrag(projekt: Galerieprojekt, { name, time, type }: Foto): Galeriebild {
    const bekannte = unterschriften.get(projekt) ?? new Map<string, string>();
    const s = bekannte.get(name) ?? unterschrift(projekt, name);
    unterschriften.set(projekt, bekannte.set(name, s));
    const url = `/api/g/${projekt.token}/bild/${encodeURIComponent(name)}?s=${s}`;
    const v = verhaeltnisse.get(name)?.v;
    return { name, s, type, time, url, ...(v && { v }) };
  }

  /** A title picture is seen by everybody with the link, so a face search shows none by itself. */
  function kopfFuerGast(projekt: Galerieprojekt, da: readonly Foto[]): Galeriedaten['kopf'] {
    const { kopf, modus } = projekt;
    if (kopf.art !== 'bild') return { art: kopf.art };
    // Looks among the visible pictures only, so a title picture that is hidden or was taken out of
    // the gallery is not found.
    const gewaehlt = da.find(({ name }) => name === kopf.bild);
    const neuestes = () =>
      da
        .filter(({ type }) => type === 'image')
        .reduce<Foto | undefined>(
          (bisher, foto) => (bisher && bisher.time >= foto.time ? bisher : foto),
          undefined,
        );
    // With the mode "alle", a missing choice falls back to the newest image. Otherwise the chosen
    // picture counts only if kopf.bewusst is set, and there is no fallback.
    const bild = modus === 'alle' ? (gewaehlt ?? neuestes()) : kopf.bewusst ? gewaehlt : undefined;
    if (bild?.type !== 'image') return { art: 'farbe' };
    return { art: 'bild', url: bildEintrag(projekt, bild).url };
  }

  // Goes to locked-out visitors too, so nothing about the photos or their number belongs in here.
  function gestaltung(projekt: Galerieprojekt) {
    const { ablauf, bewegung, layout, modus, oberzeile, optik, optikEigen, rechte, stil } = projekt;
    const { titel, untertitel } = projekt;
    const { brandName, logo } = settings;
    return {
      ...{ titel, untertitel, optik, optikEigen, layout, bewegung, stil, oberzeile, modus },
      ...{ rechte, ablauf },
      marke: { name: brandName || 'velmaris', logo: marke.amHandy(logo) || '' },
    };
  }

  async function offeneDaten(projekt: Galerieprojekt, mitFotos: boolean): Promise<Galeriedaten> {
    const da = sichtbare(projekt);
    // Has to be finished before the entries are built, because bildEintrag merely looks up the
    // ratios.
    if (mitFotos) await vermessen(da);
    return {
      ...gestaltung(projekt),
      kopf: kopfFuerGast(projekt, da),
      anzahl: da.length,
      ...(projekt.zugangscode && { geschuetzt: true }),
      ...(projekt.modus === 'gesicht' && { suche: galerien.rechnerDa() }),
      ...(mitFotos && {
        jetzt: Date.now(),
        fotos: [...da].sort((a, b) => b.time - a.time).map((foto) => bildEintrag(projekt, foto)),
      }),
    };
  }

  // The length of the code lets the page draw one box per character. The count stays 0 and a title
  // picture turns into a plain colour, so neither gives anything away.
  const gesperrteDaten = (projekt: Galerieprojekt): Galeriedaten => ({
    ...gestaltung(projekt),
    kopf: { art: projekt.kopf.art === 'schlicht' ? 'schlicht' : 'farbe' },
    anzahl: 0,
    gesperrt: true,
    codeLaenge: projekt.zugangscode.length,
  });

  /** A hundred relatives open the link at once: each answer is built and packed once a second. */
  const gebaut = new WeakMap<Galerieprojekt, Map<boolean, { bis: number; gz: Promise<Buffer> }>>();
  function gepackt(projekt: Galerieprojekt, mitFotos: boolean): Promise<Buffer> {
    // Kept apart by mitFotos: with a face search, the operator's preview lists photos that a
    // guest's answer must not contain.
    const fassungen = gebaut.get(projekt) ?? new Map();
    gebaut.set(projekt, fassungen);
    const bekannt = fassungen.get(mitFotos);
    if (bekannt && performance.now() < bekannt.bis) return bekannt.gz;
    const gz = offeneDaten(projekt, mitFotos).then((d) => packen(JSON.stringify(d), { level: 5 }));
    // The promise is stored before it settles, so requests arriving meanwhile share one build. The
    // second runs from the start of the build, on a clock that does not jump when the system time
    // is set.
    fassungen.set(mitFotos, { bis: performance.now() + GILT_MS, gz });
    return gz;
  }

  const hatKeks = (anfrage: Request, projekt: Galerieprojekt) =>
    !projekt.zugangscode || gleich(keks(anfrage), eintritt(projekt));

  // Throws if the visitor has neither the cookie nor an operator's rights; a gallery without a
  // code lets everybody in.
  function betreten(anfrage: Request): Galerieprojekt {
    const projekt = galerien.offene(anfrage.params.token);
    if (hatKeks(anfrage, projekt) || zugang.istBetreiber(anfrage)) return projekt;
    throw new Ablehnung(401, 'Für diese Galerie brauchst du den Zugangscode.', { code: true });
  }

  function hineinlassen(antwort: Response, projekt: Galerieprojekt): void {
    const { headers, secure } = antwort.req;
    // Each proxy may append its own protocol, as in "https, http"; the first is the one the
    // browser used.
    const weitergereicht = String(headers['x-forwarded-proto'] ?? '').split(',')[0];
    // The path keeps the cookies of several galleries apart although they share a name. Secure is
    // added for HTTPS only, since a browser would refuse such a cookie over plain HTTP. Max-Age
    // comes to 2,592,000 seconds.
    const angaben = [
      `vlz=${eintritt(projekt)}`,
      `Path=/api/g/${projekt.token}`,
      `Max-Age=${ZUGANG_TAGE * 24 * 60 * 60}`,
      'HttpOnly',
      'SameSite=Lax',
      ...(secure || weitergereicht?.trim() === 'https' ? ['Secure'] : []),
    ];
    antwort.set('Set-Cookie', angaben.join('; '));
  }

  app.get('/g/:token', async ({ params }, antwort, weiter) => {
    const seite = auslieferung.seite('projekt-galerie.html');
    if (!seite) return weiter();
    const text = await readFile(seite, 'utf8');
    // There before anything is painted, so the page never shows another colour first.
    const { grund = 'initial', titel = 'Bilder' } = galerien.umschlag(params.token) ?? {};
    antwort.type('html').set({ 'Cache-Control': 'no-store', 'X-Robots-Tag': 'noindex' });
    // The title is put in by a function because a replacement text would treat "$&" and the like
    // in it as patterns.
    antwort.send(
      text
        .replace('<html', `<html style="--g-grund: ${grund}"`)
        .replace('<title>Bilder<', () => `<title>${imText(titel)}<`),
    );
  });

  app.get('/api/g/:token', async (anfrage, antwort: Response<Galeriedaten>) => {
    antwort.set({ 'Cache-Control': 'no-store', 'X-Robots-Tag': 'noindex' });
    const projekt = galerien.offene(anfrage.params.token);
    const betreiber = istVorschau(anfrage) && zugang.istBetreiber(anfrage);
    if (!betreiber && !hatKeks(anfrage, projekt)) {
      // Answers normally rather than with an error, so the page has its look and can ask for the
      // code.
      antwort.json(gesperrteDaten(projekt));
      return;
    }
    // Stands behind the lock, so a visit counts only once somebody is in. Previews and live
    // refreshes are left out.
    if (!istVorschau(anfrage) && anfrage.query.live !== '1') galerien.zaehlen(projekt, 'aufrufe');
    // The pictures of the preview cannot show an operator's key themselves.
    if (betreiber && projekt.zugangscode) hineinlassen(antwort, projekt);
    const gz = await gepackt(projekt, projekt.modus === 'alle' || betreiber);
    antwort.set({ 'Content-Type': 'application/json', Vary: 'Accept-Encoding' });
    if (anfrage.acceptsEncodings('gzip')) antwort.set('Content-Encoding', 'gzip').end(gz);
    else antwort.end(await auspacken(gz));
  });

  const codes = mass.raten();
  app.post('/api/g/:token/freischalten', (anfrage, antwort) => {
    const projekt = galerien.offene(anfrage.params.token);
    // Comes before the counting, so a phone that is already in uses up no guesses.
    if (hatKeks(anfrage, projekt)) {
      antwort.json({ ok: true });
      return;
    }
    const code = alsCode(wortlaut(alsSatz(anfrage.body).code ?? '')).slice(0, 40);
    // Null means that the code was right; a number is the guesses left, mentioned from 3
    // downwards.
    const rest = codes(anfrage, code, gleich(code, projekt.zugangscode), projekt.token);
    if (rest !== null) {
      const nochSoOft = rest <= 3 ? ` Noch ${rest} Versuch${rest === 1 ? '' : 'e'}.` : '';
      throw new Ablehnung(403, `Der Code stimmt nicht.${nochSoOft}`);
    }
    hineinlassen(antwort, projekt);
    antwort.json({ ok: true });
  });

  app.get('/api/g/:token/bild/:name', async (anfrage, antwort) => {
    const projekt = betreten(anfrage);
    const { b, laden, s } = anfrage.query;
    const name = letzterTeil(anfrage.params.name);
    const gemeint = projekt.fotos.includes(name) && !fotos.istVerdeckt(name);
    // A wrong signature, a photo outside the gallery, a hidden one and a missing file all end in
    // the same 404, so the answer does not tell which it was.
    const datei = gleich(alsText(s), unterschrift(projekt, name)) && gemeint && fotos.datei(name);
    if (!datei) throw new Ablehnung(404, 'Nicht gefunden');
    if (laden === '1') {
      if (!projekt.rechte.laden) throw new Ablehnung(403, 'Herunterladen ist abgeschaltet.');
      antwort.attachment(name);
    }
    nurAnsehen(antwort);
    antwort.set({ 'Cache-Control': 'private, max-age=3600', 'X-Robots-Tag': 'noindex' });
    // Without a size, for a download, or for files without a preview, the original file is sent.
    if (b && laden !== '1' && hatVorschau(name)) {
      await vorschau.vorschauSenden(antwort, name, Number(b));
    } else antwort.sendFile(basename(datei), { root: dirname(datei) });
  });

  /** The pictures that a guest chose, each as its name and signature. */
  function ausgewaehlt(projekt: Galerieprojekt, wunsch: string): Set<string> {
    const namen = wunsch
      .split(',')
      .slice(0, AUSWAHL_HOECHSTENS)
      .flatMap((posten) => {
        // The last dot separates the two: "b.jpg.XYZ" gives "b.jpg" and "XYZ". Decoding comes
        // after the split at commas, so a comma inside a name has to arrive escaped.
        const punkt = posten.lastIndexOf('.');
        try {
          const name = letzterTeil(decodeURIComponent(posten.slice(0, punkt)));
          return gleich(posten.slice(punkt + 1), unterschrift(projekt, name)) ? name : [];
        } catch {
          // Broken escapes drop this one entry, not the whole choice.
          return [];
        }
      });
    return new Set(namen);
  }

  const zipFuerGast = async (anfrage: Request, antwort: Response) => {
    const projekt = betreten(anfrage);
    if (!projekt.rechte.zip) throw new Ablehnung(403, 'Gesammelt laden ist abgeschaltet.');
    const b = anfrage.query.b ?? alsSatz(anfrage.body).b;
    // Null stands for the whole gallery. A choice without a valid entry gives an empty set and
    // ends in the 404 below.
    const wunsch = b === undefined ? null : alsText(b);
    if (wunsch === null && projekt.modus === 'gesicht') {
      throw new Ablehnung(403, 'Nur die eigenen Bilder.');
    }
    const gewollt = wunsch === null ? null : ausgewaehlt(projekt, wunsch);
    // Starts from the visible pictures, so a valid signature does not bring back one that has
    // since been hidden.
    const eintraege = sichtbare(projekt).flatMap(({ name }) => {
      const datei = (!gewollt || gewollt.has(name)) && fotos.datei(name);
      return datei ? [{ name, datei, groesse: statSync(datei).size }] : [];
    });
    if (eintraege.length === 0) throw new Ablehnung(404, 'Keine Bilder');
    await zipSenden(antwort, { was: 'Galerie-ZIP', dateiname: 'bilder.zip', eintraege });
  };
  app.get('/api/g/:token/bilder.zip', mass.archiv, zipFuerGast);
  // More names than fit into an address come as a form.
  app.post('/api/g/:token/bilder.zip', mass.archiv, urlencoded({ limit: '256kb' }), zipFuerGast);

  return { betreten, sichtbare, bildEintrag };
}
