/** The rows of choices around the shutter: the fewer there are, the more room each one gets. */
import { element } from '../../seite/bau.ts';

const fuss = element('liveFuss');
const zaehlen = (): void => {
  fuss.dataset.reihen = String(fuss.querySelectorAll('.reihe:not([hidden])').length);
};
zaehlen();
new MutationObserver(zaehlen).observe(fuss, { subtree: true, attributeFilter: ['hidden'] });
