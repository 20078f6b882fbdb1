import { zustand } from '../../cockpit/public/ui/konsole.ts';
import { bau } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import type { Vorgaenge, Vorgang } from '../gemeinsam/meldung.ts';

/** The states of a report, with their mark and what they mean for whoever sent it. */
const STATUS: Record<string, [art: string, text: string]> = {
  offen: ['aus', 'neu'],
  'in Arbeit': ['aus', 'in Bearbeitung'],
  wartet: ['warn', 'wartet auf dich'],
  beantwortet: ['gut', 'beantwortet'],
  geschlossen: ['aus', 'gelöst'],
};

export const zeitpunkt = (zeit: number) =>
  new Date(zeit).toLocaleString('de-DE', { dateStyle: 'short', timeStyle: 'short' });

function stand(status: string | null) {
  if (status === null) return zustand('aus', 'nicht abrufbar');
  const [art, text] = STATUS[status] ?? ['aus', status];
  return zustand(art, text);
}

function eintrag({ id, betreff, zeit, status, antworten = 0, letzteAntwort, link }: Vorgang) {
  const zahl = antworten === 1 ? ' · 1 Antwort' : ` · ${antworten} Antworten`;
  return bau(
    'li',
    {},
    stand(status),
    bau('b', {}, `${id} · ${betreff}`),
    bau('small', {}, zeitpunkt(zeit) + (antworten > 0 ? zahl : '')),
    letzteAntwort ? bau('p', {}, letzteAntwort) : null,
    link ? bau('a', { href: link, target: '_blank', rel: 'noopener' }, 'Verlauf') : null,
  );
}

/** The operator's own reports, with their answers; read anew each time it is shown. */
export function vorgangsliste() {
  const liste = bau('ul', { class: 'vlp-vorgaenge' });
  const hinweis = bau('p', { class: 'leise', role: 'status' });

  async function laden() {
    hinweis.textContent = 'Lädt …';
    const antwort = await holen<Vorgaenge>('/api/support/meldungen');
    if (!antwort) {
      hinweis.textContent = 'Die Meldungen lassen sich gerade nicht abrufen.';
      return;
    }
    const { meldungen, wartend } = antwort;
    liste.replaceChildren(
      ...wartend.map(({ betreff, zeit }) =>
        bau(
          'li',
          {},
          zustand('warn', 'wartet auf Netz'),
          bau('b', {}, betreff),
          bau('small', {}, zeitpunkt(zeit)),
        ),
      ),
      ...meldungen.map(eintrag),
    );
    hinweis.textContent = liste.children.length > 0 ? '' : 'Noch keine Meldung von dieser Box.';
  }
  return { teile: [liste, hinweis], laden };
}
