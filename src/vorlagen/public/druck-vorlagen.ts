// What the box prints, and the library of designs: two tabs, each a module of its own.
import { HuelleCockpit } from '../../cockpit/public/ui/huelle.ts';
import '../../cockpit/public/ui/konsole.ts';
import { element } from '../../seite/bau.ts';
import { gibtEs } from '../../seite/netz.ts';
import { nurTafel, reiterVerbinden } from '../../seite/reiterleiste.ts';
import '../seite/vorlagenseite/box.ts';
import { bibliothekOeffnen, bibliothekZaehlen } from '../seite/vorlagenseite/bibliothek.ts';
import './vorlagen-maler.ts';

HuelleCockpit({ titel: 'Vorlagen', beiwerk: 'Was die Box druckt' });

const ANKER = '#bibliothek';
const NEU_BERECHNEN = '/neu-berechnen.js';

const tafeln = [element('tafel-box'), element('tafel-bibliothek')];
const zeigen = reiterVerbinden(
  [element('reiter-box'), element('reiter-bibliothek')],
  (n) => {
    nurTafel(tafeln, n);
    if (n === 1) bibliothekOeffnen();
  },
  (n) => history.replaceState(history.state, '', n === 1 ? ANKER : location.pathname),
);
zeigen(location.hash === ANKER ? 1 : 0);
bibliothekZaehlen();

// The dialog belongs to the booth and is not part of every box.
gibtEs(NEU_BERECHNEN).then(async (da) => {
  if (!da) return;
  await import(NEU_BERECHNEN);
  const knopf = element('neu-berechnen');
  knopf.hidden = false;
  knopf.addEventListener('click', () => {
    const { VLNeuBerechnen } = window as { VLNeuBerechnen?: { oeffnen(): void } };
    VLNeuBerechnen?.oeffnen();
  });
});
