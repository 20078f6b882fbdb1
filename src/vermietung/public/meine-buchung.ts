/** The customer's one address for a booking: from the request to the pictures after the party. */
import { html, nothing, render } from 'lit-html';
import type { Foto } from '../../fotos/gemeinsam/foto.ts';
import { toast } from '../../gaeste/seite/toast.ts';
import { absage, neueKennung, versuchen } from '../../gaeste/seite/zustellen.ts';
import { tagVon } from '../../gemeinsam/tage.ts';
import { inhaltGleich } from '../../gemeinsam/vergleich.ts';
import type { Boxmodus, Fehlerantwort } from '../../kern/gemeinsam/auskunft.ts';
import { eigenerName } from '../../marke/gemeinsam/name.ts';
import { archivLaden } from '../../seite/archiv.ts';
import { element } from '../../seite/bau.ts';
import { kleinesBild } from '../../seite/fotoadresse.ts';
import { frist } from '../../seite/frist.ts';
import { herunterladen } from '../../seite/herunterladen.ts';
import { Abgelehnt, grundVon, holen } from '../../seite/netz.ts';
import '../../seite/public/icons.ts';
import { sagen } from '../../seite/sagen.ts';
import { inZwischenablage } from '../../seite/zwischenablage.ts';
import {
  type GelesenesAngebot,
  type KundenBuchung,
  verwendungszweck,
} from '../gemeinsam/buchung.ts';
import { euroText } from '../gemeinsam/geld.ts';
import { mailadresseIn, rufnummer } from '../gemeinsam/kontakt.ts';
import { MEINE_BUCHUNG } from '../seite/buchen/texte.ts';
import { ics } from '../seite/buchung/kalenderdatei.ts';
import {
  hatAngebot,
  hatGalerie,
  istAnnehmbar,
  istOffen,
  istVorbei,
  istZugesagt,
  lageVon,
  stationen,
  zeigtAnzahlung,
} from '../seite/buchung/lage.ts';
import { zeilenVon } from '../seite/buchung/posten.ts';
import { titelSetzen, zeigen } from '../seite/worte.ts';
import type {} from './vl/kunden-optik.klassisch.ts';

/**
 * Read once while the module loads, so the values stay available after beginnen has rewritten the
 * address.
 */
const frage = new URLSearchParams(location.search);
/**
 * Empty when the address has no t. beginnen then stops before the first request, so the addresses
 * below are not asked for with an empty token.
 */
const TOKEN = frage.get('t') ?? '';
/**
 * The token is encoded because it stands inside the path: a slash or a question mark in it would
 * otherwise lead to a different address.
 */
const SCHNITTSTELLE = `/api/meine-buchung/${encodeURIComponent(TOKEN)}`;
/**
 * Carries nothing but the token. Copying, reloading, the calendar entry and the cleaned address
 * bar share it, so neu=1 does not travel along.
 */
const SEITE = `${location.pathname}?t=${encodeURIComponent(TOKEN)}`;
const GALERIE = `/kunden-galerie.html?t=${encodeURIComponent(TOKEN)}`;
const BUCHUNGSSEITE = '/vermietseite.html#anfrage';
/**
 * Must be read before kopfSetzen writes to the same element. Taken from the page later, it would
 * already contain the name, and each drawing would append it once more.
 */
const LABEL = element('label').textContent;
/**
 * Limits the empty places and the real pictures alike, so the grid does not jump when the list
 * arrives.
 */
const VORSCHAUBILDER = 8;
const NOTIZ_MS = 2200;
/** Why something cannot be had takes longer to read. */
const GRUND_MS = 6000;
/**
 * Limits how long buchungHolen waits; an unanswered request then fails like any other and the
 * caller can react.
 */
const GEDULD_MS = 20_000;

/**
 * The offer without its empty case, so that annehmen and angebotsfeld need no check of their own.
 */
type Angebot = NonNullable<KundenBuchung['angebot']>;

