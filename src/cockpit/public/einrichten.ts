/*
 * Leads through setting up the box in five steps, from the name of the party to a summary. Answers
 * gather in one draft, and going on stores what is open in it before the next step appears. The
 * current step, the templates, the printers and the chosen date are module variables, so changing
 * one shows up only once zeichnen has rebuilt the page from them. Loading waits for the draft
 * alone; templates, printers and addresses are drawn in as they arrive.
 */
import { html, nothing, render } from 'lit-html';
import { MODUS_NAMEN } from '../../booth/gemeinsam/arten.ts';
import type { Druckerliste } from '../../druck/gemeinsam/druck.ts';
import { OHNE_NAMEN } from '../../gemeinsam/eventname.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { bau, element } from '../../seite/bau.ts';
import { warten } from '../../seite/bereit.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Vorlagenbestand } from '../../vorlagen/gemeinsam/antworten.ts';
import type { Vorlage } from '../../vorlagen/gemeinsam/vorlage.ts';
import { einFensterImKiosk } from '../seite/einfenster.ts';
import { blattvorschau, vorlagenkarte } from '../seite/einrichtung/blattvorschau.ts';
import { einstellungsfeld } from '../seite/einstellungsfeld.ts';
import { type Einstellungsfeld, entwurf } from '../seite/entwurf.ts';
import { feierhinweisZu } from '../seite/feierhinweis.ts';
import { feld, mitEnter } from '../seite/felder.ts';
import { fehlschlag, laedt } from '../seite/flaechen.ts';
import { meldung } from '../seite/meldung.ts';
import { alsBetreiber } from '../seite/schluessel.ts';
import { uebertragen } from '../seite/speichern.ts';
import { zeichen } from '../seite/symbole.ts';

/**
 * Limits the cards shown. The active templates are sorted to the front in laden, so the cut falls
 * on the others first.
 */
const VORLAGEN_HOECHSTENS = 60;
/**
 * Index of the last entry in STUFEN, counted from 0. It has to grow with the table, as gehen goes
 * no further than this.
 */
const LETZTE = 4;

const NAME: Einstellungsfeld = {
  ...einstellungsfeld('eventName', 'Name der Feier', { beispiel: 'Anna & Jonas' }),
  her: (name) => (name === OHNE_NAMEN ? '' : name),
};
const ARTEN = [
  ['kamera', 'photo', MODUS_NAMEN.photo, 'Ein Bild, groß gedruckt'],
  ['streifen', 'strip', MODUS_NAMEN.strip, 'Mehrere Bilder auf einem Blatt'],
  ['gifbild', 'gif', MODUS_NAMEN.gif, 'Läuft in jedem Chat'],
  ['boomerang', 'boomerang', MODUS_NAMEN.boomerang, 'Zwei Sekunden im Loop'],
  ['video', 'video', 'Videobox', 'Grußbotschaft mit Ton'],
] as const;
const DRUCKEN = einstellungsfeld('printing', 'Drucken einschalten', {
  hilfe: 'Aus = rein digital, ohne Papier',
});
const DOPPELT = einstellungsfeld('druck.streifenDoppelt', 'Zwei Streifen auf ein 4×6-Blatt', {
  art: 'schalter',
  hilfe: 'Halbiert die Papierkosten, wird mittig geschnitten',
});
const WEGE = [
  einstellungsfeld('offer.qr', 'QR-Code nach der Aufnahme', {
    hilfe: 'Gast scannt und hat das Bild auf dem Handy',
  }),
  einstellungsfeld('offer.gallery', 'Gäste-Galerie am Booth', {
    hilfe: 'Alle Bilder des Abends zum Durchblättern',
  }),
  einstellungsfeld('offer.guestUpload', 'Gäste dürfen eigene Fotos beisteuern', {
    hilfe: 'Handy-Kamera über den Mitmach-QR',
  }),
];

/**
 * zeichnen can be passed before its definition because function declarations are hoisted. It reads
 * STUFEN, though, so it must not run until that table exists.
 */
const geraet = entwurf(zeichnen, { sichern: (teil) => uebertragen(teil) });
let stufe = 0;
/**
 * Disables the forward button while answers are being stored, so a second click cannot skip a
 * step.
 */
let arbeitet = false;
/** Why the box did not take the last answers; they are sent again with the next ones. */
let abgelehnt = '';
let vorlagen: Vorlage[] = [];
let gewaehlt = '';
let drucker: string[] = [];
/**
 * The page's own address serves for the QR code until the box has named a better one.
 */
let gastadresse = location.origin;
/**
 * Goes into the print preview only and is not part of the draft.
 */
let tag = tagVon();

