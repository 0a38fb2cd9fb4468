const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// babel.config.js writes this value into the code, so each has a cache of its own.
config.cacheVersion = `web-bundle-${process.env.WEB_BUNDLE === 'true'}`;

// The schema library brings its error messages in fifty languages; ours are never shown.
config.resolver.resolveRequest = (context, name, platform) =>
  /locales\/index\.c?js$/.test(name) && /node_modules\/zod\//.test(context.originModulePath)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

module.exports = config;
