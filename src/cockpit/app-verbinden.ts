/*
 * Serves the page from which a phone is paired by scanning a QR code. One route decides by where
 * the request comes from: a remote device gets a 403 with a hint, the box's own screen gets a link
 * built from the connection data and the licence key. The markup helpers above it nest, the card
 * content going into the page shell.
 */
import type { Box } from '../box.ts';

const OHNE_HTTPS =
  'Die sichere Verbindung ist noch aus. Fernbedienung geht trotzdem; für Fotobox und Sofortbild schaltet die App sie ein.';

const seite = (inhalt: string) => `<!doctype html>
<html lang="de">
<head>
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
  <title>App verbinden — velmaris</title>
  <link rel="icon" href="/favicon.svg">
  <link rel="stylesheet" href="/ui/layout.css">
  <script type="module" src="/koppeln.js"></script>
</head>
<body class="welt-b">
  <main class="arbeitsbereich">
    <div class="innen" data-ohne-reiter>
      <h1 class="nur-vorlesen">App verbinden</h1>
      <section class="karte">${inhalt}</section>
    </div>
  </main>
</body>
</html>
`;

/**
 * The address holds its own "?" and "&", so it is encoded whole; otherwise the image request would
 * cut it off at its first "&".
 */
const code = (adresse: string, sicher: boolean) => `
        <div class="raster">
          <img src="/api/qr?size=720&amp;data=${encodeURIComponent(adresse)}" width="360" height="360" alt="QR-Code zum Verbinden der velmaris-App">
          <div class="stapel">
            <p>In der velmaris-App auf „QR-Code scannen“ tippen. Handy oder iPad müssen im selben WLAN sein wie dieser Rechner.</p>
            ${sicher ? '' : `<p class="leise">${OHNE_HTTPS}</p>`}
          </div>
        </div>`;

const NUR_DORT = 'Nur am Rechner der Box.';
const WEG_DORTHIN = `
        <h2>Der QR-Code steht nur am Rechner der Box</h2>
        <p>Öffne dort im Menü „Box“ die Seite „App verbinden“ und scanne den Code mit der velmaris-App.</p>`;

/** Pairs a phone with the box. The code carries the access key, so only the box's own screen shows it. */
export function appVerbinden({ vorab, https, zugang }: Pick<Box, 'vorab' | 'https' | 'zugang'>) {
  vorab.get('/app-verbinden', (anfrage, antwort) => {
    if (!zugang.isLocal(anfrage)) {
      // Without the return below, the key would still be read and put into a page for a remote
      // device.
      antwort.status(403).format({
        text: () => antwort.send(NUR_DORT),
        html: () => antwort.send(seite(WEG_DORTHIN)),
      });
      return;
    }
    const { name, http, https: sicher, fp } = https.appVerbindung();
    const felder = new URLSearchParams({ n: name, h: http, k: zugang.license.key });
    // The link names the secure address and fp as a pair or not at all.
    if (sicher && fp) {
      felder.set('s', sicher);
      felder.set('fp', fp);
    }
    // The image address in the page contains the key, so no cache may keep a copy.
    antwort.set('Cache-Control', 'no-store');
    antwort.type('html').send(seite(code(`velmaris://verbinden?${felder}`, Boolean(sicher))));
  });
}
