/*
 * Finds rows of the settings screen by what someone types. A row matches when its label, card and
 * area names contain the whole text, or when each word occurs there or leads through the synonym
 * table to its area or card. Results keep the order of the screen.
 */
import type { Bereich, Karte } from './bereiche.ts';

/** What people say, and the areas and cards where they find it. */
const AUCH: Readonly<Record<string, readonly string[]>> = {
  papier: ['hauptdrucker', 'zweitdrucker', 'limits'],
  rolle: ['hauptdrucker'],
  drucker: ['hauptdrucker', 'zweitdrucker'],
  drucken: ['limits'],
  druckgrenze: ['limits'],
  blatt: ['limits'],
  wlan: ['netz', 'hotspot'],
  internet: ['web-adresse'],
  netz: ['netz', 'wlan'],
  logo: ['marke'],
  farbe: ['farben', 'marke'],
  englisch: ['sprache'],
  pin: ['kiosk'],
  passwort: ['kiosk', 'passwort'],
  beamer: ['mosaik', 'slideshow', 'beamer'],
  qr: ['qr-code'],
  mail: ['e-mail'],
  foto: ['kamera', 'aufnahme'],
  grenze: ['limits'],
  limit: ['limits'],
  kalibrieren: ['ausrichtung'],
  rand: ['ausrichtung'],
  versatz: ['ausrichtung'],
  datenschutz: ['einwilligung'],
  dsgvo: ['einwilligung'],
  hintergrund: ['freistellung', 'hintergr'],
  greenscreen: ['greenscreen'],
  gif: ['bewegung', 'gif'],
  video: ['bewegung', 'video'],
  update: ['updates'],
  galerie: ['galerie'],
  handy: ['qr-code', 'teilen'],
  teilen: ['teilen', 'kanäle'],
};

/**
 * Compares beginnings both ways: `pap` and `papierstau` both reach `papier`, and so a place
 * containing `limits`. Very short words therefore hit many entries.
 */
const meint = (wort: string, ort: string) =>
  Object.entries(AUCH).some(
    ([stichwort, orte]) =>
      (stichwort.startsWith(wort) || wort.startsWith(stichwort)) &&
      orte.some((teil) => ort.includes(teil)),
  );

/** The cards with rows that a search finds, each with these rows alone. */
export function zeilenFinden(bereiche: readonly Bereich[], suche: string): [Bereich, Karte][] {
  const gesucht = suche.trim().toLowerCase();
  const worte = gesucht.split(/\s+/);
  return bereiche.flatMap((bereich) =>
    bereich.karten.flatMap((karte): [Bereich, Karte][] => {
      const ort = `${bereich.id} ${karte.name}`.toLowerCase();
      const zeilen = karte.zeilen.filter(({ label }) => {
        const text = `${label} ${karte.name} ${bereich.name}`.toLowerCase();
        // An empty search is contained in every text, so it finds all rows. A synonym is matched
        // against the place, not the label, and so brings in the whole card.
        return (
          text.includes(gesucht) || worte.every((wort) => text.includes(wort) || meint(wort, ort))
        );
      });
      // The card is copied with its matching rows, which leaves the given one whole.
      return zeilen.length > 0 ? [[bereich, { ...karte, zeilen }]] : [];
    }),
  );
}
