import { absage, kennungFuer, versuchen } from '../../../gaeste/seite/zustellen.ts';
import { bau, element } from '../../../seite/bau.ts';
import type { Annahme, Buchungsanfrage, Gelesen } from '../../gemeinsam/buchung.ts';
import { istErreichbar } from '../../gemeinsam/kontakt.ts';
import { zeigen } from '../worte.ts';
import { bestellt, extrasVon } from './rechnung.ts';
import type { Wahl } from './wahl.ts';

/** What keeps the page from sending, and where it has to be mended. */
type Mangel = readonly [text: string, ziel?: string];

const feld = (id: string) => element<HTMLInputElement>(id).value.trim();

export function mangel({ paket, pakete, tag }: Wahl, vorschau: boolean): Mangel | undefined {
  if (!tag) return ['Bitte zuerst einen Tag im Kalender wählen.', 'schrittTag'];
  if (pakete.length > 0 && !paket) return ['Bitte noch ein Paket wählen.', 'schrittPaket'];
  if (!feld('name')) return ['Wie heißt du? Dein Name fehlt noch.', 'name'];
  if (!feld('kontakt')) {
    return ['Wie erreichen wir dich? E-Mail oder Telefon fehlt noch.', 'kontakt'];
  }
  if (!istErreichbar(feld('kontakt'))) {
    return ['Da fehlt noch etwas: Bitte eine ganze E-Mail-Adresse oder Telefonnummer.', 'kontakt'];
  }
  return vorschau ? ['Das ist die Vorschau. Hier wird nichts gesendet.'] : undefined;
}

const anfrageVon = (wahl: Wahl): Buchungsanfrage => ({
  name: feld('name'),
  contact: feld('kontakt'),
  date: wahl.tag,
  packageId: wahl.paket?.id ?? '',
  package: wahl.paket?.name ?? '',
  message: feld('nachricht'),
  extras: extrasVon(wahl),
  artikel: bestellt(wahl),
});

const NICHT_DA = 'Die Anfrage kam nicht an. Bitte noch einmal versuchen.';
/** From then on the customer is told that sending takes its time. */
const LANGE_MS = 6000;

/** The message stands where something has to be done: at the field, in the step, or above the button. */
export function fehlerZeigen(text: string, ziel?: string): void {
  const fehler = element('fehler');
  const platz = ziel && element(ziel).closest('.feld, .schritt');
  if (platz) platz.append(fehler);
  else element('senden').before(fehler);
  zeigen('fehler', text);
  if (!ziel) return;
  element(ziel).focus({ preventScroll: true });
  element(ziel).scrollIntoView({ block: 'center', behavior: 'smooth' });
}

/** A request without a package and day has no page of its own to follow. */
function danken(): void {
  const dank = bau('h2', { class: 'titel', tabindex: -1 }, 'Danke — die Anfrage ist da.');
  const weiter = bau('p', {}, 'Wir melden uns unter der angegebenen Adresse.');
  element('formular').replaceWith(dank, weiter);
  element('abschnitt').hidden = true;
  element('leiste').hidden = true;
  dank.focus();
}

async function anfragen(anfrage: Buchungsanfrage, gelesen: Gelesen): Promise<void> {
  const antwort = await versuchen<Annahme, Buchungsanfrage>('/api/inquiry', {
    inhalt: { ...anfrage, ...gelesen },
    // Read again at a new price, it is still the same request.
    kennung: kennungFuer(anfrage),
  });
  if (!antwort) throw new Error(NICHT_DA);
  const token = antwort.booking?.token;
  if (token) location.href = `/meine-buchung.html?t=${encodeURIComponent(token)}&neu=1`;
  else danken();
}

/** Leads on to the new booking. Fails after it has told why; the customer keeps every choice. */
export async function absenden(wahl: Wahl, gelesen: Gelesen): Promise<void> {
  element('fehler').hidden = true;
  const knopf = element<HTMLButtonElement>('senden');
  const beschriftung = knopf.textContent;
  knopf.disabled = true;
  knopf.textContent = 'Wird gesendet …';
  const bereit = () => {
    knopf.disabled = false;
    knopf.textContent = beschriftung;
  };
  const uhr = setTimeout(() => {
    element('warten').hidden = false;
  }, LANGE_MS);
  try {
    await anfragen(anfrageVon(wahl), gelesen);
    // Whoever comes back finds the page as it was left.
    addEventListener('pagehide', bereit, { once: true });
  } catch (fehler) {
    bereit();
    fehlerZeigen(`${absage(fehler, NICHT_DA).replace(/\.$/, '')}.`);
    throw fehler;
  } finally {
    clearTimeout(uhr);
    element('warten').hidden = true;
  }
}
