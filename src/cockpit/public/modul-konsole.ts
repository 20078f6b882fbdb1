/*
 * Lets the operator choose a module, see its figures and control it. `laden` fetches counts,
 * pictures, greetings and settings together and puts them into module variables, from which
 * `zeichnen` renders the list, the head and the cards. The chosen id sits in `gewaehlt` and is
 * mirrored in the address after the `#`. When the cards of another module have been drawn,
 * `neuTeilen` has to follow, because it builds the tabs from the finished cards. Commands and
 * deletions run through `versuchen`, which turns their outcome into a message.
 */
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { keyed } from 'lit-html/directives/keyed.js';
import { MODUS_NAMEN } from '../../booth/gemeinsam/arten.ts';
import type { Kameraliste } from '../../einwegkamera/gemeinsam/kamera.ts';
import type { Feierzahlen } from '../../feiern/gemeinsam/antworten.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Boxinfo } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { kurzMerken } from '../../seite/gemerkt.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import { mitSchluessel } from '../../seite/schluessel.ts';
import { fragen } from '../seite/dialog.ts';
import { einstellungsfeld } from '../seite/einstellungsfeld.ts';
import { entwurf } from '../seite/entwurf.ts';
import { feierhinweis } from '../seite/feierhinweis.ts';
import { fehlschlag, laedt, leer, zeile, zustand } from '../seite/flaechen.ts';
import { meldung } from '../seite/meldung.ts';
import { quellen } from '../seite/mitdenken/quellen.ts';
import { type Gruss, MODULE, type Modul, type Modulstand } from '../seite/module.ts';
import { alsBetreiber, nachKennung } from '../seite/schluessel.ts';
import { zahl } from '../seite/worte.ts';
import { HuelleCockpit } from './ui/huelle.ts';
import { gruppen } from './ui/reiter.ts';

HuelleCockpit({ titel: 'Module', beiwerk: 'Was läuft, was du steuerst' });

const GASTRECHTE = [
  einstellungsfeld('offer.gallery', 'Galerie zeigen', {
    hilfe: 'Gäste sehen alle Bilder des Abends.',
  }),
  einstellungsfeld('offer.qr', 'QR-Code zum Herunterladen', { hilfe: 'Nach jeder Aufnahme.' }),
  einstellungsfeld('offer.guestUpload', 'Gäste-Upload vom Handy', {
    hilfe: 'Eigene Bilder in die Galerie laden.',
  }),
];
/**
 * An action without an entry here, such as `reload`, is reported as "Box lädt neu".
 */
const ERFOLG: Record<string, string> = { trigger: 'Box löst aus', home: 'Box zurück auf Start' };
const NEUESTE_FOTOS = 12;
const NEUESTE_GRUESSE = 8;

/**
 * Holds the last known answers and is replaced as a whole by `laden`; these empty values let the
 * page draw before the first answer.
 */
let stand: Modulstand = { stats: null, status: null, fotos: [], gruesse: [], einwegkameras: null };
/** Whose pictures the archive holds. */
let letzte = '';
let geladen = false;
/** Why the settings are not there: switches made up here would say what nobody has set. */
let gescheitert: { grund: unknown } | undefined;
/** Where other devices reach the box: a phone cannot open its `localhost`. */
let basis = location.origin;
let gewaehlt = location.hash.slice(1) || 'fotobox';
/**
 * `zeichnen` is a function declaration, so it can be handed over here although it stands further
 * down.
 */
const geraet = entwurf(zeichnen, { selbst: true });

/** Tells the server's own sentence when something was refused. */
async function versuchen(tun: () => Promise<string>) {
  try {
    meldung(await tun());
  } catch (fehler) {
    meldung(grundVon(fehler), 'fehler');
  }
}

const fernbefehl = (text: string, action: string, target = 'booth') =>
  html`<button type="button" class="knopf" @click=${() =>
    versuchen(async () => {
      await alsBetreiber('/api/control', 'POST', { action, target });
      return ERFOLG[action] ?? 'Box lädt neu';
    })}>${text}</button>`;

