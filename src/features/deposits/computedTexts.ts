export const computedTexts = {
  'Deposit.problem.{}': ['too-little', 'too-much', 'isa-exceeded'],
  'Deposit.result.{}.description': ['paid', 'pending', 'unknown'],
};
