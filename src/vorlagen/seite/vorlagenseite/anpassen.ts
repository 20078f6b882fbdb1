/** The dialog in which a design of the library becomes a template of the box. */
import { html, render } from 'lit-html';
import { type Feld, feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import { bau } from '../../../seite/bau.ts';
import { danach } from '../../../seite/bereit.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Vorlagenantwort } from '../../gemeinsam/antworten.ts';
import { formatVon } from '../../gemeinsam/formate.ts';
import { type Anpassung, aufloesen, type KatalogEintrag } from '../../gemeinsam/katalog.ts';
import { formatname, fotoworte } from '../../gemeinsam/katalogsuche.ts';
import { schwaechsteZeile } from '../../gemeinsam/lesbarkeit.ts';
import { zeichnen as blattZeichnen } from '../maler.ts';
import { verwenden, werDruckt } from '../verwenden.ts';
import { einpassen } from '../vorschaustapel.ts';
import type { Boxbestand } from './bestand.ts';
import { logowahl } from './logowahl.ts';

/**
 * Each change of a field hands this wait to `danach` together with the canvas; only the fields and
 * the verdict are redrawn at once.
 */
const NACHMALEN_MS = 60;

/**
 * Pairs of a role in `farben` and its label. Their order is the order of the colour fields, and
 * only these four roles are copied out of the design.
 */
const FARBEN = [
  ['bg', 'Papier'],
  ['fg', 'Titel'],
  ['accent', 'Akzent'],
  ['deko', 'Schmuck'],
] as const;

const TEXTE = [
  ['title', 'Titel', 40],
  ['line1', 'Zeile darunter', 80],
  ['line2', 'Spruch', 80],
] as const;

/**
 * German notation with at most one decimal place: 4.5 gives "4,5" either way, while 3 gives "3"
 * with `stellen` 0 and "3,0" with 1. A `stellen` above 1 would throw, because the minimum may not
 * exceed the maximum.
 */
const komma = (zahl: number, stellen: number): string =>
  zahl.toLocaleString('de-DE', { maximumFractionDigits: 1, minimumFractionDigits: stellen });

/**
 * Builds a new dialog for every call. Inputs land in `werte`, `vorlage()` turns them into a
 * template whenever one is needed, and preview, verdict and saving all go through it, so that what
 * is shown is also what is stored.
 */
export function anpassen(eintrag: KatalogEintrag, box: Boxbestand): void {
  // A copy, with a `farben` object of its own: the entry belongs to the library and must stay as
  // it is when the operator changes a colour here and then closes the dialog.
  const werte: Required<Omit<Anpassung, 'logo'>> = {
    name: eintrag.name,
    farben: Object.fromEntries(FARBEN.map(([rolle]) => [rolle, eintrag.farben[rolle]])),
    title: eintrag.title,
    line1: eintrag.line1,
    line2: eintrag.line2,
  };
  let speichert = false;

  const blatt = formatVon(eintrag);
  // Made once and put into every rendering as the same node. A canvas written into the markup
  // would not be at hand for `vorschau`, which sizes it and paints on it.
  const canvas = bau('canvas');
  const dialog = bau('dialog', { class: 'anpassen', 'aria-label': eintrag.name });
  // Reads `logo`, which is declared further down, so it must not be called before that line has
  // run. The first call comes from `zeichnen()` at the end.
  const vorlage = () =>
    aufloesen(eintrag, {
      ...werte,
      name: werte.name.trim(),
      logo: logo.bild(),
    });

  async function vorschau() {
    // On a phone the fields stand below the sheet and should look in.
    const schmal = window.innerWidth < 900;
    // A window of 375 by 667 leaves the sheet 311 by about 280 pixels; one of 1440 by 900 leaves
    // it 460 by 640.
    const hoch = schmal ? window.innerHeight * 0.42 : Math.min(window.innerHeight - 120, 640);
    const mass = einpassen(blatt, Math.min(460, window.innerWidth - 64), hoch);
    canvas.style.width = `${mass.b}px`;
    canvas.style.height = `${mass.h}px`;
    await blattZeichnen(canvas, vorlage(), box.fotos, mass.massstab);
  }
  // The fields and the verdict follow each input immediately, the painted sheet by way of
  // `danach`.
  const geaendert = () => {
    zeichnen();
    danach(canvas, NACHMALEN_MS, vorschau);
  };

  const logo = logowahl(eintrag, box.logo, geaendert);

  // Stores the template and, with `imDruck`, also puts it into use. A name made only of spaces
  // counts as empty and ends here, before anything is sent.
  async function speichern(imDruck: boolean) {
    if (!werte.name.trim()) {
      meldung('Bitte einen Namen eingeben.', 'fehler');
      dialog.querySelector<HTMLInputElement>('.anpassen-felder input')?.focus();
      return;
    }
    // Drawn right away, so that both buttons are disabled while the question and the requests are
    // under way.
    speichert = true;
    zeichnen();
    try {
      // From here on `null` means "store only", whereas an empty key means the box itself. That is
      // why the checks compare with `null` and not for truthiness.
      const feier = imDruck ? await werDruckt(werte.name.trim()) : null;
      // The question comes before the request, so taking it back stores nothing. The `finally`
      // still runs, and the dialog stays open with its inputs and working buttons.
      if (imDruck && feier === null) return;
      const { template } = await alsBetreiber<Vorlagenantwort>('/api/templates', 'POST', vorlage());
      const { name } = template;
      if (feier === null) meldung(`„${name}“ liegt jetzt auf der Box`);
      else {
        const art = eintrag.kind === 'strip' ? 'Streifen' : 'Foto';
        const sofort = `„${name}“ gespeichert, druckt ab dem nächsten ${art}`;
        meldung((await verwenden(template, feier, sofort)).text);
      }
      dialog.close();
      // Reads the templates anew, so that the tab of the box shows the one just added.
      window.VLBoxVorlagen.laden();
    } catch (fehler) {
      meldung(`Nicht gespeichert: ${grundVon(fehler)}`, 'fehler');
    } finally {
      speichert = false;
      zeichnen();
    }
  }

  // Judges the least readable line only: when that one reaches the contrast it needs, the others
  // do too.
  function urteil() {
    const { kontrast, noetig } = schwaechsteZeile(vorlage(), eintrag, werte.farben);
    return kontrast < noetig
      ? html`<p class="hinweis hinweis--warn" role="status"><span>Schwer lesbar: Kontrast ${komma(kontrast, 1)}:1 (nötig ${komma(noetig, 0)}:1). Dunklere Schrift oder helleres Papier wählen.</span></p>`
      : html`<p class="hinweis hinweis--gut" role="status"><span>Gut lesbar: Kontrast mindestens ${komma(kontrast, 1)}:1 auf dem Papier.</span></p>`;
  }

  // Draws the whole dialog from `werte` and `speichert`. lit-html changes only what differs, so it
  // may run on every keystroke.
  function zeichnen() {
    const text = (was: Feld<'text'>, name: 'name' | 'title' | 'line1' | 'line2') =>
      feld(was, werte[name], (wert) => {
        werte[name] = String(wert);
        geaendert();
      });
    const aufnahmen = eintrag.kind === 'strip' ? ` · die Box macht ${eintrag.fotos} Aufnahmen` : '';
    render(
      html`<header>
          <div class="k-text"><h2>${eintrag.name}</h2>
            <span class="leise">${formatname(eintrag.format)} · ${fotoworte(eintrag)}${aufnahmen}</span></div>
          <button type="button" class="knopf knopf--still knopf--symbol" aria-label="Schließen"
            @click=${() => dialog.close()}>✕</button>
        </header>
        <figure>${canvas}
          <figcaption class="leise">${blatt.zoll[0]}×${blatt.zoll[1]}″ · ${blatt.b}×${blatt.h} px bei 300 dpi</figcaption>
        </figure>
        <div class="anpassen-felder felder">
          ${text({ art: 'text', titel: 'Name auf der Box', laenge: 60 }, 'name')}
          <div class="anpassen-farben">${FARBEN.map(([rolle, titel]) =>
            feld({ art: 'farbe', titel }, werte.farben[rolle], (wert) => {
              werte.farben[rolle] = String(wert);
              geaendert();
            }),
          )}</div>
          ${TEXTE.map(([name, titel, laenge]) => text({ art: 'text', titel, laenge }, name))}
          <p class="leise">{event} wird zum Event-Namen, {date} zum Tag der Feier.</p>
          ${logo.zeigen()} ${urteil()}
        </div>
        <footer>
          <button type="button" class="knopf knopf--umriss" ?disabled=${speichert}
            @click=${() => speichern(false)}>Als eigene Vorlage speichern</button>
          <button type="button" class="knopf knopf--haupt" ?disabled=${speichert}
            @click=${() => speichern(true)}>Speichern und verwenden</button>
        </footer>`,
      dialog,
    );
  }

  dialog.addEventListener('close', () => dialog.remove());
  dialog.addEventListener('mousedown', (e) => {
    // Its own empty places belong to the dialog as well as the ground around it.
    const { left, right, top, bottom } = dialog.getBoundingClientRect();
    // A press on the backdrop also reports the dialog as its target, so only the coordinates tell
    // it from a press on the dialog's own padding.
    const innen = e.clientX > left && e.clientX < right && e.clientY > top && e.clientY < bottom;
    if (e.target === dialog && !innen) dialog.close();
  });
  // The order matters: `showModal` throws for a dialog that is not in the document, and the name
  // field can take the focus only once it has been drawn.
  document.body.append(dialog);
  zeichnen();
  dialog.showModal();
  dialog.querySelector<HTMLInputElement>('.anpassen-felder input')?.focus();
  // The first painting waits for the logo, since `vorlage()` includes whatever `logo.bild()`
  // returns at that moment.
  logo.bereit.then(vorschau);
}
