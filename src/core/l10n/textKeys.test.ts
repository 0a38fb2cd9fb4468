import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { getShippedText } from './shippedTexts';

const folder = 'assets/texts/en';
const files = readdirSync(folder).map((file) => ({
  file,
  keys: Object.keys(JSON.parse(readFileSync(join(folder, file), 'utf8')) as object),
}));
const keys = new Set(files.flatMap((file) => file.keys));
const getNamespace = (key: string) => key.split('.', 1)[0]!;
const namespaces = new Set([...keys].map(getNamespace));

const COMMENT = /\/\*[\s\S]*?\*\/|(?<=^|\s)\/\/.*$/gm;
/** What a value is compared with is no text. */
const COMPARISON = /[!=]== '[^'\n]*'/g;
const LITERAL = /'([^'\n]*)'|"([^"\n]*)"|`([^`]*)`/g;
/** Calls of a translate function up to its values, and properties that hold a key. */
const PLACE_OF_KEY = new RegExp(
  [
    /(?<![\w.])(?:t|\w*translate\w*)\(((?:[^,()[\]{}]|\$\{[^}]*\}|\[[^\]]*\])*)/,
    /(?:text|title|label|description|message|translation|locali[sz]ation)Key['"]?(?:=("[^"]*"|\{[^}]*\})|(?:\??:| =)([^,;\n]*))/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gi',
);

/** All keys that a module names, with {} for what it puts in. */
function findKeys(source: string): string[] {
  const code = source.replace(COMMENT, '').replace(COMPARISON, '');
  const readLiterals = (text: string) =>
    [...text.matchAll(LITERAL)].map(([, single, double, template]) => single ?? double ?? template!.replace(/\$\{[^}]*\}/g, '{}'));
  const named = [...code.matchAll(PLACE_OF_KEY)].flatMap(([, ...places]) => readLiterals(places.join(' ')));
  const resembling = readLiterals(code).filter((text) => text.includes('.') && namespaces.has(getNamespace(text)));
  return [...new Set([...named, ...resembling])].filter(
    (text) => /^[\w-][\w{}-]*(\.[\w{}-]*)*$/.test(text) && !/\.(json|png|svg|ttf|html)$/.test(text),
  );
}

test.each([
  [`translate('a.b', { x: 'c.d' })`, ['a.b']],
  [`t(mode === 'on' ? 'a.on' : "a.off")`, ['a.on', 'a.off']],
  ['translate([`a.${kind}`, `${key}.android`, "c"])', ['a.{}', 'c']],
  [`<Row titleKey="a.title" id="a.id" />, { textKey: 'b' }`, ['a.title', 'b']],
  [`const keys = { on: 'UIControls.on', file: 'error.json' }; // 'UIControls.none'`, ['UIControls.on']],
  [`split('a.b'); format('c.d')`, []],
])('finds the keys of %s', (source, found) => expect(findKeys(source)).toEqual(found));

/** The service's alone, and the name of a tax number. */
const exceptions = ['sipp.tax-relief.info-url', 'steuer-id'];

test('every key that code names has an English text', () => {
  const modules = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((path) => /(?<!\.test)\.tsx?$/.test(path));
  const missing = modules.flatMap((path) =>
    findKeys(readFileSync(join('src', path), 'utf8'))
      // The compiler knows what is put into a key.
      .filter((key) => !key.includes('{}') && !keys.has(key) && !exceptions.includes(key))
      .map((key) => `${path}: ${key}`),
  );
  expect(missing).toEqual([]);
});

test('the app finds every text', () => {
  const lost = files.flatMap(({ file, keys: own }) =>
    own
      .filter((key) => getShippedText(key) === undefined)
      .map((key) => `${key}: write what it begins with behind ${file} in shippedTexts.ts, and behind no other file`),
  );
  expect(lost).toEqual([]);
});
