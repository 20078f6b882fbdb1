/*
 * Checks the booking form, sends it and shows the outcome. On submit the checks run in a fixed
 * order, and the first objection is told instead of sending. Otherwise the request goes to the
 * platform's address if the page data name one, and to the box if not. Success replaces the form's
 * content with thanks and, where there is one, a personal link; failure leaves the fields alone
 * and frees the button for another try.
 */
import { absage, kennungFuer, versuchen } from '../../../gaeste/seite/zustellen.ts';
import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { datumLang, istTag, tagVon } from '../../../gemeinsam/tage.ts';
import { Abgelehnt } from '../../../seite/netz.ts';
import {
  type Ablauf,
  type Buchungsanfrage,
  type Gelesen,
  NACHRICHT_HOECHSTENS,
} from '../../../vermietung/gemeinsam/buchung.ts';
import { mailadresseIn } from '../../../vermietung/gemeinsam/kontakt.ts';
import { vornameVon } from '../../../vermietung/gemeinsam/vorname.ts';
import type { Uebergabewahl } from '../../gemeinsam/uebergabe.ts';
import type { Besuch } from './besuch.ts';
import { VORBEI } from './datum.ts';
import type { Auswahl } from './formular.ts';

const NICHT_DA = 'Die Anfrage kam nicht an.';
const VORSCHAU =
  'Vorschau: Hier wird nichts gesendet. Auf der echten Seite käme die Anfrage jetzt in die Aufträge deiner Box.';
const MAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
/**
 * Takes only a path on the same host, such as `/s/nordlicht/anfrage?z=Ab_9`. A full address
 * doesn't match, and the thanks then come without a link.
 */
const STATUSADRESSE = /^\/s\/[a-z0-9-]+\/anfrage\?z=[\w-]+$/;

/** What the box takes, and the web platform, which alone reads the last two. */
interface Webanfrage extends Buchungsanfrage {
  /** People don't see this field. */
  website: string;
  uebergabe?: Uebergabewahl;
}

/** What the box answers, or the web platform. */
interface Angenommen {
  booking?: { status?: string; token?: string };
  anfrage?: { statusUrl?: string };
}

/**
 * Collects everything missing into one sentence, for instance "Bitte noch angeben: das Datum,
 * Ihren Namen." A package is asked for only if the page offers some.
 */
function fehlendes({ feldWert, z }: Besuch): string {
  const fehlt = [
    z.daten.pakete?.length && !feldWert('paket') && 'ein Paket',
    !istTag(feldWert('date')) && 'das Datum',
    !feldWert('name') && 'Ihren Namen',
    !MAIL.test(feldWert('email')) && 'eine gültige E-Mail',
  ].filter(Boolean);
  return fehlt.length > 0 ? `Bitte noch angeben: ${fehlt.join(', ')}.` : '';
}

/**
 * A time of 18:00 and the text "Hallo" become "Uhrzeit: 18:00" and "Hallo" on two lines. An empty
 * part is left out together with its line break.
 */
function nachricht(feldWert: Besuch['feldWert']): string {
  const uhrzeit = feldWert('zeit') && `Uhrzeit: ${feldWert('zeit')}`;
  return [uhrzeit, feldWert('message')].filter(Boolean).join('\n');
}

/** The time of day travels in the message, and whoever receives it keeps no more than its length. */
function zuLang({ feldWert }: Besuch): string {
  // A time of 18:00 adds 15 characters with its label and line break, so a text that fills the
  // limit by itself is 15 too long.
  const zuViel = nachricht(feldWert).length - NACHRICHT_HOECHSTENS;
  return zuViel > 0
    ? `Mit der Uhrzeit ist Ihre Nachricht um ${zuViel} Zeichen zu lang. Bitte etwas kürzen.`
    : '';
}

function unmoeglich({ feldWert, istBelegt }: Besuch): string {
  const tag = feldWert('date');
  // Days are compared as text. An empty day would count as smaller and be called past, so
  // `fehlendes` has to run first.
  if (tag < tagVon()) return VORBEI;
  return istBelegt(tag)
    ? `${datumLang(tag)} ist leider schon vergeben. Bitte einen anderen Tag wählen.`
    : '';
}

