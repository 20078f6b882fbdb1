/*
 * Plays random customers and an operator against a test box and compares its answers with a small
 * model of its own. The model knows hours by their place in `ZEITEN` and things by the counts in
 * `BESTAND`. Before a request it predicts whether the box must accept, and after each move it
 * checks that the promises made fit together. Since the dice start from a fixed seed, a failure
 * can be repeated.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type Testbox, testbox } from '../../test/box.ts';
import { tagPlus, tagVon } from '../gemeinsam/tage.ts';
import type { KundenBuchung } from './gemeinsam/buchung.ts';

/** The same sequence in every run. */
function wuerfel(saat: number) {
  let stand = saat;
  return (seiten: number): number => {
    // The product stays below 2^53, so the remainder is exact. The seed must not be 0, or the
    // state would stay 0.
    stand = (stand * 48_271) % 2_147_483_647;
    return stand % seiten;
  };
}

/**
 * The first two only touch at 14:00 and go together. The second and third overlap, and the entry
 * without hours collides with the others.
 */
const ZEITEN = [
  { startTime: '10:00', endTime: '14:00' },
  { startTime: '14:00', endTime: '18:00' },
  { startTime: '15:00', endTime: '19:00' },
  {},
];
const BESTAND: Record<string, number> = { Blumenwand: 1, Buchstabe: 3 };

interface Kunde {
  id: string;
  token: string;
  /**
   * Index into `ZEITEN`.
   */
  zeit: number;
  wunsch: Record<string, number>;
}

/** Only the first one leaves hours for another. */
const trifft = (a: number, b: number) => a === b || a + b === 3 || (a > 0 && b > 0);
const reicht = (kunden: readonly Pick<Kunde, 'wunsch'>[]) =>
  Object.entries(BESTAND).every(
    ([was, da]) => kunden.reduce((summe, { wunsch }) => summe + (wunsch[was] ?? 0), 0) <= da,
  );

/** As long as a deposit is awaited, only the hours are kept. */
const mitSachen = <K extends { zahltErst: boolean }>(kunden: readonly K[]) =>
  kunden.filter(({ zahltErst }) => !zahltErst);

/** What customers read of their own booking: the day is theirs, or will be by what they do. */
async function versprochen(b: Testbox, kunden: readonly Kunde[]) {
  const gelesen = await Promise.all(
    kunden.map(async (kunde) => {
      const { antwort } = await b.fragen('GET', `/api/meine-buchung/${kunde.token}`);
      const { angebot, anzahlung, reserviert, status, vergeben }: KundenBuchung = antwort;
      // The next step is the customer's: accepting the offer or paying the deposit.
      const wartet = (status === 'angeboten' && angebot) || (status === 'angefragt' && anzahlung);
      const fest = status === 'bestätigt';
      // A booking that waits is a promise only as long as the box doesn't tell her that the day is
      // reserved or gone.
      const gilt = fest || (wartet && !reserviert && !vergeben);
      return { ...kunde, fest, gilt, zahltErst: status === 'angefragt' };
    }),
  );
  return gelesen.filter(({ gilt }) => gilt);
}

test('no two customers are promised the same hours or things, and nobody is refused what she could get', async () => {
  const b = await testbox({ settings: { boxNurFotobox: false } });
  const ids: Record<string, string> = {};
  for (const [name, bestand] of Object.entries(BESTAND)) {
    const felder = { name, bestand, einheit: 'stueck', preisCent: 100 };
    ids[name] = (await b.fragen('POST', '/api/artikel', felder)).antwort.artikel.id;
  }
  const zufall = wuerfel(68);
  const gezaehlt = { angefragt: 0, abgewiesen: 0, neben: 0 };
  for (let tag = 1; tag <= 30; tag++) {
    // Each round has a day of its own, so bookings of earlier rounds don't count in it.
    const date = tagPlus(tagVon(), 30 + tag);
    const prozess = ['anfrage', 'sofort', 'angebot', 'anzahlung'][tag % 4];
    await b.fragen('PUT', '/api/settings', { vermietung: { prozess, anzahlungProzent: 30 } });
    const kunden: Kunde[] = [];
    for (let zug = 0; zug < 14; zug++) {
      const vorher = await versprochen(b, kunden);
      // Three of the possible throws lie past the end and give a new customer: always at first,
      // and half the time with three customers.
      const einer = kunden[zufall(kunden.length + 3)];
      if (einer) {
        const pfad = `/api/bookings/${einer.id}`;
        const schritte = [
          () => b.fragen('POST', `${pfad}/status`, { status: 'bestätigt' }),
          () => b.fragen('POST', `${pfad}/angebot`, { preisCent: 40_000 }),
          () => b.fragen('POST', `/api/meine-buchung/${einer.token}/annehmen`),
          () => b.fragen('POST', `${pfad}/status`, { status: 'storniert' }),
        ];
        // The box may refuse the step, so the answer isn't looked at; what counts is the state
        // afterwards.
        await schritte[zufall(schritte.length)]!();
      } else {
        const zeit = zufall(ZEITEN.length);
        const wunsch = { Blumenwand: zufall(2), Buchstabe: zufall(4) };
        const artikel = Object.entries(wunsch)
          .filter(([, menge]) => menge > 0)
          .map(([name, menge]) => ({ id: ids[name], menge }));
        const name = `Kundin ${tag}-${zug}`;
        const kundin = { name, email: `k${tag}.${zug}@example.org`, packageId: 'pkg_print' };
        const { antwort, status } = await b.fragen(
          'POST',
          '/api/bookings',
          { ...kundin, date, ...ZEITEN[zeit], artikel },
          { 'X-Forwarded-For': `203.0.${tag}.${zug}` },
        );
        // Things are counted only for customers at other hours. Whoever merely waits for the same
        // hours will need nothing if this one gets them, while a confirmed one there rules the
        // request out anyway.
        const daneben = mitSachen(vorher).filter((k) => !trifft(k.zeit, zeit));
        const geht =
          !vorher.some((k) => k.fest && trifft(k.zeit, zeit)) && reicht([...daneben, { wunsch }]);
        assert.equal(status, geht ? 200 : 409, `${date}: ${antwort.error}`);
        gezaehlt[geht ? 'angefragt' : 'abgewiesen']++;
        if (geht) kunden.push({ ...antwort.booking, zeit, wunsch });
      }
      const jetzt = await versprochen(b, kunden);
      assert.ok(reicht(mitSachen(jetzt)), `${date}: one thing for two`);
      for (const [i, eine] of jetzt.entries()) {
        assert.ok(!jetzt.slice(i + 1).some((k) => trifft(k.zeit, eine.zeit)), `${date}: one hour`);
      }
      if (jetzt.length > 1) gezaehlt.neben++;
    }
  }
  // Proves that the dice brought about acceptances, refusals and customers side by side often
  // enough for the checks to mean something.
  assert.ok(Math.min(...Object.values(gezaehlt)) > 20, JSON.stringify(gezaehlt));
});
