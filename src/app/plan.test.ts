import { readFileSync, readdirSync } from 'node:fs';

test('the guide shows all features, in the order that the linter reads', () => {
  const read = (file: string, line: RegExp) => [...readFileSync(file, 'utf8').matchAll(line)].map(([, name]) => name);
  const order = read('scripts/lint/houseRules.mjs', /^ {2}'([a-z-]+)',$/gm);
  expect(order.toSorted()).toEqual(readdirSync('src/features').toSorted());
  expect(read('CONTRIBUTING.md', /^\| `([a-z-]+)` +\|/gm)).toEqual(order);
});