/** Leads to a section of the start-screen editor. */
const zumEditor = (bereich: string, text: string) =>
  html`<p><a href="/willkommen-editor.html" @click=${() => kurzMerken('vl-we-bereich', bereich)}
    >${text}</a></p>`;

function fotokachel(foto: Foto) {
  const { time, type, url } = foto;
  const zeit = new Date(time).toLocaleString('de-DE');
  // The fragment `#t=0.01` makes the browser seek to just after the start, so that a video shows a
  // frame as its still picture although only its metadata is preloaded.
  return html`<a href=${url} target="_blank" rel="noopener" title=${zeit}>${
    type === 'video'
      ? html`<video src="${url}#t=0.01" muted preload="metadata" aria-label="Aufnahme von ${zeit}"></video>`
      : html`<img src=${kleinesBild(foto)} loading="lazy" alt="Aufnahme von ${zeit}">`
  }</a>`;
}

function boothkarten() {
  const modi = geraet.wert('modes') as Record<string, boolean> | undefined;
  // Only an explicit `false` switches a kind off. If `modes` is missing, or has no entry for a
  // kind, that kind is listed as on; the empty array drops the others from the result.
  const an = Object.entries(MODUS_NAMEN).flatMap(([art, name]) =>
    modi?.[art] === false ? [] : [name],
  );
  // The printer changes only the help text; the switch for printing is offered without one as
  // well.
  const drucker = geraet.wert('printer');
  const drucken = einstellungsfeld('printing', 'Drucken', {
    hilfe: drucker
      ? `Drucker: ${drucker}`
      : 'Noch kein Drucker gewählt — unter Booth-Einstellungen.',
  });
  return html`
    <section class="karte">
      <h2>Steuerung</h2>
      <p>Wirkt sofort auf jeden geöffneten Booth.</p>
      <div class="knoepfe">
        ${fernbefehl('Jetzt auslösen', 'trigger')}
        ${fernbefehl('Zurück zum Start', 'home')}
        ${fernbefehl('Neu laden', 'reload')}
      </div>
      <h3>Aufnahmearten</h3>
      <p>${an.length > 0 ? `An: ${an.join(', ')}.` : 'Keine Art ist an.'}</p>
      ${zumEditor('ablauf', 'Aufnahme-Arten und ihre Namen ändern →')}
    </section>
    <section class="karte">
      <h2>Ablauf</h2>
      <h3>Countdown</h3>
      <p>${geraet.wert('countdown') ?? 3} Sekunden.</p>
      ${feierhinweis([drucken.ort])}
      ${geraet.felder([drucken])}
      ${zumEditor('countdown', 'Countdown ändern →')}
    </section>
    <section class="karte">
      <h2>Letzte Aufnahmen</h2>
      ${
        stand.fotos.length > 0
          ? html`<div class="bilder">${stand.fotos.slice(0, NEUESTE_FOTOS).map(fotokachel)}</div>`
          : leer(
              'Noch keine Aufnahme',
              'Sobald die erste Aufnahme gespeichert ist, erscheint sie hier.',
            )
      }
      <p><a href="/gallery.html" target="_blank" rel="noopener">Alle in der Galerie →</a></p>
    </section>`;
}

/**
 * Its command goes to the target `mosaic` instead of the default `booth`.
 */
const wandkarte = () => html`
  <section class="karte">
    <h2>Wand steuern</h2>
    <p>Lädt die Wand neu, zum Beispiel nach einem Motivwechsel. Motiv, Raster und Stärke stellst du im Booth-Setup ein.</p>
    <div class="knoepfe">
      ${fernbefehl('Wand neu laden', 'reload', 'mosaic')}
      <a class="knopf knopf--umriss" href="/admin.html">Mosaik einstellen</a>
    </div>
  </section>`;

/**
 * While `letzte` is empty, the part naming the party renders as nothing and the link stands alone.
 */
