const { cpSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');
const { splitTexts } = require('./scripts/babel/bringTexts');
const { buildPages } = require('./scripts/pages/buildPages');

const config = getDefaultConfig(__dirname);
// What babel.config.js writes into the code beside its own: each has a cache of its own.
const beginningsOfTexts = process.env.NODE_ENV === 'production' ? splitTexts() : [];
config.cacheVersion = [`web-bundle-${process.env.WEB_BUNDLE === 'true'}`, ...beginningsOfTexts].join();

/**
 * Parts of libraries that nobody uses: error messages in fifty languages, a compiler and a reader of other schemas; pictures
 * in QR codes; filters, patterns and drawings from a text; views that bounce in or roll out, lists and pictures that move by themselves;
 * several queries at once. A line can go once its library lets Metro leave them out by itself: without the line,
 * `npm run bench -- phoneStart firstVisit` counts no more than with it.
 */
const unused = {
  zod: /(?:locales\/index|\/compile|\/from-json-schema)\.c?js$/,
  '@tanstack': /\/(?:hydration|infiniteQueryObserver|mutationObserver|queriesObserver|streamedQuery)\.js$/,
  'react-native-reanimated':
    /\/(?:Bounce|Flip|Lightspeed|Pinwheel|Roll|Rotate|Slide|Stretch|Zoom|component\/(?:FlatList|Image|PerformanceMonitor)|screenTransition(?:\/index)?)(?:\.js)?$/,
  'react-native-svg':
    /\/(?:filters\/\w+|(?:Fe[A-Z]\w+|Filter|ForeignObject|Marker|Mask|Pattern|Symbol|TextPath|Use)(?:NativeComponent)?|xml)$/,
  'react-native-qrcode-svg': /\/LogoSVG$/,
};
/** Says in development whether two libraries fit. */
const check = 'react-native-reanimated/scripts/validate-worklets-version';
config.resolver.resolveRequest = (context, name, platform) => {
  const { originModulePath } = context;
  if (name === check && process.env.NODE_ENV === 'production') return { type: 'empty' };
  const [, library] = /.*\/node_modules\/([^/]+)/.exec(originModulePath) ?? [];
  if (unused[library]?.test(name)) return { type: 'empty' };
  // An import that runs late looks like a require, and would find a second copy of its library.
  const isESMImport = context.isESMImport || originModulePath.endsWith('.mjs');
  return context.resolveRequest({ ...context, isESMImport }, name, platform);
};

// A library's modules run when they are first used. The app's own declare screens, slices and entries while they load.
const ownModules = new Proxy({}, { has: (_, path) => !path.includes('/node_modules/') });
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...about) => {
  const { transform } = await getTransformOptions(...about);
  return { transform: { ...transform, inlineRequires: { blockList: ownModules } } };
};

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
