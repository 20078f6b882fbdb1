/*
 * Pins down the brand rules with plain calls, without a server or browser. Settings go through
 * aufloesen, and the brand that comes out is handed to textSaeubern, titel and mail, so the
 * expected strings depend on the level it worked out. The stored block is tested apart, through
 * bereinigen. No test changes shared state, so their order is free.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { aufloesen, bereinigen, gewuenschteStufe, mail, textSaeubern, titel } from './regeln.ts';

const web = WEBSEITE.replace('https://www.', '');
const nordlicht = { brandName: 'Nordlicht' };

test('boxes from before the levels keep what they showed', () => {
  // Without a chosen level the old fields decide, whitelabel before logo and name; the product's
  // own name counts as none.
  assert.equal(gewuenschteStufe({ whitelabel: true, brandName: 'Velmaris' }), 3);
  assert.equal(gewuenschteStufe({ logo: 'data:image/png;base64,AA', brandName: 'Velmaris' }), 2);
  assert.equal(gewuenschteStufe({ brandName: 'Velmaris' }), 1);
  // A chosen level beats the old flag.
  assert.equal(gewuenschteStufe({ whitelabel: true, marke: { stufe: 1 } }), 1);
  assert.equal(gewuenschteStufe(null), 1);
});

test('the brand at each level, and in a preview', () => {
  // The preview sets the level in force, while `gewuenscht` keeps the 3; an unusable preview such
  // as 'x' counts as 0 and changes nothing.
  const voll = aufloesen({ marke: { stufe: 3 } }, { vorschau: 2 });
  assert.deepEqual([voll.stufe, voll.vorschau, voll.gewuenscht], [2, 2, 3]);
  assert.equal(aufloesen({ marke: { stufe: 3 } }, { vorschau: 'x' }).stufe, 3);

  const ohne = aufloesen({});
  assert.equal(ohne.anzeigeName, 'velmaris');
  assert.equal(ohne.absender.name, 'Fotobox über velmaris');

  const leer = aufloesen({ marke: { stufe: 3 } });
  assert.deepEqual(leer.offen, ['Name des Betriebs', 'Logo', 'Absenderadresse', 'eigene Domain']);
  // Even at level 3 the product's symbol stays while there is neither a symbol nor a logo to
  // replace it.
  assert.equal(leer.velmaris.symbol, true);
  assert.match(mail('zusage', {}, leer).von, / <noch keine Adresse>$/);
});

test('the product’s name gives way from level 2 on', () => {
  // An own name without a chosen level gives level 2.
  const marke = aufloesen(nordlicht);
  assert.equal(textSaeubern(`12.05.2026 · www.${web}/`, marke), '12.05.2026');
  // The name goes in through a function. As a plain replacement string, `$&` would insert the
  // match and give 'AVELMARISB'.
  assert.equal(
    textSaeubern('Die VELMARIS Fotobox', { stufe: 2, name: 'A$&B' }),
    'Die A$&B Fotobox',
  );
  // The text is split at the operator's name first, so only the second 'Velmaris' is replaced;
  // otherwise the first would become 'Velmaris Nord Nord'.
  assert.equal(
    textSaeubern('Velmaris Nord · Velmaris', { stufe: 2, name: 'Velmaris Nord' }),
    'Velmaris Nord · Velmaris Nord',
  );
  assert.equal(textSaeubern(`x · ${web}`, aufloesen({})), `x · ${web}`);
  for (const [roh, eins, zwei] of [
    ['Velmaris – Galerie', 'Galerie · Nordlicht · velmaris', 'Galerie · Nordlicht'],
    ['Galerie | velmaris', 'Galerie · Nordlicht · velmaris', 'Galerie · Nordlicht'],
    ['Buchung · Nordlicht', 'Buchung · Nordlicht · velmaris', 'Buchung · Nordlicht'],
    ['Velmaris', 'Fotobox · Nordlicht · velmaris', 'Nordlicht'],
  ] as const) {
    assert.equal(titel(roh, aufloesen(nordlicht, { vorschau: 1 })), eins);
    assert.equal(titel(roh, marke), zwei);
  }
  assert.equal(titel('Velmaris', aufloesen({})), 'Fotobox · velmaris');
});

test('the stored block takes what is sound and refuses addresses that are none', () => {
  const eins = bereinigen({
    stufe: 3,
    absenderName: `<${'N'.repeat(80)}>`,
    domain: ' HTTPS://Fotos.Nordlicht.DE/galerie ',
    logoHell: `data:image/png;${'x'.repeat(2_999_985)}`,
    logoEdit: { viertel: 99, rahmen: { b: 0 }, streng: 'x' },
    fremd: 1,
  });
  assert.equal(eins.absenderName, 'N'.repeat(60));
  assert.equal(eins.domain, 'fotos.nordlicht.de');
  // The prefix has 15 characters, so the whole is exactly 3,000,000 long, and the limit itself is
  // already too much.
  assert.equal(eins.logoHell, null);
  assert.deepEqual(eins.logoEdit?.rahmen, { x: 0, y: 0, b: 1, h: 1 });
  // 99 is clamped to the upper bound 40, whereas 'x' is no number and takes the default, which is
  // also 40.
  assert.deepEqual([eins.logoEdit?.viertel, eins.logoEdit?.streng], [40, 40]);
  assert.ok(!('fremd' in eins));
  // An invalid level leaves the stored 3 in place, but an empty domain is a valid value and clears
  // the old one.
  assert.deepEqual(bereinigen({ stufe: 4, domain: '' }, eins), { ...eins, domain: '' });
  assert.throws(() => bereinigen({ domain: 'a.b' }), /^Error: Die Domain sieht nicht richtig aus/);
  assert.throws(() => bereinigen({ absenderAdresse: 'a@b' }), /Die Absenderadresse ist keine/);
  assert.throws(() => bereinigen({ antwortAn: 'a b@c.de' }), /Die Antwort-Adresse ist keine/);
});

test('a mail speaks for the operator and lets no markup through', () => {
  // 'toString' exists on every object, so a plain lookup in MAIL_ARTEN would find it; the search
  // through its entries does not, and 'zusage' steps in.
  const m = mail(
    'toString',
    { kunde: '<Mia>', link: 'https://x/?a=1&b="2"' },
    aufloesen(nordlicht),
  );
  assert.equal(m.betreff, 'Zugesagt: deine Fotobox');
  assert.deepEqual(
    ['anfrage', 'bilder'].map((art) => mail(art).betreff),
    ['Deine Anfrage ist da', 'Eure Bilder sind da'],
  );
  assert.match(mail('zusage').text, /\n\ndein Termin ist zugesagt\.\n\n/, 'no way to nowhere');
  assert.equal(mail('bilder', { datum: '5.3.' }).betreff, 'Eure Bilder vom 5.3. sind da');
  // The plain text keeps '<Mia>' as typed; only the HTML escapes it.
  assert.match(
    m.text,
    /^Hallo <Mia>,\n\ndein Termin .*\n.*\n\nViele Grüße\nNordlicht\n\n— läuft mit velmaris$/,
  );
  assert.ok(m.html.includes('Hallo &lt;Mia&gt;,') && m.html.includes('a=1&amp;b=&quot;2&quot;'));
});
