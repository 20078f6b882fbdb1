import type { Box } from '../box.ts';

/** The box can't tell whom a tunnel brings that says nothing. */
const TUNNEL = `  Achtung: Nur ein Tunnel oder Proxy, der HTTP spricht und den Besucher nennt
  (X-Forwarded-For), darf zur Box führen. Sonst ist jeder Fremde Betreiber.`;

/** What the console says once the box can be reached. Never a key or another secret. */
export function banner({
  umgebung: { port, portWunsch, publicBase },
  adressen,
  settings: { melden },
}: Pick<Box, 'umgebung' | 'adressen' | 'settings'>): string {
  const hier = `http://localhost:${port}`;
  const puls = Number(melden.puls);
  const linie = '─'.repeat(46);
  const zeilen = [
    port !== portWunsch && `  Hinweis: Port ${portWunsch} war belegt, Velmaris läuft auf ${port}.`,
    linie,
    '  Velmaris Fotobox läuft!',
    `  Booth (dieser PC):   ${hier}/booth.html`,
    `  Mosaik (2. Screen):  ${hier}/mosaic.html`,
    `  Steuerung (Admin):   ${hier}/admin.html`,
    `  Im Netzwerk (Handy): http://${adressen.lanIp()}:${port}/`,
    publicBase && `  Öffentlich:          ${publicBase}`,
    publicBase && TUNNEL,
    melden.enabled &&
      `  Meldet an Zentrale:  ja  (Fernsteuerung ${puls > 0 ? `alle ${melden.puls} s` : 'aus'})`,
    melden.enabled && melden.fotos && '  Cloud-Galerie:       an',
    linie,
  ];
  return zeilen.filter(Boolean).join('\n');
}
