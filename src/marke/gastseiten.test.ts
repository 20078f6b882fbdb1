/*
 * Opens the guest pages in a browser and checks at each brand level where the product's name and
 * icon appear. `adressen` fills the box so that pages which need a code or token have something to
 * show. `rundgang` visits the addresses in parallel and runs `namensfunde` inside the page, and
 * `einwaende` turns what was found into a list of objections. The test passes when no page at any
 * tested level has one.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { alsDatenadresse, testbild } from '../../test/bilder.ts';
import { type Testbox, testbox } from '../../test/box.ts';
import { neueSeite } from '../../test/browser.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { GASTSEITEN } from './gemeinsam/gastseiten.ts';
import type {} from './public/vl/marke.klassisch.ts';

const ALLES = { boxNurFotobox: false, werbeseitenAufBox: true };
const ZUGLEICH = 8;

/** The pages with something on them, where an address must say what. */
async function adressen(b: Testbox): Promise<string[]> {
  const anlegen = async (pfad: string, was: object) => (await b.fragen('POST', pfad, was)).antwort;
  const image = alsDatenadresse(await testbild());
  const { photo } = await anlegen('/api/photos', { image });
  const { microsite } = await anlegen('/api/microsites', { title: 'Lena & Tom' });
  const { set } = await anlegen('/api/einwegkameras', { name: 'Sommerfest' });
  const { projekt } = await anlegen('/api/galerie-projekte', { titel: 'Sommerfest' });
  const date = tagVon(new Date(Date.now() + 30 * 86_400_000));
  const kundin = { name: 'Lena', email: 'lena@example.org', packageId: 'pkg_print' };
  const { booking } = await anlegen('/api/bookings', { ...kundin, date });
  const genauer: Record<string, string> = {
    share: `/share.html?p=${photo.name}`,
    microsite: `/m/${microsite.slug}`,
    einwegkamera: `/einwegkamera.html?code=${set.code}`,
    'projekt-galerie': `/g/${projekt.token}`,
    'meine-buchung': `/meine-buchung.html?t=${booking.token}`,
    'kunden-galerie': `/kunden-galerie.html?t=${booking.token}`,
  };
  // Pages without an entry above open by their bare name.
  return GASTSEITEN.map(([seite]) => genauer[seite] ?? `/${seite}.html`);
}

/** Where an open page names the product at a level, as a guest or a phone reads it. */
async function namensfunde(stufe: number) {
  // Runs inside the page, so it can use its argument and the page's globals but nothing declared
  // in this module.
  await window.VlMarke.bereit;
  const adresse = new URL(location.href);
  adresse.searchParams.set('marke-vorschau', String(stufe));
  // Changes the address without loading again; `neu()` then fetches the brand for the level that
  // it names.
  history.replaceState(history.state, '', adresse);
  await window.VlMarke.neu();
  const produkt = /vel\s?maris/i;
  const fuss = document.querySelector('[data-vl-marke="fuss"]');
  // Takes the text nodes directly below an element, so a text is not reported again for its
  // ancestors. The foot is left out here because it is compared word for word.
  const texte = [...document.querySelectorAll('body, body *')]
    .filter((e) => !fuss?.contains(e) && !e.matches('script, style, template'))
    .flatMap((e) => [
      ...[...e.childNodes].filter((k) => k instanceof Text).map((k) => k.data),
      ...['alt', 'title', 'aria-label', 'placeholder'].map((a) => e.getAttribute(a) ?? ''),
    ]);
  const app = document.querySelector<HTMLMetaElement>('meta[name="apple-mobile-web-app-title"]');
  return {
    stufe,
    flaeche: window.VlMarke.flaeche,
    titel: produkt.test(document.title),
    fuss: fuss?.textContent?.trim() ?? '',
    sonst: [...texte, app?.content ?? ''].filter((text) => produkt.test(text)),
    symbol: document.querySelector('link[rel="icon"]')?.getAttribute('href') ?? '',
  };
}

type Fund = Awaited<ReturnType<typeof namensfunde>> & { ort: string };

async function rundgang(b: Testbox, orte: readonly string[], seite: Page, stufen: number[]) {
  const offen = [...orte];
  const funde: Fund[] = [];
  // The tabs take addresses from one shared list. `shift` runs without a pause in between, so no
  // address is taken twice. Findings arrive in no fixed order, which is why they carry `ort`.
  await Promise.all(
    Array.from({ length: ZUGLEICH }, async () => {
      const blatt = await seite.context().newPage();
      for (let ort = offen.shift(); ort; ort = offen.shift()) {
        await blatt.goto(b.basis + ort);
        for (const stufe of stufen) {
          funde.push({ ort, ...(await blatt.evaluate(namensfunde, stufe)) });
        }
      }
      await blatt.close();
    }),
  );
  return funde;
}

/**
 * The index is the level: place 0 is unused, and at level 3 the foot is empty.
 */
const FUSS = ['', 'Fotobox-Software von velmaris.invalid', 'läuft mit velmaris', ''];

/** What is wrong about a page; nothing on one that keeps the rules. */
function einwaende({ flaeche, fuss, sonst, stufe, symbol, titel }: Fund, logo: string | null) {
  // At the first level the product may be named anywhere, and a screen has its own place for it.
  const frei = stufe === 1;
  // The rules compare two truths: the title must name the product exactly at level 1, and the icon
  // must be the logo exactly at level 3 with a logo set. A logo shown at level 2 gives true
  // against false, hence an objection.
  return [
    titel !== frei && 'title',
    (symbol === logo) !== (stufe === 3 && logo !== null) && `symbol ${symbol.slice(0, 40)}`,
    (flaeche === 'web' ? fuss !== FUSS[stufe] : !frei && fuss !== '') && `foot "${fuss}"`,
    !frei && sonst.length > 0 && `texts ${sonst.join(' | ')}`,
  ].filter(Boolean);
}

test('every guest page names the product exactly where the level allows it', async () => {
  const logo = alsDatenadresse(await testbild('png'), 'image/png');
  const b = await testbox({ settings: ALLES });
  const orte = await adressen(b);
  const { seite } = await neueSeite();
  // The second round has neither name nor logo: even then level 3 must not fall back to naming the
  // product.
  for (const [brandName, bild, stufen] of [
    ['Nordlicht', logo, [1, 2, 3]],
    ['', null, [3]],
  ] as const) {
    await b.fragen('PUT', '/api/settings', { brandName, logo: bild, marke: { stufe: stufen[0] } });
    const funde = await rundgang(b, orte, seite, [...stufen]);
    // Without this count, pages that were skipped would pass as pages without objections.
    assert.equal(funde.length, orte.length * stufen.length);
    const falsch = funde.map((fund) => [fund.ort, fund.stufe, ...einwaende(fund, bild)]);
    // An entry without objections has just two items, so its third is undefined and it drops out;
    // the rest show up in the failure.
    assert.deepEqual(
      falsch.filter(([, , einwand]) => einwand),
      [],
    );
  }
});
