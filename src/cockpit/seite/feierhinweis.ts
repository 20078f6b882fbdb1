import { html, nothing } from 'lit-html';
import type { Feierantwort, Feierlage } from '../../einstellungen/gemeinsam/antworten.ts';
import { lesen } from '../../einstellungen/gemeinsam/felder.ts';
import { EVENT_EINSTELLUNGEN } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { alsSatz, istSatz, type Satz } from '../../gemeinsam/pruefen.ts';
import { grundVon } from '../../seite/netz.ts';
import { fragen } from './dialog.ts';
import { alsTeil, type Entwurf } from './entwurf.ts';
import { meldung } from './meldung.ts';
import { alsBetreiber } from './schluessel.ts';
import {
  hierGespeichert,
  hierVergeben,
  laufendeFeier,
  naechsteFeier,
  vorHier,
  zuletztGelesen,
} from './speichern.ts';

interface Seite {
  /** What an editor holds that is not saved yet: parts of the settings, or rows of their screen. */
  offen?(): { werte?: object; zeilen?: Satz };
  /** Shows again what the box has, once the party has got the rest. */
  danach?(): void;
  /** The settings in view, if they are fewer. */
  gezeigt?: readonly string[];
}

const block = (ort: string) => ort.split('.')[0] ?? '';

/** Whether a party can have its own value there; everything else belongs to the box. */
export const gehoertZurFeier = (ort: string): boolean =>
  EVENT_EINSTELLUNGEN.some((name) => name === block(ort));

/** The running party, if it lies over one of these settings. To be asked after they were read. */
function feierUeber(orte: readonly string[]) {
  const feier = laufendeFeier();
  const felder = new Set(feier?.felder);
  return orte.some((ort) => felder.has(block(ort))) ? feier : null;
}

/** Two parts of the settings together; of the same field the later one holds. */
const zusammen = (frueher: Satz, spaeter: Satz): Satz => ({
  ...frueher,
  ...Object.fromEntries(
    Object.entries(spaeter).map(([name, wert]) => [
      name,
      istSatz(wert) ? { ...alsSatz(frueher[name]), ...wert } : wert,
    ]),
  ),
});

/** What the page shows may be just what the party needs, though nobody had to change it here. */
async function wieGezeigt(name: string, orte: readonly string[]): Promise<Satz | null> {
  if (orte.length === 0) {
    meldung(`Noch nichts geändert. Stell erst ein, was für „${name}“ gelten soll.`, 'warn');
    return null;
  }
  const ja = await fragen({
    titel: 'Noch nichts geändert',
    text: `Soll „${name}“ bekommen, was hier für die Box steht?`,
    ja: 'Für diese Feier speichern',
  });
  // Its name is its own, whatever else it gets.
  const uebrige = orte.filter((ort) => ort !== 'eventName');
  return ja ? alsTeil(uebrige.map((ort) => [ort, lesen(zuletztGelesen(), ort)])) : null;
}

/** A designed screen is one picture: its elements don't mix with those of another. */
const AUS_EINEM_GUSS = ['bildschirme', 'front'];

/** What stood there before, so that the party's own entries in a list stay. */
const vorherVon = (teil: Satz): Satz =>
  Object.fromEntries(
    Object.entries(vorHier()).filter(
      ([name]) => Object.hasOwn(teil, name) && !AUS_EINEM_GUSS.includes(name),
    ),
  );

/** Gives a party what was changed on this page, saved for the box or not. */
async function fuerDieFeier(
  { id, name }: Pick<Feierlage, 'id' | 'name'>,
  orte: readonly string[],
  { offen, danach, gezeigt = orte }: Seite,
): Promise<void> {
  const { werte = {}, zeilen = {} } = offen?.() ?? {};
  const bloecke = new Set(orte.filter(gehoertZurFeier).map(block));
  const geaendert = Object.entries(zusammen(hierGespeichert(), { ...werte })).filter(([b]) =>
    bloecke.has(b),
  );
  const nichts = geaendert.length + Object.keys(zeilen).length === 0;
  const teil = nichts ? await wieGezeigt(name, gezeigt) : Object.fromEntries(geaendert);
  if (!teil) return;
  try {
    const anfrage = { feier: id, werte: teil, vorher: nichts ? {} : vorherVon(teil), zeilen };
    const neu = await alsBetreiber<Feierantwort>('/api/settings/feier', 'PUT', anfrage);
    let sonst = danach && !nichts ? ' Hier steht wieder, was sonst gilt.' : '';
    // Who saved it for the box first has told all the other guests, too.
    if (Object.keys(hierGespeichert()).some((b) => bloecke.has(b)))
      sonst = ' Für die Box und alle anderen gilt es auch noch.';
    hierVergeben(id, neu.name, Object.keys(teil));
    danach?.();
    const gleich = id === laufendeFeier()?.id ? ' Die Box zeigt es gleich.' : '';
    meldung(`Gespeichert für „${neu.name}“.${gleich}${sonst}`);
  } catch (fehler) {
    meldung(`Nicht gespeichert: ${grundVon(fehler)}`, 'fehler');
  }
}

/**
 * Why the booth goes on as before although something else was saved here, and the buttons that change the
 * running party itself, or prepare the next one.
 */
export function feierhinweis(orte: readonly string[], seite: Seite = {}) {
  const laufende = feierUeber(orte);
  const naechste = orte.some(gehoertZurFeier) ? naechsteFeier() : undefined;
  if (!laufende && !naechste) return nothing;
  const danach = naechste ? `, als Nächstes feiert „${naechste.name}“` : '';
  const satz = laufende
    ? html`Gerade läuft „${laufende.name}“ mit eigener Auswahl${danach}. Was du hier änderst, zeigt die Box danach.
        <a href="/projekte.html">Zur Feier</a>`
    : `Als Nächstes feiert „${naechste?.name}“. Was du speicherst, gilt für die Box und alle Feiern.`;
  const knoepfe = [laufende, naechste].map(
    (feier) =>
      feier &&
      html`<button type="button" class="knopf knopf--umriss" @click=${() => fuerDieFeier(feier, orte, seite)}
        >Nur für „${feier.name}“ speichern</button>`,
  );
  return html`<div class="hinweis"><span>${satz}</span>${knoepfe}</div>`;
}

/** The same beside fields that somebody may have touched and not saved. */
export const feierhinweisZu = (geraet: Entwurf, orte: readonly string[]) =>
  feierhinweis(orte, {
    offen: () => ({ werte: geraet.offenes() }),
    danach() {
      const bloecke = new Set(orte.filter(gehoertZurFeier).map(block));
      geraet.offeneOrte.filter((ort) => bloecke.has(block(ort))).forEach(geraet.verwerfen);
    },
  });

/** What to say of settings that were just saved: `sofort`, unless guests see them only later. */
export function giltAb(orte: readonly string[], sofort: string): string {
  const feier = feierUeber(orte);
  return feier ? `Gespeichert. Die Box zeigt es nach „${feier.name}“.` : sofort;
}
