/**
 * Pairs translation keys containing {} with the values that can fill the gap.
 */
export const computedTexts = {
  'pie.autoInvest.goal.status.{}': ['GOAL_REACHED', 'BEHIND', 'ON_TRACK', 'AHEAD'],
  'pies.balance-score.{}.title': ['SLIGHTLY_UNBALANCED', 'VERY_UNBALANCED'],
  'pies.autoInvest.amount-for-interval.{}': ['daily', 'weekly', 'monthly', 'everyWeek', 'everyMonth'],
};
