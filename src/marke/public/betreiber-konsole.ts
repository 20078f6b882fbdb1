/** The operator's brand in one place: what ran, how much of the product's name remains, and how it looks. */
import { render } from 'lit-html';
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { entwurf } from '../../cockpit/seite/entwurf.ts';
import { giltAb } from '../../cockpit/seite/feierhinweis.ts';
import { fehlschlag, laedt } from '../../cockpit/seite/flaechen.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { reiter } from '../../cockpit/seite/seitenreiter.ts';
import { einstellungen, speichern } from '../../cockpit/seite/speichern.ts';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import type { Statistikantwort } from '../../kern/gemeinsam/auskunft.ts';
import { element } from '../../seite/bau.ts';
import { grundVon, holen } from '../../seite/netz.ts';
import type { Konsole } from '../seite/konsole/konsole.ts';
import { ruheschirm } from '../seite/konsole/ruheschirm.ts';
import { flaechen, stufen } from '../seite/konsole/stufen.ts';
import { absender, animationen, galerie } from '../seite/konsole/teile.ts';
import { massstabHalten, vorschau } from '../seite/konsole/vorschau.ts';
import { zahlen } from '../seite/konsole/zahlen.ts';

HuelleCockpit({
  titel: 'Betreiber-Konsole',
  beiwerk: 'Zahlen, Marke, Animationen, Gästerechte',
});

let geladen = false;
/** Why the box has not told its settings yet. */
let hindernis: unknown;
/**
 * Id of the open tab, '' until `reiter` has reported one.
 */
let offen = '';

/**
 * The sections get this object before anything is loaded, so its fields are changed in place; a
 * new object would never reach them.
 */
const konsole: Konsole = {
  geraet: entwurf(() => zeichnen(), { sichern: (teil) => speichern(teil) }),
  gespeichert: {},
  statistik: null,
  foto: '',
  zeichnen: () => zeichnen(),
  async sichern(orte, text) {
    const betrifft = (ort: string) => orte.includes(ort);
    // Noted before saving, because the message needs the places that were open until then.
    const geaendert = konsole.geraet.offeneOrte.filter(betrifft);
    try {
      await konsole.geraet.speichern(betrifft);
    } catch {
      // Without this return a refused save would still announce success.
      return; // The refusal was shown.
    }
    if (text) meldung(giltAb(geaendert, text));
    await uebernehmen();
  },
  // `sichern` returns normally after a refusal too, so `verwerfen` runs in both cases and no
  // refused value stays behind in the draft.
  async sofort(ort, wert, text) {
    konsole.geraet.setzen(ort, wert);
    await konsole.sichern([ort], text);
    konsole.geraet.verwerfen(ort);
  },
  oeffnen: (name) => bereiche?.zeigen(name),
};

/**
 * The keys are also the ids of the elements that the sections are drawn into.
 */
const TEILE = Object.entries({
  zahlen: zahlen(konsole),
  stufen: stufen(konsole),
  absender: absender(konsole),
  vorschau: vorschau(konsole),
  flaechen: flaechen(konsole),
  ruheschirm: ruheschirm(konsole),
  animationen: animationen(konsole),
  galerie: galerie(konsole),
});

/**
 * Draws all sections anew from the shared state. After a failed load only the first place changes:
 * it shows the reason and offers `laden` again.
 */
function zeichnen() {
  if (hindernis) {
    render(fehlschlag(hindernis, laden), element('zahlen'));
    return;
  }
  for (const [id, teil] of TEILE) {
    // The pages in it would run behind the other tabs.
    const ruht = id === 'vorschau' && offen !== 'was-gaeste-sehen';
    // A resting preview stays empty even while loading; the others show the loading state until
    // `geladen` is set.
    render(ruht ? '' : geladen ? teil() : laedt(), element(id));
  }
}

/** What the box keeps now is what guests see. */
async function uebernehmen() {
  konsole.gespeichert = await einstellungen();
  zeichnen();
}

const bereiche = reiter({
  wurzel: document.querySelector<HTMLElement>('.innen')!,
  kopf: '.k-abschnitt ~ .k-abschnitt',
  namen: {
    'Deine Marke': 'Marke',
    'Wo dein Gast was sieht': 'Was Gäste sehen',
    'Galerie-Zugriff der Gäste': 'Galerie',
  },
  // Drawing again fills the preview when its tab opens and empties it when another one does.
  beiWechsel(id) {
    offen = id;
    zeichnen();
  },
});
massstabHalten(element('vorschau'));

// Makes the browser ask before it drops edits that are not saved.
window.addEventListener('beforeunload', (e) => {
  if (konsole.geraet.offen) e.preventDefault();
});

/**
 * Serves the first load and each retry, so it clears the old obstacle and draws the loading state
 * first.
 */
async function laden() {
  hindernis = undefined;
  zeichnen();
  try {
    // If one of the three fails, none of the results is taken over.
    const [statistik, fotos] = await Promise.all([
      holen<Statistikantwort>('/api/stats'),
      holen<Foto[]>('/api/photos'),
      konsole.geraet.laden(),
    ]);
    konsole.statistik = statistik;
    // The first entry counts as the newest; with no photos the name is ''.
    konsole.foto = fotos?.[0]?.name ?? '';
    // Must be set before `uebernehmen`, which draws the sections with their content.
    geladen = true;
    await uebernehmen();
  } catch (fehler) {
    meldung(`Nicht ladbar: ${grundVon(fehler)}`, 'fehler');
    hindernis = fehler;
    zeichnen();
  }
}

// Stands last because it draws at once, and that needs `TEILE` to be initialised.
laden();
