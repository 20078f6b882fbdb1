/*
 * Lets a customer see the own booking, accept an open offer and fetch released pictures, with the
 * token in the address as the only key. Each route first looks up the booking by that token and
 * answers 404 when there is none. The view and the acceptance both weigh the booking against the
 * others through `kollision` and `vorgaenger`, so the page can show beforehand what acceptance
 * would refuse. Accepting is the one route that writes.
 */
import type { Response } from 'express';
import type { Box } from '../box.ts';
import { bilderSenden, dateienVon } from '../fotos/bilderpaket.ts';
import type { Foto } from '../fotos/foto.ts';
import { alsSatz, alsText, type Eingabe } from '../gemeinsam/pruefen.ts';
import { tagVon } from '../gemeinsam/tage.ts';
import { Ablehnung } from '../kern/ablehnung.ts';
import { gleich } from '../kern/zugang.ts';
import { zugesagt } from './annahme.ts';
import { buchungsbilder, istFreigegeben } from './buchungsbilder.ts';
import {
  type Buchung,
  type GelesenesAngebot,
  istAbgelaufen,
  type KundenBuchung,
} from './gemeinsam/buchung.ts';
import { vermietungAus } from './gemeinsam/einstellungen.ts';
import { kollision, vorgaenger } from './gemeinsam/zeiten.ts';

const TOKEN_MINDESTENS = 12;
const UNBEKANNT = 'Diese Buchung gibt es nicht (mehr).';

