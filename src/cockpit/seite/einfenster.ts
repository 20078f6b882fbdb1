import { type Boxinfo, type Boxmodus, OHNE_NETZ } from '../../kern/gemeinsam/auskunft.ts';
import { bau } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';
import { qrBild } from '../../seite/qr.ts';
import { stilEinmal } from '../../seite/zierde.ts';
import { auflegen, knopf, oeffnen } from './dialog.ts';
import stil from './einfenster.css' with { type: 'text' };

/** Shows another page of the box over this one, and says where a television or a phone finds it. */
function darueber({ href, pathname, search }: URL, base: string): void {
  stilEinmal('vl-einfenster-stil', stil);
  const rahmen = bau('iframe', { src: href, title: 'Seite', allow: 'camera; microphone' });
  // Left first, so that the page can ask about what is not saved there.
  const verlassen = () => rahmen.contentWindow?.location.replace('about:blank');
  rahmen.addEventListener('load', () => {
    if (rahmen.contentDocument?.URL === 'about:blank') zu();
  });
  const dialog = bau(
    'dialog',
    { class: 'vl-einfenster', 'aria-label': 'Weitere Seite' },
    bau(
      'header',
      {},
      knopf('← Zurück', verlassen),
      bau('span', {}, base && `Auf anderen Geräten: ${base}${pathname}${search}`),
    ),
    rahmen,
  );
  dialog.addEventListener('cancel', (e) => {
    e.preventDefault();
    verlassen();
  });
  const zu = auflegen(dialog);
}

/** The kiosk's window leads nowhere but to the box: the operator's phone goes there instead. */
const amHandy = (adresse: string) =>
  oeffnen<null>(
    {
      titel: 'Am Handy öffnen',
      text: 'Diese Seite zeigt die Box nicht, solange sie im Kiosk läuft. Scann den Code mit deinem Handy.',
    },
    (schliessen) => {
      const zu = knopf('Schließen', () => schliessen(null), 'haupt');
      const code = bau('img', { src: qrBild(adresse, 480), width: 240, height: 240, alt: '' });
      return {
        teile: [code, bau('p', {}, adresse), bau('div', { class: 'knoepfe' }, zu)],
        fokus: zu,
      };
    },
  );

const istBooth = ({ pathname, search }: URL | HTMLAnchorElement) =>
  /^\/booth(\.html)?$/.test(pathname) && !search;

/** A link may name this box by its address in the network, too. */
async function hinfuehren(adresse: string): Promise<void> {
  const { base = '' } = (await holen<Boxinfo>('/api/info')) ?? {};
  const ziel = new URL(adresse);
  if (URL.canParse(base) && ziel.origin === new URL(base).origin) ziel.host = location.host;
  if (ziel.origin !== location.origin) await amHandy(adresse);
  else if (istBooth(ziel)) location.assign(ziel);
  else darueber(ziel, base.includes(OHNE_NETZ) ? '' : base);
}

let kiosk = false;
/** Whether this page has no other window beside it. */
export const imKiosk = () => kiosk;

/**
 * The kiosk has one window, and no way back in it. What a page would open in another one lies over it
 * there; only the booth itself takes its place, which the program sees to.
 */
export function einFenster(modus: Boxmodus | null): void {
  if (!modus?.kiosk) return;
  kiosk = true;
  document.addEventListener('click', (e) => {
    const link = (e.target as Element).closest<HTMLAnchorElement>(
      'a[href^="http"], a[target="_blank"]',
    );
    if (!link || e.defaultPrevented) return;
    const hier = link.origin === location.origin;
    if (hier && (istBooth(link) || link.target !== '_blank')) return;
    e.preventDefault();
    void hinfuehren(link.href);
  });
}

/** The same for pages without the operator's frame, which ask for themselves. */
export const einFensterImKiosk = () => void holen<Boxmodus>('/api/box-modus').then(einFenster);

/** Opens a page of the box beside this one. */
export function daneben(adresse: string): void {
  const link = bau('a', { href: adresse, target: '_blank', rel: 'noopener' });
  document.body.append(link);
  link.click();
  link.remove();
}
