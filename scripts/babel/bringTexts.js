const { mkdirSync, readFileSync, readdirSync, rmSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const folder = join(__dirname, '../../assets/texts');

/** For pages, which load with a module only the texts that it names: a file for all keys that begin alike. Returns how they begin. */
function splitTexts() {
  const parts = new Map();
  for (const file of readdirSync(join(folder, 'en'))) {
    for (const [key, text] of Object.entries(JSON.parse(readFileSync(join(folder, 'en', file), 'utf8')))) {
      const name = key.split('.', 1)[0].toLowerCase();
      parts.set(name, { ...parts.get(name), [key]: text });
    }
  }
  rmSync(join(folder, 'parts'), { recursive: true, force: true });
  mkdirSync(join(folder, 'parts'));
  for (const [name, texts] of parts) writeFileSync(join(folder, 'parts', `${name}.json`), JSON.stringify(texts));
  return [...parts.keys()];
}

const START_OF_KEY = /['"`]([\w-]+)([.'"`])/g;

/**
 * For pages: each module brings the English texts whose keys begin in it, so that a feature's come with its code, and a visitor doesn't
 * load those of all features. What the service alone names comes with its own texts.
 */
function bringTexts({ template, types }) {
  const bring = template.statement(`require('@/core/l10n/shippedTexts').addShippedTexts(NAME, () => require(FILE));`);
  /** By what keys begin with, in lower case: whether it is a key by itself. */
  const beginnings = new Map(
    readdirSync(join(folder, 'parts')).map((file) => {
      const name = file.replace(/\.json$/, '');
      const keys = Object.keys(JSON.parse(readFileSync(join(folder, 'parts', file), 'utf8')));
      return [name, keys.some((key) => key.toLowerCase() === name)];
    }),
  );
  return {
    visitor: {
      Program(program, { file, filename }) {
        if (!/\/src\/(?!core\/l10n\/shippedTexts)/.test(filename) || filename.includes('/node_modules/')) return;
        const found = new Set();
        for (const [, word, end] of file.code.matchAll(START_OF_KEY)) {
          const name = word.toLowerCase();
          if (beginnings.has(name) && (end === '.' || beginnings.get(name))) found.add(name);
        }
        program.unshiftContainer(
          'body',
          [...found].map((name) =>
            bring({ NAME: types.stringLiteral(name), FILE: types.stringLiteral(`~/assets/texts/parts/${name}.json`) }),
          ),
        );
      },
      VariableDeclarator({ node }, { filename }) {
        if (node.id.name === 'files' && filename.endsWith('/core/l10n/shippedTexts.ts')) node.init.elements = [];
      },
    },
  };
}

module.exports = { bringTexts, splitTexts };
