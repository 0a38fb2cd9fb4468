/** Builds the local service once, for the tests that start one (local-service/testing.ts). */
module.exports = async () => {
  const { bundle } = await import('../run.mjs');
  process.env.LOCAL_SERVICE = await bundle('local-service/main.ts');
};