const melden = (text: string) => toast(text, NOTIZ_MS);

/**
 * Where the clipboard refuses, the browser's own input box shows the text, ready to be copied by
 * hand.
 */
async function mitnehmen(text: string, titel: string, erfolg: string): Promise<void> {
  if (await inZwischenablage(text)) melden(erfolg);
  else prompt(titel, text);
}

// What the customer can do now

const NICHT_GEKLAPPT = 'Das hat nicht geklappt.';

/** The box takes the price that the customer has read, and no other. */
async function annehmen(knopf: HTMLButtonElement, { preisCent, text }: Angebot): Promise<void> {
  // Blocks a second click while the first acceptance is still on its way.
  knopf.disabled = true;
  sagen(knopf, 'Wird gebucht …');
  let einwand = '';
  try {
    // Price and text go back as they were drawn, not as they may stand by now, so the box can
    // compare them with its own.
    const antwort = await versuchen<unknown, GelesenesAngebot>(`${SCHNITTSTELLE}/annehmen`, {
      inhalt: { preisCent, text },
      kennung: neueKennung(),
    });
    if (antwort) melden('Angenommen. Der Termin ist fest.');
    else einwand = NICHT_GEKLAPPT;
  } catch (fehler) {
    // Kept instead of shown at once: the booking is read again first, and that may prove the
    // acceptance went through after all. In that case the objection is dropped.
    einwand = absage(fehler, NICHT_GEKLAPPT);
  }
  // Also after a failure: the day may be gone, or only the answer was lost.
  await buchungHolen().then(
    (buchung) => zeichnen(buchung, false, istZugesagt(buchung) ? '' : einwand),
    () => einwand && melden(einwand),
  );
  // Set by hand, not by the template, so a redraw that keeps this button would leave it disabled.
  // It is released only after the fresh state is drawn.
  knopf.disabled = false;
  sagen(knopf);
}

/**
 * The click handler holds the very offer that this drawing shows, which is how annehmen gets the
 * price the customer has read. An offer that can no longer be accepted still shows its price,
 * without the button.
 */
const angebotsfeld = (angebot: Angebot, annehmbar: boolean) => html`<section class="bon">
    <h2>Dein Preis</h2>
    <p class="betrag">${euroText(angebot.preisCent)}</p>
    ${angebot.text ? html`<p class="frei">${angebot.text}</p>` : nothing}
    ${
      annehmbar
        ? html`<button class="knopf" type="button"
            @click=${(e: Event) => annehmen(e.currentTarget as HTMLButtonElement, angebot)}>Angebot annehmen</button>`
        : nothing
    }
  </section>`;

function anzahlungsfeld(b: KundenBuchung) {
  const { anzahlung } = b;
  // zeigtAnzahlung decides whether this is called; the check here covers a booking that has no
  // deposit at all.
  if (!anzahlung) return nothing;
  const zweck = verwendungszweck(b);
  const betrag = euroText(anzahlung.betragCent);
  // Amount, payment details and reference, one per line. They are offered for copying only when
  // the details exist, since an amount without a recipient is of no use.
  const daten = [betrag, anzahlung.text, zweck].join('\n');
  return html`<section class="bon">
    <h2>Anzahlung · ${anzahlung.prozent} %</h2>
    <p class="betrag">${betrag}</p>
    <p class="frei">${anzahlung.text || 'Wohin du überweist, sagen wir dir noch.'}</p>
    <p>${zweck}</p>
    ${
      anzahlung.text
        ? html`<button class="knopf" type="button"
            @click=${() => mitnehmen(daten, 'Zahlungsdaten:', 'Kopiert')}>Zahlungsdaten kopieren</button>`
        : nothing
    }
  </section>`;
}

