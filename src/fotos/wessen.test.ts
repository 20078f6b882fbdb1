/*
 * Sends photos, greetings and host links to a test box under a mocked clock and checks which party
 * each of them ends up with. The first test walks through a table of situations, the next two each
 * follow one special case, and the last one plays random weekends against a small model of its
 * own. Requests go through the helpers of `leute`, which ask for the current box on each call, so
 * a restart may replace it halfway. The tests share the one mocked clock, and each sets the time
 * itself before it sends anything.
 */
import assert from 'node:assert/strict';
import { utimesSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox, VON_AUSSEN } from '../../test/box.ts';
import { partytag, tagPlus } from '../gemeinsam/tage.ts';

const [FREITAG, SAMSTAG, SONNTAG, MONTAG, NAECHSTER_FREITAG, NAECHSTER_SAMSTAG] = [
  '2027-06-04',
  '2027-06-05',
  '2027-06-06',
  '2027-06-07',
  '2027-06-11',
  '2027-06-12',
] as const;
const STUNDE_MS = 60 * 60_000;

// Only `Date` is mocked: it stands still until a test moves it, while real timers go on, so
// requests to the box can still finish.
mock.timers.enable({ apis: ['Date'], now: new Date(`${FREITAG}T12:00`) });
const image = alsDatenadresse(await testbild());

/** What guests, hosts and the operator of one box do; each answers the party that it came to. */
function leute(b: () => Testbox) {
  let handys = 0;
  /** A guest's phone, perhaps after some time without network. */
  function kopf(wartet: number) {
    const adresse = `192.168.${(handys >> 8) + 4}.${handys++ & 255}`;
    // With a wait of 0 the spread adds nothing, so the header is left out rather than sent as
    // zero.
    return { 'X-Forwarded-For': adresse, ...(wartet && { 'X-Wartet': `${wartet}` }) };
  }
  return {
    async foto(wartet = 0) {
      const { name } = (await b().fragen('POST', '/api/photos', { image }, kopf(wartet))).antwort
        .photo;
      // The disk goes by the real clock.
      const zeit = new Date(Date.now() - wartet);
      utimesSync(b().daten.pfad('photos', name), zeit, zeit);
      // The order counts: first the file gets its time, then the index drops the photo, and only
      // then is its party read.
      b().fotos.fotoIndexVergessen(name);
      return b().fotos.fotoFeierLesen().get(name);
    },
    async gruss(wartet = 0) {
      const gruss = { art: 'text', text: 'Hoch!' };
      // The status is checked first, because after a refused greeting the last one in the list
      // would be an earlier one.
      assert.equal((await b().fragen('POST', '/api/gruss', gruss, kopf(wartet))).status, 200);
      return b().grusskiste.gruListe().at(-1)?.feier;
    },
    /** Whose greetings the hosts get with their link; nothing once it is void. */
    async lesen(link: string) {
      // Only the query of the link is used, on the API of the box itself.
      const frage = `/api/gruesse${new URL(link).search}`;
      const { antwort, status } = await b().fragen('GET', frage, undefined, VON_AUSSEN);
      return status === 200 ? antwort : undefined;
    },
    starten: (id: string) => b().fragen('POST', `/api/projekte/${id}/aktivieren`),
    beenden: () => b().fragen('POST', '/api/projekte/deaktivieren'),
    benennen: (eventName: string) => b().fragen('PUT', '/api/settings', { eventName }),
  };
}

type Schritt = 'starten' | 'beenden' | 'foto' | 'neustart' | 'benennen' | 'automatik' | 'konto';
/**
 * An entry without a step only lets time pass until then.
 */
type Ablauf = readonly (readonly [tag: string, uhr: string, schritt?: Schritt])[];
const SAMSTAGABEND: Ablauf = [
  [SAMSTAG, '18:00', 'starten'],
  [SAMSTAG, '22:00', 'foto'],
];
const ENDE: Ablauf = [...SAMSTAGABEND, [SAMSTAG, '23:30', 'beenden']];

