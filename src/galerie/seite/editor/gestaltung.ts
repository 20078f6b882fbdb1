/** The cards in which a gallery is dressed. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { styleMap } from 'lit-html/directives/style-map.js';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { feld } from '../../../cockpit/seite/felder.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { kleinesBild } from '../../../seite/fotoadresse.ts';
import {
  type EigeneGalerieoptik,
  effektFuer,
  GALERIEOPTIKEN,
  type Galerieoptikname,
  galerieoptikWerte,
} from '../../gemeinsam/galerieoptiken.ts';
import {
  BEWEGUNGEN,
  EFFEKTE,
  FORMEN,
  LAYOUT_STANDARD,
  LAYOUTS,
  type Layout,
  MOTIVE,
  MUSTER,
  STIL_STANDARD,
  type Stil,
  UEBERGAENGE,
} from '../../gemeinsam/gestalt.ts';
import type { Galerieprojekt } from '../../gemeinsam/projekt.ts';
import {
  type Anlass,
  BEISPIELE,
  getroffen,
  istVorschlag,
  passendeOptiken,
  probentitel,
  type Vorlage,
  vorlagenFuer,
} from '../../gemeinsam/vorlagen.ts';
import { VlMotive } from '../../public/galerie-motive.ts';
import { benannt, eintraege, gruppe, istBild, type Lage } from './lage.ts';
import { probe } from './probe.ts';

/**
 * Builds two cards as lit-html templates, one for occasion and template, one for the look, both
 * computed from the `Lage` at each call. Nothing is stored here: a choice sends the changed fields
 * through `aendern`, and the groups read `p` again to mark the current option. `layout`, `kopf`,
 * `stil` and `optikEigen` are objects within the project, and the copy in kopie.ts merges only the
 * top level. Their setters therefore lay the change over the filled-in object and send it whole.
 */
type Kopf = Galerieprojekt['kopf'];

/**
 * Lies beneath the stored head and fills what is missing there. An empty `bild` stands for the
 * automatic picture, and `bewusst` becomes true only after somebody has confirmed a picture in
 * `kopfwahl`.
 */
const KOPF_STANDARD: Readonly<Kopf> = { art: 'bild', bild: '', bewusst: false };
const KOPFNAMEN = { bild: 'Titelbild', farbe: 'Farbverlauf', schlicht: 'Schlicht' } as const;
const ABSTANDSNAMEN = { eng: 'Eng', normal: 'Normal', luftig: 'Luftig' } as const;
const EIGEN_STANDARD: Readonly<EigeneGalerieoptik> = {
  grund: '#F7F4EE',
  knopf: '#1A1A1E',
  schrift: 'fraunces',
  versal: false,
};
/**
 * Upper limit for the pictures offered as title picture. The cut comes after the filter, so videos
 * and pictures not chosen take no places: of 80 chosen images the first 60 in the order of
 * `bilder` appear.
 */
const TITELBILDER = 60;

/**
 * For tables whose values are plain labels: the pair eng and 'Eng' becomes an option with `wert`
 * 'eng' and `inhalt` 'Eng'. Tables with a name and a text per entry are mapped where they are
 * used.
 */
const einfach = <K extends string>(tabelle: Readonly<Record<K, string>>) =>
  eintraege(tabelle).map(([wert, inhalt]) => ({ wert, inhalt }));

// Occasion and design

function vorlageNehmen({ aendern, p, texte, tippen }: Lage, anlass: Anlass, vorlage: Vorlage) {
  const { bewegung, form, id, kopf, layout, motiv, muster, optik, uebergang } = vorlage;
  const { oberzeile } = BEISPIELE[anlass];
  // Asked once, before anything changes: only a line that still counts as a suggestion is
  // replaced, other text stays. The same answer governs `tippen` and the saved fields, so both get
  // the same line or neither does.
  const vorschlagen = istVorschlag(texte.oberzeile);
  if (vorschlagen) tippen({ oberzeile });
  // The order of the spreads decides who wins: defaults, then what the gallery has, then the
  // template. A gallery with narrow spacing keeps it while `art` changes, and the chosen `effekt`
  // stays too, as the template does not set it. When `vorschlagen` is false the last spread adds
  // nothing, so `oberzeile` is left out altogether. Everything goes in one call, so the template
  // is not saved by halves.
  aendern(
    {
      anlass,
      vorlage: id,
      optik,
      layout: { ...LAYOUT_STANDARD, ...p.layout, art: layout },
      kopf: { ...KOPF_STANDARD, ...p.kopf, art: kopf },
      bewegung,
      stil: { ...STIL_STANDARD, ...p.stil, form, muster, uebergang, motiv },
      ...(vorschlagen && { oberzeile }),
    },
    true,
  );
}

