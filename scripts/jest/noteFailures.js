const { writeFileSync } = require('node:fs');

/** Notes the files that failed, one a line, in the file that FAILED_TESTS names. */
module.exports = class NoteFailures {
  onRunComplete(_, { testResults }) {
    const failed = testResults.filter(({ numFailingTests, testExecError }) => numFailingTests > 0 || testExecError);
    writeFileSync(process.env.FAILED_TESTS, failed.map(({ testFilePath }) => `${testFilePath}\n`).join(''));
  }
};