/**
 * One canvas for the whole visit, placed into whichever step shows the print. A new one for each
 * draw would start out blank.
 */
const blatt = bau('canvas', { role: 'img', 'aria-label': 'So sieht der Druck aus' });
/**
 * Largest width and height for the sheet. A window 400 wide and 500 high gives 336 by 220, since
 * the height never falls below 220.
 */
const malen = blattvorschau(blatt, () => [
  Math.min(440, innerWidth - 64),
  Math.max(220, Math.min(560, innerHeight - 330)),
]);

const name = () => String(geraet.wert('eventName') ?? '').trim();
/**
 * Falls back to the first template if the chosen id is unknown or empty, and is undefined only
 * while the list is empty.
 */
const vorlage = () => vorlagen.find(({ id }) => id === gewaehlt) ?? vorlagen[0];
/**
 * A setting that was never made counts as on; just an explicit false turns printing off. The kinds
 * of shots are counted by the same rule in the summary.
 */
const druckt = () => geraet.wert('printing') !== false;
const eigenerDrucker = () => String(geraet.wert('printer') ?? '');

/**
 * Marks the card before the box has agreed. A refusal takes the mark back only if this template is
 * still the chosen one: after a quick change from A to B, a late refusal of A leaves B marked.
 */
async function vorlageWaehlen({ id }: Vorlage) {
  const bisher = gewaehlt;
  gewaehlt = id;
  zeichnen();
  try {
    await alsBetreiber(`/api/templates/${encodeURIComponent(id)}/activate`, 'POST');
  } catch (fehler) {
    // The box goes on printing on that one.
    if (gewaehlt === id) gewaehlt = bisher;
    zeichnen();
    meldung(`Vorlage nicht übernommen: ${grundVon(fehler)}`, 'fehler');
  }
}

function druckteil() {
  // Built anew on each draw, because the list of printers may arrive after the step is already on
  // screen.
  const wahl: Einstellungsfeld<'wahl'> = {
    art: 'wahl',
    ort: 'printer',
    titel: 'Drucker',
    liste: true,
    optionen: [['', '– Browser-Druckdialog –'], ...drucker.map((d) => [d, d] as const)],
    // The option for the browser dialog has the value '', while the setting stores null for it.
    // These two functions translate in both directions.
    her: (wert) => wert ?? '',
    hin: (wert) => wert || null,
  };
  return html`${geraet.felder([wahl, DOPPELT])}
    <b>Vorlage</b>
    <div class="vorlagen">${vorlagen
      .slice(0, VORLAGEN_HOECHSTENS)
      .map((v) => vorlagenkarte(v, v === vorlage(), () => vorlageWaehlen(v)))}</div>`;
}

const vorschau = (fuss: string) =>
  html`<h2>So sieht der Druck aus</h2>${blatt}<p class="leise">${fuss}</p>`;

