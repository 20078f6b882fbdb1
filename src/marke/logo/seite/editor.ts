/** The dialog in which somebody's picture becomes a logo. Nothing in it leaves the page. */
import { html, nothing, render } from 'lit-html';
import { oeffnen as dialogOeffnen, knopf } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { bau } from '../../../seite/bau.ts';
import { grundVon } from '../../../seite/netz.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import type { LogoStand } from '../../gemeinsam/regeln.ts';
import { type Bearbeitung, bearbeitung } from './bearbeitung.ts';
import { type Befund, befunde, regler } from './befunde.ts';
import { buehne, buehneMalen } from './buehne.ts';
import stil from './editor.css' with { type: 'text' };
import { type DunkelFassung, kacheln, vorschaubilder } from './kacheln.ts';
import rahmenstil from './schnittrahmen.css' with { type: 'text' };
import { fertigstellen, type Logo, masse } from './werkbank.ts';

/**
 * What a caller may set before the editor opens; each part can be left out.
 */
export interface Editoroptionen {
  titel?: string;
  /** The steps of an earlier edit of the same picture. */
  stand?: Partial<LogoStand> | null;
  /**
   * Makes the picture for the dark tile. Without it, or when it returns nothing, that tile shows
   * the same picture as the light one.
   */
  dunkelFassung?: DunkelFassung;
}

const werkzeug = (text: string, tun: () => void, gesperrt = false) =>
  html`<button type="button" class="knopf knopf--umriss" ?disabled=${gesperrt} @click=${tun}>${text}</button>`;

/**
 * Findings of the kinds gut and hinweis are text alone. For the others art is also the key in
 * stand that the checkbox reads and switches.
 */
function befundzeile({ art, text }: Befund, { aendern, bild, stand, vorlage }: Bearbeitung) {
  if (art === 'gut' || art === 'hinweis') {
    return html`<li data-art=${art}><i aria-hidden="true">${art === 'gut' ? '✓' : '!'}</i>${text}</li>`;
  }
  const umschalten = (e: Event) => {
    const an = (e.target as HTMLInputElement).checked;
    // A ground that only the frame has goes with it.
    const imRahmen = art !== 'zuschnitt' && bild.grund !== vorlage.grund;
    // A ground found within the drawn frame is another object than the one of the source, so
    // comparing the two tells where it came from. In the remaining cases the frame is dropped:
    // rahmenVon puts it before zuschnitt, so a switch of zuschnitt would otherwise show no effect.
    const bleibt = art === 'symbolTeil' || imRahmen;
    aendern({ [art]: an, ...(!bleibt && { rahmen: null }) });
  };
  return html`<li><label><input type="checkbox" .checked=${stand[art]} @change=${umschalten}>${text}</label></li>`;
}

function schieber({ aendern, bild, stand }: Bearbeitung) {
  // Either slider can be absent: regler decides that from the picture and the steps.
  const zeigt = regler(bild, stand);
  const einer = (name: 'streng' | 'abstand', titel: string, min: number, max: number) =>
    zeigt[name]
      ? feld({ art: 'regler', titel, min, max }, stand[name], (wert) =>
          aendern({ [name]: wert as number }, name),
        )
      : nothing;
  return [
    einer('streng', 'Wie viel vom Grund weg soll', 10, 110),
    einer('abstand', 'Freiraum um das Logo', 0, 25),
  ];
}

