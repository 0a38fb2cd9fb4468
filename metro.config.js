const { cpSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');
const { buildPages } = require('./scripts/pages/buildPages');

const config = getDefaultConfig(__dirname);
// babel.config.js writes this value into the code, so each has a cache of its own.
config.cacheVersion = `web-bundle-${process.env.WEB_BUNDLE === 'true'}`;

// The schema library brings its error messages in fifty languages; ours are never shown.
config.resolver.resolveRequest = (context, name, platform) =>
  /locales\/index\.c?js$/.test(name) && /node_modules\/zod\//.test(context.originModulePath)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

// What draws PDF files in a browser is served as it is, under names that every server knows the type of: see platform/PdfView.web.tsx.
const pdfParts = {
  'legacy/build/pdf.min.mjs': 'pdf.js',
  'legacy/build/pdf.worker.min.mjs': 'worker.js',
  cmaps: 'cmaps',
  standard_fonts: 'standard_fonts',
  wasm: 'wasm',
};
for (const [part, name] of Object.entries(pdfParts)) {
  cpSync(`${__dirname}/node_modules/pdfjs-dist/${part}`, `${__dirname}/public/pdf/${name}`, { recursive: true });
}

buildPages();

module.exports = config;
