/** The card that says who sees which pictures, and what a face search asks of the operator. */
import { html, nothing } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { fragen } from '../../../cockpit/seite/dialog.ts';
import { alsBetreiber } from '../../../cockpit/seite/schluessel.ts';
import type { Galerieprojekt, Merkmalsloeschung } from '../../gemeinsam/projekt.ts';
import { fehlertext } from './kopie.ts';
import { benannt, gruppe, istBild, type Lage } from './lage.ts';

type Modus = Galerieprojekt['modus'];
type Genauigkeit = Galerieprojekt['genauigkeit'];

/**
 * The tiles stand in this order; the first entry of each is the value that `wechseln` receives.
 */
const MODI: readonly [Modus, string, string][] = [
  [
    'alle',
    'Alle sehen alle Bilder',
    'Wer den Link hat, sieht die ganze Galerie. Gut für Brautpaar, Firma oder Familie.',
  ],
  [
    'gesicht',
    'Jeder sieht nur sich',
    'Wer den Link öffnet, macht ein Selfie und bekommt nur die Bilder, auf denen er zu sehen ist. Gut für große Feiern.',
  ],
];

/**
 * The name labels the chip, the text is the sentence below the group and follows the choice that
 * is stored.
 */
const GENAUIGKEIT: Readonly<Record<Genauigkeit, readonly [name: string, text: string]>> = {
  streng: ['Streng', 'Zeigt fast nie fremde Bilder, lässt aber mehr eigene weg.'],
  ausgewogen: [
    'Ausgewogen',
    'Im Test: alle 40 eigenen Bilder gefunden, kein fremdes (5 Personen, 25 Bilder).',
  ],
  grosszuegig: ['Großzügig', 'Findet mehr, zeigt aber eher auch mal ein fremdes Bild.'],
};

/**
 * Changes who sees the pictures. The face search needs the consent tick first, the way back needs
 * a confirmed dialog. Where nothing changes the card is still redrawn, because the browser has
 * already moved the radio button and only a redraw puts it back to what holds.
 */
async function wechseln(lage: Lage, modus: Modus) {
  const { aendern, hier, p, status, zeichnen } = lage;
  // Worked out anew on each call. Choosing `gesicht` without the tick sets it to true; choosing
  // `alle` after that sets it to false, and the redraw takes the consent box away again.
  hier.wartet = modus === 'gesicht' && p.modus !== modus && !hier.einwilligung;
  if (p.modus === modus || hier.wartet) {
    // Comes before the scrolling: the consent box belongs to the card only while `hier.wartet` is
    // true, and without it the `?.` below would skip the scroll silently.
    zeichnen();
    if (!hier.wartet) return;
    status('Bitte erst die Einwilligung der Gäste bestätigen.', 'fehler');
    document
      .querySelector('#einwilligung')
      ?.scrollIntoView({ behavior: 'smooth', block: 'center' });
    return;
  }
  // The dialog opens only on the way to `alle`; for `gesicht` the tick has already answered.
  const ja =
    modus === 'gesicht' ||
    (await fragen({
      text: 'Auf „Alle sehen alle Bilder“ umstellen? Dann sieht jeder mit dem Link alle Bilder.',
      ja: 'Umstellen',
    }));
  if (!ja) return zeichnen();
  // The consent travels in the same change as the mode. For `alle` the spread of `false` adds no
  // key, so the change is just `{ modus: 'alle' }`.
  aendern({ modus, ...(modus === 'gesicht' && { einwilligungBestaetigt: true }) }, true);
}

function datenschutz(lage: Lage) {
  const { faceFinder, hier, p } = lage;
  const zustimmen = () => {
    hier.einwilligung = !hier.einwilligung;
    // The tick is set one line earlier because `wechseln` reads it: a waiting switch now gets
    // through to `aendern` instead of asking again.
    if (hier.einwilligung && hier.wartet) wechseln(lage, 'gesicht');
    else lage.zeichnen();
  };
  const minuten = faceFinder?.zwischenspeicherMinuten ?? 30;
  return html`<div class="ge-datenschutz">
    <p><b>Datenschutz:</b> Gesichtserkennung verarbeitet biometrische Daten (DSGVO Art. 9). Das betrifft alle Personen auf den Bildern, nicht nur die, die suchen.</p>
    <ul>
      <li>Die Box speichert keine Gesichtsmerkmale auf Vorrat. Sie rechnet die Gesichter auf den Bildern erst, wenn ein Gast auf der Galerieseite ausdrücklich zustimmt und ein Selfie macht.</li>
      <li>Das Selfie des Gastes bleibt auf seinem Handy. Nur seine Zahlenreihe kommt zum Vergleich an die Box und wird danach verworfen.</li>
      <li>Die bei einer Suche gerechneten Merkmale der Bilder bleiben höchstens ${minuten} Minuten nach der letzten Suche im Arbeitsspeicher der Box, nie auf der Festplatte. Neustart, Löschen der Galerie oder Zurückstellen auf „Alle sehen alle Bilder“ nehmen sie sofort mit.</li>
      <li>Du brauchst die ausdrückliche Einwilligung der Gäste, z. B. per Hinweis an der Box und in der Einladung. Wer nicht einwilligt, gehört nicht in diese Galerie.</li>
      <li>Die Erkennung kann sich irren: Ähnliche Gesichter können fremde Bilder sehen, schlechtes Licht lässt Bilder fehlen. Wer ein Foto einer anderen Person hochlädt, findet deren Bilder.</li>
    </ul>
    <p>Das ist keine Rechtsberatung. Prüf deine Einwilligungstexte im Zweifel mit einer Fachperson.</p>
    ${
      p.modus === 'gesicht'
        ? nothing
        : html`<label class="ankreuz" id="einwilligung"><input type="checkbox"
            .checked=${live(hier.einwilligung)} @change=${zustimmen}>Die Gäste sind informiert und haben der Gesichtssuche zugestimmt.</label>`
    }
  </div>`;
}

