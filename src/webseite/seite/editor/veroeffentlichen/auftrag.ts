/*
 * Polls the account for the fate of one order and reports it to the operator. Each of up to 20
 * rounds waits six seconds before asking, so the waits alone last two minutes. A failed request
 * counts as no news, and a final state or a no from the caller's check ends the loop early.
 */
import { warten } from '../../../../seite/bereit.ts';
import { kontoAnfragen } from '../dienst.ts';
import type { Editor } from '../editor.ts';

const TAKT_MS = 6000;
const FRAGEN_HOECHSTENS = 20;

/** Tells whether the box has taken over what the account sent it, as long as `gilt` says yes. */
export async function auftragVerfolgen(
  { melden }: Editor,
  id: string,
  gilt: () => boolean,
): Promise<void> {
  const weg = `/api/konto/webseite/auftrag?id=${encodeURIComponent(id)}`;
  for (let n = 0; n < FRAGEN_HOECHSTENS; n++) {
    await warten(TAKT_MS);
    const { ergebnis, zustand } = await kontoAnfragen<{ zustand?: string; ergebnis?: string }>(
      weg,
      'GET',
      undefined,
      { frist: TAKT_MS },
    ).catch(() => ({ zustand: '', ergebnis: '' }));
    // Asked after the wait and the request, so an order that stopped counting meanwhile ends
    // without a message.
    if (!gilt()) return;
    if (zustand === 'erledigt') {
      return melden('Deine Box hat übernommen. Die Seite zeigt jetzt den neuen Stand.', 'gut');
    }
    if (zustand === 'fehler') {
      return melden(`Deine Box hat abgelehnt: ${ergebnis || 'ohne Angabe'}`, 'schlecht');
    }
  }
  melden('Deine Box hat sich noch nicht gemeldet. Sie übernimmt den Stand, sobald sie online ist.');
}
