/** What the operator's mail program opens with for a customer. */
import { tagVon } from '../../../gemeinsam/tage.ts';
import { mail } from '../../../marke/gemeinsam/regeln.ts';
import {
  angebotBis,
  type BuchungAntwort,
  istAbgelaufen,
  verwendungszweck,
} from '../../gemeinsam/buchung.ts';
import { euroText } from '../../gemeinsam/geld.ts';
import { gleicheMail, gleicherKunde } from '../../gemeinsam/kontakt.ts';
import { zahlsatz, zahlungVon } from '../../gemeinsam/zahlung.ts';
import { kollision, vorgaenger } from '../../gemeinsam/zeiten.ts';
import type { Lage } from './konsole.ts';
import { istVorgemerkt } from './stand.ts';
import { kundenlink, kurzesDatum } from './worte.ts';

interface Brief {
  betreff: string;
  text: string;
}

/** Where the brand has no words for a state; the second sentence leads to the customer's page. */
const WORTE: Readonly<Record<string, readonly [satz: string, zumLink: string]>> = {
  angeboten: [
    '',
    'dein persönliches Angebot liegt bereit, du nimmst es hier mit einem Klick an. Auch den Stand deiner Buchung und später die Bilder findest du dort:',
  ],
  bestätigt: [
    'dein Termin ist zugesagt.',
    'Den Stand deiner Buchung und später die Bilder findest du hier:',
  ],
  gefeiert: ['danke für die Feier.', 'Deine Bilder findest du hier, sobald sie da sind:'],
  abgelaufen: [
    'mein Angebot für dich ist abgelaufen. Hast du noch Interesse, antworte einfach auf diese Mail, dann mache ich dir ein neues.',
    '',
  ],
  doppelt: [
    'der Tag gehört dir schon: er ist mit deiner anderen Buchung fest für dich.',
    'Den Stand findest du hier:',
  ],
  reserviert: [
    'der Tag ist gerade für jemand anderen reserviert. Wird er wieder frei, melden wir uns.',
    'Den Stand deiner Anfrage findest du hier:',
  ],
  unmoeglich: [
    'für diesen Tag können wir leider nicht mehr zusagen. Passt dir auch ein anderer, antworte einfach auf diese Mail.',
    '',
  ],
  abgelehnt: [
    'für diesen Termin können wir leider nicht zusagen.',
    'Einen anderen Tag kannst du hier anfragen:',
  ],
  storniert: ['dein Termin ist storniert.', 'Einen anderen Tag kannst du hier anfragen:'],
};
const SONST = ['', 'den Stand deiner Buchung und später die Bilder findest du hier:'] as const;

const ueberweisung = (buchung: BuchungAntwort, { vermietung }: Lage): string[] => [
  vermietung?.zahlungsText ?? '',
  verwendungszweck(buchung),
];

/** What else stands on the customer's page, for who can't open it: price, deposit, and where it goes. */
function ohneLink(buchung: BuchungAntwort, lage: Lage): string[] | undefined {
  const { angebot, anzahlung, date, status } = buchung;
  const betrag = euroText(anzahlung?.betragCent);
  const wohin = anzahlung ? ueberweisung(buchung, lage) : [];
  if (status === 'angefragt' && anzahlung) {
    return [
      `danke für deine Anfrage. Der Termin ist fest, sobald die Anzahlung von ${betrag} bei uns ist.`,
      ...wohin,
    ];
  }
  if (status !== 'angeboten' || !angebot) return undefined;
  const preis = `${euroText(angebot.preisCent)}, gültig bis ${kurzesDatum(angebotBis(angebot, date))}`;
  return [
    `mein Angebot für dich: ${preis}. Antworte einfach auf diese Mail, dann ist der Termin fest.`,
    angebot.text,
    anzahlung ? `Davon ${betrag} als Anzahlung.` : '',
    ...wohin,
  ];
}

/** The price that was agreed on, where there is one. */
const preiswort = ({ angebot, price, summeCent }: BuchungAntwort): string =>
  angebot || summeCent ? `Preis: ${price}` : '';

/** What customers still have to know of their money; the own page names the rest of it. */
function zumGeld(buchung: BuchungAntwort, lage: Lage, stand: string, mitLink: boolean): string {
  if (stand === 'storniert') return zahlsatz(buchung);
  if (stand !== 'bestätigt') return '';
  const offen = zahlungVon(buchung)?.stand === 'nichts';
  return [
    mitLink ? '' : preiswort(buchung),
    zahlsatz(buchung),
    ...(offen && !mitLink ? ueberweisung(buchung, lage) : []),
  ]
    .filter(Boolean)
    .join('\n');
}

function standFuer(buchung: BuchungAntwort, { buchungen, gesperrt }: Lage, heute: string): string {
  const { date, status } = buchung;
  const vorbei = date !== '' && date < heute;
  // Nobody is asked for a deposit on a day that is over, or that another customer has got.
  const feier = kollision(buchung, buchungen);
  if (istVorgemerkt(buchung) && !vorbei && feier && gleicherKunde(feier, buchung)) return 'doppelt';
  const unmoeglich = vorbei || gesperrt.includes(date) || feier;
  if (istVorgemerkt(buchung) && unmoeglich) return 'unmoeglich';
  if (istVorgemerkt(buchung) && vorgaenger(buchung, buchungen)) return 'reserviert';
  if (status === 'angeboten' && istAbgelaufen(buchung, heute)) return 'abgelaufen';
  return (status === 'bestätigt' && vorbei) || status === 'abgeschlossen' ? 'gefeiert' : status;
}

/** In the operator's brand where that has words for the state. */
export function kundenmail(buchung: BuchungAntwort, lage: Lage): Brief {
  const { anzahlung, date, fotos, galleryLink, name, status, token = '' } = buchung;
  // Who asked twice has got the day with the other booking. Its link goes to no other address.
  const feier = kollision(buchung, lage.buchungen);
  const zugesagt = status === 'bestätigt' || status === 'abgeschlossen';
  if (feier && !zugesagt && gleicheMail(feier, buchung)) return kundenmail(feier, lage);

  const marke = lage.marke ?? undefined;
  const datum = kurzesDatum(date);
  const link = lage.nurImWlan ? '' : kundenlink(lage.basis, token);
  const stand = standFuer(buchung, lage, tagVon());

  const bilder = galleryLink || (fotos > 0 ? link : '');
  if (stand === 'gefeiert' && bilder) {
    return mail('bilder', { kunde: name, datum, link: bilder }, marke);
  }
  const eigenes = link || stand !== status ? undefined : ohneLink(buchung, lage);
  const arten: Readonly<Record<string, string>> = {
    angefragt: anzahlung ? 'anzahlung' : 'anfrage',
    bestätigt: 'zusage',
  };
  const art = arten[stand];
  const dazu = zumGeld(buchung, lage, stand, link !== '');
  if (marke && art && !eigenes) return mail(art, { kunde: name, datum, link, dazu }, marke);

  const [satz, zumLink] = WORTE[stand] ?? SONST;
  const hin = zumLink && link;
  const zeilen = eigenes ?? [[satz, hin && zumLink].filter(Boolean).join(' '), hin, dazu];
  return {
    betreff: `Deine Fotobox am ${datum}`,
    text: `Hallo ${name},\n\n${zeilen.filter(Boolean).join('\n')}\n`,
  };
}
