/*
 * Holds the defaults and checks for reporting to the central service and for remote maintenance;
 * the shared checks leave out `puls`, which `ZENTRALDIENST` adds with its own range.
 */
import { einstellung } from '../../gemeinsam/einstellung.ts';
import { ZENTRALE } from '../../gemeinsam/konfiguration.ts';
import { dann, felder, form, jaNein, schalter, worte, zahl } from '../../gemeinsam/pruefen.ts';

const MELDEADRESSE = `${ZENTRALE}/api/box/melden`;

/** All but the pulse, whose limit depends on where the central service stands. */
export const MELDEN_FELDER = {
  ...schalter('enabled', 'fotos'),
  url: dann(worte(300), (url) => (url === '' ? MELDEADRESSE : form(/^https?:\/\//i)(url))),
  key: worte(60),
};

/**
 * A `puls` of 0 is within the range and counts as switched off: `flotte` answers `pulsAn` only
 * above 0.
 */
export const ZENTRALDIENST = {
  melden: einstellung(
    { enabled: false, url: MELDEADRESSE, key: '', puls: 20, fotos: false },
    felder({ ...MELDEN_FELDER, puls: zahl(0, 120, 1) }),
    { geheim: ['key'], aussen: ['enabled', 'puls', 'fotos'] },
  ),
  fernwartung: einstellung({ erlaubt: true, letzter: '' }, felder({ erlaubt: jaNein })),
};
