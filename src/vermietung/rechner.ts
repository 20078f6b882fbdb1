import type { Response } from 'express';
import type { Box } from '../box.ts';
import { alsSatz, alsText, liste, type Satz } from '../gemeinsam/pruefen.ts';
import { istTag } from '../gemeinsam/tage.ts';
import { artikelBelegt, pruefeVorrat, reicht, stueckzahl } from './belegung.ts';
import { ganze } from './ganze.ts';
import { type Artikel, inSchritten } from './gemeinsam/artikel.ts';
import type { Abzug, Buchung, Gewaehlt, Posten, RechnenAntwort } from './gemeinsam/buchung.ts';
import { vermietungAus } from './gemeinsam/einstellungen.ts';
import type { Paket } from './gemeinsam/paket.ts';
import { paketRechnen } from './gemeinsam/paketpreis.ts';
import { abrechnen, paketposten, zusatzposten } from './gemeinsam/rechnung.ts';
import { GANZER_TAG } from './gemeinsam/zeiten.ts';

/** What a customer's choice costs. The lines add up to the total. */
export interface Rechnung {
  paket?: Paket;
  posten: Posten[];
  summeCent: number;
  /** Some part has no price yet; it never counts as 0 €. */
  offen: boolean;
  /** Included articles that are short on that day. */
  knapp: string[];
  auswahl: Gewaehlt[];
  rabatt?: Abzug;
  /** Code of the valid share link through which the customer came, or empty. */
  linkCode: string;
}

export interface Rechner {
  /**
   * The one place where a price is made, from what somebody sent. Refuses what cannot be had on that
   * day. The booking named in `ohne` takes nothing from itself.
   */
  angebotRechnen(wunsch: unknown, ohne?: string, buchungen?: readonly Buchung[]): Rechnung;
}

const ARTIKEL_HOECHSTENS = 30;
const EXTRAS_HOECHSTENS = 10;

/** Prints go in steps, and what is charged once comes once. */
function mengeVon({ einheit, schritt }: Artikel, wunsch: unknown): number {
  if (einheit === 'pauschal') return 1;
  const menge = ganze(1, 10_000, 1)(wunsch);
  return einheit === 'abzug' ? inSchritten(menge, schritt) : menge;
}

/** A package with all it includes, and what the customer chose of its options. */
function mitAuswahl(
  paket: Paket,
  artikel: readonly Artikel[],
  belegt: ReadonlyMap<string, number>,
  wunsch: Satz,
) {
  const { bausteine, preisCent } = paketRechnen(paket, artikel);
  const drin = bausteine.map(({ artikel: { einheit, id, name }, menge }) => ({
    artikelId: id,
    name,
    menge,
    einheit,
  }));
  const knapp = bausteine.filter((b) => !reicht(b.artikel, b.menge, belegt));
  const auswahl: Gewaehlt[] = [];
  const posten = paketposten({ ...paket, preisCent }, drin, wunsch, (zeile, wahl, option) => {
    const { optionId = '', summeCent: cent, wahlId = '' } = zeile;
    auswahl.push({ optionId, wahlId, option, wahl: wahl.titel, cent });
    const geraet = artikel.find(({ id }) => id === wahl.artikel);
    if (!geraet) return zeile;
    const menge = stueckzahl(wahl.menge, geraet.einheit);
    pruefeVorrat(geraet, menge, belegt, `${option} – ${wahl.titel}`);
    return { ...zeile, menge, artikelId: geraet.id, einheit: geraet.einheit };
  });
  return { posten, auswahl, knapp: knapp.map((b) => b.artikel.name) };
}

/** The articles that a customer adds. */
function extraPosten(
  wunsch: unknown,
  artikel: readonly Artikel[],
  belegt: ReadonlyMap<string, number>,
): Posten[] {
  const eintraege = liste(ARTIKEL_HOECHSTENS, alsSatz)(wunsch) ?? [];
  return eintraege.flatMap(({ id, menge: gewuenscht }) => {
    const a = artikel.find((einer) => einer.id === id);
    if (!a || a.aktiv === false || a.zubuchbar === false) return [];
    const menge = mengeVon(a, gewuenscht);
    pruefeVorrat(a, menge, belegt);
    return zusatzposten(a, menge);
  });
}

export function rechner({
  app,
  links,
  settings,
  vermietbestand,
}: Pick<Box, 'app' | 'links' | 'settings' | 'vermietbestand'>): Rechner {
  /** The flat extras of the rental settings, which are older than the articles. */
  function alteExtras(wunsch: unknown): Posten[] {
    const namen = liste(EXTRAS_HOECHSTENS, alsText)(wunsch) ?? [];
    return namen.flatMap((name) => {
      const extra = vermietungAus(settings).extras.find((e) => e.name === name);
      return extra
        ? zusatzposten({ name, preisCent: extra.preisCent, einheit: 'pauschal' }, 1)
        : [];
    });
  }

  function angebotRechnen(eingabe: unknown, ohne = '', buchungen?: readonly Buchung[]): Rechnung {
    const wunsch = alsSatz(eingabe);
    const artikel = vermietbestand.artikel.lesen();
    const startTime = alsText(wunsch.startTime) || GANZER_TAG.startTime;
    const endTime = alsText(wunsch.endTime) || GANZER_TAG.endTime;
    const belegt = istTag(wunsch.date)
      ? artikelBelegt(
          { id: ohne, date: wunsch.date, startTime, endTime },
          buchungen ?? vermietbestand.buchungen.lesen(),
        )
      : new Map<string, number>();
    const { package: name, packageId } = wunsch;
    const paket = vermietbestand.pakete
      .lesen()
      .find((p) => p.active !== false && (p.id === packageId || (name && p.name === name)));

    const gewaehlt = paket && mitAuswahl(paket, artikel, belegt, alsSatz(wunsch.optionen));
    const extras = [...extraPosten(wunsch.artikel, artikel, belegt), ...alteExtras(wunsch.extras)];
    const { link, rabatt } = links.linkRabattFinden(wunsch.link, wunsch.rabattcode);
    const { abzugCent, offen, posten, summeCent } = abrechnen(
      [...(gewaehlt?.posten ?? []), ...extras],
      rabatt,
    );
    return {
      ...(paket && { paket }),
      posten,
      summeCent,
      offen,
      knapp: gewaehlt?.knapp ?? [],
      auswahl: gewaehlt?.auswahl ?? [],
      ...(rabatt && abzugCent > 0 && { rabatt: { ...rabatt, abzugCent } }),
      linkCode: link?.code ?? '',
    };
  }

  app.post('/api/vermietung/rechnen', (anfrage, antwort: Response<RechnenAntwort>) => {
    const { knapp, offen, paket, posten, summeCent } = angebotRechnen(anfrage.body);
    const rechnung: RechnenAntwort = {
      posten,
      summeCent,
      offen,
      knapp,
      paket: paket?.name ?? '',
    };
    antwort.json(rechnung);
  });

  return { angebotRechnen };
}
