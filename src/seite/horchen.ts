const WIEDER_MS = 2500;

/** What the box tells all pages; the type says which fields there are. */
export interface Nachricht {
  type: string;
  [feld: string]: unknown;
}

/** Hears what the box tells pages of this role, and connects again whenever the line is gone. */
export function horchen(rolle: string, hoeren: (nachricht: Nachricht) => void): void {
  const schema = location.protocol === 'https:' ? 'wss' : 'ws';
  const ws = new WebSocket(`${schema}://${location.host}/ws${rolle && `?role=${rolle}`}`);
  ws.onmessage = ({ data }) => {
    let nachricht: Nachricht;
    try {
      nachricht = JSON.parse(data);
    } catch {
      return;
    }
    hoeren(nachricht);
  };
  ws.onclose = () => setTimeout(() => horchen(rolle, hoeren), WIEDER_MS);
}
