const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// babel.config.js writes this value into the code, so each has a cache of its own.
config.cacheVersion = `web-bundle-${process.env.WEB_BUNDLE === 'true'}`;

module.exports = config;
