/** A reporter for Node's test runner: file and name of each test that has failed, one a line. */
export default async function* gescheiterte(ereignisse) {
  for await (const { type, data } of ereignisse) {
    if (type === 'test:fail' && data.file) yield `${data.file}\t${data.name}\n`;
  }
}
