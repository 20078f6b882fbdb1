/** Which template is in work, and its way to the box. */
import { eingabe, fragen } from '../../../cockpit/seite/dialog.ts';
import { meldung } from '../../../cockpit/seite/meldung.ts';
import { standSetzen } from '../../../cockpit/seite/speichern.ts';
import { grundVon } from '../../../seite/netz.ts';
import type { Vorlagenantwort } from '../../gemeinsam/antworten.ts';
import { vorlageNormieren } from '../../gemeinsam/normieren.ts';
import type { Layout, Vorlage } from '../../gemeinsam/vorlage.ts';
import { verwenden, werDruckt } from '../verwenden.ts';
import { type Entwurf, entwurfBehalten, entwurfVergessen } from './entwurf.ts';
import { schriftnamen } from './schriftwahl.ts';
import { api, editor, render } from './stand.ts';
import { defaultLayout, ebenenNummerieren } from './teile.ts';
import { beiAenderung, jetzt, kopie, neuBeginnen, type Stand } from './verlauf.ts';

/** Unsaved work by the template's id. */
export const offen = new Map<string, Entwurf>();

let gespeichert: Stand | undefined;

const GESPEICHERT = ['gut', 'Gespeichert ✓'] as const;
const UNGESPEICHERT = ['offen', 'Ungespeichert'] as const;

const gleich = (a: unknown, b: unknown): boolean => {
  if (a === b) return true;
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false;
  const felder = new Set([...Object.keys(a), ...Object.keys(b)]);
  return [...felder].every((f) => gleich(Reflect.get(a, f), Reflect.get(b, f)));
};

// Unsaved work

const RUHE_MS = 400;
let uhr: ReturnType<typeof setTimeout> | undefined;
/** This browser keeps nothing, so a closing tab asks first. */
let nurHier = false;

/** Puts what is unsaved where a closed tab cannot take it. */
async function entwurfSichern(): Promise<void> {
  clearTimeout(uhr);
  uhr = undefined;
  const stand = jetzt();
  const { id } = stand.tpl;
  if (gleich(stand, gespeichert)) {
    offen.delete(id);
    standSetzen(...GESPEICHERT);
    await entwurfVergessen(id).catch(() => {});
    return;
  }
  const neu = !offen.has(id);
  offen.set(id, { ...stand, zeit: Date.now() });
  if (neu) render();
  await entwurfBehalten(stand).catch(() => {
    nurHier = true;
  });
}

beiAenderung(() => {
  standSetzen(...UNGESPEICHERT);
  clearTimeout(uhr);
  uhr = setTimeout(entwurfSichern, RUHE_MS);
});
document.addEventListener('visibilitychange', () => {
  if (document.hidden && uhr) entwurfSichern();
});
window.addEventListener('beforeunload', (e) => {
  if (uhr) entwurfSichern();
  if (nurHier && offen.size > 0) e.preventDefault();
});

// Opening

/** A code from before there were kinds of codes shows in its fields what it leads to. */
function qrErgaenzen({ qr }: Layout): void {
  if (!qr || qr.kind) return;
  const { url = '' } = qr;
  if (!url) qr.kind = 'gallery';
  else {
    qr.kind = /^https?:/i.test(url) ? 'url' : 'text';
    qr.fields = { [qr.kind]: url };
  }
}

/** The state in which a stored template is edited. */
function standVon(vorlage: Vorlage): Stand {
  const { layout, ...tpl } = kopie(vorlage);
  const da = layout ?? defaultLayout(vorlage);
  qrErgaenzen(da);
  return {
    tpl,
    layout: { ...da, images: da.images ?? [], qr: da.qr ?? null, extras: da.extras ?? [] },
  };
}

/** Opens a template, with what was left unsaved of it. */
export function selectTemplate(vorlage: Vorlage): void {
  if (uhr) entwurfSichern();
  const entwurf = offen.get(vorlage.id);
  neuBeginnen(standVon(vorlage));
  ebenenNummerieren();
  gespeichert = editor.TEMPLATES.some(({ id }) => id === vorlage.id) ? jetzt() : undefined;
  if (!entwurf) {
    const [stand, text] = gespeichert ? GESPEICHERT : UNGESPEICHERT;
    standSetzen(stand, text);
    return;
  }
  const { tpl, layout } = kopie(entwurf);
  neuBeginnen({ tpl, layout }, gespeichert);
  standSetzen(...UNGESPEICHERT);
  meldung(
    gespeichert
      ? 'Deine ungespeicherten Änderungen sind wieder da. ↶ führt zum gespeicherten Stand.'
      : 'Deine ungespeicherte Vorlage ist wieder da.',
  );
}