export function anlasskarte(lage: Lage) {
  const { aendern, p, texte } = lage;
  const anlass = p.anlass;
  const titel = probentitel(texte.titel, anlass);
  // One list serves for drawing, marking and looking up, so an id coming back from a click is
  // found in it and the non-null assertion below holds. The first template that `getroffen`
  // accepts is marked; if none fits any more, no tile is.
  const vorlagen = vorlagenFuer(anlass);
  return html`<section class="karte">
    <h2>Anlass und Vorlage</h2>
    <p>Wähle den Anlass und eine passende Vorlage. Danach kannst du unter „Aussehen“ alles einzeln ändern.</p>
    ${gruppe<string>({
      titel: 'Anlass',
      optionen: eintraege(BEISPIELE).map(([wert, { name }]) => ({ wert, inhalt: name })),
      jetzt: anlass,
      waehlen: (wert) => aendern({ anlass: wert as Anlass }),
    })}
    ${
      anlass
        ? gruppe({
            titel: 'Vorlage',
            art: 'kacheln',
            optionen: vorlagen.map((vorlage) => ({
              wert: vorlage.id,
              inhalt: [
                probe(vorlage, { titel, oberzeile: BEISPIELE[anlass].oberzeile }),
                benannt(vorlage.name, vorlage.text),
              ],
            })),
            jetzt: vorlagen.find((vorlage) => getroffen(p, vorlage))?.id,
            waehlen: (id) =>
              vorlageNehmen(lage, anlass, vorlagen.find((vorlage) => vorlage.id === id)!),
          })
        : html`<p class="leise">Erst den Anlass wählen, dann erscheinen drei passende Vorlagen.</p>`
    }
  </section>`;
}

// The look

function farbprobe(name: Galerieoptikname) {
  // Must come before the table is read for colours: those of 'eigen' belong to the gallery, and
  // only the name arrives here.
  if (name === 'eigen') return html`<i class="ge-farbe ge-farbe--eigen"></i>`;
  const { versal, zweit = '' } = GALERIEOPTIKEN[name];
  return html`<i class="ge-farbe" style=${styleMap({ ...galerieoptikWerte(name), '--zweit': zweit })}>
    <span>${versal ? 'AA' : 'Aa'}</span></i>`;
}

function optikwahl({ aendern, p }: Lage) {
  const passend = passendeOptiken(p.anlass);
  // Two filters with opposite conditions keep each design exactly once and leave the table's order
  // within both halves. With a, b, c, d in the table and only c fitting, the order becomes c, a,
  // b, d.
  const alle = eintraege(GALERIEOPTIKEN);
  const geordnet = [
    ...alle.filter(([name]) => passend.has(name)),
    ...alle.filter(([name]) => !passend.has(name)),
  ];
  return gruppe<Galerieoptikname>({
    titel: 'Design',
    art: 'kacheln',
    optionen: geordnet.map(([wert, { name, text }]) => ({
      wert,
      klasse: 'ge-optik',
      inhalt: [
        farbprobe(wert),
        benannt(name, text),
        passend.has(wert) ? html`<em>passt zum Anlass</em>` : nothing,
      ],
    })),
    jetzt: p.optik,
    // The first choice of 'eigen' also stores starting colours. Existing ones are not touched, and
    // other designs do not delete them, so coming back to 'eigen' brings them back.
    waehlen: (optik) =>
      aendern({
        optik,
        ...(optik === 'eigen' && !p.optikEigen && { optikEigen: EIGEN_STANDARD }),
      }),
  });
}

function eigeneFarben({ aendern, p }: Lage) {
  // A gallery may have 'eigen' without stored values; the fallback is then only shown, and is
  // saved as a whole with the first change to one of its fields.
  const eigen = p.optikEigen ?? EIGEN_STANDARD;
  const setzen = (teil: Partial<EigeneGalerieoptik>) =>
    aendern({ optikEigen: { ...eigen, ...teil } });
  return html`<div class="ge-eigen">
    ${feld({ art: 'farbe', titel: 'Grund' }, eigen.grund, (grund) => setzen({ grund: String(grund) }))}
    ${feld({ art: 'farbe', titel: 'Knöpfe' }, eigen.knopf, (knopf) => setzen({ knopf: String(knopf) }))}
    ${feld(
      {
        art: 'wahl',
        titel: 'Titelschrift',
        liste: true,
        optionen: [
          ['fraunces', 'Fraunces (Serife)'],
          ['archivo', 'Archivo (klar)'],
          ['grotesk', 'Space Grotesk'],
          ['anton', 'Anton (Plakat)'],
        ],
      },
      eigen.schrift,
      (schrift) => setzen({ schrift: schrift as EigeneGalerieoptik['schrift'] }),
    )}
    <label class="ankreuz"><input type="checkbox" .checked=${live(eigen.versal)}
      @change=${() => setzen({ versal: !eigen.versal })}>Titel in Großbuchstaben</label>
    <p class="leise">Die Textfarbe wählt sich selbst, damit alles auf jedem Grund lesbar bleibt.</p>
  </div>`;
}

