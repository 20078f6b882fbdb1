/** The operator's other boxes in this network, and whether this page reaches them. */
import { html, nothing } from 'lit-html';
import { fragen } from '../../cockpit/seite/dialog.ts';
import { datenflaeche, leer, liste, zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import type { Version } from '../../huelle/gemeinsam/version.ts';
import { element } from '../../seite/bau.ts';
import { frist } from '../../seite/frist.ts';
import { grundVon } from '../../seite/netz.ts';
import type { Flottenbox } from '../gemeinsam/boxen.ts';

/** An address that was typed once may be anything; a link must lead to a box. */
export const istAdresse = (url: string): boolean => /^https?:\/\//i.test(url);

const GEDULD_MS = 3000;

type Zustand = readonly [art: string, text: string];

/**
 * Settles with a pair for every outcome and never rejects, which is why lesen can chain a then to
 * it without a catch.
 */
async function nachsehen(url: string): Promise<Zustand> {
  // Anything else would be asked of this box itself, which always answers.
  if (!istAdresse(url)) return ['aus', 'keine Adresse'];
  try {
    const antwort = await fetch(`${url}/api/version`, { signal: frist(GEDULD_MS) });
    // Something else may live at an old address, a router for instance; a box names its version.
    const gesagt = await antwort.json<Partial<Version> | null>().catch(() => null);
    // A router that answers 200 with HTML fails to parse, leaves gesagt null and shows as
    // „antwortet 200“. A 404 is no box either, even if its JSON carries a version.
    const istBox = antwort.ok && typeof gesagt?.version === 'string';
    return istBox ? ['gut', 'erreichbar'] : ['warn', `antwortet ${antwort.status}`];
  } catch {
    // A refused connection, an aborted signal and an answer the browser withholds for lack of CORS
    // headers all make fetch reject, so they look the same here.
    return ['fehler', 'nicht erreichbar'];
  }
}

const WIRD_GEPRUEFT: Zustand = ['aus', 'wird geprüft'];

export function weitereBoxen() {
  let zustaende = new Map<string, Zustand>();

  async function lesen() {
    const alle = await alsBetreiber<Flottenbox[]>('/api/boxes');
    const andere = alle.filter(({ id }) => id !== 'self');
    const gesehen = new Map<string, Zustand>();
    // Each read fills a map of its own. An answer that arrives after a newer read has begun lands
    // in the old map and cannot overwrite a fresh state.
    zustaende = gesehen;
    for (const { id, url } of andere) {
      // Not awaited: the list appears at once with every box at WIRD_GEPRUEFT, and one slow box
      // holds up none of the others.
      nachsehen(url).then((zustand) => {
        gesehen.set(id, zustand);
        // flaeche is declared further down. lesen waits for the box list before it gets here, so
        // the constant is set by the time this runs.
        flaeche.neu();
      });
    }
    return andere;
  }

  async function entfernen({ id, name }: Flottenbox) {
    const titel = `„${name}“ aus der Liste nehmen?`;
    if (!(await fragen({ titel, text: 'Die Box selbst bleibt unverändert.', ja: 'Entfernen' })))
      return;
    try {
      await alsBetreiber(`/api/boxes/${encodeURIComponent(id)}`, 'DELETE');
      meldung('Entfernt');
      // Reached only after the deletion succeeded; a failed one leaves the list as it is and shows
      // the reason.
      flaeche.laden();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
  }

  const boxzeile = (box: Flottenbox) =>
    zeile(
      box.name,
      [box.url, box.event].filter(Boolean).join(' · '),
      html`${zustand(...(zustaende.get(box.id) ?? WIRD_GEPRUEFT))}
        ${istAdresse(box.url) ? html`<a class="knopf" href="${box.url}/zentrale.html" target="_blank" rel="noopener">Öffnen</a>` : nothing}
        <button type="button" class="knopf knopf--still" @click=${() => entfernen(box)}>Entfernen</button>`,
    );

  const flaeche = datenflaeche(element('boxen'), lesen, (boxen) =>
    boxen.length > 0
      ? html`<section class="karte">${liste(boxen, boxzeile, 50)}</section>`
      : leer(
          'Noch keine weitere Box',
          'Trag eine zweite Box mit ihrer Adresse ein. Die Adresse steht beim Start der Box im Fenster und unter „Starten“ als QR-Code.',
        ),
  );

  const formular = element<HTMLFormElement>('neueBox');
  formular.addEventListener('submit', async (e) => {
    e.preventDefault();
    // Called twice, before and after the request, to compare what was sent with what the fields
    // hold now.
    const eingetragen = () => Object.fromEntries(new FormData(formular));
    const { name, url } = eingetragen();
    try {
      await alsBetreiber('/api/boxes', 'POST', { name, url });
      meldung(`„${name}“ hinzugefügt`);
      // The next one may be half typed by now.
      const jetzt = eingetragen();
      // If „Nord“ was sent and the name field already says „Sü“, the form keeps its contents.
      // After a failed request it is not reset either, so the entry can be corrected.
      if (jetzt.name === name && jetzt.url === url) formular.reset();
      flaeche.laden();
    } catch (fehler) {
      meldung(grundVon(fehler), 'fehler');
    }
  });
}
