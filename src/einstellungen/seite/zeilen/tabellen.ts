/** What the page knows of its rows beyond their label, type and setting. */
import { NAMEN } from '../../../anlaesse/gemeinsam/anlass-namen.ts';
import { DATENORDNER_HILFE } from '../../../support/gemeinsam/datenordner.ts';
import { BEREICHE, type Bereich } from '../../gemeinsam/bereiche.ts';
import { API_PASSWORT_ZEILE } from '../../gemeinsam/geheime-zeilen.ts';

/** Nothing is paid at the box itself. */
export const SEITENBEREICHE: readonly Bereich[] = BEREICHE.map((bereich) => {
  const weg = bereich.karten.findIndex(({ id }) => id === 'bezahlung');
  if (weg < 0) return bereich;
  const bleibt = (_: unknown, i: number) => i !== weg;
  return {
    ...bereich,
    name: 'Einwilligung & Rechte',
    tabs: bereich.tabs.filter(bleibt),
    karten: bereich.karten.filter(bleibt),
  };
});

/** The tab under which a card stands; the last one takes all that are left. */
export const reiterVon = ({ karten, tabs }: Bereich, karte = '') =>
  Math.max(
    0,
    Math.min(
      karten.findIndex(({ id }) => id === karte),
      tabs.length - 1,
    ),
  );

/** The start-screen editor sets the countdown; this page shows it and leads there. */
export const COUNTDOWN: Readonly<Record<string, 'laenge' | 'stil'>> = {
  'aufnahme-ablauf.ablauf.countdown': 'laenge',
  'aufnahme-ablauf.live-ansicht.countdown-animation': 'stil',
  'design-white-label.animationen.countdown': 'stil',
};

/** A word that stands for itself, or a stored value with its word. */
export type Option = string | readonly [wert: string, text: string];

/** Choices that the box names, or that guests read under other words than the settings keep. */
export const LISTEN: Record<string, readonly Option[]> = {
  'aufnahme-ablauf.live-ansicht.cheese-moment': Object.entries(NAMEN.cheese),
  'design-white-label.animationen.cheese-blitz': Object.entries(NAMEN.cheese),
  'design-white-label.animationen.wartebildschirm': Object.entries(NAMEN.szene),
  'sprache-texte.booth-texte.sprache': [
    ['de', 'Deutsch'],
    ['en', 'Englisch'],
  ],
};

interface Zahlart {
  schritt?: number;
  einheit?: string;
  hilfe?: string;
}

/** How a number is counted; from where to where it goes, its declaration says. */
export const ZAHLEN: Readonly<Record<string, Zahlart>> = {
  'aufnahme-ablauf.ablauf.warnen-ab-blatt': { schritt: 5, einheit: 'Blatt' },
  'aufnahme-ablauf.ablauf.warnen-ab-akku': { schritt: 5, einheit: '%' },
  'aufnahme-ablauf.ablauf.bilder-pro-sitzung': {
    einheit: 'Bilder',
    hilfe: '0 = so viele, wie der Gast mag.',
  },
  'aufnahme-ablauf.ablauf.teilen-bildschirm-bleibt': {
    schritt: 5,
    einheit: 's',
    hilfe: '0 = bis der Gast weitertippt.',
  },
  'aufnahme-ablauf.bewegung.gif-tempo': { schritt: 10, einheit: 'ms' },
  'druck.ausrichtung.skalierung': { einheit: '%' },
  'druck.ausrichtung.horizontal': { einheit: 'mm' },
  'druck.ausrichtung.vertikal': { einheit: 'mm' },
};

/** The box names it; nothing changes it here. */
export const DATENORDNER = 'system-diagnose.dateien.datenverzeichnis';

/** What a row does beyond its name. */
export const HILFEN: Readonly<Record<string, string>> = {
  [DATENORDNER]: DATENORDNER_HILFE,
  'effekte-freistellung.effekte.gast-darf-effekt-waehlen': 'Für die Handy-Kamera der Gäste.',
  [API_PASSWORT_ZEILE]: 'Mindestens 10 Zeichen.',
  'druck.hauptdrucker.automatisch-drucken': 'Aus = rein digital, auch ohne Drucken-Knopf.',
  'bezahlung-rechte.einwilligung.unterschrift-verlangen':
    'Steht bei Hinweis und Kurzumfrage: Eines davon muss an sein.',
};

const einfach = (bereich: string, zeilen: string) =>
  zeilen.split(' ').map((zeile) => `${bereich}.${zeile}`);

/** What most evenings need; the rest shows on request. */
export const EINFACH: ReadonlySet<string> = new Set([
  ...einfach(
    'kamera',
    'geraet.aktive-kamera geraet.erkannt geraet.testaufnahme bild.vorschau-spiegeln',
  ),
  ...einfach(
    'aufnahme-ablauf',
    'ablauf.countdown ablauf.bilder-pro-sitzung ablauf.teilen-bildschirm-bleibt ablauf.design-der-gaesteseite ablauf.ohne-betreuer ablauf.aufnahmearten ablauf.sprachwahl-zeigen',
  ),
  ...einfach(
    'effekte-freistellung',
    'effekte.gast-darf-effekt-waehlen freistellung.ki-hintergrund hintergruende.aktiver-hintergrund',
  ),
  ...einfach(
    'druck',
    'hauptdrucker.geraet hauptdrucker.automatisch-drucken hauptdrucker.drucken-knopf-zeigen hauptdrucker.kopien-voreingestellt hauptdrucker.testseite zweitdrucker.geraet ausrichtung.kalibrieren limits.pro-event limits.pro-gast',
  ),
  ...einfach(
    'ausgabe-teilen',
    'kanaele.e-mail kanaele.sms kanaele.whatsapp kanaele.qr-code kanaele.drucken kanaele.event-galerie kanaele.gaeste-upload nach-der-aufnahme.bildschirm-bleibt',
  ),
  ...einfach(
    'design-white-label',
    'vorlagen.aktive-vorlage vorlagen.im-editor-oeffnen marke.eigenes-logo',
  ),
  ...einfach('editor', 'blatt.im-editor-oeffnen'),
  ...einfach('mosaik-motiv', 'motiv.motiv-verwenden quellen.wand-auf-beamer-oeffnen'),
  ...einfach(
    'bildschirme-abrufen',
    'im-eigenen-netz.adresse-der-box im-eigenen-netz.mosaik-wand im-eigenen-netz.beamer-slideshow wlan-hotspot.verbunden',
  ),
  ...einfach('sprache-texte', 'booth-texte.sprache booth-texte.startbildschirm booth-texte.danke'),
  ...einfach(
    'bezahlung-rechte',
    'einwilligung.hinweis-vor-der-sitzung gaeste-rechte.download-einzeln gaeste-rechte.gaeste-upload',
  ),
  ...einfach(
    'system-diagnose',
    'kiosk-konto.kiosk-pin kiosk-konto.vollbild-beim-start kiosk-konto.version dateien.event-exportieren',
  ),
]);