function kalenderSichern(b: KundenBuchung): void {
  // The calendar entry gets the full address with origin, because it is opened outside this page.
  const datei = ics(b, TOKEN, location.origin + SEITE);
  herunterladen(new Blob([datei], { type: 'text/calendar' }), `fotobox-${b.date}.ics`);
}

/** A box that only takes photos has no booking page; there the operator's website takes requests. */
async function andererTag(klick: Event): Promise<void> {
  // Has to come before the first await; afterwards the browser would already have followed the
  // link.
  klick.preventDefault();
  const modus = await holen<Boxmodus>('/api/box-modus');
  // Without an answer about the mode, the ordinary booking page is the target, the same one that
  // the link itself names.
  location.href = modus?.nurFotobox ? '/seite.html#buchung' : BUCHUNGSSEITE;
}

/**
 * A mail address wins over a number. Fewer than six characters of number give no link, so a stray
 * house number does not become a call button.
 */
function kontaktweg(kontakt: string) {
  const adresse = mailadresseIn(kontakt);
  if (adresse) return html`<a class="knopf zweit" href="mailto:${adresse}">Nachricht schreiben</a>`;
  const nummer = rufnummer(kontakt);
  return nummer.length >= 6
    ? html`<a class="knopf zweit" href="tel:${nummer}">Anrufen</a>`
    : nothing;
}

function wege(b: KundenBuchung, heute: string) {
  const zugesagt = istZugesagt(b);
  // True when this booking leads nowhere and only another day helps: the day is taken or past, or
  // there is neither an open request nor an offer. A promised booking does not count, even after
  // its day, because its pictures still hang on this address.
  const vergebens =
    !zugesagt && (b.vergeben || istVorbei(b, heute) || !(istOffen(b) || hatAngebot(b)));
  return html`<div class="wege">
    ${
      zugesagt && b.date && !istVorbei(b, heute)
        ? html`<button class="knopf" type="button" @click=${() => kalenderSichern(b)}>In den Kalender</button>`
        : nothing
    }
    ${zugesagt && b.fotos > 0 ? html`<a class="knopf" href=${GALERIE}>Bilder ansehen</a>` : nothing}
    ${
      hatGalerie(b)
        ? html`<a class="knopf" href=${b.galleryLink} target="_blank" rel="noopener">Zur Galerie</a>`
        : nothing
    }
    ${vergebens ? html`<a class="knopf" href=${BUCHUNGSSEITE} @click=${andererTag}>Anderen Tag anfragen</a>` : nothing}
    <button class="knopf zweit" type="button"
      @click=${() => mitnehmen(location.origin + SEITE, 'Dein Link:', 'Link kopiert')}>Link kopieren</button>
    ${kontaktweg(b.betrieb.kontakt)}
  </div>
  ${vergebens ? nothing : html`<p class="leise">Speichere diesen Link. Er bleibt deine Adresse für alles: Zusage, Termin und später die Bilder.</p>`}`;
}

// The page

function weg(b: KundenBuchung, heute: string) {
  // With jetzt = 1, the first station gets a tick, the second shows 2 and is marked as the current
  // step, the third shows 3.
  const stand = stationen(b, heute);
  if (!stand) return nothing;
  return html`<ol class="stationen">${stand.namen.map(
    (
      name,
      i,
    ) => html`<li class=${i < stand.jetzt ? 'war' : ''} aria-current=${i === stand.jetzt ? 'step' : nothing}>
      <i>${i < stand.jetzt ? '✓' : i + 1}</i>${name}</li>`,
  )}</ol>`;
}

/**
 * The fragment #t=0.01 makes the browser fetch and show a frame from the very start of a video,
 * where some would leave the tile blank. The picture's name goes to the gallery as the hash.
 */
const vorschaubild = (foto: Foto) => html`<div class="kachel">
    <a href="${GALERIE}#${encodeURIComponent(foto.name)}" aria-label="Bild ansehen">${
      foto.type === 'video'
        ? html`<video src="${foto.url}#t=0.01" muted playsinline preload="metadata"></video>`
        : html`<img src=${kleinesBild(foto)} alt="" decoding="async">`
    }</a>
  </div>`;

