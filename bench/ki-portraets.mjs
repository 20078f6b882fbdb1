import { antwortzeitWaehrend, boxStarten, nackterServer, starten, tempordner } from './hilfen.mjs';

/** An image service that answers every photo with the same picture of 2 MB. */
const DIENST = `
  import { createServer } from 'node:http';
  const bild = Buffer.alloc(1.5e6, 7).toString('base64');
  const antworten = (antwort) => antwort.end('{"image":"data:image/jpeg;base64,' + bild + '"}');
  const server = createServer((anfrage, antwort) => {
    anfrage.resume().on('end', () => setTimeout(antworten, 300, antwort));
  });
  server.listen(0, () => process.send({ port: server.address().port }));
`;

/**
 * Random bytes make the photos differ from one another. Base64 turns 3 bytes into 4 characters, so
 * 4.2 million bytes become the 5.6 MB of the reported figure. Each guest asks every 200 ms until
 * the order is no longer running.
 */
const GAESTE = `
  import { randomBytes } from 'node:crypto';
  const bestellen = async () => {
    const image = 'data:image/jpeg;base64,' + randomBytes(4.2e6).toString('base64');
    const antwort = await fetch(process.argv[1] + '/api/aiart/auftrag', {
      method: 'POST', headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ image, stil: 'Aquarell' }),
    });
    if (!antwort.ok) throw new Error(antwort.status);
    const { id } = await antwort.json();
    const fragen = async () => (await fetch(process.argv[1] + '/api/aiart/auftrag/' + id)).json();
    while ((await fragen()).stand === 'laeuft') await new Promise((da) => setTimeout(da, 200));
  };
  await Promise.all(Array.from({ length: 24 }, bestellen));
`;

export default async function (melden) {
  const dienst = await starten(nackterServer(DIENST));
  const box = await boxStarten(tempordner());
  const basis = `http://127.0.0.1:${box.port}`;
  // The service has to be running by now, because its port goes into the endpoint that the box is
  // told to use.
  await fetch(`${basis}/api/settings`, {
    method: 'PUT',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      aiArt: { enabled: true, endpoint: `http://127.0.0.1:${dienst.port}/` },
    }),
  });
  // One address may order thirty in ten minutes.
  const ms = await antwortzeitWaehrend(GAESTE, basis, 1);
  box.ende();
  dienst.ende();
  melden('ms to /api/version during 24 AI orders of 5.6 MB, 99 of 100 cases', ms, 100);
}