/** Opens a sheet of one's own; it gets its name with the first saving. */
export function neueVorlage(
  kind: Vorlage['kind'],
  wie: object = { title: '{event}', line1: '{date}' },
): void {
  const neu = vorlageNormieren({ ...wie, name: 'Neu', kind, id: '' }, schriftnamen());
  if (neu) selectTemplate({ ...neu, name: '' });
}

/** Forgets what is unsaved of the template in work. */
export async function verwerfen(): Promise<void> {
  const { id } = editor.tpl;
  const text = 'Was seit dem letzten Speichern entstanden ist, geht verloren.';
  if (!(await fragen({ titel: 'Ungespeichertes verwerfen?', text, ja: 'Verwerfen' }))) {
    render();
    return;
  }
  clearTimeout(uhr);
  uhr = undefined;
  offen.delete(id);
  await entwurfVergessen(id).catch(() => {});
  const da = editor.TEMPLATES.find((vorlage) => vorlage.id === id) ?? editor.TEMPLATES[0];
  if (da) selectTemplate(da);
  else neueVorlage('single');
}

// Saving

/** The template as the box gets it. */
function sendung(): Vorlage {
  const { tpl, layout } = jetzt();
  // The box calls an empty title by its own name; without its line it isn't printed.
  if (!tpl.title) delete layout.texts.title;
  const { shots: _, ...rest } = tpl;
  return { ...rest, layout, ...(tpl.kind === 'strip' && { shots: layout.cells.length }) };
}

/** What the box left out of what it was sent. */
function verloren(gesendet: Vorlage, da: Vorlage): string[] {
  const bilder = (v: Vorlage) => v.layout?.images.length ?? 0;
  return [
    gesendet.bgImage && !da.bgImage ? 'das Hintergrundbild' : '',
    gesendet.overlay && !da.overlay ? 'die aufgelegte Vorlage' : '',
    bilder(da) < bilder(gesendet) ? 'ein Bild' : '',
    gesendet.layout?.qr?.url !== da.layout?.qr?.url ? 'ein Teil des QR-Inhalts' : '',
  ].filter(Boolean);
}

let laeuft = false;

/** Saves the template in work, and makes it the one that prints if asked to. */
export async function saveTpl(aktivieren = false): Promise<void> {
  if (laeuft) return;
  laeuft = true;
  try {
    await speichern(aktivieren);
  } catch (fehler) {
    standSetzen('fehler', 'Nicht gespeichert');
    meldung(grundVon(fehler) || 'Fehler', 'fehler');
  } finally {
    laeuft = false;
  }
}

/** Somebody opened another template meanwhile: of this one, only what was sent is done with. */
async function erledigt(id: string, gesendet: Stand): Promise<void> {
  const { tpl, layout } = offen.get(id) ?? {};
  if (gleich({ tpl, layout }, gesendet)) {
    offen.delete(id);
    await entwurfVergessen(id).catch(() => {});
  }
  const fertig = gespeichert && !offen.has(editor.tpl.id);
  const [art, text] = fertig ? GESPEICHERT : UNGESPEICHERT;
  standSetzen(art, text);
}

async function speichern(aktivieren: boolean): Promise<void> {
  const { tpl } = editor;
  if (!tpl.name) {
    const name = await eingabe({ titel: 'Wie soll die Vorlage heißen?', ja: 'Speichern' });
    if (!name) return;
    tpl.name = name;
  }
  const feier = aktivieren ? await werDruckt(tpl.name, { netz: api }) : null;
  if (aktivieren && feier === null) return;
  const [gesendet, stand] = [sendung(), jetzt()];
  standSetzen('laeuft', 'Speichert …');
  const antwort = await api('/api/templates', 'POST', gesendet);
  const { template } = antwort as Vorlagenantwort;
  const platz = editor.TEMPLATES.findIndex(({ id }) => id === template.id);
  editor.TEMPLATES =
    platz < 0
      ? [...editor.TEMPLATES, template]
      : editor.TEMPLATES.map((t, i) => (i === platz ? template : t));
  if (editor.tpl.id === template.id) {
    gespeichert = stand;
    await entwurfSichern();
  } else await erledigt(template.id, stand);
  render();

  const fehlt = verloren(gesendet, template);
  let gut = 'Layout gespeichert';
  if (feier !== null) {
    try {
      const sofort = 'Layout gespeichert & live an die Booth gepusht';
      gut = (await verwenden(template, feier, sofort, api)).text;
    } catch (fehler) {
      meldung(`Gespeichert, aber nicht aktiviert: ${grundVon(fehler)}`, 'fehler');
      return;
    }
  }
  if (fehlt.length > 0) {
    meldung(`Gespeichert, aber zu groß für die Box war ${fehlt.join(' und ')}.`, 'fehler');
  } else meldung(gut);
}