const rechtekarte = () => html`
  <section class="karte">
    <h2>Was Gäste dürfen</h2>
    ${feierhinweis(GASTRECHTE.map(({ ort }) => ort))}
    ${geraet.felder(GASTRECHTE)}
    <p><a href=${mitSchluessel('/api/photos.zip?feier=letzte')}>Alle Bilder als ZIP</a>${letzte && ` von „${letzte}“`}</p>
  </section>`;

function grusszeile({ id, name, text, message, audio }: Gruss) {
  // `text` comes before `message`, and the result is cut to 160 characters. An entry without
  // either is labelled as a voice message if it has `audio`.
  const worte = (text || message || '').slice(0, 160);
  const loeschen = async () => {
    if (!(await fragen({ titel: 'Diesen Eintrag löschen?', ja: 'Löschen' }))) return;
    await versuchen(async () => {
      // Encoding keeps an id with a slash or question mark within one part of the path.
      await alsBetreiber(`/api/guestbook/${encodeURIComponent(id)}`, 'DELETE');
      return 'Gelöscht';
    });
    // Runs after a refusal too, so the list again shows what the server holds. A cancelled
    // question returns earlier and loads nothing.
    laden();
  };
  return zeile(
    name || 'Ohne Namen',
    worte || (audio ? 'Sprachnachricht' : ''),
    html`<button type="button" class="knopf knopf--gefahr" @click=${loeschen}>Löschen</button>`,
  );
}

const grusskarte = () => html`
  <section class="karte">
    <h2>Neueste Einträge</h2>
    ${
      stand.gruesse.length > 0
        ? stand.gruesse.slice(0, NEUESTE_GRUESSE).map(grusszeile)
        : leer('Noch kein Eintrag', 'Grüße erscheinen hier, sobald jemand am Gästebuch schreibt.')
    }
  </section>`;

/**
 * Keyed by module id. These are functions and not finished templates, because each drawing has to
 * read the current `stand` and settings. A module without an entry gets only its head.
 */
const KARTEN: Record<string, () => TemplateResult> = {
  fotobox: boothkarten,
  photowall: wandkarte,
  gallery: rechtekarte,
  guestbook: grusskarte,
};

/**
 * Number of connected devices with the module's role; a missing status or an unlisted role counts
 * as 0.
 */
const geoeffnet = ({ rolle = '' }: Modul) => stand.status?.clients?.[rolle] ?? 0;

function listenpunkt(modul: Modul) {
  // The defaults serve modules without a `zahl`: `wert` is then undefined, and so is `n`. Testing
  // for a number below lets 0 appear as a figure, while null and undefined show none.
  const { id, name, zahl: [zahlwort = '', wert] = [] } = modul;
  const n = wert?.(stand);
  const an = id === gewaehlt;
  return html`<button type="button" aria-current=${an ? 'true' : nothing} @click=${() => waehlen(id)}>
    <span><b>${name}</b>${an ? html`<small>${geoeffnet(modul) > 0 ? 'läuft gerade' : zahlwort}</small>` : nothing}</span>
    ${typeof n === 'number' ? html`<span class="ziffern">${zahl(n)}</span>` : nothing}
  </button>`;
}

function kopfkarte(modul: Modul) {
  const { name, text, seite, rolle, zahl: [zahlwort, wert] = [] } = modul;
  const n = wert?.(stand);
  const offen = geoeffnet(modul);
  // Encoded because it sits inside the query of the QR address, where an `&` or `#` would
  // otherwise cut it short.
  const adresse = encodeURIComponent(basis + seite);
  // One device gives "offen auf 1 Gerät", three give "offen auf 3 Geräten". A module without a
  // `rolle` shows no such state.
  const geraete = `offen auf ${offen} ${offen === 1 ? 'Gerät' : 'Geräten'}`;
  return html`<section class="karte modulkopf">
    <div>
      <h2>${name}</h2>
      <p>${text}</p>
      <div class="knoepfe">
        <a class="knopf knopf--haupt" href=${seite} target="_blank" rel="noopener">Öffnen</a>
        ${
          rolle
            ? offen > 0
              ? zustand('gut', geraete)
              : zustand('aus', 'gerade nicht geöffnet')
            : nothing
        }
      </div>
      ${typeof n === 'number' ? html`<p class="zaehlung"><b class="ziffern">${zahl(n)}</b> ${zahlwort}</p>` : nothing}
    </div>
    <img src="/api/qr?size=240&dark=1B1030&light=FFFFFF&data=${adresse}" width="120" height="120"
      alt="QR-Code: ${name} auf einem anderen Gerät öffnen">
  </section>`;
}

