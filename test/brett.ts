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
 * mean, whenever that changes. What turns out to have been a mistake is wiped out again.
 */
export function brett(tage: Map<string, string>) {
  const mittagDanach = (tag: string) => um(tagPlus(tag, 1), '12:00');
  const gegangen = (wann: number, tag: string) => Math.min(wann, mittagDanach(tag)) + 5 * TAG_MS;
  const tagVonFeier = (feier: string) => tage.get(feier) ?? '';
  let jetzt = {
    event: '',
    gast: 'ev:Unsere Box',
    /** Who began last, and until when people mean them. */
    letzte: 'ev:Unsere Box',
    bis: Number.POSITIVE_INFINITY,
    /** The parties that were celebrated, and the day on which each began. */
    begann: {} as Record<string, string>,
    /** Pictures of the guests without a project: by day, from six to twelve, and since the last event. */
    jeTag: {} as Record<string, number>,
    morgens: {} as Record<string, number>,
    seitMittag: {} as Record<string, number>,
    /** Nobody has named these guests: the box still has the name of the last ones. */
    alterName: false,
    amStueck: 0,
    zuletztUm: 0,
    /** How many pictures each party has, in all and by day, and whose the hosts get on Monday. */
    bilder: {} as Record<string, number>,
    amTag: {} as Record<string, number>,
    paket: '',
    zeilen: [{ seit: 0, laeuft: 'ev:Unsere Box', meint: 'ev:Unsere Box' }],
  };
  let vorDemEnde: { stand: typeof jetzt; um: number } | undefined;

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
      const { begann, event, gast, jeTag, letzte, morgens, zuletztUm } = jetzt;
      if (event) {
        if (begann[event] || tagVonFeier(event) > partytag(wann)) return;
        const neu = { ...begann, [event]: partytag(wann) };
        aendern(wann, { begann: neu, letzte: event, bis: Number.POSITIVE_INFINITY });
        return;
      }
      const alte = Object.keys(jeTag).filter((tag) => mittagDanach(tag) <= wann);
      if (alte.reduce((summe, tag) => summe + (jeTag[tag] ?? 0), 0) <= 10) return;
      const letzterMittag = tagVon(new Date(wann - 12 * STUNDE_MS));
      if (!gast.includes(' · ') && (morgens[letzterMittag] ?? 0) > 10) return;
      const neuer = `${gast.split(' · ')[0]} · ${partytag(wann)}`;
      const neu = {
        ...(letzte === gast && { bis: gegangen(wann, partytag(zuletztUm)) }),
        ...(letzte === gast && !begann[gast] && { letzte: neuer }),
        gast: neuer,
        ...{ jeTag: {}, morgens: {}, seitMittag: {}, alterName: true, amStueck: 0 },
      };
      if (vorDemEnde && vorDemEnde.um <= um(letzterMittag, '12:00')) vorDemEnde = undefined;
      // Who is noticed only once an event has ended had come before.
      if (vorDemEnde) vorDemEnde.stand = { ...vorDemEnde.stand, ...neu };
      aendern(vorDemEnde?.um ?? wann, neu);
    },
    umschalten(wann: number, id: string) {
      const { begann, event, letzte } = jetzt;
      if (event) {
        vorDemEnde = { stand: jetzt, um: wann };
        const tag = [tagVonFeier(event), begann[event] ?? ''].sort().at(-1) ?? '';
        const bis = gegangen(wann, tag);
        aendern(wann, { event: '', amStueck: 0, ...(letzte === event && { bis }) });
      }
      if (!id) return;
      const davor = vorDemEnde;
      vorDemEnde = undefined;
      if (davor?.stand.event !== id || partytag(davor.um) !== partytag(wann) || !begann[id]) {
        aendern(wann, { event: id });
        return;
      }
      const { bilder, gast } = jetzt;
      const inzwischen = (bilder[gast] ?? 0) - (davor.stand.bilder[gast] ?? 0);
      jetzt = davor.stand;
      for (let i = 0; i < inzwischen; i++) this.knipsen(wann);
    },
    benennen(wann: number, name: string) {
      const { alterName, seitMittag } = jetzt;
      if (!jetzt.event && alterName && (seitMittag[partytag(wann)] ?? 0) > 10) {
        jetzt = { ...jetzt, alterName: false };
        return;
      }
      vorDemEnde = undefined;
      const gast = `ev:${name}`;
      const neu = { jeTag: {}, morgens: {}, seitMittag: {}, alterName: false, amStueck: 0 };
      aendern(wann, { gast, letzte: gast, bis: Number.POSITIVE_INFINITY, ...neu });
    },
    knipsen(wann: number) {
      const { amTag, bilder, event, gast } = jetzt;
      const feier = event || gast;
      const tag = partytag(wann);
      const heute = (amTag[`${feier} ${tag}`] ?? 0) + 1;
      jetzt = {
        ...jetzt,
        bilder: { ...bilder, [feier]: (bilder[feier] ?? 0) + 1 },
        amTag: { ...amTag, [`${feier} ${tag}`]: heute },
      };
      if (!event) {
        const { amStueck, jeTag, morgens, seitMittag } = jetzt;
        const stunde = new Date(wann).getHours();
        const vormittag = stunde >= 6 && stunde < 12;
        jetzt.jeTag = { ...jeTag, [tag]: (jeTag[tag] ?? 0) + 1 };
        if (vormittag) jetzt.morgens = { ...morgens, [tag]: (morgens[tag] ?? 0) + 1 };
        else jetzt.seitMittag = { ...seitMittag, [tag]: (seitMittag[tag] ?? 0) + 1 };
        Object.assign(jetzt, { amStueck: amStueck + 1, zuletztUm: wann });
        if (amStueck >= 10) {
          const begann = { ...jetzt.begann, [gast]: tag };
          aendern(wann, { begann, letzte: gast, bis: Number.POSITIVE_INFINITY });
        }
      }
      const { bis, letzte } = jetzt;
      const meint = event ? tagVonFeier(event) <= tag : letzte === gast || wann >= bis;
      if (meint || heute > 10) jetzt.paket = feier;
    },
  };
}
