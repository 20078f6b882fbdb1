import { kurzcode } from '../../gemeinsam/kurzcode.ts';
import { alsSatz, auslese, einsVon, rClean, type Satz } from '../../gemeinsam/pruefen.ts';
import { type Abschnitt, abschnittsleser, bildtexte, type Zusatz } from './abschnitte.ts';
import { ABSCHNITTE, LAYOUTS, NEU, REIHENFOLGE, STILE, type Zusatztyp } from './tabellen.ts';
import type { Webseite } from './webseite.ts';

/** The first steps, as long as nobody wrote others. Only who books a package gets a link of his own. */
export const ablaufVorgabe = (mitLink = true): Webseite['ablauf'] => [
  {
    t: 'Datum prüfen',
    s: 'Oben eintragen, und Sie sehen sofort, ob Ihr Tag noch frei ist.',
  },
  mitLink
    ? {
        t: 'Paket wählen und anfragen',
        s: 'Sie bekommen gleich einen persönlichen Link, auf dem Sie den Stand Ihrer Buchung sehen.',
      }
    : { t: 'Anfragen', s: 'Schreiben Sie uns, was Sie vorhaben. Wir melden uns bei Ihnen.' },
  {
    t: 'Feiern',
    s: `Ihre Gäste haben ihren Spaß.${mitLink ? ' Die Bilder finden Sie danach über denselben Link.' : ''}`,
  },
];

/** A new website; whatever a stored one leaves out is filled in from here. */
export const vorgabe = (): Webseite => ({
  layout: 'klassisch',
  stil: 'schlicht',
  eigen: { grund: '#F6F1EA', akzent: '#2F5D50', schrift: 'fraunces' },
  abschnitte: REIHENFOLGE.klassisch.map((id) => ({ id, an: true })),
  texte: {
    titel: '',
    unter: '',
    knopf: 'Termin anfragen',
    ueberTitel: 'Über uns',
    ueberText: '',
    buchungTitel: 'Termin anfragen',
    buchungText: '',
  },
  ablauf: ablaufVorgabe(),
  fragen: [],
  bilder: { logo: '', titel: '', ueber: '', galerie: [] },
  bildtexte: {},
  kontakt: { telefon: '', email: '', whatsapp: '', instagram: '' },
  impressum: { name: '', anschrift: '', telefon: '', email: '', ustid: '', verantwortlich: '' },
  datenschutz: '',
  domain: '',
});

const wort = (wert: unknown): string =>
  typeof wert === 'string' || typeof wert === 'number' ? String(wert) : '';

/** The table of occasions stays on the server, which drops those that it doesn't know. */
const abschnitte = abschnittsleser((id) => rClean(id, 40) || undefined, { leereStimmen: true });

/** The texts of a block that are there, an empty one included, over those of the default. */
function textblock<T extends object>(stand: T, wert: unknown): T {
  const von = alsSatz(wert);
  const da = Object.keys(stand).filter((name) => Object.hasOwn(von, name));
  return { ...stand, ...Object.fromEntries(da.map((name) => [name, wort(von[name])])) };
}

const eintraege = <K extends string>(wert: unknown, hoechstens: number, ...felder: K[]) =>
  (Array.isArray(wert) ? wert : []).slice(0, hoechstens).map((roh) => {
    const von: Satz = alsSatz(roh);
    return Object.fromEntries(felder.map((feld) => [feld, wort(von[feld])])) as Record<K, string>;
  });

/** A stored record with everything that a page needs, however little or damaged it is. */
export function vollstaendig(gespeichert?: unknown): Webseite {
  const neu = vorgabe();
  const von = alsSatz(gespeichert);
  const { galerie, ...bilder } = alsSatz(von.bilder);
  const ablauf = eintraege(von.ablauf, 4, 't', 's');
  return {
    layout: einsVon(...LAYOUTS.map(({ id }) => id))(von.layout) ?? neu.layout,
    stil: einsVon(...STILE.map(({ id }) => id))(von.stil) ?? neu.stil,
    eigen: textblock(neu.eigen, von.eigen),
    abschnitte: Array.isArray(von.abschnitte) ? abschnitte.lesen(von.abschnitte) : neu.abschnitte,
    texte: textblock(neu.texte, von.texte),
    ablauf: ablauf.length > 0 ? ablauf : neu.ablauf,
    fragen: eintraege(von.fragen, 10, 'f', 'a'),
    bilder: {
      ...textblock(neu.bilder, bilder),
      galerie: auslese((name) => wort(name) || undefined)(galerie) ?? [],
    },
    bildtexte: bildtexte(von.bildtexte),
    kontakt: textblock(neu.kontakt, von.kontakt),
    impressum: textblock(neu.impressum, von.impressum),
    datenschutz: wort(von.datenschutz),
    domain: wort(von.domain),
  };
}

export const neueKennung = (typ: string): string =>
  `${typ}-${kurzcode(Uint8Array.from({ length: 6 }, () => Math.random() * 256))}`;

/** What a new extra section begins with. */
const ANFANG: Record<Zusatztyp, Satz> = {
  aufmacher: { knopf: 'Termin anfragen' },
  freitext: {},
  konfigurator: { titel: 'Stellen Sie Ihr *Paket* zusammen' },
  anlaesse: { titel: 'Für jeden *Anlass*' },
  stimmen: { titel: 'Das sagen unsere *Kunden*' },
};

export const neuerAbschnitt = (typ: Zusatztyp): Zusatz =>
  abschnitte.zusatz(neueKennung(typ), typ, true, ANFANG[typ] ?? {});

/** Operators mark words with asterisks; where nothing can stand out, these go. */
export const ohneSterne = (text: string): string => text.replaceAll('*', '');

export const abschnittName = (abschnitt: Abschnitt): string =>
  abschnitt.typ
    ? ohneSterne(abschnitt.titel) || NEU.find(({ typ }) => typ === abschnitt.typ)!.name
    : ABSCHNITTE.find(({ id }) => id === abschnitt.id)!.name;

/** The headline of the page; it may hold asterisks. */
export const titelVon = ({ texte }: Pick<Webseite, 'texte'>, { ort }: { ort?: string }): string =>
  texte.titel || `Fotobox mieten${ort ? ` in ${ort}` : ''}`;

/** What the browser's tab and search engines call the page. */
export function seitentitel(
  w: Pick<Webseite, 'texte'>,
  betrieb: { name?: string; ort?: string },
  recht?: string,
): string {
  const titel = { impressum: 'Impressum', datenschutz: 'Datenschutz' }[recht ?? ''];
  return [titel ?? ohneSterne(titelVon(w, betrieb)), betrieb.name].filter(Boolean).join(' · ');
}
