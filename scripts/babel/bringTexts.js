const { readFileSync, readdirSync } = require('node:fs');
const { join } = require('node:path');

const folder = join(__dirname, '../../assets/texts/en');
/** By namespace, as it is written in lower case: whether it is a key by itself. */
const namespaces = new Map(
  readdirSync(folder).map((file) => {
    const name = file.replace(/\.json$/, '');
    return [name, Object.keys(JSON.parse(readFileSync(join(folder, file), 'utf8'))).some((key) => key.toLowerCase() === name)];
  }),
);
const START_OF_KEY = /['"`]([\w-]+)([.'"`])/g;

/**
 * For pages: each module brings the English texts whose keys begin in it, so that a feature's come with its code, and a visitor doesn't
 * load those of all features. What the service alone names comes with its own texts.
 */
module.exports = function bringTexts({ template, types }) {
  const bring = template.statement(`require('@/core/l10n/shippedTexts').addShippedTexts(NAME, () => require(FILE));`);
  return {
    visitor: {
      Program(program, { file, filename }) {
        if (!/\/src\/(?!core\/l10n\/shippedTexts)/.test(filename) || filename.includes('/node_modules/')) return;
        const found = new Set();
        for (const [, word, end] of file.code.matchAll(START_OF_KEY)) {
          const name = word.toLowerCase();
          if (namespaces.has(name) && (end === '.' || namespaces.get(name))) found.add(name);
        }
        program.unshiftContainer(
          'body',
          [...found].map((name) => bring({ NAME: types.stringLiteral(name), FILE: types.stringLiteral(`~/assets/texts/en/${name}.json`) })),
        );
      },
      VariableDeclarator({ node }, { filename }) {
        if (node.id.name === 'namespaces' && filename.endsWith('/core/l10n/shippedTexts.ts')) node.init.properties = [];
      },
    },
  };
};
