/** What the operator sends along with a share link, and what a link presets. */
import { finde } from '../../../anlaesse/gemeinsam/anlaesse.ts';
import type { Rabatt } from '../../gemeinsam/buchung.ts';
import type { Link } from '../../gemeinsam/link.ts';
import type { Paket } from '../../gemeinsam/paket.ts';
import { geld, kurzesDatum } from './worte.ts';

/** Where share links lead, and who sends them. */
export interface Ziel {
  /** The site on the web platform; empty while it is not online. */
  online: string;
  /** The box, as phones in its Wi-Fi reach it. */
  box: string;
  /** The business. */
  name: string;
}

export const NUR_IM_WLAN =
  'Deine Seite steht noch nicht im Internet: diese Links funktionieren nur im WLAN der Box. Ins Internet bringst du sie im Webseiten-Editor unter „Im Internet“.';

export function linkAdresse({ code }: Pick<Link, 'code'>, { box, online }: Ziel): string {
  if (!online) return `${box}/l/${code}`;
  return `${online}${online.includes('?') ? '&' : '?'}l=${code}`;
}

const hoehe = ({ art, wert }: Rabatt) => (art === 'prozent' ? `${wert} %` : geld(wert));

export function linkTeilText({ rabatt }: Pick<Link, 'rabatt'>, { name }: Ziel): string {
  const absender = name && `${name}: `;
  const dazu = rabatt ? ` – mit ${hoehe(rabatt)} Rabatt` : '';
  return `${absender}Hier können Sie Ihre Fotobox anfragen${dazu}.`;
}

/** One line: what the page has chosen already, what it takes off, and until when. */
export function vorgabentext(link: Link, pakete: readonly Paket[]): string {
  const { anlass, bis, datum, paket, rabatt } = link;
  const paketname = pakete.find(({ id }) => id === paket)?.name;
  return [
    paket && (paketname ? `Paket ${paketname}` : 'Paket (gelöscht)'),
    finde(anlass)?.name,
    datum && kurzesDatum(datum),
    rabatt && `${hoehe(rabatt)} Rabatt${rabatt.code && ` (${rabatt.code})`}`,
    bis && `bis ${kurzesDatum(bis)}`,
  ]
    .filter(Boolean)
    .join(' · ');
}
