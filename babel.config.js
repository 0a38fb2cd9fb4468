const { join } = require('node:path');
const { bringTexts } = require('./scripts/babel/bringTexts');

/** Writes the value of `__WEB_BUNDLE__` into the code, so that the other build's branches fall away. */
function inlineWebBundle({ types }) {
  const value = process.env.WEB_BUNDLE === 'true';
  return {
    visitor: {
      ReferencedIdentifier(path) {
        if (path.node.name === '__WEB_BUNDLE__') path.replaceWith(types.booleanLiteral(value));
      },
    },
  };
}

/** Jest loads none of the app's modules by import(), nor anything once a test's page has gone. */
function requireImports({ template }) {
  const build = template.expression('Promise.resolve().then(() => (document ? require(PATH) : new Promise(() => {})))');
  return {
    visitor: {
      CallExpression(path, { filename = '' }) {
        if (path.node.callee.type === 'Import' && filename.startsWith(join(__dirname, 'src')))
          path.replaceWith(build({ PATH: path.node.arguments[0] }));
      },
    },
  };
}

module.exports = (api) => {
  const isTest = api.env('test');
  const isPage = api.caller((caller) => caller?.platform === 'web');
  const isDev = api.caller((caller) => caller?.isDev);
  api.cache.using(() => process.env.WEB_BUNDLE);
  return {
    // Several components read the clock or a plain getter while they draw: the compiler's memoised output would freeze them.
    presets: [['babel-preset-expo', { 'react-compiler': false, ...(isPage && { worklets: false, reanimated: false }) }]],
    plugins: [
      inlineWebBundle,
      ...(isTest ? [requireImports] : []),
      ...(isPage && !isDev && !isTest ? [bringTexts] : []),
      // Only phones run an animation's functions from their source text.
      ...(isPage ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
    ],
  };
};
