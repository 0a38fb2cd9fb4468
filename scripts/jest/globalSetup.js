module.exports = async () => {
  // Far from the service's time, with a summer time of its own: what takes one day for another fails here, wherever the tests run.
  process.env.TZ = 'America/New_York';
  // Once, for the tests that start a local service (local-service/testing.ts).
  const { bundle } = await import('../run.mjs');
  process.env.LOCAL_SERVICE = await bundle('local-service/main.ts');
};
