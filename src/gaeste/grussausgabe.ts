/*
 * Answers the greetings page with its state and cards, delivers single photos and voices, packs a
 * party's greetings into a ZIP and deletes single ones. For reading, gruFeier first tells which
 * party a request may see, and gruOffen then decides whether its greetings are unsealed; until
 * then counts are given out, but no content. Deleting asks for the operator's key instead and
 * looks through the greetings of all parties.
 */
import { rm, stat } from 'node:fs/promises';
import { basename, join } from 'node:path';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { archivname } from '../fotos/ausgabe.ts';
import { alsText, kuerzen } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { nurAnsehen } from '../kern/auslieferung.ts';
import { passtInsZip, type ZipDatei, type ZipEintrag, zipSenden } from '../kern/zip.ts';
import type { Grusskarte, Grussliste } from './gemeinsam/gruss.ts';
import type { Gruss } from './grusskiste.ts';

const ERST_NACHHER = 'Erst nach der Enthüllung.';

function grusstexte(gruesse: readonly Gruss[]): ZipEintrag[] {
  // Photos and voices that carry a text are included; those without one are skipped. If no text is
  // left, the result is an empty list, and the ZIP gets no empty file.
  const bloecke = gruesse
    .filter(({ text }) => text)
    .map(
      ({ name, text, zeit }) =>
        `${name || 'Ohne Namen'} · ${new Date(zeit).toLocaleString('de-DE')}\r\n${text}`,
    );
  // The mark at the start tells an editor on Windows that umlauts follow.
  return bloecke.length > 0
    ? [{ name: 'gruesse.txt', daten: `\uFEFF${bloecke.join('\r\n\r\n')}` }]
    : [];
}

