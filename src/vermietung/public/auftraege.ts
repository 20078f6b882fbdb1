/** The orders console: the whole rental trade on one page, with a module for each of its tabs. */
import { render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { laedt } from '../../cockpit/seite/flaechen.ts';
import { solangeSichtbar } from '../../cockpit/seite/frisch.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { antwortfolge } from '../../seite/antwortfolge.ts';
import { bau, element } from '../../seite/bau.ts';
import { horchen } from '../../seite/horchen.ts';
import { senden } from '../../seite/netz.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import { ablauf } from '../seite/auftraege/ablauf.ts';
import { artikel } from '../seite/auftraege/artikel.ts';
import { brett } from '../seite/auftraege/brett.ts';
import { kalender } from '../seite/auftraege/kalender.ts';
import type { Konsole, Lage, Tafel } from '../seite/auftraege/konsole.ts';
import { auftraegeLesen, katalogLesen, umfeldLesen } from '../seite/auftraege/laden.ts';
import { links } from '../seite/auftraege/links.ts';
import { pakete } from '../seite/auftraege/pakete.ts';
import { vorgaenge } from '../seite/auftraege/vorgaenge.ts';

HuelleCockpit({
  titel: 'Aufträge & Kunden',
  aktionenHtml:
    '<a class="knopf knopf--still" href="/webseiten-editor.html">Webseite gestalten</a><a class="knopf knopf--umriss" href="/vermietseite.html" target="_blank" rel="noopener">Vermietseite öffnen</a>',
});

/** The tabs in their order: name in the address, title, content. */
const REITER: readonly (readonly [string, string, (konsole: Konsole) => Tafel])[] = [
  ['auftraege', 'Aufträge', brett],
  ['kalender', 'Kalender', kalender],
  ['pakete', 'Pakete', pakete],
  ['artikel', 'Artikel', artikel],
  ['ablauf', 'Ablauf & Vorlage', ablauf],
  ['links', 'Links', links],
];

/** The box tells at once what is new; this is for what it cannot tell, such as a day that ends. */
const TAKT_MS = 60_000;

const lage: Lage = {
  buchungen: [],
  anfragen: [],
  pakete: [],
  artikel: [],
  katalogDa: false,
  gesperrt: [],
  basis: location.origin,
  nurImWlan: true,
  erreichbar: true,
  marke: null,
  links: [],
};
let geladen = false;
let offen = 0;
/** The day of the last drawing: how far away a party is depends on it. */
let gezeichnetAm = '';

function zeichnen() {
  gezeichnetAm = tagVon();
  const [ort, tafel] = [orte[offen], tafeln[offen]];
  if (ort && tafel) render(geladen ? tafel.zeigen() : laedt(), ort);
}

const neueFrage = antwortfolge();
/** Mails to customers name the account and the business as another device has just changed them. */
async function umfeldAuffrischen() {
  const zaehlt = neueFrage();
  const umfeld = await umfeldLesen();
  if (!zaehlt()) return;
  Object.assign(lage, umfeld);
  zeichnen();
}

async function laden() {
  // Without the operator's key somebody is asked for it here, and the rest needs it too.
  await neuLesen(alsBetreiber);
  Object.assign(lage, await umfeldLesen());
  geladen = true;
  zeichnen();
  tafeln[offen]?.geoeffnet?.();
}

const stelle = (name: string) => REITER.findIndex(([id]) => id === name);
const oeffnen = (name: string) => {
  const n = stelle(name);
  if (n < 0) return;
  gewaehlt(n);
  zeigen(n);
};

const konsole: Konsole = { lage, vorgaenge: vorgaenge(zeichnen), laden, zeichnen, oeffnen };
const tafeln = REITER.map(([, , tafel]) => tafel(konsole));

const knoepfe = REITER.map(([id, titel]) =>
  bau(
    'button',
    { type: 'button', role: 'tab', id: `reiter-${id}`, 'aria-controls': `tafel-${id}` },
    titel,
  ),
);
const orte = REITER.map(([id]) =>
  bau('section', { id: `tafel-${id}`, role: 'tabpanel', 'aria-labelledby': `reiter-${id}` }),
);
element('reiter').append(...knoepfe);
element('tafeln').append(...orte);

function gewaehlt(n: number) {
  try {
    history.replaceState(history.state, '', `#${REITER[n]?.[0]}`);
  } catch {
    // The tab opens all the same.
  }
}
const zeigen = reiterVerbinden(
  knoepfe,
  (n) => {
    offen = n;
    konsole.vorgaenge.entschaerfen();
    nurTafel(orte, n);
    zeichnen();
    if (geladen) tafeln[n]?.geoeffnet?.();
  },
  gewaehlt,
);

/**
 * The records as the box has them by now. One that is still the same stays itself, with all that hangs
 * on it, and so does one that somebody works on or has not stored yet: there, a price that another
 * device has changed must not go back with the next save.
 */
function abgeglichen<T extends { id: string }>(bisher: readonly T[], neu: readonly T[]): T[] {
  const haelt = (satz: T) => !satz.id || tafeln.some((tafel) => tafel.inArbeit?.(satz));
  const geworden = (n: T): T => {
    const b = bisher.find(({ id }) => id === n.id);
    if (!b || inhaltGleich(b, n)) return b ?? n;
    if (!haelt(b)) return n;
    for (const tafel of tafeln) tafel.nachfuehren?.(b, n);
    return b;
  };
  return [
    ...neu.map(geworden),
    ...bisher.filter((b) => haelt(b) && !neu.some(({ id }) => id === b.id)),
  ];
}

async function neuLesen(frage: typeof senden): Promise<void> {
  const stand = () => {
    const { anfragen, artikel, buchungen, fehler, gesperrt, katalogDa, pakete } = lage;
    return JSON.stringify([buchungen, anfragen, gesperrt, pakete, artikel, !fehler, katalogDa]);
  };
  const vorher = stand();
  const auftraege = await auftraegeLesen(frage);
  // Without the operator's key the box tells only what customers see, and that is not all there is.
  const katalog = auftraege.fehler ? undefined : await katalogLesen();
  // The page changed something of it in the meantime, and this answer may be the older one.
  if (stand() !== vorher) return neuLesen(frage);
  Object.assign(lage, auftraege);
  if (katalog) {
    lage.pakete = abgeglichen(lage.pakete, katalog.pakete);
    lage.artikel = abgeglichen(lage.artikel, katalog.artikel);
    lage.katalogDa = true;
  }
  if (stand() !== vorher || gezeichnetAm !== tagVon()) zeichnen();
}
/** What is new, here or on another device, appears by itself. */
const auffrischen = () => neuLesen(senden);

const ausAdresse = () => Math.max(0, stelle(location.hash.slice(1)));
zeigen(ausAdresse());
window.addEventListener('hashchange', () => zeigen(ausAdresse()));
window.addEventListener('beforeunload', (e) => {
  if (!tafeln.some((tafel) => tafel.ungespeichert?.())) return;
  e.preventDefault();
  e.returnValue = true; // what older browsers go by
});

laden().then(() => {
  solangeSichtbar(TAKT_MS, auffrischen);
  // Greeted again, it may have missed something.
  const vonVorn = () => Promise.all([auffrischen(), umfeldAuffrischen()]);
  horchen('auftraege', { auftraege: auffrischen, hello: vonVorn, settings: umfeldAuffrischen });
});
