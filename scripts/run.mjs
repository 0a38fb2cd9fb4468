#!/usr/bin/env node
// Runs a program that imports the client's modules under Node, in their browser forms: node scripts/run.mjs bench/main.ts …
import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename, dirname, join, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { build, context } from 'esbuild';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
const require = createRequire(import.meta.url);

/** What runs it all anew with each call, with timers that the caller can end. */
const asFunction = {
  format: 'cjs',
  banner: { js: 'module.exports = (setTimeout, setInterval) => { const module = { exports: {} };' },
  footer: { js: 'return module.exports; };' },
};

/** Bundles `entry` and returns the file to run, or to call. With `onRebuild` it goes on watching. */
export async function bundle(entry, { onRebuild, isFunction = false } = {}) {
  const outdir = join(root, 'node_modules/.cache/zelvio');
  mkdirSync(outdir, { recursive: true });
  const outfile = join(
    outdir,
    `${basename(dirname(resolve(root, entry)))}-${basename(entry).replace(/\.\w+$/, '')}.${isFunction ? 'cjs' : 'mjs'}`,
  );
  const options = {
    absWorkingDir: root,
    entryPoints: [entry],
    outfile,
    bundle: true,
    platform: 'node',
    format: 'esm',
    target: 'node24',
    sourcemap: 'inline',
    sourcesContent: false,
    logLevel: 'warning',
    jsx: 'automatic',
    mainFields: ['module', 'main'],
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    alias: {
      'react-native': require.resolve('react-native-web').replace('/cjs/', '/'),
      '@react-native/assets-registry/registry': 'react-native-web/dist/modules/AssetRegistry',
    },
    external: ['socket.io', 'socket.io-client', 'playwright-core', 'esbuild', 'jsdom', '*/NativeSvgSoundModule'],
    // As TypeScript, since some packages ship imports of mere types.
    loader: { '.js': 'tsx', '.png': 'empty', '.jpg': 'empty', '.svg': 'empty', '.ttf': 'empty', '.woff2': 'empty', '.otf': 'empty' },
    define: { __DEV__: 'false', __WEB_BUNDLE__: 'false', 'process.env.NODE_ENV': '"production"' },
    banner: { js: "import { createRequire as __createRequire } from 'node:module'; const require = __createRequire(import.meta.url);" },
    ...(isFunction && asFunction),
  };
  if (!onRebuild) {
    const { outputFiles } = await build({ ...options, write: false });
    // Replaced as a whole: another run may be starting from it.
    const unfinished = `${outfile}-${process.pid}`;
    writeFileSync(unfinished, outputFiles[0].contents);
    renameSync(unfinished, outfile);
    return outfile;
  }
  const watcher = await context({
    ...options,
    plugins: [
      {
        name: 'watch',
        setup(plugin) {
          // Not watched: the service reads them anew by itself, and whoever tries the app stays logged in.
          const texts = 'assets/texts/en/';
          plugin.onResolve({ filter: new RegExp(texts) }, ({ path }) => ({ path: path.slice(path.indexOf(texts)), namespace: 'texts' }));
          plugin.onLoad({ filter: /./, namespace: 'texts' }, ({ path }) => ({ contents: readFileSync(join(root, path)), loader: 'json' }));
          plugin.onEnd((result) => void (result.errors.length || onRebuild(outfile)));
        },
      },
    ],
  });
  await watcher.watch();
  return outfile;
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) {
  const [entry, ...rest] = process.argv.slice(2);
  const program = spawn(process.execPath, ['--enable-source-maps', await bundle(entry), ...rest], { stdio: 'inherit' });
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => program.kill(signal));
  program.on('exit', (code) => process.exit(code ?? 1));
}
