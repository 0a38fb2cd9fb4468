/*
 * Lists, for text keys that are put together at run time, the values that can fill each `{}`. The
 * keys with one gap take a flat list, and the one with two gaps takes pairs in the order of the
 * gaps. Several lists come straight from the schemas, so a member added there turns up here
 * without an edit, while the literal ones have to be kept in step by hand.
 */
import { PieActionTypes, PieDividendCashActionSchema } from '@/core/schemas/pies';
import { PieSlicesSortingTypeValues } from '@/core/schemas/pieSlicesSorting';
import { PieActionOrderStatusSchema } from './pieSchemas';
import { fundDistributionNames } from './plan/fundDistributionTexts';

/**
 * Titles and descriptions share this list, so a status added here needs both texts.
 */
const balanceStatuses = [
  'NO_INVESTMENT',
  'ONGOING_ACTION',
  'PERFECTLY_BALANCED',
  'BALANCED',
  'PARTLY_BALANCED',
  'SLIGHTLY_UNBALANCED',
  'VERY_UNBALANCED',
  'UNKNOWN',
];
const modes = ['invest', 'withdraw'];

/**
 * A name `X` from `fundDistributionNames` yields the pairs `[X, buy]` and `[X, sell]`, which
 * `flatMap` puts side by side in one list instead of nesting them per name.
 */
export const computedTexts = {
  'AutoInvest.fundDistribution.{}': fundDistributionNames,
  'AutoInvest.fundDistribution.{}.{}.description': fundDistributionNames.flatMap((name) => [
    [name, 'buy'],
    [name, 'sell'],
  ]),
  'AutoInvest.portfolio.progress.{}': ['AHEAD', 'ON_TRACK', 'BEHIND'],
  'AutoInvest.portfolio.progress.{}.DESCRIPTION': ['AHEAD', 'ON_TRACK', 'BEHIND'],
  'currency-selection.other.pie-{}.info': modes,
  'pie.action.{}': [...PieActionTypes, 'UNKNOWN'],
  'pie.order-status.{}': PieActionOrderStatusSchema.options,
  'pie.order-status.{}.description': PieActionOrderStatusSchema.options,
  'pies.action-in-progress.{}': PieActionTypes,
  'pies.balance-score.{}.description': balanceStatuses,
  'pies.balance-score.{}.title': balanceStatuses,
  'pies.deposit.{}': ['elsewhere', 'paid', 'pending', 'unpaid', 'unknown'],
  'pies.dividends.{}': PieDividendCashActionSchema.options,
  'pies.holdings.{}': ['with-issues', 'tradable', 'removed'],
  'pies.invest.available.{}': modes,
  'pies.invest.skipped.{}': modes,
  'pies.payment-method.pay-now.{}': ['due', 'missed'],
  'pies.sent.{}': ['INVEST', 'WITHDRAW', 'REBALANCE', 'IMPORT', 'EXPORT'],
  'pies.sorting.{}': PieSlicesSortingTypeValues,
};
