const { existsSync, readdirSync, statSync, writeFileSync } = require('node:fs');
const { availableParallelism } = require('node:os');
const { join } = require('node:path');
const { Worker } = require('jest-worker');
const { buildPages } = require('../pages/buildPages');
const { bundleLibraries } = require('./libraries');

const isFolder = (path) => statSync(path, { throwIfNoEntry: false })?.isDirectory() ?? false;

/** Else each worker of a first run would compile the whole app for itself. */
async function compileApp(config) {
  const isCompiled = join(config.cacheDirectory, `compiled-${config.id}`);
  if (existsSync(isCompiled)) return;
  const source = join(config.rootDir, 'src');
  const files = readdirSync(source, { recursive: true }).filter((file) => /(?<!\.test|\.d)\.tsx?$/.test(file));
  const count = availableParallelism();
  const workers = new Worker(require.resolve('./compile'), { numWorkers: count });
  const isOf = (worker) => (_, index) => index % count === worker;
  const compile = (_, worker) =>
    workers.compile(
      config,
      files.filter(isOf(worker)).map((file) => join(source, file)),
    );
  await Promise.all(Array.from({ length: count }, compile));
  await workers.end();
  writeFileSync(isCompiled, '');
}

module.exports = async ({ nonFlagArgs: named, testNamePattern }, config) => {
  // Somebody waits for it, and wants to know soon what fails.
  const isAlone = testNamePattern || (named.length === 1 && !isFolder(named[0]));
  if (isAlone && !process.env.CI) process.env.ONE_TEST = 'true';
  // Far from the service's time, with a summer time of its own: what takes one day for another fails here, wherever the tests run.
  process.env.TZ = 'America/New_York';
  // Drawn pages are soon garbage: with more room for it, less is copied about.
  process.env.NODE_OPTIONS = `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=32`;
  buildPages();
  const { bundle } = await import('../run.mjs');
  // For the tests that start a local service (local-service/testing.ts).
  [process.env.LOCAL_SERVICE_FILE] = await Promise.all([bundle('local-service/main.ts', { isFunction: true }), bundleLibraries()]);
  if (named.length === 0 && !testNamePattern) await compileApp(config);
};
