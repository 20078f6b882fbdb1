// The screen designer: texts and logos over four screens of the booth.

import { html, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { fragen } from '../../cockpit/seite/dialog.ts';
import { entwurf } from '../../cockpit/seite/entwurf.ts';
import { feierhinweis } from '../../cockpit/seite/feierhinweis.ts';
import { wahlknoepfe } from '../../cockpit/seite/felder.ts';
import { fehlschlag } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import {
  einstellungen,
  geraetLesen,
  standSetzen,
  uebertragen,
} from '../../cockpit/seite/speichern.ts';
import { zeichen } from '../../cockpit/seite/symbole.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { geaendert, inhaltGleich } from '../../gemeinsam/vergleich.ts';
import { element } from '../../seite/bau.ts';
import { gemerkt, merken } from '../../seite/gemerkt.ts';
import { gibtEs, grundVon, holen } from '../../seite/netz.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import { SCHIRME, SCHIRMNAMEN, type Schirmname } from '../gemeinsam/gestaltung.ts';
import { buehneStarten, formatSetzen } from '../seite/designer/buehne.ts';
import { EINSTELLUNGEN } from '../seite/designer/schalter.ts';
import { werte } from '../seite/designer/seitenfeld.ts';
import {
  aendern,
  designer,
  designVon,
  type Entwuerfe,
  entwuerfeAus,
  ersetzen,
  rueckgaengig,
  schirmWaehlen,
  schritte,
  uebernehmen,
  wiederholen,
  zeichnen,
  zeigtStand,
} from '../seite/designer/stand.ts';

HuelleCockpit({ titel: 'Bildschirm-Designer', beiwerk: 'Was Gäste an der Booth sehen' });

// Saving

/** Work that is not live yet, with the designs that it began from. */
const ABLAGE = 'vl-bildschirm-entwurf';
/**
 * The designs that are live, as JSON text, and empty until beginnen has read them. Comparing
 * against it tells whether there is open work, and parsing it gives a fresh copy to go back to.
 */
let gespeichert = '';
/** The same as the box answered it. */
let vonBox: Partial<Settings> = {};

const designs = () =>
  Object.fromEntries(SCHIRMNAMEN.map((name) => [name, designVon(name)])) as Settings['bildschirme'];

/**
 * Sends a part of the settings and reports the outcome in the status and as a message. The error
 * is thrown again, so that a caller does not go on as if it were saved.
 */
async function sichern(teil: object, erfolg: string) {
  standSetzen('laeuft', 'Speichert …');
  try {
    const antwort = await uebertragen(teil);
    standSetzen('gut', 'Gespeichert ✓');
    meldung(erfolg);
    return antwort;
  } catch (fehler) {
    standSetzen('fehler', 'Nicht gespeichert');
    meldung(`Speichern fehlgeschlagen. ${grundVon(fehler)}`, 'fehler');
    throw fehler;
  }
}

/** All screens are sent together: those that nobody touched here go as a colleague has left them since. */
async function nachziehen(): Promise<void> {
  // A merge of three states: what the box has now, what it had at the last reading or saving, and
  // what stands here. Only screens that changed on the box and not here are taken over. If the
  // start screen was changed in both places, the one from here stays and is sent.
  const jetzt = entwuerfeAus(await geraetLesen());
  const hier = geaendert(designer.entwuerfe, JSON.parse(gespeichert));
  const dort = Object.entries(geaendert(jetzt, entwuerfeAus(vonBox)));
  uebernehmen(Object.fromEntries(dort.filter(([name]) => !Object.hasOwn(hier, name))));
}

async function live(): Promise<void> {
  standSetzen('laeuft', 'Speichert …');
  // Without an answer, the saving tells it.
  await nachziehen().catch(() => {});
  // Built after nachziehen, so that it contains a colleague's newer screens and does not overwrite
  // them with old ones.
  const bildschirme = designs();
  // Taken before the request: whatever is changed while it runs differs from this text and goes on
  // counting as not live.
  const stand = JSON.stringify(designer.entwuerfe);
  const { settings } = await sichern(
    { bildschirme, front: bildschirme.attract },
    'Gestaltung ist live auf der Booth.',
  );
  // Only a successful saving gets here, since sichern throws otherwise; after a failure the work
  // stays open.
  gespeichert = stand;
  vonBox = settings ?? vonBox;
  zeichnen();
  // A running party can bring screens of its own; the booth then goes on showing those.
  const gilt = await holen<Settings>('/api/settings');
  // No warning comes when the settings cannot be read, as there is then nothing to compare.
  if (gilt && !inhaltGleich(gilt.bildschirme, settings?.bildschirme)) {
    meldung('Gespeichert. Die laufende Feier zeigt aber ihre eigenen Bildschirme.', 'warn');
  }
}

/** The screens that were designed here and are not live yet, as a party takes them. */
function neueSchirme() {
  // Compares with the live designs and names only the screens that differ. With no difference the
  // answer is an empty object without werte.
  const namen = Object.keys(geaendert(designer.entwuerfe, JSON.parse(gespeichert)));
  if (namen.length === 0) return {};
  const bildschirme = Object.fromEntries(
    namen.map((name) => [name, designVon(name as Schirmname)]),
  );
  // The start screen is also sent as front, as in live, but only if it is among the changed ones.
  // The test is against undefined, so a design of null would go along as well.
  const { attract: front } = bildschirme;
  return { werte: { bildschirme, ...(front !== undefined && { front }) } };
}

zeigtStand(() =>
  render(
    feierhinweis(['bildschirme', 'front'], {
      offen: neueSchirme,
      // Goes back to the designs that are live. Parsing the text anew gives objects that later
      // changes here do not share with an earlier copy.
      danach: () => ersetzen(JSON.parse(gespeichert)),
    }),
    element('feier'),
  ),
);

// The screens

function schirmknopf(name: Schirmname) {
  const { name: titel, symbol } = SCHIRME[name];
  // A missing design and an empty one both count as the built-in look.
  const anzahl = designer.entwuerfe[name]?.length;
  return html`<button type="button" aria-pressed=${name === designer.schirm}
    @click=${() => schirmWaehlen(name)}>${zeichen(symbol)}
    <span><b>${titel}</b><small>${anzahl ? `${anzahl} Element(e) gestaltet` : 'Eingebaute Vorgabe'}</small></span>
  </button>`;
}

async function zurVorgabe(): Promise<void> {
  const { name } = SCHIRME[designer.schirm];
  const titel = `„${name}" auf die eingebaute Gestaltung zurücksetzen?`;
  if (!(await fragen({ titel, ja: 'Zurücksetzen' }))) return;
  // This changes only the draft; the booth keeps its look until live has run.
  aendern(null, -1);
  meldung('Zurückgesetzt. Zum Übernehmen noch „Live auf die Booth" drücken.');
}

zeigtStand(() => {
  const { zurueck, vor } = schritte();
  element<HTMLButtonElement>('zurueck').disabled = zurueck === 0;
  element<HTMLButtonElement>('vor').disabled = vor === 0;
  render(SCHIRMNAMEN.map(schirmknopf), element('schirme'));
  const jetzt = JSON.stringify(designer.entwuerfe);
  // While gespeichert is empty nothing has been read yet, and that must not show as open work.
  const offen = gespeichert !== '' && jetzt !== gespeichert;
  if (offen) standSetzen('offen', 'Noch nicht live');
  // The draft is stored with the designs it began from, so that beginnen can tell whether it still
  // fits. As soon as nothing is open, the stored draft is cleared.
  merken(ABLAGE, offen ? { von: gespeichert, entwuerfe: designer.entwuerfe } : null);
});

// The switches

const geraet = entwurf(schalterZeichnen, {
  selbst: true,
  // An empty part is answered with ok straight away, without a request or a message.
  sichern: async (teil) =>
    Object.keys(teil).length > 0 ? sichern(teil, 'Gespeichert.') : { ok: true },
});

function schalterZeichnen(): void {
  render(
    html`<section>${feierhinweis(EINSTELLUNGEN[designer.schirm].map(({ ort }) => ort))}${geraet.felder(EINSTELLUNGEN[designer.schirm])}</section>`,
    element('tafel-einstellungen'),
  );
}
// The switches belong to the chosen screen, so they are drawn anew whenever the state is shown.
zeigtStand(schalterZeichnen);

/**
 * The panels stand in the same order as the tabs below, since a tab's number picks its panel. The
 * closing call with 0 opens the first one.
 */
const tafeln = [element('tafel-gestaltung'), element('tafel-einstellungen')];
reiterVerbinden([element('reiter-gestaltung'), element('reiter-einstellungen')], (n) =>
  nurTafel(tafeln, n),
)(0);

// The row of tools at the top

const FORMATE = [
  [false, 'Quer 16:9'],
  [true, 'Hoch 9:16'],
] as const;

/**
 * Hands itself to the buttons as their action, so each choice redraws them with the new one
 * pressed and sets the stage to 1920 by 1080 or the reverse.
 */
function formatZeigen(hoch: boolean): void {
  render(wahlknoepfe<boolean>(FORMATE, hoch, formatZeigen), element('format'));
  element('hochkant').hidden = !hoch;
  if (hoch) formatSetzen(1080, 1920);
  else formatSetzen(1920, 1080);
}
formatZeigen(false);

const KNOEPFE: Record<string, () => unknown> = {
  zurueck: rueckgaengig,
  vor: wiederholen,
  vorgabe: zurVorgabe,
  // A failed saving has already been reported by sichern; the catch only keeps the rejection from
  // going unhandled.
  live: () => live().catch(() => {}),
};
for (const [id, tun] of Object.entries(KNOEPFE)) element(id).addEventListener('click', tun);
window.addEventListener('keydown', (e) => {
  if (!(e.ctrlKey || e.metaKey) || e.key.toLowerCase() !== 's') return;
  e.preventDefault();
  // Goes through the button and not to live directly: a click on a disabled button does nothing,
  // so the shortcut is locked as long as the button is.
  element('live').click();
});

gibtEs('/willkommen-editor.html').then((da) => {
  element('neuer-editor').hidden = !da;
});

// Start

/** Until the designs are read there is nothing to put in their place. */
async function beginnen(): Promise<void> {
  try {
    await geraet.laden();
  } catch (fehler) {
    // The designs stay unread and the two buttons are not released; beginnen is handed over as the
    // way to try again.
    render(fehlschlag(fehler, beginnen), element('schirme'));
    return;
  }
  const s = await einstellungen();
  werte.event = s.eventName || 'Event';
  werte.tagline = s.tagline ?? '';
  designer.entwuerfe = entwuerfeAus(s);
  // Set from the box's designs before a stored draft is put in, so that the draft shows as not
  // live.
  gespeichert = JSON.stringify(designer.entwuerfe);
  vonBox = s;
  for (const id of ['vorgabe', 'live']) element<HTMLButtonElement>(id).disabled = false;
  // Must be read before zeichnen, because showing the state writes this store anew.
  const offen = gemerkt<{ von: string; entwuerfe: Entwuerfe }>(ABLAGE);
  // The draft returns only if the live designs are still those it began from. If somebody has
  // saved other ones since, it is not put over them.
  if (offen?.von === gespeichert) {
    designer.entwuerfe = offen.entwuerfe;
    meldung('Deine letzte Gestaltung ist wieder da. Sie ist noch nicht live.');
  }
  zeichnen();
  buehneStarten();
}

beginnen();
