import type { Request } from 'express';
import type { Box } from '../box.ts';
import { aufloesen, type Marke, markeFuerGaeste, type Stufe } from './gemeinsam/regeln.ts';
import { handylogos } from './handylogo.ts';

export interface Marken {
  /** The brand in force: as this request wants to preview it, or as it is; `geraet=1` leaves the party out. */
  markeWirksam(anfrage?: Request): Marke;
  /** A logo no larger than a guest's phone shows it. */
  amHandy<L extends string | null>(logo: L): L | string;
}

const alsStufe = (wert: unknown): 0 | Stufe =>
  wert === '1' || wert === '2' || wert === '3' ? (Number(wert) as Stufe) : 0;

/** The preview level of a request, or that of the page that asks; 0 for none. */
function markeVorschau(anfrage: Request): 0 | Stufe {
  const eigene = alsStufe(anfrage.query['marke-vorschau']);
  if (eigene) return eigene;
  try {
    return alsStufe(new URL(anfrage.headers.referer ?? '').searchParams.get('marke-vorschau'));
  } catch {
    return 0;
  }
}

export function marke({
  bilddienst,
  einstellungen,
  settings,
}: Pick<Box, 'bilddienst' | 'einstellungen' | 'settings'>): Marken {
  const markeWirksam = (anfrage?: Request) =>
    aufloesen(anfrage?.query.geraet === '1' ? settings : einstellungen.wirksam(), {
      vorschau: anfrage && markeVorschau(anfrage),
    });

  einstellungen.gastfelder((settings, anfrage) => markeFuerGaeste(settings, markeWirksam(anfrage)));
  return { markeWirksam, amHandy: handylogos(bilddienst) };
}
