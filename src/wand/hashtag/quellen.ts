/** Where the pictures under the party's hashtag come from. */
import type { Settings } from '../../einstellungen/gemeinsam/vorgaben.ts';
import { HASHTAG_INSTANZ } from '../../gemeinsam/konfiguration.ts';
import { alsSatz, istSatz, kuerzen, type Satz, wortlaut } from '../../gemeinsam/pruefen.ts';
import { bildkopf, istZuGross } from '../../kern/bildmasse.ts';
import { abrufen, type Netz } from './abruf.ts';

/** One posted picture. */
export interface HashtagBeitrag {
  /** The same in every reading. */
  id: string;
  /**
   * Empty for Instagram, whose requested fields hold no author.
   */
  autor: string;
  text: string;
  bildUrl: string;
  /**
   * As the source wrote it, in whatever form; without one it is the time of reading.
   */
  zeit: string;
  quelle: string;
}

/**
 * `mime` is what the server declared, narrowed to one of the kinds below. The bytes are checked
 * separately before a picture is handed out.
 */
export interface Bild {
  puffer: Buffer;
  mime: Bildart;
}

const BILDARTEN = ['image/jpeg', 'image/png', 'image/webp'] as const;
type Bildart = (typeof BILDARTEN)[number];

type Einstellung = Partial<Settings['hashtag']>;
type Quelle = (netz: Netz, e: Einstellung, tag: string) => Promise<HashtagBeitrag[]>;

const TEXT = { ms: 15_000, hoechstens: 8 * 1024 * 1024 };
const BILD_MS = 20_000;
const GRAPH = 'https://graph.facebook.com/v21.0';

/** Of a post's text, no more is looked at: one of megabytes could hold up the box. */
const ROH_HOECHSTENS = 5000;

/** What is read on the operator's page: the words of a post, without its markup. */
const sauber = (wert: unknown, laenge = 300): string =>
  kuerzen(
    wortlaut(wert ?? '')
      .slice(0, ROH_HOECHSTENS)
      // A tag ends at the next bracket of either kind: else a row of open ones is read again from each.
      .replace(/<[^<>]*>/g, ' ')
      .replace(/\s+/g, ' ')
      .trim(),
    laenge,
  );

/**
 * The status is checked before parsing, so an error page reaches the operator as its status and
 * first 160 characters, not as a complaint about broken JSON.
 */
async function jsonVon(netz: Netz, adresse: string, token?: string): Promise<unknown> {
  const kopf: Record<string, string> = token ? { Authorization: `Bearer ${token}` } : {};
  const { antwort, inhalt } = await abrufen(netz, adresse, TEXT, kopf);
  const text = inhalt.toString('utf8');
  if (antwort.status !== 200) throw new Error(`HTTP ${antwort.status} ${text.slice(0, 160)}`);
  return JSON.parse(text);
}

/**
 * An answer of the wrong shape, such as an error object where a list belongs, counts as an empty
 * list, and odd entries are dropped without failing the rest.
 */
const saetze = (wert: unknown): Satz[] => (Array.isArray(wert) ? wert.filter(istSatz) : []);
const zeitVon = (wert: unknown) => wortlaut(wert ?? '') || new Date().toISOString();

