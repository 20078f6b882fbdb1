import { partytag, tagPlus, tagVon } from '../src/gemeinsam/tage.ts';

const STUNDE_MS = 60 * 60_000;
const TAG_MS = 24 * STUNDE_MS;
export const um = (tag: string, uhr: string) => new Date(`${tag}T${uhr}`).getTime();

/** The same numbers between 0 and 1 in every run. */
export function wuerfel(saat: number) {
  let stand = saat;
  return () => {
    stand = (stand * 48_271) % 2_147_483_647;
    return stand / 2_147_483_647;
  };
}

/**
 * The operator's board: somebody stands beside the box and writes down whose party it is and whom people
 * mean, whenever that changes.
 */
export function brett(tage: Map<string, string>) {
  const mittagDanach = (tag: string) => um(tagPlus(tag, 1), '12:00');
  const gegangen = (wann: number, tag: string) => Math.min(wann, mittagDanach(tag)) + 5 * TAG_MS;
  const tagVonFeier = (feier: string) => tage.get(feier) ?? '';
  const summe = (zahlen: readonly number[]) => zahlen.reduce((alle, zahl) => alle + zahl, 0);
  let jetzt = {
    event: '',
    gast: 'ev:Unsere Box',
    /** Nobody has named these guests: the box still has the name of the last ones. */
    ungenannt: false,
    /** Who began last, and until when people mean them. */
    letzte: 'ev:Unsere Box',
    bis: Number.POSITIVE_INFINITY,
    /** The last one that was celebrated, whether it had its name or not. */
    gefeiert: '',
    /** The parties that were celebrated, and the day on which each began. */
    begann: {} as Record<string, string>,
    /** Pictures of the guests without a project: by day, and since the last event. */
    jeTag: {} as Record<string, number>,
    amStueck: 0,
    zuletztUm: 0,
    /** How many pictures each party has, and whose the hosts get on Monday. */
    bilder: {} as Record<string, number>,
    paket: '',
    zeilen: [{ seit: 0, laeuft: 'ev:Unsere Box', meint: 'ev:Unsere Box' }],
  };
  /** When the last event ended. */
  let eventende = 0;

  function aendern(seit: number, neu: Partial<typeof jetzt>) {
    jetzt = { ...jetzt, ...neu };
    const { bis, event, gast, letzte, zeilen } = jetzt;
    const laeuft = event || gast;
    const nochGemeint = !event && letzte !== gast && seit < bis;
    jetzt.zeilen = [
      ...zeilen.filter((zeile) => zeile.seit < seit),
      { seit, laeuft, meint: nochGemeint ? letzte : laeuft },
      // People stop meaning a party without anybody touching the box.
      ...(nochGemeint ? [{ seit: bis, laeuft, meint: laeuft }] : []),
    ];
  }

  return {
    stand: () => jetzt,
    um(zeit: number) {
      const zeile = jetzt.zeilen.findLast(({ seit }) => seit <= zeit);
      if (!zeile) throw new Error('Nobody has written down anything');
      return zeile;
    },
    /** At noon, and whenever somebody comes. */
    nachsehen(wann: number) {
      const { begann, event, gast, gefeiert, jeTag, letzte, zuletztUm } = jetzt;
      if (event) {
        if (begann[event] || tagVonFeier(event) > partytag(wann)) return;
        const neu = { ...begann, [event]: partytag(wann) };
        const bis = Number.POSITIVE_INFINITY;
        aendern(wann, { begann: neu, gefeiert: event, letzte: event, bis });
        return;
      }
      const alte = Object.keys(jeTag).filter((tag) => mittagDanach(tag) <= wann);
      if (summe(alte.map((tag) => jeTag[tag] ?? 0)) <= 10) return;
      const neuer = `${gast.split(' · ')[0]} · ${partytag(wann)}`;
      const mittags = um(tagVon(new Date(wann - 12 * STUNDE_MS)), '12:00');
      // Who is noticed only once an event has ended had come before.
      aendern(Math.max(mittags, eventende), {
        ...(letzte === gast && { bis: gegangen(wann, partytag(zuletztUm)) }),
        ...(letzte === gast && gefeiert !== gast && { letzte: neuer }),
        ...{ gast: neuer, ungenannt: true, jeTag: {}, amStueck: 0 },
      });
    },
    umschalten(wann: number, id: string) {
      const { begann, event, letzte } = jetzt;
      if (event) {
        eventende = wann;
        const tag = [tagVonFeier(event), begann[event] ?? ''].sort().at(-1) ?? '';
        const bis = gegangen(wann, tag);
        aendern(wann, { event: '', amStueck: 0, ...(letzte === event && { bis }) });
      }
      if (id) aendern(wann, { event: id });
    },
    benennen(wann: number, name: string) {
      const { event, gast, jeTag, ungenannt, zeilen } = jetzt;
      const heute = jeTag[partytag(wann)] ?? 0;
      const davor = summe(Object.values(jeTag)) - heute;
      if (ungenannt && !event && davor <= (heute > 0 ? 10 : 0)) {
        // Since they came, it was them: nobody means the last ones any more.
        const seit = zeilen.findLastIndex(({ laeuft }) => laeuft !== gast);
        const neue = zeilen.map((zeile, i) => (i > seit ? { ...zeile, meint: gast } : zeile));
        jetzt = { ...jetzt, zeilen: neue, ungenannt: false };
        aendern(wann, { letzte: gast, bis: Number.POSITIVE_INFINITY });
        return;
      }
      const naechste = `ev:${name}`;
      const neu = { jeTag: {}, ungenannt: false, amStueck: 0 };
      aendern(wann, { gast: naechste, letzte: naechste, bis: Number.POSITIVE_INFINITY, ...neu });
    },
    knipsen(wann: number) {
      const { bilder, event, gast, paket } = jetzt;
      const feier = event || gast;
      const ihre = (bilder[feier] ?? 0) + 1;
      jetzt = { ...jetzt, bilder: { ...bilder, [feier]: ihre } };
      // A few are those of the last party only as long as there is none with more.
      if (ihre > 10 || (bilder[paket] ?? 0) <= 10) jetzt.paket = feier;
      if (event) return;
      const { amStueck, jeTag } = jetzt;
      const tag = partytag(wann);
      jetzt.jeTag = { ...jeTag, [tag]: (jeTag[tag] ?? 0) + 1 };
      // With the first picture, those who come under the last ones' name are meant.
      if (jetzt.letzte.startsWith('ev:') && jetzt.letzte !== gast)
        jetzt.zeilen = [
          ...jetzt.zeilen.filter((zeile) => zeile.seit < wann),
          { seit: wann, laeuft: gast, meint: gast },
        ];
      Object.assign(jetzt, { amStueck: amStueck + 1, zuletztUm: wann });
      if (amStueck < 10) return;
      const bis = Number.POSITIVE_INFINITY;
      const begann = { ...jetzt.begann, [gast]: tag };
      aendern(wann, { begann, gefeiert: gast, letzte: gast, bis });
    },
  };
}