function zusammenfassung(): string {
  // With one of the five kinds set to false this gives 4; kinds without a setting are counted.
  const arten = ARTEN.filter(([, art]) => geraet.wert(`modes.${art}`) !== false).length;
  const druck = eigenerDrucker()
    ? `Druck auf „${eigenerDrucker()}"`
    : 'Druck über den Browser-Dialog';
  return `${[
    `Feier: „${name() || OHNE_NAMEN}"`,
    `${arten} Aufnahme-Art(en)`,
    druckt() ? druck : 'ohne Drucken',
    geraet.wert('offer.qr') === false ? 'ohne QR' : 'QR-Code für Gäste',
  ].join(' · ')}.`;
}

interface Stufe {
  titel: string;
  text: string;
  /** The settings that it changes. */
  orte?: string[];
  /**
   * Functions rather than finished markup: the table is built once, but the fields must show the
   * values of the moment at each draw.
   */
  eingaben: () => unknown;
  daneben: () => unknown;
}

const STUFEN: readonly Stufe[] = [
  {
    titel: 'Für welche Feier?',
    orte: ['eventName'],
    text: 'Der Name steht später auf jedem Ausdruck und über der Galerie. Du kannst ihn jederzeit ändern – auch vom Handy aus, während die Box schon läuft.',
    eingaben: () =>
      html`${geraet.felder([NAME])}
        ${feld({ art: 'text', typ: 'date', titel: 'Datum' }, tag, (neu) => {
          tag = String(neu);
          zeichnen();
        })}`,
    daneben: () => vorschau('Die Vorlage wählst du in Schritt 3.'),
  },
  {
    titel: 'Was dürfen die Gäste?',
    orte: ['modes'],
    text: 'Weniger ist mehr: Drei Wege reichen den meisten Feiern. Alles, was hier aus ist, taucht am Booth gar nicht erst auf.',
    eingaben: () =>
      ARTEN.map(
        ([symbol, art, titel, hilfe]) =>
          html`<div class="art">${zeichen(symbol)}${geraet.felder([einstellungsfeld(`modes.${art}`, titel, { hilfe })])}</div>`,
      ),
    daneben: () =>
      vorschau('Jeder Modus nutzt dieselbe Vorlage – nur mit unterschiedlich vielen Bildern.'),
  },
  {
    titel: 'Drucken?',
    text: 'Ohne Drucker läuft alles rein digital – Gäste bekommen ihr Bild per QR-Code. Mit Drucker wähle hier gleich die Vorlage; rechts siehst du sofort, was aufs Papier geht.',
    eingaben: () => html`${geraet.felder([DRUCKEN])}${druckt() ? druckteil() : nothing}`,
    daneben() {
      // A template without a layout, or with no cells in it, is counted as one picture.
      const bilder = vorlage()?.layout?.cells.length || 1;
      return vorschau(vorlage() ? `${vorlage()?.name} · ${bilder} Bild(er)` : '');
    },
  },
  {
    titel: 'Wie kommen die Fotos zu den Gästen?',
    orte: ['offer'],
    text: 'Der QR-Code am Booth reicht für die meisten. Die Teilen-Station lohnt sich, wenn eine Schlange entsteht: Dort holen Gäste ihr Bild ab, während vorne schon der Nächste fotografiert.',
    eingaben: () => html`${geraet.felder(WEGE)}
      <p class="hinweis"><span>Die „Teilen-Station“ öffnet sich auf einem zweiten Bildschirm und braucht keine Einstellung.</span>
        <a class="knopf knopf--umriss" href="/station.html" target="_blank" rel="noopener">Teilen-Station öffnen</a></p>`,
    daneben: () => html`<h2>Das sehen die Gäste</h2>
      <img src="/api/qr?size=500&data=${encodeURIComponent(gastadresse)}" width="280" height="280" alt="QR-Code für Gäste">
      <p class="leise">Diesen Code stellst du auf den Tisch – Gäste fotografieren damit vom eigenen Handy.</p>`,
  },
  {
    titel: 'Fertig. Die Box kann.',
    text: '',
    daneben: () => blatt,
    eingaben: () => html`<p class="zusammen">${zusammenfassung()}</p>
      ${
        abgelehnt
          ? html`<p class="hinweis hinweis--fehler" role="alert"><span>Noch nicht alles gespeichert: ${abgelehnt}</span>
              <button type="button" class="knopf knopf--umriss" @click=${sichern}>Nochmal speichern</button></p>`
          : nothing
      }
      <div class="knoepfe">
        <a class="knopf knopf--haupt knopf--gross" href="/booth.html">Booth starten</a>
        <a class="knopf knopf--umriss" href="/station.html" target="_blank" rel="noopener">Teilen-Station</a>
        <a class="knopf knopf--umriss" href="/mosaic.html" target="_blank" rel="noopener">Foto-Wall</a>
        <a class="knopf knopf--umriss" href="/admin.html">Alle Einstellungen</a>
      </div>
      <p class="leise">Alles hier lässt sich später im Cockpit ändern – auch mitten auf der Feier, vom Handy aus.</p>`,
  },
];

/** Stores what was answered so far. A refusal is told, and holds nobody up. */
async function sichern() {
  // The additions below apply only to answers changed since they were last stored, so passing a
  // step untouched does not overwrite its settings.
  const beruehrt = (ort: string) => geraet.offeneOrte.includes(ort);
  if (beruehrt('eventName')) geraet.setzen('eventName', name() || OHNE_NAMEN);
  // Without printing, no printer stays selected, and the choice goes back to the browser dialog.
  if (beruehrt('printing') && !druckt()) geraet.setzen('printer', null);
  if (beruehrt('druck.streifenDoppelt')) geraet.setzen('druck.schnittlinie', true);
  // Cleared before the new attempt, so the notice in the last step disappears once storing has
  // worked.
  abgelehnt = '';
  if (geraet.offen) {
    try {
      await geraet.speichern();
    } catch (fehler) {
      // Kept beyond the brief message, since the last step shows it beside a button that calls
      // sichern again.
      abgelehnt = grundVon(fehler);
      meldung(`Nicht gespeichert: ${abgelehnt}`, 'fehler');
    }
  }
  zeichnen();
}

async function vor() {
  arbeitet = true;
  // Leaving the fourth step marks the box as set up, and does so before sichern so that one save
  // carries it along.
  if (stufe === LETZTE - 1) geraet.setzen('eingerichtet', true);
  zeichnen();
  await sichern();
  // Reset before gehen draws, or the button would come up disabled in the next step. This point is
  // reached after a refusal too, because sichern catches it.
  arbeitet = false;
  gehen(stufe + 1);
}

/**
 * Keeps the step between 0 and LETZTE, so STUFEN always has an entry for it.
 */
function gehen(zu: number) {
  stufe = Math.min(LETZTE, Math.max(0, zu));
  zeichnen();
  scrollTo({ top: 0, behavior: 'smooth' });
}

async function spaeter(e: Event) {
  e.preventDefault();
  // Read before the first await, because currentTarget is null once the event has been dispatched.
  const ziel = (e.currentTarget as HTMLAnchorElement).href;
  geraet.setzen('eingerichtet', true);
  try {
    // Stores the mark alone; other answers that are still open in the draft are not sent.
    await geraet.speichern((ort) => ort === 'eingerichtet');
  } catch (fehler) {
    meldung(`Nicht gespeichert: ${grundVon(fehler)}`, 'fehler');
    // Leaves two seconds to read the message, then the page is left even though the mark was not
    // stored.
    await warten(2000);
  }
  location.assign(ziel);
}

const fuss = () => html`<footer data-enter>
  ${stufe > 0 ? html`<button type="button" class="knopf knopf--umriss knopf--gross" @click=${() => gehen(stufe - 1)}>← Zurück</button>` : nothing}
  <a href="/cockpit.html" @click=${spaeter}>Später einrichten</a>
  <button type="button" class="knopf knopf--haupt knopf--gross" ?disabled=${arbeitet}
    @click=${vor}>${stufe === LETZTE - 1 ? 'Fertig →' : 'Weiter →'}</button>