// The pictures' places

const skizze = (klasse: string, teile: number) =>
  html`<i class=${klasse} aria-hidden="true">${Array.from({ length: teile }, () => html`<i></i>`)}</i>`;

function layoutwahl({ aendern, p }: Lage) {
  // Older or partial data may lack fields, so the defaults fill them. Sending `{ art }` alone
  // would replace the stored layout and lose spacing, corners and time.
  const layout = { ...LAYOUT_STANDARD, ...p.layout };
  const setzen = (teil: Partial<Layout>) => aendern({ layout: { ...layout, ...teil } });
  return [
    gruppe({
      titel: 'Layout',
      art: 'kacheln',
      optionen: eintraege(LAYOUTS).map(([wert, { name, text }]) => ({
        wert,
        inhalt: [skizze(`ge-skizze ge-skizze--${wert}`, 6), benannt(name, text)],
      })),
      jetzt: layout.art,
      waehlen: (art) => setzen({ art }),
    }),
    gruppe({
      titel: 'Abstand',
      optionen: einfach(ABSTANDSNAMEN),
      jetzt: layout.abstand,
      waehlen: (abstand) => setzen({ abstand }),
    }),
    html`<div>${feld({ art: 'schalter', titel: 'Runde Ecken' }, layout.rund, (an) => setzen({ rund: Boolean(an) }))}
      ${feld({ art: 'schalter', titel: 'Uhrzeit zeigen' }, layout.datum, (an) => setzen({ datum: Boolean(an) }))}</div>`,
  ];
}

// The head

function titelbildhinweis({ modus }: Galerieprojekt, { bild, bewusst }: Kopf): string {
  if (modus === 'alle') return '· Automatisch ist das neueste Bild.';
  // A picture without `bewusst` is treated like no picture. This happens when it was picked while
  // the mode was 'alle', where no question is asked, and the mode changed afterwards.
  return bild && bewusst
    ? '· Dieses Bild sehen alle mit dem Link.'
    : '· Bei „nur sich“ ohne Auswahl ein Farbverlauf, damit niemand ungefragt oben steht.';
}

function kopfwahl({ aendern, bilder, p, zeichnen }: Lage) {
  const kopf = { ...KOPF_STANDARD, ...p.kopf };
  const setzen = (teil: Partial<Kopf>) => aendern({ kopf: { ...kopf, ...teil } });
  // Only pictures belonging to the gallery are offered as title picture, not everything on the
  // box.
  const gewaehlt = new Set(p.fotos);
  const waehlen = async (bild: string) => {
    // The question is asked only when a certain picture is named and guests otherwise find just
    // their own. 'Automatisch' sends an empty name, needs no consent and sets `bewusst` back to
    // false.
    const bewusst = bild !== '' && p.modus === 'gesicht';
    const ja =
      !bewusst ||
      (await fragen({
        text: 'Das Titelbild sehen alle, die den Link haben, auch ohne Selfie. Trotzdem dieses Bild nehmen?',
        ja: 'Bild nehmen',
      }));
    // After a refusal nothing in the project has changed, so a new drawing is requested to show
    // the stored picture as the current one again.
    if (ja) setzen({ bild, bewusst });
    else zeichnen();
  };
  return [
    gruppe({
      titel: 'Kopfbereich',
      optionen: einfach(KOPFNAMEN),
      jetzt: kopf.art,
      // Only `art` changes; the picture and its consent stay stored and are there again when the
      // head returns to 'bild'.
      waehlen: (art) => setzen({ art }),
    }),
    kopf.art === 'bild'
      ? gruppe({
          titel: 'Titelbild',
          notiz: titelbildhinweis(p, kopf),
          optionen: [
            { wert: '', inhalt: 'Automatisch' },
            ...bilder
              .filter((bild) => istBild(bild) && gewaehlt.has(bild.name))
              .slice(0, TITELBILDER)
              .map((bild) => ({
                wert: bild.name,
                klasse: 'ge-titelbild',
                inhalt: html`<img src=${kleinesBild(bild)} alt="Als Titelbild" loading="lazy" decoding="async">`,
              })),
          ],
          jetzt: kopf.bild,
          waehlen,
        })
      : nothing,
  ];
}

