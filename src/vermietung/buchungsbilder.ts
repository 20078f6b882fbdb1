import type { Box } from '../box.ts';
import type { Feier } from '../feiern/feiern.ts';
import type { Foto } from '../fotos/foto.ts';
import { mittagNach, partytag, tagPlus } from '../gemeinsam/tage.ts';
import type { Buchung } from './gemeinsam/buchung.ts';

/** Only who has a booking for sure gets its pictures. */
export const istFreigegeben = ({ status }: Buchung) =>
  status === 'bestätigt' || status === 'abgeschlossen';

const beginn = ({ date, startTime }: Buchung) => new Date(`${date}T${startTime}`).getTime();

function nenntEinander(a: string, b: string): boolean {
  const [einer, anderer] = [a.trim().toLowerCase(), b.trim().toLowerCase()];
  return einer !== '' && anderer !== '' && (einer.includes(anderer) || anderer.includes(einer));
}

/**
 * How surely a party is that of a booking. Customers book in their own name and celebrate under
 * another, so a strange name alone excludes nothing; a strange day does.
 */
function naehe({ datum, name }: Feier, buchung: Buchung, amTag: readonly Buchung[]): number {
  if (datum && datum !== buchung.date) return -1;
  if (nenntEinander(name, buchung.name)) return 2;
  if (amTag.some((andere) => nenntEinander(name, andere.name))) return -1;
  return datum ? 1 : 0;
}

/** Answers for each of these bookings which pictures were taken at it, whatever party runs now. */
export function buchungsbilder(
  fotos: Pick<
    Box['fotos'],
    'feierliste' | 'feierTag' | 'feierVon' | 'fotoFeierLesen' | 'listPhotos'
  >,
  alle: readonly Buchung[],
): (buchung: Buchung) => Foto[] {
  const heute = partytag();
  const zuordnung = fotos.fotoFeierLesen();
  const tage = new Map([...new Set(zuordnung.values())].map((id) => [id, fotos.feierTag(id)]));
  /** A party that nobody has ended is over by noon all the same: what comes later belongs to none. */
  function feierZu({ name, time }: Foto): string {
    const feier = zuordnung.get(name) ?? '';
    const tag = tage.get(feier);
    return tag && time >= mittagNach(tag) ? '' : feier;
  }
  /** Whoever is still there on the morning after is at the same party. */
  function tagZu(foto: Foto): string {
    const tag = partytag(foto.time);
    const datum = tage.get(feierZu(foto));
    return datum && tagPlus(datum, 1) === tag ? datum : tag;
  }
  const jeTag = new Map<string, Foto[]>();
  for (const foto of fotos.listPhotos('alle')) {
    const tag = tagZu(foto);
    jeTag
      .set(tag, jeTag.get(tag) ?? [])
      .get(tag)
      ?.push(foto);
  }

  return (buchung) => {
    const dieserTag = jeTag.get(buchung.date) ?? [];
    if (dieserTag.length === 0) return [];
    const amTag = alle.filter((andere) => istFreigegeben(andere) && andere.date === buchung.date);
    const von = beginn(buchung);
    const bis = Math.min(...amTag.map(beginn).filter((andere) => andere > von));
    const bilder = dieserTag.filter(({ time }) => time >= von && time < bis);

    // Test shots in the workshop count only as long as no party is known for that day. Once the day is
    // over, one that took no pictures was never started: then these are the customer's.
    const geplante = fotos
      .feierliste()
      .liste.filter(({ datum }) => datum === buchung.date && datum >= heute);
    const feiern = new Set([...geplante.map(({ id }) => id), ...bilder.map(feierZu)]);
    const wertung = new Map(
      [...feiern].map((feier) => [feier, naehe(fotos.feierVon(feier), buchung, amTag)]),
    );
    const naechste = Math.max(0, ...wertung.values());
    return bilder.filter((foto) => wertung.get(feierZu(foto)) === naechste);
  };
}
