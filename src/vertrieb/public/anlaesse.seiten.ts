/** The overview of the occasions, the page of each, and the one that answers for addresses without one. */
import { html } from '../../gemeinsam/markup.ts';
import { type Anlassinhalt, CTA_LEAD, INHALT, PREIS_HINWEIS } from '../gemeinsam/anlassinhalt.ts';
import { andereAnlaesse, anlasskopf, passendeModule, vomAbend } from '../gemeinsam/anlassseite.ts';
import { aufruf, fragen, held, punkte, teil } from '../gemeinsam/bausteine.ts';
import { ANLAESSE, type Anlass } from '../gemeinsam/daten.ts';
import { werbeseite } from '../gemeinsam/seite.ts';

/**
 * Keyed by slug and separate from the shared content. An occasion new to ANLAESSE needs an entry
 * here as well: the type allows any string as key and the lookup below asserts a hit, so the
 * compiler would not report a gap.
 */
const TITEL: Readonly<Record<string, string>> = {
  hochzeit: 'Fotobox für die Hochzeit – Software, Vorlagen, Ablauf | velmaris',
  firmenevent: 'Fotobox für Firmenevents und Messen | velmaris',
  geburtstag: 'Fotobox für Geburtstage und Sweet 16 | velmaris',
  abiball: 'Fotobox für den Abiball | velmaris',
  weihnachtsfeier: 'Fotobox für die Weihnachtsfeier | velmaris',
  silvester: 'Fotobox für Silvester | velmaris',
};

/**
 * The sections appear in the order of this list, and the white backgrounds are set by hand so that
 * neighbours differ. Moving or adding a section means looking at the grounds again.
 */
const eigeneSeite = (anlass: Anlass, inhalt: Anlassinhalt) =>
  html`${[
    anlasskopf(anlass, inhalt),
    teil(
      { titel: 'Was im Paket steckt' },
      punkte(inhalt.paket),
      html`<p class="vl-notiz">${PREIS_HINWEIS.toUpperCase()}</p>`,
    ),
    teil({ grund: 'white', titel: 'Module, die dazu passen' }, passendeModule(inhalt)),
    teil({ titel: 'Was andere vorher fragen' }, fragen(inhalt.fragen)),
    vomAbend(inhalt),
    teil({ grund: 'white', kompakt: true, titel: 'Andere Anlässe' }, andereAnlaesse(anlass)),
    aufruf(`${inhalt.voll}: Termin sichern`, CTA_LEAD, [['Termin anfragen', '/kontakt']]),
  ]}`;

const karte = ({ slug, name, farbe, grund }: Anlass) => {
  // The assertion holds as long as each slug in ANLAESSE has its content in INHALT.
  const { marke, h1, heroBild } = INHALT[slug]!;
  // The small picture's name is derived from the large one by two replacements:
  // rahmen-pink-1600.jpg becomes rahmen-pink-720.jpg and then garland-720.jpg. Names without
  // either part pass unchanged, so a new hero picture needs a file ending in -720 beside it. The
  // alt text is empty because the words in the same link already name the occasion.
  return html`<a class="vl-karte vl-karte--klick anlasskarte" href="/anlaesse/${slug}" style="background:${grund};color:${farbe}"><img src="/assets/${heroBild.datei!.replace('-1600', '-720').replace('rahmen-pink', 'garland')}" alt="" width="720" height="480" loading="lazy"><span class="vl-eyebrow">${marke}</span><h2 class="vl-titel-2">${name}</h2><p>${h1}</p><span class="vl-weiter">Ansehen</span></a>`;
};

/**
 * Next to the overview stands anlass.html, whose empty main element is filled by a script in the
 * browser. The finished pages are built from ANLAESSE, with the folder in the key, so that
 * anlaesse/hochzeit.html answers the link /anlaesse/hochzeit on its card.
 */
export default {
  'anlaesse.html': werbeseite({
    titel: 'Fotobox für jeden Anlass – Hochzeit, Firmenevent, Abiball | velmaris',
    beschreibung:
      'Sechs Anlässe mit eigenen Vorlagen, Abläufen und Modulen: von der Hochzeit bis Silvester.',
    stichworte: 'Fotobox Hochzeit, Firmenevent, Geburtstag, Abiball, Weihnachtsfeier, Silvester',
    inhalt: html`${[
      held({
        auge: 'ANLÄSSE',
        titel: 'Jede Feier hat ihre eigene Stunde',
        text: 'Auf einer Hochzeit ist es elf Uhr abends, auf der Weihnachtsfeier kurz nach der Ansprache. Die Box ist bereit.',
      }),
      html`<div class="vl-sec"><div class="vl-raster vl-raster--2">${ANLAESSE.map(karte)}</div></div>`,
      aufruf(
        'Euer Anlass ist nicht dabei?',
        'Die Box fragt nicht, was gefeiert wird. Wir richten sie mit euch ein.',
        [['Erzählt uns davon', '/kontakt']],
      ),
    ]}`,
  }),
  'anlass.html': werbeseite({
    titel: 'Anlass – velmaris',
    beschreibung: 'Was an diesem Abend zählt, welche Module passen und wie der Ablauf aussieht.',
    rahmen: 'schale',
    inhalt: html`<main id="seite"></main>`,
  }),
  ...Object.fromEntries(
    ANLAESSE.map((anlass) => [
      `anlaesse/${anlass.slug}.html`,
      werbeseite({
        titel: TITEL[anlass.slug]!,
        beschreibung: INHALT[anlass.slug]!.lead,
        inhalt: eigeneSeite(anlass, INHALT[anlass.slug]!),
      }),
    ]),
  ),
};
