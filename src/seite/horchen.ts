import { anhoeren, type Ohren } from '../kern/gemeinsam/nachrichten.ts';

const WIEDER_MS = 2500;
/** A box that has given up a phone in a dead spot can't tell it so: only who speaks learns that nobody listens. */
const PULS_MS = 20_000;

/** Hears what the box tells pages of this role, and connects again whenever the line is gone. */
export function horchen(rolle: string, ohren: Ohren): void {
  const schema = location.protocol === 'https:' ? 'wss' : 'ws';
  const ws = new WebSocket(`${schema}://${location.host}/ws${rolle && `?role=${rolle}`}`);
  ws.onmessage = ({ data }) => {
    try {
      anhoeren(ohren, JSON.parse(data));
    } catch (fehler) {
      console.warn('Nachricht der Box:', fehler);
    }
  };
  const puls = setInterval(() => ws.readyState === WebSocket.OPEN && ws.send(''), PULS_MS);
  ws.onclose = () => {
    clearInterval(puls);
    setTimeout(() => horchen(rolle, ohren), WIEDER_MS);
  };
}
