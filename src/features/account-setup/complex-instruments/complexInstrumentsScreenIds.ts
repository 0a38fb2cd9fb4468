export const ComplexInstrumentsAppropriatenessTestScreenIdMap = {
  Intro: 'complexInstrumentsAppropriatenessTestIntroStepScreen',
  Question: 'complexInstrumentsAppropriatenessTestQuestionStepScreen',
  Fail: 'complexInstrumentsAppropriatenessTestFailScreen',
  Pass: 'complexInstrumentsAppropriatenessTestPassScreen',
} as const;

/** For layouts that lead into the test. */
export const ComplexInstrumentsTestScreenIds: readonly string[] = Object.values(ComplexInstrumentsAppropriatenessTestScreenIdMap);
