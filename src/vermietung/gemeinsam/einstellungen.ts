/*
 * Gives the operator's rental page its settings: their shape, the values they start with, and a
 * check for each field. The same defaults serve twice: they are handed to the checks, and stored
 * settings are laid over them on reading. A new field therefore needs its place in the interface,
 * the defaults and the checks.
 */
import { spaeter } from '../../gemeinsam/einstellung.ts';
import {
  anzahl,
  beschriftung,
  dann,
  einsVon,
  kuerzen,
  liste,
  satz,
  text,
  umbau,
  wortlaut,
} from '../../gemeinsam/pruefen.ts';
import { type Ablauf, VERMIET_ABLAEUFE } from './buchung.ts';

/** The operator's page for renting out booths. */
export interface Vermietung {
  name: string;
  ort: string;
  titel: string;
  text: string;
  kontakt: string;
  farbe: string;
  schrift: string;
  /**
   * A flag may be missing, as in the default `{}`, so compare with false instead of testing for
   * truth: a missing one is no wish to hide.
   */
  sichtbar: { hero?: boolean; pakete?: boolean; anfrage?: boolean };
  inklusive: string[];
  extras: { name: string; preisCent: number; text: string }[];
  vorlage: string;
  prozess: Ablauf;
  vorlaufTage: number;
  anzahlungProzent: number;
  /**
   * Loses angle brackets in the checks: "<b>50 €</b>" becomes "b50 €/b".
   */
  zahlungsText: string;
  angebotTage: number;
}

/**
 * Stored settings replace these field by field, not deeply: a stored `sichtbar` takes the place of
 * the whole object. Lists that nobody has set are handed out as these very arrays, so changing one
 * in place would change the defaults.
 */
const vermietung: Vermietung = {
  name: '',
  ort: '',
  titel: '',
  text: '',
  kontakt: '',
  farbe: '',
  schrift: '',
  sichtbar: {},
  inklusive: [],
  extras: [],
  vorlage: 'schritte',
  prozess: 'anfrage',
  vorlaufTage: 0,
  anzahlungProzent: 0,
  zahlungsText: '',
  angebotTage: 7,
};

/** The rental settings, also of a box whose operator has not made any yet. */
export const vermietungAus = (settings: { vermietung?: Partial<Vermietung> }): Vermietung => ({
  ...vermietung,
  ...settings.vermietung,
});

export const VERMIETUNG = {
  vermietung: spaeter<Vermietung>(
    umbau(
      {
        name: text(60),
        ort: text(60),
        titel: text(90),
        text: text(400),
        kontakt: text(120),
        farbe: einsVon('', 'nacht', 'klar', 'vorhang'),
        schrift: einsVon('', 'serif'),
        sichtbar: satz({
          // Undefined and null come out as true as well; only an explicit false hides.
          hero: (wert) => wert !== false,
          pakete: (wert) => wert !== false,
          anfrage: (wert) => wert !== false,
        }),
        inklusive: liste(10, (zeile) => kuerzen(wortlaut(zeile), 90), Boolean),
        extras: liste(
          10,
          satz({ name: beschriftung(60), preisCent: anzahl(0, 500_000), text: beschriftung(140) }),
          ({ name }) => name !== '',
        ),
        vorlage: einsVon('schritte', 'vergleich', 'baukasten', 'einseitig'),
        prozess: einsVon(...VERMIET_ABLAEUFE),
        vorlaufTage: anzahl(0, 90),
        anzahlungProzent: anzahl(0, 100),
        zahlungsText: dann(text(300), (zeile) => zeile.replace(/[<>]/g, '')),
        angebotTage: anzahl(1, 60, 7),
      },
      vermietung,
    ),
    { fern: true },
  ),
};
