import { type Auftrag, bewachen, waechterlog } from './waechter.ts';

// The watchdog's own process. It needs nothing but Node and the data folder.
let auftrag: Auftrag;
try {
  auftrag = JSON.parse(process.argv[2] ?? '');
} catch {
  process.exit(2);
}
try {
  await bewachen(auftrag);
  process.exit(0);
} catch (fehler) {
  waechterlog(auftrag.daten)(`Waechter-Fehler: ${(fehler as Error)?.stack || fehler}`);
  process.exit(1);
}
