/*
 * Checks the settings that rest against the code itself. The TypeScript language server gets an
 * invented file that touches every settings path once, and is asked for the references to each. A
 * path counts as read when a reference lies outside the places in NICHT_LESER, and that must be
 * the opposite of `ruht`. The server wants its handshake and the opened file before the first
 * question, and is stopped even when the test fails.
 */
import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { test } from 'node:test';
import { pathToFileURL } from 'node:url';
import { ZIELE } from './gemeinsam/bereiche.ts';
import { einstellungAn } from './gemeinsam/felder.ts';

/** Asks the compiler's language server; answers come in the order of the questions. */
function sprachdienst() {
  // The path is relative, so the test has to run from the project's root.
  const dienst = spawn(process.execPath, ['node_modules/typescript/bin/tsc', '--lsp', '--stdio']);
  dienst.stderr.resume();
  const geendet = once(dienst, 'exit').then(() => {
    throw new Error('The language server ended');
  });
  // Stopping the server rejects this promise too; without a handler that would count as an
  // unhandled rejection.
  geendet.catch(() => {});
  const offen = new Map<number, (ergebnis: unknown) => void>();
  let puffer = Buffer.alloc(0);
  const senden = (nachricht: object) => {
    const text = JSON.stringify({ jsonrpc: '2.0', ...nachricht });
    // The length is in bytes, not characters: an 'ü' counts as two.
    dienst.stdin.write(`Content-Length: ${Buffer.byteLength(text)}\r\n\r\n${text}`);
  };
  dienst.stdout.on('data', (stueck: Buffer) => {
    puffer = Buffer.concat([puffer, stueck]);
    // One chunk may hold several messages or only part of one, so this runs until the rest is
    // incomplete.
    for (;;) {
      // Latin-1 gives one character per byte, so the length of the match is also a byte offset.
      const kopf = /^Content-Length: (\d+)[\s\S]*?\r\n\r\n/.exec(puffer.toString('latin1', 0, 200));
      const ende = kopf ? kopf[0].length + Number(kopf[1]) : Number.POSITIVE_INFINITY;
      if (!kopf || puffer.length < ende) return;
      const { id, method, result } = JSON.parse(puffer.toString('utf8', kopf[0].length, ende));
      puffer = puffer.subarray(ende);
      // What it asks itself, it may go without.
      if (method && id !== undefined) senden({ id, result: null });
      else offen.get(id)?.(result);
    }
  });
  return {
    melden: (method: string, params: object) => senden({ method, params }),
    fragen<T>(method: string, params: object) {
      const antwort = new Promise<T>((fertig) => {
        // Entries are never removed from `offen`, which keeps these numbers unique.
        const id = offen.size + 1;
        offen.set(id, fertig as (ergebnis: unknown) => void);
        senden({ id, method, params });
      });
      return Promise.race([antwort, geendet]);
    },
    beenden: () => dienst.kill(),
  };
}

/** Where settings are declared, shown and checked, not obeyed. */
const NICHT_LESER = /\/einstellungen\/|\/gemeinsam\/einstellungen\.ts$|\.test\.ts$|\/test\//;

test('a row of the settings screen rests as long as nobody reads its setting, and no longer', async () => {
  const pfade = new Set(
    Object.values(ZIELE).flatMap((ziel) => {
      if (typeof ziel === 'object' && 'tex' in ziel) return [];
      return [typeof ziel === 'string' ? ziel : ziel.pfad];
    }),
  );
  // The `!` steps through optional blocks: 'a.b' becomes `s.a!.b;`.
  const zeilen = [...pfade].map((pfad) => `s.${pfad.replaceAll('.', '!.')};`);
  const uri = pathToFileURL('src/einstellungen/probe.ts').href;
  const text = [
    "import type { Settings } from './gemeinsam/vorgaben.ts';",
    'declare const s: Settings;',
    ...zeilen,
  ].join('\n');

  const { beenden, fragen, melden } = sprachdienst();
  try {
    const rootUri = pathToFileURL('.').href;
    await fragen('initialize', { processId: process.pid, rootUri, capabilities: {} });
    melden('initialized', {});
    const textDocument = { uri, languageId: 'typescript', version: 1, text };
    melden('textDocument/didOpen', { textDocument });
    const falsch: string[] = [];
    for (const [i, pfad] of [...pfade].entries()) {
      const stellen = await fragen<{ uri: string }[] | null>('textDocument/references', {
        textDocument: { uri },
        position: { line: i + 2, character: (zeilen[i]?.length ?? 0) - 2 },
        context: { includeDeclaration: false },
      });
      const gelesen = stellen?.some((stelle) => !NICHT_LESER.test(stelle.uri)) ?? false;
      // Equal means a contradiction: read though resting, or unread though active. All are
      // collected, so one run names every one.
      if (gelesen === einstellungAn(pfad).ruht)
        falsch.push(`${pfad}: ${gelesen ? 'read' : 'never read'}`);
    }
    assert.deepEqual(falsch, []);
  } finally {
    beenden();
  }
});
