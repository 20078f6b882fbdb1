/** The dialog in which somebody's picture becomes a logo. Nothing in it leaves the page. */
import { html, nothing, render } from 'lit-html';
import { oeffnen as dialogOeffnen, knopf } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { bau } from '../../../seite/bau.ts';
import { bemessen } from '../../../seite/leinwand.ts';
import { grundVon } from '../../../seite/netz.ts';
import { stilEinmal } from '../../../seite/zierde.ts';
import type { LogoStand } from '../../gemeinsam/regeln.ts';
import type { Kasten } from '../gemeinsam/inhalt.ts';
import { GRIFFE, type Griff, getippt, gezogen } from '../gemeinsam/rahmen.ts';
import { type Befund, befunde, regler } from './befunde.ts';
import stil from './editor.css' with { type: 'text' };
import { type Vorlage, vorlageLesen } from './quelle.ts';
import {
  anfangsstand,
  ausschnitt,
  ergebnis,
  fertigstellen,
  type Logo,
  masse,
  rahmenVon,
  type Schnittbild,
  schneider,
} from './werkbank.ts';

export interface Editoroptionen {
  titel?: string;
  /** The steps of an earlier edit of the same picture. */
  stand?: Partial<LogoStand> | null;
  /** What dark surfaces show of a logo, when that is another picture. */
  dunkelFassung?(logo: HTMLCanvasElement): string | null | undefined;
}

const VORSCHAU = 600;

const KACHELN = [
  ['hell', 'Galerie · hell'],
  ['dunkel', 'Box · dunkel'],
  ['druck', 'Druck-Fußzeile'],
  ['handy', 'Handy-Symbol'],
] as const;
type Kacheln = Record<(typeof KACHELN)[number][0], string>;

function vorschaubilder(
  vorlage: Vorlage,
  stand: LogoStand,
  bild: Schnittbild,
  { dunkelFassung }: Editoroptionen,
): Kacheln {
  const logo = ergebnis(vorlage, stand, bild, VORSCHAU);
  const hell = logo.toDataURL();
  const symbol = stand.symbolTeil && bild.marke;
  return {
    hell,
    druck: hell,
    dunkel: dunkelFassung?.(logo) || hell,
    handy: symbol ? ausschnitt(bild, symbol).toDataURL() : hell,
  };
}

/** How much of its size the picture has on the stage. */
function buehnenmass({ flaeche }: Schnittbild, buehne: Element): number {
  const breite = Math.min(560, (buehne.clientWidth || 560) - 36);
  const hoehe = Math.min(340, Math.max(160, 0.4 * (window.innerHeight || 700)));
  return Math.min(breite / flaeche.width, hoehe / flaeche.height, 1.5);
}

const lageStil = ({ b, h, x, y }: Kasten, mass: number) =>
  `left:${x * mass}px;top:${y * mass}px;width:${b * mass}px;height:${h * mass}px`;

