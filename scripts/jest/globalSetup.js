const { buildPages } = require('../pages/buildPages');
const { bundleLibraries } = require('./libraries');

module.exports = async () => {
  // Far from the service's time, with a summer time of its own: what takes one day for another fails here, wherever the tests run.
  process.env.TZ = 'America/New_York';
  buildPages();
  const { bundle } = await import('../run.mjs');
  // For the tests that start a local service (local-service/testing.ts).
  [process.env.LOCAL_SERVICE] = await Promise.all([bundle('local-service/main.ts'), bundleLibraries()]);
};
