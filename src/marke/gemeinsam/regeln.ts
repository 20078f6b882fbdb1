import { ABSENDER, WEBSEITE } from '../../gemeinsam/konfiguration.ts';
import { alsText } from '../../gemeinsam/markup.ts';
import {
  alsSatz,
  dann,
  einsVon,
  ganzeOder,
  jaNein,
  klemmen,
  kuerzen,
  oderNull,
  type Pruefung,
  satz,
  sonst,
  umbau,
  worte,
} from '../../gemeinsam/pruefen.ts';
import { eigenerName, PRODUKT, umbenannt } from './name.ts';

/**
 * Who is named where: the publisher of this program or the operator. Server and pages read the same
 * rules, so that a preview shows exactly what a guest sees.
 */
export type Stufe = 1 | 2 | 3;

export const WEBADRESSE = WEBSEITE.replace(/^https?:\/\/(www\.)?/, '');
const OHNE_NAMEN = 'Fotobox';

export const STUFEN = [
  {
    nr: 1,
    id: 'velmaris',
    name: 'Mit Velmaris',
    kurz: 'Dein Logo und Name. Velmaris bleibt klein sichtbar.',
  },
  {
    nr: 2,
    id: 'marke',
    name: 'Deine Marke',
    kurz: 'Dein Logo überall. Nur auf Webseiten ein kleines „läuft mit velmaris“.',
  },
  {
    nr: 3,
    id: 'whitelabel',
    name: 'White-Label',
    kurz: 'Kein Velmaris mehr. Eigener Name, eigene Adresse, eigener Absender.',
  },
] as const satisfies { nr: Stufe; id: string; name: string; kurz: string }[];

export const stufeVon = (nr: unknown) => STUFEN[klemmen(Math.trunc(Number(nr)) || 1, 1, 3) - 1]!;

export interface Flaeche {
  id: string;
  name: string;
  /** Where the surface is. */
  wo: string;
  /** What remains of the product at each level. */
  velmaris: readonly [string, string, string];
}

const ADRESSE = `Adresse der Box oder ${WEBADRESSE}`;
export const FLAECHEN: readonly Flaeche[] = [
  {
    id: 'box',
    name: 'Fotobox',
    wo: 'Ruheschirm, Teilen-Schirm, Fotowand, Diashow',
    velmaris: ['Kleiner Schriftzug „velmaris“ unten', 'nichts', 'nichts'],
  },
  {
    id: 'druck',
    name: 'Druck',
    wo: 'Fotostreifen und Karten',
    velmaris: [`„${WEBADRESSE}“ in der Fußzeile`, 'nichts', 'nichts'],
  },
  {
    id: 'web',
    name: 'Galerie und Kundenseiten',
    wo: 'Galerie, Teilen, Meine Buchung, Kunden-Galerie, Buchungsseite',
    velmaris: [
      `Fußzeile „Fotobox-Software von ${WEBADRESSE}“`,
      'Klein: „läuft mit velmaris“',
      'nichts',
    ],
  },
  {
    id: 'titel',
    name: 'Browser und Handy',
    wo: 'Tab-Titel, Symbol, Name auf dem Startbildschirm',
    velmaris: [
      '„· velmaris“ im Titel, Velmaris-Symbol',
      'dein Name, Velmaris-Symbol',
      'dein Name, dein Logo als Symbol',
    ],
  },
  {
    id: 'mail',
    name: 'E-Mails',
    wo: 'Buchung, Zusage, Bilder-Link',
    velmaris: [
      'Absender „… über velmaris“, Zeile im Fuß',
      `Absender dein Name, Adresse von ${WEBADRESSE}`,
      'dein Name und deine Adresse',
    ],
  },
  {
    id: 'domain',
    name: 'Adresse',
    wo: 'Links in QR-Codes und Mails',
    velmaris: [ADRESSE, ADRESSE, 'deine eigene Domain'],
  },
];

/** The steps of the logo editor, kept so that it can take up where it left off. */
export interface LogoStand {
  viertel: number;
  frei: boolean;
  streng: number;
  innen: boolean;
  zuschnitt: boolean;
  rahmen: { x: number; y: number; b: number; h: number } | null;
  abstand: number;
  symbolTeil: boolean;
}

const editStand: Pruefung<LogoStand> = satz({
  viertel: ganzeOder(-40, 40, 0),
  frei: Boolean,
  streng: ganzeOder(10, 110, 40),
  innen: Boolean,
  zuschnitt: (wert) => wert !== false,
  rahmen: sonst(
    satz({
      x: ganzeOder(0, 20_000, 0),
      y: ganzeOder(0, 20_000, 0),
      b: ganzeOder(1, 20_000, 1),
      h: ganzeOder(1, 20_000, 1),
    }),
    null,
  ),
  abstand: ganzeOder(0, 25, 4),
  symbolTeil: Boolean,
});

