/*
 * Holds the frame of the wiki page, whose list and content area are empty until a script fills
 * them. The ids `wbSuche`, `wbListe` and `wbInhalt` are what that script looks up, so they must
 * change together.
 */
import { WEBSEITE } from '../../gemeinsam/konfiguration.ts';

/**
 * `WEBSEITE` must be an absolute address, or `new URL` throws on import.
 */
export default {
  'wiki.html': `<title>Wiki — velmaris</title>
<link rel="stylesheet" href="/ui/wiki.css">
<link rel="stylesheet" href="/ui/wiki-box.css">
<script src="/vl/wiki-box.js"></script>
<body class="welt-b">
  <main class="arbeitsbereich">
    <div class="welt-a wiki-box" id="wiki" data-ohne-reiter>
      <div class="wb-raster">
        <aside class="wb-leiste" aria-label="Alle Artikel">
          <label class="nur-leser" for="wbSuche">Im Wiki suchen</label>
          <input class="wb-suche" id="wbSuche" type="search" placeholder="Im Wiki suchen, etwa Licht" autocomplete="off" spellcheck="false">
          <div id="wbListe"></div>
          <p class="wb-netz">Das Wiki liegt auf der Box und braucht kein Netz. Verweise auf die Website öffnen ${new URL(WEBSEITE).host}.</p>
        </aside>
        <section id="wbInhalt" aria-live="polite"></section>
      </div>
    </div>
  </main>
</body>
`,
};
