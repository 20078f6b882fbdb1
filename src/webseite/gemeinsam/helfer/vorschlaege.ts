/*
 * Composes three complete drafts for a website from what the operator has entered. `vorschlaege`
 * first settles the occasions, then derives shared parts of sentences (place, lowest price,
 * services) and the layout, and fills them into three fixed tones. The first occasion steers
 * styles and titles, while all of them appear in the line below the title. A missing entry becomes
 * an empty string, so its part of the sentence drops out.
 */
import type { Paketkarte } from '../buendel.ts';
import type { Layout, Stil } from '../tabellen.ts';
import { ohneSterne } from '../vorgabe.ts';
import type { Webseite } from '../webseite.ts';
import { ANLAESSE, type Anlassname, anlaesseAus } from './anlaesse.ts';
import { aufzaehlung, kleinsterPreis } from './worte.ts';

export interface Vorhaben {
  /** Ids of the occasions for which the box is rented out. */
  anlaesse: readonly string[];
  name: string;
  ort: string;
  pakete: readonly Pick<Paketkarte, 'name' | 'price' | 'features'>[];
  /** How many photos the gallery has. */
  fotos: number;
  /**
   * Only whether there is one counts, not what it is.
   */
  titelbild: unknown;
  /** Id of the draft that comes first. */
  ton?: string;
}

/** A ready website to begin with. Asterisks mark the word that stands out. */
export interface Vorschlag {
  id: 'herzlich' | 'elegant' | 'klar';
  name: string;
  layout: Layout;
  stil: Stil;
  /** The colours and the typeface of the style `eigen`. */
  eigen: Webseite['eigen'] | null;
  texte: Pick<
    Webseite['texte'],
    'titel' | 'unter' | 'knopf' | 'buchungTitel' | 'buchungText' | 'ueberTitel'
  >;
  /** Why this layout suits the operator. */
  warum: string;
}

/**
 * The order matters: the first id decides the tone, so without any known occasion the drafts are
 * made for a wedding.
 */
const VORGABE = ['hochzeit', 'geburtstag', 'firma'];
const GESCHAEFTLICH: readonly Anlassname[] = ['firma', 'messe', 'weihnachten'];
/** "für euren Geburtstag", but "für eure Hochzeit". */
const MAENNLICH: readonly Anlassname[] = ['geburtstag', 'abiball'];
const VIELE_FOTOS = 6;

/** What the packages name themselves; nothing else is promised. */
function leistungen(pakete: Vorhaben['pakete']): string {
  // Names count as well as features, so a package called "Print" is enough for the print service.
  // Lower case is needed because the patterns below have no `i` flag.
  const text = pakete
    .flatMap(({ features, name }) => [name, ...features])
    .join(' ')
    .toLowerCase();
  const dabei = [
    ...(/druck|print/.test(text) ? ['Sofortdruck'] : []),
    ...(/galerie|online|download|qr/.test(text) ? ['Online-Galerie'] : []),
  ];
  // Starts with a blank because it follows a full stop; without a match it is empty and leaves no
  // gap.
  return dabei.length > 0 ? ` Mit ${aufzaehlung(dabei)}.` : '';
}

/**
 * Parts bring their own blanks; runs of them shrink to one, so an empty part does no harm.
 */
const satz = (...teile: string[]) => teile.join('').replace(/\s+/g, ' ').trim();

