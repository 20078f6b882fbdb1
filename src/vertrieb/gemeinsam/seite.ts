import { html, type Markup } from '../../gemeinsam/markup.ts';

export interface Werbeseite {
  /** Document title; it ends with the product's name. */
  titel: string;
  /** What a search engine shows below the title: one or two sentences. */
  beschreibung: string;
  stichworte?: string;
  inhalt: Markup;
  /**
   * `schale`: the page script writes header and footer. `vorlage`, the default: both stand in the page
   * as it is delivered; so they do in `katalog` and `konto`, for a purchase and for an account, in
   * `zugang`, for who wants to try the program, and in `starr`, a page that loads no script at all.
   */
  rahmen?: 'schale' | 'vorlage' | 'katalog' | 'konto' | 'zugang' | 'starr';
  /** What the head loads beyond what every page of the web site has. */
  kopf?: Markup;
  nichtSuchen?: boolean;
  /** Visitors may put the page on their home screen. */
  alsApp?: boolean;
}

/** What it takes to be an app waits until the page stands. */
const ALS_APP = html`<script>addEventListener('load', () => import('/pwa.js'))</script>`;

/** A public page as the build takes it: title, own lines of the head, body. */
export const werbeseite = ({
  titel,
  beschreibung,
  stichworte,
  inhalt,
  rahmen = 'vorlage',
  kopf,
  nichtSuchen,
  alsApp,
}: Werbeseite): string =>
  html`<title>${titel}</title>
<meta name="description" content="${beschreibung}">
${stichworte && html`<meta name="keywords" content="${stichworte}">\n`}${
  nichtSuchen && html`<meta name="robots" content="noindex">\n`
}${kopf}${alsApp && ALS_APP}
<body class="vl welt-a"${rahmen === 'schale' ? html` data-vl-schale="web"` : rahmen !== 'vorlage' && html` data-rahmen="${rahmen}"`}>
${inhalt}
</body>`.text;
