/** A reporter for Node's test runner: the files in which a test has failed, one a line. */
export default async function* gescheiterte(ereignisse) {
  const dateien = new Set();
  for await (const { type, data } of ereignisse) {
    if (type === 'test:fail' && data.file) dateien.add(data.file);
  }
  yield [...dateien].join('\n');
}
