/*
 * Plays random weekends on two models at once and demands the same answers from both. The kasten
 * keeps a log of ended sections and feeds it to the rules of wessen.ts, while the tafel from
 * test/brett.ts is told of the same events at the same moments. After every step they are compared
 * on who ran, whom people meant, which parties are to come or over, and which pictures are the
 * last. Two more tests hand the rules fixed logs, for a wrong clock and for a name given late.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { brett, um, wuerfel } from '../../test/brett.ts';
import { partytag, tagPlus, tagVon } from '../gemeinsam/tage.ts';
import {
  type Abschnitt,
  gemeintUm,
  istAbgeloest,
  kommenNeue,
  kommtNoch,
  letzteBilder,
  letzterMittag,
  liefUm,
  naechsteEigene,
  sindGaesteDa,
  unterNamen,
} from './wessen.ts';

const FREITAG = '2027-06-04';
const STUNDE_MS = 60 * 60_000;
const TAG_MS = 24 * STUNDE_MS;

/** A box as the rules know it: each change leaves a line in its log. */
function kasten(tage: Map<string, string>) {
  // Ended sections, the oldest first, each with the time it ended. What holds now stands in name,
  // eigene and event, where an empty event means that no project runs.
  let frueher: readonly Abschnitt[] = [];
  let [name, eigene, event] = ['Unsere Box', unterNamen('Unsere Box'), ''];
  const bilder: { feier: string; time: number }[] = [];
  const jeFeier = new Map<string, typeof bilder>();
  // True from the moment new guests are noticed until somebody gives a name.
  let ungenannt = false;
  const lage = (jetzt: number) => ({
    um: jetzt,
    name,
    eigene,
    event,
    frueher,
    tag: (feier: string) => tage.get(feier) ?? '',
    bilder: (feier: string) => jeFeier.get(feier) ?? [],
  });
  // Has to run before a value changes, since it writes down those that held until then.
  const enden = (bis: number) => {
    frueher = [...frueher, { name, eigene, event, bis }];
  };
  return {
    // Looking can change the box: if new guests have come, the old section ends at the last noon
    // and not now, so the hours since then are theirs. The inner calls reach the constant above,
    // as a short method makes no name of its own.
    lage(jetzt: number) {
      if (kommenNeue(lage(jetzt))) {
        enden(letzterMittag(jetzt));
        eigene = naechsteEigene(eigene, partytag(jetzt));
        ungenannt = true;
      }
      return lage(jetzt);
    },
    umschalten(jetzt: number, id: string) {
      enden(jetzt);
      event = id;
    },
    benennen(jetzt: number, neu: string) {
      // A name for guests who are already there and still unnamed keeps their key, and with it
      // their pictures, and leaves no line in the log. In other cases the name begins a new
      // section under a new key.
      const getauft = ungenannt && !event && sindGaesteDa(lage(jetzt));
      ungenannt = false;
      if (!getauft) {
        enden(jetzt);
        eigene = unterNamen(neu);
      }
      name = neu;
    },
    knipsen(jetzt: number) {
      const feier = event || eigene;
      const bild = { feier, time: jetzt };
      bilder.unshift(bild);
      jeFeier.set(feier, [bild, ...(jeFeier.get(feier) ?? [])]);
    },
    /** The parties of all pictures, the newest first. */
    geknipste: () => bilder.map(({ feier }) => feier),
  };
}

