/*
 * Builds the brand link used by header and footer. The image has an empty alt text because the
 * link's own label already names it.
 */
import { PLATTFORM } from '../../../gemeinsam/konfiguration.ts';
import { bau } from '../../../seite/bau.ts';

const SIGNET = '/vl/marke/velmaris-mark.svg';
/**
 * Cut out of `PLATTFORM` below to leave the ending for its own span; the two have to match in
 * spelling.
 */
const NAME = 'velmaris';

/** The product's mark and name, as the way to the start page. */
export const wortmarke = (): HTMLElement =>
  bau(
    'a',
    { class: 'vl-wortmarke', href: '/', 'aria-label': `${PLATTFORM} — zur Startseite` },
    bau('img', { class: 'vl-wortmarke__signet', src: SIGNET, alt: '', width: 28, height: 28 }),
    bau(
      'span',
      { class: 'vl-wortmarke__text' },
      bau('span', { class: 'vl-wortmarke__name' }, NAME),
      bau('span', { class: 'vl-wortmarke__tld' }, PLATTFORM.replace(NAME, '')),
    ),
  );
