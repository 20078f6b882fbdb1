/** Sorts the targets of the header into six groups, built from the bar's own parts. */
import { bau } from '../../../seite/bau.ts';
import { GRUPPEN, istHier } from '../../gemeinsam/wege.ts';

/**
 * Takes its class names from the first group already in the bar and leaves the bar alone if there
 * is none. The mark vlSortiert keeps a second run from rebuilding it.
 */
function bauen() {
  const leiste = document.querySelector<HTMLElement>('header.vlnav .vllinks');
  const muster = leiste?.querySelector('.vlmore');
  if (!leiste || !muster || leiste.dataset.vlSortiert) return;
  // The sample may be current or open at this moment; these classes must not pass to all the
  // groups.
  const klassen = [...muster.classList].filter((k) => !['on', 'vl-auf', 'vl-zu'].includes(k));
  const tafel = muster.querySelector('.vlpanel')?.className || 'vlpanel';
  const hier = (pfad: string) => istHier(pfad, location.pathname);
  const jetzt = (pfad: string) => (hier(pfad) ? 'page' : null);

  leiste.dataset.vlSortiert = '1';
  leiste.replaceChildren(
    ...GRUPPEN.map(({ titel, pfad = '', ziele }, n) => {
      if (!ziele) {
        const klasse = hier(pfad) ? 'on' : null;
        return bau('a', { href: pfad, class: klasse, 'aria-current': jetzt(pfad) }, titel);
      }
      // A group is marked when one of its targets is the present page.
      const an = ziele.some(([, ziel]) => hier(ziel)) ? ['on'] : [];
      const id = `vl-menue-${n}`;
      return bau(
        'span',
        { class: [...klassen, ...an].join(' ') },
        bau(
          'span',
          { role: 'button', tabindex: 0, 'aria-expanded': 'false', 'aria-controls': id },
          titel,
        ),
        bau(
          'span',
          { class: tafel, id },
          ...ziele.map(([text, ziel, zeile]) =>
            bau(
              'a',
              { href: ziel, 'aria-current': jetzt(ziel) },
              bau('b', {}, text),
              bau('i', {}, zeile),
            ),
          ),
        ),
      );
    }),
  );
}

// Has to run before beleben.ts, which attaches its listeners to the groups it finds; groups built
// afterwards would have none.
bauen();
