// npm run check    style and types alone
import { lauf, paketeHolen } from './einrichten.mjs';

paketeHolen();
lauf(process.execPath, ['node_modules/@biomejs/biome/bin/biome', 'check', '--error-on-warnings']);
for (const teil of ['gemeinsam', 'seite', 'server', 'test', 'bench', 'werkzeug']) {
  lauf(process.execPath, ['node_modules/typescript/bin/tsc', '-p', `tsconfig/${teil}.json`]);
}
