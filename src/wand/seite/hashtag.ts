/*
 * Builds the operator's card for printing pictures posted under a hashtag: a form for the
 * settings, and below it the posts that wait for a decision. That list is drawn from what
 * `beitraege` last read, and nothing here edits it directly. Approving, discarding and checking
 * each send their request first and then load `beitraege` again, so what is shown comes from the
 * box's own answer.
 */
import { html, nothing } from 'lit-html';
import { einstellungsfeld as feld } from '../../cockpit/seite/einstellungsfeld.ts';
import { liste } from '../../cockpit/seite/flaechen.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { druckt } from '../../einstellungen/seite/admin/boxstand.ts';
import type { Karte } from '../../einstellungen/seite/admin/karte.ts';
import { betreiberquelle, geraet, taste } from '../../einstellungen/seite/admin/konsole.ts';
import { betreiberSchluessel } from '../../seite/schluessel.ts';
import type { Hashtagantwort, Hashtagstand } from '../gemeinsam/antworten.ts';

export const beitraege = betreiberquelle<Hashtagstand>('/api/hashtag');

/**
 * Fields that only one source needs. The keys have to match the option values of `hashtag.quelle`,
 * because the form looks them up by that value.
 */
const JE_QUELLE = {
  mastodon: [feld('hashtag.instanz', 'Mastodon-Instanz')],
  instagram: [
    feld('hashtag.token', 'Zugriffstoken', { typ: 'password' }),
    feld('hashtag.igNutzerId', 'Instagram-Konto-Kennung'),
  ],
  endpunkt: [feld('hashtag.endpunkt', 'Adresse (https)', { typ: 'url' })],
};

async function entscheiden(id: string, wie: 'freigeben' | 'verwerfen') {
  // Awaited before the reload, which would otherwise still bring the post just decided on. If this
  // fails, the list stays as it is.
  await alsBetreiber(`/api/hashtag/${wie}`, 'POST', { id });
  await beitraege.laden();
}

async function nachsehen() {
  const { fehler, warten } = await alsBetreiber<Hashtagantwort>('/api/hashtag/pruefen', 'POST');
  await beitraege.laden();
  // Thrown only after the reload, so the list is fresh even when the check reports an error.
  if (fehler) throw new Error(fehler);
  return `${warten} warten auf Freigabe`;
}

/** Posts come as markup: without this, "Lena & Tom" would read "Lena &amp; Tom". */
const lesbar = (text: string) =>
  new DOMParser().parseFromString(text, 'text/html').body.textContent ?? '';

function beitrag({ id, autor, text, quelle: woher }: Hashtagstand['warten'][number]) {
  // A picture cannot bring the key in its head.
  const frage = new URLSearchParams({ id, key: betreiberSchluessel() });
  // Without an author the bold line names the source instead. The label of the first button
  // follows `hashtag.autoDruck`, but both wordings send the same `freigeben`.
  return html`<div class="k-zeile">
    <img class="beitragsbild" src="/api/hashtag/bild?${frage}" width="64" height="64"
      alt="Beitrag von ${autor || 'unbekannt'}">
    <div class="k-text"><b>${autor || woher}</b><span class="einzeilig">${lesbar(text) || '(ohne Text)'}</span></div>
    ${taste(geraet.wert('hashtag.autoDruck') ? 'Drucken' : 'Freigeben', () => entscheiden(id, 'freigeben'))}
    <span title="Verwerfen">${taste('✕', () => entscheiden(id, 'verwerfen'), 'knopf--still')}</span>
  </div>`;
}

function freigabe() {
  const { da } = beitraege;
  if (!da) {
    // Nothing has been read yet: a failed reading offers another try, otherwise the place stays
    // empty.
    return beitraege.stumm
      ? html`<p class="leise">Die Beiträge sind gerade nicht abrufbar.</p>${taste('Jetzt nachsehen', nachsehen)}`
      : nothing;
  }
  const { aktiv, fehler, proStunde, warten } = da;
  // An error takes the place of this line. When the printer is off the line is empty, yet posts
  // still waiting stay listed below.
  const stand = aktiv
    ? `${warten.length} warten auf Freigabe · ${proStunde} Bilder in dieser Stunde geholt`
    : '';
  return html`<p role="status">${fehler ? `⚠️ ${fehler}` : stand}</p>
    <div>${liste(warten, beitrag)}</div>
    ${taste('Jetzt nachsehen', nachsehen)}`;
}

export const HASHTAG: Karte = {
  titel: 'Hashtag-Drucker',
  da: druckt,
  text: 'Druckt, was Gäste unter eurem Hashtag posten.',
  teile: [
    {
      // Worked out anew at each call, so `instagram` adds token and account while an unknown
      // source adds nothing.
      felder: () => [
        feld('hashtag.enabled', 'Hashtag-Drucker aktiv'),
        feld('hashtag.quelle', 'Quelle', {
          optionen: [
            ['mastodon', 'Mastodon (braucht keinen Schlüssel)'],
            ['instagram', 'Instagram (Business-Konto + Token nötig)'],
            ['endpunkt', 'Eigener Endpunkt (JSON)'],
          ],
        }),
        feld('hashtag.tag', 'Hashtag (ohne #)', { laenge: 60 }),
        ...(JE_QUELLE[geraet.wert('hashtag.quelle') as keyof typeof JE_QUELLE] ?? []),
        feld('hashtag.intervallSek', 'Alle wie viele Sekunden nachsehen', {
          schritt: 30,
          hilfe: '60 bis 3.600. Ein neuer Abstand gilt ab dem nächsten Start der Box.',
        }),
        feld('hashtag.maxProStunde', 'Höchstens Bilder pro Stunde'),
        feld('hashtag.moderation', 'Erst freigeben, dann drucken (empfohlen)'),
        feld('hashtag.autoDruck', 'Freigegebene Bilder sofort drucken'),
      ],
      speichern: { text: 'Speichern', gut: 'Hashtag-Drucker gespeichert', was: ['hashtag'] },
    },
    { eigenes: freigabe },
  ],
};
