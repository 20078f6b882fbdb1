/*
 * Plays a whole weekend on one test box with a mocked Date: three parties are prepared on Friday
 * morning, celebrated one after the other, and followed by a Monday without a party. The helper
 * anklopfen repeats the same questions at each stage, so a party is checked while it is ahead,
 * while it runs and once it is over. The records in feiern hold what is expected: the loop adds
 * picture names and the greeting link as they arise. The stages cannot be reordered, since each
 * builds on what the box kept from the one before.
 */
import assert from 'node:assert/strict';
import { utimesSync } from 'node:fs';
import { mock, test } from 'node:test';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { testbox, VON_AUSSEN } from '../../test/box.ts';
import { zipLesen } from '../../test/zip.ts';

/** A Friday, and the days after it. */
const [FREITAG, SAMSTAG, SONNTAG, MONTAG] = [
  '2027-06-04',
  '2027-06-05',
  '2027-06-06',
  '2027-06-07',
];
const FEIERN = [
  { name: 'Hochzeit Anna & Jonas', kunde: 'Anna', datum: FREITAG, optik: 'samt' },
  { name: 'Sommerfest', kunde: 'Petra Klein', datum: SAMSTAG, optik: 'studio' },
  { name: 'Ottos Sechzigster', kunde: 'Otto', datum: SONNTAG, optik: 'nacht' },
] as const;

interface Feier {
  id: string;
  name: string;
  datum: string;
  optik: string;
  /** Its event page, and the keys of its customer and its hosts. */
  slug: string;
  token: string;
  gruesse: string;
  bilder: string[];
}

