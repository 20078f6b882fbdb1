/** The operator's booking page: a free day, a package, what comes with it, and what that costs. */
import { render } from 'lit-html';
import { betriebseinstellungen } from '../../gaeste/seite/einstellungen.ts';
import { istSatz } from '../../gemeinsam/pruefen.ts';
import { datumLang, istTag, tagUndMonat, tagVon } from '../../gemeinsam/tage.ts';
import { eigenerName } from '../../marke/gemeinsam/name.ts';
import { element } from '../../seite/bau.ts';
import { Abgelehnt, lesen } from '../../seite/netz.ts';
import { type Ablaufregeln, ANZAHLUNG_PROZENT, wegVon } from '../gemeinsam/ablauf.ts';
import type { ArtikelAntwort } from '../gemeinsam/artikel.ts';
import type { Ablauf, Belegung } from '../gemeinsam/buchung.ts';
import type { Vermietung } from '../gemeinsam/einstellungen.ts';
import type { PaketAntwort } from '../gemeinsam/paket.ts';
import { absenden, fehlerZeigen, mangel } from '../seite/buchen/absenden.ts';
import { bearbeiten } from '../seite/buchen/bearbeiten.ts';
import { bonZeigen, leisteZeigen } from '../seite/buchen/bon.ts';
import { kalender } from '../seite/buchen/kalender.ts';
import { kopfZeigen } from '../seite/buchen/kopf.ts';
import { istBeliebt, karten, vergleich } from '../seite/buchen/pakete.ts';
import {
  ablaufAnwenden,
  gestaltung,
  nummern,
  vorlageAnwenden,
  wegZeigen,
} from '../seite/buchen/rahmen.ts';
import { rechner } from '../seite/buchen/rechner.ts';
import {
  type Rechnung,
  rechnung,
  type Serverzahl,
  schluesselVon,
  wunsch,
} from '../seite/buchen/rechnung.ts';
import { type Schritt, VORLAGEN, type Vorlagenname } from '../seite/buchen/texte.ts';
import { alteZubuchbar, einpassen, type Wahl, zubuchbar } from '../seite/buchen/wahl.ts';
import { alteExtras, artikelListe } from '../seite/buchen/zusaetze.ts';
import { monatVon } from '../seite/monat.ts';
import type {} from './vl/kunden-optik.klassisch.ts';

const frage = new URLSearchParams(location.search);
const VORSCHAU = frage.get('vorschau') === '1';
const BEARBEITEN = frage.get('bearbeiten') === '1';
/** A slow box is waited for so long; then the page draws with what there is. */
const GEDULD_MS = 12_000;

const wahl: Wahl = {
  pakete: [],
  artikel: [],
  alteExtras: [],
  tag: '',
  mengen: new Map(),
  extras: new Set(),
};
let betrieb: Partial<Vermietung> = {};
let marke = '';
let vorlage: Vorlagenname = 'schritte';
let ablauf: Ablauf = 'anfrage';
let belegt: ReadonlySet<string> = new Set();
let reserviert: ReadonlySet<string> = new Set();
let monat = new Date();
let vomServer: Serverzahl | undefined;
/** What the box did not tell. */
const fehlt = { pakete: false, tage: false };

// The steps

function kalZeigen(): void {
  const blaettern = (monate: number) => {
    monat = monatVon(monat, monate);
    kalZeigen();
  };
  render(
    kalender({
      monat,
      tag: wahl.tag,
      belegt,
      reserviert,
      ungewiss: fehlt.tage,
      blaettern,
      waehlen: tagWaehlen,
    }),
    element('kalender'),
  );
}

function tagWaehlen(tag: string): void {
  wahl.tag = tag;
  element<HTMLInputElement>('datum').value = tag;
  // It was about the day before.
  element('fehler').hidden = true;
  kalZeigen();
  element('tagStand').textContent = `✓ ${tagUndMonat(tag)}`;
  element('tagHinweis').textContent = tagstand(tag);
  summeZeigen();
  artikelFuerTag(tag);
}

function tagstand(tag: string): string {
  if (fehlt.tage) return `Ob ${datumLang(tag)} noch frei ist, prüfen wir beim Absenden.`;
  return reserviert.has(tag)
    ? `${datumLang(tag)} ist gerade reserviert. Du kannst trotzdem anfragen.`
    : `${datumLang(tag)} ist noch frei.`;
}

/** What is left of each article that day. What the customer chose and is gone is taken out, and said. */
async function artikelFuerTag(tag: string): Promise<void> {
  if (wahl.artikel.length === 0) return;
  const artikel = await lesen<ArtikelAntwort[]>(`/api/artikel?oeffentlich=1&datum=${tag}`).catch(
    () => null,
  );
  if (!Array.isArray(artikel) || wahl.tag !== tag) return;
  wahl.artikel = artikel;
  const weg = einpassen(wahl);
  if (weg.length > 0) {
    const ist = weg.length > 1 ? 'sind' : 'ist';
    const wurde = weg.length > 1 ? 'wurden' : 'wurde';
    element('tagHinweis').textContent =
      `${datumLang(tag)} ist ${reserviert.has(tag) ? 'gerade reserviert, und' : 'frei, aber'} ${weg.join(', ')} ${ist} an dem Tag schon vergeben und ${wurde} abgewählt.`;
  }
  extrasZeigen();
  summeZeigen();
}