// Form, ornaments, motion

const probenform = (p: Galerieprojekt, form: Stil['form']) =>
  ({
    ...STIL_STANDARD,
    form,
    optik: p.optik,
    layout: p.layout?.art ?? 'raster',
    // Without a surface some forms would look the same.
    kopf: p.kopf?.art === 'schlicht' ? 'farbe' : (p.kopf?.art ?? 'bild'),
  }) as const;

function stilwahl({ aendern, p, texte }: Lage) {
  const stil = { ...STIL_STANDARD, ...p.stil };
  const setzen = (teil: Partial<Stil>) => aendern({ stil: { ...stil, ...teil } });
  const anlass = p.anlass || 'hochzeit';
  const worte = {
    titel: probentitel(texte.titel, anlass),
    oberzeile: BEISPIELE[anlass].oberzeile,
  };
  // Resolves 'auto' for the present design, so that its option can name the effect in brackets.
  // The gallery page uses the same `effektFuer`, which keeps label and page in agreement.
  const passend = eintrag(EFFEKTE, effektFuer('auto', p.optik))?.name;
  // The form previews differ from one another in `form` alone, the rest follows the gallery or the
  // defaults. `unsafeHTML` inserts the SVG text unescaped, so only keys of `MOTIVE` go into it, no
  // typed text. An empty edge becomes 'none', because `mask-image` needs a value.
  return [
    gruppe({
      titel: 'Form des Kopfbereichs',
      art: 'kacheln',
      optionen: eintraege(FORMEN).map(([wert, { name, text }]) => ({
        wert,
        klasse: 'ge-form',
        inhalt: [probe(probenform(p, wert), worte), benannt(name, text)],
      })),
      jetzt: stil.form,
      waehlen: (form) => setzen({ form }),
    }),
    gruppe({
      titel: 'Motiv',
      optionen: eintraege(MOTIVE).map(([wert, name]) => ({
        wert,
        inhalt: [
          wert === 'keins'
            ? nothing
            : html`<i class="ge-motiv">${unsafeHTML(VlMotive.svg(wert, 2))}</i>`,
          name,
        ],
      })),
      jetzt: stil.motiv,
      waehlen: (motiv) => setzen({ motiv }),
    }),
    gruppe({
      titel: 'Übergang zu den Bildern',
      optionen: eintraege(UEBERGAENGE).map(([wert, name]) => ({
        wert,
        inhalt: [
          html`<i class="ge-kante" style="mask-image:${VlMotive.kante(wert) || 'none'}"></i>`,
          name,
        ],
      })),
      jetzt: stil.uebergang,
      waehlen: (uebergang) => setzen({ uebergang }),
    }),
    gruppe({
      titel: 'Muster im Hintergrund',
      optionen: einfach(MUSTER),
      jetzt: stil.muster,
      waehlen: (muster) => setzen({ muster }),
    }),
    gruppe({
      titel: 'Animation beim Warten und Finden',
      notiz: '· Selfie-Scan, Ladebalken, Treffer',
      optionen: eintraege(EFFEKTE).map(([wert, { name, text }]) => ({
        wert,
        hinweis: text,
        inhalt: [
          html`<i class="ge-effekt ge-effekt--${wert}" aria-hidden="true"><i></i><i></i><i></i></i>`,
          wert === 'auto' ? `Passend (${passend})` : name,
        ],
      })),
      jetzt: stil.effekt,
      waehlen: (effekt) => setzen({ effekt }),
    }),
  ];
}

/**
 * `bewegung` is a plain field of the project, so it is sent alone, without a spread. Where it is
 * missing, 'einblenden' is marked but not saved.
 */
const bewegungswahl = ({ aendern, p }: Lage) =>
  gruppe({
    titel: 'Wie die Bilder erscheinen',
    art: 'kacheln',
    optionen: eintraege(BEWEGUNGEN).map(([wert, { name, text }]) => ({
      wert,
      inhalt: [skizze(`ge-bewegung ge-bewegung--${wert}`, 3), benannt(name, text)],
    })),
    jetzt: p.bewegung ?? 'einblenden',
    waehlen: (bewegung) => aendern({ bewegung }),
  });

/**
 * All parts get the same `Lage` and so show one state. The fields for own colours appear only with
 * the design 'eigen'.
 */
export const aussehenskarte = (lage: Lage) =>
  html`<section class="karte">
    <h2>Aussehen</h2>
    ${optikwahl(lage)}
    ${lage.p.optik === 'eigen' ? eigeneFarben(lage) : nothing}
    ${layoutwahl(lage)}
    ${kopfwahl(lage)}
    ${stilwahl(lage)}
    ${bewegungswahl(lage)}
  </section>`;
