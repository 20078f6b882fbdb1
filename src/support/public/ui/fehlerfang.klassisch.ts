/**
 * Tells the box of errors on this page. Guests see nothing of it, and whatever goes wrong here stays
 * here. Pages load it first of all, so it stands on its own and may be loaded as a classic script.
 */
interface Fehlerfang {
  senden(art: string, text: unknown, ort?: string, stapel?: string): void;
}

declare global {
  interface Window {
    VLFehlerfang?: Fehlerfang;
  }
}

const ADRESSE = '/api/support/fehler';
const SCHRITTE = 'vl-schritte';
const JE_SEITE = 20;

/** The last pages of this tab, this one included. */
function seitenschritte(): string[] {
  let schritte: string[] = [];
  try {
    const gemerkt = JSON.parse(sessionStorage.getItem(SCHRITTE) ?? '[]');
    if (Array.isArray(gemerkt)) schritte = gemerkt;
  } catch {}
  schritte = [...schritte, `Seite ${location.pathname}`].slice(-10);
  try {
    sessionStorage.setItem(SCHRITTE, JSON.stringify(schritte));
  } catch {}
  return schritte;
}

function fehlerfang(): Fehlerfang {
  const schritte = seitenschritte();
  const gesendet = new Set<string>();

  function abschicken(daten: string) {
    const paket = new Blob([daten], { type: 'application/json' });
    if (navigator.sendBeacon?.(ADRESSE, paket)) return;
    const headers = { 'Content-Type': 'application/json' };
    fetch(ADRESSE, { method: 'POST', headers, body: daten, keepalive: true }).catch(() => {});
  }

  return {
    senden(art, text, ort = '', stapel = '') {
      try {
        const schluessel = `${art}|${text}|${ort}`;
        if (gesendet.has(schluessel) || gesendet.size >= JE_SEITE) return;
        gesendet.add(schluessel);
        const bericht = {
          art,
          text: String(text).slice(0, 400),
          ort: ort.slice(0, 200),
          stapel: stapel.slice(0, 1500),
          seite: location.pathname,
          schritte,
        };
        abschicken(JSON.stringify(bericht));
      } catch {}
    },
  };
}

if (!window.VLFehlerfang) {
  const fang = fehlerfang();
  window.VLFehlerfang = fang;

  window.addEventListener('error', ({ message, filename, lineno, colno, error }) => {
    // A picture that did not load is an error event too, without a message.
    if (!message) return;
    // Browsers say so when a size is measured again with the next picture; nothing is wrong.
    if (message.startsWith('ResizeObserver loop')) return;
    const datei = (filename ?? '').replace(location.origin, '');
    fang.senden('skript', message, `${datei}:${lineno || 0}:${colno || 0}`, error?.stack);
  });

  window.addEventListener('unhandledrejection', ({ reason }) => {
    // A request that ended with its page.
    if (reason?.name === 'AbortError') return;
    const text = reason?.message || reason || 'Promise abgewiesen';
    fang.senden('versprechen', text, '', reason?.stack);
  });
}

export {};