/**
 * The order of the tests is their rank: an empty choice is reported before a missing computer, and
 * that before the state of the cache.
 */
function speicherstand({ bilder, faceFinder, p }: Lage): string {
  const gewaehlt = new Set(p.fotos);
  // Counts chosen names that are in `bilder` and are no videos. Three names, of which one is a
  // video and one is not in the list, give 1.
  const anzahl = bilder.filter((bild) => istBild(bild) && gewaehlt.has(bild.name)).length;
  const gemerkt = p.gesichter?.zwischengespeichert ?? 0;
  if (anzahl === 0) return 'Noch keine Bilder gewählt.';
  // Compared with `false` exactly, so that an undefined `faceFinder` does not count as a missing
  // computer.
  if (faceFinder?.rechner === false) {
    return 'Die Selfie-Suche läuft nur in der velmaris-App auf der Fotobox.';
  }
  return gemerkt > 0
    ? `${gemerkt} von ${anzahl} Bildern liegen nach einer Suche im Arbeitsspeicher.`
    : 'Gesichter werden erst nach dem Ja eines Gastes gerechnet. Gerade liegt nichts im Speicher.';
}

/**
 * The chips and the sentence below them both fall back to `ausgewogen` when no accuracy is stored;
 * change one fallback and the text no longer fits the marked chip.
 */
function gesichtssuche(lage: Lage, neuLaden: () => Promise<void>) {
  const { aendern, p, status } = lage;
  const leeren = async () => {
    try {
      const { geloescht } = await alsBetreiber<Merkmalsloeschung>(
        `/api/galerie-projekte-merkmale?projekt=${p.id}`,
        'DELETE',
      );
      // Loads anew before reporting, so that the count and the button can follow the deletion. If
      // either call fails, the catch shows its error instead.
      await neuLaden();
      status(
        geloescht > 0
          ? `Zwischenspeicher geleert: ${geloescht} Bilder`
          : 'Der Zwischenspeicher war schon leer',
      );
    } catch (fehler) {
      status(fehlertext(fehler), 'fehler');
    }
  };
  return html`
    <p>${speicherstand(lage)}</p>
    ${
      (p.gesichter?.zwischengespeichert ?? 0) > 0
        ? html`<button type="button" class="knopf knopf--umriss" @click=${leeren}>Zwischenspeicher leeren</button>`
        : nothing
    }
    ${gruppe<Genauigkeit>({
      titel: 'Genauigkeit der Suche',
      optionen: (['streng', 'ausgewogen', 'grosszuegig'] as const).map((wert) => ({
        wert,
        inhalt: GENAUIGKEIT[wert][0],
      })),
      jetzt: p.genauigkeit ?? 'ausgewogen',
      waehlen: (genauigkeit) => aendern({ genauigkeit }, true),
    })}
    <p class="leise">${GENAUIGKEIT[p.genauigkeit ?? 'ausgewogen'][1]}</p>
    <p class="leise">Vorbereiten ist nicht nötig: Die erste Suche nach dem Ja eines Gastes dauert etwa 0,4 Sekunden je Bild, danach geht es schnell, solange der Zwischenspeicher hält.</p>`;
}

/**
 * While a switch to the face search waits for consent, its tile is already marked and the privacy
 * text is open, although `p.modus` still says `alle`. The search controls appear only once the
 * mode itself has changed.
 */
export function sichtbarkeitskarte(lage: Lage, neuLaden: () => Promise<void>) {
  const { hier, p } = lage;
  return html`<section class="karte">
    <h2>Wer sieht was?</h2>
    ${gruppe<Modus>({
      titel: 'Wer sieht was?',
      stumm: true,
      art: 'kacheln',
      optionen: MODI.map(([wert, name, text]) => ({ wert, inhalt: benannt(name, text) })),
      jetzt: hier.wartet ? 'gesicht' : p.modus,
      waehlen: (modus) => wechseln(lage, modus),
    })}
    ${p.modus === 'gesicht' || hier.wartet ? datenschutz(lage) : nothing}
    ${p.modus === 'gesicht' ? gesichtssuche(lage, neuLaden) : nothing}
  </section>`;
}
