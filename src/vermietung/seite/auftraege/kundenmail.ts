/** What the operator's mail program opens with for a customer: one letter for each state. */
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { tagVon } from '../../../gemeinsam/tage.ts';
import { mail } from '../../../marke/gemeinsam/regeln.ts';
import {
  type Angebot,
  angebotBis,
  type BuchungAntwort,
  verwendungszweck,
} from '../../gemeinsam/buchung.ts';
import { euroText } from '../../gemeinsam/geld.ts';
import { kollision, vorgaenger } from '../../gemeinsam/zeiten.ts';
import type { Lage } from './konsole.ts';
import { kundenlink, kurzesDatum } from './worte.ts';

interface Brief {
  betreff: string;
  text: string;
}

const STAND = 'Den Stand deiner Buchung und später die Bilder findest du hier:';
/** Where the brand has no words for a state; the second sentence leads to the customer's page. */
const WORTE: Readonly<Record<string, readonly [satz: string, zumLink: string]>> = {
  angeboten: [
    'dein persönliches Angebot liegt bereit, du nimmst es dort mit einem Klick an.',
    STAND,
  ],
  bestätigt: ['dein Termin ist zugesagt.', STAND],
  abgeschlossen: ['danke für die Feier.', 'Deine Bilder findest du hier, sobald sie da sind:'],
  abgelehnt: [
    'für diesen Termin können wir leider nicht zusagen.',
    'Einen anderen Tag kannst du hier anfragen:',
  ],
  storniert: ['dein Termin ist storniert.', 'Einen anderen Tag kannst du hier anfragen:'],
};
const SONST = ['', STAND] as const;

/** The offer for who can't open the page on which it is accepted. */
const angebotsworte = ({ preisCent, text, bis }: Angebot, date: string) =>
  `mein Angebot für dich: ${euroText(preisCent)}, gültig bis ${kurzesDatum(angebotBis({ bis }, date))}. Antworte einfach auf diese Mail, dann ist der Termin fest.\n${text}`;

/** The deposit and where it goes, unless somebody else has got the day or comes first. */
function anzahlungVon(buchung: BuchungAntwort, { buchungen, vermietung }: Lage): string {
  const { anzahlung, status } = buchung;
  const vergeben = kollision(buchung, buchungen) ?? vorgaenger(buchung, buchungen);
  if (!anzahlung || status !== 'angefragt' || vergeben) return '';
  const zeilen = [
    `Fest ist der Termin, sobald die Anzahlung von ${euroText(anzahlung.betragCent)} bei uns ist.`,
    vermietung?.zahlungsText,
    verwendungszweck(buchung),
  ];
  return zeilen.filter(Boolean).join('\n');
}

/** In the operator's brand where that has words for the state. */
export function kundenmail(buchung: BuchungAntwort, lage: Lage): Brief {
  const { angebot, date, fotos, galleryLink, name: kunde, status, token = '' } = buchung;
  const vorbei = date !== '' && date < tagVon();
  const stand = status === 'bestätigt' && vorbei ? 'abgeschlossen' : status;
  const link = lage.nurImWlan ? '' : kundenlink(lage.basis, token);
  const bilder = galleryLink || (fotos > 0 ? link : '');
  const datum = kurzesDatum(date);
  const dazu = anzahlungVon(buchung, lage);

  if (stand === 'abgeschlossen' && bilder) {
    return mail('bilder', { kunde, datum, link: bilder }, lage.marke ?? undefined);
  }
  const art = eintrag({ angefragt: 'anfrage', bestätigt: 'zusage' }, stand);
  if (lage.marke && art) return mail(art, { kunde, datum, link, dazu }, lage.marke);

  const [satz, zumLink] = WORTE[stand] ?? SONST;
  const zeilen =
    stand === 'angeboten' && angebot && !link
      ? [angebotsworte(angebot, date)]
      : [[satz, link && zumLink].filter(Boolean).join(' '), link, dazu];
  return {
    betreff: `Deine Fotobox am ${datum}`,
    text: `Hallo ${kunde},\n\n${zeilen.filter(Boolean).join('\n')}\n`,
  };
}
