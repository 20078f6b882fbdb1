import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { bau, element } from '../../seite/bau.ts';
import { dateiHolen } from '../../seite/dateiholen.ts';
import { systemdruck } from '../../seite/drucker.ts';
import { herunterladen } from '../../seite/herunterladen.ts';
import { holen } from '../../seite/netz.ts';
import { type Symbolname, zeichen } from '../seite/symbole.ts';
import { HuelleCockpit } from './ui/huelle.ts';

HuelleCockpit({ titel: 'Bildschirme & QR', beiwerk: 'An dieser Box' });

const SCHIRME: readonly [name: string, zeile: string, seite: string, symbol: Symbolname][] = [
  ['Booth starten', 'Der Ablauf für die Gäste, im Vollbild', '/booth.html', 'kamera'],
  ['Mosaik-Wand', 'Alle Bilder live auf dem großen Schirm', '/mosaic.html', 'galerie'],
  ['Diashow', 'Vollbild für Beamer oder Fernseher', '/slideshow.html', 'fenster'],
  ['Galerie', 'Alle Bilder des Events', '/gallery.html', 'galerie'],
  ['Gäste-Upload', 'Selfie vom Handy in die Wand', '/join.html', 'handy'],
  ['Gästebuch', 'Grüße als Zettelwand', '/guestbook.html', 'willkommen'],
  ['Säule', 'Schmaler Hochkant-Bildschirm', '/pillar.html', 'boxen'],
  ['Fernbedienung', 'Auslösen und steuern vom Handy', '/remote.html', 'regler'],
];

const ziele = ({ urls }: Boxinfo): [string, string | undefined][] => [
  ['Sofortbild', urls.cam || urls.join],
  ['Gästebuch', urls.guestbook],
  ['Mosaik-Wand', urls.mosaic],
  ['Gäste-Upload', urls.join],
  ['Galerie', urls.gallery],
  ['Startseite', urls.home],
];

const feld = element<HTMLInputElement>('qrText');
const bild = element<HTMLImageElement>('qrBild');
const zeile = element('qrZeile');
const chips = element('qrZiele');

document.querySelector('.schirme')?.append(
  ...SCHIRME.map(([name, unten, seite, symbol], i) =>
    bau(
      'a',
      {
        class: `schirm${i === 0 ? ' schirm--haupt' : ''}`,
        href: seite,
        target: '_blank',
        rel: 'noopener',
      },
      zeichen(symbol),
      bau('span', {}, bau('b', {}, name), bau('small', {}, unten)),
    ),
  ),
);

let basis = location.origin;
/** Runs while somebody types. */
let pause: ReturnType<typeof setTimeout>;

function zeigen(text: string) {
  const inhalt = text || basis;
  bild.src = `/api/qr?size=680&data=${encodeURIComponent(inhalt)}`;
  zeile.textContent = inhalt;
}

function chipMarkieren(chip?: Element) {
  for (const c of chips.children) c.setAttribute('aria-pressed', String(c === chip));
}

function chip(name: string, adresse: string) {
  const knopf = bau('button', { type: 'button' }, name);
  knopf.addEventListener('click', () => {
    clearTimeout(pause);
    chipMarkieren(knopf);
    feld.value = adresse;
    zeigen(adresse);
  });
  return knopf;
}

feld.addEventListener('input', () => {
  clearTimeout(pause);
  pause = setTimeout(() => {
    chipMarkieren();
    zeigen(feld.value.trim());
  }, 180);
});

element('qrSichern').addEventListener('click', async () => {
  const name = 'velmaris-qr.png';
  try {
    herunterladen(await dateiHolen(bild.src, name), name);
  } catch {
    zeile.textContent = 'Sichern ging nicht — die Box antwortet nicht.';
  }
});

element('qrDrucken').addEventListener('click', () => {
  systemdruck(bild.src, 'img { width: 100% }').catch(() => {
    zeile.textContent = 'Drucken ging nicht — die Box antwortet nicht.';
  });
});

const auskunft = await holen<Boxinfo>('/api/info');
if (auskunft) {
  basis = auskunft.base || basis;
  const vorhandene = ziele(auskunft).flatMap(([name, url]) => (url ? [chip(name, url)] : []));
  chips.append(...vorhandene);
  chipMarkieren(vorhandene[0]);
  feld.value = auskunft.urls.cam || auskunft.urls.join || basis;
}
element('qrBasis').textContent = auskunft
  ? basis
  : 'Die Box hat ihre Adresse nicht genannt. Ist der Box-Dienst gestartet?';
zeigen(feld.value);
