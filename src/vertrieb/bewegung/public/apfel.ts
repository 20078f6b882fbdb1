/** Parts of a product page that come in when they are seen. */
import { bewegungRuht } from '../../../seite/leinwand.ts';
import { beiSicht } from '../seite/sicht.ts';

// Only a page whose script runs may hide what comes.
document.documentElement.classList.add('js-an');
const kommende = document.querySelectorAll('.kommt');
if (bewegungRuht() || !('IntersectionObserver' in window)) {
  for (const element of kommende) element.classList.add('da');
} else beiSicht(kommende, 'da', 0.15, 6);