/** The editor at work on one picture; answers once the operator takes the logo or goes. */
function bearbeiten(
  dialog: HTMLDialogElement,
  vorlage: Vorlage,
  erstes: Schnittbild,
  schneiden: ReturnType<typeof schneider>,
  opt: Editoroptionen,
): Promise<Logo | null> {
  const auto = anfangsstand(vorlage);
  let stand: LogoStand = { ...auto, ...opt.stand };
  if (!vorlage.grund.farbe) stand.frei = false;
  let bild = erstes;
  let symbolGefragt = Boolean(opt.stand);
  let dunkel = false;
  let fertig = false;
  let kacheln: Partial<Kacheln> = {};
  const verlauf: LogoStand[] = [];
  let reihe = '';

  function symbolVorschlagen() {
    if (symbolGefragt || !bild.marke) return;
    symbolGefragt = true;
    stand = { ...stand, symbolTeil: true };
  }

  // One cut follows the other, and only the newest wish counts.
  let lauf: Promise<void> | undefined;
  const nachziehen = () => {
    lauf ??= (async () => {
      try {
        for (let neu = await schneiden(stand); neu !== bild; neu = await schneiden(stand)) {
          bild = neu;
          symbolVorschlagen();
          zeichnen();
        }
      } catch (fehler) {
        meldung(`Das ging nicht: ${grundVon(fehler)}`, 'fehler');
      } finally {
        lauf = undefined;
      }
    })();
    return lauf;
  };

  /** Changes of one row, such as the way of a slider, are taken back together. */
  function aendern(teil: Partial<LogoStand>, neueReihe = '') {
    if (!neueReihe || neueReihe !== reihe) verlauf.push(stand);
    reihe = neueReihe;
    stand = { ...stand, ...teil };
    zeichnen();
    nachziehen();
  }

  function zurueck() {
    const vorher = verlauf.pop();
    if (!vorher) return;
    reihe = '';
    stand = vorher;
    zeichnen();
    nachziehen();
  }

  function allesZurueck() {
    aendern(auto);
    symbolGefragt = false;
    symbolVorschlagen();
    zeichnen();
  }

  let naechste = 0;
  /** At most once for each frame of the display. */
  function schauen() {
    cancelAnimationFrame(naechste);
    naechste = requestAnimationFrame(() => {
      kacheln = vorschaubilder(vorlage, stand, bild, opt);
      zeichnen(false);
    });
  }

  const buehne = () => dialog.querySelector('.le-buehne')!;

  function ziehen(e: PointerEvent) {
    const ort = e.currentTarget as HTMLElement;
    const griff = ((e.target as HTMLElement).dataset.griff as Griff) ?? null;
    const start = rahmenVon(stand, bild);
    const mass = buehnenmass(bild, buehne());
    const vorher = stand;
    ort.setPointerCapture(e.pointerId);
    const ende = new AbortController();
    const { signal } = ende;
    const bewegen = ({ clientX, clientY }: PointerEvent) => {
      const weg = [(clientX - e.clientX) / mass, (clientY - e.clientY) / mass] as const;
      stand = { ...stand, rahmen: gezogen(start, griff, weg, bild.flaeche) };
      ort.style.cssText = lageStil(stand.rahmen!, mass);
    };
    const loslassen = () => {
      ende.abort();
      if (stand === vorher) return;
      const { rahmen } = stand;
      stand = vorher;
      aendern({ rahmen });
    };
    ort.addEventListener('pointermove', bewegen, { signal });
    ort.addEventListener('pointerup', loslassen, { signal });
    ort.addEventListener('pointercancel', loslassen, { signal });
  }

  function tippen(e: KeyboardEvent) {
    const rahmen = getippt(rahmenVon(stand, bild), e, bild.flaeche);
    if (!rahmen) return;
    e.preventDefault();
    aendern({ rahmen }, 'tasten');
  }

  const befundzeile = ({ art, text }: Befund) => {
    if (art === 'gut' || art === 'hinweis') {
      return html`<li data-art=${art}><i aria-hidden="true">${art === 'gut' ? '✓' : '!'}</i>${text}</li>`;
    }
    const umschalten = (e: Event) => {
      const an = (e.target as HTMLInputElement).checked;
      aendern({ [art]: an, ...(art !== 'symbolTeil' && { rahmen: null }) });
    };
    return html`<li><label><input type="checkbox" .checked=${stand[art]} @change=${umschalten}>${text}</label></li>`;
  };

  const werkzeug = (text: string, tun: () => void, gesperrt = false) =>
    html`<button type="button" class="knopf knopf--umriss" ?disabled=${gesperrt} @click=${tun}>${text}</button>`;

  const regeln = (name: 'streng' | 'abstand', titel: string, min: number, max: number) =>
    regler(vorlage, stand)[name]
      ? feld({ art: 'regler', titel, min, max }, stand[name], (wert) =>
          aendern({ [name]: wert as number }, name),
        )
      : nothing;

  let uebernehmen = () => {};

  function zeichnen(mitVorschau = true) {
    const mass = buehnenmass(bild, buehne());
    const { breite, hoehe } = masse(vorlage, stand, bild);
    const symbol = stand.symbolTeil && bild.marke;
    const drehen = (viertel: number) => () =>
      aendern({ viertel: stand.viertel + viertel, rahmen: null });
    render(
      html`<header>
          <h2>${opt.titel || 'Logo einrichten'}</h2>
          <p>Wir haben uns das Bild angesehen und schon vorbereitet. Prüf es kurz und zieh den Rahmen, wenn nötig.</p>
        </header>
        <div class="le-mitte">
          <section>
            <div class="le-buehne" data-dunkel=${dunkel ? '' : nothing}>
              <div class="le-bild">
                <canvas></canvas>
                ${symbol ? html`<div class="le-symbol" style=${lageStil(symbol, mass)}></div>` : nothing}
                <div class="le-rahmen" tabindex="0" role="group"
                  aria-label="Zuschnitt. Mit den Pfeiltasten verschieben, mit Umschalt und Pfeiltasten Größe ändern."
                  style=${lageStil(rahmenVon(stand, bild), mass)} @pointerdown=${ziehen} @keydown=${tippen}>
                  ${GRIFFE.map((griff) => html`<i data-griff=${griff}></i>`)}
                </div>
              </div>
            </div>
            <div class="knoepfe">
              ${werkzeug('⟲ Drehen', drehen(-1))} ${werkzeug('⟳ Drehen', drehen(1))}
              ${werkzeug('Rahmen automatisch', () => aendern({ zuschnitt: true, rahmen: null }))}
              ${werkzeug('Ganzes Bild', () => aendern({ zuschnitt: false, rahmen: null }))}
              ${werkzeug('Rückgängig', zurueck, verlauf.length === 0)}
              ${opt.stand ? werkzeug('Alles zurück zum Original', allesZurueck) : nothing}
              ${werkzeug('Grund hell/dunkel', () => {
                dunkel = !dunkel;
                zeichnen(false);
              })}
            </div>
          </section>
          <section>
            <h3>Was uns aufgefallen ist</h3>
            <ul aria-live="polite">${befunde(vorlage, stand, bild).map(befundzeile)}</ul>
            ${regeln('streng', 'Wie viel vom Grund weg soll', 10, 110)}
            ${regeln('abstand', 'Freiraum um das Logo', 0, 25)}
            <h3>So sieht es aus</h3>
            <div class="le-kacheln">${KACHELN.map(
              ([art, name]) =>
                html`<figure data-art=${art}><div>${art === 'druck' ? html`<i></i><i></i><i></i>` : nothing}
                  <img src=${kacheln[art] ?? nothing} alt=""></div><figcaption>${name}</figcaption></figure>`,
            )}</div>
          </section>
        </div>
        <footer>
          <span>Ergebnis ${breite} × ${hoehe} px</span>
          <button type="button" class="knopf knopf--umriss" @click=${() => dialog.close()}>Abbrechen</button>
          <button type="button" class="knopf knopf--haupt" ?disabled=${fertig} @click=${uebernehmen}>Logo übernehmen</button>
        </footer>`,
      dialog,
    );
    if (!mitVorschau) return;
    malen(mass);
    schauen();
  }

  function malen(mass: number) {
    const leinwand = dialog.querySelector('canvas')!;
    const [b, h] = [Math.round(bild.flaeche.width * mass), Math.round(bild.flaeche.height * mass)];
    leinwand.style.cssText = `width:${b}px;height:${h}px`;
    const stift = bemessen(leinwand, b, h);
    stift.imageSmoothingQuality = 'high';
    stift.drawImage(bild.flaeche, 0, 0, b, h);
  }

  return new Promise((antworten) => {
    const ende = new AbortController();
    let logo: Logo | null = null;
    uebernehmen = async () => {
      fertig = true;
      zeichnen(false);
      try {
        await nachziehen();
        logo = await fertigstellen(vorlage, stand, bild);
        dialog.close();
      } catch (fehler) {
        fertig = false;
        zeichnen(false);
        meldung(`Das ging nicht: ${grundVon(fehler)}`, 'fehler');
      }
    };
    dialog.addEventListener('close', () => {
      ende.abort();
      cancelAnimationFrame(naechste);
      antworten(logo);
    });
    dialog.addEventListener('keydown', (e) => {
      if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 'z') return;
      e.preventDefault();
      zurueck();
    });
    window.addEventListener('resize', () => zeichnen(), { signal: ende.signal });
    symbolVorschlagen();
    zeichnen();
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
  stilEinmal('vl-logo-editor-stil', stil);
  const titel = opt.titel || 'Logo einrichten';
  const dialog = bau('dialog', { class: 'vl-logo-editor', 'aria-label': titel });
  // The stage has its place, and so its measures, before there is a picture for it.
  render(
    html`<header><h2>${titel}</h2><p>Einen Moment, wir sehen uns das Bild an.</p></header>
      <div class="le-mitte"><section><div class="le-buehne"></div></section></div>`,
    dialog,
  );
  document.body.append(dialog);
  dialog.showModal();
  try {
    const vorlage = await vorlageLesen(quelle);
    const schneiden = schneider(vorlage);
    const stand = { ...anfangsstand(vorlage), ...opt.stand };
    const bild = await schneiden(stand);
    if (!dialog.open) return null;
    return await bearbeiten(dialog, vorlage, bild, schneiden, opt);
  } catch (fehler) {
    if (!dialog.open) return null;
    dialog.close();
    await ablehnen(titel, grundVon(fehler));
    return null;
  } finally {
    dialog.remove();
  }
}
