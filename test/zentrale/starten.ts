import { zentrale } from './dienst.ts';
import { seiten } from './seite.ts';

const z = await zentrale({ port: Number(process.env.PORT) || 4400 });
z.events = [
  { id: 'e1', name: 'Hochzeit Lena & Tom', aktiv: false, einstellungen: { anlass: 'hochzeit' } },
  { id: 'e2', name: 'Sommerfest', aktiv: false, einstellungen: { countdown: 5 } },
];
seiten(z);
console.log(`\n  Open ${z.basis} to connect a booth and to steer it.\n`);
