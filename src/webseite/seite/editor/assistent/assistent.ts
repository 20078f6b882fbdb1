/** The assistant writes three websites from what the operator has entered, to begin with one of them. */
import { html, nothing } from 'lit-html';
import { ANLAESSE } from '../../../gemeinsam/helfer/anlaesse.ts';
import { type Vorschlag, vorschlaege } from '../../../gemeinsam/helfer/vorschlaege.ts';
import { eigeneWerte } from '../../../gemeinsam/palette.ts';
import { LAYOUTS, type Stil } from '../../../gemeinsam/tabellen.ts';
import { vollstaendig } from '../../../gemeinsam/vorgabe.ts';
import type { Anbauer } from '../editor.ts';
import { inOrdnung } from '../gestaltung.ts';
import { textfelder } from '../textkarten.ts';

/**
 * Offers drafts made from the chosen occasions and the entered business data, and writes the one
 * that is taken into lage.webseite. The drafts are not stored: once gefragt is set, each drawing
 * computes them anew from lage, and karte shows them with the colours from farbenVon. Taking one
 * first keeps the website as text in davor, from which zuruecknehmen restores it. Only one such
 * state is kept, that before the draft taken last.
 */
type Farben = readonly [grund: string, text: string, knopf: string];

/**
 * Colours of the small previews, in the order ground, text, button. The style "eigen" has no
 * entry, since its colours come with the draft.
 */
const FARBEN: Record<Exclude<Stil, 'eigen'>, Farben> = {
  konfetti: ['#FFF6E9', '#5B21C9', '#FFC42E'],
  samt: ['#2A0A12', '#F4EBDC', '#D9B26A'],
  studio: ['#FFFFFF', '#0E1116', '#1D3BD8'],
  nacht: ['#0B0B0D', '#F4F2EE', '#F2B23E'],
  schlicht: ['#FFFFFF', '#1A1A1E', '#1A1A1E'],
};

function farbenVon({ eigen, stil }: Vorschlag): Farben {
  // A draft in the style "eigen" that brings no colours is shown like "schlicht"; in any other
  // style the table counts, even if the draft has colours.
  if (!eigen || stil !== 'eigen') return FARBEN[stil === 'eigen' ? 'schlicht' : stil];
  // Own colours name no text colour here, so it follows from the ground: dark on a light one,
  // white on a dark one.
  return [eigen.grund, eigeneWerte(eigen).hell ? '#1A1A1E' : '#FFFFFF', eigen.akzent];
}

/**
 * Splitting by a pattern with a group keeps the group's text at the odd places: "Feiern *mit*
 * Stil" becomes "Feiern ", "mit", " Stil", and only number 1 is emphasised.
 */
const betont = (text: string) =>
  text.split(/\*([^*]+)\*/).map((teil, n) => (n % 2 ? html`<em>${teil}</em>` : teil));

export const assistent: Anbauer = (editor) => {
  const { lage } = editor;
  let gefragt = false;
  /** The website before it took a draft. */
  let davor = '';

  const gewaehlt = () => lage.anlaesse ?? [];
  function umschalten(id: string): void {
    const neu = new Set(gewaehlt());
    // The set's delete tells whether the id was in it; if not, it is added, which makes this a
    // toggle.
    if (!neu.delete(id)) neu.add(id);
    // Filtered from ANLAESSE, so the ids are kept in that list's order, whatever the order of the
    // clicks.
    lage.anlaesse = ANLAESSE.map((anlass) => anlass.id).filter((anlass) => neu.has(anlass));
    editor.zeichnen();
  }

  function vorschlagen(): void {
    gefragt = true;
    // Has to come before the query below, because the list is in the template only once gefragt is
    // set.
    editor.zeichnen();
    // They stand below the button, which on most screens is the last thing in view.
    document.querySelector('.we-entwuerfe')?.scrollIntoView({ behavior: 'smooth', block: 'start' });
  }
  /** Of what is there by now: a name that is entered later still gets into them. */
  function entwuerfe(): Vorschlag[] {
    const { betrieb, pakete, webseite } = lage;
    const { galerie, titel } = webseite.bilder;
    const fotos = galerie.length;
    // Of the gallery only the number of photos goes in, while the title picture goes in by its
    // file name.
    return vorschlaege({ ...betrieb, anlaesse: gewaehlt(), pakete, fotos, titelbild: titel });
  }

  function uebernehmen({ eigen, layout, name, stil, texte }: Vorschlag): void {
    const { webseite } = lage;
    // Kept as text, because the following lines change this very object and a mere reference would
    // change with it.
    davor = JSON.stringify(webseite);
    // Without colours in the draft, the website keeps its own. With them it gets a copy, so that
    // later changes to them don't reach the draft.
    Object.assign(webseite, { layout, stil, ...(eigen && { eigen: { ...eigen } }) });
    webseite.abschnitte = inOrdnung(webseite.abschnitte, layout);
    // Merged key by key: a text that the draft doesn't bring stays as it was.
    Object.assign(webseite.texte, texte);
    editor.geaendert();
    editor.zeige('aufmacher');
    editor.melden(`Entwurf „${name}“ übernommen. Noch nicht gespeichert.`, 'gut', {
      text: 'Rückgängig',
      tun: zuruecknehmen,
    });
  }
  function zuruecknehmen(): void {
    if (!davor) return;
    // The whole website goes back, with anything changed since the draft was taken. It becomes a
    // new object, so other code has to read it through lage each time.
    lage.webseite = vollstaendig(JSON.parse(davor));
    // Emptied, so that a second click on the same message does nothing.
    davor = '';
    editor.geaendert();
    editor.melden('Zurückgenommen.');
  }

  function karte(entwurf: Vorschlag) {
    const { layout, name, texte, warum } = entwurf;
    const [grund, text, knopf] = farbenVon(entwurf);
    return html`<li>
      <div class="we-bildchen" style="background:${grund};color:${text}">
        <b>${betont(texte.titel)}</b><i style="background:${knopf}"></i>
      </div>
      <h3>${name} · ${LAYOUTS.find(({ id }) => id === layout)!.name}</h3>
      <p class="leise">${warum}</p>
      <button type="button" class="knopf" aria-label="${name} übernehmen" @click=${() => uebernehmen(entwurf)}>Übernehmen</button>
    </li>`;
  }

  return {
    gruppe: 'Start',
    eintrag: 'Assistent',
    karte: {
      id: 'kAssistent',
      titel: 'Assistent',
      inhalt: () => html`
        <p class="leise">Wähle, wofür du die Box vermietest. Der Assistent baut daraus drei fertige Entwürfe: Aufbau, Stil und Texte, mit deinem Namen, Ort, Paketen und Fotos. Erfunden wird nichts.</p>
        ${textfelder(editor, [
          ['fuerName', 'Name deines Betriebs', 'betrieb', 'name', 60],
          ['fuerOrt', 'Ort oder Region', 'betrieb', 'ort', 60],
        ])}
        <div class="k-wahl" role="group" aria-label="Anlässe">${ANLAESSE.map(
          ({ id, name }) =>
            html`<button type="button" aria-pressed=${gewaehlt().includes(id)} @click=${() => umschalten(id)}>${name}</button>`,
        )}</div>
        <button type="button" class="knopf knopf--haupt" @click=${vorschlagen}>Drei Entwürfe zeigen</button>
        ${gefragt ? html`<ul class="we-entwuerfe">${entwuerfe().map(karte)}</ul>` : nothing}`,
    },
  };
};
