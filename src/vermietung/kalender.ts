import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText, type Eingabe } from '../gemeinsam/pruefen.ts';
import { istTag, tagVon } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import type { Belegung, Buchung, Sperrtage, Tagwunsch } from './gemeinsam/buchung.ts';
import { istReserviert } from './gemeinsam/zeiten.ts';

/** The day that somebody sent, or nothing when the calendar has no such day. */
export function tagAus(wert: unknown): string | undefined {
  const tag = alsText(wert).slice(0, 10);
  return istTag(tag) ? tag : undefined;
}

const tageVon = (buchungen: readonly Buchung[]) => buchungen.map(({ date }) => date);

/** The days on which customers cannot book, and those for which somebody else comes first. */
export function belegungVon({
  buchungen,
  gesperrt,
}: Pick<Box['vermietbestand'], 'buchungen' | 'gesperrt'>): Belegung {
  const alle = buchungen.lesen();
  const heute = tagVon();
  const reserviert = tageVon(alle.filter((buchung) => istReserviert(buchung, heute)));
  return {
    blocked: gesperrt.lesen(),
    booked: tageVon(alle.filter(({ status }) => status === 'bestätigt')),
    ...(reserviert.length > 0 && { reserviert }),
  };
}

/** Days that are taken, and days on which the operator doesn't rent out. */
export function kalender({
  app,
  vermietbestand,
  zugang,
}: Pick<Box, 'app' | 'vermietbestand' | 'zugang'>) {
  const { gesperrt } = vermietbestand;
  app.get('/api/blocked', (_, antwort: Response<readonly string[]>) => {
    antwort.set('Access-Control-Allow-Origin', '*').json(gesperrt.lesen());
  });

  app.post('/api/blocked', zugang.requireKey, (anfrage, antwort: Response<Sperrtage>) => {
    const { date }: Eingabe<Tagwunsch> = alsSatz(anfrage.body);
    const tag = tagAus(date);
    if (!tag) throw new Ablehnung(400, 'Ungültiges Datum');
    const bisher = gesperrt.lesen();
    const blocked = bisher.includes(tag) ? bisher.filter((t) => t !== tag) : [...bisher, tag];
    gesperrt.schreiben(blocked);
    antwort.json({ ok: true, blocked });
  });

  app.get('/api/availability', (_, antwort: Response<Belegung>) => {
    antwort.set('Access-Control-Allow-Origin', '*').json(belegungVon(vermietbestand));
  });
}