/** P is Saturday's party, B the name of the box, N another one. */
const LAGEN: readonly (readonly [
  lage: string,
  ablauf: Ablauf,
  fotos: string,
  gruesse: string,
  link: 'beginnt' | 'gilt' | 'vorbei',
  letzteBilder: string,
])[] = [
  [
    'tried out on Friday, then guests without a project',
    [
      [FREITAG, '15:00', 'starten'],
      [FREITAG, '15:05', 'foto'],
      [FREITAG, '15:10', 'beenden'],
      [FREITAG, '20:00', 'foto'],
    ],
    ...(['B', 'B', 'beginnt', 'B'] as const),
  ],
  [
    'it runs since the eve, when most pictures were taken',
    [
      [FREITAG, '15:00', 'foto'],
      [FREITAG, '18:00', 'starten'],
      ...Array.from({ length: 11 }, () => [FREITAG, '20:00', 'foto'] as const),
      [SAMSTAG, '22:00'],
    ],
    ...(['P', 'P', 'gilt', 'P'] as const),
  ],
  ['it runs', [...SAMSTAGABEND, [SAMSTAG, '23:00', 'neustart']], 'P', 'P', 'gilt', 'P'],
  [
    'it ended by itself',
    [
      [SAMSTAG, '18:00', 'automatik'],
      [SAMSTAG, '22:00', 'foto'],
      [SONNTAG, '12:30', 'automatik'],
      [SONNTAG, '15:00'],
    ],
    ...(['B', 'P', 'gilt', 'P'] as const),
  ],
  [
    'ended by hand, then one more photo',
    [...ENDE, [SAMSTAG, '23:35', 'foto']],
    'B',
    'P',
    'gilt',
    'P',
  ],
  ['a photo at breakfast', [...ENDE, [SONNTAG, '09:30', 'foto']], 'B', 'P', 'gilt', 'P'],
  ['a test photo on Monday', [...ENDE, [MONTAG, '09:30', 'foto']], 'B', 'P', 'gilt', 'B'],
  [
    'a week later, under the same name',
    [...ENDE, [NAECHSTER_SAMSTAG, '20:00', 'foto']],
    ...(['B', 'B', 'gilt', 'B'] as const),
  ],
  [
    'a week later, under a new name',
    [...ENDE, [NAECHSTER_SAMSTAG, '18:00', 'benennen'], [NAECHSTER_SAMSTAG, '20:00', 'foto']],
    ...(['N', 'N', 'vorbei', 'N'] as const),
  ],
  [
    'an event of the account, power off in the night, then no network',
    [
      [SAMSTAG, '18:00', 'konto'],
      [SAMSTAG, '22:00', 'foto'],
      [SONNTAG, '10:00', 'neustart'],
    ],
    ...(['B', 'P', 'gilt', 'P'] as const),
  ],
  [
    'packed on Friday, after one more photo',
    [...ENDE, [SAMSTAG, '23:35', 'foto'], [NAECHSTER_FREITAG, '14:00']],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
  [
    'the box was switched off until the next weekend',
    [
      [SAMSTAG, '18:00', 'automatik'],
      [SAMSTAG, '22:00', 'foto'],
      [NAECHSTER_SAMSTAG, '17:00', 'neustart'],
      [NAECHSTER_SAMSTAG, '17:00', 'automatik'],
    ],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
  [
    'somebody ends it before the next guests come',
    [
      ...SAMSTAGABEND,
      [NAECHSTER_SAMSTAG, '17:00', 'foto'],
      [NAECHSTER_SAMSTAG, '17:05', 'beenden'],
    ],
    ...(['B', 'B', 'gilt', 'P'] as const),
  ],
];

// Photos go by what runs, greetings by whom people mean, so the two columns may differ. After the
// end on Saturday at 23:30, a greeting on Monday still reaches P, but one on Friday at 14:00 goes
// to B, because the five days were over on Thursday at 23:30.
test('a party lasts until the next one begins', async () => {
  for (const [lage, ablauf, fotos, gruesse, link, letzteBilder] of LAGEN) {
    // The case before may have ended a week later, so the clock goes back before the new box is
    // made.
    mock.timers.setTime(new Date(`${FREITAG}T12:00`).getTime());
    let b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
    const { beenden, benennen, foto, gruss, lesen, starten } = leute(() => b);
    // An event of the account is not planned on the box: it has a fixed id and comes in through
    // the settings.
    const amKonto = ablauf.some(([, , schritt]) => schritt === 'konto');
    const feier = { name: 'Hochzeit', datum: SAMSTAG, start: 'tag' };
    const id = amKonto ? 'e1' : (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt.id;
    const gastgeberLink = await b.grusskiste.gastgeberLink(id);
    // P and B are exact matches; N stands for whatever else comes.
    const wer = (schluessel?: string) =>
      schluessel === id ? 'P' : schluessel === 'ev:Unsere Box' ? 'B' : 'N';

    for (const [tag, uhr, schritt] of ablauf) {
      mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());
      if (schritt === 'starten') await starten(id);
      if (schritt === 'beenden') await beenden();
      if (schritt === 'foto') await foto();
      if (schritt === 'benennen') await benennen('Taufe');
      // Called by hand at the times of the table, since the mocked clock sets off no timers.
      if (schritt === 'automatik') b.projekte.automatik();
      if (schritt === 'konto')
        b.einstellungen.eventUebernehmen({ id, name: 'Hochzeit', einstellungen: {} });
      if (schritt === 'neustart') b = await b.neustart();
    }
    // This has to come before the photos below, which would become the last pictures themselves.
    assert.equal(wer(b.fotos.feierGemeint('letzte')), letzteBilder, `${lage}: last pictures`);
    assert.equal(wer(await gruss()), gruesse, `${lage}: greetings`);
    assert.equal(wer(await foto()), fotos, `${lage}: photos`);
    // A party that is still to come was not running on Saturday at 21:00, so nothing late can
    // belong to it.
    if (link !== 'beginnt') {
      // At breakfast, on Sunday at 09:30, this is 12.5 hours or 45,000,000 ms, so that both arrive
      // now but were made while P ran.
      const seitAbends = Date.now() - new Date(`${SAMSTAG}T21:00`).getTime();
      assert.equal(wer(await foto(seitAbends)), 'P', `${lage}: a late photo`);
      assert.equal(wer(await gruss(seitAbends)), 'P', `${lage}: a late greeting`);
    }
    const gelesen = await lesen(gastgeberLink);
    // An unreadable link leaves this undefined, which counts as `vorbei` below.
    const gilt = gelesen && (gelesen.beginnt ? 'beginnt' : 'gilt');
    assert.equal(gilt ?? 'vorbei', link, `${lage}: the hosts' link`);
    // Counted from the box, because it depends on the case how many of the greetings above were
    // theirs: two while P runs, one a week later under the same name, where only the late one is.
    const ihre = b.grusskiste.gruListe().filter(({ feier }) => feier === id).length;
    if (gelesen) assert.deepEqual([gelesen.feier, gelesen.anzahl], [id, ihre], lage);
  }
});

// Planned for Sunday but held on Saturday, the party counts as merely tried out when it ends. With
// the date put right its day has come by then, so it is celebrated after all and the next greeting
// is for it.
test('a party that ran under a wrong date is itself again once the date is right', async () => {
  mock.timers.setTime(new Date(`${SAMSTAG}T18:00`).getTime());
  const b = await testbox({ settings: { eventName: 'Unsere Box', gruss: { an: true } } });
  const { beenden, foto, gruss, lesen } = leute(() => b);
  const feier = { name: 'Hochzeit', datum: SONNTAG, start: 'sofort' };
  const { id } = (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt;
  const link = await b.grusskiste.gastgeberLink(id);
  await foto();
  await beenden();
  await b.fragen('PUT', `/api/projekte/${id}`, { datum: SAMSTAG });
  // The greeting is awaited before the link is read, so the count of 1 includes it.
  assert.deepEqual([await gruss(), (await lesen(link))?.anzahl], [id, 1]);
});

test('a late greeting reaches the last hosts, and stays sealed while the next party is tried out', async () => {
  mock.timers.setTime(new Date(`${SAMSTAG}T18:00`).getTime());
  // Nobody has named this box.
  const b = await testbox({ settings: { gruss: { an: true } } });
  const { beenden, gruss, lesen } = leute(() => b);
  // With `sofort` the test needs no separate start: the party of the next Saturday is already on
  // when the late greeting arrives on Monday.
  const planen = async (name: string, datum: string) =>
    (await b.fragen('POST', '/api/projekte', { name, datum, start: 'sofort' })).antwort.projekt.id;
  const id = await planen('Hochzeit', SAMSTAG);
  const link = await b.grusskiste.gastgeberLink(id);
  const abends = new Date(`${SAMSTAG}T23:30`).getTime();
  mock.timers.setTime(abends);
  await beenden();
  mock.timers.setTime(new Date(`${MONTAG}T10:00`).getTime());
  await planen('Taufe', NAECHSTER_SAMSTAG);
  // This dates the greeting 1 ms after the end. No event ran at that moment, so it only finds the
  // last hosts because people still mean them.
  assert.equal(await gruss(Date.now() - abends - 1), id);
  const { anzahl, offen } = await lesen(link);
  assert.deepEqual([anzahl, offen], [1, false]);
});

/** The same numbers between 0 and 1 in every run. */
function wuerfel(saat: number) {
  // The seed must lie between 1 and 2,147,483,646, as 0 would stay 0 forever. The modulus is
  // prime, so the state never becomes 0 and the result lies strictly between 0 and 1. The products
  // stay far below 2^53 and are exact: seed 5 first gives 241,355, or about 0.00011.
  let stand = saat;
  return () => {
    stand = (stand * 48_271) % 2_147_483_647;
    return stand / 2_147_483_647;
  };
}

// The variables below are a second, simpler reckoning of who runs and who is meant. Each step acts
// on the box and compares its answer with them, or brings them up to date.
test('on a hundred weekends nothing goes astray', async () => {
  const zufall = wuerfel(5);
  const einer = <T>(liste: readonly T[]) => liste[Math.floor(zufall() * liste.length)] as T;
  let b = await testbox({ settings: { eventName: 'Box 0', gruss: { an: true } } });
  const { beenden, benennen, foto, gruss, lesen, starten } = leute(() => b);
  const grund = () => `ev:${b.settings.eventName}`;

  /** The event in force, if any, and whom people mean while there is none. */
  let laeuft = '';
  // With `bis` at 0 nobody is meant any more, and greetings go to the box's own name.
  let gemeint = { feier: '', bis: 0, tag: '' };
  /** Who ran since when. */
  const verlauf = [{ feier: grund(), seit: 0 }];
  // Call it only after `laeuft` or the name has changed, as it notes the new state. The entries
  // stay in order of time, which the search for late photos relies on.
  const umgestellt = () => void verlauf.push({ feier: laeuft || grund(), seit: Date.now() });

  for (let woche = 0; woche < 100; woche++) {
    const freitag = tagPlus(FREITAG, 7 * woche);
    const samstag = tagPlus(freitag, 1);
    // The week before ends by Tuesday at 08:00 at the latest, so from week to week the clock only
    // goes forward.
    mock.timers.setTime(new Date(`${freitag}T10:00`).getTime());
    const feier = { name: `Hochzeit ${woche}`, datum: samstag };
    const { id } = (await b.fragen('POST', '/api/projekte', feier)).antwort.projekt;
    const link = await b.grusskiste.gastgeberLink(id);
    let abgeloest = false;
    let gefeiert = false;

    const SCHRITTE = {
      foto: async () => assert.equal(await foto(), laeuft || grund()),
      async gruss() {
        const noch = Date.now() < gemeint.bis ? gemeint.feier : grund();
        assert.equal(await gruss(), laeuft || noch);
      },
      async spaetes() {
        // Between 0 and 20 whole hours; the extra millisecond keeps the wait from being 0, which
        // would send no header.
        const wartet = Math.round(zufall() * 20) * STUNDE_MS + 1;
        const damals = verlauf.findLast(({ seit }) => seit <= Date.now() - wartet);
        assert.equal(await foto(wartet), damals?.feier);
      },
      async link() {
        // Tried out on Friday and ended again, a party is still to come. The days are ISO dates,
        // so comparing them as text puts them in order of time.
        const kommt = !gefeiert && !laeuft && partytag() <= samstag;
        const gilt = laeuft || kommt || (gefeiert && !abgeloest);
        const gelesen = await lesen(link);
        assert.deepEqual(
          [gelesen?.feier, gelesen?.beginnt],
          gilt ? [id, kommt ? samstag : undefined] : [undefined, undefined],
        );
      },
      async umschalten() {
        if (laeuft) await beenden();
        else await starten(id);
        // A party day begins at 06:00; whatever is switched before that on Saturday is only a
        // trial.
        const echt = Date.now() >= new Date(`${samstag}T06:00`).getTime();
        laeuft = laeuft ? '' : id;
        // Ended by mistake on its day, it gets what was made until it went on.
        const irrtum = partytag() === samstag && gemeint.feier === id && gemeint.tag === samstag;
        // Ended at 14:00 and started again at 15:00, it loses the entry of the pause, so a late
        // photo from 14:30 belongs to the party.
        if (laeuft && irrtum) verlauf.pop();
        // Left running for days, it was over at noon after its day, or after that of its start.
        const tag = [samstag, partytag(verlauf.at(-1)?.seit)].sort().at(-1) ?? samstag;
        // Started on Saturday and ended on Monday at 15:00, it was over on Sunday at 12:00, so
        // people mean it until Friday at 12:00. This reads the start from the last entry and must
        // therefore come before `umgestellt`.
        const ende = Math.min(Date.now(), new Date(`${tagPlus(tag, 1)}T12:00`).getTime());
        if (echt) gemeint = { feier: id, bis: ende + 5 * 24 * STUNDE_MS, tag: partytag() };
        gefeiert ||= echt;
        umgestellt();
      },
      async benennen() {
        if (laeuft) return;
        // The time in the name makes it a new one on each call.
        await benennen(`Box ${woche} ${Date.now()}`);
        gemeint.bis = 0;
        // Only a celebrated party can be replaced; the link of one still to come outlives a new
        // name.
        abgeloest ||= gefeiert;
        umgestellt();
      },
      async neustart() {
        // The model stays as it is, because a restart must not change whose anything is.
        b = await b.neustart();
      },
    };
    const haeufig = ['foto', 'foto', 'gruss', 'spaetes', 'link', 'umschalten'] as const;
    // Drawn once a week, so a week has restarts or new names, but not both. It then makes up one
    // of seven equal chances.
    const selten = einer(['neustart', 'benennen', 'foto'] as const);
    const bis = new Date(`${tagPlus(freitag, 3)}T20:00`).getTime();
    while (Date.now() < bis) {
      // At least 1 ms, so that no two steps fall on the same moment.
      mock.timers.tick(Math.ceil(zufall() * 12 * STUNDE_MS));
      const schritt = einer([...haeufig, selten]);
      const wann = `week ${woche}, ${new Date()}: ${schritt}`;
      // Adds week, time and step to the message, without which a failure among so many steps could
      // hardly be placed.
      await SCHRITTE[schritt]().catch((fehler) => {
        throw new Error(`${wann}: ${fehler.message}`);
      });
    }
    // The steps of the next week know only their own party, so none may still be running when they
    // take over.
    if (laeuft) await SCHRITTE.umschalten();
  }
});
