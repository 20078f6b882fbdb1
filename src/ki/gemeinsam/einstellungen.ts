/*
 * Holds the presets of the two groups of AI settings together with the rules that check new values
 * for them. `einstellung` ties preset, rule and options of a group into one entry of `KI`. The
 * texts of the offer pass through `kidText`, while the styles in `aiArt` use the shared checks
 * directly. The groups belong together by name: a key in `bausteine` is the name of a style in
 * `aiArt.stile`.
 */
import { einstellung, leer } from '../../gemeinsam/einstellung.ts';
import {
  alsText,
  beschriftung,
  dann,
  felder,
  istSatz,
  jaNein,
  kuerzen,
  liste,
  type Pruefung,
  satz,
  schalter,
  sonst,
  text,
  zahl,
} from '../../gemeinsam/pruefen.ts';

export interface KiBaustein {
  motiv?: string;
  szene?: string;
  stil?: string;
  logo?: boolean;
  /**
   * `id` ties a question to the placeholder of that name in the prompt. With `in {ort}` and the
   * options Paris and Bali, `kidPrompt` gives `in Bali` for the answer Bali and `in Paris` when
   * none was chosen, so the order of the options counts.
   */
  fragen?: { id: string; frage: string; optionen: string[] }[];
}

/** One line without markup: it ends up in prompts, on screens and in pictures. */
const kidText = (wert: unknown, laenge: number): string =>
  kuerzen(
    alsText(wert)
      .replace(/[<>\r\n]/g, ' ')
      .replace(/\s+/g, ' ')
      .trim(),
    laenge,
  );
const zeile = (laenge: number) => (wert: unknown) => kidText(wert, laenge);
const zeileOderNichts = (laenge: number): Pruefung<string> =>
  dann(text(Number.POSITIVE_INFINITY), zeile(laenge));

const frage = satz({
  // Keeps to the characters that `kidPrompt` accepts between braces, at most 20 of them; any other
  // `id` would never be found in a prompt. `Ort!` becomes `ort`, and an `id` with nothing left
  // makes `baustein` drop the question.
  id: (wert) =>
    kidText(wert, 20)
      .toLowerCase()
      .replace(/[^a-z0-9_]/g, ''),
  frage: zeile(60),
  optionen: (wert) => (Array.isArray(wert) ? wert : []).map(zeile(40)).filter(Boolean).slice(0, 6),
});

/** How a style was put together, and what guests are asked for it. */
const baustein: Pruefung<KiBaustein> = satz({
  motiv: zeile(60),
  szene: zeile(80),
  stil: zeile(80),
  logo: Boolean,
  fragen: sonst(
    liste(2, frage, ({ id, frage, optionen }) => Boolean(id && frage && optionen.length > 1)),
    [],
  ),
});

/**
 * Serves twice: as the preset of the group and, through `kennText`, as the fallback of its own
 * rule. 0 in `proFeier` means no limit, not that no pictures are allowed.
 */
const kiDienst = {
  kennzeichnen: true,
  kennText: 'Mit KI erstellt',
  offlineStil: true,
  warteQr: true,
  anbieter: '',
  anbieterEU: false,
  kostenJeBild: 0,
  proFeier: 0,
  preise: leer<{ name: string; bilder: number; preis: number }>(),
  bausteine: {} as Record<string, KiBaustein>,
};

export const KI = {
  /** The operator's AI offer. Address and key of the service stand elsewhere, under lock. */
  kiDienst: einstellung(
    kiDienst,
    felder(
      {
        ...schalter('kennzeichnen', 'offlineStil', 'warteQr', 'anbieterEU'),
        kennText: dann(zeileOderNichts(40), (wort) => wort || kiDienst.kennText),
        anbieter: zeileOderNichts(60),
        kostenJeBild: zahl(0, 1000, 10),
        proFeier: zahl(0, 100_000, 1),
        preise: liste(
          8,
          satz({
            name: zeile(40),
            bilder: sonst(zahl(0, 100_000, 1), 0),
            preis: sonst(zahl(0, 100_000, 100), 0),
          }),
          ({ name }) => name !== '',
        ),
        bausteine: (wert) =>
          istSatz(wert)
            ? Object.fromEntries(
                Object.entries(wert)
                  .slice(0, 12)
                  .flatMap(([stil, teile]) => {
                    // A name is cut to 30 characters, the same length as in `aiArt.stile`, so that
                    // both still match after the check.
                    const rein = baustein(teile);
                    const name = kidText(stil, 30);
                    return rein && name ? [[name, rein]] : [];
                  }),
              )
            : undefined,
      },
      kiDienst,
    ),
    { intern: ['preise', 'kostenJeBild'], fern: true },
  ),
  aiArt: einstellung(
    {
      enabled: false,
      endpoint: '',
      key: '',
      stile: [
        {
          name: 'Comic-Held',
          prompt:
            'comic book superhero portrait, bold ink outlines, halftone shading, dynamic pose, keep the face recognizable',
        },
        {
          name: 'Oelgemaelde',
          prompt:
            'classical oil painting portrait, renaissance style, rich brush strokes, warm gallery lighting, keep the face recognizable',
        },
        {
          name: '3D-Figur',
          prompt:
            'stylized 3d character portrait, soft studio lighting, pixar-like rendering, keep the face recognizable',
        },
        {
          name: 'Neon-Punk',
          prompt:
            'cyberpunk neon portrait, glowing rim light, night city bokeh, keep the face recognizable',
        },
        {
          name: 'Aquarell',
          prompt:
            'delicate watercolor portrait, soft washes, paper texture, keep the face recognizable',
        },
        {
          name: 'Retro 80er',
          prompt:
            '1980s airbrush portrait, chrome and sunset gradients, retro glamour, keep the face recognizable',
        },
      ],
    } as {
      enabled: boolean;
      /**
       * While this is empty, `anklopfen` returns without asking anybody.
       */
      endpoint: string;
      /**
       * Sent as a bearer token; when it is empty the header is left out.
       */
      key: string;
      /**
       * At most twelve are kept, and one without a name or prompt is dropped.
       */
      stile: { name: string; prompt: string }[];
      /** Own text of the question that the booth asks before an AI portrait. */
      hinweis?: string;
    },
    felder({
      enabled: jaNein,
      endpoint: text(300),
      hinweis: text(400),
      key: text(200),
      stile: liste(
        12,
        satz({ name: beschriftung(30), prompt: beschriftung(400) }),
        ({ name, prompt }) => name !== '' && prompt !== '',
      ),
    }),
    { geheim: ['endpoint', 'key'], aussen: ['enabled'], fern: ['enabled', 'hinweis', 'stile'] },
  ),
};
