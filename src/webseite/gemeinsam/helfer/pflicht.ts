/*
 * Holds the five checks that a page must pass, each turning the state of the editor into one
 * weighted point. `pruefen` runs them before those of `WIRKUNG` and caps the score at 59 while one
 * of them is open.
 */
import type { Regel } from './pruefen.ts';
import { aufzaehlung, mitZahl } from './worte.ts';

const DATENSCHUTZ_MINDESTENS = 200;

const impressum: Regel = ({ betrieb, w: { impressum: i, kontakt } }) => {
  const fehlt = [
    ...(i.name.trim() ? [] : ['Name']),
    ...(i.anschrift.trim() ? [] : ['Anschrift']),
    ...(i.email.trim() || kontakt.email.trim() ? [] : ['E-Mail']),
  ];
  // Name, e-mail and telephone can be copied from elsewhere, the address cannot. If only the
  // address is missing but the imprint's e-mail is empty and `kontakt` has one, the help is
  // offered as well.
  const uebernehmbar =
    (!i.name && betrieb.name) || (!i.email && kontakt.email) || (!i.telefon && kontakt.telefon);
  return {
    id: 'impressum',
    ok: fehlt.length === 0,
    gewicht: 10,
    titel: 'Impressum',
    hinweis:
      fehlt.length > 0 ? `Es fehlt: ${aufzaehlung(fehlt)}.` : 'Name, Anschrift und E-Mail sind da.',
    ziel: i.name.trim() ? 'fImAnschrift' : 'fImName',
    hilfe: fehlt.length > 0 && uebernehmbar && 'impressumUebernehmen',
  };
};

/** Without these, no page goes on the web. */
export const PFLICHT: readonly Regel[] = [
  ({ betrieb }) => ({
    id: 'name',
    ok: betrieb.name.trim() !== '',
    gewicht: 6,
    titel: 'Name deines Betriebs',
    hinweis: 'Steht oben links und im Titel bei Google.',
    ziel: 'fName',
  }),
  ({ pakete }) => ({
    id: 'pakete',
    ok: pakete.length > 0,
    gewicht: 8,
    titel: pakete.length > 0 ? mitZahl(pakete.length, 'Paket', 'Pakete') : 'Mindestens ein Paket',
    hinweis: 'Ohne Paket hat das Anfrageformular keine Auswahl.',
    ziel: 'kPakete',
  }),
  ({ w: { kontakt } }) => ({
    id: 'kontakt',
    ok: Boolean(kontakt.telefon || kontakt.email || kontakt.whatsapp),
    gewicht: 6,
    titel: 'Ein Weg, dich zu erreichen',
    hinweis: 'Telefon, E-Mail oder WhatsApp.',
    ziel: 'fTelefon',
  }),
  impressum,
  ({ w }) => {
    // Surrounding blanks do not count. 199 characters get the hint about a very short text, 200
    // pass, and an empty field gets the general hint.
    const { length } = w.datenschutz.trim();
    return {
      id: 'datenschutz',
      ok: length >= DATENSCHUTZ_MINDESTENS,
      gewicht: 10,
      titel: 'Datenschutzerklärung',
      hinweis:
        length > 0 && length < DATENSCHUTZ_MINDESTENS
          ? 'Sehr kurz. Ein Generator liefert einen vollständigen Text.'
          : 'Pflicht, sobald das Formular Daten annimmt.',
      ziel: 'fDatenschutz',
    };
  },
];
