/*
 * Turns a booking into the list of facts on its card. angaben builds all rows in a fixed order and
 * lets a row's value come out empty where it does not apply; angabenliste then draws only the rows
 * that have one. Apart from the booking itself, only the share links are taken from the page's
 * state, to show a link's name beside its code.
 */
import { html, nothing } from 'lit-html';
import { angebotBis, type BuchungAntwort } from '../../gemeinsam/buchung.ts';
import type { Lage } from './konsole.ts';
import { hatPosten } from './posten.ts';
import { nochText, tageBis } from './stand.ts';
import { geld, kurzesDatum, zahlendatum } from './worte.ts';

/**
 * Any falsy value hides the row, so conditions can be written straight into it with `&&`.
 */
type Zeile = readonly [titel: string, wert: string | false | undefined];

/**
 * Added after the deposit's amount; the empty key stands for a state that is not known and adds
 * nothing.
 */
const GEZAHLT = {
  '': '',
  nichts: ', noch offen',
  anzahlung: ', erhalten',
  alles: ', alles bezahlt',
};

/** What is known about a booking; a row without a value is left out. */
function angaben(buchung: BuchungAntwort, { links }: Lage): Zeile[] {
  const {
    angebot,
    anzahlung,
    createdAt,
    date,
    email,
    extras,
    fotos,
    link,
    optionen,
    phone,
    price,
    rabatt,
    status,
  } = buchung;
  // With single lines, the price and the extras are left out here.
  const einzeln = hatPosten(buchung);
  const zugesagt = status === 'bestätigt';
  const paket = einzeln ? [buchung.packageName] : [buchung.packageName, price];
  // A percentage is shown as it is, such as "10 %"; any other discount is an amount in cents and
  // goes through geld.
  const wert = rabatt?.art === 'prozent' ? `${rabatt.wert} %` : geld(rabatt?.wert ?? 0);
  // Shown only while the offer is not accepted; after that, ", angenommen" takes its place.
  const frist = angebot?.bis ? `, gilt bis ${kurzesDatum(angebotBis(angebot, date))}` : '';
  // A promise means that the deposit is there, but earlier versions asked for one with an accepted offer.
  const gezahlt = anzahlung?.gezahlt ?? (zugesagt && angebot ? 'nichts' : '');
  return [
    // Without a mail address it stands under the name.
    ['Telefon', email && phone],
    ['Paket', paket.filter(Boolean).join(' · ') || '—'],
    ['Extras', !einzeln && extras?.join(', ')],
    ['Gewählt', optionen?.map(({ option, wahl }) => `${option}: ${wahl}`).join(' · ')],
    [
      'Über Link',
      link && [links.find(({ code }) => code === link)?.name, link].filter(Boolean).join(' · '),
    ],
    [
      'Rabatt',
      rabatt && `${rabatt.code ? `${rabatt.code}, ` : ''}${wert} = ${geld(rabatt.abzugCent)}`,
    ],
    ['Angebot', angebot && geld(angebot.preisCent) + (angebot.angenommen ? ', angenommen' : frist)],
    [
      'Anzahlung',
      anzahlung && `${geld(anzahlung.betragCent)} (${anzahlung.prozent} %)${GEZAHLT[gezahlt]}`,
    ],
    ['Noch', zugesagt && date !== '' && nochText(tageBis(buchung))],
    [
      'Bilder',
      (zugesagt || status === 'abgeschlossen') && (fotos ? `${fotos} am Eventtag` : 'noch keine'),
    ],
    ['Eingang', zahlendatum(createdAt)],
  ];
}

/**
 * The one place where empty rows are dropped; angaben does not filter.
 */
export const angabenliste = (buchung: BuchungAntwort, lage: Lage) =>
  html`<dl>${angaben(buchung, lage).map(([titel, wert]) =>
    wert ? html`<div><dt>${titel}</dt><dd>${wert}</dd></div>` : nothing,
  )}</dl>`;
