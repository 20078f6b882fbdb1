import { bau, element } from '../../seite/bau.ts';
import { solangeSichtbar, zeigen } from '../seite/frisch.ts';
import { meldung } from '../seite/konsolenmeldung.ts';
import { ohneToteLinks } from '../seite/mitdenken/mitdenken.ts';
import { quellen } from '../seite/mitdenken/quellen.ts';
import { SCHRITTE } from '../seite/schritte.ts';
import { VLSymbol } from '../seite/symbole.ts';
import { HuelleCockpit } from './ui/huelle.ts';

HuelleCockpit({ titel: 'Erste Schritte', beiwerk: 'Bis zur ersten Feier' });

const TAKT = 8000;
/** Length of the ring. */
const RING = 263.9;

interface Zeile {
  titel: string;
  text: string;
  zeit: string;
  fertig: boolean;
  knopf: string;
  link?: string;
  fenster?: true;
}

const schrittzeile = ({ titel, text, zeit, fertig, knopf, link, fenster }: Zeile) =>
  bau(
    'div',
    { class: `k-schritt${fertig ? ' erledigt' : ''}` },
    VLSymbol('haken'),
    bau(
      'div',
      { class: 'k-text' },
      bau('b', {}, titel),
      bau('span', {}, `${text} `, fertig ? null : bau('i', {}, `etwa ${zeit}`)),
    ),
    link
      ? bau(
          'a',
          {
            class: `knopf knopf--${fertig ? 'umriss' : 'haupt'}`,
            href: link,
            ...(fenster && { target: '_blank', rel: 'noopener' }),
          },
          fertig ? 'Ansehen' : knopf,
        )
      : null,
  );

const UNTERWEGS = element('unterzeile').textContent;

let bisher: number | undefined;

async function pruefen() {
  const stand = await quellen('s', 'gilt', 'stats', 'kamera', 'papier');
  // What was done stays done while the box does not answer.
  if (!stand.s && bisher !== undefined) return;
  const zeilen = SCHRITTE.map(({ titel, text, zeit, link, knopf, fenster, erledigt }): Zeile => {
    const ergebnis = erledigt(stand);
    const darunter = ergebnis ? `Erledigt · ${ergebnis}` : text;
    return { titel, text: darunter, zeit, fertig: Boolean(ergebnis), knopf, link, fenster };
  });
  await ohneToteLinks(zeilen);
  zeigen(element('schritte'), zeilen, () => zeilen.map(schrittzeile));

  const [n, alle] = [zeilen.filter(({ fertig }) => fertig).length, zeilen.length];
  const offen = alle - n;
  element('zahl').textContent = `${n}/${alle}`;
  element('bogen').setAttribute('stroke-dashoffset', String(RING * (1 - n / alle)));
  element('stand').textContent =
    offen === 0
      ? 'Alles bereit. Viel Spaß bei der Feier!'
      : `Noch ${offen} Schritt${offen === 1 ? '' : 'e'} bis zur ersten Feier`;
  element('unterzeile').textContent =
    offen === 0 ? 'Vor jedem Event prüft die Seite „Boxen“, ob alles läuft.' : UNTERWEGS;
  if (bisher !== undefined && n > bisher) meldung('Schritt erledigt ✓');
  bisher = n;
}

pruefen();
solangeSichtbar(TAKT, pruefen);
