/** The typefaces that a text can have: those of the program and the operator's own. */
import { html, render as zeigen } from 'lit-html';
import { eingabe, fragen } from '../../../cockpit/seite/dialog.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { zeichen } from '../../../cockpit/seite/symbole.ts';
import { element } from '../../../seite/bau.ts';
import { dateiAlsAdresse } from '../../../seite/bilddatei.ts';
import { grundVon } from '../../../seite/netz.ts';
import { type DruckSchrift, eigeneFamilie } from '../../gemeinsam/schriften.ts';
import { type EigeneSchrift, eigeneSchriften, schriftenAnmelden } from '../schriften.ts';
import { dateiWaehlen } from './bildwahl.ts';
import { api, render } from './stand.ts';

/**
 * The order here is the order in the choice, and the type demands a name for each DruckSchrift.
 */
const NAMEN: Record<DruckSchrift, string> = {
  serif: 'Elegant (Serif)',
  sans: 'Modern (Grotesk)',
  display: 'Marke (Anton)',
  clean: 'Clean (Helvetica)',
  classic: 'Klassisch (Georgia)',
  mono: 'Schreibmaschine',
  schreib: 'Schreibschrift (Pinyon)',
  hand: 'Handschrift (Caveat)',
  antiqua: 'Antiqua kursiv (Cormorant)',
  versal: 'Antiqua gerade (Cormorant)',
  rund: 'Rund (Fredoka)',
  retro: 'Retro (Shrikhand)',
  plakat: 'Plakat (Abril Fatface)',
  deko: 'Art déco (Poiret)',
  fraktur: 'Fraktur (Unifraktur)',
  gotisch: 'Gotisch (Pirata)',
};

export const schriftnamen = (): string[] => eigeneSchriften.map(({ name }) => name);

/**
 * Built at each call, so a typeface loaded meanwhile is in it. The prefix keeps the operator's
 * names apart from the keys above: one called "serif" becomes "eigen:serif".
 */
export const schriftwahl = (): (readonly [string, string])[] => [
  ...Object.entries(NAMEN),
  ...schriftnamen().map((name) => [`eigen:${name}`, `${name} (eigene)`] as const),
];

/** Of a damaged one browsers say nothing: they would print another in its place. */
const UNLESBAR =
  'Das ist keine Schriftdatei (erlaubt: woff2, woff, ttf, otf), oder sie ist beschädigt.';
/** What the box takes. */
const HOECHSTENS = 3 * 1024 * 1024;

/**
 * Each name is written in its own typeface. A missing size counts as 0 kB.
 */
const zeile = (schrift: EigeneSchrift) => html`<li>
  <span style="font-family:'${eigeneFamilie(schrift.name)}'"
    >${schrift.name} (${Math.round((schrift.groesse ?? 0) / 1024)} kB)</span>
  <button type="button" class="knopf knopf--still knopf--symbol" title="Schrift entfernen"
    aria-label="Schrift ${schrift.name} entfernen" @click=${() => entfernen(schrift)}>${zeichen('kreuz')}</button>
</li>`;

/** Reads the operator's typefaces anew. */
export async function schriftenLesen(): Promise<void> {
  // The registering has to be done before the list is drawn from eigeneSchriften. Then zeigen
  // draws this list, and render has the editor draw with the new set.
  await schriftenAnmelden();
  zeigen(eigeneSchriften.map(zeile), element('schriften'));
  render();
}

async function entfernen({ name, datei }: EigeneSchrift): Promise<void> {
  const titel = `Schrift „${name}" entfernen?`;
  const text = 'Vorlagen, die sie nutzen, fallen auf die Standardschrift zurück.';
  // Without a yes nothing has been touched yet.
  if (!(await fragen({ titel, text, ja: 'Entfernen' }))) return;
  try {
    await api(`/api/schriften/${encodeURIComponent(datei)}`, 'DELETE');
    // The success message waits for this, so the list is already up to date when it appears.
    await schriftenLesen();
    meldung('Schrift entfernt');
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
}

export async function schriftLaden(): Promise<void> {
  const datei = await dateiWaehlen('.woff2,.woff,.ttf,.otf');
  // Checked before the name is asked for and the file is read. Exactly 3 MB still passes.
  if (datei.size > HOECHSTENS) {
    meldung('Die Schrift ist größer als 3 MB', 'warnung');
    return;
  }
  // Only the last ending goes: "Foo.Bold.ttf" suggests "Foo.Bold".
  const wert = datei.name.replace(/\.[^.]*$/, '');
  const name = await eingabe({ titel: 'Wie soll die Schrift heißen?', wert });
  if (!name) return;
  // A failed reading becomes null and ends in the same message as an empty result.
  const inhalt = await dateiAlsAdresse(datei).catch(() => null);
  if (!inhalt) {
    meldung('Datei konnte nicht gelesen werden', 'fehler');
    return;
  }
  try {
    // Loading makes the browser parse the file, and a damaged one rejects here, before anything is
    // sent. The face isn't added to the document, so the name "Probe" styles no text.
    await new FontFace('Probe', await datei.arrayBuffer()).load();
  } catch {
    meldung(UNLESBAR, 'fehler');
    return;
  }
  try {
    // The box gets the whole file as an address text within the JSON, not the buffer that was
    // tried above.
    await api('/api/schriften', 'POST', { name, datei: inhalt });
    await schriftenLesen();
    meldung(`„${name}" geladen – steht jetzt in der Schriftauswahl`);
  } catch (fehler) {
    meldung(grundVon(fehler) || 'Die Schrift wurde abgelehnt', 'fehler');
  }
}
