/*
 * Fills the statistics page on load with key figures, shots per day, a bar for each kind and shots
 * per hour. The box's counters and the photos of all parties are requested together, and no figure
 * is drawn until both have arrived. The drawing functions shape what they are handed and keep no
 * state between runs.
 */
import { html, render } from 'lit-html';
import { MODUS_NAMEN } from '../../booth/gemeinsam/arten.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Statistikantwort, Tageszahlen } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { senden } from '../../seite/netz.ts';
import { fehlschlag } from '../seite/flaechen.ts';
import { aufnahmenVon, zahlVon } from '../seite/mitdenken/lage.ts';
import { saeulen } from '../seite/saeulen.ts';
import { alsBetreiber } from '../seite/schluessel.ts';
import { zeichen } from '../seite/symbole.ts';
import { zahl } from '../seite/worte.ts';

/**
 * Shown name, key in the totals and symbol. The order here is the order of the bars.
 */
const MODI = [
  [MODUS_NAMEN.photo, 'photo', 'kamera'],
  [MODUS_NAMEN.strip, 'strip', 'streifen'],
  [MODUS_NAMEN.boomerang, 'boomerang', 'boomerang'],
  [MODUS_NAMEN.video, 'video', 'video'],
  ['Gäste', 'guest', 'selfie'],
] as const;
/** Even an empty bar can be seen. */
const MINDESTENS = 6;

function kennzahlen({ totals, photosStored = 0 }: Statistikantwort) {
  const werte: [wert: number, name: string][] = [
    [aufnahmenVon(totals), 'Aufnahmen'],
    [zahlVon(totals, 'print'), 'Drucke'],
    [zahlVon(totals, 'share'), 'geteilt'],
    [zahlVon(totals, 'guest'), 'Gäste-Uploads'],
    [zahlVon(totals, 'guestbook'), 'Gästebuch'],
    [photosStored, 'gespeichert'],
  ];
  return werte.map(
    ([wert, name]) => html`<div class="kennzahl"><b>${zahl(wert)}</b><span>${name}</span></div>`,
  );
}

function tagessaeulen(tage: readonly Tageszahlen[]) {
  if (tage.length === 0) return 'Noch keine Daten.';
  return saeulen(
    tage.map((tag) => {
      // The day arrives as year, month, day: '2027-03-05' is labelled 05.03.
      const [, monat, tagImMonat] = tag.day.split('-');
      const wert = aufnahmenVon(tag);
      return { wert, titel: `${wert} Aufnahmen`, unten: `${tagImMonat}.${monat}` };
    }),
  );
}

function modusbalken({ totals }: Statistikantwort) {
  // At least 1, so that a box without any shots does not divide zero by zero.
  const hoechster = Math.max(1, ...MODI.map(([, art]) => zahlVon(totals, art)));
  return MODI.map(([name, art, bild]) => {
    const wert = zahlVon(totals, art);
    // Relative to the largest counter: with 200 at the top, 50 gives 25, while 3 gives 2 and is
    // raised to 6.
    const anteil = Math.max(MINDESTENS, Math.round((wert / hoechster) * 100));
    return html`<span>${zeichen(bild)}${name}</span>
      <div class="modus"><i style="--anteil:${anteil}"></i><b class="ziffern">${zahl(wert)}</b></div>`;
  });
}

/** By the time in the names of pictures that were taken here. */
function stundensaeulen(fotos: readonly Foto[]) {
  const stunden = Array<number>(24).fill(0);
  for (const { name } of fotos) {
    // The digits in the name are milliseconds since 1970. Names without them are skipped, so the
    // columns may add up to fewer than the photos.
    const ms = /velmaris_(\d+)_/.exec(name)?.[1];
    if (ms) stunden[new Date(Number(ms)).getHours()]! += 1;
  }
  return saeulen(
    stunden.map((wert, h) => ({
      wert,
      titel: `${h} Uhr: ${wert}`,
      unten: h % 3 === 0 ? String(h) : '',
    })),
  );
}

async function laden() {
  try {
    const [stats, fotos] = await Promise.all([
      senden<Statistikantwort>('/api/stats', 'GET'),
      alsBetreiber<Foto[]>('/api/photos?feier=alle'),
    ]);
    render(kennzahlen(stats), element('zahlen'));
    render(tagessaeulen(stats.last14 ?? []), element('tage'));
    render(modusbalken(stats), element('modi'));
    render(stundensaeulen(fotos), element('stunden'));
  } catch (fehler) {
    // The notice takes the place of the key figures and gets laden to try again.
    render(fehlschlag(fehler, laden), element('zahlen'));
  }
}
laden();