function zeichnenPakete(): void {
  if (wahl.pakete.length === 0) {
    element('pakete').textContent = fehlt.pakete
      ? 'Die Pakete lassen sich gerade nicht laden. Schreib uns einfach unten, was du dir vorstellst.'
      : 'Es sind noch keine Pakete angelegt. Schreib uns einfach unten, was du dir vorstellst.';
    return;
  }
  const ansicht = vorlage === 'vergleich' && wahl.pakete.length > 1 ? vergleich : karten;
  const knapp = betrieb.sichtbar?.pakete === false;
  render(
    ansicht({ pakete: wahl.pakete, gewaehlt: wahl.paket, knapp, waehlen: paketWaehlen }),
    element('pakete'),
  );
}

function paketWaehlen(paket: PaketAntwort): void {
  wahl.paket = paket;
  element<HTMLInputElement>('paket').value = paket.name;
  element('paketStand').textContent = `✓ ${paket.name}`;
  zeichnenPakete();
  extrasZeigen();
  summeZeigen();
}

function extrasZeigen(): void {
  const neu = () => {
    extrasZeigen();
    summeZeigen();
  };
  const artikel = zubuchbar(wahl).length > 0;
  element('extrasFeld').hidden = !artikel && alteZubuchbar(wahl).length === 0;
  render(
    artikel
      ? artikelListe(wahl, vorlage === 'baukasten', ({ id }, menge) => {
          wahl.mengen.set(id, menge);
          neu();
        })
      : alteExtras(wahl, (name) => {
          if (!wahl.extras.delete(name)) wahl.extras.add(name);
          neu();
        }),
    element('extras'),
  );
  nummern();
}

// What it costs

const serverFragen = rechner((zahl) => {
  vomServer = zahl;
  summeZeigen();
});

const regeln = (): Ablaufregeln => {
  const { anzahlungProzent = 0, vorlaufTage = 0 } = betrieb;
  // The operator looks at a way before storing how much it asks for.
  const prozent = anzahlungProzent || (VORSCHAU ? ANZAHLUNG_PROZENT : 0);
  return { prozess: ablauf, vorlaufTage, anzahlungProzent: prozent };
};

/** The way that the request goes as it is chosen now; none where there is nothing to book. */
function weg(gerechnet: Rechnung): Ablauf | undefined {
  if (wahl.pakete.length === 0) return undefined;
  return wahl.paket ? wegVon(regeln(), gerechnet, wahl.tag) : ablauf;
}

const gerechnete = (): Rechnung => ({
  ...rechnung(wahl, vomServer),
  reserviert: reserviert.has(wahl.tag),
});

function summeZeigen(): void {
  const gefragt = wunsch(wahl);
  if (gefragt && vomServer?.schluessel !== schluesselVon(gefragt)) serverFragen(gefragt);
  const gerechnet = gerechnete();
  const seinWeg = weg(gerechnet);
  wegZeigen(seinWeg);
  bonZeigen(gerechnet, wahl.tag, { regeln: regeln(), weg: seinWeg });
  leisteZeigen(wahl, gerechnet.summeCent, naechster());
}

/** The first step that still waits for the customer, in the order of the page. */
function naechster(): Schritt {
  const offen = (schritt: Schritt) =>
    (schritt === 'schrittTag' && !wahl.tag) ||
    (schritt === 'schrittPaket' && wahl.pakete.length > 0 && !wahl.paket);
  return VORLAGEN[vorlage].reihe.find(offen) ?? 'schrittKontakt';
}

// Loading

const holen = <T>(adresse: string) => lesen<T>(adresse, GEDULD_MS).catch(() => null);
const liste = <T>(wert: unknown): T[] => (Array.isArray(wert) ? wert : []);

/** Older boxes tell a taken day as a record. */
const tagAus = (eintrag: unknown) =>
  istSatz(eintrag) ? String(eintrag.date ?? eintrag.datum ?? '') : String(eintrag);

function belegungSetzen(belegung: Belegung | null): void {
  fehlt.tage = belegung === null;
  belegt = new Set([...liste(belegung?.booked), ...liste(belegung?.blocked)].map(tagAus));
  reserviert = new Set(belegung?.reserviert);
  kalZeigen();
}

/**
 * Somebody else may have been faster, or the operator has changed what is on offer: the customer
 * sees how things stand now, and keeps every choice that still can be had.
 */