/** Three drafts made of what the operator has entered; nothing in them is invented. */
export function vorschlaege(vorhaben: Vorhaben): Vorschlag[] {
  const { fotos, ort, pakete, ton } = vorhaben;
  const bekannt = anlaesseAus(vorhaben.anlaesse);
  // Unknown ids are dropped before this choice, so a list of nothing but unknown ids also gets the
  // default.
  const anlaesse = bekannt.length > 0 ? bekannt : anlaesseAus(VORGABE);
  const [erster = ANLAESSE[0]] = anlaesse;
  const festlich = erster.id === 'hochzeit';
  const geschaeftlich = GESCHAEFTLICH.includes(erster.id);

  // Asterisks mark emphasis in titles, and `ueberTitel` sets its own pair around the name; one
  // inside it would break that pair.
  const name = ohneSterne(vorhaben.name).trim();
  const wofuer = aufzaehlung(anlaesse.map(({ mehr }) => mehr));
  // `&&` passes the empty string on when no place is given. The price below works the same way.
  const wo = ort.trim() && ` in ${ort.trim()} und Umgebung`;
  const ab = kleinsterPreis(pakete);
  const preis = ab && ` Pakete ab ${ab}.`;
  const extra = leistungen(pakete);

  const mitBild = Boolean(vorhaben.titelbild) || fotos > 0;
  // Six photos or more give `galerie`, even without a title picture. One to five photos, or a
  // title picture alone, give `klassisch`; nothing at all gives `ruhig`. The reason shown for
  // `herzlich` is looked up by this same value.
  const aufbau = fotos >= VIELE_FOTOS ? 'galerie' : mitBild ? 'klassisch' : 'ruhig';
  const eure = MAENNLICH.includes(erster.id) ? 'euren' : 'eure';

  const alle: Vorschlag[] = [
    {
      id: 'herzlich',
      name: 'Herzlich',
      layout: aufbau,
      stil: festlich ? 'eigen' : 'konfetti',
      eigen: festlich ? { grund: '#F7E8E6', akzent: '#6B2D4A', schrift: 'instrument' } : null,
      texte: {
        titel:
          anlaesse.length > 1
            ? 'Die Fotobox für eure *Feier*'
            : `Die Fotobox für ${eure} *${erster.name}*`,
        unter: satz('Für ', wofuer, wo, '.', extra, preis),
        knopf: 'Termin anfragen',
        buchungTitel: 'Euer Termin',
        buchungText: 'Wir melden uns mit allen Details.',
        ueberTitel: `Hallo, wir sind *${name || 'für euch da'}*`,
      },
      warum: {
        galerie: `Du hast ${fotos} Fotos: die Bilder stehen ganz oben.`,
        klassisch: 'Dein Titelbild trägt die Seite.',
        ruhig: 'Noch keine Fotos: der ruhige Aufbau kommt ohne aus.',
      }[aufbau],
    },
    {
      id: 'elegant',
      name: 'Elegant',
      layout: mitBild ? 'geteilt' : 'ruhig',
      stil: geschaeftlich ? 'nacht' : 'samt',
      eigen: null,
      texte: {
        titel: festlich
          ? 'Erinnerungen, die *bleiben*'
          : geschaeftlich
            ? 'Ein Highlight für Ihre *Gäste*'
            : 'Momente, die *bleiben*',
        unter: satz('Fotobox für ', wofuer, wo, '.', extra, preis),
        knopf: 'Verfügbarkeit anfragen',
        buchungTitel: 'Ihr Wunschtermin',
        buchungText: 'Sie erhalten eine persönliche Rückmeldung.',
        ueberTitel: `Über *${name || 'uns'}*`,
      },
      warum: mitBild
        ? 'Text und Bild nebeneinander wirken ruhig und hochwertig.'
        : 'Viel Luft, alles mittig: wirkt auch ohne Fotos.',
    },
    {
      id: 'klar',
      name: 'Klar',
      layout: aufbau,
      stil: 'studio',
      eigen: null,
      texte: {
        titel: 'Lächeln. *Klick.* Erinnerung.',
        unter: satz(name && `${name}: `, 'Fotobox mieten für ', wofuer, wo, '.', preis),
        knopf: 'Datum prüfen',
        buchungTitel: 'Termin anfragen',
        buchungText: 'Datum, Paket, Kontakt. Mehr braucht es nicht.',
        ueberTitel: 'Wer dahintersteht',
      },
      warum: 'Weiß und Blau, kurze Sätze: wirkt modern und sachlich.',
    },
  ];
  // Puts the draft named by `ton` first. Sorting is stable, so the others keep their order, and an
  // absent or unknown `ton` changes nothing.
  return alle.sort((a, b) => Number(b.id === ton) - Number(a.id === ton));
}
