/** Where the operator sets the brand that guests see. */
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import { meldung } from '../../cockpit/seite/meldung.ts';
import { alsBetreiber } from '../../cockpit/seite/schluessel.ts';
import { einstellungen, standSetzen, uebertragen } from '../../cockpit/seite/speichern.ts';
import { grundVon } from '../../seite/netz.ts';
import { VLLogoBlock } from '../logo/seite/block.ts';
import './vl/logo-editor.ts';

HuelleCockpit({ titel: 'Marke & Logo', beiwerk: 'Was Gäste von dir sehen' });

let geraet = await einstellungen();

VLLogoBlock({
  wurzel: document.getElementById('logo')!,
  einst: () => geraet,
  async speichern(teil, text) {
    standSetzen('laeuft', 'Speichert …');
    try {
      geraet = (await uebertragen(teil, alsBetreiber)).settings ?? geraet;
    } catch (fehler) {
      standSetzen('fehler', 'Nicht gespeichert');
      throw new Error(`Nicht gespeichert: ${grundVon(fehler)}`);
    }
    standSetzen('gut', 'Gespeichert ✓');
    meldung(text);
  },
  melden: (text) => meldung(text, 'fehler'),
});
