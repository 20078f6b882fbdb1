/** The help wiki as pages read it. What stands here is the order in which it is read. */
import { alsHtml, alsSuchtext, type Entwurf } from './artikel.ts';
import { anfragenBeantworten } from './marketing/anfragen-beantworten.ts';
import { bewertungen } from './marketing/bewertungen.ts';
import { firmenkunden } from './marketing/firmenkunden.ts';
import { gefundenWerden } from './marketing/gefunden-werden.ts';
import { kooperationen } from './marketing/kooperationen.ts';
import { preiseKalkulieren } from './marketing/preise-kalkulieren.ts';
import { saison } from './marketing/saison.ts';
import { socialMedia } from './marketing/social-media.ts';
import { zielgruppen } from './marketing/zielgruppen.ts';
import { ablaufEventtag } from './praxis/ablauf-eventtag.ts';
import { aufbauVorOrt } from './praxis/aufbau-vor-ort.ts';
import { ausstattung } from './praxis/ausstattung.ts';
import { dekoRequisiten } from './praxis/deko-requisiten.ts';
import { drucker } from './praxis/drucker.ts';
import { kameraUndLicht } from './praxis/kamera-und-licht.ts';
import { paketeSchnueren } from './praxis/pakete-schnueren.ts';
import { transportPflege } from './praxis/transport-pflege.ts';
import { vertragKaution } from './praxis/vertrag-kaution.ts';
import { type Ikon, SYMBOLBLAETTER } from './symbole.ts';
import { boxEditor } from './system/box-editor.ts';
import { cockpitUndKonsole } from './system/cockpit-und-konsole.ts';
import { datenschutzAnDerBox } from './system/datenschutz-an-der-box.ts';
import { derGastAnDerBox } from './system/der-gast-an-der-box.ts';
import { druckUndVorlagen } from './system/druck-und-vorlagen.ts';
import { fernbedienungIpad } from './system/fernbedienung-ipad.ts';
import { galerieUndTeilen } from './system/galerie-und-teilen.ts';
import { moduleKombinieren } from './system/module-kombinieren.ts';
import { soHaengtEsZusammen } from './system/so-haengt-es-zusammen.ts';
import { stoerungAmAbend } from './system/stoerung-am-abend.ts';
import { vermietungImSystem } from './system/vermietung-im-system.ts';

/**
 * A shelf without its articles: each article names its shelf instead. REGALE extends this type
 * with the drafts, and vlWikiBox leaves them out again.
 */
export interface Regal {
  id: string;
  name: string;
  kurz: string;
  ikon: Ikon;
}

/**
 * The five picked fields take their types from Entwurf, so a change there carries over. The other
 * parts of a draft don't appear as fields of their own.
 */
export interface Artikel extends Pick<Entwurf, 'id' | 'titel' | 'kurz' | 'minuten' | 'ikon'> {
  /**
   * The id of its shelf, such as 'system'. It is a plain string, so the compiler doesn't check
   * that such a shelf exists; vlWikiBox copies it from the shelf itself.
   */
  regal: string;
  /** Its words, for the search alone. */
  text: string;
  /**
   * Finished when the module loads. Being a string, it passes through JSON.stringify in
   * WIKIDATEIEN without loss, which a function or a Map would not.
   */
  html: string;
}

/**
 * Two flat lists, joined by regal and id. Both keep the order of REGALE, so the first article
 * found with a given regal is the one its shelf starts with.
 */
export interface Wiki {
  regale: Regal[];
  artikel: Artikel[];
}

/** The first article of a shelf is where its reader starts. */
const REGALE: readonly (Regal & { artikel: readonly Entwurf[] })[] = [
  {
    id: 'system',
    name: 'velmaris bedienen',
    kurz: 'Box, Editoren, Galerie, Vermietung und Cockpit: wie alles läuft und wo du was einstellst.',
    ikon: 'booth',
    artikel: [
      soHaengtEsZusammen,
      derGastAnDerBox,
      boxEditor,
      druckUndVorlagen,
      galerieUndTeilen,
      moduleKombinieren,
      cockpitUndKonsole,
      vermietungImSystem,
      fernbedienungIpad,
      stoerungAmAbend,
      datenschutzAnDerBox,
    ],
  },
  {
    id: 'praxis',
    name: 'Vermieten und Aufbauen',
    kurz: 'Ausstattung, Licht, Drucker, Aufbau und der Ablauf am Eventtag, aus der Praxis erzählt.',
    ikon: 'w-koffer',
    artikel: [
      ausstattung,
      kameraUndLicht,
      drucker,
      aufbauVorOrt,
      ablaufEventtag,
      dekoRequisiten,
      paketeSchnueren,
      vertragKaution,
      transportPflege,
    ],
  },
  {
    id: 'marketing',
    name: 'Kunden gewinnen',
    kurz: 'Preise, Zielgruppen, Anfragen, Bewertungen und Social Media für alle, die Boxen vermieten.',
    ikon: 'w-megafon',
    artikel: [
      preiseKalkulieren,
      zielgruppen,
      gefundenWerden,
      anfragenBeantworten,
      bewertungen,
      socialMedia,
      kooperationen,
      saison,
      firmenkunden,
    ],
  },
];

/**
 * Finds drafts by id across all shelves. It has to be filled before vlWikiBox is built, because
 * alsHtml receives zu while the module is still loading. If two drafts shared an id, the later one
 * would win here, while both would still be listed in vlWikiBox.
 */
const ALLE = new Map(REGALE.flatMap(({ artikel }) => artikel.map((a) => [a.id, a])));

/**
 * Throws instead of returning undefined. As the HTML is made at load time, an unknown id asked for
 * by alsHtml would stop the import, and with it the build, before anything is written.
 */
function zu(id: string): Entwurf {
  const artikel = ALLE.get(id);
  if (!artikel) throw new Error(`No article "${id}" in the wiki`);
  return artikel;
}

/**
 * The fields are copied one by one, so that neither the drafts nor the article lists of the
 * shelves end up in the delivered script.
 */
export const vlWikiBox: Wiki = {
  regale: REGALE.map(({ id, name, kurz, ikon }) => ({ id, name, kurz, ikon })),
  artikel: REGALE.flatMap((regal) =>
    regal.artikel.map((entwurf) => ({
      id: entwurf.id,
      regal: regal.id,
      titel: entwurf.titel,
      kurz: entwurf.kurz,
      minuten: entwurf.minuten,
      ikon: entwurf.ikon,
      text: alsSuchtext(entwurf),
      html: alsHtml(entwurf, zu),
    })),
  ),
};

/** What the build writes, by address. */
export const WIKIDATEIEN: Record<string, string> = {
  ...SYMBOLBLAETTER,
  'vl/wiki-box.js': `window.vlWikiBox = ${JSON.stringify(vlWikiBox)};\n`,
};
