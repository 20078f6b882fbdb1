import { element } from '../../seite/bau.ts';
import { blaetterAuslegen } from '../seite/druckblaetter.ts';

// The page writes its cards anew after every choice.
new MutationObserver(blaetterAuslegen).observe(element('galerie'), { childList: true });
blaetterAuslegen();

// Inside the operator's frame the gallery is one of its pages.
addEventListener('load', () =>
  window.HuelleCockpit?.({ titel: 'Vorlagen', beiwerk: 'Druck- und Bildschirmvorlagen' }),
);
