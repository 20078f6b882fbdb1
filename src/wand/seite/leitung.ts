/** How a screen follows the box for a whole evening, and finds back to it by itself. */
import { anhoeren, type Nachricht, type Ohren } from '../../kern/gemeinsam/nachrichten.ts';
import { warten } from '../../seite/bereit.ts';
import { lesen } from '../../seite/netz.ts';

export interface Bildschirm {
  /** As what the box counts this screen. */
  rolle: string;
  /** What the operator's commands call it; its role if not said. */
  ziel?: string;
  /**
   * Reads all that the screen shows: whenever the box is found, and whenever it says that its
   * settings changed or a picture was made anew. Fails without a whole answer; the screen then keeps what it has.
   */
  lesen(): Promise<unknown>;
  /** Goes back to what it shows by itself. */
  heim?(): void;
  /** Told whenever the box is found or lost. */
  verbunden?(da: boolean): void;
  /** How long to wait before the next try, after so many in vain. */
  pauseMs?(vergeblich: number): number;
  /** What else the box may say. */
  hoeren?: Ohren;
}

export interface Leitung {
  /** Reads anew soon. One reading follows the other, so the newest holds. */
  neuLesen(): void;
}

const WIEDER_MS = 2500;
/** A box whose plug was pulled says no farewell, so it is asked whether it is still there. */
const PULS_MS = 4000;

export function leitung({
  rolle,
  ziel = rolle,
  hoeren = {},
  pauseMs = () => WIEDER_MS,
  ...schirm
}: Bildschirm): Leitung {
  let liest = false;
  let veraltet = false;

  async function neuLesen() {
    veraltet = true;
    if (liest) return;
    liest = true;
    while (veraltet) {
      veraltet = false;
      try {
        await schirm.lesen();
      } catch (fehler) {
        console.warn('Box nicht gelesen:', fehler);
        veraltet = true;
        await warten(WIEDER_MS);
      }
    }
    liest = false;
  }

  function steuern({ target, action, url }: Nachricht<'control'>) {
    if (target !== 'all' && target !== ziel) return;
    if (action === 'reload') location.reload();
    else if (action === 'goto' && url) location.assign(url);
    else if (action === 'home') schirm.heim?.();
  }

  const ohren: Ohren = {
    hello: neuLesen,
    settings: neuLesen,
    'photo-neu': neuLesen,
    control: steuern,
    ...hoeren,
  };

  let vergeblich = 0;
  function verbinden() {
    const ws = new WebSocket(`${location.origin.replace(/^http/, 'ws')}/ws?role=${rolle}`);
    const puls = setInterval(async () => {
      if (ws.readyState !== WebSocket.OPEN) getrennt();
      else await lesen('/api/version', PULS_MS).catch(getrennt);
    }, PULS_MS);
    let da = true;
    function getrennt() {
      if (!da) return;
      da = false;
      clearInterval(puls);
      ws.onmessage = null;
      ws.close();
      schirm.verbunden?.(false);
      setTimeout(verbinden, pauseMs(vergeblich++));
    }
    ws.onclose = getrennt;
    ws.onopen = () => {
      vergeblich = 0;
      schirm.verbunden?.(true);
    };
    ws.onmessage = ({ data }) => {
      try {
        anhoeren(ohren, JSON.parse(data));
      } catch (fehler) {
        console.warn('Nachricht der Box:', fehler);
      }
    };
  }
  verbinden();
  return { neuLesen };
}
