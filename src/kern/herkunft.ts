import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname } from 'node:os';
import { istEigenesNetz } from '../gemeinsam/netz.ts';
import type { Umgebung } from './umgebung.ts';

/** Whom a limit counts as one. */
export interface Besucher {
  /** Its address in the network; `box` for the box itself. */
  readonly name: string;
  /**
   * How many people may stand behind the name: one has a device in the Wi-Fi, many come from a phone
   * network or another house. For the box itself there is no limit.
   */
  readonly koepfe: number;
  /**
   * Where one visitor can have any number of names, what they have in common; else the empty text. Some
   * proxies pass on whatever address a visitor writes, and a device gives itself those of IPv6.
   */
  readonly gruppe: string;
}

/** Tells from a request alone where it comes from. */
export interface Herkunft {
  /** Whether somebody at the box itself sent it, and not a web page from elsewhere in their browser. */
  isLocal(anfrage: IncomingMessage): boolean;
  /** Whether a web page of another origin sent it; the browser tells, and the page cannot change that. */
  vonFremderSeite(anfrage: IncomingMessage): boolean;
  /**
   * Who may read the password of the box's Wi-Fi: everybody in its network who calls the box by its own
   * name. A web site whose name leads here reads with the eyes of a guest.
   */
  kenntWlan(anfrage: IncomingMessage): boolean;
  besucher(anfrage: IncomingMessage): Besucher;
}

export const DIE_BOX: Besucher = {
  name: 'box',
  koepfe: Number.POSITIVE_INFINITY,
  gruppe: '',
};

export const EIGENE_ADRESSEN = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];
/** A tunnel or proxy on the box itself brings in requests from outside. */
const WEITERGEREICHT = [
  'x-forwarded-for',
  'x-forwarded-host',
  'x-forwarded-proto',
  'x-real-ip',
  'forwarded',
  'via',
  'cf-connecting-ip',
];
/** In the order of trust: proxies write the first one last, behind what the sender may have written. */
const NENNT_ADRESSE = ['x-forwarded-for', 'x-real-ip', 'cf-connecting-ip'];
const VIELE = 20;

/** No browser speaks the old protocol; a proxy that was told nothing does, and names itself nowhere. */
const weitergereicht = ({ headers, httpVersion }: IncomingMessage) =>
  httpVersion === '1.0' || WEITERGEREICHT.some((kopf) => headers[kopf]);

const alsIpv4 = (adresse = '') => adresse.replace(/^::ffff:/i, '');
const netzadresse = ({ socket }: IncomingMessage) => alsIpv4(socket.remoteAddress);

/** Name or number of a computer, from a `Host` header or a whole address. */
const rechnerVon = (adresse = '') =>
  /^(?:https?:\/\/)?\[?([\w.-]+|[\da-f:.]+(?=\]))/i.exec(adresse)?.[1]?.toLowerCase() ?? '';

/** Whether a request comes from the box's own network, whatever name its router has for the box. */
export const oftImNetz = (anfrage: IncomingMessage) =>
  !weitergereicht(anfrage) && istEigenesNetz(netzadresse(anfrage));

/** The visitor's address as the nearest proxy names it; the empty text when it names none. */
function genannteAdresse({ headers }: IncomingMessage): string {
  const namen = NENNT_ADRESSE.flatMap((kopf) =>
    String(headers[kopf] ?? '')
      .split(',')
      .reverse(),
  );
  return alsIpv4(namen.map((name) => name.trim()).find((name) => isIP(name) > 0));
}

/**
 * The proxy that the operator has set up as the house asks says whose request it brings: what it writes
 * itself stands last. Of any other header, a visitor may have written it all.
 */
const nenntBesucher = ({ headers, httpVersion }: IncomingMessage) =>
  httpVersion !== '1.0' && Boolean(headers['x-forwarded-for']);

/** The part of an IPv6 address that all devices of a network share, or all networks of a customer. */
function netzteil(adresse: string, gruppen: number): string {
  const nullen = '0:'.repeat(9 - adresse.split(':').length);
  return adresse.replace('::', `:${nullen}`).split(':').slice(0, gruppen).join(':');
}

export function herkunft({
  edition,
  publicBase,
}: Pick<Umgebung, 'edition' | 'publicBase'>): Herkunft {
  const oeffentlich = rechnerVon(publicBase);
  const eigener = hostname().toLowerCase();
  const eigeneNamen = ['localhost', eigener, `${eigener}.local`];

  function vonFremderSeite({ headers, method }: IncomingMessage): boolean {
    const { host, origin, 'sec-fetch-dest': ziel, 'sec-fetch-site': woher } = headers;
    // Who follows a link to the box sees the answer; the page with the link does not.
    if (method === 'GET' && ziel === 'document') return false;
    if (woher && woher !== 'same-origin' && woher !== 'none') return true;
    if (origin === undefined || rechnerVon(origin) === oeffentlich) return false;
    return origin.replace(/^https?:\/\//, '') !== host;
  }

  /**
   * Anybody can let a name of their own lead to this computer; its browser then takes their web site
   * and the box for one. Under its public name, everybody reaches the box.
   */
  function nenntDieBox({ headers: { host, origin, referer } }: IncomingMessage): boolean {
    const gerufen = rechnerVon(host);
    if (isIP(gerufen) === 0 && !eigeneNamen.includes(gerufen)) return false;
    return (
      !oeffentlich || ![gerufen, rechnerVon(origin), rechnerVon(referer)].includes(oeffentlich)
    );
  }

  /** A hosted server has its proxy beside it, often in a container of its own. */
  const istProxy = (adresse: string) =>
    edition === 'cloud' ? istEigenesNetz(adresse) : EIGENE_ADRESSEN.includes(adresse);

  const isLocal = (anfrage: IncomingMessage) =>
    edition !== 'cloud' &&
    EIGENE_ADRESSEN.includes(anfrage.socket.remoteAddress ?? '') &&
    !weitergereicht(anfrage) &&
    nenntDieBox(anfrage) &&
    !vonFremderSeite(anfrage);

  return {
    isLocal,
    vonFremderSeite,
    kenntWlan: (anfrage) => oftImNetz(anfrage) && nenntDieBox(anfrage),
    besucher(anfrage) {
      if (isLocal(anfrage)) return DIE_BOX;
      const eigene = netzadresse(anfrage);
      const genannt = istProxy(eigene) && weitergereicht(anfrage);
      const adresse = genannt ? genannteAdresse(anfrage) : eigene;
      const imWlan = edition !== 'cloud' && istEigenesNetz(adresse);
      const netz = isIP(adresse) === 6 ? netzteil(adresse, imWlan ? 4 : 3) : '';
      const unverbuergt = genannt && !nenntBesucher(anfrage);
      return {
        // Outside, anybody can have thousands of networks; in the Wi-Fi, there is one for all.
        name: (!imWlan && netz) || adresse,
        koepfe: imWlan ? 1 : VIELE,
        gruppe: unverbuergt ? 'draussen' : imWlan ? netz : '',
      };
    },
  };
}
