/*
 * Works the screen editor as an operator does and compares what it shows with what the box has
 * stored. The editor holds a draft, shows it in a frame with the booth inside, and sends it to the
 * box only when it is put live. The first test follows a design from adding and dragging to
 * publishing beside a colleague's change. The second covers a page that could not read the stored
 * designs, and a change made while the box is still storing.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { schranke } from '../../test/bis.ts';
import { testbox } from '../../test/box.ts';
import { gesagt, neueSeite } from '../../test/browser.ts';
import { NEUER_TEXT } from './gemeinsam/gestaltung.ts';

test('an operator designs the screens of the booth on the booth itself', async () => {
  const { basis, fragen } = await testbox({ settings: { eventName: 'Lea & Tom' } });
  const { seite, fehler } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  const oeffnen = async () => {
    await seite.goto(`${basis}/screen-editor.html`);
    // The editor is ready once the booth in its frame shows the second element of the front
    // screen.
    await seite.frameLocator('#booth').locator('#frontCustom > .fel').nth(1).waitFor();
  };
  const knopf = (name: string) => seite.getByRole('button', { name, exact: true });
  const gespeichert = async () => (await fragen('GET', '/api/settings?geraet=1')).antwort;
  // Puts the draft live, waits until the page says so, and returns what the box has then, not what
  // the page believes.
  const live = async () => {
    await knopf('Live auf die Booth').click();
    await gesagt(seite, 'Gestaltung ist live auf der Booth.');
    return (await gespeichert()).bildschirme;
  };
  await oeffnen();
  const leer = { attract: null, auswahl: null, ergebnis: null, teilen: null };
  assert.deepEqual(await live(), leer, 'what nobody touched stays the built-in screen');

  await seite.getByRole('button', { name: /^Modusauswahl/ }).click();
  await knopf('+ Text').click();
  const auswahl = seite.frameLocator('#booth').locator('#startScreen .fel');
  assert.deepEqual(await auswahl.allTextContents(), ['Lea & Tom', 'Neuer Text']);

  // Drawn to the middle while it moves, and free again with the Alt key.
  const stelle = seite.getByRole('spinbutton', { name: 'Links' });
  const buehne = (await seite.locator('#buehne').boundingBox())!;
  // Drags along a line at 30 % of the height, from one share of the width to another. The guide
  // line is looked at before the button is released, while the element is still being moved.
  const ziehen = async (von: number, nach: number) => {
    const y = buehne.y + 0.3 * buehne.height;
    await seite.mouse.move(buehne.x + von * buehne.width, y);
    await seite.mouse.down();
    await seite.mouse.move(buehne.x + nach * buehne.width, y);
    const linie = await seite.locator('#linie-x').isVisible();
    await seite.mouse.up();
    return [await stelle.inputValue(), linie];
  };
  assert.deepEqual(await ziehen(0.5, 0.7), ['70', false]);
  // 0.492 would be 49 %, but that is near enough to the middle to be drawn to 50. With Alt, below,
  // the same way ends at 49, and the line still shows.
  assert.deepEqual(await ziehen(0.7, 0.492), ['50', true]);
  await seite.keyboard.down('Alt');
  assert.deepEqual(await ziehen(0.5, 0.492), ['49', true]);
  await seite.keyboard.up('Alt');
  await knopf('Rechts').click();
  // Undone and done again, so the text has to end at the right edge, which the 0.94 further down
  // confirms.
  await knopf('Rückgängig').click();
  await knopf('Wiederholen').click();

  // Eleven clicks on top of two elements would make 13. The last one is refused at 12, and
  // removing one leaves 11.
  for (let i = 2; i < 13; i++) await knopf('+ Logo').click();
  await gesagt(seite, 'Mehr als 12 Elemente je Bildschirm');
  await knopf('Entfernen').click();
  // Nothing of this has been put live yet, so the 11 elements can only come from the draft that
  // outlasts the loading.
  await oeffnen();
  await seite.getByText('11 Element(e) gestaltet').waitFor();
  // A colleague at another device designs the next screen meanwhile.
  const gruss = { elements: [{ ...NEUER_TEXT, content: 'Servus' }] };
  // Stored after the editor has read the designs. Publishing must therefore not send back its
  // older, empty state of that screen.
  await fragen('PUT', '/api/settings', { bildschirme: { ergebnis: gruss } });
  const beide = await live();
  const { elements } = beide.auswahl;
  assert.deepEqual([elements.length, elements[1].content, elements[1].x], [11, 'Neuer Text', 0.94]);
  assert.equal(beide.ergebnis?.elements[0].content, 'Servus');

  await seite.getByRole('tab', { name: 'Einstellungen' }).click();
  await seite.getByRole('switch', { name: 'Ansage sprechen' }).click();
  await gesagt(seite, 'Gespeichert.');
  assert.equal((await gespeichert()).voice.enabled, true);
  assert.deepEqual(fehler, []);
});

test('designs that the page has not read are not written over, nor is one called live too early', async () => {
  const gruss = { elements: [{ ...NEUER_TEXT, content: 'Servus' }] };
  const { basis, fragen } = await testbox({ settings: { bildschirme: { teilen: gruss } } });
  const { seite } = await neueSeite({ viewport: { width: 1440, height: 900 } });
  await seite.route('**/api/settings?geraet=1', (weg) => weg.abort());
  await seite.goto(`${basis}/screen-editor.html`);
  const nochmal = seite.getByRole('button', { name: 'Nochmal versuchen' });
  await nochmal.waitFor();
  // The shortcut must store as little as the disabled button, or an empty draft would replace the
  // design on the box.
  await seite.keyboard.press('Control+s');
  const live = seite.getByRole('button', { name: 'Live auf die Booth' });
  assert.equal(await live.isEnabled(), false);
  await seite.unrouteAll();
  await nochmal.click();
  await seite.getByText('1 Element(e) gestaltet').waitFor();
  const { bildschirme } = (await fragen('GET', '/api/settings?geraet=1')).antwort;
  assert.equal(bildschirme.teilen.elements[0].content, 'Servus');

  // What is added while the box stores the rest is still to come.
  const { offen, oeffnen } = schranke();
  // Without a query in the pattern this holds only the storing, not the reading with geraet=1.
  await seite.route('**/api/settings', async (weg) => {
    await offen;
    await weg.continue();
  });
  // Returns once the request has left, so the text added next cannot be part of it.
  await Promise.all([seite.waitForRequest('**/api/settings'), live.click()]);
  await seite.getByRole('button', { name: '+ Text' }).click();
  oeffnen();
  await gesagt(seite, 'Gestaltung ist live auf der Booth.');
  await seite.reload();
  // The late text counts as not yet live, so the page offers it again after loading.
  await gesagt(seite, 'Deine letzte Gestaltung ist wieder da.');
});
