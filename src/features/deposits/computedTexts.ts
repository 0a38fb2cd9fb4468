export const computedTexts = {
  'move-funds.problem.{}': ['pension', 'no-rate', 'empty', 'too-much', 'isa-exceeded', 'isa-used'],
  'move-funds.{}': ['from', 'to'],
  'Deposit.problem.{}': ['too-little', 'too-much', 'isa-exceeded', 'isa-used', 'never-repeats'],
  'Deposit.once.{}': ['first', 'method'],
  'Deposit.add.{}': ['NEW_CARD', 'INSTANT_BANKING'],
  'Deposit.result.{}': ['paid', 'pending', 'unknown'],
  'Deposit.result.{}.description': ['paid', 'pending', 'unknown'],
  'Deposit.result.recurring.{}': ['paid', 'pending', 'unknown'],
  'Deposit.result.recurring.{}.description': ['paid', 'pending', 'unknown'],
};
