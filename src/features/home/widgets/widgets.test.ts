import { getWidgetGroupIds } from './widgetGroups';
import { calculateContentHeight } from './widgetsHeight';

const known = { accountBreakdownHeight: 150, stepsCount: 3, canShowPlugs: false, canShowChat: false, canShowWithdrawals: false };

test.each([
  ['value and parts', ['account-value', 'account-breakdown', 'plugs'], {}, 25 + 71 + 15 + 150 + 15],
  ['what is left to do', ['account-progress'], {}, 25 + 231 + 15],
  ['with an offer and a withdrawal', ['plugs', 'withdrawals'], { canShowPlugs: true, canShowWithdrawals: true }, 25 + 105 + 15 + 70 + 15],
  ['large texts need more than was reserved', ['account-value'], { measured: { 'account-value': 120 } }, 25 + 120],
  ['what left no trace was hidden', ['account-value', 'plugs'], { measured: { 'account-value': 86, plugs: 0 } }, 25 + 86],
] as const)('the panel begins below the widgets: %s', (_name, ids, more, height) => {
  expect(calculateContentHeight(ids, { ...known, ...more })).toBe(height);
});

test('somebody new sees what to do next, and no row of zeros', () => {
  const later = ['plugs', 'support-chat', 'withdrawals'];
  expect(getWidgetGroupIds({ tradingType: 'EQUITY', hasSteps: true, hasMoney: false })).toEqual(['account-progress', ...later]);
  expect(getWidgetGroupIds({ tradingType: 'ISA', hasSteps: false, hasMoney: false })).toEqual([
    'account-value',
    'account-breakdown',
    ...later,
  ]);
  expect(getWidgetGroupIds({ tradingType: 'CASH_ISA', hasSteps: false, hasMoney: true })).toEqual(['account-value', ...later]);
});
