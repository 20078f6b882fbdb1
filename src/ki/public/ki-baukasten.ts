/** The operator sets up AI portraits: what guests read, the styles to choose from, the quota of an event. */
import { html, render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { entwurf } from '../../cockpit/seite/entwurf.ts';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { einstellungen, uebertragen } from '../../cockpit/seite/speichern.ts';
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { element } from '../../seite/bau.ts';
import { danach } from '../../seite/bereit.ts';
import { Abgelehnt, grundVon, holen } from '../../seite/netz.ts';
import type { KiStand } from '../gemeinsam/portraet.ts';
import { dienstkarte, gaestekarte, kontingentkarte } from '../seite/baukasten/karten.ts';
import type { Lage } from '../seite/baukasten/lage.ts';
import type { Stile } from '../seite/baukasten/stil.ts';
import { stilkarte } from '../seite/baukasten/stilkarte.ts';

HuelleCockpit({ titel: 'KI-Porträt einrichten', beiwerk: 'Stile, Kontingent, Kennzeichnung' });

/** Good news covers what lies below it no longer than it takes to read. */
const GUTES_MS = 6000;

/**
 * The draft may call zeichnen before anything is loaded; the check of geladen there makes that
 * harmless.
 */
const geraet = entwurf(zeichnen, { sichern: (teil) => uebertragen(teil) });
/**
 * Stays undefined until the box has named its styles, which differs from an empty list.
 */
let stile: Stile | undefined;
let stand: KiStand | null | undefined;
let geladen = false;

/**
 * Built anew at each call, since stile and stand are replaced rather than changed; a Lage that is
 * kept goes stale.
 */
const lage = (): Lage => ({ geraet, stile, frischeStile, stand, zeichnen, melden, sichern });
const bau = stilkarte(lage);

function melden(text: string, art = 'gut') {
  const status = element('status');
  status.className = `hinweis hinweis--${art}`;
  status.textContent = text;
  // The text is cleared after the delay for good news alone; an error stays until another message
  // replaces it.
  danach(status, GUTES_MS, () => {
    if (art === 'gut') status.textContent = '';
  });
}

function ablehnungsgrund(fehler: unknown): string {
  if (!(fehler instanceof Abgelehnt)) return grundVon(fehler);
  const { message, status } = fehler;
  if (status === 401) return 'Nur direkt an der Box oder mit Lizenz-Schlüssel.';
  // A message that merely repeats the status, such as "HTTP 500", becomes "Fehler 500"; anything
  // else is the box's own sentence.
  return message === `HTTP ${status}` ? `Fehler ${status}` : message;
}

async function sichern(orte: readonly string[], erfolg = 'Gespeichert') {
  try {
    // Saves just the named places; other changes in the draft stay unsaved.
    await geraet.speichern((ort) => orte.includes(ort));
    await stileLesen();
    melden(erfolg);
    // Not awaited: this knocks at the service, and the success of saving should not wait for that.
    standLesen();
    return true;
  } catch (fehler) {
    melden(ablehnungsgrund(fehler), 'fehler');
    return false;
  }
}

/** Only what the box itself told: a list made up here would be stored over the operator's own. */
async function stileLesen() {
  const {
    aiArt,
    kiDienst,
  }: { aiArt?: Partial<Settings['aiArt']>; kiDienst?: Settings['kiDienst'] } =
    await einstellungen();
  stile = aiArt?.stile && { stile: aiArt.stile, bausteine: kiDienst?.bausteine ?? {} };
  zeichnen();
}

/**
 * Reloads the draft before the styles and returns undefined on failure, so that a caller does not
 * build on an outdated list.
 */
async function frischeStile() {
  try {
    await geraet.laden();
    await stileLesen();
    return stile;
  } catch (fehler) {
    melden(ablehnungsgrund(fehler), 'fehler');
    return undefined;
  }
}

async function standLesen() {
  stand = await holen<KiStand>('/api/ki/stand?pruefen=1');
  zeichnen();
}

function zeichnen() {
  // standLesen starts together with laden and may finish first; without this check it would draw
  // cards over the loading notice or an error.
  if (!geladen) return;
  const jetzt = lage();
  render(
    html`<div class="raster">${dienstkarte(jetzt)}${gaestekarte(jetzt)}</div>
      ${bau.karte()}${kontingentkarte(jetzt)}`,
    element('karten'),
  );
}

async function laden() {
  render(laedt(), element('karten'));
  try {
    await geraet.laden();
  } catch (fehler) {
    render(fehlschlag(fehler, laden), element('karten'));
    return;
  }
  // Has to be set before stileLesen, whose drawing would otherwise be skipped.
  geladen = true;
  await stileLesen();
  bau.oeffnen(stile?.stile[0]?.name);
}

laden();
standLesen();
