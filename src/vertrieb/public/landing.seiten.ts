/** The long pitch to businesses, while the program costs nothing. */
import { KONTAKT, WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { html, Markup } from '../../gemeinsam/markup.ts';
import { aufruf, fragen, karten, knoepfe, schritte, teil, zahlen } from '../gemeinsam/bausteine.ts';
import { PRODUKTE } from '../gemeinsam/produkte.ts';
import { werbeseite } from '../gemeinsam/seite.ts';
import { strichbild } from '../gemeinsam/strichbild.ts';
import { ZUGANGSFRAGEN } from '../gemeinsam/zugangsfragen.ts';

/**
 * Target of the banner, the opening button, the edition cards and the closing call. It has to
 * match the id "buchen" that the export gives to the section around the form; the form element
 * itself has the id "zugang", so the link lands on the section's heading and not in the middle of
 * the fields.
 */
const FORMULAR = '#buchen';

/** Decided before anything is painted, so that nobody who has seen the opening sees its first picture. */
const VORSPANN =
  new Markup(`<div id="intro" aria-hidden="true"><b>velmaris</b><small>Fotobox-Software</small></div>
<script>
try {
  if (sessionStorage.getItem('velmarisIntroSeen')) document.getElementById('intro').classList.add('skip');
  else {
    sessionStorage.setItem('velmarisIntroSeen', '1');
    document.body.classList.add('intro-on');
  }
} catch {}
</script>`);

/**
 * The page's own opening block, built here and not with the shared building block of the same name
 * that other pages import. The stage holds five empty cards and one strip; they carry no content
 * of their own and are hidden from screen readers, so everything that matters must be said in the
 * text column. The first button jumps to the form on this page, the second leaves for the demo.
 */
const held = html`<section class="vl-sec vl-held hero"><div class="vl-held__text"><span class="vl-preis" id="badge">Einführungsphase · aktuell 0 €</span><h1 class="vl-titel-1">Die Software, die deine Fotobox groß macht.</h1><p class="vl-lead">Aufnehmen, drucken, aufs Handy schicken, an die Wand werfen: Deine Gäste bedienen die Box selbst, und du feierst mit.</p><p class="vl-text">Sie läuft ohne Internet auf dem Rechner, den du schon hast, mit deinem Logo auf jedem Bildschirm und jedem Abzug.</p>${knoepfe(
  [
    ['Gratis-Zugang sichern', FORMULAR],
    ['Live-Demo testen', 'demo.html'],
  ],
)}</div><div id="scene3d" aria-hidden="true"><div id="stage3d">${[1, 2, 3, 4, 5].map(() => html`<div class="pcard"></div>`)}<div class="pcard strip"></div></div></div></section>`;

/**
 * One card for each entry of PRODUKTE, in that order, so a new product appears here without a
 * change. The id becomes the last part of the address, /p/ plus id. An entry with an empty price
 * shows "ansehen →" in its place, so the line at the foot of the card is never just an arrow.
 */
const produkte = html`<div class="vl-raster vl-raster--4" id="prodgrid">${PRODUKTE.map(
  ({ icon, id, name, price, tag }) =>
    html`<a class="vl-karte" href="/p/${id}"><span class="vl-symbol">${strichbild(icon)}</span><h3 class="vl-titel-3">${name}</h3><p>${tag}</p><span class="vl-wert">${price || 'ansehen'} →</span></a>`,
)}</div>`;

/**
 * The name is more than a heading: it goes into data-pkg on the button, and the value "Suite"
 * selects the highlighted card. fehlt names something the edition does not include and may be left
 * out; then the card has no such line.
 */
interface Edition {
  name: string;
  zeile: string;
  punkte: readonly string[];
  fehlt?: string;
  knopf: string;
}

/**
 * Shown in this order. The three names are also the option values of the edition select in the
 * form, so that data-pkg and the select speak of the same thing; renaming an edition means
 * changing both, and the comparison with "Suite" in the cards as well. The price is not part of
 * the data, since the card prints 0 € for all of them.
 */
const EDITIONEN: readonly Edition[] = [
  {
    name: 'Booth',
    zeile: 'Kern-Software · Einführungsphase',
    punkte: [
      'Foto, Streifen, GIF und Boomerang',
      'Sofortdruck im eigenen Layout',
      'Galerie mit QR-Code',
      'Druck-Editor und Vorlagen',
      'Läuft ohne Internet',
    ],
    fehlt: 'Zusatzmodule',
    knopf: 'Zugang anfragen',
  },
  {
    name: 'Suite',
    zeile: 'alle 13+ Module · Einführungsphase',
    punkte: [
      'Alles aus Booth',
      'Foto-Wall auf Beamer und Fernseher',
      'Gästebuch mit Text, Ton und Bild',
      'Foto-Finder per Selfie',
      'Zeitlupe und 360°',
      'Fernbedienung vom Handy',
    ],
    knopf: 'Zugang sichern',
  },
  {
    name: 'Business',
    zeile: 'Suite + Vermarktung · Einführungsphase',
    punkte: [
      'Alles aus Suite',
      'Eigene Webseite mit Buchung',
      'Anfragen und Kalender',
      'Pakete, Extras und Preise',
      'Eigene Seite für jeden Kunden',
      'Rabattlinks für Messen',
    ],
    knopf: 'Zugang anfragen',
  },
];

/**
 * Two things hang on the name "Suite": the extra class on the card and the primary button, while
 * the others get the ghost one. Booth comes out as a plain card with a ghost button and a last
 * line "Zusatzmodule nicht enthalten"; the second half of that line is there for screen readers,
 * which are not told by styling that an item is missing. Where the condition is false or fehlt is
 * undefined, html has to print nothing, otherwise the word would end up in the class or the list.
 */
const editionen = html`<div class="vl-raster">${EDITIONEN.map(
  ({ fehlt, knopf, name, punkte, zeile }) =>
    html`<article class="vl-karte edition${name === 'Suite' && ' edition--vorn'}"><h3 class="vl-titel-3">${name}</h3><p class="edition__preis">0 €</p><p>${zeile}</p><ul class="vl-punkte">${punkte.map((punkt) => html`<li>${punkt}</li>`)}${fehlt && html`<li class="fehlt">${fehlt}<span class="nur-vorlesen"> nicht enthalten</span></li>`}</ul><a class="vl-btn vl-btn--${name === 'Suite' ? 'primary' : 'ghost'}" href="${FORMULAR}" data-pkg="${name}">${knopf}</a></article>`,
)}</div>`;

/**
 * Unlike the contact form this one has no novalidate, so the browser itself insists on name and
 * contact. The contact field takes a mail address or a phone number and therefore has no
 * type="email", which would turn numbers away. The first option has an empty value and is
 * preselected, so "undecided" arrives as an empty string and not as an edition. Without JavaScript
 * the noscript text offers a mail address instead. The thank-you card is a sibling of the form,
 * not a child, so it can be shown when the form is hidden, and tabindex -1 allows a script to
 * focus it.
 */
const formular = html`<form class="vl-karte anfrage" id="zugang">
<label class="vl-feld">Name *<input id="fName" required autocomplete="name" maxlength="80"></label>
<label class="vl-feld">E-Mail oder Telefon *<input id="fContact" required maxlength="120"></label>
<label class="vl-feld">Wann willst du starten?<input id="fDate" placeholder="z. B. sofort / ab September" maxlength="40"></label>
<label class="vl-feld">Edition<select id="fPackage">${[
  ['', 'Noch unentschlossen'],
  ['Booth', 'Booth (Kern-Software)'],
  ['Suite', 'Suite (alle Module)'],
  ['Business', 'Business (+ Website & Mietsystem)'],
].map(([wert, text]) => html`<option value="${wert}">${text}</option>`)}</select></label>
<label class="vl-feld anfrage__breit">Nachricht<textarea id="fMessage" rows="4" maxlength="1000" placeholder="Dein Geschäft (Vermietung, Fotografie, Agentur …), Anzahl Boxen, was dich besonders interessiert …"></textarea></label>
<div class="anfrage__breit"><button class="vl-btn vl-btn--primary vl-btn--touch" id="senden">Anfrage absenden</button><noscript><p>Das Formular braucht JavaScript. Eine E-Mail an <a href="mailto:${KONTAKT}">${KONTAKT}</a> tut es auch.</p></noscript><p><small>Mit dem Absenden stimmst du zu, dass wir dich zur Bearbeitung deiner Anfrage kontaktieren.</small></p></div></form>
<div class="vl-karte anfrage--danke" id="formOk" role="status" tabindex="-1" hidden><span class="vl-symbol" id="formKonfetti">${strichbild('konfetti')}</span><h3 class="vl-titel-3">Danke – Anfrage ist da!</h3><p>Wir melden uns in Kürze mit deinem Zugang. Willkommen bei Velmaris!</p></div>`;

/**
 * Running text for the last, compact section. The product links are typed by hand and not taken
 * from PRODUKTE, so when an id changes there, the matching /p/ address has to be changed here too.
 */
const suchtext = html`<div class="suchtext">
<p>Eine Fotobox-Software muss an einem Abend vieles zugleich: Gäste anlocken, auslösen, drucken, Bilder aufs Handy bringen. Velmaris macht das auf einem einzigen Rechner, und zwar auch in der Scheune ohne Empfang.</p>
<p>Auf Hochzeiten und Firmenfeiern läuft neben der Box oft ein Beamer. Die <a href="/p/photowall">Live-Foto-Wall</a> zeigt dort jedes Bild wenige Sekunden nach dem Auslösen und setzt auf Wunsch alle zu einem großen Motiv zusammen.</p>
<p>Wer am nächsten Tag nicht durch vierhundert Bilder blättern will, macht ein Selfie: Der <a href="/p/selfiefinder">Selfie-Foto-Finder</a> zeigt die eigenen. Verglichen wird auf dem eigenen Handy.</p>
<p>Das <a href="/p/guestbook">digitale Gästebuch</a> sammelt Grüße mit Foto, und mit dem <a href="/p/spin360">360°-Booth</a> nehmen die Gäste einen Clip mit nach Hause.</p>
<p>Für dein Geschäft kommen Anfragen, Kalender, Pakete und eine eigene Webseite dazu. Du siehst vom Sofa aus, welche Box läuft und wo das Papier knapp wird.</p></div>`;

const alsJson = (daten: unknown) => new Markup(JSON.stringify(daten).replaceAll('<', '\\u003c'));

/**
 * Structured data for search engines in the schema.org vocabulary, two records in one array. The
 * questions come from ZUGANGSFRAGEN, the same list the page shows near its end, so what is
 * declared and what can be read stay alike. The price, however, is written by hand, as are the 0 €
 * in the badge, the banner and the edition cards; when the introductory phase ends they have to
 * change together.
 */
const ANGABEN = [
  {
    '@context': 'https://schema.org',
    '@type': 'SoftwareApplication',
    name: 'Velmaris',
    url: `${WEBSEITE}/landing`,
    applicationCategory: 'BusinessApplication',
    operatingSystem: 'Windows, macOS',
    offers: {
      '@type': 'Offer',
      price: '0',
      priceCurrency: 'EUR',
      description: 'In der Einführungsphase kostenlos',
    },
  },
  {
    '@context': 'https://schema.org',
    '@type': 'FAQPage',
    mainEntity: ZUGANGSFRAGEN.map(([frage, antwort]) => ({
      '@type': 'Question',
      name: frage,
      acceptedAnswer: { '@type': 'Answer', text: antwort },
    })),
  },
];

/**
 * VORSPANN comes first in the content because its script must run before the rest is painted, and
 * its div precedes the script that looks it up. The three module scripts in the head wait until
 * the document is parsed and then run in the order of the list, so they can rely on elements
 * further down, such as the empty lsTrack. The sections appear in array order. Of their ids,
 * "buchen" must stay as it is, since FORMULAR points to it. The questions use the same list as the
 * structured data.
 */
export default {
  'landing.html': werbeseite({
    titel: 'Fotobox-Software für Vermieter – zur Einführung gratis | Velmaris',
    beschreibung:
      'Fotobox-Software mit Sofortdruck, Galerie, Foto-Wall und Buchung. In der Einführungsphase kosten alle Editionen 0 €.',
    stichworte: 'Fotobox Software, Photobooth Software, kostenlos, Vermietung, White-Label',
    rahmen: 'zugang',
    alsApp: true,
    kopf: html`<script type="application/ld+json">${alsJson(ANGABEN)}</script>
${['vorlagen-fertige', 'konfetti', 'motion'].map((name) => html`<script type="module" src="/${name}.js"></script>\n`)}`,
    inhalt: html`${VORSPANN}<a class="aktion" href="${FORMULAR}"><b>Zur Einführung gratis</b> <span>Alle Editionen kosten gerade 0 €.</span> <u>Jetzt Zugang sichern →</u></a>${[
      held,
      html`<div class="vl-sec vertrauen">${zahlen([
        ['13+', 'Module, einzeln lizenzierbar'],
        ['Win/Mac', '+ Web-App, offline-fähig'],
        ['100 %', 'White-Label – deine Marke'],
        ['DSGVO', 'konform, Daten bleiben lokal'],
      ])}</div>`,
      teil(
        { grund: 'white', titel: 'Was deine Gäste davon haben', id: 'funktionen' },
        karten([
          {
            symbol: 'wand',
            titel: 'Live-Mosaik-Wand',
            text: 'Jedes Foto wird ein Feld, und aus allen entsteht ein Motiv.',
          },
          {
            symbol: 'druck',
            titel: 'Sofort-Ausdruck',
            text: 'Zehn Sekunden nach dem Lächeln liegt der Abzug in der Hand.',
          },
          {
            symbol: 'qr',
            titel: 'Aufs Handy in Sekunden',
            text: 'Code scannen, Bild haben, auch ohne Internet im Saal.',
          },
          {
            symbol: 'vorlage',
            titel: 'Individuelles Design',
            text: 'Namen, Datum, Farben und Logo, auf dem Bildschirm wie auf dem Papier.',
          },
          {
            symbol: 'boomerang',
            titel: 'Foto, GIF & Boomerang',
            text: 'Du schaltest ein, was zum Abend passt.',
          },
          {
            symbol: 'einstellungen',
            titel: 'Komplett White-Label',
            text: 'Die Gäste sehen deine Marke, unsere nur, wenn du magst.',
          },
        ]),
      ),
      html`<section class="vl-sec vl-sec--ink vorlagenband"><div class="vl-kopf"><p class="vl-eyebrow">Live gerendert – kein Mockup</p><h2 class="vl-titel-2">Die Vorlagen-Bibliothek deiner Software</h2></div><div class="ls"><div id="lsTrack" aria-hidden="true"></div></div><a class="vl-weiter" href="/vorlagen">Alles über Vorlagen</a></section>`,
      teil(
        { titel: 'Für jede Feier, die dich bucht', id: 'anlaesse' },
        karten([
          {
            titel: 'Fotobox für die Hochzeit',
            text: 'Streifen mit den Namen des Paars, Gästebuch mit Grüßen, und am Morgen danach eine Galerie für alle.',
          },
          {
            titel: 'Fotobox für Geburtstage',
            text: 'Vom Kindergeburtstag mit Masken bis zum Sechzigsten mit alten Bildern auf der Wand.',
          },
          {
            titel: 'Fotobox für Firmenfeier & Messe',
            text: 'Das Logo steht auf jedem Abzug. Am Messestand bringt jedes Foto einen Gast an den Tresen.',
          },
          {
            titel: 'Fotobox für Abiball & Abschluss',
            text: 'Hunderte Bilder an einem Abend, und jede Clique findet ihre eigenen.',
          },
          {
            titel: 'Fotobox für Weihnachten & Silvester',
            text: 'Eigene Vorlagen für beide Abende, und um Mitternacht Zeitlupe mit Wunderkerzen.',
          },
          {
            titel: '360°-Booth & Slow-Motion',
            text: 'Die Kamera fährt herum oder zieht die Sekunde in die Länge. Den Clip gibt es per Code.',
          },
        ]),
      ),
      teil(
        { grund: 'white', titel: 'In drei Schritten vermietet' },
        schritte([
          [
            'Zugang holen & installieren',
            'Du schreibst uns, wir schicken dir den Zugang. Die Installation dauert zwanzig Minuten.',
          ],
          [
            'Branding & Events einrichten',
            'Logo hochladen, Vorlage wählen, Feier anlegen. Ein Testfoto zeigt, ob alles sitzt.',
          ],
          [
            'Vermieten & verdienen',
            'Die Box läuft den Abend allein. Du nimmst Anfragen an und baust ab.',
          ],
        ]),
      ),
      teil(
        {
          titel: 'Jedes Modul einzeln lizenzierbar.',
          text: 'Die Preise gelten nach der Einführungsphase.',
          id: 'module',
        },
        produkte,
      ),
      teil(
        {
          grund: 'white',
          titel: 'Dazu: deine Webseite und dein Mietsystem',
          text: 'Damit Kunden dich finden und gleich anfragen.',
        },
        karten(
          [
            {
              titel: 'Eigene Webseite',
              text: 'Mit deinen Bildern und Texten, auf dem Handy so gut wie am Schreibtisch.',
            },
            {
              titel: 'Buchen am freien Tag',
              text: 'Der Kalender weiß, was schon vergeben ist.',
            },
            { titel: 'Preise, die mitrechnen', text: 'Paket, Extras und Anfahrt Zeile für Zeile.' },
            {
              titel: 'Seite für jeden Kunden',
              text: 'Gastgeber wählen ihre Vorlage selbst und sehen den Stand.',
            },
          ],
          4,
        ),
      ),
      teil(
        { grund: 'ink', titel: 'Drei Editionen, gerade alle für 0 €', id: 'editionen' },
        editionen,
      ),
      aufruf(
        'Gerade schenken wir dir die ganze Software.',
        'Du testest sie auf echten Feiern und sagst uns, was fehlt.',
        [['Gratis-Zugang sichern', FORMULAR]],
      ),
      teil(
        {
          titel: 'Gratis-Zugang anfragen',
          text: 'Unverbindlich – wir melden uns meist innerhalb von 24 Stunden mit deinem Zugang.',
          id: 'buchen',
        },
        formular,
      ),
      teil(
        { grund: 'white', titel: 'Was andere vorher gefragt haben' },
        fragen(ZUGANGSFRAGEN, true),
      ),
      teil({ kompakt: true, titel: 'Fotobox-Software für Vermieter' }, suchtext),
    ]}`,
  }),
};