const mastodon: Quelle = async (netz, { instanz, token }, tag) => {
  const wirt = (instanz || HASHTAG_INSTANZ).replace(/^https?:\/\//, '').replace(/\/$/, '');
  if (!tag) throw new Error('Kein Hashtag angegeben');
  const adresse = `https://${wirt}/api/v1/timelines/tag/${tag}?limit=20&only_media=true`;
  return saetze(await jsonVon(netz, adresse, token)).flatMap((status) => {
    const konto = alsSatz(status.account);
    // A status with several pictures becomes several posts, so the id joins that of the status and
    // that of the attachment.
    return saetze(status.media_attachments)
      .filter(({ type, url }) => type === 'image' && url)
      .map(({ id, url }) => ({
        id: `mastodon:${status.id}:${id}`,
        autor: sauber(konto.display_name || konto.acct, 60),
        text: sauber(status.content, 200),
        bildUrl: String(url),
        zeit: zeitVon(status.created_at),
        quelle: 'Mastodon',
      }));
  });
};

const instagram: Quelle = async (netz, { token, igNutzerId }, tag) => {
  if (!token || !igNutzerId) {
    throw new Error(
      'Instagram braucht ein Zugriffstoken und die Konto-Kennung eines Instagram-Business-Kontos',
    );
  }
  // Here the token travels in the query, not in a header, so it has to be encoded like the
  // account.
  const [konto, zugang] = [igNutzerId, token].map(encodeURIComponent);
  // `frage` must already contain its `?`, since the token is appended with `&`.
  const liste = async (frage: string) =>
    saetze(alsSatz(await jsonVon(netz, `${GRAPH}/${frage}&access_token=${zugang}`)).data);
  // Two steps are needed: the word is first exchanged for an id, and the pictures are then asked
  // for by that id.
  const [gefunden] = await liste(`ig_hashtag_search?user_id=${konto}&q=${tag}`);
  if (!gefunden?.id) throw new Error('Hashtag bei Instagram nicht gefunden');
  const felder = 'id,media_type,media_url,permalink,caption,timestamp';
  const hashtag = encodeURIComponent(wortlaut(gefunden.id));
  return (await liste(`${hashtag}/recent_media?user_id=${konto}&fields=${felder}`))
    .filter(({ media_type, media_url }) => media_type === 'IMAGE' && media_url)
    .map(({ id, caption, media_url, timestamp }) => ({
      id: `instagram:${id}`,
      autor: '',
      text: sauber(caption, 200),
      bildUrl: String(media_url),
      zeit: zeitVon(timestamp),
      quelle: 'Instagram',
    }));
};

const endpunkt: Quelle = async (netz, { endpunkt: adresse = '', token }, tag) => {
  if (!adresse.startsWith('https://')) throw new Error('Kein gültiger Endpunkt (https)');
  // The tag is put in by a function, so that it is taken literally and not read as a replacement
  // pattern. An address without `{tag}` is asked as it stands.
  const antwort = await jsonVon(
    netz,
    adresse.replace('{tag}', () => tag),
    token,
  );
  const { beitraege, items, data } = alsSatz(antwort);
  // The list may be the answer itself or lie under one of three names. The first name that is
  // present wins, even if its list is empty.
  const liste = Array.isArray(antwort) ? antwort : (beitraege ?? items ?? data);
  return (Array.isArray(liste) ? liste : []).flatMap((eintrag, stelle) => {
    const e = alsSatz(eintrag);
    const bildUrl = wortlaut(e.bild || e.image || e.media_url || '');
    if (!bildUrl) return [];
    // `??` lets an id of 0 stand. Without id and name the position in the list is used, counted
    // with the entries that have no picture.
    return {
      id: `endpunkt:${e.id ?? e.name ?? stelle}:${bildUrl.slice(-24)}`,
      autor: sauber(e.autor || e.author || e.user, 60),
      text: sauber(e.text || e.caption, 200),
      bildUrl,
      zeit: zeitVon(e.zeit || e.timestamp),
      quelle: 'Endpunkt',
    };
  });
};

/**
 * Mastodon is missing here because it is the fallback for an unset or unknown source.
 */
const QUELLEN: Readonly<Record<string, Quelle>> = { instagram, endpunkt };

/** The newest posts of the chosen source; fails with a sentence for the operator. */
export function beitraegeHolen(netz: Netz, e: Einstellung): Promise<HashtagBeitrag[]> {
  // Encoded once for all sources, which put it into their addresses as it is; encoding it there
  // again would turn `%26` into `%2526`.
  const tag = encodeURIComponent((e.tag ?? '').replace(/^#/, ''));
  return (QUELLEN[e.quelle ?? ''] ?? mastodon)(netz, e, tag);
}

/** The picture of a post, up to a size in bytes. */
export async function bildLaden(netz: Netz, url: string, hoechstens: number): Promise<Bild> {
  // The callback either sets this or throws, which is what the `!` at the end relies on.
  let mime: Bildart | undefined;
  const { inhalt } = await abrufen(netz, url, { ms: BILD_MS, hoechstens }, {}, (antwort) => {
    if (antwort.status !== 200) throw new Error(`Bild HTTP ${antwort.status}`);
    const art = antwort.headers.get('content-type') ?? '';
    // Compared by its beginning and in lower case, so `Image/JPEG; charset=x` still counts as
    // `image/jpeg`.
    mime = BILDARTEN.find((gut) => art.toLowerCase().startsWith(gut));
    if (!mime) throw new Error(`Kein Bild: ${art}`);
  });
  // The declared kind proves nothing about the bytes, so their head is read too; SVG sent as a
  // JPEG ends here, as does a picture whose dimensions are too large.
  const kopf = await bildkopf(inhalt);
  if (!kopf || istZuGross(kopf)) throw new Error('Kein Bild, das die Box kennt');
  return { puffer: inhalt, mime: mime! };
}