/** What the hosts read, see and take away once the greetings box is open. */
export function grussausgabe({
  app,
  fotos,
  grusskiste,
  mass,
  zugang,
}: Pick<Box, 'app' | 'fotos' | 'grusskiste' | 'mass' | 'zugang'>) {
  const { gruDerFeier, gruFeier, gruListe, gruOffen, gruStand, GRU_ORDNER } = grusskiste;
  // basename keeps the path inside the folder. A greeting without a file would yield the folder
  // itself, so callers check datei first.
  const dateiVon = ({ datei = '' }: Gruss) => join(GRU_ORDNER, basename(datei));

  /** Also the operator sees nothing while they are sealed. */
  const offene = (feier: string) => (gruOffen(feier) ? gruDerFeier(feier) : []);

  /** Whose boxes the operator may mean: those of the last two parties, every sealed one, and all to come. */
  function feiernUm(feier: string) {
    const [jetzt, letzte] = [fotos.feierJetzt(), fotos.letzteFeier()];
    // With the last party taken out, the first one left stays in any case and older ones only
    // while sealed. If gruFeiern gives C, B, A and C is the last, B stays, A stays if sealed, and
    // the reversal puts A before B.
    const fruehere = grusskiste
      .gruFeiern()
      .filter((eine) => eine !== letzte)
      .filter((eine, i) => i === 0 || !gruOffen(eine));
    const kommende = fotos.kommendeFeiern().map(({ id }) => id);
    // The party asked for stands at the end so that it is on offer even if no other rule brings it
    // in. The Set keeps the first place of a repeated id, for instance when the running party is
    // also the last one.
    const gemeinte = [...fruehere.reverse(), letzte, jetzt, ...kommende, feier];
    return [...new Set(gemeinte)].map((id) => ({
      ...fotos.feierVon(id),
      name: fotos.feierName(id),
      jetzt: id === jetzt,
    }));
  }

  app.get('/api/gruesse', async (anfrage, antwort: Response<Grussliste>) => {
    const feier = gruFeier(anfrage);
    // undefined means that the request gives no right to any party.
    if (feier === undefined) throw new Ablehnung(403, 'Nur mit dem Link der Gastgeber.');
    const betreiber = zugang.istBetreiber(anfrage);
    const gastgeberLink = betreiber ? await grusskiste.gastgeberLink(feier) : undefined;
    // A picture's address is all that a browser shows when it loads it: the operator's phone, whose own
    // key stands in a header, gets along with that of the hosts.
    const k =
      alsText(anfrage.query.k) ||
      (gastgeberLink && !zugang.isLocal(anfrage)
        ? (new URL(gastgeberLink).searchParams.get('k') ?? '')
        : '');
    // The key is added to the address only if there is one, and encoded: "a b" becomes "?k=a%20b".
    // Text greetings have no file and get null.
    const karte = ({ art, datei, dauer, id, name, text, zeit }: Gruss): Grusskarte => ({
      id,
      art,
      name,
      text,
      zeit,
      dauer,
      url: datei ? `/api/gruesse/datei/${id}${k && `?k=${encodeURIComponent(k)}`}` : null,
    });
    // A condition that fails spreads nothing, so its fields are missing from the answer
    // altogether. For a sealed box the numbers from gruStand are there while liste is empty.
    const auskunft: Grussliste = {
      ...gruStand(feier),
      feier,
      ...(fotos.kommtNoch(feier) && { beginnt: fotos.feierVon(feier).datum }),
      abgeloest: fotos.istAbgeloest(feier),
      ...(betreiber && {
        gastgeberLink,
        feiern: feiernUm(feier),
        titelFuerAlle: grusskiste.titelFuerAlle(feier),
      }),
      liste: offene(feier).map(karte),
    };
    antwort.json(auskunft);
  });

  app.get('/api/gruesse/datei/:id', (anfrage, antwort) => {
    const feier = gruFeier(anfrage);
    // Hosts never see what was written at another party.
    const sichtbar =
      feier === undefined ? [] : zugang.istBetreiber(anfrage) ? gruListe() : gruDerFeier(feier);
    const gruss = sichtbar.find(({ id }) => id === anfrage.params.id);
    // A sealed greeting answers 403. One from another party is not among those visible to the
    // hosts, so they get the same 404 as for an unknown id.
    if (feier === undefined || (gruss && !gruOffen(gruss.feier))) {
      antwort.status(403).end();
      return;
    }
    if (!gruss?.datei || !gruss.mime) {
      antwort.status(404).end();
      return;
    }
    nurAnsehen(antwort);
    // The browser may keep the file for an hour, shared caches may not. cacheControl: false below
    // leaves this header as it is, and dotfiles lets the file through even if a folder on its path
    // begins with a dot.
    antwort.set('Cache-Control', 'private, max-age=3600').type(gruss.mime);
    antwort.sendFile(dateiVon(gruss), { cacheControl: false, dotfiles: 'allow' }, (fehler) => {
      // Once the headers are out, the status can no longer be changed. Before that, the photo's or
      // voice's type is taken back, as the 404 carries neither.
      if (!fehler || antwort.headersSent) return;
      antwort.removeHeader('Content-Type');
      antwort.status(404).end();
    });
  });

  /** Files that have gone are left out. */
  async function zipDatei(gruss: Gruss): Promise<ZipDatei[]> {
    // Returns a list of one or none, so that flat() drops what has no file.
    if (!gruss.datei) return [];
    const datei = dateiVon(gruss);
    const da = await stat(datei).catch(() => null);
    if (!da) return [];
    // "Opa/Oma!" becomes "OpaOma" and the entry "fotos/OpaOma-gr_….jpg". The id in the file name
    // keeps guests of the same name apart; without a usable name the hyphen goes, too.
    const name = kuerzen(gruss.name.replace(/[^\p{L}\p{N} _-]/gu, ''), 30);
    const fach = gruss.art === 'foto' ? 'fotos' : 'stimmen';
    return [{ name: `${fach}/${name && `${name}-`}${gruss.datei}`, datei, groesse: da.size }];
  }

  app.get('/api/gruesse.zip', mass.archiv, async (anfrage, antwort) => {
    const feier = gruFeier(anfrage);
    // All refusals come before zipSenden, since a status cannot be sent any more once the archive
    // is on its way.
    if (feier === undefined || !gruOffen(feier)) throw new Ablehnung(403, ERST_NACHHER);
    const gruesse = gruDerFeier(feier);
    if (gruesse.length === 0) throw new Ablehnung(404, 'Noch keine Grüße.');
    const dateien = (await Promise.all(gruesse.map(zipDatei))).flat();
    if (!passtInsZip(dateien)) {
      throw new Ablehnung(413, 'Das sind mehr Grüße, als in eine ZIP-Datei passen.');
    }
    const eintraege = [...grusstexte(gruesse), ...dateien];
    // The party's name goes into the file name only when the address names a party; otherwise the
    // plain name is used.
    const name = anfrage.query.feier && fotos.feierVon(feier).name;
    const dateiname = name ? archivname('gruesse', name) : 'gruesse.zip';
    await zipSenden(antwort, { was: 'Grüße', dateiname, eintraege, mitZeit: true });
  });

  app.delete('/api/gruesse/:id', zugang.requireKey, async (anfrage, antwort) => {
    const gruss = gruListe().find(({ id }) => id === anfrage.params.id);
    if (!gruss) throw new Ablehnung(404, 'Nicht gefunden');
    // Nobody deletes blindly what nobody can read yet.
    if (!gruOffen(gruss.feier)) throw new Ablehnung(409, ERST_NACHHER);
    // The record goes first: should removing the file fail, no card is left that points to
    // nothing.
    await grusskiste.gruEntfernen(gruss);
    if (gruss.datei) await rm(dateiVon(gruss), { force: true });
    antwort.json({ ok: true });
  });
}
