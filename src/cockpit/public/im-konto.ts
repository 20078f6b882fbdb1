/*
 * Points the visitor from the box to the page of the account that the `seite` query parameter asks
 * for, and lists the account's pages as links. The main link leads to the configured website until
 * `/api/box-modus` has answered; then its target, the heading and the list follow the answer.
 * Placeholder rows hold the space in the meantime, and a notice takes their place when no list
 * comes.
 */
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import type { Boxmodus } from '../../kern/gemeinsam/auskunft.ts';
import { bau, element } from '../../seite/bau.ts';
import { VLMenue } from '../seite/menue.ts';
import { HuelleCockpit } from './ui/huelle.ts';
import { VLKonsole } from './ui/konsole.ts';

HuelleCockpit({ titel: 'Im Konto', beiwerk: 'Betreiberfunktionen' });

const oeffnen = element('konto') as HTMLAnchorElement;
oeffnen.href = WEBSEITE;
const liste = element('eintraege');
/** About as many as there will be, so that nothing below them moves. */
const PLAETZE = 8;
const platz = () => bau('div', { class: 'k-zeile' }, bau('div', { class: 'k-text geist' }));
liste.append(...Array.from({ length: PLAETZE }, platz));

/** A page that the account's menu has and the box's list does not name. */
const ausMenue = (seite: string | null) =>
  VLMenue.cockpit
    .flatMap(({ name: gruppe, punkte }) =>
      punkte.map(({ name, pfad }) => ({ name, pfad, wo: `Cockpit → ${gruppe}` })),
    )
    .find(({ pfad }) => pfad === seite);

const auskunft = await VLKonsole.holen<Boxmodus>('/api/box-modus');
if (auskunft) {
  // Page paths are appended as they are, so one trailing slash is cut here. An empty `konto` also
  // falls back to the website.
  const konto = (auskunft.konto || WEBSEITE).replace(/\/$/, '');
  const eintraege = auskunft.imKonto ?? [];
  const seite = new URLSearchParams(location.search).get('seite');
  // The box's list comes first, the menu only fills gaps. If neither has the page, the heading
  // stays and the link leads to the account itself.
  const gesucht = eintraege.find((e) => e.pfad === seite) ?? ausMenue(seite);
  oeffnen.href = konto + (gesucht?.pfad ?? '');
  if (gesucht) {
    const { name, wo } = gesucht;
    element('titel').textContent = `${name} ist im Konto`;
    element('text').textContent =
      `Auf der Fotobox steht nur, was die Fotobox braucht. „${name}“ findest du im Konto auf der ` +
      `Website (${wo}) — von jedem Rechner und Handy aus.`;
  }
  liste.replaceChildren(
    ...eintraege.map(({ pfad, name, wo }) =>
      VLKonsole.zeile(
        name,
        wo,
        bau(
          'a',
          {
            class: 'knopf knopf--umriss',
            href: konto + pfad,
            target: '_blank',
            rel: 'noopener',
            'aria-label': `${name} im Konto öffnen`,
          },
          'Öffnen',
        ),
      ),
    ),
  );
}
// Also reached without any answer, when the placeholder rows are still standing and have to go.
if (!auskunft?.imKonto?.length) {
  const text = 'Im Konto findest du alles im Menü links.';
  liste.replaceChildren(VLKonsole.leer('Die Box hat gerade keine Liste', text));
}
