import { randomInt } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { createSecureContext } from 'node:tls';
import type { Betriebssystem } from './programm.ts';

export interface Zertifikat {
  pfx: string;
  cer: string;
  passwort: string;
  namen: string[];
  /** Issued by this call. */
  neu: boolean;
}

interface Merkzettel {
  namen: string[];
  laeuftAb: string;
  erstellt: string;
}

const WOCHE_MS = 7 * 24 * 60 * 60_000;

// Every value comes from the environment: a script that fails is quoted in messages, and the names
// of computers may hold any character.
const SKRIPT = `
$zertifikat = New-SelfSignedCertificate -Subject 'CN=Velmaris Fotobox' \`
  -CertStoreLocation 'Cert:\\CurrentUser\\My' -KeyExportPolicy Exportable \`
  -NotAfter (Get-Date).AddYears(3) \`
  -TextExtension @('2.5.29.37={text}1.3.6.1.5.5.7.3.1', "2.5.29.17={text}$env:VL_ALTERNATIV")
$kennwort = ConvertTo-SecureString -String $env:VL_KENNWORT -AsPlainText -Force
Export-PfxCertificate -Cert $zertifikat -FilePath $env:VL_PFX -Password $kennwort | Out-Null
Export-Certificate -Cert $zertifikat -FilePath $env:VL_CER | Out-Null
$zertifikat.NotAfter.ToString('o')
`;

/** A tablet accepts an address only when it is entered as one, not as a name. */
const alternativname = (name: string) =>
  /^\d{1,3}(\.\d{1,3}){3}$/.test(name) ? `IPAddress=${name}` : `DNS=${name}`;

/** Whether the last certificate still serves. One that a power cut left half written does not. */
async function brauchbar(
  ordner: string,
  { pfx, cer, passwort, namen }: Omit<Zertifikat, 'neu'>,
): Promise<boolean> {
  try {
    const text = await readFile(join(ordner, 'velmaris-zertifikat.json'), 'utf8');
    const zettel: Merkzettel = JSON.parse(text);
    createSecureContext({ pfx: await readFile(pfx), passphrase: passwort });
    return (
      namen.every((name) => zettel.namen.includes(name)) &&
      Date.parse(zettel.laeuftAb) - Date.now() > WOCHE_MS &&
      existsSync(cer)
    );
  } catch {
    return false;
  }
}

/** Two words of random letters: this box's own password for its certificate file. */
export function neuesKennwort(): string {
  const wort = (laenge: number) =>
    Array.from({ length: laenge }, () => String.fromCharCode(97 + randomInt(26))).join('');
  return `${wort(6)}-${wort(7)}`;
}

/** Makes sure that the folder holds a certificate for these names. */
export async function sicherstellen(
  system: Betriebssystem,
  ordner: string,
  hosts: string[],
  passwort: string,
): Promise<Zertifikat> {
  if (system.name !== 'win32') {
    throw new Error('Automatische Zertifikate gibt es zurzeit nur unter Windows');
  }
  await mkdir(ordner, { recursive: true });
  const namen = [...new Set(hosts.filter(Boolean))];
  const pfx = join(ordner, 'velmaris.pfx');
  const cer = join(ordner, 'velmaris.cer');
  const zertifikat = { pfx, cer, passwort, namen };
  if (await brauchbar(ordner, zertifikat)) return { ...zertifikat, neu: false };

  const { code, ausgabe, fehler } = await system.skript(SKRIPT, {
    zeitlimitMs: 60_000,
    werte: {
      VL_ALTERNATIV: namen.map(alternativname).join('&'),
      VL_KENNWORT: passwort,
      VL_PFX: pfx,
      VL_CER: cer,
    },
  });
  if (code !== 0) {
    throw new Error((fehler.trim() || `Systemskript endete mit ${code}`).slice(0, 300));
  }
  const zettel: Merkzettel = {
    namen,
    laeuftAb: ausgabe.trim(),
    erstellt: new Date().toISOString(),
  };
  await writeFile(join(ordner, 'velmaris-zertifikat.json'), JSON.stringify(zettel, null, 2));
  return { ...zertifikat, neu: true };
}
