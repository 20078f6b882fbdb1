/*
 * Ties the delivery and pickup fields of the form to the rules of the page. `wahl` reads the
 * current choice anew on each call; `anzeigen` shows the matching fields, fills in the pickup days
 * and only then checks the choice, so the check sees the filled days. The one thing remembered
 * here is whether the visitor has entered a pickup day.
 */
import { klemmen } from '../../../gemeinsam/pruefen.ts';
import { istTag, tagPlus } from '../../../gemeinsam/tage.ts';
import {
  type Uebergabe,
  type Uebergabewahl,
  uebergabeFehler,
  uebergabeRegeln,
} from '../../gemeinsam/uebergabe.ts';
import type { Besuch } from './besuch.ts';

const KM_HOECHSTENS = 5000;

export interface Uebergabefeld {
  /** Nothing where the page has no such rules. */
  wahl(): Uebergabe | undefined;
  /** Shows the fields of the chosen kind, and answers why the choice cannot be had. */
  anzeigen(): string;
}

/** Delivery, or pickup by the visitor. */
export function uebergabefeld({ feldWert, formular, z }: Besuch): Uebergabefeld {
  const regeln = uebergabeRegeln(z.daten);
  if (!regeln || !formular) return { wahl: () => undefined, anzeigen: () => '' };

  const feld = (name: string) => formular.querySelector<HTMLInputElement>(`[name="${name}"]`);
  // The order matters: `anzeigen` uses the index as the number of days after the event. Fields
  // that the form lacks drop out.
  const tage = ['abholTag', 'rueckgabeTag'].flatMap((name) => feld(name) ?? []);
  /** The visitor has a pickup day of their own in mind: it no longer follows the event. */
  let eigeneTage = false;
  for (const tag of tage) {
    // Setting `value` from a script fires no `input` event, so the filling in `anzeigen` does not
    // count as the visitor's own choice.
    tag.addEventListener('input', () => {
      eigeneTage = true;
    });
  }

  function ueArt(): Uebergabewahl['art'] {
    const gewaehlt = feldWert('uebergabe');
    if (gewaehlt === 'lieferung' || gewaehlt === 'abholung') return gewaehlt;
    // Without a valid choice, delivery is assumed where it is offered, else pickup.
    return regeln!.lieferung.an ? 'lieferung' : 'abholung';
  }

  function ueWahl(): Uebergabewahl {
    const datum = feldWert('date');
    if (ueArt() === 'lieferung') {
      const km = feldWert('km');
      // An empty field leaves `km` out instead of claiming 0.
      if (!km) return { art: 'lieferung' };
      // "12.6" becomes 13, and text that is no number becomes 0.
      return { art: 'lieferung', km: klemmen(Math.round(Number(km)) || 0, 0, KM_HOECHSTENS) };
    }
    const tag = (name: string, ersatz: string) =>
      istTag(feldWert(name)) ? feldWert(name) : ersatz;
    return {
      art: 'abholung',
      abholTag: tag('abholTag', datum),
      rueckgabeTag: tag('rueckgabeTag', istTag(datum) ? tagPlus(datum, 1) : ''),
    };
  }

  return {
    wahl: () => ({ regeln, wahl: ueWahl(), datum: feldWert('date') }),
    anzeigen() {
      const art = ueArt();
      for (const teil of formular.querySelectorAll<HTMLElement>('[data-ue]')) {
        teil.hidden = teil.dataset.ue !== art;
      }
      const datum = feldWert('date');
      if (art === 'abholung' && !eigeneTage && istTag(datum)) {
        tage.forEach((tag, n) => {
          tag.value = tagPlus(datum, n);
        });
      }
      const fehler = uebergabeFehler(regeln, ueWahl(), datum);
      const hinweis = formular.querySelector<HTMLElement>('[data-ue-hinweis]');
      if (hinweis) {
        hinweis.textContent = fehler;
        hinweis.hidden = !fehler;
      }
      return fehler;
    },
  };
}