test('a week with three parties: everybody finds their own pictures, and nobody those of others', async () => {
  // Date alone is mocked, so real timers still drive the requests. Times without an offset are
  // read as local, which keeps the hours right in whatever zone the test runs.
  mock.timers.enable({ apis: ['Date'], now: new Date(`${FREITAG}T09:00`) });
  const b = await testbox({ settings: { boxNurFotobox: false, gruss: { an: true } } });
  // Moving the mocked Date fires no timer, so the automatic switch is asked for by hand after each
  // jump.
  const um = (tag: string, uhr: string) => {
    mock.timers.setTime(new Date(`${tag}T${uhr}`).getTime());
    b.projekte.automatik();
  };
  const gast = async (pfad: string) => (await b.fragen('GET', pfad, undefined, VON_AUSSEN)).antwort;
  const image = alsDatenadresse(await testbild());
  async function aufnehmen(): Promise<string> {
    const { name } = (await b.fragen('POST', '/api/photos', { image }, VON_AUSSEN)).antwort.photo;
    // The disk goes by the real clock.
    const jetzt = new Date();
    // Without this the file would carry the real time of the test run and lie far away from the
    // mocked weekend.
    utimesSync(b.daten.pfad('photos', name), jetzt, jetzt);
    // The index may already hold the photo with its real time; the next reading has to see the one
    // just set.
    b.fotos.fotoIndexVergessen(name);
    return name;
  }
  // Sorted, because these checks are about which pictures appear and not in what order. An error
  // answer is passed on as it is, so the failing comparison shows it.
  const namen = (liste: unknown) =>
    Array.isArray(liste) ? liste.map(({ name }: { name: string }) => name).sort() : liste;
  // Answers the sorted photo names in a zip, or the bare status if the request fails. Whatever
  // stands before velmaris_ in an entry's path is cut off, and entries without it drop out.
  const gepackt = async (pfad: string, kopf = {}) => {
    const antwort = await fetch(b.basis + pfad, { headers: kopf });
    if (!antwort.ok) return antwort.status;
    const dateien = [...zipLesen(Buffer.from(await antwort.arrayBuffer())).keys()];
    return dateien.flatMap((name) => /velmaris_.*/.exec(name)?.[0] ?? []).sort();
  };

  // In the workshop: a test shot, and everything prepared for the weekend
  const probe = await aufnehmen();
  const feiern: Feier[] = [];
  for (const { datum, kunde, name, optik } of FEIERN) {
    const wunsch = { name, datum, start: 'bereit', ausAktuell: false, einstellungen: { optik } };
    const { id } = (await b.fragen('POST', '/api/projekte', wunsch)).antwort.projekt;
    const seite = { title: name, feier: id };
    const { slug } = (await b.fragen('POST', '/api/microsites', seite)).antwort.microsite;
    const { booking } = (
      await b.fragen('POST', '/api/bookings', {
        ...{ packageId: 'pkg_print', name: kunde, email: 'a@example.org', date: datum },
      })
    ).antwort;
    await b.fragen('POST', `/api/bookings/${booking.id}/status`, { status: 'bestätigt' });
    feiern.push({ id, slug, datum, name, optik, token: booking.token, bilder: [], gruesse: '' });
  }
  // The date may start the projects from here on. Until all three are prepared they stay at
  // 'bereit'.
  for (const { id } of feiern) await b.fragen('PUT', `/api/projekte/${id}`, { start: 'tag' });

  /** What guests and hosts of each party get, at whatever hour they knock. */
  async function anklopfen(laufende?: Feier) {
    const wann = new Date().toString();
    const offen = laufende?.bilder ?? [];
    // Without a running party guests see the workshop's test shot, which must not turn up in any
    // party's own list below.
    assert.deepEqual(namen(await gast('/api/photos')), laufende ? offen : [probe], wann);
    assert.deepEqual(namen((await gast('/api/projekte')).liste), laufende ? [laufende.name] : []);
    // The favourite is the first picture of the running party, and slice leaves an empty list when
    // none runs.
    assert.deepEqual((await gast('/api/tv')).favoriten, offen.slice(0, 1), wann);
    assert.deepEqual(await gepackt('/api/photos.zip', VON_AUSSEN), laufende ? offen : [probe]);
    for (const feier of feiern) {
      const { bilder, id, name, optik, slug, token } = feier;
      const seite = `/api/microsites/public/${slug}`;
      assert.deepEqual(namen(await gast(`${seite}/fotos`)), bilder, `${name}, ${wann}`);
      assert.equal((await gast(seite)).laeuft, feier === laufende);
      // An event page wears its own name and look, even while another party is running on the box.
      const sicht = await gast(`/api/settings?nur=eventName,optik&eventseite=${slug}`);
      assert.deepEqual(sicht, { eventName: name, optik });
      const [, kleid = ''] = /"(\/aussehen.js[^"]*)"/.exec(await gast(`/m/${slug}`)) ?? [];
      assert.ok((await gast(kleid)).includes(`"optik":"${optik}"`), 'worn before the first paint');
      assert.deepEqual(namen(await gast(`/api/meine-buchung/${token}/fotos`)), bilder, name);
      // Other parties are the operator's business.
      const bekannt = feier === laufende ? 200 : 404;
      const { status } = await b.fragen('GET', `/api/projekte/${id}`, undefined, VON_AUSSEN);
      assert.equal(status, bekannt, name);
      // Asking for a party by its id is refused from outside even for the one that is running.
      for (const pfad of ['photos', 'photos.zip', 'usb-paket.zip', 'guestbook']) {
        const { status } = await b.fragen('GET', `/api/${pfad}?feier=${id}`, undefined, VON_AUSSEN);
        assert.equal(status, 401, pfad);
      }
      // Asked without VON_AUSSEN, as the operator. Parties that are still ahead have nothing to
      // pack.
      if (bilder.length > 0)
        assert.deepEqual(await gepackt(`/api/usb-paket.zip?feier=${id}`), bilder);
    }
  }
  const grusstexte = async ({ gruesse }: Feier) => {
    const { liste, error } = await gast(`/api/gruesse${gruesse}`);
    return error ?? liste.map(({ text }: { text: string }) => text);
  };

  for (const feier of feiern) {
    um(feier.datum, '19:00');
    assert.equal(b.projekte.liste().aktiv, feier.id);
    assert.equal(b.einstellungen.wirksam().attract.headline, feier.name);
    feier.bilder.push(await aufnehmen());
    await b.fragen('PUT', '/api/tv/favorit', { name: feier.bilder[0] });
    await b.fragen('POST', '/api/gruss', { art: 'text', text: feier.name }, VON_AUSSEN);
    // The query alone is kept, so that grusstexte can put it behind the path on the test box.
    feier.gruesse = new URL(await b.grusskiste.gastgeberLink()).search;
    // One o'clock on the day after: for Friday's party that is Saturday, 13:00.
    const morgen = new Date(`${feier.datum}T13:00`).getTime() + 24 * 60 * 60_000;
    await b.fragen('PUT', '/api/settings', { gruss: { enthuellung: morgen } });
    await anklopfen(feier);
    // They dance on past midnight, when the next party is due.
    mock.timers.tick(5.5 * 60 * 60_000);
    // 19:00 and five and a half hours make 00:30 of the next day. The picture still has to go to
    // the party that began the evening before, and the automatic switch must not start the next
    // one.
    feier.bilder.push(await aufnehmen());
    b.projekte.automatik();
    assert.equal(b.projekte.liste().aktiv, feier.id);
    await anklopfen(feier);
    // Half past midnight is before the reveal at 13:00, so even the hosts' link lists no greeting
    // yet.
    assert.deepEqual(await grusstexte(feier), []);
  }
  const [hochzeit, , geburtstag] = feiern as [Feier, Feier, Feier];

  // Monday: the box is back on its basic settings, and nothing looks lost.
  um(MONTAG, '12:30');
  assert.equal(b.projekte.liste().aktiv, null);
  // Sunday's greetings are due on Monday at 13:00: hidden at 12:30, readable at 13:30.
  assert.deepEqual(await grusstexte(geburtstag), []);
  um(MONTAG, '13:30');
  await anklopfen();
  assert.deepEqual(await grusstexte(geburtstag), ['Ottos Sechzigster']);
  // The link of an earlier party no longer opens the list, while that of the latest one does.
  assert.equal(await grusstexte(hochzeit), 'Nur mit dem Link der Gastgeber.');
  // With no party running, both addresses mean the last one that ran.
  for (const pfad of ['/api/usb-paket.zip', '/api/photos.zip?feier=letzte']) {
    assert.deepEqual(await gepackt(pfad), geburtstag.bilder, pfad);
  }
  // The test shot and two pictures from each of three parties.
  assert.equal((await b.fragen('GET', '/api/status')).antwort.photos, 7);
  const { antwort: buchungen } = await b.fragen('GET', '/api/bookings');
  assert.deepEqual(
    buchungen.map(({ fotos }: { fotos: number }) => fotos),
    [2, 2, 2],
  );

  // What is known of a party outlives its project, and a restart.
  await b.fragen('DELETE', `/api/projekte/${geburtstag.id}`);
  const neu = await b.neustart();
  assert.equal(neu.fotos.letzteFeier(), geburtstag.id);
  assert.equal(neu.fotos.feierName(geburtstag.id), 'Ottos Sechzigster');
  mock.timers.reset();
});
