const { statSync } = require('node:fs');
const { buildPages } = require('../pages/buildPages');
const { bundleLibraries } = require('./libraries');

const isFolder = (path) => statSync(path, { throwIfNoEntry: false })?.isDirectory() ?? false;

module.exports = async ({ nonFlagArgs: named, testNamePattern }) => {
  // Somebody waits for it, and wants to know soon what fails.
  const isAlone = testNamePattern || (named.length === 1 && !isFolder(named[0]));
  if (isAlone && !process.env.CI) process.env.ONE_TEST = 'true';
  // Far from the service's time, with a summer time of its own: what takes one day for another fails here, wherever the tests run.
  process.env.TZ = 'America/New_York';
  buildPages();
  const { bundle } = await import('../run.mjs');
  // For the tests that start a local service (local-service/testing.ts).
  [process.env.LOCAL_SERVICE] = await Promise.all([bundle('local-service/main.ts'), bundleLibraries()]);
};
