const { default: Sequencer } = require('@jest/test-sequencer');

const isOfWholeApp = ({ path }) => path.includes('/src/app/');

/** In a first run nobody knows how long each file takes. Those that start the whole app take longest: at the end, all others would wait for them. */
module.exports = class extends Sequencer {
  sort(tests) {
    const sorted = super.sort(tests);
    const isFirstRun = sorted.every(({ duration }) => duration === undefined);
    return isFirstRun ? sorted.toSorted((one, other) => isOfWholeApp(other) - isOfWholeApp(one)) : sorted;
  }
};
