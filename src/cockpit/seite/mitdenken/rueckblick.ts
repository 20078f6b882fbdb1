import { partytag } from '../../../gemeinsam/tage.ts';
import { aufnahmenVon, type Lage, tageVon, zahlVon } from './lage.ts';
import type { Buchung } from './quellen.ts';

/** What the last party brought: the last day before today that had photos. */
export interface Rueckblick {
  tag: string;
  aufnahmen: number;
  drucke: number;
  gaestebuch: number;
  bewegt: number;
  ki: number;
  /** Per cent more or less than the earlier photo days had on average; none without such days. */
  vergleich: number | undefined;
  feiernVorher: number;
  /** Photos by the hour of the day, as far as their files are still there. */
  stunden: number[] | undefined;
  /** The busiest hour, or -1. */
  spitze: number;
  buchung: Buchung | undefined;
}

export function rueckblickVon({ jetzt, quellen }: Lage): Rueckblick | undefined {
  // After midnight, last evening's party may still be going on.
  const laufend = partytag(jetzt);
  const fototage = tageVon(quellen.stats).filter((t) => t.day < laufend && aufnahmenVon(t) > 0);
  const letzter = fototage.pop();
  if (!letzter) return undefined;
  const tag = letzter.day;
  const aufnahmen = aufnahmenVon(letzter);
  const vorher = fototage.reduce((summe, t) => summe + aufnahmenVon(t), 0) / fototage.length;

  const stunden = Array<number>(24).fill(0);
  for (const { time } of quellen.fotos ?? []) {
    const zeit = new Date(time);
    if (time && partytag(time) === tag) stunden[zeit.getHours()]! += 1;
  }
  const meiste = Math.max(...stunden);

  // Others may have asked for the same day, and nobody has told them no.
  const amTag = (quellen.buchungen ?? []).filter(
    ({ date, status }) => date === tag && status !== 'abgelehnt' && status !== 'storniert',
  );
  const zugesagt = amTag.find(({ status }) => status === 'bestätigt' || status === 'abgeschlossen');

  return {
    tag,
    aufnahmen,
    drucke: zahlVon(letzter, 'print'),
    gaestebuch: zahlVon(letzter, 'guestbook'),
    bewegt: zahlVon(letzter, 'boomerang', 'gif', 'video'),
    ki: zahlVon(letzter, 'aiart'),
    vergleich: vorher > 0 ? Math.round((aufnahmen / vorher - 1) * 100) : undefined,
    feiernVorher: fototage.length,
    stunden: meiste > 0 ? stunden : undefined,
    spitze: meiste > 0 ? stunden.indexOf(meiste) : -1,
    buchung: zugesagt ?? amTag[0],
  };
}
