/** Whether this box is ready for the evening: what is open comes first, each with its way out. */
import { html, nothing, type TemplateResult } from 'lit-html';
import { zeile, zustand } from '../../cockpit/seite/flaechen.ts';
import type { Quellen } from '../../cockpit/seite/mitdenken/quellen.ts';
import { zeichen } from '../../cockpit/seite/symbole.ts';
import { EVENTNAME } from '../../cockpit/seite/wege.ts';
import type { GeleseneSettings } from '../../einstellungen/gemeinsam/antworten.ts';
import { vergebenerName } from '../../gemeinsam/eventname.ts';

/**
 * The title is more than a heading: `pruefpunkte` finds the way out of the box's own checks by it,
 * and `bereitschaft` uses it to hide a good point whose namesake is open. Renaming one breaks
 * these matches without an error.
 */
export interface Punkt {
  gut: boolean;
  titel: string;
  text: string;
  /** The page where it is mended. */
  behebenAuf?: string | undefined;
}

/**
 * The status may carry settings of its own, which stand in when `s` is missing.
 */
export type Boxlage = Pick<Quellen, 's' | 'pruefung' | 'kamera'> & {
  status: (NonNullable<Quellen['status']> & { settings?: GeleseneSettings }) | null;
};

/**
 * Any source but `dslr` counts as good without being tested, since the browser asks for the webcam
 * by itself. A DSLR needs an explicit `true`: while no camera state is there, the point is open.
 * An empty `hinweis` falls through to the general text as well.
 */
function kamera(s: GeleseneSettings, { kamera }: Boxlage): Punkt {
  if (s.kamera?.quelle !== 'dslr') {
    const text = 'Webcam — die Freigabe fragt der Browser beim ersten Start der Booth-Seite.';
    return { titel: 'Kamera', gut: true, text };
  }
  const gut = kamera?.erreichbar === true;
  return {
    titel: 'Spiegelreflex',
    gut,
    text: gut ? 'über digiCamControl erreichbar' : kamera?.hinweis || 'nicht erreichbar',
    behebenAuf: '/einstellungen.html',
  };
}

const drucker = ({ printer }: GeleseneSettings): Punkt => ({
  titel: 'Drucker',
  gut: Boolean(printer),
  text: printer ? `„${printer}“ ist gewählt` : 'Drucken ist an, aber kein Drucker gewählt',
  behebenAuf: '/einstellungen.html#druck',
});

/**
 * The name inside `_event` goes first; if it is empty or missing, `eventName` is taken. An empty
 * answer from `vergebenerName` is what makes the point open.
 */
function eventname({ _event, eventName }: GeleseneSettings): Punkt {
  const name = vergebenerName(_event?.name || eventName);
  return {
    titel: 'Event-Name',
    gut: name !== '',
    text: name ? `„${name}“` : 'Noch der Vorgabename — Gäste sehen ihn auf Druck und Galerie.',
    behebenAuf: EVENTNAME,
  };
}

/**
 * One active template is enough. If both kinds are active, the text shows the single one.
 */
function druckvorlage({ active }: GeleseneSettings): Punkt {
  const id = active?.single || active?.strip;
  return {
    titel: 'Druckvorlage',
    gut: Boolean(id),
    text: id ? `aktiv: ${id}` : 'keine Vorlage aktiv',
    behebenAuf: '/layout-editor.html',
  };
}

/** A full disk holds the pictures of old parties. */
const AUFRAEUMEN: Readonly<Record<string, string>> = { Speicherplatz: '/projekte.html' };

/** Without its result nobody knows what the box itself would complain of. */
const UNGEPRUEFT: Punkt = {
  titel: 'Selbstprüfung',
  gut: false,
  text: 'Ihr Ergebnis ist gerade nicht abrufbar. Die Seite fragt gleich noch einmal.',
};