</footer>`;

function zeichnen() {
  const { titel, text, orte = [], eingaben, daneben } = STUFEN[stufe] as Stufe;
  render(
    html`<header>
        <img src="/assets/velmaris-mark.svg" alt="velmaris" width="36" height="36">
        ${STUFEN.map((_, i) => html`<i class=${i <= stufe ? 'da' : ''}></i>`)}
      </header>
      <div class="stufe">
        <section class="eingaben">
          <div>
            <p class="leise">Schritt ${stufe + 1} von ${STUFEN.length}</p>
            <h1>${titel}</h1>
            <p class="vorspann">${text}</p>
          </div>
          ${feierhinweisZu(geraet, orte)}
          ${eingaben()}
        </section>
        <aside class="karte">${daneben()}</aside>
      </div>
      ${stufe < LETZTE ? fuss() : nothing}`,
    element('seite'),
  );
  // Painted after the render, when the canvas has its place in the page. The step with the QR code
  // does not show it, and painting is skipped there.
  const gezeigt = vorlage();
  if (gezeigt && blatt.isConnected) {
    malen({
      vorlage: gezeigt,
      name: name() || OHNE_NAMEN,
      tag: tag || undefined,
    });
  }
}

async function laden() {
  render(laedt(5), element('seite'));
  // These requests start before the draft is loaded, so they run alongside it instead of adding to
  // the wait.
  const fragen = [
    holen<Vorlagenbestand>('/api/templates').then((antwort) => {
      const aktive = Object.values(antwort?.active ?? {});
      // Active templates rank 0 and the others 1. Sorting is stable, so within both groups the
      // box's own order remains.
      const rang = ({ id }: Vorlage) => Number(!aktive.includes(id));
      vorlagen = [...(antwort?.templates ?? [])].sort((a, b) => rang(a) - rang(b));
      // The active strip template goes before the single one. With neither, the empty id makes
      // vorlage pick the first in the list.
      gewaehlt = antwort?.active?.strip ?? antwort?.active?.single ?? '';
    }),
    holen<Druckerliste>('/api/printers').then((antwort) => {
      drucker = antwort?.printers ?? [];
    }),
    holen<Boxinfo>('/api/info').then((antwort) => {
      gastadresse = antwort?.urls?.cam || antwort?.base || location.origin;
    }),
  ];
  try {
    // The one answer the page cannot do without: if it fails, the steps are not drawn and the
    // notice offers laden again.
    await geraet.laden();
  } catch (fehler) {
    render(fehlschlag(fehler, laden), element('seite'));
    return;
  }
  zeichnen();
  // Printers take their time; nobody waits for them.
  for (const frage of fragen) frage.then(zeichnen);
}
// Set on the container, which stays in place while zeichnen exchanges what is inside, so once is
// enough.
element('seite').addEventListener('keydown', mitEnter);
einFensterImKiosk();
laden();
