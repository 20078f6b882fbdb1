/*
 * Starts the service, the platform and the account together for use by hand, fills in sample
 * parties and prints the addresses. The order follows the dependencies: the platform needs `z`,
 * the account needs both.
 */
import { plattform } from '../plattform/dienst.ts';
import { plattformseite } from '../plattform/seite.ts';
import { zentrale } from './dienst.ts';
import { konto } from './konto.ts';
import { seiten } from './seite.ts';

/**
 * A missing, non-numeric or zero PORT gives 4400; the account then listens on 4401.
 */
const port = Number(process.env.PORT) || 4400;
const z = await zentrale({ port });
const p = plattform(z);
const k = await konto(z, { port: port + 1, webseiten: p });
k.anlegen({
  name: 'Hochzeit Müller',
  datum: '2027-06-12',
  buchung: { kunde: 'Familie Müller', paket: 'Hochzeit groß' },
  eingerichtet: false,
});
z.events = [
  { id: 'e1', name: 'Hochzeit Lena & Tom', aktiv: false, einstellungen: { anlass: 'hochzeit' } },
  { id: 'e2', name: 'Sommerfest', aktiv: false, einstellungen: { countdown: 5 } },
];
seiten(z);
plattformseite(z, p);
console.log(
  `\n  Operators' websites stand at ${z.basis}/plattform,\n  their editor in the account at ${k.basis}/webseiten-editor.html?ort=cockpit`,
);
console.log(
  `\n  Open ${z.basis} to connect a booth and to steer it.\n  The operator's account has its parties at ${k.basis}/projekte.html,\n  its sign-in at ${k.basis}/anmelden.html and the publisher's releases at ${k.basis}/verwaltung.html;\n  ${k.basis}/stellen makes its answers fail.\n`,
);
