/**
 * Fits a page of the box into a frame of an outside web site: without its own header, and telling the
 * site around it how tall it is. Load it as a classic script right after <body>, so that no header
 * shows first.
 */
import { stilEinmal } from '../../seite/zierde.ts';

const STIL = `
  .embed .topbar, .embed header.top, .embed [data-embed-hide] { display: none !important; }
  .embed body { min-height: 0 !important; padding-top: 0 !important; }
  .embed.durchsichtig, .embed.durchsichtig body { background: transparent !important; }`;
const TAKT_MS = 800;

let gemeldet = 0;
function hoeheMelden(): void {
  const { body, documentElement: wurzel } = document;
  const { clientHeight, offsetHeight, scrollHeight } = wurzel;
  const height = Math.max(
    body?.scrollHeight ?? 0,
    body?.offsetHeight ?? 0,
    offsetHeight,
    // Without an overflow this is the frame's own height, which would never shrink again.
    scrollHeight > clientHeight ? scrollHeight : 0,
  );
  if (Math.abs(height - gemeldet) < 2) return;
  gemeldet = height;
  const page = location.pathname + location.search;
  window.parent.postMessage({ type: 'velmaris:height', height, page }, '*');
}

const wunsch = new URLSearchParams(location.search);
// The operator's preview shows the page as guests have it.
const imRahmen = window.top !== window && wunsch.get('vorschau') !== '1';
if (wunsch.get('embed') === '1' || imRahmen) {
  stilEinmal('vlEmbed', STIL);
  document.documentElement.classList.add('embed');
  document.documentElement.classList.toggle('durchsichtig', wunsch.get('bg') === 'transparent');
  hoeheMelden();
  window.addEventListener('load', hoeheMelden);
  window.addEventListener('resize', hoeheMelden);
  if (document.body) {
    const alles = { attributes: true, characterData: true, childList: true, subtree: true };
    new MutationObserver(hoeheMelden).observe(document.body, alles);
  }
  // A picture that arrives late changes the height without any event here.
  setInterval(hoeheMelden, TAKT_MS);
}
