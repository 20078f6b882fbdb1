/*
 * Compares the message types that the `Ohren` type declares with those that the pages handle. It
 * walks the syntax trees of the page project with the TypeScript compiler, fills two sets on the
 * way and expects their difference to equal a fixed list.
 */
import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import type { Identifier, Node } from 'typescript/ast';
import { isObjectLiteralExpression, isTypeAliasDeclaration } from 'typescript/ast/is';
import { API } from 'typescript/sync';

/** Told to whoever else listens: the pages ask for these when they need them. */
const UNGEHOERT = [
  'betreuer-warnung',
  'einwegkameras',
  'hashtag',
  'inhalt',
  'kamera-ausfall',
  'ki',
  'ki-auftrag',
  'projekte',
  'selbstpruefung',
];

test('every message of the box is heard by a page, or known to be for others', () => {
  const compiler = new API();
  after(() => compiler.close());
  const [seiten] = compiler.createSnapshot({ openProjects: ['tsconfig/seite.json'] }).getProjects();
  const { program, checker } = seiten!;
  const gesagt = new Set<string>();
  const gehoert = new Set<string>();

  function lesen(knoten: Node): void {
    if (isTypeAliasDeclaration(knoten) && knoten.name.text === 'Ohren') {
      const alle = checker.getPropertiesOfType(checker.getTypeAtLocation(knoten)!);
      for (const { name } of alle) gesagt.add(name);
    } else if (isObjectLiteralExpression(knoten)) {
      // The contextual type is what the surrounding code expects of the literal, so the literal
      // itself needs no annotation.
      const erwartet = checker.getContextualType(knoten);
      const sindOhren = erwartet && /\bOhren\b/.test(checker.typeToString(erwartet));
      for (const ohr of sindOhren ? knoten.properties : []) {
        const { name } = ohr as { name?: Identifier };
        if (name) gehoert.add(name.text);
      }
    }
    knoten.forEachChild(lesen);
  }
  for (const name of program.getSourceFileNames()) {
    const datei = program.getSourceFile(name)!;
    if (!/Ohren|horchen|hoeren/.test(datei.text)) continue;
    lesen(datei);
    // Old televisions hear in their own way.
    for (const [, art] of datei.text.matchAll(/nachricht\.type === '([\w-]+)'/g)) gehoert.add(art!);
  }
  // The comparison is exact: a listed type that a page begins to hear fails the test just as a new
  // unheard one does. The list must stay sorted.
  assert.deepEqual([...gesagt].filter((art) => !gehoert.has(art)).sort(), UNGEHOERT);
});