const knopf = (adresse: string, text: string) =>
  html`<p><a class="ws-knopf" href="${adresse}">${text}</a></p>`;
const MERKEN = html`<p>Bitte speichern Sie sich den Link.</p>`;

const BILDER = 'Nach der Feier finden Sie dort Ihre Bilder.';
/** How the day becomes certain, by the way that the request goes. */
const ANGEKOMMEN: Readonly<Record<Ablauf, (tag: string) => string>> = {
  anfrage: (tag) =>
    `Ihre Anfrage für ${tag} ist angekommen. Auf Ihrem persönlichen Link sehen Sie, sobald wir zusagen, und nach der Feier finden Sie dort Ihre Bilder.`,
  sofort: (tag) => ANGEKOMMEN.anfrage(tag),
  angebot: (tag) =>
    `Ihre Anfrage für ${tag} ist angekommen. Unser Angebot erscheint auf Ihrem persönlichen Link, und dort nehmen Sie es mit einem Klick an. ${BILDER}`,
  anzahlung: (tag) =>
    `Ihre Reservierung für ${tag} ist angekommen. Fest ist der Tag, sobald die Anzahlung da ist. Wohin sie geht, steht auf Ihrem persönlichen Link. ${BILDER}`,
};

/**
 * A token means that the box has made a booking, and the text then depends on its status and on
 * `weg`. Without a token the answer is treated as a mere request, with a link if a usable status
 * address came along.
 */
function ergebnis({ anfrage, booking }: Angenommen, tag: string, weg: Ablauf): Markup {
  if (booking?.token) {
    const ansehen = knopf(
      `/meine-buchung.html?t=${encodeURIComponent(booking.token)}`,
      'Meine Buchung ansehen',
    );
    return booking.status === 'bestätigt'
      ? html`<p>${tag} ist fest für Sie gebucht. Auf Ihrem persönlichen Link finden Sie alles dazu und nach der Feier Ihre Bilder.</p>${ansehen}`
      : html`<p>${ANGEKOMMEN[weg](tag)}</p>${ansehen}${MERKEN}`;
  }
  const antwort = weg === 'angebot' ? 'Unser Angebot bekommen Sie' : 'Wir melden uns';
  const stand = anfrage?.statusUrl;
  return typeof stand === 'string' && STATUSADRESSE.test(stand)
    ? html`<p>Ihre Anfrage für ${tag} ist angekommen. ${antwort} per E-Mail, und auf Ihrem persönlichen Link sehen Sie jederzeit den Stand.</p>${knopf(stand, 'Stand ansehen')}${MERKEN}`
    : html`<p>Ihre Anfrage für ${tag} ist angekommen. Wir melden uns per E-Mail bei Ihnen.</p>`;
}

/**
 * Replaces the whole content of the form, including its button and message line, so nothing can be
 * sent from it a second time.
 */
function danken(formular: HTMLFormElement, name: string, inhalt: Markup): void {
  const { text } =
    html`<div class="ws-danke"><h3 tabindex="-1">${['Danke', vornameVon(name)].filter(Boolean).join(', ')}!</h3>${inhalt}</div>`;
  formular.innerHTML = text;
  // Finds only the link to a booking; with a status link or none it is null, and no listener is
  // added.
  const weiter = formular.querySelector<HTMLAnchorElement>('a[href^="/meine-buchung"]');
  weiter?.addEventListener('click', (klick) => {
    klick.preventDefault();
    // It goes on thanking there; the link itself may be saved, and opens as it will stay.
    location.href = `${weiter.href}&neu=1`;
  });
  // The heading can take focus because of its `tabindex`, which leads screen readers to the
  // thanks. `preventScroll` leaves the scrolling to the next line.
  formular.querySelector('h3')!.focus({ preventScroll: true });
  formular.scrollIntoView({ block: 'center' });
}