function zeichnen() {
  // An id that no module has, for instance from a mistyped address, falls back to the first
  // module.
  const modul = MODULE.find(({ id }) => id === gewaehlt) ?? MODULE[0]!;
  render(MODULE.map(listenpunkt), element('liste'));
  render(kopfkarte(modul), element('kopf'));
  // Stands in for the cards until the settings have loaded once. After a failure it offers
  // `beginnen` as the way to try again.
  const ohne = gescheitert ? fehlschlag(gescheitert.grund, beginnen) : laedt();
  // `keyed` throws the old cards away when the module changes and builds new ones. For the same
  // module it updates them in place, so a redraw after a setting or a deletion does not need new
  // tabs.
  render(geladen ? keyed(modul.id, KARTEN[modul.id]?.() ?? nothing) : ohne, element('teile'));
}

/** The cards of another module get tabs of their own. */
function neuTeilen() {
  const karten = [...element('teile').querySelectorAll<HTMLElement>(':scope > .karte')];
  // A tab is named after the first 26 characters of its card's heading. Without one, the second
  // card becomes "Teil 2".
  const teile = karten.map((karte, i) => ({
    titel: karte.querySelector('h2')?.textContent?.slice(0, 26) || `Teil ${i + 1}`,
    teile: [karte],
  }));
  gruppen(element('details'), teile, element('teile'), `modul-${gewaehlt}`);
}

/**
 * `replaceState` adds no history entry and fires no `hashchange`, so the listener at the end does
 * not select the module a second time. The tabs come after the drawing because they need the new
 * cards.
 */
function waehlen(id: string) {
  gewaehlt = id;
  history.replaceState(history.state, '', `#${id}`);
  zeichnen();
  neuTeilen();
  element('liste')
    .querySelector('[aria-current]')
    ?.scrollIntoView({ block: 'nearest', inline: 'center' });
}

async function laden() {
  await nachKennung();
  // The requests run side by side. Loading the settings handles its own rejection, since otherwise
  // its failure would make `Promise.all` discard the other answers too.
  const [{ stats, status }, fotos, gruesse, einweg, info, feiern] = await Promise.all([
    quellen('stats', 'status'),
    holen<Foto[]>('/api/photos?feier=letzte'),
    holen<Gruss[]>('/api/guestbook'),
    holen<Kameraliste>('/api/einwegkameras'),
    holen<Boxinfo>('/api/info'),
    holen<Feierzahlen>('/api/feiern'),
    geraet.laden().then(
      () => {
        // Stays true from here on, so a later failure leaves the cards in place instead of
        // swapping them for the error.
        geladen = true;
      },
      (grund) => {
        gescheitert = { grund };
      },
    ),
  ]);
  // Pictures, greetings and cameras keep their last known value when an answer is missing, so one
  // failed request does not empty a card. `stats` and `status` are taken as they come. Of the
  // cameras only the number of sets is kept.
  stand = {
    stats,
    status,
    fotos: fotos ?? stand.fotos,
    gruesse: gruesse ?? stand.gruesse,
    einwegkameras: einweg?.sets?.length ?? stand.einwegkameras,
  };
  // `||` also keeps the present address when the box reports an empty one.
  basis = info?.base || basis;
  letzte = feiern?.letzte.name ?? letzte;
  zeichnen();
}

/**
 * Used for the first start and for trying again. The old failure is cleared before drawing, so
 * that the loading state shows instead of the error; the tabs wait until the cards are there.
 */
async function beginnen() {
  gescheitert = undefined;
  zeichnen();
  await laden();
  neuTeilen();
}

beginnen();
window.addEventListener('hashchange', () => waehlen(location.hash.slice(1)));