/** What a customer sees and does with the link to the own booking. */
export function meineBuchung({
  app,
  fotos,
  marke,
  mass,
  settings,
  vermietbestand: { buchungen, gesperrt },
}: Pick<Box, 'app' | 'fotos' | 'marke' | 'mass' | 'settings' | 'vermietbestand'>) {
  // A token that is too short finds nothing, before any booking is compared. A caller that wants
  // to write passes its own list, so that the booking found is an element of that very list.
  function buchungZuToken(token: string, alle = buchungen.lesen()): Buchung | undefined {
    if (token.length < TOKEN_MINDESTENS) return undefined;
    return alle.find((buchung) => gleich(buchung.token ?? '', token));
  }

  const buchungsFotos = (buchung: Buchung): Foto[] =>
    buchungsbilder(fotos, buchungen.lesen())(buchung);

  /** Whether somebody else has got the day, or comes first; that is over once the booking is confirmed. */
  function tagFuer(buchung: Buchung) {
    const alle = istFreigegeben(buchung) ? [] : buchungen.lesen();
    return {
      vergeben: kollision(buchung, alle) !== undefined,
      reserviert: vorgaenger(buchung, alle) !== undefined,
    };
  }

  // Stands in where the rental settings name no contact. An empty part is dropped before joining,
  // so a lone phone number comes without a separator.
  function kontaktDerWebseite(): string {
    const { email = '', telefon = '' } = settings.webseite?.kontakt ?? {};
    return [email, telefon].filter(Boolean).join(' · ');
  }

  // The fields are picked by name, so whatever else a booking holds, such as its token, stays out
  // of the answer until somebody adds it here. Optional fields get a default, which spares the
  // page from telling missing from empty. The gallery link and the number of pictures stay back
  // until the booking is released.
  function fuerKunden(buchung: Buchung): KundenBuchung {
    const { angebot, anzahlung } = buchung;
    const { kontakt, name, ort, zahlungsText } = vermietungAus(settings);
    const frei = istFreigegeben(buchung);
    const { reserviert, vergeben } = tagFuer(buchung);
    const logo = marke.amHandy(settings.logo);
    return {
      status: buchung.status,
      date: buchung.date,
      startTime: buchung.startTime,
      endTime: buchung.endTime,
      name: buchung.name,
      packageName: buchung.packageName,
      price: buchung.price,
      extras: buchung.extras,
      location: buchung.location,
      message: buchung.message,
      createdAt: buchung.createdAt,
      galleryLink: frei ? buchung.galleryLink : '',
      fotos: frei ? buchungsFotos(buchung).length : 0,
      vergeben,
      reserviert,
      betrieb: {
        name: name || settings.brandName || '',
        ort,
        kontakt: kontakt || kontaktDerWebseite(),
        logo,
      },
      optik: settings.optik || 'konfetti',
      optikEigen: settings.optikEigen ?? null,
      posten: buchung.posten ?? [],
      summeCent: buchung.summeCent ?? 0,
      offen: buchung.offen ?? false,
      prozess: buchung.prozess ?? 'anfrage',
      automatisch: buchung.automatisch ?? false,
      grund: buchung.grund ?? '',
      angebot: angebot
        ? {
            preisCent: angebot.preisCent,
            text: angebot.text,
            bis: angebot.bis,
            angenommen: angebot.angenommen,
          }
        : null,
      // Nobody pays for a day that somebody else has got, or may get.
      anzahlung:
        anzahlung && !vergeben && !reserviert
          ? { prozent: anzahlung.prozent, betragCent: anzahlung.betragCent, text: zahlungsText }
          : null,
    };
  }

  app.get('/api/meine-buchung/:token', (anfrage, antwort: Response<KundenBuchung>) => {
    const buchung = buchungZuToken(anfrage.params.token);
    if (!buchung) {
      throw new Ablehnung(404, `${UNBEKANNT} Bitte den Link aus der Bestätigung verwenden.`);
    }
    antwort.json(fuerKunden(buchung));
  });

  /** Two customers may accept at the same moment: the first one gets the day. */
  app.post('/api/meine-buchung/:token/annehmen', (anfrage, antwort) => {
    // From this reading to the writing below nothing awaits, so no other request can run in
    // between. An await here would let two customers pass the checks with the same old list, and
    // the later writing would undo the earlier.
    const alle = buchungen.lesen();
    const buchung = buchungZuToken(anfrage.params.token, alle);
    if (!buchung) throw new Ablehnung(404, UNBEKANNT);
    const { angebot, date, status } = buchung;
    if (status !== 'angeboten' || !angebot) {
      throw new Ablehnung(409, 'Hier gibt es gerade kein offenes Angebot.');
    }
    // The page can send back the price and text that the customer saw. If that was 45,000 cents
    // and the operator has since asked for 48,000, the acceptance is refused. A field left out
    // takes the current value and therefore passes.
    const { preisCent = angebot.preisCent, text = angebot.text }: Eingabe<GelesenesAngebot> =
      alsSatz(anfrage.body);
    if (preisCent !== angebot.preisCent || text !== angebot.text) {
      throw new Ablehnung(409, 'Das Angebot hat sich inzwischen geändert. Hier steht das neue.');
    }
    if (istAbgelaufen(buchung, tagVon())) {
      throw new Ablehnung(409, 'Das Angebot ist abgelaufen. Bitte frag kurz nach.');
    }
    // Blocked days are kept apart from the bookings, so the check after this one, which is given
    // only bookings, would not notice them.
    if (gesperrt.lesen().includes(date)) {
      throw new Ablehnung(409, 'Der Tag ist leider nicht mehr frei.');
    }
    // A booking that merely comes first is enough to refuse, even if it does not hold the day yet.
    if (kollision(buchung, alle) || vorgaenger(buchung, alle)) {
      throw new Ablehnung(409, 'Der Tag ist leider inzwischen vergeben.');
    }
    const angenommen = zugesagt(buchung);
    // The booking is found again by identity, which works because it was looked up in `alle`. A
    // second reading in between could break that.
    buchungen.schreiben(alle.map((b) => (b === buchung ? angenommen : b)));
    antwort.json({ ok: true, status: angenommen.status });
  });

  // A booking that is not released yet gives an empty list here, not an error, so the page can ask
  // at any time.
  app.get('/api/meine-buchung/:token/fotos', (anfrage, antwort: Response<Foto[]>) => {
    const buchung = buchungZuToken(anfrage.params.token);
    if (!buchung) throw new Ablehnung(404, UNBEKANNT);
    antwort.json(istFreigegeben(buchung) ? buchungsFotos(buchung) : []);
  });

  app.get('/api/meine-buchung/:token/fotos.zip', mass.archiv, async (anfrage, antwort) => {
    const buchung = buchungZuToken(alsText(anfrage.params.token));
    // Unlike the list of pictures, the archive answers an unknown token and an unreleased booking
    // alike.
    if (!buchung || !istFreigegeben(buchung)) {
      throw new Ablehnung(404, 'Keine Bilder freigegeben');
    }
    await bilderSenden(antwort, {
      was: 'Buchungs-ZIP',
      dateiname: `bilder-${buchung.date}.zip`,
      eintraege: dateienVon(fotos, buchungsFotos(buchung)),
      leer: 'Noch keine Bilder',
    });
  });
}