/** Null when the box tells nothing of its settings: then nobody can say whether it is ready. */
export function pruefpunkte(lage: Boxlage): Punkt[] | null {
  const s = lage.s ?? lage.status?.settings;
  if (!s) return null;
  const neu = lage.status?.neueVersion;
  // Only an explicit `false` drops the printer point; with `printing` missing, a printer is still
  // asked for.
  const eingestellt = [
    kamera(s, lage),
    ...(s.printing === false ? [] : [drucker(s)]),
    eventname(s),
    druckvorlage(s),
  ];
  // The box's own checks bring no link, so one is looked up by title. „Speicherplatz“ leads to
  // `/projekte.html`, „Drucker“ borrows `/einstellungen.html#druck` from the settings point. With
  // printing off that point is absent, and the check stays without a link.
  const eigene = (lage.pruefung?.punkte ?? []).map(({ name: titel, gut, text }) => ({
    titel,
    gut,
    text,
    // A printer that is missing is mended where it was chosen.
    behebenAuf: AUFRAEUMEN[titel] ?? eingestellt.find((punkt) => punkt.titel === titel)?.behebenAuf,
  }));
  // An empty list of own checks is treated like a missing one. A title may appear twice here, once
  // from the box and once from the settings; `bereitschaft` sorts that out.
  return [
    ...(eigene.length > 0 ? eigene : [UNGEPRUEFT]),
    ...eingestellt,
    ...(neu
      ? [
          {
            titel: 'Update',
            gut: false,
            text: `Version ${neu.version} liegt bereit.`,
            behebenAuf: '/lizenz-verwaltung.html',
          },
        ]
      : []),
  ];
}

const kopf = (symbol: unknown, titel: string, text: string, stand: unknown = nothing) =>
  html`<div class="bereitkopf">${symbol}<div><h2>${titel}</h2><p>${text}</p></div>${stand}</div>`;

const TITEL = 'Bereit für heute Abend?';

export const wirdGeprueft = () => kopf('?', TITEL, 'Die Box wird geprüft …');

const offenerPunkt = ({ titel, text, behebenAuf }: Punkt) =>
  zeile(
    titel,
    text,
    html`${zustand('warn', 'fehlt')}
      ${behebenAuf ? html`<a class="knopf knopf--haupt" href=${behebenAuf}>Beheben</a>` : nothing}`,
  );

/**
 * Null means that the settings are unknown, which is not the same as an empty list: it gets the
 * message that the box doesn't answer.
 */
export function bereitschaft(punkte: readonly Punkt[] | null): TemplateResult {
  if (!punkte) {
    const rat = 'Läuft sie noch? Sonst am Rechner der Box neu starten.';
    return kopf(
      zeichen('warn'),
      'Diese Box antwortet nicht',
      rat,
      zustand('fehler', 'keine Antwort'),
    );
  }
  const offen = punkte.filter(({ gut }) => !gut);
  // A printer can be chosen and still fail the box's own check. Then „Drucker“ stands among the
  // open points and must not be ticked off below as well.
  const gute = punkte.filter(
    ({ gut, titel }) => gut && !offen.some((punkt) => punkt.titel === titel),
  );
  // With nothing open, `worte` goes unused, and `gute` holds the same points as `punkte`, so the
  // number in the heading matches the ticks.
  const n = offen.length;
  const wer = n === 1 ? 'Ein Punkt braucht noch dich.' : `${n} Punkte brauchen noch dich.`;
  const hin =
    n === 1 ? 'Der Knopf rechts führt direkt hin.' : 'Die Knöpfe rechts führen direkt hin.';
  // A folder that takes no files, say, is mended on no page.
  const worte = offen.every(({ behebenAuf }) => behebenAuf) ? `${wer} ${hin}` : wer;
  return html`${
    n === 0
      ? kopf(
          zeichen('haken'),
          TITEL,
          `Alle ${punkte.length} Prüfpunkte sind in Ordnung.`,
          zustand('gut', 'Bereit'),
        )
      : kopf(zeichen('warn'), TITEL, worte, zustand('warn', `${n} offen`))
  }
    ${n > 0 ? html`<div>${offen.map(offenerPunkt)}</div>` : nothing}
    <p class="haken">${gute.map(({ titel, text }) => html`<span title=${text}>${titel}</span>`)}</p>`;
}
