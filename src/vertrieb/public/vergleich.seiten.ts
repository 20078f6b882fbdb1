/*
 * Builds the comparison page with the first theme already filled in. Three named lists,
 * 'kategorien', 'gegner' and 'zeilen', are written here from a row template and data, and
 * vergleich.ts later refills them under the same names. Anything in ${} is settled at build time,
 * while the double braces are filled for each entry.
 */
import { html } from '../../gemeinsam/markup.ts';
import { aufruf, held, karten, teil } from '../gemeinsam/bausteine.ts';
import { liste } from '../gemeinsam/muster.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { anbieterVon, chips, THEMEN, zeilen } from '../gemeinsam/vergleich.ts';

/**
 * The browser script starts with the same first theme, so its first drawing matches what the page
 * already shows. THEMEN must not be empty.
 */
const erstes = THEMEN[0]!;
const andere = anbieterVon(erstes);

/**
 * Shared by the theme and the provider buttons. The pressed state comes from the second argument
 * of chips: true for index 0 among the themes, true for each provider.
 */
const chip = html`<button type="button" class="vl-schalter {{ m.cls }}" aria-pressed="{{ m.an }}">{{ m.label }}</button>`;

/**
 * The table has exactly two columns for other providers, a and b, so andere has to supply two
 * names. The class letters matter beyond styling names: the script switches ohne-a and ohne-b on
 * the element with the id "tabelle". The notice for an empty theme starts hidden, and the script
 * shows it when a refill yields no rows.
 */
const tabelle = html`<div class="gegen" id="tabelle">
<div class="gegen__kopf"><span>KRITERIUM</span><span>VELMARIS</span>${andere.map((name, n) => html`<span class="gegen__${n === 0 ? 'a' : 'b'}">${name}</span>`)}</div>
${liste(
  'zeilen',
  html`<details class="gegen__zeile {{ m.cls }}"><summary><span class="gegen__was">{{ m.kriterium }}</span><span class="gegen__uns" data-wer="VELMARIS">{{ m.uns }}</span><span class="gegen__a" data-wer="${andere[0]!}">{{ m.a }}</span><span class="gegen__b" data-wer="${andere[1]!}">{{ m.b }}</span></summary><p>{{ m.detail }}</p></details>`,
  zeilen(erstes),
)}
<p class="gegen__nichts" data-vl-ein="nichts" hidden>Kein Kriterium in diesem Thema.</p>
<p class="gegen__fuss">ZEILE ANKLICKEN FÜR BEGRÜNDUNG</p></div>`;

/**
 * The number of criteria in the description is fixed text and is not counted from THEMEN, so it
 * has to be kept in step by hand when criteria are added.
 */
export default {
  'vergleich.html': werbeseite({
    titel: 'Fotobox-Software im Vergleich – ehrlich, Punkt für Punkt | velmaris',
    beschreibung:
      'velmaris neben Windows-Software und iPad-App: 76 Kriterien von der Aufnahme bis zum Preis, auch die, in denen wir fehlen.',
    stichworte: 'Fotobox Software Vergleich, Windows, iPad, Funktionen',
    inhalt: html`${[
      held({
        grund: 'ink',
        auge: 'VERGLEICH · OHNE SCHÖNFÄRBEN',
        titel: 'Wo wir besser sind — und wo nicht',
        text: 'Drei Wege zur Fotobox, Punkt für Punkt. Was uns fehlt, steht mit in der Liste.',
      }),
      html`<section class="vl-sec"><div class="gegen__wahl"><p class="vl-eyebrow">THEMA</p><div class="vl-reihe">${liste(
        'kategorien',
        chip,
        chips(
          THEMEN.map(({ label }) => label),
          (_, n) => n === 0,
        ),
      )}</div><p class="vl-eyebrow">VERGLEICHEN MIT</p><div class="vl-reihe">${liste(
        'gegner',
        chip,
        chips(andere, () => true),
      )}</div></div>${tabelle}<p class="gegen__stand">STAND AUGUST 2026 · EIGENE RECHERCHE, KEINE GEWÄHR FÜR FREMDE PRODUKTE</p></section>`,
      teil(
        { grund: 'white', titel: 'Für wen das passt' },
        karten([
          {
            schild: 'WANN WIR NICHT PASSEN',
            titel: 'Ihr druckt ohne Windows',
            text: 'Wer Fotodrucker an einem Mac oder Tablet betreibt, ist mit einer iPad-App besser bedient.',
          },
          {
            schild: 'WANN WIR NICHT PASSEN',
            titel: 'Ihr habt eine Feier im Jahr',
            text: 'Für einen einzigen Abend lohnt sich kein Abo. Mietet lieber eine fertige Box.',
          },
          {
            schild: 'WANN WIR PASSEN',
            titel: 'Ihr vermietet regelmäßig',
            text: 'Ab zwei Abenden im Monat tragen Buchung, Box und Galerie aus einer Hand sich selbst.',
          },
        ]),
      ),
      aufruf('Selbst nachrechnen statt vergleichen', 'Eure Zahlen sagen mehr als jede Tabelle.', [
        ['Zum Rechner', '/rechner'],
        ['14 Tage testen', '/kontakt'],
      ]),
    ]}`,
  }),
};
