/** The photo wall: every picture of the party, live on the largest screen of the hall. */
import { gesichterGanzZeigen } from '../../gesicht/seite/ausschnitt.ts';
import type {} from '../../marke/public/vl/marke.klassisch.ts';
import { element } from '../../seite/bau.ts';
import { lesen } from '../../seite/netz.ts';
import type { Tafelstand } from '../gemeinsam/antworten.ts';
import { abtreten, auftreten } from '../seite/fotowand/auftritt.ts';
import { menueNachziehen, menueVerdrahten } from '../seite/fotowand/menue.ts';
import { bestand, VORSCHAU, wand } from '../seite/fotowand/stand.ts';
import { anwenden, istMosaik, zeichnen } from '../seite/fotowand/wand.ts';
import { leitung } from '../seite/leitung.ts';
import { optikFolgen } from '../seite/optik.ts';
import { qrCode, ZUM_MITMACHEN } from '../seite/qr.ts';
import { dauerschirm, vollbildWechseln } from '../seite/schirm.ts';

/** Until then nobody knows whether the evening is still without photos. */
let gelesen = false;

const qr = element('qr');
/**
 * The first answer can come while the settings are still being read. Drawing is then left to the
 * end of lesen, as wand.s is not filled yet; a later change of the code draws at once.
 */
const qrLesen = qrCode(qr.querySelector('img')!, 400, ZUM_MITMACHEN, (da) => {
  qr.toggleAttribute('data-da', da);
  if (gelesen) anwenden();
});

const { neuLesen } = leitung({
  rolle: VORSCHAU ? 'mosaic-vorschau' : 'mosaic',
  ziel: 'mosaic',
  async lesen() {
    // The four reads run side by side, and if one fails, nothing below runs: wand keeps its former
    // settings and the wall is not redrawn from half an answer.
    const [s, { tafel }] = await Promise.all([
      lesen<typeof wand.s>('/api/settings'),
      lesen<Tafelstand>('/api/mosaik/tafel'),
      bestand.lesen(),
      qrLesen(),
    ]);
    wand.s = s;
    wand.tafelGilt = tafel?.gilt === true;
    gelesen = true;
    if (!VORSCHAU) menueNachziehen();
    window.VlMarke?.neu();
    optikFolgen(s);
    await anwenden();
  },
  hoeren: {
    photo: ({ photo }) => auftreten(photo),
    // The picture leaves the stock before the wall is drawn, or zeichnen would still find it
    // there.
    remove({ name }) {
      bestand.entfernen(name);
      abtreten(name);
      zeichnen();
    },
    mosaik: () => neuLesen(),
  },
});

window.addEventListener('resize', () => {
  if (gelesen && !istMosaik()) zeichnen();
});
element('vollbild').addEventListener('click', vollbildWechseln);
// The preview gets no menu, which is why lesen skips menueNachziehen for it as well.
if (VORSCHAU) document.body.classList.add('vorschau');
else menueVerdrahten();
gesichterGanzZeigen(document, { jeden: true });
dauerschirm();