/** A box that cannot put them into one file says what helps. */
function allesLaden(klick: Event): void {
  // The link keeps its real address for opening it by other means; on a click the script takes
  // over, so that a refusal can be shown as a message.
  klick.preventDefault();
  archivLaden(`${SCHNITTSTELLE}/fotos.zip`).catch((fehler) => toast(grundVon(fehler), GRUND_MS));
}

/** Their places stand before the list of them is there. */
function bilder(zahl: number, fotos?: readonly Foto[]) {
  if (zahl === 0) return nothing;
  // Three pictures give three places, forty give eight; the heading still names the full number.
  const plaetze = Array.from({ length: Math.min(zahl, VORSCHAUBILDER) });
  return html`<section class="bilder">
    <h2 class="titel">Eure Bilder · ${zahl}</h2>
    <div class="raster">${
      fotos
        ? fotos.slice(0, VORSCHAUBILDER).map(vorschaubild)
        : plaetze.map(() => html`<div class="kachel"></div>`)
    }</div>
    <div class="wege">
      <a class="knopf" href=${GALERIE}>Alle Bilder ansehen</a>
      <a class="knopf zweit" href="${SCHNITTSTELLE}/fotos.zip" download @click=${allesLaden}>Alles herunterladen</a>
    </div>
  </section>`;
}

function inhalt(
  b: KundenBuchung,
  heute: string,
  neu: boolean,
  { bilderblock, einwand }: { bilderblock: unknown; einwand: string },
) {
  // Two parts are handed in from zeichnen: the picture block, which changes when the list arrives,
  // and the objection, which must survive that second drawing.
  const { art = '', satz, stand } = lageVon(b, heute, neu);
  return html`${weg(b, heute)}
    ${bilderblock}
    <div class="spalten">
      <div>
        <p class="lage ${art}"><b>${stand}</b> ${satz}</p>
        ${einwand ? html`<p class="einwand" role="alert">${einwand}</p>` : nothing}
        ${b.angebot && hatAngebot(b) ? angebotsfeld(b.angebot, istAnnehmbar(b, heute)) : nothing}
        ${zeigtAnzahlung(b, heute) ? anzahlungsfeld(b) : nothing}
        ${wege(b, heute)}
      </div>
      <aside class="bon"><dl>${zeilenVon(b).map(
        ({ art = '', was, wert }) => html`<div class=${art}><dt>${was}</dt><dd>${wert}</dd></div>`,
      )}</dl></aside>
    </div>`;
}

function kopfSetzen({ betrieb }: KundenBuchung): void {
  const { kontakt, name, ort } = betrieb;
  sagen(element('marke'), name);
  // Missing parts are filtered out first, so an operator without a name leaves no dangling dot in
  // the title or the footer.
  document.title = [MEINE_BUCHUNG, name].filter(Boolean).join(' · ');
  sagen(element('label'), name && `${LABEL} BEI ${name.toUpperCase()}`);
  zeigen('fuss', [name, ort, kontakt].filter(Boolean).join(' · '));
}

/** What stands on the page; the words also change with the day. */
let gezeigt: unknown;

