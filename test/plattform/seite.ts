/*
 * Serves one HTML page and takes its two forms. The page is built anew for each GET from the state
 * in `p`. Each POST changes that state and redirects with 303, so the browser fetches the fresh
 * page and a reload does not send the form again.
 */
import type { Zentrale } from '../zentrale/dienst.ts';
import { auswahl, seite, tabelle, text } from '../zentrale/seite.ts';
import type { Plattform } from './dienst.ts';

/** What stands on the platform, and what customers and the operator's account can do there. */
export function plattformseite({ app }: Zentrale, p: Plattform): void {
  app.get('/plattform', (_, antwort) => {
    const namen = [...p.seiten.keys()];
    // Without a website there is nothing to choose from: this is then `false`, and the page shows
    // the hint further down.
    const formulare =
      namen.length > 0 &&
      `<form method="post" action="/plattform/anfrage">${auswahl('seite', Object.fromEntries(p.seiten), '')}
<input name="name" required placeholder="Lena Müller"><input name="email" placeholder="lena@example.org"><input name="date" type="date" required><input name="packageId" value="pkg_print"><input name="message" placeholder="Message"><button>Ask for this day</button></form>
<form method="post" action="/plattform/wunsch">${auswahl('name', Object.fromEntries(p.seiten), '')}
<button name="an" value="1">Switch on in the account</button><button name="an" value="">Switch off</button></form>`;
    antwort.send(
      seite(
        `<h1>Web platform (stand-in)</h1><p><a href="/">Central service</a></p>
<ul>${[...p.seiten].map(([name, { an }]) => `<li><a href="/s/${text(name)}">/s/${text(name)}</a> ${an ? 'online' : 'off'}`).join('')}</ul>
${formulare || '<p>Nothing yet. Put a website online in the editor of a connected booth.</p>'}
<h2>Requests</h2>${tabelle(
          ['from', 'day', 'the box has it', 'state'],
          p.anfragen.map((a) => [a.name, a.date, a.abgeholt ? 'yes' : 'not yet', a.stand.status]),
        )}`,
        'Web platform (stand-in)',
      ),
    );
  });
  app.post('/plattform/anfrage', ({ body }, antwort) => {
    // `seite` picks the website; all other fields go on under the names that the inputs carry.
    const { seite: name, ...felder } = body;
    p.anfrageStellen(name, felder);
    antwort.redirect(303, '/plattform');
  });
  app.post('/plattform/wunsch', ({ body: { an, name } }, antwort) => {
    // Holds one wish at a time, so a new one replaces the last. "Switch off" sends an empty `an`,
    // which is not '1' and so becomes `false`.
    p.wunsch = { um: new Date().toISOString(), an: an === '1', name };
    antwort.redirect(303, '/plattform');
  });
}
