/*
 * Runs the sign-in page in the browser: it answers the form, switches role and password display,
 * and fills the three counters. The host name decides what the form does. On the platform it leads
 * to the real sign-in, elsewhere it says where accounts are. All of this relies on the page's ids
 * being present when the module loads.
 */
import { bau, element } from '../../seite/bau.ts';
import { holen } from '../../seite/netz.ts';

const ANMELDUNG = '/anmelden';

const [email, pass] = ['anmEmail', 'anmPass'].map((id) => element<HTMLInputElement>(id)) as [
  HTMLInputElement,
  HTMLInputElement,
];
const zeigen = element<HTMLButtonElement>('anmZeigen');
const meldung = element('anmMeldung');
const ab = element<HTMLButtonElement>('anmAb');
const formular = ab.closest('form')!;
const rollen = ['anmBetreiber', 'anmKunde'].map((id) => element(id));

/** A box delivers this page too, but accounts live on the web platform alone. */
function aufDerZentrale(): boolean {
  const wirt = location.hostname.toLowerCase();
  const plattform = formular.dataset.plattform!.toLowerCase();
  return wirt === plattform || wirt.endsWith(`.${plattform}`);
}

function melden(text: string, gut = false): void {
  meldung.textContent = text;
  meldung.classList.toggle('gut', gut);
}

function rolleSetzen(gewaehlt: HTMLElement): void {
  for (const rolle of rollen) rolle.setAttribute('aria-selected', String(rolle === gewaehlt));
  melden('');
}

function passwortZeigen(): void {
  // The state after the click: a field that still hides its text is about to be opened.
  const offen = pass.type === 'password';
  pass.type = offen ? 'text' : 'password';
  zeigen.textContent = offen ? 'VERBERGEN' : 'ANZEIGEN';
  zeigen.setAttribute('aria-pressed', String(offen));
  pass.focus();
}

/** Leads on to the platform's own sign-in; what was typed here is sent nowhere. */
function anmelden(): void {
  if (!pass.value.trim()) {
    melden('Bitte das Passwort eingeben.');
    pass.focus();
  } else if (!email.value.trim()) {
    melden('Bitte die E-Mail-Adresse eingeben.');
    email.focus();
  } else if (aufDerZentrale()) {
    melden('Weiter zur Anmeldung …', true);
    location.assign(ANMELDUNG);
  } else {
    melden(
      `Auf der Fotobox gibt es keine Anmeldung. Konten gibt es auf ${formular.dataset.plattform}.`,
    );
  }
}

function kontoKnopf(): void {
  if (!aufDerZentrale()) return;
  const klasse = 'vl-btn vl-btn--ghost vl-btn--touch';
  ab.after(
    bau('a', { id: 'anmKonto', class: klasse, href: ANMELDUNG }, 'Konto anlegen oder anmelden'),
  );
}

async function zahlen(): Promise<void> {
  const schreiben = (id: string, zahl: number) => {
    element(id).textContent = String(zahl);
  };
  // The requests run one after the other, and an answer that is not a list counts as 0.
  const boxen = await holen('/api/boxes');
  schreiben('zBoxen', Array.isArray(boxen) ? boxen.length : 0);

  const status = await holen<{ photos?: unknown }>('/api/status');
  const statistik = await holen<{ days?: Record<string, Record<string, number>> }>('/api/stats');
  // The day in UTC, so it does not turn at local midnight.
  const heute = new Date().toISOString().slice(0, 10);
  const fotos = typeof status?.photos === 'number' ? status.photos : 0;
  // A day without an entry falls back to the empty object and gives 0. Values that are not numbers
  // add nothing, so {photo: 5, gif: 2} makes 7.
  const summe = (tag: Record<string, number> = {}) =>
    Object.values(tag).reduce((bisher, zahl) => bisher + (Number(zahl) || 0), 0);
  // Once there are daily figures they win, even with 0 for today. The photo count fills in just
  // when days is missing.
  schreiben('zSessions', statistik?.days ? summe(statistik.days[heute]) : fotos);

  const buchungen = await holen<{ status?: string }[]>('/api/bookings');
  // A booking without a status counts as open too.
  const offen = ({ status: stand }: { status?: string }) => !stand || stand === 'angefragt';
  schreiben('zBuchungen', Array.isArray(buchungen) ? buchungen.filter(offen).length : 0);
}

for (const rolle of rollen) rolle.addEventListener('click', () => rolleSetzen(rolle));
zeigen.addEventListener('click', passwortZeigen);
formular.addEventListener('submit', (ereignis) => {
  // Without this the browser would submit the form itself and reload the page.
  ereignis.preventDefault();
  anmelden();
});
kontoKnopf();
zahlen();