/** `einwand`: why the box did not do what the customer has just asked for. */
async function zeichnen(b: KundenBuchung, neu: boolean, einwand = ''): Promise<void> {
  const heute = tagVon();
  // A new array for each drawing. Its identity tells a late answer whether its drawing is still
  // the current one, and its content tells a returning customer's page whether anything has
  // changed.
  const dieses = [b, heute];
  gezeigt = dieses;
  const { titel, unter } = lageVon(b, heute, neu);
  window.KundenOptik?.setzen({ optik: b.optik, optikEigen: b.optikEigen });
  kopfSetzen(b);
  titelSetzen(...titel);
  zeigen('einleitung', unter);
  const malen = (zahl: number, fotos?: readonly Foto[]) =>
    render(
      inhalt(b, heute, neu, { bilderblock: bilder(zahl, fotos), einwand }),
      element('buchung'),
    );
  // Pictures count only for a promised booking; for others the list is not even asked for.
  const erwartet = istZugesagt(b) ? b.fotos : 0;
  // First drawing, with empty places. The second uses the length of the list, which may differ: 12
  // announced and 14 listed gives 14 in the heading, and an empty list removes the block.
  malen(erwartet);
  if (erwartet === 0) return;
  const fotos = await holen<Foto[]>(`${SCHNITTSTELLE}/fotos`);
  // Without the list, the ways to the pictures stay.
  if (fotos && gezeigt === dieses) malen(fotos.length, fotos);
}

/** Fails with the box's own sentence, if it has one for the customer. */
async function buchungHolen(): Promise<KundenBuchung> {
  // Bypasses the browser's cache, since an old copy could still show an offer that has been
  // accepted or withdrawn.
  const antwort = await fetch(SCHNITTSTELLE, {
    cache: 'no-store',
    signal: frist(GEDULD_MS),
  });
  // The body is read before the status is checked because the refusal's sentence is in it. A body
  // that is not JSON fails here, and fehlt then shows its general words.
  const gesagt = await antwort.json<KundenBuchung & Fehlerantwort>();
  if (antwort.ok) {
    const { betrieb } = gesagt;
    return { ...gesagt, betrieb: { ...betrieb, name: eigenerName(betrieb.name) } };
  }
  // A 404 with a sentence passes that sentence on; a 503 gives an empty message even if the body
  // has one, and callers use their own words.
  throw new Abgelehnt((antwort.status < 500 && gesagt.error) || '', antwort.status);
}

function fehlt(fehler: unknown): void {
  // False for a lost connection, empty for a refusal without a sentence; both lead to the general
  // words and the button for another try.
  const grund = fehler instanceof Abgelehnt && fehler.message;
  titelSetzen('Nicht', 'gefunden.');
  zeigen(
    'einleitung',
    grund || 'Diese Buchung lässt sich gerade nicht laden. Bitte später noch einmal versuchen.',
  );
  // A reason from the box would not change by reloading, so the button appears only without one.
  if (!grund)
    render(html`<a class="knopf" href=${SEITE}>Noch einmal laden</a>`, element('buchung'));
}

async function beginnen(): Promise<void> {
  const neu = frage.get('neu') === '1';
  // A saved link must not thank once more.
  if (neu) history.replaceState(null, '', SEITE);
  if (!TOKEN) {
    titelSetzen('Kein', 'Link.');
    zeigen(
      'einleitung',
      'Öffne diese Seite bitte über den Link, den du nach deiner Anfrage bekommen hast.',
    );
    return;
  }
  // fehlt handles only a failed reading, not an error while drawing. The listener below is added
  // either way, so coming back to a page that failed tries again.
  await buchungHolen().then((buchung) => zeichnen(buchung, neu), fehlt);
  // Phones keep a page for days, and who comes back to it wants to know how things stand now.
  document.addEventListener('visibilitychange', async () => {
    // The event fires on leaving as well as on returning; only the return is of interest.
    if (document.hidden) return;
    const vorher = gezeigt;
    const buchung = await buchungHolen().catch(() => undefined);
    // A phone that wakes up may get this answer late: what the page has shown meanwhile is newer.
    if (!buchung || gezeigt !== vorher || inhaltGleich(gezeigt, [buchung, tagVon()])) return;
    // Drawn without the thanks, since this is no longer the moment after the request. A new day
    // alone is enough to get here, even with an unchanged booking.
    await zeichnen(buchung, false);
  });
}
// Runs after a missing link or an error too, so the page does not stay marked as busy.
beginnen().finally(() => document.body.removeAttribute('aria-busy'));