/** The editor at work on one picture; answers once the operator takes the logo or goes. */
function bearbeiten(
  dialog: HTMLDialogElement,
  arbeit: Bearbeitung,
  { dunkelFassung, stand: frueher, titel }: Editoroptionen,
): Promise<Logo | null> {
  const { aendern, vonVorn, vorlage, zurueck } = arbeit;
  // Stays null until the logo is finished. Closing the dialog answers with whatever is here, so
  // Abbrechen and the Escape key need no code of their own.
  let logo: Logo | null = null;
  let dunkel = false;
  let nimmt = false;
  let bilder = {};

  async function uebernehmen() {
    // Locks the button that takes the logo, so that a second click cannot start the work again.
    nimmt = true;
    zeichnen();
    try {
      // The steps and the picture are read from arbeit after this wait, not before it, so both
      // come from the same moment.
      await arbeit.fertig();
      logo = await fertigstellen(vorlage, arbeit.stand, arbeit.bild);
      dialog.close();
    } catch (fehler) {
      // The dialog stays open with all steps kept, and the button can be pressed again.
      nimmt = false;
      zeichnen();
      meldung(`Das ging nicht: ${grundVon(fehler)}`, 'fehler');
    }
  }

  function werkzeuge() {
    // The count may run below 0 or past 3, since drehung folds it: -1 becomes 3. A drawn frame is
    // dropped because its coordinates belong to the picture as it lay before the turn.
    const drehen = (um: number) => () =>
      aendern({ viertel: arbeit.stand.viertel + um, rahmen: null });
    return [
      werkzeug('⟲ Drehen', drehen(-1)),
      werkzeug('⟳ Drehen', drehen(1)),
      werkzeug('Rahmen automatisch', () => aendern({ zuschnitt: true, rahmen: null })),
      werkzeug('Ganzes Bild', () => aendern({ zuschnitt: false, rahmen: null })),
      werkzeug('Rückgängig', zurueck, !arbeit.kannZurueck),
      frueher ? werkzeug('Alles zurück zum Original', vonVorn) : nothing,
      werkzeug('Grund hell/dunkel', () => {
        // This changes an attribute of the stage and no pixel, so neither the canvas nor the
        // previews are made again.
        dunkel = !dunkel;
        zeichnen();
      }),
    ];
  }

  // Looked up at each use, because the first drawing replaces the empty stage that oeffnen put
  // there.
  const ort = () => dialog.querySelector('.le-buehne')!;

  function zeichnen() {
    const { bild, stand } = arbeit;
    // The size includes the free margin: a frame of 400 × 200 on a transparent ground with abstand
    // 4 gets 8 pixels on each side, so 416 × 216.
    const { breite, hoehe } = masse(stand, bild);
    render(
      html`<header>
          <h2>${titel || 'Logo einrichten'}</h2>
          <p>Wir haben uns das Bild angesehen und schon vorbereitet. Prüf es kurz und zieh den Rahmen, wenn nötig.</p>
        </header>
        <div class="le-mitte">
          <section>
            ${buehne(arbeit, ort(), dunkel)}
            <div class="knoepfe">${werkzeuge()}</div>
          </section>
          <section>
            <h3>Was uns aufgefallen ist</h3>
            <ul aria-live="polite">${befunde(vorlage, stand, bild).map((b) => befundzeile(b, arbeit))}</ul>
            ${schieber(arbeit)}
            <h3>So sieht es aus</h3>
            ${kacheln(bilder)}
          </section>
        </div>
        <footer>
          <span>Ergebnis ${breite} × ${hoehe} px</span>
          ${werkzeug('Abbrechen', () => dialog.close())}
          <button type="button" class="knopf knopf--haupt" ?disabled=${nimmt} @click=${uebernehmen}>Logo übernehmen</button>
        </footer>`,
      dialog,
    );
  }

  let naechste = 0;
  // The order matters: zeichnen puts the canvas in place, then buehneMalen fills it. The tiles
  // keep their earlier pictures until the next frame of the display.
  function allesZeichnen() {
    zeichnen();
    buehneMalen(arbeit, ort());
    // The previews take longer: once for each frame of the display is enough.
    cancelAnimationFrame(naechste);
    naechste = requestAnimationFrame(() => {
      bilder = vorschaubilder(arbeit, dunkelFassung);
      zeichnen();
    });
  }

  return new Promise((antworten) => {
    const ende = new AbortController();
    // Each way out ends here. The listener on the window would outlive the dialog, so it is taken
    // off, and a preview still waiting is cancelled.
    dialog.addEventListener('close', () => {
      ende.abort();
      cancelAnimationFrame(naechste);
      antworten(logo);
    });
    dialog.addEventListener('keydown', (e) => {
      // With Shift or Caps Lock the key arrives as a capital Z, hence the lower case.
      if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 'z') return;
      e.preventDefault();
      zurueck();
    });
    window.addEventListener('resize', allesZeichnen, { signal: ende.signal });
    arbeit.beiAenderung(allesZeichnen);
    allesZeichnen();
    dialog.querySelector<HTMLElement>('.knopf--haupt')?.focus({ preventScroll: true });
  });
}

const ablehnen = (titel: string, text: string) =>
  dialogOeffnen<null>({ titel, text }, (schliessen) => {
    const verstanden = knopf('Verstanden', () => schliessen(null), 'haupt');
    return { teile: [bau('div', { class: 'knoepfe' }, verstanden)], fokus: verstanden };
  });

/** Prepares a picture as a logo; null when the operator goes, or when it is none. */
export async function oeffnen(
  quelle: File | string,
  opt: Editoroptionen = {},
): Promise<Logo | null> {
  stilEinmal('vl-logo-editor-stil', stil + rahmenstil);
  const titel = opt.titel || 'Logo einrichten';
  const dialog = bau('dialog', { class: 'vl-logo-editor', 'aria-label': titel });
  // The stage has its place, and so its measures, before there is a picture for it.
  render(
    html`<header><h2>${titel}</h2><p>Einen Moment, wir sehen uns das Bild an.</p></header>
      <div class="le-mitte"><section><div class="le-buehne"></div></section></div>`,
    dialog,
  );
  // showModal throws for a dialog that is not in the document, so it is added first.
  document.body.append(dialog);
  dialog.showModal();
  try {
    const arbeit = await bearbeitung(quelle, opt.stand);
    // Reading takes time, and the dialog may have been closed meanwhile. The await keeps the
    // finally below from removing the dialog while somebody still works in it.
    return dialog.open ? await bearbeiten(dialog, arbeit, opt) : null;
  } catch (fehler) {
    // Whoever has already gone is not told of the failure.
    if (!dialog.open) return null;
    dialog.close();
    await ablehnen(titel, grundVon(fehler));
    return null;
  } finally {
    dialog.remove();
  }
}
