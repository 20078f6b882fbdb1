/** How bookings stand: their column, their chip, and what speaks against their day. */
import { tageZwischen, tagVon } from '../../../gemeinsam/tage.ts';
import { angebotBis, type Buchung, type Buchungsstand } from '../../gemeinsam/buchung.ts';
import { vorgaenger } from '../../gemeinsam/zeiten.ts';
import type { Lage } from './konsole.ts';
import { geld, kurzesDatum } from './worte.ts';

export type Spalte = 'Neu' | 'Zugesagt' | 'Erledigt';

/** Where a booking stands on the board, and what its chip says. */
const STAENDE: Record<Buchungsstand, readonly [Spalte, wort: string, ton: string]> = {
  angefragt: ['Neu', 'Angefragt', 'warn'],
  angeboten: ['Neu', 'Angebot offen', 'warn'],
  bestätigt: ['Zugesagt', 'Zugesagt', 'gut'],
  abgeschlossen: ['Erledigt', 'Erledigt', 'aus'],
  abgelehnt: ['Erledigt', 'Abgesagt', 'aus'],
  storniert: ['Erledigt', 'Storniert', 'aus'],
};
export const standVon = (status: string) =>
  (STAENDE as Partial<typeof STAENDE>)[status as Buchungsstand] ??
  (['Neu', status, 'aus'] as const);

export const spalteVon = ({ status }: Buchung): Spalte => standVon(status)[0];

const OHNE_UHRZEIT = '00:00';

/** Somebody waits for the day: for an answer, or with an offer in hand. */
export const istVorgemerkt = ({ status }: Buchung): boolean =>
  status === 'angefragt' || status === 'angeboten';

/** Why an open request may not fit its day: the first reason that counts. */
function tagwarnung(buchung: Buchung, { buchungen, gesperrt }: Lage): string {
  const { date, id } = buchung;
  if (!istVorgemerkt(buchung) || !date) return '';
  if (gesperrt.includes(date)) return 'Dieser Tag ist in deinem Kalender gesperrt.';
  const andere = buchungen.find((b) => b.date === date && b.status === 'bestätigt' && b.id !== id);
  if (andere) {
    const { endTime, name, startTime } = andere;
    const zeit = startTime && startTime !== OHNE_UHRZEIT ? ` (${startTime}–${endTime})` : '';
    return `An diesem Tag hast du schon ${name} zugesagt${zeit}.`;
  }
  if (date < tagVon()) return 'Der Tag liegt schon in der Vergangenheit.';
  const erste = vorgaenger(buchung, buchungen);
  return erste ? reservierung(erste) : '';
}

/** Why the day is not the operator's to promise: what its customer has read. */
function reservierung({ angebot, anzahlung, date, name, status }: Buchung): string {
  const versprochen =
    status === 'angeboten' && angebot
      ? `hat ${name} dein Angebot, gültig bis ${kurzesDatum(angebotBis(angebot, date))}`
      : `soll ${name} ${geld(anzahlung?.betragCent ?? 0)} anzahlen`;
  return `Für diesen Tag ${versprochen}. Soll ihn jemand anderes haben, sag zuerst dort ab.`;
}

export const warnungen = (buchung: Buchung, lage: Lage): string[] =>
  [
    buchung.knapp?.length && spalteVon(buchung) !== 'Erledigt'
      ? `Knapp an dem Tag: ${buchung.knapp.join(', ')}. Prüf, ob du es doppelt hast.`
      : '',
    tagwarnung(buchung, lage),
  ].filter(Boolean);

const BALD_TAGE = 7;

export const tageBis = ({ date }: Buchung) => (date ? tageZwischen(tagVon(), date) : Number.NaN);
export const istBald = (buchung: Buchung) => {
  const tage = tageBis(buchung);
  return buchung.status === 'bestätigt' && tage >= 0 && tage <= BALD_TAGE;
};
/** In the first days after a party there is still something to do for it. */
export const istLangeVorbei = (buchung: Buchung) => tageBis(buchung) < -BALD_TAGE;

export function nochText(tage: number): string {
  if (tage < 0) return 'vorbei';
  return ['heute', 'morgen'][tage] ?? `${tage} Tage`;
}
