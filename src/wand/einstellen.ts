import { DEFAULT_SETTINGS, type Settings } from '../einstellungen/gemeinsam/vorgaben.ts';
import { auswahl, einsVon, felder, schalter, text, zahl } from '../gemeinsam/pruefen.ts';
import { istFeld } from './plaetze.ts';

/** The workshop of the mosaic board. Gap filling has a switch of its own. */
export const mosEinstellen = felder<Settings['mosaik']>(
  {
    gluecksfelder: auswahl((feld) => (istFeld(feld) ? feld : undefined), 50),
    glueckText: text(120),
    ...schalter('prognose', 'nummernZeigen', 'etiketten', 'lueckenFuellen'),
  },
  DEFAULT_SETTINGS.mosaik,
);

/** The photo wall on a television. */
export const wndEinstellen = felder<Settings['tv']>(
  {
    takt: zahl(3, 60, 1),
    favoritenAnteil: zahl(0, 100, 1),
    sponsorAlle: zahl(0, 50, 1),
    ...schalter('sponsorEcke', 'qr', 'neuZuerst'),
    stil: einsVon('kino', 'rahmen'),
  },
  DEFAULT_SETTINGS.tv,
);
