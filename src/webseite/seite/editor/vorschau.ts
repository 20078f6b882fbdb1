/** The real website in a frame beside the editor. It hears of every change by message, and never loads again. */
import { finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import { istSatz } from '../../../gemeinsam/pruefen.ts';
import type { Seitendaten } from '../../gemeinsam/seitendaten.ts';
import { aufPlattform, imKonto } from '../konto.ts';
import type { Lage } from './editor.ts';

export const VORSCHAU = `/seite.html?vorschau=1${imKonto && !aufPlattform ? '&ort=cockpit' : ''}`;

/** The frame's own border, left and right. */
const RAND_PX = 4;

/** What the preview draws; it has no table of occasions itself. */
export function vorschaudaten({
  betrieb,
  bildAdressen,
  pakete,
  webseite,
}: Omit<Lage, 'verfuegbar'>) {
  const ids = webseite.abschnitte.flatMap((a) => (a.typ === 'anlaesse' ? a.liste : []));
  const anlassInfo = Object.fromEntries(
    ids.flatMap((id) => {
      const anlass = finde(id);
      if (!anlass) return [];
      const { gruppe, name, unterzeile = '' } = anlass;
      return [[id, { name, unterzeile, gruppe }]];
    }),
  );
  return {
    webseite,
    betrieb,
    anlassInfo,
    pakete: [...pakete],
    ...(bildAdressen && { bildAdressen }),
  } satisfies Seitendaten;
}

/** Feeds one preview; `hoeren` learns when it is ready and which part somebody clicked. */
export function vorschaukanal(
  rahmen: HTMLIFrameElement,
  hoeren: (nachricht: { typ: string; id: string }) => void,
  signal?: AbortSignal,
): (nachricht: object) => void {
  addEventListener(
    'message',
    ({ data, origin, source }) => {
      if (origin !== location.origin || source !== rahmen.contentWindow || !istSatz(data)) return;
      hoeren({ typ: String(data.typ), id: String(data.id ?? '') });
    },
    { signal },
  );
  return (nachricht) => rahmen.contentWindow?.postMessage(nachricht, location.origin);
}

/** The website lays itself out for the chosen device, and is scaled to the room that is there. */
export function massstab(rahmen: HTMLIFrameElement, breite: number, ganzeBreite: boolean): void {
  const kasten = rahmen.parentElement!;
  const platz = kasten.parentElement!.clientWidth - RAND_PX;
  const mass = Math.min(1, platz / breite);
  kasten.style.width = ganzeBreite ? '' : `${Math.round(breite * mass + RAND_PX)}px`;
  Object.assign(rahmen.style, {
    width: `${breite}px`,
    height: `${kasten.clientHeight / mass}px`,
    scale: String(mass),
  });
}

export function vorschau(
  rahmen: HTMLIFrameElement,
  { daten, geklickt }: { daten(): object | undefined; geklickt(teil: string): void },
) {
  let bereit = false;
  const schicken = vorschaukanal(rahmen, ({ id, typ }) => {
    if (typ === 'vl-webseite-klick') geklickt(id);
    if (typ !== 'vl-webseite-bereit') return;
    bereit = true;
    senden();
  });
  const senden = () => {
    const da = daten();
    if (bereit && da) schicken({ typ: 'vl-webseite', daten: da });
  };
  const fenster = () => (bereit ? rahmen.contentWindow : null);
  /** Without a step in the browser's history. A bare mark would lead to one of this page. */
  const springen = (marke: string) => fenster()?.location.replace(`${VORSCHAU}#${marke}`);

  rahmen.src = VORSCHAU;
  return {
    senden,
    zeige(id: string): void {
      const zeigen = () => schicken({ typ: 'vl-webseite-zeige', id });
      if (!/^#(impressum|datenschutz)$/.test(fenster()?.location.hash ?? '')) {
        if (bereit) zeigen();
        return;
      }
      // The legal pages stand in the website's place until it is drawn again.
      fenster()?.addEventListener('hashchange', zeigen, { once: true });
      springen('oben');
    },
    recht: (seite: 'impressum' | 'datenschutz') => springen(seite),
  };
}
