import { html, type Markup } from '../../../gemeinsam/markup.ts';
import { eintrag } from '../../../gemeinsam/nachschlagen.ts';
import { bilddatei } from '../../../gemeinsam/pruefen.ts';
import { datumLang, tagVon } from '../../../gemeinsam/tage.ts';
import type { Ablauf } from '../../../vermietung/gemeinsam/buchung.ts';
import { rufnummer } from '../../../vermietung/gemeinsam/kontakt.ts';
import { euro } from '../preis.ts';
import type { Seitendaten } from '../seitendaten.ts';
import { vollstaendig } from '../vorgabe.ts';
import type { Webseite } from '../webseite.ts';

/** What every part of the page is drawn from. */
export interface Zeichnung {
  readonly w: Webseite;
  readonly betrieb: { name: string; ort: string };
  readonly daten: Seitendaten;
  /** Stands before the jump marks: empty, or the website's address on a page of its own. */
  readonly basis: string;
  readonly heute: string;
  /** The address of one of the operator's pictures; empty where there is none. */
  bild(datei: string): string;
  /** Whether the page has this section, or an extra one of this kind, so that something can lead there. */
  zeigt(id: string): boolean;
  /** Where a button leads that asks for a booking; empty where the page has no such place. */
  readonly anfrage: string;
}

export const istHttps = (adresse: unknown): adresse is string =>
  typeof adresse === 'string' && /^https:\/\//i.test(adresse);

/** The same page, whose menu and buttons lead only to what `zeigt` names. */
export function mitZielen(
  z: Omit<Zeichnung, 'anfrage' | 'zeigt'>,
  zeigt: Zeichnung['zeigt'],
): Zeichnung {
  const ziel = ['buchung', 'kontakt'].find(zeigt);
  return { ...z, zeigt, anfrage: ziel ? `${z.basis}#${ziel}` : '' };
}

/**
 * The web platform's copy takes requests alone: no day is certain before the operator has answered, and
 * no deposit falls due.
 */
function ehrlich(daten: Seitendaten): Seitendaten {
  const { ablauf, anfrageUrl } = daten;
  if (!anfrageUrl || !ablauf) return daten;
  const prozess = ablauf.prozess === 'angebot' ? 'angebot' : 'anfrage';
  return { ...daten, ablauf: { ...ablauf, prozess, perMail: true } };
}

/** What the form's button does, where that is more than to ask. */
const TUN: Partial<Record<Ablauf, string>> = { sofort: 'buchen', anzahlung: 'reservieren' };

/** What drafts promise; who owes a deposit would wait for it, and the business for the money. */
const WARTEN =
  /(?:Wir melden uns mit allen Details|Sie erhalten eine persönliche Rückmeldung)\.\s*/g;

/** "Pakete ab 299 €." as drafts say it; packages and prices come and go. */
const PREISSATZ = /\s*Pakete ab [\d.,]+ €\./g;

function preissatz(pakete: Seitendaten['pakete'] = []): string {
  const preise = pakete.map(({ preisCent }) => preisCent).filter((cent) => cent > 0);
  return preise.length > 0 ? ` Pakete ab ${euro(Math.min(...preise))}.` : '';
}

/** A text of the operator's, without promises that prices or the form's button don't keep. */
function eingehalten(text: string, { ablauf, pakete }: Seitendaten): string {
  const heute = text.replace(PREISSATZ, () => preissatz(pakete)).trimStart();
  const tun = pakete?.length ? TUN[ablauf?.prozess ?? 'anfrage'] : undefined;
  if (!tun) return heute;
  const wahr = tun === TUN.anzahlung ? heute.replace(WARTEN, '') : heute;
  return wahr
    .replace(/(^|[.!?]\s+)Unverbindlich anfragen[.!]\s*/g, '$1')
    .replace(/unverbindlich anfragen/g, tun);
}

export function zeichnung(eingabe: Seitendaten): Zeichnung {
  const daten = ehrlich(eingabe);
  const w = vollstaendig(daten.webseite);
  w.texte.unter = eingehalten(w.texte.unter, daten);
  w.texte.buchungText = eingehalten(w.texte.buchungText, daten);
  const { anfrageStand, betrieb, bildAdressen, seitenUrl } = daten;
  const basis = (anfrageStand && seitenUrl) || '';
  const z = {
    w,
    betrieb: { name: betrieb?.name ?? '', ort: betrieb?.ort ?? '' },
    daten,
    basis,
    heute: tagVon(),
    bild(datei: string) {
      const name = bilddatei(datei);
      if (!name || !bildAdressen) return name && `/eigene-bilder/${encodeURIComponent(name)}`;
      const adresse = eintrag(bildAdressen, name);
      return istHttps(adresse) ? adresse : '';
    },
  };
  return mitZielen(z, (gesucht) => w.abschnitte.some(({ an, id }) => an && id === gesucht));
}

/** One of the operator's pictures, with what he says is on it; nothing where there is none. */
export function foto(
  z: Zeichnung,
  datei: string,
  sonst = '',
  laden = html`loading="lazy"`,
): Markup | false {
  const adresse = z.bild(datei);
  const text = eintrag(z.w.bildtexte, datei) || sonst;
  return adresse !== '' && html`<img src="${adresse}" alt="${text}" ${laden}>`;
}

/** A text of the operator: what stands between two asterisks stands out. */
export const betont = (text: string): Markup =>
  html`${text.split(/\*([^*]+)\*/).map((teil, n) => (n % 2 ? html`<em>${teil}</em>` : teil))}`;

export const absatz = (text: string, klasse = ''): Markup | false =>
  text !== '' && html`<p class="${klasse}">${text}</p>`;

/** The heading of a section, with a small line above it and a text below. */
export const kopfzeile = (zeile: string, titel: string, text = ''): Markup => html`
  <div class="ws-titel">
    ${absatz(zeile, 'ws-zeile')}
    <h2>${betont(titel)}</h2>
    ${absatz(text, 'ws-text')}
  </div>`;

/** "Sa 5. Sep."; empty for what is no day. */
export const datumKurz = (tag: unknown): string =>
  datumLang(tag).replace(/^(..).*?, (\d+\.) (...).*$/, '$1 $2 $3.');

export const telLink = (nummer: string): string => `tel:${rufnummer(nummer)}`;

/** Opens a chat. "0170 …", "0049 170 …" and "+49 (0)170 …" all mean the same phone. */
export const waLink = (nummer: string): string =>
  `https://wa.me/${rufnummer(nummer).replace(/\D/g, '').replace(/^00+/, '').replace(/^0/, '49')}`;

/** Some operators paste the address of their profile. */
const instagramName = (name: string) =>
  name
    .trim()
    .replace(/^.*instagram\.com\//i, '')
    .replace(/^@|[/?].*$/g, '');
export const instagram = (name: string) => ({
  text: `@${instagramName(name)}`,
  link: `https://www.instagram.com/${encodeURIComponent(instagramName(name))}`,
});