/**
 * What the form lends to the sending. The choice and the price read are functions, so they are
 * asked at the moment of sending and not when the form is bound.
 */
interface Buchungsstelle {
  auswahl(): Auswahl;
  gelesen(): Gelesen;
  /** What speaks against the choice. */
  einwand(): string;
  /** The box has refused: prices may be others by now. */
  abgelehnt(): Promise<void>;
  knopf: HTMLButtonElement;
}

/** Sends the form; whatever goes wrong is told at its end, and everything typed stays. */
export function absenden(
  besuch: Besuch,
  formular: HTMLFormElement,
  { abgelehnt, auswahl, einwand, gelesen, knopf: senden }: Buchungsstelle,
): void {
  const { feldWert, z } = besuch;
  const { anfrageUrl, api = '', vorschau } = z.daten;
  // Only a direct child counts, so a message line deeper inside the form isn't taken by mistake.
  const meldung = formular.querySelector<HTMLElement>(':scope > .ws-meldung')!;

  function sagen(text: string, belegt = true): void {
    meldung.textContent = text;
    meldung.classList.toggle('ws-belegt', belegt);
  }

  async function anfragen(): Promise<void> {
    const { artikel, date, link, optionen, packageId, rabattcode, uebergabe } = auswahl();
    const name = feldWert('name');
    const { gelesenCent, gelesenerAblauf } = gelesen();
    const inhalt: Webanfrage = {
      packageId,
      date,
      name,
      email: mailadresseIn(feldWert('email')),
      phone: feldWert('phone'),
      location: feldWert('location'),
      message: nachricht(feldWert),
      quelle: 'webseite',
      website: feldWert('website'),
      artikel,
      optionen,
      link,
      rabattcode,
      uebergabe,
    };
    // The platform gets the plain request. The box also gets the price and the way that the
    // visitor has read, but `kennungFuer` sees only `inhalt`, so those two don't change the
    // identifier.
    const antwort = anfrageUrl
      ? await versuchen<Angenommen, Webanfrage>(anfrageUrl, { inhalt })
      : await versuchen<Angenommen, Webanfrage>(`${api}/api/bookings`, {
          inhalt: { ...inhalt, gelesenCent, gelesenerAblauf },
          // Read again at a new price, it is still the same request.
          kennung: kennungFuer(inhalt),
        });
    // An empty answer counts as a failure and takes the same path as a thrown error.
    if (!antwort) throw new Error(NICHT_DA);
    danken(formular, name, ergebnis(antwort, datumLang(date), gelesenerAblauf));
  }

  formular.addEventListener('submit', async (ereignis) => {
    ereignis.preventDefault();
    // A second submit while the first is on its way is dropped.
    if (formular.ariaBusy === 'true') return;
    // `||` stops at the first objection, so one is told at a time. `unmoeglich` comes last because
    // it needs a valid day.
    const hindernis = fehlendes(besuch) || zuLang(besuch) || einwand() || unmoeglich(besuch);
    if (hindernis) return sagen(hindernis);
    // After the checks, so the preview shows the same hints as the real page but never sends.
    if (vorschau) return sagen(VORSCHAU, false);
    formular.ariaBusy = 'true';
    senden.disabled = true;
    sagen('Wird gesendet …', false);
    try {
      await anfragen();
    } catch (fehler) {
      const { telefon } = z.w.kontakt;
      const anruf = telefon && ` Sie erreichen uns auch telefonisch: ${telefon}`;
      // The final full stop is taken off and put back, so there is exactly one whether or not the
      // message had it. The phone number follows only if the website names one.
      sagen(`${absage(fehler, NICHT_DA).replace(/\.$/, '')}.${anruf}`);
      senden.disabled = false;
      // Only the box's refusal calls for fresh prices here. The call isn't awaited, so the form is
      // free again while they load.
      if (fehler instanceof Abgelehnt && !anfrageUrl) abgelehnt();
    } finally {
      formular.ariaBusy = null;
    }
  });
}
