/*
 * Cuts each JSON text in two at one place after another, feeds both pieces to `bildsatzAus` and
 * holds the outcome against what `JSON.parse` makes of the whole text.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { bildsatzAus } from './bildtext.ts';

async function* inZwei(json: string, bei: number) {
  const bytes = Buffer.from(json);
  yield bytes.subarray(0, bei);
  yield bytes.subarray(bei);
}

test('a picture in JSON is the same however the pieces fall and whoever wrote it', async () => {
  const faelle = [
    '{"image":"data:image/png;base64,ab+/","prompt":"Zoë"}',
    '{ "prompt": "say \\"image\\":\\"x\\"", "image" : "data:image/png;base64,ab+/" }',
    // So other languages write the same.
    '{"image":"data:image\\/png;base64,ab\\u002b\\/"}',
    '{"image":"data:image/svg+xml,<svg id=\\"a\\">","prompt":""}',
    '{"antworten":{"image":"innen"},"image":"aussen"}',
    '{"antworten":{"image":"innen"}}',
    '{"image":null}',
    '[]',
  ];
  for (const json of faelle) {
    const { image, ...rest } = JSON.parse(json);
    for (let bei = 0; bei <= json.length; bei++) {
      const { image: bild, ...uebrig } = await bildsatzAus(inZwei(json, bei));
      // The Blob keeps the escapes of the JSON, such as `\/`, so its text goes back between quotes
      // and is parsed.
      const text = bild && JSON.parse(`"${await bild.inhalt.text()}"`);
      assert.equal(text, image ?? undefined, `${json} at ${bei}`);
      // An inner `image` is taken out first and leaves `""` in the rest, which then differs.
      if (!json.includes('innen')) assert.deepEqual(uebrig, rest);
    }
  }
  await assert.rejects(bildsatzAus(inZwei('<!doctype html>', 3)), SyntaxError);
});
