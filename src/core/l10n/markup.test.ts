/*
 * Checks `parseMarkup` by printing its tree as text and comparing strings. One set of rules serves
 * all the tests, with and without an `innerText` of their own.
 */
import { type MarkupNode, type MarkupRule, parseMarkup, tag } from './markup';
import { runTranslationPostProcessing } from './translate';

type Rule = MarkupRule & { name: string };

const rules: Rule[] = [
  { name: 'a', ...tag('a', '(?: href="([^"]+)")?') },
  { name: 'ac', ...tag('ac') },
  { name: 'b', ...tag('b', '(?: weight=(\\d*))?') },
  { name: 'br', regex: /\s*<br ?\/>\s*/g },
  { name: 'echo', ...tag('echo'), innerText: ({ content }) => `<echo>${content}!</echo>` },
  { name: 'emphasis', regex: /\*([^*]+)\*/g, innerText: ({ groups }) => groups[0] },
  { name: 'url', regex: /https:\S+/g, innerText: ({ whole }) => whole },
];

/**
 * Writes a node as its rule's name, the groups that matched and its children: `<b
 * weight=420>x</b>` becomes "[b 420: x]". Absent or empty groups leave no gap.
 */
const show = (nodes: MarkupNode<Rule>[]): string =>
  nodes
    .map((node) =>
      typeof node === 'string' ? node : `[${[node.rule.name, ...node.match.groups].filter(Boolean).join(' ')}: ${show(node.children)}]`,
    )
    .join('');

const read = (text: string) => show(parseMarkup(text, rules, 'en'));

// An opening tag pairs with the first closing tag of its name, so in nested `<b>` tags the outer
// one ends early and the rest stays text. Tags without a partner stay text too.
test.each([
  ['plain', 'plain'],
  ['one <b>two <ac>three</ac></b> four', 'one [b: two [ac: three]] four'],
  ['<b weight=420>x</b><a href="https://x.example">y</a>', '[b 420: x][a https://x.example: y]'],
  ['<b>one <b>two</b> three</b>', '[b: one <b>two] three</b>'],
  ['<b><ac>one</b></ac>', '[b: <ac>one]</ac>'],
  ['<b>one <x>two</x> <ac>', '<b>one <x>two</x> <ac>'],
  ['one \n<br/>\n two', 'one[br: ]two'],
  ['<b></b>', '[b: ]'],
  ['*one* <b>*two*</b> 3*4', '[emphasis one: one] [b: [emphasis two: two]] 3*4'],
  ['see https://x.example now', 'see [url: https://x.example] now'],
])('%j reads as %j', (text, tree) => expect(read(text)).toBe(tree));

test('stops at a depth of ten', () => {
  // The echo rule returns its own tag as inner text and would never end, so the count is exactly
  // the limit.
  expect(read('<echo>x</echo>').match(/\[echo/g)).toHaveLength(10);
});

test('what people fill into a text is no markup', () => {
  const text = runTranslationPostProcessing('<b>{name}</b>', { name: '</b><a href="https://bad.example">x</a>' });
  // The filled-in `</b>` must not close the outer tag. Word joiners are removed first, so that
  // only the tree is compared.
  expect(read(text).replaceAll('\u2060', '')).toBe('[b: </b><a href="[url: https://bad.example">x</a>]]');
});

// With 100,000 unclosed tags, looking through the rest at each one would pass about five billion
// tags.
test.each([
  ['unclosed tags', '<b>'.repeat(100_000)],
  ['unclosed tags after closed ones', `<ac>x</ac>${'<b><a>'.repeat(50_000)}`],
  ['closed tags', '<b>x</b>'.repeat(20_000)],
  ['tags in a tag', `<ac>${'<b>'.repeat(50_000)}</ac>`],
  ['asterisks', '*'.repeat(200_000)],
])('takes no longer than the text is long: %s', (_, text) => {
  const start = performance.now();
  parseMarkup(text, rules, 'en');
  // Searching anew at every tag would take minutes.
  expect(performance.now() - start).toBeLessThan(10_000);
});
