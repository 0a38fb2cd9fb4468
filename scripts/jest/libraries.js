const { createHash } = require('node:crypto');
const { existsSync, mkdirSync, readFileSync, readdirSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join, relative } = require('node:path');
const { build } = require('esbuild');

// Each test file loads its modules anew, and these libraries have thousands: as one file they cost a fraction. What a test doesn't use isn't run.

const root = join(__dirname, '../..');
const contents = [join(root, 'package-lock.json'), __filename].map((file) => readFileSync(file));
const version = createHash('sha256').update(Buffer.concat(contents)).digest('hex').slice(0, 12);
const folder = join(root, `node_modules/.cache/zelvio/libraries-${version}`);
const names = [
  '@tanstack/query-core',
  '@testing-library/react',
  'expo',
  'expo-image',
  'expo-linear-gradient',
  'expo-modules-core',
  'react-native-gesture-handler',
  'react-native-keyboard-controller',
  'react-native-reanimated',
  'react-native-safe-area-context',
  'react-native-screens',
  'react-native-svg',
  'react-native-worklets',
];
/** Transpiled code asks for the parts of this one by one. */
const webParts = [...readdirSync(join(root, 'node_modules/react-native-web/dist/cjs/exports')).map((name) => `exports/${name}`)]
  .concat('modules/AssetRegistry')
  .map((name) => `react-native-web/dist/cjs/${name}`);
/** Tests without a screen need only these. */
const alone = ['zod', 'd3-hierarchy', 'd3-shape'];
const bundles = { ui: [...names, ...webParts], ...Object.fromEntries(alone.map((name) => [name, [name]])) };

exports.moduleNameMapper = {
  [`^(${[...names, ...alone].join('|')})$`]: `${folder}/$1.js`,
  '^@react-native/assets-registry/registry$': `${folder}/react-native-web/dist/cjs/modules/AssetRegistry.js`,
  '^react-native-web/dist/(?:cjs/)?(exports/\\w+|modules/AssetRegistry)(?:/index)?$': `${folder}/react-native-web/dist/cjs/$1.js`,
};

const afterLoading = {
  '@testing-library/react': `
    const { configure } = module.exports;
    const isDead = (element) => element.matches(':disabled, [aria-disabled=true], [aria-busy=true]');
    const describe = (element) => {
      const text = [...element.childNodes].map((node) => (node.nodeType === 3 ? node.data.trim() : '')).join(' ').trim();
      const name = text || (element.textContent ? '' : element.getAttribute('aria-label'));
      const words = element.matches('input, textarea') ? (name ?? '') + ' [' + element.value + ']' : name;
      return words ? [words + (element.closest('button') && isDead(element.closest('button')) ? ' (dead)' : '')] : [];
    };
    configure({
      // On a busy machine everything takes its time: a test waits for what it expects, however long, unless somebody waits for just this one.
      asyncUtilTimeout: process.env.ONE_TEST ? 8_000 : 60_000,
      // What is waited for isn't there at first: what the page says is gathered only once somebody reads the last error.
      getElementError(message, container) {
        const getWords = () => [...container.querySelectorAll('*:not(style, script)')].flatMap(describe).join(' | ').slice(-4_000);
        const error = Object.assign(new Error(message ?? ''), { name: 'TestingLibraryElementError' });
        return Object.defineProperty(error, 'message', { get: () => message + '\\n\\nOn display: ' + getWords(), configurable: true });
      },
    });`,
};

const bundleTogether =
  (directory) =>
  ([bundle, modules]) =>
    build({
      absWorkingDir: root,
      stdin: { contents: `module.exports = { ${modules.map((name) => `'${name}': () => require('${name}')`)} };`, resolveDir: root },
      outfile: join(directory, `${bundle}-bundle.js`),
      bundle: true,
      platform: 'browser',
      format: 'cjs',
      target: 'node24',
      mainFields: ['module', 'main'],
      resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
      alias: {
        'react-native': 'react-native-web/dist/cjs/index.js',
        '@react-native/assets-registry/registry': 'react-native-web/dist/cjs/modules/AssetRegistry',
      },
      external: ['react', 'react-dom', 'react-dom/*'],
      define: { 'process.env.EXPO_OS': '"web"' },
      loader: { '.js': 'jsx', '.png': 'empty' },
      minifyWhitespace: true,
      minifySyntax: true,
      logLevel: 'warning',
    });

exports.bundleLibraries = async () => {
  if (existsSync(folder)) return;
  const unfinished = `${folder}-${process.pid}`;
  await Promise.all(Object.entries(bundles).map(bundleTogether(unfinished)));
  for (const [bundle, modules] of Object.entries(bundles)) {
    for (const name of modules) {
      const file = join(unfinished, `${name}.js`);
      mkdirSync(dirname(file), { recursive: true });
      // Relative, since whoever copies the project copies this too.
      const path = `./${relative(dirname(file), join(unfinished, `${bundle}-bundle.js`))}`;
      writeFileSync(file, `module.exports = require('${path}')['${name}']();${afterLoading[name] ?? ''}`);
    }
  }
  // Tests may be running twice.
  if (!existsSync(folder)) renameSync(unfinished, folder);
};