/** The `marke` block of the settings. */
export interface MarkeBlock {
  /** Chosen level; absent on boxes that never chose one. */
  stufe?: Stufe;
  /** Light version of the logo for dark grounds. */
  logoHell: string | null;
  /** Square symbol for the home screen of phones. */
  symbol: string | null;
  /** The logo replaces the title in the print footer. */
  druckLogo: boolean;
  absenderName: string;
  absenderAdresse: string;
  antwortAn: string;
  domain: string;
  /** The logo as uploaded; the logo editor can undo everything. */
  logoOriginal: string | null;
  logoEdit: LogoStand | null;
}

const bilddaten =
  (art: RegExp, grenze: number): Pruefung<string> =>
  (wert) =>
    typeof wert === 'string' && art.test(wert) && wert.length < grenze ? wert : undefined;
/** How a logo begins that the settings take. */
export const ALS_LOGO = /^data:image\/(png|svg\+xml|jpeg|webp);/;
const logo = oderNull(bilddaten(ALS_LOGO, 3_000_000));

const MAILADRESSE = /^[^\s@<>"]{1,64}@[^\s@<>"]{1,120}\.[a-z]{2,}$/i;
const DOMAIN = /^(?=.{3,120}$)([a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z]{2,}$/;

const leerOder = (muster: RegExp, einwand: string) => (wert: string) => {
  if (wert && !muster.test(wert)) throw new Error(einwand);
  return wert;
};
const ohneRand = worte(Number.POSITIVE_INFINITY);
const mailadresse = (name: string) =>
  dann(ohneRand, leerOder(MAILADRESSE, `${name} ist keine gültige E-Mail-Adresse.`));

const nurDomain = (adresse: string) =>
  adresse
    .toLowerCase()
    .replace(/^https?:\/\//, '')
    .replace(/\/.*$/s, '');

const BLOCK = umbau<MarkeBlock>(
  {
    stufe: einsVon(1, 2, 3),
    logoHell: logo,
    symbol: oderNull(bilddaten(/^data:image\/png;/, 300_000)),
    druckLogo: jaNein,
    absenderName: dann(ohneRand, (name) => kuerzen(name.replace(/[<>]/g, '').trim(), 60)),
    absenderAdresse: mailadresse('Die Absenderadresse'),
    antwortAn: mailadresse('Die Antwort-Adresse'),
    domain: dann(
      dann(ohneRand, nurDomain),
      leerOder(DOMAIN, 'Die Domain sieht nicht richtig aus (Beispiel: fotos.deine-firma.de).'),
    ),
    logoOriginal: logo,
    logoEdit: oderNull(editStand),
  },
  {
    stufe: undefined,
    logoHell: null,
    symbol: null,
    druckLogo: false,
    absenderName: '',
    absenderAdresse: '',
    antwortAn: '',
    domain: '',
    logoOriginal: null,
    logoEdit: null,
  },
);

/** The brand block after a change. Throws with the reason when an address is none. */
export const bereinigen = (eingabe: unknown, gespeichert?: Partial<MarkeBlock> | null) =>
  BLOCK(alsSatz(eingabe), gespeichert as MarkeBlock, { lokal: false }, undefined)!;

/** What the brand is made of, as far as the settings hold it. */
export interface MarkenEinstellungen {
  brandName?: string;
  logo?: string | null;
  whitelabel?: boolean;
  marke?: Partial<MarkeBlock> | null;
  vermietung?: { name?: string } | null;
}

const UEBER_UNS = ' über velmaris';
const FUSSTEXT = {
  1: `Fotobox-Software von ${WEBADRESSE}`,
  2: 'läuft mit velmaris',
  3: '',
} as const satisfies Record<Stufe, string>;

/** The level that the operator wants; boxes from before the levels keep what they showed. */
export function gewuenschteStufe(settings?: MarkenEinstellungen | null): Stufe {
  const { marke, whitelabel, logo, brandName } = settings ?? {};
  const gewaehlt = einsVon(1, 2, 3)(marke?.stufe);
  if (gewaehlt) return gewaehlt;
  if (whitelabel) return 3;
  return logo || eigenerName(brandName) ? 2 : 1;
}

export interface Marke {
  /** Level in force: that of the preview, else the wanted one. */
  stufe: Stufe;
  stufeName: string;
  gewuenscht: Stufe;
  vorschau: 0 | Stufe;
  /** The operator's own business name, or empty. */
  name: string;
  anzeigeName: string;
  logo: string | null;
  logoHell: string | null;
  symbol: string | null;
  druckLogo: boolean;
  /** Where the product stays visible. */
  velmaris: Record<'box' | 'druck' | 'web' | 'titel' | 'symbol' | 'mail', boolean>;
  fussText: string;
  fussLink: string;
  absender: { name: string; adresse: string; eigen?: true };
  antwortAn: string;
  domain: string;
  /** What a full own brand still lacks. */
  offen: string[];
}

/** The brand that these settings show, at the wanted level or at that of a preview. */
export function aufloesen(
  settings?: MarkenEinstellungen | null,
  optionen: { vorschau?: unknown } = {},
): Marke {
  const s = settings ?? {};
  const block = s.marke ?? {};
  const gewuenscht = gewuenschteStufe(s);
  const vorschau = einsVon(1, 2, 3)(optionen.vorschau) ?? 0;
  const stufe = vorschau || gewuenscht;
  const name = eigenerName(s.brandName) || s.vermietung?.name || '';
  const logo = s.logo || null;
  const symbol = block.symbol || null;
  const absenderName = block.absenderName || name || OHNE_NAMEN;
  const luecken = {
    'Name des Betriebs': name,
    Logo: logo,
    Absenderadresse: block.absenderAdresse,
    'eigene Domain': block.domain,
  };
  return {
    stufe,
    stufeName: stufeVon(stufe).name,
    gewuenscht,
    vorschau,
    name,
    anzeigeName: name || (stufe === 1 ? 'velmaris' : ''),
    logo,
    logoHell: block.logoHell || null,
    symbol,
    druckLogo: Boolean(block.druckLogo),
    velmaris: {
      box: stufe === 1,
      druck: stufe === 1,
      web: stufe < 3,
      titel: stufe === 1,
      symbol: stufe < 3 || (!symbol && !logo),
      mail: stufe < 3,
    },
    fussText: FUSSTEXT[stufe],
    fussLink: stufe < 3 ? `${WEBSEITE}/?ref=fuss` : '',
    absender:
      stufe === 3
        ? { name: absenderName, adresse: block.absenderAdresse || '', eigen: true }
        : { name: absenderName + (stufe === 1 ? UEBER_UNS : ''), adresse: ABSENDER },
    antwortAn: block.antwortAn || '',
    domain: stufe === 3 ? block.domain || '' : '',
    offen:
      stufe === 3
        ? Object.entries(luecken)
            .filter(([, wert]) => !wert)
            .map(([was]) => was)
        : [],
  };
}
const woertlich = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
const MIT_WEBADRESSE = new RegExp(
  `\\s*(?:[·|•–-]\\s*)?(?:https?://)?(?:www\\.)?${woertlich(WEBADRESSE)}/?`,
  'gi',
);
const ALS_WORT = new RegExp(`\\b${PRODUKT}\\b`, 'gi');
const TRENNER_AM_RAND = /^\s*[·|•–-]\s*|\s*[·|•–-]\s*$/g;

/** A text of prints and pages as the level wants it: from level 2 on, the operator's name counts. */
export function textSaeubern(text: unknown, marke?: Pick<Marke, 'stufe' | 'name'> | null): string {
  const roh = String(text ?? '');
  if (!marke || marke.stufe === 1) return roh;
  return umbenannt(roh.replace(MIT_WEBADRESSE, ''), ALS_WORT, marke.name)
    .replace(/\s{2,}/g, ' ')
    .replace(TRENNER_AM_RAND, '')
    .trim();
}

const TITEL_TRENNER = '\\s*[–—|:·-]\\s*';
const AM_TITEL = new RegExp(
  `^${PRODUKT}(?:${TITEL_TRENNER}|\\s+)|${TITEL_TRENNER}${PRODUKT}$`,
  'gi',
);
const NUR_PRODUKT = new RegExp(`^${PRODUKT}$`, 'i');

/** The title of a page. */
export function titel(roh: unknown, marke?: Pick<Marke, 'stufe' | 'name'> | null): string {
  const ohne = String(roh ?? '')
    .trim()
    .replace(AM_TITEL, '')
    .trim();
  const rest = NUR_PRODUKT.test(ohne) ? '' : ohne;
  const { stufe, name } = marke ?? { stufe: 1, name: '' };
  // The pages of the business say its name by themselves.
  const betrieb = rest.endsWith(` · ${name}`) ? '' : name;
  const teile = stufe === 1 ? [rest || OHNE_NAMEN, betrieb, 'velmaris'] : [rest, betrieb];
  return teile.filter(Boolean).join(' · ') || OHNE_NAMEN;
}

export const MAIL_ARTEN = {
  anfrage: {
    betreff: 'Deine Anfrage für {datum} ist da',
    satz: 'danke für deine Anfrage. Wir melden uns, sobald der Termin geprüft ist.',
    knopf: 'Stand ansehen',
  },
  zusage: {
    betreff: 'Zugesagt: deine Fotobox am {datum}',
    satz: 'dein Termin ist zugesagt. Alles Weitere und später die Bilder findest du hier:',
    knopf: 'Meine Buchung',
  },
  bilder: {
    betreff: 'Eure Bilder vom {datum} sind da',
    satz: 'die Bilder eurer Feier sind online. Ansehen, herunterladen, teilen:',
    knopf: 'Zu den Bildern',
  },
} as const;

export interface Mail {
  von: string;
  antwortAn: string;
  betreff: string;
  text: string;
  html: string;
}

/** Without a date, the words that lead to it go too. */
const mitDatum = (betreff: string, datum?: string) =>
  datum ? betreff.replace('{datum}', () => datum) : betreff.replace(/ \S+ \{datum\}/, '');

/** Words that lead to a link; without one they go too. */
const ZUM_LINK = / [^.]+:$/;

/** One mail to a customer in the operator's brand. It is only written here, never sent. */
export function mail(
  art: unknown,
  daten?: { kunde?: string; datum?: string; link?: string; dazu?: string } | null,
  marke: Marke = aufloesen(),
): Mail {
  const arten = Object.entries(MAIL_ARTEN);
  const { betreff, satz, knopf } = arten.find(([id]) => id === art)?.[1] ?? MAIL_ARTEN.zusage;
  const { dazu = '', kunde = '', datum, link = '' } = daten ?? {};
  const gruss = marke.absender.name.replace(new RegExp(`${UEBER_UNS}$`), '');
  const fuss =
    marke.stufe === 1 ? `Gesendet mit ${WEBADRESSE} – Fotobox-Software` : FUSSTEXT[marke.stufe];
  const kopf = marke.logo
    ? `<img src="${alsText(marke.logo)}" alt="${alsText(marke.name)}" style="max-height:44px;max-width:200px">`
    : `<b style="font-size:18px">${alsText(marke.anzeigeName || gruss)}</b>`;
  const absatz = (inhalt: string, stil = '') => `<p style="margin:0 0 16px${stil}">${inhalt}</p>`;
  const knopfStil =
    'display:inline-block;padding:12px 20px;border-radius:10px;background:#1d1d22;color:#fff;font-weight:bold;text-decoration:none';
  return {
    von: `${marke.absender.name} <${marke.absender.adresse || 'noch keine Adresse'}>`,
    antwortAn: marke.antwortAn,
    betreff: mitDatum(betreff, datum),
    text: [
      `Hallo ${kunde},`,
      '',
      ...(link ? [satz, link] : [satz.replace(ZUM_LINK, '')]),
      ...(dazu ? [dazu] : []),
      '',
      'Viele Grüße',
      gruss,
      ...(fuss ? ['', `— ${fuss}`] : []),
    ].join('\n'),
    html: [
      '<div style="max-width:560px;margin:0 auto;font:15px/1.55 Arial,sans-serif;color:#1d1d22">',
      `<div style="padding:0 0 16px;margin:0 0 16px;border-bottom:1px solid #e6e3de">${kopf}</div>`,
      absatz(`Hallo ${alsText(kunde)},`),
      absatz(satz),
      dazu ? absatz(alsText(dazu)) : '',
      absatz(`<a href="${alsText(link || '#')}" style="${knopfStil}">${knopf}</a>`),
      absatz(`Viele Grüße<br>${alsText(gruss)}`),
      fuss ? absatz(alsText(fuss), ';font-size:11px;color:#8a8780') : '',
      '</div>',
    ].join(''),
  };
}

/** The settings as guest pages read them: without the logo editor's pictures, at one level. */
export function markeFuerGaeste<T extends MarkenEinstellungen>(settings: T, { stufe }: Marke) {
  const { logoOriginal: _, logoEdit: __, ...block } = settings.marke ?? {};
  return {
    ...settings,
    ...(settings.marke && { marke: block }),
    whitelabel: stufe === 3,
    markeStufe: stufe,
  };
}