test('on thousands of weekends the rules say what the operator has written down', () => {
  const zufall = wuerfel(7);
  const einer = <T>(liste: readonly T[]) => liste[Math.floor(zufall() * liste.length)] as T;
  // A missing, zero or unreadable number falls back to 5000.
  const wochenenden = Number(process.env.WOCHENENDEN) || 5000;
  for (let nummer = 0; nummer < wochenenden; nummer++) {
    // Three parties on consecutive days, and one without a date.
    const tage = new Map([
      ['A', FREITAG],
      ['B', tagPlus(FREITAG, 1)],
      ['C', tagPlus(FREITAG, 2)],
      ['D', ''],
    ]);
    const box = kasten(tage);
    const tafel = brett(tage);
    let jetzt = um(FREITAG, '09:00');
    const ablauf: string[] = [];

    // Time passes with a stop at each 06:00 and 12:00, so both models look at the same hours. Ten
    // hours from Friday 09:00 stop at 12:00 and then end at 19:00.
    function vergehen(dauer: number) {
      const bis = jetzt + dauer;
      while (jetzt < bis) {
        const heute = tagVon(new Date(jetzt));
        const uhren = [um(heute, '06:00'), um(heute, '12:00'), um(tagPlus(heute, 1), '06:00')];
        jetzt = Math.min(bis, uhren.find((zeit) => zeit > jetzt) ?? bis);
        tafel.nachsehen(jetzt);
        box.lage(jetzt);
      }
    }
    function knipsen(zahl: number) {
      for (let i = 0; i < zahl; i++) {
        // A second apart, so that no two pictures share a time.
        jetzt += 1000;
        box.knipsen(jetzt);
        tafel.knipsen(jetzt);
      }
    }
    const SCHRITTE = {
      foto: () => knipsen(1),
      fotos: () => knipsen(10),
      umschalten() {
        // A running project is switched off in about seven of ten cases. Otherwise a party is
        // drawn, and drawing the running one changes nothing.
        const id = tafel.stand().event && zufall() < 0.7 ? '' : einer([...tage.keys()]);
        if (id === tafel.stand().event) return;
        ablauf.push(`→ ${id || 'aus'}`);
        box.umschalten(jetzt, id);
        tafel.umschalten(jetzt, id);
      },
      benennen() {
        const name = `Name ${ablauf.length}`;
        box.benennen(jetzt, name);
        tafel.benennen(jetzt, name);
      },
      ruhe: () => vergehen(zufall() * 6 * TAG_MS),
    };
    const haeufig = ['foto', 'foto', 'fotos', 'fotos', 'umschalten', 'umschalten'] as const;
    const pruefen = (was: string, ist: unknown, soll: unknown) => {
      // Compared first, because joining the log for a message at each of some 200 checks per
      // weekend would be wasted work.
      if (ist !== soll)
        assert.equal(ist, soll, `${was}, Wochenende ${nummer}:\n${ablauf.join('\n')}`);
    };

    for (let i = 0; i < 16; i++) {
      vergehen(Math.ceil(zufall() * 10 * STUNDE_MS));
      // Each common entry has one chance in seven; naming and resting share the seventh, so each
      // comes about once in fourteen steps.
      const schritt = einer([...haeufig, einer(['benennen', 'ruhe'] as const)]);
      ablauf.push(`${new Date(jetzt).toString().slice(0, 21)} ${schritt}`);
      SCHRITTE[schritt]();
      vergehen(1000);

      const lage = box.lage(jetzt);
      const { begann, event, letzte, paket } = tafel.stand();
      // Asks about now and about a moment up to 29 hours back.
      for (const zeit of [jetzt, jetzt - Math.floor(zufall() * 30) * STUNDE_MS]) {
        const zeile = tafel.um(zeit);
        const wann = new Date(zeit).toString().slice(0, 21);
        pruefen(`who ran at ${wann}`, liefUm(lage, zeit), zeile.laeuft);
        pruefen(`whom people meant at ${wann}`, gemeintUm(lage, zeit), zeile.meint);
      }
      for (const [feier, tag] of tage) {
        // Days compare as text. The party without a date has an empty one, which is smaller than
        // any day, so it is never to come.
        const kommt = tag >= partytag(jetzt) && feier !== event && !begann[feier];
        pruefen(`${feier} is to come`, kommtNoch(lage, feier), kommt);
        const vorbei = !kommt && feier !== event && feier !== letzte;
        pruefen(`${feier} has given way`, istAbgeloest(lage, feier), vorbei);
      }
      pruefen('the last pictures', letzteBilder(lage, box.geknipste()) ?? '', paket);
    }
  }
});

test('what a wrong clock has left counts as old as what came before', () => {
  const jahreVoraus = um('2031-01-02', '12:00');
  const lage = {
    frueher: [
      { name: 'A', eigene: 'ev:A', event: '', bis: um(FREITAG, '20:00') },
      { name: 'A', eigene: 'ev:A', event: 'E', bis: jahreVoraus },
      { name: 'A', eigene: 'ev:A', event: '', bis: jahreVoraus + TAG_MS },
    ],
    ...{ name: 'A', eigene: 'ev:A', event: 'F' },
    ...{ tag: () => '', bilder: () => [] },
  };
  const samstags = { ...lage, um: um(tagPlus(FREITAG, 1), '12:00') };
  // Friday 19:00 lies before the first end at 20:00.
  assert.equal(liefUm(samstags, um(FREITAG, '19:00')), 'ev:A');
  // The later ends lie years after this Saturday and cover no hours, so 21:00 falls to what runs
  // now.
  assert.equal(liefUm(samstags, um(FREITAG, '21:00')), 'F');
  // An empty battery: the computer starts before everything that the box remembers.
  const damals = um('2019-01-01', '01:00');
  // In 2019 even the end in 2027 is still ahead, so no line of the log counts.
  assert.equal(liefUm({ ...lage, um: damals }, damals - STUNDE_MS), 'F');
  assert.equal(gemeintUm({ ...lage, event: '', um: damals }, damals), 'ev:A');
});

test('guests whom somebody names only after the next party was tried out are still meant on the day after', () => {
  const zeile = { name: 'Box', eigene: 'ev:Box', event: '' };
  const samstag = tagPlus(FREITAG, 1);
  // B was tried for ten minutes, then Lena was named under the old key. At noon a new key began
  // that has no pictures yet, while the old one has eleven from Friday evening.
  const lage = {
    frueher: [
      { ...zeile, bis: um(FREITAG, '21:00') },
      { ...zeile, event: 'B', bis: um(FREITAG, '21:10') },
      { ...zeile, name: 'Lena', bis: um(samstag, '12:00') },
    ],
    ...{ name: 'Lena', eigene: 'ev:Box · neu', event: '', um: um(samstag, '13:00') },
    tag: () => samstag,
    bilder: (feier: string) =>
      feier === 'ev:Box' ? Array(11).fill({ time: um(FREITAG, '20:00') }) : [],
  };
  assert.equal(gemeintUm(lage, lage.um), 'ev:Box');
});
