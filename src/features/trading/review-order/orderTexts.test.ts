import { getReviewDisclaimerKey } from './orderTexts';

test.each([
  ['buy', undefined, 'MARKET', ''],
  ['buy', 2, 'STOP', '.pay'],
  ['sell', undefined, 'MARKET', '.sell'],
  ['sell', 2, 'STOP', ''],
  ['buy', 2, 'LIMIT', '.waiting'],
] as const)('who orders to %s with a quantity of %s at %s hears what may move', (direction, quantity, type, moves) => {
  expect(getReviewDisclaimerKey({ direction, quantity, type })).toBe(`EquityOrderReview.disclaimer${moves}`);
});
