/**
 * "Problem melden" on the operator's pages: a dialog for a new report and the answers to earlier
 * ones, and a quiet word after a crash. Guests see nothing of it.
 */
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import type { Konto } from '../../../kern/gemeinsam/auskunft.ts';
import { bau } from '../../../seite/bau.ts';
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { holen, senden } from '../../../seite/netz.ts';
import { nurTafel, reiterVerbinden } from '../../../seite/reiterleiste.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import type { Absturz, Supportauskunft } from '../../gemeinsam/meldung.ts';
import { meldeformular } from '../../seite/formular.ts';
import stil from '../../seite/problem.css' with { type: 'text' };
import { vorgaengeZeigen, zeitpunkt } from '../../seite/vorgaenge.ts';

const ABBLENDEN_MS = 140;

let bekannt: Supportauskunft | null = null;

/** What the box says of its support side; the last that is known while it does not answer. */
async function stand(
  fragen: (adresse: string) => Promise<Supportauskunft | null> = holen,
): Promise<Supportauskunft | null> {
  const antwort = await fragen('/api/support/stand').catch(() => null);
  if (antwort) bekannt = antwort;
  return bekannt;
}

async function abblenden(element: HTMLElement, ms: number) {
  if (!bewegungRuht()) await element.animate({ opacity: 0 }, { duration: ms }).finished;
}

function dialogBauen() {
  const tafeln = [
    bau('div', { role: 'tabpanel', id: 'vlp-neu' }),
    bau('div', { role: 'tabpanel', id: 'vlp-meine' }),
  ] as const;
  const neu = meldeformular(tafeln[0]);
  const knoepfe = ['Neue Meldung', 'Meine Meldungen'].map((name, i) =>
    bau('button', { type: 'button', role: 'tab', 'aria-controls': tafeln[i]?.id }, name),
  );
  const zeigen = reiterVerbinden(knoepfe, (n) => {
    nurTafel(tafeln, n);
    if (n === 1) vorgaengeZeigen(tafeln[1]);
  });

  const zu = bau(
    'button',
    { type: 'button', class: 'knopf knopf--still knopf--symbol', 'aria-label': 'Schließen' },
    '×',
  );
  const dialog = bau(
    'dialog',
    { class: 'vlp-dialog', 'aria-labelledby': 'vlp-titel' },
    bau('header', {}, bau('h2', { id: 'vlp-titel' }, 'Problem melden'), zu),
    bau('div', { class: 'reiter', role: 'tablist', 'aria-label': 'Problem melden' }, ...knoepfe),
    ...tafeln,
  );
  const schliessen = async () => {
    await abblenden(dialog, ABBLENDEN_MS);
    dialog.close();
  };
  zu.addEventListener('click', schliessen);
  dialog.addEventListener('cancel', (e) => {
    e.preventDefault();
    schliessen();
  });
  // Only a press that began beside the dialog counts, not the end of a drag over a text.
  dialog.addEventListener('mousedown', (e) => {
    if (e.target === dialog) dialog.addEventListener('mouseup', danebenGedrueckt, { once: true });
  });
  const danebenGedrueckt = (e: MouseEvent) => {
    if (e.target === dialog) schliessen();
  };

  stilEinmal('vlp-stil', stil);
  document.body.append(dialog);
  return { dialog, neu, zeigen };
}

let gebaut: ReturnType<typeof dialogBauen> | undefined;

async function oeffnen(kategorie = '', text = ''): Promise<void> {
  const [support, konto] = await Promise.all([stand(alsBetreiber), holen<Konto>('/api/konto')]);
  gebaut ??= dialogBauen();
  const { dialog, neu, zeigen } = gebaut;
  neu.vorbereiten(support, { email: konto?.email, kategorie, text });
  zeigen(0);
  if (!dialog.open) dialog.showModal();
  neu.fokus();
}

/** After a crash, until somebody has seen it. */
function absturzZeigen({ zeit }: Absturz) {
  const knopf = (name: string, tun?: () => void) => {
    const k = bau('button', { type: 'button', class: 'knopf knopf--umriss' }, name);
    k.addEventListener('click', async () => {
      senden('/api/support/absturz-gesehen', 'POST', {}).catch(() => {});
      tun?.();
      await abblenden(band, 200);
      band.remove();
    });
    return k;
  };
  const wann = zeitpunkt(zeit);
  const vorgabe = `Die Box ist abgestürzt und hat neu gestartet (${wann}). Vorher habe ich: `;
  const band = bau(
    'div',
    { class: 'hinweis hinweis--warn vlp-absturz', role: 'status' },
    zeichen('update'),
    bau(
      'p',
      {},
      bau('b', {}, 'Velmaris wurde nach einem Absturz neu gestartet.'),
      ` ${wann}. Läuft wieder. Magst du es melden?`,
    ),
    bau(
      'span',
      { class: 'knoepfe' },
      knopf('Melden', () => oeffnen('absturz', vorgabe)),
      knopf('Schließen'),
    ),
  );
  stilEinmal('vlp-stil', stil);
  // Not within it: where the work area is a grid, this would take the place of its first part.
  (document.querySelector('main') ?? document.body.firstElementChild)?.before(band);
}

if (!window.VLProblem) {
  const VLProblem = { oeffnen, stand };
  window.VLProblem = VLProblem;
  window.addEventListener('keydown', (e) => {
    if (!(e.ctrlKey || e.metaKey) || !e.shiftKey || e.key.toLowerCase() !== 'f') return;
    e.preventDefault();
    oeffnen();
  });
  stand().then((support) => {
    if (support?.absturz) absturzZeigen(support.absturz);
  });
}
