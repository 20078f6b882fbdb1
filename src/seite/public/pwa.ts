/** Makes a page installable on a home screen and lets it answer calmly while the box is away. */
import { bau } from '../bau.ts';

const IM_KOPF = [
  ['link', { rel: 'manifest', href: '/manifest.webmanifest' }],
  ['link', { rel: 'apple-touch-icon', href: '/icon-192.png' }],
  ['meta', { name: 'theme-color', content: '#12100d' }],
  ['meta', { name: 'apple-mobile-web-app-capable', content: 'yes' }],
  ['meta', { name: 'apple-mobile-web-app-status-bar-style', content: 'black-translucent' }],
  ['meta', { name: 'apple-mobile-web-app-title', content: 'Velmaris' }],
] as const;

for (const [tag, attribute] of IM_KOPF) {
  // What the page has set itself stays.
  const [[name, wert]] = Object.entries(attribute) as [[string, string]];
  if (!document.querySelector(`${tag}[${name}="${wert}"]`)) {
    document.head.append(bau(tag, attribute));
  }
}

if ('serviceWorker' in navigator) {
  const anmelden = () => navigator.serviceWorker.register('/sw.js').catch(() => {});
  if (document.readyState === 'complete') anmelden();
  else window.addEventListener('load', anmelden);
}
