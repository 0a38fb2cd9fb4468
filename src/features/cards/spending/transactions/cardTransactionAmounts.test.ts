import type { CardTransaction } from '../../cardSchemas';
import {
  getAmountScalingThresholdsBasedOnDeviceSize,
  getAmountWithoutFees,
  getDisplayedTransactionAmount,
  hasClearedTransactionAmount,
} from './cardTransactionAmounts';

const purchase = {
  type: 'PURCHASE',
  status: 'COMPLETED',
  amount: 12.5,
  currencyConversion: null,
  atmWithdrawalFee: null,
} as CardTransaction;

test.each([
  ['a purchase', {}, [-12.5, 12.5, true]],
  ['a refund with a conversion fee', { type: 'REFUND', amount: 20, currencyConversion: { fee: 0.4 } }, [20, 20.4, true]],
  ['a payout', { type: 'PAYOUT' }, [12.5, 12.5, true]],
  ['cash abroad', { type: 'ATM_WITHDRAWAL', amount: 103.5, currencyConversion: { fee: 0.5 }, atmWithdrawalFee: 3 }, [-103.5, 100, true]],
  ['a pending one', { status: 'PENDING' }, [-12.5, 12.5, true]],
  ['a partly reverted one', { status: 'PARTIALLY_REVERTED' }, [-12.5, 12.5, true]],
  ['a declined one', { status: 'DECLINED' }, [-12.5, 12.5, false]],
  ['a reverted one', { status: 'REVERTED' }, [-12.5, 12.5, false]],
  ['a check of the card', { type: 'CARD_VERIFICATION' }, [-12.5, 12.5, false]],
  ['one that waits for the customer', { type: 'CARD_VERIFICATION', status: 'UNKNOWN' }, [-12.5, 12.5, true]],
] as const)('%s: what is shown, what it was before fees, whether it counts', (_name, changes, expected) => {
  const transaction = { ...purchase, ...changes } as CardTransaction;
  expect([getDisplayedTransactionAmount(transaction), getAmountWithoutFees(transaction), hasClearedTransactionAmount(transaction)]).toEqual(
    expected,
  );
});

test.each([
  [350, 0.7],
  [351, 0.9],
  [427, 0.9],
  [428, undefined],
])('%i points wide: a long amount is scaled by %s', (width, factor) =>
  expect(getAmountScalingThresholdsBasedOnDeviceSize({ width })?.[0]?.[1]).toBe(factor),
);
