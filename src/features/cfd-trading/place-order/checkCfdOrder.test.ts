/*
 * Checks the two pure validators of checkCfdOrder with tables of cases. Each row changes a few
 * fields of a valid base and names the error expected, or undefined when the order may go on.
 */
import { type CfdOrderError, validateFundsForCfdOrder, validateLimitsForCfdOrder } from './checkCfdOrder';

/**
 * Funds for 10 and room for 100, with a least order of 1, so a buy passes unless a row changes
 * something.
 */
const settings = {
  ...{ code: 'A', maxBuy: 10, maxSell: 10, maxOpenBuy: 100, maxOpenSell: 100, minTrade: 1 },
  ...{ maxBuyValue: 0, maxOpenBuyValue: 0, maxSellValue: 0, maxOpenSellValue: 0, minTradeValue: 0 },
};

test.each<[string, Partial<Parameters<typeof validateFundsForCfdOrder>[0]>, CfdOrderError['type'] | undefined]>([
  ['enough', {}, undefined],
  ['none', { instrumentSettings: { ...settings, maxBuy: 0 }, freeFunds: 0 }, 'insufficientFunds'],
  ['too little for the least', { instrumentSettings: { ...settings, maxBuy: 0.5 } }, 'insufficientFunds'],
  ['nothing more may be held', { instrumentSettings: { ...settings, maxBuy: 0, maxOpenBuy: 0 } }, 'limitExceeded'],
  [
    'a short position is reduced',
    { instrumentSettings: { ...settings, maxBuy: 0 }, freeFunds: 0, existingPositionDirection: 'sell' },
    undefined,
  ],
])('funds: %s', (_, change, expected) =>
  expect(validateFundsForCfdOrder({ instrumentSettings: settings, direction: 'buy', freeFunds: 100, ...change })?.type).toBe(expected),
);

/**
 * The limits differ on purpose, so that a row shows which one was used: 100 passes on the live
 * account although the funds are good for 50.
 */
const limits = { min: 1, maxOpen: 100, maxFunds: 50, tradingType: 'LIVE', direction: 'buy', isValueOrder: true } as const;

// In the demo rows 70 is above the 50 that the funds allow. A minimum of 60 can't be paid for
// either, which makes it a lack of funds; with a minimum of 1 the amount is just too high, at 140
// percent.
test.each<[Partial<Parameters<typeof validateLimitsForCfdOrder>[0]> & { value: number }, CfdOrderError | undefined]>([
  [{ value: 100 }, undefined],
  [{ value: 0 }, undefined],
  [{ value: 120 }, { type: 'limitExceeded', direction: 'buy', userInputPercentOfLimit: 120 }],
  [{ value: 0.5 }, { type: 'valueTooLow', min: 1, userInputPercentOfLimit: 50 }],
  [
    { value: 0.5, isValueOrder: false },
    { type: 'quantityTooLow', min: 1, userInputPercentOfLimit: 50 },
  ],
  [{ value: 70, tradingType: 'DEMO', min: 60 }, { type: 'insufficientFunds' }],
  [
    { value: 70, tradingType: 'DEMO' },
    { type: 'valueTooHigh', max: 50, userInputPercentOfLimit: 140 },
  ],
])('%o', (change, expected) => expect(validateLimitsForCfdOrder({ ...limits, ...change })).toEqual(expected));
