// npm run installer: the installer for Windows, into dist/installer/. Run it on Windows; elsewhere
// `npm run installer -- --ordner` puts together the program's folder and ends there.
import { cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { lauf, paketeHolen, WURZEL } from './einrichten.mjs';

/** Not one of the packages: it is large, and nobody but whoever publishes needs it. */
const PACKER = 'electron-builder@26.18.1';

paketeHolen();
const { bauen } = await import('./bau.mjs');
const { modul } = await import('./modul.mjs');
const { alsSymbol } = await import('./symbol.mjs');
await bauen();
await import('./installerbilder.mjs');

const lesen = (datei) => JSON.parse(readFileSync(`${WURZEL}${datei}`, 'utf8'));
const { version, description, dependencies } = lesen('package.json');
const { ZENTRALE } = await modul('gemeinsam/konfiguration.ts');

const paket = `${WURZEL}dist/paket/`;
const programm = `${paket}programm/`;
rmSync(paket, { recursive: true, force: true });
mkdirSync(`${programm}installer`, { recursive: true });
const PROGRAMME = [
  'server.js',
  'kopfsucher.js',
  'selbst-update.js',
  'huelle/programm.js',
  'huelle/waechter.js',
];
for (const teil of PROGRAMME) {
  cpSync(`${WURZEL}dist/${teil}`, `${programm}${teil}`);
}
cpSync(`${WURZEL}dist/public`, `${programm}public`, {
  recursive: true,
  filter: (datei) => !datei.endsWith('.map'),
});
writeFileSync(
  `${programm}installer/velmaris.ico`,
  await alsSymbol(`${programm}public/icon-512.png`),
);
writeFileSync(
  `${programm}package.json`,
  JSON.stringify({
    name: 'velmaris',
    productName: 'Velmaris',
    description,
    author: 'Velmaris',
    version,
    type: 'module',
    main: 'huelle/programm.js',
    // The one library with native parts; all others are inside the bundles.
    dependencies: { sharp: dependencies.sharp },
  }),
);
lauf('npm', [
  ...['install', '--prefix', programm, '--os=win32', '--cpu=x64'],
  ...['--no-package-lock', '--no-audit', '--no-fund', '--loglevel=error'],
]);

writeFileSync(
  `${paket}packer.json`,
  JSON.stringify({
    appId: 'velmaris.fotobox',
    productName: 'Velmaris',
    electronVersion: lesen('node_modules/electron/package.json').version,
    directories: { app: programm, output: `${WURZEL}dist/installer` },
    // Watchdog, server and content packages read the program's files as files.
    asar: false,
    npmRebuild: false,
    artifactName: `Velmaris-${version}.exe`,
    publish: { provider: 'generic', url: `${ZENTRALE}/downloads` },
    win: { target: [{ target: 'nsis', arch: ['x64'] }], icon: `${programm}installer/velmaris.ico` },
    nsis: {
      oneClick: false,
      perMachine: false,
      allowToChangeInstallationDirectory: false,
      include: `${WURZEL}werkzeug/installer.nsh`,
      installerSidebar: `${WURZEL}dist/installer/seite.bmp`,
      uninstallerSidebar: `${WURZEL}dist/installer/seite-deinst.bmp`,
      installerHeader: `${WURZEL}dist/installer/kopf.bmp`,
      // Photos and settings outlive the program.
      deleteAppDataOnUninstall: false,
    },
  }),
);
if (process.argv.includes('--ordner')) {
  console.log(`The program's folder: ${programm}`);
  process.exit(0);
}
lauf('npx', [
  ...['--yes', PACKER, '--win', '--publish', 'never'],
  ...['--projectDir', WURZEL, '--config', `${paket}packer.json`],
]);
