/*
 * Fills the operator's form from the stored settings and sends back what was changed in it. Each
 * save reads all the fields, compares them with the reading kept from the last complete save, and
 * sends the outcome. The settings in the answer, not the typed text, go to the caller's
 * `uebernehmen`. Lists are edited as plain text, one entry per line, so there is a pair of
 * translations between lines and entries.
 */
import { html, render } from 'lit-html';
import { toast } from '../../../gaeste/seite/toast.ts';
import { geaendert } from '../../../gemeinsam/vergleich.ts';
import { element } from '../../../seite/bau.ts';
import { Abgelehnt, grundVon, senden } from '../../../seite/netz.ts';
import type { Vermietung } from '../../gemeinsam/einstellungen.ts';
import { preisAusText } from '../../gemeinsam/geld.ts';

/**
 * Field name, label and greatest length. The name is also the key in the settings, and both the
 * drawing and the reading go through this list, so a new row is shown and sent alike.
 */
const ZEILEN = [
  ['name', 'Name des Betriebs', 60],
  ['ort', 'Ort oder Region', 60],
  ['titel', 'Überschrift', 90],
  ['kontakt', 'Kontakt für die Fußzeile', 120],
] as const;

const zeilenVon = (text: string) =>
  text
    .split('\n')
    .map((zeile) => zeile.trim())
    .filter(Boolean);

/**
 * The counterpart of `alsExtra`: 1250 cents become "12,50" between the bars, and a price of 0
 * leaves the middle empty.
 */
const alsZeile = ({ name, preisCent, text }: Vermietung['extras'][number]) =>
  `${name} | ${preisCent ? (preisCent / 100).toFixed(2).replace('.', ',') : ''} | ${text}`;

function alsExtra(zeile: string): Vermietung['extras'] {
  // Parts may be missing: "Requisiten" alone gives a name, no price text and an empty description.
  // A line without a name yields an empty list, which `flatMap` drops.
  const [name = '', euro, text = ''] = zeile.split('|').map((teil) => teil.trim());
  return name ? [{ name, preisCent: preisAusText(euro), text }] : [];
}

/** The operator's own fields above the page; what is saved there shows on it at once. */
export function bearbeiten(
  betrieb: Partial<Vermietung>,
  uebernehmen: (block: Partial<Vermietung>) => void,
): void {
  const formular = element<HTMLFormElement>('bearbeiten');
  const feld = (name: string) =>
    (formular.elements.namedItem(name) as HTMLInputElement | HTMLTextAreaElement).value;

  // Both sides of the comparison come from here, so stray blanks and empty lines never count as a
  // change.
  const inhalt = () => ({
    ...Object.fromEntries(ZEILEN.map(([name]) => [name, feld(name).trim()])),
    text: feld('text').trim(),
    inklusive: zeilenVon(feld('inklusive')),
    extras: zeilenVon(feld('extras')).flatMap(alsExtra),
  });
  /** What stood in the fields when the box last had it. */
  let gespeichert: Partial<Vermietung> = {};

  async function speichern(ereignis: Event): Promise<void> {
    // Otherwise the browser would submit the form itself and leave the page.
    ereignis.preventDefault();
    const neu: Partial<Vermietung> = inhalt();
    // Another device may have changed a price since this page was opened.
    const vermietung = geaendert(neu, gespeichert);
    try {
      const { settings } = await senden<{ settings: { vermietung: Vermietung } }>(
        '/api/settings',
        'PUT',
        { vermietung },
      );
      uebernehmen(settings.vermietung);
      const { extras, inklusive } = settings.vermietung;
      const { extras: neueExtras = [], inklusive: punkte = [] } = vermietung;
      // Fewer entries back than were sent means that the list was cut: 12 sent and 10 returned is
      // not whole. A list that was not sent counts as empty and passes.
      const ganz = extras.length >= neueExtras.length && inklusive.length >= punkte.length;
      if (!ganz) return toast('Gespeichert, aber nur die ersten 10 Zeilen je Feld', 6000);
      // Reached only when everything was kept. After a cut or a failure the older reading stays,
      // and the next save is compared with that.
      gespeichert = neu;
      toast('Gespeichert');
    } catch (fehler) {
      const grund = fehler instanceof Abgelehnt ? `HTTP ${fehler.status}` : grundVon(fehler);
      toast(`Nicht gespeichert: ${grund}`, 6000);
    }
  }

  formular.hidden = false;
  formular.onsubmit = speichern;
  render(
    html`${ZEILEN.map(
      ([name, titel, laenge]) => html`<label class="feld">${titel}
        <input name=${name} maxlength=${laenge} .value=${betrieb[name] ?? ''}></label>`,
    )}
    <label class="feld">Einleitung
      <textarea name="text" rows="4" maxlength="400" .value=${betrieb.text ?? ''}></textarea></label>
    <label class="feld">Was immer dabei ist (eine Zeile je Punkt)
      <textarea name="inklusive" rows="4" .value=${(betrieb.inklusive ?? []).join('\n')}></textarea></label>
    <label class="feld">Extras: Name | Euro | Beschreibung (eine Zeile je Extra)
      <textarea name="extras" rows="4" .value=${(betrieb.extras ?? []).map(alsZeile).join('\n')}></textarea></label>
    <button class="knopf" type="submit">Speichern</button>`,
    formular,
  );
  // Has to follow `render`, which creates the fields. Reading them, rather than taking `betrieb`,
  // puts the starting point through the same trimming as every later reading.
  gespeichert = inhalt();
}
