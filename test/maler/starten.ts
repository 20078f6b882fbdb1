/*
 * Runs the image service as a program of its own and puts a control page in front of it. The forms
 * and the painting route share the one object `m`: an order reads `dauerMs` when it arrives and
 * `laune` after waiting, so a changed mood still reaches orders in progress, while a changed time
 * does not.
 */
import express from 'express';
import { auswahl, boothEinstellen, seite, text } from '../zentrale/seite.ts';
import { LAUNEN, type Laune, maler } from './dienst.ts';

const m = await maler({ port: Number(process.env.PORT) || 4500 });
m.dauerMs = 5000;
m.app.use(express.urlencoded());

m.app.get('/', (_, antwort) => {
  const letzte = m.bestellungen.slice(-12).toReversed();
  antwort.send(
    seite(
      `<h1>Image service (stand-in)</h1>
<form method="post" action="/verbinden"><input name="box" size="30" value="http://localhost:3377"><button>Let this booth use it</button></form>
<form method="post" action="/laune"><label>It answers ${auswahl('laune', LAUNEN, m.laune)}</label>
<label>after <input name="sekunden" type="number" min="0" max="200" value="${m.dauerMs / 1000}"> seconds</label><button>Change</button></form>
<h2>Orders: ${m.bestellungen.length}</h2>${letzte
        .map(({ image, prompt }) => `<p><img src="${text(image)}" alt=""> ${text(prompt)}</p>`)
        .join('')}`,
      'Image service (stand-in)',
    ),
  );
});
m.app.post('/verbinden', (anfrage, antwort) => {
  const aiArt = { enabled: true, endpoint: m.adresse };
  return boothEinstellen(anfrage.body.box, { aiArt }, antwort);
});
m.app.post('/laune', (anfrage, antwort) => {
  const { laune, sekunden } = anfrage.body;
  if (Object.hasOwn(LAUNEN, laune)) m.laune = laune as Laune;
  // Form fields come as text: "2.5" gives 2500 ms, while an empty, negative or unreadable entry
  // gives 0.
  m.dauerMs = Math.max(0, Number(sekunden) || 0) * 1000;
  antwort.redirect(303, '/');
});

console.log(
  `\n  Open ${new URL('/', m.adresse)} to let a booth use it and to spoil its answers.\n  Its address for the booth's settings is ${m.adresse}\n`,
);
