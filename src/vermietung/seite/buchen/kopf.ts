/*
 * Fills the head and foot of the rental page from the operator's settings, with a substitute or an
 * empty text for what is missing. It replaces contents instead of adding to them, so it can run
 * again with new settings.
 */
import { bau, element } from '../../../seite/bau.ts';
import { zierde } from '../../../seite/zierde.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import { titelSetzen, zeigen } from '../worte.ts';
import { MIETEN } from './texte.ts';

const DABEI_HOECHSTENS = 4;

/** Who rents out the booth, and what is always part of it. */
export function kopfZeigen(
  { inklusive = [], kontakt, name, ort = '', text, titel }: Partial<Vermietung>,
  marke: string,
  bearbeiten: boolean,
): void {
  // May still be empty; each use below then copes in its own way, with "Fotobox" or by dropping
  // the part.
  const betrieb = name || marke;
  const gross = ort.toUpperCase();
  element('marke').textContent = betrieb || 'Fotobox';
  zeigen('ort', gross);
  document.title = [MIETEN, betrieb].filter(Boolean).join(' · ');
  zeigen('label', [MIETEN.toUpperCase(), gross].filter(Boolean).join(' · '));
  // The last word is handed over separately: "Feiern mit Foto" becomes "Feiern mit" and "Foto". A
  // single word leaves the first part empty.
  const worte = (titel || (betrieb ? `${MIETEN} bei ${betrieb}` : MIETEN)).split(' ');
  titelSetzen(worte.slice(0, -1).join(' '), worte.at(-1) ?? '');
  // Shown only to the operator while editing; visitors get an empty introduction.
  const luecke = 'Hier fehlt noch die Einleitung — oben eintragen und speichern.';
  zeigen('einleitung', text || (bearbeiten ? luecke : ''));
  element('einleitung').classList.toggle('fehlt', !text);
  const dabei = inklusive.slice(0, DABEI_HOECHSTENS);
  element('inklusive').replaceChildren(...dabei.map((punkt) => bau('li', {}, punkt)));
  element('inklusive').hidden = dabei.length === 0;
  zeigen('fuss', [betrieb, ort, kontakt].filter(Boolean).join(' · '));
  // The strip's module is loaded only when this callback runs, so the text above does not wait for
  // it.
  zierde('photo strip', async () => {
    const { fotostreifen } = await import('./streifen.ts');
    element('streifen').replaceChildren(fotostreifen(betrieb || 'Fotobox'));
  });
}
