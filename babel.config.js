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

module.exports = (api) => {
  api.cache.using(() => process.env.WEB_BUNDLE);
  return {
    // Several components read the clock or a plain getter while they draw: the compiler's memoised output would freeze them.
    presets: [['babel-preset-expo', { 'react-compiler': false }]],
    plugins: [inlineWebBundle],
  };
};
