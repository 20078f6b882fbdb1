/*
 * Builds the footer as one element tree: brand and sentence, columns of links, and a closing line
 * with year, maker, legal links and mail address. Columns and links come from the shared lists, so
 * an entry added there shows up here by itself. The caller attaches the returned element.
 */
import { HERSTELLER, KONTAKT } from '../../../gemeinsam/konfiguration.ts';
import { bau } from '../../../seite/bau.ts';
import { FUSS_RECHT, FUSS_SATZ, FUSS_SPALTEN, type Ziel } from '../../gemeinsam/wege.ts';
import { wortmarke } from './wortmarke.ts';

/**
 * Takes one parameter on purpose of its use in `ziele.map(link)`: the index and array that `map`
 * also passes are ignored.
 */
const link = ([text, href]: Ziel) => bau('a', { class: 'vl-fuss__link', href }, text);

/** The one footer of the public pages. */
export const fusszeile = (): HTMLElement =>
  bau(
    'footer',
    { class: 'vl-fuss' },
    bau(
      'div',
      { class: 'vl-fuss__in' },
      bau(
        'div',
        { class: 'vl-fuss__kopf' },
        wortmarke(),
        bau('p', { class: 'vl-fuss__satz' }, FUSS_SATZ),
      ),
      bau(
        'div',
        { class: 'vl-fuss__spalten' },
        ...FUSS_SPALTEN.map(([titel, ziele]) =>
          bau(
            'div',
            { class: 'vl-fuss__spalte' },
            bau('p', { class: 'vl-fuss__titel' }, titel),
            ...ziele.map(link),
          ),
        ),
      ),
      bau(
        'div',
        { class: 'vl-fuss__abschluss' },
        bau(
          'p',
          { class: 'vl-fuss__recht' },
          `© ${new Date().getFullYear()} velmaris · ${HERSTELLER}`,
          ...FUSS_RECHT.flatMap((ziel) => [' · ', link(ziel)]),
        ),
        bau('a', { class: 'vl-fuss__post', href: `mailto:${KONTAKT}` }, KONTAKT),
      ),
    ),
  );