async function neuLesen(): Promise<void> {
  const [belegung, pakete, artikel] = await Promise.all([
    holen<Belegung>('/api/availability'),
    holen<PaketAntwort[]>('/api/packages'),
    holen<ArtikelAntwort[]>('/api/artikel?oeffentlich=1'),
  ]);
  if (belegung) {
    belegungSetzen(belegung);
    if (belegt.has(wahl.tag)) tagWeg('vergeben');
    else if (wahl.tag) element('tagHinweis').textContent = tagstand(wahl.tag);
  }
  if (pakete) paketeSetzen(pakete);
  if (artikel) wahl.artikel = liste(artikel);
  vomServer = undefined;
  zeichnenPakete();
  extrasZeigen();
  summeZeigen();
  if (wahl.tag) artikelFuerTag(wahl.tag);
}

function paketeSetzen(pakete: readonly PaketAntwort[] | null): void {
  wahl.pakete = liste<PaketAntwort>(pakete).filter(({ active }) => active !== false);
  const vorher = wahl.paket;
  if (!vorher) return;
  wahl.paket = wahl.pakete.find(({ id }) => id === vorher.id);
  if (!wahl.paket) element('paketStand').textContent = '';
}

function tagWeg(warum: 'vergeben' | 'vorbei'): void {
  element('tagHinweis').textContent = `${datumLang(wahl.tag)} ist inzwischen ${warum}.`;
  element('tagStand').textContent = '';
  element<HTMLInputElement>('datum').value = '';
  wahl.tag = '';
  kalZeigen();
  summeZeigen();
}

function vorwahl(): void {
  const gewuenscht = frage.get('paket');
  const paket = wahl.pakete.find(({ name }) => name === gewuenscht) ?? wahl.pakete.find(istBeliebt);
  if (paket) paketWaehlen(paket);
}

async function beginnen(): Promise<void> {
  nummern();
  element('formular').onsubmit = (ereignis) => {
    ereignis.preventDefault();
    // The page may have been open since yesterday.
    if (wahl.tag && wahl.tag < tagVon()) tagWeg('vorbei');
    const fehlendes = mangel(wahl, VORSCHAU);
    if (fehlendes) return fehlerZeigen(...fehlendes);
    const gelesen = gerechnete();
    const gelesenerAblauf = weg(gelesen) ?? 'anfrage';
    absenden(wahl, { gelesenCent: gelesen.summeCent, gelesenerAblauf }).catch((grund) => {
      // Without an answer, what is gone may be gone to this very booking: it is sent again as it is.
      if (grund instanceof Abgelehnt) neuLesen();
    });
  };
  element('leisteWeiter').onclick = () => {
    element(naechster()).scrollIntoView({ block: 'start', behavior: 'smooth' });
  };
  // Where the button that sends can be seen, the bar would only lie over it.
  new IntersectionObserver(([knopf]) => {
    element('leiste').classList.toggle('weg', knopf?.isIntersecting === true);
  }).observe(element('senden'));
  element('vorschau').hidden = !VORSCHAU;

  const [einst, pakete, belegung, artikel] = await Promise.all([
    betriebseinstellungen('vermietung', 'brandName', 'optik', 'optikEigen'),
    holen<PaketAntwort[]>('/api/packages'),
    holen<Belegung>('/api/availability'),
    holen<ArtikelAntwort[]>('/api/artikel?oeffentlich=1'),
  ]);
  fehlt.pakete = pakete === null;
  element('lueckenhaft').hidden = Boolean(einst && pakete && belegung && artikel);
  betrieb = einst?.vermietung ?? {};
  marke = eigenerName(einst?.brandName);
  // Without an answer the last known look stays.
  if (einst) window.KundenOptik?.setzen(einst, betrieb.farbe);
  gestaltung(betrieb);
  const versuchsweise = (name: string) => (VORSCHAU ? frage.get(name) : null);
  vorlage = vorlageAnwenden(versuchsweise('vorlage'), betrieb.vorlage);
  paketeSetzen(pakete);
  ablauf = ablaufAnwenden(versuchsweise('ablauf'), betrieb.prozess);
  kopfZeigen(betrieb, marke, BEARBEITEN);
  const tag = frage.get('datum') ?? '';
  const gueltig = istTag(tag) && tag >= tagVon();
  monat = monatVon(gueltig ? new Date(`${tag}T12:00`) : new Date());
  belegungSetzen(belegung);
  wahl.artikel = liste(artikel);
  wahl.alteExtras = betrieb.extras ?? [];
  zeichnenPakete();
  vorwahl();
  extrasZeigen();
  summeZeigen();
  if (gueltig && !belegt.has(tag)) tagWaehlen(tag);
  document.body.removeAttribute('aria-busy');
  // The page has grown above the place to which the address leads.
  if (location.hash === '#anfrage') element('anfrage').scrollIntoView();
  // Without the stored texts, saving would put empty ones in their place.
  if (BEARBEITEN && einst) {
    bearbeiten(betrieb, (block) => {
      betrieb = { ...betrieb, ...block };
      wahl.alteExtras = betrieb.extras ?? [];
      kopfZeigen(betrieb, marke, BEARBEITEN);
      extrasZeigen();
      summeZeigen();
    });
  }
}
beginnen();
