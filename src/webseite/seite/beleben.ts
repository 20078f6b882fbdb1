import { eintrag } from '../../gemeinsam/nachschlagen.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import type { Seitendaten } from '../gemeinsam/seitendaten.ts';
import type { Webseite } from '../gemeinsam/webseite.ts';
import { type Besuch, neuerBesuch } from './buchung/besuch.ts';
import { datumsfrage } from './buchung/datum.ts';
import { type Buchungsformular, buchungsformular } from './buchung/formular.ts';
import { anlassWort, kartenBinden } from './buchung/karten.ts';
import { konfigurator } from './buchung/konfigurator.ts';
import { rabattcodeBinden } from './buchung/rabattcode.ts';

/** A share link has chosen already. What the visitor typed before a reload counts more. */
function linkEintragen({ feldWert, link, wurzel, z }: Besuch, buchung: Buchungsformular): void {
  if (!link) return;
  if (!feldWert('paket')) buchung.paketWaehlen(link.paket);
  if (link.datum >= tagVon() && !feldWert('date')) {
    buchung.setzen('date', link.datum);
    const oben = wurzel.querySelector<HTMLInputElement>('#wsDatum');
    if (oben) oben.value = link.datum;
  }
  const anlass = eintrag(z.daten.anlassInfo ?? {}, link.anlass);
  if (anlass && !feldWert('message')) buchung.setzen('message', anlassWort(anlass.name));
}

/** The bar leads to the form; over the form it would lie in the way, and its button sends nothing. */
function leisteAusweichen(wurzel: HTMLElement): void {
  const leiste = wurzel.querySelector('.ws-leiste');
  const formular = wurzel.querySelector('[data-ws="buchung"]');
  if (!leiste || !formular) return;
  new IntersectionObserver((eintraege) => {
    leiste.classList.toggle('ws-weg', eintraege.at(-1)?.isIntersecting === true);
  }).observe(formular);
}

/** The main part that a visitor has been using, by the data from which it was drawn. */
const benutzt = new WeakMap<Seitendaten, HTMLElement>();

/** Binds everything that a visitor can do on a freshly drawn page, besides reading and following links. */
export function beleben(wurzel: HTMLElement, _w: Webseite, daten: Seitendaten): void {
  const mitte = wurzel.querySelector('main');
  if (daten.recht || !mitte) return;
  // Who has read the imprint or how data is kept comes back to everything as it was.
  const vorher = benutzt.get(daten);
  if (vorher) {
    mitte.replaceWith(vorher);
    leisteAusweichen(wurzel);
    return;
  }
  benutzt.set(daten, mitte);

  const besuch = neuerBesuch(wurzel, daten);
  const rechner: (() => void)[] = [];
  const preise = () => {
    for (const auffrischen of rechner) auffrischen();
  };
  const buchung = besuch.formular ? buchungsformular(besuch, besuch.formular, preise) : undefined;
  const abschnitte = wurzel.querySelectorAll<HTMLElement>('[data-ws="konfig"]');
  abschnitte.forEach((kasten, n) => {
    rechner.push(konfigurator(besuch, kasten, `k${n}`, buchung));
  });
  datumsfrage(besuch, buchung);
  kartenBinden(besuch, buchung);
  const alles = () => {
    buchung?.auffrischen();
    preise();
  };
  rabattcodeBinden(besuch, alles);
  if (buchung) linkEintragen(besuch, buchung);
  alles();
  leisteAusweichen(wurzel);
}
