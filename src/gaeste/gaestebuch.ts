/*
 * Keeps the guests' notes in one list, newest first, and serves it over HTTP. A post is cleaned,
 * given its party and stored, and after that announced to the open pages. Reading, deleting and
 * the counts per party share one reader, which first gives a party to old notes that have none.
 * Deleting and counting need the key.
 */
import { randomBytes, randomInt } from 'node:crypto';
import type { Response } from 'express';
import type { Box } from '../box.ts';
import type { Feierzahl, Feierzahlen } from '../feiern/gemeinsam/antworten.ts';
import { alsSatz, alsText, rClean } from '../gemeinsam/pruefen.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { beitraege } from './beitraege.ts';
import type { Zettel, Zettelantwort } from './gemeinsam/zettel.ts';

/**
 * The store allows one device a tenth, here 500; when the book is full, the device with the most
 * notes beyond that loses its newest.
 */
const HOECHSTENS = 5000;
/** A tablet on which all guests write needs so many; a phone that floods the book would push theirs out. */
const JE_GERAET = { hoechstens: 60, inMs: 10 * 60_000 };
const GB_COLORS = ['#ffc857', '#ff5d8f', '#6c5ce7', '#38b6a5', '#ff8c42'] as const;

/** The guestbook: notes for the hosts that everybody reads at once. */
export function gaestebuch({
  app,
  daten,
  fotos,
  grusskiste,
  hub,
  mass,
  plan,
  sendungen,
  statistik,
  zugang,
}: Pick<
  Box,
  | 'app'
  | 'daten'
  | 'fotos'
  | 'grusskiste'
  | 'hub'
  | 'mass'
  | 'plan'
  | 'sendungen'
  | 'statistik'
  | 'zugang'
>) {
  const buch = beitraege<Zettel>(
    { daten, plan },
    { datei: daten.pfad('config', 'guestbook.json'), hoechstens: HOECHSTENS, neuestes: 'vorn' },
  );

  /** Also those from before parties were kept apart: they belong to the one that ran then. */
  function gaestebuchLesen(): readonly Zettel[] {
    const alle = buch.alle();
    // While parties are not kept apart, or once each note has one, the list comes back as it is
    // and nothing is written.
    if (!fotos.ablageJeFeierAn() || alle.every(({ feier }) => feier !== undefined)) return alle;
    const damals = ({ time }: Zettel) => fotos.feierUm(Date.parse(time));
    // The spread comes second, so a party already noted wins over the computed one. Nobody waits
    // for the write and its failure is swallowed: as long as a note lacks a party, the next read
    // tries again.
    buch.setzen(alle.map((zettel) => ({ feier: damals(zettel), ...zettel }))).catch(() => {});
    return buch.alle();
  }

  function gaestebuchDerFeier(wunsch?: string) {
    const alle = gaestebuchLesen();
    if (!fotos.ablageJeFeierAn() || wunsch === 'alle') return alle;
    const gesucht = wunsch ?? fotos.feierJetzt();
    return alle.filter(({ feier }) => feier === gesucht);
  }

  app.get(
    '/api/guestbook',
    fotos.fremdeFeierNurBetreiber,
    (anfrage, antwort: Response<readonly Zettel[]>) => {
      const { feier } = anfrage.query;
      antwort.json(gaestebuchDerFeier(feier === undefined ? undefined : alsText(feier)));
    },
  );

  const menge = mass.anteil({
    ...JE_GERAET,
    text: 'Von hier kamen gerade sehr viele Einträge. Bitte in ein paar Minuten noch einmal.',
  });

  app.post(
    '/api/guestbook',
    sendungen.einmal,
    menge.jede,
    async (anfrage, antwort: Response<Zettelantwort>) => {
      const { message: text, name } = alsSatz(anfrage.body);
      const message = rClean(text, 500);
      // Checked after cleaning, because a message made of brackets and blanks turns out empty only
      // then.
      if (!message.trim()) throw new Ablehnung(400, 'Bitte eine Nachricht schreiben');
      const entry: Zettel = {
        id: `g_${randomBytes(4).toString('hex')}`,
        name: rClean(name, 60) || 'Gast',
        message,
        color: GB_COLORS[randomInt(GB_COLORS.length)] ?? GB_COLORS[0],
        time: new Date().toISOString(),
        feier: fotos.feierUm(fotos.gesendet(anfrage)),
      };
      // Called for its effect: it gives old notes a party by replacing the whole list with copies.
      // If that first happened in the check after storing, the entry would be a copy too, includes
      // would miss it, and the pages would not hear of it.
      gaestebuchLesen();
      await buch.aufnehmen(entry, hub.absender(anfrage));
      // The party follows from fotos.gesendet and not from the present moment, so the note may
      // belong to another party than the one on the screens. Then it is stored but not announced.
      if (gaestebuchDerFeier().includes(entry)) hub.broadcast({ type: 'guestbook', entry });
      statistik.recordStat('guestbook');
      antwort.json({ ok: true, entry });
    },
  );

  app.delete('/api/guestbook/:id', zugang.requireKey, async (anfrage, antwort) => {
    const weg = String(anfrage.params.id);
    // Stored before it is announced, so a failed write leaves the note on the pages. An unknown id
    // changes nothing and is still answered with ok.
    await buch.setzen(gaestebuchLesen().filter(({ id }) => id !== weg));
    hub.broadcast({ type: 'guestbook-weg', id: weg });
    antwort.json({ ok: true });
  });

  app.get('/api/feiern', zugang.requireKey, (_, antwort: Response<Feierzahlen>) => {
    const jetzt = fotos.feierJetzt();
    const mitNamen = (id: string) => ({ id, name: fotos.feierName(id) });
    const zuordnung = fotos.fotoFeierLesen();
    const feiern = new Map<string, Omit<Feierzahl, 'feier' | 'name'>>();
    const nichts = { fotos: 0, gruesse: 0, kiste: 0, versiegelt: 0 };
    const zaehlen = (feier: string, was: keyof typeof nichts) => {
      // A party gets its row when it is first counted, so the answer lists parties in the order in
      // which photos, notes and greetings bring them up. The spread gives each row zeros of its
      // own.
      const zahlen = feiern.get(feier) ?? { datum: fotos.feierTag(feier), ...nichts };
      zahlen[was]++;
      feiern.set(feier, zahlen);
    };
    for (const { name } of fotos.fotoIndexLesen()) {
      // Nobody is to learn of a film that is still undeveloped.
      if (fotos.istVerdeckt(name)) continue;
      zaehlen(zuordnung.get(name) ?? jetzt, 'fotos');
    }
    for (const { feier } of gaestebuchLesen()) zaehlen(feier ?? '', 'gruesse');
    // Worked out once per party, so that the loop over the greetings needs just a lookup.
    const offene = new Set(grusskiste.gruFeiern().filter((feier) => grusskiste.gruOffen(feier)));
    for (const { feier = '' } of grusskiste.gruListe()) {
      zaehlen(feier, offene.has(feier) ? 'kiste' : 'versiegelt');
    }
    antwort.json({
      an: fotos.ablageJeFeierAn(),
      jetzt,
      gemeint: mitNamen(fotos.letzteFeier()),
      letzte: mitNamen(fotos.feierGemeint('letzte')),
      feiern: [...feiern].map(([feier, zahlen]) => ({
        feier,
        ...zahlen,
        name: fotos.feierName(feier),
      })),
    });
  });
}
